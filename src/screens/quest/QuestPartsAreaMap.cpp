#include "screens/quest/QuestPartsAreaMap.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "scenes/Quest.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Sound.h"
#include "tables/UISprite.h"
#include "ui/lists/ScrollComponents.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::Quest;

namespace {

constexpr float Enlarged = 1.25f;     // the map is larger than its picture, so that there is a way to go on it
constexpr float DotEvery = 34;        // along a road
constexpr float DotSeconds = 0.09f;   // from one to the next, when a road opens
constexpr float RoadBelowPoint = 18;  // in the picture
constexpr float PanSeconds = 0.9f;

const QUESTMAP& Row(uint32_t point) { return RowOrEmpty(Accessor::QuestMap, point); }
Vector2 PlaceOf(uint32_t point) { return Vector2{Row(point).positionX, Row(point).positionY} * Enlarged; }

void Call(const QuestPartsAreaMap::Callback& callback) {
    if (callback) callback();
}

// As the pictures draw it: level at both ends.
Vector2 GetPlaceOnRoad(Vector2 from, Vector2 to, float way) {
    const float rest = 1 - way, bend = 3 * rest * rest * way, turn = 3 * rest * way * way, middle = (from.x + to.x) / 2;
    const float x = rest * rest * rest * from.x + (bend + turn) * middle + way * way * way * to.x;
    const float y = (rest * rest * rest + bend) * from.y + (turn + way * way * way) * to.y;
    return {x, y - RoadBelowPoint * Enlarged};
}

}  // namespace

QuestPartsAreaMap::QuestPartsAreaMap(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiQuestMapView) {}

void QuestPartsAreaMap::Initialize() {
    UIPartsBase::Initialize();
    GetElement(Btn_QuestMapPosition_QuestMapSpaceSet).SetActive(false);
    GetElement(Img_QuestMapPositionRoad_QuestMapRoadSet).SetActive(false);
    GetElement(AnimGrp_QuestMapPosition_QuestHereF).SetActive(false);
    SceneObject* map = GetElement(Node_uiQuestMapView_QuestMap).GetSceneObject();
    if (!map) return;
    scroll = &map->Add<UIScrollMapScript>();
    scroll->content = GetContent();
    scroll->edge = ScrollRect::Edge::Firm;
    SetScrollMapEnable(true);
    SetMapPosition(Global::localData().questMapLastPosition);
}

void QuestPartsAreaMap::OnOpen() { ShowFlag(); }

void QuestPartsAreaMap::Update(float deltaTime) {
    for (size_t i = 0; i < openings.size();) {
        Opening& opening = openings[i];
        opening.time += deltaTime;
        const int shown = std::min(int(opening.time / DotSeconds), opening.road.dotCount);
        for (int dot = 0; dot < shown; ++dot) GetElement(Img_QuestMapPositionRoad_QuestMapRoadSet, opening.road.firstDot + dot).SetActive(true);
        if (shown < opening.road.dotCount) {
            ++i;
            continue;
        }
        const Opening done = std::move(opening);
        openings.erase(openings.begin() + int(i));
        if (done.onEnd) SoundManager::Instance().Stop(done.sound);
        Call(done.onEnd);
    }
    if (!pan) return;
    pan->time += deltaTime;
    const float way = std::min(pan->time / PanSeconds, 1.0f);
    SetMapPosition(pan->from + (pan->to - pan->from) * (way * way * (3 - 2 * way)));
    if (way == 1) Call(std::exchange(pan, std::nullopt)->onEnd);
}

// --- Where the map lies in the view

SceneObject* QuestPartsAreaMap::GetContent() const { return GetElement(AnimGrp_QuestMap_ScrollBg).GetSceneObject(); }

Vector2 QuestPartsAreaMap::ToContentPosition(uint32_t pointTableUid) const { return (PlaceOf(pointTableUid) + offset) * -1; }

void QuestPartsAreaMap::SetMapPosition(Vector2 position) {
    SceneObject* content = GetContent();
    if (!content || !content->GetParent()) return;
    const Vector2 most = (content->GetRect().Size() - content->GetParent()->GetRect().Size()) * 0.5f;
    position.x = std::clamp(position.x, -std::max(most.x, 0.0f), std::max(most.x, 0.0f));
    position.y = std::clamp(position.y, -std::max(most.y, 0.0f), std::max(most.y, 0.0f));
    content->Place([&](Placement& place) { place.position = {position.x, position.y, place.position.z}; });
    Global::localData().questMapLastPosition = position;
}

