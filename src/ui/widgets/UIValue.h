// A value that tells when it changes.
#pragma once

#include "engine/Event.h"

namespace Orvane {

template <class T>
class UIValue {
public:
    Event<const T&> valueChanged;

    UIValue(T initial = {}) : value(std::move(initial)) {}
    operator const T&() const { return value; }
    const T& thisValue() const { return value; }
    void SetValue(T newValue) {
        if (value == newValue) return;
        value = std::move(newValue);
        Apply();
    }
    void Apply() { valueChanged(T(value)); }  // also when nothing has changed

private:
    T value;
};

using UIBool = UIValue<bool>;
using UIInt = UIValue<int32_t>;
using UIUint = UIValue<uint32_t>;
using UIFloat = UIValue<float>;
using UIString = UIValue<std::string>;

}  // namespace Orvane
