// What a quest demands of the party that plays it, and what it grants to some: as a test, as a text for the lists, and as
// a short line over the screens on which a party is chosen.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {
class Character;
class Party;
class Side;
}  // namespace Orvane::Data

namespace Orvane::QuestUtility {

bool IsRuleConditionPassed(const Data::Character* character, uint32_t questId);  // that unit may come along
// Everybody may; `ignoreSupportMemberIndex` leaves out the slot of the one who is lent.
bool IsRuleConditionPassedParty(const Data::Party* party, uint32_t questId, bool ignoreSupportMemberIndex);

std::vector<const Data::Side*> GetEnablePartySides(const Data::Party* party, uint32_t questId);  // that may fight
int32_t CalcSidesTotalLevel(const std::vector<const Data::Side*>& sides);  // of those who will fight
int32_t CalcPartyAverageLevel(uint32_t questId);                           // of the current party, empty places included

std::string GetRuleText(uint32_t questId);  // at most three lines
std::string GetRuleRequiredStrength(uint32_t questId);
bool IsNeedQuestRuleHeader(uint32_t questId);
std::string GetRuleHeaderText(uint32_t questId);  // two of them on one line

// Of the current party, or the first hero when all of it is excluded.
uint32_t GetRandomCharacterUIdFromParty(const std::vector<uint32_t>& excluded = {});

}  // namespace Orvane::QuestUtility
