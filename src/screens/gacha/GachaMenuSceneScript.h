// The menu over the summoning's screens (scene 147): the way back, the history and the chances, and what the player can pay
// with. Whoever shows an offer hands it over:
//
//     if (auto* menu = GachaMenuSceneScript::Find()) menu->ApplyButtons(buttons);
#pragma once

#include "net/records/Gacha.h"
#include "screens/gacha/GachaRoot.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class IGachaMenuView : public IGachaScreen {  // the screen below it, which owns it (`SetOwnerSceneIdToChild`)
public:
    virtual void OnPressReturnButton() = 0;
};

class GachaMenuSceneScript : public UISceneBase {
public:
    static GachaMenuSceneScript* Find();  // none while it is not there

    void Open() { view->Open(); }
    void Close() { view->Close(); }

    void ApplyButtons(List<NwoGachaButton> newButtons);
    void UpdateGachaSelectParam(const NwoGachaParam& newGacha);
    void UpdateCashCurrency() { updateGachaInfo = true; }  // the player may own something else now

    void SetActiveUnderButton(bool isActive) const;  // history and chances
    void SetActiveReturnButton(bool isActive) const;

    bool isExistLuckyChance = false;  // one lasts for the offer that is shown

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    int32_t GetCostType() const { return buttons.empty() ? 1 : buttons[0].cost_type; }
    void ShowCurrency() const;
    void ShowTickets() const;
    void ShowRates() const;
    void OnClosedCashPointDialog(bool isPurchased);

    std::shared_ptr<UIPartsBase> view;
    List<NwoGachaButton> buttons;
    NwoGachaParam gacha;
    bool updateGachaInfo = true;
};

}  // namespace Orvane
