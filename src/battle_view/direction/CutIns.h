// Which cut-ins play before the commands of a state, and in which order.
#pragma once

#include "battle_view/direction/FieldDirection.h"

namespace Orvane::Battle {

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

// Lets an actor's blow kill as one that meets many, until it has finished playing.
class DirectionBranchOverwriter {
public:
    bool isMultiDeadDirection() const { return bool(agent); }
    void OverwriteDeadDirection(BattleActor& newAgent);
    void ResetByActor(const BattleActor& finished);

private:
    Ref<BattleActor> agent;
};

}  // namespace Orvane::Battle
