// Shows a Zenbel closely, over any screen.
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace Data {
class Zenbel;
}

class ZenbelDetailSceneScript {
public:
    static void Open(std::shared_ptr<Data::Zenbel> zenbel, std::function<void()> onClosed);  // also when it cannot be opened
};

}  // namespace Orvane
