#include "screens/growth/UpProduction.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

void PlayUpProduction(const UpProduction&, Owner owner, std::function<void()> onEnd) {
    auto end = Promised(std::move(owner), std::move(onEnd));
    Pending("shows how the player and the units grow");
}

}  // namespace Orvane
