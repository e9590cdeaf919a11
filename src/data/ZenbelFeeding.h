// How the Zenbel of a room eat from the food that they share, and what they make of it. The client works it out in every
// frame and the server when it is asked, so that both always come to the same.
//
//     ZenbelFeeding room;
//     room.Plan(rates, food, boosts, eaters);   // as things stood at second 0
//     room.GetFood(10);                         // what is left after ten seconds
//     room.GetGrowth(0, 10);                    // what the first one has gained by then
#pragma once

#include "net/records/Boost.h"

namespace Orvane {

class ZenbelFeeding {
public:
    struct Rates {
        int32_t food = 1;  // that one Zenbel eats in a second
        int32_t experience = 1, abilityExperience = 1;  // that a unit of food gives
    };
    struct Boost {
        int32_t seconds = 0;  // that it still lasts
        int32_t rate = 0;     // in percent
    };
    struct Eater {  // what it can still gain, one after the other. Then it has had enough.
        int32_t experience = 0, abilityExperience = 0;
    };
    // It grows steadily until a boost ends, or one of its needs.
    struct Section {
        float end = 0;
        float growth = 0;  // in a second
        int32_t boost = 0;
    };

    void Plan(const Rates& rates, float food, std::vector<Boost> boosts, std::span<const Eater> eaters);

    float GetFood(float second) const;
    float GetEnd(float moreFood = 0) const;  // when nobody eats any longer
    float GetGrowth(size_t eater, float second) const;
    const Section* FindSection(size_t eater, float second) const;  // none: it does not grow then
    bool IsFull(size_t eater, float second) const { return second >= GetFullSecond(eater); }

private:
    float GetFullSecond(size_t eater) const;

    struct Course {
        std::vector<Section> sections;  // without a gap
        float growth = 0;  // in all of them
    };

    Rates rates;
    float food = 0;
    std::vector<Course> courses;
};

// What a campaign adds to growth after `since`. None: it has no seconds.
ZenbelFeeding::Boost FindZenbelCampaign(const List<NwoBoostInfo>& running, int64_t since);

// The level that so much experience makes, when `totalExperience(level)` says where each begins.
template <class Function>
int32_t GetZenbelLevel(float experience, int32_t highest, Function totalExperience) {
    int32_t level = 1;
    while (level < highest && float(totalExperience(level + 1)) <= experience) ++level;
    return level;
}

}  // namespace Orvane
