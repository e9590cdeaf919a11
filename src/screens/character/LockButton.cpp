#include "screens/character/LockButton.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

LockButton::LockButton(UISceneBase& scene, uint64_t button, std::function<void()> onChange) : scene(&scene), button(button), onChange(std::move(onChange)) {
    scene.eventDistributor.AddClick(button, this, [this] { Turn(); });
}

void LockButton::Show(const Data::Character* unit) {
    serverId = unit && DataUtility::IsOwnCharacter(unit->serverId) ? unit->serverId : 0;
    if (!scene) return;
    const UIElementObject element = scene->GetElement(button);
    element.SetActive(serverId != 0);
    if (serverId == 0 || std::exchange(isLocked, unit->sellLock) == unit->sellLock) return;
    element.GetAnimationController().DelayPlay(unit->sellLock ? "Closes" : "Open");  // perhaps a list still covers it
}

// The server turns it with each request, so a second one must wait for the answer.
void LockButton::Turn() {
    NetworkManager& network = Global::networkManager();
    if (serverId == 0 || network.HasRequestApi<ApiCharacterChangelock>()) return;
    ApiCharacterChangelock api;
    api.request.target_user_character_id = serverId;
    network.Connect(api, this, [this](ApiCharacterChangelock& done) {
        const auto unit = Global::localData().GetOwnCharacter(done.request.target_user_character_id);
        if (done.Result() != ApiCore::SUCCESS || !unit) return;
        if (unit->sellLock) SoundManager::Instance().PlaySound(SOUNDCUE::SE_Lock);
        if (unit->serverId == serverId) Show(unit.get());
        if (onChange) onChange();
    });
}

}  // namespace Orvane
