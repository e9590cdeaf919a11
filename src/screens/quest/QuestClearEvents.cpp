#include "screens/quest/QuestClearEvents.h"

#include "engine/Log.h"

namespace Orvane {

QuestClearEventManager::QuestClearEventManager(uint32_t, QuestPartsAreaMap&) {}
bool QuestClearEventManager::Execute() {
    Pending("shows what a quest has opened on the map");
    return false;
}

}  // namespace Orvane
