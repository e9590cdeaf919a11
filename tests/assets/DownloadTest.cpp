/*
 * Plays downloads from the client's side against a server inside the test. Each test puts content
 * or failing answers on the server, starts a download, steps frames until a dialog or a state
 * appears, and then compares the server's log of requests with what the client has stored. The log
 * is emptied when it is taken, so a test takes it just before the part that it wants to measure.
 * Where a server must stall or break off, the tests move the client's content address to a
 * BadServer, and back again before they tap Retry.
 */
#include "TableRows.h"
#include "assets/AssetBundleManager.h"
#include "assets/BannerResourceManager.h"
#include "assets/Downloads.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/FileUtility.h"
#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Resources.h"
#include "engine/ui/Graphics.h"
#include "net/BadServer.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Home.h"
#include "scenes/Title.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

// Adds a finish flag to the client and its server, so that one test can start, await and repeat a
// download. The callback given to the download manager holds this object's address, so the object
// has to outlive the download.
struct Runs : Downloads {
    // Leaves the flag as it is: after a finished run, a second Start without Restart would make
    // Finishes true at once.
    void Start(uint32_t type) {
        Global::downloadManager().StartDownload([this] { isFinished = true; }, type);
    }
    bool Finishes() {
        return Until([this] { return isFinished; });
    }
    // Lets go of the loaded resources, the flag and the log, but not of the stored files. A
    // download after this therefore shows what the client still finds on its disk.
    void Restart() {
        Global::resourceSystem().Release();
        isFinished = false;
        server.TakeRequests();
    }
    // The player ends the game in the middle, and starts it again.
    void Reopen() {
        // The old client has to be gone before the new one is built. Assigning the new one
        // directly would build it while the first still lives. MeetServer then gives the address
        // and version again, and empties the log, so that later requests are those of the new
        // client alone.
        client.reset();
        client = std::make_unique<Client>();
        client->Boot({"Home"});
        MeetServer();
    }
    bool isFinished = false;
};

}  // namespace

TEST(Download, FetchesWhatIsMissingOnce) {
    Runs play;
    play.Start(4);
    ASSERT_TRUE(play.Finishes());
    const auto requests = play.server.TakeRequests();  // the last two come side by side
    EXPECT_EQ(std::set(requests.begin(), requests.end()),
              (std::set<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index", play.Path("assetmap.ab"),
                                     play.Path("message.ab"), play.Path("table.ab")}));
    // The set above would swallow a bundle that was fetched twice. Five paths and five requests
    // together mean once each.
    EXPECT_EQ(requests.size(), 5);
    std::string text;
    Global::resourceSystem().RequestAsset(Owner::Nobody(), "tables/Skill.bytes",
                                          [&](std::shared_ptr<Asset> asset, const std::string& error) {
                                              // An error is put in the text as well, so that the
                                              // waiting ends on a failure too and the comparison
                                              // prints the reason.
                                              text = asset ? std::dynamic_pointer_cast<TextAsset>(asset)->bytes : error;
                                          });
    play.Until([&] { return !text.empty(); });
    EXPECT_EQ(text, ReadFile(Resources::Root() + "/table/Skill"));

    play.Restart();
    play.Start(4);
    ASSERT_TRUE(play.Finishes());
    // The two lists are asked for at each start, since they tell what has changed. The three
    // bundles are on the disk and stay out of the log. Here the order is compared too.
    EXPECT_EQ(play.server.TakeRequests(),
              (std::vector<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index"}));
}

TEST(Download, FailuresWaitForThePlayer) {
    Runs play;
    int failures = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        // The path is tested first, so that only requests for the table bundle are counted.
        // Requests 1 to 3 take the answers at 0 to 2: an error status, a foreign page with status
        // 200, and an empty body. The fourth makes the count 4, and the server answers it itself.
        if (path != play.Path("table.ab") || ++failures > 3) return {};
        return std::vector<std::pair<int, std::string>>{{500, ""}, {200, "the page of a hotel's network"}, {200, ""}}[size_t(failures - 1)];
    };
    play.Start(4);
    for (int i = 0; i < 3; ++i) {
        play.Sees("Download Error");
        play.Tap("Retry");
        // The old dialog must be gone before the next round, or Sees would be content with it and
        // a failure without a dialog would pass.
        play.SeesNot("Download Error");
    }
    EXPECT_TRUE(play.Finishes());
}

