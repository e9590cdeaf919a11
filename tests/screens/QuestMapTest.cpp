// Chapters as places to travel, and what a won quest opens there; the characters' own stories.
#include "tables/QuestMap.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "assets/bundles/BundleNames.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Quest.h"
#include "scenes/AntBoostDialog.h"
#include "scenes/Quest.h"
#include "scenes/QuestBiography.h"
#include "screens/common/AntBoostDialogSceneScript.h"
#include "screens/menus/Banner.h"
#include "screens/quest/QuestClearEvents.h"
#include "screens/quest/QuestPartsAreaMap.h"
#include "screens/quest/QuestPartsTopList.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::Quest;
using State = QuestSceneScript::State;
using Status = QUESTENUMERATION;

namespace {

// Leads the quest scene through its states, from the world to a chapter's map, its places and
// their quests, and on to the characters' stories. The fixture answers the request for the quest
// list itself and builds it anew each time from cleared, so Clear and Win decide what is open when
// the scene next asks. Win also leaves the traces of a battle just won in the player's temporary
// data, and Open enters the scene and waits for the state that should follow from them.
constexpr uint32_t Watch = 11010200, Stones = 11010300;          // quests of the first chapter
constexpr uint32_t WatchPoint = 11010001, WellPoint = 11010003;  // where they are

struct QuestMap : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    // Only the keys matter: a quest counts as cleared when it is in here, whatever its value.
    std::map<uint32_t, int32_t> cleared;

    void SetUp() override {
        play.ComeHome();
        Clear({QUEST::PrologueQuest01, QUEST::EP2First2, 12010100});
        // Two paths are answered here. Returning nullopt for the others leaves them to the sample
        // server.
        play.server.interrupt = [this](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            if (path == "/api/quest/checkchapter") return std::pair(200, std::string(R"({"result_code":"0"})"));
            if (path != "/api/quest/getlist") return std::nullopt;
            std::string quests;
            for (const QUEST& quest : Accessor::Quest) {
                // A 0 among the release flags asks for nothing. A quest with any other flag not
                // yet cleared is left out of the list altogether and not sent as closed.
                auto isCleared = [&](uint32_t before) { return before == 0 || cleared.contains(before); };
                if (!std::ranges::all_of(quest.releaseFlg, isCleared)) continue;
                const NwoQuestInfo info{.quest_id = int32_t(quest.uid),
                                        .state = int32_t(cleared.contains(quest.uid) ? Status::StatusClear : Status::StatusNew)};
                quests += (quests.empty() ? "" : ",") + JsonMapper::ToJson(info);
            }
            return std::pair(
                200,
                R"({"result_code":"0","replace":{"quest_list":[)" + quests +
                    R"(],"special_quest_list":[],"biography_quest_shortcut_character_base_id":100002,"biography_quest_character_base_id_list":[100002]}})");
        };
    }
    void Clear(std::initializer_list<uint32_t> quests) {
        for (uint32_t quest : quests) cleared[quest] = Status::StatusClear;
    }
    // Belongs before Open. With the result true the scene starts in AreaMapUpdate and plays the
    // quest's events; set back to false, as in NobodyWaitsForWhatCannotBeSeen, it leads to
    // AreaMapPointSelect.
    void Win(uint32_t quest) {
        Clear({quest});
        player.temporary->SetCurrentSelectedQuestId(quest);
        player.temporary->currentSelectedQuestResult = true;
        player.temporary->lastClearQuestId = quest;
        Global::questList()->updatequestList = {NwoQuestInfo{.quest_id = int32_t(quest), .state = Status::StatusClear}};
    }
    QuestSceneScript& Quest() { return *Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest); }
    // The state is what to wait for and is not passed to the scene, which finds its own from the
    // player's data. Only TopMain goes through the button on the home screen, so home has to be
    // showing then.
    void Open(State state) {
        if (state == State::TopMain) play.Tap("QUEST");
        else Global::transitionController().ChangeScene(SCENES::Quest);  // as after a battle
        play.IsAt(SCENES::Quest);
        EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == state; })) << int(Quest().GetCurrentState());
    }
    // A copy that was never made has no object and counts as not seen, so tests may ask for places
    // and roads beyond those on the map.
    bool IsSeen(uint64_t element, int copy) { return Quest().GetObject(element, copy) && Quest().GetObject(element, copy)->IsActive(); }
};

}  // namespace

