#include "ui/background/UIBackGroundManager.h"

#include "engine/Log.h"

namespace Orvane {

void UIBackGroundManager::Load(uint32_t) { Pending("loads a screen's background"); }
void UIBackGroundManager::Unload(uint32_t) { Pending("gives back a screen's background"); }
bool UIBackGroundManager::CheckLoaded() const {
    Pending("waits for the backgrounds");
    return true;
}
void UIBackGroundManager::SetupBackGround() { Pending("shows a screen's background"); }
void UIBackGroundManager::Release() { Pending("drops every background"); }

}  // namespace Orvane
