/*
 * Shows a scrolling list of pooled icons for one screen at a time. `now` holds the present use:
 * its modules decide the entries, their order and what a click does, while this scene supplies the
 * cells, tabs, labels and scroll position. Open stores the use, ShowOptions and SetupList bring
 * the widgets in line with it, and the reusing layout calls back into UpdateIcon for the cells it
 * fills. A use whose screen is still active goes onto `below` when another screen opens the list,
 * and GiveBack takes it out again after a close. For details, RequestOpenDetail hides the list and
 * marks the use as away, and ClosedDetail brings it back.
 */
#include "screens/icons/IconListSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SortTypes.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "scenes/IconList.h"
#include "screens/friend/OwnProfile.h"
#include "screens/icons/SortDialogSceneScript.h"
#include "tables/Scenes.h"
#include "ui/TextColors.h"
#include "ui/element/UIElementManager.h"
#include "ui/layout/LayoutUtility.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::IconList;

SCENE_SCRIPT(IconListSceneScript);

namespace {

constexpr float SwitchSeconds = 3;
// Indexed by tab together with TabTexts, so both need ModuleNumMax entries in the same order.
constexpr uint64_t Tabs[] = {Tog_Tabs_Tab1, Tog_TabSet_ToggleTab02, Tog_Tabs_Tab3};
constexpr uint64_t TabTexts[] = {TxtLabel_Tab1_Text, TxtLabel_ToggleTab02_Text, TxtLabel_Tab3_Text};
constexpr uint64_t Buttons[] = {Btn_uiIconList_Departure, Btn_uiIconList_Disassembly};
constexpr uint64_t ExchangeIcons[] = {CanvasGroup_Exchange_Exchange1, CanvasGroup_Exchange_Exchange2, CanvasGroup_Exchange_Exchange3};
constexpr uint64_t ExchangeTexts[] = {Txt_Exchange1_Count, Txt_Exchange2_Count, Txt_Exchange3_Count};

OutGameBottomMenuSceneScript* FindBottomMenu() {
    return Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu);
}

}  // namespace

void IconListSceneScript::Load(Owner owner, std::function<void(IconListSceneScript&)> onLoaded) {
    auto finish = [onLoaded = std::move(onLoaded)] {
        auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SceneId);
        if (list && list->IsInitialized() && onLoaded) onLoaded(*list);
    };
    // The icon set comes first because MakeIcons does nothing until IconSetSceneScript::Find
    // returns a pool.
    IconSetSceneScript::Load(owner,
                             [owner, finish](IconSetSceneScript&) { Global::sceneController().EnsureLoaded(SceneId, owner, finish); });
}

void IconListSceneScript::OnPreAwake() { Needs({SCENES::SortDialog}); }

void IconListSceneScript::OnInitialize() {
    page = std::make_shared<UIPartsBase>(*this, Canvas_uiIconList);
    page->Initialize();
    // Read before ShowOptions first writes this label, since it is the text that comes back
    // whenever a use leaves buttonText empty.
    usualButtonText = GetElement(TxtLabel_Departure_TextDeparture).GetTextString();
    for (uint64_t id : {Img_uiIconList_Total, Txt_ListArea_Empty}) GetElement(id).SetActive(false);

    // Where nobody is chosen, the first place of the list takes the choice back.
    SceneObject* remove = GetObject(Btn_uiIconList_Remove);
    remove->SetParent(GetObject(GLayout_Window_Icons), false);
    GetObject(Node_Icons_Content)->SetParent(GetObject(Canvas_uiIconList), false);  // it only gave the cells their size
    GetElement(Node_Icons_Content).SetActive(false);
    ShowOptions();

    reusingLayout.RegisterCallback(
        this, [this](ReusingLayoutController::UpdateData cell) { UpdateIcon(cell.duplicateIndex, cell.index, false); });
    OwnProfile::Instance().onAnswer.Add(this, [this] { UpdateIcons(false); });  // the hero may look different now
    OnClick(Btn_uiIconList_Remove, [this] {
        if (IsOpen() && currentModule()) currentModule()->OnClick(IconListModule::RemoveButtonIndex);
    });
    OnClick(Btn_uiIconList_Sort, [this] {
        auto* dialog = Global::sceneController().FindSceneBase<SortDialogSceneScript>(SCENES::SortDialog);
        const IconListModule* module = currentModule();
        if (IsOpen() && dialog && module)
            dialog->Open(module->sortDialogType(), module->sortType, this, [this](int sortType) { Sort(sortType); });
    });
    OnClick(Btn_uiIconList_Order, [this] {
        IconListModule* module = currentModule();
        if (!IsOpen() || !module) return;
        // The same sort type with the direction turned round; the saved position is then dropped
        // so that Reset starts from the top.
        module->Sort(module->sortType, !module->isAscendingSort);
        module->position.reset();
        Reset();
    });
    OnClick(Btn_uiIconList_Filter, [this] {
        // The answer is also stored in the options, so that ShowOptions writes the same text again
        // when the list is given back.
        if (IsOpen() && now.host && now.options.onFilterClick)
            GetElement(TxtLabel_Filter_Text).SetText(now.options.filterText = now.options.onFilterClick());
    });
    for (uint64_t button : Buttons)
        OnClick(button, [this] {
            // A copy, because the callback may call Open, which replaces `now` and with it the
            // function that is running.
            if (const auto press = now.options.onButton; press && IsOpen() && now.host) press();
        });
    for (int tab = 0; tab < ModuleNumMax; ++tab) OnClick(Tabs[tab], [this, tab] { OnPressTab(tab); });
}