TEST_F(QuestMap, LeadsFromPlaceToPlace) {
    Open(State::TopMain);
    play.Tap("The Wall at the Gap");
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::AreaMapPointSelect; }));
    play.Wait(1);
    play.Sees("The Old Watch");
    play.SeesNot("The Quarry Road");
    play.Picture("map-first");
    play.Tap(Btn_uiQuestMapView_QuestMapSpaceSet, 0);
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::StoryQuestList; }));
    // Tapping a place saves it. The next visit to the map reads this to show where the player
    // stands.
    EXPECT_EQ(Data::LocalSave::GetUint(Data::LocalSaveKey::QuestFlagPointUid), WatchPoint);
    play.Wait(0.5f);
    play.Picture("map-quests");
    play.Back();
    play.Wait(1);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::TopMain; }));
    play.SeesNot("The Old Watch");  // the world lies behind the tabs again
    EXPECT_EQ(CombineGroups(*Quest().GetObject(Img_uiWorldMap_World)).alpha, 1);
}

TEST(QuestMaps, ComeBeforeAPictureThatIsLate) {
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    // Holds back this one bundle. It has to be set up before the chapter is opened, or the picture
    // might already be there.
    Sample::Hold late(play.server, "/resources/android/" + play.server.resourceVersion + "/" + BundleNames::ToKey("mapwinter.ab"));
    play.GoTo(SCENES::Quest);
    play.Tap("Explore");
    play.Tap(Btn_QuestSet_PanelSet, QuestPartsTopList::ToDuplicateKey(QuestSceneScript::QuestType::Explore, 0));
    play.Sees("Thornwick");
    play.Wait(1);
    // The chapters share one image, so the pointer taken on the first map also tells about the
    // next one.
    const auto* picture =
        Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest)->GetElement(Img_ScrollBg_QuestMap).GetComponent<Image>();
    EXPECT_TRUE(picture->IsActive());
    play.Back();
    play.Tap("Main");
    play.Tap("A Knife for Winter");
    play.Sees("The Toll Bridge");
    // Makes sure that the picture has been asked for and is waiting. Without this, its absence in
    // the next line would prove nothing.
    EXPECT_TRUE(late.HasCome());
    EXPECT_FALSE(picture->IsActive()) << "another chapter's map";
    late.End();
    // Being active is not enough, as the earlier chapter's picture would be that too. The sprite's
    // name settles it.
    EXPECT_TRUE(play.Until([=] { return picture->IsActive() && picture->sprite->name == "MapWinter"; }));
}

// Events come back, and their maps with them: whoever stood at the end begins anew.
TEST_F(QuestMap, NobodyStandsWhereNothingIsOpenYet) {
    // With what SetUp has cleared, the well is not open yet and the watch is. A saved place that
    // is still closed must not get the marker, and an open one must.
    for (const uint32_t last : {WellPoint, WatchPoint}) {
        Data::LocalSave::SetUint(Data::LocalSaveKey::QuestFlagPointUid, last);
        Open(State::TopMain);
        play.Tap("The Wall at the Gap");
        EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::AreaMapPointSelect; }));
        play.Wait(1);
        EXPECT_EQ(IsSeen(CanvasGroup_QuestMap_QuestHereF, Play::Original), last == WatchPoint);
        play.GoTo(SCENES::Home);
    }
}

