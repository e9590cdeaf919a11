// Shows items before the player decides about them, and those that came of it (scene 223).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
struct DataItem;
}

class ItemConfirmDialogSceneScript : public UISceneBase {
public:
    enum class DialogType { SymbolDisassembly, CharacterGoodbye, GranWarsRoundAttack };
    using Items = std::vector<Data::DataItem>;

    // Loads the dialog when it is not there. Without an answer, as when it cannot be shown, nothing has been decided.
    static void OpenDialog(DialogType type, Items items, Owner owner, std::function<void()> onPressDecide,
                           std::function<void()> onPressReturn = {},
                           bool isUsed = false);  // some of what is given away is still in use
    static void OpenResultDialog(DialogType type, Items items, Owner owner, std::function<void()> onClosed);

protected:
    void OnInitialize() override;

private:
    void Show(DialogType type, const Items& items, bool isResult, bool isUsed);

    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void(bool isDecided)> onAnswer;
};

}  // namespace Orvane
