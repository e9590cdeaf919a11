/*
 * Plays an element blast from the choice of its picture to the return of the battle behind it.
 * Show settles picture, frame rate and branch and then gets a timeline, at once for the short form
 * and through an asset request otherwise. Both ways end in OnLoaded, which decides how much of the
 * battle has to vanish before the play starts. What is changed on the way is remembered in
 * frameRate and hidesStage, and GiveStageBack undoes just that, whether the blast ends normally or
 * its object is destroyed first.
 */
#include "battle_view/timeline/ElementalBlastProxy.h"

#include "assets/BattleResources.h"
#include "assets/CharacterResource.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/flow/CharacterPictures.h"
#include "battle_view/graphics/ProtoBattleUtility.h"
#include "battle_view/timeline/Clips.h"
#include "core/Global.h"
#include "engine/ui/Graphics.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane {

using Battle::BattleActor;
using Battle::BattleDirection;
using Battle::CharacterPictures;

namespace {

constexpr int CutInFrameRate = 30;
constexpr const char* ShortCutIn = "BlastCutIn";

void SetBattleCameraActive(bool isActive) {
    const BattleDirection* direction = BattleDirection::Instance();
    if (direction && direction->camera) direction->camera->SetActive(isActive);
}

// It opens with another timeline over the battle, and the actors come afterwards.
bool OpensOverBattle(const Timeline* timeline) {
    // One such clip anywhere in the timeline is enough, wherever it starts. Without a timeline the
    // answer is no.
    return timeline &&
           std::ranges::any_of(timeline->clips, [](const Timeline::Clip& clip) { return clip.kind->word == TimelineClips::Within; });
}

}  // namespace

void ElementalBlastProxy::Show() {
    isFlip = actor && actor->isRightSide();
    FindPicture();
    // Who plays with fewer pictures a second to save power keeps them.
    int& rate = GetScreen(GetWorld()).frameRate;
    // A rate of 60 becomes 30 and the 60 is kept for GiveStageBack. A rate of 30 or less stays,
    // and frameRate stays empty, so nothing is written back later.
    if (rate > CutInFrameRate) frameRate = std::exchange(rate, CutInFrameRate);
    const auto* striker = dynamic_cast<const BattleActor*>(actor.Get());
    // Patterns count from 0 and branches from 1, so pattern 0 plays branch 1. Branch 0 is left for
    // an actor that is no BattleActor.
    branchNo = striker ? striker->skillDirectionPattern + 1 : 0;
    if (isCommon) {
        timeline = GetTimeline(ShortCutIn);
        OnLoaded();
        return;
    }
    Global::resourceSystem().RequestAsset(this, resourceName, [this](std::shared_ptr<Asset> asset, const std::string&) {
        timeline = ReadTimelineAsset(asset);
        // Looked up again instead of captured, as the actor may be gone by the time the asset
        // arrives.
        const auto* striker = dynamic_cast<const BattleActor*>(actor.Get());
        if (!timeline)
            timeline =
                GetTimeline(IsHuge(striker ? striker->character : nullptr) ? "BlastGiant" : "Blast");  // as of everybody who has none
        OnLoaded();
    });
}

void ElementalBlastProxy::FindPicture() {
    // Starts afresh, so that an early return below leaves nothing of an earlier picture.
    cutIn = {};
    cutIn.isCommon = isCommon;
    const auto* striker = dynamic_cast<const BattleActor*>(actor.Get());
    if (!striker || !striker->character || !striker->character->data) return;
    const Battle::MorvaPart* part = striker->character->morvaPart;
    const BattleDirection* direction = BattleDirection::Instance();
    const auto whole = [direction](uint32_t uid) {
        return direction && direction->view.pictures
                   ? direction->view.pictures->GetWhole(uid)
                   : CharacterResource::GetPictureOf(nullptr, std::string(RowOrEmpty(Accessor::Character, uid).wholeResourceName));
    };
    // The core's picture has precedence, and isCoreSeen must be read before the next step fills
    // the gap with the striker's own picture.
    if (part && CharacterPictures::ShowsCore(*striker->character->data)) cutIn.picture = whole(part->data->coreCharacterId);
    cutIn.isCoreSeen = cutIn.picture != nullptr;
    if (!cutIn.picture) cutIn.picture = whole(striker->character->data->uid);  // also a giant whose core shows nobody
    // Only a striker with a morvaPart and no picture at all goes without a cut-in; anybody else
    // keeps it active even when no picture was found.
    cutIn.active = !part || cutIn.picture;
    const auto* shortCutIns = direction ? direction->effect->GetShortCutIns() : nullptr;
    if (!shortCutIns) return;
    const auto settings = shortCutIns->GetSettings(striker->character->data->uid);
    cutIn.position = settings.position;
    cutIn.scale = settings.scale;
}

