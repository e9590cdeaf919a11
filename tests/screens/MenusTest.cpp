// The menus that stand over every screen outside battles.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/PlayerStatus.h"
#include "data/SortTypes.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Figure.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Home.h"
#include "net/api/Raid.h"
#include "scenes/ActiveCharacter.h"
#include "scenes/AttentionDialog.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/ChargePanel.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/ItemShortageDialog.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/PlayerDetail.h"
#include "scenes/StaminaRecoveryDialog.h"
#include "scenes/WebViewDialog.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "screens/common/AttentionDialogSceneScript.h"
#include "screens/common/AutoSetDialogSceneScript.h"
#include "screens/common/ChargePanelSceneScript.h"
#include "screens/common/ItemShortageDialogSceneScript.h"
#include "screens/common/NoticeUtility.h"
#include "screens/common/RewardNoticeDialogData.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "screens/menus/CommonMenuMain.h"
#include "screens/menus/CommonTitleGuideSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
namespace Menu = UIElement::CommonGlobalMenu;
namespace Header = UIElement::CommonHeader;
namespace Bottom = UIElement::OutGameBottomMenu;

namespace {

// Stands on the home screen with the game running before each test. The order of the members
// matters: play is built first, so the controller is asked for when there is a game around it.
struct Menus : testing::Test {
    // Two bare scenes with nothing but a canvas are added. Their behaviour comes from the two
    // scripts below.
    Play play{{"Blank"},
              {{"DebugParameterChange", "scene 233 DebugParameterChange\nPage  Canvas\n"},
               {"DebugQuestMap", "scene 227 DebugQuestMap\nPage  Canvas\n"}}};
    UICommonController& common = UICommonController::Instance();

    void SetUp() override { play.ComeHome(); }
    // Taking the requests empties the record, so a second call counts what has come since the
    // first. Those for other paths are dropped with them: count one path at a time.
    int Count(std::string_view path) {
        play.Reply();
        return int(std::ranges::count(play.server.TakeRequests(), path));
    }
};

// It stands outside the screens because a screen's hook and a test's callback both write to it,
// which makes their order readable. Nothing resets it between tests, so a test clears it before
// use.
std::string heard;  // what happened on the way to another screen

// Two screens with a bottom menu: one with tabs, and one that covers it and only goes back.
class DebugParameterChangeSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab {
public:
    std::string said;
    // Counts how often the tabs were built, which tells a menu that was put back from one that was
    // made anew.
    int asked = 0;
    void OnBackEvent() override { said += "back "; }
    // The tab that it starts on is "Tides", the second one.
    int GetFirstActiveTabIndex() override { return 1; }
    // The callbacks hold this screen's pointer, so they may not be called once the screen is gone.
    BottomMenuTabs CreateBottomMenuTabSetting() override {
        ++asked;
        auto tabs = std::make_shared<std::vector<BottomMenuTabSetting>>();
        for (const char* name : {"Story", "Tides", "Events", "Towers"}) {
            tabs->push_back({.message = name,
                             .onClick = [this](int tab) { said += "tab" + std::to_string(tab) + " "; },
                             .onDisableClick = {},
                             .onInitialize = {}});
            tabs->back().onDisableClick = [this](int) { said += "closed "; };
        }
        // "Towers" can't be chosen: a tap on it runs onDisableClick and adds "closed ", not "tab3
        // ".
        tabs->back().isInteractable = false;
        return tabs;
    }
};
SCENE_SCRIPT(DebugParameterChangeSceneScript);
// Offers no tabs, so its bottom menu just goes back. It also hears of presses in the global menu
// and gets the answers of the attention dialog.
class DebugQuestMapSceneScript : public UISceneBase, public IBackButton, public ICommonGlobalMenu, public IDialogAttention {
public:
    std::string said;
    void OnPressTransition() override { heard += "transition "; }
    void OnPressDialogAttentionButtonPositive() override { said += "agreed "; }
    void OnPressDialogAttentionButtonNegative() override { said += "refused "; }
    void OnBackEvent() override { said += "back "; }
};
SCENE_SCRIPT(DebugQuestMapSceneScript);

}  // namespace

TEST_F(Menus, LeadFromTheHomeScreen) {
    EXPECT_EQ(play.Text(Header::Txt_Player01001_TextPlayerName), "Mia");
    play.Sees("QUEST");
    play.Picture("menu-home");
    // Without this release the room is locked, so the tap must bring up the reason and not the
    // room.
    std::erase(GlobalData::Instance().release_id_list, int32_t(SYSTEMRELEASEFLAG::ReleaseZenbel));
    play.Tap(Menu::Btn_Team_ZenbelRoom);  // while it is locked, it says why
    play.Sees("Reach player rank 8");
    play.Tap("Close");
    play.SeesNot("Reach player rank 8");

    // What a screen registers for a press serves one press.
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    std::string said;
    // The callback for all presses runs ahead of the one for the shop and is given the option,
    // 3000.
    menu.RegisterPressCallback(menu.All, [&](uint32_t option) { said += "all" + std::to_string(option) + " "; });
    menu.RegisterPressCallback(menu.ShopTop, [&](uint32_t) { said += "shop "; });
    menu.OnPressButton(menu.ShopTop, 3000);
    // This press would reach the first callback again if it had outlived the shop's, and "all"
    // would stand there twice.
    menu.OnPressButton(menu.HomeTop);
    EXPECT_EQ(said, "all3000 shop ");
}

TEST_F(Menus, OpenAndCloseAlsoWhileTheyMove) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    play.Until([&] { return menu.IsMenuOpened(); });
    play.Tap(Menu::Tog_uiMainmenu01_BtnMenu);
    play.SeesNot("QUEST");
    play.Wait(0.5f);
    play.Tap(Menu::Tog_uiMainmenu01_BtnMenu);
    play.Sees("QUEST");

    EXPECT_TRUE(play.Until([&] { return menu.IsMenuOpened(); }));
    int opened = 0;
    // The opening overtakes the closing after two frames. The menu must end open and still be so a
    // second later, when a leftover of the closing would have hidden it, and the callback must
    // have run once.
    menu.Close(SCENES::Home);
    play.Frames(2);
    menu.Open(SCENES::Home, [&] { ++opened; });
    EXPECT_TRUE(play.Until([&] { return menu.IsMenuOpened(); }));
    play.Wait(1);
    play.Sees("QUEST");
    EXPECT_EQ(opened, 1);
    // Leaving takes the header away along with the menu, so the player's name goes too.
    common.ProcessOutEvent(SCENES::Home);
    play.SeesNot("QUEST");
    play.SeesNot("Mia");
}

