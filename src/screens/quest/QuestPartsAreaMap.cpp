/*
 * Lays out a chapter's map as points joined by roads, scrolls and pans it, loads its picture and
 * plays the opening of new places. SetupViewStory and SetupViewExplore fill the list of points
 * through Build, and a point's index in that list is also the copy number of its button.
 * SetQuestMap sets mapOffset, which camera and flag positions add to a point's place, so it should
 * run before them. Update carries what takes time: the late picture, the delayed scroll lock and
 * the camera pan. The opening methods report through a callback, so they can be chained.
 */
#include "screens/quest/QuestPartsAreaMap.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Sound.h"
#include "tables/UISprite.h"
#include "ui/animation/Tweens.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/lists/ScrollComponents.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Quest;
using namespace QuestUtility;
using Data::LocalSave;
using Data::LocalSaveKey;

static constexpr uint64_t PointButton = Btn_uiQuestMapView_QuestMapSpaceSet, RoadImage = Img_uiQuestMapView_QuestMapRoadSet;

static const QUESTMAP& Row(uint32_t pointId) { return RowOrEmpty(Accessor::QuestMap, pointId); }
static Vector2 PlaceOf(uint32_t pointId) { return {Row(pointId).positionX, Row(pointId).positionY}; }
// Gives null both for a quest without a map and for a map id without a row; callers then leave the
// map as it is.
static const QUESTMAPDATA* FindMap(uint32_t questId) {
    const uint32_t map = RowOrEmpty(Accessor::Quest, questId).mapData;
    return map != QUESTMAPDATA::NONE ? Accessor::QuestMapData.Find(map) : nullptr;
}

static void Call(const QuestPartsAreaMap::OnEnd& onEnd) {
    if (onEnd) onEnd();
}

QuestPartsAreaMap::QuestPartsAreaMap(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiQuestMapView) {}

void QuestPartsAreaMap::Initialize() {
    UIPartsBase::Initialize();
    const auto comes = GetElement(AnimGrp_uiQuestMapView_QuestMapRoadSet).GetAnimationController().GetTweeners("In");
    // The camera takes its time from the road's "In" animation, so a pan lasts as long as a road
    // takes to appear. Without such a tween, cameraMoveTime keeps the value it had.
    if (!comes.empty() && comes[0]) cameraMoveTime = comes[0]->duration;

    SceneObject* view = GetElement(Node_uiQuestMapView_QuestMap).GetSceneObject();
    if (!view) return;
    view->GetOrAdd<EmptyGraphic>();  // it can be moved everywhere
    scroll = &view->GetOrAdd<UIScrollMapScript>();
    scroll->content = GetElement(Node_QuestMap_QuestMap).GetSceneObject();
    scroll->edge = ScrollRect::Edge::Firm;
    SetScrollMapEnable(true);
    // SetMapPos stores this position after clamping it, so it goes in here without another clamp.
    MoveContent(Global::localData().temporary->questMapLastPosition);
}

void QuestPartsAreaMap::OnRelease() { pictures.Release(); }

void QuestPartsAreaMap::Update(float deltaTime) {
    UpdateMapSprite();  // one that was late
    // MapScrollLock sets the counter to 2: the first Update brings it to 1, the second to 0, and
    // only then are the axes locked. SetScrollMapEnable can also apply the locks sooner.
    if (framesToLock > 0 && --framesToLock == 0 && scroll) {
        scroll->horizontal = !lockHorizontal;
        scroll->vertical = !lockVertical;
    }
    if (!pan) return;
    pan->passed += deltaTime;
    const float part = std::min(pan->passed / cameraMoveTime, 1.0f);
    // The pan starts and ends softly. At a quarter of the time it has covered 0.0625 * 2.5, about
    // 16% of the way, at half the time 50%, and at the end exactly all of it.
    MoveContent(pan->from + (pan->to - pan->from) * (part * part * (3 - 2 * part)));
    if (part < 1) return;
    // The pan is taken out before its callback runs, because the callback may start the next one
    // with MoveMapCamera. Clearing it afterwards would throw that new pan away.
    const Pan ended = *std::exchange(pan, std::nullopt);
    Call(ended.onEnd);
}

// --- A chapter's points and roads

