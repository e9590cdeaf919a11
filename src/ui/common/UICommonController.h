// The header, the global menu and the bottom menu that stand over the screens outside battles.
#pragma once

#include "core/Singleton.h"

namespace Orvane {

class UICommonController : public Singleton<UICommonController> {
public:
    void ProcessInEventPreStart(uint32_t sceneId);
    void ProcessInEventPost(uint32_t sceneId);
    void ProcessOutEvent(uint32_t sceneId);
};

}  // namespace Orvane
