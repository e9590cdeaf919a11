// Goes one way or the other by how the battle stands.
#include "battle/actors/Character.h"
#include "battle/skills/TargetUtility.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {
namespace {

// Sends one of two events to the action's player, depending on whether a named condition holds at
// that moment. DirectionBranch looks its name up in the table of conditions when it is built. On
// entry it gathers the actor, the direction, the active command and its own numbers into a
// Situation, lets the DirectionBranchOverwriter speak first, and otherwise asks the table. The
// conditions only read the Situation, and GetBranchConditions lists their names for use elsewhere.
struct Situation {
    BattleActor& actor;
    BattleDirection* direction;
    const Command* command;  // none: nothing plays
    int normalHitCount;      // what the numbers are compared with
    Element elementType;

    const std::vector<TargetInformation>& targets() const { return actor.targetInfo.infoList; }
    const ActorCondition& condition() const { return actor.condition; }
    // The range test relies on Fire to Earth being consecutive in the enum. An element outside it
    // matches nobody, not even a character that has the same one.
    bool IsElementOf(const BattleActor* other, int partIndex) const {
        const Character* character = other ? other->GetCharacter(partIndex) : nullptr;
        return character && elementType >= Element::Fire && elementType <= Element::Earth && character->status->element == elementType;
    }
};

using Type = ActorStatusEffect::Type;
// A plain function pointer, so a condition cannot capture anything: whatever it needs has to be in
// Situation.
struct Condition {
    std::string_view name;
    bool (*isMatched)(const Situation& now);
};
// Names must be unique, as the lookup takes the first match. A command exists only if there is a
// direction, so a condition that has tested command may use direction; one that has not must test
// it itself.
constexpr Condition conditions[]{
    {"FinalHit", [](const Situation& now) { return now.actor.isFinalHit; }},
    {"HitCountAddition", [](const Situation& now) { return now.command && now.normalHitCount < now.command->numberOfOriginalHitEffect(); }},
    {"EndHit", [](const Situation& now) { return !now.command || now.direction->GetActiveCommandExecutor().GetNumberOfHitsLeft() == 0; }},
    {"SingleDeadDirection",
     [](const Situation& now) {
         // A deadList that is empty passes as well as one with a single entry; the target type
         // must also be a single one.
         return now.command && !now.direction->directionBranchOverwriter->isMultiDeadDirection() &&
                IsSingleTarget(now.command->targetType) && now.command->deadList.size() <= 1;
     }},
    {"TeamScapegoater",
     [](const Situation& now) {
         const BattleActor* self = &now.actor;
         // The sole target must be the actor itself, and it must stand as scapegoat for itself,
         // not for another.
         return now.targets().size() == 1 && now.targets().front().actor == self &&
                (self->teamScapegoat == self || self->singleScapegoatByTarget == self);
     }},
    {"ChangeMainTarget", [](const Situation& now) { return now.actor.targetInfo.isChangedMainTarget; }},
    {"CloneChild", [](const Situation& now) { return now.actor.isCloneChild(); }},
    {"Imitation", [](const Situation& now) { return now.condition().Has(Type::Imitation); }},
    {"HitCount", [](const Situation& now) { return now.command && now.normalHitCount == now.command->numberOfOriginalHitEffect(); }},
    {"ElementSelf",
     [](const Situation& now) {
         // A negative index means that no part is active, and no character is looked up.
         return now.actor.fsm.GetActivePartIndex() >= 0 && now.IsElementOf(&now.actor, now.actor.fsm.GetActivePartIndex());
     }},
    {"SideIdLaw", [](const Situation& now) { return now.actor.character && now.actor.character->sideId == ArmyId::Law; }},
    // It falls when its command is over.
    {"Doomed", [](const Situation& now) { return now.actor.isDead && !now.actor.isFinalHit && !now.actor.isFixedMorva(); }},
    {"ExposedCore", [](const Situation& now) { return now.condition().isDown(); }},
    {"ElementTarget",
     [](const Situation& now) {
         // Only the first target counts, with the part that was aimed at.
         return !now.targets().empty() && now.IsElementOf(now.targets().front().actor.Get(), now.targets().front().morvaPartIndex);
     }},
    {"HitCurrentEffect",
     [](const Situation& now) { return now.targets().empty() || std::ranges::any_of(now.targets(), &TargetInformation::isHit); }},
    {"DeadCurrentTarget",
     [](const Situation& now) {
         // The test for an empty list is needed because all_of is true for nothing. A target whose
         // actor is gone counts as dead.
         return !now.targets().empty() &&
                std::ranges::all_of(now.targets(), [](const auto& target) { return !target.actor || target.actor->isDead; });
     }},
    {"SkillDirectionPattern", [](const Situation& now) { return now.actor.skillDirectionPattern == now.normalHitCount; }},
    {"FatalWound",
     [](const Situation& now) { return now.direction && now.direction->GetActiveCommandExecutor().extractor.isActivatedFatalWound; }},
    {"Clone", [](const Situation& now) { return now.condition().Has(Type::Clone); }},
    {"EquipFactor", [](const Situation& now) { return now.condition().Has(Type::EquipFactor); }},
    {"PartBroken",
     [](const Situation& now) {
         // normalHitCount serves as a part index here; if the actor has no such part, the answer
         // is no.
         const auto* part = now.actor.GetMorvaPart(now.normalHitCount);
         return part && part->isBroken;
     }},
    {"RarePart",
     [](const Situation& now) {
         const auto* part = now.actor.GetMorvaPart(now.normalHitCount);
         return part && part->isRare;
     }},
    {"EffectDirectionPattern", [](const Situation& now) { return now.actor.effectPlayer->directionPattern == now.normalHitCount; }},
    {"Morva",
     [](const Situation& now) {
         // One Morva among several targets is enough.
         return std::ranges::any_of(now.targets(), [](const auto& target) { return target.actor && target.actor->isMorva(); });
     }},
    {"UniqueIdle", [](const Situation& now) { return now.condition().isUniqueIdle(); }},
    {"MainTargetPartIndex",
     [](const Situation& now) { return now.command && now.command->target && GetPartIndex(*now.command->target) == now.normalHitCount; }},
    {"ModeIndex", [](const Situation& now) { return now.actor.modeIndex == now.normalHitCount; }},
    {"Counter", [](const Situation& now) { return now.condition().Has(Type::Counter); }},
    {"TakeDirectionPart",
     [](const Situation& now) { return now.normalHitCount >= 0 && now.actor.fsm.GetTakenDirectionPartIndex() == now.normalHitCount; }},
    {"DeadSkillTarget",
     [](const Situation& now) {
         // Maps the command's dead to their actors and looks for one among the actor's
         // directionTargets, not its infoList. The dead without an actor are passed over.
         return now.command && std::ranges::any_of(now.command->deadList, [&](const Character* dead) {
                    const BattleActor* actor = now.direction->GetActorFromCharacter(dead);
                    return actor && std::ranges::any_of(now.actor.targetInfo.directionTargets,
                                                        [&](const auto& target) { return target.Get() == actor; });
                });
     }},
    {"BlueFlame", [](const Situation& now) { return now.condition().Has(Type::BlueFlame); }},
    {"LinkedDirection",
     [](const Situation& now) {
         const Command* whole = now.command ? now.direction->GetActiveCommandExecutor().command : nullptr;
         // With linked commands A, B and C, this holds while A or B is active and fails on C, the
         // last.
         return whole && !whole->linkedCommandList.empty() && now.command != whole->linkedCommandList.back();
     }},
    {"Awakening", [](const Situation& now) { return now.condition().Has(Type::Awakening); }},
};

class DirectionBranch : public OrvaneAction {
public:
    explicit DirectionBranch(const ActionWords& words)
        : condition(std::ranges::find(conditions, words.Text(), &Condition::name)),
          trueEvent(words.Text("trueEvent")),
          falseEvent(words.Text("falseEvent")),
          normalHitCount(words.Whole("normalHitCount")),
          elementType(words.Choice<Element>("elementType")) {
        // Fails when the action is built, not when it is played, and lets IsMatched use condition
        // without checking for the end of the table.
        if (condition == std::end(conditions)) throw std::invalid_argument("unknown name: " + words.Text());
    }

protected:
    void Enter() override {
        // Comes before SendEvent, so the action is already finished when the event is handled.
        Finish();
        const Command* command = direction ? direction->GetActiveCommand() : nullptr;
        const std::string& event = IsMatched({*actor, direction, command, normalHitCount, elementType}) ? trueEvent : falseEvent;
        // An empty event means to stay put, so a branch may name just one of the two.
        if (!event.empty()) player->SendEvent(event);
    }

private:
    bool IsMatched(const Situation& now) const {
        DirectionBranchOverwriter* overwriter = direction ? direction->directionBranchOverwriter.get() : nullptr;
        // An empty optional means that the overwriter has no opinion and the table decides.
        const auto forced = overwriter ? overwriter->IsMatched(condition->name, normalHitCount, elementType) : std::nullopt;
        if (!forced) return condition->isMatched(now);
        // EndHit may overrule a forced no. With no hits left by the table, the answer is yes
        // unless PutsOffEnd holds the end back; with hits left, the forced no stands.
        if (!*forced && condition->name == "EndHit" && condition->isMatched(now)) return !overwriter->PutsOffEnd(now.command);
        return *forced;
    }

    // Points into the constexpr table, which lives as long as the program.
    const Condition* const condition;
    const std::string trueEvent, falseEvent;
    const int normalHitCount;
    const Element elementType;
};

const ActorActions actions{{"DirectionBranch", MakeStateAction<DirectionBranch>}};

}  // namespace

// The views refer to literals in the table, so they stay valid after the vector is gone; the order
// is the table's.
std::vector<std::string_view> GetBranchConditions() {
    std::vector<std::string_view> names;
    for (const auto& condition : conditions) names.push_back(condition.name);
    return names;
}

}  // namespace Orvane::Battle
