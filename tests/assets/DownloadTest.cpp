#include "Play.h"
#include "TableRows.h"
#include "assets/AssetBundleManager.h"
#include "assets/AssetMap.h"
#include "assets/BannerResourceManager.h"
#include "assets/DownloadManager.h"
#include "assets/ExternalMovie.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/FileUtility.h"
#include "assets/LocalFileManager.h"
#include "assets/MD5Creater.h"
#include "assets/ObjectProxy.h"
#include "assets/ResourceCache.h"
#include "assets/ResourceSystem.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Resources.h"
#include "engine/ui/Graphics.h"
#include "net/BadServer.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/Home.h"
#include "scenes/Title.h"
#include "tables/Scenes.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/widgets/Movie.h"

using namespace Orvane;

namespace {

// A client that knows its content server, as after the service's start.
struct Downloads : Play {
    Downloads() : Play({"Home"}) { MeetServer(); }
    void MeetServer() {
        GlobalData::Instance().res_url = server.Address() + "/resources";
        GlobalData::Instance().SetResVersion(server.resourceVersion);
        GlobalData::Instance().UpdateResVersion();
        server.TakeRequests();
    }
    void Start(uint32_t type) {
        Global::downloadManager().StartDownload([this] { isFinished = true; }, type);
    }
    bool Finishes() { return Until([this] { return isFinished; }); }
    void Restart() {
        Global::resourceSystem().Release();
        isFinished = false;
        server.TakeRequests();
    }
    // Until it is known which bundles there are.
    bool StartResources() {
        bool isReady = false;
        Global::downloadManager().InitializeResourceSystem([&] { isReady = true; });
        return Until([&] { return isReady; });
    }
    // The player ends the game in the middle, and starts it again.
    void Reopen() {
        client.reset();
        client = std::make_unique<Client>();
        client->Boot({"Home"});
        MeetServer();
    }
    std::string Path(const std::string& name) { return "/resources/android/1/" + BundleNames::ToKey(name); }
    bool isFinished = false;
};

// Bundles of a test's own, each with one asset of its name.
struct Handout {
    void Add(const std::string& name, const std::string& data, const std::vector<std::string>& dependencies = {}) {
        AddFile(name, AssetBundle::Pack({{name, data}}), dependencies);
    }
    void AddFile(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies = {}) {
        map.resources.push_back({name, "", map.resources.size() + 1, name + ".ab"});
        downloads.kinds[0].bundles.push_back(name + ".ab");
        Write(name + ".ab", bytes, dependencies);
    }
    std::string Finish() {
        Write("assetmap.ab", AssetBundle::Pack({{AssetMapFile::AssetName, JsonMapper::ToJson(map)},
                                                {DownloadInformationFile::AssetName, JsonMapper::ToJson(downloads)}}), {});
        WriteFile(folder / "Android", AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}), false);
        WriteFile(folder / "assetbundle.index", "\n", false);
        return folder.path;
    }
    void Write(const std::string& name, const std::string& bytes, const std::vector<std::string>& dependencies) {
        WriteFile(folder / BundleNames::ToKey(name), bytes, false);
        manifest.bundles.push_back({BundleNames::ToKey(name), MD5Creater::GetMd5(bytes), {}});
        for (const std::string& other : dependencies) manifest.bundles.back().dependencies.push_back(BundleNames::ToKey(other));
    }

    struct Folder {
        std::string path = (std::filesystem::temp_directory_path() / ("orvane-handout-" + std::to_string(getpid()))).string();
        ~Folder() { std::filesystem::remove_all(path); }
        std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }
    } folder;
    BundleManifest manifest;
    AssetMapFile map;
    DownloadInformationFile downloads{{{4, {}}}};
};

}  // namespace

TEST(BundleNames, AreThoseOfTheServer) {
    EXPECT_EQ(BundleNames::ToEncryptString("assetmap.ab"), "38d6b4e67597117d28c386d704e06c23");
    EXPECT_EQ(BundleNames::ToEncryptString("manifest"), "a7cc8235f90374624c05e5f450667940");
    EXPECT_EQ(BundleNames::ToDecryptString("38d6b4e67597117d28c386d704e06c23"), "assetmap.ab");
    EXPECT_EQ(BundleNames::ToDecryptString("Android"), "Android");
}

