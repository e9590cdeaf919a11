/*
 * Fills the buttons of the courses and the panels of a series of three battles, and leads from the
 * fight button into the next one. Both parts keep a reference to the scene and read its event data
 * anew on each setup. A tap on fight goes through checks of party and stamina, then of the boost,
 * then a confirmation; only a positive answer there moves the scene on to the choice of bonus
 * cards.
 */
#include "screens/ant/AntCourseParts.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/TutorialSystemManager.h"
#include "scenes/AntTop.h"
#include "screens/ant/AntUtility.h"
#include "screens/ant/BonusCardCheckSceneScript.h"
#include "screens/common/AntBoostDialogSceneScript.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/party/BoostInfoDialog.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Character.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::AntTop;

namespace {

constexpr int32_t AntBoosts = 3;  // of the campaigns
constexpr AntUtility::BoostPanel Boost{Txt_BoostSet_TextCost, TxtLabel_BoostSet_TextMagnification, AnimGrp_FightSet_BoostSet};

int32_t GetConstant(uint32_t id) { return RowOrEmpty(Accessor::AntConstant, id).value; }

}  // namespace

// --- The courses

AntPartsCourseButtons::AntPartsCourseButtons(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_CourseSet), top(top) {
    // The copy is the position of the button, not the number of the course. Setup has to fill
    // `courses` in the same order as the list.
    OnClick(Btn_Courses_Course, [this](int copy) { this->top.ChooseCourse(courses.at(size_t(copy))); });
}

void AntPartsCourseButtons::Setup() {
    const AntEventData& event = *top.eventData;
    const bool isLesson = !Global::localData().IsAntTutorialFinished(ANTTUTORIAL::AntTutorialBattlFinish);
    // Course 1 stands alone while either the lesson or the beginners' course is open. Once both
    // are done it disappears and 2 to 4 take its place.
    if (isLesson || !event.is_finished_beginner_course) courses = {1};
    else courses = {2, 3, 4};
    GetElement(TxtLabel_Course_Description)
        .SetMessageId(isLesson ? MsgId::UIAntCourceDescriptionTutorial : MsgId::UIAntCourceDescriptionBeginner);
    top.FillList(Btn_Courses_Course, courses.size(), [&](int i) {
        const int32_t course = courses[size_t(i)];
        const auto& rewards = event.battle_minimum_reward_list;
        // Courses count from 1 and the list from 0, so course 3 reads entry 2. A list too short
        // for the course gives a reward of 0.
        const int32_t reward = size_t(course) <= rewards.size() ? rewards[size_t(course) - 1] : 0;
        AntUtility::ShowCourse(GetElement(TxtLabel_Course_Name, i), course);
        GetElement(TxtLabel_Course_Description, i).SetActive(course == 1);
        GetElement(TxtLabel_Prize_TextPowernum, i).SetMessageId(MsgId::UIAntCoinCount, {{"count", reward}});
        GetElement(SAtlas_Prize_RewardIcon, i).ChangeAtlasSprite(ItemUtility::GetItemTextureName(event.reward_item_id));
        GetElement(Img_Course_Tryimage, i).SetActive(course == event.GetCurrentCource());
    });

    const int32_t progress = event.GetBattleProgress();
    // Progress counts the battles already fought, so the round shown is one more: after one battle
    // it is round 2. With none fought a different message is used.
    GetElement(TxtLabel_NowPanel_TextPower)
        .SetMessageId(progress ? MsgId::UIAntTopBattleProgress : MsgId::UIAntTopBattleProgressDefault, {{"round", progress + 1}});
}

// --- The battles of a series

AntPartsSeriesOfBattle::AntPartsSeriesOfBattle(AntTopSceneScript& top) : UIPartsBase(top, AnimGrp_uiANTTop01_FightSet), top(top) {
    OnClick(Btn_BoostSet_BtnBoostChange, [this] {
        AntBoostDialogSceneScript::OpenDialog(SceneId, AntBoostDialogSceneScript::DialogType::Ant, this, [this] { ShowBoost(); });
    });
    OnClick(Btn_FightSet_BtnCard, [this] { BonusCardCheckSceneScript::OpenBonusCardCheckDialog(*this->top.eventData); });
    OnClick(Btn_FightSet_PanelDisplay, [] { BoostInfoDialog::OpenBoostInfoDialog(AntBoosts); });
    OnClick(Btn_FightSet_BtnRetire, [this] { this->top.OnBattleRetire(); });
    OnClick(Btn_FightSet_BtnFigth, [this] { Fight(); });
}

void AntPartsSeriesOfBattle::Setup() {
    constexpr int Battles = 3;
    // Beginners see neither the boost nor the button to retire, whatever the scene says about
    // retiring.
    const bool isBeginner = !top.eventData->is_finished_beginner_course;
    AntUtility::ShowCourse(GetElement(TxtLabel_Coursebg_TextCourse), top.GetSelectedCourse());
    top.FillList(Node_Battles_BattlePanel, Battles, [this](int i) { ShowBattle(i); });
    GetElement(Btn_FightSet_BtnRetire).SetActive(!isBeginner && top.IsBattleRetire());
    GetElement(Btn_FightSet_PanelDisplay).SetActive(AntUtility::IsAntServerBoostActive());
    GetElement(Node_FightSet_BoostSet).SetActive(!isBeginner);
    ShowBoost();
}

void AntPartsSeriesOfBattle::ShowBoost() const { Boost.Show(top); }

