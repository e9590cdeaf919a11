/*
 * Calls onFinished with false before it returns, so callers must pass a function that is not
 * empty.
 */
#include "story/TutorialDialogManagerEpisodeSecond.h"

#include "engine/Log.h"

namespace Orvane::TutorialDialogManagerEpisodeSecond {

void OpenFirstScreenPhase(uint32_t, Owner, std::function<void(bool)> onFinished) {
    Pending("explains a screen on its first visit");
    onFinished(false);
}

}  // namespace Orvane::TutorialDialogManagerEpisodeSecond
