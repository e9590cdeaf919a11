/*
 * Drives the sound manager, the local file store and the voice helpers through short scenarios and
 * checks what is heard or kept afterwards. The sound tests share one SoundManager singleton
 * through Sounds, which silences it before each of them. A request gives back a handle at once,
 * but starting, fading and releasing take frames, so the tests let time pass with Frames, Wait or
 * Until between asking and checking.
 */
#include "tables/Sound.h"
#include "assets/AssetBundleManager.h"
#include "assets/Downloads.h"
#include "assets/LocalFileManager.h"
#include "assets/sound/ExternalSound.h"
#include "assets/sound/SoundManager.h"
#include "assets/sound/Voices.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "engine/Files.h"
#include "tables/Character.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// The singleton outlives each test, so the constructor stops what an earlier one left playing and
// gives that three frames to take effect. The reference is bound before the constructor body runs,
// although it is declared below it.
struct Sounds : Downloads {
    Sounds() { sound.StopAll(), Frames(3); }
    SoundManager& sound = SoundManager::Instance();
    // Gives 0 when there is no current music, so a comparison with a cue fails instead of
    // following a null pointer.
    uint32_t Music() { return sound.GetCurrentBGM() ? sound.GetCurrentBGM()->cueId : 0; }
    // The order matters: playInfo is only followed once the manager has confirmed the handle, so a
    // sound that has ended simply counts as not playing.
    bool Plays(const SoundHandle& handle) { return sound.IsValid(handle) && handle.playInfo->IsPlaying(); }
};
constexpr uint32_t First = SOUNDCUE::BGM_bgm_system_10000, Second = SOUNDCUE::BGM_bgm_system_10001, Third = SOUNDCUE::BGM_bgm_system_10002;

}  // namespace

TEST(Sound, PlaysACueAndGivesItsSheetBack) {
    Sounds play;
    const auto effect = play.sound.PlaySound(uint32_t(SOUNDCUE::SE_TurnStart));
    ASSERT_TRUE(effect.isValid());
    play.Frames(2);
    EXPECT_TRUE(play.Plays(effect));
    EXPECT_TRUE(play.sound.sheetManager.Find(SOUNDCUESHEET::se_common_b));
    // Long enough for the effect to end. Its handle then expires and se_common_b is released with
    // it, while se_system stays loaded.
    play.Wait(2);
    EXPECT_FALSE(play.sound.IsValid(effect));
    EXPECT_FALSE(play.sound.sheetManager.Find(SOUNDCUESHEET::se_common_b));
    EXPECT_TRUE(play.sound.sheetManager.Find(SOUNDCUESHEET::se_system));
    // An unknown cue is answered with an invalid handle.
    EXPECT_FALSE(play.sound.PlaySound(uint32_t(12345)).isValid());
}

TEST(Sound, TheLatestMusicWins) {
    Sounds play;
    play.sound.PlayBGM(First);
    play.Frames(3);
    // An invalid handle is no sign of silence here: asking for the piece that already plays starts
    // nothing new.
    EXPECT_FALSE(play.sound.PlayBGM(First).isValid()) << "it goes on";
    // Both requests fall into the same frame, Second before Third. The later one displaces the
    // earlier, whose handle must expire.
    const auto overtaken = play.sound.PlayBGM(Second), latest = play.sound.PlayBGM(Third);
    play.Wait(0.5f);
    EXPECT_FALSE(play.sound.IsValid(overtaken));
    EXPECT_TRUE(play.Plays(latest));
    EXPECT_EQ(play.Music(), Third);

    // A refused cue must leave the current music alone.
    EXPECT_FALSE(play.sound.PlayBGM(SOUNDCUE::SE_TurnStart).isValid()) << "it is no music";
    EXPECT_EQ(play.Music(), Third);

    // Third begins to fade out in favour of First, then is asked for again three frames later. The
    // old handle has to be playing at the end, so the fading playback is taken up again rather
    // than replaced by a new one.
    play.sound.PlayBGM(First, 1);
    play.Frames(3);
    play.sound.PlayBGM(Third);  // comes back before it has faded away
    play.Wait(2);
    EXPECT_TRUE(play.Plays(latest));
}

TEST(Sound, SheetsStayWhileTheyAreNeeded) {
    Sounds play;
    constexpr uint32_t Sheet = SOUNDCUESHEET::se_ant;
    int loaded = 0;
    // The sheet is held once per load. Two loads need two unloads: after the first it is still
    // there, after the second it is gone. The callbacks must have run by the end of the loop, as
    // no frame passes before they are counted.
    for (int i = 0; i < 2; ++i) play.sound.LoadResource(Sheet, [&](bool succeeded) { loaded += succeeded; });
    EXPECT_EQ(loaded, 2);
    play.sound.UnloadResource(Sheet, false);
    play.Frames(1);
    EXPECT_TRUE(play.sound.IsLoadedCueSheetBySheetID(Sheet));
    play.sound.UnloadResource(Sheet, false);
    play.Frames(1);
    EXPECT_FALSE(play.sound.IsLoadedCueSheetBySheetID(Sheet));
    EXPECT_FALSE(play.sound.LoadResource(12345, {}));
}