void QuestPartsAreaMap::SetupViewStory(uint32_t chapterId, bool mapNowPos) {
    const bool isNew = chapter != chapterId;
    chapter = chapterId;
    // This is a reference, so the quest found here is stored in the temporary data, where
    // SetMapNowPos and MapScrollLock read it. A quest already stored there is kept.
    uint32_t& last = Global::localData().temporary->lastClearQuestId;
    if (last == 0) last = IsSpecialStoryChapterId(chapter) ? GetLatestSpecialStoryQuestId(chapter) : GetLatestStoryQuestId();
    // Build comes before SetMapNowPos, which searches the list that Build fills. A new chapter
    // leaves dragging off; a further call with the same chapter takes over the axis locks and
    // turns it on.
    if (isNew) Build(false);
    if (mapNowPos) SetMapNowPos();
    if (!isNew) MapScrollLock();
    SetScrollMapEnable(!isNew);
}

void QuestPartsAreaMap::SetupViewExplore(uint32_t chapterId, bool mapPosReset) {
    // The chapter already on show isn't built again; its points, position and locks stay, and only
    // dragging is turned on.
    if (chapter == chapterId) return SetScrollMapEnable(true);
    chapter = chapterId;
    Build(true);
    if (mapPosReset) SetMapPos({});
    // An explored map scrolls both ways, so locks left by a story map are cleared, and before the
    // next call, which reads them.
    lockHorizontal = lockVertical = false;
    SetScrollMapEnable(true);
}

void QuestPartsAreaMap::Build(bool isExplored) {
    // Copies are kept and reused, so all that exist are hidden first. A chapter with fewer points
    // than the last one would otherwise show leftover buttons.
    for (size_t i = 0; i < createdPoints; ++i) GetElement(PointButton, int(i)).SetActive(false);
    for (size_t i = 0; i < createdRoads; ++i) GetElement(RoadImage, int(i)).SetActive(false);

    // What the last battle has opened comes before the player's eyes.
    points.clear();
    // In the story, a newly cleared point is listed but not marked as appeared, which leaves it
    // for ShowOpenPoint. An explored map marks every point.
    for (uint32_t id : GetQuestMapByChapter(chapter))
        points.push_back({id, isExplored || (IsClearedPoint(id) && !IsNewlyClearPoint(id)), {}});
    int roads = 0;
    // Roads are gathered only once all points are listed, since Find must be able to see an end
    // that comes later. The copy numbers of roads run on through the whole chapter and don't
    // restart at each point.
    for (Point& start : points)
        for (uint32_t next : SearchNextAreaMapPointList(start.id)) {
            const Point* end = Find(next);
            // In the story a road shows at once only if both its ends have appeared; otherwise it
            // waits for ShowOpenRoad.
            start.roads.push_back({roads++, next, isExplored || (start.isAppeared && end && end->isAppeared)});
        }

    for (const Point& start : points)
        for (const Road& road : start.roads) SetupRoad(start, road);
    for (size_t i = 0; i < points.size(); ++i) SetupPoint(int(i));
    for (size_t i = 0; i < points.size(); ++i)
        if (points[i].isAppeared) HideBelow(points[i], i);
    // These hold the largest number needed so far and never shrink, so the next Build also hides
    // copies that this chapter had no use for.
    createdPoints = std::max(createdPoints, points.size());
    createdRoads = std::max(createdRoads, size_t(roads));
}

// Of two points in one place, the later one is seen.
void QuestPartsAreaMap::HideBelow(const Point& point, size_t end) {
    for (size_t i = 0; i < end; ++i) {
        // Places less than 0.00001 apart count as the same. The point itself is passed over by its
        // id, which lets ShowOpenPoint search the whole list.
        if (!points[i].isAppeared || points[i].id == point.id || (PlaceOf(points[i].id) - PlaceOf(point.id)).Length() > 0.00001f) continue;
        return GetElement(PointButton, int(i)).SetActive(false);
    }
}

// The pointer leads into the list, so it holds only until the next Build. Callers subtract the
// start of the list from it to get the copy number.
const QuestPartsAreaMap::Point* QuestPartsAreaMap::Find(uint32_t pointTableId) const {
    const auto found = std::ranges::find(points, pointTableId, &Point::id);
    return found != points.end() ? &*found : nullptr;
}