TEST(BundleIndex, SkipsWhatItCannotUse) {
    const std::string hash(32, 'a');
    const BundleIndex index = BundleIndex::LoadFromMemory("good\t" + hash + "\t12\r\n" + "zero\t" + std::string(32, '0') + "\t1\n" + "four\t" + hash +
                                                          "\t1\t2\n" + "../up\t" + hash + "\t1\n" + "size\t" + hash + "\t-1\n");
    EXPECT_EQ(index.GetEntryData(), "good\t" + hash + "\t12\n");
}

TEST(AssetBundle, FindsByFileNameAndNoticesDamage) {
    std::string bytes = AssetBundle::Pack({{"a/Skill.bytes", std::string(1000, 'x')}, {"b.png", "picture"}});
    EXPECT_EQ(bytes, AssetBundle::Pack({{"a/Skill.bytes", std::string(1000, 'x')}, {"b.png", "picture"}}));
    auto bundle = AssetBundle::FromBytes(bytes);
    for (const char* name : {"skill", "SKILL.BYTES", "x/y/skill.bytes"}) EXPECT_EQ(bundle->Find(name), "a/Skill.bytes") << name;
    EXPECT_EQ(bundle->Find("skill.png"), "");
    EXPECT_EQ(bundle->Read("b.png"), "picture");
    EXPECT_FALSE(AssetBundle::FromBytes("no bundle"));

    bytes[bytes.find("picture")] = 'P';
    EXPECT_THROW(AssetBundle::FromBytes(bytes)->Read("b.png"), std::runtime_error);
}

TEST(Download, FetchesWhatIsMissingOnce) {
    Downloads play;
    play.Start(4);
    ASSERT_TRUE(play.Finishes());
    const auto requests = play.server.TakeRequests();  // the last two come side by side
    EXPECT_EQ(std::set(requests.begin(), requests.end()),
              (std::set<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index", play.Path("assetmap.ab"),
                                     play.Path("message.ab"), play.Path("table.ab")}));
    EXPECT_EQ(requests.size(), 5);
    std::string text;
    Global::resourceSystem().RequestAsset(Owner::Nobody(), "tables/Skill.bytes", [&](std::shared_ptr<Asset> asset, const std::string& error) {
        text = asset ? std::dynamic_pointer_cast<TextAsset>(asset)->bytes : error;
    });
    play.Until([&] { return !text.empty(); });
    EXPECT_EQ(text, ReadFile(Resources::Root() + "/table/Skill"));

    play.Restart();
    play.Start(4);
    ASSERT_TRUE(play.Finishes());
    EXPECT_EQ(play.server.TakeRequests(), (std::vector<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index"}));
}

TEST(Download, FailuresWaitForThePlayer) {
    Downloads play;
    int failures = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (path != play.Path("table.ab") || ++failures > 2) return {};
        return failures == 1 ? std::pair(500, "") : std::pair(200, "the page of a hotel's network");
    };
    play.Start(4);
    for (int i = 0; i < 2; ++i) {
        play.Sees("Download Error");
        play.Tap("Retry");
        play.SeesNot("Download Error");
    }
    EXPECT_TRUE(play.Finishes());
}

// Each waits for the player, whose retry finds the trouble gone.
TEST(Download, TroubleOnTheWayIsSurvived) {
    Downloads play;
    const std::string table = FileUtility::assetSavePath() + "/" + BundleNames::ToKey("table.ab");
    {
        SCOPED_TRACE("the device cannot store it");
        std::filesystem::create_directories(table + "/in the way");
        play.Start(4);
        play.Sees("Storage");
        std::filesystem::remove_all(table);
        play.Tap("Retry");
        ASSERT_TRUE(play.Finishes());
    }
    auto load = [&](const char* trouble) {
        SCOPED_TRACE(trouble);
        bool isThere = false;
        Global::resourceSystem().RequestAsset(Owner::Nobody(), "Skill", [&](std::shared_ptr<Asset> asset, const std::string&) { isThere = asset != nullptr; });
        play.Sees("Download Error");
        play.Tap("Retry");
        EXPECT_TRUE(play.Until([&] { return isThere; }));
        play.SeesNot("Download Error");
    };
    WriteFile(table, "damaged");
    load("the stored bundle is damaged");
    DeleteFile(table);
    load("the list names a bundle that is gone");
}

