/*
 * Works out in advance how units that eat from one stock of food grow over time. `Plan` comes
 * first: it gives each eater a course of sections, each with its end, its growth per second and
 * its boost. The other methods only read these courses, in seconds since the start. A course takes
 * no account of the stock; `GetEnd` tells when that runs out.
 */
#include "data/ZenbelFeeding.h"

#include "core/MathUtility.h"
#include "tables/System.h"

namespace Orvane {

void ZenbelFeeding::Plan(const Rates& newRates, float newFood, std::vector<Boost> boosts, std::span<const Eater> eaters) {
    rates = newRates;
    food = newFood;
    // Ended boosts must go, because 0 seconds marks the endless entry added last.
    std::erase_if(boosts, [](const Boost& boost) { return boost.seconds <= 0; });
    std::ranges::stable_sort(boosts, {}, &Boost::seconds);
    // Boosts that run together add up, so each takes on the rates of those that outlast it. With
    // 20 for 60 seconds and 10 for 100, the rate is 30 until 60, 10 until 100, then 0.
    for (auto boost = boosts.begin(); boost != boosts.end(); ++boost)
        for (auto longer = boost + 1; longer != boosts.end(); ++longer) boost->rate += longer->rate;
    boosts.emplace_back();  // none, without an end

    courses.resize(eaters.size());
    for (size_t i = 0; i < eaters.size(); ++i) {
        auto& [sections, growth] = courses[i];
        sections.clear();
        auto [experience, abilityExperience] = eaters[i];
        // Taken before `grow` below counts the needs down.
        growth = float(std::max(experience, 0) + std::max(abilityExperience, 0));
        float second = 0;
        for (const Boost& boost : boosts) {
            const float speed = float(boost.rate + 100) / 100, end = float(boost.seconds);
            auto grow = [&](int32_t& need, int32_t gain) {  // whether it is met under this boost
                if (need < 1) return true;
                // A need of 600 at 10 per food, 2 food a second and a boost of 50 takes 600 / 15 /
                // 2 = 20 seconds.
                const float met = second + float(need) / (float(gain) * speed) / float(rates.food);
                const bool isMet = boost.seconds == 0 || met < end;
                // If that boost ends after 10 seconds, 300 have grown and the other 300 pass to
                // the next boost.
                if (!isMet) need -= Truncate((end - second) * float(rates.food) * (speed * float(gain)));
                else need = 0;
                second = isMet ? met : end;
                sections.push_back({second, speed * float(rates.food * gain), boost.rate});
                return isMet;
            };
            // Ability experience starts only when experience is met, within the same boost if time
            // is left. The endless entry meets both.
            if (grow(experience, rates.experience) && grow(abilityExperience, rates.abilityExperience)) break;
        }
    }
}

float ZenbelFeeding::GetFullSecond(size_t eater) const { return courses[eater].sections.empty() ? 0 : courses[eater].sections.back().end; }

float ZenbelFeeding::GetFood(float second) const {
    float left = food;
    for (size_t i = 0; i < courses.size(); ++i) left -= float(rates.food) * std::min(second, GetFullSecond(i));
    return std::max(left, 0.0f);
}

// They leave the table one after the other, and those who stay empty the bowl more slowly.
float ZenbelFeeding::GetEnd(float moreFood) const {
    float left = food + moreFood, second = 0;
    while (true) {
        // Each round runs to the moment when the next eater is full. With 100 food, 2 a second
        // each, and eaters full at 20 and 50, 80 are gone at 20; the last 20 feed one eater until
        // 30.
        float next = std::numeric_limits<float>::max();
        int eating = 0;
        for (size_t i = 0; i < courses.size(); ++i)
            if (const float full = GetFullSecond(i); full > second) {
                next = std::min(next, full);
                ++eating;
            }
        // All are full before the food runs out.
        if (eating == 0) return second;
        const float speed = float(rates.food * eating);
        if (speed * (next - second) >= left) return second + std::max(left, 0.0f) / speed;
        left -= speed * (next - second);
        second = next;
    }
}

float ZenbelFeeding::GetGrowth(size_t eater, float second) const {
    const auto& [sections, growth] = courses[eater];
    if (IsFull(eater, second)) return growth;  // exactly, so that a last level or a full gauge is reached
    float grown = 0, begin = 0;
    for (const Section& section : sections) {
        grown += section.growth * (std::min(second, section.end) - begin);
        if (second < section.end) break;
        begin = section.end;
    }
    // Summing floats may overshoot the need slightly.
    return std::min(grown, growth);
}

const ZenbelFeeding::Section* ZenbelFeeding::FindSection(size_t eater, float second) const {
    const auto& sections = courses[eater].sections;
    // At the exact end of a section the next one counts; after the last there is none.
    const auto section = std::ranges::find_if(sections, [&](const Section& one) { return one.end > second; });
    return section == sections.end() ? nullptr : &*section;
}

ZenbelFeeding::Boost FindZenbelCampaign(const List<NwoBoostInfo>& running, int64_t since) {
    ZenbelFeeding::Boost campaign;
    for (const NwoBoostInfo& boost : running) {
        // What passes ends after `since`, so the seconds are at least 1 and `Plan` keeps the
        // boost.
        if (boost.boost_category != ENUMERATION::BoostCategoryZenbel || boost.end_date <= since) continue;
        // A later match replaces an earlier one. A magnification of 500 becomes a rate of 50,
        // which `Plan` turns into a speed of 1.5.
        for (const NwoBoostEffect& effect : boost.boost_effect_list)
            if (effect.boost_effect_category == ENUMERATION::BoostEffectCategoryZenbelGrowthExp ||
                effect.boost_effect_category == ENUMERATION::BoostEffectCategoryZenbelGrowthAbility)
                campaign = {int32_t(boost.end_date - since), effect.magnification / 10};
    }
    return campaign;
}

}  // namespace Orvane
