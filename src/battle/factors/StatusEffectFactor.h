// Factors that place a status effect on each of their targets. One names the places of its parameters, makes
// its effect and sets what is its own; when an effect lands, lasts, stacks or replaces another is decided here.
#pragma once

#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"

namespace Orvane::Battle {

struct EffectStatusEffectBegin;

// The same effect line of the same skill, or of the same symbol on the same character.
struct StatusEffectUniqueKey {
    uint32_t id = 0;  // 0 equals nothing
    int32_t factorIndex = 0;
    const Character* wearer = nullptr;

    bool Equals(const StatusEffectUniqueKey& other) const;
};

class StatusEffectFactor : public Factor {
public:
    // Where the row holds what every such factor has. -1: it does not have it.
    struct Places {
        int turnDuration;
        int unremovability;
        int individuality = -1;
        int overlapLimit = -1;      // that many may stand at once; a limit of 1 makes it like any other
        int additionalFactor = -1;  // whose effect comes and goes with each of them
        int successRate = -1;       // -1: it always succeeds
        int condition = -1;
        // What the bearer's looks make of it.
        bool notifiesActor = false;
        int hasDirection = -1;  // a flag for both of these looks of one that stacks
    };
    StatusEffectFactor(Arena& arena, Data::Factor data, Places places) : Factor(arena, data), places(places) {}
    void Setup() override {
        Factor::Setup();
        if (places.condition >= 0) condition = ConditionAt(places.condition);
    }

    const Places places;
    StatusEffectUniqueKey uniqueKey;
    Condition* condition = nullptr;  // that its row names for its effect
    uint32_t linkedFactorId = 0;  // its effects live only with those of this factor of the same skill

    uint32_t statusEffectId() const { return data->statusEffect; }
    int32_t GetOverlapLimit() const { return places.overlapLimit < 0 ? 1 : data.GetIntParameter(places.overlapLimit); }
    bool isOverlappable() const { return GetOverlapLimit() > 1; }

    // --- What a kind supplies.
    virtual StatusEffect* CreateStatusEffect(Character& self, Character& target) = 0;  // none: it has no effect here
    virtual void SetupStatusEffect(StatusEffect& effect, Character& self);             // before each begin or refresh
    virtual StatusEffect* CreateStatusEffectForView(StatusEffect& effect);
    virtual StatusEffectLooks GetLooks(StatusEffect& effect) const;
    virtual int32_t GetTurnDuration() const { return data.GetIntParameter(places.turnDuration); }
    virtual bool IsRemovable() const { return !data.GetBoolParameter(places.unremovability); }
    virtual bool IsDeadRemovable() const { return IsRemovable(); }
    virtual bool HasIndividuality() const { return places.individuality >= 0 && data.GetBoolParameter(places.individuality); }
    virtual float CalculateSuccessRate(Character&, Character&) {
        return places.successRate < 0 ? 1.0f : data.GetFloatParameter(places.successRate);
    }
    virtual bool DetermineSuccess(Character& self, Character& target);

    // --- For the parents of its effects, and for mirrors.
    bool DetermineInhibition(Character& self, Character& target);
    StatusEffect* CreateChildStatusEffect(Character& self, Character& target, StatusEffect& parent);
    void SetupChildStatusEffect(Character& self, Character& target);
    StatusEffect* CreateChildStatusEffectForView(Character& self, Character& target);
    StatusEffect* FindInstance(const Character& target) const;  // also one that has ended
    StatusEffect* FindStatusEffectByFactor(const Character& target) const;
    StatusEffect* FindStatusEffectShouldRemove(const Character& target) const;
    StatusEffect* FindStatusEffectRemainedTurnShortest(const Character& target) const;  // of all that are of its kind

    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override {
        return trigger == FactorTriggerType::EnterToBattle || trigger == FactorTriggerType::AfterHitOnSkill;
    }
    bool Activate(Character& self, Character& target) override;
    bool OnInitialized(Character& self) override { return SetUnremovable(self, Factor::OnInitialized(self)); }
    bool OnEnterToBattle(Character& self) override { return SetUnremovable(self, Factor::OnEnterToBattle(self)); }
    void OnSetContinuousSkill(ContinuousSkill& skill, int32_t factorIndex) override;
    void OnSetSymbol(const Data::Symbol& symbol, Character& character, int32_t factorIndex) override;
    void OnActivated(bool isSuccess, Character& self) override;
    void CreateEffectOnActionMissed(Character& self, Character& target) override;
    void CreateEffectOnFailureToActivate(Character& self, Character& target) override;
    std::vector<Character*> AdjustTargetList(std::vector<Character*> list) override;
    bool IsGoingOnProbably(const Character& owner) const override;
    int32_t GetStatusEffectTurnDuration() const override { return GetTurnDuration(); }
    std::optional<std::string> CreateParameterText(int index) const override;
    Factor* GetInnerFactor(int index) const override;
    Condition* GetInnerCondition() const override { return condition; }

protected:
    virtual StatusEffect* GetStatusEffectInstance(Character& self, Character& target);  // none: no more may stand

private:
    void RemoveOverlappedStatusEffect(StatusEffect& effect, Character& target, EffectStatusEffectBegin& record);
    StatusEffect* CreateTwin(StatusEffect& effect, Character& self, Character& target);
    StatusEffectFactor* CreateAdditionalFactor() const;
    EffectStatusEffectBegin* CreateCommandEffect(Character& self, Character& target);
    int32_t CalculateDurationTurnDifference(int32_t initial, StatusEffect& effect, Character& self);
    bool SetUnremovable(Character& self, bool isActivated);
    const Character* ConvertKey(const Character& character) const;

    // Linked factors.
    StatusEffect* GetLinkedStatusEffect(const Character& causer) const;
    void Link(StatusEffect& effect, Character& causer);
    void EndLinked(StatusEffect* effect, Character& causer);

    // One for each target, used again; of those that stack, the latest.
    std::vector<std::pair<const Character*, StatusEffect*>> statusEffectInstanceByCharacter;
    mutable StatusEffectFactor* textFactor = nullptr;
};

// Those that place one on a whole team.
class TeamStatusEffectFactor : public Factor {
public:
    using Factor::Factor;
    virtual TeamStatusEffect* CreateStatusEffect(Team& team) = 0;
};

}  // namespace Orvane::Battle
