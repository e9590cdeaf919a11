// How a command is played: its begin, its blows, and what they do to those whom they meet.
#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/skills/Skill.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/actors/SpecialActors.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/DirectionConverters.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

// --- What others use, too

namespace {

// Carries a command through its blows and tells those who are hit how to react. FsmPreAction
// readies the guards and starts the action, the notifying actions let the hits take effect,
// FsmPostAction ends the action, and FsmNotifyActionFinish frees the actor. Two helpers do the
// shared work: ExecuteFsmSendEventToTarget gives an event to the targets, after
// PlayDirectionOnDeadEvent has shown the sound and effects of a dead event, and ExecuteUINotify
// offers a blow to the rush before the direction. The actions work on the same state, the actor's
// target lists and its fsm, so their order matters.
void PlayDirectionOnDeadEvent(const std::vector<TargetInformation>& targets, BattleActor& actor) {
    if (!BattleDirection::Instance()) return;
    DirectionConverters::PlaySound(actor);
    Actors served;
    for (const TargetInformation& target : targets) {
        // An actor that takes the blow for several targets shows its effect once.
        if (!AddOnce(served, target.actor.Get())) continue;
        DirectionConverters::PlayEffect(target);
        BattleActor* original = target.originalActor.Get();
        // Covered means that the target has a team scapegoat, that another actor stands in the
        // entry for it, and that it does not itself have CoverTeam. Then the target shows the Hit
        // effect and the one in its place the Shield, except during an element blast.
        const bool isCovered = original && original->teamScapegoat && original != target.actor.Get() &&
                               !original->condition.Has(ActorStatusEffect::Type::CoverTeam);
        if (!isCovered || actor.fsm.isPlayingElementBlast()) continue;
        original->effectPlayer->ActivateDirectionEffectWithoutReserved(CommonEffectType::Hit, 0);
        target.actor->effectPlayer->ActivateDirectionEffectWithoutReserved(CommonEffectType::Shield, 0);
    }
}

}  // namespace

// Sends an event to each target once, counted by originalActor. A dead event is converted for each
// target and goes to that original. Other events go unchanged to the actor that stands in the
// entry, so one that stands in for two targets gets them twice.
void FsmActionUtility::ExecuteFsmSendEventToTarget(BattleActor& actor, OrvaneEvent event, bool permitDeadDirection) {
    // This event concerns the actor's guardTarget alone. The target list is not looked at.
    if (event == OrvaneEvent::ReturnFromCoveredPosition) {
        if (actor.guardTarget) actor.guardTarget->SendFsmEventByOrvaneEvent(event);
        return;
    }
    const auto targets = actor.targetInfo.infoList;  // a reaction may change them
    if (OrvaneEventUtility::IsDeadEvent(event)) PlayDirectionOnDeadEvent(targets, actor);
    Actors served;
    for (const TargetInformation& target : targets) {
        BattleActor* original = target.originalActor.Get();
        if (!AddOnce(served, original)) continue;
        if (!OrvaneEventUtility::IsDeadEvent(event)) {
            if (target.actor) target.actor->SendFsmEventByOrvaneEvent(event);
            continue;
        }
        // Converted before OnFinalHit is called, so the choice rests on the state that the target
        // had before its final hit.
        const OrvaneEvent converted = ConvertDamageEvent(event, target, permitDeadDirection);
        if (permitDeadDirection && IsEnabledPermitDeadDirection()) original->OnFinalHit();
        if (converted != OrvaneEvent::None) {
            original->SendFsmEventByOrvaneEvent(converted);
            original->HitFlash();
        } else if (permitDeadDirection) {
            original->SendFsmEventByOrvaneEvent(OrvaneEvent::Dead);
        }
    }
}

