// Chapters and the maps on which quests lie.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct QUESTCHAPTER {
    // Zero is None and not the first chapter: Chapter0 is 1100.
    CONSTANTS(None = 0, Chapter0 = 1100, Chapter1 = 1101, Chapter15 = 1115, EP2Chapter1 = 1202);

    uint32_t uid = 0;
    int32_t chapter = 0;
    uint32_t nextChapterId = 0;
    uint32_t clearQuestId = 0;
    float worldMapPositionX = 0;
    float worldMapPositionY = 0;
    uint32_t chapterNameId = 0;
    uint32_t chapterBannerNameId = 0;
    uint32_t chapterTitleId = 0;
    uint32_t chapterSubTitleId = 0;
    uint32_t areaName = 0;
    TableText storyBannerTextureName;
    // Lies between two TableText fields of the same width. Swapping it with a neighbour would pass
    // the size check and misread both.
    uint32_t nextChapterTitleId = 0;
    TableText storyBannerNextTextureName;
    TableText areaBannerTextureName;
    TableText campBannerTextureName;
    TableText campAreaTextureName;
    TableText chapterTitleBgTextureName;
    uint8_t isSpecialChapter = 0;
    uint8_t isShowZodiacSigns = 0;
    uint8_t reviewFlg = 0;
};
static_assert(sizeof(QUESTCHAPTER) == 76);

struct QUESTMAP {
    uint32_t uid = 0;
    // Signed, unlike nameId in QUEST, though equally wide.
    int32_t nameId = 0;
    float positionX = 0;
    float positionY = 0;
    uint32_t pointIcon = 0;
    uint32_t conditionSquares = 0;
    uint32_t squareImageName = 0;
    // Ten fixed slots fill bytes 28 to 68. The three flags follow, and one byte of padding makes
    // 72.
    std::array<uint32_t, 10> questIds{};
    uint8_t visible = 0;
    uint8_t enable = 0;
    uint8_t reservedSquares = 0;
};
static_assert(sizeof(QUESTMAP) == 72);

struct QUESTMAPDATA {
    // The default of mapData in QUEST is 0 as well and so equals NONE.
    CONSTANTS(NONE = 0);

    TableText mapSpriteName;
    float positionX = 0;
    float positionY = 0;
    float scrollWidth = 0;
    float scrollHeight = 0;
    float scrollNormalX = 0;
    float scrollNormalY = 0;
    uint8_t horizontalLock = 0;
    uint8_t verticalLock = 0;
};
static_assert(sizeof(QUESTMAPDATA) == 32);

struct QUESTMAPEVENT_EVENTEFFECT {
    uint32_t eventIconId = 0;
    float waitTime = 0;
    // One number only, where the maps and the area panels have an X and a Y.
    float position = 0;
    uint8_t animationType = 0;
};
static_assert(sizeof(QUESTMAPEVENT_EVENTEFFECT) == 16);

struct QUESTMAPEVENT {
    uint32_t uid = 0;
    uint32_t targetEventId = 0;
    std::array<QUESTMAPEVENT_EVENTEFFECT, 3> eventEffect{};
};
// 8 bytes of ids and 3 x 16 of effects, each of which already includes its three bytes of padding.
static_assert(sizeof(QUESTMAPEVENT) == 56);

struct QUESTMAPICON {
    CONSTANTS(NONE = 0);

    uint32_t uid = 0;
    TableText textureName;
};
static_assert(sizeof(QUESTMAPICON) == 8);

struct QUESTAREAPANEL {
    // Some of these numbers also occur in QUESTCHAPTER, where 1101 is Chapter1. A number alone
    // does not tell an area from a chapter, so keep track of the type it came from.
    CONSTANTS(QUEST_AREA_STORY_ID01 = 1101, QUEST_AREA_STORY_ID02 = 1102, QUEST_AREA_STORY_ID03 = 1103, QUEST_AREA_STORY_ID04 = 1104,
              QUEST_AREA_STORY_ID05 = 1105, QUEST_AREA_STORY_ID06 = 1106, QUEST_AREA_EXPLORE_ID01 = 5101, QUEST_AREA_EXPLORE_ID02 = 5102,
              QUEST_AREA_EXPLORE_ID03 = 5103, QUEST_AREA_EXPLORE_ID04 = 5104, QUEST_AREA_EXPLORE_ID05 = 5105,
              QUEST_AREA_DEBUG_ID01 = 99101);

    uint32_t uid = 0;
    TableText name;
    uint32_t AreaMessageId = 0;
    uint32_t ChapterMessageId = 0;
    uint32_t ChapterDescriptionMessageId = 0;
    uint32_t ChapterSuffixMessageId = 0;
    TableText areaPanel;
    float positionX = 0;
    float positionY = 0;
    TableText mapSpriteName;
    uint32_t rewardMessageId = 0;
    uint32_t rewardItemId = 0;
    uint32_t rewardItemNum = 0;
    uint32_t releasedMessageId = 0;
    uint32_t chapterClearArea = 0;
    uint8_t iconSimbol = 0;
};
// Fifteen four-byte fields make 60 bytes; the single byte of iconSimbol brings three more of
// padding with it.
static_assert(sizeof(QUESTAREAPANEL) == 64);

// Where a chapter title is shown.
struct CHAPTERTITLECONSTANT {
    // Constants without a data field, so there is neither a RECORD nor a table for them.
    CONSTANTS(CHAPTERTITLE_KIND_TUTORIAL = 0, CHAPTERTITLE_KIND_CHAPTERSELECT = 1, CHAPTERTITLE_KIND_BIOQUEST = 2);
};

struct CHAPTERTITLE {
    // Neither field stores these numbers, so a row does not say which of them it is. That hangs on
    // its place in the table, and moving rows would change it.
    CONSTANTS(MainChapter1_Start = 0, MainChapter2_Start = 1);

    TableText value1;
    uint32_t Bgm = 0;
};
static_assert(sizeof(CHAPTERTITLE) == 8);

namespace Accessor {
// This table and QuestMapData are RowTables, as their records have no uid. The others are keyed
// and begin with one.
extern const RowTable<CHAPTERTITLE> ChapterTitle;
extern const KeyedTable<QUESTAREAPANEL> QuestAreaPanel;
extern const KeyedTable<QUESTCHAPTER> QuestChapter;
extern const RowTable<QUESTMAPDATA> QuestMapData;
extern const KeyedTable<QUESTMAPEVENT> QuestMapEvent;
extern const KeyedTable<QUESTMAPICON> QuestMapIcon;
extern const KeyedTable<QUESTMAP> QuestMap;
}  // namespace Accessor

}  // namespace Orvane
