// Everyone who fights, in the orders in which they act, and the actions that wait for their turn.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {

namespace AI {
class Root;
}

class ActionContainer {
public:
    explicit ActionContainer(Model& model) : model(model) {}

    bool isCurrentTimingDone = false;
    bool isAllActionDone = false;

    void Register(Action* action);
    void Update();  // starts at most one action
    bool ToNextTiming();
    bool SkipEmptyTiming() { return !CurrentList().empty() || ToNextTiming(); }
    void ClearActionLists();
    void AbortByAction(Action& action, Command* command);
    void AbortByCharacter(Character& character, Command* command);
    ActionTiming currentTiming() const { return ActionTiming(currentTimingIndex); }
    ActionTiming GetCurrentActionTiming(const Command* command) const;

private:
    struct Entry {
        Character* publisher;
        std::vector<Action*> actions;
    };
    using Entries = std::vector<Entry>;
    Entries& CurrentList() { return characterActionLists[size_t(currentTimingIndex)]; }
    bool RunNextAction();
    bool IsCurrentTimingDone();
    size_t FindIndexOfInsertion(const Entries& list, const Character& publisher) const;

    Model& model;
    std::array<Entries, size_t(ActionTiming::Num)> characterActionLists;
    int currentTimingIndex = 0;
    size_t currentPublisherIndex = 0;
    size_t currentActionIndex = 0;
    Action* runningAction = nullptr;
};

class Controller {
public:
    explicit Controller(Model& model);
    ~Controller();
    void Initialize();

    Model& model;
    std::array<Team*, 2> teams;  // the player's first
    ActionContainer actionContainer;
    std::vector<Character*> characters, charactersOnField, survivorsOnField, charactersOnFieldSortedByActionSpeed;
    std::unique_ptr<AI::Root> aiRoot;  // of the logical model alone
    // Skills that hold the same factor row share one factor: by the skill's and the factor's row.
    std::map<std::pair<uint32_t, uint32_t>, Factor*> skillFactorInstancePool;

    Team& GetTeamById(TeamId id) const { return *teams.at(size_t(ToIndex(id))); }
    Character* GetCharacterById(TeamId id, int memberId) const;
    void UpdateMembersOnField();
    void SortCharactersOnFieldByActionSpeed();
    void OnCharacterAffectedByAction(Action& action, ActionEffect& effect);
    void OnCharacterDiedOrResurrected(Character& character, bool isDead);
    void UpdateSkillContinuousUseCount();
    void StoreCharacters(StorageTiming timing);

private:
    bool isInitialized = false;
};

}  // namespace Orvane::Battle
