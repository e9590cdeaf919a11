// Shows a unit closely, over any screen.
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace Data {
class Character;
}

class CharacterDetailSceneScript {
public:
    struct Settings {
        uint32_t ownerSceneId = 0;
        bool maxStatusButtonActive = false, defaultMaxParameter = false, elementSetButtonActive = false;
        std::function<void()> onOpened{}, onClosed{};  // also when it cannot be opened
    };
    static void Open(std::shared_ptr<Data::Character> unit, Settings settings);
};

}  // namespace Orvane
