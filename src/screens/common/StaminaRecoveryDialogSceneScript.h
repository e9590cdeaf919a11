// Gives the player stamina back for items or paid points, or leads them to buy points.
#pragma once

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
    struct Choice {
        uint32_t itemId;
        int64_t held, count = 0;
    };

    void CheckItemAndOpenDialog();
    void OpenStaminaItemSelect();
    void Choose(int slot, int step);
    void OpenItemSelect();
    void OpenConfirmation(uint32_t itemId);
    void OpenPurchase();
    void Decide();
    void RequestRecoveryApi();
    template <class Api>
    void Send(const Api& api);
    int32_t GetRecoveryValue(uint32_t itemId) const;

    StaminaType staminaType = None;
    std::function<void(bool isRecovered)> onEnd;
    std::vector<Choice> items;
    uint32_t currentItemUid = 0;  // of the confirmation; 0: several items were chosen
    bool isPurchase = false;      // it asks whether to buy points
    std::vector<std::shared_ptr<DialogPartsBase>> panels;
    struct Held {
        int slot, step;
        float wait = 0;
    };
    std::optional<Held> held;  // the button that counts on
};

namespace DataUtility {
// Keeps the recovery dialog open until there is as much stamina as asked for.
void StaminaRecoveryUntilSpecifiedValue(int32_t value, uint32_t sceneId, Owner owner, std::function<void()> onDecision, std::function<void()> onReturn);
}  // namespace DataUtility

}  // namespace Orvane
