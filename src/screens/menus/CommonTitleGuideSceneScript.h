// The bar with a screen's title, and a line of guidance below it. Screens drive it by `OpenTitleAndGuide`.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class CommonTitleGuideSceneScript : public UISceneBase {
public:
    // With `isStore` it remembers what it showed until then, for `RestoreTitleAndGuideMessage`.
    void SetTitleAndGuideText(const std::string& title, const std::string& guide, bool isStore, const std::string& guideAnimName);
    void RefleshTitleAndGuide();
    void RestoreTitleAndGuideMessage();  // closes it when nothing is remembered
    void Close();
    void Hide();  // `RefleshTitleAndGuide` brings it back
    bool IsAnimationEnd() const;

protected:
    void OnInitialize() override;

private:
    struct Texts {
        std::string title, guide, guideAnimName;
    };
    static void Show(UIPartsBase& parts, uint64_t textId, const std::string& text);

    Texts current;
    std::vector<Texts> stored;
    std::shared_ptr<UIPartsBase> titleMessageState, guideMessageState;
};

}  // namespace Orvane
