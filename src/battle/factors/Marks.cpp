// Marks, and states in which a character does more, or plays dead.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "data/ElementUtility.h"

namespace Orvane::Battle {
namespace {

// --- Marks, for conditions to find

struct StatusEffectMarked : Lending<IMarkable, &StatusEffectContainer::markers> {
    using Lending::Lending;
    bool isEnabled() const override { return enabled; }
    MarkingType markingType() const override { return MarkingType(row().GetIntParameter(0)); }
    Traits traits() const override { return {.marking = markingType()}; }
};

// The limit counts marks of all kinds. A limit of 1 is none.
class MarkFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // The further factor is built once, from the id in parameter 2. CreateStatusEffect allows for
    // it being null.
    void Setup() override {
        StatusEffectFactor::Setup();
        additional = FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(Additional));
    }
    Factor* GetInnerFactor(int) const override { return additional; }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        // A mark needs the action that places it; without one nothing is made.
        if (!currentAction) return nullptr;
        auto* mark = arena.New<StatusEffectMarked>(*this, target);
        // The further effect is made as a child of the mark, so the mark itself has to exist
        // first.
        if (additional) additional->CreateChildStatusEffect(self, target, *mark);
        return mark;
    }

protected:
    // Counts before anything is created: with a limit of 3, a target with two marks may get a
    // third, and a target with three gets null. A limit of 0 or less skips the count.
    StatusEffect* GetStatusEffectInstance(Character& self, Character& target) override {
        const int32_t limit = data.GetIntParameter(MostMarks);
        if (limit > 0 && StatusUtility::CountStatusEffectByFactor(*this, target) >= limit) return nullptr;
        StatusEffect* mark = StatusEffectFactor::GetStatusEffectInstance(self, target);
        // The base can give null, for instance when CreateStatusEffect had no action, so the limit
        // is written only to a mark that exists.
        if (mark) mark->overlapLimit = limit;
        return mark;
    }

private:
    StatusEffectFactor* additional = nullptr;
    enum { Additional = 2, MostMarks = 5 };
};

struct StatusEffectOverlapMarked : Lending<IOverlapedMarkable, &StatusEffectContainer::overlapedMarkers> {
    using Lending::Lending;
    bool isEnabled() const override { return enabled; }
    OverlapedMarkingType markingType() const override { return OverlapedMarkingType(row().GetIntParameter(0)); }
    Traits traits() const override { return {.overlapedMarking = markingType()}; }
};
struct OverlapedMarkFactor : PlacingFactor<StatusEffectOverlapMarked> {
    using PlacingFactor::PlacingFactor;
    // Reads the same parameter as the effect's own type, so factors can be compared by it without
    // an effect being placed.
    Traits traits() const override { return {.overlapedMarking = OverlapedMarkingType(data.GetIntParameter(0))}; }
    // Beyond the base's test both must carry the same type, and None matches nothing, not even
    // another None: 2 with 2 can match, 2 with 3 cannot.
    bool IsMatchedByFactor(const Factor& factor) const override {
        const OverlapedMarkingType own = traits().overlapedMarking;
        return PlacingFactor::IsMatchedByFactor(factor) && own != OverlapedMarkingType::None && factor.traits().overlapedMarking == own;
    }
};

// --- Playing dead: it survives once in each life, and lies there until it is healed

