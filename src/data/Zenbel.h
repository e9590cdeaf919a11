// A Zenbel, the unit that supports one side of a party.
#pragma once

#include "data/ZenbelAbility.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
struct NwoZenbel;
struct ZENBEL;
struct ZENBELSTATUS;
}  // namespace Orvane

namespace Orvane::Data {

// One of the effects that it adds to a reverse rush.
class ZenbelReverseRushAbility : public TableRow<Accessor::ZenbelReverseRushAbility> {
public:
    using TableRow::TableRow;
    std::vector<Factor> GetFactors() const;
    std::string GenerateEffectDescriptionWithTag() const;
};

class Zenbel {
public:
    // `levelMax` 0: as its rarity gives it.
    explicit Zenbel(uint32_t uid = 0, int32_t level = 1, int32_t levelMax = 0);

    uint32_t uid = 0;  // 0: none
    int32_t serverId = 0;
    bool sellLock = false;
    bool isNew = false;
    int64_t createAt = 0;
    std::string givenName;
    int32_t level = 1;
    int32_t levelMax = 1;
    int32_t characterExp = 0;  // since level 1
    int32_t abilityExp = 0;
    int32_t abilityPointAttack = 0;
    int32_t abilityPointDefense = 0;
    int32_t abilityPointAgility = 0;
    int32_t abilityPointSpecial = 0;
    int32_t totalAbilityPoint = 0;
    ZenbelAbilityContainer abilities;         // in its slots
    std::vector<ZenbelAbility> ownAbilities;  // learned; they can be put into a slot
    std::vector<uint32_t> strengthValueList;
    int32_t baseHp = 0;                       // at its level, without abilities

    void ApplyNwoZenbel(const NwoZenbel& zenbel);
    void UpdateLevel(int32_t newLevel, bool isForce = false);
    void UpdateMaxParameter() { UpdateLevel(LevelLimit(), true); }
    void UpdateMinParameter() { UpdateLevel(1, true); }
    void OnDeserialized();

    bool isValid() const { return uid != 0; }
    const ZENBEL& Row() const;
    std::string name() const;
    int32_t rarity() const;

    // HP comes from the level, the other three from the points that the player gave.
    int32_t hp() const { return baseHp + abilities.hp; }
    int32_t baseAttack() const { return StatusOfPoints(abilityPointAttack); }
    int32_t baseDefense() const { return StatusOfPoints(abilityPointDefense); }
    int32_t baseAgility() const { return StatusOfPoints(abilityPointAgility); }
    int32_t attack() const { return baseAttack() + abilities.attack; }
    int32_t defense() const { return baseDefense() + abilities.defense; }
    int32_t agility() const { return baseAgility() + abilities.agility; }
    int32_t totalPoint() const { return attack() + defense() + agility(); }

    bool isMaxLevel() const { return level >= levelMax; }
    bool isLimitLevel() const { return levelMax >= LevelLimit(); }
    int32_t CalculateTotalExp(int32_t atLevel) const;
    int32_t GetThisLevelNeedExp(int32_t atLevel) const;  // 0 once it cannot rise

    ZenbelReverseRushAbility GetReverseRushAbility(int index) const;
    std::string GetReverseRushDescription(int index) const;

    static int32_t LevelLimit();
    static int32_t StatusAbilitySlotNum();
    static int32_t ItemAbilitySlotNum();
    static int32_t AbilityExpLimit();
    static float StatusBoostRateByPoint();

private:
    static int32_t StatusOfPoints(int32_t points);
};

}  // namespace Orvane::Data
