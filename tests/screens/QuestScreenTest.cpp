// From the home screen to a quest.
#include "LeaveResult.h"
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/api/Quest.h"
#include "sample/Player.h"
#include "scenes/BattleUI.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconSet.h"
#include "scenes/Quest.h"
#include "scenes/QuestBiography.h"
#include "scenes/Title.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/icons/IconBase.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestClearEvents.h"
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestSceneScript.h"
#include "screens/quest/RewardIcon.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::Quest;
using State = QuestSceneScript::State;
using Status = QUESTENUMERATION;

namespace {

// The ground for tests that walk through the quest screen. Unlike QuestDialogs it doesn't go home
// by itself, because some tests must first change what the server begins with. The usual order is
// ComeHome, then Clear if the progress matters, then Open, which fetches the list that Clear has
// prepared.
struct QuestScreen : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();

    // As if these had been cleared: the server lists them so, and what they open.
    void Clear(const std::vector<uint32_t>& quests, const std::vector<int32_t>& releases = {}) {
        // Releases go straight into the client's data and add to those it has; only quests and
        // events come with the reply.
        for (int32_t release : releases) GlobalData::Instance().release_id_list.push_back(release);
        std::string list;
        for (const QUEST& quest : Accessor::Quest) {
            const bool isCleared = std::ranges::count(quests, quest.uid) > 0;
            // A 0 in releaseFlg is an unused place and asks for nothing, so a quest without
            // entries is open from the start.
            const bool isOpen =
                std::ranges::all_of(quest.releaseFlg, [&](uint32_t id) { return id == 0 || std::ranges::count(quests, id) > 0; });
            // Being named as cleared comes first, even if the quests that lead there are not named
            // themselves.
            const uint32_t state = isCleared ? Status::StatusClear : isOpen ? Status::StatusNew : Status::StatusLock;
            list += (list.empty() ? "" : ",") + JsonMapper::ToJson(NwoQuestInfo{.quest_id = int32_t(quest.uid), .state = int32_t(state)});
        }
        std::string events;
        // All events are held, with ends between 80000 and 400000 seconds from now. Event 82101,
        // for example, leaves a remainder of 1 and so has 160000 seconds left.
        for (const SPECIALQUEST& event : Accessor::SpecialQuest)
            events +=
                (events.empty() ? "" : ",") +
                JsonMapper::ToJson(NwoSpecialQuestInfo{
                    .event_id = event.uid, .is_held_event = true, .end_date = Clock::UnixSeconds() + 80000 * int64_t(1 + event.uid % 5)});
        const std::string reply = R"({"result_code":"0","replace":{"quest_list":[)" + list + R"(],"special_quest_list":[)" + events + "]}}";
        // The reply is copied into the handler, which is called after Clear has returned. Setting
        // it replaces any handler from before.
        play.server.interrupt = [reply](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            if (path != "/api/quest/getlist") return std::nullopt;
            return std::pair(200, reply);
        };
    }
    // Looks the scene up anew at each call, as it may have been left and entered again. Use it
    // only while the quest scene is there.
    QuestSceneScript& Quest() { return *Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest); }
    void Open() {
        play.Tap("QUEST");
        play.IsAt(SCENES::Quest);
        // Gives the screen time to settle before something is tapped or its picture is taken.
        play.Wait(0.5f);
    }
};

}  // namespace

