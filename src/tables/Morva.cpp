/*
 * Hands RECORD the field names of the structs with data fields in tables/Morva.h, in the order in
 * which each struct declares them. The layout itself is set by the structs, and the lists here
 * only follow it. A field that is added, renamed or moved in the header therefore has to be
 * changed in the same place here.
 */
#include "tables/Morva.h"

#include "core/Record.h"

namespace Orvane {

RECORD(MORVA, uid, baseCharacterUid, subLawCharacterUid, subChaosCharacterUid, raidProgressPosX, raidProgressPosY, optional_morva, teamAI,
       baseskill_main, baseskill_sub1, baseskill_sub2, granSkill, morvaBackGroundResourceName, morvaChangeResourceName,
       appearanceNameTextureName, appearanceEpithetTextureName, appearanceIconSpriteName, bgm, zodiacal, zodiacSign,
       morvaPreviewModeChange);
// Listed ahead of MORVACORE, whose correction field is one of these.
RECORD(MORVACORE_CORRECTION, hp, attack, defense, elementPower, agility, elementGain, initialElementAmount);
RECORD(MORVACORE, uid, morva_type, core_type, optional_core, target_character, growthId, correction, required_rarelity, lottery, rare,
       army);
RECORD(MORVACOREGROWTH, patternID, requiredExp, hp, enemyExp, enemySulmet, attack, defense, elementPower, agility, elementGain,
       initialElementAmount, level);
RECORD(MORVACORRECTIONPARAM, baseParamA, baseParamB, baseParamC, ParamA, ParamB, ParamC, RandMin, RandMax);
RECORD(MORVARANK, uid, mainCoreConditionsHP, subCoreConditionsHP, coreConditionsParameter, recommendedLevel, rank);
RECORD(MORVASTAGERANK, uid, userRankMin, userRankMax, createRankCorrection, StageRankName, stageRankIcon, isMaxStageRank);
RECORD(MORVACONSTANT, uid, value);

}  // namespace Orvane
