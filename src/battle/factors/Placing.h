// Most factors that place an effect differ only in that effect and in where their row holds what. They need no
// class of their own:
//     {FACTORCATEGORY::Invincible, Places<StatusEffectInvincible, {.turnDuration = 0, .unremovability = 1}>}
#pragma once

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {

// The effect is made from the factor and the character that gets it.
template <class Effect>
class PlacingFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    StatusEffect* CreateStatusEffect(Character&, Character& target) override { return arena.New<Effect>(*this, target); }
};

template <class Effect, StatusEffectFactor::Places places>
constexpr FactorMaker Places = Makes<PlacingFactor<Effect>, places>;

// An effect whose twin does the same on the mirror.
template <class Effect>
class Mirrored : public Effect {
public:
    explicit Mirrored(const Effect& original) : Effect(*original.sourceFactor, *original.character) {
        this->InitializeForView(original);
        if constexpr (requires { this->CopyFrom(original); }) this->CopyFrom(original);
    }
    void CreateEndCommandEffect(IEffectContainer&) override {}
};
template <class Effect>
class MirroredPlacingFactor : public PlacingFactor<Effect> {
public:
    using PlacingFactor<Effect>::PlacingFactor;
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override {
        return this->arena.template New<Mirrored<Effect>>(static_cast<Effect&>(effect));
    }
};
template <class Effect, StatusEffectFactor::Places places>
constexpr FactorMaker MirroredPlaces = Makes<MirroredPlacingFactor<Effect>, places>;

// An effect that stands in one of its bearer's lists for as long as it is on, and answers there.
template <class Interface, auto list>
class Lending : public StatusEffect, public Interface {
public:
    using StatusEffect::StatusEffect;
    void BeginInternal() override {
        lentTo = &ListOf(list);
        lentTo->Add(this);
    }
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        lentTo->Remove(this);
    }

protected:
    const Data::Factor& row() const { return sourceFactor->data; }
    // Whether its factor's condition lets it answer.
    bool IsConditionMatched(Character* owner, Character* target, Action* action) const {
        return !sourceFactor->condition || sourceFactor->condition->IsTargetMatched(owner, target, action);
    }

private:
    Registry<Interface>& ListOf(Registry<Interface> StatusEffectContainer::* which) const { return character->status->effects().*which; }
    Registry<Interface>& ListOf(Registry<Interface> ActionParameterCalculatorContainer::* which) const {
        return character->actionParameterCalculators->*which;
    }
    Registry<Interface>* lentTo = nullptr;
};

// A factor that answers for the actions of the skill that holds it, and never acts itself.
template <class Interface, auto list>
class SkillLending : public Factor, public Interface {
public:
    using Factor::Factor;
    bool Activate(Character&, Character&) override { return false; }
    void OnSetContinuousSkill(ContinuousSkill& skill, int32_t) override { (skill.actionParameterCalculators.*list).Add(this); }

protected:
    bool IsTargetMatched(Character* owner, Character* target, Action* action) const {
        return !targetCondition || targetCondition->IsTargetMatched(owner, target, action);
    }
};

}  // namespace Orvane::Battle
