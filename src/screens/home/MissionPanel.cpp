#include "screens/home/MissionPanel.h"

#include "core/MessageManager.h"
#include "engine/Log.h"

namespace Orvane::MissionPanel {

std::string GetNumberText(int panel) {
    const std::string number = std::to_string(panel + 1);
    return number.size() < 2 ? "0" + number : number;
}

std::string GetProgressText(uint32_t progress, uint32_t target, uint32_t unitType, bool isFraction) {
    constexpr int Units[] = {0, MsgId::UICommonUnitWinCount, MsgId::UICommonUnitNumberOfPeople, MsgId::UICommonUnitPoint,
                             MsgId::UICommonUnitTimes, MsgId::UICommonUnitItem};
    if (unitType >= std::size(Units)) return "";
    const std::string done = std::to_string(progress);
    if (unitType != 0) return done + MessageManager::GetMessage(Units[unitType]);
    return isFraction ? done + MessageManager::GetMessage(MsgId::UICommonSlashHalf) + std::to_string(target) : done;
}

void ShowReward(const UIElementObject&, int, const Reward&, bool) { Pending("shows a mission's reward"); }
void SetActiveReward(int, bool) {}

}  // namespace Orvane::MissionPanel