// Some in each frame, while nobody has opened the list.
void IconListSceneScript::MakeIcons(int most) {
    const UIElementObject grid = GetElement(GLayout_Window_Icons);
    if (hasIcons || !IconSetSceneScript::Find()) return;
    LayoutGroupUtility::FitColumns(grid);
    const int needed = LayoutGroupUtility::CalcShowableNumInGridLayout(grid).showableNum;
    // Makes at most `most` icons in this call. With 30 needed and 4 a frame, seven frames make 28,
    // and the eighth makes the last 2 and goes on to Setup. The call from OpenAgain sets no such
    // limit and finishes at once.
    for (; int(icons.size()) < needed && most > 0; --most) MakeIcon();
    if (int(icons.size()) < needed) return;
    hasIcons = reusingLayout.fitsColumns = true;
    reusingLayout.Setup(grid,
                        [this](int number) { return size_t(number) < icons.size() ? icons[size_t(number)].second->node : MakeIcon(); });
    if (SceneObject* remove = GetObject(Btn_uiIconList_Remove)) reusingLayout.AddTopFixedObject(*remove);
}

UIElementObject IconListSceneScript::MakeIcon() {
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    if (!pool) return {};
    // The index is the present count, so each icon must be added to `icons` before the next is
    // made; otherwise Duplicate would return the same set again.
    IconSet& icon = pool->Duplicate(GetObject(GLayout_Window_Icons), SceneId, int(icons.size()));
    icon.SetEventAllIcon(UIEventType::On, this, [this](UIEvent& event) {
        if (!IsOpen() || !currentModule()) return;
        const std::shared_ptr<IconListModule> module = now.modules[size_t(now.tab)];  // the click may bring another list
        module->OnClick(reusingLayout.GetIndex(event.index));
        if (!module->Has(IconListOption::MultiSelectMode)) return;
        UpdateIconStatusAll();
        if (module->isMultiSelectCapacityOver())
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::MultiSelectCapacityOverHeader,
                                                         MsgId::MultiSelectCapacityOver);
    });
    icon.SetEventAllIcon(UIEventType::Disable, this, [this](UIEvent& event) {
        if (IsOpen() && currentModule()) currentModule()->OnClickDisable(reusingLayout.GetIndex(event.index));
    });
    icons.emplace_back(icon.key, &icon);
    return icon.node;
}

void IconListSceneScript::OnUpdate() {
    if (IsOpen() && !now.host) Close({}, true, true, true);  // the next screen did not ask for it
    constexpr int IconsAFrame = 4;
    MakeIcons(IconsAFrame);
    // Stays in the range from 0 up to but not including 3: 2.99 plus 0.02 becomes 0.01.
    clock = std::fmod(clock + GetWorld().deltaTime, SwitchSeconds);
}

// Only the present modules need saving here, as Open saves a use before it goes onto `below`.
void IconListSceneScript::OnRelease() { SaveSortData(now.modules); }

// --- Opening and closing

