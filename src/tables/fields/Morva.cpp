/*
 * Describes the morva records with their core, growth and rank records as compile-time tables.
 * Several keep stats under the same names, yet each struct has its own offsets and so needs its
 * own list.
 */
#include "tables/Morva.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// The order is that of the struct, not of meaning: MORVACOREGROWTH has enemyExp between hp and
// attack, and level at the end. Sorting the list would fail the static_assert.
FIELDS(MORVA, uid, baseCharacterUid, subLawCharacterUid, subChaosCharacterUid, raidProgressPosX,
       raidProgressPosY, optional_morva, teamAI, baseskill_main, baseskill_sub1, baseskill_sub2,
       granSkill, morvaBackGroundResourceName, morvaChangeResourceName, appearanceNameTextureName,
       appearanceEpithetTextureName, appearanceIconSpriteName, bgm, zodiacal, zodiacSign,
       morvaPreviewModeChange)
FIELDS(MORVACORE_CORRECTION, hp, attack, defense, elementPower, agility, elementGain,
       initialElementAmount)
FIELDS(MORVACORE, uid, morva_type, core_type, optional_core, target_character, growthId, correction,
       required_rarelity, lottery, rare, army)
FIELDS(MORVACOREGROWTH, patternID, requiredExp, hp, enemyExp, enemySulmet, attack, defense,
       elementPower, agility, elementGain, initialElementAmount, level)
FIELDS(MORVACORRECTIONPARAM, baseParamA, baseParamB, baseParamC, ParamA, ParamB, ParamC, RandMin,
       RandMax)
FIELDS(MORVARANK, uid, mainCoreConditionsHP, subCoreConditionsHP, coreConditionsParameter,
       recommendedLevel, rank)
FIELDS(MORVASTAGERANK, uid, userRankMin, userRankMax, createRankCorrection, StageRankName,
       stageRankIcon, isMaxStageRank)
FIELDS(MORVACONSTANT, uid, value)

}  // namespace Orvane