void QuestPartsAreaMap::SetScrollMapEnable(bool isEnabled) {
    if (!scroll) return;
    const uint32_t mapData = RowOrEmpty(Accessor::Quest, Global::localData().lastClearQuestId).mapData;
    const QUESTMAPDATA data = mapData ? Accessor::QuestMapData[mapData] : QUESTMAPDATA();
    scroll->disabledDrag = !isEnabled;
    scroll->horizontal = !data.horizontalLock;
    scroll->vertical = !data.verticalLock;
    if (isEnabled && (data.horizontalLock || data.verticalLock)) {
        const Vector2 now = scroll->GetNormalizedPosition();
        scroll->SetNormalizedPosition({data.horizontalLock ? data.scrollNormalX : now.x, data.verticalLock ? data.scrollNormalY : now.y});
    }
}

// --- Its picture

void QuestPartsAreaMap::SetMapSpriteByChapter(uint32_t chapterId) {
    uint32_t quest = RowOrEmpty(Accessor::QuestChapter, chapterId).clearQuestId;
    if (IsSpecialStoryChapterId(chapterId)) quest = GetLatestSpecialStoryQuestId(chapterId);
    else if (chapterId == GetCurrentChapterId() && !IsLastChapterCleared()) quest = GetLatestStoryQuestId();
    if (quest != 0) SetQuestMap(quest);
}

void QuestPartsAreaMap::SetQuestMap(uint32_t questId) {
    const uint32_t number = RowOrEmpty(Accessor::Quest, questId).mapData;
    if (number == 0) return;
    const QUESTMAPDATA data = Accessor::QuestMapData[number];
    offset = Vector2{data.positionX, data.positionY} * Enlarged;
    for (uint64_t layer : {Node_ScrollBg_QuestMapPosition, Node_ScrollBg_QuestMapPositionRoad}) GetElement(layer).SetLocalPos({offset.x, offset.y, 0});
    if (SceneObject* content = GetContent()) content->SetSize(Vector2{data.scrollWidth, data.scrollHeight} * Enlarged);
    wantedPicture = data.mapSpriteName;
    if (!wantedPicture.empty()) pictures.LoadRequest(wantedPicture);
}

bool QuestPartsAreaMap::UpdateMapSprite() {
    if (wantedPicture.empty()) return true;
    if (!pictures.IsLoaded()) return false;
    if (auto picture = pictures.GetResource(std::exchange(wantedPicture, {}))) GetElement(Img_ScrollBg_QuestMap).ChangeSprite(std::move(picture));
    return true;
}

// --- Points and roads

void QuestPartsAreaMap::SetupViewStory(uint32_t chapterId, bool mapNowPos) {
    const bool isNew = std::exchange(chapter, chapterId) != chapterId;
    if (isNew) Build(chapterId, false);
    if (mapNowPos) {
        uint32_t quest = Global::localData().lastClearQuestId;
        if (quest == 0) quest = IsSpecialStoryChapterId(chapterId) ? GetLatestSpecialStoryQuestId(chapterId) : GetLatestStoryQuestId();
        const uint32_t point = GetQuestIdToQuestMapId(quest);
        if (FindPoint(point) >= 0) SetMapPosition(ToContentPosition(point));
    }
    SetScrollMapEnable(!isNew);
}

void QuestPartsAreaMap::SetupViewExplore(uint32_t chapterId, bool mapPosReset) {
    if (std::exchange(chapter, chapterId) == chapterId) return;
    Build(chapterId, true);
    if (mapPosReset) SetMapPosition({});
    SetScrollMapEnable(true);
}

int QuestPartsAreaMap::FindPoint(uint32_t id) const {
    auto found = std::ranges::find(points, id, &Point::id);
    return found != points.end() ? int(found - points.begin()) : -1;
}

uint32_t QuestPartsAreaMap::PointIndexToPointTableId(int duplicateIndex) const {
    return duplicateIndex >= 0 && size_t(duplicateIndex) < points.size() ? points[size_t(duplicateIndex)].id : 0;
}

