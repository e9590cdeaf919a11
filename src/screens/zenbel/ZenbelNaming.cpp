/*
 * Opens the party's name dialog with the present name filled in, sends the entered name to the
 * server and calls onRenamed when it is accepted.
 */
#include "screens/zenbel/ZenbelNaming.h"

#include "core/Global.h"
#include "data/SmutFilter.h"
#include "data/Zenbel.h"
#include "net/NetworkManager.h"
#include "net/api/Zenbel.h"
#include "screens/party/PartyDialogs.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {

void RenameZenbel(const Data::Zenbel& zenbel, Owner owner, std::function<void()> onRenamed) {
    Borrow<PartyNameDialogSceneScript>(
        SCENES::PartyNameDialog, owner,
        [id = uint32_t(zenbel.serverId), name = zenbel.name(), owner, onRenamed = std::move(onRenamed)](auto& screen) {
            auto send = [=](const std::string& newName) {
                // An empty or unchanged name sends no request, and onRenamed is not called.
                if (newName.empty() || newName == name) return;
                ApiZenbelSetzenbelname api;
                api.request = {id, Text(newName)};
                Global::networkManager().Connect(api, owner, [onRenamed](ApiZenbelSetzenbelname& done) {
                    if (done.Result() == ApiCore::SUCCESS) onRenamed();
                    else SmutFilter::ShowNGWordDialog();
                });
            };
            screen.dialog->Open(name, send, {}, PartyNameDialog::InfoType::Zenbel);
        });
}

}  // namespace Orvane