void AntPartsSeriesOfBattle::ShowBattle(int battle) const {
    const auto& fought = top.eventData->user_ant_info.battle_process;
    const int progress = top.eventData->GetBattleProgress();
    // Exactly one of the three groups is visible on each panel. With a progress of 1, panel 0 is
    // finished, panel 1 is next and panel 2 undecided.
    const bool isFinished = battle < progress, isNext = battle == progress;
    GetElement(AnimGrp_BattlePanel_Panelbg, battle).PlayAnimation(isNext ? "Now" : "Basic");
    GetElement(CanvasGroup_BattlePanel_Finished, battle).SetActive(isFinished);
    GetElement(CanvasGroup_BattlePanel_Next, battle).SetActive(isNext);
    GetElement(CanvasGroup_BattlePanel_Undecided, battle).SetActive(!isFinished && !isNext);
    // Only the next battle needs a rank and only finished ones have a record, so the other panels
    // end here.
    if (isNext) return ShowOpponentRank(battle);
    if (!isFinished) return;
    // Progress and the list of records are separate values. Should the list be shorter, an empty
    // record is shown instead of reading past its end.
    const NwoAntBattleProcess record = size_t(battle) < fought.size() ? fought[size_t(battle)] : NwoAntBattleProcess();
    GetElement(SAtlas_Finished_chIcon, battle)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, record.avater_character_id).iconTextureName);
    AntUtility::ShowCourse(GetElement(TxtLabel_Finished_TextCourse, battle), record.select_cource);
    AntUtility::ShowBattleResult(GetElement(TxtLabel_Finished_TextResult, battle), record.battle_result);
    GetElement(TxtLabel_Finished_TextScoreNum, battle).SetNumberToText(record.score, true);
}

// Finished battles do not depend on the current party, so only the panel of the next one is
// refreshed.
void AntPartsSeriesOfBattle::OnChangeParty() { ShowOpponentRank(top.eventData->GetBattleProgress()); }

// The weakest that may come. Above the highest rank there is none.
void AntPartsSeriesOfBattle::ShowOpponentRank(int battle) const {
    const auto party = Global::localData().currentParty();
    // Without a party there is no strength to reckon with, and the rank shown before stays as it
    // is.
    if (!party) return;
    const uint32_t rank = party->GetAntOpponentRank(top.GetSelectedCourse(), battle);
    GetElement(SAtlas_Next_Rank, battle).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(rank), false));
    GetElement(TxtLabel_Next_TextRank, battle).SetActive(rank != ANTRANK::Ssplus);
}

// --- Into the next battle

void AntPartsSeriesOfBattle::Fight() {
    constexpr int NoPartyHeader = 6891, NoParty = 6901;
    DialogManager& dialogs = Global::dialogManger();
    const NwoUser& user = Global::localData().userData();
    // The party is checked first, so nobody is asked to recover stamina for a battle that could
    // not start anyway.
    if (DataUtility::IsInvalidCurrentPartyForAnt())
        return dialogs.OpenDialogByMessageId(CommonDialogType::ButtonClose, NoPartyHeader, NoParty);
    // Any stamina left is enough to go on; whether it also covers the chosen boost is settled in
    // AskForStart.
    if (user.ant_stamina != 0) return AskForStart();
    // With no stamina left and the day's recoveries used up, there is nothing to offer but the
    // notice.
    if (user.ant_recovery_count >= GetConstant(ANTCONSTANT::AntStaminaTodayRecoveryLimit))
        return dialogs.OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIAntStaminaBattleDisableErrorHeader,
                                             MsgId::UIAntStaminaBattleDisableErrorMessage);
    StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::AntStamina, SceneId, this, [this] {
        // After a recovery the top parts are brought up to date, and then Fight starts over so
        // that its checks run against the new stamina.
        top.SetupTopParts();
        Fight();
    });
}

// A boost for which there is too little stamina counts as none.
void AntPartsSeriesOfBattle::AskForStart() {
    const Data::LocalData& player = Global::localData();
    const int32_t stamina = player.userData().ant_stamina, wanted = top.eventData->is_finished_beginner_course ? player.antBoostNum() : 1;
    // The boost is never lowered halfway. With 2 stamina and a wanted boost of 3 it becomes 1, not
    // 2; with 3 or more it stays 3.
    const int32_t boost = stamina < wanted ? 1 : wanted;
    std::vector<ConfirmationParam> rows{
        {MessageManager::GetMessage(MsgId::UIAntStamina), stamina, boost, StringUtility::MaxDigit::Digit6, {}}};
    // A boost of 1 multiplies nothing, so it gets no row of its own.
    if (boost > 1)
        rows.push_back({MessageManager::GetMessage(MsgId::AntBoostDialogLabel1), 0, 0, StringUtility::MaxDigit::Digit6,
                        MessageManager::GetMessageWithVariables(MsgId::AntBoostDialogValue1, {{"value", boost}})});
    // The two differ only when the stamina did not reach. Then the player is told first, and the
    // confirmation that follows shows the rows already built with a boost of 1.
    if (boost == wanted) return Confirm(std::move(rows));
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::AntBoostDialogLackTitle,
                                                 MsgId::AntBoostDialogLackNotify, this, {}, [this, rows](DialogButton button) {
                                                     if (button == DialogButton::Positive) Confirm(rows);
                                                 });
}

void AntPartsSeriesOfBattle::Confirm(std::vector<ConfirmationParam> rows) {
    Global::dialogManger().OpenConfirmationDialog(
        AntUtility::GetStartMessage(*top.eventData), std::move(rows), this, [this](DialogButton button) {
            // The tutorial's trigger counts as finished with either answer, while the scene moves
            // on only with a positive one.
            Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
            if (button == DialogButton::Positive) top.ChangeState(AntTopSceneScript::State::BonusCardSelect);
        });
}

}  // namespace Orvane
