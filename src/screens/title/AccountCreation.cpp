/*
 * Asks the game server for an account, keeps the returned key with the uuid, and then has the chat
 * user made. onCreated is handed to that last step, so a caller is not told of success before the
 * chat has had its turn.
 */
#include "screens/title/AccountCreation.h"

#include "chat/SkyledgeChatController.h"
#include "core/Advertise.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "data/LocalSave.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "screens/title/LoginFunctionUtility.h"

namespace Orvane {

using Data::LocalSave, Data::LocalSaveKey;

void CreateAccount(Owner owner, std::string uuid, Text name, uint32_t gender, std::function<void()> onCreated,
                   std::function<void(ApiUserCreate& api)> onError, std::function<void()> onGivenUp) {
    ApiUserCreate api;
    api.request.uuid = uuid;
    api.request.name = std::move(name);
    api.request.gender = gender;
    LoginFunctionUtility::DescribeDevice(api.request);
    // The request belongs to nobody, so its answer is handled even if the owner is gone and the
    // new account is not lost. The owner is checked separately before onError.
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [=](ApiUserCreate& done) {
            // A successful result without the replace part carries no token, so it counts as a
            // failure too.
            if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) {
                if (owner.IsAlive()) onError(done);
                return;
            }
            GlobalData& session = GlobalData::Instance();
            session.uuid = uuid;
            session.token_key = done.response->replace.token_key;
            // The session serves the running game; the local save keeps the same two values for
            // later starts. Both are set before the one Save.
            LocalSave::SetString(LocalSaveKey::Uuid, session.uuid);
            LocalSave::SetString(LocalSaveKey::AuthentificationToken, session.token_key);
            LocalSave::Save();
            Global::advertise().SendToken(Milestone::REGISTER);
            SkyledgeChatController::Instance().CreateUser(owner, onCreated);
        },
        Owned(owner, std::move(onGivenUp)));
}

}  // namespace Orvane
