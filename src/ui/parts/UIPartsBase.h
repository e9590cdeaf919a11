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

    bool IsShow() const { return phase == Phase::Showing || phase == Phase::Show; }
    bool IsAnimationEnd() const { return phase == Phase::Show || phase == Phase::Hide; }
    bool IsShowAnimationEnd() const { return phase == Phase::Show; }
    bool IsHideAnimationEnd() const { return phase == Phase::Hide; }

    UISceneBase* GetParent() const { return parent.Get(); }
    UIElementObject GetRoot() const { return GetElement(rootElementId); }
    UIElementObject GetElement(uint64_t uniqueId) const { return GetElement(uniqueId, duplicateIndex); }
    UIElementObject GetElement(uint64_t uniqueId, int index) const { return parent ? parent->GetElement(uniqueId, index) : UIElementObject(); }

protected:
    virtual void OnOpened() {}
    virtual void OnClosed() {}
    virtual void OnRelease() {}

    // As the screen's, for as long as this part lives.
    template <class Action>
    void OnClick(uint64_t elementId, Action action) {
        if (parent) parent->eventDistributor.AddClick(elementId, this, std::move(action));
    }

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
    enum class Phase { Showing, Show, Hiding, Hide } phase = Phase::Hide;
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
