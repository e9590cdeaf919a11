// Of what a party's strength is made (scene 270).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

struct StrengthDetailData {
    uint32_t characterStrength = 0;
    uint32_t symbolStrength = 0, symbolStrengthAntBoost = 0, symbolStrengthMorvaBoost = 0;  // the boosts are parts of it
    uint32_t zenbelStrength = 0;
    uint32_t specialStrength = 0;  // against the event of the chosen quest
    int32_t antSpecialEffectRate = 100;

    uint32_t strength() const { return characterStrength + symbolStrength + zenbelStrength + specialStrength; }
};

class StrengthDetailDialogSceneScript : public UISceneBase {
public:
    static void OpenStrengthDetailDialog(const StrengthDetailData& data);

protected:
    void OnInitialize() override;

private:
    void Show(const StrengthDetailData& data);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