// The screen that the player is on already is loaded anew, by the blank one.
TEST_F(Menus, LeaveForTheSameScreen) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    play.Until([&] { return menu.IsMenuOpened(); });
    std::string said;
    play.GoTo(SCENES::DebugParameterChange);
    // The callback has to wait until another scene has taken the screen's place, so nothing is
    // said right after the call. It must then ask for the screen itself, or the game would stay
    // where it is.
    menu.TransitionScene(SCENES::DebugParameterChange, [&] {
        said += std::to_string(Global::sceneController().currentSceneId);
        Global::transitionController().ChangeScene(SCENES::DebugParameterChange);
    });
    EXPECT_EQ(said, "");
    EXPECT_TRUE(play.Until([&] { return !said.empty(); }));
    play.IsAt(SCENES::DebugParameterChange);
    play.Sees("Back");  // it has a bottom menu, and no global one
    EXPECT_FALSE(play.Shows("QUEST"));
}

TEST_F(Menus, TellTheScreenBeforeTheyLeaveIt) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    play.GoTo(SCENES::DebugQuestMap);
    // Opened under this screen's own id, so that its script is the one to be told.
    menu.Open(SCENES::DebugQuestMap);
    play.Until([&] { return menu.IsMenuOpened(); });
    menu.RegisterPressCallback(menu.All, [](uint32_t) { heard += "callback "; });
    // Earlier tests in the same process may have left words here.
    heard.clear();
    menu.OnPressButton(menu.HomeTop);
    // What was registered from outside runs before the screen's own hook.
    EXPECT_EQ(heard, "callback transition ");
}

// And when they are open already, loads them anew at their tab.
TEST(GlobalMenu, LeadsToTheQuests) {
    Play play{{"CommonDialog"}};  // no scene lies below that would keep the quests as they were left
    play.ComeHome();
    auto& menu = *UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>();
    play.Until([&] { return menu.IsMenuOpened(); });
    play.Tap(Menu::Btn_Quest_Button);
    play.IsAt(SCENES::Quest);
    // The press that leads to another screen also closes the menu.
    EXPECT_FALSE(menu.IsMenuOpened());
    play.Tap("Event");
    play.Sees("Daily Quests");
    menu.OnPressButton(menu.QuestTop);
    // This wait must come first. The quests are the current scene already, so asking for them at
    // once would pass before anything had moved.
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::Blank; }));
    play.IsAt(SCENES::Quest);
    // Seen again without another tap on "Event", so the tab was kept over the reload.
    play.Sees("Daily Quests");
}

// A newcomer needs more for it than for a guild.
TEST(GlobalMenu, TellsWhenTheLeagueOpens) {
    Play play{{"Blank"}};
    // Must be set before the player comes home, since it decides what kind of player the server
    // hands out.
    play.server.beginning = Sample::Server::Beginning::New;
    play.ComeHome();
    play.Tap(Menu::Btn_Guild_Rod);
    play.Sees("The League opens for you at rank 15.");
}

// On every screen but the home screen, which has its own.
TEST_F(Menus, ShowBannersThatLeadFurther) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    play.Until([&] { return menu.IsMenuOpened(); });
    common.ProcessOutEvent(SCENES::Home);
    play.GoTo(SCENES::DebugQuestMap);
    // It is opened under the home screen's id while another screen is shown, and the banners are
    // expected all the same.
    menu.Open(SCENES::Home);
    // A copy may not have been made yet, so a missing one counts as hidden.
    auto shown = [&](int copy) {
        const SceneObject* banner = menu.GetObject(Menu::Btn_BannerView_Banner, copy);
        return banner && banner->IsActive();
    };
    EXPECT_TRUE(play.Until([&] { return shown(Play::Original); }));
    play.Wait(0.5f);
    play.Picture("menu-elsewhere");
    EXPECT_TRUE(play.Until([&] { return shown(1); })) << "it moves on by itself";
    // The copies are numbered without gaps, so the search ends at the first index that has none.
    int last = 1;  // an event's, behind those whose screens have come
    while (menu.GetObject(Menu::Btn_BannerView_Banner, last + 1)) ++last;
    // The arrow goes from copy 1 back to the original, and the next press wraps round to the last
    // copy.
    play.Tap(Menu::Btn_BannerView_ArrowL);
    EXPECT_TRUE(play.Until([&] { return shown(Play::Original) && !shown(1); }));
    play.Tap(Menu::Btn_BannerView_ArrowL);
    EXPECT_TRUE(play.Until([&] { return shown(last) && !shown(Play::Original); }));
    play.Tap(Menu::Btn_BannerView_Banner, last);
    play.IsAt(SCENES::Quest);
}

TEST_F(Menus, ShowBannersThatArriveWhileTheyOpen) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    List<NwoBanner> banners;
    // The banners are taken from the server's own answer, so that they are ones the menu can
    // really show.
    menu.StartApiHomeNotice(Owner::Nobody(),
                            [&](const ApiHomeNotice& notice) { banners = notice.response->replace.global_menu_banner_list; });
    ASSERT_TRUE(play.Until([&] { return !banners.empty() && menu.IsMenuOpened(); }));
    common.ProcessOutEvent(SCENES::Home);
    play.GoTo(SCENES::DebugQuestMap);
    menu.Open(SCENES::Home);
    play.Frames(2);
    // They arrive two frames into the opening. The check after it makes sure that the menu is
    // indeed still on its way. It must then finish opening and show them.
    menu.UIGlobalMenu->SetGlobalMenuBanner(banners);
    EXPECT_FALSE(menu.IsMenuOpened());
    EXPECT_TRUE(play.Until([&] { return menu.IsMenuOpened(); }));
    play.Wait(1);
    EXPECT_TRUE(menu.GetObject(Menu::Btn_BannerView_Banner)->IsActive());
}