uint32_t QuestPartsAreaMap::PointIndexToPointTableId(int duplicateIndex) const {
    return duplicateIndex >= 0 && duplicateIndex < int(points.size()) ? points[size_t(duplicateIndex)].id : 0;
}

// The picture runs back from its right end, which lies on the start.
void QuestPartsAreaMap::SetupRoad(const Point& start, const Road& road) {
    UISceneBase* screen = GetParent();
    if (!screen) return;
    UIElementObject image = screen->GetElement(RoadImage, road.copy);
    // A copy is made and given its parent only the first time its number is needed; later builds
    // just place it anew.
    if (!image) {
        image = screen->DuplicateObject(RoadImage, road.copy);
        image.SetParent(Node_QuestMap_QuestMapPositionRoad, false);
    }
    image.SetActive(road.isExtended);
    SceneObject* object = image.GetSceneObject();
    if (!object) return;
    // With the start at (100, 50) and the end at (100, 0), back is (0, 50): the picture becomes 50
    // wide and is turned by 90 degrees, so its right end lies on the start and its left end on the
    // road's end. The factor 57.29578 turns radians into degrees.
    const Vector2 from = PlaceOf(start.id), back = from - PlaceOf(road.end);
    object->Place([&](Placement& place) {
        place.pivot = {1, 0.5f};
        place.position = Vector3(from);
        place.sizeDelta.x = back.Length();
        place.rotation = Quaternion::FromEuler({0, 0, std::atan2(back.y, back.x) * 57.29578f});
    });
}

void QuestPartsAreaMap::SetupPoint(int copy) {
    UISceneBase* screen = GetParent();
    if (!screen) return;
    const Point& point = points[size_t(copy)];
    UIElementObject button = screen->GetElement(PointButton, copy);
    if (!button) {
        button = screen->DuplicateObject(PointButton, copy);
        button.SetParent(Node_QuestMap_QuestMapPosition, false);
    }
    button.SetLocalPos(Vector3(PlaceOf(point.id)));
    // Hidden is the default. A point that has not appeared shows only if it is reserved; the
    // others stay hidden until ShowOpenPoint.
    button.SetActive(false);
    if (point.isAppeared) ShowPoint(copy, GetQuestCountNotClearedStory(point.id) > 0 ? Look::HasQuests : Look::NoQuest);
    else if (GetMapReservedSquares(point.id)) ShowPoint(copy, Look::Reserved);
}

// Opened looks like HasQuests but without name, next mark or count, which ShowNextIcon can add
// later. NoQuest keeps its name but can't be pressed in the usual way, and Reserved has its button
// turned off and no icon.
void QuestPartsAreaMap::ShowPoint(int copy, Look look) {
    const bool isOpen = look == Look::HasQuests || look == Look::Opened;
    const UIElementObject button = GetElement(PointButton, copy);
    button.SetActive(true);
    button.SetButtonEnabled(look != Look::Reserved);
    button.SetButtonInteractableEx(look != Look::NoQuest);
    const uint32_t square = isOpen                   ? Row(points[size_t(copy)].id).squareImageName
                            : look == Look::Reserved ? TEXTURE::QuestAreaMapReservation
                                                     : TEXTURE::QuestAreaMapNoQuest;
    GetElement(SAtlas_QuestMapSpaceSet_QuestMapSpace, copy).ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(square));
    GetElement(Img_QuestMapSpaceSet_QuestMapSpaceEf, copy).SetActive(isOpen);
    ShowIcon(copy, look != Look::Reserved);
    ShowName(copy, look == Look::HasQuests || look == Look::NoQuest);
    ShowNext(copy, look == Look::HasQuests);
    ShowQuestNotClear(copy, look == Look::HasQuests);
}

void QuestPartsAreaMap::ShowName(int copy, bool isShown) {
    const int32_t name = Row(points[size_t(copy)].id).nameId;
    const UIElementObject plate = GetElement(CanvasGroup_QuestMapSpaceSet_QuestMapNameset, copy);
    plate.SetActive(isShown && name > 0);
    // A nameId of 0 or less means that the point has no name; the plate is hidden and its old text
    // is left alone.
    if (!isShown || name <= 0) return;
    GetElement(TxtLabel_QuestMapNameset_QuestMapNameText, copy).SetDownloadMessageId(name);
    GetElement(PointButton, copy).PlayAnimation("In_Name");
}

