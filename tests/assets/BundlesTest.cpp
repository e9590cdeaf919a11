/*
 * Checks how the client names, reads, downloads, shares and lets go of bundles. Most tests fill a
 * Handout with small bundles, give the result of Finish to the play's server, start the resources
 * and then run frames until the answers are there. Requests end in handles or callbacks, and the
 * reference counts of AssetBundleManager show who still holds what. That manager and the Global
 * objects are reached as shared instances, so a test asks them directly for what the play has
 * caused. A release is looked at only after a frame or two.
 */
#include "TableRows.h"
#include "assets/AssetBundleManager.h"
#include "assets/AssetMap.h"
#include "assets/Downloads.h"
#include "assets/FileUtility.h"
#include "assets/ObjectProxy.h"
#include "assets/ResourceCache.h"
#include "core/SceneController.h"
#include "engine/Resources.h"
#include "engine/ui/Graphics.h"
#include "tables/Scenes.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/widgets/ExternalMovie.h"
#include "ui/widgets/Movie.h"

using namespace Orvane;

// The names are compared with fixed values because client and server must agree on them to the
// letter. A name that is not an encrypted one, such as Android, comes back as it was.
TEST(BundleNames, AreThoseOfTheServer) {
    EXPECT_EQ(BundleNames::ToEncryptString("assetmap.ab"), "38d6b4e67597117d28c386d704e06c23");
    EXPECT_EQ(BundleNames::ToEncryptString("manifest"), "a7cc8235f90374624c05e5f450667940");
    EXPECT_EQ(BundleNames::ToDecryptString("38d6b4e67597117d28c386d704e06c23"), "assetmap.ab");
    EXPECT_EQ(BundleNames::ToDecryptString("Android"), "Android");
}

// Of five lines only the first stays. The others fail one by one: a hash of nothing but zeros, a
// fourth column, a name that leads upwards, a negative size. The good line also loses its carriage
// return.
TEST(BundleIndex, SkipsWhatItCannotUse) {
    const std::string hash(32, 'a');
    const BundleIndex index =
        BundleIndex::LoadFromMemory("good\t" + hash + "\t12\r\n" + "zero\t" + std::string(32, '0') + "\t1\n" + "four\t" + hash +
                                    "\t1\t2\n" + "../up\t" + hash + "\t1\n" + "size\t" + hash + "\t-1\n");
    EXPECT_EQ(index.GetEntryData(), "good\t" + hash + "\t12\n");
}

TEST(AssetBundle, FindsByFileNameAndNoticesDamage) {
    std::string bytes = AssetBundle::Pack({{"a/Skill.bytes", std::string(1000, 'x')}, {"b.png", "picture"}});
    // Equal contents must give equal bytes, or a hash over a bundle would change although nothing
    // in it has.
    EXPECT_EQ(bytes, AssetBundle::Pack({{"a/Skill.bytes", std::string(1000, 'x')}, {"b.png", "picture"}}));
    auto bundle = AssetBundle::FromBytes(bytes);
    // Case, folder and a missing extension do not matter to the search, but an extension that is
    // given must fit: skill.png finds nothing although Skill.bytes is there.
    for (const char* name : {"skill", "SKILL.BYTES", "x/y/skill.bytes"}) EXPECT_EQ(bundle->Find(name), "a/Skill.bytes") << name;
    EXPECT_EQ(bundle->Find("skill.png"), "");
    EXPECT_EQ(bundle->Read("b.png"), "picture");
    EXPECT_FALSE(AssetBundle::FromBytes("no bundle"));

    // Changes one letter inside the contents; the file is called b.png, so the search cannot hit
    // its name. The damage must show as an exception, not as a wrong picture.
    bytes[bytes.find("picture")] = 'P';
    EXPECT_THROW(AssetBundle::FromBytes(bytes)->Read("b.png"), std::runtime_error);

    TestFolder folder;
    WriteFile(folder / "open", AssetBundle::Pack({{"a", std::string(100000, 'o')}}));
    bundle = AssetBundle::Open(folder / "open");
    // Another bundle takes the same path while the first is open. The open one must still give its
    // 100000 letters, not the three of the new one.
    WriteFile(folder / "open", AssetBundle::Pack({{"a", "new"}}));
    EXPECT_EQ(bundle->Read("a"), std::string(100000, 'o')) << "it stays what it was";
}