TEST_F(Menus, SellProductsOnCopiedPanels) {
    constexpr uint64_t Parent = UIElement::CommonGlobalMenu::Node_uiMainmenu01_BtnMenuMain;
    std::string pressed;
    // Filled by the callback once the scene has loaded; it is null until then.
    ChargePanelSceneScript* panels = nullptr;
    ChargePanelSceneScript::Load(Owner::Nobody(), [&](ChargePanelSceneScript* loaded) { panels = loaded; });
    ASSERT_TRUE(play.Until([&] { return panels != nullptr; }));
    // The panels are copied from this scene, which is switched on before anything is taken from
    // it.
    Global::sceneController().SwitchSceneActive(SCENES::ChargePanel, true);
    play.Frames(2);
    // Both copies hang below the same parent and are told apart by their index, which the event
    // hands back: a tap on copy 4 must say "4", not "34".
    for (int i : {3, 4})
        panels->DuplicatePanel(Parent, i, Owner::Nobody(), [&](UIEvent& event) { pressed += std::to_string(event.index); });
    play.Tap(UIElement::ChargePanel::Btn_uiChargesPanelSet01_ChargesPanelSet, 4);
    EXPECT_TRUE(play.Until([&] { return pressed == "4"; })) << pressed;
    // Clears all copies below the parent, so copy 3, which nobody has pressed, must be gone as
    // well.
    panels->DeletePanel(Parent);
    EXPECT_FALSE(panels->GetElement(UIElement::ChargePanel::Btn_uiChargesPanelSet01_ChargesPanelSet, 3));
}

// The server still lists it: one poll comes early, not one each second.
TEST_F(Menus, AskOnceAboutAnExpiredSummoning) {
    play.client->world.source.has = [](std::string_view) { return true; };  // also those that are still to come
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    NwoGachaParam over, open;
    over.gacha_id = 7;
    // This one ended 1000 seconds ago, while the other has three days left, which is the "3" on
    // the button.
    over.end_date = Clock::UnixSeconds() - 1000;
    open.gacha_id = 8;
    open.end_date = Clock::UnixSeconds() + 3 * 86400;
    // The call returns the id of the summoning that the button now stands for.
    EXPECT_EQ(menu.UIGlobalMenu->UpdateGachaButtonInfo(0, false, {open}), 8u);
    play.Sees("3");
    menu.UIGlobalMenu->UpdateGachaButtonInfo(0, false, {over});
    play.Wait(1.5f);
    EXPECT_EQ(Count("/api/home/polling"), 1);
    // The same expired entry comes again, as the server would still send it. It has had its poll,
    // so three more seconds must pass without one.
    menu.UIGlobalMenu->UpdateGachaButtonInfo(0, false, {over});
    play.Wait(3);
    EXPECT_EQ(Count("/api/home/polling"), 0);
}

TEST_F(Menus, MarkWhatTheGuildHasWritten) {
    play.client->world.source.has = [](std::string_view) { return true; };  // also those that are still to come
    CommonMenuMain& panel = *common.GetAs<CommonGlobalMenuSceneScript>()->UIGlobalMenu;
    auto isMarked = [&] { return panel.GetElement(Menu::AnimGrp_Guild_Notice).GetSceneObject()->IsActive(); };
    // Nothing has been written yet, so the button stays unmarked even after a second. This shows
    // that the mark below comes from the message.
    panel.UpdateGuildButton(true, false);
    play.Wait(1);
    EXPECT_FALSE(isMarked());
    play.server.chat.AddMessage("G1", R"({"message": "Hello!", "messageType": "1", "timestamp": "2030-01-01T00:00:00"})");
    // The button is updated again after the message, and the mark follows a little later, hence
    // the wait.
    panel.UpdateGuildButton(true, false);
    EXPECT_TRUE(play.Until(isMarked));
}

// Also when a fair decorates it.
TEST_F(Menus, MarkTheShopOnItsOwnButton) {
    constexpr uint32_t Fair = 4;
    CommonMenuMain& panel = *common.GetAs<CommonGlobalMenuSceneScript>()->UIGlobalMenu;
    panel.UpdateShopButton(true, Fair);
    const SceneObject& button = *panel.GetElement(Menu::Btn_Shop_Button).GetSceneObject();
    // The distance between the middles of mark and button. Less than half the button's width, to
    // either side, means that the mark lies on it.
    const float aside = panel.GetElement(Menu::AnimGrp_Shop_Notice).GetSceneObject()->GetPosition().x - button.GetPosition().x;
    EXPECT_LT(std::abs(aside), button.GetRect().width / 2);
}

TEST_F(Menus, TellTheLeaguesPhasesApart) {
    using Phase = CommonMenuMain::RodButtonState;
    CommonMenuMain& panel = *common.GetAs<CommonGlobalMenuSceneScript>()->UIGlobalMenu;
    // The pointers are compared by address. If two phases shared a picture, the set would hold two
    // entries instead of three.
    std::set<std::shared_ptr<const Sprite>> seen;
    for (Phase phase : {Phase::Preparation, Phase::Battle, Phase::Unopen}) {
        panel.SetRodButtonState(phase, false);
        // Gives the new picture a few frames to arrive before it is read.
        play.Frames(3);
        seen.insert(panel.GetElement(Menu::AnimGrp_Rod_Icon).GetSceneObject()->GetBelow<Image>()->sprite);
    }
    EXPECT_EQ(seen.size(), 3u);
}

