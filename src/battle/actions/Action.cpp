/*
 * Carries one use of a skill from the choice of targets to the command that records it. Run lets
 * the skill's factors act before and after the strikes and then settles cost and gain; Done tells
 * the field what happened, runs the reactions and hands the command over. What happened to each
 * character gathers in effectByCharacterList, whose first list belongs to the run and whose later
 * ones hold what the answers to it caused. Initialize has to come before Run, which uses
 * targetInfo and element unchecked.
 */
#include "battle/actions/Action.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/conditions/Condition.h"
#include "battle/factors/Factor.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"
#include "data/ElementUtility.h"

namespace Orvane::Battle {

// --- Its helpers

Character& ActionAttacker::GetAttacker(int) { return currentAction.publisher; }
bool ActionAttacker::DetermineCritical(Character& agent, Character& target) {
    return isCurrentHitCritical = AttackProcessor::DetermineCritical(currentAction, agent, target);
}
EffectAttack* ActionAttacker::CreateCommandEffect(Command&) { return currentAction.model.arena.New<EffectAttack>(); }
bool ActionAttacker::CalculateHit(Character& target) { return currentAction.CalculateHit(target); }
void ActionAttacker::OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) {
    currentAction.OnAttacked(attacked, damageAmount, isHit);
}

ActionElement::ActionElement(Action& action) : ElementModifier(action.model), action(action) {}
void ActionElement::CalculateElementConsumption() { elementConsumption = float(action.skill->elementConsumption()); }

// Each character counts once, however often they were struck, since a list holds one effect for
// each. Only the sign of the sum matters: two Weak and one Resist give 1, so the whole action
// counts as Weak; one of each gives 0, which is Normal.
void ActionElement::CalculateElementGainBonus(const std::vector<ActionEffect*>& effects) {
    int score = 0;
    for (const ActionEffect* struck : effects) {
        if (!struck->isAttacked || !struck->isHit || !action.publisher.IsEnemy(struck->affected)) continue;
        AttackEffectivity effectivity = action.publisher.GetAttackEffectivityAgainst(*struck->affected, &action);
        score += (effectivity == AttackEffectivity::Weak) - (effectivity == AttackEffectivity::Resist);
    }
    elementGainBonus = ElementUtility::GetElementGainBonusRateByAttackEffectivity(score == 0  ? AttackEffectivity::Normal
                                                                                  : score > 0 ? AttackEffectivity::Weak
                                                                                              : AttackEffectivity::Resist);
}

bool ActionElement::RunElementModificationInternal() {
    Character& publisher = action.publisher;
    Skill& skill = *action.skill;
    const Element element = publisher.status->element;
    if (int32_t consumption = skill.currentData()->elementConsumption; consumption >= 1)
        publisher.actionParameterCalculators->CalculateElementConsumption(float(consumption), skill, false);
    ModifyElementAmount(element, -elementConsumption);
    // A skill without a gain of its own gets no bonus either, and a negative bonus can bring the
    // gain down to 0 but not turn it into a second cost.
    if (!publisher.status->effects().isSkillElementGainBlocked && skill.elementGain() > 0)
        ModifyElementAmountWithElementGain(element, std::max(skill.elementGain() + elementGainBonus, 0.0f));
    return true;
}

// Rates are added up first, then multiplied, then the flat values come on top. With a difference
// of 20, rates of 1.0 and 0.5 and values of 5 in all, the gain is 1.5 * 20 + 5 = 35.
void ActionElement::ModifyElementAmountWithElementGain(Element element, float difference) {
    Character& publisher = action.publisher;
    const auto& boosts = publisher.actionParameterCalculators->elementGainBoostCalculators;
    const StatusValueContainer& values = publisher.status->values;
    const float rateBoost = boosts.Sum([&](IElementGainBoostable& one) { return one.CalculateElementGainRateBoost(&action, &publisher); });
    const float valueBoost =
        boosts.Sum([&](IElementGainBoostable& one) { return one.CalculateElementGainValueBoost(&action, &publisher); });
    const float rate = std::max(rateBoost + values.GetRate(StatusType::ElementGainRate), 0.0f);
    const float gain = std::max(rate * difference + (valueBoost + values.GetRate(StatusType::ElementGainValue)), 0.0f);
    Element destination = ElementProcessor::ConvertElement(element, gain, publisher, &action);
    if (destination != Element::All) return ModifyElementAmount(destination, gain);
    for (int i = 0; i < ElementNum; ++i) ModifyElementAmount(GetElementFromIndex(i), gain);
}

