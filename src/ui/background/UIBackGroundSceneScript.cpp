/*
 * Wraps one root element of a background scene in a part that opens and closes as a whole.
 * Initializing creates the part and opens it; before that, opening, closing and animating do
 * nothing and the background counts as inactive. The macro near the end declares scripts for the
 * single scenes, which differ in root type and in the animation that follows the opening.
 */
#include "ui/background/UIBackGroundSceneScript.h"

#include "ui/scenes/SceneScripts.h"

namespace Orvane {

class UIBackGroundSceneScript::Picture : public UIPartsBase {
public:
    Picture(UISceneBase& parent, uint64_t rootElementId, std::string_view afterwards)
        : UIPartsBase(parent, rootElementId), afterwards(afterwards) {
        outAnimationKey.clear();
    }

protected:
    void OnOpened() override {
        if (!afterwards.empty()) GetRoot().PlayAnimation(afterwards);
    }

private:
    // A view and no copy, so the text must outlive the part; the literals passed below do.
    std::string_view afterwards;
};

void UIBackGroundSceneScript::OnInitialize() {
    picture = std::make_shared<Picture>(*this, UIElement::MakeId(sceneId, rootType, 0), afterwards);
    // Opens whatever the screens wish; UIBackGroundManager::SetupBackGround closes it again if one
    // of them does not want it.
    Open();
}

void UIBackGroundSceneScript::Open() {
    if (picture) picture->Open();
}

void UIBackGroundSceneScript::Close() {
    if (picture) picture->Close();
}

bool UIBackGroundSceneScript::IsActive() const {
    const SceneObject* root = picture ? picture->GetRoot().GetSceneObject() : nullptr;
    return root && root->IsActive();
}

void UIBackGroundSceneScript::PlayRootAnimation(std::string_view animationName) {
    if (picture) picture->GetRoot().PlayAnimation(animationName);
}

// The arguments after the name go to the base constructor: the root type, then optionally the
// animation to play once opened.
#define BACKGROUND(Name, ...)                                           \
    struct Name##SceneScript : UIBackGroundSceneScript {                \
        Name##SceneScript() : UIBackGroundSceneScript(__VA_ARGS__) {}   \
    };                                                                  \
    SCENE_SCRIPT(Name##SceneScript)

BACKGROUND(BackGroundDefault, UIElement::Type::UIGroupContainer);
BACKGROUND(BackGroundGuild, UIElement::Type::UIGroupContainer);
BACKGROUND(BackGroundCamp, UIElement::Type::Canvas);
BACKGROUND(BackGroundNeutral, UIElement::Type::Canvas, "Loop");
BACKGROUND(BackGroundLaw, UIElement::Type::Canvas, "Loop");
BACKGROUND(BackGroundChaos, UIElement::Type::Canvas, "Loop");
BACKGROUND(BackGroundShop, UIElement::Type::Canvas);
BACKGROUND(BackGroundInTheTent, UIElement::Type::Canvas);
BACKGROUND(BackGroundColosseum, UIElement::Type::Canvas);
BACKGROUND(BackGroundZenbel, UIElement::Type::Canvas);

// The guild league's stays as it is.
struct BackGroundRodTopSceneScript : UISceneBase {};
SCENE_SCRIPT(BackGroundRodTopSceneScript);

}  // namespace Orvane