// P needs D, whose download fails, while four bundles without dependencies are asked for
// alongside. After the retry all five must succeed, and with one reference each: the second
// attempt may not count anybody twice.
TEST(Bundles, OfAFailedDependencyWaitForTheRetry) {
    Downloads play;
    Handout handout;
    handout.Add("D", "shared");
    handout.Add("P", "one", {"D.ab"});
    for (const char* name : {"Q", "R", "S", "T"}) handout.Add(name, "other");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    std::atomic<bool> fails = true;
    // A pair is the answer in place of the server's own, nullopt lets the request pass. The flag
    // is read anew at each request, so clearing it before the tap on Retry is enough to let D.ab
    // through.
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

TEST(Bundles, BringScenes) {
    Downloads play;
    Handout handout;
    handout.Add("DebugZenbel", "scene 289 DebugZenbel\nPage  Canvas\n");
    play.server.bundles = handout.Finish();
    // The whole table is copied and handed back with one row changed, so the other scenes stay
    // known to the client.
    std::vector<SCENES> rows(Accessor::Scenes.begin(), Accessor::Scenes.end());
    std::ranges::find(rows, SCENES::DebugZenbel, &SCENES::uid)->assetBundleName = TextOf("DebugZenbel.ab");
    SetRows(Accessor::Scenes, rows);

    SceneController& scenes = Global::sceneController();
    auto isThere = [&] { return scenes.IsLoadComplete(SCENES::DebugZenbel, true); };
    // Asked for before the resource system has started, so the request has to wait and not fail.
    // It is not repeated below: the same call must bring the scene once the bundles are known.
    scenes.LoadSceneAdditive(SCENES::DebugZenbel);
    play.Frames(5);
    EXPECT_FALSE(isThere()) << "nobody knows yet which bundles there are";
    Global::downloadManager().InitializeResourceSystem({});
    EXPECT_TRUE(play.Until(isThere));
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("DebugZenbel.ab"), 1);
    // A loaded scene holds one reference to its bundle, and unloading must give it back.
    scenes.UnloadScene(SCENES::DebugZenbel);
    play.Frames(5);
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("DebugZenbel.ab"), 0);
}

TEST(Bundles, DoNotLeaveTheirFolder) {
    Downloads play;
    Handout handout;
    handout.Add("P", "one");
    // The stray entry borrows the valid hash of P, so it cannot be turned down for its hash, only
    // for its name.
    const std::string outside = "../../outside", hash = handout.manifest.bundles[0].hash;
    // The name that leads out of the folder stands in three places: as a dependency, as a bundle
    // and in the asset map. Each is checked below: P loads in spite of it, the asset stays
    // unknown, and a direct download ends in an error.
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
    // Writes down each answer in the order it comes. Errors are cut at the first ! or :, so that
    // the comparison below does not depend on the details behind it.
    auto hear = [&](std::shared_ptr<Asset> asset, const std::string& error) {
        heard += asset ? "asset " : error.substr(0, error.find_first_of("!:")) + ". ";
    };

    resources.RequestAsset(Owner::Nobody(), "words", hear);
    Global::resourceCache().Load("words", Owner::Nobody(), [&](std::shared_ptr<Asset> asset) { heard += asset ? "cached " : "none "; });
    const auto held = resources.Request("words.ab");
    Global::downloadManager().StartDownloadCharacter(12300);
    // Cancels while three kinds of request are under way. The character's mere download is not
    // given up for good but begins again; those who wait for an asset, directly or through the
    // cache, still get it.
    resources.CancelDownloadRequestAll();
    EXPECT_FALSE(Global::downloadManager().IsDownloadAsyncComplete());
    EXPECT_TRUE(play.Until([] { return Global::downloadManager().IsDownloadAsyncComplete(); })) << "it begins again";
    EXPECT_TRUE(play.Until([&] { return heard == "asset cached "; })) << "only mere downloads end";
    // Handle and cache let go, and two frames pass, so that the second half does not live on what
    // the first one held.
    held->Release();
    Global::resourceCache().UnloadAll();
    play.Frames(2);

    heard.clear();
    resources.RequestAsset(Owner::Nobody(), "ghost", hear);
    // Asks for the same asset again from within its own callback, while the answers are still
    // being given out. The new request must neither get lost nor disturb those that wait.
    resources.RequestAsset(Owner::Nobody(), "words", [&](std::shared_ptr<Asset> asset, const std::string& error) {
        hear(asset, error);
        resources.RequestAsset(Owner::Nobody(), "words", hear);
    });
    Global::resourceCache().Load("words", Owner::Nobody(), [&](std::shared_ptr<Asset> asset) { heard += asset ? "cached " : "none "; });
    resources.RequestAsset(Owner::Nobody(), "nowhere", hear);
    resources.RequestAsset(Owner::Nobody(), "folder/", hear);
    EXPECT_TRUE(play.Until([&] { return heard.ends_with("cached "); }));
    // Six requests, six answers: ghost, nowhere and folder/ fail, the two for words succeed, and
    // so does the cache's. The nested request is answered before the cache's, though it was made
    // later; so "cached" comes last and can end the wait above.
    EXPECT_EQ(heard, "RequestAsset resourceName. string is Null Or Empty Error. File Not Found. asset asset cached ");
    play.Frames(2);
    EXPECT_EQ(bundles.GetReferences("words.ab"), 0);

    // Who gives up, gives up alone; who joins a mere download holds what it brings.
    DeleteFile(FileUtility::assetSavePath() + "/" + BundleNames::ToKey("words.ab"));
    // With the file deleted and the bundle forgotten, words.ab must be downloaded afresh.
    // Otherwise the two requests below would find it there and join no download.
    AssetBundleManager::Instance().Forget("words.ab");
    EXPECT_TRUE(resources.DownloadOnlyRequest("words.ab"));
    const auto first = resources.Request("words.ab"), second = resources.Request("words.ab");
    resources.CancelRequest(first);
    EXPECT_TRUE(play.Until([&] { return second->isSuccess; }));
    second->Release();
    play.Frames(2);
    // Had the cancelled request kept its share, one reference would be left after the second's
    // release.
    EXPECT_EQ(bundles.GetReferences("words.ab"), 0);
}