TEST(Download, OnTheWayToAScreenShowsThatItGoesOn) {
    Runs play;
    // With this row the change to the Blank scene brings a download of type 4 with it, so the test
    // itself does not call StartDownload.
    SetRows(Accessor::DownloadSettings,
            {DOWNLOADSETTINGS{.sceneId = SCENES::Blank, .downloadType = 4, .executeType = DOWNLOADEXECUTETYPE::In}});
    TransitionController& transitions = Global::transitionController();
    transitions.ScreenBlockVisible = true;
    play.server.interrupt = [&, fails = true](const std::string&,
                                              const std::string&) mutable -> std::optional<std::pair<int, std::string>> {
        // The flag lives in the lambda, which is mutable for that reason. The exchange gives true
        // once and false from then on, so just the first request fails, whichever it is.
        if (!std::exchange(fails, false)) return {};
        return std::pair(500, std::string());
    };
    transitions.ChangeScene(SCENES::Blank);
    play.Sees("Download Error");
    EXPECT_TRUE(transitions.IsActiveLoading());
    play.Tap("Retry");
    // The scene's id changes while the loading display still stands. That is why the display is
    // checked twice, here and after the screen has been reached.
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::Blank; }));
    EXPECT_TRUE(transitions.IsActiveLoading()) << "until the screen is seen";
    play.IsAt(SCENES::Blank);
    EXPECT_FALSE(transitions.IsActiveLoading());
}

// Each waits for the player, whose retry finds the trouble gone.
TEST(Download, TroubleOnTheWayIsSurvived) {
    Runs play;
    const std::string table = FileUtility::assetSavePath() + "/" + BundleNames::ToKey("table.ab");
    {
        SCOPED_TRACE("the device cannot store it");
        // A folder with something in it takes the place of the bundle's file, so the bundle can be
        // neither written there nor moved there. It has to be removed before Retry is tapped.
        std::filesystem::create_directories(table + "/in the way");
        play.Start(4);
        play.Sees("Storage");
        std::filesystem::remove_all(table);
        play.Tap("Retry");
        ASSERT_TRUE(play.Finishes());
    }
    // Asks for an asset of the table bundle, expects the dialog, and expects the same request to
    // be answered after Retry, without being made anew.
    auto load = [&](const char* trouble) {
        SCOPED_TRACE(trouble);
        bool isThere = false;
        Global::resourceSystem().RequestAsset(Owner::Nobody(), "Skill",
                                              [&](std::shared_ptr<Asset> asset, const std::string&) { isThere = asset != nullptr; });
        play.Sees("Download Error");
        play.Tap("Retry");
        EXPECT_TRUE(play.Until([&] { return isThere; }));
        play.SeesNot("Download Error");
    };
    // Only the file is changed. The client's own list still counts the bundle as stored, so the
    // trouble comes to light when it is opened. The next case needs the whole file that this one
    // leaves behind.
    WriteFile(table, "damaged");
    load("the stored bundle is damaged");
    DeleteFile(table);
    load("the list names a bundle that is gone");
}

// The first round closes the connection in the middle of the body. The second leaves it open and
// silent, so that only the time limit can end it.
TEST(Download, AServerThatStopsInTheMiddleIsGivenUp) {
    for (bool hangsUp : {true, false}) {
        SCOPED_TRACE(hangsUp);
        Runs play;
        ASSERT_TRUE(play.StartResources());
        WebNetwork::Utility::AssetTimeoutLimit().seconds = {5};
        BadServer bad;
        // Moved after the lists have come from the good server, so that the bundle's request is
        // the one that meets the bad server.
        AssetBundleManager::Instance().SetSourceAssetBundleURL(bad.Address(), "1");
        ResourceSystem& resources = Global::resourceSystem();
        resources.DownloadOnlyRequest("message.ab");
        // Network and game are stepped in turn until the connection is there. The bound of 1000
        // lets the test fail instead of hanging.
        for (int i = 0; i < 1000 && !bad.Accept(); ++i) Singleton<Http>::Instance().Update(10), play.Frame();
        // The header promises 1000 bytes and 14 follow, so what has arrived cannot pass for the
        // whole file.
        bad.Say("HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\nthe first half");
        if (hangsUp) bad.Close();
        // The rounds are worth up to 100 seconds of game time, far more than the limit of 5 set
        // above.
        for (int i = 0; i < 1000 && !play.Shows("Download Error"); ++i)
            Singleton<Http>::Instance().Update(hangsUp ? 10 : 0), play.Frame(0.1f);
        ASSERT_TRUE(play.Shows("Download Error"));
        AssetBundleManager::Instance().SetSourceAssetBundleURL(GlobalData::Instance().res_url, "1");
        play.Tap("Retry");
        EXPECT_TRUE(play.Until([&] { return resources.IsDownloaded("message.ab"); }));
    }
}

