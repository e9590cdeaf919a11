/*
 * Hands the row structs for units, their shared base data, classes, promotion scenes and sort
 * orders to RECORD. The lists repeat the field names of the header in declaration order, nested
 * structs first. A field that is added, renamed or removed in the header has to be changed here as
 * well.
 */
#include "tables/Character.h"

#include "core/Record.h"

namespace Orvane {

RECORD(CHARACTER_FACTORS, id, unlock);
// The longest list of the group, and the easiest to get out of step. It runs from the ids through
// resource names, skills and drops to the single-byte fields, just as the struct does.
RECORD(CHARACTER, uid, baseId, nameId, cardExplainId, characterVoicemId, characterIllustrator, eventId, epithetId, sortId, characterClass,
       evolutionBase, evolutionTo, growthId, resistanceGrowthId, fateBranchType, typeGrowthId, typeBoostGrowthId, forbidSale,
       modelResourceName, flipModelResourceName, fsmName, elementBlastResourceName, elementBlastResourceNamesByLevel, battleResourceName,
       iconTextureName, wholeResourceName, cardResourceName, partyResourceName, topResourceName, wholeOffset, elementBlastSE, sound,
       voiceList, skills, factors, coreEnemyId, morva_type, updated_morva_type, autoCreateMorvaParmission, ai, enemyLevelLotteryGroupId,
       enemyDropCategory, extraEnemyDropCategory, potential, abilityUp, secondsToSkipElementBlastAutomatically, morvaAttackVoice,
       morvaPreviewResourceName, morvaChangeWholeResourceName, morvaElementBlastSE, specialCharacterType, minRarelity, maxRarelity,
       partyCost, size, army, species, sex, element, rover, instantDeathResistance, initSkillindex, morvaChangeRestriction,
       enemyDropLotteryNum, extraEnemyDropLotteryNum);
// Given ahead of CHARACTERBASE, whose biography array is made of these entries.
RECORD(CHARACTERBASE_BIOGRAPHY, quest, bondingScenario);
RECORD(CHARACTERBASE, uid, evoRootCharacterID, biographyMainTitleId, biography, evolutionToCharacterId1, evolutionToCharacterId2,
       bondsRewardId, destinyBonus, relatedBaseId, isLimitedCharacter, disallowPlatinumdoll, npcLimited, isCollaboCharacter,
       disallowFateBranch, relationType, targetEpisode);
RECORD(CHARACTERCLASS, uid, sortId, name, iconTextureName, nameId, iconIndex);
// Array fields such as baseCharacterPosition are named once as a whole, not once for each element.
RECORD(CHARACTERPROMOTION, uid, baseCharacterId, baseCharacterPosition, baseCharacterScale, evolutionCharacterPosition1,
       evolutionCharacterScale1, evolutionCharacterPosition2, evolutionCharacterScale2, voiceId);
RECORD(CHARACTERSORT, uid, mulchSort, messageId, isDescending);

}  // namespace Orvane
