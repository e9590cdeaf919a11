#include "screens/quest/QuestPartsAreaMap.h"

#include "engine/Log.h"
#include "scenes/Quest.h"

namespace Orvane {

using namespace UIElement::Quest;

QuestPartsAreaMap::QuestPartsAreaMap(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiQuestMapView) {}
void QuestPartsAreaMap::Initialize() { UIPartsBase::Initialize(); }
void QuestPartsAreaMap::Update(float) {}

void QuestPartsAreaMap::SetupViewStory(uint32_t, bool) { Pending("draws the map of a chapter"); }
void QuestPartsAreaMap::SetupViewExplore(uint32_t, bool) { Pending("draws the map of a chapter to explore"); }
void QuestPartsAreaMap::SetScrollMapEnable(bool) { Pending("lets the player move the map, or not"); }
void QuestPartsAreaMap::MapScrollLock() { Pending("keeps a map from being moved"); }
void QuestPartsAreaMap::SetQuestMap(uint32_t) { Pending("takes the picture of a quest's map"); }
void QuestPartsAreaMap::SetMapSpriteByChapter(uint32_t) { Pending("takes the picture of a chapter's map"); }
bool QuestPartsAreaMap::isMapTextureChangeRequested() const { return false; }
uint32_t QuestPartsAreaMap::PointIndexToPointTableId(int) const {
    Pending("tells which point of the map was touched");
    return 0;
}
void QuestPartsAreaMap::SetFlag(uint32_t) { Pending("puts the flag on a point of the map"); }
void QuestPartsAreaMap::ShowHereFlag(uint32_t, bool) { Pending("puts the flag where the player was last"); }

}  // namespace Orvane
