// Formats, replacements and forbidden words of the texts, and the tips shown while loading.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct DATETIMETOSTRINGFORMAT {
    uint32_t formatEnumeration = 0;
    uint32_t formatMessageId = 0;
};
static_assert(sizeof(DATETIMETOSTRINGFORMAT) == 8);

struct SECONDSTOSTRINGFORMAT {
    uint32_t formatEnumeration = 0;
    uint32_t formatMessageId = 0;
};
static_assert(sizeof(SECONDSTOSTRINGFORMAT) == 8);

struct TIMEUPTOSTRINGFORMAT {
    uint32_t formatEnumeration = 0;
    uint32_t formatMessageId = 0;
};
static_assert(sizeof(TIMEUPTOSTRINGFORMAT) == 8);

struct MESSAGEREPLACEMENTBUILDIN {
    int32_t from = 0;
    int32_t to = 0;
};
static_assert(sizeof(MESSAGEREPLACEMENTBUILDIN) == 8);

struct MESSAGEREPLACEMENTDOWNLOAD {
    int32_t from = 0;
    int32_t to = 0;
};
static_assert(sizeof(MESSAGEREPLACEMENTDOWNLOAD) == 8);

struct MESSAGERESOURCE {
    uint32_t uid = 0;
    TableText filename;
    int32_t messageType = 0;
    TableText assetBundleName;
};
static_assert(sizeof(MESSAGERESOURCE) == 16);

struct FONT {
    uint32_t uid = 0;
    TableText materialName;
};
static_assert(sizeof(FONT) == 8);

struct SMUTFILTER {
    uint32_t uid = 0;
    TableText word;
};
static_assert(sizeof(SMUTFILTER) == 8);

struct NGNAME {
    uint32_t uid = 0;
    TableText word;
};
static_assert(sizeof(NGNAME) == 8);

struct TIPS {
    uint32_t uid = 0;
    int32_t titleId = 0;
    int32_t textId = 0;
    uint32_t conditionOfQuest = 0;
};
static_assert(sizeof(TIPS) == 16);

struct TIPSONLONGLOADING {
    uint32_t uid = 0;
    TableText texturePath;
    int32_t titleId = 0;
    int32_t tipsId = 0;
    int32_t conditionOfChapter = 0;
    int32_t fixedOnChengeChapter = 0;
};
static_assert(sizeof(TIPSONLONGLOADING) == 24);

}  // namespace Orvane
