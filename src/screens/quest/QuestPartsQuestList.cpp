/*
 * Fills the quest list in two stages. Setup picks the quests for a type, sorts them, shows the
 * item stock and marks the result as pending; the cells are built from it when the list opens, or
 * at once if it is already on screen. Cells are kept in a pool whose first `used` entries belong
 * to listed quests, so touches, goal texts and scrolling look only at that front part. A touch on
 * a cell passes the period and playability checks, then SelectQuest compares stamina with the cost
 * and changes the scene, offers recovery or reports that the maximum is too low.
 */
#include "screens/quest/QuestPartsQuestList.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "scenes/Quest.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/quest/QuestPanel.h"
#include "screens/quest/QuestPartsTopList.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/System.h"
#include "ui/layout/LayoutUtility.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::Quest;

// The first is only a head start, since the pool grows when a list needs more cells; the second is
// a hard limit on the items shown.
static constexpr size_t PanelsInAdvance = 8, MostStockedItems = 4;

static const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }

QuestPartsQuestList::QuestPartsQuestList(QuestSceneScript& scene) : UIPartsBase(scene, Canvas_uiQuest01), quest(scene) {}
// Defined here because the header only declares QuestPanel, and destroying the `unique_ptr`s needs
// the complete type.
QuestPartsQuestList::~QuestPartsQuestList() = default;

void QuestPartsQuestList::Initialize() {
    UIPartsBase::Initialize();
    // The original cell is the pattern for the copies and never stands for a quest itself.
    GetElement(Btn_Content_uiQuestPanelset).SetActive(false);
    GetElement(Img_PanelT_ItemStockSet).SetActive(false);
    while (panels.size() < PanelsInAdvance) panels.push_back(std::make_unique<QuestPanel>(quest, int(panels.size())));
}

// --- What it lists

void QuestPartsQuestList::Setup(QuestType type, uint32_t index, bool storyUseMap) {
    // Hidden removes the toggle, and ShowRulesOrMissions then falls back to the rules; Off and On
    // show it and give its first state.
    enum class Missions { Hidden, Off, On } missions = Missions::Hidden;
    QuestInfoList list;
    // Cleared on every call because the object is reused: a daily list opened after a tower would
    // otherwise be scrolled like a tower.
    specialQuestType = 0;
    switch (type) {
        case QuestType::Story:
            list = storyUseMap ? GetQuestInfoListInAreaMapPoint(index) : GetQuestInfoListByChapter(index);
            missions = Missions::Off;
            break;
        case QuestType::StoryEpTwo:  // the first quests that anybody plays: none comes again, so their goals are known before
            list = GetQuestInfoListByChapter(index);
            missions = Missions::On;
            break;
        case QuestType::Explore:
            list = GetQuestInfoListInAreaMapPoint(index);
            missions = Missions::On;
            break;
        case QuestType::Daily: list = GetQuestInfoListDaily(); break;
        case QuestType::Material: list = GetQuestInfoListMaterial(); break;
        case QuestType::Tutorial: list = GetQuestInfoListTutorial(); break;
        case QuestType::Beginner: list = GetQuestInfoListBeginner(); break;
        case QuestType::Bond:
            list = GetQuestInfoListBond();
            // Set by hand so that SetupListItems ranks these quests by the items they consume;
            // with `specialQuestType` at 0 that is all the ranking needs.
            list.heldBossQuest = true;
            break;
        case QuestType::Special:
            list = GetQuestInfoListSpecial(index);
            // Here `index` is an event id. The type read from its row later decides the order, the
            // item stock and the wording of the goals.
            specialQuestType = RowOrEmpty(Accessor::SpecialQuest, index).type;
            missions = Missions::Off;
            break;
        case QuestType::Tower:
            list = GetQuestInfoListTower(index);
            // Set directly rather than read from the event's row; SetScrollPosition relies on it
            // to count floors from the bottom.
            specialQuestType = QUESTENUMERATION::SpecialQuestTypeTower;
            missions = Missions::Off;
            break;
        default: break;
    }
    const bool isTower = type == QuestType::Tower;
    inAnimationKey = isTower ? "In2" : "In";
    outAnimationKey = isTower ? "Out2" : "Out";
    GetElement(Tog_PanelT_Btnmission).SetActive(missions != Missions::Hidden);
    // Set without raising an event, as the cells still hold the previous list at this point; they
    // read the toggle when they are rebuilt.
    GetElement(Tog_PanelT_Btnmission).ToggleSilently(missions == Missions::On);
    GetElement(Btn_uiQuest01_BgBlackout).SetActive(!isTower);
    // What has led here stands beside it, but for maps, which are seen themselves, and events, which have their own.
    const bool hasBanner =
        !isTower && type != QuestType::Special && type != QuestType::Explore && !(type == QuestType::Story && storyUseMap);
    GetElement(AnimGrp_uiQuest01_MainQuestBunPos).SetActive(hasBanner);
    // The top list owns the drawing of such panels, so it fills one for this type and moves it
    // into the place activated above.
    if (hasBanner) quest.topList->SetupMainBanner(type);
    SetupBannerTower(index, isTower);
    // Must stay last: if the list is already visible this builds the cells at once, and they
    // depend on the type and toggle set above.
    SetupListItems(std::move(list));
}