// Lets the next hit take effect, unless the actor's fsm skips it or there is no direction. A
// playing rush is asked first, and if its OnBlow returns true the direction is not told, or the
// blow would be handled twice.
void FsmActionUtility::ExecuteUINotify(BattleActor& actor, bool keepsTargetList) {
    BattleDirection* direction = BattleDirection::Instance();
    if (actor.fsm.SkipUINotify() || !direction) return;
    if (Rush* rush = direction->GetPlayingRush(); rush && rush->OnBlow(actor)) return;
    direction->ActivateEffect(keepsTargetList);
}

namespace {

// --- The agent's action

// Lets those who take blows for others get ready.
class FsmPreAction : public OrvaneAction {
public:
    explicit FsmPreAction(const ActionWords&) {}

protected:
    void Enter() override {
        // The guards come first, so that they have their events before the action starts.
        PrepareGuards();
        actor->StartAction();
        Finish();
    }

private:
    // Its timeline, which is about to begin, places them all.
    bool IsBlast() const {
        // The fsm's flag or the type of the command's skill is enough by itself. A command may
        // have no skill, so that is tested before its data is read.
        const Command* command = direction ? direction->GetActiveCommand() : nullptr;
        return actor->fsm.isPlayingElementBlast() || (command && command->skill && command->skill->data.type() == SkillType::ElementBlast);
    }
    // Readies three groups: the one whom the first target guards, the scapegoats of all targets,
    // and the first target if it has the Guard condition. Without targets, or in a blast, it does
    // nothing.
    void PrepareGuards() const {
        const Actors hitTargets = actor->targetInfo.hitTargets;
        BattleActor* first = hitTargets.empty() || IsBlast() ? nullptr : hitTargets.front().Get();
        if (!first) return;
        const std::string guard(OrvaneEventUtility::ToEventName(OrvaneEvent::Guard));
        // The first target stands before another. If it can take the guard event, the guarded one
        // steps back where it is able to and is marked as guarded.
        if (BattleActor* guarded = first->guardTarget.Get(); guarded && first->fsm.IsSendableEvent(guard)) {
            if (guarded->fsm.canMoveBack) guarded->SendFsmEventByOrvaneEvent(OrvaneEvent::MoveBack);
            guarded->fsm.SetGuard(true);
        }
        Actors sentActors;
        for (const auto& target : hitTargets) {
            if (!target) continue;
            // AddOnce is tested last, so an actor is noted just when it qualifies. If three
            // targets share one team scapegoat, it gets a single guard event. The acting actor is
            // left out, even if it covers one of them.
            for (BattleActor* scapegoat : {target->teamScapegoat.Get(), target->singleScapegoatByTarget.Get()})
                if (scapegoat != actor && scapegoat && scapegoat->condition.Has(ActorStatusEffect::Type::CoverTeam) &&
                    AddOnce(sentActors, scapegoat))
                    scapegoat->SendFsmEvent(guard);
        }
        if (first->condition.Has(ActorStatusEffect::Type::Guard)) first->SendFsmEvent(guard);
    }
};

// What follows the blows may show.
class FsmPostAction : public OrvaneActionWithDelay {
public:
    using OrvaneActionWithDelay::OrvaneActionWithDelay;

protected:
    // Comes after the delay of the words, which sets how long the actor's action is kept open
    // after the blows.
    void Act(float) override {
        actor->FinishAction();
        Finish();
    }
};

// The actor is free again.
class FsmNotifyActionFinish : public OrvaneAction {
public:
    explicit FsmNotifyActionFinish(const ActionWords&) {}

protected:
    bool isChangingStaticVisualEnabled() const override { return true; }
    void Enter() override {
        // Finished before the actor is freed, so this action is already over when FinishPlay lets
        // something new begin.
        Finish();
        actor->FinishPlay();
    }
};

// --- Its blows

class UINotify : public OrvaneActionWithDelay {
public:
    explicit UINotify(const ActionWords& words) : OrvaneActionWithDelay(words), keepsTargetList(words.Has("keepsTargetList")) {}

protected:
    void Act(float) override {
        Notify();
        Finish();
    }
    // The step that the kinds of notification below replace. The delay and the finish stay in Act,
    // so an override must not finish by itself.
    virtual void Notify() { FsmActionUtility::ExecuteUINotify(*actor, keepsTargetList); }
    const bool keepsTargetList;
};

// Goes to the executor for the effects that come before the hit. The rush is not asked here,
// unlike in ExecuteUINotify.
class UINotifyBeforeHit : public UINotify {
public:
    using UINotify::UINotify;

protected:
    void Notify() override {
        if (direction && !actor->fsm.SkipUINotify()) direction->GetActiveCommandExecutor().ActivateEffectsBeforeHit();
    }
};

// One certain blow. A unit and its doubles take turns: all their first ones come before the second ones.
class UINotifyForClone : public UINotify {
public:
    explicit UINotifyForClone(const ActionWords& words) : UINotify(words), specifiedNumber(words.Whole("specifiedNumber", 1)) {}

protected:
    void Notify() override {
        const auto* unit = dynamic_cast<const BattleActorClone*>(actor);
        if (!unit) return UINotify::Notify();
        const bool isClonal = actor->condition.Has(ActorStatusEffect::Type::Clone);
        // Numbers count from one, so less means no blow. A double without the Clone condition
        // stays out, while the unit itself then gives a plain notification.
        if (specifiedNumber < 1 || (!isClonal && unit->isCloneChild())) return;
        if (!isClonal) return UINotify::Notify();
        const Command* command = direction ? direction->GetActiveCommand() : nullptr;
        if (!command || actor->fsm.SkipUINotify()) return;
        const int hits = command->numberOfOriginalHitEffect(), turn = unit->isCloneChild() ? 1 : 0;
        // The hits are numbered from zero, the unit's own first and then those of its double. With
        // three blows each, the unit has 0 to 2 and the double 3 to 5.
        const int hit = hits * turn + specifiedNumber - 1;
        // Names the hit that comes after this one. With three blows each and a cloneNum of 1 the
        // order is 0, 3, 1, 4, 2, 5: from the unit's hit it goes on by three, and from the
        // double's it returns to the unit's next, whose index equals specifiedNumber because that
        // counts from one.
        int next = turn == BattleActorClone::cloneNum ? specifiedNumber : hit + hits;
        // For the last hit the rule above would lead back to a hit already made (3 after 5). One
        // past the end is given instead, here 6.
        if (hit == command->numberOfHitEffect() - 1) next = hit + 1;
        direction->GetActiveCommandExecutor().ActivateHit(keepsTargetList, hit, next);
    }

private:
    const int specifiedNumber;
};

// A blow that shows something else in place of what its targets were to show.
class UINotifyOverwritable : public UINotify {
public:
    explicit UINotifyOverwritable(const ActionWords& words)
        : UINotify(words),
          effectType(words.Choice<CommonEffectType>("effectType")),
          isCancelEffect(words.Has("isCancelEffect")),
          isCancelSound(words.Has("isCancelSound")),
          effectName(words.Text("effectName")),
          cueName(words.Text("cueName")),
          offset(words.Vector("offset")),
          rotation(words.Vector("rotation")),
          scale(words.Vector("scale", {1, 1, 1})) {}

protected:
    void Enter() override {
        UINotify::Enter();
        // Without a valid kind, or with no effect to put in place and none to cancel, the action
        // is ended on entering.
        if (!IsValid(effectType) || (!isCancelEffect && effectName.empty())) Finish();
    }
    void Notify() override {
        // The reserved effects must be replaced before the blow below, which is what would show
        // them. The sound also plays if no target had a fitting reservation, but not if an effect
        // failed to play.
        if (!actor->targetInfo.infoList.empty() && PlayEffect() && !isCancelSound) SoundManager::PlaySound(cueName);
        UINotify::Notify();
    }

private:
    bool PlayEffect() const {
        for (const TargetInformation& target : actor->targetInfo.infoList) {
            if (!target.actor) continue;
            EffectPlayer& player = *target.actor->effectPlayer;
            if (!player.reservedEffectInfo || player.reservedEffectInfo->type != effectType) continue;
            // Takes the reservation out of the player, so that the blow does not find it any more.
            // Reservations of other kinds stay where they are.
            EffectPlayer::Reservation reservation = *std::exchange(player.reservedEffectInfo, {});
            // With isCancelEffect the reservation is just thrown away. One without success is
            // dropped too, and nothing is shown in its place.
            if (isCancelEffect || !reservation.isSuccess) continue;
            reservation.info.SetParameter(offset, rotation, scale);
            reservation.info.effectName = FsmActionUtility::Fill(effectName, *actor);
            // The first failure ends the loop: later targets keep their reservations, and Notify
            // leaves out the sound.
            if (!direction || !direction->effect->PlayEffect(reservation.info)) return false;
        }
        return true;
    }

