// A screen of several views, each with the elements of a scene of its own, which hears what happens there. One main view is
// current; additional ones lie over it, and hear first.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class SymbolSceneScript : public UISceneBase {
public:
    using Views = std::map<uint32_t, std::shared_ptr<UIPartsBase>>;  // by their scenes
    Views viewState, addView;
    std::shared_ptr<UIPartsBase> currentState;
    std::function<void(float deltaTime)> OnUpdateCallback;

    void OnChangeState(uint32_t viewSceneId);
    UIPartsBase* GetView(uint32_t viewSceneId) const;  // an additional one
    void ReturnToHome();

    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnUpdate() override;
};

}  // namespace Orvane
