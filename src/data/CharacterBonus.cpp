/*
 * Builds the bonus values that come on top of a unit's own status, from table rows and from one
 * server record. The potential and the destiny bonus copy a single row, while the fate-branch
 * boost sums up to two growth curves through its private adder. The buff is the exception: its
 * numbers arrive ready in the server's correction. The initializers may be called again on the
 * same object, since they overwrite the values they compute.
 */
#include "data/CharacterBonus.h"

#include "core/Record.h"
#include "data/Character.h"
#include "data/Growth.h"
#include "net/records/Ant.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/System.h"

namespace Orvane {
RECORD(Data::CharacterDestinyBonus::EvolutionCharacter, id, level, potential);
// Only the two evolution forms are listed. The enabled flag and the four values are left out, and
// Initialize works them out from the tables.
RECORD(Data::CharacterDestinyBonus, evolutionCharacter1, evolutionCharacter2);
RECORD(Data::CharacterBuff, hp, attack, defense, agility, isValid, rate);
RECORD(Data::CharacterBuffContainer, character, weaponSymbol, soulSymbol, zenbel);
}  // namespace Orvane

namespace Orvane::Data {

CharacterPotential::CharacterPotential(uint32_t recordNumber) {
    const CHARACTERPOTENTIAL row = Accessor::CharacterPotential[recordNumber];
    hp = row.hp;
    attack = row.attack;
    defense = row.defense;
    elementPower = row.elementPower;
    agility = row.agility;
    // The table holds this amount in thousandths: 1500 becomes 1.5. Dividing by a float keeps the
    // fraction.
    initialElementAmount = float(row.initialElementAmount) / 1000.0f;
}

int32_t CharacterDestinyBonus::LevelMax() { return RowOrEmpty(Accessor::Constant, CONSTANT::DestinyBonusLevelUpperLimit).value; }

// Record number 0 means that there is no bonus. A level picks its entry by position, so level 0
// reads the first one.
void CharacterDestinyBonus::Initialize(uint32_t recordNumber, int32_t level) {
    isEnabled = recordNumber != 0;
    CHARACTERDESTINYBONUS_VALUES values;
    if (isEnabled) {
        const CHARACTERDESTINYBONUS row = Accessor::CharacterDestinyBonus[recordNumber];
        // A negative level turns into a huge number in the cast, so this one comparison rejects
        // both ends. The bonus then still counts as enabled, but takes its values from the default
        // entry.
        if (size_t(level) < row.values.size()) values = row.values[size_t(level)];
    }
    hp = values.hp;
    attack = values.attack;
    defense = values.defense;
    agility = values.agility;
}

void CharacterFateBranchTypeBoost::Initialize(const Character& character, int32_t level, int32_t boostLevel) {
    *this = {};
    // The reset above must come first, because Add only accumulates: without it a second call
    // would pile onto the first.
    const CHARACTER& row = character.Row();
    // A unit without a type or without a base curve keeps zeros everywhere, whatever its boost
    // level is.
    if (row.fateBranchType == 0 || row.typeGrowthId == 0) return;
    Add(row.typeGrowthId, level);
    // The boost has a curve of its own, read at its own level. If the base curve gives 100 hp and
    // the boost curve 30, hp ends at 130.
    if (boostLevel != 0 && row.typeBoostGrowthId != 0) Add(row.typeBoostGrowthId, boostLevel);
}

void CharacterFateBranchTypeBoost::Add(int32_t growthId, int32_t level) {
    using Row = CHARACTERTYPEGROWTH;
    auto rows = FindGrowth(Accessor::CharacterTypeGrowth, Accessor::CharacterTypeGrowth.Find(uint32_t(growthId)), level);
    // When no growth is found for this id and level, the sums stay as they were.
    if (!rows) return;
    hp += rows.Value(&Row::hp);
    attack += rows.Value(&Row::attack);
    defense += rows.Value(&Row::defense);
    agility += rows.Value(&Row::agility);
    elementGainValue += rows.Value(&Row::elementGain);
    criticallRate += rows.Value(&Row::criticalRate);
    criticallPowerBoostRate += rows.Value(&Row::criticalPowerBoostRate);
    elementEffectRateGoodBoost += rows.Value(&Row::elementEffectRateGoodBoost);
    elementEffectRateGoodReduction += rows.Value(&Row::elementEffectRateGoodReduction);
    elementEffectRateBadReduction += rows.Value(&Row::elementEffectRateBadReduction);
    badConditionSuccessRate += rows.Value(&Row::badConditionSuccessRate);
    badConditionResistanceRate += rows.Value(&Row::badConditionResistanceRate);
}

int32_t CharacterFateBranchTypeBoost::GetStatusValue(StatusType type) const {
    switch (type) {
        case StatusType::HP: return hp;
        case StatusType::Attack: return attack;
        case StatusType::Defense: return defense;
        case StatusType::Agility: return agility;
        case StatusType::CriticalRateBoost: return criticallRate;
        case StatusType::CriticalPowerBoostRate: return criticallPowerBoostRate;
        case StatusType::BadConditionSuccessRateBoost: return badConditionSuccessRate;
        case StatusType::BadConditionResistanceRateBoost: return badConditionResistanceRate;
        case StatusType::ElementGainValue: return elementGainValue;
        case StatusType::ElementEffectRateGoodBoost: return elementEffectRateGoodBoost;
        case StatusType::ElementEffectRateGoodReduction: return elementEffectRateGoodReduction;
        case StatusType::ElementEffectRateBadReduction: return elementEffectRateBadReduction;
        // A status that this boost does not affect counts as 0, so the result can be added without
        // asking first.
        default: return 0;
    }
}

// Being built from a correction is what makes a buff valid. A default one stays invalid with
// zeros, so it adds nothing to the container's sums.
CharacterBuff::CharacterBuff(const NwoAntCharacterCorrection& correction)
    : hp(correction.correction_hp),
      attack(correction.correction_attack),
      defense(correction.correction_defense),
      agility(correction.correction_agility),
      isValid(true),
      rate(correction.correction_value) {}

}  // namespace Orvane::Data