TEST(Download, AServerThatStopsInTheMiddleIsGivenUp) {
    for (bool hangsUp : {true, false}) {
        SCOPED_TRACE(hangsUp);
        Downloads play;
        ASSERT_TRUE(play.StartResources());
        WebNetwork::Utility::AssetTimeoutLimit().seconds = {5};
        BadServer bad;
        AssetBundleManager::Instance().SetSourceAssetBundleURL(bad.Address(), "1");
        ResourceSystem& resources = Global::resourceSystem();
        resources.DownloadOnlyRequest("message.ab");
        for (int i = 0; i < 1000 && !bad.Accept(); ++i) Singleton<Http>::Instance().Update(10), play.Frame();
        bad.Say("HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\nthe first half");
        if (hangsUp) bad.Close();
        for (int i = 0; i < 1000 && !play.Shows("Download Error"); ++i) Singleton<Http>::Instance().Update(hangsUp ? 10 : 0), play.Frame(0.1f);
        ASSERT_TRUE(play.Shows("Download Error"));
        AssetBundleManager::Instance().SetSourceAssetBundleURL(GlobalData::Instance().res_url, "1");
        play.Tap("Retry");
        EXPECT_TRUE(play.Until([&] { return resources.IsDownloaded("message.ab"); }));
    }
}

TEST(Download, ANewVersionBringsOnlyWhatChanged) {
    Downloads play;
    auto fetch = [&](const char* changing) {
        Handout handout;
        handout.Add("stays", "as it is");
        handout.Add("changes", changing);
        play.server.bundles = handout.Finish();
        play.Restart();
        Global::downloadManager().InitializeResourceSystem([&] {
            for (const std::string& name : AssetBundleManager::Instance().GetDownloadAssetBundleNameArray(4)) Global::resourceSystem().DownloadOnlyRequest(name);
        });
        play.Until([] { return Global::resourceSystem().isReady && !AssetBundleManager::Instance().IsNeedDownloadAssetBundles(4); });
        auto requests = play.server.TakeRequests();
        return std::ranges::count(requests, play.Path("stays.ab")) * 10 + std::ranges::count(requests, play.Path("changes.ab"));
    };
    EXPECT_EQ(fetch("old"), 11);
    EXPECT_EQ(fetch("new"), 1);
    EXPECT_EQ(fetch("new"), 0);
}

// The same content as before, with something more in one of its bundles.
static std::string Publish(const std::string& before, const std::string& folder, const std::string& changed) {
    std::filesystem::copy(before, folder);
    const std::string key = BundleNames::ToKey(changed), list = folder + "/Android";
    const std::string bytes = AssetBundle::Pack({{"Skill.bytes", "another one"}});
    WriteFile(folder + "/" + key, bytes);
    auto manifest = *JsonMapper::ToObject<BundleManifest>(AssetBundle::Open(list)->Read(BundleManifest::AssetName));
    std::ranges::find(manifest.bundles, key, &BundleManifest::Bundle::name)->hash = MD5Creater::GetMd5(bytes);
    WriteFile(list, AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(manifest)}}));
    return folder;
}