// A byte now and then is no progress for the files that the start needs.
TEST(Download, AStartThatTricklesInIsGivenUp) {
    Runs play;
    BadServer bad;
    // Set before the resource system starts, so that the very first list is asked of the bad
    // server.
    GlobalData::Instance().res_url = bad.Address();
    // From here the clock moves only by Advance, and the test passes minutes without waiting for
    // them.
    Clock::StopAt(1700000000);
    bool isReady = false;
    Global::downloadManager().InitializeResourceSystem([&] { isReady = true; });
    Http& http = Singleton<Http>::Instance();
    for (int i = 0; i < 1000 && !bad.Accept(); ++i) http.Update(10), play.Frame();
    bad.Say("HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\n");
    // Each round brings one byte and one minute. After four rounds at most 4 of the 1000 promised
    // bytes have come, and the dialog has to be there by then.
    for (int minute = 0; minute < 4 && !play.Shows("Download Error"); ++minute) {
        bad.Say(".");
        http.Update(10);
        Clock::Advance(60);
        play.Frames(60);
    }
    EXPECT_TRUE(play.Shows("Download Error"));
    // Both places that hold the address are set back before the retry, so that it reaches the good
    // server whichever of them is read.
    GlobalData::Instance().res_url = play.server.Address() + "/resources";
    AssetBundleManager::Instance().SetSourceAssetBundleURL(GlobalData::Instance().res_url, "1");
    play.Tap("Retry");
    EXPECT_TRUE(play.Until([&] { return isReady; }));
}

TEST(Download, WhatWentWrongHasItsCode) {
    struct Case {
        const char* error;
        int code;
    };
    ManagerStore client;
    // Reachability is set by hand, so that the codes do not depend on the network of the machine
    // that runs the test.
    Singleton<Http>::Instance().isNetworkReachable = [] { return true; };
    // No error gives 0, and a text that is not known gives 9999. A known error may carry a detail
    // behind it, as "IOException: full" does, and two different texts may share one code.
    for (const Case& c : std::vector<Case>{{"", 0},
                                           {"IOException: full", 8993},
                                           {"Breakage Data", 8994},
                                           {"Disabled Data", 8995},
                                           {"No Internet Connection", 8997},
                                           {"Unknown", 8998},
                                           {"Cannot connect to destination host", 8998},
                                           {"else", 9999}})
        EXPECT_EQ(ResourceSystem::GetResultCode(c.error), c.code) << c.error;
}

TEST(Download, ANewVersionBringsOnlyWhatChanged) {
    Runs play;
    // Publishes two bundles, of which one has the given content, lets the client fetch what it
    // needs, and returns the requests for both as one number: tens for the bundle that stays,
    // units for the one that changes.
    auto fetch = [&](const char* changing) {
        // Its folder is deleted when this lambda returns, so the fetching must be over by then.
        // Each call uses the same path again, as the name depends on the process alone.
        Handout handout;
        handout.Add("stays", "as it is");
        handout.Add("changes", changing);
        play.server.bundles = handout.Finish();
        play.Restart();
        // The bundles are asked for one by one instead of through StartDownload, because a
        // download of type 4 also wants the tables, which this content does not have.
        Global::downloadManager().InitializeResourceSystem([&] {
            for (const std::string& name : AssetBundleManager::Instance().GetDownloadAssetBundleNameArray(4))
                Global::resourceSystem().DownloadOnlyRequest(name);
        });
        // Readiness is asked first, because without the lists the manager cannot tell what is
        // still needed.
        play.Until([] { return Global::resourceSystem().isReady && !AssetBundleManager::Instance().IsNeedDownloadAssetBundles(4); });
        auto requests = play.server.TakeRequests();
        return std::ranges::count(requests, play.Path("stays.ab")) * 10 + std::ranges::count(requests, play.Path("changes.ab"));
    };
    // Both bundles are new at first: 1 * 10 + 1 = 11. Then only the changed one is fetched, which
    // gives 1, and the same content once more gives 0.
    EXPECT_EQ(fetch("old"), 11);
    EXPECT_EQ(fetch("new"), 1);
    EXPECT_EQ(fetch("new"), 0);
}