TEST_F(QuestScreen, LeadsOverAMapToABattle) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2, 11010200, 11010300}, {14, 15, 6, 5});
    Open();
    play.Picture("quest-main");
    play.Tap("The Wall at the Gap");
    play.Sees("The Highlands");
    play.Wait(1);
    play.Picture("quest-map");
    const int point = 2;  // the first two are done
    // A point whose quests are done can't be chosen any more, which is why the tap below goes to
    // the third one.
    EXPECT_FALSE(Quest().GetElement(Btn_uiQuestMapView_QuestMapSpaceSet, 0).GetButton()->IsInteractable());
    play.Tap(Btn_uiQuestMapView_QuestMapSpaceSet, point);
    play.Sees("The Dry Well");
    play.Wait(0.5f);
    play.Picture("quest-map-list");
    play.Tap(Tog_PanelT_Btnmission);
    play.Wait(0.5f);
    play.Picture("quest-map-missions");
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(1);
    // Going back takes one layer at a time: first what the header has opened, then the list of the
    // point, then the map.
    play.Back();
    play.Sees("The Highlands");
    play.Wait(0.5f);
    play.Back();
    // The state is checked and not a text, because the name of the area can be read both on the
    // map and beside the list.
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::AreaMapPointSelect; }));
    play.Wait(0.5f);
    play.Back();
    play.Sees("The Wall at the Gap");
}

TEST_F(QuestScreen, StartsAQuestAndComesBackToIt) {
    play.ComeHome();
    Open();
    play.Tap("The Night Traveller");
    play.Wait(1);
    play.Picture("quest-story");
    // Kept so that the way back can be checked: the same quest must be there to tap again after
    // the visit to the friends.
    const std::string title = play.Text(Txt_QuestText_TextTitle, 0);
    play.Tap(Btn_Content_uiQuestPanelset, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Back();
    play.IsAt(SCENES::Quest);
    play.Tap(title);
    play.IsAt(SCENES::FriendSelect);
    play.Tap("Post Rider");
    play.Sees("Stamina");
    play.Wait(0.5f);
    play.Picture("quest-start");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("An unexpected error has occurred.");  // this server has no stories; that doesn't bar the way
    play.Tap("Close");
    // The failed story is only reported. Closing the message still has to lead into the battle.
    play.IsAt(SCENES::Battle);
}

TEST_F(QuestScreen, ListsEachKind) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2, 12010300});
    Open();
    play.Tap("Event");
    play.Sees("Daily Quests");
    play.Wait(0.5f);
    play.Picture("quest-event");
    for (const char* kind : {"Daily Quests", "Material Quests", "Bond Quests"}) {
        if (std::string(kind) != "Daily Quests") {  // the first lies in sight
            // The other kinds lie further down the list and can't be tapped until it has been
            // moved.
            play.Drag(ScrRect_List_ScrollView, {0, 300});
            play.Wait(1);
        }
        play.Tap(kind);
        // All three kinds lead to the same state, so the checks below have to tell by the texts
        // which one is open.
        EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::MainQuestList; }));
        play.Wait(0.7f);
        EXPECT_FALSE(play.Text(Txt_QuestText_TextTitle, 0).empty()) << kind;
        EXPECT_EQ(play.Shows("Daily Quests"), std::string(kind) == "Daily Quests") << "what has led here stands beside it, alone";
        play.Picture(std::string("quest-") + kind);
        play.Back();
        // Each round has to begin at the list of kinds, so the way back is waited for before the
        // next tap.
        EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::TopEvent; }));
        play.Wait(0.7f);
    }
}

TEST_F(QuestScreen, BothMirelasTellTheSameStories) {
    // Has to be set before ComeHome, where the player is made ready.
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        // Characters are given as items, so the item row that stands for this character has to be
        // found first.
        mia.Give(std::ranges::find(Accessor::ItemCharacter, uint32_t(CHARACTER::EP2_Mirela), &ITEMCHARACTER::characterId)->uid, 1, gains);
    };
    play.ComeHome();
    Open();
    play.Tap("Biography");
    play.Wait(1);
    // Owning her adds no second set of stories: one quest can be played, not one for each of the
    // two.
    EXPECT_EQ(QuestUtility::GetPlayableBiographyQuestCount(Quest().biographyQuestCharacterBaseIdList), 1)
        << "one waits, the others are still closed";
    play.Tap("Far from the Spring");
    play.Sees("The Sister Spring");
}

