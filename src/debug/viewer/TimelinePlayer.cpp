/*
 * Plays a unit's appearance or death timeline in the viewer as a coroutine spread over many
 * updates. Play first checks that the unit names such a timeline and only then creates the flow;
 * Update advances it and drops it once it is done. Run puts the HUD into its cutscene state, shows
 * the emblem before an appearance, loads the timeline, and clears the stage around the actor while
 * it plays. Afterwards it puts camera, teams and HUD back.
 */
#include "debug/viewer/TimelinePlayer.h"

#include "battle/actors/Character.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/hud/MorvaAppearanceSceneScript.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/CharacterResourceCache.h"
#include "debug/viewer/BattleActorViewer.h"
#include "engine/Log.h"
#include "engine/World.h"
#include "tables/Scenes.h"

namespace Orvane::Battle::Graphic {

bool TimelinePlayer::Play(TeamId teamId, Type type) {
    const Character* character = viewer.GetActiveCharacter(teamId);
    const auto resource =
        character ? viewer.view->characterResourceCache->GetResource(viewer.GetActiveActor(teamId)->character->data->uid) : nullptr;
    // The resource is tested first because the names are read through it; an empty name means
    // there is nothing to play.
    if (!resource || (type == Type::Appear ? resource->appearanceResourceName : resource->deadResourceName).empty()) return false;
    flow = Run(teamId, type);
    return true;
}

bool TimelinePlayer::Update() {
    if (flow && !flow.Advance()) flow = {};
    return bool(flow);
}

void TimelinePlayer::SetTeamVisible(TeamId teamId, bool isVisible) const {
    for (const auto& actor : viewer.direction().actorContainer->GetActorsOnField(teamId))
        if (actor) actor->SetVisible(isVisible);
}

Steps TimelinePlayer::Run(TeamId teamId, Type type) {
    constexpr double MostSeconds = 5;  // for what must be loaded
    BattleDirection& direction = viewer.direction();
    const Ref<BattleActor> actor = viewer.GetActiveActor(teamId);
    // Not tested for null, because Play has looked up the same resource before creating the flow.
    // Run should therefore be started only from there.
    const auto resource = viewer.view->characterResourceCache->GetResource(actor->character->data->uid);
    MorvaAppearanceSceneScript* emblem = nullptr;
    direction.hud().BeginCutscene();
    if (type == Type::Appear) {
        // A scene that is already loaded is used at once, without another load or wait.
        if (!Global::sceneController().IsLoadComplete(SCENES::MorvaAppearance, true)) {
            Word loaded;
            sceneLoader.LoadSceneAdditive(SCENES::MorvaAppearance, this, loaded);
            co_yield loaded;
        }
        emblem = Global::sceneController().FindSceneBase<MorvaAppearanceSceneScript>(SCENES::MorvaAppearance);
        if (emblem) {
            Word shown;
            emblem->Play(*actor->character->data, true, this, shown);
            co_yield shown;
        }
    }

    SceneObject& object = viewer.view->stage.AddChild("timeline");
    object.SetLocalPosition(FieldProxy::Middle);
    auto& timeline = object.Add<ActorTimelineProxy>();
    // Used in place of the plain reference after the waits below, during which frames pass.
    const Ref<ActorTimelineProxy> playing = &timeline;
    timeline.resourceName = type == Type::Appear ? resource->appearanceResourceName : resource->deadResourceName;
    timeline.assetBundleName = type == Type::Appear ? resource->GetAppearanceAssetBundleName() : resource->GetDeadAssetBundleName();
    // Playback has to wait until the actor is bound and the others are hidden.
    timeline.isAutoPlay = false;
    // Unscaled time keeps the limit at five real seconds even if the game is slowed or paused: a
    // load begun at 12 is given up at 17.
    const double begin = timeline.GetWorld().unscaledTime;
    while (!playing->isLoaded && playing->GetWorld().unscaledTime < begin + MostSeconds) co_yield nextFrame;
    if (playing->isLoaded) {
        SetTeamVisible(ToOppositeTeam(teamId), false);
        if (direction.camera) direction.camera->SetActive(false);
        direction.isPlayingAppearanceTimeline = true;
        actor->SetVisible(true);
        playing->actor = actor;
        playing->isFlip = actor->isFlipped;
        Word ended;
        playing->PlayWithCallback(this, ended);
        co_yield ended;
        direction.isPlayingAppearanceTimeline = false;
        if (direction.camera) direction.camera->SetActive(true);
        actor->fsm.ToTransitionAgain();
        // Shows both teams in full, not just the one that was hidden above.
        for (TeamId each : {TeamId::Player, TeamId::Enemy}) SetTeamVisible(each, true);
    } else {
        LogError("The timeline " + playing->resourceName + " does not come");
        playing->GetSceneObject()->Destroy();
    }
    // Reached whether the timeline played or failed to load, so BeginCutscene gets its EndCutscene
    // either way.
    if (emblem) emblem->Hide();
    direction.hud().EndCutscene();
}

}  // namespace Orvane::Battle::Graphic