void ElementalBlastProxy::OnLoaded() {
    isLoaded = true;
    if (!isAutoPlay) return;
    if (isCommon) return Play(ProjectionMode::EB, GetCutinArmy(), branchNo, false);
    if (OpensOverBattle(timeline.get())) {
        // Nothing is hidden yet, as TimelinePlayer::BindLate does that once the opening is over.
        // The flag is set now all the same, so that GiveStageBack undoes it.
        hidesStage = true;
        return Play(ProjectionMode::EB, GetCutinArmy(), branchNo, true);
    }
    std::vector<Ref<BattleActor>> shown{dynamic_cast<BattleActor*>(actor.Get())};
    for (const auto& target : targets) shown.push_back(dynamic_cast<BattleActor*>(target.Get()));
    hidesStage = true;
    // Camera and scene are switched off before the play starts, with the striker and all targets
    // named as those who remain.
    SetBattleCameraActive(false);
    Battle::ProtoBattleUtility::SetActiveScene(false, false, shown);
    Play(ProjectionMode::EB, -1, branchNo, false);
}

// Whose colours the cut-in bears.
int ElementalBlastProxy::GetCutinArmy() const {
    const auto* striker = dynamic_cast<const BattleActor*>(actor.Get());
    if (!striker || !striker->character || !striker->character->data) return 0;
    // Asked before the army, so a Morva gives 3 whatever army its data names.
    if (striker->isMorva()) return 3;
    switch (striker->character->data->armyId()) {
        case ArmyId::Chaos: return 1;
        case ArmyId::Neutral: return 2;
        default: return 0;
    }
}

std::vector<TimelineBindInfo> ElementalBlastProxy::CreateBindActorList() const {
    if (isCommon) return {};
    auto list = ActorTimelineProxy::CreateBindActorList();
    // There are four names for targets, and a fifth would run on into the special tracks. If the
    // base class binds nobody, no target is bound either.
    for (size_t i = 0; !list.empty() && i < targets.size() && i < 4; ++i) {
        // A missing target leaves its number free: when the first is gone, the second still plays
        // as Target02.
        if (!targets[i]) continue;
        if (targets[i]->isRightSide() == actor->isRightSide()) break;  // from here on it is about its own side
        list.emplace_back(GetBindName(TimelineTarget(int(TimelineTarget::Target01) + int(i))), *targets[i]);
    }
    return list;
}

// Can be called repeatedly, because each exchange empties what it reads and a second call finds
// nothing to undo. The frame rate is kept apart from the stage, since the short form lowers the
// rate without hiding anybody.
void ElementalBlastProxy::GiveStageBack() {
    if (frameRate) GetScreen(GetWorld()).frameRate = *std::exchange(frameRate, std::nullopt);
    if (!std::exchange(hidesStage, false)) return;
    SetBattleCameraActive(true);
    Battle::ProtoBattleUtility::SetActiveScene(true, true, {});
}

void ElementalBlastProxy::Destruct() {
    GiveStageBack();
    ActorTimelineProxy::Destruct();
}

// The battle may close meanwhile.
void ElementalBlastProxy::OnDestroy() {
    GiveStageBack();
    ActorTimelineProxy::OnDestroy();
}

}  // namespace Orvane
