/*
 * Loads what one story needs and hands it out by name or id. `Load` starts the coroutine `Run`,
 * which `Update` must advance: it waits for the analysis, requests assets, sounds and texts, and
 * waits until `missing` is down to 0. `state` then tells the outcome. Texts and sounds shared by
 * the stories are loaded by the constructor and given back by `Destroy`, not by `Release`.
 */
#include "story/ScenarioResourceManager.h"

#include "assets/Asset.h"
#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/MessageManager.h"
#include "story/ScenarioResourceAnalyzer.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane {
namespace {

// What all stories share, for as long as their scene is loaded.
constexpr uint32_t CommonTexts[] = {1001, 4}, OverwritingTexts = 1, CommonSounds = SOUNDCUESHEET::se_adv;

}  // namespace

ScenarioResourceManager::ScenarioResourceManager() {
    for (uint32_t group : CommonTexts) MessageManager::Instance().LoadGroup(group);
    MessageManager::Instance().LoadOverwriteGroup(OverwritingTexts);
    SoundManager::Instance().LoadResource(CommonSounds, {});
}

// Gives back none of the shared texts and sounds; that takes a call of `Destroy`.
ScenarioResourceManager::~ScenarioResourceManager() = default;

void ScenarioResourceManager::Destroy() {
    Release();
    for (uint32_t group : CommonTexts) MessageManager::Instance().UnloadGroup(group);
    MessageManager::Instance().UnloadGroup(OverwritingTexts);
    SoundManager::Instance().UnloadResource(CommonSounds, false);
}

void ScenarioResourceManager::Load(uint32_t scenarioUid) {
    Release();
    analyzer = std::make_unique<ScenarioResourceAnalyzer>();
    analyzer->SetData(scenarioUid);
    // Each load has a counter of its own, so late answers to an earlier one cannot lower it.
    missing = std::make_shared<int>(0);
    state = analyzer->isValid() ? State::Loading : State::Error;
    if (state == State::Loading) loading = Run();
}

void ScenarioResourceManager::Update() {
    // The copy holds the coroutine while it runs, and `loading` is only cleared if it is still the
    // same one, not a newer load.
    const Steps running = loading;
    if (running && !running.Advance() && loading == running) loading = {};
}

Steps ScenarioResourceManager::Run() {
    // The result is ignored here because the loop below reads the analyzer's state each frame.
    analyzer->Analyze(this, [](bool) {});
    while (!analyzer->isCompleted()) {
        if (!analyzer->isValid()) {
            state = State::Error;
            co_return;
        }
        co_yield nextFrame;
    }
    for (const std::string& name : analyzer->requestAssetNames) Request(name);
    for (uint32_t sheet : analyzer->requestSoundAssets) RequestSound(sheet);
    const uint32_t texts = analyzer->messageId;
    if (texts) MessageManager::Instance().LoadGroup(texts);
    // With 5 assets and 2 sheets this waits for 7 answers. The texts are waited for until they are
    // ready or the message manager has finished loading without them.
    while (*missing > 0 || (texts && !MessageManager::Instance().IsReadyGroup(texts) && !MessageManager::Instance().IsLoadComplete()))
        co_yield nextFrame;
    // Only missing texts make the story fail. An asset that did not come is merely not found
    // later.
    state = !texts || MessageManager::Instance().IsReadyGroup(texts) ? State::Completed : State::Error;
}

void ScenarioResourceManager::Request(const std::string& assetName) {
    // Counted before asking, so that an answer within the call itself would not bring the counter
    // below 0.
    ++*missing;
    // The counter is the owner, which ties the request to this load and not to the manager. The
    // callback holds a plain pointer, as a shared one would keep that owner alive.
    Global::resourceSystem().RequestAsset(missing, assetName,
                                          [this, assetName, count = missing.get()](std::shared_ptr<Asset> asset, const std::string&) {
                                              resources.emplace(assetName, std::move(asset));
                                              --*count;
                                          });
}

// One that does not come is missed, no more.
void ScenarioResourceManager::RequestSound(uint32_t cueSheetId) {
    ++*missing;
    // `arrive` may be called by the sound manager and again below, so its copies share a flag and
    // count once. After a `Release` the weak pointer finds no counter.
    auto arrive = [count = std::weak_ptr(missing), isCounted = std::make_shared<bool>(false)](bool) {
        if (const auto counted = count.lock(); counted && !std::exchange(*isCounted, true)) --*counted;
    };
    if (!SoundManager::Instance().LoadResource(cueSheetId, arrive)) arrive(false);
}

void ScenarioResourceManager::Release() {
    state = State::End;
    loading = {};
    missing = nullptr;
    resources.clear();
    if (!analyzer) return;
    const auto released = std::exchange(analyzer, nullptr);
    // Before the analysis is complete, `Run` has requested no texts or sounds, so there are none
    // to give back.
    if (!released->isCompleted()) return;
    if (released->messageId) MessageManager::Instance().UnloadGroup(released->messageId);
    for (uint32_t sheet : released->requestSoundAssets) SoundManager::Instance().UnloadResource(sheet, false);
}

const StoryTable& ScenarioResourceManager::editor() const {
    // An empty table that lives on, so that the reference is valid even when no story is loaded.
    static const StoryTable none;
    return analyzer ? analyzer->editor : none;
}

std::shared_ptr<Asset> ScenarioResourceManager::Find(const std::string& assetName) const {
    // Null stands both for a name never requested and for an asset that did not come.
    const auto found = resources.find(assetName);
    return found == resources.end() ? nullptr : found->second;
}

std::shared_ptr<Asset> ScenarioResourceManager::FindResource(uint32_t resourceId) const {
    return Find(ScenarioResourceAnalyzer::GetResourceAssetName(resourceId));
}

std::shared_ptr<Asset> ScenarioResourceManager::FindActor(uint32_t actorId) const {
    return Find(ScenarioResourceAnalyzer::GetActorAssetName(actorId));
}

std::string ScenarioResourceManager::GetMovie(uint32_t movieId) const {
    // Goes from id to asset name to film name, just as the analyzer did when requesting it. An
    // empty answer makes `ScenarioMovie::Setup` treat the film as played.
    const auto film = GetAsset<TextAsset>(LocalFileUtility::GetMovieAssetName(ScenarioResourceAnalyzer::GetResourceAssetName(movieId)));
    return film ? film->bytes : "";
}

}  // namespace Orvane
