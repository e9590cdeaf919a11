/*
 * Plays the result of a series of battles step by step: the rounds one after another, then the
 * total score, then the ranking if there is a new record. OnOpen fills in all texts from the top
 * screen's event data and hides what comes later, and Stage, a coroutine, brings it in. A touch
 * while it runs skips the staging; a touch once it is over sends the top screen on to the choice
 * of the next course.
 */
#include "screens/ant/AntSeriesOfBattleResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/TransitionController.h"
#include "data/StringUtility.h"
#include "scenes/AntSeriesOfBattleResult.h"
#include "screens/ant/AntUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::AntSeriesOfBattleResult;

SCENE_SCRIPT(AntSeriesOfBattleResultSceneScript);

// Rows filled and staged, however many battles the result holds.
static constexpr int Battles = 3;

AntPartsSeriesOfBattleResult::AntPartsSeriesOfBattleResult(UISceneBase& scene, AntTopSceneScript& top)
    : StagedParts(scene, Canvas_uiANTResult01), top(top) {
    backKeyElementId = Btn_uiANTResult01_BtnScreenTouch;
    // The listener sits in the scene's distributor, not in these parts, so it tests `self` before
    // it calls in. The back key counts as a touch.
    scene.eventDistributor.AddListenerById(backKeyElementId, [self = Ref(this)](UIEvent& event) {
        if (self && (event.eventType == UIEventType::On || event.eventType == UIEventType::BackKey)) self->OnTouchScreen();
    });
}

void AntPartsSeriesOfBattleResult::OnOpen() {
    const NwoAntResult& result = top.eventData->result;
    GetParent()->FillList(Node_Rounds_Round, Battles, [&](int row) {
        // With two entries in enemy_list, row 2 gets an empty one instead of reading past the end.
        ShowBattle(size_t(row) < result.enemy_list.size() ? result.enemy_list[size_t(row)] : NwoAntResultEnemyInfo(), row);
    });
    GetElement(TxtLabel_Total_TotalScoreNum).SetNumberToText(result.total_score, true);
    GetElement(TxtLabel_Ranking_RankingNum).SetNumberToText(result.new_ranking);
    // Hidden until Stage reaches them. The ranking is shown for a new record only, so otherwise it
    // stays hidden.
    for (uint64_t later : {TxtLabel_Total_TotalScoreNum, Node_Total_Ranking, Img_Ranking_NewRecord, Txt_uiANTResult01_Next})
        GetElement(later).SetActive(false);
    // Comes last, as the staging expects the texts to be filled and the later elements to be
    // hidden.
    Begin();
}

void AntPartsSeriesOfBattleResult::ShowBattle(const NwoAntResultEnemyInfo& battle, int row) const {
    const auto& rival = battle.friend_profile;
    GetElement(TxtLabel_Battle_Num, row).SetNumberToText(row + 1);
    // A battle without a rival counts as a retreat: the text takes the place of the rival's
    // details and the score is shown as 0.
    GetElement(Node_Battle_RivalInfoSet, row).SetActive(rival.present);
    GetElement(Txt_Battle_RetreatText, row).SetActive(!rival.present);
    GetElement(TxtLabel_Battle_scoreNum, row).SetNumberToText(rival.present ? battle.score : 0, true);
    if (rival.present) {
        AntUtility::ShowCourse(GetElement(TxtLabel_RivalInfoSet_TextCourse, row), battle.select_cource);
        AntUtility::ShowBattleResult(GetElement(TxtLabel_RivalInfoSet_ResultText, row), battle.battle_result);
        GetElement(SAtlas_RivalInfoSet_FacePos, row)
            .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, rival.avator_character_id).iconTextureName);
        GetElement(Txt_RivalInfoSet_RivalUserName, row).SetText(StringSurrogateUtility::ToNameLine(rival.name));
    }
    // Puts the round in its hidden pose, from which Stage plays \"In\".
    GetElement(AnimGrp_Rounds_Round, row).PlayAnimation("Hide");
}

Steps AntPartsSeriesOfBattleResult::Stage() {
    while (!Global::transitionController().IsTransitionFadeInFinished()) co_yield nextFrame;
    for (int row = 0; row < Battles; ++row) {
        // Yielded before the loop goes on, so that a round starts only after the one before it.
        Word in = Show(GetElement(AnimGrp_Rounds_Round, row), "In");
        co_yield in;
    }
    GetElement(TxtLabel_Total_TotalScoreNum).SetActive(true);
    Word score = Show(GetRoot(), "In_Score");
    co_yield score;

    const NwoAntResult& result = top.eventData->result;
    if (result.is_newrecord) {
        constexpr int MaxDigit = 6;
        constexpr float RollTime = 1.5f, Span = 0.033f;
        GetElement(Node_Total_Ranking).SetActive(true);
        GetElement(Img_Ranking_NewRecord).SetActive(true);
        Word record = Show(GetRoot(), "In_Record");
        co_yield record;
        // Not yielded, unlike the ones before: the number below rolls while this animation runs.
        Word rank = Show(GetRoot(), "In_Rank");
        for (NumberTextRoll roll(result.new_ranking, MaxDigit, RollTime, Span); !roll.IsEnd() && !IsSkipped(); roll.Update(frameTime)) {
            // The roll does not give a number on each frame; without one the text stays as it is.
            if (const auto number = roll.GetNumber()) GetElement(TxtLabel_Ranking_RankingNum).SetNumberToText(*number);
            co_yield nextFrame;
        }
        // Writes the true ranking after the roll. If a skip broke it off at some passing number,
        // that number would otherwise remain.
        GetElement(TxtLabel_Ranking_RankingNum).SetNumberToText(result.new_ranking);
        if (!IsSkipped()) SoundManager::Instance().PlaySound(SOUNDCUE::SE_AntSeriesOfBattleResultFix);
    }
    GetElement(Txt_uiANTResult01_Next).SetActive(true);
    GetElement(Txt_uiANTResult01_Next).PlayAnimation("Wait");
}

void AntPartsSeriesOfBattleResult::OnTouchScreen() {
    // Stage is still waiting for the fade-in then, so touches are ignored rather than skipping
    // what nobody has seen.
    if (!Global::transitionController().IsTransitionFadeInFinished()) return;
    if (IsOver()) top.ChangeStateSelectCourse();
    else Skip();
}

void AntSeriesOfBattleResultSceneScript::OnInitialize() {
    AntTopSceneScript* top = FindScreen();
    // Without the top screen there is no result to show; no parts are made and GetParts gives
    // null.
    if (!top) return;
    seriesOfBattleResult = std::make_shared<AntPartsSeriesOfBattleResult>(*this, *top);
    seriesOfBattleResult->Initialize();
}

}  // namespace Orvane
