// A background that lies under the screens, and behind what cameras see: its canvas has an order below 0.
#pragma once

#include "ui/element/UISceneBase.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class UIBackGroundSceneScript : public UISceneBase {
public:
    // `rootType`: its first element of this type holds all of it. `afterwards` plays once it has come.
    explicit UIBackGroundSceneScript(UIElement::Type rootType, std::string_view afterwards = {})
        : rootType(rootType), afterwards(afterwards) {}

    void Open();
    void Close();  // at once
    bool IsActive() const;
    void PlayRootAnimation(std::string_view animationName);

protected:
    void OnInitialize() override;

private:
    class Picture;
    UIElement::Type rootType;
    std::string_view afterwards;
    std::shared_ptr<UIPartsBase> picture;  // none before its elements are there
};

}  // namespace Orvane
