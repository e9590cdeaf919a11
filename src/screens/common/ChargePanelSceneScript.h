// The panel of a product that is paid for, copied by the screens that list such products.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ChargePanelSceneScript : public UISceneBase {
public:
    // Events of a panel and of its information button, told apart by the element; the index is the panel's.
    using Receiver = std::function<void(UIEvent&)>;

    static void Load(Owner owner, std::function<void(ChargePanelSceneScript*)> onLoaded);  // none when it cannot be loaded

    // Below an element of the owner's screen. Owners choose their duplicate indexes.
    UIElementObject DuplicatePanel(uint64_t parentElement, int duplicateIndex, Owner owner, Receiver receiver);
    void DeletePanel(uint64_t parentElement);  // all below it

private:
    struct Panel {
        uint64_t parentElement;
        int duplicateIndex;
    };
    std::vector<Panel> panels;
};

}  // namespace Orvane