void ActionElement::ModifyElementAmount(Element element, float difference) {
    Elements* elements = action.publisher.GetElements();
    if (!elements || !IsValid(element)) return;
    float applied = elements->ModifyAmount(element, difference);
    // Made with the first change that reaches a pool; later ones go into the same effect. A cost
    // of 30 and a gain of 10 in one element, both applied in full, are recorded as -20.
    if (!effect) effect = model.NewEffect<EffectModifyElementAmounts>(*effectContainer, &action.publisher, &action.publisher);
    effect->differences[size_t(ToIndex(element))] += applied;
}

void ActionElement::GainElementByKillEnemyInternal(Character&, Element targetElement, float difference) {
    ModifyElementAmount(targetElement, difference);
}

// --- Set-up

Action::Action(Skill& skill, ActionTiming timing, bool createsCommandOnFailure)
    : model(skill.model),
      skill(&skill),
      publisher(skill.owner),
      timing(BattleActionTimingUtility::AdjustTimingBySkill(skill, timing)),
      createsCommandOnFailure(createsCommandOnFailure) {}

// Not done in the constructor, because the Create methods are virtual and a derived class's
// versions can't be reached from there.
void Action::Initialize() {
    targetInfo = CreateActionTarget();
    attacker = CreateActionAttacker();
    element = CreateActionElement();
}

// The first factor that offers a target object decides, so the order of the factors matters.
ActionTarget* Action::CreateActionTarget() {
    for (Factor* factor : skill->GetFactorList())
        if (ActionTarget* target = factor->CreateActionTarget(*this)) return target;
    return model.arena.New<ActionTarget>(*this);
}
ActionAttacker* Action::CreateActionAttacker() { return model.arena.New<ActionAttacker>(*this); }
ActionElement* Action::CreateActionElement() { return model.arena.New<ActionElement>(*this); }

// Only the target object is made anew, since the new skill's factors may supply their own; a
// selection made before is lost with the old one. The attacker and element objects reach the skill
// through the action. Publisher and timing stay as they were.
void Action::ChangeSkill(Skill& newSkill) {
    skill = &newSkill;
    targetInfo = CreateActionTarget();
}

MtRandom& Action::random() { return skill->random; }

// Asking is enough to make one, and Done goes by whether it exists. Use hasCommand to look without
// making it.
Command& Action::command() {
    if (!theCommand) theCommand = model.arena.New<Command>(model.stateId());
    return *theCommand;
}

void Action::InitializeCommand() {
    command().agent = &publisher;
    command().SetSkill(skill);
    command().timing = timing;
    command().actionId = skill->GetCurrentActionId();
}

// --- Its run

void Action::Run() {
    if (isDone) return;
    // Remembered and put back at the end, because reactions run inside Done and set themselves as
    // the acting action meanwhile.
    Action* const outer = std::exchange(model.actingAction, this);
    const bool isRun = skill->IsRunnable(*this) && targetInfo->SelectTarget();
    if (isRun) {
        PrepareHits();
        InitializeCommand();
        command().target = targetInfo->mainTarget;
        command().teamScapegoat = targetInfo->teamScapegoat;
        if (!targetInfo->singleScapegoatByTarget.empty()) command().singleScapegoatByTarget = targetInfo->singleScapegoatByTarget;
        command().targetType = targetInfo->type;
        CalculateHitToTargets();
        element->CalculateElementConsumption();
        element->isConvertable = true;

        const std::vector<Factor*> factors = skill->GetFactorList();  // those of now: what changes meanwhile acts from the next time on
        for (Factor* factor : factors) {
            factor->BeforeHitOnSkill(*this);
            command().FixCurrentEffect();
        }
        CloseActionEffectListenerList();
        RunNormalAttack();
        // Needed a second time for RandomEnemy1EachHit, whose list only comes into being with the
        // hits. Targets rolled earlier keep their result.
        CalculateHitToTargets();
        for (Factor* factor : factors) {
            factor->AfterHitOnSkill(*this);
            command().FixCurrentEffect();
        }
        // Walks a copy, since a factor may add to this list while it is being told. Those added
        // are not shown to the factors here, but NotifyActionEffect reaches them later.
        for (ActionEffect* effect : std::vector(effectByCharacterList[0]))
            for (Factor* factor : factors) {
                factor->OnCharacterAffectedByAction(*this, publisher, *effect);
                command().FixCurrentEffect();
            }
        command().FixSkillEffect();

        element->CalculateElementGainBonus(effectByCharacterList[0]);
        element->RunElementModification(publisher, command(), command());
        element->isConvertable = false;
    }
    Done(isRun);
    model.actingAction = outer;
}