void QuestPartsAreaMap::ShowIcon(int copy, bool isShown) {
    const uint32_t icon = Row(points[size_t(copy)].id).pointIcon;
    const UIElementObject image = GetElement(SAtlas_QuestMapSpaceSet_QuestMapIcon, copy);
    image.SetActive(isShown && icon != QUESTMAPICON::NONE);
    image.ChangeAtlasSprite(RowOrEmpty(Accessor::QuestMapIcon, icon).textureName);
}

void QuestPartsAreaMap::ShowNext(int copy, bool isShown) {
    GetElement(CanvasGroup_QuestMapSpaceSet_QuestMapNext, copy).SetActive(isShown && IsNextPoint(points[size_t(copy)].id));
}

void QuestPartsAreaMap::ShowQuestNotClear(int copy, bool isShown) {
    // When it isn't to be shown, the count is taken as 0, so one path hides the mark and skips the
    // text and animation.
    const int32_t count = isShown ? GetQuestCountNotClearedInPoint(points[size_t(copy)].id) : 0;
    GetElement(Img_QuestMapSpaceSet_QuestNotClearicon, copy).SetActive(count > 0);
    if (count == 0) return;
    GetElement(TxtLabel_QuestNotClearicon_QuestNotClearText, copy).SetNumberToText(count);
    GetElement(PointButton, copy).PlayAnimation("In_Clear");
}

void QuestPartsAreaMap::BringToFront(int copy) {
    SceneObject* button = GetElement(PointButton, copy).GetSceneObject();
    if (button && button->GetParent()) button->SetSiblingIndex(int(button->GetParent()->GetChildren().size()) - 1);
}

// --- Its picture

void QuestPartsAreaMap::SetMapSpriteByChapter(uint32_t chapterId) {
    // The map follows the player's progress: a special chapter uses its latest quest, the current
    // unfinished chapter the latest story quest, and any other chapter the quest that clears it.
    const bool goesOn = chapterId == GetCurrentChapterId() && !IsLastChapterCleared();
    SetQuestMap(IsSpecialStoryChapterId(chapterId) ? GetLatestSpecialStoryQuestId(chapterId)
                : goesOn                           ? GetLatestStoryQuestId()
                                                   : RowOrEmpty(Accessor::QuestChapter, chapterId).clearQuestId);
}

void QuestPartsAreaMap::SetQuestMap(uint32_t questId) {
    const QUESTMAPDATA* map = FindMap(questId);
    // Without a map or a picture name everything stays as it was, including the offset and the
    // picture of the map before.
    if (!map || map->mapSpriteName.empty()) return;
    mapOffset = {map->positionX, map->positionY};
    // Points and roads move with their layers, so their own positions don't contain the offset.
    // What is placed outside these layers, such as the flag, must add it.
    for (uint64_t layer : {Node_QuestMap_QuestMapPosition, Node_QuestMap_QuestMapPositionRoad})
        GetElement(layer).SetLocalPos(Vector3(mapOffset));
    for (uint64_t frame : {Node_QuestMap_QuestMap, AnimGrp_QuestMap_ScrollBg})
        if (SceneObject* object = GetElement(frame).GetSceneObject()) object->SetSize({map->scrollWidth, map->scrollHeight});
    // The picture is only asked for here; UpdateMapSprite puts it in once it has come.
    wantedPicture = std::string(map->mapSpriteName);
    askedAt = GetParent()->GetWorld().unscaledTime;
    pictures.LoadRequest(wantedPicture);
}

bool QuestPartsAreaMap::UpdateMapSprite() {
    if (wantedPicture.empty()) return true;
    const auto picture = pictures.GetResource(wantedPicture);
    const bool isOnItsWay = !picture && !pictures.IsLoaded();
    // False means that the picture is still awaited. After LongestWait the answer is true even
    // without it: the image is hidden, but the wanted name is kept, so a picture that comes later
    // is still put in by Update.
    if (isOnItsWay && GetParent()->GetWorld().unscaledTime <= askedAt + ResourceCacheSubdivisional::LongestWait) return false;
    if (!isOnItsWay) wantedPicture.clear();
    GetElement(Img_ScrollBg_QuestMap).SetActive(picture != nullptr);  // in place of another chapter's
    GetElement(Img_ScrollBg_QuestMap).ChangeSprite(picture);
    return true;
}

