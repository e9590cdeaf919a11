/*
 * Turns times, birthdays and numbers into what a screen shows, and places character pictures. A
 * birthday is handled as month times 100 plus day, both when a sign is looked up and when the two
 * lists give their text. A rolling number needs Update for each frame, and GetNumber then hands
 * out a value only when it has changed. Pictures arrive later, through a callback.
 */
#include "ui/widgets/Converters.h"

#include "assets/CharacterResource.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "engine/Random.h"
#include "engine/ui/Controls.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/UI.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

std::string ConvertFromTime::LastTimeToString(int64_t atTime) {
    struct Unit {
        int64_t seconds;
        int messageId;
    };
    constexpr Unit units[] = {{7'776'000, 394}, {86'400, 393}, {3'600, 392}, {60, 391}};
    const int64_t elapsed = GeneralUtility::CalculateTimeDifferenceLong(atTime, true);
    // The units run from the longest to the shortest, so the first that fits is the largest: 7200
    // seconds skip days and give 2 of the 3600 unit.
    const Unit* unit = std::ranges::find_if(units, [&](const Unit& one) { return one.seconds <= elapsed; });
    // Below 60 seconds nothing fits; the last unit is taken, and the max below turns its 0 into 1.
    if (unit == std::end(units)) --unit;
    return MessageManager::GetMessageWithVariables(unit->messageId, {{"Num", std::max<int64_t>(1, elapsed / unit->seconds)}});
}

ZodiacSign ConvertToZodiac::BirthDayToZodiac(std::string_view mmdd) {
    // The last day of each sign. "0315" is read as 315, first covered by 320 at index 2, so the
    // value is 3; days after 1221 return to Capricorn.
    constexpr int lastDays[] = {119, 218, 320, 419, 520, 621, 722, 822, 922, 1023, 1122, 1221};
    int day = 0;
    std::from_chars(mmdd.data(), mmdd.data() + mmdd.size(), day);
    // Text without leading digits leaves the day at 0 and ends here as well.
    if (day < 101 || day > 1231) return ZodiacSign::None;
    const auto* sign = std::ranges::find_if(lastDays, [&](int last) { return day <= last; });
    return sign == std::end(lastDays) ? ZodiacSign::Capricorn : ZodiacSign(sign - lastDays + 1);
}

Element ConvertToZodiac::ZodiacToAttribure(ZodiacSign zodiac) {
    constexpr Element elements[] = {Element::Earth, Element::Air, Element::Water, Element::Fire};
    return zodiac == ZodiacSign::None ? Element::None : elements[(int(zodiac) - 1) % 4];
}

static int Power10(int digits) {
    int power = 1;
    while (digits-- > 0) power *= 10;
    return power;
}

// Three digits roll from 100 up to at most 999; the highest is what stands there before the first
// roll.
NumberTextRoll::NumberTextRoll(int targetNumber, int maxDigit, float timeToEnd, float updateSpan)
    : targetNumber(targetNumber),
      lowest(Power10(maxDigit - 1)),
      highest(Power10(maxDigit) - 1),
      timeToEnd(timeToEnd),
      updateSpan(updateSpan),
      currentNumber(highest) {}

void NumberTextRoll::Update(float deltaTime) {
    if (timer > timeToEnd) {
        currentNumber = targetNumber;
        return;
    }
    timer += deltaTime;
    // Compares with the total time, not the time since the last roll: with a span of 0.1 the third
    // roll waits until 0.2 has passed. A call rolls once at most, however long the frame was.
    if (timer <= std::max(updateSpan, 0.f) * float(updateCount)) return;
    currentNumber = int(RandomBetween(lowest, std::max(lowest, highest - 1)));
    ++updateCount;
}

std::optional<int> NumberTextRoll::GetNumber() {
    // Nothing has been picked at first, which equals no number, so the first call returns one.
    if (lastPickedNumber == currentNumber) return {};
    return lastPickedNumber = currentNumber;
}

std::string MonthAndDayDropDownList::MonthAndDay::GetString() const {
    // The added 10000 keeps the leading zeros: 15 March is 10315, and without its first digit
    // "0315".
    const std::string number = std::to_string(10000 + Month * 100 + Day);
    return number.substr(1);
}

MonthAndDayDropDownList::MonthAndDayDropDownList(Dropdown& month, Dropdown& day) : month(&month), day(&day) {
    month.onValueChanged.Add(this, [this](int index) { OnMonth(index); });
    day.onValueChanged.Add(this, [this](int) { Tell(); });
}

MonthAndDayDropDownList::MonthAndDay MonthAndDayDropDownList::GetValue() const {
    return {month ? month->GetValue() + 1 : 1, day ? day->GetValue() + 1 : 1};
}

void MonthAndDayDropDownList::OnMonth(int index) {
    // February has 29, since no year is known here.
    constexpr int days[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    if (index < 0 || index >= 12 || !day) return;
    const int count = days[index];
    auto& options = day->options;
    options.resize(std::min(options.size(), size_t(count)));
    while (int(options.size()) < count) options.push_back(std::to_string(options.size() + 1));
    // Indices start at 0: the 31st is 30, and a change to February makes it 28, the 29th.
    const int before = day->GetValue(), now = std::clamp(before, 0, count - 1);
    if (now != before) day->SetValue(now);  // which tells
    else Tell();
}

void MonthAndDayDropDownList::Tell() const {
    if (OnValueChangeCallback) OnValueChangeCallback(GetValue());
}

void UIAttendantCharacter::RequestLoad(uint32_t attendantId, const UIElementObject& parent, Owner owner,
                                       std::function<void(SceneObject&)> onLoaded) {
    const uint32_t character = Accessor::UIAttendantCharacter[attendantId].character;
    CharacterResource{character}.RequestTopTexture(
        std::move(owner), [parent, onLoaded = std::move(onLoaded)](std::shared_ptr<const Sprite> picture) {
            SceneObject* made = CharacterResource::CreateWholeTextureObject(std::move(picture), parent.GetSceneObject());
            if (made && onLoaded) onLoaded(*made);
        });
}

void UICharacterUtility::CorrectCharacterPos(SceneObject* picture, const SceneObject& foot, uint32_t characterId) {
    if (!picture) return;
    const float offset = characterId ? float(RowOrEmpty(Accessor::Character, characterId).wholeOffset) : 0;
    const float bottom = picture->GetWorldMatrix().TransformPoint({0, -picture->GetRect().height / 2, 0}).y;
    // Negative while the picture's lower edge is above the marker plus offset: edge 50, marker 30
    // and offset 5 give -15, so it sinks by 15.
    const float move = offset + foot.GetPosition().y - bottom;
    if (move < 0) picture->SetPosition(picture->GetPosition() + Vector3(0, move, 0));
}

}  // namespace Orvane