// Ends an action that has not run: the publisher is told, but there is no cooldown, no reaction
// and no telling of effects, all of which belong to Done. A later Run returns at once.
void Action::Abort(ActionTiming atTiming, Command* parent) {
    if (isDone) return;
    timing = atTiming;
    isDone = isAborted = true;
    NotifyActionDone();
    CreateCommandOnFailure(parent);
}

void Action::Done(bool isCompleted) {
    isAborted = !isCompleted;
    isDone = true;
    NotifyActionDone();
    // When this makes a command, it also lets go of it, so the block below is skipped and the
    // failed skill gets no cooldown and no reactions.
    if (!isCompleted) CreateCommandOnFailure(nullptr);
    if (theCommand) {
        NotifyModifyElementAmount();
        NotifyActionEffect();
        command().ProcessOnDamaged();
        for (Team* team : model.teams()) team->FinalizeEvent(this);
        for (Team* team : model.teams()) {
            team->teamCharacter->statistics.OnActionDone();
            for (Character* member : team->members) member->statistics.OnActionDone();
        }
        const int32_t cooldown = skill->GetModifiedCooldownTurn();
        skill->OnUsed(cooldown);
        command().skillCooldownTurn = cooldown;
        command().FixCurrentEffect();
        // Opened before the reactions, since each that runs closes and opens the same characters'
        // lists itself.
        OpenActionEffectListenerList();
        // Comes before RegisterCommand, so the reactions' commands are linked by the time this one
        // is queued.
        RunReactions();
        RegisterCommand();
        model.root.log->OnSkillUse(command(), false);
    }
    OpenActionEffectListenerList();
}

void Action::CreateCommandOnFailure(Command* parent) {
    if (!createsCommandOnFailure) return;
    InitializeCommand();
    command().isChangingStaticVisual = true;
    if (parent) parent->linkedCommandList.push_back(theCommand);
    else RegisterCommand();
    theCommand = nullptr;
}

void Action::PrepareHits() {
    for (Character* character : model.characterController->characters) character->status->PreserveHPBeforeHitOnSkill();
    for (Team* team : model.teams())
        for (Elements* pool : team->elementsList) pool->PreserveElementAmountBeforeHitOnSkill();
    publisher.OnActed(*this);
}

void Action::NotifyActionDone() {
    if (!isAborted) {
        element->isConvertable = true;
        for (Factor* factor : std::vector(skill->GetFactorList())) factor->OnActionCompleted(*this, publisher);
        element->isConvertable = false;
    }
    publisher.OnActionDone(*this);
}

void Action::RegisterCommand() { model.commandContainer.EnqueueCommand(theCommand); }

// Null until the hits are laid out, which differs from an empty list, where they were laid out but
// found nobody.
const std::vector<Character*>* Action::GetHitTargets() const { return targetInfo->hitTargets ? &*targetInfo->hitTargets : nullptr; }

void Action::OnSingleTarget() {
    if (targetInfo->mainTarget) targetInfo->mainTarget->OnSingleTargeted(*this);
}

// --- Hits

bool Action::IsFixedHit(Character& target) {
    if (publisher.actionParameterCalculators->attackFixers.Any([&](IAttackFixable& one) { return one.DetermineFixAttack(this, &target); }))
        return true;
    const SkillType type = skill->currentData().type();
    return target.IsFriend(&publisher) || type == SkillType::ElementBlast || type == SkillType::ReverseRush;
}

// Rolls at most once for each target: the first result is stored and given back for later strikes.
// Whether the hit is fixed is asked anew each time, so one that becomes fixed later overrides a
// stored miss. A hit rate of 1.2 against an avoidance of 0.3 rolls at 0.9.
bool Action::CalculateHit(Character& target) {
    if (IsFixedHit(target)) return true;
    for (auto& [rolled, isHit] : targetInfo->isHitByTarget)
        if (rolled == &target) return isHit;
    const float rate = publisher.status->values.GetRate(StatusType::Hit) - AttackProcessor::CalculateAvoidance(this, target);
    const bool isHit = random().RandBoolWithRate(rate);
    targetInfo->isHitByTarget.push_back({&target, isHit});
    return isHit;
}