TEST_F(Menus, PollWhileNobodyHoldsThemOff) {
    auto& menu = *common.GetAs<CommonGlobalMenuSceneScript>();
    play.server.pollingInterval = 40;
    int told = 0;
    // Both askers must be told, and at the same time: as soon as one has heard, the count has to
    // be 2.
    for (int i = 0; i < 2; ++i) menu.StartApiHomeNotice(Owner::Nobody(), [&](const ApiHomeNotice&) { ++told; });
    EXPECT_TRUE(play.Until([&] { return told > 0; }));
    EXPECT_EQ(told, 2);
    // At least one request, as the two may share it. Counting here also empties the record before
    // the polls are counted.
    EXPECT_GE(Count("/api/home/notice"), 1);

    // Plays the seconds in frames of 0.1, so 25 seconds make 250 frames. The condition that stays
    // false then lets some more time go by for a request to be answered before the count.
    auto pass = [&](int seconds) {
        for (seconds *= 10; seconds > 0; --seconds) play.Frame(0.1f);
        play.Until([] { return false; }, 3);
        return Count("/api/home/polling");
    };
    EXPECT_EQ(pass(25), 0);
    // Those who hold the polling off are known by name. "two" does it twice and yet gives it free
    // with a single call, so names are kept and not a count.
    menu.SetApiHomePollingActive(false, "one");
    menu.SetApiHomePollingActive(false, "two");
    menu.SetApiHomePollingActive(false, "two");
    EXPECT_EQ(pass(100), 0);
    menu.SetApiHomePollingActive(true, "one");
    // "one" has let go, but "two" still holds it off.
    EXPECT_EQ(pass(100), 0);
    menu.SetApiHomePollingActive(true, "two");
    // The time while it was held off doesn't count: 25 and 13 seconds make 38 of the 40. The 3
    // seconds after that bring it to 41, and the poll is sent.
    EXPECT_EQ(pass(13), 0);

    // One that fails is followed by the next in five minutes.
    play.server.interrupt = [](const std::string& path, const std::string&) {
        // The failure is in the body, since the status is 200, so it is the game's own result code
        // that has to be noticed.
        return path == "/api/home/polling" ? std::optional(std::pair(200, std::string(R"({"result_code":"5","control_code":3})")))
                                           : std::nullopt;
    };
    EXPECT_EQ(pass(3), 1);
    play.server.interrupt = nullptr;
    // After 295 seconds there is still nothing; 6 more make 301 and pass the five minutes.
    EXPECT_EQ(pass(295), 0);
    EXPECT_EQ(pass(6), 1);
}

TEST_F(Menus, ShowStaminaAsItComesBack) {
    auto& header = *common.GetAs<CommonHeaderSceneScript>()->commonHeader;
    NwoUser& user = GlobalData::Instance().user_data;
    auto shown = [&] { return play.Text(Header::TxtLabel_Player01001_NumNOW); };
    // The seconds in which one point of stamina comes back.
    const int span = int(Accessor::Constant[CONSTANT::UserStaminaHealTime].value),
              maximum = std::stoi(play.Text(Header::TxtLabel_Player01001_NumMAX));
    const int32_t now = int32_t(Clock::UnixSeconds());
    user.stamina = 2;
    // The last change lies two spans ahead of the clock. Counted plainly, that would be minus two
    // points and leave 0, but the 2 must stay.
    user.stamina_last_change_time = now + 2 * span;
    header.RefleshUserData();
    EXPECT_EQ(shown(), "2") << "a clock that is set back takes nothing";
    EXPECT_EQ(Global::localData().GetCurrentStamina(), 2);
    user.raid_stamina = 2;
    user.raid_stamina_last_change_time = now + 86400;
    EXPECT_EQ(RaidUtility::CalcRaidStamina(), 2);
    // One whole span and 10 seconds have passed: 2 and 1 make 3, and the next point is span - 10
    // seconds away. The check allows one second more.
    user.stamina_last_change_time = now - span - 10;
    header.RefleshUserData();
    EXPECT_EQ(shown(), "3");
    EXPECT_LE(header.GetTimeToHealStamina(), span - 9);
    user.stamina = 39;
    user.stamina_last_change_time = now;
    std::string numbers;
    // Nobody tells the header of the change here, it finds it by itself. From 3 to 39 are 36
    // points, run through in six steps of 6 after a first frame that still shows 3.
    for (int i = 0; i < 7; ++i) {
        play.Frame(0.1f);
        numbers += shown() + " ";
    }
    EXPECT_EQ(numbers, "3 9 15 21 27 33 39 ") << "it runs up to the new value";
    // Stamina above the maximum, as recoveries can give it, is shown and returned in full and not
    // cut down.
    user.stamina = maximum + 20;
    play.Wait(1.5f);
    EXPECT_NE(shown().find(std::to_string(maximum + 20)), std::string::npos);
    EXPECT_EQ(header.GetCurrentStamina(), maximum + 20);
}

TEST_F(Menus, BottomMenusLieOverEachOther) {
    constexpr uint32_t TabsId = SCENES::DebugParameterChange, CoverId = SCENES::DebugQuestMap;
    SceneController& scenes = Global::sceneController();
    for (uint32_t id : {TabsId, CoverId}) {
        // Both scenes are loaded on top of the home screen and stay loaded together, so each can
        // have its own bottom menu. Loading doesn't show them, the callback switches them on.
        scenes.LoadSceneAdditive(id, Owner::Nobody(), [&scenes, id] { scenes.SwitchSceneActive(id, true); });
        ASSERT_TRUE(play.Until([&] { return scenes.IsLoadComplete(id, true); }));
    }
    play.Wait(0.5f);
    auto& tabs = *scenes.FindSceneBase<DebugParameterChangeSceneScript>(TabsId);
    auto& cover = *scenes.FindSceneBase<DebugQuestMapSceneScript>(CoverId);
    auto& menu = *common.GetAs<OutGameBottomMenuSceneScript>();
    EXPECT_FALSE(menu.IsOpen(SCENES::Home));

    common.GetAs<CommonGlobalMenuSceneScript>()->Close(SCENES::Home);
    menu.Open(TabsId);
    // The mark on a tab has room for two digits: 120 is shown as 99.
    menu.SetTabNumberIcon(0, 120);
    play.Tap("Tides");
    play.Tap("Towers");
    play.Wait(0.5f);
    play.Picture("bottom-tabs");
    play.Back();
    // "Tides" is tab 1, "Towers" is closed and leaves the current tab as it was, and the way back
    // is the screen's own affair.
    EXPECT_EQ(tabs.said, "tab1 closed back ");
    EXPECT_EQ(play.Text(Bottom::TxtLabel_IconNum_TextNum), "99");
    EXPECT_EQ(menu.bottomMenu->currentTabIndex, 1);

    // The second menu covers the first, which is remembered below it. A press on back now goes to
    // the cover alone.
    menu.Open(CoverId);
    play.SeesNot("Tides");
    play.Back();
    EXPECT_EQ(cover.said, "back ");
    menu.RestoreBeforeScene(TabsId);  // not on top
    // Takes the cover's menu off and puts the tabs back as they were, without asking the screen
    // again: asked stays at 1.
    menu.RestoreBeforeScene(CoverId);
    play.Sees("Tides");
    EXPECT_EQ(tabs.asked, 1);
    // Unlike a restore this builds the tabs anew, so the screen is asked a second time.
    menu.Reopen(TabsId);
    play.Wait(1);
    play.Sees("Tides");
    EXPECT_EQ(tabs.asked, 2);

    menu.Reopen(TabsId);
    // The reopening is under way and must not bring the tabs back after the release.
    menu.Release();  // the screen leaves meanwhile
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Tides"));
}

