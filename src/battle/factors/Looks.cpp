// Factors that change only what is shown. Some leave a command of their own for it.
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

// Not before the time that it names. With the command of an action it plays together.
Command* AddVisualCommand(Character& agent, ActionTiming earliest, Command* together) {
    Model& model = agent.model;
    Command* command = model.arena.New<Command>(model.stateId());
    command->agent = &agent;
    // The later of the two times wins: the time asked for is a lower bound, and the current timing
    // of the action pushes the command back if it is further on.
    command->timing = std::max(earliest, model.characterController->actionContainer.GetCurrentActionTiming(together));
    // A command goes to one place only. A linked one hangs on the command it plays with and is not
    // queued itself.
    if (together) together->linkedCommandList.push_back(command);
    else model.commandContainer.EnqueueCommand(command);
    // Callers fill in the rest, such as actionId, through this pointer, when the command is
    // already in its list.
    return command;
}

// --- Of an action that was published

class ChangeStaticVisualFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::ActionPublished; }
    // Activate is given neither the action nor its command, so both are kept here for it.
    void OnActionPublishedInternal(Action& action, Character&, Character&, Command* command) override {
        publishedAction = &action;
        commandOnActionPublished = command;
    }
    bool Activate(Character& self, Character&) override {
        // The flag is set on the action itself, so that a failed action too has a command of its
        // own.
        if (publishedAction) publishedAction->createsCommandOnFailure = true;
        // If no command was kept, the new one stands alone in the queue instead of being linked.
        Command* command = AddVisualCommand(self, ActionTiming(data.GetIntParameter(Timing)), commandOnActionPublished);
        command->actionId = data.GetIntParameter(ActionId);
        command->isChangingStaticVisual = true;
        return true;
    }

private:
    Action* publishedAction = nullptr;
    Command* commandOnActionPublished = nullptr;
    enum { Timing, ActionId };
};

// --- The pattern of a direction: the last condition that holds chooses it

class ChangeDirectionPatternFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::BeforeHitOnSkill; }
    // The loop goes on after a match, so a later condition takes over from an earlier one. If
    // those at 0 and 2 hold, the pattern is 3; if none holds, it stays as the effect was created.
    // The factor succeeds either way.
    bool Activate(Character& self, Character& target) override {
        auto* effect = self.model.NewEffect<EffectChangeDirectionPattern>(currentCommand(), &self, &target);
        for (int i = 0; i < 4; ++i)
            if (Condition* condition = ConditionAt(i); condition && condition->IsTargetMatched(&self, &target, currentAction))
                effect->pattern = i + 1;
        effect->isSkillDirection = true;
        effect->isAppliedOnBeforeHit = data.GetBoolParameter(IsBeforeHit);
        effect->isAppliedOnBeforePlay = data.GetBoolParameter(IsBeforePlay);
        return true;
    }

private:
    // Positions 0 to 3 belong to the conditions, so the flags start at 4.
    enum { IsBeforeHit = 4, IsBeforePlay };
};

// Keeps the pattern in step with the bearer's conditions: they are checked when the effect is set
// up and again after actions that affect the bearer, and the pattern goes back to 0 when the
// effect ends.
class ChangeDirectionPatternStatusEffectFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // Gives the factor a new command to write into, which SetupStatusEffect needs to show the
    // first pattern.
    void OnActionPublishedInternal(Action&, Character& self, Character&, Command* command) override {
        SetupContext(nullptr, AddVisualCommand(self, ActionTiming::Ready, command));
    }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    // Without a container there is no command to carry a pattern, so the first check waits for the
    // next action that affects the bearer.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        StatusEffectFactor::SetupStatusEffect(effect, self);
        if (currentEffectContainer) Process(self, currentCommand());
    }
    // Zero means that none of the four conditions holds; otherwise the last one that holds gives
    // its place plus one. With the first and the second true the number is 2. An effect is made
    // only if the number differs from the last one, so a check without change adds nothing to the
    // command.
    void Process(Character& character, Command& command) {
        int32_t next = 0;
        for (int i = 0; i < 4; ++i)
            if (Condition* condition = ConditionAt(i + Conditions); condition && condition->IsCharacterMatched(&character)) next = i + 1;
        if (next != pattern) Set(next, character, command);
    }
    // Does no comparison, so it sends the number even if it is the same. Process compares
    // beforehand; EndInternal does not, and sends 0 whenever it has a container.
    void Set(int32_t next, Character& character, Command& command) {
        pattern = next;
        character.model.NewEffect<EffectChangeDirectionPattern>(command, &character, &character)->pattern = pattern;
    }

