#include "sample/Blows.h"

#include "sample/People.h"

namespace Orvane::Sample {
namespace {

// How clearly the attacker wins (above 0) or loses, from -1 to 1; each at the odds of their strengths.
double GetMargin(double attacker, double defender, uint64_t chance) { return GetOdds(int64_t(attacker), int64_t(defender)) / 1000.0 - double(chance % 1000) / 1000; }

struct Member {
    const Fighter* fighter;
    int32_t health;
    double GetStrength() const { return double(fighter->strength) * health / FullHealth; }
};

struct Plan {
    int64_t time;
    int32_t side;
    uint32_t striker;
    const Blow* own = nullptr;
};

}  // namespace

// Half as much again wins nearly always; measured in battles of the computer against itself.
int32_t GetOdds(int64_t attacker, int64_t defender) {
    constexpr double Steepness = 9;
    if (attacker <= 0) return 0;
    if (defender <= 0) return 1000;
    return int32_t(1000 / (1 + std::pow(double(defender) / double(attacker), Steepness)));
}

std::vector<Blow> GetBlows(const Fight& fight, const std::vector<Blow>& own, int64_t until) {
    std::array<std::vector<Member>, 2> sides;
    std::vector<Plan> plans;
    for (int32_t side = 0; side < 2; ++side)
        for (const Fighter& fighter : fight.sides[size_t(side)]) {
            sides[size_t(side)].push_back({&fighter, fighter.health});
            for (int32_t strike = 0; strike < fighter.strikes; ++strike) {
                const int64_t part = (fight.end - fight.start) / fighter.strikes;
                if (part > 0) plans.push_back({fight.start + part * strike + int64_t(Draw(fight.id, side, fighter.number, strike) % uint64_t(part)), side, fighter.number});
            }
        }
    for (const Blow& blow : own) plans.push_back({blow.time, blow.side, blow.striker, &blow});
    std::erase_if(plans, [&](const Plan& plan) { return plan.time > until; });
    std::ranges::stable_sort(plans, {}, &Plan::time);

    std::vector<Blow> blows;
    for (const Plan& plan : plans) {
        auto& friends = sides[size_t(plan.side)];
        auto& rivals = sides[size_t(1 - plan.side)];
        const auto striker = std::ranges::find_if(friends, [&](const Member& one) { return one.fighter->number == plan.striker && (one.fighter->strikes || plan.own); });
        if (striker == friends.end() || (striker->health <= 0 && !plan.own)) continue;

        Blow blow{.time = plan.time, .side = plan.side, .striker = plan.striker};
        Member* target = nullptr;
        if (plan.own) {
            blow = *plan.own;
            const auto chosen = std::ranges::find_if(rivals, [&](const Member& one) { return one.fighter->number == blow.target && one.fighter->isTarget; });
            if (chosen == rivals.end()) continue;
            target = &*chosen;
        } else {
            // Everybody looks for the strongest whom they may beat; some overrate themselves.
            const uint64_t chance = Draw(fight.id, plan.time, plan.striker);
            const double reach = striker->GetStrength() * (0.9 + double(chance % 30) / 100);
            auto getOrder = [](const Member& one) { return one.fighter->order ? one.fighter->order : std::numeric_limits<int32_t>::max(); };
            auto isWorse = [&](const Member& one, const Member& other) {
                if (getOrder(one) != getOrder(other)) return getOrder(one) > getOrder(other);
                const double a = one.GetStrength(), b = other.GetStrength();
                return (a <= reach) != (b <= reach) ? b <= reach : a <= reach ? a < b : a > b;
            };
            auto isFree = [&](const Member& one) {
                return std::ranges::none_of(fight.duels, [&](const Fight::Duel& duel) {
                    return duel.side != plan.side && duel.target == one.fighter->number && duel.start <= plan.time && plan.time < duel.end;
                });
            };
            for (Member& one : rivals)
                if (one.fighter->isTarget && one.health > 0 && isFree(one) && (!target || isWorse(*target, one))) target = &one;
            if (!target) continue;
            blow.target = target->fighter->number;
            if (target->fighter->isGiant) {
                blow.damage = std::max(1, int32_t(FullHealth * striker->GetStrength() / double(std::max<int64_t>(1, target->fighter->strength)) * (0.7 + double((chance >> 8) % 60) / 100)));
            } else {
                const double margin = GetMargin(striker->GetStrength(), target->GetStrength(), chance >> 8);
                blow.damage = margin > 0 ? target->health : int32_t(target->health * (1 + margin) * 0.8);
                blow.cost = margin > 0 ? int32_t(striker->health * (1 - margin) * 0.8) : striker->health;
            }
        }
        blow.damage = std::clamp(blow.damage, 0, target->health);
        blow.cost = fight.woundsStrikers ? std::clamp(blow.cost, 0, striker->health) : 0;
        target->health -= blow.damage;
        striker->health -= blow.cost;
        blow.fells = blow.damage > 0 && target->health == 0;
        blow.revives = fight.revives && blow.fells && std::ranges::none_of(rivals, [](const Member& one) { return one.fighter->isTarget && one.health > 0; });
        if (blow.revives)
            for (Member& one : rivals)
                if (one.fighter->isTarget) one.health = one.fighter->health;
        blows.push_back(blow);
    }
    return blows;
}

}  // namespace Orvane::Sample
