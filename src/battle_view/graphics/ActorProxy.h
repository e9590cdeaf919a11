// The model of one who fights, before, while and after it loads. Until it is there everything may be asked and told:
// the answers are neutral, and a visibility is kept for later.
#pragma once

#include "assets/ObjectProxy.h"
#include "battle_view/graphics/Actor.h"

namespace Orvane {

// Who is drawn before whom, and who stays bright while the rest of the field fades.
enum class ActorRenderMode { Default, ExcludeFromFade, ExcludeFromFadeEnd, RelatedBack, RelatedMiddle, RelatedFront };

class ActorProxy : public ObjectProxy {
public:
    std::string actorResourceName, actorFlipResourceName;  // the second one, if any, for the right side
    bool isFlipped = false;                                // it stands there
    bool isDark = false, isClear = false;                  // as whoever clears the camera's way has made it
    std::function<void()> onCreatedCallback;
    bool isLoadEnd = false;

    Actor* GetActor() const { return actor.Get(); }  // none: it is still to come
    bool isMorva() const { return actor && !actor->morvaParts.empty(); }
    bool isRightSide() const { return actor ? actor->isRightSide : isFlipped; }
    Vector3 GetInitialPos() const { return actor ? actor->initialPos : Vector3(); }
    float GetRadius() const { return actor ? actor->radius : 0; }
    SceneObject* SearchNode(std::string_view nodeName) const { return actor ? actor->SearchNode(nodeName) : nullptr; }
    SceneObject* GetModelTransform() const { return actor ? actor->model.Get() : nullptr; }
    float GetModelOffsetY() const;
    std::string_view GetKind() const;  // of its model; empty without one

    virtual void SetVisible(bool isEnabled);
    virtual void ChangeSide(bool isRight);
    virtual void SetControlColor(Color color);  // how solid it is belongs to `SetFadeColorAlpha` alone
    virtual void SetFadeColor(Color color);
    virtual void SetFadeColorAlpha(float alpha);
    virtual void MoveInitialPosition(Vector3 difference);
    virtual MaterialControl* ChangeMaterial(MaterialType type);  // none: there is no model
    void SetRenderMode(ActorRenderMode mode);
    void SetGrayScaleMode(bool enable);
    float GetActorScaleX() const { return actor ? actor->GetActorScale() : 1; }
    void SetActorScaleXY(float value);
    void ApplyModelOffsetY();  // as far above the ground as its slot says
    void ResetModelOffsetY();
    void SetActorCamera(Camera* camera);
    void SetDisableLookAt(bool disable);
    void SetStayAnimationNameOnElementBlastTimeline(const std::string& name);

    // Of a giant. Numbers that it lacks are ignored.
    bool IsMorvaPartValid(int partIndex) const { return actor && partIndex >= 0 && size_t(partIndex) < actor->morvaParts.size(); }
    void SetMorvaPartRarity(int partIndex, bool isRare);
    void ApplyAlreadyMorvaPartBroken(int partIndex);

    // Motions. Without any, whatever waits for them goes on at once.
    virtual ActorAnimator* GetAnimator(bool isOffset) const;
    virtual std::string GetAnimatorStateName(std::string_view source) const { return std::string(source); }
    virtual void AnimatorCrossFade(bool isOffset, std::string_view stateName, float transitionDuration, int layer, float normalizedTime);
    float GetCurrentAnimatorFrame(bool isOffset) const;  // below 0: nothing moves
    void ResetMotionSpeed();

    // Looks like another one meanwhile.
    void ReplaceModel(std::shared_ptr<const Figure> other);
    void RestoreModel() { ReplaceModel(GetFigure(isFlipped)); }
    std::shared_ptr<const Figure> GetFigure(bool isRight) const { return isRight && flipFigure ? flipFigure : figure; }  // its own

protected:
    void Initialize() override;
    void Show() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts, .lateUpdate = Order::Actors}; }
    void InstantiateActor(std::shared_ptr<const Figure> figure);
    static std::shared_ptr<const Figure> ReadModel(const Resource& resource);

private:
    std::shared_ptr<Resource> resource, flipResource;
    std::shared_ptr<const Figure> figure, flipFigure;
    std::optional<bool> reservedVisible;
    Ref<Camera> actorCamera;
    Ref<Actor> actor;
};

}  // namespace Orvane
