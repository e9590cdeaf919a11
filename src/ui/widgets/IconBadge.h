// A number in a corner, seen while there is something to count.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

struct IconBadge {
    UIElementObject button, text;

    void SetCount(int64_t count) const {
        count > 0 ? text.SetNumberToText(count) : text.SetText("");
        button.SetActive(count > 0);
    }
};

}  // namespace Orvane
