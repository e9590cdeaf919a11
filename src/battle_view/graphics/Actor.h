// A model on the stage: its nodes, the points where blows land and numbers rise, and how it looks.
#pragma once

#include "battle_view/actors/MorvaPartActor.h"
#include "engine/SceneObject.h"

namespace Orvane {

struct Figure;

// What a model looks like for a while. The numbers are those that effects and state graphs name.
enum class MaterialType {
    CharacterDrawOp, CharacterDrawTr, PlayerDead, EnemyDead, BuffUp, BuffDown, Harden, ChamaeleonAppear, ChamaeleonAttribute,
    CharacterDrawStar, CharacterDrawGray = 13, PlumbleDead, Phantom,
};

struct MaterialControl {
    Color applyColor{0.5f, 0.5f, 0.5f, 1}, deadColor;
    float deadWeight = 0, weight = 0;
};

// A point on a model, which moves with it: "hit", "hit1" of the first side part, "cursor", "damage", "melee", "core",
// "head", "foot".
struct ActorMark {
    Ref<SceneObject> node;
    Vector3 offset;  // in the node's space
    float radius = 0;
    Vector3 GetPosition() const { return node ? node->GetWorldMatrix().TransformPoint(offset) : Vector3(); }
};

// How far a motion has got, in frames of its own.
class ActorAnimator {
public:
    virtual ~ActorAnimator() = default;
    virtual bool IsInState(std::string_view stateName) const = 0;
    virtual float GetTotalFrame() const = 0;    // below 0: nothing plays
    virtual float GetCurrentFrame() const = 0;  // goes on counting while a motion repeats
    virtual void SetSpeed(float speed) = 0;
    virtual void CrossFade(std::string_view stateName, float transitionDuration, float normalizedTime) = 0;
};

class Actor : public Component {
public:
    explicit Actor(std::shared_ptr<const Figure> figure) : figure(std::move(figure)) {}

    Ref<SceneObject> model;  // all that is drawn of it
    std::unique_ptr<ActorAnimator> animator;
    std::vector<Battle::BattleActorMorvaPart> morvaParts;  // of a giant
    float radius = 0;
    Vector3 initialPos;
    bool isRightSide = false;
    bool isCoreAppear = false;

    // Its looks. Grey leaves the colours as they are.
    Color controlColor{0.5f, 0.5f, 0.5f, 1}, fadeColor{0.5f, 0.5f, 0.5f, 1};
    MaterialType materialType = MaterialType::CharacterDrawOp;
    MaterialControl materialControl;

    void Initialize(bool isFlipped);
    void ChangeSide(bool isRight);
    void SetVisible(bool isEnabled);
    SceneObject* SearchNode(std::string_view nodeName) const;
    const ActorMark* FindMark(std::string_view name, int partIndex = 0) const;  // none: it has no such point

protected:
    void OnCreate() override;

private:
    std::shared_ptr<const Figure> figure;
    std::map<std::string, ActorMark, std::less<>> marks;
};

}  // namespace Orvane
