#include "screens/result/ResultUtility.h"

#include "engine/Log.h"

namespace Orvane {

bool ResultUtility::IsPossibleToRestart() {
    Pending("tells whether a quest may be started again at once");
    return false;
}

}  // namespace Orvane
