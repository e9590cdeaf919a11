/*
 * Checks what becomes of resources once they are there: battle settings, pictures of units, the
 * assets that a story asks for, and films. The film tests build a tiny film in memory, hand it to
 * a Movie as if it had been stored or downloaded, and step frames of known length, so that the
 * picture that must be showing can be worked out. Stories and a damaged film go through the test
 * server, so those tests use Downloads and start the resource system first.
 */
#include "engine/Resources.h"
#include "assets/BattleResources.h"
#include "assets/CharacterResource.h"
#include "assets/Downloads.h"
#include "assets/LocalFileManager.h"
#include "assets/ObjectProxy.h"
#include "assets/StoryPicture.h"
#include "assets/bundles/AssetBundle.h"
#include "battle_view/timeline/TimelineMovieControl.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "core/Singleton.h"
#include "data/Character.h"
#include "data/Enumerations.h"
#include "engine/Files.h"
#include "engine/ui/Graphics.h"
#include "story/ScenarioBgManeger.h"
#include "story/ScenarioDownloadFilter.h"
#include "story/ScenarioResourceAnalyzer.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenario.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

using namespace Orvane;

namespace {

// A chunk is a name of four letters, the size in four bytes, and the content, filled up to an even
// length. The size does not count the filling: 5 bytes of content give the size 5 and a chunk of 4
// + 4 + 5 + 1 = 14 bytes.
std::string MakeChunk(std::string name, const std::string& content) {
    const auto size = uint32_t(content.size());
    name.append(reinterpret_cast<const char*>(&size), 4);
    return name + content + std::string(size % 2, '\0');
}

// Three frames, ten a second, and as long a sound.
std::string MakeFilm() {
    const std::string picture = ReadFile(Resources::Root() + "/picture/character-Oswin.png").value();
    const uint32_t microseconds = 100'000;
    std::string head = "hdrl" + MakeChunk("avih", std::string(reinterpret_cast<const char*>(&microseconds), 4)), frames = "movi";
    for (int i = 0; i < 3; ++i) frames += MakeChunk("00dc", picture);
    // The two rates are 32-bit values, each split into a low and a high half. 8000 samples of 2
    // bytes make 16000 bytes a second.
    constexpr uint16_t Format[] = {1, 1, 8000, 0, 16000, 0, 2, 16};  // plain, one side, its rate, and 16 bits
    head += MakeChunk("strh", "auds") + MakeChunk("strf", std::string(reinterpret_cast<const char*>(Format), sizeof Format));
    // 4800 bytes at 16000 a second last 0.3 seconds, like three pictures of 0.1 seconds each.
    frames += MakeChunk("01wb", std::string(4800, '\0'));
    return MakeChunk("RIFF", "AVI " + MakeChunk("LIST", head) + MakeChunk("LIST", frames));
}

}  // namespace

TEST(BattleResources, AreLookedUpByKindAndSize) {
    using namespace Resource;
    const auto effects = ReadAsset<CommonEffectBattleResource>(std::make_shared<TextAsset>(
        R"({"commonEffectResources": [{"normal": "buff", "morva": "buffM", "offset": {"y": 2}, "pattern": {"effectsNormal": ["a", "b"]}}]})"));
    ASSERT_TRUE(effects);
    const Resource::Effect& buff = effects->GetEffectResource(CommonEffectType::Buff);
    EXPECT_EQ(buff.GetName(true), "buffM");
    EXPECT_EQ(buff.offset.y, 2);
    EXPECT_EQ(buff.pattern.GetName(1, false), "b");
    // A number behind the end of the list gives an empty name, and so does a kind of effect that
    // the text above does not have.
    EXPECT_EQ(buff.pattern.GetName(2, false), "");
    EXPECT_EQ(effects->GetEffectResource(CommonEffectType::Debuff).GetName(false), "");

    CameraSettingsBattleResource camera;
    camera.normalBattle.cameraSettingBySize[2].leftSideZoomCamera.position.x = 3;
    camera.morvaVersusMorvaBattle = {{.defaultCamera = {{9, 0, 0}, {}}}, 60};
    EXPECT_EQ(camera.GetPartyCameraTransform(false, false, Data::CharacterSize::SizeL, false).position.x, 3);
    EXPECT_EQ(camera.GetDefaultCameraTransform(true, true, Data::CharacterSize::SizeS).position.x, 9);
    EXPECT_EQ(camera.GetFieldOfViewByBattleType(true, true), 60);

    // Six curves for two names make three for each, so those of "strong" begin at index 3.
    CameraShakeBattleResource shake{{"weak", "strong"}, std::vector<Curve>(6)};
    shake.curves[3].keys.push_back({0, 7, 0, 0});
    EXPECT_EQ(shake.GetCurves("strong").front().Evaluate(0), 7);
    EXPECT_TRUE(shake.GetCurves("none").empty());
}

