/*
 * Shows how far the player has climbed a tower and what its floors give, in a panel beside the
 * floors and in a dialog that lists every rewarded floor. Both draw on ListTowerRemuneration,
 * which merges the server's two reward tables into one entry per floor, highest floor first; the
 * search for the next reward and the scroll position depend on that order. The panel looks its
 * tower up by event id each time it needs it, while the dialog gets a tower handed in. In the
 * dialog, a floor that has just been cleared is stamped after a delay, which a touch or the close
 * button cuts short. Details opened from the dialog are passed on to the quest screen beneath it.
 */
#include "screens/quest/QuestTower.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "engine/ParseNumber.h"
#include "engine/ui/Controls.h"
#include "scenes/QuestTower.h"
#include "scenes/RemunerationDialog.h"
#include "screens/quest/RewardIcon.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/layout/LayoutUtility.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(QuestTowerSceneScript);
SCENE_SCRIPT(RemunerationDialogSceneScript);

namespace {

// Message whose FloorNumber variable is filled in by Floor().
constexpr int FloorNumber = 8129;
constexpr int StampIconsFrom = 2;  // each floor has up to two icons

std::vector<Variable> Floor(int64_t floor) { return {{"FloorNumber", floor}}; }

// Null as long as no quest list is loaded; callers must test for it.
const NwoTowerInfo* FindTower(uint32_t eventId) {
    const Data::QuestList* quests = Global::questList();
    return quests ? quests->GetTowerEventInfo(eventId) : nullptr;
}

}  // namespace

// A floor that is no number has nothing to give.
std::vector<TowerRemunerationData> ListTowerRemuneration(const NwoTowerInfo& tower) {
    std::vector<TowerRemunerationData> floors;
    auto add = [&](const Map<std::string, NwoItem>& rewards, bool isFirstTimeOnly) {
        for (const auto& [key, item] : rewards) {
            const auto floor = ParseNumber<uint32_t>(key);
            if (!floor) continue;
            // A floor found in both tables gets one entry with both rewards. The iterator is taken
            // anew from insert, because growing the vector invalidates the old one.
            auto found = std::ranges::find(floors, *floor, &TowerRemunerationData::floorNumber);
            if (found == floors.end()) found = floors.insert(found, {.floorNumber = *floor, .remuneration = {}});
            found->remuneration.push_back({item.item_id, item.num, isFirstTimeOnly});
        }
    };
    // First-time rewards are added first, so remuneration[0] tells whether a floor has one.
    // Swapping these two calls would break the first-time marks in the panel and the dialog.
    add(tower.first_time_tower_reward_dict, true);
    add(tower.tower_reward_dict, false);
    const Data::QuestList* quests = Global::questList();
    // The quest list keeps its marks by event, but the tower comes with its own id, so the event
    // is looked up in the tower table.
    const uint32_t eventId = RowOrEmpty(Accessor::QuestTower, uint32_t(tower.tower_uid)).specialQuestUid;
    if (quests && quests->isShownTowerRemunerationDialogNext.contains(eventId))
        for (TowerRemunerationData& floor : floors) floor.isNewlyCleared = int64_t(floor.floorNumber) == tower.arrival_floor;
    // Highest floor first, as at a real tower: 30, 20, 10.
    std::ranges::sort(floors, std::greater(), &TowerRemunerationData::floorNumber);
    return floors;
}

// --- Beside the floors

namespace Tower = UIElement::QuestTower;

QuestPartsTowerSubParts::QuestPartsTowerSubParts(UISceneBase& scene) : UIPartsBase(scene, Tower::Canvas_uiQuestTower01) {
    // The tower is searched again at the press, by the event id of the last Setup, so no pointer
    // into the quest list is kept in between.
    OnClick(Tower::Btn_Reward_BtnList, [this] {
        if (const NwoTowerInfo* tower = FindTower(eventId)) RemunerationDialogSceneScript::OpenTowerRemunerationDialog(*tower);
    });
}

void QuestPartsTowerSubParts::Setup(uint32_t newEventId) {
    // Stored even if no tower is found, because the reward button reads it.
    eventId = newEventId;
    const NwoTowerInfo* tower = FindTower(eventId);
    // Without a tower both panels are hidden, and their old texts stay unread.
    for (uint64_t panel : {Tower::AnimGrp_uiQuestTower01_Record, Tower::Node_uiQuestTower01_Reward})
        GetElement(panel).SetActive(tower != nullptr);
    if (!tower) return;
    GetElement(Tower::TxtLabel_Record_HighestNum).SetMessageId(FloorNumber, Floor(tower->highest_arrival_floor));
    GetElement(Tower::TxtLabel_Record_CurrentNum).SetMessageId(FloorNumber, Floor(tower->arrival_floor));
    GetElement(Tower::AnimGrp_Record_NewRecord).SetActive(tower->new_record);
    ShowNextReward(*tower);
}