// The same content as before, with something more in one of its bundles.
static std::string Publish(const std::string& before, const std::string& folder, const std::string& changed) {
    // Copies the files that lie directly in the folder and nothing deeper, which is enough, as
    // bundles and lists lie side by side.
    std::filesystem::copy(before, folder);
    const std::string key = BundleNames::ToKey(changed), list = folder + "/Android";
    // The new bundle holds this one asset in place of what it held before.
    const std::string bytes = AssetBundle::Pack({{"Skill.bytes", "another one"}});
    WriteFile(folder + "/" + key, bytes);
    auto manifest = *JsonMapper::ToObject<BundleManifest>(AssetBundle::Open(list)->Read(BundleManifest::AssetName));
    // The bundle must already be in the manifest, since the result of the search is used
    // unchecked. The new hash is what makes this entry differ from the one that the client knows.
    std::ranges::find(manifest.bundles, key, &BundleManifest::Bundle::name)->hash = MD5Creater::GetMd5(bytes);
    WriteFile(list, AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}));
    return folder;
}

TEST(Download, ANewVersionIsFetchedWhenThePlayerHasReturnedToTheTitle) {
    Play play;
    play.SignIn();
    play.KeepAccount();
    play.Restart();
    // Goes from the title to the home screen. The title asks before the large first download, but
    // not for the single small bundle of the second visit.
    auto comeHome = [&](bool isAsked) {
        play.Sees("TOUCH TO START");
        play.Wait(0.5f);
        play.Tap(UIElement::Title::Btn_TitlePage_GameStart);
        if (isAsked) play.Tap("OK");  // for so many MB
        play.IsAt(SCENES::Home);
    };
    comeHome(true);

    play.server.bundles = Publish(play.server.bundles, play.folder / "new version", "story.ab");
    play.server.resourceVersion = "2";
    play.server.TakeRequests();
    // The client learns of the new version from the answer to an ordinary call, so a poll is sent
    // to bring the dialog up.
    Global::networkManager().Connect(ApiHomePolling(), Owner::Nobody(), [](ApiHomePolling&) {});
    play.Sees("New game data is available");
    play.Tap("Confirm");
    comeHome(false);
    auto requests = play.server.TakeRequests();
    // The log also holds the calls to the service, which do not matter here.
    std::erase_if(requests, [](const std::string& path) { return !path.starts_with("/resources/"); });
    EXPECT_EQ(requests, (std::vector<std::string>{"/resources/android/2/Android", "/resources/android/2/assetbundle.index",
                                                  "/resources/android/2/" + BundleNames::ToKey("story.ab")}));
}

TEST(Banners, AreFetchedOnceAndKeptWhenTheyArePictures) {
    Runs play;
    const std::string picture = ReadFile(Resources::Root() + "/picture/character-Oswin.png").value();
    int requests = 0, failures = 3;
    std::string answer = "<html>Log in to this network</html>";
    play.server.interrupt = [&](const std::string&, const std::string&) {
        // Counts each request and refuses the first ones with 500. The count, the limit and the
        // answer are held by reference, so the test can change them between fetches.
        return std::optional(std::pair(++requests > failures ? 200 : 500, answer));
    };
    auto fetch = [&] {
        // Empty means that there is no answer yet, false that the answer came without a picture.
        std::optional<bool> hasPicture;
        Global::bannerResourceManager().Request(play.server.Address() + "/resources/android/1/banner.png", Owner::Nobody(),
                                                [&](std::shared_ptr<const Sprite> sprite) { hasPicture = sprite != nullptr; });
        play.Until([&] { return hasPicture.has_value(); });
        return hasPicture.value_or(false);
    };
    // One fetch makes four requests: three are refused, and the fourth brings a page that is no
    // picture. Nothing of it is kept, so the next fetch asks the server again.
    EXPECT_FALSE(fetch());
    answer = picture;
    EXPECT_TRUE(fetch());
    EXPECT_TRUE(fetch());
    // Four requests for the first fetch and one for the second. The third was served from the
    // store.
    EXPECT_EQ(requests, 3 + 2);
    // A stored file that is no picture costs one new request, after which the store serves again.
    Global::localFileManager().Write("damaged", "banner.png", Resource::LocalFileManager::FileType::Texture);
    EXPECT_TRUE(fetch());
    EXPECT_TRUE(fetch());
    EXPECT_EQ(requests, 3 + 3);
    Global::localFileManager().DeleteAll();
    failures = 100;
    EXPECT_FALSE(fetch());
    // With nothing stored and each request refused, a fetch gives up after its fourth try: 6 + 4 =
    // 10.
    EXPECT_EQ(requests, 3 + 3 + 4);
}