TEST(CharacterResource, ShipsWithTheClient) {
    Downloads play;
    std::shared_ptr<const Sprite> picture;
    const uint32_t hero = Accessor::Character.begin()->uid;
    // The picture is expected without a single frame in between, so the callback has to run within
    // this call.
    CharacterResource{hero}.RequestPartyTexture(Owner::Nobody(), [&](std::shared_ptr<const Sprite> loaded) { picture = loaded; });
    ASSERT_TRUE(picture);
    SceneObject& place = GetCanvases(play.client->world).front()->GetSceneObject()->AddChild("Place");
    place.SetSize({100, 200});
    const SceneObject* shown = CharacterResource::CreatePartyTextureObject(picture, &place);
    EXPECT_EQ(shown->GetRect().width, 100);
    // The place is 200 high around its middle, so its lower edge is at -100, and the picture's
    // lower edge has to meet it.
    EXPECT_EQ(shown->GetLocalPosition().y - shown->GetRect().height / 2, -100) << "it stands on the ground";
    std::shared_ptr<const Sprite> actor;
    RequestScenarioTexture(SCENARIOCHARACTER::EP2_Hero, Owner::Nobody(), [&](std::shared_ptr<const Sprite> loaded) { actor = loaded; });
    EXPECT_TRUE(play.Until([&] { return actor != nullptr; })) << "somebody in a story";
    // For an unknown unit the callback is not run at all, not even with an empty picture.
    CharacterResource{12345}.RequestWholeTexture(Owner::Nobody(), [](auto) { FAIL() << "there is no such unit"; });
}

TEST(ScenarioResourceAnalyzer, ListsWhatAStoryNeeds) {
    Downloads play;
    ASSERT_TRUE(play.StartResources());
    ScenarioResourceAnalyzer story;
    std::optional<bool> succeeded;
    auto analyze = [&](uint32_t uid) {
        // Emptied before each run, or the second would take the result of the first for its own.
        succeeded.reset();
        story.SetData(uid);
        story.Analyze(Owner::Nobody(), [&](bool success) { succeeded = success; });
        play.Until([&] { return succeeded.has_value(); });
        return succeeded.value_or(false);
    };
    // An unknown story ends with false instead of leaving the caller waiting.
    EXPECT_FALSE(analyze(12345));
    EXPECT_TRUE(analyze(2));
    EXPECT_GT(story.editor.GetSize(), 1);
    EXPECT_NE(story.messageId, 0);
    EXPECT_TRUE(story.requestAssetNames.Contains("StoryAren") || story.requestAssetNames.Contains("StoryLyse"));
    story.Release();
    EXPECT_TRUE(story.requestAssetNames.IsEmpty());
    EXPECT_FALSE(story.isValid());
}

TEST(ScenarioDownloadFilter, AddsWhatStoriesNeed) {
    Downloads play;
    ASSERT_TRUE(play.StartResources());
    constexpr uint32_t Unknown = 12345, HarvestFair = 19;
    ScenarioDownloadFilter filter;
    const auto bundles = std::make_shared<OrderedSet<std::string>>();
    int finished = 0;
    // The unknown story must not keep the known one from finishing.
    filter.Add(bundles, Owner::Nobody(), [&] { ++finished; }, {HarvestFair, Unknown});
    // This story is already being looked at, so its callback runs at once, ahead of the first one.
    filter.Add(bundles, Owner::Nobody(), [&] { ++finished; }, {HarvestFair});
    EXPECT_EQ(finished, 1) << "the second one does not wait";
    EXPECT_TRUE(play.Until([&] { return finished == 2; }));
    EXPECT_TRUE(bundles->Contains("bgm_event.ab"));
    EXPECT_FALSE(filter.isProgress());
}