    const CommonEffectType effectType;
    const bool isCancelEffect, isCancelSound;
    const std::string effectName, cueName;
    const Vector3 offset, rotation, scale;
};

// Sends the event once the delay is over. With permitDeadDirection the targets of a dead event may
// also show their death.
class FsmSendEventToTarget : public OrvaneActionWithDelay {
public:
    explicit FsmSendEventToTarget(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          permitDeadDirection(words.Has("permitDeadDirection")),
          orvaneEvent(words.Choice<OrvaneEvent>("orvaneEvent")) {}

protected:
    void Act(float) override {
        FsmActionUtility::ExecuteFsmSendEventToTarget(*actor, orvaneEvent, permitDeadDirection);
        Finish();
    }

private:
    const bool permitDeadDirection;
    const OrvaneEvent orvaneEvent;
};

// The blows in another order: by where their targets stand, or those of doubles between the unit's own.
class EffectSort : public OrvaneAction {
public:
    explicit EffectSort(const ActionWords& words) : isClone(words.Choice("", {"Placement", "Clone"}) == 1) {}

protected:
    void Enter() override {
        Finish();
        // The unit sorts for its doubles as well, because they share the executor of the active
        // command. A double leaves the order alone.
        if (!direction || actor->isCloneChild()) return;
        DirectionCommandExecutor& executor = direction->GetActiveCommandExecutor();
        isClone ? executor.SortHitEffectIndicesIntoOrderOfHitIncludeClone() : executor.SortHitEffectIndicesIntoOrderOfPlacement();
    }

private:
    const bool isClone;
};

// Does its work for the word "TargetList" alone. With another word it waits for its delay and
// finishes.
class ActorUpdate : public OrvaneActionWithDelay {
public:
    explicit ActorUpdate(const ActionWords& words) : OrvaneActionWithDelay(words), isTargetList(words.Text() == "TargetList") {}

protected:
    void Act(float) override {
        if (isTargetList && direction) direction->UpdateTargetList();
        Finish();
    }

private:
    const bool isTargetList;
};

// --- What is set on the way

// On the actor itself, or: its targets may die now.
class FsmSetBoolToTarget : public OrvaneActionWithDelay {
public:
    explicit FsmSetBoolToTarget(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          isTarget(words.Text() == "Target"),
          boolDefinition(isTarget ? "" : words.Text()),
          setBoolValue(words.Has("on")) {}

protected:
    bool isChangingStaticVisualEnabled() const override { return true; }
    void Act(float) override {
        Finish();
        isTarget ? PermitTargetsToDie() : SetOwn();
    }

private:
    void SetOwn() const {
        actor->SetFsmBoolByName(boolDefinition, setBoolValue);
        // Clearing one of these two flags also resets the fsm's state, so the actor does not stay
        // in it. Setting them leaves the state as it is.
        if (!setBoolValue &&
            (boolDefinition == NameOf(BoolDefinition::IsStartDownDirection) || boolDefinition == NameOf(BoolDefinition::IsStartDeadMotion)))
            actor->fsm.currentState = ActorFsm::State::None;
    }
    void PermitTargetsToDie() const {
        // While just the static visual is being changed nobody is sent to die, nor where the
        // permission is switched off as a whole.
        if (isInTheStateOfChangingStaticVisual || !FsmActionUtility::IsEnabledPermitDeadDirection()) return;
        // Goes through a copy, as the events sent here may change the list. Those on the actor's
        // own side, those not active, and those whose final hit is already marked are passed over,
        // so a death is not begun twice.
        for (const auto& target : Actors(actor->targetInfo.directionTargets)) {
            if (!target || target->isRightSide() == actor->isRightSide() || !target->GetSceneObject()->IsActive() || target->isFinalHit)
                continue;
            target->OnFinalHit();
            target->SendFsmEventByOrvaneEvent(OrvaneEvent::Dead);
        }
    }

    // Must stay before boolDefinition, whose first value depends on it: members are set in the
    // order in which they are declared.
    const bool isTarget;
    const std::string boolDefinition;
    const bool setBoolValue;
};

// Branches on a flag of the actor. If there is no event for the outcome, none is sent.
class FsmBoolTest : public OrvaneAction {
public:
    explicit FsmBoolTest(const ActionWords& words)
        : boolVariable(words.Text()), isTrue(words.Text("isTrue")), isFalse(words.Text("isFalse")) {}

protected:
    void Enter() override {
        // Finished before the event is sent, since the event may take the player elsewhere.
        Finish();
        const std::string& event = actor->fsm.GetBool(boolVariable) ? isTrue : isFalse;
        if (!event.empty()) player->SendEvent(event);
    }

private:
    const std::string boolVariable, isTrue, isFalse;
};

// Whether the actor stands in this way while it does nothing, kept as a flag for `FsmBoolTest`. It waits until that is known.
class ConditionCheck : public OrvaneAction {
public:
    explicit ConditionCheck(const ActionWords& words)
        : storeValue(words.Text()), condition(words.Choice<Condition>("condition", Condition::Normal)) {}
    void OnUpdate(float) override { Check(); }

protected:
    void Enter() override { Check(); }

private:
    using Condition = ActorCondition::Condition;
    // None means that the condition is not known yet. Until then the flag is written anew in each
    // update, and the value from the last check remains. Without a name to store under there is
    // nothing to wait for, and it ends at once.
    void Check() {
        const Condition now = actor->condition.currentCondition;
        if (!storeValue.empty()) player->bools[storeValue] = now == condition;
        if (storeValue.empty() || now != Condition::None) Finish();
    }

    const std::string storeValue;
    const Condition condition;
};

// Ties each name to its class. The four kinds of UINotify have names of their own, so the name
// decides how a blow is notified.
const ActorActions actions{
    {"ConditionCheck", MakeStateAction<ConditionCheck>},
    {"FsmPreAction", MakeStateAction<FsmPreAction>},
    {"FsmPostAction", MakeStateAction<FsmPostAction>},
    {"FsmNotifyActionFinish", MakeStateAction<FsmNotifyActionFinish>},
    {"FsmSendEventToTarget", MakeStateAction<FsmSendEventToTarget>},
    {"FsmSetBoolToTarget", MakeStateAction<FsmSetBoolToTarget>},
    {"FsmBoolTest", MakeStateAction<FsmBoolTest>},
    {"UINotify", MakeStateAction<UINotify>},
    {"UINotifyBeforeHit", MakeStateAction<UINotifyBeforeHit>},
    {"UINotifyForClone", MakeStateAction<UINotifyForClone>},
    {"UINotifyOverwritable", MakeStateAction<UINotifyOverwritable>},
    {"EffectSort", MakeStateAction<EffectSort>},
    {"ActorUpdate", MakeStateAction<ActorUpdate>},
};

}  // namespace
}  // namespace Orvane::Battle
