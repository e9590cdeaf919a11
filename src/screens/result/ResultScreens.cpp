#include "screens/result/ResultScreens.h"

#include "engine/Log.h"

namespace Orvane {

void ResultScreens::Show(Battle::Result&, Owner, std::function<void()> onEnd) {
    Pending("shows what a battle has brought");
    onEnd();
}

bool ResultScreens::LeaveQuest() {
    Pending("asks where a quest's result leads");
    return false;
}

}  // namespace Orvane
