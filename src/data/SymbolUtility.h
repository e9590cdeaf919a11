// Rules about symbols that more than one screen needs.
#pragma once

#include "data/Enumerations.h"

namespace Orvane::Data {
class Character;
class Party;
}  // namespace Orvane::Data

namespace Orvane::SymbolUtility {

bool CheckCharacterCanEquipThisSymbol(uint32_t symbolUid, const Data::Character* unit);

// Whom it is made for: one side, one class or one element. The others then answer with `All`, 0 and `None`.
ArmyId GetEquipArmyType(uint32_t symbolUid);
uint32_t GetEquipCharacterClass(uint32_t symbolUid);
Element GetEquipElement(uint32_t symbolUid);
int GetEquipmentLimitDescriptionMessageId(uint32_t symbolUid);  // 0: for everyone
std::string GetEquipConditionString(uint32_t symbolUid);        // by name, in lines

std::set<int32_t> GetUsageSymbols();  // server ids of those that somebody wears, in a party or lent to others

std::string_view GetIconSpriteName(uint32_t symbolUid);
std::string_view GetCardSpriteName(uint32_t symbolUid);

// Fragments that fit every symbol, or every weapon of a class.
bool IsWildSymbolFragment(uint32_t fragmentId);
bool IsAlmightySymbolFragment(uint32_t fragmentId);    // of every symbol
uint32_t GetWildSymbolFragmentId(uint32_t symbolId);  // the one that fits this symbol; 0: none does
int64_t GetWildSymbolFragmentCount(uint32_t symbolId);

bool IsHaveLimitedAbilities(uint32_t symbolUid, bool checkAntAbility = false);  // some that work only for a time
// Whether one of them works now.
bool IsActiveLimitedAbility(uint32_t symbolUid);
bool IsActiveLimitedAbilityInQuestId(uint32_t symbolUid, uint32_t questId);  // through the quest's event

// What such an ability raises.
bool IsExpGainRateBoost(uint32_t symbolUid);
bool IsEventGainRateBoost(uint32_t symbolUid);
bool IsAntCoinGainRateBoost(uint32_t symbolUid);
bool IsRaidScoreGainRateBoost(uint32_t symbolUid);

enum class PartyStrengthType { Enemy, Morva, Raid, Ant, Rod, Other };
PartyStrengthType GetPartyStrengthType();  // which the current screen shows

// Which marks a symbol may bear there; 0: no symbol in particular.
struct BonusIconVisible {
    bool morvaBonus = false, raidScore = false, ant = false, drop = false, exp = false;
};
BonusIconVisible GetBonusIconVisible(uint32_t symbolUid);

// What the symbols of a party add to a reward now, in percent, by the category of their factors.
int32_t GetRewardBonusEffect(const Data::Party* party, uint32_t gainBoostFactorCategory);

}  // namespace Orvane::SymbolUtility
