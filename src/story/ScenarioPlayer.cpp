/*
 * Keeps the one request for a story and decides what follows when the story closes. Callers fill
 * it through `Setup`, then a scene is changed or loaded to carry it out. That scene reports back
 * through `StartCall`, `PausedPlaying` and `ClosedCall`, and these run the callers' callbacks. As
 * a callback may place a new request, the old one is copied or taken out before anybody is called.
 */
#include "story/ScenarioPlayer.h"

#include "assets/sound/SoundManager.h"
#include "battle/BattleSave.h"
#include "core/Advertise.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/Enumerations.h"
#include "data/LocalData.h"
#include "data/LoginData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "screens/boot/TransitionUtility.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

namespace Orvane {

using Transition = TransitionController;

// The answer tells whether somebody has really been called; `LeadOn` needs it to know if anyone
// takes over after the end.
bool ScenarioPlayer::Callback::operator()() const {
    if (!action || !owner.IsAlive()) return false;
    action();
    return true;
}

ScenarioSceneScript* ScenarioPlayer::sceneScript() const {
    return Global::sceneController().FindSceneBase<ScenarioSceneScript>(SCENES::Event);
}

bool ScenarioPlayer::Setup(uint32_t scenarioId, PlayTiming timing, bool isAutoPlay, ScenarioCallbacks callbacks) {
    if (!ScenarioUtility::IsValidId(scenarioId)) return false;
    if (ScenarioSceneScript* scene = sceneScript(); scene && scene->IsPlaying()) {
        scene->Stop();
        // Drops the stopped story's callbacks and noted music, which `keep` below would otherwise
        // carry over into the new request.
        Release();
    }
    request.playableId = scenarioId;
    request.timing = timing;
    request.isAllowPlay = isAutoPlay;
    // Those that are missing leave what was asked for before.
    auto keep = [&](Callback& kept, std::function<void()>& action) {
        // Owner and action are replaced together, so an action that is kept also keeps the owner
        // it came with.
        if (action) kept = {callbacks.owner, std::move(action)};
    };
    keep(request.begin, callbacks.begin);
    keep(request.end, callbacks.end);
    keep(request.pause, callbacks.pause);
    keep(request.skip, callbacks.skip);
    return true;
}

bool ScenarioPlayer::PlayWithChangeScene(uint32_t scenarioId, PlayTiming timing, bool viewTips, ScenarioCallbacks callbacks) {
    // The request is in place before the scene changes. It is not yet allowed to play; that takes
    // a `PlayRequest`.
    if (!Setup(scenarioId, timing, false, std::move(callbacks))) return false;
    Global::transitionController().ChangeScene(SCENES::UnitPlayScenario, {},
                                               viewTips ? Transition::TipsFadeOut : Transition::FadeOutAtStart);
    return true;
}

bool ScenarioPlayer::PlayOnCurrentScene(uint32_t scenarioId, PlayTiming timing, bool isAutoPlay, ScenarioCallbacks callbacks) {
    if (!Setup(scenarioId, timing, isAutoPlay, std::move(callbacks))) return false;
    // A scene that is loaded already, for instance by `Load`, is used again and not loaded a
    // second time.
    if (!Global::sceneController().IsLoadComplete(SCENES::Event, true))
        Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::Event);
    return true;
}

void ScenarioPlayer::PlayRequest() {
    // Without a story asked for there is nothing to go on with, so the game returns to the title.
    if (isPlayable()) request.isAllowPlay = true;
    else Global::transitionController().ResetScene(SCENES::Title);
}

void ScenarioPlayer::Resume() {
    if (ScenarioSceneScript* scene = sceneScript()) scene->Resume();
}

void ScenarioPlayer::Load() { Global::sceneController().LoadSceneAdditive(SCENES::Event); }

void ScenarioPlayer::Unload() {
    Release();
    Global::sceneController().UnloadScene(SCENES::Event);
}

// Who is called may ask for another story, so that the callbacks are called from copies.

void ScenarioPlayer::StartCall() {
    // This also runs after a pause, when the story's own music may be heard. So a cue that has
    // been noted is not replaced.
    if (const auto music = SoundManager::Instance().GetCurrentBGM(); music && !request.music) request.music = music->cueId;
    Callback(request.begin)();
}