void Action::CalculateHitToTargets() {
    const auto* list = targetInfo->FindTargetList(targetInfo->type);
    if (targetInfo->type == TargetType::None || !list) return;
    const std::vector<Character*> targets = *list;
    // Stops at the first target that is hit; the others are rolled when next asked about, which
    // sets the order of the random draws. An empty list counts as a miss.
    if (std::none_of(targets.begin(), targets.end(), [&](Character* target) { return CalculateHit(*target); })) isMiss = true;
}

int32_t Action::GetPowerOfHit(int hitIndex) const {
    const auto& powers = skill->currentData()->powerOnHits;
    return size_t(hitIndex) < powers.size() ? powers[size_t(hitIndex)] : 0;  // hits that were added may go beyond the row
}

void Action::Attack(int hitIndex, int32_t power, Character& target, Character& originalTarget, IEffectContainer& container) {
    // Set before the call, because the damage rules ask the attacker for the power, and a critical
    // from the strike before must not carry over.
    attacker->isCurrentHitCritical = false;
    attacker->power = power;
    AttackProcessor::Attack(*attacker, attacker->GetAttacker(hitIndex), target, &originalTarget, container);
}

void Action::RunNormalAttack() {
    targetInfo->CreateTargetListByHit();
    auto& grid = targetInfo->grid;
    if (grid.numberOfHits <= 0) return;
    isCalculatingHit = true;
    command().BeginHitEffect();
    for (int hit = 0; hit < grid.numberOfHits; ++hit) {
        const int count = targetInfo->GetTargetCountByHit(hit);
        // The grid is sized by an estimate, so it may have more rows than are filled; the first
        // empty one ends the strikes.
        if (count < 1) break;
        IEffectContainer* container = theCommand;
        if (count > 1) {
            auto* complex = model.arena.New<EffectComplex>(command());
            complex->agent = &attacker->GetAttacker(hit);
            command().AddEffect(complex);
            container = complex;
        }
        const int32_t power = GetPowerOfHit(hit);
        for (int column = 0; column < grid.targetCount; ++column)
            if (Character* originalTarget = grid.At(hit, column)) {
                // GetTarget is asked at each strike, so a scapegoat named during the hits takes
                // over from then on, while originalTarget still says who was aimed at.
                Attack(hit, power, *targetInfo->GetTarget(originalTarget), *originalTarget, *container);
                command().FixCurrentEffect();
            }
        targetInfo->OnHit(hit);
        command().FixCurrentEffect();
    }
    command().EndHitEffect();
    isCalculatingHit = false;
}

AttackEffectivity Action::GetAttackEffectivity(AttackEffectivity original, const Character& attackingCharacter, const Character& target) {
    if (&attackingCharacter != &publisher && !(isParticipatory() && publisher.IsFriend(&attackingCharacter))) return original;
    auto* agent = const_cast<Character*>(&attackingCharacter);
    auto* victim = const_cast<Character*>(&target);
    AttackEffectivity effectivity = original;
    int32_t priority = INT32_MIN;
    // Modifiers don't build on each other: each gets the original effectivity, and the highest
    // priority wins. Only a lower priority is turned away, so on a tie the later one wins; with
    // priorities 1, 3, 2, 3 it is the last.
    auto ask = [&](const ActionParameterCalculatorContainer* calculators, bool isOnAttack) {
        if (!calculators) return;
        calculators->attackEffectivityModifiers.ForEach([&](IAttackEffectivityModifiable& modifier) {
            if (modifier.IsActivatedOnAttack() != isOnAttack || !modifier.Targets(original, agent, victim) ||
                modifier.priority() < priority)
                return;
            effectivity = modifier.ModifyAttackEffectivity(original, agent, victim);
            priority = modifier.priority();
        });
    };
    // The order settles ties: the attacker's modifiers beat the skill's, and those beat the
    // target's.
    ask(target.actionParameterCalculators, false);
    ask(&skill->currentContinuousSkill().actionParameterCalculators, true);
    ask(attackingCharacter.actionParameterCalculators, true);
    return effectivity;
}

// --- Telling others

void Action::CloseActionEffectListenerList() {
    if (std::exchange(isActionEffectListenerListClosed, true)) return;
    for (Character* character : model.characterController->characters) character->status->CloseActionEffectListenerList();
}

void Action::OpenActionEffectListenerList() {
    if (!std::exchange(isActionEffectListenerListClosed, false)) return;
    for (Character* character : model.characterController->characters) character->status->OpenActionEffectListenerList();
}

