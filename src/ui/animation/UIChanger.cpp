#include "ui/animation/UIChanger.h"

namespace Orvane {

void UIChanger::Execute() {
    Change();
    SetEnabled(false);
    if (telling) return;  // a listener has it act again
    struct Telling {
        bool& flag;
        explicit Telling(bool& flag) : flag(flag) { flag = true; }
        ~Telling() { flag = false; }
    } now(telling);
    onFinished();
}

}  // namespace Orvane