// With a strong enemy among them, those come first that the player has the items for, and those last that lack some.
void QuestPartsQuestList::SetupListItems(QuestInfoList list) {
    using Event = QUESTENUMERATION;
    // True for the Bond list, whose type is 0, and for treasure events, if the list is flagged as
    // holding such a quest.
    const bool ranksByItems = list.heldBossQuest && (specialQuestType == 0 || specialQuestType == Event::SpecialQuestTypeTreasure);
    // Gives 1 when the player has enough of the item, 0 when the quest consumes none or ranking is
    // off, and -1 when some are lacking.
    auto rank = [&](uint32_t id) { return !ranksByItems || GetConsumedItem(id) == 0 ? 0 : ConfirmItemEnough(id) ? 1 : -1; };
    // Sorts downwards by rank, then by `sortId`. A quest without item and sortId 30, one with
    // enough items and 10, and one lacking items and 50 become (0,30), (1,10), (-1,50), so the
    // second leads and the third ends the list. Equal pairs keep the order they came in.
    std::ranges::stable_sort(list, std::greater(), [&](const QuestInfo& info) { return std::pair(rank(info.id), Row(info.id).sortId); });
    std::vector<uint32_t> items;
    // Advent and reward events show their items too, although they keep the plain order by
    // `sortId`. Each item is collected once, however many quests consume it; in other lists the
    // vector stays empty, which hides the stock.
    if (ranksByItems ||
        (list.heldBossQuest && (specialQuestType == Event::SpecialQuestTypeAdvent || specialQuestType == Event::SpecialQuestTypeReward)))
        for (const QuestInfo& info : list)
            if (const uint32_t item = GetConsumedItem(info.id); item && std::ranges::count(items, item) == 0) items.push_back(item);
    ShowItemStock(std::move(items));
    // Moved only now, since the flag and the ids in `list` are read up to here.
    currentQuestInfoList = std::move(list);
    // Marks the cells as outdated. If the list is not visible they keep their old content until
    // OnOpen or an explicit call builds them.
    hasUpdate = true;
    if (IsShow()) SetupQuestPanelListInManual();
}

void QuestPartsQuestList::ShowItemStock(std::vector<uint32_t> items) {
    // The item id breaks ties between equal sort ids, so the order does not depend on which quest
    // named an item first.
    std::ranges::sort(items, {}, [](uint32_t item) { return std::pair(ItemUtility::GetSortId(item), item); });
    // Names are written for one or two items; from three on, each shows only its icon and count.
    // The full number decides, before the cut to four below.
    const bool hasNames = items.size() <= 2;
    GetElement(Img_PanelT_ItemStockSet).SetActive(!items.empty());
    // Items past the limit are dropped from the end of the sorted order: of five, the fifth is not
    // shown.
    quest.FillList(Node_Items_Item, std::min(items.size(), MostStockedItems), [&](int i) {
        const uint32_t item = items[size_t(i)];
        GetElement(SAtlas_Item_Icon, i).ChangeAtlasSprite(ItemUtility::GetItemTextureName(item));
        GetElement(TxtLabel_Item_Name, i).SetText(hasNames ? ItemUtility::GetItemName(item) : "");
        GetElement(TxtLabel_Item_Count, i).SetText(ItemUtility::GetOwnedItemCountString(item));
    });
}