private:
    int32_t pattern = 0;  // of whoever was shown last
    enum { Conditions = 2 };
};
struct StatusEffectChangeDirectionPattern : StatusEffect {
    using StatusEffect::StatusEffect;
    // The cast is not checked at run time. It holds as long as this effect is made by that factor
    // alone.
    ChangeDirectionPatternStatusEffectFactor& factor() const {
        return static_cast<ChangeDirectionPatternStatusEffectFactor&>(*sourceFactor);
    }
    void BeginInternal() override {}
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        if (container) factor().Set(0, *character, container->command());
    }
    void OnSelfAffectedByAction(Action& action, ActionEffect& effect) override {
        StatusEffect::OnSelfAffectedByAction(action, effect);
        if (enabled && character->isOnField) factor().Process(*character, action.command());
    }
};
// Defined here because it needs the full type of the effect, whose methods in turn need the full
// type of the factor.
StatusEffect* ChangeDirectionPatternStatusEffectFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectChangeDirectionPattern>(*this, target);
}

// --- Single effects

struct PlayEffectFactor : Factor {
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
};
struct PlayUniqueEffectFactor : PlayEffectFactor {
    using PlayEffectFactor::PlayEffectFactor;
    bool Activate(Character& self, Character& target) override {
        AddCommandEffect<EffectPlayUniqueEffect>(&self, &target)->index = data.GetIntParameter(0);
        return true;
    }
};
struct PlayCommonEffectFactor : PlayEffectFactor {
    using PlayEffectFactor::PlayEffectFactor;
    // The effect is added before the type is checked, so a type out of range still leaves an
    // entry, marked isNoEffect, and the factor reports failure. None and Num are themselves out of
    // range; only values strictly between them are taken over.
    bool Activate(Character& self, Character& target) override {
        enum { Type, IsAtFinalHit };
        auto* effect = AddCommandEffect<EffectPlayCommonEffect>(&self, &target);
        const auto type = CommonEffectType(data.GetIntParameter(Type));
        effect->isNoEffect = type <= CommonEffectType::None || type >= CommonEffectType::Num;
        if (effect->isNoEffect) return false;
        effect->type = type;
        effect->timing = data.GetBoolParameter(IsAtFinalHit) ? CommonEffectTiming::FinalHit : CommonEffectTiming::None;
        return true;
    }
};

// --- Whenever its bearer acts

struct StatusEffectChangeVisual : Lending<IActionPublishable, &StatusEffectContainer::actionPublishers> {
    // The condition is built once, from the category in parameter 1, and asked again at each of
    // the bearer's actions.
    StatusEffectChangeVisual(StatusEffectFactor& factor, Character& target)
        : Lending(factor, target), bears(BATTLECONDITIONCATEGORY::FactorCategory, {factor.data.GetInt64Parameter(BorneCategory)}) {}
    bool isEnabled() const override { return enabled; }
    Individuality individuality() const override { return appliesTo; }
    // Goes on only for the bearer's own action, in the state RunCommand. A bearer that is down is
    // passed over unless its down is a small one. Having no down processor counts as not being
    // down.
    void PublishAction(Character& publisher, Command& command) override {
        const DownProcessor* down = character->downProcessor;
        if (!enabled || &publisher != character || (down && down->isDown && !down->isSmall) || command.stateId != StateId::RunCommand)
            return;
        // The command is led by the elected character, who may be someone other than the bearer.
        // It is queued on its own, because no command is passed for it to play with.
        if (bears.IsCharacterMatched(character))
            AddVisualCommand(ElectCharacter(), ActionTiming::Ready, nullptr)->actionId = row().GetIntParameter(ActionId);
    }

private:
    // The first survivor in the team's order who meets the condition is chosen. With no condition,
    // or with nobody who meets it, the choice falls on the bearer.
    Character& ElectCharacter() const {
        if (Condition* condition = sourceFactor->condition)
            for (Character* survivor : character->team.survivorsOnField)
                if (condition->IsCharacterMatched(survivor)) return *survivor;
        return *character;
    }
    Condition bears;
    enum { ActionId, BorneCategory };
};