// Also of whoever has fewer parts before them than others.
TEST_F(QuestScreen, SaysWhatTheRoadsNeed) {
    // This too must come before ComeHome, or the player would begin with the usual progress.
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.ComeHome();
    Open();
    play.Tap("Biography");
    play.Wait(1);
    play.Tap("See the Roads");
    play.Sees("Raise the bond of Warden of the Gap");
}

TEST_F(QuestScreen, ShowsATowersGoals) {
    play.ComeHome();
    // Choosing the event beforehand lets the scene open right at it, without the way over the tabs
    // and banners.
    player.temporary->selectedEventId = 82201;
    TransitionUtility::ChangeQuestScene();
    play.Sees("Reward List");
    play.Wait(1);
    play.Tap(Tog_PanelT_Btnmission);
    // The list of goals must say that it is empty and not just show nothing.
    play.Sees("No goals");
    play.Picture("quest-tower");
}

TEST_F(QuestScreen, TellsOnceThatAnEventIsOver) {
    play.ComeHome();
    // Set only after the client has come home, so the event ends while the player is in the game.
    play.server.endedEvents = {82101};
    player.temporary->SetCurrentSelectedQuestId(60000101);
    TransitionUtility::ChangeQuestScene();  // as from a battle
    play.Sees("This event has ended.");
    // Instead of the list of an event that is over, the player lands on the tab of all events.
    // That tab, 1, is also the one remembered.
    EXPECT_EQ(Quest().GetCurrentState(), State::TopEvent);
    EXPECT_EQ(Data::LocalSave::GetInt(Data::LocalSaveKey::QuestTopTabIndex), 1);
    play.Back();
    play.SeesNot("This event has ended.");
    play.Wait(0.5f);
    // Both tabs are opened again, because switching is where the message could come up a second
    // time.
    for (const char* tab : {"Main", "Event"}) {
        play.Tap(tab);
        play.Wait(1);
    }
    EXPECT_FALSE(play.Shows("This event has ended."));
}

TEST_F(QuestScreen, TellsAnEventsOpeningOnce) {
    constexpr uint32_t HarvestFair = 82101;
    play.ComeHome();
    Open();
    // The first visit plays the event's opening before the list appears.
    QuestUtility::MoveToSpecialQuestList(HarvestFair, Owner::Nobody(), {});
    play.Sees("An unexpected error has occurred.");  // in place of the story
    play.Tap("Close");
    // The opening counts as shown only some time after the message is closed, so this is waited
    // for.
    EXPECT_TRUE(play.Until([&] { return Global::questList()->IsSpecialQuestOpeningEventShown(HarvestFair); }));
    play.IsAt(SCENES::Quest);
    EXPECT_EQ(Quest().GetCurrentState(), State::SpecialQuestList);
    bool isTold = true;
    // The function passed in runs at once when there is nothing left to tell, hence the check
    // without any waiting.
    QuestUtility::MoveToSpecialQuestList(HarvestFair, Owner::Nobody(), [&] { isTold = false; });
    EXPECT_FALSE(isTold);
}

TEST_F(QuestScreen, AnEventLeadsToItsOwnShop) {
    play.ComeHome();
    for (const auto& [event, shop, thing] :
         {std::tuple(82101, "Event Exchange", "Harvest Moon"), {82301, "Advent Exchange", "Drake Treat"}}) {
        // The second round starts from the shop where the first one ended, so the change of scene
        // must work from there as well.
        player.temporary->selectedEventId = uint32_t(event);
        TransitionUtility::ChangeQuestScene();
        play.IsAt(SCENES::Quest);
        play.Wait(0.5f);
        play.Tap("Exchange");
        play.Sees(shop);
        play.Sees(thing);
    }
}

