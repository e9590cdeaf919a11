/*
 * Turns table rows into the texts that tell what an effect does. For each parameter text of a row
 * it builds the factor the text speaks of, lets the text write its value, and hands the results to
 * the message as numbered variables such as SkillParam1. Describe does this for most kinds of row,
 * while symbols have a loop of their own because their numbers may come from another level. The
 * generators keep finished texts under the row's id, with the level for symbols; texts of status
 * effects are kept only if they cannot change.
 */
#include "data/EffectDescription.h"

#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"
#include "battle/factors/ParameterText.h"
#include "battle/factors/StatusEffectFactor.h"
#include "core/Global.h"
#include "core/MessageFile.h"
#include "data/Growth.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "tables/Ant.h"
#include "tables/CharacterGrowth.h"
#include "tables/Rod.h"
#include "tables/Symbol.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
namespace {

using Battle::Arena;
using Battle::Factor;
using Battle::FactorFactory;
using Battle::ParameterText;

std::string Format(uint32_t messageId, const std::vector<Variable>& variables) {
    return MessageManager::GetDownloadMessageWithVariables(int(messageId), variables);
}

template <class Factors>
uint32_t FactorAt(const Factors& factors, int number) {  // rows count from 1
    // For three factors, number 3 is index 2 and number 4 gives 0. Number 0 gives 0 as well,
    // because -1 becomes a huge size_t and fails the comparison.
    return size_t(number - 1) < factors.size() ? factors[size_t(number - 1)] : 0;
}

// The texts that a row lists, each of one of its factors. What has no text stays as the message has it.
template <class Slots, class Factors>
std::vector<Variable> Describe(std::string_view prefix, const Slots& slots, const Factors& factors,
                               const std::function<ParameterText::Text(const ParameterText& text, Factor& factor)>& write) {
    std::vector<Variable> variables;
    // The texts and factors are built in this arena and are needed only until the function
    // returns.
    Arena arena;
    int number = 0;
    for (const auto& slot : slots) {
        // Counted before anything is skipped, so numbers follow the place in the row: if the
        // second of three slots has no text, the variables are 1 and 3.
        ++number;
        int factorNumber = 0;
        // The rows differ in the name of this field; the choice is made at compile time for each
        // kind of row.
        if constexpr (requires { slot.factorNumber; }) factorNumber = slot.factorNumber;
        else factorNumber = slot.factorNum;
        ParameterText text(arena, slot.parameterText);
        // A slot without a text costs no factor.
        Factor* factor = text.exists() ? FactorFactory::CreateById(arena, FactorAt(factors, factorNumber)) : nullptr;
        if (!factor) continue;
        if (auto written = write(text, *factor)) variables.emplace_back(std::string(prefix) + std::to_string(number), *written);
    }
    return variables;
}

template <class Row>
std::string DescribeRow(std::string_view prefix, uint32_t messageId, const Row& row, uint32_t skillId) {
    // The skill's id goes along for texts that need it; rows that are no skills pass 0.
    return Format(messageId, Describe(prefix, row.parameterTexts, row.factors,
                                      [&](const ParameterText& text, Factor& factor) { return text.FromFactor(factor, skillId); }));
}

std::string DescribeSkill(uint32_t uid) {
    const SKILL& row = RowOrEmpty(Accessor::Skill, uid);
    return DescribeRow("SkillParam", row.text, row, uid);
}
std::string DescribeBonusFlag(uint32_t uid) {
    const RODBATTLEBONUS& row = RowOrEmpty(Accessor::RodBattleBonus, uid);
    return DescribeRow("FlagParam", row.descriptionId, row, 0);
}
// Its factors have no texts.
std::string DescribeBonusCard(uint32_t uid) { return Format(RowOrEmpty(Accessor::AntBonusCard, uid).descMsgId, {}); }
std::string DescribeReverseRushAbility(uint32_t uid) {
    const ZENBELREVERSERUSHABILITY& row = RowOrEmpty(Accessor::ZenbelReverseRushAbility, uid);
    return DescribeRow("AbilityParam", row.description, row, 0);
}

std::string DescribeLimitedSymbol(const Data::Symbol& symbol, uint32_t messageId, const SYMBOLGROWTH& row) {
    std::vector<uint32_t> factors;
    // Every ability adds an entry, whatever its value, because the slots refer to the factors by
    // position.
    for (const auto& ability : row.limitedAbilities) factors.push_back(ability.overwrite);
    return Format(messageId, Describe("SymbolParam", row.limitedOverwriteParameterTexts, factors,
                                      [&](const ParameterText& text, Factor& factor) { return text.FromSymbol(symbol, factor); }));
}

// An ability that another level brings out is told with that level's numbers, in grey.
std::string DescribeSymbol(const Data::Symbol& symbol, uint32_t messageId, const SYMBOLGROWTH& row) {
    std::vector<Variable> variables;
    Arena arena;
    bool hasLatentAbility = false;
    for (size_t i = 0; i < row.parameterTexts.size(); ++i) {
        const auto& slot = row.parameterTexts[i];
        const SYMBOLGROWTH* from = &row;
        // Level 0 means the symbol's own row. For a symbol of level 2, a slot with level 4 takes
        // its factor from the row of level 4 and marks the text as latent.
        if (slot.level != 0 && slot.level != symbol.level) {
            from = symbol.FindGrowthRow(slot.level);
            hasLatentAbility = true;
        }
        ParameterText text(arena, slot.parameterText);
        // A level without a growth row leaves from null, so the slot gets no variable, but the
        // latent mark set above stays.
        Factor* factor = from && text.exists() ? FactorFactory::CreateById(arena, FactorAt(from->abilities, slot.factorNumber)) : nullptr;
        auto written = factor ? text.FromSymbol(symbol, *factor) : std::nullopt;
        // An empty text is left out too, which Describe does not do.
        if (written && !written->empty()) variables.emplace_back("SymbolParam" + std::to_string(i + 1), *written);
    }
    // Both variables are given every time, empty if nothing is latent, so that the message never
    // shows their bare names.
    variables.emplace_back("LatentAbility", std::string(hasLatentAbility ? "<color=#808080FF>" : ""));
    variables.emplace_back("/LatentAbility", std::string(hasLatentAbility ? "</color>" : ""));
    return Format(messageId, variables);
}

}  // namespace

