// All bonus cards of a series, those that were used among them (scene 259).
#pragma once

#include "data/AntEventData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class BonusCardCheckSceneScript : public UISceneBase {
public:
    static void OpenBonusCardCheckDialog(const AntEventData& event);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;

private:
    void Show(const List<NwoAntBonusCard>& cards);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
