/*
 * Lets the player change the abilities and kits of the screen's Zenbel on a plan, which is sent
 * only when it is confirmed. Opening the page, or a change reported by the screen while it is
 * shown, starts the plan and both lists afresh. A touch in the list goes through OnClickIcon into
 * the chosen place of the plan, and Refresh then redraws icons, text, buttons and the common view
 * from it. The chosen place also decides which tab is seen, so no tab is stored. The lists ask
 * GetStatus how each icon is marked.
 */
#include "screens/zenbel/ZenbelSetAbilityPage.h"

#include "core/SceneController.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "scenes/ZenbelSetAbility.h"
#include "screens/icons/SortDialogSceneScript.h"
#include "screens/zenbel/ZenbelStrengthenCommonView.h"
#include "screens/zenbel/ZenbelStrengthenDialogs.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/ZenbelAbility.h"
#include "ui/layout/LayoutUtility.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelSetAbility;
using Data::DataItem, Data::ZenbelAbility;

// Holds the elements of the page. A held icon tells what it does.
class ZenbelSetAbilitySceneScript : public UISceneBase,
                                    public IUsingDetail,
                                    public IUsingDetailAttachedItemDetail,
                                    public IUsingDetailAttachedAbilityDetail {
public:
    bool usingItemDetail() const override { return true; }
    bool usingAbilityDetail() const override { return true; }
};
SCENE_SCRIPT(ZenbelSetAbilitySceneScript);

namespace {

constexpr uint64_t Tabs[] = {Tog_TabSet_ToggleTab01, Tog_TabSet_ToggleTab02};

// Brings both kinds of list entry into the form that the plan stores. Data that is neither an
// ability nor an item, such as the empty data of the remove button, gives a default ability.
ZenbelAbility ToAbility(const IconData& data) {
    if (const auto* ability = GetIf<ZenbelAbility>(data)) return *ability;
    const auto* item = GetIf<DataItem>(data);
    if (!item) return {};
    const ITEMZENBELABILITYKIT& kit = RowOrEmpty(Accessor::ItemZenbelAbilityKit, item->itemId);
    // The item id goes along as the kit id, by which GetStatus tells a kit from a learnt ability.
    return {kit.abilityBaseId, kit.value, false, false, item->itemId};
}

std::vector<uint32_t> GetIds(const ZenbelStrengthenUtility::Abilities& abilities) {
    std::vector<uint32_t> ids;
    for (const ZenbelAbility& ability : abilities) ids.push_back(ability.uid);
    return ids;
}

}  // namespace

ZenbelSetAbilityPage::ZenbelSetAbilityPage(ZenbelStrengthenSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiZenbelSetAbility01), screen(screen) {
    // Removing is a click with empty data: OnClickIcon then puts a default ability into the chosen
    // place.
    OnClick(Btn_Panel_Remove, [this] { OnClickIcon(IconListModule::RemoveButtonIndex, {}); });
    OnClick(Btn_Panel_BtnCANCEL, [this] { this->screen.Back(); });
    OnClick(Btn_Panel_BtnDECIDE, [this] { Decide(); });
    // A tab is opened by choosing a place in it: place 0 for Special, the place numbered
    // SpecialPlaces for Additional.
    for (const Tab tab : {Special, Additional})
        OnClick(Tabs[tab], [this, tab] { ChoosePlace(tab == Special ? 0 : AbilityPlan::SpecialPlaces); });
    OnClick(Btn_Panel_sortBtn, [this] {
        Borrow<SortDialogSceneScript>(SCENES::SortDialog, this, [this](SortDialogSceneScript& dialog) {
            const IconListModule& kits = *lists[Additional];
            // The answer looks the list up again instead of keeping kits, because MakeLists may
            // have replaced the modules while the dialog was open.
            dialog.Open(kits.sortDialogType(), kits.sortType, this,
                        [this](int sortType) { Sort(sortType, lists[Additional]->isAscendingSort); });
        });
    });
    OnClick(Btn_Panel_UpDownBtn, [this] { Sort(lists[Additional]->sortType, !lists[Additional]->isAscendingSort); });
    // While the page is hidden nothing is rebuilt, as OnOpen calls Begin anyway.
    screen.onChange.Add(this, [this] {
        if (IsShow()) Begin();
    });
}

void ZenbelSetAbilityPage::OnOpen() {
    // Has to come before Begin: Show marks no place as chosen and draws what is worn, which would
    // wipe the plan and the mark that Refresh draws at the end.
    screen.GetCommon()->Show();
    MakeIcons();
    Begin();
}

// Drops unsaved choices but keeps the chosen place. With no Zenbel on the screen, a default one
// stands in, here and in MakeLists.
void ZenbelSetAbilityPage::Begin() {
    plan.Begin(screen.zenbel ? *screen.zenbel : Data::Zenbel());
    MakeLists();
    ShowTab();
}

