// A long list of icons over any screen, with up to three tabs:
//
//     IconListSceneScript::Load(this, [this](IconListSceneScript& list) { list.Open(SceneId, [this] { … }, {units}); });
//
// There is one for all. Who opens it over somebody else's gives that back by closing it: so all that a screen says of the
// list stands in its `Options`.
#pragma once

#include "screens/icons/IconListModule.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class IconListSceneScript : public UISceneBase,
                            public IUsingDetail,
                            public IUsingDetailAttachedItemDetail,
                            public IBackButton,
                            public IBottomMenuTab {
public:
    static constexpr int ModuleNumMax = 3;

    static void Load(Owner owner, std::function<void(IconListSceneScript&)> onLoaded);

    enum class RemoveButton { Hide, Active, Disactive };
    struct Options {
        bool openBottomMenu = true;
        RemoveButton removeButton = RemoveButton::Hide;
        bool notOpen = false;  // after a detail it does not come back, as if the player had left it
        bool catchesTouches = true;  // also beside the icons; else they reach the screen below
        bool usingItemDetail = false;
        bool hasRoom = false;  // the screen below has gone for the list, and need not go for details
        std::string filterText{};
        std::function<std::string()> onFilterClick{};  // answers with the new text
        IBottomMenuTab* bottomMenuTab = nullptr;       // of the screen below
        std::string header{}, partyName{};
        uint64_t button = 0;  // `Btn_uiIconList_Departure` or `Btn_uiIconList_Disassembly`
        std::string buttonText{};
        std::function<void()> onButton{};
        bool hasExchange = false;         // three materials, and how many of each
        std::function<void()> onShown{};  // to say what depends on the choice, each time that the list is there again
    };
    // For a screen; once that has gone, none of its callbacks runs. `onReturn` runs once, when the player leaves by
    // the back key. Without one to three modules nothing opens.
    void Open(uint32_t owner, std::function<void()> onReturn, IconListModules newModules, Options newOptions);
    void Open(uint32_t owner, std::function<void()> onReturn, IconListModules newModules) {
        Open(owner, std::move(onReturn), std::move(newModules), {});
    }
    void Close(std::function<void()> onClosed = {}, bool isRestoreScene = true, bool closeBottomMenu = true, bool instantly = false);
    void StayClosed() { now.options.notOpen = true; }  // while details lie over it
    bool IsOpen() const { return page && page->IsShow(); }
    bool IsOpenFor(const UISceneBase* screen) const { return IsOpen() && now.host == screen; }

    IconListModule* currentModule() const {
        return ListUtility::IsInRange(now.modules, now.tab) ? now.modules[size_t(now.tab)].get() : nullptr;
    }
    void Reset();  // after the module's entries have changed
    void Sort(int sortType);
    void OnPressTab(int index);
    void ClearMultiSelect();
    void UpdateIconStatusAll() { UpdateIcons(true); }

    void SetExchangeText(int index, int64_t number, StringUtility::MaxDigit most);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return now.options.usingItemDetail; }
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override {
        return HasTabsBelow() ? now.options.bottomMenuTab->CreateBottomMenuTabSetting() : nullptr;
    }
    int GetFirstActiveTabIndex() override { return HasTabsBelow() ? now.options.bottomMenuTab->GetFirstActiveTabIndex() : 0; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    // What it was opened for.
    struct Use {
        uint32_t owner = 0;
        Ref<UISceneBase> host{};
        IconListModules modules{};
        Options options{};
        std::function<void()> onReturn{};
        int tab = 0;
        bool isAway = false;  // for details, which may lead to another list

        bool IsThere() const { return host && host->IsActive(); }
    };

    void MakeIcons(int most = std::numeric_limits<int>::max());
    UIElementObject MakeIcon();
    void OpenAgain(bool openBottomMenu);
    void ShowOptions();
    void Hide(std::function<void()> onHidden, bool isRestoreScene, bool closeBottomMenu, bool instantly = false);
    void GiveBack();
    void SetupList();
    void ShowCounts();
    void UpdateIcon(int place, int index, bool statusOnly);
    void UpdateIcons(bool statusOnly);  // that are seen
    void SavePosition();
    IUsingDetail* GetHost() const { return now.options.hasRoom ? nullptr : dynamic_cast<IUsingDetail*>(now.host.Get()); }
    bool HasTabsBelow() const { return now.host && now.options.bottomMenuTab; }

    Use now;
    std::vector<Use> below;  // which the present one lies over
    std::string usualButtonText;
    ReusingLayoutController reusingLayout;
    std::vector<std::pair<int, Ref<IconSet>>> icons;  // by their keys
    bool hasIcons = false;  // as many as can be seen
    std::shared_ptr<UIPartsBase> page;
    float clock = 0;  // by which all icons change what they show
};

}  // namespace Orvane