TEST(Download, ANewVersionIsFetchedWhenThePlayerHasReturnedToTheTitle) {
    using Data::LocalSave, Data::LocalSaveKey;
    Play play;
    play.SignIn();
    LocalSave::SetString(LocalSaveKey::Uuid, GlobalData::Instance().uuid);
    LocalSave::SetString(LocalSaveKey::AuthentificationToken, GlobalData::Instance().token_key);
    LocalSave::SetInt(LocalSaveKey::TermsVersion, 1);
    LocalSave::Save();
    play.Restart();
    auto comeHome = [&] {
        play.Sees("TOUCH TO START");
        play.Wait(0.5f);
        play.Tap(UIElement::Title::Btn_TitlePage_GameStart);
        play.Sees("MB");
        play.Tap("OK");
        play.IsAt(SCENES::Home);
    };
    comeHome();

    play.server.bundles = Publish(play.server.bundles, play.folder / "new version", "story.ab");
    play.server.resourceVersion = "2";
    play.server.TakeRequests();
    Global::networkManager().Connect(ApiHomePolling(), Owner::Nobody(), [](ApiHomePolling&) {});
    play.Sees("New game data is available");
    play.Tap("Confirm");
    comeHome();
    auto requests = play.server.TakeRequests();
    std::erase_if(requests, [](const std::string& path) { return !path.starts_with("/resources/"); });
    EXPECT_EQ(requests, (std::vector<std::string>{"/resources/android/2/Android", "/resources/android/2/assetbundle.index",
                                                  "/resources/android/2/" + BundleNames::ToKey("story.ab")}));
}

TEST(Banners, AreFetchedOnceAndKeptWhenTheyArePictures) {
    Downloads play;
    const std::string picture = ReadFile(Resources::Root() + "/picture/character-Oswin.png").value();
    int requests = 0, failures = 3;
    std::string answer = "<html>Log in to this network</html>";
    play.server.interrupt = [&](const std::string&, const std::string&) { return std::optional(std::pair(++requests > failures ? 200 : 500, answer)); };
    auto fetch = [&] {
        std::optional<bool> hasPicture;
        Global::bannerResourceManager().Request(play.server.Address() + "/resources/android/1/banner.png", Owner::Nobody(),
                                                [&](std::shared_ptr<const Sprite> sprite) { hasPicture = sprite != nullptr; });
        play.Until([&] { return hasPicture.has_value(); });
        return hasPicture.value_or(false);
    };
    EXPECT_FALSE(fetch());
    answer = picture;
    EXPECT_TRUE(fetch());
    EXPECT_TRUE(fetch());
    EXPECT_EQ(requests, 3 + 2);
    Global::localFileManager().Write("damaged", "banner.png", Resource::LocalFileManager::FileType::Texture);
    EXPECT_TRUE(fetch());
    EXPECT_TRUE(fetch());
    EXPECT_EQ(requests, 3 + 3);
    Global::localFileManager().DeleteAll();
    failures = 100;
    EXPECT_FALSE(fetch());
    EXPECT_EQ(requests, 3 + 3 + 4);
}

TEST(Download, GoesOnWhereItWasCut) {
    Downloads play;
    std::atomic<bool> isCut = true;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        return isCut && path == play.Path("message.ab") ? std::optional(std::pair(503, "")) : std::nullopt;
    };
    play.Start(4);
    play.Sees("Download Error");
    isCut = false;
    play.Reopen();
    play.Start(4);
    EXPECT_TRUE(play.Finishes());
    EXPECT_EQ(play.server.TakeRequests(),
              (std::vector<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index", play.Path("message.ab")}));
}

// The last of three comes first, then each when the player has tried again.
TEST(Download, ProgressFollowsTheOrderOfTheRequests) {
    Downloads play;
    ASSERT_TRUE(play.StartResources());
    const auto names = AssetBundleManager::Instance().GetDownloadAssetBundleNameArray(6);
    ASSERT_EQ(names.size(), 3);
    std::atomic<size_t> let = 0;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        const bool isHeld = (path == play.Path(names[0]) && let < 1) || (path == play.Path(names[1]) && let < 2);
        return isHeld ? std::optional(std::pair(503, "")) : std::nullopt;
    };
    Global::sceneController().LoadSceneAdditive(SCENES::Loading);
    play.Start(6);
    const DownloadManager& downloads = Global::downloadManager();
    for (float progress : {0.f, 33.33f}) {
        play.Sees("Download Error");
        EXPECT_TRUE(Global::resourceSystem().IsDownloaded(names[2]));
        EXPECT_NEAR(downloads.GetProgressByCountPercent(), progress, 0.01f);
        EXPECT_TRUE(GetScreen(play.client->world).neverSleeps);
        play.Wait(0.5f);
        play.Picture("download-" + std::to_string(let++));
        play.Tap("Retry");
        play.SeesNot("Download Error");
    }
    EXPECT_TRUE(play.Until([&] { return downloads.GetProgressByCountPercent() == 100; }));
    play.Wait(1);
    EXPECT_FALSE(GetScreen(play.client->world).neverSleeps);
    EXPECT_FALSE(play.isFinished) << "the loading screen still stands";
    Global::sceneController().UnloadScene(SCENES::Loading);
    EXPECT_TRUE(play.Finishes());
}