TEST(Download, GoesOnWhereItWasCut) {
    Runs play;
    std::atomic<bool> isCut = true;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        // The other files pass while this one is refused, so the first client has stored them by
        // the time it is ended.
        return isCut && path == play.Path("message.ab") ? std::optional(std::pair(503, "")) : std::nullopt;
    };
    play.Start(4);
    play.Sees("Download Error");
    isCut = false;
    play.Reopen();
    play.Start(4);
    EXPECT_TRUE(play.Finishes());
    // The lists are read again, but of the bundles only the refused one is fetched. The new client
    // has found the others on the disk.
    EXPECT_EQ(play.server.TakeRequests(), (std::vector<std::string>{"/resources/android/1/Android",
                                                                    "/resources/android/1/assetbundle.index", play.Path("message.ab")}));
}

// The first two come when the player has tried again.
TEST(Download, ProgressFollowsTheOrderOfTheRequests) {
    Runs play;
    ASSERT_TRUE(play.StartResources());
    const auto names = AssetBundleManager::Instance().GetDownloadAssetBundleNameArray(6);
    // Two bundles are held back, and at least one more must arrive early, or the test could not
    // tell order from number.
    ASSERT_GE(names.size(), 3u);
    std::atomic<size_t> let = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        // With let at 0 both are held, at 1 only the second, and at 2 neither.
        const bool isHeld = (path == play.Path(names[0]) && let < 1) || (path == play.Path(names[1]) && let < 2);
        return isHeld ? std::optional(std::pair(503, "")) : std::nullopt;
    };
    Global::sceneController().LoadSceneAdditive(SCENES::Loading);
    play.Start(6);
    const DownloadManager& downloads = Global::downloadManager();
    // Later bundles may have arrived, but they do not count before the ones in front of them. With
    // ten names the progress is 0 while the first is held and 10 while the second is.
    for (float progress : {0.f, 100.f / float(names.size())}) {
        play.Sees("Download Error");
        EXPECT_NEAR(downloads.GetProgressByCountPercent(), progress, 0.01f);
        EXPECT_TRUE(GetScreen(play.client->world).neverSleeps);
        play.Wait(0.5f);
        // The increment in the picture's name also lets the next bundle through, so it must stay
        // ahead of the tap on Retry.
        play.Picture("download-" + std::to_string(let++));
        play.Tap("Retry");
        play.SeesNot("Download Error");
    }
    EXPECT_TRUE(play.Until([&] { return downloads.GetProgressByCountPercent() == 100; }));
    play.Wait(1);
    EXPECT_FALSE(GetScreen(play.client->world).neverSleeps);
    EXPECT_FALSE(play.isFinished) << "the loading screen still stands";
    // At 100 percent the download still waits for this scene to go, and only then calls back.
    Global::sceneController().UnloadScene(SCENES::Loading);
    EXPECT_TRUE(play.Finishes());
}

TEST(Download, BringsWhatThePlayersUnitsNeed) {
    Runs play;
    Handout handout;
    const CHARACTER& unit = *Accessor::Character.Find(CHARACTER::EP2_Heroine);
    const std::string picture(unit.partyResourceName.View());
    char voice[64];
    // A unit whose base id is 123 and whose uid ends in 07 has the voice "se_000123_07".
    std::snprintf(voice, sizeof voice, "se_%06u_%02u", Data::Character::GetCharacterRelatedBaseIdFromUid(unit.uid), unit.uid % 100);
    for (const std::string& name : {picture, std::string(voice)}) handout.Add(name, "of the heroine");
    // Add has entered both bundles in the first kind. Emptying it before "first" is added leaves
    // that one alone there, so the other two can only be found by way of the player's units.
    handout.downloads.kinds[0].bundles.clear();  // they belong to no kind of download
    handout.Add("first", "of all");
    play.server.bundles = handout.Finish();
    GlobalData::Instance().char_list = {NwoCharacter{.char_id = CHARACTER::EP2_Heroine}};
    play.Start(ASSETBUNDLEDOWNLOADTYPE::HOME);
    EXPECT_TRUE(play.Until([] { return Global::downloadManager().downloadMaxCount > 0; }));
    // The picture, the voice and "first".
    EXPECT_EQ(Global::downloadManager().downloadMaxCount, 3);
}

