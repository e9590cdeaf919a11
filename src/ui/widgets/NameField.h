// A field for a name that others will read. It takes what names may hold, and refuses forbidden words.
#pragma once

#include "engine/Event.h"

namespace Orvane {

class InputField;

class NameField : public Object {
public:
    static constexpr size_t MaxLength = 10;

    explicit NameField(InputField* field);  // none: there is nothing to type

    Event<> onChanged;  // also while it is typed
    Event<> onRefused;  // something typed cannot stand there
    const std::string& GetName() const { return name; }  // the last one that may stand
    bool IsBlank() const;
    void Clear();

private:
    void Accept(std::string_view typed);

    Ref<InputField> field;
    std::string name;
};

}  // namespace Orvane
