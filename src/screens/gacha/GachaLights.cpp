/*
 * Works out which tones the lights, the book and the cheering take for a draw, before its prizes
 * are seen. The constructor goes through the results once and gives each a tone for flying and one
 * for falling; GetColor turns a tone into a colour for a given moment.
 */
#include "screens/gacha/GachaLights.h"

#include "screens/gacha/GachaData.h"

namespace Orvane {

// Only the first character counts.
static bool HasHighCharacter(const GachaResultData& result) {
    constexpr int32_t High = 5;
    const auto first = std::ranges::find_if(result.prizes, [](const PrizeData& prize) { return prize.character != nullptr; });
    return first != result.prizes.end() && first->rarity() >= High;
}

GachaLights::GachaLights(const GachaData& draw) {
    constexpr int RainbowBook = 1, RareBook = 1;
    const bool hasRainbow =
        std::ranges::any_of(draw.gachaResults, [](const GachaResultData& result) { return result.GetProductionType() == Rainbow; });
    const bool isRainbowBook = draw.bookColor == RainbowBook;
    // Where no prize is announced in full, the first high one is: from the start, or only when it comes down.
    bool isRaised = !hasRainbow && isRainbowBook, isRaisedLate = !hasRainbow && !isRainbowBook && draw.productionType == Rainbow;
    // At most one of the two flags is set, and the first high result uses it up. With results
    // high, high and tones Rare, Rare, a raised draw gives Rainbow/Rainbow, then Rare/Rare; a late
    // one gives Rare/Rainbow, then Rare/Rare.
    for (const GachaResultData& result : draw.gachaResults) {
        const auto own = Tone(std::clamp(result.GetProductionType(), int32_t(Normal), int32_t(Rainbow)));
        const bool isHigh = HasHighCharacter(result);
        const bool isThisLate = isHigh && std::exchange(isRaisedLate, false);
        const bool isThisRaised = isHigh && std::exchange(isRaised, false);
        lights.push_back({isThisRaised ? Rainbow : own, isThisRaised || isThisLate ? Rainbow : own});
    }
    book = isRainbowBook ? Rainbow : draw.bookType == RareBook ? Rare : Normal;
    cheers = isRainbowBook ? 2 : std::clamp(draw.productionType, 0, 2);
}

Color GachaLights::GetColor(Tone tone, float time) {
    constexpr Color Calm{0.56f, 0.74f, 1, 1}, Gold{1, 0.8f, 0.3f, 1};
    if (tone != Rainbow) return tone == Rare ? Gold : Calm;
    // Each channel swings between 0.44 and 1, about every 1.26 seconds. The shifts lie roughly a
    // third of a turn apart.
    auto wave = [time](float shift) { return 0.72f + 0.28f * std::sin(time * 5 + shift); };
    return {wave(0), wave(2.1f), wave(4.2f), 1};
}

}  // namespace Orvane