// The screen that they belong to leaves, and may be gone before they are.
TEST_F(Menus, TabsThatCloseLeadNowhere) {
    constexpr uint32_t Id = SCENES::DebugParameterChange;
    play.GoTo(Id);
    play.Sees("Tides");
    play.Wait(1);
    // The script is looked up before the menus are released and read afterwards, to see whether
    // the tap got through.
    const Ref tabs = Global::sceneController().FindSceneBase<DebugParameterChangeSceneScript>(Id);
    // The tabs can still be seen and tapped while they close, but the tap may no longer reach the
    // screen.
    common.Release();
    play.Tap("Tides");
    EXPECT_EQ(tabs->said, "");
}

// The list of units above the profile has taken the menu away.
TEST_F(Menus, TabsKeepTheirMarksOverALookAtTheProfile) {
    for (const auto& [scene, mark] :
         {std::pair(SCENES::Quest, Bottom::Img_Btn_IconPossible), {SCENES::Shop, Bottom::Img_Btn_IconPossible_1}}) {
        // Gives the shop something to mark.
        Global::localData().temporary->shopNoticeDailyExchange = true;
        play.GoTo(scene);
        auto isMarked = [&, id = mark] { return common.GetAs<OutGameBottomMenuSceneScript>()->GetObject(id)->IsActive(); };
        EXPECT_TRUE(play.Until(isMarked)) << scene;
        play.Tap(Header::Btn_uiHeader01_Player01001);
        play.Tap(UIElement::PlayerDetail::Btn_MySet_chIconSet);
        play.Sees("Favourite Character");
        // The first step back leaves the list for the profile, the second leaves the profile for
        // the screen below. The mark has to be there again after both.
        play.Back();
        play.SeesNot("Favourite Character");
        play.Back();
        EXPECT_TRUE(play.Until(isMarked)) << scene;
    }
}

// On a slow phone the player has left before they are there.
TEST_F(Menus, LateDetailsLeaveNoWayBackToTheNextScreen) {
    play.GoTo(SCENES::EditParty);
    // Asked for and left without a frame in between, so the details are still loading when Home is
    // on its way. When they do come, they must not put their return button over it.
    CharacterDetailSceneScript::Open(Data::LocalData::Instance().characters.begin()->second, Owner::Nobody(), {});
    Global::transitionController().ChangeScene(SCENES::Home);
    play.IsAt(SCENES::Home);
    play.Wait(1);
    EXPECT_FALSE(play.Shows("[ReturnBtn]")) << play.Screen();
}

TEST_F(Menus, TitlesComeBack) {
    auto& screen = *common.GetAs<CommonHeaderSceneScript>();
    screen.OpenTitleMessage("Wares");
    // A close that overtakes the loading has to win: the title may not appear when the bar
    // arrives.
    screen.CloseTitleAndGuide();  // while the bar is still being loaded
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Wares"));
    screen.OpenTitleMessage("Quests");
    play.Sees("Quests");
    play.Wait(0.5f);
    play.Picture("title-bar");
    // This title is laid over the last one. Each restore takes one away, first "Chapter 1", which
    // uncovers "Quests", then that one too.
    screen.OpenTitleMessage("Chapter 1", true);
    play.Sees("Chapter 1");
    screen.RestoreTitleAndGuide();
    play.Sees("Quests");
    screen.RestoreTitleAndGuide();
    play.SeesNot("Quests");
}

TEST_F(Menus, GiveStaminaBackForItemsAndPoints) {
    namespace Recovery = UIElement::StaminaRecoveryDialog;
    auto& header = *common.GetAs<CommonHeaderSceneScript>()->commonHeader;
    const int before = header.GetCurrentStamina();
    play.Tap(Header::Btn_uiHeader01_BtnPlus);
    // The slots are copies of one element, and the item tested here is in the first, copy 0.
    const auto find = [](uint64_t button) { return UIElementGlobalManager::Instance().GetDuplicateElement(button, 0); };
    play.Sees("0/3");
    // With none chosen there is nothing to take back, so the button for less is hidden.
    EXPECT_FALSE(find(Recovery::Btn_Slots_Less).GetSceneObject()->IsActive());
    // Two taps make 2, one less makes 1, and another tap makes 2 again.
    play.Tap(Recovery::Btn_Slots_Slot, 0);
    play.Tap(Recovery::Btn_Slots_Slot, 0);
    play.Tap(Recovery::Btn_Slots_Less, 0);
    play.Tap(Recovery::Btn_Slots_Slot, 0);
    play.Sees("2/3");
    // A held button goes on counting and stops at the ends, 0 and the 3 that the player owns.
    play.Hold(Recovery::Btn_Slots_Less, 1.5f, 0);
    play.Sees("0/3");
    play.Hold(Recovery::Btn_Slots_Slot, 1.5f, 0);
    play.Sees("3/3");
    // With all three chosen the slot can't be pressed further.
    EXPECT_FALSE(find(Recovery::Btn_Slots_Slot).GetButton()->IsInteractable());
    play.Wait(0.5f);
    play.Picture("stamina-all");
    play.Tap(Recovery::Btn_Slots_Less, 0);
    play.Sees("2/3");
    play.Tap(Recovery::Btn_Dialog_BtnDECIDE_1);
    play.Sees("Your stamina has been recovered.");
    play.Wait(0.3f);
    play.Picture("stamina-recovered");
    play.Back();
    play.SeesNot("Your stamina has been recovered.");
    EXPECT_GT(header.GetCurrentStamina(), before);
    // Two of the three were used.
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMCONSUMABLE::StaminaHealHalf), 1);

    // Noted before, because this recovery is paid with points and not with items, and they must be
    // fewer afterwards.
    const int64_t points = ItemUtility::GetCashCurrency();
    std::string said;
    StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::AntStamina, SCENES::Home, Owner::Nobody(),
                                                 [&] { said += "recovered"; });
    play.Sees("Recoveries Left");
    play.Wait(0.3f);
    play.Picture("stamina-points");
    play.Tap(Recovery::Btn_Dialog_BtnDECIDE);
    play.Sees("Your course stamina has been recovered.");
    play.Tap(Recovery::Btn_Dialog_BtnCloses_1);
    EXPECT_TRUE(play.Until([&] { return said == "recovered"; }));
    EXPECT_LT(ItemUtility::GetCashCurrency(), points);
}

