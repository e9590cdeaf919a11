// What a cleared quest opens on the map, shown one thing after another: rows of the table `QuestClearEvent`, each of
// which names the next.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class QuestPartsAreaMap;

class QuestClearEventManager : public Object {
public:
    QuestClearEventManager(uint32_t questUid, QuestPartsAreaMap& areaMap) : questUid(questUid), areaMap(areaMap) {}
    bool Execute();  // one step; false: that was all

private:
    enum class Step { Start, Choose, Act, Wait, Next, End };

    bool GoTo(uint32_t event);
    void Act();

    const uint32_t questUid;
    QuestPartsAreaMap& areaMap;
    uint32_t current = 0;      // a row
    uint32_t rowsLeft = 0;
    uint32_t targetPoint = 0;  // from which the camera moves
    Step step = Step::Start;
};

}  // namespace Orvane