TEST(Download, WritesNoMoreThanAFrameBears) {
    Downloads play;
    Handout handout;
    for (const char* name : {"x", "y", "z"}) handout.AddFile(name, std::string(40 << 20, *name));
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    for (const char* name : {"x.ab", "y.ab", "z.ab"}) bundles.Download(name);
    bundles.Pause(true);
    play.Reply();
    bundles.Pause(false);
    play.Frame();
    EXPECT_TRUE(bundles.IsDownloaded("z.ab") && bundles.IsDownloaded("y.ab"));
    EXPECT_FALSE(bundles.IsDownloaded("x.ab"));
    play.Frame();
    EXPECT_TRUE(bundles.IsDownloaded("x.ab"));
}

TEST(Download, DeletedBundlesAreNeededAgain) {
    Downloads play;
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
    resources.DeleteListAsync(resources.PickupDeleteAssetBundleEntries({"folder/big", "unknown", "message.ab"}));
    while (Global::fileStreamQueueManager().ReamingQueueCount() > 0) std::this_thread::yield();
    play.Frame();
    EXPECT_EQ(ReadFile(list)->size(), before - 74);
    EXPECT_EQ(BundleIndex::LoadFromFile(FileUtility::assetSavePath()).GetEntryData(), bundles.index.GetEntryData());
    EXPECT_EQ(bundles.GetDownloadAssetBundleNameArray(0), std::vector<std::string>{"big.ab"});
}

TEST(Download, TablesThatDoNotComeLeadBackToTheTitle) {
    Downloads play;
    Handout handout;
    handout.Add("only", "this");
    play.server.bundles = handout.Finish();
    play.Start(4);
    play.Tap("Title");
    play.IsAt(SCENES::Title);
}

TEST(Download, ManyBundlesArriveWithoutHoldingAFrameUp) {
    constexpr int Count = 500;
    Downloads play;
    Handout handout;
    uint32_t noise = 1;  // cannot be packed smaller
    for (int i = 0; i < Count; ++i) {
        std::string data(100 << 10, '\0');
        for (char& c : data) c = char((noise = noise * 1664525 + 1013904223) >> 24);
        handout.Add("b" + std::to_string(i), data);
    }
    play.server.bundles = handout.Finish();

    play.Start(4);
    ASSERT_TRUE(play.Until([] { return Global::downloadManager().downloadMaxCount > 0; }));
    int frames = 0;
    for (; frames < 3000 && Global::downloadManager().downloadedNowCount < Count; ++frames) play.Reply(), play.Frame();
    EXPECT_LE(frames, 2 * Count / 8 + 5) << "eight get on in each frame";
}

TEST(Bundles, OfAFailedDependencyWaitForTheRetry) {
    Downloads play;
    Handout handout;
    handout.Add("D", "shared");
    handout.Add("P", "one", {"D.ab"});
    for (const char* name : {"Q", "R", "S", "T"}) handout.Add(name, "other");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    std::atomic<bool> fails = true;
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        return fails && path == play.Path("D.ab") ? std::optional(std::pair(404, "")) : std::nullopt;
    };
    std::vector<std::shared_ptr<Handle>> handles;
    for (const char* name : {"P.ab", "Q.ab", "R.ab", "S.ab", "T.ab"}) handles.push_back(Global::resourceSystem().Request(name));
    play.Sees("Download Error");
    fails = false;
    play.Tap("Retry");
    EXPECT_TRUE(play.Until([&] { return std::ranges::all_of(handles, &Handle::isSuccess); }));
    for (const auto& handle : handles) EXPECT_EQ(AssetBundleManager::Instance().GetReferences(handle->name), 1) << handle->name;
}