TEST(Bundles, ComeFromTheirServerInTheFormThatSuits) {
    Downloads play;
    Handout handout;
    for (const char* form : {"sd", "hd"}) {
        handout.Write("icons." + std::string(form), AssetBundle::Pack({{"icons", form}}), {});
        // Both forms differ only in their ending, and none is called icons.ab: that name has to be
        // mapped to one of them.
        handout.manifest.bundles.back().variant = form;
    }
    handout.Add("other", "old");
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    // With no preference set, sd is chosen. With xl and hd wanted, hd is, since there is no xl. A
    // bundle without variants keeps its name.
    EXPECT_EQ(bundles.RemapVariantName("icons.ab"), "icons.sd");
    bundles.ActiveVariants = {"xl", "hd"};
    EXPECT_EQ(bundles.RemapVariantName("icons.ab"), "icons.hd");
    EXPECT_EQ(bundles.RemapVariantName("other.ab"), "other.ab");
    const auto icons = Global::resourceSystem().Request("icons.ab"), other = Global::resourceSystem().Request("other.ab");
    ASSERT_TRUE(play.Until([&] { return icons->isSuccess && other->isSuccess; }));
    EXPECT_EQ(std::dynamic_pointer_cast<TextAsset>(icons->GetResource("icons"))->bytes, "hd");

    // A new manifest while the game runs fetches what is in use and has changed.
    play.server.TakeRequests();
    // Only other.ab is left in the new manifest, with new contents. Both bundles are in use, but
    // just this one may be requested again, as the list of requests shows.
    handout.manifest.bundles.clear();
    handout.Write("other.ab", AssetBundle::Pack({{"other", "new"}}), {});
    // A manifest comes as a bundle too, with its JSON under a fixed asset name, so it is packed
    // and opened here in the same way.
    bundles.SetManifest(*AssetBundle::FromBytes(AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(handout.manifest)}})));
    EXPECT_TRUE(play.Until([&] { return bundles.IsDownloaded("other.ab"); }));
    EXPECT_EQ(play.server.TakeRequests(), std::vector{play.Path("other.ab")});

    // The address is made of the source, the platform, the version and the encrypted name. An
    // override takes the place of the first three: only the name follows it.
    bundles.SetSourceAssetBundleURL("https://c.example/r", "7");
    EXPECT_EQ(bundles.GetAssetBundleDownloadingURL(BundleNames::ToKey("assetmap.ab")),
              "https://c.example/r/android/7/38d6b4e67597117d28c386d704e06c23");
    bundles.OverrideBaseDownloadingURL = "http://here";
    EXPECT_EQ(bundles.GetAssetBundleDownloadingURL("Android"), "http://here/Android");
}

