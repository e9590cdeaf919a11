// What is said when the player receives what achievements bring (`AchievementReceivedVoice`). Nobody says the same thing
// twice in a row.
#pragma once

#include "assets/sound/SoundManager.h"

namespace Orvane {

class AchievementVoice {
public:
    struct Received {
        std::vector<uint32_t> achievementIds;
        bool isDailyComplete = false, isLimitedComplete = false;  // with these, all of the term
    };
    void Play(const Received& received, bool isBulkreceived);  // of several, what matters most
    uint32_t GetLastCue() const { return lastPlayVoice.isValid() ? lastPlayVoice.playInfo->cueId : 0; }

private:
    SoundHandle lastPlayVoice;
};

}  // namespace Orvane
