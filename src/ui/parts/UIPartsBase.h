// A region of a screen that comes and goes as one: a panel, a page, a menu, the body of a dialog. Its screen owns
// it. Its root element is shown while it is open, and it comes and goes with the groups "In" and "Out".
//
//     class PartsResult : public UIPartsBase {
//     public:
//         explicit PartsResult(UISceneBase& parent) : UIPartsBase(parent, AnimGrp_uiResult01_Result) {}
//
//     protected:
//         void OnOpen() override;    // fills it
//     };
//
// Opening and closing may meet: what was asked for last holds, and the end of the other counts for nothing.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class UIPartsBase : public Object {
public:
    // Without a root element, or a group that can play, it opens and closes at once. A part that stands in a
    // copy gives the copy's duplicate index.
    explicit UIPartsBase(UISceneBase& parent, uint64_t rootElementId = 0, int duplicateIndex = UISceneBase::OriginalObject)
        : rootElementId(rootElementId), duplicateIndex(duplicateIndex), parent(&parent) {}

    virtual void Initialize() { SetActive(false); }
    // `afterwards` runs once it has come or gone, also when it was asked for the contrary meanwhile.
    void Open(Owner owner = Owner::Nobody(), std::function<void()> afterwards = {}) { Go(true, std::move(owner), std::move(afterwards)); }
    void Close(Owner owner = Owner::Nobody(), std::function<void()> afterwards = {}) { Go(false, std::move(owner), std::move(afterwards)); }
    // Owns what concerns this opening alone. What answers after the part has begun to go, or its scene has gone, is not heard:
    //     Global::networkManager().Connect(api, WhileOpen(), [this](ApiAntSeasonrankerlist& done) { … });
    Owner WhileOpen() const { return {opening, parent.Get()}; }
    void WhenClosed(Owner owner, std::function<void()> callback) { closed.Add(std::move(owner), std::move(callback)); }  // this time
    void SkipAnimation();  // it comes or goes at once
    virtual void Update(float /*deltaTime*/) {}
    virtual void OnUIEvent(UIEvent&) {}
    void SetActive(bool isActive) { GetRoot().SetActive(isActive); }
    void Release();  // once, before its screen goes

    bool IsShow() const { return phase == Phase::Showing || phase == Phase::Show; }
    bool IsAnimationEnd() const { return phase == Phase::Show || phase == Phase::Hide; }
    bool IsShowAnimationEnd() const { return phase == Phase::Show; }
    bool IsHideAnimationEnd() const { return phase == Phase::Hide; }

    UISceneBase* GetParent() const { return parent.Get(); }
    UIElementObject GetRoot() const { return GetElement(rootElementId); }
    UIElementObject GetElement(uint64_t uniqueId) const { return GetElement(uniqueId, duplicateIndex); }
    UIElementObject GetElement(uint64_t uniqueId, int index) const {
        return parent ? parent->GetElement(uniqueId, index) : UIElementObject();
    }

protected:
    virtual void OnOpen() {}    // begins to come
    virtual void OnOpened() {}  // has come
    virtual void OnClose() {}   // begins to go
    virtual void OnClosed() {}  // has gone
    virtual void OnRelease() {}

    // As the screen's, for as long as this part lives. In a copy it hears that copy alone.
    template <class Action>
    void OnClick(uint64_t elementId, Action action) {
        if constexpr (std::invocable<Action, int>) AddClick(elementId, std::move(action));
        else AddClick(elementId, [action = std::move(action)](int) { action(); });
    }

    void EnableBackKey(bool isEnabled);  // opening and closing do so by themselves

    template <class T>
    T* GetOwnerAs() const {
        return parent ? parent->GetOwnerAs<T>() : nullptr;
    }

    uint64_t rootElementId;
    uint64_t animatedElementId = 0;  // plays the groups; none: the root
    uint64_t backKeyElementId = 0;   // hears the back key while it is open
    int duplicateIndex;
    std::string inAnimationKey = "In", outAnimationKey = "Out";
    // Nothing can be touched while it moves, and its buttons act only while it is open.
    bool isModal = false;

private:
    enum class Phase { Showing, Show, Hiding, Hide };

    void AddClick(uint64_t elementId, std::function<void(int copy)> action);
    void Go(bool comes, Owner owner, std::function<void()> afterwards);
    void Arrive();
    UIElementObject GetAnimated() const { return GetElement(animatedElementId ? animatedElementId : rootElementId); }

    Ref<UISceneBase> parent;
    Phase phase = Phase::Hide;
    int moves = 0;  // the end of an earlier one counts for nothing
    Event<> opened, closed;  // each told once
    std::shared_ptr<void> opening, inputLock, backKey;
    bool isRelease = false;
};

// A screen that wants to hear when one of its parts has closed.
class IPartsCloseNotify {
public:
    virtual ~IPartsCloseNotify() = default;
    virtual void OnPartsClose(UIPartsBase& parts) = 0;
};

// A panel of a list: shows one item of data at a time.
template <class Data>
class PanelBase {
public:
    virtual ~PanelBase() = default;
    virtual void Initialize(UISceneBase& parent, int duplicateIndex) = 0;
    virtual void Apply(const Data& data) = 0;
};

}  // namespace Orvane
