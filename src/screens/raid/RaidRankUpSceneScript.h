// Celebrates a higher rank in raids (scene 28).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class RaidRankUp : public DialogPartsBase {
public:
    explicit RaidRankUp(UISceneBase& scene);
    void Activate(int rankBefore, int rankAfter, Owner owner, std::function<void()> onClosed);
    void Update(float deltaTime) override;  // without a touch it goes by itself

private:
    float timer = 0;
};

class RaidRankUpSceneScript : public DialogSceneScript<RaidRankUp> {
protected:
    void OnUpdate() override;
};

}  // namespace Orvane
