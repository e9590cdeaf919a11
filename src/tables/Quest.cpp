/*
 * Names, through RECORD, the fields of the structs that tables/Quest.h declares, from the quest
 * itself to its missions, NPCs and clear events. Each list follows its struct's order of
 * declaration, and an array or a nested record counts as one name. QUESTENUMERATION does not
 * appear because it has no fields. A change to a struct's fields needs the same change here.
 */
#include "tables/Quest.h"

#include "core/Record.h"

namespace Orvane {

// This and the next two are the parts of which QUEST holds arrays of two.
RECORD(QUEST_CONDITIONS, id, consumeType, timing, num, type);
RECORD(QUEST_FIRSTCLEARBONUS, itemId, num, category);
RECORD(QUEST_BOOSTPARAM, boostType, effect);
RECORD(QUEST, uid, nameId, chapter, chapterMessageId, section, sectionParam, lv, recommended_min_lv, recommended_max_lv, requiredPlayerRank,
       requiredStrengthValue, dailyQuestIcon, releaseOperator, releaseFlg, disallowQuest, targetCharacterBaseId, conditions, ruleMessageId,
       ruleCondition, continueLimit, eventId, completedQuestId, movieId, firstClearBonus, missionSet, npcIdList, transformMorvaNpcId,
       tutorialPhaseId, specialBoostCondition, boostParam, specialQuestCondition, mapData, clearEvent, friendSupportListBlind, sortId,
       trendList, questType, storyType, battleType, enemyType, precondition, bondLevel, biographyBonusIndex, rules, functionReleaseFlagList,
       npcForced, transformMorvaLeaderType, transformMorvaLeaderArmy, bossQuest);
RECORD(QUESTTYPE, uid, questTypeMessageId, canRetry);
RECORD(QUESTMISSION, uid, category, titleMsgId, parameters);
RECORD(QUESTMISSIONCATEGORY, uid);
RECORD(QUESTMISSIONSET_MISSIONSET, mission, item, num);
RECORD(QUESTMISSIONSET, uid, missionSet, item, num);
// Has the same fields as the soul bonus below, but each is a type of its own and needs its own
// list.
RECORD(QUESTNPC_WEAPONOPTIONBONUS, value, parameter, isFixed);
RECORD(QUESTNPC_SOULOPTIONBONUS, value, parameter, isFixed);
RECORD(QUESTNPC_DESTINYBONUS, character1Level, character1Potential, character2Level, character2Potential);
RECORD(QUESTNPC, uid, weaponOptionBonus, soulOptionBonus, npcCharacterId, npcWeaponSymbolId, npcSoulSymbolId, level, rarelity, potential,
       abilityLevel, weaponLevel, soulLevel, destinyBonus);
RECORD(QUESTTOWER, uid, specialQuestUid);
RECORD(QUESTCLEAREVENT, nextEvent, mapPosition, mapPosition2, actionType);
RECORD(QUESTCONSTANT, uid, value);
RECORD(SPECIALQUEST, uid, type, sortId, recollectionSortId, linkButtonSortId, openingScenario, openingScenarioName, nameMessageId,
       questButtonTextureName, eventItemList, eventShopId, chapter, eventGachaId, homeIconName, homeIconEffName, homeIconShadowName,
       ignoreRecollect);

}  // namespace Orvane
