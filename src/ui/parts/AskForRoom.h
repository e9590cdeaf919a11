// Room over a screen for what is looked at closely. The screen may refuse it, or take its time to give it; it is seen
// again when the last copy of the room has gone.
//
//     AskForRoom(*screen, [unit](std::shared_ptr<void> room) {
//         CharacterDetailSceneScript::Open(unit, {.onClosed = [room] {}});
//     });
#pragma once

#include "engine/Std.h"

namespace Orvane {

class IUsingDetail;

// False: there is none now, and `open` is never called.
bool AskForRoom(IUsingDetail& screen, std::function<void(std::shared_ptr<void> room)> open);

}  // namespace Orvane
