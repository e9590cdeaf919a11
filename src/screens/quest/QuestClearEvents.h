// What a cleared quest opens on the map, shown one thing after another: rows of the table `QuestClearEvent`.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class QuestPartsAreaMap;

class QuestClearEventManager {
public:
    QuestClearEventManager(uint32_t questUid, QuestPartsAreaMap& areaMap);
    bool Execute();  // one step; false: that was all
};

}  // namespace Orvane
