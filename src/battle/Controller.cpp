/*
 * Builds the two teams, keeps the lists of who is present, on the field and alive, and runs the
 * fighters' actions one at a time. Initialize checks how the sides are made up, fills the teams,
 * then derives the lists from them and starts the AI last. ActionContainer files each action by
 * timing, within that by publisher, and within that by skill. Update walks this order with three
 * indices and waits while an action runs; once isCurrentTimingDone is set, ToNextTiming has to be
 * called to go on. Actions may register more actions while they run, so the indices are made to
 * survive insertions.
 */
#include "battle/Controller.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/ai/AI.h"
#include "battle/command/Command.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "data/Battle.h"
#include "data/ErrorReport.h"
#include "data/Party.h"

namespace Orvane::Battle {

// --- Who fights

Controller::Controller(Model& model)
    : model(model),
      teams{model.arena.New<Team>(*this, TeamId::Player), model.arena.New<Team>(*this, TeamId::Enemy)},
      actionContainer(model) {}
// Stands here and not in the header, because destroying the unique_ptr needs the complete
// AI::Root, which the header only declares.
Controller::~Controller() = default;

namespace {
// Everybody has a place, and all parts of a giant hang on its one main part.
void CheckSides(const Data::Party& party) {
    constexpr size_t Places = 4;
    for (const Data::Side& side : party.sides) {
        const auto members = side.CreatePartyMembersWithSupport();
        if (members.size() > Places) throw std::runtime_error("a side with more members than places");
        // One main and two subs give mains 1, subs 2, parts 3 and pass. Two subs alone fail for
        // want of a main, and a main beside a giant that has no part fails because 1 + 0 is not 2.
        // With neither main nor sub the rule does not apply.
        int parts = 0, mains = 0, subs = 0;
        for (const auto& member : members) {
            const auto& part = member->character->morvaPart;
            parts += part || member->character->isMorva();
            mains += part && part->type == Data::MorvaPartType::Main;
            subs += part && part->type == Data::MorvaPartType::Sub;
        }
        // One that is no part of another fights as anybody does.
        if (mains + subs > 0 && (mains != 1 || mains + subs != parts))
            throw std::runtime_error("a giant whose parts do not belong together");
    }
}
// A starting side is not enough: at least one side of the wave has to yield a member, support
// included.
bool HasEnemies(const Data::BattleWave& wave) {
    return wave.enemyParty->startingSide() && std::ranges::any_of(wave.enemyParty->sides, [](const Data::Side& side) {
               return !side.CreatePartyMembersWithSupport().empty();
           });
}
}  // namespace

// Without a party or its starting side this returns quietly and leaves isInitialized false, so a
// later call can still do the work. A second call after success changes nothing.
void Controller::Initialize() {
    const Data::Battle& battle = *model.battleData;
    if (isInitialized || !model.partyData || !model.partyData->startingSide()) return;
    // All checks come before the first team is filled, so a battle that is refused leaves both
    // teams untouched.
    if (battle.waves.empty() || !std::ranges::all_of(battle.waves, HasEnemies)) throw std::runtime_error("a wave without enemies");
    CheckSides(*model.partyData);
    for (const Data::BattleWave& wave : battle.waves) CheckSides(*wave.enemyParty);
    for (Team* team : teams) {
        if (team->isPlayerTeam()) {
            team->Initialize(*model.partyData, model.partyData->startingSideId, battle.availableArmyId, true);
        } else {
            // Only the first wave fills the enemy team here, though every wave was checked above.
            const Data::BattleWave& wave = battle.waves.front();
            ArmyId side = battle.type == BattleType::Raid ? ArmyId::Neutral : wave.enemyParty->startingSideId;
            team->Initialize(*wave.enemyParty, side, ArmyId::All, battle.isPlayerVersusPlayer() || wave.IsMorva());
        }
        team->onMemberDiedOrResurrectedEvent.push_back(
            [this](Character& member, bool isDead, Command*) { OnCharacterDiedOrResurrected(member, isDead); });
        // The amounts are written only where the battle gives some for this team and its first
        // elements object is shared.
        if (auto amounts = battle.GetInitialElementAmount(team->id); amounts && team->elementsList.front()->isElementShered())
            team->elementsList.front()->OverwriteInitialElementAmount(*amounts);
    }
    // Needs both teams filled, and has to come before the lists are built, so that they show the
    // side that has been changed to.
    for (Team* team : teams)
        if (team->isAllDeadOnField) team->ChangeStartingSide();
    // Set before the next call, since UpdateMembersOnField does nothing while the flag is false.
    isInitialized = true;
    UpdateMembersOnField();
    // A model for view stops here and keeps aiRoot null. Otherwise the AI is created after the
    // lists are filled, so it meets Initialize before any UpdateMembersOnField.
    if (model.isForView()) return;
    aiRoot = std::make_unique<AI::Root>(model);
    aiRoot->Initialize();
}

// An id out of range and an empty place both give null, so callers have to test the result.
Character* Controller::GetCharacterById(TeamId id, int memberId) const {
    const auto& members = GetTeamById(id).members;
    return ListUtility::IsInRange(members, memberId) ? members[size_t(memberId)] : nullptr;
}

// Rebuilds the lists from the teams, the player's first. It has to be called whenever the teams
// change who stands on the field, or the lists keep the old members.
void Controller::UpdateMembersOnField() {
    if (!isInitialized) return;
    characters.clear();
    charactersOnField.clear();
    survivorsOnField.clear();
    for (const Team* team : teams) {
        ListExtension::AddRangeSafe(charactersOnField, team->membersOnField);
        ListExtension::AddRangeSafe(survivorsOnField, team->survivorsOnField);
        std::copy_if(team->members.begin(), team->members.end(), std::back_inserter(characters),
                     [](const Character* member) { return member != nullptr; });
    }
    // This is still field order; it becomes the order of speed only with the next
    // SortCharactersOnFieldByActionSpeed.
    charactersOnFieldSortedByActionSpeed = charactersOnField;
    if (aiRoot) aiRoot->UpdateMembersOnField();
}

void Controller::SortCharactersOnFieldByActionSpeed() {
    for (Character* character : charactersOnFieldSortedByActionSpeed) character->CalculateActionSpeed();
    // A positive result puts b first, so with speeds 90 and 120 the 120 acts first.
    InsertionSort(charactersOnFieldSortedByActionSpeed, [](Character* a, Character* b) {
        if (a->actionSpeed != b->actionSpeed) return b->actionSpeed > a->actionSpeed ? 1 : -1;
        // Equal speeds are settled by a draw for each comparison. The result is not a consistent
        // ordering, which std::sort would require, and another sorting method would also use up a
        // different number of draws.
        return a->random().RandBool() ? 1 : -1;
    });
}

void Controller::OnCharacterAffectedByAction(Action& action, ActionEffect& effect) {
    // Goes over a copy, so the loop stays valid if a reaction changes the list.
    for (Character* character : std::vector(charactersOnFieldSortedByActionSpeed))
        character->status->OnCharacterAffectedByAction(action, effect);
}

void Controller::OnCharacterDiedOrResurrected(Character& character, bool isDead) {
    if (!character.isOnField) return;
    // Erasing first keeps a member from being listed twice. One who comes back stands at the end,
    // until UpdateMembersOnField restores the team's order.
    std::erase(survivorsOnField, &character);
    if (!isDead) survivorsOnField.push_back(&character);
}

void Controller::UpdateSkillContinuousUseCount() {
    for (Character* character : charactersOnField) {
        for (Skill* skill : character->skills) skill->UpdateContinuousCount();
        for (Skill* skill : character->subSkills) skill->UpdateContinuousCount();
    }
}

void Controller::StoreCharacters(StorageTiming timing) {
    for (Character* character : charactersOnField) character->Store(timing);
}

// --- What they do

void ActionContainer::Register(Action* action) {
    // A timing outside the array, such as a negative one, throws here before anything is changed.
    Entries& list = characterActionLists.at(size_t(action->timing));
    auto entry = std::find_if(list.begin(), list.end(), [&](const Entry& known) { return known.publisher == &action->publisher; });
    if (entry == list.end()) {
        // The place matters only in the timing that is running now. Other lists take the entry at
        // the end, because ToNextTiming sorts a list when it enters it.
        size_t place = int(action->timing) == currentTimingIndex ? FindIndexOfInsertion(list, action->publisher) : list.size();
        entry = list.insert(list.begin() + std::ptrdiff_t(place), {&action->publisher, {}});
    }
    entry->actions.push_back(action);
    // The lower timing of the skill goes first, and with the same timing the higher priority: 5
    // comes before 2, as 5 - 2 is positive. A reaction with a timing of its own is ranked by that
    // one.
    InsertionSort(entry->actions, [](Action* a, Action* b) {
        auto sourceTiming = [](const Action* of) {
            const SkillStatus& status = of->skill->status;
            return status.isReaction && status.overwriteActionTiming != ActionTiming::Invalid ? int(status.overwriteActionTiming)
                                                                                              : int(of->skill->data->timing);
        };
        if (int order = sourceTiming(a) - sourceTiming(b)) return order;
        return b->skill->priorityBySameTiming - a->skill->priorityBySameTiming;
    });
    // What was published before the first action has run may still be the first.
    if (int(action->timing) >= currentTimingIndex || runningAction || isCurrentTimingDone || currentActionIndex != 0) return;
    // Reached only while nothing runs and the current publisher's first action is still ahead.
    // With timing 3 current, an action for timing 1 sends the search back to 0, and if 0 is empty
    // SkipEmptyTiming stops at 1.
    isCurrentTimingDone = isAllActionDone = false;
    currentTimingIndex = 0;
    currentPublisherIndex = currentActionIndex = 0;
    SkipEmptyTiming();
}

// Behind the one who acts now, before the first who is slower.
size_t ActionContainer::FindIndexOfInsertion(const Entries& list, const Character& publisher) const {
    if (currentPublisherIndex + 1 == list.size()) return list.size();
    for (size_t i = currentPublisherIndex; i < list.size(); ++i) {
        // The current one counts as the fastest possible, so nobody gets in before them. With
        // speeds 100, 80, 60 and the first acting, 120 and 90 both go to index 1 and 70 to index
        // 2; an equal 80 goes before the old 80.
        int32_t before = i == currentPublisherIndex ? INT32_MAX : list[i].publisher->actionSpeed;
        int32_t after = i + 1 < list.size() ? list[i + 1].publisher->actionSpeed : 0;
        if (before >= publisher.actionSpeed && publisher.actionSpeed >= after) return i + 1;
    }
    return list.size();
}

void ActionContainer::Update() {
    if (isAllActionDone) return;
    // While an action is under way nothing changes, so this can be called as often as wanted.
    if (!runningAction || runningAction->isDone) isCurrentTimingDone = !RunNextAction();
}

bool ActionContainer::RunNextAction() {
    if (runningAction) {
        runningAction = nullptr;
        ++currentActionIndex;
    }
    const auto& teams = model.teams();
    // A finished wave or a team with nobody alive on the field drops all that still waits.
    // Standing at Slowest makes ToNextTiming answer false as well.
    if (model.progress->isWaveEnd || std::any_of(teams.begin(), teams.end(), [](const Team* team) { return team->isAllDeadOnField; })) {
        isAllActionDone = true;
        currentTimingIndex = int(ActionTiming::Slowest);
        return false;
    }
    for (; currentPublisherIndex < CurrentList().size(); ++currentPublisherIndex, currentActionIndex = 0) {
        const std::vector<Action*>& actions = CurrentList()[currentPublisherIndex].actions;
        if (currentActionIndex >= actions.size()) continue;
        // Set before Run, because Register does not turn back to an earlier timing while an action
        // is running.
        runningAction = actions[currentActionIndex];
        ErrorReport::KeyValue::SetString(ErrorReportKey::BattleAction, runningAction->skill->ToString());
        // Nothing taken from the list is used after this call, since registering can move its
        // entries in memory.
        runningAction->Run();  // may register others, also here
        return true;
    }
    if (IsCurrentTimingDone()) {
        isCurrentTimingDone = true;
        return false;
    }
    currentPublisherIndex = currentActionIndex = 0;  // one came in behind: those already done pass at once
    // True although nothing was started: the timing stays open, and the next Update searches from
    // the front.
    return true;
}

// Looks at the whole timing and not just at what lies ahead, to find an action that was inserted
// before the current index.
bool ActionContainer::IsCurrentTimingDone() {
    for (const Entry& entry : CurrentList())
        for (const Action* action : entry.actions)
            if (!action->isDone) return false;
    return true;
}

bool ActionContainer::ToNextTiming() {
    do {
        if (currentTimingIndex == int(ActionTiming::Slowest)) {
            isAllActionDone = true;
            return false;
        }
        ++currentTimingIndex;
        currentPublisherIndex = 0;
    } while (CurrentList().empty());
    // Equal speeds keep the order in which they came; no random number is drawn here.
    InsertionSort(CurrentList(),
                  [](const Entry& a, const Entry& b) { return b.publisher->actionSpeed > a.publisher->actionSpeed ? 1 : -1; });
    // The characters are stored after the sorting and before the first action of the new timing
    // runs.
    model.characterController->StoreCharacters(currentTimingIndex == int(ActionTiming::Slowest) ? StorageTiming::Slowest
                                                                                                : StorageTiming::None);
    return true;
}

void ActionContainer::ClearActionLists() {
    for (Entries& list : characterActionLists) list.clear();
    isCurrentTimingDone = isAllActionDone = false;
    currentTimingIndex = 0;
    currentPublisherIndex = currentActionIndex = 0;
    runningAction = nullptr;
}

void ActionContainer::AbortByAction(Action& action, Command* command) {
    // The running action is left to finish; only one that waits in the current or a later timing
    // is aborted.
    if (&action == runningAction) return;
    for (int timing = currentTimingIndex; timing < int(ActionTiming::Num); ++timing)
        for (const Entry& entry : characterActionLists[size_t(timing)])
            if (entry.publisher == &action.publisher && ListUtility::Contains(entry.actions, &action))
                return action.Abort(currentTiming(), command);
}

void ActionContainer::AbortByCharacter(Character& character, Command* command) {
    // The copy keeps the loop valid if an abort changes the list. Unlike AbortByAction, this does
    // not spare the running action.
    for (int timing = currentTimingIndex; timing < int(ActionTiming::Num); ++timing)
        for (const Entry& entry : std::vector(characterActionLists[size_t(timing)]))
            if (entry.publisher == &character)
                for (Action* action : entry.actions) action->Abort(currentTiming(), command);
}

// A command that carries a valid timing is judged by it, even when the container has moved on.
ActionTiming ActionContainer::GetCurrentActionTiming(const Command* command) const {
    return command && command->timing != ActionTiming::Invalid ? command->timing : currentTiming();
}

}  // namespace Orvane::Battle