void IconListSceneScript::Open(uint32_t owner, std::function<void()> onReturn, IconListModules newModules, Options newOptions) {
    // A null module is refused as well, because SetupList dereferences the current one without a
    // test.
    if (newModules.empty() || newModules.size() > ModuleNumMax || ListUtility::Contains(newModules, nullptr)) return;
    const Ref<UISceneBase> host = UIElementGlobalManager::Instance().FindScreen(owner);
    // The last tab is carried over, unless the old use is set aside or the new one has too few
    // modules: tab 2 with two modules becomes 0.
    int tab = now.tab;
    // Who is hidden until the list has closed would never come back.
    if (IsOpen() && now.host && !now.IsThere() && now.host != host)
        if (const auto comeBack = std::exchange(now.onReturn, nullptr)) comeBack();
    // Tested after comeBack, which may have made the old host active again; its use is then kept
    // as well, with onReturn already spent. A use that is away for details counts too, though its
    // list is hidden and Hide has saved its position.
    if ((IsOpen() || now.isAway) && now.IsThere() && now.host != host) {
        if (IsOpen()) SavePosition();
        SaveSortData(now.modules);
        below.push_back(std::move(now));
        tab = 0;
    }
    if (!ListUtility::IsInRange(newModules, tab)) tab = 0;
    now = {owner, host, std::move(newModules), std::move(newOptions), std::move(onReturn), tab};
    UpdateSortData(now.modules);
    ShowOptions();
    OpenAgain(now.options.openBottomMenu);
}

void IconListSceneScript::OpenAgain(bool openBottomMenu) {
    ownerSceneId = now.owner;
    MakeIcons();
    page->Open();
    SetupList();
    // onShown may open the list for something else, so a copy is run, and only after the entries
    // are in place.
    if (const auto tell = now.options.onShown; tell && now.host) tell();
    if (auto* menu = FindBottomMenu(); menu && openBottomMenu) menu->Open(SceneId);
}

void IconListSceneScript::ShowOptions() {
    const Options& options = now.options;
    GetElement(Btn_uiIconList_Filter).SetActive(options.onFilterClick != nullptr);
    GetElement(TxtLabel_Filter_Text).SetText(options.filterText);
    GetElement(Img_uiIconList_Ground).GetComponent<Graphic>()->catchesTouches = options.catchesTouches;
    GetElement(TxtLabel_uiIconList_Info).SetText(options.header);
    GetElement(Img_uiIconList_PartyName).SetActive(!options.partyName.empty());
    GetElement(Txt_PartyName_Name).SetText(options.partyName);
    for (uint64_t button : Buttons) GetElement(button).SetActive(button == options.button);
    GetElement(TxtLabel_Departure_TextDeparture).SetText(options.buttonText.empty() ? usualButtonText : options.buttonText);
    for (uint64_t icon : ExchangeIcons) GetElement(icon).SetActive(options.hasExchange);
    GetElement(Btn_uiIconList_Remove).SetActive(options.removeButton != RemoveButton::Hide);
    GetElement(Btn_uiIconList_Remove).SetButtonInteractable(options.removeButton == RemoveButton::Active);
}

void IconListSceneScript::Close(std::function<void()> onClosed, bool isRestoreScene, bool closeBottomMenu, bool instantly) {
    // Cleared first, so that the bottom menu gets no tabs from the screen below while the list
    // closes.
    now.options.bottomMenuTab = nullptr;
    Hide(
        [this, onClosed = std::move(onClosed)] {
            // Before onClosed, so that a callback which opens the list again finds the earlier use
            // restored and can set it aside in turn.
            GiveBack();
            if (onClosed) onClosed();
        },
        isRestoreScene, closeBottomMenu, instantly);
}

void IconListSceneScript::GiveBack() {
    if (IsOpen()) return;
    // With A and B waiting and B's screen gone or inactive, B is dropped and A is the one given
    // back.
    std::erase_if(below, [](const Use& use) { return !use.IsThere(); });
    if (below.empty()) return;
    now = std::move(below.back());
    below.pop_back();
    ownerSceneId = now.owner;
    ShowOptions();
    // A use that is away still has its details in front; ClosedDetail opens the list for it later.
    if (!now.isAway) OpenAgain(false);
}

