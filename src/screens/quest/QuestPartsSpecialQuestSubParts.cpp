/*
 * Shows an event's banner, remaining time and exchange items, and leads from them to a shop, a
 * gacha or an item's details. Setup stores the event id, and the other methods look up the event's
 * row by it whenever they need it, so it must be set before they have anything to show. Update
 * redraws the time once per interval, while a click on the exchange button and a long press on an
 * item take separate paths.
 */
#include "screens/quest/QuestPartsSpecialQuestSubParts.h"

#include "core/ListUtility.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "scenes/Quest.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/quest/QuestChecks.h"
#include "screens/quest/QuestPartsTopList.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::Quest;

// Minutes are the smallest unit displayed, so a redraw per minute is enough.
static constexpr float LimitEvery = 60;  // seconds

static const SPECIALQUEST& EventRow(uint32_t eventId) { return RowOrEmpty(Accessor::SpecialQuest, eventId); }

QuestPartsSpecialQuestSubParts::QuestPartsSpecialQuestSubParts(QuestSceneScript& scene)
    : UIPartsBase(scene, Canvas_uiQuestSpecial01), quest(scene) {
    // The button has its own click handler; OnUIEvent deals only with long presses on items.
    OnClick(Btn_panelSet02_BtnExchange, [this] { OpenExchange(); });
}

// Drops the empty places of the row, so indexes count real items only: {5, 0, 7} becomes {5, 7},
// and index 1 means 7. Setup and OnUIEvent both use this list, which keeps a pressed cell and its
// item in step.
static std::vector<uint32_t> ListItems(uint32_t eventId) {
    const auto& listed = EventRow(eventId).eventItemList;
    std::vector<uint32_t> items(listed.begin(), listed.end());
    std::erase(items, 0u);
    return items;
}

// Advent medals have a shop that is always open.
bool QuestPartsSpecialQuestSubParts::IsConstantShop(uint32_t eventId) {
    return std::ranges::count(EventRow(eventId).eventItemList, ITEMSTACKEXCHANGE::AdventMedal) > 0;
}

void QuestPartsSpecialQuestSubParts::Setup(uint32_t newEventId) {
    // Must come first, as SetupBanner and the time display read the member.
    eventId = newEventId;
    SetupBanner();
    const SPECIALQUEST& event = EventRow(eventId);
    // The first place alone decides: if it is 0, the whole exchange panel is hidden and its
    // contents are left untouched.
    GetElement(AnimGrp_uiQuestSpecial01_panelSet02).SetActive(event.eventItemList[0] != 0);
    if (event.eventItemList[0] == 0) return;
    // A shop wins over a gacha when an event has both; OpenExchange tests in the same order, so
    // the label matches where the button leads.
    const bool hasShop = event.eventShopId != 0 || IsConstantShop(eventId);
    if (hasShop || event.eventGachaId != 0)
        GetElement(TxtLabel_Exchange_TextExchange).SetMessageId(hasShop ? MsgId::UISpecialQuestExchange : MsgId::UISpecialQuestGacha);
    const std::vector<uint32_t> items = ListItems(eventId);
    quest.FillList(Btn_ExchangeList_Item, items.size(), [&](int i) {
        const uint32_t item = items[size_t(i)];
        GetElement(SAtlas_Item_IconExchange, i).ChangeAtlasSprite(ItemUtility::GetItemTextureName(item));
        GetElement(TxtLabel_Item_ItemName, i).SetText(ItemUtility::GetItemName(item));
        GetElement(TxtLabel_Item_ItemNum, i)
            .SetText(MessageManager::GetMessage(MsgId::UICommonMultiply) +
                     ItemUtility::NumberToCommaSeparateMax(item, ItemUtility::GetItemCount(item)));
    });
}

void QuestPartsSpecialQuestSubParts::SetupBanner() {
    quest.bannerManager->Release();
    GetElement(AnimGrp_uiQuestSpecial01_BunnerPos).SetActive(true);
    // The event's own picture is set first, so something is visible while a banner is requested,
    // or if there is no data for one.
    GetElement(Btn_uiQuestSpecial01_BunnerPos)
        .ChangeSprite(quest.spriteCache.GetResource(std::string(EventRow(eventId).questButtonTextureName)));
    ShowLimit();
    if (const NwoBanner* data = quest.GetSpecialQuestBannerData(eventId))
        quest.bannerManager->RegisterBanner(Btn_uiQuestSpecial01_BunnerPos, Btn_uiQuestSpecial01_BunnerPos, UISceneBase::OriginalObject)
            ->RequestLoad(*data);
}

void QuestPartsSpecialQuestSubParts::ShowLimit() {
    constexpr QuestLimit Limit{CanvasGroup_LimitedSet_LimitedScheduleSet_1, CanvasGroup_LimitedSet_LimitedTimeSet_1,
                               TxtLabel_LimitedScheduleSet_ScheduleNum_1, TxtLabel_LimitedTimeSet_TimeNumH_1,
                               TxtLabel_LimitedTimeSet_TimeNumM_1};
    // Reset here rather than in Update, so a redraw by Setup also starts a full interval.
    sinceLimit = 0;
    Limit.Show(quest, UISceneBase::OriginalObject, QuestUtility::GetSpecialQuestEventEndTime(eventId));
}

void QuestPartsSpecialQuestSubParts::Update(float deltaTime) {
    // Before the first Setup the id is 0, and the short circuit keeps the time from being counted
    // at all.
    if (eventId != 0 && (sinceLimit += deltaTime) >= LimitEvery) ShowLimit();
}

void QuestPartsSpecialQuestSubParts::OpenExchange() {
    const SPECIALQUEST event = EventRow(eventId);
    if (event.eventShopId != 0) return ShopScene::ChangeScene(ShopProductType::ExchangeEvent, int32_t(event.eventShopId), false);
    if (IsConstantShop(eventId)) return ShopScene::ChangeScene(ShopProductType::ExchangeAdvent, -1, false);
    // With neither shop nor gacha the button does nothing.
    if (event.eventGachaId == 0) return;
    GachaRoot::ChangeGachaScene(event.eventGachaId, SCENES::Quest, false);
}

void QuestPartsSpecialQuestSubParts::OnUIEvent(UIEvent& event) {
    if (event.uniqueId != Btn_ExchangeList_Item || event.eventType != UIEventType::PressLong) return;
    std::vector<uint32_t> items = ListItems(eventId);
    // The index is tested against the list read just now, so one outside it opens no dialog.
    if (ListUtility::IsInRange(items, event.index))
        IconInfoDialogSceneScript::ShowDialog(items[size_t(event.index)], SCENES::Quest, Owner::Nobody(), {});
}

}  // namespace Orvane
