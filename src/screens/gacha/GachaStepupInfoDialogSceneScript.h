// After a draw in steps: which one comes next (scene 296).
#pragma once

#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GachaStepupInfoDialog : public DialogPartsBase {
public:
    explicit GachaStepupInfoDialog(UISceneBase& scene);
    void Show(const std::string& banner, int step, int round);
    void Update(float deltaTime) override;

private:
    ResourceCacheSubdivisional banners;
    std::string awaited;  // the banner that is still to come
};

class GachaStepupInfoDialogSceneScript : public DialogSceneScript<GachaStepupInfoDialog> {
public:
    static void OpenDialog(uint32_t ownerSceneId, std::string banner, int step, int round);  // the banner comes when it has been loaded

protected:
    void OnUpdate() override;
};

}  // namespace Orvane
