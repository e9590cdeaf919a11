/*
 * Picks the cut-ins that have something to show for a state's commands, and answers state graphs
 * whose branches are forced. The container asks its cut-ins in a fixed order and hands out the
 * chosen ones by an index that its user moves on.
 */
#include "battle_view/direction/CutIns.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/ReverseRushDirection.h"
#include "battle_view/direction/Stagings.h"

namespace Orvane::Battle {

CutInDirectionContainer::CutInDirectionContainer(BattleDirection& direction) {
    // The order of these lines is the order of play.
    cutInDirections.push_back(CreateTurnBeginDirection(direction));
    cutInDirections.push_back(CreateGranSkillDirection(direction));
    cutInDirections.push_back(CreateSoulSymbolDirection(direction));
    cutInDirections.push_back(std::make_unique<ReverseRushDirection>(direction));
    cutInDirections.push_back(CreateMorvaCutInDirection(direction));
    cutInDirections.push_back(CreateVGCutinDirection(direction));
    cutInDirections.push_back(CreateBonusCardDirection(direction));
    cutInDirections.push_back(CreateBonusFlagDirection(direction));
}
CutInDirectionContainer::~CutInDirectionContainer() = default;

void CutInDirectionContainer::ProcessTargetCommand(const std::deque<Command*>& commands) {
    // The list holds plain pointers into `cutInDirections`, which owns the cut-ins, and is built
    // anew for each set of commands. Each cut-in must see the commands before it is asked whether
    // it has something to show.
    directions.clear();
    currentDirectionIndex = 0;
    for (const auto& direction : cutInDirections) {
        direction->ProcessTargetCommand(commands);
        if (direction->hasDirection()) directions.push_back(direction.get());
    }
}

CutInDirection* CutInDirectionContainer::currentDirection() const {
    return currentDirectionIndex < directions.size() ? directions[currentDirectionIndex] : nullptr;
}

bool CutInDirectionContainer::IsExecutedCommand(Command& command) const {
    // Asks the chosen cut-ins, including those that have already played.
    return std::any_of(directions.begin(), directions.end(),
                       [&](CutInDirection* direction) { return direction->IsExecutedCommand(command); });
}

std::optional<bool> DirectionBranchOverwriter::IsMatched(std::string_view condition, int32_t value, Element elementType) const {
    const Setting* setting = overwritten.Find(condition);
    if (!setting) return std::nullopt;
    // For these conditions `isMatched` is not consulted: with `HitCount` set to 3, a value of 3
    // matches and 2 does not.
    if (ComparesNumber(condition)) return value == setting->value;
    if (ComparesElement(condition)) return elementType == setting->elementType;
    return setting->isMatched;
}

void DirectionBranchOverwriter::OverwriteDeadDirection(BattleActor& newAgent) { agent = &newAgent; }
void DirectionBranchOverwriter::ResetByActor(const BattleActor& finished) {
    // An actor that finishes late does not clear the entry of one that has replaced it.
    if (agent == &finished) agent = nullptr;
}

}  // namespace Orvane::Battle
