// What other screens ask of the Ant courses.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {
class Party;
}

namespace Orvane {
struct AntEventData;
class UIElementObject;
class UISceneBase;
}  // namespace Orvane

namespace Orvane::AntUtility {

// On a text, with the group that colours it.
void ShowCourse(const UIElementObject& text, int32_t course);        // 1 for beginners, to 4, the hardest
void ShowBattleResult(const UIElementObject& text, int32_t result);  // as the server numbers them

std::string GetStartMessage(const AntEventData& event);  // asks whether to begin the next battle
std::string GetRankText(int32_t ranking);           // a hyphen for who has none
std::string GetTimeLeftText(int64_t secondsLeft);  // whole days, at last hours and minutes

// How much is won at once, and what that costs. The group of the panel says whether there is stamina for it.
struct BoostPanel {
    uint64_t textCost, textMagnification, bg;

    void Show(const UISceneBase& scene) const;
};

bool IsAntServerBoostActive();
int32_t GetAntServerBoostEffect();  // what a campaign adds to the coins now, in tenths of a percent

void OpenStrengthDetailDialog(const Data::Party& party);  // of what its strength is made

}  // namespace Orvane::AntUtility