class StatusEffectPlumble : public StatusEffectGuts {
public:
    StatusEffectPlumble(StatusEffectFactor& factor, Character& target)
        : StatusEffectGuts(factor, target), isPlayable(factor.data.GetBoolParameter(0)) {
        // What follows is for the playable alone: it lets the effect work anew after each
        // resurrection. For others no callback is hooked.
        if (!isPlayable) return;
        // The callback holds this, so the effect has to live as long as the target may call it. A
        // death only takes the pose away and leaves the counts alone.
        target.onDiedOrResurrectedEvent.push_back([this](Character&, bool isDead, Command* command) {
            if (isDead) return ChangeIdleCondition(command, false);
            // OnActivatedGuts took the effect off the immortalities, so a resurrection puts it
            // back, and the counts return to zero to let it save the character once more.
            character->status->effectHandler->AddImmortality(this);
            activationCount = previousActivationCount = 0;
        });
    }
    int32_t priority() const override { return 1; }
    void OnStatusChangedInternal(Action* action) override {
        StatusEffectGuts::OnStatusChangedInternal(action);
        // At 1 HP the character goes on lying; from 2 on it rises. The exchange stands last in the
        // test, so the flag is cleared only when the rest holds. It gives the old value, so later
        // changes of status do not end the pose again.
        if (isPlayable && character->status->hp >= 2 && std::exchange(character->isPretendingDead, false))
            ChangeIdleCondition(CommandOf(action), false);
    }

protected:
    // Once used, the effect leaves the immortalities and joins the cancelers of actions: it no
    // longer guards against death, and it keeps the one lying there from acting.
    void OnActivatedGuts(Action* action) override {
        Command* command = CommandOf(action);
        StatusEffectContainer& effects = character->status->effects();
        effects.immortalities.Remove(this);
        effects.actionCanceler.Add(this);
        ChangeIdleCondition(command, true);
        character->isPretendingDead = true;
        // For the playable it ends here. The loop below walks a copy of the effects, because
        // ending one may change the list itself. Disabled and unremovable effects are passed over.
        if (isPlayable) return;

        // An enemy leaves what it carries, and rises with full strength.
        for (StatusEffect* effect : std::vector(effects.statusEffects))
            if (effect->enabled && effect->isRemovable) effect->End(command);
        // Brings the character's element to ElementAmountMax, whatever amount was left; the
        // character itself is given as both sides of the change.
        ElementProcessor::ModifyElementAmountToTargetValue(*character->GetElements(), character->status->element,
                                                           ElementUtility::ElementAmountMax, character, character, *command, true);
        character->dropItemInventory.NotifyItems(true, *character, *command);
    }

private:
    // Without a command nothing is shown. The named event is set only when a character that is not
    // playable lies down; in other cases the name stays as the effect was created.
    void ChangeIdleCondition(Command* command, bool isOn) {
        if (!command) return;
        auto* effect = model().NewEffect<EffectChangeIdleCondition>(*command, character, character);
        effect->isEnabled = isOn;
        if (isOn && !isPlayable) effect->eventName = "PretendingDead";
    }
    const bool isPlayable;
};
struct PlumbleFactor : PlacingFactor<StatusEffectPlumble> {
    using PlacingFactor::PlacingFactor;
    // No parameter holds the duration or the removability, so both are answered here; the table
    // gives -1 for their positions.
    int32_t GetTurnDuration() const override { return Infinity; }
    bool IsRemovable() const override { return false; }
};

// --- A further skill each turn

class StatusEffectBloom : public StatusEffect, public IActionPublishable {
public:
    StatusEffectBloom(StatusEffectFactor& factor, Character& target, Skill& reactionSkill)
        : StatusEffect(factor, target), reactionSkill(reactionSkill) {}
    Skill& reactionSkill;
    bool isEnabled() const override { return enabled; }
    Individuality individuality() const override { return appliesTo; }
    // The effect has to be among the action publishers, or PublishAction would not be reached when
    // the bearer acts.
    void BeginInternal() override { character->status->effects().actionPublishers.Add(this); }
    // The publisher may be someone other than the bearer, so it is compared first; otherwise the
    // skill would come out on the actions of others too.
    void PublishAction(Character& publisher, Command&) override {
        if (enabled && &publisher == character) reactionSkill.PublishActionWithoutSelection(false, nullptr);
    }
};

class BloomFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    void Setup() override {
        StatusEffectFactor::Setup();
        additional = FactorFactory::CreateStatusEffectFactorById(arena, data.GetUint32Parameter(Additional));
    }
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::TurnBegin; }
    int32_t GetTurnDuration() const override { return Infinity; }
    bool IsRemovable() const override { return false; }
    // Though closed to ordinary removal, the effect is marked as one that death may take away.
    bool IsDeadRemovable() const override { return true; }
    // The id passed in is ignored. The real one is known once CreateStatusEffect has run; before
    // that this gives 0.
    uint32_t GetFollowingSkillId(uint32_t) const override { return skillId; }
    Skill* GetFollowingSkill(Character& owner) const override {
        auto* bloom = static_cast<StatusEffectBloom*>(FindInstance(owner));
        return bloom ? &bloom->reactionSkill : nullptr;
    }
    Factor* GetInnerFactor(int) const override { return additional; }
    StatusEffectLooks GetLooks(StatusEffect&) const override { return {.isOnActor = true, .isPose = true, .beginEvent = "Bloom"}; }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        // The id is built from the base id of the one who places the effect: 12 with skill number
        // 7 gives 12007. It must be set before the next line, which makes the skill from it. The
        // skill itself belongs to the target.
        skillId = data.GetUint32Parameter(SkillNumber) + self.data->baseId() * 1000;
        auto* bloom = arena.New<StatusEffectBloom>(*this, target, *arena.Make<ReactionSkillWithoutSourceSkill>(target, skillId));
        if (additional) additional->CreateChildStatusEffect(self, target, *bloom);
        return bloom;
    }

