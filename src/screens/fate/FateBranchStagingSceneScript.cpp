/*
 * Plays the animation in which one form of a character gives way to another, then runs a callback.
 * The static starters borrow the scene and hand both ids to Setup, which asks for two pictures and
 * sets lights, name and music; OnUpdate starts the timeline once both pictures are there. The
 * state goes from Wait through Loading and Playing to Finished. Finish ends it for the timeline,
 * for a touch and for a wait that lasts too long.
 */
#include "screens/fate/FateBranchStagingSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "scenes/FateBranchStaging.h"
#include "screens/common/PictureSlot.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "tables/Sound.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranchStaging;
using Self = FateBranchStagingSceneScript;

SCENE_SCRIPT(FateBranchStagingSceneScript);

// An army that is neither Law nor Chaos gets the Neutral light, so there is a colour for any
// value.
Color GetLightOf(ArmyId army) {
    constexpr Color Law{0.45f, 0.65f, 1, 0.8f}, Chaos{1, 0.4f, 0.35f, 0.8f}, Neutral{0.6f, 0.9f, 0.6f, 0.8f};
    return army == ArmyId::Law ? Law : army == ArmyId::Chaos ? Chaos : Neutral;
}

// Unlike the light, an army outside the three changes nothing here: 0 means that no music is
// started.
void PlayMusicOf(ArmyId army) {
    const uint32_t music = army == ArmyId::Law       ? SOUNDCUE::BGM_bgm_event_10236
                           : army == ArmyId::Chaos   ? SOUNDCUE::BGM_bgm_event_10234
                           : army == ArmyId::Neutral ? SOUNDCUE::BGM_bgm_event_10243
                                                     : 0;
    if (music) SoundManager::Instance().PlayBGM(music);
}

void Self::StagingStartAsSubScene(uint32_t baseCharacterId, uint32_t branchCharacterId, Owner owner, std::function<void()> onFinished) {
    // The callback is wrapped while this lambda is made, so the wrapper already exists if Setup
    // never runs or returns early.
    Borrow<Self>(SceneId, Owner::Nobody(), [=, end = Promised(std::move(owner), std::move(onFinished))](Self& screen) {
        screen.Setup(baseCharacterId, branchCharacterId, end);
    });
}

// The steps are built from the last to the first, each holding the next by value: staging, bonus,
// next scene. They belong to nobody, because the calling screen is left on the way.
void Self::StagingStartAsMainScene(uint32_t baseCharacterId, uint32_t branchCharacterId, uint32_t nextSceneId) {
    auto goOn = [nextSceneId] { Global::transitionController().ChangeScene(nextSceneId); };
    auto playBonus = [goOn] {
        DestinyBonusProductionSceneScript::PlayWaiting(Data::DestinyBonusProductionTiming::FateBranch, Owner::Nobody(), goOn);
    };
    Global::transitionController().ChangeScene(
        SceneId, [=] { StagingStartAsSubScene(baseCharacterId, branchCharacterId, Owner::Nobody(), playBonus); });
}

void Self::OnInitialize() {
    for (auto& form : forms) form = std::make_shared<PictureSlot>();
    GetElement(Node_FateBranch01).SetActive(false);
    OnClick(Btn_FateBranch01_Touch, [this] { Finish(); });
}

// A scene that stays there after its end plays again; while it plays, others do without.
void Self::Setup(uint32_t before, uint32_t after, std::function<void()> onFinished) {
    // Comes before finished is replaced, so the running staging keeps its own callback.
    if (state == State::Loading || state == State::Playing) return;
    // Temporary characters, needed only to look up the army and the name of each form.
    const Data::Character oldForm(before, 1, 1, 0), newForm(after, 1, 1, 0);
    finished = std::move(onFinished);
    state = State::Loading;
    GetElement(Img_FateBranch01Timeline_OldLight).SetColor(GetLightOf(oldForm.armyId()));
    GetElement(Img_FateBranch01Timeline_NewLight).SetColor(GetLightOf(newForm.armyId()));
    GetElement(TxtLabel_FateBranch01Timeline_Name).SetText(newForm.name());
    forms[0]->Show(GetObject(CanvasGroup_FateBranch01Timeline_Before), before, PictureSlot::Party);
    forms[1]->Show(GetObject(CanvasGroup_FateBranch01Timeline_After), after, PictureSlot::Party);
    PlayMusicOf(newForm.armyId());
}

void Self::OnUpdate() {
    // Patience runs down only in Wait, so a scene that nobody sets up ends by itself. Once Setup
    // has run, the pictures are awaited without a limit.
    if (state == State::Wait && (patience -= GetWorld().deltaTime) <= 0) return Finish();
    if (state != State::Loading || forms[0]->IsLoading() || forms[1]->IsLoading()) return;
    // Set before the animation starts, or the next update would start it again.
    state = State::Playing;
    GetElement(Node_FateBranch01).SetActive(true);
    GetElement(PD_FateBranch01_FateBranch01Timeline).PlayAnimation("Play", this, [this] { Finish(); });
}

void Self::Finish() {
    // A touch and the end of the timeline can both lead here; the second finds Finished and does
    // nothing.
    if (state == State::Finished) return;
    state = State::Finished;
    GetElement(Node_FateBranch01).SetActive(false);
    // The member is emptied before the call, so a callback that sets up a new staging does not
    // lose the new callback.
    if (const auto callback = std::exchange(finished, nullptr)) callback();
}

void Self::OnRelease() { finished = nullptr; }

}  // namespace Orvane
