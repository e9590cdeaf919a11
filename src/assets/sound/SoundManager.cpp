/*
 * Takes each play from its request to its end, one step a frame. `Create` lists the play,
 * `Prepare` takes its sheet, and `Step` moves it on: Preparing until the sheet is loaded, Prepared
 * until it may start, Started or Paused, then Stopped and End. Music goes through `ChangeBGM`,
 * where a fade decides when the next piece may start. Ended plays stay in `playing` until `Update`
 * erases them, which is why `IsValid` looks at the state as well as the list.
 */
#include "assets/sound/SoundManager.h"

#include "core/FilteredLog.h"
#include "core/SceneObjectSingleton.h"
#include "data/LocalSave.h"
#include "engine/Guard.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane {

using Sound::PlayInfo;
using State = PlayInfo::State;

static Audio& Output() { return Singleton<Audio>::Instance(); }

SoundManager& SoundManager::Instance() { return SceneObjectSingleton<SoundManager>::Instance(); }

void SoundManager::Initialize() {
    // A second call does nothing, so the reference on the system sheet is taken only once.
    if (std::exchange(isInitialized, true)) return;
    LoadResource(SOUNDCUESHEET::se_system, {});  // always at hand
}

void SoundManager::InitializeVolume() {
    using Data::LocalSave;
    constexpr Data::LocalSaveKey Keys[] = {Data::LocalSaveKey::VolumeBGM, Data::LocalSaveKey::VolumeSE, Data::LocalSaveKey::VolumeVoice};
    // The keys stand in the order of `SoundCategory`, which is their index. Volumes are saved in
    // hundredths: 80 becomes 0.8.
    for (int category = BGM; isInitialized && category < MAX; ++category)
        SetCategoryVolume(SoundCategory(category), LocalSave::GetFloat(Keys[category]) / 100);
}

// Volumes.

float SoundManager::GetVolume(const PlayInfo& play) const {
    const Category& category = categories[size_t(play.category)];
    auto own = sheetVolumes.find(play.sheetId);
    // The parts are multiplied: a category at 0.8, a fade at 0.5 and a sheet at 0.5 give 0.2.
    return category.isMute ? 0 : category.volume * play.fade * (own == sheetVolumes.end() ? 1 : own->second);
}

void SoundManager::ApplyVolumes() {
    for (const Play& play : playing) Output().SetVolume(play->playback, GetVolume(*play));
}

void SoundManager::SetCategoryVolume(SoundCategory category, float volume) {
    categories[category].volume = std::clamp(volume, 0.f, 1.f);
    ApplyVolumes();
}

void SoundManager::Mute(SoundCategory category, bool isMute) {
    categories[category].isMute = isMute;
    ApplyVolumes();
}

void SoundManager::ChangeVolume(const SoundHandle& handle, float volume) {
    if (!IsValid(handle) || !handle.playInfo->playback) return;
    sheetVolumes[handle.playInfo->sheetId] = std::clamp(volume, 0.f, 1.f);
    ApplyVolumes();
}

// Plays.

SoundManager::Play SoundManager::Create(const SOUNDCUE* cue) {
    const SOUNDCUESHEET* sheet = cue ? Accessor::SoundCueSheet.Find(cue->cueSheet) : nullptr;
    // The category is later used as an index into `categories`, so a value outside its range is
    // refused here.
    if (!sheet || sheet->category < BGM || sheet->category >= MAX) return nullptr;
    auto play = std::make_shared<PlayInfo>();
    play->cueId = cue->uid;
    play->sheetId = cue->cueSheet;
    play->name = cue->cue.View();
    play->category = sheet->category;
    playing.push_back(play);
    Debug::Log(LogFilter::Sound, LogLevel::Info, "Plays " + play->name);
    return play;
}

// Takes the reference that `End` gives back. Without a sheet the play ends here, but stays listed
// until the next `Update`.
bool SoundManager::Prepare(Play play) {
    play->sheet = LoadResource(play->sheetId, {});
    if (play->sheet) AwaitSheet(*play);
    else End(*play);
    return play->sheet != nullptr;
}

void SoundManager::AwaitSheet(PlayInfo& play) {
    play.state = play.sheet->IsCompleted() ? State::Prepared : State::Preparing;
    if (play.state == State::Prepared && play.category == BGM) play.sheet->ReadAhead(play.name);  // while the piece before it fades
}

void SoundManager::Start(PlayInfo& play) {
    const Sound::SheetData::Cue& cue = play.sheet->GetCue(play.name);
    // A sheet's own volume lasts as long as one of its plays has a playback; the first play after
    // that starts at full volume again. This must be asked before `playback` is set, since this
    // play is in the list too.
    const bool isFirst =
        std::ranges::none_of(playing, [&](const Play& other) { return other->playback && other->sheetId == play.sheetId; });
    if (isFirst) sheetVolumes.erase(play.sheetId);
    play.playback = Output().Play(cue.wave, cue.repeats, GetVolume(play));
    if (play.playback) play.state = State::Started;
    else End(play);
}

