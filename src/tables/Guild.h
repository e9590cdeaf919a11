// Guilds, their boards and their chat.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct GUILDCONSTANT {
    // Numbered names run one ahead of their values: SymbolTradeRecruitMax3 is 2000 + 3 - 1 = 2002,
    // so a level counted from 1 needs that 1 taken off.
    CONSTANTS(MemberPendingMax = 1, MembershipMax = 2, MemberListPageLimit = 3, LeaderUnloginLimit = 4, SymbolTradeTransferLimit1 = 1000,
              SymbolTradeTransferLimit2 = 1001, SymbolTradeTransferLimit3 = 1002, SymbolTradeTransferLimit4 = 1003,
              SymbolTradeTransferLimit5 = 1004, SymbolTradeRecruitMax1 = 2000, SymbolTradeRecruitMax2 = 2001, SymbolTradeRecruitMax3 = 2002,
              SymbolTradeRecruitMax4 = 2003, SymbolTradeRecruitMax5 = 2004, SymbolTradeGuildMedal1 = 3000, SymbolTradeGuildMedal2 = 3001,
              SymbolTradeGuildMedal3 = 3002, SymbolTradeGuildMedal4 = 3003, SymbolTradeGuildMedal5 = 3004, SearchDisplayLimit = 4000,
              SearchPageLimit = 4001);

    uint32_t uid = 0;
    // Signed, unlike the value of GACHACONSTANT, so take care when code handles both kinds of
    // constants alike.
    int32_t value = 0;
};
static_assert(sizeof(GUILDCONSTANT) == 8);

struct GUILDEMBLEM {
    CONSTANTS(Default_EmblemMark = 1000101, Default_EmblemFlame = 2000101, GranWarsEmblem_Ally = 3000101, GranWarsEmblem_Enemy = 3000102);

    uint32_t uid = 0;
    TableText atlasName;
    uint32_t titleMsgId = 0;
    uint32_t category = 0;
    // Four bytes wide here, while STAMP keeps a flag of the same name in one. The record therefore
    // has no padding: 5 * 4 = 20.
    uint32_t defaultFlag = 0;
};
static_assert(sizeof(GUILDEMBLEM) == 20);

struct GUILDMISSIONBOARD {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t boardGroupId = 0;
    TableText headerBanner;
};
static_assert(sizeof(GUILDMISSIONBOARD) == 12);

struct BOARD {
    uint32_t uid = 0;
    uint32_t groupId = 0;
    uint32_t pageNo = 0;
    TableText headerBanner;
    uint8_t boardType = 0;
    uint8_t priority = 0;
    uint8_t hiddenType = 0;
};
// Four members of four bytes and three of one make 19, padded to 20. Swapping two members of equal
// size would pass this check and still change their offsets.
static_assert(sizeof(BOARD) == 20);

struct CHAT {
    CONSTANTS(None = 0, ShareDialog = 1, RescueDialog = 2, GuildChatTitle = 3, FriendChatTitle = 4, GvGChatTitle = 5, SimpleStampText = 6);

    uint32_t titleId = 0;
    uint32_t textId = 0;
};
static_assert(sizeof(CHAT) == 8);

struct STAMP {
    uint32_t uid = 0;
    // A number and not text, unlike icon_name below it.
    int32_t name = 0;
    TableText icon_name;
    uint8_t defaultFlag = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(STAMP) == 16);

namespace Accessor {
extern const KeyedTable<BOARD> Board;
// CHAT has no uid, so it gets a RowTable, while the records here that start with uid get a
// KeyedTable.
extern const RowTable<CHAT> Chat;
extern const KeyedTable<GUILDCONSTANT> GuildConstant;
extern const KeyedTable<GUILDEMBLEM> GuildEmblem;
extern const KeyedTable<GUILDMISSIONBOARD> GuildMissionBoard;
extern const KeyedTable<STAMP> Stamp;
}  // namespace Accessor

}  // namespace Orvane