// --- Its cells

// What is over leaves the list, but for rewards that are shown as received. A tower shows all its floors.
bool QuestPartsQuestList::IsQuestSelectable(uint32_t questId) {
    const int32_t status = GetQuestStatus(questId);
    const bool isReward =
        RowOrEmpty(Accessor::SpecialQuest, Row(questId).specialQuestCondition).type == QUESTENUMERATION::SpecialQuestTypeReward;
    // Quests of reward events pass whatever their status, which keeps received rewards in the
    // list.
    if (questId == 0 || (!IsSelectableStatus(status) && !isReward)) return false;
    // Comes after the status check, so a floor is spared only the release flag and the story test
    // below.
    if (GetQuestType(questId) == QUESTENUMERATION::TypeTower) return true;
    // A cleared story quest is dropped here even if its status counted as selectable above.
    return IsReleaseFlagQuestCleared(questId) && !(GetQuestType(questId) == QUESTENUMERATION::TypeStory && IsClearedStatus(status));
}

void QuestPartsQuestList::SetupQuestPanelListInManual() {
    // Takes the flag and clears it in one step, so opening again without a new Setup keeps the
    // cells as they are, and isFinishedSetup becomes true.
    if (!std::exchange(hasUpdate, false)) return;
    used = 0;
    for (const QuestInfo& info : currentQuestInfoList) {
        if (!IsQuestSelectable(info.id)) continue;
        // The new cell's copy number equals its place in the pool, which OnUIEvent relies on. With
        // 8 cells and 10 quests, copies 8 and 9 are added here; a later list of 3 resets cells 3
        // to 9 below.
        if (used == panels.size()) panels.push_back(std::make_unique<QuestPanel>(quest, int(used)));
        panels[used++]->Setup(info, specialQuestType);
    }
    for (size_t i = used; i < panels.size(); ++i) panels[i]->Reset();
    GetElement(Txt_panelSet_Empty).SetActive(used == 0);
    ShowRulesOrMissions();
    // Needs the filled cells and `used`, and must run before the selected id is cleared.
    SetScrollPosition();
    // The wanted quest counts for one build only; the next list starts at the top unless an id is
    // set again.
    selectedQuestId = 0;
}

void QuestPartsQuestList::OnOpen() { SetupQuestPanelListInManual(); }

void QuestPartsQuestList::ShowRulesOrMissions() {
    const UIElementObject toggle = GetElement(Tog_PanelT_Btnmission);
    const bool isAdvent = specialQuestType == QUESTENUMERATION::SpecialQuestTypeAdvent;
    GetElement(TxtLabel_mission_Textmission01).SetMessageId(isAdvent ? MsgId::QuestAdventMissionInfo : MsgId::QuestMissionInfo);
    // Missions are shown only if the toggle exists, is active and is on. A toggle hidden by Setup
    // therefore gives the rules, whatever its state.
    const bool isRuleView = !toggle.GetSceneObject() || !toggle.GetSceneObject()->IsActiveSelf() || !toggle.GetToggle()->IsOn();
    for (size_t i = 0; i < used; ++i) panels[i]->SetupRuleAndMissionText(isRuleView);
}

void QuestPartsQuestList::SetScrollPosition() {
    auto* scroll = GetElement(ScrRect_panelSet_ScrollView_1).GetComponent<ScrollRect>();
    if (!scroll) return;
    const bool isTower = specialQuestType == QUESTENUMERATION::SpecialQuestTypeTower;
    int cell = 0;
    float position = 1;  // the top
    if (isTower) {  // the highest floor is the first
        const Data::QuestList* quests = Global::questList();
        const NwoTowerInfo* tower = quests ? quests->GetTowerEventInfo(quest.selectedEventId) : nullptr;
        // Points at the floor after the one reached. With 20 floors and `arrival_floor` 5 this
        // gives cell 14, and as cell 0 is floor 20, that is floor 6. With all 20 reached it gives
        // -1, which leaves the list at the top.
        if (tower) cell = int(used) - tower->arrival_floor - 1;
        else position = 0;
    } else {
        auto found =
            std::find_if(panels.begin(), panels.begin() + int(used), [&](const auto& panel) { return panel->questId == selectedQuestId; });
        // An id that is 0 or not among the used cells leaves the list at the top.
        if (selectedQuestId != 0 && found != panels.begin() + int(used)) cell = int(found - panels.begin());
    }
    const SceneObject* object = cell > 0 ? quest.GetObject(Btn_Content_uiQuestPanelset, cell) : nullptr;
    // Counts by the cell's place among its siblings in the content, not by its number in the pool.
    if (object) position = ScrollAreaUtility::GetVerticalScrollNormalizedPositionFromChild(scroll, object->GetSiblingIndex());
    ScrollAreaUtility::SetScrollNormalizedPositionAndContentForceRebuild(scroll, position);
}