TEST_F(QuestMap, AWonQuestOpensTheRoadToTheNextPlace) {
    Clear({Watch});
    Win(Stones);
    Open(State::AreaMapUpdate);
    // Copies count from 0 along the way. While the events play, the second place and the road to
    // it are there, but the road to the third is not.
    EXPECT_TRUE(IsSeen(Btn_uiQuestMapView_QuestMapSpaceSet, 1) && IsSeen(Img_uiQuestMapView_QuestMapRoadSet, 0));
    EXPECT_FALSE(IsSeen(Img_uiQuestMapView_QuestMapRoadSet, 1));
    play.Wait(0.8f);
    play.Picture("map-opens1");
    play.Wait(0.6f);
    play.Picture("map-opens2");
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::AreaMapPointSelect; }));
    play.Wait(1);
    play.Picture("map-opened");
    // Road 1 leads to place 2, which is now marked as the next one to visit.
    EXPECT_TRUE(IsSeen(Img_uiQuestMapView_QuestMapRoadSet, 1) && IsSeen(CanvasGroup_QuestMapSpaceSet_QuestMapNext, 2));
    play.Sees("The Spring");
    // Whoever goes there is found there.
    const auto reach = [&](State state) {
        EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == state; })) << int(state);
        play.Wait(1);
    };
    play.Tap(Btn_uiQuestMapView_QuestMapSpaceSet, 2);
    reach(State::StoryQuestList);
    play.Back();
    reach(State::AreaMapPointSelect);
    play.Back();
    reach(State::TopMain);
    play.Tap("The Wall at the Gap");
    reach(State::AreaMapPointSelect);
    // The place tapped above was saved, so the marker must be found again after leaving the map
    // for the world.
    EXPECT_TRUE(IsSeen(CanvasGroup_QuestMap_QuestHereF, Play::Original));
    // It can be moved, and never beyond its edges.
    play.Drag(Node_uiQuestMapView_QuestMap, {-4000, 2000});
    play.Wait(0.5f);
    play.Picture("map-edge");
}

// The game has been started again since, and the map has not been moved.
TEST_F(QuestMap, ALostBattleThatWasResumedLeadsBackToItsPlace) {
    Clear({Watch});
    // Selected but not won: the scene returns to the chapter's map without playing any events.
    player.temporary->SetCurrentSelectedQuestId(Stones);
    Open(State::AreaMapPointSelect);
    // Nothing has moved the map since the start, so a position other than zero shows that opening
    // it has set one.
    EXPECT_NE(player.temporary->questMapLastPosition, Vector2());
}

TEST_F(QuestMap, NoPlaceStaysClosedOnOtherWaysToTheMap) {
    constexpr uint32_t HarvestFair = 82101, Well = 11010400;
    Clear({Watch});
    // The event behind this banner is over, and following it ends in a notice. What this leaves
    // behind must not lead the next visit astray.
    BannerManager::Follow({.trans_destination = 5, .trans_special_quest_trans_ids = HarvestFair});
    play.Sees("This event has ended.");
    play.Wait(0.5f);
    play.Back();
    play.GoTo(SCENES::Home);
    Win(Stones);
    Open(State::AreaMapUpdate);  // and not the events once more
    play.GoTo(SCENES::Home);
    player.temporary->selectedQuestType = 3;  // back from a character's roads
    player.temporary->currentSelectedBiographyCharacterId = 100002;
    Open(State::BiographyQuestList);
    play.GoTo(SCENES::Home);
    // The quest after Stones. Its events must still play although a character's list was opened in
    // between.
    Win(Well);
    Open(State::AreaMapUpdate);
    play.GoTo(SCENES::Home);
    Win(Well);
    // Not through Open, since the win is still waiting here and the events are not waited for. The
    // fourth place, copy 3, must be open nevertheless.
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    play.Tap("Main");
    play.Wait(1);
    play.Tap("The Wall at the Gap");
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::AreaMapPointSelect; }));
    play.Wait(1);
    play.Tap(Btn_uiQuestMapView_QuestMapSpaceSet, 3);
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::StoryQuestList; }));
}

