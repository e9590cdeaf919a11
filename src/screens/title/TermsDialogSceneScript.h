// Asks players who have agreed to older terms of use to agree to the new ones.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class TermsDialogSceneScript : public UISceneBase {
public:
    static constexpr int TermsHeader = 326, TermsText = 327;  // messages

    static void Open(Owner owner, std::function<void()> onPositive, std::function<void()> onNegative);
    static void SaveAgreement();  // to the terms that the server named

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void(bool agrees)> onAnswer;
};

}  // namespace Orvane
