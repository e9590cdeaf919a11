// Factors that make a character act again: with the action that holds them, in answer to it, or every turn.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

// --- Once

// A character uses the skill that it got first.
class PublishActionFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::ActionPublished; }
    void OnSetContinuousSkill(ContinuousSkill& skill, int32_t) override {
        Character* owner = &skill.parent.owner;
        // The empty entry goes in before the skill is made. A call for the same owner that comes
        // during the making finds it and returns, and later calls leave the first skill in place.
        if (!reactionSkillByOwner.try_emplace(owner, nullptr).second) return;
        reactionSkillByOwner[owner] = arena.Make<ReactionSkill>(*owner, GetFollowingSkillId(skill.data.uid), &skill.parent);
    }
    bool Activate(Character& self, Character&) override {
        Skill* skill = GetFollowingSkill(self);
        // One that follows itself would go on for ever, also by a copy of this factor that was lent to it.
        auto& following = self.followingSkillIds;
        if (!skill || ListUtility::Contains(following, skill->id()) || (currentAction && currentAction->skill == skill)) return false;
        // The list belongs to the character and holds what is being published right now, the
        // innermost last. Leaving between push and pop would keep the id there and block that
        // skill from then on.
        following.push_back(skill->id());
        const bool isPublished = skill->PublishActionWithoutSelection(true, nullptr);
        following.pop_back();
        return isPublished;
    }
    // The parameter is a distance, not an id: skill 1001 with parameter 1 leads to 1002.
    uint32_t GetFollowingSkillId(uint32_t originalSkillId) const override { return originalSkillId + data.GetUint32Parameter(0); }
    Skill* GetFollowingSkill(Character& owner) const override {
        auto skill = reactionSkillByOwner.find(&owner);
        return skill != reactionSkillByOwner.end() ? skill->second : nullptr;
    }

private:
    std::map<const Character*, ReactionSkill*> reactionSkillByOwner;
};

// One that answers itself, be it by way of others, would go on for ever.
bool IsAnswerOf(const Action& action, const Skill& skill) {
    // Compared by address, so another object made for the same skill id counts as a different
    // skill.
    if (action.skill == &skill) return true;
    const auto* answer = dynamic_cast<const Reaction*>(&action);
    // Climbs from answer to source until an action that is no reaction. If B answers A and C
    // answers B, asking about A's skill from C goes through C and B to A and finds it.
    return answer && IsAnswerOf(answer->sourceAction, skill);
}

// Answers the current action with a skill that is made at a character's first activation and kept
// for later ones.
class PublishReactionFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character&) override {
        // A reference into the map: a missing entry is created as null, and the assignment below
        // fills it in place.
        AbstractReactionSkill*& skill = reactionSkillByOwner[&self];
        if (!skill) {
            // The character's base id makes up the thousands: base 205 and number 3 give skill
            // 205003.
            skill = arena.Make<ReactionSkillWithoutSourceSkill>(self, data.GetUint32Parameter(SkillNumber) + self.data->baseId() * 1000);
            skill->isIgnoreRunnable = data.GetBoolParameter(IgnoresRunnable);
        }
        const bool isForced = data.GetBoolParameter(IsForced);
        // These hold for forced reactions too. Force only overrides an action that is not
        // reactable, so it cannot make a skill answer itself.
        if (!currentAction || IsAnswerOf(*currentAction, *skill) || skill->continuousSkills.empty()) return false;
        if (!isForced && !currentAction->isReactable) return false;
        // The reaction is handed to the current action, not carried out here. The true that
        // follows tells of that, not of what the reaction did.
        auto* reaction = arena.Make<Reaction>(*skill, *currentAction, ReactionOrder::DamageReflection);
        isForced ? currentAction->AddReactionForce(reaction) : currentAction->AddReaction(reaction);
        return true;
    }
    // Null until the first `Activate` for this owner, as nothing is made in advance.
    Skill* GetFollowingSkill(Character& owner) const override {
        auto skill = reactionSkillByOwner.find(&owner);
        return skill != reactionSkillByOwner.end() ? skill->second : nullptr;
    }

private:
    std::map<const Character*, AbstractReactionSkill*> reactionSkillByOwner;
    enum { SkillNumber, IsForced, IgnoresRunnable };
};

// --- Every turn

class ContinuousPublishActionFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // The cast holds because the factors derived from this one make their effects through
    // `CreatePublisher` alone. One that made another kind of effect would break it.
    Skill* GetFollowingSkill(Character& owner) const override {
        auto* effect = static_cast<StatusEffectContinuousPublishAction*>(FindInstance(owner));
        return effect ? &effect->reactionSkill : nullptr;
    }

protected:
    StatusEffect* CreatePublisher(Character& target, ReactionSkill& skill, bool endOnCharacterInactive) {
        return arena.New<StatusEffectContinuousPublishAction>(*this, target, skill, endOnCharacterInactive);
    }
};

// Serves two categories, told apart by `isCommander`: the bearer gets either a commander skill or
// a reaction skill, both made from the skill of the current action.
class ContinuousPublishActionWithSkillIdFactor : public ContinuousPublishActionFactor {
public:
    ContinuousPublishActionWithSkillIdFactor(Arena& arena, Data::Factor data, Places places, bool isCommander)
        : ContinuousPublishActionFactor(arena, data, places), isCommander(isCommander) {}
    uint32_t GetFollowingSkillId(uint32_t originalSkillId) const override { return originalSkillId + data.GetUint32Parameter(SkillNumber); }
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        // The skill's id is counted from that of the current action, so without an action no
        // effect can be made.
        if (!currentAction) return nullptr;
        const uint32_t id = GetFollowingSkillId(currentAction->skill->id());
        // Returns before `IsFirst` is read, so that parameter has no say for a commander.
        if (isCommander) return CreatePublisher(target, *arena.Make<CommanderSkill>(target, id, currentAction->skill), true);
        auto* skill = arena.Make<ReactionSkill>(target, id, currentAction->skill);
        if (data.GetBoolParameter(IsFirst)) skill->priorityBySameTiming = 1;
        return CreatePublisher(target, *skill, true);
    }

