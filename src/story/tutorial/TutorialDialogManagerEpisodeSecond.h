// What screens explain on their first visits.
#pragma once

#include "engine/Object.h"

namespace Orvane::TutorialDialogManagerEpisodeSecond {

// `onFinished` learns whether the player said yes to the last question; it runs at once when there is nothing to explain.
void OpenFirstScreenPhase(uint32_t phaseId, Owner owner, std::function<void(bool isAccepted)> onFinished);
inline void OpenFirstScreenPhase(uint32_t phaseId) {
    OpenFirstScreenPhase(phaseId, Owner::Nobody(), [](bool) {});
}

}  // namespace Orvane::TutorialDialogManagerEpisodeSecond
