/*
 * Plans how free points are spent on the paths, working on a copy of the Zenbel. Change moves
 * points between `free` and a path's `added`, so their total stays the same. Distribute spends the
 * rest one point at a time, ranking the paths anew before each.
 */
#include "screens/zenbel/SkillPointPlan.h"

#include "tables/Zenbel.h"

namespace Orvane {

using namespace ZenbelStrengthenUtility;

void SkillPointPlan::Begin(const Data::Zenbel& newZenbel) {
    zenbel = newZenbel;
    free = GetFreePoints(zenbel);
    for (const ZenbelPath path : SkillPointPaths)
        paths[size_t(path)] = {.given = GetPoints(zenbel, path), .limit = GetPointLimit(zenbel, path)};
}

int32_t SkillPointPlan::Count() const {
    return std::accumulate(paths.begin(), paths.end(), 0, [](int32_t sum, const Path& path) { return sum + path.added; });
}

int32_t SkillPointPlan::Change(ZenbelPath path, int32_t by) {
    Path& changed = paths[size_t(path)];
    // With 10 free points and a path at 45 of 50, at most 5 fit, so a wish for 8 gives 5. Taking
    // back stops at what this plan added. The max with 0 keeps the bounds of clamp in order when a
    // path is already above its limit.
    const int32_t most = std::max(0, std::min(free, changed.limit - changed.Sum()));
    const int32_t change = std::clamp(by, -changed.added, most);
    changed.added += change;
    free -= change;
    return change;
}

void SkillPointPlan::Distribute(uint32_t seed) {
    while (std::ranges::any_of(SkillPointPaths, [this](ZenbelPath path) { return CanAdd(path); })) Change(FindBest(seed), 1);
}

// Four questions rank the paths, the lowest sum of ranks wins: who takes most points in all, whose next ability is nearest, whose comes with the
// fewest points, and is it within reach? Equal answers share a rank.
ZenbelPath SkillPointPlan::FindBest(uint32_t seed) const {
    constexpr int32_t Never = std::numeric_limits<int32_t>::max(), Reach = 100, OutOfReach = 4;
    using Answers = std::array<int32_t, 3>;
    std::array<Answers, SkillPointPaths.size()> answers;
    for (const ZenbelPath path : SkillPointPaths) {
        const int32_t points = (*this)[path].Sum();
        const auto thresholds = GetThresholds(zenbel, path);
        const auto next = std::ranges::find_if(thresholds, [points](const auto& one) { return points < int64_t(one.required_point); });
        const int32_t required = next == thresholds.end() ? Never : int32_t(next->required_point);
        // The limit is negated so that the largest ranks first. At 30 points with the next
        // threshold at 45 the others are 15 and 45; beyond the last threshold both are Never and
        // rank last.
        answers[size_t(path)] = {-(*this)[path].limit, required == Never ? Never : required - points, required};
    }
    // Counts the different better answers, so 5, 5 and 9 get the ranks 1, 1 and 2.
    auto rank = [&](size_t path, size_t question) {
        std::set<int32_t> better;
        for (const Answers& other : answers)
            if (other[question] < answers[path][question]) better.insert(other[question]);
        return int32_t(better.size()) + 1;
    };

    // Among equal sums, whoever did worse in an earlier question.
    using Score = std::array<int32_t, 5>;
    std::vector<std::pair<Score, ZenbelPath>> scores;
    for (const ZenbelPath path : SkillPointPaths) {
        if (!CanAdd(path)) continue;
        const auto i = size_t(path);
        // At 30 points, a threshold of 45 lacks 15, within the 70 left to Reach, and scores 1; one
        // of 120 lacks 90 and scores 4.
        const int32_t ranks[] = {rank(i, 0), rank(i, 1), rank(i, 2), answers[i][1] > Reach - (*this)[path].Sum() ? OutOfReach : 1};
        // The smallest score wins, so negated ranks favour the worse one: at equal sums, a first
        // rank of 2 beats 1.
        scores.push_back({{ranks[0] + ranks[1] + ranks[2] + ranks[3], -ranks[0], -ranks[1], -ranks[2], -ranks[3]}, path});
    }
    const Score best = std::ranges::min(scores).first;
    std::erase_if(scores, [&](const auto& entry) { return entry.first != best; });
    return scores[scores.size() > 1 ? seed % (scores.size() - 1) : 0].second;
}

}  // namespace Orvane
