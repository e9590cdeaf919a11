// The map of a chapter: its picture, the points at which quests wait, the roads between them, and the flag where the
// player was last. After a quest it shows what has opened (QuestClearEvents.h).
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsAreaMap : public UIPartsBase {
public:
    explicit QuestPartsAreaMap(UISceneBase& scene);
    void Initialize() override;
    void Update(float deltaTime) override;

    // The first call for a chapter builds its map, which can't be moved yet; the next one lets the player move it.
    void SetupViewStory(uint32_t chapterId, bool mapNowPos);      // the latter: at the point of the quest cleared last
    void SetupViewExplore(uint32_t chapterId, bool mapPosReset);  // with every point and road
    void SetScrollMapEnable(bool isEnabled);
    void MapScrollLock();

    // Its picture and its place, as a quest or a chapter says.
    void SetQuestMap(uint32_t questId);
    void SetMapSpriteByChapter(uint32_t chapterId);
    bool isMapTextureChangeRequested() const;  // it is still on its way

    uint32_t PointIndexToPointTableId(int duplicateIndex) const;  // 0: none
    void SetFlag(uint32_t pointTableUid);
    void ShowHereFlag(uint32_t chapterId, bool immediate);  // else when the map opens
};

}  // namespace Orvane