TEST(Bundles, StayOpenWhileTheirSceneIsThere) {
    Downloads play;
    Handout handout;
    handout.Add("P", "one");
    play.server.bundles = handout.Finish();
    std::vector<SCENES> rows(Accessor::Scenes.begin(), Accessor::Scenes.end());
    std::ranges::find(rows, uint32_t(SCENES::Blank), &SCENES::uid)->assetBundleName = TextOf("P.ab");
    SetRows(Accessor::Scenes, rows);
    SceneController& scenes = Global::sceneController();
    scenes.LoadSceneAdditive(SCENES::Blank);
    play.Wait(0.5f);
    EXPECT_FALSE(scenes.IsLoadComplete(SCENES::Blank, true));
    ASSERT_TRUE(play.StartResources());
    EXPECT_TRUE(play.Until([&] { return scenes.IsLoadComplete(SCENES::Blank, true); }));
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("P.ab"), 1);
    scenes.UnloadScene(SCENES::Blank);
    EXPECT_TRUE(play.Until([] { return AssetBundleManager::Instance().GetReferences("P.ab") == 0; }));
}

TEST(Bundles, DoNotLeaveTheirFolder) {
    Downloads play;
    Handout handout;
    handout.Add("P", "one");
    const std::string outside = "../../outside", hash = handout.manifest.bundles[0].hash;
    handout.manifest.bundles[0].dependencies = {outside};
    handout.manifest.bundles.push_back({outside, hash, {}, {}});
    handout.map.resources.push_back({"secret", "", 99, outside});
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    const auto bundle = Global::resourceSystem().Request("P.ab");
    EXPECT_TRUE(play.Until([&] { return bundle->isSuccess; }));
    EXPECT_FALSE(AssetMapManager::Instance().ExistsByAssetName("secret"));
    AssetBundleManager::Instance().Download(outside);
    EXPECT_NE(AssetBundleManager::Instance().GetError(outside), "");
}

// Whoever asked hears once, whatever becomes of the bundle.
TEST(Bundles, AnswerEachRequestOnce) {
    Downloads play;
    Handout handout;
    handout.Add("words", "Welcome");
    handout.map.resources.push_back({"ghost", "", 99, "words.ab"});  // which the bundle lacks
    handout.Add("ch_000123", "a unit");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    ResourceSystem& resources = Global::resourceSystem();
    const AssetBundleManager& bundles = AssetBundleManager::Instance();
    std::string heard;
    auto hear = [&](std::shared_ptr<Asset> asset, const std::string& error) { heard += asset ? "asset " : error.substr(0, error.find_first_of("!:")) + ". "; };

    resources.RequestAsset(Owner::Nobody(), "words", hear);
    Global::resourceCache().Load("words", Owner::Nobody(), [&](std::shared_ptr<Asset> asset) { heard += asset ? "cached " : "none "; });
    const auto held = resources.Request("words.ab");
    Global::downloadManager().StartDownloadCharacter(12300);
    resources.CancelDownloadRequestAll();
    EXPECT_EQ(heard, "The download was cancelled. none ");
    EXPECT_FALSE(Global::downloadManager().IsDownloadAsyncComplete());
    EXPECT_TRUE(play.Until([] { return Global::downloadManager().IsDownloadAsyncComplete(); })) << "it begins again";

    heard.clear();
    resources.RequestAsset(Owner::Nobody(), "ghost", hear);
    resources.RequestAsset(Owner::Nobody(), "words", [&](std::shared_ptr<Asset> asset, const std::string& error) {
        hear(asset, error);
        resources.RequestAsset(Owner::Nobody(), "words", hear);
    });
    Global::resourceCache().Load("words", Owner::Nobody(), [&](std::shared_ptr<Asset> asset) { heard += asset ? "cached " : "none "; });
    resources.RequestAsset(Owner::Nobody(), "nowhere", hear);
    resources.RequestAsset(Owner::Nobody(), "folder/", hear);
    EXPECT_TRUE(play.Until([&] { return heard.ends_with("cached "); }));
    EXPECT_EQ(heard, "RequestAsset resourceName. string is Null Or Empty Error. File Not Found. asset asset cached ");
    play.Frames(2);
    EXPECT_EQ(bundles.GetReferences("words.ab"), 0);

    // Who gives up, gives up alone; who joins a mere download holds what it brings.
    DeleteFile(FileUtility::assetSavePath() + "/" + BundleNames::ToKey("words.ab"));
    AssetBundleManager::Instance().Forget("words.ab");
    EXPECT_TRUE(resources.DownloadOnlyRequest("words.ab"));
    const auto first = resources.Request("words.ab"), second = resources.Request("words.ab");
    resources.CancelRequest(first);
    EXPECT_TRUE(play.Until([&] { return second->isSuccess; }));
    second->Release();
    play.Frames(2);
    EXPECT_EQ(bundles.GetReferences("words.ab"), 0);
}

