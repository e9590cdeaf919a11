/*
 * Works out from the tables which abilities a Zenbel has reached on its paths and which still lie
 * ahead. A path pairs a status row with a count of points, and Append holds that count against the
 * thresholds of the row. The lists for the paths come from Append with starting values, and
 * entries for abilities that the Zenbel owns are then swapped for the owned ones, which carry
 * their real values. Nothing is kept between calls, so a changed Zenbel shows at the next call.
 */
#include "data/ZenbelStrengthenUtility.h"

#include "data/LocalData.h"
#include "tables/Accessor.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::ZenbelStrengthenUtility {
namespace {

// Member pointers, so that one piece of code serves all the paths: the column with the id of the
// status row, and the member that counts progress.
struct Path {
    uint32_t ZENBEL::* status;
    int32_t Zenbel::* points;
};
// Indexed by the value of ZenbelPath, so the rows must stay in the order of that enum.
constexpr Path Paths[] = {{&ZENBEL::attackStatus, &Zenbel::abilityPointAttack},
                          {&ZENBEL::defenseStatus, &Zenbel::abilityPointDefense},
                          {&ZENBEL::agilityStatus, &Zenbel::abilityPointAgility},
                          {&ZENBEL::specialStatus, &Zenbel::abilityPointSpecial},
                          {&ZENBEL::hpStatus, &Zenbel::level}};

const ZENBELSTATUS& GetStatus(const Zenbel& zenbel, ZenbelPath path) {
    return RowOrEmpty(Accessor::ZenbelStatus, zenbel.Row().*Paths[size_t(path)].status);
}

const ZENBELABILITYBASE& GetBase(uint32_t abilityUid) { return RowOrEmpty(Accessor::ZenbelAbilityBase, abilityUid); }

// Those of the path that the Zenbel has reached, or has not.
void Append(Abilities& abilities, const Zenbel& zenbel, ZenbelPath path, bool isReached) {
    // With 30 points and thresholds at 10, 30 and 50, reached gives the first two and not reached
    // gives the last. A threshold that requires 0 is in neither. The cast keeps the comparison
    // signed.
    for (const auto& [required, uid] : GetThresholds(zenbel, path))
        if (required && (GetPoints(zenbel, path) >= int64_t(required)) == isReached)
            abilities.emplace_back(uid, GetBase(uid).minEffectValue);
}

// What it owns takes the place of the first of its kind.
bool Erase(Abilities& abilities, const ZenbelAbility& owned) {
    // Only one entry goes for each owned ability. If two thresholds teach the same one, the second
    // stays with its starting value.
    const auto same = std::ranges::find(abilities, owned.uid, &ZenbelAbility::uid);
    if (same == abilities.end()) return false;
    abilities.erase(same);
    return true;
}

Abilities GetUnseen(const Zenbel& zenbel, bool isRaised) {
    Abilities unseen;
    std::ranges::copy_if(zenbel.ownAbilities, std::back_inserter(unseen), [&](const ZenbelAbility& ability) {
        // A value still at its start means newly gained, one above it means raised; a value below
        // the start is in neither list.
        const uint32_t first = GetBase(ability.uid).minEffectValue;
        return ability.isUpdate && (isRaised ? ability.value > first : ability.value == first);
    });
    return unseen;
}

int32_t GetConstant(uint32_t uid) { return RowOrEmpty(Accessor::ZenbelConstant, uid).value; }

}  // namespace

int32_t GetPoints(const Zenbel& zenbel, ZenbelPath path) { return zenbel.*Paths[size_t(path)].points; }
int32_t GetPointLimit(const Zenbel& zenbel, ZenbelPath path) { return int32_t(GetStatus(zenbel, path).ability_limit); }

int32_t GetFreePoints(const Zenbel& zenbel) {
    // The level is not subtracted, as it is not bought with points.
    int32_t free = zenbel.totalAbilityPoint;
    for (const ZenbelPath path : SkillPointPaths) free -= GetPoints(zenbel, path);
    return free;
}

