// The camp, and what it leads to.
#include "Play.h"
#include "StartDownloads.h"
#include "assets/bundles/BundleNames.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "scenes/ActiveCharacter.h"
#include "scenes/CacheReduction.h"
#include "scenes/CampOption.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/DialogOneTimePass.h"
#include "scenes/IconSet.h"
#include "scenes/OptionTolmekCollaboration.h"
#include "scenes/PlayerDetail.h"
#include "scenes/PlayerSetDialog.h"
#include "scenes/Recollection.h"
#include "scenes/Title.h"
#include "screens/camp/CampSceneScript.h"
#include "screens/camp/ReviewGuidanceDialogSceneScript.h"
#include "screens/camp/TargetList.h"
#include "screens/raid/RankingDialogSceneScript.h"
#include "story/ScenarioPlayer.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "ui/widgets/LivingFigure.h"

#include <gtest/gtest.h>

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;
namespace Common = UIElement::CommonDialog;
namespace Settings = UIElement::CampOption;
namespace Account = UIElement::OptionTolmekCollaboration;
namespace OneTime = UIElement::DialogOneTimePass;
namespace Memories = UIElement::Recollection;

namespace {

// Each test begins at home with the player signed in. What a test changes on the server afterwards
// reaches the client with a later request, while changes to GlobalData take effect in the client
// at once.
struct Camp : testing::Test {
    Play play{{"Blank"}};
    void SetUp() override { play.ComeHome(); }

    // Marks all quests of one type as cleared for the player who was added last. A quest that the
    // player has no entry for yet gets one first.
    void ClearAll(uint8_t questType) {
        play.server.Change([questType](Sample::Game& game) {
            List<NwoQuestInfo>& known = game.players.back().state.quest_list;
            for (const QUEST& quest : Accessor::Quest)
                if (quest.questType == questType) {
                    auto info = std::ranges::find(known, int32_t(quest.uid), &NwoQuestInfo::quest_id);
                    // The iterator is taken from insert, because adding to the list may move its
                    // entries and leave the old one dangling.
                    if (info == known.end()) info = known.insert(known.end(), NwoQuestInfo{.quest_id = int32_t(quest.uid)});
                    info->clear_count = 1;
                }
        });
    }
};

}  // namespace

TEST_F(Camp, LeadsToItsPagesAndBack) {
    play.GoTo(SCENES::Camp);
    play.Sees("Sit down for a while.");
    play.Wait(0.5f);
    play.Picture("top");
    play.Tap("Help");
    play.Sees("What do you want to know?");
    play.Wait(0.5f);
    play.Picture("help");
    play.Tap("Terms");
    play.Sees("Welcome to Orvane. Please read these terms");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap("Tutorials");
    play.Sees("Your party");
    play.Wait(0.5f);
    play.Picture("tutorials");
    play.Tap("Raising levels");
    play.Sees("Books raise a character's level.");
    play.Back();
    play.SeesNot("Books raise a character's level.");
    play.Back();
    play.Sees("Credits");
    play.Back();
    play.Sees("Favourite");
    play.Wait(0.5f);
    play.Tap("Favourite");
    play.Sees("they will talk");
    play.Wait(0.6f);
    play.Picture("avatar");
    play.Back();
    play.Tap("Options");
    play.Sees("Transfer Password");
    play.Wait(0.5f);
    play.Picture("options");
    play.Tap("To Title");
    play.Sees("Return to the title screen?");
    play.Back();
    play.Wait(0.5f);
    // Holds back the server's answer, so that the player can leave while the request is under way.
    // The order matters: the request must have arrived before Back, and the answer is let go when
    // the menu is there again. It must then not open its page over the menu.
    Sample::Hold late(play.server, "/api/takeoverpassword/get");
    play.Tap("Transfer Password");
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Back();
    play.Sees("Favourite");
    play.Wait(0.5f);
    late.End();
    play.Reply();
    play.Wait(1);
    EXPECT_FALSE(play.Shows("move your data")) << "the player has gone back";
    play.Back();
    play.IsAt(SCENES::Home);
}

