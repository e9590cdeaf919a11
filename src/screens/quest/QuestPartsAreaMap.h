// The map of a chapter: its picture, the points at which quests wait, the roads between them, and the flag where the
// player was last. After a quest it shows what has opened (QuestClearEvents.h).
#pragma once

#include "assets/sound/SoundManager.h"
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

    // Its picture and its place, as a quest or a chapter says.
    void SetQuestMap(uint32_t questId);
    void SetMapSpriteByChapter(uint32_t chapterId);
    bool UpdateMapSprite();  // false: the picture is still on its way

    uint32_t PointIndexToPointTableId(int duplicateIndex) const;  // 0: none
    void SetFlag(uint32_t pointTableUid);
    void ShowHereFlag(uint32_t chapterId, bool immediate);  // else when the map opens

    // What opens, one thing after another. Each calls back when it has been seen, at once when there is nothing to see.
    using Callback = std::function<void()>;
    void ShowOpenPoint(uint32_t pointTableUid, Callback onEnd = {});
    void ShowOpenRoad(uint32_t from, uint32_t to, Callback onEnd = {});
    void SetPointCamera(uint32_t pointTableUid);
    void MoveMapCamera(uint32_t from, uint32_t to, Callback onEnd = {});
    void PointZoomIn(Callback onEnd);
    void PointZoomOut(Callback onEnd);
    void ShowNextIcon();  // on the points that have opened

protected:
    void OnOpen() override;

private:
    struct Road {
        uint32_t to;
        int firstDot, dotCount;  // copies of the template
    };
    struct Point {
        uint32_t id;
        bool isAppeared;
        std::vector<Road> roads;
    };
    enum class PointImage { Reservation, OpenQuest, Quest, NoQuest };

    void Build(uint32_t chapterId, bool showsAll);
    Road MakeRoad(uint32_t from, uint32_t to, int firstDot, bool isShown);
    void ShowPoint(int index);
    void ChangePointImage(int index, PointImage image);
    void ShowNews(int index);
    void HidePointsBelow(int index);
    int FindPoint(uint32_t id) const;  // -1: it is not on this map
    void ShowFlag();

    SceneObject* GetContent() const;
    Vector2 ToContentPosition(uint32_t pointTableUid) const;  // at which the point is in the middle of the view
    void SetMapPosition(Vector2 position);

    std::vector<Point> points;  // by their copies
    uint32_t chapter = 0;       // whose map is built; 0: none
    uint32_t flagPoint = 0;     // still to be shown
    ResourceCacheSubdivisional pictures;
    std::string wantedPicture;  // of the map; "": it is there
    Vector2 offset;             // of points and roads
    Ref<UIScrollMapScript> scroll;

    struct Opening {
        Road road;
        Callback onEnd;
        SoundHandle sound;
        float time = 0;
    };
    std::vector<Opening> openings;
    struct Pan {
        Vector2 from, to;
        Callback onEnd;
        float time = 0;
    };
    std::optional<Pan> pan;
};

}  // namespace Orvane
