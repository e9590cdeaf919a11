// Formats, replacements and forbidden words of the texts, and the tips shown while loading.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// This and the next two records have the same fields but are types of their own, so the compiler
// keeps their rows and tables apart.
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
    // An Overwrite number is the plain one plus 100, a download number the plain one plus 1000:
    // uiTips = 5 gives 105 and 1005. Not all have both: ScenarioCommon = 4 has neither, and
    // Initialize = 6 and uiExtract = 10 have no download number.
    CONSTANTS(None = 0, uiCommon = 1, uiMenu = 2, uiBattle = 3, ScenarioCommon = 4, uiTips = 5, Initialize = 6, uiExtract = 10,
              uiCommonOverwrite = 101, uiMenuOverwrite = 102, uiBattleOverwrite = 103, uiTipsOverwrite = 105, InitializeOverwrite = 106,
              uiExtractOverwrite = 110, downloadCommon = 1001, downloadMenu = 1002, downloadBattle = 1003, downloadTips = 1005,
              server = 2000);

    uint32_t uid = 0;
    // Starts as TextPool::None. IsMissing() tells that from the empty text; a comparison with ==
    // does not, because both views have no characters.
    TableText filename;
    int32_t messageType = 0;
    TableText assetBundleName;
};
static_assert(sizeof(MESSAGERESOURCE) == 16);

struct FONT {
    // Zero is ElementFire here, not a none: a FONT built by default carries the number of a named
    // entry.
    CONSTANTS(ElementFire = 0, ElementAir = 1, ElementWater = 2, ElementEarth = 3, DamageWhite = 1000, DamageRed = 1001,
              DamageGreen = 1002);

    uint32_t uid = 0;
    TableText materialName;
};
static_assert(sizeof(FONT) == 8);

struct SMUTFILTER {
    uint32_t uid = 0;
    // == compares the characters, not the pool numbers, so equal words from different files match.
    // Case counts.
    TableText word;
};
static_assert(sizeof(SMUTFILTER) == 8);

struct NGNAME {
    uint32_t uid = 0;
    TableText word;
};
static_assert(sizeof(NGNAME) == 8);

struct TIPS {
    CONSTANTS(None = 0, Default = 1);

    uint32_t uid = 0;
    int32_t titleId = 0;
    int32_t textId = 0;
    uint32_t conditionOfQuest = 0;
};
static_assert(sizeof(TIPS) == 16);

struct TIPSONLONGLOADING {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    TableText texturePath;
    int32_t titleId = 0;
    int32_t tipsId = 0;
    int32_t conditionOfChapter = 0;
    int32_t fixedOnChengeChapter = 0;
};
// Six fields of four bytes, since a TableText holds only a pool number. The check sees the size
// alone: two swapped fields would pass it.
static_assert(sizeof(TIPSONLONGLOADING) == 24);

namespace Accessor {
// TableList.cpp defines these from List.inc, and a Kind there that differs from the template here
// does not compile. Records with a uid are in a KeyedTable, the others in a RowTable. The order
// here has no effect on the table numbers.
extern const RowTable<DATETIMETOSTRINGFORMAT> DateTimeToStringFormat;
extern const KeyedTable<FONT> Font;
extern const RowTable<MESSAGEREPLACEMENTBUILDIN> MessageReplacementBuildin;
extern const RowTable<MESSAGEREPLACEMENTDOWNLOAD> MessageReplacementDownload;
extern const KeyedTable<MESSAGERESOURCE> MessageResource;
extern const KeyedTable<NGNAME> NGName;
extern const RowTable<SECONDSTOSTRINGFORMAT> SecondsToStringFormat;
extern const KeyedTable<SMUTFILTER> SmutFilter;
extern const RowTable<TIMEUPTOSTRINGFORMAT> TimeUpToStringFormat;
extern const KeyedTable<TIPSONLONGLOADING> TipsOnLongLoading;
extern const KeyedTable<TIPS> Tips;
}  // namespace Accessor

}  // namespace Orvane
