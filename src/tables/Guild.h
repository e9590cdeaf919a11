// Guilds, their boards and their chat.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct GUILDCONSTANT {
    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(GUILDCONSTANT) == 8);

struct GUILDEMBLEM {
    uint32_t uid = 0;
    TableText atlasName;
    uint32_t titleMsgId = 0;
    uint32_t category = 0;
    uint32_t defaultFlag = 0;
};
static_assert(sizeof(GUILDEMBLEM) == 20);

struct GUILDMISSIONBOARD {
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
static_assert(sizeof(BOARD) == 20);

struct CHAT {
    uint32_t titleId = 0;
    uint32_t textId = 0;
};
static_assert(sizeof(CHAT) == 8);

struct STAMP {
    uint32_t uid = 0;
    int32_t name = 0;
    TableText icon_name;
    uint8_t defaultFlag = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(STAMP) == 16);

}  // namespace Orvane
