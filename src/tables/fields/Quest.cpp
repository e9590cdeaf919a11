/*
 * Describes the quest records, from the quest with its conditions and bonuses to missions, NPCs
 * and special quests. Each FIELDS line defines one TypeOf specialization. Where a field is itself
 * a record, its entry holds a pointer to that record's TypeOf, so a reader of the table can step
 * down into it.
 */
#include "tables/Quest.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// QUEST has 49 names, the longest list in these tables, and has to stay within what the EXPAND
// macros can unroll. Records named after another one, such as QUEST_CONDITIONS, stand above it,
// since a specialization has to be declared before a use of TypeOf that would instantiate it.
FIELDS(QUEST_CONDITIONS, id, consumeType, timing, num, type)
FIELDS(QUEST_FIRSTCLEARBONUS, itemId, num, category)
FIELDS(QUEST_BOOSTPARAM, boostType, effect)
FIELDS(QUEST, uid, nameId, chapter, chapterMessageId, section, sectionParam, lv, recommended_min_lv,
       recommended_max_lv, requiredPlayerRank, requiredStrengthValue, dailyQuestIcon,
       releaseOperator, releaseFlg, disallowQuest, targetCharacterBaseId, conditions, ruleMessageId,
       ruleCondition, continueLimit, eventId, completedQuestId, movieId, firstClearBonus,
       missionSet, npcIdList, transformMorvaNpcId, tutorialPhaseId, specialBoostCondition,
       boostParam, specialQuestCondition, mapData, clearEvent, friendSupportListBlind, sortId,
       trendList, questType, storyType, battleType, enemyType, precondition, bondLevel,
       biographyBonusIndex, rules, functionReleaseFlagList, npcForced, transformMorvaLeaderType,
       transformMorvaLeaderArmy, bossQuest)
FIELDS(QUESTTYPE, uid, questTypeMessageId, canRetry)
FIELDS(QUESTMISSION, uid, category, titleMsgId, parameters)
FIELDS(QUESTMISSIONCATEGORY, uid)
FIELDS(QUESTMISSIONSET_MISSIONSET, mission, item, num)
FIELDS(QUESTMISSIONSET, uid, missionSet, item, num)
FIELDS(QUESTNPC_WEAPONOPTIONBONUS, value, parameter, isFixed)
FIELDS(QUESTNPC_SOULOPTIONBONUS, value, parameter, isFixed)
FIELDS(QUESTNPC_DESTINYBONUS, character1Level, character1Potential, character2Level,
       character2Potential)
FIELDS(QUESTNPC, uid, weaponOptionBonus, soulOptionBonus, npcCharacterId, npcWeaponSymbolId,
       npcSoulSymbolId, level, rarelity, potential, abilityLevel, weaponLevel, soulLevel,
       destinyBonus)
FIELDS(QUESTTOWER, uid, specialQuestUid)
FIELDS(QUESTCLEAREVENT, nextEvent, mapPosition, mapPosition2, actionType)
FIELDS(QUESTCONSTANT, uid, value)
FIELDS(SPECIALQUEST, uid, type, sortId, recollectionSortId, linkButtonSortId, openingScenario,
       openingScenarioName, nameMessageId, questButtonTextureName, eventItemList, eventShopId,
       chapter, eventGachaId, homeIconName, homeIconEffName, homeIconShadowName, ignoreRecollect)

}  // namespace Orvane
