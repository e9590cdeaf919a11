// Lends other screens the picture that turns while a Morva is being made.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class MorvaLoadingSceneScript : public UISceneBase {
public:
    // One for each place that asks, known by its screen and a number there. Open it, and close it again.
    UIPartsBase& Duplicate(SceneObject& parent, uint32_t sceneId, int duplicateIndex);

protected:
    void OnRelease() override;

private:
    std::map<int, std::unique_ptr<UIPartsBase>> icons;
};

}  // namespace Orvane