TEST(Download, WritesNoMoreThanAFrameBears) {
    Runs play;
    Handout handout;
    // Three files of 40 MiB, stored as they are, because packing would shrink one repeated letter
    // to almost nothing.
    for (const char* name : {"x", "y", "z"}) handout.AddFile(name, std::string(40 << 20, *name));
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    for (const char* name : {"x.ab", "y.ab", "z.ab"}) bundles.Download(name);
    // While paused, the manager leaves the replies lying, so that all three are there when the
    // next frame begins.
    bundles.Pause(true);
    play.Reply();
    bundles.Pause(false);
    play.Frame();
    // One frame takes two files, 80 MiB, beginning with the one asked for last. The third has to
    // wait for the next frame.
    EXPECT_TRUE(bundles.IsDownloaded("z.ab") && bundles.IsDownloaded("y.ab"));
    EXPECT_FALSE(bundles.IsDownloaded("x.ab"));
    play.Frame();
    EXPECT_TRUE(bundles.IsDownloaded("x.ab"));
}

TEST(Download, DeletedBundlesAreNeededAgain) {
    Runs play;
    Handout handout;
    handout.AddFile("big", std::string(1 << 20, 'x'));
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    ResourceSystem& resources = Global::resourceSystem();
    resources.DownloadOnlyRequest("big.ab");
    ASSERT_TRUE(play.Until([&] { return resources.IsDownloaded("big.ab"); }));
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    EXPECT_FALSE(bundles.IsNeedDownloadAssetBundles(0));

    const std::string list = FileUtility::assetSavePath() + "/" + BundleNames::ToEncryptString("manifest");
    const size_t before = ReadFile(list)->size();
    // A name may carry a folder and lack its ending: "folder/big" finds "big.ab". The other two
    // are not in this content and are passed over.
    resources.DeleteListAsync(resources.PickupDeleteAssetBundleEntries({"folder/big", "unknown", "message.ab"}));
    while (Global::fileStreamQueueManager().ReamingQueueCount() > 0) std::this_thread::yield();
    play.Frame();
    // Just one entry has gone from the stored list, which makes it 74 bytes shorter. The lines
    // below check that the list on the disk and the one in memory agree.
    EXPECT_EQ(ReadFile(list)->size(), before - 74);
    EXPECT_EQ(BundleIndex::LoadFromFile(FileUtility::assetSavePath()).GetEntryData(), bundles.index.GetEntryData());
    EXPECT_EQ(bundles.GetDownloadAssetBundleNameArray(0), std::vector<std::string>{"big.ab"});
}

TEST(Download, TablesThatDoNotComeLeadBackToTheTitle) {
    Runs play;
    Handout handout;
    // This content has no tables, so a download of type 4 cannot lead into the game, and the way
    // back to the title is what is left.
    handout.Add("only", "this");
    play.server.bundles = handout.Finish();
    play.Start(4);
    play.Tap("Title");
    play.IsAt(SCENES::Title);
}

TEST(Download, ManyBundlesArriveWithoutHoldingAFrameUp) {
    constexpr int Count = 500;
    Runs play;
    Handout handout;
    handout.AddMany(Count, 100 << 10);
    play.server.bundles = handout.Finish();

    play.Start(4);
    // The counting of frames starts when the number of bundles is known, so the lists do not
    // count.
    ASSERT_TRUE(play.Until([] { return Global::downloadManager().downloadMaxCount > 0; }));
    int frames = 0;
    for (; frames < 3000 && Global::downloadManager().downloadedNowCount < Count; ++frames) play.Reply(), play.Frame();
    // At eight a frame 500 bundles take about 63 frames. The bound is twice that and a little
    // more: 1000 / 8 + 5 = 130.
    EXPECT_LE(frames, 2 * Count / 8 + 5) << "eight get on in each frame";
}
