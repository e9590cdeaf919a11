/*
 * Describes the guild, board, chat and stamp records, so that TypeOf can return a compile-time
 * table for each.
 */
#include "tables/Guild.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(GUILDCONSTANT, uid, value)
FIELDS(GUILDEMBLEM, uid, atlasName, titleMsgId, category, defaultFlag)
FIELDS(GUILDMISSIONBOARD, uid, boardGroupId, headerBanner)
FIELDS(BOARD, uid, groupId, pageNo, headerBanner, boardType, priority, hiddenType)
FIELDS(CHAT, titleId, textId)
FIELDS(STAMP, uid, name, icon_name, defaultFlag, forbidDistribution)

}  // namespace Orvane