void QuestPartsTowerSubParts::ShowNextReward(const NwoTowerInfo& tower) {
    const std::vector<TowerRemunerationData> floors = ListTowerRemuneration(tower);
    const TowerRemunerationData* next = nullptr;
    // There is no break: the floors descend, so the last match is the lowest floor above the
    // player. With floors 30, 20, 10 and the player on 10, next is first 30, then 20, and stays
    // there.
    for (const TowerRemunerationData& floor : floors)
        if (int64_t(floor.floorNumber) > tower.arrival_floor) next = &floor;
    if (next) GetElement(Tower::TxtLabel_Reward_Notice).SetMessageId(8133, Floor(next->floorNumber));
    else GetElement(Tower::TxtLabel_Reward_Notice).SetMessageId(8136);
    GetElement(Tower::AnimGrp_Reward_Complete).SetActive(!next);
    // Reading the first reward needs no test for size, since a floor is entered in the list only
    // together with a reward. Null means that nothing is left above the player.
    GetElement(Tower::Img_Reward_FirstTime).SetActive(next && next->remuneration[0].isFirstTimeOnly);
    int place = 0;
    for (uint64_t id : {Tower::Node_Icons_Icon1, Tower::Node_Icons_Icon2}) {
        // A place without a reward is passed on as id 0 and number 0, so an icon of the previous
        // tower does not stay.
        const bool isThere = next && size_t(place) < next->remuneration.size();
        ShowRewardIcon(GetElement(id), place, isThere ? next->remuneration[size_t(place)].id : 0,
                       isThere ? next->remuneration[size_t(place)].number : 0);
        ++place;
    }
}

void QuestTowerSceneScript::OnInitialize() {
    towerSubParts = std::make_shared<QuestPartsTowerSubParts>(*this);
    towerSubParts->Initialize();
    towerBackground = std::make_shared<UIPartsBase>(*this, Tower::Canvas_uiQuestTowerBg);
    towerBackground->Initialize();
}

// The pointers are lent: the scene keeps owning the parts. Null for a part that does not come from
// here.
UIPartsBase* QuestTowerSceneScript::GetParts(QuestSceneScript::Parts part) const {
    if (part == QuestSceneScript::Parts::TowerSubParts) return towerSubParts.get();
    return part == QuestSceneScript::Parts::TowerBackground ? towerBackground.get() : nullptr;
}

// --- All that it gives

namespace Dialog = UIElement::RemunerationDialog;

QuestPartsTowerRemunerationDialog::QuestPartsTowerRemunerationDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Dialog::Canvas_uiDialogTower, Dialog::AnimGrp_uiDialogTower_Dialogset, Dialog::Btn_Dialog_BtnCLOSURE) {
    // While a stamp is pending, the first press only finishes it; the dialog closes on a press
    // that finds nothing pending.
    OnClick(Dialog::Btn_Dialog_BtnCLOSURE, [this] { stamping.IsEmpty() ? Close() : FinishStamp(); });
}

void QuestPartsTowerRemunerationDialog::Setup(const NwoTowerInfo& tower) {
    const std::vector<TowerRemunerationData> floors = ListTowerRemuneration(tower);
    // Steps left from an earlier showing would stamp a row that may now stand for another floor.
    stamping.Clear();
    int above = 0;  // floors to be climbed: the next one is the last of them
    GetParent()->FillList(Dialog::Img_Content_Floor, floors.size(), [&](int index) {
        const TowerRemunerationData& floor = floors[size_t(index)];
        const bool isReached = int64_t(floor.floorNumber) <= tower.arrival_floor;
        GetElement(Dialog::TxtLabel_Floor_Number, index).SetMessageId(FloorNumber, Floor(floor.floorNumber));
        GetElement(Dialog::Img_Floor_FirstTime, index).SetActive(floor.remuneration[0].isFirstTimeOnly);
        int place = 0;
        for (uint64_t id : {Dialog::Node_Floor_Icon1, Dialog::Node_Floor_Icon2}) {
            const bool isThere = size_t(place) < floor.remuneration.size();
            // Each icon in the dialog gets a number of its own: row 3 has 3 * 2 + 0 = 6 and 3 * 2
            // + 1 = 7.
            ShowRewardIcon(GetElement(id, index), index * StampIconsFrom + place, isThere ? floor.remuneration[size_t(place)].id : 0,
                           isThere ? floor.remuneration[size_t(place)].number : 0);
            ++place;
        }
        // A newly cleared floor starts without its stamp, which Stamp() then brings in; floors
        // reached earlier show it at once.
        GetElement(Dialog::AnimGrp_Floor_Stamp, index).SetActive(isReached && !floor.isNewlyCleared);
        if (floor.isNewlyCleared) Stamp(GetElement(Dialog::AnimGrp_Floor_Stamp, index));
        above += !isReached;
    });
    auto* scroll = GetElement(Dialog::ScrRect_Dialog_ScrollView).GetComponent<ScrollRect>();
    // Rows above the player come first, so the last of them is at above - 1. With floors 30, 20,
    // 10 and the player on 10, above is 2 and row 1, floor 20, is scrolled to. At the top above is
    // 0, and max keeps the row at 0.
    const SceneObject* floor = GetParent()->GetObject(Dialog::Img_Content_Floor, std::max(above - 1, 0));
    if (scroll && floor)
        ScrollAreaUtility::SetScrollNormalizedPositionAndContentForceRebuild(
            scroll, ScrollAreaUtility::GetVerticalScrollNormalizedPositionFromChild(scroll, floor->GetSiblingIndex()));
}

