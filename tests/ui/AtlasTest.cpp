/*
 * Answers asset requests by hand, to check when atlases and single pictures are asked for, bound,
 * kept and dropped. Requests pile up in LateBundles until a test answers them with an asset, with
 * nothing, or not at all. The fixture puts that component into the lasting scene, where the code
 * under test finds it, and counts the atlases handed over in bound. Most steps therefore compare
 * two things: how many requests are waiting, and how far bound has risen.
 */
#include "assets/ResourceSystem.h"
#include "core/Singleton.h"
#include "engine/World.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Graphics.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/atlas/SpriteAtlasManager.h"
#include "ui/atlas/SpriteAtlasScript.h"

using namespace Orvane;

namespace {

// Bundles that deliver when the test says so.
class LateBundles : public ResourceSystem {
public:
    std::vector<std::pair<std::string, OnFinished>> asked;
    void RequestAsset(Owner, std::string_view name, OnFinished onFinished) override { asked.emplace_back(name, std::move(onFinished)); }
    void Deliver() {
        auto atlas = std::make_shared<SpriteAtlas>();
        atlas->sprites["gem"] = std::make_shared<Sprite>();
        // The list is emptied before the callbacks run, so a request made from inside one lands in
        // a fresh list and waits for the next Deliver.
        for (auto& [name, onFinished] : std::exchange(asked, {})) onFinished(std::make_shared<AtlasAsset>(atlas), "");
    }
};

struct Atlases : testing::Test {
    ManagerStore managers;
    World& world = managers.Get<World>();
    // Whoever asks for the resource system finds this one.
    LateBundles& bundles = world.GetLastingScene().AddRoot("ResourceSystem").Add<LateBundles>();
    SpriteAtlasManager& atlases = Singleton<SpriteAtlasManager>::Instance();
    int bound = 0;
    SpriteAtlasManager::Bind bind = [this](const std::shared_ptr<SpriteAtlas>& atlas) { bound += atlas != nullptr; };

    ~Atlases() override { world.Close(); }
};

}  // namespace

TEST_F(Atlases, AreLoadedOnceAndKeptWhileAScreenHasThem) {
    using enum SpriteAtlasManager::Source;
    EXPECT_EQ(atlases.Load(1, "late", bind), External);
    EXPECT_TRUE(bundles.asked.empty()) << "nobody knows yet what there is";
    bundles.isReady = true;
    atlases.Update();
    atlases.Update();
    // With or without its ending the name means the same atlas, so owner 2 joins the request that
    // is already out.
    atlases.Load(2, "late.spriteatlas", bind);
    ASSERT_EQ(bundles.asked.size(), 1u);
    EXPECT_EQ(bundles.asked[0].first, "late.spriteatlas");
    bundles.Deliver();
    EXPECT_EQ(bound, 2);
    atlases.Unload(1);
    // Owner 2 still holds the atlas, so this binds within Load, without a delivery.
    atlases.Load(1, "late", bind);
    EXPECT_EQ(bound, 3) << "it is still there";
    atlases.Unload(1);
    atlases.Unload(2);
    // Both owners had let go, so the atlas was dropped: nothing is bound here and a new request
    // goes out.
    atlases.Load(1, "late", bind);
    EXPECT_EQ(bound, 3);
    atlases.Release("late", true);
    bundles.Deliver();
    EXPECT_EQ(bound, 3) << "nobody needs it any more";

    atlases.Load(1, "late", bind);
    bundles.asked.clear();  // a reset of the client drops what is on its way
    // Reset forgets that a request was out but keeps whoever waits for it. The next Update asks
    // again, and that delivery raises bound to 4.
    atlases.Reset();
    atlases.Update();
    bundles.Deliver();
    EXPECT_EQ(bound, 4);
    atlases.Reset();
    atlases.Load(1, "late", bind);
    EXPECT_EQ(bundles.asked.size(), 1u) << "what was downloaded is gone";
}

TEST_F(Atlases, AreAskedForAgainWhenTheyDidNotCome) {
    bundles.isReady = true;
    atlases.Load(1, "late", bind);
    ASSERT_EQ(bundles.asked.size(), 1u);
    // The list is taken away before the failure is told, so whatever is asked for afterwards
    // stands alone in it.
    std::exchange(bundles.asked, {})[0].second(nullptr, "the bundle is damaged");
    for (int frame = 0; frame < 100; ++frame) atlases.Update();
    ASSERT_EQ(bundles.asked.size(), 1u);
    bundles.Deliver();
    EXPECT_EQ(bound, 1);
}

TEST_F(Atlases, APictureIsShownWhenItsAtlasComes) {
    bundles.isReady = true;
    world.Service<AtlasRequests>().requested.Add(Owner::Nobody(), [&](const std::string& name, const auto& bind) {
        atlases.Load(1, name, bind);
        atlases.RegisterAtlasRequested(name, bind);
    });
    SceneObject& icon = world.OpenScene("One").AddRoot("Icon");
    auto& image = icon.Add<Image>();
    auto& script = icon.Add<SpriteAtlasScript>();
    script.atlasNames = {"late"};
    auto& copy = *icon.Copy().Get<SpriteAtlasScript>();
    // Neither can show its sprite yet, and both need the same atlas, so one request serves the
    // two.
    EXPECT_FALSE(script.ChangeSprite("gem") || copy.ChangeSprite("coin"));
    EXPECT_EQ(bundles.asked.size(), 1u);
    bundles.Deliver();
    EXPECT_TRUE(image.sprite);
    // The atlas that came has a gem but no coin.
    EXPECT_FALSE(copy.GetSceneObject()->Get<Image>()->sprite);
    EXPECT_TRUE(copy.ChangeSprite("gem"));
    EXPECT_FALSE(copy.ChangeSprite("coin"));
    EXPECT_EQ(copy.GetSceneObject()->Get<Image>()->sprite, image.sprite) << "it stays as it was";

    auto newer = std::make_shared<SpriteAtlas>();
    newer->sprites["coin"] = std::make_shared<Sprite>();
    atlases.ReloadAtlasRequested("late", newer);
    // The copy still wants the coin it was refused, and gets it from the newer atlas without
    // another ChangeSprite.
    EXPECT_EQ(copy.GetSceneObject()->Get<Image>()->sprite, newer->sprites["coin"]);
}

TEST_F(Atlases, AScreenWaitsForThePicturesThatItsDataNames) {
    ResourceCacheSubdivisional pictures;
    EXPECT_TRUE(pictures.IsLoaded());
    // The empty name and the second Banner ask for nothing, which leaves two requests.
    for (const char* name : {"Banner", "", "Banner", "Missing"}) pictures.LoadRequest(name);
    ASSERT_EQ(bundles.asked.size(), 2u);
    EXPECT_FALSE(pictures.IsLoaded());
    bundles.asked[0].second(std::make_shared<TextureAsset>(std::make_shared<Texture>(4, 2, std::vector<uint8_t>(32))), "");
    EXPECT_FALSE(pictures.IsLoaded());
    // A failed picture counts as finished too; otherwise a screen would wait for it for ever.
    bundles.asked[1].second(nullptr, "there is none");
    EXPECT_TRUE(pictures.IsLoaded());
    const auto banner = pictures.GetResource("Banner");
    ASSERT_TRUE(banner);
    EXPECT_EQ(banner->area.width, 4);
    EXPECT_FALSE(pictures.GetResource("Missing") || pictures.GetResource("Other"));
}
