/*
 * Keeps a number in a row of toggles, as the position of the one that is on. A value outside the
 * row turns all of them off, which reads back as 0.
 */
#include "ui/widgets/UIComponents.h"

#include "engine/ui/Controls.h"

namespace Orvane {

void UIToggleMulti::SetValue(int value) const {
    for (int i = 0; i < int(id.size()); ++i) GetElement(id[size_t(i)]).ToggleSilently(i == value);
}

int UIToggleMulti::GetValue() const {
    for (int i = 0; i < int(id.size()); ++i)
        if (const Toggle* toggle = GetElement(id[size_t(i)]).GetToggle(); toggle && toggle->IsOn()) return i;
    return 0;
}

}  // namespace Orvane
