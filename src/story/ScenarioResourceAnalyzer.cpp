/*
 * Reads a story's table and gathers the names of the assets and the cue sheets that its steps
 * need. `SetData` picks the story, `Analyze` requests its file, and the answer goes through
 * `Attach`, which visits the steps. The findings stay in the public fields until `Release`, and
 * `state` tells how far it has come. The static name functions also serve those who look the
 * assets up later, so both sides use the same names.
 */
#include "story/ScenarioResourceAnalyzer.h"

#include "assets/Cryption.h"
#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "engine/Log.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane {

void ScenarioResourceAnalyzer::SetData(uint32_t uid) {
    // `Release` also makes an answer still on its way out of date. The End that it sets is
    // overwritten just below.
    if (state != State::Idle) Release();
    const bool isKnown = ScenarioUtility::IsValidId(uid);
    state = isKnown ? State::Initialized : State::Error;
    if (isKnown) scenarioUid = uid;
}

void ScenarioResourceAnalyzer::Release() {
    state = State::End;
    scenarioUid = messageId = 0;
    editor = {};
    requestAssetNames = {};
    requestSoundAssets = {};
    ++analysis;
}

void ScenarioResourceAnalyzer::Analyze(Owner owner, std::function<void(bool)> onFinish) {
    // A second call without a new `SetData` ends here, and `onFinish` hears false before `Analyze`
    // returns.
    if (state != State::Initialized) {
        state = State::Error;
        return onFinish(false);
    }
    state = State::Processing;
    const std::string name(RowOrEmpty(Accessor::ScenarioCondition, scenarioUid).name);
    Global::resourceSystem().RequestAsset(this, name,
                                          [this, number = analysis, owner = std::move(owner), onFinish = std::move(onFinish)](
                                              std::shared_ptr<Asset> asset, const std::string&) {
                                              // The number was copied when the request was made,
                                              // and `Release` has raised the counter since. The
                                              // old answer must not touch the new story's state,
                                              // and its `onFinish` is not called.
                                              if (number != analysis) return;
                                              const auto file = std::dynamic_pointer_cast<TextAsset>(asset);
                                              // The cast gives null for an asset that is missing
                                              // or no text, which counts as an error. The state is
                                              // set even if the owner is gone; only the call
                                              // depends on it.
                                              state = file && Attach(file->bytes) ? State::Completed : State::Error;
                                              if (owner.IsAlive()) onFinish(state == State::Completed);
                                          });
}

// The first step only says how the story begins.
bool ScenarioResourceAnalyzer::Attach(const std::string& file) {
    // A file whose header is valid is taken as it is; any other is decrypted first, which may give
    // nothing.
    const auto plain = TableHeaderValidation::IsValidateHeader(file) ? std::optional(file) : Cryption::DecryptBytes(file);
    std::string error = "it is no table";
    if (!plain || plain->empty() || !editor.Attach(*plain, &error)) {
        LogError("A story cannot be read: " + error);
        return false;
    }
    messageId = RowOrEmpty(Accessor::ScenarioCondition, scenarioUid).msg;
    // With a size of 3, steps 1 and 2 are visited; with 0 or 1, none.
    for (uint32_t step = 1; step < editor.GetSize(); ++step) AnalyzeStep(*editor.Find(step));
    return true;
}

void ScenarioResourceAnalyzer::AnalyzeStep(const SCENARIOEDITORBASE& step) {
    for (const SCENARIOEDITORBASE_CHARACTER& actor : step.character) {
        if (actor.icon) AddRequest(GetActorAssetName(actor.icon));
        if (actor.effect) AddRequest(GetResourceAssetName(actor.effect));
    }
    using Type = SCENARIOCONSTANT;
    const SCENARIORESOURCES& background = RowOrEmpty(Accessor::ScenarioResources, step.bg);
    const uint32_t type = background.resourceType;
    // This is a range test, so it relies on the order of the constants: every type between the two
    // has an asset of its own.
    if (type >= Type::ResourceTextureBG && type <= Type::ResourceScreenEffect) {
        AddRequest(std::string(background.assetName));
    } else if (type == Type::ResourceBGSet) {
        // A set only points to two other resources. Their assets are requested, not one of its
        // own.
        for (uint32_t part : {background.backGround, background.screenEffect}) AddRequest(GetResourceAssetName(part));
    } else if (type == Type::ResourceMovie) {
        AddRequest(LocalFileUtility::GetMovieAssetName(background.assetName));
    }
    AddRequest(GetResourceAssetName(step.bgEffect));
    for (uint32_t cue : {step.bgm, step.voice, step.se, step.environmental}) AddRequestSound(cue);
    // What stands between the letters: an effect, a sound, or the number of something that is always there.
    for (uint32_t parameter : step.interruptProcess) {
        // The number is looked up in both tables. Where it is unknown, the name is empty or the
        // sheet is 0, and the two functions below drop it.
        AddRequest(GetResourceAssetName(parameter));
        AddRequestSound(parameter);
    }
}

void ScenarioResourceAnalyzer::AddRequest(std::string name) {
    if (!name.empty()) requestAssetNames.Add(std::move(name));
}

void ScenarioResourceAnalyzer::AddRequestSound(uint32_t cueId) {
    // Sounds are loaded by the sheet, so the cue is only the way to it. Cue 0 or a sheet without a
    // row requests nothing.
    const uint32_t sheet = RowOrEmpty(Accessor::SoundCue, cueId).cueSheet;
    if (sheet && Accessor::SoundCueSheet.Find(sheet)) requestSoundAssets.Add(sheet);
}

std::string ScenarioResourceAnalyzer::GetActorAssetName(uint32_t actorId) {
    // The id is mapped before the lookup, here for requesting and finding alike; otherwise an
    // actor could be loaded under one name and sought under another.
    return std::string(RowOrEmpty(Accessor::ScenarioCharacter, ScenarioUtility::GetHeroActorId(actorId)).assetName);
}

std::string ScenarioResourceAnalyzer::GetResourceAssetName(uint32_t resourceId) {
    return std::string(RowOrEmpty(Accessor::ScenarioResources, resourceId).assetName);
}

}  // namespace Orvane
