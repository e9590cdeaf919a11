// The background scenes that lie under the screens.
#pragma once

#include "core/Singleton.h"

namespace Orvane {

class UIBackGroundManager : public Singleton<UIBackGroundManager> {
public:
    void Load(uint32_t sceneId);
    void Unload(uint32_t sceneId);
    bool CheckLoaded() const;  // every background that is held
    void SetupBackGround();
    void Release();
};

}  // namespace Orvane
