// The backgrounds under the screens, and the screens shown while something loads.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "engine/ui/Graphics.h"
#include "scenes/BackGroundCamp.h"
#include "scenes/Loading.h"
#include "scenes/LoadingTips.h"
#include "tables/Scenes.h"
#include "tables/Text.h"
#include "ui/animation/TeleType.h"
#include "ui/background/UIBackGroundManager.h"
#include "ui/background/UIBackGroundSceneScript.h"
#include "ui/element/UIElementManager.h"
#include "ui/loading/LoadingSceneScript.h"
#include "ui/loading/MorvaLoadingSceneScript.h"

using namespace Orvane;

// Screens One and Other share one background scene. Load gives effect to the wish of its caller at
// once, while SetupBackGround weighs the wishes of all who hold the scene.
TEST(BackGrounds, AreSharedAndSeenWhenAllWantThem) {
    Play play({"Blank"});
    UIBackGroundManager& grounds = UIBackGroundManager::Instance();
    constexpr uint32_t Camp = SCENES::BackGroundCamp, One = 9001, Other = 9002;
    auto isSeen = [&] {
        const auto* ground = grounds.GetBackGroundFromSceneId(Camp);
        return ground && ground->IsActive() && grounds.GetCurrentView() == ground;
    };
    // A scene that has no background leaves nothing to wait for.
    grounds.Load(One, SCENES::Home, true);  // no background
    EXPECT_TRUE(grounds.CheckLoaded());
    grounds.Load(One, Camp, true);
    EXPECT_FALSE(grounds.CheckLoaded());
    EXPECT_TRUE(play.Until([&] { return grounds.CheckLoaded(); }));
    EXPECT_TRUE(play.Until(isSeen)) << "it shows itself";

    grounds.Load(Other, Camp, false);
    EXPECT_FALSE(isSeen()) << "at once, as the newest screen wants it";
    // One asks again and is now the newest, so its wish wins although Other still does not want
    // the background.
    grounds.Load(One, Camp, true);
    EXPECT_TRUE(isSeen());
    grounds.SetupBackGround();
    EXPECT_FALSE(isSeen()) << "not all want it";
    grounds.Unload(Other, Camp);
    // Letting go twice must not take away the hold of One, which still keeps the scene.
    grounds.Unload(Other, Camp);
    grounds.SetupBackGround();
    EXPECT_TRUE(isSeen());

    // The next screen may want it while it is going.
    grounds.Unload(One, Camp);
    // One frame lets the unloading begin, so that the next Load meets a scene on its way out.
    play.Frame();
    grounds.Load(Other, Camp, true);
    EXPECT_TRUE(play.Until([&] { return grounds.CheckLoaded() && isSeen(); }));
    grounds.Unload(Other, Camp);
    EXPECT_TRUE(play.Until([] { return !Global::sceneController().IsLoadComplete(Camp, false); }));
}

TEST(Loading, ShowsTipsToLeafThrough) {
    using namespace UIElement::Loading;
    Play play({"Blank"});
    constexpr int titles[] = {121, 122, 123, 124, 125, 128, 129, 130, 131};
    std::vector<TIPSONLONGLOADING> rows;
    // Of nine rows, uid 1 is held back and seven of the other eight are shown: 0, 2, 3, 4, 5, 6
    // and 7. That is why the last title is number 7 and not 8.
    for (uint32_t uid = 0; uid < 9; ++uid) rows.push_back({uid, {}, titles[uid], 1, uid == 1});  // one is for a later chapter
    SetRows(Accessor::TipsOnLongLoading, rows);
    auto title = [&](int uid) { return MessageManager::GetMessage(titles[uid]); };
    Global::sceneController().LoadSceneAdditive(SCENES::Loading);
    LoadingSceneScript* screen = nullptr;
    ASSERT_TRUE(play.Until([&] {
        return (screen = Global::sceneController().FindSceneBase<LoadingSceneScript>(SCENES::Loading)) && screen->IsInitialized();
    }));
    EXPECT_EQ(play.Text(TxtLabel_BgTop_TextHeadline), title(0));
    play.Wait(1);
    // Going left from the first tip wraps round to the last.
    play.Tap(Btn_uiLoadinglong_IconArrowL);
    // The page is still turning, so this drag is dropped; had it counted, the title would not be
    // number 7 below.
    play.Drag(Sw_uiLoadinglong_panelswipe, {-200, 0});  // too early
    play.Wait(1);
    EXPECT_EQ(play.Text(TxtLabel_BgTop_TextHeadline), title(7)) << "the last of seven";
    // The turn has ended by now, so this drag counts and wraps from the last tip to the first.
    play.Drag(Sw_uiLoadinglong_panelswipe, {200, 0});
    play.Wait(1);
    EXPECT_EQ(play.Text(TxtLabel_BgTop_TextHeadline), title(0));

    float percentage = 12.4f;
    screen->SetProgressCalculation([&] { return percentage; });
    play.Sees("12%");
    // The text shows whole percents, but the gauge keeps the fraction: 12.4 gives 0.124.
    EXPECT_NEAR(screen->GetElement(Img_Gage03G1_Gagemask).GetComponent<Image>()->fillAmount, 0.124f, 0.0001f);

    const auto& typewriter = *screen->GetElement(TxtLabel_Loadingplumble_Loadingtext).GetComponent<TeleType>();
    // The typewriter starts at the dots that end the text, so the words before them stay visible.
    // "Deleting..." has eight letters, which gives 8, and a text of dots alone gives 0.
    EXPECT_EQ(typewriter.visibleStartCharacterIndex, 7);
    screen->SetProgressText("Deleting...");
    EXPECT_EQ(typewriter.visibleStartCharacterIndex, 8);
    screen->SetProgressText("..");
    EXPECT_EQ(typewriter.visibleStartCharacterIndex, 0);
}

