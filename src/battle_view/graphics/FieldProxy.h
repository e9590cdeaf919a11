// Where a battle is fought: the stage's layers, its light, and the wipe that hides how the next wave comes.
#pragma once

#include "assets/ObjectProxy.h"
#include "engine/ui/Figure.h"

namespace Orvane {

class LensFlare;
class WipeControl;

class FieldProxy : public ObjectProxy {
public:
    // Stages are built around their own middle; the fighters stand here.
    static constexpr Vector3 Middle{0, 0, 20};

    std::string assetName;  // of the stage
    std::function<void()> onCreatedCallback;
    void SetAssetNameByStageId(uint32_t stageId);
    bool HasPictures() const;  // nothing of it is still being read

    Color GetColorCorrect() const;  // what its light makes of grey; grey itself while it is hidden
    void ForceEnableColorCorrect(bool enable) { forceColorCorrect = enable; }
    void SetVisible(bool enable);
    void SetMorvaBattle(bool isMorvaBattle);  // hides what a giant would stand in

    void SwitchPostEffect() const;  // on the battle's camera, as the stage asks for it
    // Dark stagings put its lights out and on again: as a whole, or by their brightness.
    void SwithLensFlare(bool enableAnimation);

    // A wipe sweeps over what the battle's camera sees. Behind it stands the next stage, until it is disabled.
    void SetupWipeCamera(bool isEnabled);
    void EnableWipe();
    void DisableWipe();

protected:
    void Initialize() override;
    void Show() override;

private:
    void AddSun(const Figure::Mark& sun);

    std::shared_ptr<Resource> resource;
    std::shared_ptr<const Figure> figure;
    Ref<SceneObject> stage, hiddenOnMorvaBattle;
    Ref<WipeControl> wipe;
    std::vector<Ref<LensFlare>> lensFlares;
    std::vector<float> lensFlareBrightness;  // of those that are out
    Color light{0.5f, 0.5f, 0.5f, 1};
    bool isMorvaBattle = false, forceColorCorrect = false;
};

namespace Battle {
Color GetColorCorrect();  // of the running battle's stage; grey without one
}

}  // namespace Orvane