TEST(ScenarioBgManeger, CoversTheScreen) {
    Play play({"Home"});
    SceneObject& canvas = *GetCanvases(play.client->world).front()->GetSceneObject();
    SceneObject& background = canvas.AddChild("Background");
    SceneObject& picture = background.AddChild("Picture");
    picture.Add<RawImage>();
    picture.SetSize({640, 720});
    background.Add<ScenarioBgManeger>();
    play.Frames(2);
    // The picture is 640 wide and the scale 2 makes it 1280. The height grows with it, and the
    // offset below is 720 * -0.4 = -288.
    EXPECT_EQ(background.GetPlacement().scale.x, 2);  // as wide as the screen, and twice as high
    EXPECT_FLOAT_EQ(background.GetLocalPosition().y, 720 * -0.4f);
}

TEST(Movie, PlaysFromAStoredFileToItsEnd) {
    Play play({"Home"});
    Movie& movie = GetCanvases(play.client->world).front()->GetSceneObject()->AddChild("Film").Add<Movie>();
    ExternalMovie::ChangeScenarioMoviePath(&movie, "opening_usm", MakeFilm());
    ASSERT_EQ(movie.GetStatus(), Movie::Status::Ready);
    EXPECT_TRUE(movie.texture);
    movie.Play();
    // At 0.1 seconds a picture, 0.15 seconds lie within the second one, which has the number 1.
    play.Frame(0.15f);
    EXPECT_EQ(movie.GetFrame(), 1);
    movie.Pause(true);
    play.Frame(1);
    EXPECT_EQ(movie.GetFrame(), 1);
    movie.Pause(false);
    // A whole second, while less than 0.2 seconds of the film are left.
    for (int i = 0; i < 10; ++i) play.Frame(0.1f);
    EXPECT_EQ(movie.GetStatus(), Movie::Status::PlayEnd);

    // The folder is dropped and the ending added, so this finds the "opening_usm" that was stored
    // above.
    ExternalMovie::ChangeMoviePath(&movie, "folder/opening");
    EXPECT_EQ(movie.GetStatus(), Movie::Status::Ready) << "it is stored";
    EXPECT_FALSE(ExternalMovie::IsMovieResourceRequesting());
    // The inner list claims far more bytes than there are, and the reader has to refuse it instead
    // of running past the end.
    EXPECT_FALSE(MovieFile::Read("RIFF????AVI LIST\xff\xff\xff\xffmovi00dc"));
}

TEST(Movie, IsSilentWhileNobodyPlays) {
    Play play({"Home"});
    Movie& movie = GetCanvases(play.client->world).front()->GetSceneObject()->AddChild("Film").Add<Movie>();
    ExternalMovie::ChangeScenarioMoviePath(&movie, "opening_usm", MakeFilm());
    Audio& audio = Singleton<Audio>::Instance();
    // Sounds are numbered in order, so playing one here tells the number that the film's sound
    // will get. No other sound may start before the film does.
    const int sound = audio.Play(Audio::Read(MovieFile::Read(MakeFilm())->GetSound()), false, 1) + 1;
    movie.Play();
    play.client->world.Pause(true);
    // One second is longer than the sound of 0.3 seconds, so only the pause can have kept it
    // alive.
    audio.Update(1);
    EXPECT_TRUE(audio.IsPlaying(sound)) << "it waits for its pictures";
    play.client->world.Pause(false);
    audio.Update(1);
    EXPECT_FALSE(audio.IsPlaying(sound));
}