// A character already in the current list gets the same effect back, to be added to.
// effectEnumerationCount chooses the list and is at most one past the last, so adding one list is
// enough. The effect lives in the arena, so the reference holds when the lists grow.
ActionEffect& Action::CreateActionEffect(Character& character) {
    if (effectEnumerationCount >= effectByCharacterList.size()) effectByCharacterList.emplace_back();
    auto& effects = effectByCharacterList[effectEnumerationCount];
    for (ActionEffect* effect : effects)
        if (effect->affected == &character) return *effect;
    auto* made = model.arena.New<ActionEffect>();
    made->affected = &character;
    effects.push_back(made);
    return *made;
}

void Action::OnAttackedWithoutReaction(Character& character, int32_t damageAmount, bool isHit) {
    OnAttacked(character, damageAmount, isHit);
    CreateActionEffect(character).isReactable = false;
}

void Action::NotifyActionEffect() {
    constexpr size_t passes = 30;  // factors that answer each other would go on for ever
    // Pass n tells of the effects in list n - 1, and what that causes goes to list n. If telling
    // of A affects B, the size read anew allows one more pass, which tells of B. What the last
    // allowed pass causes is recorded but no longer told.
    for (effectEnumerationCount = 1; effectEnumerationCount <= std::min(effectByCharacterList.size(), passes); ++effectEnumerationCount) {
        // Indexed afresh at each step, because a new list can make the outer vector move its
        // contents.
        for (size_t i = 0; i < effectByCharacterList[effectEnumerationCount - 1].size(); ++i) {
            model.characterController->OnCharacterAffectedByAction(*this, *effectByCharacterList[effectEnumerationCount - 1][i]);
            command().FixCurrentEffect();
        }
        NotifyModifyElementAmount();
    }
    effectEnumerationCount = 0;
}

void Action::NotifyModifyElementAmount() {
    for (Team* team : model.teams())
        for (Elements* pool : team->elementsList) {
            // Cleared as it is read, so that one change is not passed on twice.
            if (!std::exchange(pool->isModified, false)) continue;
            for (Character* owner : pool->owners)
                if (owner->isOnField) CreateActionEffect(*owner);
        }
}

int32_t Action::CalculateTotalDamageOfCharacter(const Character& character) const {
    int32_t total = 0;
    for (const auto& effects : effectByCharacterList)
        for (const ActionEffect* effect : effects)
            if (effect->affected == &character) total = WrappingAdd(total, effect->damage);
    return total;
}

int32_t Action::CalculateTotalDamageOfAction() const {
    int32_t total = 0;
    for (const auto& effects : effectByCharacterList)
        for (const ActionEffect* effect : effects) total = WrappingAdd(total, effect->damage);
    return total;
}

// True for misses as well, since isAttacked is set whether or not the strike hit.
bool Action::IsAttacked() const {
    return std::any_of(effectByCharacterList.begin(), effectByCharacterList.end(), [](auto& effects) {
        return std::any_of(effects.begin(), effects.end(), [](const ActionEffect* effect) { return effect->isAttacked; });
    });
}

// --- Reactions

void Action::RunReactions() {
    InsertionSort(reactionList, [](const Reaction* a, const Reaction* b) { return int(a->order) - int(b->order); });
    // The size is read at each turn, so a reaction added while another runs is still run, last and
    // outside the sort.
    for (size_t i = 0; i < reactionList.size(); ++i) reactionList[i]->Run();
}

// A failed reaction makes no command of its own, hence the false. While isReactable is off,
// AddReaction takes nothing but damage reflections, which limits answers to answers.
Reaction::Reaction(Skill& skill, Action& sourceAction, ReactionOrder order)
    : Action(skill, sourceAction.timing, false), order(order), sourceAction(sourceAction) {
    isReactable = false;
}

// Linked, not queued: the source is registered after its reactions have run, and takes these
// along.
void Reaction::RegisterCommand() { sourceAction.command().linkedCommandList.push_back(&command()); }

void Reaction::AddReaction(Reaction* reaction) {
    if (reaction->order == ReactionOrder::DamageReflection || isReactable) reactionList.push_back(reaction);
}

// Filled anew from the source's struck characters at each call, so a pointer given out earlier
// shows the new contents. Null is passed on when the source has no list yet.
const std::vector<Character*>* Reaction::GetHitTargets() const {
    const auto* struck = sourceAction.GetHitTargets();
    if (!struck) return nullptr;
    hitTargets.clear();
    for (Character* target : *struck)
        if ((!targetCondition || targetCondition->IsTargetMatched(&sourceAction.publisher, target, &sourceAction)) &&
            target->IsTargetable())
            hitTargets.push_back(target);
    return &hitTargets;
}

}  // namespace Orvane::Battle