// --- What there is to choose from

void ZenbelSetAbilityPage::MakeLists() {
    const Data::Zenbel zenbel = screen.zenbel ? *screen.zenbel : Data::Zenbel();
    kitsOfOthers = ZenbelStrengthenUtility::GetOtherZenbelAbilityKitIds(zenbel);
    waitsForLevel = GetIds(ZenbelStrengthenUtility::GetLevelAbilityList(zenbel));
    waitsForPoints = GetIds(ZenbelStrengthenUtility::GetUnableAbilityList(zenbel));
    for (const ZenbelAbility& own : zenbel.ownAbilities)  // perhaps on another path
        for (auto* waiting : {&waitsForLevel, &waitsForPoints}) std::erase(*waiting, own.uid);

    // What is new comes first.
    auto abilities = ZenbelStrengthenUtility::GetZenbelAbilityList(zenbel);
    // The sort key is the position in news, and whatever is not found there gets the size of news.
    // With news {7, 9}, the abilities 3, 9, 7, 5 get the keys 2, 1, 0, 2 and become 7, 9, 3, 5.
    // The sort must be stable so that 3 and 5 keep their order.
    std::ranges::stable_sort(abilities, {},
                             [&](const ZenbelAbility& one) { return std::ranges::find(screen.news, one.uid) - screen.news.begin(); });
    std::vector<IconData> special, kits;
    for (const ZenbelAbility& ability : abilities) special.emplace_back(std::make_shared<ZenbelAbility>(ability));
    for (const auto& item : ItemUtility::GetItemListByCategory(ItemCategory::ZenbelAbilityKit)) kits.emplace_back(item);

    auto make = [this](IconListKind kind, std::vector<IconData> items, uint32_t option) {
        return std::make_shared<IconListModule>(
            kind, this,
            IconListSettings{.settingId = ICONLISTSETTING::ZenbelSetAbilityZenbelSet, .items = std::move(items), .option = option});
    };
    // The order must match the Tab enum, since lists is indexed by it. New modules replace the old
    // ones here, so no pointer to a list may be kept across a call of MakeLists.
    lists = {make(IconListKind::Ability, std::move(special), IconListOption::PresetItem),
             make(IconListKind::AbilityKit, std::move(kits), IconListOption::DisablePossession)};
    UpdateSortData({lists[Additional]});
}

// Ends in ShowTab rather than Refresh, because the label, the arrow and the scroll position have
// to follow the new order too.
void ZenbelSetAbilityPage::Sort(int sortType, bool isAscending) {
    lists[Additional]->Sort(sortType, isAscending);
    SaveSortData({lists[Additional]});
    ShowTab();
}

IconStatus ZenbelSetAbilityPage::GetStatus(const IconData& data) {
    const ZenbelAbility ability = ToAbility(data);
    const bool isKit = ability.abilityKitId != 0;
    IconStatus status{.isUsing = plan.Wears(ability)};
    // A kit is taken when the other Zenbels wear at least as many as the player owns: with 2 owned
    // and 2 worn elsewhere it is blocked, with 3 owned one is left.
    if (const int32_t* worn = isKit ? kitsOfOthers.Find(ability.abilityKitId) : nullptr)
        status.isUsingOtherZenbel = *worn >= GetIf<DataItem>(data)->num;
    if (!isKit) {
        status.isLvRelease = ListUtility::Contains(waitsForLevel, ability.uid);
        // Waiting for a level hides waiting for points, so an ability found in both lists shows
        // just the first mark.
        status.isPtRelease = !status.isLvRelease && ListUtility::Contains(waitsForPoints, ability.uid);
        status.isUpdate = ListUtility::Contains(screen.news, ability.uid);
    }
    status.activate = !status.isUsing && !status.isUsingOtherZenbel && !status.isLvRelease && !status.isPtRelease;
    // Looks for the same category in the other places of the same group, special ones for
    // abilities and the rest for kits. The chosen place is left out, since its content would be
    // replaced. This mark comes after activate and does not change it.
    for (int other = 0; other < AbilityPlan::Places; ++other)
        status.isSameCategory |= other != place && AbilityPlan::IsSpecial(other) == !isKit && plan[other].isValid() &&
                                 plan[other].Row().category == ability.Row().category;
    return status;
}

// --- What is chosen

void ZenbelSetAbilityPage::ChoosePlace(int newPlace) {
    // Must be worked out before place is overwritten. Within one tab a Refresh is enough and the
    // list stays where it was scrolled; another tab needs ShowTab, which goes back to the start.
    const bool isSameTab = AbilityPlan::IsSpecial(place) == AbilityPlan::IsSpecial(newPlace);
    place = newPlace;
    // On a hidden page the choice is just remembered, and OnOpen shows it later. This lets a place
    // be chosen before the page opens.
    if (!IsShow()) return;
    if (isSameTab) Refresh();
    else ShowTab();
}

