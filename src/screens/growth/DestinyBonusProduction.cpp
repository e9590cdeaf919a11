#include "screens/growth/DestinyBonusProduction.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

void DestinyBonusProductionSceneScript::OpenDestinyBonusProduction(uint32_t, int32_t, int32_t, Owner owner, std::function<void()> onEnd) {
    auto end = Promised(std::move(owner), std::move(onEnd));
    Pending("shows how a destiny bonus rises");
}

}  // namespace Orvane