TEST(Bundles, ComeFromTheirServerInTheFormThatSuits) {
    Downloads play;
    Handout handout;
    for (const char* form : {"sd", "hd"}) {
        handout.Write("icons." + std::string(form), AssetBundle::Pack({{"icons", form}}), {});
        handout.manifest.bundles.back().variant = form;
    }
    handout.Add("other", "old");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    EXPECT_EQ(bundles.RemapVariantName("icons.ab"), "icons.sd");
    bundles.ActiveVariants = {"xl", "hd"};
    EXPECT_EQ(bundles.RemapVariantName("icons.ab"), "icons.hd");
    EXPECT_EQ(bundles.RemapVariantName("other.ab"), "other.ab");
    const auto icons = Global::resourceSystem().Request("icons.ab"), other = Global::resourceSystem().Request("other.ab");
    ASSERT_TRUE(play.Until([&] { return icons->isSuccess && other->isSuccess; }));
    EXPECT_EQ(std::dynamic_pointer_cast<TextAsset>(icons->GetResource("icons"))->bytes, "hd");

    // A new manifest while the game runs fetches what is in use and has changed.
    play.server.TakeRequests();
    handout.manifest.bundles.clear();
    handout.Write("other.ab", AssetBundle::Pack({{"other", "new"}}), {});
    bundles.SetManifest(*AssetBundle::FromBytes(AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(handout.manifest)}})));
    EXPECT_TRUE(play.Until([&] { return bundles.IsDownloaded("other.ab"); }));
    EXPECT_EQ(play.server.TakeRequests(), std::vector{play.Path("other.ab")});

    bundles.SetSourceAssetBundleURL("https://c.example/r", "7");
    EXPECT_EQ(bundles.GetAssetBundleDownloadingURL(BundleNames::ToKey("assetmap.ab")), "https://c.example/r/android/7/38d6b4e67597117d28c386d704e06c23");
    bundles.OverrideBaseDownloadingURL = "http://here";
    EXPECT_EQ(bundles.GetAssetBundleDownloadingURL("Android"), "http://here/Android");
}

TEST(Bundles, StayOpenWhileSomebodyNeedsThem) {
    Downloads play;
    Handout handout;
    handout.Add("D", "shared");
    handout.Add("P", "one", {"D.ab"});
    handout.Add("Q", "other", {"D.ab"});
    handout.Add("film_usm", "pictures that move");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());

    ResourceSystem& resources = Global::resourceSystem();
    const auto p = resources.Request("P.ab"), q = resources.Request("Q.ab");
    ASSERT_TRUE(play.Until([&] { return p->isSuccess && q->isSuccess; }));
    const AssetBundleManager& bundles = AssetBundleManager::Instance();
    EXPECT_EQ(bundles.GetReferences("D.ab"), 2);
    p->Release();
    play.Frames(1);
    EXPECT_EQ(bundles.GetReferences("D.ab"), 1);
    EXPECT_TRUE(bundles.GetLoadedAssetBundle("D.ab"));
    EXPECT_FALSE(p->isSuccess);
    q->Release();
    play.Frames(1);
    EXPECT_FALSE(bundles.GetLoadedAssetBundle("D.ab"));

    // Films are played from files.
    Movie& movie = GetCanvases(play.client->world).front()->GetSceneObject()->AddChild("Film").Add<Movie>();
    ExternalMovie::ChangeMoviePath(&movie, "folder/film");
    EXPECT_TRUE(ExternalMovie::IsMovieResourceRequesting());
    EXPECT_TRUE(play.Until([] { return !ExternalMovie::IsMovieResourceRequesting(); }));
    EXPECT_EQ(ReadFile(movie.path), "pictures that move");
}