// Only a text with content is kept. An empty one is generated again at the next call, and id 0
// gives an empty text without asking the generator.
std::string EffectDescriptions::GenerateDescriptionWithTag(uint32_t uid) {
    if (auto known = descriptions.find(uid); known != descriptions.end()) return known->second;
    std::string text = uid ? generate(uid) : "";
    if (!text.empty()) descriptions[uid] = text;
    return text;
}

// The kinds differ only in the function given to the base class, which does the caching.
SkillEffectDescriptionGenerator::SkillEffectDescriptionGenerator() : EffectDescriptions(DescribeSkill) {}
BonusFlagEffectDescriptionGenerator::BonusFlagEffectDescriptionGenerator() : EffectDescriptions(DescribeBonusFlag) {}
BonusCardEffectDescriptionGenerator::BonusCardEffectDescriptionGenerator() : EffectDescriptions(DescribeBonusCard) {}
ReverseRushAbilityEffectDescriptionGenerator::ReverseRushAbilityEffectDescriptionGenerator()
    : EffectDescriptions(DescribeReverseRushAbility) {}

std::string SkillEffectDescriptionGenerator::GenerateDescriptionWithoutTag(uint32_t skillId) {
    return MessageTag::RemoveTag(GenerateDescriptionWithTag(skillId));
}

