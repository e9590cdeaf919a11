/*
 * Leads the player through the result: first the spoils, then the ranks and units counting up,
 * then the choice of where to go, and at the end the callback of whoever opened it. Both ways in
 * build a ResultData and meet in Show, which opens the screen and has Begin start Run, a flow of
 * steps that OnUpdate carries on. DeliverUIEvents gathers touches in isTouched, by which the flow
 * skips or hurries the counting. The three parts made in OnInitialize do the showing, and
 * ResultChoices leaves the player's answer in members of this screen.
 */
#include "screens/result/ResultSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "scenes/Result.h"
#include "screens/quest/QuestStart.h"
#include "screens/result/ResultChoices.h"
#include "screens/result/ResultSpoils.h"
#include "screens/result/ResultUnits.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/UI.h"
#include "tables/Zenbel.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Result;

SCENE_SCRIPT(ResultSceneScript);

// --- The ways in

void ResultSceneScript::ShowResultByBattleResult(const Battle::Result& battleResult, uint32_t ownerSceneId, Owner owner,
                                                 std::function<void()> onClosed) {
    Show(std::make_shared<ResultData>(battleResult), ownerSceneId, std::move(owner), std::move(onClosed));
}

void ResultSceneScript::ShowResultBySetupParameter(const ResultDataSetupParameter& parameter, uint32_t ownerSceneId, Owner owner,
                                                   std::function<void()> onClosed) {
    Show(std::make_shared<ResultData>(parameter), ownerSceneId, std::move(owner), std::move(onClosed));
}

void ResultSceneScript::Show(std::shared_ptr<ResultData> data, uint32_t ownerSceneId, Owner owner, std::function<void()> onClosed) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    // Input stays locked while the icons load. The callback holds the lock too and lets go of it
    // only after it has asked for the screen to open.
    auto lock = EventSystemController::Instance().Lock("ShowResultWaitOpen");
    IconSetSceneScript::Load(Owner::Nobody(), [=](IconSetSceneScript&) mutable {
        OpenOver<ResultSceneScript>(SceneId, ownerSceneId, [=](ResultSceneScript& screen) { screen.Begin(data, end); });
        lock = nullptr;
    });
}

void ResultSceneScript::Begin(std::shared_ptr<ResultData> newData, std::function<void()> onClosed) {
    data = std::move(newData);
    // ResultChoices writes only the answer that was chosen, so those of an earlier result have to
    // be cleared first.
    restartQuest = callRescue = false;
    overrideTransitionSceneId = 0;
    const Data::LocalData& player = Global::localData();
    // The party and the supporter are copied now, so that RestartQuest uses those of this battle
    // even if the temporary data has changed by then.
    memberListLaw = player.temporary->battleMemberServerIdsLaw;
    memberListChaos = player.temporary->battleMemberServerIdsChaos;
    supportCharacter = player.temporary->supportCharacter;
    // A flow that is still under way must not go on beside the new one, as both would drive the
    // same elements.
    flow.Clear();
    flow.Add(Run(std::move(onClosed)), true);
}

void ResultSceneScript::RestartQuest() {
    QuestUtility::RestartQuest(battleIdForRestart(), memberListLaw, memberListChaos, supportCharacter);
}

// --- Its life

void ResultSceneScript::OnInitialize() {
    spoils = std::make_shared<ResultSpoils>(*this);
    units = std::make_shared<ResultUnits>(*this);
    choices = std::make_shared<ResultChoices>(*this);
    spoils->Initialize();
    GetElement(Canvas_uiResult02).SetActive(false);
    GetElement(Img_uiResult01_BgBlack).SetActive(false);
}

// After a long frame the numbers still count up before the player's eyes.
float ResultSceneScript::GetFrameTime() const { return std::min(GetWorld().deltaTime, 0.3f); }

void ResultSceneScript::OnUpdate() {
    flow.Update();
    spoils->Update(GetFrameTime());
    choices->Update(GetFrameTime());
    // Cleared last, because the flow reads it at the start of this update. Cleared any earlier, a
    // touch would be lost before the counting saw it.
    isTouched = false;
}

void ResultSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (int i = 0; i < events.Count(); ++i) {
        UIEvent& event = *events.Get(i);
        if (event.eventType == UIEventType::BackKey) event.eventType = UIEventType::On;  // it presses the button that leads on
        isTouched |= event.eventType == UIEventType::On;
    }
    // Any touch, the back key included, also cuts short what the units are celebrating, whichever
    // button it was meant for.
    if (isTouched) units->StopCelebrating();
    UISceneBase::DeliverUIEvents(events);
}

void ResultSceneScript::OnRelease() {
    flow.Clear();
    // The flow may be dropped in the middle of the counting, and then its own call to stop the
    // sound is never reached.
    SoundManager::Instance().Stop(counting);
}

bool ResultSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    GetElement(Canvas_uiResultBootyList01).PlayAnimation("Out");
    GetElement(Img_uiResult01_BgBlack).PlayAnimation("Out");
    openDetail();
    return true;
}

