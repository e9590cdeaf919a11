// Asks before a character takes another form, and shows it afterwards (scene 305).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
class Character;
}

class FateBranchResultDialogSceneScript : public UISceneBase {
public:
    using Unit = std::shared_ptr<Data::Character>;
    static void OpenConfirmDialog(Unit before, Unit after, Owner owner, std::function<void()> onDecide);
    static void OpenResultDialog(Unit result, Owner owner, std::function<void()> onFinish);  // also when it cannot open

protected:
    void OnInitialize() override;

private:
    void Show(bool isResult, const std::vector<std::pair<uint64_t, Unit>>& units, bool warnsOfParties, std::function<void()> callback);

    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> onDone;
};

}  // namespace Orvane