// Two bundles share D, which therefore counts 2, then 1 after P is released, and is closed at 0
// when Q goes too. A released handle also stops reporting success.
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
    // Only film_usm has been handed out, so the folder must be dropped and the ending added for
    // the film to be found. The path is read only after the request has ended, and must then lead
    // to a file with the bare contents.
    ExternalMovie::ChangeMoviePath(&movie, "folder/film");
    EXPECT_TRUE(ExternalMovie::IsMovieResourceRequesting());
    EXPECT_TRUE(play.Until([] { return !ExternalMovie::IsMovieResourceRequesting(); }));
    EXPECT_EQ(ReadFile(movie.path), "pictures that move");
}

namespace {

// Asks for its text in Initialize and reads it in Show. Show uses the resource without a check, so
// it relies on being called only when the text has arrived.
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
    // Even Initialize has to wait: without a list of bundles, words is still null after five
    // frames.
    play.Frames(5);
    EXPECT_FALSE(sign.words) << "nobody knows yet which bundles there are";
    Global::downloadManager().InitializeResourceSystem({});
    EXPECT_TRUE(play.Until([&] { return sign.shown == "Welcome"; }));
    play.Frames(2);
    // The sign has copied its text, and its bundle is let go without anybody destroying the sign.
    EXPECT_EQ(AssetBundleManager::Instance().GetReferences("words.ab"), 0);

    Ref<Sign> early = &place.Add<Sign>();
    // One frame is enough now for Initialize to run, and words must exist before the next line
    // reads it. The handle is kept apart because the sign is about to go; it must not succeed
    // afterwards, nor leave a reference behind.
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
    // An atlas is itself a pack within the bundle: its gem.png becomes the sprite gem.
    handout.Write(
        "icons.ab",
        AssetBundle::Pack({{"icons.spriteatlas",
                            AssetBundle::Pack({{"gem.png", ReadFile(Resources::Root() + "/picture/character-Oswin.png").value()}})}}),
        {});
    play.server.bundles = handout.Finish();
    std::shared_ptr<SpriteAtlas> shown;
    // Registered before any download, as for an atlas that is on screen already. The callback must
    // get the downloaded one when it comes.
    Global::spriteAtlasManager().RegisterAtlasRequested("icons", [&](std::shared_ptr<SpriteAtlas> atlas) { shown = atlas; });
    ASSERT_TRUE(play.StartResources());
    int bound = 0;
    Global::spriteAtlasManager().Load(SCENES::Home, "icons", [&](auto) { ++bound; });
    // Cancelled at once, the load may not call back yet, but it must not be forgotten either: the
    // callback comes with the later attempt.
    Global::resourceSystem().CancelDownloadRequestAll();
    EXPECT_EQ(bound, 0);
    EXPECT_TRUE(play.Until([&] { return bound == 1; })) << "it is asked for again";
    ASSERT_TRUE(shown);
    EXPECT_TRUE(shown->sprites.contains("gem"));
}

// Also when a new manifest names other dependencies meanwhile.
TEST(Bundles, LetGoOfWhatTheyTook) {
    Downloads play;
    Handout handout;
    for (const char* name : {"old", "new"}) handout.Add(name, "shared");
    handout.Add("page", "text", {"old.ab"});
    play.server.bundles = handout.Finish();
    ASSERT_TRUE(play.StartResources());
    const auto page = Global::resourceSystem().Request("page.ab"), other = Global::resourceSystem().Request("new.ab");
    ASSERT_TRUE(play.Until([&] { return page->isSuccess && other->isSuccess; }));
    // The page is the third bundle added, after old and new, hence index 2. It was loaded with
    // old.ab; only now does the manifest say new.ab.
    handout.manifest.bundles[2].dependencies = {BundleNames::ToKey("new.ab")};
    AssetBundleManager& bundles = AssetBundleManager::Instance();
    bundles.SetManifest(*AssetBundle::FromBytes(AssetBundle::Pack({{BundleManifest::AssetName, JsonMapper::ToJson(handout.manifest)}})));
    page->Release();
    play.Frames(2);
    // The page must give back what it took, not what the manifest names now. Going by the new one
    // would leave old.ab with a reference and take new.ab from the handle that still uses it.
    EXPECT_EQ(bundles.GetReferences("old.ab"), 0);
    EXPECT_TRUE(other->GetResource("new"));
}
