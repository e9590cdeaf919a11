// Asks the server for the time when the game comes back on a screen that shows how long something lasts.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ApplicationResumeManager {
public:
    void RequestGetNowOnCurrentScene(uint32_t sceneId);  // by every screen that the resume reaches
    void Update();
    void Reset() { requestNetwork = false; }

private:
    void RequestGetNow();

    bool requestNetwork = false;
};

}  // namespace Orvane
