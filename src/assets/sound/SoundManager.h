// Everything that is heard, by the ids of the sound tables: music, effects and voices.
//
// A play takes its cue's sheet, starts at the next frame once that is loaded, and gives it back at its end. All
// plays of one sheet share one volume. Music changes with a fade; the latest request always wins.
#pragma once

#include "assets/sound/CueSheets.h"
#include "engine/SceneObject.h"

namespace Orvane {

namespace Sound {

struct PlayInfo {
    enum class State { Initialized, Preparing, Prepared, Started, Stopped, Paused, End };
    State state = State::Initialized;
    uint32_t cueId = 0, sheetId = 0;
    std::string name;
    int category = 0;
    bool autoStart = false;
    int pauses = 0;  // silent while there are any
    float fade = 1;  // what a fade leaves of its volume
    std::shared_ptr<SheetData> sheet;
    int playback = 0;

    bool IsPrepare() const { return state == State::Preparing || state == State::Prepared; }
    bool IsPlaying() const { return state == State::Started || state == State::Paused; }
};

}  // namespace Sound

// Stays good when its play has ended: then nothing can be done with it any more.
struct SoundHandle {
    std::shared_ptr<Sound::PlayInfo> playInfo;
    bool isValid() const { return playInfo != nullptr; }
};

class SoundManager : public Component {
public:
    enum SoundCategory { BGM, SE, VOICE, MAX };

    static SoundManager& Instance();
    void Initialize();
    void InitializeVolume();  // as the player has set them
    void Release() {}         // sounds go on through a soft restart

    // An unknown cue plays nothing. A piece of music goes the way of `PlayBGM`.
    SoundHandle PlaySound(uint32_t uid, float volume = 1);
    static SoundHandle PlaySound(std::string_view cueName, float volume = 1);
    SoundHandle PlayOutgameVoice(uint32_t uid);  // in place of every other voice

    // The piece that plays already goes on untouched.
    SoundHandle PlayBGM(uint32_t uid, float transitionDuration = 0);
    SoundHandle CrossFadeBGM(uint32_t uid, float transitionDuration);  // one comes while the other goes
    std::shared_ptr<Sound::PlayInfo> GetCurrentBGM() const;  // playing, or about to
    std::shared_ptr<void> PauseBGM();  // also what is about to play
    void StopBGM() { Stop({GetCurrentBGM()}); }

    void Stop(const SoundHandle& handle);
    // It is silent while the answer is kept. Music that is asked for anew meanwhile begins all the same.
    std::shared_ptr<void> Pause(const SoundHandle& handle);
    void FadeOut(const SoundHandle& handle, float duration) { FadeOut(handle.playInfo, duration, {}); }
    bool IsValid(const SoundHandle& handle) const;  // it has not ended
    void PauseAll();  // while nobody plays
    void ResumeAll() { background.clear(); }
    void StopAll();
    void ChangeVolume(const SoundHandle& handle, float volume);  // of all plays of its sheet

    void SetCategoryVolume(SoundCategory category, float volume);
    float GetCategoryVolume(SoundCategory category) const { return categories[category].volume; }
    void Mute(SoundCategory category, bool isMute);
    bool IsMuted(SoundCategory category) const { return categories[category].isMute; }

    static constexpr float changeBGMFadeoutSec = 0.1f;

    // Sheets that are downloaded stay loaded while somebody needs them.
    std::shared_ptr<Sound::SheetData> LoadResource(uint32_t cueSheetId, std::function<void(bool)> onFinish);
    void UnloadResource(uint32_t cueSheetId, bool isForce);
    bool IsLoadedCueSheetBySheetID(uint32_t cueSheetId) const;
    Sound::SheetManager sheetManager;

protected:
    void Update() override;
    void OnPause(bool paused) override { paused ? PauseAll() : ResumeAll(); }
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    using Play = std::shared_ptr<Sound::PlayInfo>;
    struct Fade {
        Play play;
        float duration, elapsed = 0;
        std::function<void()> onFinished;
        bool isIn = false;
    };
    struct Category {
        float volume = 1;
        bool isMute = false;
    };

    Play Create(const struct SOUNDCUE* cue);
    bool Prepare(Play play);
    void AwaitSheet(Sound::PlayInfo& play);
    void Start(Sound::PlayInfo& play);
    void Resume(Sound::PlayInfo& play);
    void End(Sound::PlayInfo& play);
    void Step(Sound::PlayInfo& play);
    SoundHandle ChangeBGM(uint32_t uid, float duration, bool isCrossFade);
    void FadeOut(Play play, float duration, std::function<void()> onFinished);
    void UpdateFades();
    float GetVolume(const Sound::PlayInfo& play) const;
    void ApplyVolumes();

    std::vector<Play> playing;  // in their order
    std::vector<std::shared_ptr<void>> background;
    std::vector<Fade> fades;
    std::map<uint32_t, float> sheetVolumes;  // where it is not 1
    std::array<Category, MAX> categories;
    bool isInitialized = false;
};

}  // namespace Orvane
