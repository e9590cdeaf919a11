/*
 * Hands RECORD the field names of the structs in tables/QuestMap.h that have data fields, for
 * chapters, maps, map events and area panels. The order in each list is that of the struct, so the
 * two have to be edited together. CHAPTERTITLECONSTANT has no entry, since it holds constants and
 * no fields.
 */
#include "tables/QuestMap.h"

#include "core/Record.h"

namespace Orvane {

RECORD(QUESTCHAPTER, uid, chapter, nextChapterId, clearQuestId, worldMapPositionX, worldMapPositionY, chapterNameId, chapterBannerNameId,
       chapterTitleId, chapterSubTitleId, areaName, storyBannerTextureName, nextChapterTitleId, storyBannerNextTextureName,
       areaBannerTextureName, campBannerTextureName, campAreaTextureName, chapterTitleBgTextureName, isSpecialChapter, isShowZodiacSigns,
       reviewFlg);
RECORD(QUESTMAP, uid, nameId, positionX, positionY, pointIcon, conditionSquares, squareImageName, questIds, visible, enable,
       reservedSquares);
RECORD(QUESTMAPDATA, mapSpriteName, positionX, positionY, scrollWidth, scrollHeight, scrollNormalX, scrollNormalY, horizontalLock,
       verticalLock);
// Listed ahead of QUESTMAPEVENT, which holds three of these.
RECORD(QUESTMAPEVENT_EVENTEFFECT, eventIconId, waitTime, position, animationType);
RECORD(QUESTMAPEVENT, uid, targetEventId, eventEffect);
RECORD(QUESTMAPICON, uid, textureName);
RECORD(QUESTAREAPANEL, uid, name, AreaMessageId, ChapterMessageId, ChapterDescriptionMessageId, ChapterSuffixMessageId, areaPanel,
       positionX, positionY, mapSpriteName, rewardMessageId, rewardItemId, rewardItemNum, releasedMessageId, chapterClearArea, iconSimbol);
RECORD(CHAPTERTITLE, value1, Bgm);

}  // namespace Orvane
