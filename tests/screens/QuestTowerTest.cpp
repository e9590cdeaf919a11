// What a tower gives: beside its floors, and in the list that stamps what was just received.
#include "scenes/QuestTower.h"
#include "Play.h"
#include "TableRows.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/QuestList.h"
#include "engine/ui/Controls.h"
#include "scenes/IconSet.h"
#include "scenes/RemunerationDialog.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/quest/QuestTower.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

using namespace Orvane;
using Dialog = RemunerationDialogSceneScript;

namespace {

// Drives the tower's reward list, and the reward button of the tower screen, through a simulated
// session. The constructor goes home, fills one tower record with rewards and loads the icon
// scene. A test then changes the record, and afterwards hands it over through OpenList or the
// quest list, so every change has to come before that step. IsStamped and CountSounds read the
// open list to tell what has been seen and heard so far.
struct TowerFloors : testing::Test {
    static constexpr uint32_t Event = 82201;
    Play play{{"Blank"}};
    NwoTowerInfo tower{.tower_uid = 1, .highest_arrival_floor = 3, .arrival_floor = 3};

    TowerFloors() {
        play.ComeHome();
        tower.first_time_tower_reward_dict.present = tower.tower_reward_dict.present = true;
        // Floors are keyed by text. With 8 from the next line there are three of them, listed as
        // 10, 8, 3, so the reached floor 3 has index 2, which IsStamped reads. One more floor
        // shifts this: with 12 added, index 2 would be floor 8.
        for (const char* floor : {"3", "10"}) tower.first_time_tower_reward_dict[floor] = {.item_id = 600001010, .num = 2};
        tower.tower_reward_dict["8"] = {.item_id = 600001011, .num = 1};
        // The stamping tests need the event in this set when the list opens. The test that opens
        // the list twice puts it in again after each round.
        Global::questList()->isShownTowerRemunerationDialogNext.insert(Event);
        IconSetSceneScript::Load(Owner::Nobody());
        play.Until([] { return IconSetSceneScript::Find(); });
    }
    // The scene can be found before its dialog exists or is shown, hence three checks. Frame
    // counts in the tests start from the moment this returns.
    void OpenList() {
        Dialog::OpenTowerRemunerationDialog(tower);
        EXPECT_TRUE(play.Until([] {
            const auto* screen = Global::sceneController().FindSceneBase<Dialog>(SCENES::RemunerationDialog);
            return screen && screen->dialog && screen->dialog->IsShow();
        }));
    }
    // The third floor is the lowest, and stands last.
    static bool IsStamped() {
        // The scene is used without a null check, so this may be called only while the list is
        // open.
        const SceneObject* stamp = Global::sceneController()
                                       .FindSceneBase<Dialog>(SCENES::RemunerationDialog)
                                       ->GetObject(UIElement::RemunerationDialog::AnimGrp_Floor_Stamp, 2);
        return stamp && stamp->IsActive();
    }
    // How often the stamp has been heard.
    static int CountSounds() {
        // Takes the reference count of the cue's sheet as the measure, or 0 while no such sheet is
        // found. Other sounds may share the sheet, so compare two readings instead of trusting
        // one.
        const auto sheet =
            SoundManager::Instance().sheetManager.Find(RowOrEmpty(Accessor::SoundCue, SOUNDCUE::SE_SPMissionCompleteStamp02).cueSheet);
        return sheet ? sheet->refCount : 0;
    }
};

}  // namespace

TEST_F(TowerFloors, AUnitIsShownAsOne) {
    SetRows(Accessor::ItemCharacter, {{.uid = 2100000001, .characterId = 10000300}});
    // Of the rewarded floors above the arrival floor 3, this is the lowest (8 and 10 come later),
    // so its item is the one the button should show.
    tower.first_time_tower_reward_dict["5"] = {.item_id = 2100000001, .num = 1};
    // Setup is given just the event's number, so the tower must be in the list beforehand.
    Global::questList()->towerEventList = {tower};
    Global::sceneController().LoadSceneAdditive(SCENES::QuestTower);
    QuestTowerSceneScript* screen = nullptr;
    ASSERT_TRUE(play.Until([&] {
        return (screen = Global::sceneController().FindSceneBase<QuestTowerSceneScript>(SCENES::QuestTower)) && screen->IsInitialized();
    }));
    screen->towerSubParts->Setup(Event);
    screen->towerSubParts->Open();
    play.Wait(1);
    play.Picture("tower-unit");
    const IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::QuestTower, 0);
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->currentViewType, IconType::Unit);

    // The same screen is set up again with an empty list: the button has to go, not keep the unit
    // from before.
    Global::questList()->towerEventList.clear();
    screen->towerSubParts->Setup(Event);
    EXPECT_FALSE(screen->GetObject(UIElement::QuestTower::Btn_Reward_BtnList)->IsActive()) << "nothing is known of it";
}

