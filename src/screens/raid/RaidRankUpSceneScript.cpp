#include "screens/raid/RaidRankUpSceneScript.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

RaidRankUp::RaidRankUp(UISceneBase& scene) : UIPartsBase(scene) {}
void RaidRankUp::Activate(int, int, Owner owner, std::function<void()> onClosed) {
    Pending("celebrates a higher rank");
    Promised(std::move(owner), std::move(onClosed));
}
void RaidRankUpSceneScript::OnInitialize() { raidRankUp = std::make_shared<RaidRankUp>(*this); }

}  // namespace Orvane