void QuestPartsTowerRemunerationDialog::Update(float deltaTime) {
    // While the dialog is hidden its time stands still, and touches meant for other screens don't
    // finish a stamp.
    if (!IsShow()) return;
    stamping.Update(deltaTime);
    if (EventSystemController::Instance().TouchCount() > 0) FinishStamp();
}

// It is heard when it hits.
void QuestPartsTowerRemunerationDialog::Stamp(const UIElementObject& newStamp) {
    // The sound is timed at 0.7 + 0.8 = 1.5, which is 0.8 after the stamp appears.
    constexpr float InitStampWaitTime = 0.7f, StampSoundWaitTime = 0.8f;
    // Kept in a member because both the delayed step and FinishStamp need it. One is enough: each
    // floor number occurs once in the list, and only the one equal to the arrival floor can be
    // newly cleared.
    stamp = newStamp;
    stamping.Add(
        [this] {
            stamp.SetActive(true);
            stamp.PlayAnimation("Mission_Clear");
        },
        InitStampWaitTime);
    stamping.Add([] { SoundManager::Instance().PlaySound(SOUNDCUE::SE_SPMissionCompleteStamp02); }, InitStampWaitTime + StampSoundWaitTime);
}

void QuestPartsTowerRemunerationDialog::FinishStamp() {
    if (stamping.IsEmpty()) return;
    // Drops what is still pending, the sound included. The stamp may not have appeared yet, so it
    // is switched on here before its animation is skipped.
    stamping.Clear();
    stamp.SetActive(true);
    stamp.GetAnimationController().Skip("Mission_Clear");
}

void RemunerationDialogSceneScript::OpenTowerRemunerationDialog(const NwoTowerInfo& tower, Owner owner, std::function<void()> onClosed) {
    OpenOver<RemunerationDialogSceneScript>(SCENES::RemunerationDialog, SCENES::Quest,
                                            [tower, owner, onClosed = std::move(onClosed)](RemunerationDialogSceneScript& screen) {
                                                // A second request while the dialog is showing is
                                                // dropped, along with its callback; the first one's
                                                // contents stay.
                                                if (screen.dialog->IsShow()) return;
                                                screen.dialog->WhenClosed(owner, onClosed);
                                                screen.dialog->Open();
                                                screen.dialog->Setup(tower);
                                            });
}

bool RemunerationDialogSceneScript::isOpenDialog() {
    const auto* screen = Global::sceneController().FindSceneBase<RemunerationDialogSceneScript>(SCENES::RemunerationDialog);
    // Counts as open until the hiding animation has ended, not just until closing begins.
    return screen && screen->dialog && !screen->dialog->IsHideAnimationEnd();
}

bool RemunerationDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // Refused while the dialog is still opening or closing; the detail is then not opened.
    if (!dialog->IsAnimationEnded()) return false;
    SetCovered(true);
    auto* quest = Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest);
    // Without the quest screen the detail is opened right here, and the comma expression answers
    // true.
    return quest ? quest->RequestOpenDetail(std::move(openDetail)) : (openDetail(), true);
}

void RemunerationDialogSceneScript::ClosedDetail() {
    // Undone in the reverse order of opening: first the quest screen beneath, then this dialog.
    if (auto* quest = Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest)) quest->ClosedDetail();
    SetCovered(false);
}

void RemunerationDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

}  // namespace Orvane