// --- A pose, until a heal or its end

class StatusEffectChangeIdleCondition : public StatusEffect {
public:
    // The callback holds this, so the effect has to live as long as the target may call it. Only a
    // death that comes with a command ends the pose here; a resurrection changes nothing.
    StatusEffectChangeIdleCondition(StatusEffectFactor& factor, Character& target) : StatusEffect(factor, target) {
        target.onDiedOrResurrectedEvent.push_back([this](Character&, bool isDead, Command* command) {
            if (isDead && command) Change(*command, false, false, 0);
        });
    }
    void BeginInternal() override {}
    void ProcessOnBeginInternal(Action*, Command& command) override {
        Change(command, true, true, sourceFactor->data.GetIntParameter(BeginAction));
    }
    // With an action the change is a side effect of its command; without one it is a direct effect
    // of the state's command. A heal does nothing if EndsByHeal is false.
    void OnTakenHealInternal(int32_t, Character*, Action* action) override {
        if (sourceFactor->data.GetBoolParameter(EndsByHeal))
            Change(action ? action->command() : *model().stateCommand(), false, action != nullptr,
                   sourceFactor->data.GetIntParameter(EndAction));
    }

private:
    // Turning the pose on only adds the visual effect. Turning it off also ends the status effect,
    // and does so after the visual one has been added, so the pose comes first in the command. As
    // a side effect the end gets a complex of its own; otherwise it goes straight to the command.
    void Change(Command& command, bool isOn, bool isSideEffect, int32_t actionId) {
        auto* effect = model().arena.New<EffectChangeIdleCondition>();
        effect->Set(character, character);
        effect->isEnabled = isOn;
        effect->actionId = actionId;
        isSideEffect ? command.AddSideEffect(effect) : command.AddEffect(effect);
        if (isOn) return;
        if (!isSideEffect) return End(&command);
        auto* complex = model().arena.New<EffectComplex>(command);
        command.AddSideEffect(complex);
        End(complex);
    }
    // Positions 2 and 3 hold the duration and the unremovability in the table below, hence the
    // jump to 4.
    enum { BeginAction, EndAction, EndsByHeal = 4 };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// ChangeVisual reads parameters 0 and 1 itself, as ActionId and BorneCategory. The condition at 2
// is the one by which ElectCharacter chooses.
const FactorCategories looks{
    {Category::ChangeDirectionPattern, Makes<ChangeDirectionPatternFactor>},
    {Category::ChangeDirectionPatternStatusEffect,
     Makes<ChangeDirectionPatternStatusEffectFactor, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::PlayCommonEffect, Makes<PlayCommonEffectFactor>},
    {Category::PlayUniqueEffect, Makes<PlayUniqueEffectFactor>},
    {Category::ChangeVisual,
     Places<StatusEffectChangeVisual, P{.turnDuration = 3, .unremovability = 4, .individuality = 5, .condition = 2}>},
    {Category::ChangeStaticVisual, Makes<ChangeStaticVisualFactor>},
    {Category::ChangeIdleConditionStatusEffect, Places<StatusEffectChangeIdleCondition, P{.turnDuration = 2, .unremovability = 3}>},
};

}  // namespace
}  // namespace Orvane::Battle
