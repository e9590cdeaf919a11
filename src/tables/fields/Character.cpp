/*
 * Names the fields of the character records through FIELDS, from the main CHARACTER row to its
 * base, class, promotion and sort order. CHARACTER_FACTORS and CHARACTERBASE_BIOGRAPHY come just
 * before the records whose factors and biography fields share their names.
 */
#include "tables/Character.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Field names keep their own spelling, and styles mix within one list: morva_type stands beside
// coreEnemyId, and minRarelity beside partyCost. CHARACTERSORT lists mulchSort where ZENBELSORT
// has multiSort. Copying a name from a similar record is therefore unreliable; take it from the
// record itself.
FIELDS(CHARACTER_FACTORS, id, unlock)
FIELDS(CHARACTER, uid, baseId, nameId, cardExplainId, characterVoicemId, characterIllustrator,
       eventId, epithetId, sortId, characterClass, evolutionBase, evolutionTo, growthId,
       resistanceGrowthId, fateBranchType, typeGrowthId, typeBoostGrowthId, forbidSale,
       modelResourceName, flipModelResourceName, fsmName, elementBlastResourceName,
       elementBlastResourceNamesByLevel, battleResourceName, iconTextureName, wholeResourceName,
       cardResourceName, partyResourceName, topResourceName, wholeOffset, elementBlastSE, sound,
       voiceList, skills, factors, coreEnemyId, morva_type, updated_morva_type,
       autoCreateMorvaParmission, ai, enemyLevelLotteryGroupId, enemyDropCategory,
       extraEnemyDropCategory, potential, abilityUp, secondsToSkipElementBlastAutomatically,
       morvaAttackVoice, morvaPreviewResourceName, morvaChangeWholeResourceName,
       morvaElementBlastSE, specialCharacterType, minRarelity, maxRarelity, partyCost, size, army,
       species, sex, element, rover, instantDeathResistance, initSkillindex, morvaChangeRestriction,
       enemyDropLotteryNum, extraEnemyDropLotteryNum)
FIELDS(CHARACTERBASE_BIOGRAPHY, quest, bondingScenario)
FIELDS(CHARACTERBASE, uid, evoRootCharacterID, biographyMainTitleId, biography,
       evolutionToCharacterId1, evolutionToCharacterId2, bondsRewardId, destinyBonus, relatedBaseId,
       isLimitedCharacter, disallowPlatinumdoll, npcLimited, isCollaboCharacter, disallowFateBranch,
       relationType, targetEpisode)
FIELDS(CHARACTERCLASS, uid, sortId, name, iconTextureName, nameId, iconIndex)
FIELDS(CHARACTERPROMOTION, uid, baseCharacterId, baseCharacterPosition, baseCharacterScale,
       evolutionCharacterPosition1, evolutionCharacterScale1, evolutionCharacterPosition2,
       evolutionCharacterScale2, voiceId)
FIELDS(CHARACTERSORT, uid, mulchSort, messageId, isDescending)

}  // namespace Orvane