// What the last battle has opened is not there yet: it opens before the player's eyes.
void QuestPartsAreaMap::Build(uint32_t chapterId, bool showsAll) {
    openings.clear();
    pan = std::nullopt;
    points.clear();
    for (uint32_t id : GetQuestMapByChapter(chapterId)) points.push_back({id, showsAll || (IsClearedPoint(id) && !IsNewlyClearPoint(id)), {}});
    int dots = 0;
    for (Point& point : points)
        for (uint32_t next : SearchNextAreaMapPointList(point.id)) {
            const int end = FindPoint(next);
            const bool isShown = showsAll || (point.isAppeared && end >= 0 && points[size_t(end)].isAppeared);
            point.roads.push_back(MakeRoad(point.id, next, dots, isShown));
            dots += point.roads.back().dotCount;
        }
    while (const UIElementObject unused = GetElement(Img_QuestMapPositionRoad_QuestMapRoadSet, dots++)) unused.SetActive(false);
    GetParent()->FillList(Btn_QuestMapPosition_QuestMapSpaceSet, points.size(), [this](int index) { ShowPoint(index); });
    for (int index = 0; index < int(points.size()); ++index)
        if (points[size_t(index)].isAppeared) HidePointsBelow(index);
}

QuestPartsAreaMap::Road QuestPartsAreaMap::MakeRoad(uint32_t from, uint32_t to, int firstDot, bool isShown) {
    const Vector2 start = PlaceOf(from), end = PlaceOf(to);
    const Road road{to, firstDot, std::max(int((end - start).Length() / DotEvery), 1)};
    for (int dot = 0; dot < road.dotCount; ++dot) {
        const UIElementObject copy = GetParent()->DuplicateObject(Img_QuestMapPositionRoad_QuestMapRoadSet, firstDot + dot);
        const Vector2 place = GetPlaceOnRoad(start, end, (float(dot) + 1) / (float(road.dotCount) + 1));
        copy.SetLocalPos({place.x, place.y, 0});
        copy.SetActive(isShown);
    }
    return road;
}

void QuestPartsAreaMap::ShowPoint(int index) {
    const Point& point = points[size_t(index)];
    const Vector2 place = PlaceOf(point.id);
    GetElement(Btn_QuestMapPosition_QuestMapSpaceSet, index).SetLocalPos({place.x, place.y, 0});
    if (point.isAppeared) return ChangePointImage(index, GetQuestCountNotClearedStory(point.id) > 0 ? PointImage::Quest : PointImage::NoQuest);
    if (GetMapReservedSquares(point.id)) return ChangePointImage(index, PointImage::Reservation);
    GetElement(Btn_QuestMapPosition_QuestMapSpaceSet, index).SetActive(false);
}

void QuestPartsAreaMap::ChangePointImage(int index, PointImage image) {
    auto get = [&](uint64_t element) { return GetElement(element, index); };
    const QUESTMAP& row = Row(points[size_t(index)].id);
    const bool isOpen = image != PointImage::Reservation, hasQuests = image == PointImage::Quest || image == PointImage::OpenQuest;
    const UIElementObject button = get(Btn_QuestMapPosition_QuestMapSpaceSet);
    button.SetActive(true);
    button.SetButtonEnabled(isOpen);
    button.SetButtonInteractableEx(image != PointImage::NoQuest);
    const uint32_t pad = hasQuests ? row.squareImageName : uint32_t(isOpen ? TEXTURE::QuestAreaMapNoQuest : TEXTURE::QuestAreaMapReservation);
    get(SAtlas_QuestMapSpaceSet_QuestMapSpace).ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(pad));
    get(Img_QuestMapSpace_QuestMapSpaceEf).SetActive(hasQuests);
    get(SAtlas_QuestMapSpaceSet_QuestMapIcon).SetActive(isOpen && row.pointIcon != 0);
    get(SAtlas_QuestMapSpaceSet_QuestMapIcon).ChangeAtlasSprite(RowOrEmpty(Accessor::QuestMapIcon, row.pointIcon).textureName);
    const bool hasName = isOpen && image != PointImage::OpenQuest && row.nameId > 0;
    get(CanvasGroup_QuestMapSpaceSet_QuestMapNameset).SetActive(hasName);
    if (hasName) get(TxtLabel_QuestMapNameset_QuestMapNameText).SetDownloadMessageId(row.nameId);
    get(CanvasGroup_QuestMapSpaceSet_QuestMapNext).SetActive(false);
    get(Img_QuestMapSpaceSet_QuestNotClearicon).SetActive(false);
    if (image == PointImage::Quest) ShowNews(index);
}

