/*
 * Stages the entrance of the player's Morva and then moves on to RaidPreview. The start of the
 * scene waits for the model: IsInEventStart has the actor created, and OnUpdate notes when its
 * loading has ended. After that the emblem plays, and its callback loads the resource from which
 * the timeline is built. The skip button, missing data and the end of the timeline all lead to
 * Close, which does its work once.
 */
#include "screens/raid/RaidChangeDirectionSceneScript.h"

#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/hud/MorvaAppearanceSceneScript.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/CharacterResourceCache.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "scenes/RaidChangeDirection.h"
#include "screens/raid/RaidPreviewTimeline.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RaidChangeDirection;

SCENE_SCRIPT(RaidChangeDirectionSceneScript);

namespace {

const NwoMorvaDetailInfo& GetMorva() { return GlobalData::Instance().transform_morva_data.detail_info; }
ActorManagerSceneScript* GetActorManager() {
    return Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
}
MorvaAppearanceSceneScript* GetMorvaAppearanceSceneScript() {
    return Global::sceneController().FindSceneBase<MorvaAppearanceSceneScript>(SCENES::MorvaAppearance);
}

}  // namespace

void RaidChangeDirectionSceneScript::OnPreAwake() { Needs({SCENES::MorvaAppearance, SCENES::RaidCommon, SCENES::ActorManager}); }

void RaidChangeDirectionSceneScript::OnInitialize() {
    resources = std::make_shared<Data::CharacterResourceCache>();
    OnClick(Btn_uiRaidChangeDirection_SkipButton, [this] { Close(); });
}

// --- Until it begins

bool RaidChangeDirectionSceneScript::IsInEventStart() {
    ActorManagerSceneScript* models = GetActorManager();
    // Answering true here lets the scene begin while isActorCreated is still false, which
    // OnInEventPost takes as the sign to leave at once.
    if (!models || !GetMorvaAppearanceSceneScript() || GetMorva().main_core_param.character_id == 0)
        return true;  // there is nothing to show
    // morvaCharacter also marks that setup has run, so being asked again while the model loads
    // creates no second actor or stage.
    if (!morvaCharacter) Setup(*models);
    return isActorCreated;
}

void RaidChangeDirectionSceneScript::Setup(ActorManagerSceneScript& models) {
    // The header stays hidden during the staging; OnOutEventPost switches it on again.
    Global::sceneController().SwitchSceneActive(SCENES::RaidCommon, false);
    SetOwnerSceneIdToChild(SCENES::MorvaAppearance);
    morvaCharacter = std::make_shared<Data::Character>(uint32_t(GetMorva().main_core_param.character_id), 1, 1, 0);
    models.CreateMorvaActor(morvaCharacter->uid, {});
    AddMorvaField(GetSceneObject()->GetScene().AddRoot("stage"));
}

void RaidChangeDirectionSceneScript::OnUpdate() {
    ActorManagerSceneScript* models = GetActorManager();
    // Gets past this line once: after Setup, and when the models have finished loading. The
    // rarities are set on the actor, so they have to wait for it.
    if (!morvaCharacter || isActorCreated || !models || !models->IsActorLoadEnd()) return;
    isActorCreated = true;
    // The order counts, since the index is passed on as the part number: 0 is the main core, 1 the
    // law core, 2 the chaos core.
    const bool rareParts[] = {GetMorva().main_core_param.rare, GetMorva().sub_law_core_param.rare, GetMorva().sub_chaos_core_param.rare};
    for (int part = 0; part < int(std::size(rareParts)); ++part) models->actorProxy->SetMorvaPartRarity(part, rareParts[part]);
}

// --- The staging

void RaidChangeDirectionSceneScript::OnInEventPreStart() {
    // isActorCreated can only be set after IsInEventStart has found the appearance scene and Setup
    // has made the character, so it covers both uses here.
    if (isActorCreated) GetMorvaAppearanceSceneScript()->Play(*morvaCharacter, true, this, [this] { CreateMorvaObject(); });
}

void RaidChangeDirectionSceneScript::OnInEventPost() {
    Global::transitionController().FadeIn({}, true);
    if (!isActorCreated) Close();
}

void RaidChangeDirectionSceneScript::CreateMorvaObject() {
    resources->Load(morvaCharacter->uid, this, [this](const std::shared_ptr<const Resource::CharacterBattleResource>& resource) {
        ActorManagerSceneScript* models = GetActorManager();
        // The player may have skipped while this loaded. Close has then removed the actor and
        // asked for the next scene, so no timeline may be built any more.
        if (isClosed) return;
        if (!resource || resource->appearanceResourceName.empty() || !models || !models->actorProxy) return Close();
        models->actorProxy->SetVisible(true);
        SceneObject& object = GetSceneObject()->GetScene().AddRoot("timeline");
        object.SetLocalPosition(FieldProxy::Middle);
        timeline = &object.Add<ActorTimelineProxy>();
        timeline->assetBundleName = resource->GetAppearanceAssetBundleName();
        timeline->resourceName = resource->appearanceResourceName;
        timeline->actor = models->actorProxy;
        timeline->playEndCallback.Add(this, [this] { Close(); });
    });
}

// Once: what still loads or plays has no say any more.
void RaidChangeDirectionSceneScript::Close() {
    // The flag is set before the rest runs, so a skip followed by the end of the timeline changes
    // the scene only once.
    if (std::exchange(isClosed, true)) return;
    // The timeline goes first because it holds the proxy of the actor that is destroyed next.
    if (timeline) timeline->GetSceneObject()->Destroy();
    if (ActorManagerSceneScript* models = GetActorManager()) models->DestroyMorvaActor();
    Global::transitionController().ChangeScene(SCENES::RaidPreview);
}

void RaidChangeDirectionSceneScript::OnOutEventPost() {
    UISceneBase::OnOutEventPost();
    Global::sceneController().SwitchSceneActive(SCENES::RaidCommon, true);
}

void RaidChangeDirectionSceneScript::OnRelease() { Global::sceneController().UnloadScene(SCENES::ActorManager); }

}  // namespace Orvane
