/*
 * Gives RECORD the field names of the structs in tables/Rod.h in their order of declaration, parts
 * ahead of the records that hold them, so a change there has to be repeated here.
 */
#include "tables/Rod.h"

#include "core/Record.h"

namespace Orvane {

RECORD(RODBATTLEBONUS_PARAMETERTEXTS, parameterText, factorNumber);
RECORD(RODBATTLEBONUS, uid, factors, overwriteTargetCondition, statusEffectSpriteName, descriptionId, parameterTexts, flagColor, flagShape);
RECORD(RODBATTLEBONUSSET, bonus);
RECORD(RODCONSTANT, uid, value);
RECORD(RODEVENT, uid, battleBonusSet, battleField, timeScheduleGroup, battleTurn);
RECORD(RODLEAGUE, uid, sectionThreshold, rankDownThreshold, rankUpThreshold, leagueName, rewardParam, leagueIcon, section);
RECORD(RODREWARDPARAMETER_GUILDREWARDLIST, point, rate);
RECORD(RODREWARDPARAMETER, attacklReward, personalRewardParPoint, guildRewardList);

}  // namespace Orvane