TEST(Bundles, BringScenes) {
    Downloads play;
    Handout handout;
    handout.Add("DebugLog", "scene 299 DebugLog\nPage  Canvas\n");
    play.server.bundles = handout.Finish();
    std::vector<SCENES> rows(Accessor::Scenes.begin(), Accessor::Scenes.end());
    std::ranges::find(rows, SCENES::DebugLog, &SCENES::uid)->assetBundleName = TextOf("DebugLog.ab");
    SetRows(Accessor::Scenes, rows);

    SceneController& scenes = Global::sceneController();
    auto isThere = [&] { return scenes.IsLoadComplete(SCENES::DebugLog, true); };
    scenes.LoadSceneAdditive(SCENES::DebugLog);
    play.Frames(5);
    EXPECT_FALSE(isThere()) << "nobody knows yet which bundles there are";
    Global::downloadManager().InitializeResourceSystem({});
    EXPECT_TRUE(play.Until(isThere));
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("DebugLog.ab"), 1);
    scenes.UnloadScene(SCENES::DebugLog);
    play.Frames(5);
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("DebugLog.ab"), 0);
}

namespace {

struct Sign : ObjectProxy {
    std::shared_ptr<Resource> words;
    std::string shown;
    void Initialize() override { words = CreateResource("words.ab", "words"); }
    void Show() override { shown = std::dynamic_pointer_cast<TextAsset>(words->GetResource())->bytes; }
};

}  // namespace

TEST(ObjectProxy, ShowsItselfOnceAllIsThere) {
    Downloads play;
    Handout handout;
    handout.Add("words", "Welcome");
    play.server.bundles = handout.Finish();
    SceneObject& place = *GetCanvases(play.client->world).front()->GetSceneObject();
    Sign& sign = place.Add<Sign>();
    play.Frames(5);
    EXPECT_FALSE(sign.words) << "nobody knows yet which bundles there are";
    Global::downloadManager().InitializeResourceSystem({});
    EXPECT_TRUE(play.Until([&] { return sign.shown == "Welcome"; }));
    play.Frames(2);
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("words.ab"), 0);

    Ref<Sign> early = &place.Add<Sign>();
    play.Frames(1);
    const auto handle = early->words->handle;
    early->Destroy();
    play.Frames(2);
    EXPECT_FALSE(handle->isSuccess);
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("words.ab"), 0);
}

TEST(SpriteAtlas, OnScreenGivesWayToTheDownloadedOne) {
    Downloads play;
    Handout handout;
    handout.map.resources.push_back({"icons", ".spriteatlas", 1, "icons.ab"});
    handout.Write("icons.ab", AssetBundle::Pack({{"icons.spriteatlas", AssetBundle::Pack({{"gem.png", ReadFile(Resources::Root() + "/picture/character-Oswin.png").value()}})}}), {});
    play.server.bundles = handout.Finish();
    std::shared_ptr<SpriteAtlas> shown;
    Global::spriteAtlasManager().RegisterAtlasRequested("icons", [&](std::shared_ptr<SpriteAtlas> atlas) { shown = atlas; });
    Global::downloadManager().InitializeResourceSystem([] { Global::resourceSystem().DownloadOnlyRequest("icons.ab"); });
    ASSERT_TRUE(play.Until([&] { return shown != nullptr; }));
    EXPECT_TRUE(shown->sprites.contains("gem"));
}
