/*
 * Runs the strip with both teams' names, emblems, points and the time left in the phase. Opening
 * it, or new map data, draws everything from the round and sets the points at once. A change of
 * points sets a target instead, towards which Update counts for one second. Update also keeps the
 * clock, and at zero calls onPhaseOver until that returns true.
 */
#include "screens/granwars/GranWarsFightHeader.h"

#include "assets/sound/SoundManager.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/GranWarsFightHeader.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsFightHeader;
using War = Data::GlobalGranWarsData;

class GranWarsFightHeaderSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsFightHeaderSceneScript);

GranWarsFightHeader::GranWarsFightHeader(UISceneBase& scene, GranWarsFightUIData& data, std::function<bool()> onPhaseOver)
    : UIPartsBase(scene, Canvas_uiGvGHeader02), data(data), onPhaseOver(std::move(onPhaseOver)) {
    data.onUpdateMapData.Add(this, [this] { OnOpen(); });
    // A count starts from the points now on screen, so a change that comes in the middle of
    // another goes on from there without a jump. At once means that counted is 1 already, and
    // Update has nothing left to do.
    data.onChangeHeaderPoint.Add(this, [this](uint32_t own, uint32_t enemy, bool isAtOnce) {
        target = {float(own), float(enemy)};
        from = isAtOnce ? target : shown;
        counted = isAtOnce ? 1 : 0;
        if (isAtOnce) shown = target;
        ShowPoints();
    });
}

void GranWarsFightHeader::OnOpen() {
    const GranWarsRoundData& round = data.currentRoundData;
    const War::PhaseType phase = data.currentRoundPhase();
    const int phaseName = phase == War::PhaseFormation ? 186 : phase == War::PhaseFight ? 187 : 188;
    GetElement(TxtLabel_Situation_Phase)
        .SetMessageId(MsgId::GranWarsFightHeaderSelectPhase,
                      {{"Round", data.currentRound()}, {"Phase", MessageManager::GetMessage(phaseName)}});
    GetElement(Txt_AllyTeamSet_GuildNameText).SetText(StringSurrogateUtility::ToNameLine(round.ownTeamName));
    GetElement(Txt_RivalTeamSet_GuildNameText).SetText(StringSurrogateUtility::ToNameLine(round.enemyTeamName));
    GranWarsView::ShowEmblem(GetElement(Node_AllyTeamSet_Emblem), round.ownTeamEmblemFrame, round.ownTeamEmblemMark, 0);
    GranWarsView::ShowEmblem(GetElement(Node_RivalTeamSet_Emblem), round.enemyTeamEmblemFrame, round.enemyTeamEmblemMark, 1);
    const bool isResult = phase == War::PhaseResult;
    GetElement(TxtLabel_Situation_TimeText).SetActive(!isResult);
    GetElement(TxtLabel_Situation_ResultTextWIN).SetActive(isResult && data.resultType == 0);
    GetElement(TxtLabel_Situation_ResultTextLOSE).SetActive(isResult && data.resultType != 0);
    // Drops a count that is still running, so that Update does not go on towards older points.
    shown = target = {float(round.ownPoint), float(round.enemyPoint)};
    counted = 1;
    ShowPoints();
}

void GranWarsFightHeader::ShowPoints() {
    GetElement(TxtLabel_AllyTeamSet_AttackNum).SetNumberToText(data.currentRoundData.ownAttackedTime);
    GetElement(TxtLabel_RivalTeamSet_AttackNum).SetNumberToText(data.currentRoundData.enemyAttackedTime);
    GetElement(TxtLabel_AllyTeamSet_ScoreNum).SetNumberToText(int64_t(shown.own));
    GetElement(TxtLabel_RivalTeamSet_ScoreNum).SetNumberToText(int64_t(shown.enemy));
    // Equal points put the gauge at 0.5 and a lead of 25 at 0.75. From a lead of 49 it stays at
    // 0.99, and from 49 behind at 0.01, so neither colour vanishes.
    GetElement(Img_GageRival_GageAlly).SetGauge(std::clamp((shown.own - shown.enemy) / 100 + 0.5f, 0.01f, 0.99f));
}

void GranWarsFightHeader::Update(float deltaTime) {
    ShowTime();
    if (counted >= 1) return;
    counted = std::min(1.0f, counted + deltaTime);
    // counted grows by the seconds passed: from 100 to 200 points, a quarter of a second shows
    // 125. min yields exactly 1 at the end, so the comparison with 1 is sound; the target is then
    // taken as it is, without rounding, and the next frame returns early, so the sound plays once.
    shown = counted == 1 ? target : Points{std::lerp(from.own, target.own, counted), std::lerp(from.enemy, target.enemy, counted)};
    if (counted == 1) SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgpoint);
    ShowPoints();
}

void GranWarsFightHeader::ShowTime() {
    const War::PhaseType phase = data.currentRoundPhase();
    const int32_t left = data.remainingTime();
    // Goes on only when the number of seconds has changed, which spares setting the text each
    // frame. INT32_MIN as the first shownSeconds lets the first value through. Without an end date
    // the exchange is not reached, so the clock starts properly once there is one.
    if (data.phaseEndDate == 0 || std::exchange(shownSeconds, left) == left) return;
    GetElement(TxtLabel_Situation_TimeText)
        .SetText(StringUtility::SecondsToString(std::max(left, 0), left <= 3600 ? TimeToStringFormat::mmss : TimeToStringFormat::HHmm));
    // Negative time still counts as over. If onPhaseOver returns false, isPhaseOver stays false
    // and it is called again when the number of seconds next changes.
    if (left > 0 || isPhaseOver || (phase != War::PhaseFormation && phase != War::PhaseFight)) return;
    isPhaseOver = onPhaseOver();
}

}  // namespace Orvane
