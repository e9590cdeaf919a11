// A model on the stage: its nodes, the points where blows land and numbers rise, and how it looks. It is a flat picture
// that always shows the same face to the camera.
#pragma once

#include "battle_view/actors/MorvaPartActor.h"
#include "battle_view/graphics/Materials.h"
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "engine/ui/Animator.h"

namespace Orvane {

class Camera;
class FigureGraphic;
class FigurePart;
class WorldGroup;
struct Figure;
using ActorAnimator = Animator;

// A point on a model, which moves with it: "hit", "hit1" of the first side part, "cursor", "damage", "melee", "core",
// "head", "foot".
struct ActorMark {
    Ref<SceneObject> node;
    Vector3 offset;  // in the node's space
    float radius = 0;
    Vector3 GetPosition() const { return node ? node->GetWorldMatrix().TransformPoint(offset) : Vector3(); }
};

class Actor : public Component {
public:
    explicit Actor(std::shared_ptr<const Figure> figure) : figure(std::move(figure)) {}

    Ref<SceneObject> model;                                // all that is drawn of it, but for its shadow
    Ref<ActorAnimator> animator;                           // none: it cannot move
    std::vector<Battle::BattleActorMorvaPart> morvaParts;  // of a giant
    float radius = 0;
    Vector3 initialPos;
    bool isRightSide = false;
    bool isCoreAppear = false;

    // Its looks. Grey leaves the colours as they are.
    Color controlColor{0.5f, 0.5f, 0.5f, 1}, fadeColor{0.5f, 0.5f, 0.5f, 1};
    MaterialType materialType = MaterialType::CharacterDrawOp;
    MaterialControl materialControl;

    // Which way it faces: the battle's camera, unless it is given one of its own.
    Ref<Camera> targetCamera;
    bool disableLookAt = false;
    std::string animationNameOnElementBlastTimeline;  // how it stands when an element blast brings it in
    bool isModelActive() const { return model && model->IsActive(); }
    Event<> updateTimelineEffect;  // each frame, once it stands where it will be seen

    void Initialize(bool isFlipped);
    void ChangeSide(bool isRight);
    void SetVisible(bool isEnabled);  // its nodes stay where they are
    std::string_view GetKind() const;  // how it moves and fights: "blade", "bow", "giant"
    float GetActorScale() const { return scale; }
    void SetActorScale(float value);
    void SetOffsetY(float y);  // above the place where it stands
    void SetRank(int rank, bool isBeforeVeil);  // see WorldGroup
    bool IsBeforeVeil() const;
    SceneObject* SearchNode(std::string_view nodeName) const;  // whatever its case
    static float GetBaseModelRotation(const SceneObject& node);  // in degrees, as if its model stood on the left side
    const ActorMark* FindMark(std::string_view name, int partIndex = 0) const;  // none: it has no such point

protected:
    void OnCreate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Actors + 1}; }  // whoever moves it has done so

private:
    void FaceCamera();
    void PlaceModel();
    void UpdateLook();
    void ShowBrokenParts();

    std::shared_ptr<const Figure> figure;
    std::map<std::string, ActorMark, std::less<>> marks;
    mutable std::map<std::string, Ref<SceneObject>, std::less<>> nodeByName;  // also those that it lacks
    Ref<FigureGraphic> graphic;
    Ref<WorldGroup> group;
    Ref<SceneObject> shadow;
    std::vector<Ref<FigurePart>> breaking;  // of each giant's part, what shows that it is broken
    Quaternion facing;
    float scale = 1, offsetY = 0;
    bool isVisible = true, wasModelActive = true;
};

}  // namespace Orvane
