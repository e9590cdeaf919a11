// Units that need more than a figure of their own.
#pragma once

#include "battle_view/actors/BattleActor.h"

namespace Orvane::Battle {

// Fights with a shadowy double at its side while its clone effect lasts. Whatever the direction does to the unit,
// the double does too, slightly behind and slightly later.
class BattleActorClone : public BattleActor {
public:
    Ref<BattleActorClone> cloneParent;  // of a double
    Ref<BattleActorClone> clone;        // of the unit itself
    static constexpr int cloneNum = 1;

    bool isCloneChild() const override { return isChild; }
    Vector3 moveOffset() const override { return ReverseXAxisBySide({1, 0, -0.7f}); }
    float GetAlpha() const override { return isChild ? 0.5f : 1; }
    bool IsIllusion() const override { return isChild ? cloneParent && cloneParent->IsIllusion() : BattleActor::IsIllusion(); }
    bool isPlaying() const override { return BattleActor::isPlaying() || (clone && clone->isPlaying()); }
    bool isInAction() const override { return BattleActor::isInAction() || (clone && clone->isInAction()); }

    void SetVisible(bool isEnable) override;
    void SetActive(bool isEnable) override;
    void SetStatusEffect(ActorStatusEffect::Type type, bool isEnabled, bool isStatic, int partIndex) override;
    bool SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>& onSentEvent) override;
    void OnFinalHit() override;
    void Move(Vector3 position) override;
    void GradationColor(std::vector<Color> gradient, float gradientTime) override;
    void GradationAlpha(bool toInvisible, float gradientTime) override;
    void SetFsmBoolByName(std::string_view name, bool value) override;
    void SetBadCondition(BadConditionType type) override;
    void SetIdleCondition(bool isBegin, std::string_view eventName) override;
    void SetMainTarget(BattleActor* target) override;
    void UpdateMainTarget() override;
    void AddTargetInformation(const TargetInformation& information) override;
    void ClearTargetInformationList() override;
    void SetGuardTarget(BattleActor* target, GuardTargetType type) override;
    void ResetActor() override;
    void MoveInitialPosition(Vector3 difference) override;

protected:
    void Initialize() override;
    void Ready() override;
    void LateUpdate() override;
    void OnDestroy() override;

private:
    bool isClonal() const { return condition.Has(ActorStatusEffect::Type::Clone); }
    bool isChild = false;
    bool isShown = false;  // it waits for its double
};

// Two bodies in one model. In defence the other one leads: its motions and points have a second set.
class BattleActorGemini : public BattleActor {
public:
    std::string GetAnimatorStateName(std::string_view source) const override;
    Vector3 GetHitEffectPosition(int partIndex, const BattleActor* causer) const override {
        return BattleActor::GetHitEffectPosition(OfMode(partIndex), causer);
    }
    Vector3 GetDamageDisplayPosition(int partIndex, const BattleActor* causer) const override {
        return BattleActor::GetDamageDisplayPosition(OfMode(partIndex), causer);
    }
    Vector3 GetTargetCursorDisplayPosition(int partIndex) const override {
        return BattleActor::GetTargetCursorDisplayPosition(OfMode(partIndex));
    }

private:
    static constexpr int AttackIndex = 1;  // of its modes
    static constexpr int PartsOfAttack = 3;  // the points of defence are numbered behind them
    int OfMode(int partIndex) const;
};

// Its wing is a piece of night sky.
class BattleActorStar : public BattleActor {
protected:
    void Show() override;
    void LateUpdate() override;

private:
    Ref<FigureGraphic> wing;  // drawn by itself, and seen as the rest is
};

// Pretends to be dead: for that one motion another model takes its place.
class BattleActorPlumble : public BattleActor {
public:
    void AnimatorCrossFade(bool isOffset, std::string_view stateName, float transitionDuration, int layer, float normalizedTime) override;
    ActorAnimator* GetAnimator(bool isOffset) const override;
    void SetVisible(bool isEnable) override;
    void ChangeSide(bool isRightSide) override;
    void SetControlColor(Color color) override;
    void SetFadeColor(Color color) override;

protected:
    void Initialize() override;
    void Show() override;

private:
    void ChangeState(bool pretends);
    std::shared_ptr<Resource> deadResource;
    Ref<Actor> deadActor;
    bool isPretendingDead = false;
};

}  // namespace Orvane::Battle