// The counterpart of RequestOpenDetail: the list and the dark background that went out for the
// detail come in again.
void ResultSceneScript::ClosedDetail() {
    GetElement(Canvas_uiResultBootyList01).PlayAnimation("In");
    GetElement(Img_uiResult01_BgBlack).PlayAnimation("In");
}

// --- The show

struct ResultSceneScript::RankView {
    uint64_t gauge, gained, remaining, level;
    UpProduction::ViewType production;
};
// With these two sets of elements, ShowRank and CountRank serve both ranks. They are told apart by
// address, so the sets must be passed on by pointer or reference and not copied.
const ResultSceneScript::RankView ResultSceneScript::PlayerRank{
    Img_GageSet_Gagemask, TxtLabel_GageRank01_NumRANKAdd, TxtLabel_GageRank01_NumMAX, TxtLabel_RANK01_NumRANK, UpProduction::PlayerRankUp};
const ResultSceneScript::RankView ResultSceneScript::StageRank{Img_StageGage_Gagemask, TxtLabel_GageNextStage01_NumStageAdd,
                                                               TxtLabel_GageNextStage01_NumMAX, TxtLabel_GageNextStage01_TextStage,
                                                               UpProduction::StageRankUp};

Steps ResultSceneScript::Run(std::function<void()> onClosed) {
    // Held for the whole flow, so that the back key acts as the button that covers the screen. It
    // is given up just before onClosed.
    auto backKey = Global::inputBackKeyController().Hold(GetElement(Btn_uiResult02_BtnScreenTouch));
    GetElement(Img_uiResult01_BgBlack).SetActive(true);
    GetElement(Img_uiResult01_BgBlack).PlayAnimation("In");
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideResultDropItem);
    spoils->Show(*data);
    while (!spoils->IsHideAnimationEnd()) co_yield nextFrame;
    CloseTitleAndGuide();

    // The parts and both ranks are filled while the canvas is still hidden, so that nothing of an
    // earlier result is seen on it.
    units->Setup(data);
    choices->Setup(data);
    SetupScores();
    ShowRank(data->rank, PlayerRank);
    ShowRank(data->stageRank, StageRank);
    GetElement(Canvas_uiResult02).SetActive(true);
    SetupZenbelView();  // who has eaten jumps, which must be seen
    GetElement(AnimGrp_uiResult02).PlayAnimation("In");
    GetElement(Btn_uiResult02_BtnScreenTouch).SetActive(true);
    // The count is passed by pointer and advances inside data itself, which therefore has to stay
    // in place until the steps are done.
    auto rank = CountRank(&data->rank, &PlayerRank);
    co_yield rank;
    if (data->isRaidBattle) {
        auto stageRank = CountRank(&data->stageRank, &StageRank);
        co_yield stageRank;
    }
    auto counting = CountUnits();
    co_yield counting;
    // There is nothing left to hurry, and the buttons of the choice come next.
    GetElement(Btn_uiResult02_BtnScreenTouch).SetActive(false);

    choices->Ask();
    while (!choices->IsHideAnimationEnd()) co_yield nextFrame;
    // Shared with the callback of the animation, so that the flag is still there if the callback
    // comes after this flow has been dropped.
    const auto hasGone = std::make_shared<bool>(false);
    GetElement(AnimGrp_uiResult02).PlayAnimation("Out", this, [hasGone] { *hasGone = true; });
    while (!*hasGone) co_yield nextFrame;
    GetElement(Canvas_uiResult02).SetActive(false);
    GetElement(Img_uiResult01_BgBlack).SetActive(ownerSceneId == SCENES::Battle);  // nobody wants to see the battlefield again
    backKey = nullptr;
    onClosed();
}

void ResultSceneScript::ShowRank(const CountUp& count, const RankView& view) const {
    GetElement(view.gauge).SetGauge(count.CalculateGaugeRate());
    GetElement(view.gained).SetMessageId(MsgId::UIResultPointPlusEffectHeader, {{"Point", count.gained()}});
    GetElement(view.remaining).SetActive(!count.IsMax());
    GetElement(view.remaining).SetNumberToText(count.GetRemaining(), true);
    // The player's rank is a plain number and ends here. The other rank has a name and an icon,
    // and at level 0 the icon is left as it is.
    if (&view == &PlayerRank) return GetElement(view.level).SetNumberToText(count.revisedLevel);
    GetElement(view.level).SetText(UI::Utility::GetMorvaStageRankName(uint32_t(count.revisedLevel)));
    if (count.revisedLevel)
        GetElement(SAtlas_GageNextStage01_IconStage)
            .ChangeAtlasSprite(UI::Utility::GetMorvaStageRankIconName(uint32_t(count.revisedLevel)));
}

