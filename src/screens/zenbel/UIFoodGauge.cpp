/*
 * Draws a bowl as it is and as it would be after feeding, with the time the food lasts and the
 * growth it brings. Where the later state is better than the present one, its text takes the gain
 * color.
 */
#include "screens/zenbel/UIFoodGauge.h"

#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "tables/Accessor.h"
#include "tables/Zenbel.h"
#include "ui/TextColors.h"

namespace Orvane {

// Any negative time is written as unknown, not just -1.
std::string UIFoodGauge::WriteTime(int32_t seconds) {
    return seconds < 0 ? "--" : StringUtility::SecondsToString(seconds, TimeToStringFormat::HHmmss);
}

void UIFoodGauge::Show(const ZenbelRoom::Bowl& now, const ZenbelRoom::Bowl& after) const {
    constexpr int AboveTheRim = 7437;
    const Color color = after.food > now.food ? TextColor::Gain : TextColor::Usual;
    // A pass makes the bowl larger; percents are of the usual one.
    const float usual = float(std::max(RowOrEmpty(Accessor::ZenbelConstant, ZENBELCONSTANT::AutoGrowthMeterLimit).value, 1));
    // Rounding up keeps a last bit of food from reading 0%: 1 of a usual 1000 gives 1%. With a
    // bowl of 1500, food of 1600 makes 160, above the highest 150, so the message is given 150
    // instead.
    const int32_t rate = int32_t(std::ceil(after.food * 100 / usual)), highest = int32_t(float(now.max) * 100 / usual);
    // At least 1, so that a bowl without room does not divide by zero.
    const float max = float(std::max(now.max, 1));

    GetElement(id.now).SetGauge(std::min(now.food / max, 1.0f));
    GetElement(id.after).SetGauge(std::min(after.food / max, 1.0f));
    GetElement(id.rate).SetText(
        (rate > highest ? MessageManager::GetMessageWithVariables(AboveTheRim, {{"rate", highest}}) : std::to_string(rate)) + "%");
    GetElement(id.rate).SetColor(color);
    GetElement(id.seconds).SetText(WriteTime(after.seconds));
    GetElement(id.seconds).SetColor(color);
    GetElement(id.growth).SetActive(after.growthRate > 100);
    GetElement(id.percent).SetText(std::to_string(after.growthRate) + "%");
    GetElement(id.boost).SetText(WriteTime(after.boostSeconds));
    GetElement(id.boost).SetColor(after.boostSeconds > now.boostSeconds ? TextColor::Gain : TextColor::Usual);
}

}  // namespace Orvane
