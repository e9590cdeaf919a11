/*
 * Decides whether a row of repeated battles goes on after a result and, if not, which message says
 * why. Obstacles to a restart are checked first, then the goals the player set for the party's
 * levels and bonds. A reason of 0 means that nothing stops the row; another value is the id of the
 * text for the closing dialog.
 */
#include "screens/result/AutoReBattle.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/BattleOptions.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestStart.h"
#include "screens/result/ResultData.h"

namespace Orvane {

using Data::LocalDataReBattleOption;

bool AutoReBattle::IsRunning() { return Global::localData().reBattleOption->isAutoReBattleMode; }

bool AutoReBattle::IsPossible() { return LocalDataReBattleOption::enableOption && IsRunning(); }

// The player trains the party: whoever has learnt all that there is to learn ends the row, or all who have together.
static int GetReachedGoal(const ResultData& data) {
    constexpr int32_t HighestBeforeEvolution = 4;
    using Setting = LocalDataReBattleOption::SelectionValue;
    // A goal needs somebody who got to the top in this very battle, so a party that was there
    // beforehand does not stop the row. If A was at the top and B arrives now, One and All both
    // end it; if B is still below when A arrives, One alone does.
    struct Goal {
        bool isReached = false, isReachedByAll = true;
        void Count(bool isAtTop, bool hasRisen) {
            isReached |= isAtTop && hasRisen;
            isReachedByAll &= isAtTop;
        }
        bool Ends(Setting setting) const { return isReached && (setting == Setting::One || (setting == Setting::All && isReachedByAll)); }
    } level, bond;
    const Data::LocalData& player = Global::localData();
    const auto party = player.currentParty();
    if (!party) return 0;
    for (const auto& unit : party->GetAllCharacters()) {
        const Data::CharacterTotalInfo* old = nullptr;
        // Looks up the state before the battle, among the player's own units. Without one the unit
        // cannot count as risen, but it still weighs in whether all are at the top.
        for (const ResultCharacterData& fought : data.units | std::views::take(ResultData::UnitCountMine))
            if (fought.old && fought.old->serverId == unit->serverId) old = fought.old.get();
        level.Count(unit->isMaxLevel(), old && old->level != unit->level);
        // A unit without a base record is passed over and does not hold up the bond goal of the
        // others.
        if (const NwoCharacterBase* base = player.GetCharacterBase(unit->relatedBaseId()))
            bond.Count(base->bond >= HighestBeforeEvolution, old && old->bond != base->bond);
    }
    // If both goals are reached at once, the bond is the one reported.
    if (bond.Ends(LocalDataReBattleOption::maxBondLevelSetting())) return MsgId::UIResultReBattleTextBondMax;
    return level.Ends(LocalDataReBattleOption::maxLevelSetting()) ? MsgId::UIResultReBattleTextLevelMax : 0;
}

// The first reason found wins: missing stamina or items come before a full inventory, and both
// before the party's goals.
int AutoReBattle::GetReasonToStop(const ResultData& data) {
    const QuestUtility::RestartCondition condition = QuestUtility::CheckEnableRestart();
    if (condition == QuestUtility::RestartCondition::LackOfStamina ||
        !QuestUtility::ConfirmItemEnough(Global::localData().temporary->currentSelectedQuestId()))
        return MsgId::UIResultReBattleTextCondition;
    if (condition == QuestUtility::RestartCondition::ItemCapacityOver) return MsgId::UIResultReBattleTextItemOver;
    return GetReachedGoal(data);
}

void AutoReBattle::OpenFinishDialog(int reason, Owner owner, std::function<void()> onClosed) {
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UIResultReBattleEndDialogTitle),
                                      MessageManager::GetMessage(reason), std::move(owner),
                                      [onClosed = std::move(onClosed)](DialogButton) { onClosed(); });
}

}  // namespace Orvane
