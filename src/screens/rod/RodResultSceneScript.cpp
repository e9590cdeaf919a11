#include "screens/rod/RodResultSceneScript.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

void RodResultSceneScript::Open(const NwoRodRewardResult&, Owner owner, std::function<void()> onClosed) {
    Pending("shows how the league has ended");
    Promised(std::move(owner), std::move(onClosed))();
}

}  // namespace Orvane