private:
    uint32_t skillId = 0;
    StatusEffectFactor* additional = nullptr;
    enum { SkillNumber, Additional };
};

// The dancer may act beside it, or not.
class StatusEffectDance : public StatusEffectContinuousPublishAction {
public:
    StatusEffectDance(StatusEffectFactor& factor, Character& target, ReactionSkill& skill)
        : StatusEffectContinuousPublishAction(factor, target, skill, true) {
        // The effect may block its bearer's actions, as isCharacterInactivator tells. The skill is
        // told to overlook this one effect, otherwise the dance would stop itself.
        skill.ignoreInactivator = this;
    }
    bool isCharacterInactivator() const override { return !sourceFactor->data.GetBoolParameter(CanAct); }
    void BeginInternal() override { character->status->effects().actionPublishers.Add(this); }
    // A dancer who is off the field when the turn ends loses the effect, through the command of
    // the current state.
    void OnTurnEnd() override {
        if (enabled && !character->isOnField) End(model().stateCommand());
    }

protected:
    bool isReactable() const override { return true; }

private:
    enum { CanAct = 3 };
};
// The answer is taken from the original when the view is made and kept as a value, so the view
// need not read the factor's parameters.
struct StatusEffectDanceForView : StatusEffectForView {
    explicit StatusEffectDanceForView(const StatusEffect& original)
        : StatusEffectForView(original), isInactivator(original.isCharacterInactivator()) {}
    bool isCharacterInactivator() const override { return isInactivator; }
    const bool isInactivator;
};

class DanceFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // The dance's skill lies at a fixed distance from the one that placed it: 2100 with skill
    // number 5 gives 2105.
    uint32_t GetFollowingSkillId(uint32_t originalSkillId) const override { return originalSkillId + data.GetUint32Parameter(SkillNumber); }
    Skill* GetFollowingSkill(Character& owner) const override {
        auto* dance = static_cast<StatusEffectDance*>(FindInstance(owner));
        return dance ? &dance->reactionSkill : nullptr;
    }
    // The action's skill gives both the id and the source of the new skill, so without an action
    // nothing is made.
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        if (!currentAction) return nullptr;
        Skill* source = currentAction->skill;
        return arena.New<StatusEffectDance>(*this, target, *arena.Make<ReactionSkill>(target, GetFollowingSkillId(source->id()), source));
    }
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override { return arena.New<StatusEffectDanceForView>(effect); }
    // The looks point at the effect's own skill, not at a copy. With HasNoPose set they stay
    // empty, so neither the pose nor the skill is passed on.
    StatusEffectLooks GetLooks(StatusEffect& effect) const override {
        if (data.GetBoolParameter(HasNoPose)) return {};  // it dances as it stands
        return {.isOnActor = true, .isPose = true, .charged = &static_cast<StatusEffectDance&>(effect).reactionSkill};
    }

private:
    // Position 3 is CanAct, which StatusEffectDance reads from the same parameters.
    enum { SkillNumber, HasNoPose = 4 };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// A position of -1 says that no parameter holds the value; Plumble and Bloom answer with their own
// methods instead. Mark lists neither 2 nor 5, because MarkFactor reads those itself as Additional
// and MostMarks, and 0 is its type.
const FactorCategories marks{
    {Category::Mark, Makes<MarkFactor, P{.turnDuration = 1, .unremovability = 4, .successRate = 3}>, "   %"},
    {Category::OverlapedMark,
     Makes<OverlapedMarkFactor,
           P{.turnDuration = 4, .unremovability = 5, .overlapLimit = 2, .additionalFactor = 3, .successRate = 1, .hasDirection = 6}>,
     " %"},
    {Category::Plumble, Makes<PlumbleFactor, P{.turnDuration = -1, .unremovability = -1}>},
    {Category::Bloom, Makes<BloomFactor, P{.turnDuration = -1, .unremovability = -1}>},
    {Category::Dance, Makes<DanceFactor, P{.turnDuration = 1, .unremovability = 2}>},
};

}  // namespace
}  // namespace Orvane::Battle
