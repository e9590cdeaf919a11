// Who is seen in a story. There are three of them; each is a figure that breathes and blinks, and that changes its
// face and the way it stands.
#pragma once

#include "story/AnimationController.h"
#include "story/ScenarioEffectController.h"
#include "story/ScenarioMaterial.h"
#include "tables/Scenario.h"

namespace Orvane {

class Animator;
class FigureGraphic;
class FigurePart;

// How somebody stands and looks. Poses are motions of the figure's kind, faces are looks of its part `face`.
class ScenarioActorEmotion {
public:
    ScenarioActorEmotion() = default;
    explicit ScenarioActorEmotion(const SceneObject& model);
    // One that the figure does not have changes nothing.
    void ChangeBodySprite(std::string_view name);
    void ChangeFaceSprite(std::string_view name);

private:
    Ref<Animator> body;
    Ref<FigurePart> face;
};

class ScenarioActor : public ScenarioUIParts {
public:
    using Data = SCENARIOEDITORBASE_CHARACTER;  // what a page wants of it; `icon` 0: nobody is there
    static constexpr float UnitSize = 400;      // of a figure, on the canvas

    ScenarioActor(ScenarioSceneScript& parent, int index);
    void Initialize() override;
    void Release() override;

    void Setup(const Data& nextData);  // the page is set up …
    void Execute();                    // … and begins
    void Update(float deltaTime);
    bool IsPlaying() const;  // who comes or goes, or does something that ends
    void Skip();

    void PlayAnimation(uint32_t animationId);
    bool IsFinishedAnimation(uint32_t animationId) const { return !model || animation.IsFinish(animationId); }
    void SetPose(uint32_t actorId);  // also of another one of the table
    void SetFace(uint32_t faceIndex);
    void SetEffect(uint32_t effectId);  // of the page: before or behind it, round it, or on it
    void PlayAdditionalEffect(uint32_t effectId);

private:
    enum class State { Show, Fadein, Fadeout, Hide };
    struct Model {
        Ref<SceneObject> object;
        Ref<FigureGraphic> graphic;
        ScenarioActorEmotion emotion;
    };
    void ChangeState(State next);
    std::optional<Model> MakeModel(SceneObject& node) const;
    void SetModel();
    void Dress();  // as the page wants it
    void SetAura(uint32_t materialId);
    void ReleaseAura();

    UIElementObject actorSetNode;
    Ref<SceneObject> behindNode, auraNode, modelNode, frontNode;
    AnimationController animation;
    ScenarioEffectController frontEffect, frontEffect2, behindEffect;
    std::optional<Model> model, aura;
    std::optional<ScenarioMaterialController> material;
    uint32_t auraActor = 0, auraMaterial = 0;
    Data data;
    State state = State::Hide;
    uint32_t animationId = 0;  // of a change of state
    bool isLeaving = false;    // for another one, or for nobody
};

class ScenarioActorController : public ScenarioUIParts {
public:
    explicit ScenarioActorController(ScenarioSceneScript& parent);
    void Initialize() override;
    void Release() override;
    ScenarioActor* GetActor(int index) const;  // none: there are three
    void Update(float deltaTime);
    bool IsPlaying() const;
    void SkipAnimation();
    void PlayClosingAnimation();
    bool IsFinishedClosingAnimation() const;

private:
    std::vector<std::unique_ptr<ScenarioActor>> actors;
};

}  // namespace Orvane