// --- Where it lies

// It always covers the screen.
Vector2 QuestPartsAreaMap::CalculationInScreenPosition(Vector2 position) const {
    if (!scroll || !scroll->content) return {};
    // The content may move by half of what it has beyond the view, to either side. With content
    // 2000 wide in a view of 1200 that is 400: a point at x = 600 asks for -600, as the content
    // moves against the point to centre it, and gets -400. Content smaller than the view stays at
    // 0.
    const Vector2 beyond = (scroll->content->GetRect().Size() - scroll->GetSceneObject()->GetRect().Size()) * 0.5f;
    const Vector2 most{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
    return {std::clamp(-position.x, -most.x, most.x), std::clamp(-position.y, -most.y, most.y)};
}

void QuestPartsAreaMap::MoveContent(Vector2 position) {
    if (!scroll || !scroll->content) return;
    // Any scrolling still under way is stopped first, so that it doesn't carry the content away
    // from the new position.
    scroll->StopMovement();
    scroll->content->Place([&](Placement& place) { place.position = Vector3(position); });
}

void QuestPartsAreaMap::SetMapPos(Vector2 position) {
    const Vector2 moved = CalculationInScreenPosition(position);
    MoveContent(moved);
    // Only this way of moving is remembered for the next Initialize; SetPointCamera and
    // MoveMapCamera leave the stored position alone.
    Global::localData().temporary->questMapLastPosition = moved;
}

void QuestPartsAreaMap::SetMapNowPos() {
    const Point* point = Find(GetQuestIdToQuestMapId(Global::localData().temporary->lastClearQuestId));
    // If the last cleared quest belongs to no point of this chapter, the map stays where it is.
    if (!point) return;
    SetMapPos(PlaceOf(point->id) + mapOffset);
    BringToFront(int(point - points.data()));
}

void QuestPartsAreaMap::SetScrollMapEnable(bool isEnabled) {
    if (!scroll) return;
    scroll->disabledDrag = !isEnabled;
    // The locks take hold only while dragging is enabled; with it disabled, both axes are left
    // free.
    scroll->horizontal = !isEnabled || !lockHorizontal;
    scroll->vertical = !isEnabled || !lockVertical;
}

void QuestPartsAreaMap::MapScrollLock() {
    const QUESTMAPDATA* map = FindMap(Global::localData().temporary->lastClearQuestId);
    if (!scroll || !map) return;
    Vector2 position = scroll->GetNormalizedPosition();
    auto lock = [&](bool isWanted, bool& isLocked, float& now, float wanted) {
        if (!isWanted) return;
        isLocked = true;
        // While dragging is disabled only the lock is noted, and the map isn't moved. Otherwise
        // the axis goes to the table's scroll value, and the lock itself waits for Update.
        if (scroll->disabledDrag) return;
        framesToLock = 2;
        now = wanted;
    };
    lock(map->horizontalLock == 1, lockHorizontal, position.x, map->scrollNormalX);
    lock(map->verticalLock == 1, lockVertical, position.y, map->scrollNormalY);
    scroll->SetNormalizedPosition(position);
    // Both axes are freed for now; the counter in Update or a call of SetScrollMapEnable applies
    // the locks afterwards.
    scroll->horizontal = scroll->vertical = true;
}

// --- The flag

void QuestPartsAreaMap::SetFlag(uint32_t pointTableUid) {
    HideFlag();
    flagPoint = pointTableUid;
    ShowFlag();
}

void QuestPartsAreaMap::ShowHereFlag(uint32_t chapterId, bool immediate) {
    const uint32_t saved = LocalSave::GetUint(LocalSaveKey::QuestFlagPointUid);
    // A point saved by the player's flag goes before the last one played. If Find doesn't have it
    // in this chapter, no flag is shown.
    const Point* point = Find(saved != 0 ? saved : GetLastPlayStoryQuestMapId(chapterId));
    HideFlag();
    flagPoint = point && (point->isAppeared || IsClearedPoint(point->id)) ? point->id : 0;  // or has opened before the player's eyes
    // Without immediate, the point waits in flagPoint until ShowFlag is called.
    if (immediate) ShowFlag();
}

void QuestPartsAreaMap::ShowFlag() {
    // The point is used up here, so a second ShowFlag without a new point does nothing.
    const uint32_t point = std::exchange(flagPoint, 0);
    if (point == 0) return;
    for (uint64_t element : {CanvasGroup_QuestMap_QuestHereF, Img_QuestMap_QuestHereB}) {
        GetElement(element).SetActive(true);
        GetElement(element).SetLocalPos(Vector3(PlaceOf(point) + mapOffset));
    }
    GetElement(AnimGrp_QuestMap_QuestHereF).PlayAnimation("In");
}

void QuestPartsAreaMap::HideFlag() {
    for (uint64_t element : {CanvasGroup_QuestMap_QuestHereF, Img_QuestMap_QuestHereB}) GetElement(element).SetActive(false);
}

// --- What a quest has opened

void QuestPartsAreaMap::ShowOpenPoint(uint32_t pointTableId, OnEnd onEnd) {
    const Point* point = Find(pointTableId);
    // A point that is unknown or already seen has nothing to play, but the callback still runs, so
    // a chain of openings goes on.
    if (!point || point->isAppeared) return Call(onEnd);
    const int copy = int(point - points.data());
    ShowPoint(copy, GetQuestCountNotClearedStory(pointTableId) > 0 ? Look::Opened : Look::NoQuest);
    BringToFront(copy);
    // The whole list is searched here, as the newly opened point must cover another in its place
    // even if that one comes later in the list.
    HideBelow(*point, points.size());
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_Openplace);
    GetElement(PointButton, copy).PlayAnimation("In_Icon", this, [onEnd = std::move(onEnd)] { Call(onEnd); });
}

