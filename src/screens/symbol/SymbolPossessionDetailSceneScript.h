// Shows a symbol closely, over any screen, or that which a fragment belongs to.
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace Data {
class Symbol;
struct DataItem;
}  // namespace Data

class SymbolPossessionDetailSceneScript {
public:
    struct Settings {
        std::shared_ptr<Data::DataItem> fragment{};
        bool maxStatusButtonActive = false, isMaxOn = false;
        std::function<void()> onReturn{};  // also when it cannot be opened
    };
    static void Open(std::shared_ptr<Data::Symbol> symbol, Settings settings);
};

}  // namespace Orvane
