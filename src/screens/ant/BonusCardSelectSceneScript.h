// Before each battle of a course the player draws one of the bonus cards that are left (scene 260). Only the server knows
// which one lies there.
#pragma once

#include "screens/ant/AntSubScene.h"

namespace Orvane {

class AntPartsBonusCardSelect : public UIPartsBase {
public:
    AntPartsBonusCardSelect(UISceneBase& scene, AntTopSceneScript& top);

protected:
    void OnOpen() override;
    void OnOpened() override;

private:
    void Choose(int card);
    void Reveal(int card);

    AntTopSceneScript& top;
    int cards = 0;
    bool isChosen = false;
};

class BonusCardSelectSceneScript : public AntSubScene {
public:
    UIPartsBase* GetParts(AntTopSceneScript::Parts) const override { return bonusCardSelect.get(); }

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<AntPartsBonusCardSelect> bonusCardSelect;
};

}  // namespace Orvane
