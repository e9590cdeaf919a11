// Gives the player stamina back for items or paid points, or leads them to buy points.
#pragma once

#include "screens/common/ChosenItems.h"
#include "screens/common/HoldToRepeat.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class StaminaRecoveryDialogSceneScript : public UISceneBase {
public:
    enum StaminaType { None, Stamina, RaidStamina, AntStamina };

    // `onDecision` runs when the player closes the notice of a recovery, `onReturn` when they leave without one.
    static void ShowDialog(StaminaType staminaType, uint32_t parentSceneId, Owner owner, std::function<void()> onDecision = {},
                           std::function<void()> onReturn = {});

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    enum Panel { Confirmation, ItemSelect, PurchaseComp, StaminaItemSelect };

    void CheckItemAndOpenDialog();
    void OpenStaminaItemSelect();
    int64_t PredictStamina() const;  // after the use of what has been chosen
    bool Choose(int slot, int step);
    void OpenItemSelect();
    void OpenConfirmation(uint32_t itemId);
    void OpenPurchase();
    void Decide();
    void RequestRecoveryApi();
    template <class Api>
    void Send(const Api& api);
    int32_t GetRecoveryValue(uint32_t itemId) const;

    StaminaType staminaType = None;
    std::function<void(bool isRecovered)> onEnd;  // of the one under way
    ChosenItems items;
    uint32_t currentItemUid = 0;  // of the confirmation; 0: several items were chosen
    bool isPurchase = false;      // it asks whether to buy points
    std::vector<std::shared_ptr<DialogPartsBase>> panels;
    HoldToRepeat hold;
};

namespace DataUtility {
// Keeps the recovery dialog open until there is as much stamina as asked for.
void StaminaRecoveryUntilSpecifiedValue(int32_t value, uint32_t sceneId, Owner owner, std::function<void()> onDecision,
                                        std::function<void()> onReturn);
}  // namespace DataUtility

}  // namespace Orvane
