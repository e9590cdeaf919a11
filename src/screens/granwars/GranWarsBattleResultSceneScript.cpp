/*
 * Tells the end of a round in one or two panels over the map. Open fills the panel of victory or
 * defeat and hands it to Show, which plays it in, holds it and plays it out. What follows depends
 * on the ranking score: ShowScore brings a second panel through the same Show, or the canvas is
 * hidden and the caller's onEnd runs. The pending way out lies in close, which a touch and the
 * timer share, and OnUpdate has to run for the timer to advance.
 */
#include "screens/granwars/GranWarsBattleResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "scenes/GranWarsBattleResult.h"
#include "screens/granwars/GranWarsFightUIData.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Guild.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsBattleResult;

SCENE_SCRIPT(GranWarsBattleResultSceneScript);

void GranWarsBattleResultSceneScript::OnInitialize() {
    OnClick(Btn_uiGvGOverlays02_Touch, [this] {
        // Emptied before it is called, so a second touch while the panel is leaving finds nothing
        // to run.
        if (const auto end = std::exchange(close, nullptr)) end();
    });
}

void GranWarsBattleResultSceneScript::OnUpdate() { delays.Update(GetWorld().deltaTime); }

void GranWarsBattleResultSceneScript::Show(uint64_t group, std::function<void()> onEnd) {
    constexpr float Seconds = 3;
    const UIElementObject shown = GetElement(group);
    shown.SetActive(true);
    close = [this, shown, onEnd = std::move(onEnd)] {
        // Drops what is left of the timer. After a touch at 1 second 2 would remain, and the timer
        // would then take the close of the panel that follows.
        delays.Clear();
        shown.PlayAnimation("Out", this, [shown, onEnd] {
            shown.SetActive(false);
            onEnd();
        });
    };
    // The 3 seconds count from the end of "In", so a longer animation does not shorten the time to
    // read.
    shown.PlayAnimation("In", this, [this] {
        delays.Add(
            [this] {
                if (const auto end = std::exchange(close, nullptr)) end();
            },
            Seconds);
    });
}

// Who fought alone has no guild that could score.
void GranWarsBattleResultSceneScript::Open(const GranWarsFightUIData& data, std::function<void()> onEnd) {
    const GranWarsRoundData& round = data.currentRoundData;
    const bool isWon = data.resultType == 0, hasScore = data.rankingScore != 0;
    SoundManager::Instance().PlaySound(isWon ? SOUNDCUE::Se_gvgwin : SOUNDCUE::Se_gvglose);
    GetElement(TxtLabel_ResultSet_Headline).SetMessageId(isWon ? 3970 : 3971);
    GetElement(Txt_ResultSet_TeamText)
        .SetText(hasScore ? StringSurrogateUtility::ToNameLine(round.ownTeamName) : MessageManager::GetMessage(MsgId::GranwarsBlueSide));
    GranWarsView::ShowEmblem(GetElement(Node_ResultSet_EmblemIcon), hasScore ? round.ownTeamEmblemFrame : GUILDEMBLEM::Default_EmblemFlame,
                             hasScore ? round.ownTeamEmblemMark : GUILDEMBLEM::Default_EmblemMark, 0);
    GetElement(TxtLabel_ScoreSet_AllyScoreText).SetNumberToText(round.ownPoint);
    GetElement(TxtLabel_ScoreSet_RivalScoreText).SetNumberToText(round.enemyPoint);
    GetElement(Canvas_uiGvGOverlays02).SetActive(true);
    // Shared by both ways out: straight after the first panel, or after the second. The canvas
    // goes first, so onEnd finds it hidden.
    auto end = [this, onEnd = std::move(onEnd)] {
        GetElement(Canvas_uiGvGOverlays02).SetActive(false);
        onEnd();
    };
    // data is held by reference and read again when the first panel has left, so it must outlive
    // that panel.
    Show(AnimGrp_uiGvGOverlays02_ResultSet, [this, &data, hasScore, end] {
        if (hasScore) ShowScore(data, end);
        else end();
    });
}

void GranWarsBattleResultSceneScript::ShowScore(const GranWarsFightUIData& data, std::function<void()> onEnd) {
    GetElement(TxtLabel_ResultScoreSet_RankingScoreText)
        .SetMessageId(MsgId::GranWarsBattleResultRankingScoreTitle, {{"Round", data.currentRound()}});
    GetElement(TxtLabel_ResultScoreSet_TotalScoreText)
        .SetMessageId(MsgId::GranWarsBattleResultTotalScoreTitle, {{"Round", data.currentRound()}});
    GetElement(TxtLabel_ResultScoreSet_ScoreNumText).SetNumberToText(data.rankingScore);
    GetElement(TxtLabel_ResultScoreSet_TotalScoreNumText).SetNumberToText(data.totalRankingScore);
    // Five stars fill a gauge: a count of 3 gives 0.6, and a count of 7 is cut to 5 and gives 1.
    for (const auto& [stars, count] : {std::pair{Img_Bonus_Victories, data.consecutiveWins},
                                       {Img_Bonus_Beats, data.toughEnemies},
                                       {Img_Bonus_Defends, data.defenceSituation}})
        GetElement(stars).SetGauge(float(std::min(count, 5u)) / 5);
    Show(AnimGrp_uiGvGOverlays02_ResultScoreSet, std::move(onEnd));
}

}  // namespace Orvane
