/*
 * Plays short stagings over the map: the opening of a phase, a strike and its damage, and a
 * suppression. The public methods fill their group of elements and pass it to Play, which runs
 * "In", a hold, "Out" and then onEnd. They share isPlaying, so a staging asked for during another
 * is skipped and its onEnd runs at once. Update has to be called for the hold to pass.
 */
#include "screens/granwars/GranWarsCutIns.h"

#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "scenes/GranwarsBattleResultDL.h"
#include "screens/granwars/GranWarsSystemMessage.h"
#include "screens/granwars/GranWarsView.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::GranwarsBattleResultDL;
using War = Data::GlobalGranWarsData;

class GranwarsBattleResultDLSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranwarsBattleResultDLSceneScript);

GranWarsCutIns::GranWarsCutIns(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiGvGOverlays01) {}

void GranWarsCutIns::Initialize() {
    // Play shows a group when its turn comes and hides it afterwards, so they have to start
    // hidden.
    for (uint64_t group :
         {AnimGrp_uiGvGOverlays01_BattlePhaseset01, AnimGrp_uiGvGOverlays01_CrushSet, AnimGrp_uiGvGOverlays01_SuppressionSet01})
        GetElement(group).SetActive(false);
}

void GranWarsCutIns::Play(uint64_t group, float hold, OnEnd onEnd) {
    isPlaying = true;
    const UIElementObject shown = GetElement(group);
    shown.SetActive(true);
    auto leave = [this, shown, onEnd = std::move(onEnd)] {
        shown.PlayAnimation("Out", this, [this, shown, onEnd] {
            shown.SetActive(false);
            // The picture is cleared and isPlaying reset before onEnd, so that onEnd can start the
            // next staging. In the other order that one would be skipped as if this were still
            // playing.
            picture.Clear();
            isPlaying = false;
            onEnd();
        });
    };
    // The hold begins when "In" has ended; the lengths of both animations come on top of it.
    shown.PlayAnimation("In", this, [this, hold, leave] { delays.Add(leave, hold); });
}

void GranWarsCutIns::PlayOpenningCardIn(int32_t round, War::PhaseType phase, OnEnd onEnd) {
    // Whoever waits for the end must still hear of it, or they would wait for good.
    if (isPlaying) return onEnd();
    GetElement(TxtLabel_BattlePhaseset01_FontRound).SetMessageId(3906, {{"Round", round}});
    GetElement(TxtLabel_BattlePhaseset01_FontPhase)
        .SetMessageId(phase == War::PhaseFormation ? MsgId::GranwarsStrategyCellTitle : MsgId::GranwarsFightCellTitle);
    Play(AnimGrp_uiGvGOverlays01_BattlePhaseset01, 0.5f, std::move(onEnd));
}

void GranWarsCutIns::PlayDestroy(const GranWarsPlayerData& struck, const GranWarsSystemMessageData& strike, OnEnd onEnd) {
    constexpr int HalfDefeated = MsgId::GranWarsDestroyHalf, Destroyed = MsgId::GranWarsAllDestroy;
    if (isPlaying) return onEnd();
    const bool isDown = struck.isMorwa ? strike.morvaStatus == int32_t(MorwaStatus::MainCoreDestroyed)
                                       : strike.partyStatus == int32_t(PartyStatus::AllDestroyed);
    // A Morva loses the points of its main core and both sub cores together: 30, 10 and 5 show as
    // "-45". A party's points fill the gauge of five stars instead, 2 of them to 0.4.
    const int32_t points = struck.isMorwa ? strike.mainCorePoint + strike.subLawCorePoint + strike.subChaosCorePoint : strike.point;
    // Three outcomes come of the two flags. Whole shows only the hit text; otherwise the crush
    // text appears, with Destroyed when isDown and HalfDefeated for what lies between.
    const bool isWhole = struck.isMorwa ? strike.morvaStatus <= int32_t(MorwaStatus::AllCoreAlived)
                                        : strike.partyStatus <= int32_t(PartyStatus::AllSideAlive);
    GetElement(TxtLabel_CrushSet_HitText).SetActive(isWhole);
    GetElement(TxtLabel_CrushSet_CrushText).SetActive(!isWhole);
    GetElement(TxtLabel_CrushSet_CrushText).SetMessageId(isDown ? Destroyed : HalfDefeated);
    GetElement(Node_CrushSet_Stars).SetActive(!struck.isMorwa);
    GetElement(Img_Stars_Lost).SetGauge(float(points) / 5);
    GetElement(TxtLabel_CrushSet_CrushNumText).SetActive(struck.isMorwa);
    GetElement(TxtLabel_CrushSet_CrushNumText).SetText("-" + std::to_string(points));
    GetElement(Node_CrushSet_Owner).SetActive(struck.isMorwa);  // of a party, the picture shows them
    GetElement(SAtlas_Face_Picture).ChangeAtlasSprite(GranWarsView::GetFaceName(struck.playerCharacterID));
    GetElement(SAtlas_Owner_PartyRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(struck.partyRank), false));
    picture.Show(GetElement(Node_CrushSet_ch).GetSceneObject(), struck.isMorwa ? struck.mainMorwaCharacterID : struck.playerCharacterID,
                 PictureSlot::Whole);
    Play(AnimGrp_uiGvGOverlays01_CrushSet, 0.8f, std::move(onEnd));
}

void GranWarsCutIns::PlaySupperssion(OnEnd onEnd) {
    if (isPlaying) return onEnd();
    Play(AnimGrp_uiGvGOverlays01_SuppressionSet01, 0.8f, std::move(onEnd));
}

}  // namespace Orvane