// Held in the list, once all is stamped.
TEST_F(TowerFloors, AUnitTellsMore) {
    SetRows(Accessor::ItemCharacter, {{.uid = 2100000001, .characterId = 10000300}});
    // Floor 12 is the highest and so stands first, which makes the unit icon 0, the one that is
    // held below.
    tower.tower_reward_dict["12"] = {.item_id = 2100000001, .num = 1};
    OpenList();
    const auto hold = [this] {
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::RemunerationDialog, 0));
    };
    const auto isOpen = [] {
        const auto* detail = Global::sceneController().FindSceneBase<CharacterDetailSceneScript>(SCENES::CharacterDetail);
        return detail && detail->IsOpened();
    };
    play.Wait(0.4f);
    // Stamping is still under way, so the request must be refused, and the callback must not run:
    // it would fail the test.
    EXPECT_FALSE(Global::sceneController().FindSceneBase<Dialog>(SCENES::RemunerationDialog)->RequestOpenDetail([] { FAIL(); }));
    play.Wait(3);
    hold();
    EXPECT_TRUE(play.Until(isOpen));
    play.Wait(0.5f);
    play.Picture("tower-detail");
    // Back closes the detail alone; the list underneath has to be open still.
    play.Back();
    EXPECT_TRUE(play.Until([&] { return !isOpen(); }));
    play.Wait(0.5f);
    play.Picture("tower-list");
    EXPECT_TRUE(Dialog::isOpenDialog());
    play.Sees("Close");
}

// Stamp and sound are pinned between frame counts: not stamped at 36, stamped at 48, still silent
// at 84, heard once at 96.
TEST_F(TowerFloors, AStampIsSeenAndThenHeard) {
    OpenList();
    const int before = CountSounds();
    play.Frames(36);
    EXPECT_FALSE(IsStamped());
    play.Frames(12);
    EXPECT_TRUE(IsStamped());
    play.Frames(36);
    EXPECT_EQ(CountSounds(), before);
    play.Picture("tower-stamp");
    play.Frames(12);
    EXPECT_EQ(CountSounds(), before + 1);
}

// A touch or the back key finishes it, and only then the list can be left.
TEST_F(TowerFloors, AStampIsFinishedFirst) {
    for (bool isKey : {true, false}) {
        OpenList();
        play.Wait(0.4f);
        const int before = CountSounds();
        // Both branches of a conditional must have one type, so the result of Tap is cast to void
        // to match Back.
        isKey ? play.Back() : void(play.Tap(UIElement::RemunerationDialog::Img_Content_Floor, 0));
        EXPECT_TRUE(IsStamped());
        play.Wait(2);
        // A stamp that was finished by hand stays silent, even after its sound would have been
        // due.
        EXPECT_EQ(CountSounds(), before);
        EXPECT_TRUE(Dialog::isOpenDialog());
        play.Back();
        EXPECT_TRUE(play.Until([] { return !Dialog::isOpenDialog(); }));
        Global::questList()->isShownTowerRemunerationDialogNext.insert(Event);
    }
}

TEST_F(TowerFloors, TheListBeginsAtTheNextFloor) {
    Global::questList()->isShownTowerRemunerationDialogNext.clear();
    // Twenty floors make the list long enough to scroll.
    for (int floor = 1; floor <= 20; ++floor) tower.tower_reward_dict[std::to_string(floor)] = {.item_id = 600001011, .num = 1};
    for (const int32_t arrival : {20, 0}) {  // the highest floor stands first
        tower.arrival_floor = arrival;
        OpenList();
        play.Wait(0.5f);
        const auto* screen = Global::sceneController().FindSceneBase<Dialog>(SCENES::RemunerationDialog);
        const float height = screen->GetElement(UIElement::RemunerationDialog::ScrRect_Dialog_ScrollView)
                                 .GetComponent<ScrollRect>()
                                 ->GetNormalizedPosition()
                                 .y;
        // A normalized height of 1 is the top and 0 the bottom. At arrival 20 no floor is left
        // above, so the list rests at the top; at arrival 0 the next floor is 1, the last row, so
        // it starts at the bottom.
        EXPECT_NEAR(height, arrival == 0 ? 0 : 1, 0.01f) << arrival;
        play.Back();
        EXPECT_TRUE(play.Until([] { return !Dialog::isOpenDialog(); }));
    }
}
