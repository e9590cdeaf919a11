// The base of every screen. A screen's life:
//
//     OnInitialize      once, when it first becomes active; its elements are there
//     OnUpdate          each frame while it is active
//     DeliverUIEvents   each frame in which events wait for it
//     OnRelease         once, after its scene has gone; no element is there any more
//
// with the hooks of SceneBase around each change of the main screen.
#pragma once

#include "core/SceneBase.h"
#include "ui/element/UIElementObject.h"
#include "ui/event/UIEventDistributor.h"

namespace Orvane {

class UIElementManager;

// What a screen may be besides.
class IDetailScene {  // shows something more closely, over another screen
public:
    virtual ~IDetailScene() = default;
    virtual bool IsOpened() const = 0;
};
class IUsingDetail {  // makes room for the details of what its icons show; a screen that says no more hides its content
public:
    virtual ~IUsingDetail() = default;
    virtual bool RequestOpenDetail(std::function<void()> openDetail);  // runs it when there is room; false: not now
    virtual void ClosedDetail();
};
class UIBackGroundSceneScript;

class IBackButton {  // hears the back button of the common menu
public:
    virtual ~IBackButton() = default;
    virtual void OnBackEvent() = 0;
};

class UISceneBase : public SceneBase {
public:
    static constexpr int OriginalObject = UIElement::Key::OriginalObject;

    bool IsInitialized() const { return isInitialized; }  // from `OnInitialize` to `OnRelease`

    UIElementObject GetElement(uint64_t uniqueId, int duplicateIndex = OriginalObject) const;
    SceneObject* GetObject(uint64_t uniqueId, int duplicateIndex = OriginalObject) const;
    bool IsElementDuplicated(uint64_t uniqueId, int duplicateIndex) const { return bool(GetElement(uniqueId, duplicateIndex)); }
    UIElementObject DuplicateObject(uint64_t uniqueId, int duplicateIndex);
    void DeleteDuplicateObject(uint64_t uniqueId, int duplicateIndex);
    // Shows so many copies of a template, with the duplicate indexes from 0 on, and hides the others:
    //     FillList(Btn_Content_Row, names.size(), [&](int i) { GetElement(TxtLabel_Row_Name, i).SetText(names[i]); });
    void FillList(uint64_t templateId, size_t count, const std::function<void(int index)>& fill);

    bool IsSceneScriptAvailable(uint32_t otherSceneId) const override;

    // The bar with the screen's title and a line of guidance, by rows of `UICommonTitleGuideSettings`. With
    // `isStore`, `RestoreTitleAndGuide` brings back what it showed before.
    void OpenTitle(uint32_t tableId, bool isStore = false);
    void OpenTitleAndGuide(uint32_t tableId, uint32_t overwriteGuideTableId = 0, bool isStore = false);
    void OpenTitleMessage(std::string titleText, bool isStore = false);
    void RestoreTitleAndGuide();
    void CloseTitleAndGuide();
    bool IsTitleAndGuideAnimationEnd() const;

    // The background that is seen below the screen, and one of them by its scene; none when it is not there.
    static UIBackGroundSceneScript* GetBackGround();
    static UIBackGroundSceneScript* GetBackGroundFromSceneId(uint32_t backGroundId);

    // The home screen's regular requests, which anyone may hold off under a key.
    void SetApiHomePollingActive(bool isActive, std::string_view key);

    // Each frame in which events wait. The base leads them to the distributor's listeners; a screen that
    // overrides it may leave some unmarked, and they come again.
    virtual void DeliverUIEvents(UIEventManagement events) { eventDistributor.DistributeWithManagement(events); }
    UIEventDistributor eventDistributor;
    // Calls `action()`, or `action(int copy)` for an element that has copies.
    template <class Action>
    void OnClick(uint64_t elementId, Action action) {
        eventDistributor.AddClick(elementId, this, std::move(action));
    }

    // Shows and hides the whole content, while the screen itself goes on.
    void SetActiveRegisterChilds(bool active);
    // The same for what lies over the screen: it is seen again when as many have uncovered it as have covered it.
    void SetCovered(bool isCovered);

protected:
    virtual void OnInitialize() {}
    virtual void OnUpdate() {}
    virtual void OnRelease() {}
    virtual void OnApplicationPauseCalled(bool) {}

    void OnPostAwake() override;
    void OnFinalizeInternal() override;
    void CommonInEventPreStart() override;
    void CommonInEventPost() override;
    void CommonOutEvent() override;

    void OnEnable() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }
    void OnPause(bool pause) override;

private:
    friend class UIElementManager;
    void ElementsReleased();
    void RequestOpenTitleAndGuide(std::string title, std::string guide, bool isStore, std::string guideAnimName = "");

    Ref<UIElementManager> elements;
    void ShowContent() const;

    std::vector<Ref<SceneObject>> children;  // those of the scene's file
    bool isContentActive = true;
    int covers = 0;
    bool isInitialized = false;
};

// Hands a screen to a constructor that may want the screen's own class.
struct AnyScreen {
    UISceneBase& screen;
    template <std::derived_from<UISceneBase> Screen>
    operator Screen&() const {
        return dynamic_cast<Screen&>(screen);
    }
};

}  // namespace Orvane