// Who goes for gems, and asks for another recovery before the list of gems has come.
TEST_F(Menus, TheGemShopEndsOnlyTheRecoveryThatItWasFor) {
    // Without free or paid gems the recovery can't be paid, so its button leads to the list of
    // gems.
    for (uint32_t gems : {ItemId::CashPointFree, ItemId::CashPointPaid})
        Global::localData().items[gems] = std::make_shared<Data::DataItem>(gems, 0);
    std::string said;
    // The function for a recovery is left empty, and end is said when the dialog ends without one.
    // It is copied into the callback, which runs long after this call has returned.
    auto recover = [&](const char* end) {
        StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::AntStamina, SCENES::Home, Owner::Nobody(), {},
                                                     [&said, end] { said += end; });
        play.Sees("Course Stamina");
        play.Wait(0.5f);
    };
    recover("first");
    {
        // The answer is held back until the end of this block. By then the second recovery has
        // been asked for, and the list of gems that belongs to the first comes over it.
        Sample::Hold late(play.server, "/api/shop/cashpurchaselist");
        play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnDECIDE);
        play.Until([&] { return late.HasCome(); });
        recover("second");
    }
    play.Sees("Handful");
    play.Wait(0.5f);
    EXPECT_EQ(said, "");
    // The words add up. The first step back closes the gem shop and ends the first recovery, the
    // second step ends the other.
    for (const char* ended : {"first", "firstsecond"}) {
        play.Back();
        play.Wait(0.5f);
        EXPECT_EQ(said, ended);
    }
}

// Whoever asks for another meanwhile takes nothing from it.
TEST_F(Menus, ARecoveryEndsForWhoeverAskedForIt) {
    std::string said;
    // Takes two words, one for a recovery that happened and one for a dialog that was left without
    // it, so the text tells which of the two was called.
    auto recover = [&](const char* recovered, const char* left = "") {
        StaminaRecoveryDialogSceneScript::ShowDialog(
            StaminaRecoveryDialogSceneScript::AntStamina, SCENES::Home, Owner::Nobody(), [&said, recovered] { said += recovered; },
            [&said, left] { said += left; });
    };
    recover("first");
    play.Wait(0.5f);
    {
        // The first recovery has been paid for, but its answer waits until the second dialog has
        // been asked for.
        Sample::Hold late(play.server, "/api/user/antstaminarecovery");
        play.Tap(UIElement::StaminaRecoveryDialog::Btn_Dialog_BtnDECIDE);
        play.Until([&] { return late.HasCome(); });
        recover("", "second ");
        play.Wait(0.5f);
    }
    play.Sees("Your course stamina has been recovered.");
    play.Wait(0.5f);
    play.Back();
    recover("", " third");  // while the notice goes
    play.Wait(0.5f);
    // The second was left without a recovery. The first is still told of its own, although another
    // had been asked for in the meantime.
    EXPECT_EQ(said, "second first");
    // The third dialog has outlasted the notice and is ended by its own step back.
    play.Back();
    play.Wait(0.5f);
    EXPECT_EQ(said, "second first third");
}

TEST_F(Menus, CharactersStandBesideThem) {
    SceneController& scenes = Global::sceneController();
    scenes.LoadSceneAdditive(SCENES::ActiveCharacter, Owner::Nobody(), [&] { scenes.SwitchSceneActive(SCENES::ActiveCharacter, true); });
    ASSERT_TRUE(play.Until([&] { return scenes.IsLoadComplete(SCENES::ActiveCharacter, true); }));
    play.Wait(0.2f);
    auto& characters = *scenes.FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
    const CHARACTER& first = *Accessor::Character.begin();
    int arrived = 0;
    // The callback comes when the character has arrived, not when the call returns.
    characters.OnCutInCharacter(CharacterSide::Right, first.uid, true, Owner::Nobody(), [&] { ++arrived; });
    EXPECT_TRUE(play.Until([&] { return arrived == 1; }));
    play.Picture("characters");
    characters.SetCharacterMask(CharacterSide::Right);
    play.Frames(2);
    play.Picture("characters-masked");
    // The figure is kept and read again after the next entrance, which must therefore use the same
    // one.
    const auto* figure = characters.GetObject(UIElement::ActiveCharacter::Node_characterRSet_PositioncharacterR)->GetBelow<FigureGraphic>();
    EXPECT_EQ(figure->look->name, "SoftMask");
    // Entering again takes the mask off the character that is already there and keeps it in sight.
    characters.OnCutInCharacter(CharacterSide::Right, first.uid, true);
    EXPECT_FALSE(figure->look);
    EXPECT_TRUE(characters.GetElement(UIElement::ActiveCharacter::Btn_uiComActiveCharacter01_characterRSet).GetSceneObject()->IsActive());
    // There is no morva with the id 0, so nothing plays and the call says so.
    EXPECT_FALSE(characters.PlayBattleMorvaCutIn(true, 0, Owner::Nobody(), {}));
    // The characters need time to leave, so the button goes out of sight later than this call.
    characters.OnClose();
    EXPECT_TRUE(play.Until([&] {
        return !characters.GetElement(UIElement::ActiveCharacter::Btn_uiComActiveCharacter01_characterRSet).GetSceneObject()->IsActive();
    }));
}