// The way on, and how much waits there.
void QuestPartsAreaMap::ShowNews(int index) {
    const uint32_t id = points[size_t(index)].id;
    const int32_t waiting = GetQuestCountNotClearedInPoint(id);
    GetElement(CanvasGroup_QuestMapSpaceSet_QuestMapNext, index).SetActive(IsNextPoint(id));
    GetElement(Img_QuestMapSpaceSet_QuestNotClearicon, index).SetActive(waiting > 0);
    GetElement(TxtLabel_QuestNotClearicon_QuestNotClearText, index).SetText(std::to_string(waiting));
}

// Of points in the same place, the latest is seen.
void QuestPartsAreaMap::HidePointsBelow(int index) {
    const Vector2 place = PlaceOf(points[size_t(index)].id);
    for (int other = 0; other < int(points.size()); ++other)
        if (other != index && (other < index || !points[size_t(index)].isAppeared) && points[size_t(other)].isAppeared && PlaceOf(points[size_t(other)].id) == place)
            GetElement(Btn_QuestMapPosition_QuestMapSpaceSet, other).SetActive(false);
}

// --- The flag

void QuestPartsAreaMap::ShowHereFlag(uint32_t chapterId, bool immediate) {
    uint32_t point = Data::LocalSave::GetUint(Data::LocalSaveKey::QuestFlagPointUid);
    if (point == 0) point = GetLastPlayStoryQuestMapId(chapterId);
    GetElement(AnimGrp_QuestMapPosition_QuestHereF).SetActive(false);
    flagPoint = FindPoint(point) >= 0 ? point : 0;
    if (immediate) ShowFlag();
}

void QuestPartsAreaMap::SetFlag(uint32_t pointTableUid) {
    GetElement(AnimGrp_QuestMapPosition_QuestHereF).SetActive(false);
    flagPoint = pointTableUid;
    ShowFlag();
}

void QuestPartsAreaMap::ShowFlag() {
    if (flagPoint == 0) return;
    const Vector2 place = PlaceOf(std::exchange(flagPoint, 0));
    const UIElementObject flag = GetElement(AnimGrp_QuestMapPosition_QuestHereF);
    flag.SetLocalPos({place.x, place.y, 0});
    flag.SetActive(true);
    flag.PlayAnimation("In", this, [flag] { flag.PlayAnimation("Wait"); });
}

// --- What opens

void QuestPartsAreaMap::ShowOpenPoint(uint32_t pointTableUid, Callback onEnd) {
    const int index = FindPoint(pointTableUid);
    if (index < 0 || points[size_t(index)].isAppeared) return Call(onEnd);
    ChangePointImage(index, GetQuestCountNotClearedStory(pointTableUid) > 0 ? PointImage::OpenQuest : PointImage::NoQuest);
    HidePointsBelow(index);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_Openplace);
    GetElement(Btn_QuestMapPosition_QuestMapSpaceSet, index).PlayAnimation("In_Icon", this, [onEnd = std::move(onEnd)] { Call(onEnd); });
}

void QuestPartsAreaMap::ShowOpenRoad(uint32_t from, uint32_t to, Callback onEnd) {
    const int index = FindPoint(from);
    if (index < 0) return Call(onEnd);
    const auto& roads = points[size_t(index)].roads;
    auto road = std::ranges::find(roads, to, &Road::to);
    if (road == roads.end()) return Call(onEnd);
    const SoundHandle sound = onEnd ? SoundManager::Instance().PlaySound(SOUNDCUE::SE_Routeopen) : SoundHandle();
    openings.push_back({*road, std::move(onEnd), sound});
}

void QuestPartsAreaMap::SetPointCamera(uint32_t pointTableUid) { SetMapPosition(ToContentPosition(pointTableUid)); }

void QuestPartsAreaMap::MoveMapCamera(uint32_t from, uint32_t to, Callback onEnd) {
    pan = {from ? ToContentPosition(from) : Vector2(), ToContentPosition(to), std::move(onEnd)};
}

void QuestPartsAreaMap::PointZoomIn(Callback onEnd) { GetElement(AnimGrp_uiQuestMapView_QuestMap).PlayAnimation("ZoomIn", this, std::move(onEnd)); }
void QuestPartsAreaMap::PointZoomOut(Callback onEnd) { GetElement(AnimGrp_uiQuestMapView_QuestMap).PlayAnimation("ZoomOut", this, std::move(onEnd)); }

void QuestPartsAreaMap::ShowNextIcon() {
    for (int index = 0; index < int(points.size()); ++index)
        if (!points[size_t(index)].isAppeared && IsClearedPoint(points[size_t(index)].id)) ShowNews(index);
}

}  // namespace Orvane
