/*
 * Builds a Zenbel from its tables or from a server record and derives its status. Base HP is
 * stored and changes only with the level, through `UpdateLevel`; attack, defence and agility are
 * computed from the points whenever they are asked for. The constructor, `ApplyNwoZenbel` and
 * `OnDeserialized` therefore all end up in a forced `UpdateLevel`.
 */
#include "data/Zenbel.h"

#include "core/Global.h"
#include "core/Record.h"
#include "data/DataUtility.h"
#include "data/EffectDescription.h"
#include "data/Growth.h"
#include "data/MessageUtility.h"
#include "net/records/Unit.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
// Base HP is not recorded, since `OnDeserialized` finds it again from the uid and the level.
RECORD(Data::Zenbel, uid, level, abilities, abilityPointAttack, abilityPointDefense, abilityPointAgility);
}

namespace Orvane::Data {

std::vector<Factor> ZenbelReverseRushAbility::GetFactors() const {
    std::vector<Factor> factors;
    // An id of 0 is an empty place in the row.
    for (uint32_t id : (*this)->factors)
        if (id) factors.emplace_back(id);
    return factors;
}

std::string ZenbelReverseRushAbility::GenerateEffectDescriptionWithTag() const {
    return Global::reverseRushAbilityEffectDescriptionGenerator().GenerateDescriptionWithTag(uid);
}

Zenbel::Zenbel(uint32_t uid, int32_t level, int32_t levelMax) : uid(uid), level(std::max(level, 1)) {
    if (!isValid()) return;
    // Forced, because `level` already holds this very value and base HP would otherwise stay 0.
    UpdateLevel(this->level, true);
    auto atRarity = std::ranges::find(Accessor::ZenbelRarity, rarity(), &ZENBELRARITY::rarity);
    // A limit given by the caller wins over that of the rarity. If the rarity has no row either,
    // the limit stays 1.
    if (levelMax) this->levelMax = levelMax;
    else if (atRarity != Accessor::ZenbelRarity.end()) this->levelMax = int32_t(atRarity->defaultLevelLimit);
}

const ZENBEL& Zenbel::Row() const { return RowOrEmpty(Accessor::Zenbel, uid); }
std::string Zenbel::name() const { return givenName.empty() ? MessageUtility::GetZenbelDefaultName(uid) : givenName; }
int32_t Zenbel::rarity() const { return Row().defaultRarity; }

void Zenbel::UpdateLevel(int32_t newLevel, bool isForce) {
    // `levelMax` is not consulted, which lets `UpdateMaxParameter` go straight to the overall
    // limit.
    if (newLevel < 1 || (newLevel == level && !isForce)) return;
    auto rows = FindGrowth(Accessor::ZenbelGrowth, Accessor::ZenbelGrowth.Find(uint32_t(Row().growthId)), newLevel);
    // Without growth rows neither the level nor base HP is touched, so that the two do not drift
    // apart.
    if (!rows) return;
    level = newLevel;
    baseHp = rows.Value(&ZENBELGROWTH::hp);
}

void Zenbel::ApplyNwoZenbel(const NwoZenbel& zenbel) {
    // The uid has to be set before `UpdateLevel`, which finds the growth rows through it. With uid
    // 0, nothing after the server id is taken over.
    uid = zenbel.zenbel_type_id;
    serverId = int32_t(zenbel.zenbel_id);
    if (!isValid()) return;
    sellLock = zenbel.is_lock;
    isNew = zenbel.is_new;
    characterExp = int32_t(zenbel.total_exp);
    abilityExp = int32_t(zenbel.ability_exp);
    createAt = zenbel.created_at;
    abilityPointAttack = zenbel.attack_point;
    abilityPointDefense = zenbel.defense_point;
    abilityPointAgility = zenbel.agility_point;
    abilityPointSpecial = zenbel.special_point;
    totalAbilityPoint = zenbel.total_point;
    levelMax = zenbel.level_limit;
    strengthValueList = zenbel.strength_value_list;
    UpdateLevel(zenbel.level, true);
    abilities = ZenbelAbilityContainer(zenbel.equip_ability_list, zenbel.equip_ability_kit_list);
    // These add nothing to the status; only the abilities in slots are summed.
    ownAbilities = {zenbel.own_ability_list.begin(), zenbel.own_ability_list.end()};
    givenName = zenbel.name;
}

void Zenbel::OnDeserialized() {
    if (isValid()) UpdateLevel(level, true);
}

int32_t Zenbel::CalculateTotalExp(int32_t atLevel) const { return DataUtility::CalculateTotalExpZenbel(uid, atLevel); }

// The totals count from level 1, so the difference of two neighbours is the need of one level.
// Whether there is a next level is judged by the current level, not by `atLevel`.
int32_t Zenbel::GetThisLevelNeedExp(int32_t atLevel) const {
    return isMaxLevel() ? 0 : CalculateTotalExp(atLevel + 1) - CalculateTotalExp(atLevel);
}

ZenbelReverseRushAbility Zenbel::GetReverseRushAbility(int index) const {
    return ZenbelReverseRushAbility(Row().reverseRushAbilities.at(size_t(index)));
}

std::string Zenbel::GetReverseRushDescription(int index) const {
    ZenbelReverseRushAbility ability = GetReverseRushAbility(index);
    return ability.IsValid() ? ability.GenerateEffectDescriptionWithTag() : std::string();
}

static int32_t Constant(uint32_t uid) { return RowOrEmpty(Accessor::ZenbelConstant, uid).value; }
int32_t Zenbel::LevelLimit() { return Constant(ZENBELCONSTANT::LevelLimit); }
int32_t Zenbel::StatusAbilitySlotNum() { return Constant(ZENBELCONSTANT::StatusAbilitySlotNum); }
int32_t Zenbel::ItemAbilitySlotNum() { return Constant(ZENBELCONSTANT::ItemAbilitySlotNum); }
int32_t Zenbel::AbilityExpLimit() { return Constant(ZENBELCONSTANT::StatusAbilityGageLimit); }

// The table counts in thousandths, of which only whole numbers take effect.
float Zenbel::StatusBoostRateByPoint() { return float(Constant(ZENBELCONSTANT::StatusPointParameterCoefficient) / 1000); }
// With a constant of 2500 the rate is 2, and 30 points give 60. A constant below 1000 gives 0.
int32_t Zenbel::StatusOfPoints(int32_t points) { return Truncate(float(points) * StatusBoostRateByPoint()); }

}  // namespace Orvane::Data
