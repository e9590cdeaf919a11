/*
 * Builds what a shown battle needs, steps it once a frame, and undoes its changes to the world
 * when it ends. `InitializeFields` puts the state machine into `Initialize`, whose flow calls
 * `LoadCharacterResource`, then `CatchUp` for an interrupted battle, `InitializeForPlay`, and last
 * `MakeStaticVisualChange`. Until `InitializeForPlay` has run, `direction` is null and a frame
 * moves only the states and the load waits. `CatchUp` fills `skippedLooks` and
 * `MakeStaticVisualChange` uses them up, so the direction has to be made between the two.
 */
#include "battle_view/flow/ShownViewModel.h"

#include "assets/sound/SoundFileUtility.h"
#include "battle/Controller.h"
#include "battle/Simulator.h"
#include "battle/actors/Character.h"
#include "battle_view/FontManager.h"
#include "battle_view/PreBattleDownloadFilter.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/CharacterPictures.h"
#include "battle_view/flow/Result.h"
#include "battle_view/flow/SimulatedEffectActivator.h"
#include "battle_view/flow/ViewStates.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Hud.h"
#include "core/Global.h"
#include "data/CharacterResourceCache.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"

namespace Orvane::Battle {

ShownViewModel::ShownViewModel(BattleRoot& root, SceneObject& stage)
    : ViewModel(root),
      stage(stage),
      objectReference(std::make_unique<ObjectReference>(stage)),
      characterResourceCache(std::make_unique<Data::CharacterResourceCache>()),
      characterPictures(std::make_unique<CharacterPictures>()),
      voicePlayer(std::make_unique<VoicePlayer>()),
      result(std::make_unique<Result>(root)),
      hud(std::make_unique<Hud>()) {
    stateMachine = std::make_unique<BattleStateMachineForView>(*this);
    // While a character's looks are not loaded the answer is false. `CatchUp` therefore must not
    // run before the cache has finished, or turns could end differently.
    root.isIgnoreDownOnOverGLine = [this](const Character& character) {
        const auto resource = characterResourceCache->GetResource(character.data->uid);
        return resource && resource->ignoreDownOnOverGLine;
    };
}

// Whatever way the battle is left, the game goes on at its usual pace.
ShownViewModel::~ShownViewModel() {
    // Empty if `InitializeForPlay` never ran; then there is nothing to unload.
    for (uint32_t uid : voices) SoundFileUtility::UnloadBattleCharacterSounds(uid);
    BattleDirection::DestroyInstance();
    World& world = stage.GetScene().GetWorld();
    world.timeScale = 1;
    // A fresh `Screen` supplies the usual frame rate. This takes back the power-save rate that
    // `Initialize` may have set.
    GetScreen(world).frameRate = Screen().frameRate;
    GetScreen(world).neverSleeps = false;
}

void ShownViewModel::InitializeFields() {
    ViewModel::InitializeFields();
    stateMachine->ChangeState(StateId::Initialize);
}

// The cast holds only as long as the machine creates nothing but states derived from
// `BattleStateForView`. The result is null before the first state, so callers check it.
BattleStateForView* ShownViewModel::currentState() const { return static_cast<BattleStateForView*>(stateMachine->currentState.get()); }

void ShownViewModel::SetFastMode(bool isEnabled, bool skipsElementBlasts) {
    root.presentation.isFastMode = isEnabled;
    root.presentation.skipsElementBlasts = skipsElementBlasts;
    // The current state applies the change at once. Without one the stored values simply wait, as
    // `Enter` of the next state reads them.
    if (currentState()) currentState()->ApplySettings();
}

void ShownViewModel::SetScreenNeverSleep(bool isEnabled) {
    isScreenNeverSleep = isEnabled;
    if (currentState()) currentState()->ApplySettings();
}

// The looks of later waves too: an interrupted battle runs through them at once, and they decide who falls at a G-line.
void ShownViewModel::LoadCharacterResource() {
    // The faces beside what they do are read now: later would be too late to be seen.
    auto readFace = [](const auto& resource) {
        if (resource && HasPicture(resource->skillCutInSprite)) GetPicture(resource->skillCutInSprite);
    };
    // Runs in `Initialize` and again at each `WaveBegin`, so it has to bear being called for
    // characters it has already asked for.
    for (uint32_t uid : GetCharactersOfBattle(*battleData, partyData.get())) characterResourceCache->Load(uid, this, readFace);
    for (const Character* character : characterController->characters) {
        characterPictures->Load(*character->data);
        for (const auto& disguises : character->data->downloadInfoList)
            for (uint32_t uid : disguises) characterPictures->Load(Data::Character(uid, 1, 1, 0));
    }
    // These waits only ask and block nothing. `IsLoaded()` follows them once `Update` has gone
    // through the list.
    loadWaits.Add(LoadWait([this] { return characterResourceCache->IsLoaded(); }, "CharacterResourceCache"));
    loadWaits.Add(LoadWait([this] { return characterPictures->IsLoaded(); }, "CharacterResourceLoader"));
    Global::fontManager().RequestFontMaterialLoad();
    loadWaits.Add(LoadWait([] { return Global::fontManager().IsLoaded(); }, "FontManager"));
}

StateId ShownViewModel::CatchUp() {
    // The activator keeps a reference to this object, which outlives the simulator and stays until
    // `MakeStaticVisualChange`.
    skippedLooks = std::make_unique<SkippedLooks>();
    const StateId state = Simulator(*this, std::make_unique<SimulatedEffectActivator>(*this, *skippedLooks)).Resume();
    // `None` means that the place could not be reached. `Initialize` then stays in its loop while
    // this flag is set, and never comes to `InitializeForPlay`.
    beginsAgain = state == StateId::None;
    return state;
}

void ShownViewModel::MakeStaticVisualChange() {
    // The exchange empties the member first, so the looks are applied at most once. For a battle
    // that was not interrupted there are none, and nothing happens.
    if (skippedLooks) std::exchange(skippedLooks, nullptr)->Apply(*direction);
}

void ShownViewModel::InitializeForPlay() {
    // A second call would load the sounds twice, while the destructor unloads them once.
    if (direction) return;
    // Kept as a member so that the destructor unloads the very same ids, whatever the battle data
    // say by then.
    voices = GetCharactersOfBattle(*battleData, partyData.get());
    for (uint32_t uid : voices) SoundFileUtility::LoadBattleCharacterSounds(uid);
    direction = &BattleDirection::CreateInstance();
    // What the direction itself has to load joins `loadWaits`, so `IsLoaded()` covers that too.
    direction->Initialize({.viewModel = this,
                           .objectReference = objectReference.get(),
                           .root = &stage,
                           .characterResources = characterResourceCache.get(),
                           .pictures = characterPictures.get(),
                           .hud = hud.get(),
                           .voicePlayer = voicePlayer.get(),
                           .addLoadWait = [this](Wait wait) { loadWaits.Add(std::move(wait)); }});
}

void ShownViewModel::Update(float deltaTime) {
    if (!isInitialized) return;
    // The order matters: waits that the state or the direction add in this frame are asked at its
    // end, and a state sees the outcome in the next frame.
    stateMachine->Update(deltaTime);
    if (direction) direction->Update(deltaTime);
    loadWaits.Update(deltaTime);
}

}  // namespace Orvane::Battle
