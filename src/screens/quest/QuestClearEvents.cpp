#include "screens/quest/QuestClearEvents.h"

#include "screens/quest/QuestPartsAreaMap.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane {

bool QuestClearEventManager::GoTo(uint32_t event) {
    current = event;
    step = event != 0 && rowsLeft-- > 0 ? Step::Choose : Step::End;  // rows in a circle end, too
    return step == Step::Choose;
}

bool QuestClearEventManager::Execute() {
    switch (step) {
        case Step::Start: rowsLeft = Accessor::QuestClearEvent.GetSize(); return GoTo(RowOrEmpty(Accessor::Quest, questUid).clearEvent);
        case Step::Choose: step = Step::Act; break;
        case Step::Act: Act(); break;
        case Step::Wait: break;
        case Step::Next: GoTo(Accessor::QuestClearEvent[current].nextEvent); break;
        case Step::End: return false;
    }
    return true;
}

// Those that nobody waits for, and those that can't be shown, lead on at once.
void QuestClearEventManager::Act() {
    const QUESTCLEAREVENT event = Accessor::QuestClearEvent[current];
    step = Step::Wait;
    auto next = [this] { step = Step::Next; };
    switch (event.actionType) {
        case QUESTENUMERATION::QuestMapEventOpen: return areaMap.ShowOpenPoint(event.mapPosition, this, next);
        case QUESTENUMERATION::QuestMapEventOpenRoad: return areaMap.ShowOpenRoad(event.mapPosition, event.mapPosition2, this, next);
        case QUESTENUMERATION::QuestMapEventMoveCamera: return areaMap.MoveMapCamera(targetPoint, event.mapPosition, this, next);
        case QUESTENUMERATION::QuestMapEventZoomIn: return areaMap.PointZoomIn(this, next);
        case QUESTENUMERATION::QuestMapEventZoomOut:
            areaMap.PointZoomOut(this, next);
            return areaMap.ShowNextIcon();
        case QUESTENUMERATION::QuestMapEventChangeTarget:
            targetPoint = event.mapPosition;
            areaMap.SetPointCamera(targetPoint);
            break;
        case QUESTENUMERATION::QuestMapEventMoveCameraAsync: areaMap.MoveMapCamera(targetPoint, event.mapPosition, this, {}); break;
        case QUESTENUMERATION::QuestMapEventOpenAsync: areaMap.ShowOpenPoint(event.mapPosition, this, {}); break;
        case QUESTENUMERATION::QuestMapEventOpenRoadAsync: areaMap.ShowOpenRoad(event.mapPosition, event.mapPosition2, this, {}); break;
        default: break;
    }
    next();
}

}  // namespace Orvane
