#include "Play.h"
#include "assets/AssetBundleManager.h"
#include "assets/DownloadManager.h"
#include "assets/FileUtility.h"
#include "assets/ResourceSystem.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleNames.h"
#include "core/Global.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "net/GlobalData.h"

using namespace Orvane;

namespace {

// A client that knows its content server, as after the service's start.
struct Downloads : Play {
    Downloads() : Play({"Home"}) {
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
    std::string Path(const std::string& name) { return "/resources/android/1/" + BundleNames::ToKey(name); }
    bool isFinished = false;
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
    EXPECT_EQ(play.server.TakeRequests(), (std::vector<std::string>{"/resources/android/1/Android", "/resources/android/1/assetbundle.index",
                                                                    play.Path("assetmap.ab"), play.Path("table.ab"), play.Path("message.ab")}));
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

TEST(Download, ADamagedBundleIsFetchedAgain) {
    Downloads play;
    play.Start(4);
    ASSERT_TRUE(play.Finishes());
    WriteFile(FileUtility::assetSavePath() + "/" + BundleNames::ToKey("table.ab"), "damaged");
    bool isAnswered = false;
    Global::resourceSystem().RequestAsset(Owner::Nobody(), "Skill", [&](std::shared_ptr<Asset> asset, const std::string&) { isAnswered = asset != nullptr; });
    play.Sees("Download Error");
    play.Tap("Retry");
    EXPECT_TRUE(play.Until([&] { return isAnswered; }));
}
