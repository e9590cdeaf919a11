#include "story/TutorialSystemManager.h"

#include "engine/Log.h"

namespace Orvane {

void TutorialSystemManager::Reset() { Pending("drops the tutorial's state"); }
void TutorialSystemManager::StartPhase(uint32_t) { Pending("starts a phase of the tutorial"); }
bool TutorialSystemManager::EnabledBackEvent() {
    Pending("asks whether the tutorial takes the back key");
    return false;
}
void TutorialSystemManager::SetEnabledBackEvent(bool) { Pending("lets the tutorial take the back key, or not"); }
void TutorialSystemManager::OnBackEvent() { Pending("answers the back key in the tutorial"); }

}  // namespace Orvane
