/*
 * Describes the rod records: battle bonuses, events, leagues and rewards.
 */
#include "tables/Rod.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// attacklReward is spelled as in the struct; the same spelling ends up in the table as the field's
// name, so both change together.
FIELDS(RODBATTLEBONUS_PARAMETERTEXTS, parameterText, factorNumber)
FIELDS(RODBATTLEBONUS, uid, factors, overwriteTargetCondition, statusEffectSpriteName,
       descriptionId, parameterTexts, flagColor, flagShape)
FIELDS(RODBATTLEBONUSSET, bonus)
FIELDS(RODCONSTANT, uid, value)
FIELDS(RODEVENT, uid, battleBonusSet, battleField, timeScheduleGroup, battleTurn)
FIELDS(RODLEAGUE, uid, sectionThreshold, rankDownThreshold, rankUpThreshold, leagueName,
       rewardParam, leagueIcon, section)
FIELDS(RODREWARDPARAMETER_GUILDREWARDLIST, point, rate)
FIELDS(RODREWARDPARAMETER, attacklReward, personalRewardParPoint, guildRewardList)

}  // namespace Orvane
