#include "screens/result/CallRescueSceneScript.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

void CallRescueSceneScript::Open(const Battle::Result&, Owner owner, std::function<void()> onEnd) {
    auto end = Promised(std::move(owner), std::move(onEnd));
    Pending("asks others for help against a giant");
}

}  // namespace Orvane