TEST(Movie, LeadsTheTimelineThatItBelongsTo) {
    Play play({"Home"});
    SceneObject& canvas = *GetCanvases(play.client->world).front()->GetSceneObject();
    const auto text = std::make_shared<const Timeline>(ReadTimeline("timeline 9\nA", {}));
    // Builds an outer timeline at time 3, an inner one that starts there, and a film that leads
    // the inner one, and returns both timelines. Without a film the Movie is there but has nothing
    // to play.
    const auto begin = [&](bool hasFilm) {
        auto& parent = canvas.AddChild("Parent").Add<TimelineDirector>(text);
        parent.SetTime(3);
        parent.Play();
        SceneObject& object = parent.GetSceneObject()->AddChild("Within");
        object.Add<TimelineWithin>(parent, 3);
        auto& director = object.Add<TimelineDirector>(text);
        director.Play();
        Movie& movie = canvas.AddChild("Film").Add<Movie>();
        if (hasFilm) ExternalMovie::ChangeScenarioMoviePath(&movie, "opening_usm", MakeFilm());
        movie.GetSceneObject()->Add<TimelineMovieControl>(director, movie, true, 0);
        return std::pair(Ref(&parent), Ref(&director));
    };
    const auto [parent, director] = begin(true);
    const Movie& film = *canvas.Find("Film")->Get<Movie>();
    for (int i = 0; i < 20 && film.GetFrame() < 2; ++i) play.Frame(0.03f);
    // One more short step lets the timelines take over the film's position, without reaching the
    // next picture.
    play.Frame(0.01f);
    // The timeline counts the film's pictures as sixtieths of a second, whatever the film's own
    // rate is. Picture 2 therefore means 2 / 60, about 0.033, and the outer timeline stands at
    // 3.033.
    EXPECT_NEAR(director->GetTime(), 2.f / 60, 0.001f);
    EXPECT_NEAR(parent->GetTime(), 3 + director->GetTime(), 0.001f);
    for (int i = 0; i < 20; ++i) play.Frame(0.1f);
    EXPECT_GT(director->GetTime(), 0.8) << "the film has ended, and the timeline goes on";

    const auto [other, alone] = begin(false);
    for (int i = 0; i < 6; ++i) play.Frame(0.1f);
    // Six steps of 0.1 seconds: without a playable film the timeline follows the game's own time.
    EXPECT_NEAR(alone->GetTime(), 0.5, 0.15) << "without a film that can be played";
}

TEST(Movie, IsAsWideAsTheScreenInATimeline) {
    Play play({"Home"});
    // Stored only under the name for the flipped side, while the timeline below asks for
    // "eb_movie_1". It can only play if the flip changes the name.
    LocalFileUtility::WriteMovie(MakeFilm(), "eb_movie_flip_1_usm");
    for (const Vector2 screen : {Vector2{2400, 1080}, Vector2{1024, 768}}) {
        GetScreen(play.client->world).size = screen;
        auto& player = play.client->world.OpenScene("Stage").AddRoot("staging").Add<TimelinePlayer>();
        player.Play(ReadTimelineAsset(std::make_shared<TextAsset>("timeline 9\nA\n  0 Film eb_movie_1, mirrored")), {.isFlip = true}, {});
        play.Frame(0.1f);
        const auto* film = play.client->world.FindComponent<Movie>();
        ASSERT_TRUE(film);
        EXPECT_EQ(film->GetStatus(), Movie::Status::Playing) << "that of the other side";
        const SceneObject& shown = *film->GetSceneObject();
        const Vector3 corner = shown.GetWorldMatrix().TransformPoint({shown.GetRect().x, shown.GetRect().y, 0});
        EXPECT_NEAR(corner.x, 0, 0.5f);
        // The film is 16 to 9 and takes the full width. On 2400 by 1080 it is 1350 high and begins
        // at -135, below the edge. On 1024 by 768 it is 576 high and begins at 96.
        EXPECT_NEAR(corner.y, (screen.y - screen.x * 9 / 16) / 2, 0.5f);
        player.GetSceneObject()->Destroy();
        play.Frame(0.1f);
        EXPECT_FALSE(play.client->world.FindComponent<Movie>());
    }
}

TEST(Movie, IsFetchedAgainWhenItsFileIsDamaged) {
    // Made before the client, so that its folder is deleted only after the client has gone.
    Handout handout;
    handout.Add("opening_usm", MakeFilm());
    Downloads play;
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    // The file is there under the right name but is no film. The client has to notice this when it
    // reads it, and fetch the bundle of the same name.
    LocalFileUtility::WriteMovie("damaged", "opening_usm");
    Movie& movie = GetCanvases(play.client->world).front()->GetSceneObject()->AddChild("Film").Add<Movie>();
    ExternalMovie::ChangeMoviePath(&movie, "opening");
    EXPECT_TRUE(play.Until([&] { return movie.GetStatus() == Movie::Status::Ready; }));
}
