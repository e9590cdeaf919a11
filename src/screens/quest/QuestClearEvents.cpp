/*
 * Plays a chain of map effects as a small state machine that moves on by one step per call of
 * Execute. Act starts the effect of the current row and waits until the map calls back, or goes on
 * at once for effects that need no waiting. The next row comes from nextEvent, and 0 ends the
 * chain.
 */
#include "screens/quest/QuestClearEvents.h"

#include "screens/quest/QuestPartsAreaMap.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane {

bool QuestClearEventManager::Execute() {
    switch (step) {
        case Step::Start:
            row = RowOrEmpty(Accessor::Quest, questUid).clearEvent;
            // Limits the chain to as many rows as the table has: with 3 rows, the third pass
            // through Next brings the count to 0 and ends it.
            rowsLeft = Accessor::QuestClearEvent.GetSize();
            step = row != 0 ? Step::Choose : Step::End;
            return row != 0;
        case Step::Choose: step = Step::Act; return true;
        case Step::Act: Act(); return true;
        case Step::Wait: return true;
        case Step::Next:
            row = Accessor::QuestClearEvent[row].nextEvent;
            step = row != 0 && --rowsLeft > 0 ? Step::Choose : Step::End;  // rows in a circle end, too
            return true;
        case Step::End: return false;
    }
    return false;
}

void QuestClearEventManager::Act() {
    using Kind = QUESTENUMERATION;
    const QUESTCLEAREVENT event = Accessor::QuestClearEvent[row];
    // Set before the map is called, because a callback that came at once would otherwise have its
    // Next overwritten by Wait.
    step = Step::Wait;
    // The reference is tested since an animation may finish after this object has gone.
    const auto goOn = [self = Ref(this)] {
        if (self) self->step = Step::Next;
    };
    switch (event.actionType) {
        case Kind::QuestMapEventOpen: return areaMap.ShowOpenPoint(event.mapPosition, goOn);
        case Kind::QuestMapEventOpenRoad: return areaMap.ShowOpenRoad(event.mapPosition, event.mapPosition2, goOn);
        case Kind::QuestMapEventMoveCamera: return areaMap.MoveMapCamera(target, event.mapPosition, goOn);
        case Kind::QuestMapEventZoomIn: return areaMap.PointZoomIn(goOn);
        case Kind::QuestMapEventZoomOut: areaMap.PointZoomOut(goOn); return areaMap.ShowNextIcon();
        case Kind::QuestMapEventOpenAsync: areaMap.ShowOpenPoint(event.mapPosition); break;
        case Kind::QuestMapEventOpenRoadAsync: areaMap.ShowOpenRoad(event.mapPosition, event.mapPosition2); break;
        case Kind::QuestMapEventMoveCameraAsync: areaMap.MoveMapCamera(target, event.mapPosition); break;
        case Kind::QuestMapEventChangeTarget:
            target = event.mapPosition;
            areaMap.SetPointCamera(target);
            break;
        default: break;  // nothing to show
    }
    // Reached by the kinds that do not wait.
    goOn();
}

}  // namespace Orvane
