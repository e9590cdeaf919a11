// Small things that screens make of times, birthdays and numbers.
#pragma once

#include "data/Enumerations.h"
#include "engine/Object.h"

namespace Orvane {

class Dropdown;
class SceneObject;
class UIElementObject;

namespace ConvertFromTime {
std::string LastTimeToString(int64_t atTime);  // "3 hours ago"
}

namespace ConvertToZodiac {
ZodiacSign BirthDayToZodiac(std::string_view mmdd);  // "0315"; none for what is no day
Element ZodiacToAttribure(ZodiacSign zodiac);
inline Element BirthDayToAttribute(std::string_view mmdd) { return ZodiacToAttribure(BirthDayToZodiac(mmdd)); }
}  // namespace ConvertToZodiac

// A number that rolls until it stands still.
class NumberTextRoll {
public:
    NumberTextRoll(int targetNumber, int maxDigit, float timeToEnd, float updateSpan);
    void Update(float deltaTime);
    std::optional<int> GetNumber();  // once for each that is to be shown
    bool IsEnd() const { return timeToEnd < timer; }

private:
    int targetNumber, lowest, highest;
    float timeToEnd, updateSpan, timer = 0;
    int updateCount = 0;
    int currentNumber;
    std::optional<int> lastPickedNumber;
};

// Two lists in which a birthday is chosen.
class MonthAndDayDropDownList : public Object {
public:
    struct MonthAndDay {
        int Month = 1, Day = 1;
        std::string GetString() const;  // "0315"
    };
    MonthAndDayDropDownList(Dropdown& month, Dropdown& day);
    MonthAndDay GetValue() const;
    std::function<void(MonthAndDay)> OnValueChangeCallback;

private:
    void OnMonth(int index);
    void Tell() const;
    Ref<Dropdown> month, day;
};

namespace UIAttendantCharacter {
// The picture of whoever attends a screen, by a row of `UIAttendantCharacter`; nobody answers when there is none.
void RequestLoad(uint32_t attendantId, const UIElementObject& parent, Owner owner, std::function<void(SceneObject&)> onLoaded);
}  // namespace UIAttendantCharacter

namespace UICharacterUtility {
// Lowers a character's picture until it stands on the marker; one that does already stays.
void CorrectCharacterPos(SceneObject* picture, const SceneObject& foot, uint32_t characterId);
}  // namespace UICharacterUtility

}  // namespace Orvane
