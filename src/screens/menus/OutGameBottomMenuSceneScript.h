// The bottom menu of every screen that asks for one by what it is: `IBackButton`, `IBottomMenu`. Screens that
// cover others lay theirs over the one below, and take it away again with `RestoreBeforeScene`.
#pragma once

#include "screens/menus/BottomMenu.h"
#include "ui/parts/UICommonSceneBase.h"

namespace Orvane {

class IBackButtonWithEnabled : public IBackButton {
public:
    virtual bool BackButtonEnabled() const = 0;
};
class IBottomMenu {
public:
    virtual ~IBottomMenu() = default;
    virtual BottomMenuTabs CreateBottomMenuTabSetting() = 0;  // each time that the menu opens; none for no tabs
};
class IBottomMenuTab : public IBottomMenu {  // one of the tabs is the current one
public:
    virtual int GetFirstActiveTabIndex() = 0;
};
class IBottomMennuTabEx : public IBottomMenuTab {
public:
    virtual void OnOpened() = 0;
};

class OutGameBottomMenuSceneScript : public UICommonSceneBase {
public:
    bool IsActive(uint32_t) const override { return true; }
    bool IsOpen(uint32_t sceneId) const override;
    bool IsClose(uint32_t) const override { return true; }
    void Open(uint32_t sceneId, Callback = {}) override { Push(sceneId, false); }
    void OpenWithCheck(uint32_t sceneId, Callback = {}) { Push(sceneId, true); }  // not again with the same tabs
    // Each of these concerns the screen whose menu is on top, and does nothing for another one.
    void Close(uint32_t sceneId, Callback onClosed = {}) override;
    void Reopen(uint32_t sceneId);
    void RestoreBeforeScene(uint32_t sceneId);
    void RestoreBeforeSceneWithoutCloseAnime(uint32_t sceneId);
    void Release() override;
    void Destroy() override;

    void ChangeTab(int index);
    void SetTabNumberIcon(int index, int64_t number);
    void SetTabPossibleIcon(int index, bool isPossible);

    std::shared_ptr<BottomMenu> bottomMenu;

protected:
    void OnInitialize() override;

private:
    struct Responser {
        uint32_t sceneId;
        Ref<UISceneBase> screen;
        int backKeyPlace;  // dialogs that have come since keep the key when this menu comes back
        BottomMenuTabs tabSetting;

        template <class Interface>
        Interface* As() const {
            return dynamic_cast<Interface*>(screen.Get());
        }
        bool IsUsingBackButton() const;
    };
    void Push(uint32_t sceneId, bool withCheck);
    bool PopEventResponser(uint32_t sceneId);
    void Show(const Responser& responser, bool withCheck = false);
    void ShowTop();
    template <class Interface>
    Interface* GetTopAs() const {
        return eventResponser.empty() ? nullptr : eventResponser.back().As<Interface>();
    }

    std::vector<Responser> eventResponser;
};

}  // namespace Orvane
