// Which cut-ins play before the commands of a state, and in which order.
#pragma once

#include "battle_view/direction/FieldDirection.h"
#include "core/Ordered.h"

namespace Orvane::Battle {

std::vector<std::string_view> GetBranchConditions();  // by which state graphs go one way or the other

class CutInDirectionContainer {
public:
    explicit CutInDirectionContainer(BattleDirection& direction);  // makes them all
    ~CutInDirectionContainer();

    // A state's commands have come: each cut-in looks through them.
    void ProcessTargetCommand(const std::deque<Command*>& commands);
    CutInDirection* currentDirection() const;  // none: all have played
    void ToNextDirection() { ++currentDirectionIndex; }
    bool IsExecutedCommand(Command& command) const;

    template <class T>
    T* Find() const {
        for (const auto& direction : cutInDirections)
            if (T* found = dynamic_cast<T*>(direction.get())) return found;
        return nullptr;
    }

private:
    std::vector<std::unique_ptr<CutInDirection>> cutInDirections;  // in the order in which they play
    std::vector<CutInDirection*> directions;                       // those that have something to show now
    size_t currentDirectionIndex = 0;
};

// What state graphs shall find, whatever the battle says. An actor lets its blow kill as one that meets many, until it
// has finished playing; a developer may force every branch, by the name of its condition.
class DirectionBranchOverwriter {
public:
    struct Setting {
        bool isMatched = false;
        int32_t value = 0;  // of conditions that compare a number or an element: what they find
        Element elementType = Element::None;
    };
    OrderedMap<std::string_view, Setting> overwritten;
    static bool ComparesNumber(std::string_view condition) { return condition == "HitCount" || condition == "SkillDirectionPattern"; }
    static bool ComparesElement(std::string_view condition) { return condition == "ElementSelf" || condition == "ElementTarget"; }
    std::optional<bool> IsMatched(std::string_view condition, int32_t value, Element elementType) const;  // none: nobody forces it
    bool PutsOffEnd(const Command* command) { return std::exchange(lastPutOff, command) != command; }  // once: else it would never come

    bool isMultiDeadDirection() const { return bool(agent); }
    void OverwriteDeadDirection(BattleActor& newAgent);
    void ResetByActor(const BattleActor& finished);

private:
    Ref<BattleActor> agent;
    const Command* lastPutOff = nullptr;
};

}  // namespace Orvane::Battle