// A road and a point that open together with what follows them.
TEST_F(QuestScreen, ShowsWhatAQuestHasOpened) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2, 11010200}, {14});
    Open();
    // The first row only fills place 0. Quest 2 names row 1, which opens the road, and nextEvent
    // leads on to row 2, which opens the point at its end.
    SetRows(Accessor::QuestClearEvent,
            {{},
             {.nextEvent = 2, .mapPosition = 11010001, .mapPosition2 = 11010002, .actionType = Status::QuestMapEventOpenRoadAsync},
             {.mapPosition = 11010002, .actionType = Status::QuestMapEventOpenAsync}});
    // Set after Open, so the scene itself came up with the client's own tables. The map is then
    // built anew from these rows, and SetupViewStory must come after them.
    SetRows(Accessor::Quest, {{.uid = 1, .chapter = 1101, .questType = 1},
                              {.uid = 2, .chapter = 1101, .releaseFlg{1}, .clearEvent = 1, .questType = 1, .precondition = 1}});
    // The distance in positionX keeps the two points apart, so that there is a road to draw
    // between them.
    SetRows(Accessor::QuestMap, {{.uid = 11010001, .questIds{1}}, {.uid = 11010002, .positionX = 200, .questIds{2}}});
    QuestPartsAreaMap& map = *Quest().areaMap;
    map.SetupViewStory(1101, false);
    QuestClearEventManager events(2, map);
    auto isShown = [&] { return Quest().GetObject(Btn_uiQuestMapView_QuestMapSpaceSet, 1)->IsActiveSelf(); };
    // Each call takes the events one step further and returns true while there is more to do. The
    // road comes first, so the point appears only with the sixth call, and after the seventh
    // nothing is left. Another step in the chain would shift these numbers.
    for (int call = 1; call <= 7; ++call) {
        EXPECT_TRUE(events.Execute()) << call;
        EXPECT_EQ(isShown(), call >= 6) << call;
    }
    EXPECT_FALSE(events.Execute());
}

TEST_F(QuestScreen, OpensAtAKindOfQuests) {
    play.ComeHome();
    for (int type : {2, 3, 5, 11}) {
        player.temporary->selectedQuestType = type;
        TransitionUtility::ChangeQuestScene();
        play.IsAt(SCENES::Quest);
        play.Wait(0.5f);
        // The kinds lie at different depths, so the number of steps back varies. The loop stops as
        // soon as the quest scene has been left, so that home gets no further press.
        for (int i = 0; i < 4 && Global::sceneController().currentSceneId == SCENES::Quest; ++i) {
            play.Back();
            play.Wait(0.7f);
        }
        play.IsAt(SCENES::Home);
    }
}

TEST(QuestRewards, SayWhatTheyAre) {
    // Starts with another set than QuestScreen does, so this test has a Play of its own.
    Play play({"Agreement"});
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.ComeHome();
    play.GoTo(SCENES::Quest);
    play.Wait(1);
    play.Tap("Hear it out");
    play.Sees("One Stone Each");
    EXPECT_EQ(play.Text(UIElement::QuestBiography::Txt_QuestText_TextTitle, 0), "One Stone Each") << "the road divides later";
    play.Wait(1);
    // Several scenes use the same icon set. The key says whose icon is meant: the first one in the
    // biography scene.
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, UIElement::Utility::ConvertToKey(SCENES::QuestBiography, 0));
    play.Sees("Close");
}

