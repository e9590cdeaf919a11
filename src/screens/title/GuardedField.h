// A field that is typed into once its button has been pressed, and takes only what can stand there.
#pragma once

#include "engine/Event.h"

namespace Orvane {

class InputField;
class UISceneBase;

class GuardedField : public Object {
public:
    GuardedField(UISceneBase& scene, uint64_t field, uint64_t button, bool (*accepts)(char letter), int limit = 0);

    Event<> onChanged;
    std::string GetText() const;
    void Clear();

    static bool Digits(char letter) { return letter >= '0' && letter <= '9'; }
    static bool DigitsAndLetters(char letter) {
        return Digits(letter) || (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
    }
    static bool PasswordLetters(char letter) { return DigitsAndLetters(letter) || letter == ',' || letter == '_' || letter == '-'; }

private:
    Ref<InputField> field;
};

}  // namespace Orvane