// Follows the figure by the fire through three changes: another figure for the hero, another
// favourite, and another unit that stands for the player. The first and the last replace it, the
// second must not.
TEST_F(Camp, SeatsWhoeverStandsForThePlayer) {
    using namespace UIElement::PlayerDetail;
    play.GoTo(SCENES::Camp);
    play.Sees("Sit down for a while.");
    play.Wait(1);
    const auto* figures = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::ActiveCharacter);
    const auto* place = figures->GetObject(UIElement::ActiveCharacter::Node_characterLSet_PositioncharacterL);
    // This reference turns empty when its figure is destroyed, and the checks below use that to
    // tell a replaced figure from one that stayed.
    Ref<LivingFigure> avatar = place->GetBelow<LivingFigure>();
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(0.7f);
    play.Tap(Btn_Own_BtnPlayerSet);
    play.Wait(0.5f);
    play.Tap(UIElement::PlayerSetDialog::Tog_Figures_Figure2);
    play.Tap(UIElement::PlayerSetDialog::Btn_Dialogset_BtnDECIDE);
    play.Tap(Common::Btn_Dialog_BtnR02);
    EXPECT_TRUE(play.Until([&] { return !avatar; })) << "the hero has another figure";
    play.Wait(0.5f);
    // The old reference is empty by now, so the new figure is taken up before the next choices are
    // judged.
    avatar = place->GetBelow<LivingFigure>();
    // Opens the unit list from the given button and picks an icon. The icon's key is made from the
    // list scene and the unit's number, as several scenes may use the same icon set.
    auto choose = [&](uint64_t button, int unit) {
        play.Tap(button);
        play.Wait(1);
        play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::IconList, unit));
        play.Wait(1);
    };
    choose(Btn_FavoriteSet_chIconSet01, 3);
    EXPECT_TRUE(avatar) << "who greets at home stays there";
    choose(Btn_MySet_chIconSet, 4);
    EXPECT_FALSE(avatar);
    EXPECT_TRUE(place->GetBelow<LivingFigure>());
}

TEST_F(Camp, AsksForARatingOnce) {
    // Both callbacks write into one string, so a check covers which were called, how often and in
    // what order. std::exchange reads it and empties it for the next round.
    std::string answers;
    auto open = [&] {
        ReviewGuidanceDialogSceneScript::OpenDialog(
            Owner::Nobody(), [&](DialogButton button) { answers += button == DialogButton::Positive ? "yes " : "no "; },
            [&] { answers += "closed "; });
    };
    open();
    play.Sees("Do You Like It Here?");
    play.Wait(0.4f);
    play.Picture("review");
    // The second request is answered at once with no and closed, while the first dialog stays
    // open. Its own answer follows when Rate is tapped.
    open();  // is there already
    play.Frames(3);
    EXPECT_EQ(std::exchange(answers, ""), "no closed ");
    play.Tap("Rate");
    play.Wait(0.5f);
    EXPECT_EQ(std::exchange(answers, ""), "yes closed ");
    open();
    play.Sees("Do You Like It Here?");
    play.Wait(0.4f);
    // Going back counts as no, and the closing callback still comes after it.
    play.Back();
    play.Wait(0.5f);
    EXPECT_EQ(answers, "no closed ");
}

TEST_F(Camp, ShowsWhoWasBestInAPastSeason) {
    int opened = 0;
    RankingDialogSceneScript::Open(12, 2912, 1, [&] { ++opened; });
    play.Sees("Season 12 Top 50");
    play.Sees("Morva Score");
    play.Wait(0.4f);
    play.Picture("ranking");
    EXPECT_EQ(opened, 1);
    play.Tap("Close");
    play.SeesNot("Season 12 Top 50");

    // From here on the server refuses the list. The dialog has to show the refusal and still call
    // back, or the caller would wait without end.
    play.server.Change([](Sample::Game& game) {
        game.On<ApiRaidSeasonrankerlist>([](Sample::Player*, const ApiRaidSeasonrankerlist::Request&, ApiRaidSeasonrankerlist::Response&) {
            throw Sample::Refusal{1, Sample::ShowError, "That season is forgotten."};
        });
    });
    RankingDialogSceneScript::Open(12, 2912, 2, [&] { ++opened; });
    play.Sees("That season is forgotten.");
    play.Wait(0.4f);
    play.Back();
    // The result is not looked at here, since the comparison below reports the count if the time
    // runs out.
    play.Until([&] { return opened == 2; });
    EXPECT_EQ(opened, 2) << "whoever has switched input off waits for this";
}

