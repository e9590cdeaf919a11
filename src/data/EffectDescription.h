// Texts that tell what a skill, a symbol or a bonus does. Each is a downloaded message whose variables are worked
// out from the factors that it applies. That takes a while, so the texts are kept until the next soft restart.
// "" stands for none.
//
//     Global::skillEffectDescriptionGenerator().GenerateDescriptionWithTag(skill.uid)
#pragma once

#include "engine/Std.h"

namespace Orvane {
namespace Battle {
class StatusEffect;
}
namespace Data {
class Character;
class Symbol;
}  // namespace Data

// By the uid of a row.
class EffectDescriptions {
public:
    std::string GenerateDescriptionWithTag(uint32_t uid);
    void ClearCache() { descriptions.clear(); }

protected:
    explicit EffectDescriptions(std::string (*generate)(uint32_t uid)) : generate(generate) {}

private:
    std::string (*const generate)(uint32_t uid);
    std::map<uint32_t, std::string> descriptions;
};

class SkillEffectDescriptionGenerator : public EffectDescriptions {
public:
    SkillEffectDescriptionGenerator();
    std::string GenerateDescriptionWithoutTag(uint32_t skillId);
};

class BonusFlagEffectDescriptionGenerator : public EffectDescriptions {
public:
    BonusFlagEffectDescriptionGenerator();
};

class BonusCardEffectDescriptionGenerator : public EffectDescriptions {
public:
    BonusCardEffectDescriptionGenerator();
};

class ReverseRushAbilityEffectDescriptionGenerator : public EffectDescriptions {
public:
    ReverseRushAbilityEffectDescriptionGenerator();
};

class SymbolEffectDescriptionGenerator {
public:
    // By the row of `SymbolGrowth` that holds at the symbol's level.
    class Kind {
    public:
        explicit Kind(bool isLimited) : isLimited(isLimited) {}
        std::string GenerateDescriptionWithTag(const Data::Symbol& symbol, uint32_t messageId, uint32_t growthId);

    private:
        friend SymbolEffectDescriptionGenerator;
        const bool isLimited;
        std::map<std::pair<uint32_t, int32_t>, std::string> descriptions;
    };
    Kind normal{false}, limited{true};
    void ClearCache();
};

class EventCharacterDescriptionGenerator {  // keeps nothing, since the texts depend on the unit
public:
    std::string GenerateDescriptionWithTag(const Data::Character& character, uint32_t messageId, uint32_t growthId);
};

// Of one battle's view. What changes in battle is described anew each time.
class StatusEffectDescriptionGenerator {
public:
    std::string GenerateDescription(Battle::StatusEffect& effect);
    std::string GenerateName(Battle::StatusEffect& effect);
    void ClearCache();

private:
    using Cache = std::map<std::pair<uint32_t, uint32_t>, std::string>;  // by the effect's row and its factor's
    std::string Generate(Battle::StatusEffect& effect, uint32_t messageId, Cache& cache);
    Cache descriptionCaches, nameCaches;
};

}  // namespace Orvane