TEST(Sound, MusicFollowsTheScreens) {
    Sounds play;
    play.sound.PlayBGM(First);
    play.ComeHome();
    EXPECT_TRUE(play.Until([&] { return play.Music() == Second; }));
    const auto music = play.sound.GetCurrentBGM();
    // A screen without music of its own keeps what was playing, so the current entry must be the
    // same one as before.
    Global::transitionController().ChangeScene(SCENES::Blank);  // which has none
    play.IsAt(SCENES::Blank);
    EXPECT_EQ(play.sound.GetCurrentBGM(), music);

    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    play.IsAt(SCENES::Home);
    play.sound.PlayBGM(First);
    play.Wait(1);
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    // Waits until the current piece has dropped below full volume, so that the next request lands
    // in the middle of the change of music.
    ASSERT_TRUE(play.Until([&] { return play.sound.GetCurrentBGM()->fade < 1; }));
    play.sound.PlayBGM(First);  // somebody else decides otherwise
    play.IsAt(SCENES::Home);
}

TEST(Sound, OnePieceFadesIntoAnother) {
    Sounds play;
    const auto first = play.sound.PlayBGM(First);
    play.Frames(3);
    const auto second = play.sound.CrossFadeBGM(Second, 1);
    // At 0.4 of a fade of length 1 the two shares are about 0.6 and 0.4. Their sum stays near 1,
    // with some tolerance for the length of a frame.
    play.Wait(0.4f);
    EXPECT_TRUE(play.Plays(first) && play.Plays(second));
    EXPECT_NEAR(first.playInfo->fade + second.playInfo->fade, 1, 0.1f);
    play.Wait(1);
    EXPECT_FALSE(play.sound.IsValid(first));
    // Compared exactly, so the fade has to stop at 1 and not overshoot.
    EXPECT_EQ(second.playInfo->fade, 1);
}

// Its waves are played from a file, which is fetched again when it is damaged or of an older version.
TEST(Sound, ComesFromDownloadedSheetsToo) {
    Sounds play;
    ASSERT_TRUE(play.StartResources());
    // The passes build on each other: the first finds no file and fetches it, and the next two
    // spoil the file that the pass before left behind.
    for (std::string_view file : {"missing", "damaged", "older"}) {
        SCOPED_TRACE(file);
        if (file == "damaged") WriteFile(LocalFileUtility::GetSoundPath("bgm_event_awb"), "noise");
        if (file == "older") {
            // Unlike the noise, this is a well-formed archive, only with other contents.
            LocalFileUtility::WriteSound(AssetBundle::Pack({{"bgm_event_1.loop.wav", "other music"}}), "bgm_event_awb");
            AssetBundleManager::Instance().Forget("bgm_event.ab");
        }
        const auto music = play.sound.PlayBGM(SOUNDCUE::BGM_bgm_event_10200);
        EXPECT_TRUE(play.Until([&] { return play.Plays(music); }));
        play.sound.StopBGM();
        // The sheet must be unloaded before the next pass, which could otherwise play from memory
        // without looking at the file.
        play.Frames(4);
        EXPECT_FALSE(play.sound.IsLoadedCueSheetBySheetID(10200000));
    }
    EXPECT_EQ(LocalFileUtility::PickupDeleteSoundFileEntries().size(), 1u) << "it can be fetched again";
}

TEST(Sound, PausesNest) {
    Sounds play;
    const auto music = play.sound.PlayBGM(First);
    play.Frames(3);
    // The pause lasts as long as the returned object is held. PauseAll and ResumeAll cancel each
    // other out, so the music stays paused until film is cleared.
    auto film = play.sound.PauseBGM();
    play.sound.PauseAll();
    play.sound.ResumeAll();
    EXPECT_EQ(music.playInfo->state, Sound::PlayInfo::State::Paused);
    film = nullptr;
    EXPECT_EQ(music.playInfo->state, Sound::PlayInfo::State::Started);

    // Whoever asks for the same piece hears it, whatever has silenced it before.
    film = play.sound.PauseBGM();
    // Asking for the piece overrides the pause that film still holds, and letting go of that pause
    // later must not disturb the music.
    const auto again = play.sound.PlayBGM(First);
    play.Frames(20);
    EXPECT_TRUE(play.Plays(again));
    film = nullptr;
    EXPECT_TRUE(play.Plays(again));
    const auto next = play.sound.PlayBGM(Second);
    // A pause also catches music that was requested but has not started, and it begins once the
    // pause is released.
    film = play.sound.PauseBGM();  // before it begins
    play.Frames(20);
    EXPECT_FALSE(play.Plays(next));
    film = nullptr;
    play.Frames(3);
    EXPECT_TRUE(play.Plays(next));
}

