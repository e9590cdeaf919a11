#include "screens/raid/RaidResultSceneScript.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

RaidResultDialog::RaidResultDialog(UISceneBase& scene) : DialogPartsBase(scene, 0) {}
void RaidResultDialog::SetNewItemList(List<NwoItem>, List<uint32_t>) {}
void RaidResultDialog::Activate(DialogType, int, bool, Owner owner, std::function<void()> onClosed) {
    Pending("shows how a raid has ended");
    Promised(std::move(owner), std::move(onClosed));
}

}  // namespace Orvane