int32_t GetTotalPoints(int32_t level) {
    // If a level gave 3 points and the start 5, level 10 would have 3 * 9 + 5 = 32, and level 1
    // just the 5.
    return GetConstant(ZENBELCONSTANT::StatusAbilityGainPointPerLevelup) * (level - 1) +
           GetConstant(ZENBELCONSTANT::StatusAbilityDefaultPoint);
}

std::span<const ZENBELSTATUS_ABILITIES> GetThresholds(const Zenbel& zenbel, ZenbelPath path) {
    const auto& thresholds = GetStatus(zenbel, path).abilities;
    // The first entry without an ability ends the list, even if others follow it. The span looks
    // into the table's row and copies nothing.
    return {thresholds.begin(), std::ranges::find(thresholds, 0u, &ZENBELSTATUS_ABILITIES::lottery_ability)};
}

Abilities GetUnableAbilityList(const Zenbel& zenbel) {
    Abilities abilities = GetLevelAbilityList(zenbel);
    for (const ZenbelPath path : SkillPointPaths) Append(abilities, zenbel, path, false);
    return abilities;
}

Abilities GetLevelAbilityList(const Zenbel& zenbel) {
    Abilities abilities;
    Append(abilities, zenbel, ZenbelPath::Level, false);
    return abilities;
}

Abilities GetZenbelAbilityList(const Zenbel& zenbel) {
    Abilities abilities = GetUnableAbilityList(zenbel);
    // Owned abilities are added even when no unreached entry was there to replace.
    for (const ZenbelAbility& owned : zenbel.ownAbilities) {
        Erase(abilities, owned);
        abilities.push_back(owned);
    }
    std::ranges::stable_sort(abilities, {}, &ZenbelAbility::uid);
    return abilities;
}

Abilities GetEnableAbilityList(const Zenbel& zenbel) {
    Abilities abilities;
    for (const ZenbelPath path : SkillPointPaths) Append(abilities, zenbel, path, true);
    // Here an owned ability counts only if a skill point path has led to it; others are left out.
    // Replaced entries move to the end.
    for (const ZenbelAbility& owned : zenbel.ownAbilities)
        if (Erase(abilities, owned)) abilities.push_back(owned);
    return abilities;
}

Abilities GetNewAbility(const Zenbel& zenbel) { return GetUnseen(zenbel, false); }
Abilities GetUpdateAbility(const Zenbel& zenbel) { return GetUnseen(zenbel, true); }

OrderedMap<uint32_t, int32_t> GetOtherZenbelAbilityKitIds(const Zenbel& zenbel) {
    OrderedMap<uint32_t, int32_t> kits;
    for (const auto& [serverId, other] : Data::LocalData::Instance().zenbels) {
        if (serverId == zenbel.serverId) continue;
        // A kit id of 0 is not counted.
        for (const ZenbelAbility& ability : other->abilities.itemAbilities)
            if (ability.abilityKitId) ++kits[ability.abilityKitId];
    }
    return kits;
}

uint32_t GetStageStep(uint32_t abilityUid) {
    const ZENBELABILITYBASE& base = GetBase(abilityUid);
    // From 10 to 50 in 5 stages there are 4 steps of 10. With one stage or none the divisor is 1,
    // which avoids a division by zero.
    return (base.maxEffectValue - base.minEffectValue) / (base.maxStageNum > 1 ? base.maxStageNum - 1 : 1);
}

bool IsAtMaximum(const ZenbelAbility& ability) { return ability.value >= GetBase(ability.uid).maxEffectValue; }
// Abilities not yet reached are in this list with their starting values, so one that can still
// rise makes the answer false.
bool HasLearntAll(const Zenbel& zenbel) { return std::ranges::all_of(GetZenbelAbilityList(zenbel), IsAtMaximum); }

// The result is not clamped: 30 of 20 gives 1.5.
float CalcFillAamount(float current, float limit) { return limit == 0 ? 1 : current / limit; }

}  // namespace Orvane::ZenbelStrengthenUtility