void QuestPartsQuestList::SetupBannerTower(uint32_t eventId, bool isShown) {
    GetElement(Btn_uiQuest01_BunnerTowerPos).SetActive(false);
    // Leaves before the release below, so other lists do not disturb the banners held by the
    // shared manager.
    if (!isShown) return;
    quest.bannerManager->Release();
    const NwoBanner* data = quest.GetSpecialQuestBannerData(eventId);
    if (!data) return;
    // The picture arrives later, so the place stays hidden until the callback reports that it was
    // loaded.
    quest.bannerManager->RegisterBanner(Btn_uiQuest01_BunnerTowerPos, Btn_uiQuest01_BunnerTowerPos, UISceneBase::OriginalObject)
        ->RequestLoad(*data, this, [this](bool isLoaded) { GetElement(Btn_uiQuest01_BunnerTowerPos).SetActive(isLoaded); });
}

// --- Touches

void QuestPartsQuestList::OnUIEvent(UIEvent& event) {
    const bool isPress = (event.eventType & UIEventType::On) == UIEventType::On;
    // Cells past `used` may still exist but are hidden, so their index counts as no quest, as does
    // a negative one.
    const uint32_t questId = event.index >= 0 && size_t(event.index) < used ? panels[size_t(event.index)]->questId : 0;
    // Handled before the filter for presses, so each event of the toggle redraws the texts.
    if (event.uniqueId == Tog_PanelT_Btnmission) return ShowRulesOrMissions();
    if (!isPress) return;
    if (event.uniqueId == Btn_uiQuest01_BgBlackout) return quest.OnBackEvent();
    if (questId == 0) return;
    if (event.uniqueId == Btn_uiQuestPanelset_BtnCampaign)
        BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryQuest, GetQuestType(questId));
    // The checks run in this order and stop at the first that fails, so a quest whose period is
    // over is not tested further.
    if (event.uniqueId != Btn_Content_uiQuestPanelset || !ConfirmOverQuestPeriod(questId) || !ConfirmQuestPlayable(questId, true)) return;
    // Compares exactly, unlike the mask above: an event that carries more bits than On runs the
    // checks but does not enter the quest.
    if (event.eventType == UIEventType::On) SelectQuest(questId);
}

void QuestPartsQuestList::SelectQuest(uint32_t questId, CommonDialogType whenTooMuch) {
    Data::LocalData& player = Global::localData();
    // Stored before the stamina test, so the id is in place for both ways into the start scene: at
    // once, or later from the recovery callback.
    player.temporary->SetCurrentSelectedQuestId(questId);
    const int32_t cost = int32_t(GetQuestCostStamina(questId));
    if (player.GetCurrentStamina() >= cost) return quest.ChangeSceneToQuestStart();
    Data::PlayerStatus* status = Global::playerStatus();
    // Tells a lack that recovery can fill from one that the player's maximum rules out. With cost
    // 50 and 20 left, a maximum of 40 opens the message, while one of 60 offers recovery up to 50.
    if (status && status->maxStamina() < cost)
        return Global::dialogManger().OpenDialogByMessageId(whenTooMuch, MsgId::errQuestStartNotEnoughStaminaMaxHeader,
                                                            MsgId::errQuestStartNotEnoughStaminaMaxMessage);
    DataUtility::StaminaRecoveryUntilSpecifiedValue(cost, quest.sceneId, this, [this] { quest.ChangeSceneToQuestStart(); }, {});
}

}  // namespace Orvane
