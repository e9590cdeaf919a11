// What is seen between a draw and its result (scene 141): the player drags the book open, its lights fly out and come down,
// and each becomes what was drawn. Everything can be hurried by a touch. Then it asks its visit for the result screen.
#pragma once

#include "core/Steps.h"
#include "screens/gacha/GachaRoot.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class GachaResultStaging;
class LivingFigure;
struct GachaLights;
struct PointerEvent;

class GachaStagingSceneScript : public UISceneBase, public IGachaScreen {
public:
    static bool HasEnded();  // for the tutorial, which goes on by itself; also when there was nothing to show

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    Steps Run();
    Steps OpenBook();
    Steps LetLightsFly();
    Steps Reveal();

    void OnDrag(const PointerEvent& event);
    void Hurry();
    void Skip();

    void PoseBook() const;
    void PoseLight(int light) const;

    EnumeratorController runner;
    std::shared_ptr<GachaLights> lights;
    std::shared_ptr<GachaResultStaging> results;
    Ref<LivingFigure> host;
    double time = 0;  // since the book began to open, in seconds
    float white = 0;  // how much of it covers the screen
    bool isDragged = false, opensByItself = false, isSkipped = false, hasEnded = false;
};

}  // namespace Orvane