// A row may have shown another quest before.
TEST_F(QuestScreen, TellsWhatItsQuestsGive) {
    play.ComeHome();
    Clear({QUEST::PrologueQuest01, 12010100, QUEST::EP2First2}, {14, 15, 6, 5});
    Open();
    play.Tap("The Night Traveller");
    play.Sees("Where the River Begins");
    play.Wait(0.5f);
    // The place of the icon in the first row. New rewards are put into it below, as when a row is
    // used again for another quest.
    const UIElementObject place = Quest().GetElement(CanvasGroup_uiQuestPanelset_QuestIconItem, 0);
    // Opens the reward and closes it again. The last check and the wait keep one explanation from
    // covering the icon when the next is tapped.
    auto says = [&](std::string_view text) {
        play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, UIElement::Utility::ConvertToKey(SCENES::Quest, 0));
        play.Sees(text);
        play.Wait(0.5f);
        play.Back();
        play.SeesNot(text);
        play.Wait(0.5f);
    };
    says("Gems found on the road.");
    // Even a reward that can no longer be had must still say what it is when tapped.
    ShowRewardIcon(place, 0, ITEMCONSUMABLE::StaminaHealHalf, 1)->SetIntalactable(false);  // received
    says("Oat Biscuit");
    constexpr uint32_t IronSwordFragment = 800000002;
    ShowRewardIcon(place, 0, IronSwordFragment, 20)->SetIntalactable(true);
    // A fragment is explained by the weapon it belongs to.
    says("Iron Sword");
}

// A banner names an event and its tab. Both hold for that one visit.
TEST_F(QuestScreen, ComesBackToTheEventThatABannerLedTo) {
    play.ComeHome();
    player.temporary->selectedEventId = 82101;
    // Event and tab are set together, as a banner does, and both are used up by the change of
    // scene.
    player.temporary->selectedQuestTabIndex = 1;
    TransitionUtility::ChangeQuestScene();
    play.IsAt(SCENES::Quest);
    play.Wait(0.5f);
    play.Tap(Btn_Content_uiQuestPanelset, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Back();
    play.IsAt(SCENES::Quest);
    // By now the banner's choice is gone, so the scene has to remember by itself which list it was
    // showing.
    EXPECT_EQ(Quest().GetCurrentState(), State::SpecialQuestList);
}

// The story has just divided the hero's road, which is told once. Then it goes on where it was.
TEST_F(QuestScreen, GoesOnAfterTheHerosRoads) {
    play.ComeHome();
    // Left over from the story. It must not lead into the biographies: the scene opens at its main
    // tab.
    player.temporary->currentSelectedBiographyCharacterId = CHARACTERBASE::EP2_Hero;
    TransitionUtility::ChangeQuestScene();
    play.IsAt(SCENES::Quest);
    EXPECT_EQ(Quest().GetCurrentState(), State::TopMain);
    play.Tap("The Night Traveller");
    play.Wait(1);
    play.Tap(Btn_Content_uiQuestPanelset, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Back();
    play.IsAt(SCENES::Quest);
    // On the second visit the hero's choice must have no effect any more, or the player would lose
    // the list they came from.
    EXPECT_EQ(Quest().GetCurrentState(), State::StoryQuestListWithoutMap);
}

// As players do it, with all that is downloaded: a story, a battle, its last story, and the quest that it has opened.
TEST(QuestVisit, LeadsThroughABattleToTheNextQuest) {
    // Without a list of its own, Play takes everything that is downloaded. Stories therefore
    // really run here and are skipped, where the tests above get an error message in their place.
    Play play;
    play.ComeHomeAsNewcomer();
    play.Wait(4);
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    play.Tap("The Night Traveller");
    play.Tap("A Light on the Hill");
    play.IsAt(SCENES::FriendSelect);
    play.Tap("Post Rider");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.SkipStory();
    play.Sees("Fight!");
    play.Picture("visit-battle");
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);  // it fights by itself
    // A whole battle is fought in this time, hence the very high limit.
    play.Until([&] { return play.client->world.FindScene("Result"); }, 20000);
    play.Wait(2);
    play.Picture("result-spoils");
    play.Back();
    play.Wait(0.6f);
    play.Picture("result-count");
    play.Wait(4);
    play.Picture("result-units");
    ComeBackFromFirstWin(play);
    // The quest that the victory has opened must be in sight without any further tap.
    play.Sees("The Post Road");
    play.IsAt(SCENES::Quest);
    play.Picture("visit-next");
}
