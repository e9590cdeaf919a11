// Moves an account to this device: with the player's account at the maker, or with a transfer password that the
// old device has issued.
#pragma once

#include "net/ApiCore.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoQeltCredential;
struct NwoUser;
class GuardedField;
class DialogPartsBase;

class TitleInheritanceSelectSceneScript : public UISceneBase {
public:
    static void ShowDialog(uint32_t parentSceneId, Owner owner, std::function<void(bool isInherited)> onDialogClose);

protected:
    void OnInitialize() override;

private:
    using Action = std::function<void()>;

    void OpenChoice();
    // A touch on the button before that tells what is wrong.
    void EnableWhenFilled(uint64_t button, const std::vector<std::shared_ptr<GuardedField>>& fields, int whatIsWrong,
                          std::function<bool()> isFilled);
    void CheckAccount();
    void CheckOneTimePassword(const NwoQeltCredential& credential, std::string code);
    void CheckPassword();
    template <class Execute, class Check>
    void Ask(Check api, Action onFailure);
    template <class Execute>
    void Confirm(const NwoUser& user);
    template <class Api>
    void Execute();
    void ShowError(ApiCore& api, Action onClose);
    void End();

    std::shared_ptr<DialogPartsBase> choice, account, password;
    std::shared_ptr<GuardedField> accountId, accountPassword, playerId, transferPassword;
    uint32_t userId = 0;    // the last number that was typed
    std::string newUuid;    // what the account becomes known by
    std::string sessionId;  // of the last check
    bool isInherited = false;
    std::function<void(bool isInherited)> onDialogClose;
};

}  // namespace Orvane
