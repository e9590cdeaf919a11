// Asks whether the chosen spheres shall be spent, and shows what they would do (scene 328).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class TypeBoostPlan;

// The fragment `BoostLevel`: how far the type of a form has been boosted, and how far it will be.
struct BoostLevel {
    uint64_t now, after, nowBar, afterBar;
    void Show(const UISceneBase& scene, int copy, int32_t level, int32_t boosted) const;
};

class FateBranchTypeBoostDialogSceneScript : public UISceneBase {
public:
    void Open(const TypeBoostPlan& plan, Owner owner, std::function<void()> onDecide);

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> decide;
};

}  // namespace Orvane
