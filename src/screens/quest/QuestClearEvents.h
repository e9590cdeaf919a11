// What a cleared quest opens on the map, shown one thing after another: rows of the table `QuestClearEvent`, from the
// quest's own on. Some let the next one begin at once.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class QuestPartsAreaMap;

class QuestClearEventManager : public Object {
public:
    QuestClearEventManager(uint32_t questUid, QuestPartsAreaMap& areaMap) : questUid(questUid), areaMap(areaMap) {}
    bool Execute();  // one step, each frame; false: that was all

private:
    enum class Step { Start, Choose, Act, Wait, Next, End } step = Step::Start;
    void Act();

    const uint32_t questUid;
    QuestPartsAreaMap& areaMap;
    uint32_t row = 0, rowsLeft = 0;
    uint32_t target = 0;  // the point from which the view moves
};

}  // namespace Orvane