TEST(Sound, VolumesAreThePlayers) {
    Sounds play;
    // Saved volumes are percentages: 150 is cut to 1 and 40 becomes 0.4. They count once
    // InitializeVolume has read them.
    Data::LocalSave::SetInt(Data::LocalSaveKey::VolumeSE, 150);
    Data::LocalSave::SetInt(Data::LocalSaveKey::VolumeVoice, 40);
    play.sound.InitializeVolume();
    EXPECT_EQ(play.sound.GetCategoryVolume(SoundManager::SE), 1);
    EXPECT_FLOAT_EQ(play.sound.GetCategoryVolume(SoundManager::VOICE), 0.4f);
}

TEST(LocalFiles, AreKeptListedAndDropped) {
    Play play({"Home"});
    using Store = Resource::LocalFileManager;
    Store& store = Global::localFileManager();
    LocalFileUtility::WriteSound("waves", "bgm_01_awb");
    // A folder and an extension in the name make no difference: this leads to the same file as
    // plain bgm_01_awb.
    const std::string path = LocalFileUtility::GetSoundPath("sound/bgm_01_awb.bytes");
    EXPECT_EQ(ReadFile(path), "waves");
    LocalFileUtility::WriteSound("other waves", "bgm_01_awb");
    store.Write("picture", "a.png", Store::FileType::Texture);
    store.Update();

    // A second store knows nothing from memory, so what it lists has to come from disk.
    Store again;
    EXPECT_TRUE(again.LoadVersion());
    EXPECT_EQ(again.GetAvailableStreamingFileEntries(Store::FileType::StreamingSound),
              store.GetAvailableStreamingFileEntries(Store::FileType::StreamingSound));
    DeleteFile(path);
    // The file was deleted behind the store's back, and loading again must drop its entry.
    again.LoadVersion();
    EXPECT_TRUE(again.GetAvailableStreamingFileEntries(Store::FileType::StreamingSound).empty());
    // A name that climbs out of the store's folder gets an empty path.
    EXPECT_EQ(again.GetFilePath("../../secret", Store::FileType::Texture, true), "");

    // The player may make room.
    std::filesystem::create_directories(path + "/in the way");
    // A directory with something in it occupies the file's place, so the write fails and the
    // player is asked. Retry must still write these same bytes once the way is clear.
    LocalFileUtility::WriteSound("third waves", "bgm_01_awb");
    play.Sees("Storage");
    std::filesystem::remove_all(path);
    play.Tap("Retry");
    EXPECT_TRUE(play.Until([&] { return ReadFile(path) == "third waves"; }));
    EXPECT_TRUE(again.Delete("a.png", Store::FileType::Texture));
    EXPECT_TRUE(again.DeleteAll());
    // The second call has nothing left to delete and says so.
    EXPECT_FALSE(again.DeleteAll());
}

TEST(Voices, KnowTheTimeAlsoAcrossMidnight) {
    struct Case {
        int minute, begin, end;
        bool isIn;
    };
    // Times are minutes of the day. From 1320 to 120 is 22:00 to 2:00, which contains 23:30 and
    // 1:00 but not noon. Equal ends mean the whole day, and 600 to 700 ends before noon.
    for (const Case& c : std::vector<Case>{
             {1410, 1320, 120, true}, {60, 1320, 120, true}, {720, 1320, 120, false}, {720, 600, 600, true}, {720, 600, 700, false}})
        EXPECT_EQ(CommunicationVoice::CheckInTimeRange(c.minute, c.begin, c.end), c.isIn) << c.minute;
}

TEST(Voices, AnswerATouchOnceAtATimeAndNeverTwiceAlike) {
    Sounds play;
    play.SignIn();
    constexpr uint32_t Unit = CHARACTER::EP2_Hero;
    CommunicationVoice voice;
    EXPECT_FALSE(voice.Play(12345)) << "the player has no such unit";
    EXPECT_TRUE(voice.Play(Unit));
    play.Frames(2);
    EXPECT_FALSE(voice.Play(Unit)) << "it still speaks";
    voice.Stop();
    play.Frames(3);
    EXPECT_TRUE(voice.Play(Unit));
    uint32_t last = 0;
    for (int touch = 0; touch < 20; ++touch) {
        // The previous cue is excluded from each draw. Starting with 0 also makes the first round
        // check that a cue was found at all, and twenty rounds make a chance pass unlikely.
        const uint32_t cue = voice.GetRandomVoice(Unit, 0, {last});
        EXPECT_NE(cue, last);
        last = cue;
    }
}

TEST(Voices, AnOutgameVoiceSilencesTheOthers) {
    Sounds play;
    const auto first = SystemVoiceUtility::PlayRandomVoice(SystemVoiceUtility::EnterDailyAchievement);
    play.Frames(2);
    EXPECT_TRUE(play.Plays(first));
    // An unknown cue must not silence the voice that is speaking; only a voice that can really be
    // played replaces it.
    EXPECT_FALSE(play.sound.PlayOutgameVoice(12345).isValid());
    EXPECT_TRUE(play.Plays(first));
    const auto second = SystemVoiceUtility::PlayRandomVoice(SystemVoiceUtility::EnterDailyAchievement);
    play.Frames(2);
    EXPECT_FALSE(play.sound.IsValid(first));
    EXPECT_TRUE(play.Plays(second));
}