std::string SymbolEffectDescriptionGenerator::Kind::GenerateDescriptionWithTag(const Data::Symbol& symbol, uint32_t messageId,
                                                                               uint32_t growthId) {
    // The entry is made before the row is looked up, so a missing row leaves an empty text that
    // stays until ClearCache. The message id is no part of the key: one growth row at one level
    // has to go with one message.
    auto [known, isNew] = descriptions.try_emplace({growthId, symbol.level});
    const SYMBOLGROWTH* row = growthId ? Accessor::SymbolGrowth.Find(growthId) : nullptr;
    if (isNew && row) known->second = isLimited ? DescribeLimitedSymbol(symbol, messageId, *row) : DescribeSymbol(symbol, messageId, *row);
    return known->second;
}

void SymbolEffectDescriptionGenerator::ClearCache() {
    normal.descriptions.clear();
    limited.descriptions.clear();
}

// Written anew at each call, unlike the symbols' texts, so a change of the character shows at
// once.
std::string EventCharacterDescriptionGenerator::GenerateDescriptionWithTag(const Data::Character& character, uint32_t messageId,
                                                                           uint32_t growthId) {
    const EVENTCHARACTERGROWTH* row = growthId ? Accessor::EventCharacterGrowth.Find(growthId) : nullptr;
    if (!row) return "";
    return Format(messageId, Describe("EventCharacterParam", row->parameterTexts, row->abilities,
                                      [&](const ParameterText& text, Factor& factor) { return text.FromCharacter(character, factor); }));
}

// --- Status effects

std::string StatusEffectDescriptionGenerator::GenerateDescription(Battle::StatusEffect& effect) {
    // Name and description have separate caches because the key holds no message id; in a shared
    // one, whichever came first would be returned for both.
    return Generate(effect, effect.data->description, descriptionCaches);
}
std::string StatusEffectDescriptionGenerator::GenerateName(Battle::StatusEffect& effect) {
    return Generate(effect, effect.data->messageOnBegin, nameCaches);
}

std::string StatusEffectDescriptionGenerator::Generate(Battle::StatusEffect& effect, uint32_t messageId, Cache& cache) {
    // The same effect can come from different factors with different numbers, so both ids make the
    // key. Without a source factor the second is 0.
    const std::pair key(effect.data.uid, effect.sourceFactor ? effect.sourceFactor->data.uid : 0);
    if (auto known = cache.find(key); known != cache.end()) return known->second;
    Arena arena;
    std::vector<Variable> variables;
    bool isStatic = true;
    const auto& texts = effect.data->parameterTexts;
    for (size_t i = 0; i < texts.size(); ++i) {
        ParameterText text(arena, texts[i]);
        // Asked of every text, also of one that then writes nothing. A single text that is not
        // static keeps the whole description out of the cache.
        isStatic &= text.IsStatic();
        if (auto written = text.FromStatusEffect(effect)) variables.emplace_back("Param" + std::to_string(i + 1), *written);
    }
    std::string description = Format(messageId, variables);
    // What depends on the running effect is written again each time, and an empty result is not
    // kept either.
    if (isStatic && !description.empty()) cache[key] = description;
    return description;
}

void StatusEffectDescriptionGenerator::ClearCache() {
    descriptionCaches.clear();
    nameCaches.clear();
}

// --- Those of the client

SkillEffectDescriptionGenerator& Global::skillEffectDescriptionGenerator() {
    // One instance serves all callers, so they share its cache.
    return Singleton<SkillEffectDescriptionGenerator>::Instance();
}
SymbolEffectDescriptionGenerator& Global::symbolEffectDescriptionGenerator() {
    return Singleton<SymbolEffectDescriptionGenerator>::Instance();
}
ReverseRushAbilityEffectDescriptionGenerator& Global::reverseRushAbilityEffectDescriptionGenerator() {
    return Singleton<ReverseRushAbilityEffectDescriptionGenerator>::Instance();
}
EventCharacterDescriptionGenerator& Global::eventCharacterDescriptionGenerator() {
    return Singleton<EventCharacterDescriptionGenerator>::Instance();
}
BonusFlagEffectDescriptionGenerator& Global::bonusFlagEffectDescriptionGenerator() {
    return Singleton<BonusFlagEffectDescriptionGenerator>::Instance();
}

}  // namespace Orvane
