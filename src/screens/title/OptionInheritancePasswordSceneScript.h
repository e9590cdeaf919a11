// Issues the password with which the player moves the account to another device.
#pragma once

#include "net/ApiCore.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoTakeoverPassword;
class DialogPartsBase;

class OptionInheritancePasswordSceneScript : public UISceneBase {
public:
    static void ShowDialog(uint32_t parentSceneId, Owner page = Owner::Nobody());  // asks the server each time

protected:
    void OnInitialize() override;

private:
    void RequestPassword(Owner page);
    void IssuePassword();
    void ShowPassword(const NwoTakeoverPassword& password, bool isNew);
    void ShowError(ApiCore& api, int32_t result, std::string title, std::string text, std::function<void()> onClose = {});

    std::shared_ptr<DialogPartsBase> issuance, issued;
    int64_t issueTime = 0;  // of the last password that the server told
};

}  // namespace Orvane
