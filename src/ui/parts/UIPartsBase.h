// A region of a screen that opens and closes as one: a panel, a page, the body of a dialog. Its screen owns
// it. It shows its root element and plays that one's groups "In" and "Out".
//
//     class PartsResult : public UIPartsBase {
//     public:
//         explicit PartsResult(UISceneBase& parent) : UIPartsBase(parent, AnimGrp_uiResult01_Result) {}
//         void OnUIEvent(UIEvent& event) override;
//     };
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
    virtual void Open();
    virtual void Close();
    virtual void Update(float /*deltaTime*/) {}
    virtual void OnUIEvent(UIEvent&) {}
    virtual void SetActive(bool isActive) { GetRoot().SetActive(isActive); }
    void Release();  // once, before its screen goes

    enum class State { Showing, Show, Hiding, Hide };
    State GetState() const { return state; }
    bool IsShow() const { return state == State::Showing || state == State::Show; }
    bool IsAnimationEnd() const { return state == State::Show || state == State::Hide; }
    bool IsShowAnimationEnd() const { return state == State::Show; }
    bool IsHideAnimationEnd() const { return state == State::Hide; }

    UISceneBase* GetParent() const { return parent.Get(); }
    UIElementObject GetRoot() const { return GetElement(rootElementId); }
    UIElementObject GetElement(uint64_t uniqueId) const { return GetElement(uniqueId, duplicateIndex); }
    UIElementObject GetElement(uint64_t uniqueId, int index) const { return parent ? parent->GetElement(uniqueId, index) : UIElementObject(); }

protected:
    virtual void OnOpened() {}
    virtual void OnClosed() {}
    virtual void OnRelease() {}

    template <class T>
    T* GetOwnerAs() const {
        return parent ? parent->GetOwnerAs<T>() : nullptr;
    }

    uint64_t rootElementId;
    int duplicateIndex;
    std::string inAnimationKey = "In", outAnimationKey = "Out";

private:
    void Opened();
    void Closed();

    Ref<UISceneBase> parent;
    State state = State::Hide;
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