void IconListSceneScript::Hide(std::function<void()> onHidden, bool isRestoreScene, bool closeBottomMenu, bool instantly) {
    SavePosition();
    // Told once, when both the list and the menu have closed.
    auto left = std::make_shared<int>(1);
    auto finish = [left, host = now.host, onHidden = std::move(onHidden)] {
        if (--*left == 0 && host && onHidden) onHidden();
    };
    // RestoreBeforeScene takes no callback, so only the page is waited for. For Close the counter
    // goes from 1 to 2 before the call, so a menu that answers at once lowers it to 1 and cannot
    // finish ahead of the page.
    if (auto* menu = FindBottomMenu(); menu && closeBottomMenu) {
        if (isRestoreScene) menu->RestoreBeforeScene(SceneId);
        else ++*left, menu->Close(SceneId, finish);
    }
    SaveSortData(now.modules);
    page->Close(this, finish);
    if (instantly) page->SkipAnimation();
}

void IconListSceneScript::OnBackEvent() {
    if (!IsOpen()) return;
    // onReturn runs after the closing, and taking it out of `now` keeps it from running twice. A
    // Close from elsewhere does not run it.
    Close(std::exchange(now.onReturn, nullptr));
}

bool IconListSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (!IsOpen() || !currentModule() || currentModule()->Has(IconListOption::DisableDetail)) return false;
    // Set before Hide, so that a list opened from within the details puts this use on `below`
    // instead of overwriting it. The bottom menu is left standing.
    now.isAway = true;
    Hide(std::move(openDetail), false, false);
    // This local hides the member `below`. The host is asked to make way too, with an empty action
    // because the list already runs openDetail itself; with hasRoom there is no one to ask.
    IUsingDetail* below = GetHost();
    return below ? below->RequestOpenDetail([] {}) : true;  // the list itself opens it
}

void IconListSceneScript::ClosedDetail() {
    now.isAway = false;
    if (!now.host) return;  // the detail has led to another screen
    // notOpen counts for one return only. It then acts like the back key: the menu is restored and
    // onReturn runs instead of the list opening.
    if (!std::exchange(now.options.notOpen, false)) {
        OpenAgain(false);
    } else {
        if (auto* menu = FindBottomMenu()) menu->RestoreBeforeScene(SceneId);
        if (const auto callback = std::exchange(now.onReturn, nullptr)) callback();
    }
    if (IUsingDetail* below = GetHost()) below->ClosedDetail();
}

void IconListSceneScript::SavePosition() {
    // Kept in the module and not in the scene, so each tab returns to its own place.
    if (currentModule()) currentModule()->position = reusingLayout.GetPosition();
}

// --- What is shown

void IconListSceneScript::SetupList() {
    IconListModule& module = *currentModule();
    module.SetupViewListPre();
    for (int tab = 0; tab < ModuleNumMax; ++tab) {
        // A single module shows no tab at all; two show the first two and leave the third hidden.
        const bool isUsed = now.modules.size() > 1 && tab < int(now.modules.size());
        GetElement(Tabs[tab]).SetActive(isUsed);
        GetElement(Tabs[tab]).ToggleSilently(tab == now.tab);
        if (isUsed) GetElement(TabTexts[tab]).SetText(now.modules[size_t(tab)]->tabName());
    }
    for (uint64_t id : {Btn_uiIconList_Sort, Btn_uiIconList_Order}) GetElement(id).SetActive(!module.Has(IconListOption::DisableSort));
    if (module.Has(IconListOption::MultiSelectMode)) module.UpdateMultiSelect();
    if (!module.Has(IconListOption::IgnoreAutoNewIcon)) module.RequestUnsetNewFlagAPI();
    Reset();
    GetElement(Txt_ListArea_Empty).SetActive(module.noContentMessageId && module.items.empty());
    if (module.noContentMessageId) GetElement(Txt_ListArea_Empty).SetMessageId(module.noContentMessageId);
}

void IconListSceneScript::Reset() {
    const IconListModule* module = currentModule();
    if (!module) return;
    // The count comes first, then the top, then the saved position if there is one, so a module
    // without one starts at the top.
    reusingLayout.SetLimited(module->itemNum());
    reusingLayout.ResetPosition();
    if (module->position) reusingLayout.SetPosition(*module->position);
    GetElement(TxtLabel_Sort_Text).SetMessageId(module->GetSortMessageId());
    GetElement(AnimGrp_Order_Direction).PlayAnimation(module->isAscendingSort ? "Up" : "Down");
    ShowCounts();
}