// The sheet is taken out of the play as its reference is given back, so a second call cannot count
// it down twice.
void SoundManager::End(PlayInfo& play) {
    Output().Stop(play.playback);
    play.playback = 0;
    play.state = State::End;
    if (auto sheet = std::exchange(play.sheet, nullptr)) --sheet->refCount;
}

void SoundManager::Step(PlayInfo& play) {
    if (play.state == State::Preparing) {
        if (play.sheet->isError) End(play);
        else AwaitSheet(play);
    }
    // A play whose sheet has just arrived can start in this same step. One that runs out becomes
    // Stopped now and ends in the next step.
    if (play.state == State::Prepared && play.autoStart && !play.pauses) Start(play);
    else if (play.state == State::Stopped) End(play);
    else if (play.IsPlaying() && !Output().IsPlaying(play.playback)) play.state = State::Stopped;
}

// An effect joins an equal one only while that still waits to start; once that is heard, a new
// play begins beside it.
SoundHandle SoundManager::PlaySound(uint32_t uid, float) {
    const SOUNDCUE* cue = Accessor::SoundCue.Find(uid);
    const SOUNDCUESHEET* sheet = cue ? Accessor::SoundCueSheet.Find(cue->cueSheet) : nullptr;
    if (sheet && sheet->category == BGM) return PlayBGM(uid);
    // The same effect several times at one moment is heard once: twelve are no better, only four times as loud.
    if (sheet && sheet->category == SE)
        for (const Play& play : playing)
            if (play->cueId == uid && play->autoStart && play->IsPrepare()) return {play};
    Play play = Create(cue);
    if (!play || !Prepare(play)) return {};
    play->autoStart = true;
    return {play};
}

SoundHandle SoundManager::PlaySound(std::string_view cueName, float volume) {
    const SOUNDCUE* cue = Accessor::SoundCue.TryGetCueData(cueName);
    return cue ? Instance().PlaySound(cue->uid, volume) : SoundHandle();
}

SoundHandle SoundManager::PlayOutgameVoice(uint32_t uid) {
    if (!Accessor::SoundCue.Find(uid)) return {};
    for (const Play& play : std::vector(playing))
        if (play->category == VOICE) Stop({play});
    return PlaySound(uid);
}

// Music.

SoundManager::Play SoundManager::GetCurrentBGM() const {
    // The first in the list wins, so during a change this is the old piece until it has stopped.
    auto found =
        std::ranges::find_if(playing, [](const Play& play) { return play->category == BGM && (play->IsPlaying() || play->IsPrepare()); });
    return found == playing.end() ? nullptr : *found;
}

SoundHandle SoundManager::PlayBGM(uint32_t uid, float transitionDuration) {
    return ChangeBGM(uid, transitionDuration == 0 ? changeBGMFadeoutSec : transitionDuration, false);
}
SoundHandle SoundManager::CrossFadeBGM(uint32_t uid, float transitionDuration) { return ChangeBGM(uid, transitionDuration, true); }

SoundHandle SoundManager::ChangeBGM(uint32_t uid, float duration, bool isCrossFade) {
    const SOUNDCUE* cue = Accessor::SoundCue.Find(uid);
    const SOUNDCUESHEET* sheet = cue ? Accessor::SoundCueSheet.Find(cue->cueSheet) : nullptr;
    if (!sheet || sheet->category != BGM) return {};
    // What still waited for its turn has been overtaken.
    for (const Play& play : playing)
        if (play->category == BGM && play->IsPrepare()) End(*play);
    // The waiting pieces have just ended, so this one is Started or Paused, if there is one.
    const Play current = GetCurrentBGM();
    // A piece that is fading out comes back at full volume, and what was to follow its fade is
    // dropped with it. The empty handle tells that no new play was made. A paused piece does not
    // count here and is played anew.
    if (current && current->cueId == uid && !current->pauses) {
        std::erase_if(fades, [&](const Fade& fade) { return fade.play == current; });
        current->fade = 1;
        ApplyVolumes();
        return {};
    }
    // The new piece is made ready before anything fades, so if it cannot be had, the one that
    // plays goes on.
    Play next = Create(cue);
    if (!next || !Prepare(next)) return {};
    for (const Play& play : std::vector(playing))
        if (play->category == BGM && play->IsPlaying() && play != current) FadeOut(play, duration, {});
    if (isCrossFade) {
        next->autoStart = true;
        // From 0, so that its first frame is not heard at full volume before the fade takes hold.
        next->fade = 0;
        fades.push_back({next, duration, 0, {}, true});
        FadeOut(current, duration, {});
    } else {
        // Until the old piece has faded the new one lacks `autoStart`, and `Step` leaves it
        // Prepared. With no old piece `FadeOut` calls back at once.
        FadeOut(current, duration, [next] { next->autoStart = true; });
    }
    return {next};
}

