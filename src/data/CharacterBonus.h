// What raises a unit above its level, each kept apart so that screens can show where a value comes from.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {
struct NwoAntCharacterCorrection;
}

namespace Orvane::Data {

class Character;

struct CharacterPotential {
    int32_t hp = 0, attack = 0, defense = 0, elementPower = 0, agility = 0;
    float initialElementAmount = 0;

    CharacterPotential() = default;
    explicit CharacterPotential(uint32_t recordNumber);
};

// Earned for a character's line, and shown with the two forms that it can evolve to.
struct CharacterDestinyBonus {
    static constexpr int32_t LevelMin = 0;
    static int32_t LevelMax();
    static constexpr int32_t StatusDisable = 0;
    static constexpr int32_t StatusEnable = 2;
    static constexpr int32_t StatusAutomated = -1;  // as an argument: enabled when the level says so

    // As the conditions of battle factors count it.
    static int32_t GetFixedLevel(int32_t status, int32_t level) { return status == StatusDisable ? 0 : level + 1; }

    struct EvolutionCharacter {
        uint32_t id = 0;
        int32_t level = 0;
        int32_t potential = 0;
    };

    bool isEnabled = false;
    int32_t hp = 0, attack = 0, defense = 0, agility = 0;
    EvolutionCharacter evolutionCharacter1, evolutionCharacter2;

    void Initialize(uint32_t recordNumber, int32_t level);  // the evolution characters stay
};

// Of a unit's fate-branch type, by its level and by a boost level of its own. Rates are in thousandths.
struct CharacterFateBranchTypeBoost {
    int32_t hp = 0, attack = 0, defense = 0, agility = 0, elementGainValue = 0, criticallRate = 0, criticallPowerBoostRate = 0,
            elementEffectRateGoodBoost = 0, elementEffectRateGoodReduction = 0, elementEffectRateBadReduction = 0,
            badConditionSuccessRate = 0, badConditionResistanceRate = 0;

    void Initialize(const Character& character, int32_t level, int32_t boostLevel);
    int32_t GetStatusValue(StatusType type) const;

private:
    void Add(int32_t growthId, int32_t level);
};

// Corrections of the player-versus-player courses for a unit and what it wears.
struct CharacterBuff {
    int32_t hp = 0, attack = 0, defense = 0, agility = 0;
    bool isValid = false;
    int32_t rate = 0;

    CharacterBuff() = default;
    explicit CharacterBuff(const NwoAntCharacterCorrection& correction);
};

struct CharacterBuffContainer {
    CharacterBuff character, weaponSymbol, soulSymbol, zenbel;

    bool isValid() const { return character.isValid || weaponSymbol.isValid || soulSymbol.isValid || zenbel.isValid; }
    int32_t rate() const { return zenbel.rate; }
    int32_t Sum(int32_t CharacterBuff::* status) const {
        return character.*status + weaponSymbol.*status + soulSymbol.*status + zenbel.*status;
    }
};

}  // namespace Orvane::Data
