/*
 * Drives a strip with a back button and four fixed tab buttons, whose texts and callbacks come
 * from the list that a screen hands to Open. The listeners are added once, in the constructor, and
 * look the list up at the time of a press, so Open can swap it without touching them. ShowTabs
 * applies the settings, then the spacing, then the animations. A press runs the callback of its
 * setting and then ChangeTab. Number and mark icons are no part of the settings: they are set
 * apart and cleared when the strip has closed.
 */
#include "screens/menus/BottomMenu.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "engine/ui/Layout.h"
#include "scenes/OutGameBottomMenu.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/widgets/IconBadge.h"

namespace Orvane {

using namespace UIElement::OutGameBottomMenu;

namespace {

constexpr int64_t IconNumberLimit = 99;

struct Tab {
    uint64_t button, text, numberBase, number, plus, possible;
};
// The position in this table is the tab index that callbacks and the public methods use.
constexpr Tab Tabs[BottomMenu::TabCount] = {
    {Btn_BtnSet_BtnGroup1, TxtLabel_Btn_TextBtnGroup1, Img_Btn_IconNum, TxtLabel_IconNum_TextNum, TxtLabel_IconNum_Textplus,
     Img_Btn_IconPossible},
    {Btn_BtnSet_BtnGroup2, TxtLabel_Btn_TextBtnGroup2, Img_Btn_IconNum_1, TxtLabel_IconNum_TextNum_1, TxtLabel_IconNum_Textplus_1,
     Img_Btn_IconPossible_1},
    {Btn_BtnSet_BtnGroup3, TxtLabel_Btn_TextBtnGroup3, Img_Btn_IconNum_2, TxtLabel_IconNum_TextNum_2, TxtLabel_IconNum_Textplus_2,
     Img_Btn_IconPossible_2},
    {Btn_BtnSet_BtnGroup4, TxtLabel_Btn_TextBtnGroup4, Img_Btn_IconNum_3, TxtLabel_IconNum_TextNum_3, TxtLabel_IconNum_Textplus_3,
     Img_Btn_IconPossible_3},
};

bool IsTab(int index) { return index >= 0 && index < BottomMenu::TabCount; }

}  // namespace

BottomMenu::BottomMenu(UISceneBase& scene) : UIPartsBase(scene, AnimGrp_uiMainmenu02) {
    auto& distributor = scene.eventDistributor;
    distributor.AddListenerById(Btn_uiMainmenu02_ReturnBtn, [this](UIEvent&) {
        if (onClickBackButton) onClickBackButton();
    });
    // All four buttons listen, also those that a shorter list leaves unused; OnEventTabButton
    // turns their presses away.
    for (int i = 0; i < TabCount; ++i)
        distributor.AddListenerById(Tabs[i].button, [this, i](UIEvent& event) { OnEventTabButton(i, event.eventType); });
    GetRoot().SetActive(false);
    HideIcons();
}

void BottomMenu::Open(bool useBackBtn, bool asToggle, int startIndex, BottomMenuTabs tabs, int backKeyPlace) {
    tabSetting = std::move(tabs);
    useTabAslikeToggle = asToggle;
    currentTabIndex = startIndex;
    GetBackButton().SetActive(useBackBtn);
    if (!useBackBtn && GetUsedTabs() == 0) return;
    UIPartsBase::Open();
    ShowTabs();
    Global::inputBackKeyController().Add(GetBackButton(), backKeyPlace);
}

// Takes back what Open has added, so that the back key no longer leads to this button once the
// strip closes.
void BottomMenu::OnClose() { Global::inputBackKeyController().Remove(GetBackButton()); }

void BottomMenu::OnOpened() {
    if (onOpened) onOpened();
}

void BottomMenu::ShowTabs() {
    for (int i = 0; i < TabCount; ++i) {
        const UIElementObject button = GetTabButton(i);
        button.SetActive(i < GetUsedTabs());
        // Without this, a list of two would be read past its end for buttons 2 and 3.
        if (i >= GetUsedTabs()) continue;
        const BottomMenuTabSetting& setting = (*tabSetting)[size_t(i)];
        button.SetButtonInteractable(setting.isInteractable);
        const auto* text = std::get_if<std::string>(&setting.message);
        SetTabMessageId(i, text ? *text : MessageManager::GetMessage(std::get<int32_t>(setting.message)));
        // It runs after the text and the interactable state are set, so it can override both. An
        // animation that it starts on the button is stopped again by RefreshTabAnimation below.
        if (setting.onInitialize) setting.onInitialize(i, button);
    }
    UpdataTabSpacing();
    RefreshTabAnimation();
}

// Two tabs stand closer together; on one screen the row is in the middle, elsewhere beside the back button.
void BottomMenu::UpdataTabSpacing() {
    const UIElementObject row = GetElement(HLayout_Btnunder_BtnSet);
    auto* layout = row.GetComponent<HorizontalLayoutGroup>();
    if (!layout || !tabSetting) return;
    layout->spacing = tabSetting->size() == 2 ? -360 : 0;
    const bool isCentered = Global::sceneController().currentSceneId == SCENES::FateBranch;
    // Only the horizontal place depends on the screen; the height is kept as the layout has it.
    row.SetLocalPos({isCentered ? 0.0f : 26.0f, row.GetLocalPos().y, 0});
}

void BottomMenu::RefreshTabAnimation() {
    for (int i = 0; i < TabCount; ++i) {
        const UIElementObject button = GetTabButton(i);
        // Lets a tab that is not interactable still report a press, which OnEventTabButton passes
        // to onDisableClick.
        button.SetActiveUIEvent(UIEventType::DisableOn, true);
        UIAnimationController& animations = button.GetAnimationController();
        animations.StopAll();
        if (i >= GetUsedTabs()) continue;
        // The marked tab plays "Active"; the others are put at its start, which takes away a mark
        // left from before.
        if (useTabAslikeToggle && i == currentTabIndex) animations.Play("Active");
        else animations.Sample("Active", 0, true);
    }
}

void BottomMenu::OnEventTabButton(int index, UIEventType eventType) {
    if (!IsShow() || index >= GetUsedTabs()) return;  // while the strip closes, its screen may be gone
    const BottomMenuTabSetting setting = (*tabSetting)[size_t(index)];  // the callback may bring others
    if (eventType == UIEventType::DisableOn && setting.onDisableClick) setting.onDisableClick(index);
    if (eventType != UIEventType::On) return;
    // The callback comes before ChangeTab, so inside it currentTabIndex still names the tab that
    // was current before the press.
    if (setting.onClick) setting.onClick(index);
    ChangeTab(index);
}

// The index is stored unchecked: one that matches no tab, such as -1, leaves all of them unmarked.
// Unlike a press, this runs no callback of the setting.
void BottomMenu::ChangeTab(int index) {
    currentTabIndex = index;
    if (useTabAslikeToggle) RefreshTabAnimation();
}

UIElementObject BottomMenu::GetBackButton() const { return GetElement(Btn_uiMainmenu02_ReturnBtn); }

// An index outside the four gives an empty object instead of a read past the table.
UIElementObject BottomMenu::GetTabButton(int index) const { return IsTab(index) ? GetElement(Tabs[index].button) : UIElementObject(); }

void BottomMenu::SetTabMessageId(int index, std::string_view text) {
    if (IsTab(index)) GetElement(Tabs[index].text).SetText(text);
}

void BottomMenu::SetTabNumberIcon(int index, int64_t number) {
    if (!IsTab(index)) return;
    const Tab& tab = Tabs[index];
    // The number stops at the limit and the plus tells that there is more: 99 is shown without it,
    // 120 as 99 with it.
    IconBadge{GetElement(tab.numberBase), GetElement(tab.number)}.SetCount(std::min(number, IconNumberLimit));
    GetElement(tab.plus).SetActive(number > IconNumberLimit);
}

void BottomMenu::SetTabPossibleIcon(int index, bool isPossible) {
    if (!IsTab(index)) return;
    const UIElementObject mark = GetElement(Tabs[index].possible);
    mark.SetActive(isPossible);
    if (isPossible) mark.PlayAnimation("Wait");
}

void BottomMenu::HideIcons() {
    // Goes over all four tabs, not just the used ones, since the next list may be longer than this
    // one.
    for (int i = 0; i < TabCount; ++i) {
        SetTabNumberIcon(i, 0);
        SetTabPossibleIcon(i, false);
    }
}

}  // namespace Orvane