void IconListSceneScript::ShowCounts() {
    constexpr int Owned = 3406, OwnedUnits = 3407, Slash = 125;
    const IconListModule& module = *currentModule();
    const bool isCountOnly = module.Has(IconListOption::CountOnly);
    const int count = module.itemNum(), most = module.itemNumMax();
    GetElement(TxtLabel_Owned_OwnedTitle).SetMessageId(module.Has(IconListOption::CharacterNumText) ? OwnedUnits : Owned);
    for (uint64_t id : {TxtLabel_Owned_OwnedCount, TxtLabel_Owned_OwnedSlash, TxtLabel_Owned_OwnedMost})
        GetElement(id).SetActive(!isCountOnly);
    GetElement(TxtLabel_Owned_OwnedAlone).SetActive(isCountOnly);
    GetElement(TxtLabel_Owned_OwnedAlone).SetNumberToText(count);
    GetElement(TxtLabel_Owned_OwnedCount).SetNumberToText(count);
    GetElement(TxtLabel_Owned_OwnedSlash).SetMessageId(Slash);
    GetElement(TxtLabel_Owned_OwnedMost).SetNumberToText(most);
    // Only above the limit: 50 of 50 keeps the usual colour, 51 turns to the warning.
    auto warn = [most](int number) { return number > most ? TextColor::Warning : TextColor::Usual; };
    GetElement(TxtLabel_Owned_OwnedCount).SetColor(warn(count));

    const bool hasTotal = module.Has(IconListOption::SymbolTotalView);
    const int total = int(Data::LocalData::Instance().symbols.Count());
    GetElement(Img_uiIconList_Total).SetActive(hasTotal);
    GetElement(TxtLabel_Total_TotalCount).SetNumberToText(total);
    GetElement(TxtLabel_Total_TotalMost).SetNumberToText(most);
    GetElement(TxtLabel_Total_TotalCount).SetColor(warn(total));
}

void IconListSceneScript::UpdateIcon(int key, int index, bool statusOnly) {
    auto icon = std::ranges::find(icons, key, &std::pair<int, Ref<IconSet>>::first);
    IconListModule* module = currentModule();
    if (icon == icons.end() || !icon->second || !module) return;
    module->UpdateIcon(index, *icon->second, statusOnly);
    // GetUnitIcon hides the item icon and makes Unit the current type, so it is called only where
    // a unit is shown already. The shared clock gives the icons one phase, 1.5 seconds being 0.5,
    // so one filled late falls in step with the others.
    if (icon->second->currentViewType == IconType::Unit)
        icon->second->GetUnitIcon().SetWaitAnimation(clock / SwitchSeconds, CharacterSortType(module->sortType));
}

void IconListSceneScript::UpdateIcons(bool statusOnly) {
    for (const auto& [key, icon] : icons)
        if (icon && icon->node.GetSceneObject() && icon->node.GetSceneObject()->IsActive())
            UpdateIcon(key, reusingLayout.GetIndex(key), statusOnly);
}

void IconListSceneScript::Sort(int sortType) {
    IconListModule* module = currentModule();
    if (!module) return;
    module->Sort(sortType, module->isAscendingSort);
    module->position.reset();
    Reset();
}

void IconListSceneScript::ClearMultiSelect() {
    if (!currentModule() || !currentModule()->Has(IconListOption::MultiSelectMode)) return;
    currentModule()->ClearMultiSelect();
    UpdateIconStatusAll();
}

void IconListSceneScript::OnPressTab(int index) {
    if (!IsOpen() || !ListUtility::IsInRange(now.modules, index)) return;
    // Has to come before the change of tab, or the position would be stored in the module being
    // opened.
    SavePosition();
    now.tab = index;
    SetupList();
}

void IconListSceneScript::SetExchangeText(int index, int64_t number, StringUtility::MaxDigit most) {
    // An index outside 0 to 2 is ignored.
    if (index >= 0 && index < int(std::size(ExchangeTexts))) GetElement(ExchangeTexts[index]).SetNumberToText(number, most);
}

}  // namespace Orvane