TEST_F(QuestMap, NobodyWaitsForWhatCannotBeSeen) {
    Clear({Watch});
    Win(Stones);
    player.temporary->currentSelectedQuestResult = false;  // so that they don't begin by themselves
    Open(State::AreaMapPointSelect);
    // The row at which the quest's events begin. The tables built below have to put their first
    // event exactly there.
    const uint32_t first = RowOrEmpty(Accessor::Quest, Stones).clearEvent;
    auto run = [&](std::vector<QUESTCLEAREVENT> events) {
        // Empty rows fill the table up to first, and then the events are chained. If first were 5,
        // three events would lie in rows 5, 6 and 7 with nextEvent 6, 7 and 0, where 0 ends the
        // chain.
        std::vector<QUESTCLEAREVENT> rows(first);
        for (uint32_t i = 0; i < events.size(); ++i) events[i].nextEvent = i + 1 < events.size() ? first + i + 1 : 0;
        rows.insert(rows.end(), events.begin(), events.end());
        SetRows(Accessor::QuestClearEvent, rows);
        QuestClearEventManager manager(Stones, *Quest().areaMap);
        int steps = 0;
        // Counts how often Execute still has something to do. The first 20 steps pass without a
        // frame, so whatever needs time cannot finish in them; after that each step gets a frame,
        // and 1000 is the limit.
        while (manager.Execute() && ++steps < 1000)
            if (steps > 20) play.Frame();
        return steps;
    };
    // Three events done in 10 steps, below the 20 that pass without a frame: no time was spent on
    // a place or road that is not on the map.
    EXPECT_EQ(run({{.mapPosition = 77, .actionType = Status::QuestMapEventOpen},
                   {.mapPosition = WellPoint, .mapPosition2 = 77, .actionType = Status::QuestMapEventOpenRoad},
                   {.actionType = Status::QuestMapEventSetViewArea}}),
              10);
    // The counterpart: moving to a place that exists does take time, so the run goes on well into
    // the steps that have frames.
    EXPECT_GT(run({{.mapPosition = WellPoint, .actionType = Status::QuestMapEventMoveCamera}}), 30);
    // Rows in a circle end, too.
    std::vector<QUESTCLEAREVENT> circle(first + 1);
    // The event names its own row as the next, so the chain never comes to a 0 and the manager has
    // to stop by itself.
    circle[first] = {.nextEvent = first, .actionType = Status::QuestMapEventChangeTarget};
    SetRows(Accessor::QuestClearEvent, circle);
    QuestClearEventManager manager(Stones, *Quest().areaMap);
    EXPECT_TRUE(play.Until([&] { return !manager.Execute(); }));
}

TEST_F(QuestMap, CharactersTellTheirStories) {
    namespace Bio = UIElement::QuestBiography;
    // Released on the client alone, and before the scene is entered, as the fixture's quest list
    // says nothing of it.
    GlobalData::Instance().release_id_list.push_back(SYSTEMRELEASEFLAG::ReleaseFateQuest);
    Open(State::TopMain);
    play.Wait(0.5f);
    play.Picture("bio-banner");
    play.Tap("Biography");
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::TopBiography; }));
    play.Wait(1);
    play.Picture("bio-characters");
    // The fixture's reply names a single character with stories, so copy 0 below can only be hers.
    play.Sees("Mirela");
    EXPECT_FALSE(UIElementGlobalManager::Instance().GetDuplicateElement(Bio::Img_BondsSet03_IconLock, 0).GetSceneObject()->IsActive())
        << "she has two";
    play.Tap("Mirela");
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::BiographyQuestList; }));
    play.Wait(1);
    play.Picture("bio-quests");
    play.Sees("The Sister Spring");
    play.Back();
    EXPECT_TRUE(play.Until([&] { return Quest().GetCurrentState() == State::TopBiography; }));
    // One button steps through the filters, so the order of these words is the order of the taps.
    for (const char* filter : {"Ep. 2", "Ep. 1", "All"}) {
        play.Tap(Bio::Btn_Frame_BtnFilter);
        play.Sees(filter);
    }
}

TEST_F(QuestMap, AsksHowManyTimesAtOnce) {
    namespace Boost = UIElement::AntBoostDialog;
    // The number set is one below the number shown: 1 reads as 2 in the dialog, and one tap on
    // plus makes it 3.
    player.SetAdventQuestBoostNum(1);
    bool isClosed = false;
    AntBoostDialogSceneScript::OpenDialog(SCENES::Home, AntBoostDialogSceneScript::DialogType::AdventQuest, Owner::Nobody(),
                                          [&] { isClosed = true; });
    play.Sees("Advent Boost");
    EXPECT_EQ(play.Text(Boost::TxtLabel_Btnset_NumText), "2");
    play.Tap(Boost::Btn_Btnset_ButtonPlus1Set);
    play.Picture("boost");
    play.Back();  // as the button that closes it
    EXPECT_TRUE(play.Until([&] { return isClosed; }));
    // Leaving by Back keeps the number chosen and does not return to the old one.
    EXPECT_EQ(player.adventQuestBoostNum(), 3);
}