void ScenarioPlayer::PausedPlaying(bool isSkipped) {
    // Both are copied before either runs: `skip` may put another request in place, and the pause
    // still belongs to this story.
    const Callback skip = request.skip, pause = request.pause;
    if (isSkipped) skip();
    pause();
}

void ScenarioPlayer::ClosedCall(bool isSkipped) {
    // The request is empty before any callback runs, so one that a callback places is not wiped
    // out afterwards.
    const Request closed = std::exchange(request, {});
    // The screen that it lay over is heard again, unless the story's own music goes on. Who hears of the end may want another.
    using enum PlayTiming;
    const bool wasOverScreen =
        IsBattleTiming(closed.timing) || closed.timing == Gacha || closed.timing == Bonding || closed.timing == ScenarioOnlyInMenu;
    const auto heard = SoundManager::Instance().GetCurrentBGM();  // the screen's may still fade for what the story began last
    // If cue 12 was noted at the start, 12 is played when nothing is heard or 12 is still current.
    // If 30 is current, it is the story's own and goes on.
    if (wasOverScreen && (!heard || heard->cueId == closed.music)) SoundManager::Instance().PlayBGM(closed.music);
    if (isSkipped) closed.skip();
    // `end` runs while the arguments are made, so after `skip` and before `LeadOn` changes any
    // scene.
    LeadOn(closed.timing, isSkipped, closed.end());
}

void ScenarioPlayer::LeadOn(PlayTiming timing, bool isSkipped, bool isHeard) {
    switch (timing) {
        case PlayTiming::StartQuest:
            if (Data::Battle* battle = Global::battleData(); battle && isSkipped) battle->isScenarioSkipped = true;
            // The state is set and saved before the scene changes, so the save already names the
            // battle as next when the battle scene comes.
            Global::battleSaveData().state = BattleSave::State::ReadyToBattle;
            Global::battleSaveData().Save();
            return TransitionUtility::ChangeBattleScene({}, Transition::EventToBattle);
        case PlayTiming::FinishQuest: return TransitionUtility::ShowQuestResults();
        case PlayTiming::ScenarioOnly: return ReadQuest(isSkipped);
        case PlayTiming::SpecialQuestOpening: return TransitionUtility::ChangeQuestScene(Transition::TipsFade);
        case PlayTiming::ScenarioOnlyInMenu:
            // `isHeard` is false when there was no `end` callback or its owner is gone. One that
            // was called has to end the dark itself.
            if (!isHeard) Global::transitionController().FadeIn();  // nobody else ends the dark
            return;
        // For the other timings, such as Gacha and Bonding, the `end` callback is all that
        // follows.
        default: return;
    }
}

// Tells the server of a quest that is a story alone. Its results are shown whatever it says.
void ScenarioPlayer::ReadQuest(bool isSkipped) {
    ApiQuestRead read;
    // The quest comes from the current selection, not from the story's request, which has been
    // emptied by now.
    read.request.quest_id = int32_t(Global::localData().temporary->currentSelectedQuestId());
    read.request.skip_flag = isSkipped;
    auto showResults = [] { TransitionUtility::ShowQuestResults(); };
    auto apply = [showResults](ApiQuestRead& api) {
        // Only a success marks the quest's result and changes the quest lists; the results are
        // shown in either case.
        if (api.response && api.Result() == ApiCore::SUCCESS) {
            Global::localData().temporary->currentSelectedQuestResult = true;
            const auto& info = api.response->update.quest_info;
            const auto& opened = api.response->insert.quest_list;
            if (Data::QuestList* quests = Global::questList()) {
                // The list is replaced by this one quest. Without an entry in the answer, the
                // former list stays.
                if (info.present) quests->updatequestList = {info};
                if (opened != nullptr) quests->insertquestList = opened;
            }
            if (RowOrEmpty(Accessor::Quest, uint32_t(api.request.quest_id)).questType == QUESTENUMERATION::TypeStory)
                Global::advertise().SendToken(Milestone::CLEAR_STORY);
        }
        // Applied for any response, also one that is no success, and before the results are shown.
        if (api.response) Global::ApplyQuestResult(api);
        showResults();
    };
    // Nobody owns this call, so it does not depend on the story scene living on. The callbacks
    // hold no pointer to the player either.
    Global::networkManager().Connect(read, Owner::Nobody(), apply, showResults);
}

}  // namespace Orvane