Steps ResultSceneScript::CountRank(CountUp* count, const RankView* view) {
    while (!count->IsEnd()) {
        // A touch brings the count to its end at once; otherwise it moves on by the time of the
        // frame.
        const bool hasRisen = isTouched ? count->Skip() : count->Advance(GetFrameTime());
        if (hasRisen && view == &PlayerRank) GetElement(AnimGrp_RANK01_NumRANK).PlayAnimation("Up");
        ShowRank(*count, *view);
        co_yield nextFrame;
    }
    if (!count->IsLevelUp()) co_return;
    // Passes the old level on and raises currentLevel in the same step. From 12 to 14, the
    // production is given 12 and 14, and the count then stands at 14. Several levels thus make one
    // celebration.
    auto celebration = Play({view->production, std::exchange(count->currentLevel, count->revisedLevel), count->revisedLevel});
    co_yield celebration;
}

Steps ResultSceneScript::CountUnits() {
    constexpr float TouchedSpeed = 4;
    units->ShowGains();
    counting = SoundManager::Instance().PlaySound(SOUNDCUE::SE_count);
    // Goes on after the last number as long as a unit is still celebrating. One touch sets the
    // speed to 4 for the rest of the counting, since it is not set back.
    for (float speed = 1; !units->IsEnd() || units->IsCelebrating();) {
        if (isTouched) speed = TouchedSpeed;
        units->Advance(GetFrameTime() * speed);
        if (units->IsEnd()) SoundManager::Instance().Stop(counting);  // levels are heard for longer
        co_yield nextFrame;
        // A skill is shown only when no unit is celebrating, so that its production does not cut
        // into that.
        if (units->IsCelebrating()) continue;
        if (auto skill = units->TakeSkillUp()) {
            // Lives until the end of this block, and so spans the whole production that is played
            // over the paused counting.
            const auto silence = SoundManager::Instance().Pause(counting);
            auto celebration = Play(*skill);
            co_yield celebration;
        }
    }
    SoundManager::Instance().Stop(counting);
    // Skills that are left come first, then the bonds, one production after another, until neither
    // has anything more to give.
    for (;;) {  // whoever else has risen
        auto risen = units->TakeSkillUp();
        if (!risen) risen = units->TakeBondUp();
        if (!risen) co_return;
        auto celebration = Play(*risen);
        co_yield celebration;
    }
}

// Turns a production that reports its end by callback into steps that the flow can wait for.
Steps ResultSceneScript::Play(UpProduction production) {
    const auto hasEnded = std::make_shared<bool>(false);
    PlayUpProduction(production, this, [hasEnded] { *hasEnded = true; });
    while (!*hasEnded) co_yield nextFrame;
}

// --- What does not count up

void ResultSceneScript::SetupScores() const {
    // Damage and turns belong to battles that were fought; the score and the stage gauge below
    // belong to raids. A raid that was fought shows both.
    GetElement(Node_LeftSet_Total).SetActive(data->isTotalDamageAndTurnVisible);
    GetElement(Node_LeftSet_Clear).SetActive(data->isTotalDamageAndTurnVisible);
    GetElement(TxtLabel_Total_NumTotal).SetNumberToText(data->totalDamage, true);
    GetElement(TxtLabel_Clear_NumClear).SetNumberToText(data->turnCount, true);
    GetElement(Node_LeftSet_MrvScoraPanel).SetActive(data->isRaidBattle);
    GetElement(CanvasGroup_LeftSet_GageNextStage01).SetActive(data->isRaidBattle);
    GetElement(TxtLabel_MrvScoraPanel_ScoraNum).SetNumberToText(data->attackScore, true);
    GetElement(Node_MrvScoraPanel_ScoraPlusSet).SetActive(data->attackBonusScore > 0);
    GetElement(TxtLabel_ScoraPlusSet_ScoraPlusNum)
        .SetText(MessageManager::GetMessage(MsgId::UICommonPlus) + StringUtility::NumberToCommaSeparateString(data->attackBonusScore));
}

void ResultSceneScript::SetupZenbelView() const {
    const List<NwoZenbelMeterConsumeResult>& meters = data->zenbelDataList;
    const bool isAnyConsumed = std::ranges::any_of(meters, &NwoZenbelMeterConsumeResult::is_consumed);
    // Everything is hidden when no meter was consumed, even if the list holds some.
    GetElement(AnimGrp_RankExpSet_NbSet).SetActive(isAnyConsumed);
    if (!isAnyConsumed) return;
    size_t i = 0;
    for (uint64_t place : {AnimGrp_NbSet_NbPos01, AnimGrp_NbSet_NbPos02, AnimGrp_NbSet_NbPos03}) {
        // Places without a meter are hidden: with two meters, the third gets none. Meters beyond
        // the third are not shown.
        const NwoZenbelMeterConsumeResult* meter = i < meters.size() ? &meters[i++] : nullptr;
        GetElement(place).SetActive(meter);
        if (!meter) continue;
        GetElement(place).ChangeAtlasSprite(RowOrEmpty(Accessor::Zenbel, meter->zenbel_type_id).iconTextureName);
        GetElement(place).PlayAnimation(meter->is_consumed ? "Eating_Nb" : "Full_Nb");
    }
    GetElement(AnimGrp_RankExpSet_NbSet).PlayAnimation("Drop");
}

}  // namespace Orvane
