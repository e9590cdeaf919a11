/*
 * Names the fields of the guild, board, chat and stamp records in struct order; CHAT alone has no
 * uid to lead.
 */
#include "tables/Guild.h"

#include "core/Record.h"

namespace Orvane {

RECORD(GUILDCONSTANT, uid, value);
RECORD(GUILDEMBLEM, uid, atlasName, titleMsgId, category, defaultFlag);
RECORD(GUILDMISSIONBOARD, uid, boardGroupId, headerBanner);
RECORD(BOARD, uid, groupId, pageNo, headerBanner, boardType, priority, hiddenType);
RECORD(CHAT, titleId, textId);
RECORD(STAMP, uid, name, icon_name, defaultFlag, forbidDistribution);

}  // namespace Orvane