TEST_F(Menus, ReleasesAreToldOneAfterAnother) {
    play.client->world.source.has = [](std::string_view) { return true; };  // also those that are still to come
    std::string said;
    // Two of the three are told, raids and then guilds, each until the player closes it. The
    // unknown one is passed over without an empty notice, and "done" follows.
    Global::playerStatus()->ApplyInsertReleaseIdList({7, 10, 999});  // the last is unknown
    NoticeUtility::ShowSystemReleaseInfo(false, Owner::Nobody(), [&] { said += "done"; });
    play.Sees("Raids are open");
    play.Wait(0.5f);
    play.Picture("release-notice");
    play.Back();
    play.Sees("Guilds are open");
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return said == "done"; }));
    // What has been told is used up and won't be told again.
    EXPECT_FALSE(Global::playerStatus()->IsQuestNoticeExist());
}

// A pass that ends soon leads from there to the shop. The quest stays behind, and its rules with it.
TEST_F(Menus, LeadAwayFromAQuestThatIsPrepared) {
    // Two days are left, so the header offers the extension that is tapped below.
    GlobalData::Instance().vip_days = GlobalData::Instance().vip_type = 2;
    Data::Temporary& chosen = *Global::localData().temporary;
    chosen.SetCurrentSelectedQuestId(72000100);
    // Quest and character are chosen together, and both have to be cleared on the way to the shop.
    chosen.currentSelectedBiographyCharacterId = 100002;
    play.GoTo(SCENES::FriendSelect);
    play.Tap(Header::Btn_uiHeader01_BtnExtension);
    play.IsAt(SCENES::Shop);
    EXPECT_EQ(chosen.currentSelectedQuestId(), 0u);
    EXPECT_EQ(chosen.currentSelectedBiographyCharacterId, 0u) << "else the next quests are this character's";
}

TEST_F(Menus, AskWhatToSpend) {
    namespace Shortage = UIElement::ItemShortageDialog;
    using Answer = ItemShortageDialogSceneScript::FinishType;
    std::vector<Answer> answers;
    auto ask = [&](int32_t count) {
        ItemShortageDialogSceneScript::QuickOpenConfirmUseItemDialog(ITEMCONSUMABLE::StaminaHealHalf, count, 1, Owner::Nobody(),
                                                                     [&](Answer answer) { answers.push_back(answer); });
    };
    ask(3);
    EXPECT_TRUE(play.Until([&] { return play.Text(Shortage::TxtLabel_ActionSet_TextNumBefore) == "3"; }));
    play.Wait(0.5f);
    play.Picture("spend");
    // The first question is still open. It is answered with a cancel before the second takes its
    // place, so the answers are Cancel and then DecideUseItem.
    ask(1);  // one question at a time
    play.Tap(Shortage::Btn_Dialog_BtnDECIDE);
    EXPECT_EQ(answers, (std::vector{Answer::Cancel, Answer::DecideUseItem}));
    play.Wait(0.5f);
    ask(4);
    play.Wait(0.5f);
    // Four are asked for and the player has fewer, so this press gives no answer. The third one
    // comes from the step back.
    play.Tap(Shortage::Btn_Dialog_BtnDECIDE);  // there are too few
    play.Back();
    EXPECT_TRUE(play.Until([&] { return answers.size() == 3; }));
    EXPECT_EQ(answers.back(), Answer::Cancel);
}

TEST_F(Menus, AskHowToFillAParty) {
    namespace AutoSet = UIElement::AutoSetDialog;
    SceneController& scenes = Global::sceneController();
    scenes.LoadSceneAdditive(SCENES::AutoSetDialog, Owner::Nobody(), [&] { scenes.SwitchSceneActive(SCENES::AutoSetDialog, true); });
    ASSERT_TRUE(play.Until([&] { return scenes.IsLoadComplete(SCENES::AutoSetDialog, true); }));
    play.Wait(0.2f);
    std::string said;
    auto& dialog = *scenes.FindSceneBase<AutoSetDialogSceneScript>(SCENES::AutoSetDialog);
    // The choice is told first and the closing after it, as the order of the words below shows.
    dialog.Open(
        Owner::Nobody(),
        [&](const auto& elements, CharacterSortType sort, const auto& types) {
            // Writes down how many elements and types were chosen, and the number of the sorting
            // between them: "3 1004 6".
            said += std::to_string(elements.size()) + " " + std::to_string(int(sort)) + " " + std::to_string(types.size()) + " ";
        },
        [&] { said += "closed"; }, true);
    play.Tap(AutoSet::Tog_StatusSort_BtnSort04);
    play.Tap(AutoSet::Tog_AttributeSort_ElementW);
    play.Picture("auto-set");
    play.Tap(AutoSet::Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([&] { return said == "3 1004 6 closed"; })) << said;
}

TEST_F(Menus, AgreeToALongText) {
    SceneController& scenes = Global::sceneController();
    for (uint32_t id : {SCENES::DebugQuestMap, SCENES::AttentionDialog}) {
        scenes.LoadSceneAdditive(id, Owner::Nobody(), [&scenes, id] { scenes.SwitchSceneActive(id, true); });
        ASSERT_TRUE(play.Until([&] { return scenes.IsLoadComplete(id, true); }));
    }
    play.Wait(0.2f);
    auto& owner = *scenes.FindSceneBase<DebugQuestMapSceneScript>(SCENES::DebugQuestMap);
    auto& screen = *scenes.FindSceneBase<AttentionDialogSceneScript>(SCENES::AttentionDialog);
    // The dialog looks for the screen with this id to give it the answer, so it must be set before
    // the player can press anything.
    screen.ownerSceneId = SCENES::DebugQuestMap;
    auto ask = [&] {
        // The empty lines make the text longer than the view, so that there is something to
        // scroll.
        screen.dialog->OpenDialog(DialogAttention::ButtonType::ButtonYesNo, "Terms", "Play fair." + std::string(30, '\n') + "Have fun.");
    };
    const auto* view = screen.GetElement(UIElement::AttentionDialog::ScrRect_Dialog_ScrollView).GetComponent<ScrollRect>();
    ask();
    play.Sees("Play fair.");
    play.Wait(0.3f);
    play.Picture("attention");
    play.Drag(UIElement::AttentionDialog::ScrRect_Dialog_ScrollView, {0, 300});
    play.Wait(1);
    // The position is near 1 at the top and falls towards 0 at the end.
    EXPECT_LT(view->GetNormalizedPosition().y, 0.5f);
    play.Tap("Agree");
    EXPECT_TRUE(play.Until([&] { return owner.said == "agreed "; }));
    ask();
    play.Wait(0.5f);
    EXPECT_GT(view->GetNormalizedPosition().y, 0.9f) << "it is read from its beginning";
    // A step back counts as a refusal.
    play.Back();
    EXPECT_TRUE(play.Until([&] { return owner.said == "agreed refused "; }));
    play.SeesNot("Play fair.");
}

