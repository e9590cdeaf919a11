// Effects that change a value of their bearer.
#pragma once

#include "battle/actors/Character.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Damage.h"

namespace Orvane::Battle {

// What a buff lays on the values of each character: of a Morva, on every part.
struct BuffAppendants {
    struct Appendant {
        int32_t value = 0;
        float rate = 0;
    };
    StatusType type = StatusType::None;
    bool isGoodEffect = true;
    StatusValueType layer = StatusValueType::None;
    std::vector<std::pair<Character*, Appendant>> byCharacter;

    Appendant Of(const Character& character) const;
    void Set(Character& character, Appendant appendant);
    void Append(Character& character, int32_t value, float rate) const;
    void Apply() const;
    void Revert() const;
    void Convert(ObjectConverter& converter);
    std::string GetParameterString(const Character& character) const;
};

class Buff : public StatusEffect {
public:
    using StatusEffect::StatusEffect;
    BuffAppendants appendants;

    void SetAppendValue(Character& target, int32_t value, float rate);
    void Change(Character& target, BuffAppendants::Appendant appendant);  // also while it is on
    // Of one that is on: its bearer has what was set last.
    void Refresh(const std::function<void()>& change);

    void BeginInternal() override { ApplyBuff(); }
    void EndInternal(IEffectContainer* container) override;
    Traits traits() const override { return {.status = appendants.type}; }

protected:
    virtual void ApplyBuff() { appendants.Apply(); }
    virtual void RevertBuff() { appendants.Revert(); }
    bool isRefreshing = false;
};

// Of the maximum of hit points: they stay in proportion.
class BuffHP : public Buff {
public:
    using Buff::Buff;

protected:
    void ApplyBuff() override;
    void RevertBuff() override;
    virtual void UpdateHp(bool isApplied, Character& target, float rate);
    int32_t hpDifference = 0;  // of the maximum
};

// Here what the maximum gains is healed, and what it loses is damage.
class BuffHPWithDifferentialProcessing : public BuffHP, public IDamager {
public:
    using BuffHP::BuffHP;
    void ProcessOnBeginInternal(Action* action, Command& command) override;

    bool isAccumulable() const override { return false; }
    EffectAttack* CreateCommandEffect(Command& command) override;
    bool CanAttack(Character& target) override { return target.IsAlive(); }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character&) override { return true; }
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character&) override { return damageAmount; }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) override;

protected:
    void UpdateHp(bool isApplied, Character& target, float rate) override;

private:
    Action* currentAction = nullptr;
};

// The twin of a buff lays the same on the mirror.
template <class Kind>
class BuffForView : public Kind {
public:
    explicit BuffForView(const Buff& original) : Kind(original.data.uid, original.character) {
        this->InitializeForView(original);
        this->appendants = original.appendants;
    }
    void ProcessOnBeginInternal(Action*, Command&) override {}
    void CreateEndCommandEffect(IEffectContainer&) override {}
    void Convert(ObjectConverter& converter) override {
        Kind::Convert(converter);
        this->appendants.Convert(converter);
    }
    std::optional<std::string> CreateParameterText(int) const override { return this->appendants.GetParameterString(*this->character); }
};

}  // namespace Orvane::Battle
