// The bar with a screen's title and a line of guidance.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class CommonTitleGuideSceneScript : public UISceneBase {
public:
    // With `isStore` it remembers what it showed until then, for `RestoreTitleAndGuideMessage`.
    void SetTitleAndGuideText(const std::string& title, const std::string& guide, bool isStore, const std::string& guideAnimName);
    void RefleshTitleAndGuide();
    void RestoreTitleAndGuideMessage();
    void Close();
    bool IsAnimationEnd() const;
};

}  // namespace Orvane