TEST_F(Menus, ShowPagesOneAfterAnother) {
    namespace Web = UIElement::WebViewDialog;
    // The empty address is skipped and the repeated one shown once, so four entries make two
    // pages, in the order of their first places.
    WebViewDialogSceneScript::Show({"http://127.0.0.1:9/1", "", "http://127.0.0.1:9/2", "http://127.0.0.1:9/1"});
    // Looked up anew at each use, as the scene may not have been loaded yet.
    auto find = [] { return Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SCENES::WebViewDialog); };
    ASSERT_TRUE(play.Until([&] { return find() && !find()->IsClosed(); }));
    for (int page = 0; page < 2; ++page) {
        EXPECT_FALSE(find()->IsClosed());
        play.Wait(0.5f);
        play.Picture("web-view");
        play.Tap(Web::Btn_Dialog_BtnCloses);
        play.Wait(0.1f);
    }
    // The player must be able to press things again after the last page has closed.
    EXPECT_TRUE(play.Until([&] { return find()->IsClosed() && EventSystemController::Instance().Enabled(); }));
    EXPECT_EQ(Singleton<Device>::Instance().shownPages, (std::vector<std::string>{"http://127.0.0.1:9/1", "http://127.0.0.1:9/2"}));
}

TEST_F(Menus, ReadTheAddressWhereNoBrowserOpens) {
    WebViewDialogSceneScript::Show({play.server.Address() + "/pages/handbook"});
    play.Sees("Handbook");
    play.Wait(0.5f);
    // From here on an address can't be handed to the device, so the game has to show it for
    // reading.
    Singleton<Device>::Instance().hasBrowser = false;
    int led = 0;
    const std::string address = "https://example.org/a/very/long/way?to=" + std::string(200, 'x');
    // The address is shown without the session that is appended to it, which is the player's own.
    // The callback waits until the notice is closed.
    GeneralUtility::OpenBrowser(address, "&session=mine", [&] { ++led; });
    play.Sees(address);
    play.Wait(0.5f);
    play.Picture("no-browser");
    EXPECT_FALSE(play.Shows("mine"));
    EXPECT_EQ(led, 0);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return led == 1; }));
    // The page that was open before is still there below the notice.
    play.Sees("Handbook");
}

TEST_F(Menus, LeafThroughTheFirstNotices) {
    using Notices = WebViewDialogFirstNoticeSceneScript;
    SceneController& scenes = Global::sceneController();
    scenes.LoadSceneAdditive(SCENES::WebViewDialogFirstNotice);
    Notices* notices = nullptr;
    // The scene is null until it has loaded, and it has to be initialized before it can take
    // addresses.
    ASSERT_TRUE(play.Until(
        [&] { return (notices = scenes.FindSceneBase<Notices>(SCENES::WebViewDialogFirstNotice)) && notices->IsInitialized(); }));
    notices->OpenURLs({"http://127.0.0.1:9/1", "http://127.0.0.1:9/2"});
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    EXPECT_FALSE(notices->IsClosed());
    // The first press has moved on to the second page instead of closing the dialog.
    EXPECT_EQ(Singleton<Device>::Instance().shownPages.size(), 2u);
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return notices->IsClosed(); }));
}

TEST_F(Menus, ReadALongPageToItsEnd) {
    std::string page;
    // A hundred paragraphs are far more than fit on the screen at once.
    for (int i = 1; i <= 100; ++i) page += "<p>Paragraph " + std::to_string(i) + "</p>";
    const std::string file = JoinPath(Storage().persistent, "license.html");
    WriteFile(file, page);
    WebViewDialogSceneScript::Show({"file://" + file});
    play.Sees("Paragraph 100");
    play.Wait(1);
    const auto* dialog = Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SCENES::WebViewDialog);
    const auto* area = dialog->GetElement(UIElement::WebViewDialog::ScrRect_Page_ScrollView).GetComponent<ScrollRect>();
    // That is 24 for each paragraph at the least. A page that was cut off at the view's height
    // would stay far below 2400.
    EXPECT_GT(area->content->GetRect().height, 100 * 24);
}

TEST(RankingRewards, AreShownWithTheFirstNewOneMarked) {
    ManagerStore client;
    ApiRaidGeteventinfo api;
    ApiRaidGeteventinfo::Response response;
    api.response = &response;
    auto& reply = api.response->replace;
    // The parts of the answer count only when they are marked as present, so the flags are set
    // along the whole way to the notice.
    reply.present = reply.creator_ranking_reward_notice.present = api.response->insert.present = true;
    reply.creator_ranking_reward_notice.rank = 4;
    for (uint32_t id : {7u, 8u, 9u}) {
        NwoMorvaRankingRewardData entry;
        entry.reward.item_id = id;
        reply.creator_ranking_reward_notice.reward.push_back(entry);
    }
    // Both 8 and 9 are in this list, with 9 in front. The mark still goes to 8 alone, because the
    // rewards are searched in their own order and the search ends at the first match.
    api.response->insert.known_symbol_id_list = {9, 8};
    RewardNoticeDialogData data;
    data.SetupByRaidGeteventinfoResponse(api, true);
    EXPECT_EQ(data.rank, 4);
    ASSERT_EQ(data.rewardItemList.size(), 3u);
    EXPECT_TRUE(!data.rewardItemList[0].isNew && data.rewardItemList[1].isNew && !data.rewardItemList[2].isNew);
    // The creator's notice isn't asked for now. What the first call filled in has to be cleared,
    // not kept.
    data.SetupByRaidGeteventinfoResponse(api, false);
    EXPECT_TRUE(data.rewardItemList.empty());
}
