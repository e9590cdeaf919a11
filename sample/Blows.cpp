/*
 * Plays a fight out without battles: GetBlows gives each fighter a working health, takes the
 * strikes planned up to a given time and settles them one after another. For each it finds the
 * striker, lets ChooseTarget pick a rival and Strike work out the blow, then takes the losses off
 * both. Later strikes read the lowered health, so the order of time decides the outcome. Nothing
 * is kept between calls: each one replays the fight from its start.
 */
#include "sample/Blows.h"

#include "sample/People.h"

namespace Orvane::Sample {
namespace {

// How clearly the attacker wins (above 0) or loses, from -1 to 1; each at the odds of their strengths.
double GetMargin(double attacker, double defender, uint64_t chance) {
    // Strengths lose their fraction here, so one below 1 counts as 0. Equal ones have odds of 500;
    // with a chance of 200 that makes 0.5 - 0.2 = 0.3.
    return GetOdds(int64_t(attacker), int64_t(defender)) / 1000.0 - double(chance % 1000) / 1000;
}

struct Member {
    const Fighter* fighter;
    int32_t health;
    // Wounds weaken in proportion: a strength of 2000 at a health of 500 counts as 1000.
    double GetStrength() const { return double(fighter->strength) * health / FullHealth; }
};

struct Plan {
    int64_t time;
    int32_t side;
    uint32_t striker;
    const Blow* own = nullptr;  // the player's, which is known
};

// Everybody strikes once in each share of their time.
std::vector<Plan> MakePlans(const Fight& fight, const std::vector<Blow>& own, int64_t until) {
    std::vector<Plan> plans;
    for (int32_t side = 0; side < 2; ++side)
        for (const Fighter& fighter : fight.sides[size_t(side)])
            for (int32_t strike = 0; strike < fighter.strikes; ++strike) {
                // A fight of 3600 with 3 strikes has parts of 1200, and each strike falls
                // somewhere within its own. Where the fight is too short, the part is 0 and could
                // not divide the draw below, so that fighter does not strike.
                const int64_t part = (fight.end - fight.start) / fighter.strikes;
                if (part > 0)
                    plans.push_back({fight.start + part * strike + int64_t(Draw(fight.id, side, fighter.number, strike) % uint64_t(part)),
                                     side, fighter.number});
            }
    for (const Blow& blow : own) plans.push_back({blow.time, blow.side, blow.striker, &blow});
    std::erase_if(plans, [&](const Plan& plan) { return plan.time > until; });
    // Stable, so at the same time side 0 strikes before side 1, and the given blows come last.
    std::ranges::stable_sort(plans, {}, &Plan::time);
    return plans;
}

uint64_t GetChance(const Fight& fight, const Plan& plan) { return Draw(fight.id, plan.time, plan.striker); }

// Everybody looks for the strongest whom they may beat; some overrate themselves. None: there is nobody left, or all fight already.
Member* ChooseTarget(const Fight& fight, const Plan& plan, const Member& striker, std::vector<Member>& rivals) {
    if (plan.own) {
        // A known blow only needs its target to be on the other side; whether that one still
        // stands or is in a duel is not asked.
        const auto known = std::ranges::find_if(
            rivals, [&](const Member& one) { return one.fighter->number == plan.own->target && one.fighter->isTarget; });
        return known == rivals.end() ? nullptr : &*known;
    }
    // From 0.9 to 1.19 times the striker's present strength: 1000 reaches for 900 to 1190.
    const double reach = striker.GetStrength() * (0.9 + double(GetChance(fight, plan) % 30) / 100);
    auto getOrder = [](const Member& one) { return one.fighter->order ? one.fighter->order : std::numeric_limits<int32_t>::max(); };
    // A lower order goes first, then whoever is within reach: of these the strongest, of those
    // beyond it the weakest. With a reach of 1000, 950 is chosen among 800, 950 and 1200, but 1200
    // among 1200 and 1500.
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
    Member* target = nullptr;
    for (Member& one : rivals)
        if (one.fighter->isTarget && one.health > 0 && isFree(one) && (!target || isWorse(*target, one))) target = &one;
    return target;
}

Blow Strike(const Fight& fight, const Plan& plan, const Member& striker, const Member& target) {
    if (plan.own) return *plan.own;
    const uint64_t chance = GetChance(fight, plan) >> 8;
    Blow blow{.time = plan.time, .side = plan.side, .striker = plan.striker, .target = target.fighter->number};
    if (target.fighter->isGiant) {
        // A striker of 500 against a giant of 10000 takes about 35 to 64. The giant's own wounds
        // do not count, and the striker pays nothing.
        blow.damage = std::max(1, int32_t(FullHealth * striker.GetStrength() / double(std::max<int64_t>(1, target.fighter->strength)) *
                                          (0.7 + double(chance % 60) / 100)));
    } else {
        // At a margin of 0.3 and full health the target falls and the striker loses about 560; at
        // -0.3 it is the other way round. A margin of 0 is a defeat.
        const double margin = GetMargin(striker.GetStrength(), target.GetStrength(), chance);
        blow.damage = margin > 0 ? target.health : int32_t(target.health * (1 + margin) * 0.8);
        blow.cost = margin > 0 ? int32_t(striker.health * (1 - margin) * 0.8) : striker.health;
    }
    return blow;
}

}  // namespace

// Half as much again wins nearly always; measured in battles of the computer against itself.
int32_t GetOdds(int64_t attacker, int64_t defender) {
    constexpr double Steepness = 9;
    // Tested first, so without strength nobody wins, even against 0. Otherwise 1500 against 1000
    // gives 1000 / (1 + 0.026), which is 974.
    if (attacker <= 0) return 0;
    if (defender <= 0) return 1000;
    return int32_t(1000 / (1 + std::pow(double(defender) / double(attacker), Steepness)));
}

std::vector<Blow> GetBlows(const Fight& fight, const std::vector<Blow>& own, int64_t until) {
    // Filled once and not resized afterwards, as ChooseTarget returns pointers into these lists.
    std::array<std::vector<Member>, 2> sides;
    for (size_t side = 0; side < 2; ++side)
        for (const Fighter& fighter : fight.sides[side]) sides[side].push_back({&fighter, fighter.health});

    std::vector<Blow> blows;
    for (const Plan& plan : MakePlans(fight, own, until)) {
        auto& friends = sides[size_t(plan.side)];
        auto& rivals = sides[size_t(1 - plan.side)];
        // A number may stand on a side twice, as a striker and as a target; a planned strike
        // belongs to the entry that has strikes.
        const auto striker = std::ranges::find_if(
            friends, [&](const Member& one) { return one.fighter->number == plan.striker && (one.fighter->strikes || plan.own); });
        if (striker == friends.end() || (striker->health <= 0 && !plan.own)) continue;
        Member* target = ChooseTarget(fight, plan, *striker, rivals);
        if (!target) continue;

        Blow blow = Strike(fight, plan, *striker, *target);
        // Keeps health from falling below 0, whatever a given blow claims. One at a target that
        // has already fallen does 0 damage and so does not fell it again.
        blow.damage = std::clamp(blow.damage, 0, target->health);
        blow.cost = fight.woundsStrikers ? std::clamp(blow.cost, 0, striker->health) : 0;
        target->health -= blow.damage;
        striker->health -= blow.cost;
        blow.fells = blow.damage > 0 && target->health == 0;
        blow.revives = fight.revives && blow.fells &&
                       std::ranges::none_of(rivals, [](const Member& one) { return one.fighter->isTarget && one.health > 0; });
        // Only targets get their first health back; strikers who are no targets keep their wounds.
        if (blow.revives)
            for (Member& one : rivals)
                if (one.fighter->isTarget) one.health = one.fighter->health;
        blows.push_back(blow);
    }
    return blows;
}

}  // namespace Orvane::Sample
