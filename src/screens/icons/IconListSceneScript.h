// A long list of icons over any screen, with up to three tabs:
//
//     IconListSceneScript::Load(this, [this](IconListSceneScript& list) { list.Open(SceneId, [this] { … }, {units}); });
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
    };
    // For a screen; once that has gone, none of its callbacks runs. `onReturn` runs once, when the player leaves by
    // the back key. Without one to three modules nothing opens.
    void Open(uint32_t owner, std::function<void()> onReturn, IconListModules newModules, Options newOptions);
    void Open(uint32_t owner, std::function<void()> onReturn, IconListModules newModules) {
        Open(owner, std::move(onReturn), std::move(newModules), {});
    }
    void Close(std::function<void()> onClosed = {}, bool isRestoreScene = true, bool closeBottomMenu = true, bool instantly = false);
    void StayClosed() { options.notOpen = true; }  // while details lie over it
    bool IsOpen() const { return page && page->IsShow(); }

    IconListModule* currentModule() const { return ListUtility::IsInRange(modules, currentIndex) ? modules[size_t(currentIndex)].get() : nullptr; }
    void Reset();  // after the module's entries have changed
    void Sort(int sortType);
    void OnPressTab(int index);
    void ClearMultiSelect();
    void UpdateIconStatusAll();

    // What the screen says around the list.
    void SetHeaderText(std::string_view info);
    void SetPartyNameActive(bool isActive, std::string_view name);
    void SetDepartureButtonActive(bool isActive);
    void SetDisassemblyButtonActive(bool isActive);
    void ChangeRemoveButtonStatus(RemoveButton status);
    void SetExchangeIconActive(bool isActive);  // three materials, and how many of each
    void SetExchangeTextActive(int index, int64_t number, StringUtility::MaxDigit most);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return options.usingItemDetail; }
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override { return HasTabsBelow() ? options.bottomMenuTab->CreateBottomMenuTabSetting() : nullptr; }
    int GetFirstActiveTabIndex() override { return HasTabsBelow() ? options.bottomMenuTab->GetFirstActiveTabIndex() : 0; }

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    void MakeIcons();
    void OpenAgain(bool openBottomMenu);
    void SetupList();
    void ShowCounts();
    void UpdateIcon(int place, int index, bool statusOnly);
    void SavePosition();
    IUsingDetail* GetHost() const { return options.hasRoom ? nullptr : dynamic_cast<IUsingDetail*>(host.Get()); }
    bool HasTabsBelow() const { return host && options.bottomMenuTab; }

    Ref<UISceneBase> host;  // the screen that it was opened for
    IconListModules modules;
    int currentIndex = 0;
    Options options;
    std::function<void()> onReturnCallback;
    ReusingLayoutController reusingLayout;
    std::vector<std::pair<int, Ref<IconSet>>> icons;  // by their keys
    std::shared_ptr<UIPartsBase> page;
    float clock = 0;  // by which all icons change what they show
};

}  // namespace Orvane
