// Celebrates a higher rank in raids (scene 28).
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class RaidRankUp : public UIPartsBase {
public:
    explicit RaidRankUp(UISceneBase& scene);
    void Activate(int rankBefore, int rankAfter, Owner owner, std::function<void()> onClosed);
};

class RaidRankUpSceneScript : public UISceneBase {
public:
    std::shared_ptr<RaidRankUp> raidRankUp;

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