void ZenbelSetAbilityPage::OnClickIcon(int, const IconData& data) {
    plan.Put(place, ToAbility(data));
    Refresh();
}

// An unchanged plan just goes back, and one that loses nothing is sent at once. Otherwise the
// player is first shown what would be lost, and the plan is sent only on a yes.
void ZenbelSetAbilityPage::Decide() {
    const auto lost = plan.GetLost();
    if (!plan.HasChanged()) return screen.Back();
    if (lost.empty()) return screen.SetAbilities(plan);
    ZenbelResetSkillInfoDialogSceneScript::OpenFromSetAbility(lost, this, [this] { screen.SetAbilities(plan); });
}

// --- What is seen

void ZenbelSetAbilityPage::MakeIcons() {
    // Runs its course once, as filled icons end it early. If the icon pool is not found, nothing
    // is made and the next opening tries again.
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    if (!pool || !icons.empty()) return;
    const UIElementObject grid = GetElement(GLayout_Window_Icons);
    std::vector<UIElementObject> places;
    // Only as many icons are made as the grid can show, and scrolling reuses them. They are
    // counted while the content node still stands in the grid, so it may be moved out only
    // afterwards.
    for (int i = 0; i < LayoutGroupUtility::CalcShowableNumInGridLayout(grid).showableNum; ++i) {
        IconSet& icon = pool->Duplicate(grid.GetSceneObject(), SceneId, i);
        // The event carries the number of the icon copy, which cells turns into the index in the
        // list. The list is looked up at the touch, so the same icons serve both tabs.
        icon.SetEventAllIcon(UIEventType::On, this, [this](UIEvent& event) { GetList()->OnClick(cells.GetIndex(event.index)); });
        icons.emplace_back(&icon);
        places.push_back(icon.node);
    }
    GetElement(Node_Icons_Content).GetSceneObject()->SetParent(GetRoot().GetSceneObject(), false);  // it only gave the cells their size
    GetElement(Node_Icons_Content).SetActive(false);
    cells.Setup(grid, places);
    SceneObject* remove = GetElement(Btn_Panel_Remove).GetSceneObject();
    remove->SetParent(grid.GetSceneObject(), false);
    remove->SetActive(true);
    cells.AddTopFixedObject(*remove);
    // When a copy moves to another cell, the icon with that key is filled again with the entry now
    // at cell.index.
    cells.RegisterCallback(this, [this](ReusingLayoutController::UpdateData cell) {
        for (const auto& icon : icons)
            if (icon && icon->key == cell.duplicateIndex) GetList()->UpdateIcon(cell.index, *icon, false);
    });
}

void ZenbelSetAbilityPage::ShowTab() {
    const bool isSpecial = AbilityPlan::IsSpecial(place);
    for (const Tab tab : {Special, Additional}) GetElement(Tabs[tab]).ToggleSilently((tab == Special) == isSpecial);
    for (const uint64_t button : {Btn_Panel_sortBtn, Btn_Panel_UpDownBtn}) GetElement(button).SetActive(!isSpecial);
    GetElement(TxtLabel_sortBtn_Text).SetMessageId(lists[Additional]->GetSortMessageId());
    GetElement(AnimGrp_UpDownBtn_Direction).PlayAnimation(lists[Additional]->isAscendingSort ? "Up" : "Down");
    GetElement(TxtLabel_ListArea_Empty).SetActive(GetList()->items.empty());
    // The cells need the length of the new list before they go back to the start, and Refresh
    // comes last so that it fills the icons by their new indices.
    cells.SetLimited(GetList()->itemNum());
    cells.ResetPosition();
    Refresh();
}

void ZenbelSetAbilityPage::Refresh() {
    // Copies that are not active are passed over, and the cell callback fills them when they are
    // used again.
    for (const auto& icon : icons)
        if (icon && icon->node.GetSceneObject() && icon->node.GetSceneObject()->IsActive())
            GetList()->UpdateIcon(cells.GetIndex(icon->key), *icon, true);
    constexpr int ChooseAbility = 7373, ChooseKit = 7374;
    if (plan[place].isValid()) GetElement(TxtLabel_Panel_Attention).SetText(plan[place].GetDescription());
    else GetElement(TxtLabel_Panel_Attention).SetMessageId(AbilityPlan::IsSpecial(place) ? ChooseAbility : ChooseKit);
    GetElement(Btn_Panel_Remove).SetButtonInteractable(plan[place].isValid());
    GetElement(Btn_Panel_BtnDECIDE).SetButtonInteractable(plan.HasChanged());
    screen.GetCommon()->ShowPlaces(plan, place);
}

}  // namespace Orvane
