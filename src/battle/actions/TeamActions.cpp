// The actions in which several members strike together.
#include "battle/Model.h"
#include "battle/actions/CommanderAction.h"
#include "battle/actions/ReverseRushAction.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "tables/Skill.h"

namespace Orvane::Battle {
namespace {

// Nobody can draw such an action on themselves by a taunt, and clones add nothing to it.
class TeamActionTarget : public ActionTarget {
public:
    using ActionTarget::ActionTarget;

protected:
    // With this empty, the base's choice of a taunter never runs for team actions, so nothing here
    // sets taunter.
    void SelectTaunter() override {}
    Character* GetTeamTarget() override { return opposingTeam().GetTopTargetableMember(); }
    // One hit for each member standing on the field at the moment of the call: three survivors
    // give 3. The count below returns the same number and ignores its target.
    int32_t EstimateNumberOfHits() override { return int32_t(action.publisher.team.survivorsOnField.size()); }
    int32_t CalculateNumberOfHits(Character*) override { return EstimateNumberOfHits(); }
    void CloneTargetListByHit() override {}
};

// The hit index is used directly as a position in survivorsOnField, so hit 0 belongs to the first
// survivor. The list must still be longer than the index when the hit is made, since at() throws
// beyond the end.
class ReverseRushAttacker : public ActionAttacker {
public:
    using ActionAttacker::ActionAttacker;
    Character& GetAttacker(int hitIndex) override { return *currentAction.publisher.team.survivorsOnField.at(size_t(hitIndex)); }
};

// The whole team gains, by the rush and by its kills.
class ReverseRushElement : public ActionElement {
public:
    using ActionElement::ActionElement;

protected:
    // A shared pool is filled once, element by element. Otherwise every survivor's own elements
    // get the gain. Going through the survivors of a shared pool would add the gain once per
    // member, three times over for three of them. A publisher without elements also takes the
    // second way.
    bool RunElementModificationInternal() override {
        const float gain = RowOrEmpty(Accessor::ReverseRush, static_cast<ReverseRushAction&>(action).reverseRush.data).elementGain;
        const Elements* elements = action.publisher.GetElements();
        if (elements && elements->isElementShered())
            for (int i = 0; i < ElementNum; ++i) ModifyElementAmount(GetElementFromIndex(i), gain);
        else ModifyElementAmountByAttacker(Element::All, gain);
        return true;
    }
    // Who was killed does not matter here. The difference is passed on whole to each survivor with
    // elements, not split among them.
    void GainElementByKillEnemyInternal(Character&, Element targetElement, float difference) override {
        ModifyElementAmountByAttacker(targetElement, difference);
    }

private:
    // The changes are gathered in one EffectComplex, added to the container before it is filled.
    // The loop runs over a copy of the list, so it holds even if the survivors change meanwhile.
    // Members without elements are skipped.
    void ModifyElementAmountByAttacker(Element element, float difference) {
        auto* complex = model.arena.New<EffectComplex>(*command);
        effectContainer->AddEffect(complex);
        for (Character* survivor : std::vector(action.publisher.team.survivorsOnField))
            if (Elements* elements = survivor->GetElements())
                ElementProcessor::ModifyElementAmount(*elements, element, difference, survivor, survivor, *complex);
    }
};

// Aims at all enemies whatever the skill or its modifiers say. Only the final count looks at who
// can take part: with four survivors including the publisher, one of them held by a bad effect,
// the estimate is 4 but the count is 3.
class CommanderTarget : public TeamActionTarget {
public:
    using TeamActionTarget::TeamActionTarget;

protected:
    TargetType ModifyTargetType(ActionParameterCalculatorContainer&, TargetType) override { return TargetType::EnemyAll; }
    int32_t CalculateNumberOfHits(Character*) override { return int32_t(static_cast<CommanderAction&>(action).Participants().size()); }
};

// Hit 0 is the publisher's. The participants are listed anew on every call, so when one drops out
// between hits the list shrinks, and an index past its end falls back to the publisher instead of
// reading out of range.
class CommanderAttacker : public ActionAttacker {
public:
    using ActionAttacker::ActionAttacker;
    Character& GetAttacker(int hitIndex) override {
        const auto participants = static_cast<CommanderAction&>(currentAction).Participants();
        return hitIndex > 0 && size_t(hitIndex) < participants.size() ? *participants[size_t(hitIndex)] : currentAction.publisher;
    }
};

// Only inactivators that are bad effects keep a member out; one that is not a bad effect does not.
bool CanParticipate(const Character& character) {
    return !character.status->effects().inactivators.Any([](IInactivator& inactivator) { return inactivator.isBadEffect(); });
}

}  // namespace

// reverseRush.skill is dereferenced for the base class, so it must be set before the action is
// made.
ReverseRushAction::ReverseRushAction(ReverseRush& reverseRush)
    : Action(*reverseRush.skill, ActionTiming::ReverseRush, false), reverseRush(reverseRush) {
    isReactable = false;
}
ActionTarget* ReverseRushAction::CreateActionTarget() { return model.arena.New<TeamActionTarget>(*this); }
ActionAttacker* ReverseRushAction::CreateActionAttacker() { return model.arena.New<ReverseRushAttacker>(*this); }
ActionElement* ReverseRushAction::CreateActionElement() { return model.arena.New<ReverseRushElement>(*this); }
int32_t ReverseRushAction::GetPowerOfHit(int) const { return RowOrEmpty(Accessor::ReverseRush, reverseRush.data).power; }

CommanderAction::CommanderAction(Skill& skill) : Action(skill, ActionTiming::Slowest, false) { isReactable = false; }
ActionTarget* CommanderAction::CreateActionTarget() { return model.arena.New<CommanderTarget>(*this); }
ActionAttacker* CommanderAction::CreateActionAttacker() { return model.arena.New<CommanderAttacker>(*this); }

// Survivors A, P, B with P as publisher give P, A, B. The loop skips the publisher so that it is
// not listed twice. The publisher need only pass CanParticipate; its place in survivorsOnField is
// not checked.
std::vector<Character*> CommanderAction::Participants() const {
    std::vector<Character*> participants;
    if (CanParticipate(publisher)) participants.push_back(&publisher);
    for (Character* member : publisher.team.survivorsOnField)
        if (member != &publisher && CanParticipate(*member)) participants.push_back(member);
    return participants;
}

// The base runs first, then the target list is copied and cut down to those still alive.
// NotifyActionDone compares against this copy, so enemies already down before the first hit are
// not credited to anyone. Without a list the others are not told that they acted.
void CommanderAction::PrepareHits() {
    Action::PrepareHits();
    const auto* list = targetInfo->GetTargetList();
    if (!list) return;
    targets = *list;
    std::erase_if(targets, [](const Character* target) { return target->status->hp <= 0; });
    for (Character* participant : Participants())
        if (participant != &publisher) participant->OnActed(*this);
}

// The base resolves the strike first; OnAffected is then called for the member whose hit this was,
// not simply for the publisher.
void CommanderAction::Attack(int hitIndex, int32_t power, Character& target, Character& originalTarget, IEffectContainer& container) {
    Action::Attack(hitIndex, power, target, originalTarget, container);
    OnAffected(attacker->GetAttacker(hitIndex));
}

// Everyone who took part is credited with the kills.
void CommanderAction::NotifyActionDone() {
    // Whoever stood in PrepareHits and has no hit points now fell during the action. If targets
    // had 50 and 80 and only the first reached 0, that one alone stays in the list. Participants
    // are taken afresh, so a member inactivated by a bad effect meanwhile gets no credit.
    Action::NotifyActionDone();
    std::erase_if(targets, [](const Character* target) { return target->status->hp > 0; });
    for (Character* participant : Participants()) {
        if (participant == &publisher) continue;
        participant->OnActionDone(*this);
        for (Character* killed : targets) participant->KilledEnemy(*killed);
    }
}

}  // namespace Orvane::Battle
