/*
 * Shows whether a character or a symbol is locked and asks the server to turn that lock when the
 * button is touched. Showing one stores its id and kind, which the next touch uses for its
 * request. When the answer arrives, the state is read again from the local data, the button is
 * redrawn if it still shows the same one, and the list and the owner are told.
 */
#include "screens/character/LockButton.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/symbol/SymbolNetworkAccess.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

LockButton::LockButton(UISceneBase& scene, uint64_t button, std::function<void()> onChange)
    : scene(&scene), button(button), onChange(std::move(onChange)) {
    // The handler keeps this pointer, so the object must stay where it was built; hence owners
    // emplace it.
    scene.eventDistributor.AddClick(button, this, [this] { Turn(); });
}

// What a match keeps of the player's party is older than their own records.
void LockButton::Show(const Data::Character* unit) {
    const auto own = unit && unit->serverId ? Global::localData().GetOwnCharacter(unit->serverId) : nullptr;
    Show(own ? own->serverId : 0, false, own && own->sellLock);
}
void LockButton::Show(const Data::Symbol* symbol) {
    const auto own = symbol && symbol->serverId ? Global::localData().GetOwnSymbol(symbol->serverId) : nullptr;
    Show(own ? own->serverId : 0, true, own && own->userLock);
}

// Id 0 hides the button and leaves the remembered state as it was. That state starts empty, which
// equals neither true nor false, so the first one shown always plays its animation; afterwards it
// plays only when the state differs from the last one shown.
void LockButton::Show(int32_t id, bool isSymbolsLock, bool isClosed) {
    serverId = id;
    isSymbol = isSymbolsLock;
    if (!scene) return;
    const UIElementObject element = scene->GetElement(button);
    element.SetActive(id != 0);
    if (id == 0 || std::exchange(isLocked, isClosed) == isClosed) return;
    element.GetAnimationController().DelayPlay(isClosed ? "Closes" : "Open");  // perhaps a list still covers it
}

// The server turns it with each request, so a second one must wait for the answer.
void LockButton::Turn() {
    NetworkManager& network = Global::networkManager();
    // Symbols branch off before the check for a pending request, which looks only for the
    // character call.
    if (serverId != 0 && isSymbol) return TurnSymbol();
    if (serverId == 0 || network.HasRequestApi<ApiCharacterChangelock>()) return;
    ApiCharacterChangelock api;
    api.request.target_user_character_id = serverId;
    network.Connect(api, this, [this](ApiCharacterChangelock& done) {
        // Looked up by the id that was sent, because the button may show another one by now; in
        // that case only the redraw is skipped.
        const auto unit = Global::localData().GetOwnCharacter(done.request.target_user_character_id);
        if (done.Result() != ApiCore::SUCCESS || !unit) return;
        if (unit->serverId == serverId && !isSymbol) Show(unit.get());
        Tell(unit->sellLock);
    });
}

void LockButton::TurnSymbol() {
    // This request names the wanted state, the opposite of the one shown; if none was shown yet,
    // it asks for a lock.
    SymbolNetworkAccess::ExecSymbolLock(serverId, !isLocked.value_or(false), this, [this, id = serverId](bool isDone) {
        const auto symbol = Global::localData().GetOwnSymbol(id);
        if (!isDone || !symbol) return;
        if (symbol->serverId == serverId && isSymbol) Show(symbol.get());
        Tell(symbol->userLock);
    });
}

// Only locking makes a sound. The callback comes last, when the button and the list already show
// the new state.
void LockButton::Tell(bool isClosed) {
    if (isClosed) SoundManager::Instance().PlaySound(SOUNDCUE::SE_Lock);
    // The player may have gone back to it before the server answered.
    if (auto* list = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)) list->UpdateIconStatusAll();
    if (onChange) onChange();
}

}  // namespace Orvane
