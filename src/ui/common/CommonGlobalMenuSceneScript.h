// The menu that leads from each screen to the main ones.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class CommonGlobalMenuSceneScript : public UISceneBase {
public:
    // The home screen's regular requests pause while anyone holds them off.
    void SetApiHomePollingActiveImpl(bool isActive, std::string_view key);
};

}  // namespace Orvane
