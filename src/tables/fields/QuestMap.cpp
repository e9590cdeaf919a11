/*
 * Describes the chapter, map, map event and area panel records of the quests. The tables hold the
 * shape of a row, its names, types, offsets and counts, and no row data.
 */
#include "tables/QuestMap.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Capitals count: AreaMessageId and Bgm have to match the struct letter for letter, since
// decltype(Row::member) and offsetof look them up and #member stores them unchanged.
FIELDS(QUESTCHAPTER, uid, chapter, nextChapterId, clearQuestId, worldMapPositionX,
       worldMapPositionY, chapterNameId, chapterBannerNameId, chapterTitleId, chapterSubTitleId,
       areaName, storyBannerTextureName, nextChapterTitleId, storyBannerNextTextureName,
       areaBannerTextureName, campBannerTextureName, campAreaTextureName, chapterTitleBgTextureName,
       isSpecialChapter, isShowZodiacSigns, reviewFlg)
FIELDS(QUESTMAP, uid, nameId, positionX, positionY, pointIcon, conditionSquares, squareImageName,
       questIds, visible, enable, reservedSquares)
FIELDS(QUESTMAPDATA, mapSpriteName, positionX, positionY, scrollWidth, scrollHeight, scrollNormalX,
       scrollNormalY, horizontalLock, verticalLock)
FIELDS(QUESTMAPEVENT_EVENTEFFECT, eventIconId, waitTime, position, animationType)
FIELDS(QUESTMAPEVENT, uid, targetEventId, eventEffect)
FIELDS(QUESTMAPICON, uid, textureName)
FIELDS(QUESTAREAPANEL, uid, name, AreaMessageId, ChapterMessageId, ChapterDescriptionMessageId,
       ChapterSuffixMessageId, areaPanel, positionX, positionY, mapSpriteName, rewardMessageId,
       rewardItemId, rewardItemNum, releasedMessageId, chapterClearArea, iconSimbol)
FIELDS(CHAPTERTITLE, value1, Bgm)

}  // namespace Orvane
