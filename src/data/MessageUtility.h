// The texts of what the tables name: units, skills, symbols, elements, armies.
#pragma once

#include "data/Enumerations.h"

namespace Orvane::MessageUtility {

std::string GetCharacterName(uint32_t uid);  // the player's own name for the hero of the second episode
std::string GetCharacterAnotherName(uint32_t uid);
std::string GetCharacterAnotherFullName(uint32_t uid);
std::string GetCharacterElementName(uint32_t uid);
std::string GetSkillName(uint32_t uid);
std::string GetSkillTextOnReady(uint32_t uid);
std::string GetGranSkillName(uint32_t uid);
std::string GetGranSkillDescription(uint32_t uid);
std::string GetItemConsumableText(uint32_t uid);
std::string GetSymbolName(uint32_t uid);
std::string GetZenbelDefaultName(uint32_t uid);

std::string ArmyIdToMessage(ArmyId army, bool isAlphabet);
std::string GetElementString(Element element);
std::string GetElementStringWithColorTag(Element element, bool withCategoryString);
std::string GetBadCondtionName(BadConditionType type);

// The message files of the client, and those that a download puts over them.
void Initialize();
void LoadAfterDownload();
bool IsLoadComplete();

}  // namespace Orvane::MessageUtility
