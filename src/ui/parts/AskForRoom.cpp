/*
 * Ties the screen's `ClosedDetail` to a shared pointer that holds nothing: its deleter runs with
 * the last copy all the same, and calls the screen only if it still exists.
 */
#include "ui/parts/AskForRoom.h"

#include "ui/element/UISceneBase.h"

namespace Orvane {

bool AskForRoom(IUsingDetail& screen, std::function<void(std::shared_ptr<void> room)> open) {
    return screen.RequestOpenDetail([&screen, owner = AnyRef(dynamic_cast<Object*>(&screen)), open = std::move(open)] {
        open(std::shared_ptr<void>(nullptr, [&screen, owner](void*) {
            if (owner) screen.ClosedDetail();
        }));
    });
}

}  // namespace Orvane