void QuestPartsAreaMap::ShowOpenRoad(uint32_t fromPointTableId, uint32_t toPointTableId, OnEnd onEnd) {
    const Point* start = Find(fromPointTableId);
    if (!start) return Call(onEnd);
    const auto road = std::ranges::find(start->roads, toPointTableId, &Road::end);
    if (road == start->roads.end()) return Call(onEnd);
    GetElement(RoadImage, road->copy).SetActive(true);
    // The sound plays only for a caller that waits for the end, and it is stopped when the
    // animation is over. Without a callback the road appears silently.
    const SoundHandle sound = onEnd ? SoundManager::Instance().PlaySound(SOUNDCUE::SE_Routeopen) : SoundHandle();
    GetElement(AnimGrp_uiQuestMapView_QuestMapRoadSet, road->copy).PlayAnimation("In", this, [onEnd = std::move(onEnd), sound] {
        if (onEnd) SoundManager::Instance().Stop(sound);
        Call(onEnd);
    });
}

void QuestPartsAreaMap::SetPointCamera(uint32_t pointTableId) {
    MoveContent(CalculationInScreenPosition(PlaceOf(pointTableId) + mapOffset));
}

void QuestPartsAreaMap::MoveMapCamera(uint32_t fromPointTableId, uint32_t toPointTableId, OnEnd onEnd) {
    auto look = [&](uint32_t point) { return CalculationInScreenPosition(PlaceOf(point) + mapOffset); };
    // Both ends are clamped beforehand, so every step between them keeps the map over the screen.
    // A pan still running is replaced, and its callback is dropped without being called.
    pan = Pan{look(fromPointTableId), look(toPointTableId), std::move(onEnd)};
}

void QuestPartsAreaMap::PointZoomIn(OnEnd onEnd) {
    GetElement(AnimGrp_uiQuestMapView_QuestMap).PlayAnimation("ZoomIn", this, std::move(onEnd));
}
void QuestPartsAreaMap::PointZoomOut(OnEnd onEnd) {
    GetElement(AnimGrp_uiQuestMapView_QuestMap).PlayAnimation("ZoomOut", this, std::move(onEnd));
}

void QuestPartsAreaMap::ShowNextIcon() {
    for (size_t i = 0; i < points.size(); ++i) {
        // Opening a point doesn't change isAppeared, so this still picks out those that Build had
        // not marked, including ones revealed since by ShowOpenPoint. They now get the marks that
        // the Opened look left out.
        if (points[i].isAppeared) continue;
        const int copy = int(i);
        ShowQuestNotClear(copy, true);
        if (!IsNextPoint(points[i].id)) continue;
        ShowName(copy, true);
        BringToFront(copy);
        ShowNext(copy, true);
    }
}

}  // namespace Orvane
