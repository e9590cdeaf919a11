// Chapters and the maps on which quests lie.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct QUESTCHAPTER {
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
    int32_t nameId = 0;
    float positionX = 0;
    float positionY = 0;
    uint32_t pointIcon = 0;
    uint32_t conditionSquares = 0;
    uint32_t squareImageName = 0;
    std::array<uint32_t, 10> questIds{};
    uint8_t visible = 0;
    uint8_t enable = 0;
    uint8_t reservedSquares = 0;
};
static_assert(sizeof(QUESTMAP) == 72);

struct QUESTMAPDATA {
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
    float position = 0;
    uint8_t animationType = 0;
};
static_assert(sizeof(QUESTMAPEVENT_EVENTEFFECT) == 16);

struct QUESTMAPEVENT {
    uint32_t uid = 0;
    uint32_t targetEventId = 0;
    std::array<QUESTMAPEVENT_EVENTEFFECT, 3> eventEffect{};
};
static_assert(sizeof(QUESTMAPEVENT) == 56);

struct QUESTMAPICON {
    uint32_t uid = 0;
    TableText textureName;
};
static_assert(sizeof(QUESTMAPICON) == 8);

struct QUESTAREAPANEL {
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
static_assert(sizeof(QUESTAREAPANEL) == 64);

struct CHAPTERTITLE {
    TableText value1;
    uint32_t Bgm = 0;
};
static_assert(sizeof(CHAPTERTITLE) == 8);

}  // namespace Orvane
