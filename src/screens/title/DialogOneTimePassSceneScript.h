// Asks for the one-time password that the account's owner has been sent.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class GuardedField;
class DialogPartsBase;

class DialogOneTimePassSceneScript : public UISceneBase {
public:
    // One of the two runs when the dialog has gone.
    static void ShowDialog(uint32_t parentSceneId, Owner owner, std::function<void(std::string code)> onDecision,
                           std::function<void()> onReturn = {});

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::shared_ptr<GuardedField> code;
    std::function<void(std::optional<std::string> code)> onEnd;
};

}  // namespace Orvane
