// The buttons that repeat a quest.
#pragma once

#include "ui/widgets/UIComponents.h"

namespace Orvane {

// The button that repeats the selected quest by itself, with its check box.
struct ReBattleId {
    uint64_t root = 0, animCheckBox = 0;
};
class UIButtonReBattle : public UIComponent<ReBattleId> {
public:
    using UIComponent::UIComponent;
    virtual ~UIButtonReBattle() = default;
    static bool IsEnable();  // the quest can be repeated, and its first reward has been won

    virtual void UpdateView(bool isOn, bool grayoutIfNoClear);
    void OpenDialog(std::function<void()> onChanged);  // for the option; not called when it cannot be used
    void SetActive(bool isActive) const { GetElement(id.root).SetActive(isActive); }
    void SetForceHide();  // from now on

protected:
    virtual void OpenOptionDialog(std::function<void(bool isOn)> onClosed) const;
    bool isShowDisabled = false, forceHide = false;
};

// And the one that plays it several times at once, which other screens show too.
class UIButtonTogether : public UIButtonReBattle {
public:
    using UIButtonReBattle::UIButtonReBattle;
    void UpdateView(bool isOn, bool grayoutIfNoClear) override;

protected:
    void OpenOptionDialog(std::function<void(bool isOn)> onClosed) const override;
};

}  // namespace Orvane
