/*
 * Lists the items the player holds, one kind per tab. Choosing a tab runs ShowTab, which rebuilds
 * `items` and tells the list how many rows it now has; the list then calls ShowItem with an index
 * into `items` and the copy of the row element to fill. The callback and the list's setup must
 * come before the first ShowTab, because that call already hands the list its size.
 */
#include "screens/camp/CampPossessionItemSceneScript.h"

#include "core/ListUtility.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/SortTypes.h"
#include "scenes/CampPossessionItem.h"
#include "screens/camp/CampSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CampPossessionItem;
using ItemUtility::CampItemListType;

SCENE_SCRIPT(CampPossessionItemSceneScript);

namespace {

struct TabRow {
    CampItemListType type;
    int name;
    uint32_t title;
};
constexpr TabRow Tabs[] = {{CampItemListType::Valuables, 3807, UICOMMONTITLEGUIDESETTINGS::TitleGuideItemOwnedValuables},
                           {CampItemListType::Reinforce, 3808, UICOMMONTITLEGUIDESETTINGS::TitleGuideItemOwnedStrengthen},
                           {CampItemListType::Limited, 3809, UICOMMONTITLEGUIDESETTINGS::TitleGuideItemOwnedPeriodLimited}};

}  // namespace

void CampPossessionItemSceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }

void CampPossessionItemSceneScript::OnInEventPreStart() {
    list.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) { ShowItem(row.index, row.duplicateIndex); });
    list.Setup(*this, GLayout_Viewport_Items, CanvasGroup_Items_Item);
    ShowTab(0);
}

void CampPossessionItemSceneScript::OnInEventPost() { GetElement(AnimGrp_uiPossession01_List).PlayAnimation("In"); }

void CampPossessionItemSceneScript::OnBackEvent() { CampSceneScript::ReturnTo(CampPage::Reading); }

BottomMenuTabs CampPossessionItemSceneScript::CreateBottomMenuTabSetting() {
    // The index handed back is the position in Tabs, so the order of that table is the order of
    // the tabs.
    return MakeBottomMenuTabs(Tabs, &TabRow::name, [this](int index) { ShowTab(index); });
}

void CampPossessionItemSceneScript::ShowTab(int next) {
    tab = next;
    const TabRow& row = Tabs[tab];
    items = Data::GetItemSortList(true);
    // Keeps entries of this tab's kind with a count above zero: of three materials held 5, 0 and 2
    // times, two rows remain on the materials tab.
    std::erase_if(items, [&](const auto& item) { return ItemUtility::GetItemListType(item->itemId) != row.type || item->num <= 0; });
    GetElement(TxtLabel_List_Nothing).SetActive(items.empty());
    list.SetLimited(int(items.size()));
    list.ResetPosition();
    OpenTitleAndGuide(row.title);
}

void CampPossessionItemSceneScript::ShowItem(int index, int copy) const {
    // An index outside `items` leaves the row's elements untouched.
    if (!ListUtility::IsInRange(items, index)) return;
    const Data::DataItem& item = *items[size_t(index)];
    IconSetSceneScript::Show(GetElement(Img_Item_Icon, copy), copy, items[size_t(index)]);
    if (IconSetSceneScript* icons = IconSetSceneScript::Find())
        icons->FindIcon(SceneId, copy)->GetItemIcon().SetHasNumActive(false, 0);  // it stands beside the name
    GetElement(Txt_Item_Name, copy).SetText(ItemUtility::GetItemName(item.itemId, true));
    GetElement(Txt_Item_Note, copy).SetText(item.description());
    GetElement(TxtLabel_Item_Count, copy).SetText(ItemUtility::GetOwnedItemCountString(item.itemId, item.num));
    const std::string end =
        ItemUtility::GetItemListType(item.itemId) == CampItemListType::Limited ? ItemUtility::GetItemEndDate(item.itemId) : "";
    // Label and date are switched both on and off, since a reused copy may still show those of the
    // item it held before.
    GetElement(TxtLabel_Item_Until, copy).SetActive(!end.empty());
    GetElement(TxtLabel_Item_EndDate, copy).SetActive(!end.empty());
    GetElement(TxtLabel_Item_EndDate, copy).SetText(end);
}

}  // namespace Orvane