// --- Settings

TEST_F(Camp, AppliesSettingsWhileTheyAreMoved) {
    // Starts from known settings: everything at its default but one flag, and marked as present,
    // so that the screen has something to compare its switches with.
    NwoPushNotice& known = GlobalData::Instance().push_notice;
    known = {};
    known.granwars_notice_flg = true;
    GlobalData::Instance().push_notice.present = true;
    std::mutex mutex;
    std::vector<std::string> sent;
    // Notes each body sent to the notice path, from the stamina flag on, so that whatever stands
    // before it does not matter to the comparison. The empty return value leaves the answer to the
    // sample server.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        const std::lock_guard lock(mutex);
        if (path == "/api/pushnotice/set") sent.push_back(body.substr(body.find("\"stamina_notice_flg")));
        return {};
    };
    play.GoTo(SCENES::Camp);
    play.Tap("Options");
    play.Wait(0.5f);
    play.Tap("Settings");
    play.IsAt(SCENES::CampOption);
    play.Wait(0.5f);
    play.Picture("settings");

    const UISceneBase& screen = *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::CampOption);
    // Two moves in a row: the label shows the last value with its fraction, while the stored
    // volume is cut to a whole number. 37.9 is kept as 37 and not rounded to 38.
    for (float value : {37.6f, 37.9f}) screen.GetElement(Settings::Sl_Music_Volume).SetSliderValue(value);
    EXPECT_EQ(play.Text(Settings::TxtLabel_Music_Value), "37.9");
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::VolumeBGM), 37);
    play.Tap(Settings::Sl_Effects_Volume);  // in its middle
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::VolumeSE), 50);

    // The clock is moved by hand to test the delay before switches are sent. The switch is moved
    // at 100, Back at 101 sends nothing and stays on the page, and at 102 the one request goes
    // out. The wait lets several quick changes travel together.
    Clock::StopAt(2'000'000'100);
    play.Tap(Settings::Tog_Switch_On);
    Clock::StopAt(2'000'000'101);
    play.Back();  // the server must hear of it first
    play.Frames(5);
    EXPECT_TRUE(sent.empty());
    play.IsAt(SCENES::CampOption);
    Clock::StopAt(2'000'000'102);
    play.Frames(2);
    play.Reply();
    ASSERT_EQ(sent.size(), 1u);
    // The flag stored as granwars_notice_flg is expected under the name ant_notice_flg. The other
    // true one, operation_notice_flg, is the switch that was just tapped.
    EXPECT_TRUE(sent[0].starts_with(
        R"("stamina_notice_flg":false,"raid_stamina_notice_flg":false,"raid_event_notice_flg":false,"ant_notice_flg":true,"operation_notice_flg":true,"zenbel_notice_flg":false,"rod_battlestart_notice_flg":false)"))
        << sent[0];
    // Off and on again ends where the server already is, so even long after the delay the count of
    // requests stays at one.
    play.Tap(Settings::Tog_Switch_Off);
    play.Tap(Settings::Tog_Switch_On);  // as the server knows it
    Clock::StopAt(2'000'000'200);
    play.Frames(2);
    EXPECT_EQ(sent.size(), 1u);

    play.Tap(Settings::Btn_Sound_Reset);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::VolumeBGM), 100);
    EXPECT_EQ(play.Text(Settings::TxtLabel_Music_Value), "100");
    Clock::StopAt(2'000'000'300);
    play.Frames(2);
    play.Reply();
    play.Back();
    play.Sees("Transfer Password");
}

// Covers a switch that is moved back while its first change is still on the way. Compared with the
// last known settings nothing would have changed, yet the server is about to store the opposite,
// so a second request is needed.
TEST_F(Camp, TellsASlowServerWhatWasSwitchedLast) {
    // No settings are known at all here, unlike in the test above.
    GlobalData::Instance().push_notice = Maybe<NwoPushNotice>();
    play.GoTo(SCENES::CampOption);
    Clock::StopAt(2'000'000'100);
    Sample::Hold late(play.server, "/api/pushnotice/set");
    play.Tap(Settings::Tog_Switch_On);
    Clock::StopAt(2'000'000'102);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Tap(Settings::Tog_Switch_Off);  // as it was before
    late.End();
    // A reference, so that the conditions below see the value change. It turns true with the first
    // answer, and false once the clock has passed the delay again and the second request is
    // answered.
    const bool& isOn = GlobalData::Instance().push_notice.operation_notice_flg;
    EXPECT_TRUE(play.Until([&] { return isOn; }));
    Clock::StopAt(2'000'000'104);
    EXPECT_TRUE(play.Until([&] { return !isOn; }));
}

// Runs through the life of the downloaded data: fetched in full, deleted from the settings, and
// then looked for again from the title, where nothing is left to delete.
TEST_F(Camp, FetchesEverythingAndMakesRoomAgain) {
    StartDownloads(play);
    play.GoTo(SCENES::CampOption);
    play.Wait(0.5f);
    // The storage rows lie further down the list and have to be scrolled into view before they can
    // be tapped.
    play.Drag(Settings::ScrRect_Settings_List, {0, 1500});
    play.Wait(1);
    play.Picture("settings-storage");
    // Compares cue ids before and after the download, to show that the music of the settings page
    // comes back once the loading screen has gone.
    auto music = [] { return SoundManager::Instance().GetCurrentBGM()->cueId; };
    const uint32_t before = music();
    play.Tap(Settings::Btn_Download_Start);
    play.Sees("Download All");
    play.Wait(0.5f);
    play.Picture("download");
    play.Tap(Common::Btn_Dialog_BtnR02);
    play.Sees("Download Complete");
    play.Wait(0.5f);
    play.Picture("downloaded");
    play.Tap("Close");
    play.SeesNot("Download Complete");
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("Download size"));
    EXPECT_EQ(music(), before) << "the loading screen has its own";

    // The first attempt is left with Back and must delete nothing. The second is confirmed, and
    // after its message the game starts again from the title.
    play.Tap(Settings::Btn_Others_Delete);
    play.Sees("Delete other data?");
    play.Wait(0.5f);
    play.Back();
    play.Wait(0.5f);
    play.Tap(Settings::Btn_Others_Delete);
    play.Sees("Delete other data?");
    play.Wait(0.5f);
    play.Tap(Common::Btn_Dialog_BtnR02);
    play.Sees("Deleted: other data");
    play.Wait(0.5f);
    play.Picture("deleted");
    play.Tap("OK");
    play.Sees("TOUCH TO START");

    // The title offers the same.
    play.Wait(1);
    play.Tap(UIElement::Title::Btn_TitlePage_Support);
    play.Wait(0.5f);
    play.Tap("Make Room");
    play.Sees("Make Room on This Device");
    play.Wait(0.5f);
    play.Picture("storage");
    play.Tap(UIElement::CacheReduction::Btn_Others_Delete);
    play.Sees("Nothing to Delete");
    play.Tap("Close");
    play.Wait(0.5f);
    {
        // The block limits the hold to the moment in which the player leaves. After it the late
        // answer may arrive, and the wait below gives it a second in which it must not open a
        // dialog.
        Sample::Hold late(play.server, "/api/user/unusedassetlist");
        play.Tap(UIElement::CacheReduction::Btn_Others_Delete);
        ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
        play.Back();
        play.SeesNot("Make Room on This Device");
    }
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Nothing to Delete")) << "the player has gone back";
    play.Sees("Make Room");
}

// --- Possessions

TEST_F(Camp, ShowsWhatThePlayerCarries) {
    play.GoTo(SCENES::CampPossessionItem);
    play.Sees("Things to keep.");
    play.Wait(0.5f);
    play.Picture("possessions");
    play.Tap("Materials");
    play.Sees("Things to raise your party with.");
    play.Wait(0.3f);
    play.Picture("possessions-materials");
    play.Tap("Limited");
    play.Sees("Use these in time.");
    // The page was opened directly and not through its menu, yet Back has to lead to that menu.
    play.Back();
    play.Sees("What is in the bags?");
    play.Wait(0.4f);
    play.Picture("reading");
}

// --- The account

TEST_F(Camp, SaysThatTheAccountServiceIsClosed) {
    play.GoTo(SCENES::Camp);
    // Changed after the camp has opened, so the options have to read the list when they are used
    // and cannot rely on what it held at the start. The button then brings a message, and the
    // scene stays the camp.
    GlobalData::Instance().maintenance_service_list = List<uint32_t>(std::vector<uint32_t>{5});  // since the player has come
    play.Tap("Options");
    play.Wait(0.5f);
    play.Picture("options-closed");
    play.Tap("Link Account");
    play.Sees("Account linking is under");
    play.Wait(0.5f);
    play.Picture("account-closed");
    play.Back();
    play.SeesNot("Account linking is under");
    play.IsAt(SCENES::Camp);
}

// Goes through linking from a refused password to the linked account. The first password contains
// the id and is refused for its format, the second is accepted, and a code entered in its own
// window completes it.
TEST_F(Camp, LinksAnAccount) {
    // A tap on the edit button gives the field the input, so the text that is typed afterwards
    // lands there.
    auto type = [&](uint64_t button, std::string_view text) {
        play.Tap(button);
        play.Type(text);
        play.Wait(0.1f);
    };
    play.GoTo(SCENES::OptionTolmekCollaboration);
    play.Sees("New to Tolmek?");
    play.Wait(0.4f);
    type(Account::Btn_Link_EditId, "safe2026");
    type(Account::Btn_Link_EditPassword, "safe2026-x");  // the id stands in it
    play.Picture("account");
    EXPECT_FALSE(play.Shows("safe2026-x")) << "nobody else may read it";
    play.Tap(Account::Btn_Link_BtnLink);
    play.Sees("check the format");
    play.Tap("Close");
    play.Wait(0.4f);
    const auto* field = Global::sceneController()
                            .FindSceneBase<UISceneBase>(SCENES::OptionTolmekCollaboration)
                            ->GetElement(Account::Img_Link_Password)
                            .GetComponent<InputField>();
    // The field still holds the refused password, and typing would add to it. The lookup hands out
    // a const pointer, hence the cast.
    const_cast<InputField*>(field)->SetText("");
    // The field drops the space and the exclamation mark as they are typed and keeps the hyphen,
    // so "sesame-1" is what remains to be sent.
    type(Account::Btn_Link_EditPassword, "sesame-1 !");
    EXPECT_EQ(field->GetText(), "sesame-1");
    play.Tap(Account::Btn_Link_BtnLink);
    play.Wait(0.5f);
    type(OneTime::Btn_Window_EditCode, "2468");
    play.Tap(OneTime::Btn_Window_Decide);
    play.Sees("now linked to safe2026");
    play.Tap("Close");
    play.Sees("Transfer Password");
    play.Wait(0.5f);
    // The same button now leads to the page of a linked account, with its points and id, and no
    // longer to the form.
    play.Tap("Link Account");
    play.Sees("Points Held");
    play.Sees("safe2026");
    play.Wait(0.5f);
    play.Picture("account-linked");
}

// --- Memories

TEST_F(Camp, TellsStoriesOnceMore) {
    StartDownloads(play);
    // What has ended and what has been read is set on the server before the page is opened, so
    // that the lists are built from it.
    play.server.endedEvents.insert(82401);
    play.server.Change([](Sample::Game& game) { game.players.back().readOpenings = {82101}; });
    ClearAll(QUESTENUMERATION::TypeBiography);
    play.GoTo(SCENES::Recollection);
    play.Sees("What would you like to see again?");
    play.Wait(0.5f);
    play.Picture("memories");
    for (const auto& [tab, guide] : {std::pair("Biography", "Choose a character."), {"Limited", "Choose an event."}}) {
        play.Tap(tab);
        play.Sees(guide);
        play.Wait(0.5f);
        play.Picture(std::string("memories-") + tab);
    }
    // An event can stand in the list and still not be playable. The tap then has to give a reason
    // and leave the list as it is.
    play.Tap(Memories::Btn_Content_Event, 1);
    play.Sees("cannot be watched at the moment");
    play.Tap("Close");
    play.Wait(0.5f);
    play.Tap("Biography");
    play.Wait(0.5f);
    play.Tap(Memories::Btn_Content_Character, 0);
    play.Sees("Choose a part.");
    play.Wait(0.6f);
    play.Picture("memories-character");
    play.Back();
    play.Sees("Choose a character.");
    play.Wait(0.5f);
    play.Tap("Story");
    play.Wait(0.5f);
    play.Tap("Episode 1");
    play.Wait(0.5f);
    play.Picture("memories-chapters");
    play.Tap(Memories::Btn_Content_Chapter, 0);
    play.Sees("Choose a part.");
    play.Wait(0.5f);
    play.Picture("memories-list");
    play.Tap(Memories::Btn_Content_Entry, 0);
    // The story starts some time after the tap, so the test waits for its script to exist before
    // it lets four seconds of it play.
    play.Until([] { return Global::scenarioPlayer().sceneScript() != nullptr; });
    play.Wait(4);
    play.Picture("memories-story");
    play.SkipStory();
    play.Sees("Choose a part.");
    play.Wait(0.5f);
    // Back climbs one level at a time: from the parts to the chapters, from there to the episodes,
    // and with the third step out to the menu of possessions. Skipping the story had returned to
    // the parts, where it was started.
    play.Back();
    play.Back();
    play.Sees("Episode 1");
    play.Wait(0.5f);
    play.Back();
    play.Sees("What is in the bags?");
}

TEST_F(Camp, RemembersWithoutALateBanner) {
    StartDownloads(play);
    ClearAll(QUESTENUMERATION::TypeStory);
    ClearAll(QUESTENUMERATION::TypePeriodLimit);
    // Keeps back the bundle with the banner of one event. The path is built as the client asks for
    // it, from the resource version and the bundle's key.
    Sample::Hold late(play.server, "/resources/android/" + play.server.resourceVersion + "/" + BundleNames::ToKey("eventharvestfair.ab"));
    play.GoTo(SCENES::Recollection);
    // The banner has already been asked for when the page stands, which shows that the page does
    // not wait for it.
    EXPECT_TRUE(late.HasCome());
    play.Sees("What would you like to see again?");
    play.Tap("Limited");
    constexpr int Walk = 0, Fair = 1;
    const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::Recollection);
    // The event whose banner has come shows it on its page. The other one hides the image
    // altogether, so no blank area stands in its place.
    for (const auto& [event, hasBanner] : {std::pair(Walk, true), {Fair, false}}) {
        play.Tap(Memories::Btn_Content_Event, event);
        play.Sees("Choose a part.");
        EXPECT_EQ(screen->GetObject(Memories::Img_About_Banner)->IsActiveSelf(), hasBanner) << event;
        play.Back();
        play.Sees("Choose an event.");
    }
    // Once the bundle is let through, the list must fill in the banner by itself, without being
    // opened again.
    late.End();
    const auto* banner = screen->GetElement(Memories::Img_Event_Banner, Fair).GetComponent<Image>();
    EXPECT_TRUE(play.Until([=] { return banner->sprite && banner->sprite->name == "EventHarvestFair"; }));
}

TEST_F(Camp, ShowsFilmsOnceMore) {
    StartDownloads(play);
    ClearAll(QUESTENUMERATION::TypeStory);
    // Goes straight into the client's own data, whereas ClearAll changes the quests on the server.
    GlobalData::Instance().clear_chapter_id_list.push_back(QUESTCHAPTER::Chapter15);
    play.GoTo(SCENES::Recollection);
    play.Tap("Films");
    play.Wait(0.5f);
    play.Picture("films");
    play.Tap(Memories::Btn_Kinds_Movies);
    play.Sees("Choose a film.");
    play.Wait(0.5f);
    play.Picture("films-list");
    play.Tap("Eight Suns");
    const auto isShown = [] { return Global::sceneController().IsLoadComplete(SCENES::PreviewMovie, false); };
    EXPECT_TRUE(play.Until(isShown));
    // The film has to end and close without a tap, and the list it was started from has to be
    // there again.
    EXPECT_TRUE(play.Until([&] { return !isShown(); }));
    play.Sees("Choose a film.");
    play.Back();
    play.Sees("Choose a collection.");
    play.Wait(0.5f);
    play.Tap(Memories::Btn_Kinds_Ending);
    play.Sees("Choose a film.");
    play.Wait(0.5f);
    play.Picture("ending-list");
    play.Tap("Episode 1 Ending");
    play.Sees("Thank you for walking with us.");
    // Back alone does not end the credits. It takes Skip and a confirmation, as the lines after
    // the picture show.
    play.Back();
    play.Sees("Thank you for walking with us.");
    play.Wait(4);
    play.Picture("ending");
    play.Tap("Skip");
    play.Tap("Confirm");
    play.SeesNot("Thank you for walking with us.");
    play.Sees("Choose a film.");
}

TEST_F(Camp, StopsADownloadInTheMiddle) {
    StartDownloads(play);
    play.GoTo(SCENES::CampOption);
    play.Wait(0.5f);
    play.Drag(Settings::ScrRect_Settings_List, {0, 1500});
    play.Wait(1);
    // The size that is left before anything is fetched, to compare with after the download was
    // stopped.
    const std::string size = play.Text(Settings::TxtLabel_Download_Size);
    auto start = [&] {
        play.Tap(Settings::Btn_Download_Start);
        play.Sees("Download All");
        play.Tap("Confirm");
    };
    // With the film bundle held back the download cannot finish, so there is time to stop it in
    // the middle.
    Sample::Hold late(play.server, "/resources/android/" + play.server.resourceVersion + "/" + BundleNames::ToKey("story_films.ab"));
    start();
    play.Until([&] { return late.HasCome(); });
    play.Picture("downloading");
    // Back and the stop button must ask the same question. Cancel lets the download go on, and
    // Confirm returns to the settings page.
    play.Back();
    play.Sees("Stop the download?");
    play.Tap("Cancel");
    play.SeesNot("Stop the download?");
    play.Tap(Settings::Btn_uiDownloading01_Stop);
    play.Sees("Stop the download?");
    play.Tap("Confirm");
    play.Sees("Make Room on This Device");
    late.End();
    play.Wait(1);
    EXPECT_NE(play.Text(Settings::TxtLabel_Download_Size), size) << "what has come is kept";
    // The second start has to get along with the files that the first one left behind, and it runs
    // to the end now that nothing is held back.
    start();
    play.Sees("Download Complete");
    play.Tap("Close");
    play.SeesNot("Download size");
    EXPECT_EQ(LocalFileUtility::PickupDeleteMovieFileEntries().size(), 1u) << "what has come can be deleted again";
    play.Tap(Settings::Btn_Sounds_Delete);
    play.Sees("Delete sound");
    play.Wait(0.5f);
    // The first Back closes only the question about deleting, and the next one leaves the
    // settings.
    play.Back();
    play.SeesNot("Delete sound");
    play.Back();
    play.Sees("Transfer Password");
}