private:
    // The numbers between belong to `WithId`: 1 is the duration, 2 the unremovability and 3 the
    // individuality.
    enum { SkillNumber, IsFirst = 4 };
    const bool isCommander;
};

// A skill that the bearer has equipped, at a time of its own and with further factors.
class ContinuousPublishActionEquippedSkillFactor : public ContinuousPublishActionFactor {
public:
    ContinuousPublishActionEquippedSkillFactor(Arena& arena, Data::Factor data, Places places, bool isByIndex)
        : ContinuousPublishActionFactor(arena, data, places), isByIndex(isByIndex) {}
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        Skill* equipped = GetEquippedSkill(target);
        // A skill in the target's list that belongs to someone else is not taken.
        if (!equipped || &equipped->owner != &target) return nullptr;
        auto* skill = arena.Make<ReactionSkillOwnerEquipped>(target, *equipped);
        skill->OverwriteTiming(ActionTiming(data.GetIntParameter(Timing)));
        skill->isIgnoreActionCanceled = data.GetBoolParameter(IgnoresCancel);
        UnderConstruction guard(arena, &Accessor::Factor, data.uid);  // they may lead back here
        // Parameters 7 to 9, so at most three factors. One that cannot be made is skipped and the
        // next still tried.
        for (int i = AddedFactors; i < 10; ++i)
            if (Factor* added = FactorFactory::CreateById(arena, data.GetUint32Parameter(i))) skill->AddFactor(added);
        return CreatePublisher(target, *skill, false);
    }

private:
    Skill* GetEquippedSkill(const Character& target) {
        if (isByIndex) {
            // Counts from 0. A negative number becomes a huge `size_t` and fails the comparison
            // below like any other that is too large.
            const auto index = size_t(data.GetIntParameter(Chosen));
            return index < target.skills.size() ? target.skills[index] : nullptr;
        }
        // The first match in the order of the list wins. Without a condition no skill is chosen,
        // and so no effect is made.
        Condition* chosen = ConditionAt(Chosen);
        for (Skill* skill : target.skills)
            if (chosen && chosen->IsSkillMatched(nullptr, skill)) return skill;
        return nullptr;
    }
    // The gaps are filled by `Equipped`: 2 is the duration, 3 the unremovability, 4 the condition
    // and 6 the individuality.
    enum { Chosen, Timing, IgnoresCancel = 5, AddedFactors = 7 };
    const bool isByIndex;
};

// --- Whenever a factor of the bearer has acted

class FactorActivationFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // Made once in `Setup` and shared by all effects of this factor, which reach it through
    // `source()`.
    Factor* started = nullptr;
    void Setup() override {
        StatusEffectFactor::Setup();
        started = CreateInnerFactor(Started);
    }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    bool IsStartedBy(Factor& activated, Character* self, Character* target) {
        // Drawn before the other checks, so each question uses up a random number even when the
        // answer is no anyway. Putting the checks first would shift all later draws.
        const bool isDrawn = GetRandom(self, target)->RandBoolWithRate(data.GetFloatParameter(SuccessRate));  // each time
        // Leaves out this factor itself, which would otherwise set itself off. Without a condition
        // nothing is ever started.
        return isDrawn && &activated != this && condition && activated.IsMatch(condition);
    }

private:
    enum { Started, SuccessRate = 4 };
};

// Stands in its bearer's list of activators while it is on. It keeps nothing of its own: what to
// start and when is asked of the factor.
struct StatusEffectFactorActivation : Lending<IFactorActivator, &StatusEffectContainer::factorActivators> {
    using Lending::Lending;
    FactorActivationFactor& source() const { return static_cast<FactorActivationFactor&>(*sourceFactor); }
    Factor* factor() const override { return source().started; }
    bool DetermineActivateFactor(Factor& activated, Character* self, Character* target) override {
        return source().IsStartedBy(activated, self, target);
    }
};
StatusEffect* FactorActivationFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectFactorActivation>(*this, target);
}

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
constexpr P WithId{.turnDuration = 1, .unremovability = 2, .individuality = 3, .notifiesActor = true};
// For both ways of choosing the equipped skill. Parameter 0 is left free, as it holds the index or
// the condition by which the skill is found.
constexpr P Equipped{.turnDuration = 2, .unremovability = 3, .individuality = 6, .condition = 4};
const FactorCategories publishers{
    {Category::PublishAction, Makes<PublishActionFactor>},
    {Category::PublishReaction, Makes<PublishReactionFactor>},
    {Category::ContinuousPublishActionWithSkillId, Makes<ContinuousPublishActionWithSkillIdFactor, WithId, false>},
    {Category::Commander, Makes<ContinuousPublishActionWithSkillIdFactor, WithId, true>},
    {Category::ContinuousPublishActionEquippedSkillByIndex, Makes<ContinuousPublishActionEquippedSkillFactor, Equipped, true>},
    {Category::ContinuousPublishActionEquippedSkillByCondition, Makes<ContinuousPublishActionEquippedSkillFactor, Equipped, false>},
    {Category::FactorActivation, Makes<FactorActivationFactor, P{.turnDuration = 2, .unremovability = 3, .condition = 1}>, "    %"},
};

}  // namespace
}  // namespace Orvane::Battle
