/*
 * Turns numbers of the courses, such as a course, a result, a rank or the time left, into the
 * texts and animations that screens show, and tells which boosts apply. Courses and results take
 * the same path: the number picks a `Caption`, with a fallback if it is out of range, and `Show`
 * puts it on the element. Player data are read from `Global` at each call and nothing is kept
 * here, so a screen must call again after a change.
 */
#include "screens/ant/AntUtility.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/AntEventData.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "net/Utility.h"
#include "net/records/Player.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/System.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace {

// A text and the animation group that goes with it.
struct Caption {
    int message;
    std::string_view group;
};

void Show(const UIElementObject& text, const Caption& caption) {
    text.SetMessageId(caption.message);
    text.GetAnimationController().DelayPlay(caption.group);
}

}  // namespace

void AntUtility::ShowCourse(const UIElementObject& text, int32_t course) {
    constexpr Caption Courses[] = {{MsgId::UIAntDifficultyBeginner, "Begginer"},
                                   {MsgId::UIAntDifficultyEasy, "Easy"},
                                   {MsgId::UIAntDifficultyNormal, "Normal"},
                                   {MsgId::UIAntDifficultyHard, "Hard"}};
    // Courses count from 1: 2 picks the second row and 4 the last. 0, 1, negative numbers and 5 or
    // more all give the beginner's row.
    Show(text, Courses[course > 1 && course <= int32_t(std::size(Courses)) ? course - 1 : 0]);
}

void AntUtility::ShowBattleResult(const UIElementObject& text, int32_t result) {
    constexpr Caption Lost{MsgId::UIAntBattleResultLose, "LOSE"};
    // The index is the server's result, so the order of the rows matters. Four kinds of victory
    // differ in text but share one animation.
    constexpr Caption Results[] = {Lost,
                                   {MsgId::UIAntBattleResultWin, "WIN"},
                                   {MsgId::UIAntBattleResultSweepingVictory, "WIN"},
                                   {MsgId::UIAntBattleResultVictory, "WIN"},
                                   {MsgId::UIAntBattleResultCompleteVictory, "WIN"},
                                   {MsgId::UIAntBattleResultDraw, "DRAW"}};
    // 5 is a draw; 0, negative numbers and 6 or more show as lost. The size is cast to a signed
    // type so that a negative result compares as negative.
    Show(text, result > 0 && result < int32_t(std::size(Results)) ? Results[result] : Lost);
}

std::string AntUtility::GetStartMessage(const AntEventData& event) {
    const uint32_t coin = event.reward_item_id;
    // Holding exactly the maximum already counts as full, and the message then is the one without
    // a reward.
    const bool isFull = ItemUtility::GetItemCount(coin) >= RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntItemCoinNumMax).value;
    // Progress counts from 0 and rounds from 1, so a progress of 2 announces round 3.
    return MessageManager::GetMessageWithVariables(
        isFull ? MsgId::UIAntBattleStartDialogMessageNoItemReward : MsgId::UIAntBattleStartDialogMessage,
        {{"round", event.GetBattleProgress() + 1}, {"ItemName", ItemUtility::GetItemName(coin)}});
}

std::string AntUtility::GetRankText(int32_t ranking) {
    // A rank of 0 or less means there is none, and a hyphen is shown.
    return ranking > 0 ? std::to_string(ranking) : MessageManager::GetMessage(MsgId::UICommonHyphen);
}

std::string AntUtility::GetTimeLeftText(int64_t secondsLeft) {
    constexpr int64_t Day = 86400;
    // Whole days are rounded down: 172799 seconds give 1 day, while 86399 go on to hours and
    // minutes.
    if (secondsLeft >= Day)
        return MessageManager::GetMessageWithVariables(MsgId::AntScoreUiANTRecordPeriodRemain, {{"day", secondsLeft / Day}});
    // The variable is still called "day" although it carries a time such as hours and minutes.
    return MessageManager::GetMessageWithVariables(MsgId::AntScoreUiANTRecordPeriodRemainLastDay,
                                                   {{"day", StringUtility::SecondsToString(secondsLeft, TimeToStringFormat::HHmm)}});
}

void AntUtility::BoostPanel::Show(const UISceneBase& scene) const {
    const Data::LocalData& player = Global::localData();
    const int32_t boost = player.antBoostNum();
    // Counts the boost already paid for a prepared battle, by the same sum as `GetBoost` in
    // AntTopSceneScript.cpp. The two must agree, or the panel would promise a boost that is not
    // sent. With 1 stamina and 3 paid, 4 is enough.
    const bool isEnough = player.userData().ant_stamina + player.antData.boostNumOnTop >= boost;
    scene.GetElement(textMagnification).SetMessageId(MsgId::AntTopUiANTTop01Magnification, {{"value", boost}});
    scene.GetElement(textCost).SetMessageId(isEnough ? MsgId::AntTopUiANTTop01Cost : MsgId::AntBoostPanelLack, {{"value", boost}});
    scene.GetElement(bg).GetAnimationController().DelayPlay(isEnough ? "Wait" : "Disabled");
}

bool AntUtility::IsAntServerBoostActive() {
    const Data::PlayerStatus* status = Global::playerStatus();
    if (!status) return false;
    const auto first = std::ranges::find(status->boostInfoList, ENUMERATION::BoostCategoryAnt, &NwoBoostInfo::boost_category);
    // The server's clock decides, not the device's. A boost whose end is this very second is over.
    return first != status->boostInfoList.end() && first->end_date > WebNetwork::Utility::NowServerDateTime().seconds;
}

int32_t AntUtility::GetAntServerBoostEffect() {
    const Data::PlayerStatus* status = Global::playerStatus();
    if (!status) return 0;
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    for (const NwoBoostInfo& boost : status->boostInfoList) {
        // Ended entries are passed over, so a later one that still runs can count.
        if (boost.boost_category != ENUMERATION::BoostCategoryAnt || boost.end_date <= now) continue;
        // The first reward effect found is returned; effects are not added up. A running boost
        // without one lets the search go on, and 0 means no effect.
        for (const NwoBoostEffect& effect : boost.boost_effect_list)
            if (effect.boost_effect_category == ENUMERATION::BoostEffectCategoryAntReward) return effect.magnification;
    }
    return 0;
}

void AntUtility::OpenStrengthDetailDialog(const Data::Party& party) {
    const DataUtility::PartyStrength parts = DataUtility::GetDetailedStrengthFromParty(party, false);
    // The totals include the boosts, which are also passed separately for symbols. With 100 for
    // symbols, 20 and 5 from the boosts, the total is 125, so the dialog must not add 20 and 5
    // again.
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog(
        {.characterStrength = parts.character + parts.characterAntBoost + parts.characterMorvaBoost,
         .symbolStrength = parts.symbol + parts.symbolAntBoost + parts.symbolMorvaBoost,
         .symbolStrengthAntBoost = parts.symbolAntBoost,
         .symbolStrengthMorvaBoost = parts.symbolMorvaBoost,
         .zenbelStrength = party.zenbelStrengthValue(),
         .specialStrength = parts.special});
}

}  // namespace Orvane
