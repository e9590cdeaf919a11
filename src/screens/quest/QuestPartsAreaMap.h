// The map of a chapter: its picture, the points at which quests wait, the roads between them, and the flag where the
// player was last. After a quest it shows what has opened (QuestClearEvents.h).
#pragma once

#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class UIScrollMapScript;

class QuestPartsAreaMap : public UIPartsBase {
public:
    explicit QuestPartsAreaMap(UISceneBase& scene);
    void Initialize() override;
    void Update(float deltaTime) override;

    // The first call for a chapter builds its map, which can't be moved yet; the next one lets the player move it.
    void SetupViewStory(uint32_t chapterId, bool mapNowPos);      // the latter: at the point of the quest cleared last
    void SetupViewExplore(uint32_t chapterId, bool mapPosReset);  // with every point and road
    void SetScrollMapEnable(bool isEnabled);
    void MapScrollLock();  // holds it as the last quest's map wants it

    // Its picture and its place, as a quest or a chapter says.
    void SetQuestMap(uint32_t questId);
    void SetMapSpriteByChapter(uint32_t chapterId);
    bool UpdateMapSprite();  // false: the picture is still on its way, and worth waiting for

    uint32_t PointIndexToPointTableId(int duplicateIndex) const;  // 0: none
    void SetFlag(uint32_t pointTableUid);
    void ShowHereFlag(uint32_t chapterId, bool immediate);  // else when the map opens

    // What opens before the player's eyes. `onEnd` comes when it has been seen; at once when there is nothing to see.
    using OnEnd = std::function<void()>;
    void ShowOpenPoint(uint32_t pointTableId, OnEnd onEnd = {});
    void ShowOpenRoad(uint32_t fromPointTableId, uint32_t toPointTableId, OnEnd onEnd = {});  // without `onEnd`, silently
    void SetPointCamera(uint32_t pointTableId);
    void MoveMapCamera(uint32_t fromPointTableId, uint32_t toPointTableId, OnEnd onEnd = {});
    void PointZoomIn(OnEnd onEnd);
    void PointZoomOut(OnEnd onEnd);
    void ShowNextIcon();  // at what has opened

protected:
    void OnOpen() override { ShowFlag(); }
    void OnRelease() override;

private:
    struct Road {
        int copy;
        uint32_t end;  // a point, perhaps of another map
        bool isExtended;
    };
    struct Point {  // its button's copy is its place in the list
        uint32_t id;
        bool isAppeared;
        std::vector<Road> roads;
    };
    enum class Look { Reserved, Opened, HasQuests, NoQuest };

    void Build(bool isExplored);
    void SetupRoad(const Point& start, const Road& road);
    void SetupPoint(int copy);
    void ShowPoint(int copy, Look look);
    void ShowName(int copy, bool isShown);
    void ShowIcon(int copy, bool isShown);
    void ShowNext(int copy, bool isShown);
    void ShowQuestNotClear(int copy, bool isShown);
    void HideBelow(const Point& point, size_t end);
    void BringToFront(int copy);
    const Point* Find(uint32_t pointTableId) const;

    void SetMapNowPos();
    void SetMapPos(Vector2 position);
    void MoveContent(Vector2 position);
    Vector2 CalculationInScreenPosition(Vector2 position) const;  // of the content, so that this is in the middle
    void ShowFlag();
    void HideFlag();

    struct Pan {
        Vector2 from, to;
        OnEnd onEnd;
        float passed = 0;
    };

    Ref<UIScrollMapScript> scroll;
    bool lockHorizontal = false, lockVertical = false;
    int framesToLock = 0;  // the map takes its place first
    std::vector<Point> points;
    size_t createdPoints = 0, createdRoads = 0;
    uint32_t chapter = 0;
    ResourceCacheSubdivisional pictures;
    std::string wantedPicture;
    double askedAt = 0;  // for it
    Vector2 mapOffset;
    uint32_t flagPoint = 0;  // where the flag appears when the map opens
    std::optional<Pan> pan;
    float cameraMoveTime = 1.8f;  // as long as a road takes
};

}  // namespace Orvane