void SoundManager::FadeOut(Play play, float duration, std::function<void()> onFinished) {
    if (!IsValid({play}) || !play->IsPlaying()) {
        Stop({play});
        if (onFinished) onFinished();
        return;
    }
    // A fade that runs already goes on, for whoever asked last.
    auto running = std::ranges::find(fades, play, &Fade::play);
    // Only what follows is replaced; the running fade keeps its own duration.
    if (running != fades.end() && !running->isIn) {
        running->onFinished = std::move(onFinished);
        return;
    }
    if (running != fades.end()) fades.erase(running);
    // Begins where the volume stands now, so that it does not jump: with a duration of 2 and a
    // fade of 0.25, `elapsed` starts at 1.5.
    fades.push_back({play, duration, duration * (1 - play->fade), std::move(onFinished)});
}

void SoundManager::UpdateFades() {
    std::vector<Fade> finished;
    for (Fade& fade : fades) {
        // Time counts only once the play has started, so a piece whose sheet is still loading does
        // not lose its fade-in.
        if (IsValid({fade.play}) && fade.play->IsPlaying()) fade.elapsed += World::FixedStep;
        // A duration of 0 is over at once, which also keeps the next line from dividing by it.
        const bool isOver = !IsValid({fade.play}) || fade.elapsed >= fade.duration;
        const float done = isOver ? 1 : fade.elapsed / fade.duration;
        fade.play->fade = fade.isIn ? done : 1 - done;
        if (isOver) finished.push_back(fade);
    }
    if (!fades.empty()) ApplyVolumes();
    // Finished fades leave the list before their callbacks run, so that a callback may change
    // `fades` without disturbing a loop over it.
    std::erase_if(fades, [&](const Fade& fade) { return std::ranges::count(finished, fade.play, &Fade::play) > 0; });
    for (const Fade& fade : finished) {
        // The old piece is stopped before the callback lets the next one start.
        if (!fade.isIn) Stop({fade.play});
        Guarded("What follows a fade", fade.onFinished);
    }
}

// What can be done with a play.

bool SoundManager::IsValid(const SoundHandle& handle) const {
    return handle.playInfo && handle.playInfo->state != State::End && std::ranges::count(playing, handle.playInfo) > 0;
}

// A play without a playback ends here and gives its sheet back. One that is heard falls silent
// now, and `Step` ends it later.
void SoundManager::Stop(const SoundHandle& handle) {
    if (!IsValid(handle)) return;
    PlayInfo& play = *handle.playInfo;
    if (!play.playback) return End(play);
    Output().Stop(play.playback);
    play.state = State::Stopped;
}

// The answer points to nothing; its deleter takes the pause back when the last copy goes. A play
// that has not started yet is only counted as paused, which keeps `Step` from starting it.
std::shared_ptr<void> SoundManager::Pause(const SoundHandle& handle) {
    if (!IsValid(handle)) return nullptr;
    PlayInfo& play = *handle.playInfo;
    ++play.pauses;
    if (play.state == State::Started) {
        play.state = State::Paused;
        Output().Pause(play.playback, true);
    }
    return {nullptr, [self = Ref(this), paused = handle.playInfo](void*) {
                if (self) self->Resume(*paused);
            }};
}

// One answer holds the pauses of all these pieces, so dropping it resumes them together.
std::shared_ptr<void> SoundManager::PauseBGM() {
    auto pauses = std::make_shared<std::vector<std::shared_ptr<void>>>();
    for (const Play& play : playing)
        if (play->category == BGM) pauses->push_back(Pause({play}));
    return pauses;
}

void SoundManager::Resume(PlayInfo& play) {
    // With two pauses the first release leaves 1 and the play stays silent; the second lets it go
    // on. A play that was stopped meanwhile is not Paused and stays as it is.
    if (--play.pauses > 0 || play.state != State::Paused) return;
    play.state = State::Started;
    Output().Pause(play.playback, false);
}

void SoundManager::PauseAll() {
    // The answers are kept in `background`, so the plays stay silent until `ResumeAll` clears it.
    for (const Play& play : playing) background.push_back(Pause({play}));
}
void SoundManager::StopAll() {
    for (const Play& play : playing) Stop({play});
}

std::shared_ptr<Sound::SheetData> SoundManager::LoadResource(uint32_t cueSheetId, std::function<void(bool)> onFinish) {
    return sheetManager.Load(cueSheetId, std::move(onFinish));
}
void SoundManager::UnloadResource(uint32_t cueSheetId, bool isForce) { sheetManager.Unload(cueSheetId, isForce); }
bool SoundManager::IsLoadedCueSheetBySheetID(uint32_t cueSheetId) const {
    const auto sheet = sheetManager.Find(cueSheetId);
    return sheet && sheet->IsCompleted();
}

// The order matters. Fades come before the steps, so a piece released by a finished fade can start
// in the same frame. The sheets come last, so one given back by an ending play can be dropped at
// once.
void SoundManager::Update() {
    Output().Update(GetWorld().unscaledDeltaTime);
    UpdateFades();
    for (const Play& play : std::vector(playing)) Step(*play);
    std::erase_if(playing, [](const Play& play) { return play->state == State::End; });
    sheetManager.Update();
}

}  // namespace Orvane