TEST(Loading, IsThereWithoutTips) {
    Play play({"Blank"});
    SetRows(Accessor::TipsOnLongLoading, {});
    Global::sceneController().LoadSceneAdditive(SCENES::Loading);
    play.Sees("0%");
    play.Wait(1);
    // With no tips there is no page to turn to, and the arrow must leave the screen working.
    play.Tap(UIElement::Loading::Btn_uiLoadinglong_IconArrowR);
    play.Sees("0%");
}

TEST(MorvaLoading, LendsOneIconToEachPlace) {
    Play play({"MorvaLoading"});
    auto& screen = *play.client->world.FindComponent<MorvaLoadingSceneScript>();
    SceneObject& place = play.client->world.OpenScene("Model").AddRoot("Place");
    UIPartsBase& icon = screen.Duplicate(place, 120, 0);
    // The same place and the same two numbers give the icon made before; another last number gives
    // another icon.
    EXPECT_EQ(&screen.Duplicate(place, 120, 0), &icon);
    EXPECT_NE(&screen.Duplicate(place, 120, 1), &icon);
    EXPECT_EQ(icon.GetRoot().GetSceneObject()->GetParent(), &place);
    EXPECT_FALSE(icon.GetRoot().GetSceneObject()->IsActive());
    icon.Open();
    EXPECT_TRUE(icon.GetRoot().GetSceneObject()->IsActive());
    icon.Close();
    // Closing may take a while, so the icon is looked at after half a second.
    play.Wait(0.5f);
    EXPECT_FALSE(icon.GetRoot().GetSceneObject()->IsActive());

    place.Destroy();  // its screen goes, and comes again
    play.Frames(2);
    SceneObject& next = play.client->world.OpenScene("Model").AddRoot("Next");
    EXPECT_EQ(screen.Duplicate(next, 120, 0).GetRoot().GetSceneObject()->GetParent(), &next);
}

TEST(LoadingTips, ItsGaugeNeverGoesBack) {
    using namespace UIElement::LoadingTips;
    Play play({"Blank"});
    SceneController& scenes = Global::sceneController();
    scenes.LoadSceneAdditive(SCENES::LoadingTips);
    // The counters are overwritten by hand below, so real loading has to be over first.
    ASSERT_TRUE(play.Until([&] {
        return scenes.IsLoadSceneGroup(SCENEGROUP::COMMON) && scenes.IsLoadComplete(SCENES::LoadingTips, true) &&
               !scenes.IsLoading(SCENES::LoadingTips);
    }));
    auto gauge = [&] {
        play.Frame();
        return UIElementGlobalManager::Instance().GetElement(Img_Gage01G1_Gagemask).GetComponent<Image>()->fillAmount;
    };
    // With nothing to unload, the gauge depends on the load counters alone: 2 of 4 is 0.5.
    scenes.unLoadMaxCount = scenes.unLoadedNowCount = 0;
    scenes.loadMaxCount = 4;
    scenes.loadedNowCount = 2;
    scenes.isChangeSceneRunning = true;
    EXPECT_EQ(gauge(), 0.5f);
    // 2 of 8 would be 0.25, less than what is already shown, so the gauge stays at 0.5.
    scenes.loadMaxCount = 8;
    EXPECT_EQ(gauge(), 0.5f);
    // Once the change of scenes is over the gauge is full, whatever the counters say.
    scenes.isChangeSceneRunning = false;
    EXPECT_EQ(gauge(), 1);
}
