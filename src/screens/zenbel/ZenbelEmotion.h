// What the Zenbel of the room feel, and when they show it: as the player comes, when somebody has grown, after a meal, and now and then.
//
//     emotion.isBusy = [this](size_t slot) { … };                            // whoever shows something finishes it first
//     emotion.play = [this](size_t slot, const ZenbelEmotion::Info& info) { … };
//     emotion.Update(room, deltaTime);                                       // in each frame
#pragma once

#include "screens/zenbel/ZenbelAnimationSet.h"
#include "screens/zenbel/ZenbelRoom.h"

namespace Orvane {

class ZenbelEmotion {
public:
    struct Info {
        ZenbelEmotionType type;
        bool showsLevelUp = false, showsAbilityUp = false;
    };
    std::function<bool(size_t slot)> isBusy;
    std::function<void(size_t slot, const Info& info)> play;

    using Slots = std::vector<size_t>;
    // A row says how many of them react, and how.
    void UpdateEmotion(uint32_t condition, Slots slots, bool showsLevelUp = false, bool showsAbilityUp = false);
    void ForceRegularEmotion(size_t slot) { moods[slot].timer = moods[slot].interval; }
    void Reset(size_t slot);
    void Greet() { isDue = true; }

    void Update(ZenbelRoom& room, float deltaTime);

private:
    struct Mood {
        std::deque<Info> waiting;
        std::optional<Info> news;  // whose banner is seen
        float timer = 0, interval = 0;
    };
    void React(ZenbelRoom& room);
    bool IsBusy(size_t slot) const { return !moods[slot].waiting.empty() || isBusy(slot); }

    std::array<Mood, ZenbelRoom::VipSlot + 1> moods;
    bool isDue = false;
};

}  // namespace Orvane
