/*
 * Takes a skill through a battle, from its rows to its cooldown. Initialize picks the row for the
 * owner's level, builds the chain of stages from it and lets UpdateStatus store what the owner's
 * modifiers change. The checks for selection read those stored values along with the element
 * amount, locks and cooldown. The number of open stages decides the current row, factors and
 * action id, so it has to be up to date before an action is published. PublishAction registers the
 * action and tells the factors; OnUsed sets the cooldown, and OnTurnEnd counts it down. Reactions
 * share this path with their own rules for cost, level and conversion to another model.
 */
#include "battle/skills/Skill.h"

#include "battle/Controller.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actions/CommanderAction.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/factors/Factor.h"
#include "core/Format.h"
#include "core/ListUtility.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

// --- Stages

ContinuousSkill::ContinuousSkill(Skill& parent, uint32_t id, int32_t continuousCount, int32_t actionId)
    : parent(parent), data(id), continuousCount(continuousCount), actionId(actionId) {
    CreateFactorList();
}

void ContinuousSkill::CreateFactorList() {
    // All stages and users of a skill share one object for each of its factors; the characters' statistics
    // count for each of them.
    auto& pool = parent.model.characterController->skillFactorInstancePool;
    for (int i = 0; i < data.CountFactor(); ++i) {
        const uint32_t factorId = data->factors[size_t(i)];
        if (factorId == 0) continue;
        // A reference to the place in the pool, so a factor created below is stored for later
        // stages too. The key holds the uid of the row as equipped, not the stage's, so a change
        // of level finds the same factors again.
        Factor*& shared = pool[{parent.initialData.uid, factorId}];
        if (!shared) shared = FactorFactory::CreateById(parent.model.arena, factorId);
        if (!shared) continue;
        // The index is the place in the row, not in the list. Factor ids 7, 0, 9 give the indices
        // 0 and 2, while the list holds two entries.
        shared->SetContinuousSkill(*this, i, false);
        factors.push_back(shared);
    }
}

void ContinuousSkill::AddFactor(Factor* factor) {
    auto known = std::find_if(additionalFactors.begin(), additionalFactors.end(), [&](auto& entry) { return entry.first == factor; });
    // The index is given once and remembered. A factor added to a stage with two factors gets 2;
    // removed and added again, it still gets 2, however long the list is by then.
    if (known == additionalFactors.end()) known = additionalFactors.insert(known, {factor, int32_t(factors.size())});
    factor->SetContinuousSkill(*this, known->second, false);
    factors.push_back(factor);
}

void ContinuousSkill::RemoveFactor(Factor* factor) {
    auto known = std::find_if(additionalFactors.begin(), additionalFactors.end(), [&](auto& entry) { return entry.first == factor; });
    auto place = std::find(factors.begin(), factors.end(), factor);
    // A factor that came only from the row is not in additionalFactors and stays. For one that was
    // lent, the entry is kept after the removal, as AddFactor looks there for its index.
    if (known == additionalFactors.end() || place == factors.end()) return;
    factor->UnsetContinuousSkill(*this, known->second);
    factors.erase(place);
}

// --- Set-up

Skill::Skill(Character& owner, uint32_t id, int32_t equippedIndex, std::shared_ptr<Data::Character> overwriteCharacterData)
    : model(owner.model),
      owner(owner),
      initialData(id),
      equippedIndex(equippedIndex),
      random(model.CreateRandom()),
      overwriteCharacterData(std::move(overwriteCharacterData)) {}

void Skill::Initialize() {
    const int32_t level = owner.data ? owner.data->level : 1;
    if (status.requiredLevels) {
        data = initialData;
        // Each level reached moves one row on. With required levels 10, 20, 30 and an owner at 25,
        // the skill ends two rows after the initial one.
        for (int32_t required : *status.requiredLevels) {
            if (required > level || !data.nextLevelSkill().IsValid()) break;
            data = data.nextLevelSkill();
        }
    } else if (initialData.type() == SkillType::ElementBlast) {
        // A row that asks for no character level goes by the ability level, or 0 when the owner
        // has no data; any other goes by the character's level.
        data = initialData->requiredCharecterLevelToLevelUp < 1
                   ? initialData.LevelUpByAbilityLevel(owner.data ? owner.data->abilityLevel : 0)
                   : initialData.LevelUp(level);
    } else {
        // The two branches above do not call this, so an override that keeps the equipped row has
        // no say in them.
        LevelUp();
    }
    // Needs the row chosen above, since the stages start from data.
    CreateContinuousSkills();
    // This may also fill requiredLevels, which the branch at the top reads at the next Initialize.
    UpdateStatus();
}

void Skill::LevelUp() { data = initialData.LevelUp(owner.data ? owner.data->level : 1); }

void Skill::CreateContinuousSkills() {
    const std::vector<ContinuousSkill*> former = std::exchange(continuousSkills, {});
    Data::Skill initial = initialData;
    std::vector<uint32_t> seen;  // rows may lead back to themselves
    // Two chains are followed in step: the levelled rows give the stages, the equipped rows the
    // ids by which a slot is found. With levelled rows 12, 22 and equipped rows 10, 20, the second
    // stage is 22 and looks up 20. The shorter chain ends the loop.
    for (uint32_t stage = data.uid; stage != 0 && initial.IsValid() && !ListUtility::Contains(seen, stage);
         initial = Data::Skill(initial->next)) {
        seen.push_back(stage);
        // A row without an action of its own takes one from its slot, the index plus one: index 2
        // gives 3.
        int32_t actionId = Data::Skill(stage)->directionActionId;
        if (const auto* unit = overwriteCharacterData ? overwriteCharacterData.get() : owner.data.get();
            actionId == 0 && UsesEquippedSlot() && unit)
            actionId = unit->GetSkillEquippedIndexFromId(initial.uid) + 1;
        continuousSkills.push_back(model.arena.New<ContinuousSkill>(*this, stage, int32_t(seen.size()), actionId));
        stage = Data::Skill(stage)->next;
    }

    // At another level it keeps what it was lent.
    if (former.empty()) return;
    const auto& pool = model.characterController->skillFactorInstancePool;
    // The first former stage is enough, as AddFactor reaches it both here and in ReverseRushSkill.
    // A factor found in the pool under this skill came from its rows, and the new stages have
    // already listed those that their rows name; the rest are added again.
    for (Factor* factor : former.front()->factors)
        if (auto own = pool.find({initialData.uid, factor->data.uid}); own == pool.end() || own->second != factor) AddFactor(factor);
}

const std::vector<Factor*>& Skill::GetFactorList() const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::vector<Factor*> none;
    return continuousSkills.empty() ? none : currentContinuousSkill().factors;
}

bool Skill::isSelected() const { return owner.selectedSkill == this; }

const std::string& Skill::ToString() {
    // Built at the first call and then kept, so a later change of level does not show in it.
    if (description.empty())
        description = Format("Skill#{0} @[{1}][#{2}] '{3}'", {id(), ToIndex(owner.team.id), owner.memberId, data.name()});
    return description;
}

// --- As modified

int32_t Skill::requiredElementAmount() const {
    return FixRequiredElementAmount(status.isReaction ? 0 : currentData()->requiredElementAmount);
}
// The difference applies to each stage alike, and the result stops at zero: 40 with a difference
// of -50 needs 0.
int32_t Skill::FixRequiredElementAmount(int32_t source) const { return std::max(source + status.requiredElementAmountDifference, 0); }
int32_t Skill::elementConsumption() const {
    return std::max((status.isReaction ? 0 : int32_t(currentData()->elementConsumption)) + status.elementConsumptionDifference, 0);
}
float Skill::elementGain() const {
    return std::max((status.isReaction ? 0.0f : currentData()->elementGain) + status.elementGainDifference, 0.0f);
}

ActionTiming Skill::timing() {
    // Worked out again at each call, from the row of the current stage, so a modifier that came or
    // went since the last call is taken into account.
    UpdateActionTiming(ActionTiming(currentData()->timing));
    return status.timing;
}

void Skill::UpdateStatus() {
    const int32_t sourceCooldown = status.isReaction ? 0 : data->cooldownTurn;
    // Stands as the result when the owner has no calculators and the function returns early.
    status.cooldownTurn = sourceCooldown;
    UpdateActionTiming(ActionTiming(data->timing));
    if (!owner.actionParameterCalculators) return;
    const auto& modifiers = owner.actionParameterCalculators->skillDataModifiers;
    // Reductions end at zero: a row with 2 turns and modifiers that sum to -3 gives 0.
    status.cooldownTurn = std::max(
        sourceCooldown + modifiers.Sum([&](ISkillDataModifiable& modifier) { return modifier.GetCooldownTurnDifference(*this); }), 0);
    // The differences of a reaction thus keep the zeros that OverwriteTiming put there, which is
    // why the getters can add them without asking.
    if (status.isReaction) return;
    status.requiredElementAmountDifference =
        modifiers.Sum([&](ISkillDataModifiable& modifier) { return modifier.GetRequiredElementAmountDifference(*this); });
    status.elementConsumptionDifference =
        modifiers.Sum([&](ISkillDataModifiable& modifier) { return modifier.GetElementConsumptionDifference(*this); });
    status.elementGainDifference = modifiers.Sum([&](ISkillDataModifiable& modifier) { return modifier.GetElementGainDifference(*this); });
    // Cleared first, or levels would outlast the modifier that gave them. If several modifiers
    // give levels, the last one asked wins.
    status.requiredLevels.reset();
    modifiers.ForEach([&](ISkillDataModifiable& modifier) {
        if (auto levels = modifier.GetRequiredLevels(*this)) status.requiredLevels = std::move(levels);
    });
}

// An overwritten timing comes first, then a row at either extreme, which is not moved, and last
// the modifier of the owner's effects. A timing outside the free range is ignored, whether
// overwritten or modified.
void Skill::UpdateActionTiming(ActionTiming source) {
    // Nothing moves to the time of rushes, nor out of the turn.
    auto isFree = [](ActionTiming timing) { return timing > ActionTiming::ReverseRush && timing < ActionTiming::Num; };
    if (isTimingAsked) return;  // by a condition of what moves it: that sees the row's
    status.isModifiedTimingByActionTimingModifier = false;
    const bool isOverwritten = isFree(status.overwriteActionTiming);
    // Has to be set before the modifier is asked: if that calls timing() on this skill, the call
    // returns early and reads this value. Without the flag the two would call each other without
    // end.
    status.timing = isOverwritten ? status.overwriteActionTiming : source;
    if (isOverwritten) return;
    // The timing may be asked for before the owner has a status or an effect handler; the row's
    // then stands.
    if (source == ActionTiming::Fastest || source == ActionTiming::Slowest || !owner.status || !owner.status->effectHandler) return;
    IActionTimingModifiable* modifier = owner.status->effects().actionTimingModifier;
    if (!modifier) return;
    isTimingAsked = true;
    const ActionTiming modified = modifier->ModifyActionTiming(*this);
    isTimingAsked = false;
    if (isFree(modified)) status.timing = modified;
    status.isModifiedTimingByActionTimingModifier = status.timing != ActionTiming(data->timing);
}

bool Skill::IsElementConsumptionModified() {
    // Asks the modifiers one by one instead of reading the stored sum: +10 and -10 cancel out
    // there, but the consumption still counts as modified.
    return owner.actionParameterCalculators &&
           owner.actionParameterCalculators->skillDataModifiers.Any([&](ISkillDataModifiable& modifier) {
               return !modifier.isConsumableWithoutConsumptionModification() && modifier.GetElementConsumptionDifference(*this) != 0;
           });
}

// --- Selection

bool Skill::Select() { return owner.SelectSkill(this); }

void Skill::SelectBySkill(const Skill& source) {
    // The source's target belongs to the other model, so its counterpart here is looked up by team
    // and member. It is set before Select, which may need it.
    target = source.target ? model.characterController->GetCharacterById(source.target->team.id, source.target->memberId) : nullptr;
    Select();
}

bool Skill::HasOwnerEnoughElement() const { return owner.GetElementAmount() >= float(requiredElementAmount()); }

bool Skill::IsCompletedCooldown() const {
    // An enabled ignorer lets the skill through but leaves the turns of cooldown as they are.
    return cooldownTurn == 0 ||
           owner.status->effects().skillRecastIgnores.Any([](ISkillRecastIgnorable& ignorer) { return ignorer.isEnabled(); });
}

// Locks may sit on the owner or on the stage itself. The second kind follows the number of open
// stages, so the answer can change with it.
bool Skill::IsLocked() {
    auto locks = [&](const Registry<ISkillLock>& skillLocks) {
        return skillLocks.Any([&](ISkillLock& lock) { return lock.isLockEnabled() && lock.IsSkillLockable(*this); });
    };
    return locks(owner.status->effects().skillLocks) ||
           (!continuousSkills.empty() && locks(currentContinuousSkill().actionParameterCalculators.skillLocks));
}

bool Skill::CanSelectWithoutConsumeElement() { return IsCompletedCooldown() && HasOwnerEnoughElement() && owner.IsActive() && !IsLocked(); }

// Those who share a pool and an element must not spend more together than there is.
bool Skill::CanConsumeElement() {
    // With 100 in the pool, another owner's selected skill taking 60 and this one 50, the need
    // grows to 110 and the answer is no. The amount is compared only after another's share is
    // added; without one this returns true, and HasOwnerEnoughElement checks the amount required.
    int32_t need = elementConsumption();
    const Elements* elements = owner.GetElements();
    if (need == 0 || !elements || elements->owners.size() == 1) return true;
    const int32_t available = Truncate(elements->GetAmountByElement(owner.status->element));
    for (const Character* other : elements->owners) {
        if (!other || other == &owner || !other->selectedSkill || other->status->element != owner.status->element) continue;
        const int32_t taken = other->selectedSkill->elementConsumption();
        if (taken == 0) continue;  // else it would matter who chose first, and a resumed battle might go another way
        need += taken;
        if (available < need) return false;
    }
    return true;
}

bool Skill::CanTarget(const Character* candidate) const { return candidate && candidate->isOnField && candidate->IsTargetable(); }

void Skill::UpdateContinuousCount() {
    continuousUseCount = 0;
    const float amount = owner.GetElementAmount();
    for (const ContinuousSkill* stage : continuousSkills) {
        // The first stage out of reach ends the count, even if a later one would ask for less.
        // With stages at 40, 80 and 120 and an amount of 90, two are open. The rows' amounts are
        // used for reactions too, although their own requirement is zero.
        if (amount < float(FixRequiredElementAmount(stage->data->requiredElementAmount))) break;
        ++continuousUseCount;
    }
}

// --- Running

bool Skill::IsRunnableByOwner() { return owner.IsActive() && !owner.status->effectHandler->IsActionCanceled(); }
bool Skill::IsRunnableBySkill() { return !IsLocked() && IsCompletedCooldown(); }

Action* Skill::PublishActionWithSelection() { return isSelected() ? PublishAction(false, nullptr) : nullptr; }

Action* Skill::PublishActionWithoutSelection(bool createsCommandOnFailure, Command* currentCommand) {
    if (continuousSkills.empty()) return nullptr;  // a row that is not there
    // Counted now, because PublishAction takes the factors, the timing and the row from the
    // current stage.
    UpdateContinuousCount();
    return PublishAction(createsCommandOnFailure, currentCommand);
}

Action* Skill::PublishAction(bool createsCommandOnFailure, Command* currentCommand) {
    Action* action = CreateAction(createsCommandOnFailure);
    // Registered before the factors are told, so they meet an action that the container already
    // has.
    model.characterController->actionContainer.Register(action);
    owner.statistics.OnActionPublished();
    // Goes over a copy, as a factor may add or remove factors in reply. Without a target, the
    // owner is passed as one.
    for (Factor* factor : std::vector(GetFactorList())) factor->OnActionPublished(*action, owner, target ? *target : owner, currentCommand);
    return actionPublished = action;
}

Action* Skill::CreateAction(bool createsCommandOnFailure) {
    // The first factor that returns an action wins, and the rest are not asked. The list itself is
    // walked, not a copy, so a factor must not add or remove factors here.
    for (Factor* factor : GetFactorList())
        if (Action* action = factor->CreateAction(*this, timing(), createsCommandOnFailure)) return action;
    return model.arena.Make<Action>(*this, timing(), createsCommandOnFailure);
}

void Skill::Abort() {
    // OnUsed and OnTurnEnd clear actionPublished, so after either of them there is nothing to
    // abort.
    if (isSelected() && actionPublished) model.characterController->actionContainer.AbortByAction(*actionPublished, nullptr);
}

// --- Cooldown

int32_t Skill::GetMaximumCooldownTurn() const {
    // SetCooldownTurn clamps to this. An ElementBlast with 3 turns cannot be pushed to 5, while
    // class and character skills may go up to the constant. Types not listed stay at zero.
    switch (currentData().type()) {
        case SkillType::NormalAttack:
        case SkillType::ElementBlast:
        case SkillType::ReverseRush: return status.cooldownTurn;
        case SkillType::ClassSkill:
        case SkillType::CharacterSkill: return Constant::Int(BATTLECONSTANT::SkillCooldownMaximumTurn);
        default: return 0;
    }
}

void Skill::OnUsed(int32_t cooldown) {
    HeatupOnSkillUsed(cooldown);
    // A reserved change lasts for one use, so GetModifiedCooldownTurn has to be read before this.
    differenceOfCooldownTurn = 0;
    ++usedCount;
    owner.OnSkillUsed(*this);
    // Cleared last: the owner can still see the action while it is told of the use.
    actionPublished = nullptr;
}

void Skill::HeatupOnSkillUsed(int32_t cooldown) {
    suppressesCooldownOnThisTurnEnd = true;
    // A use never shortens a wait: with 5 turns left, a cooldown of 4 changes nothing.
    if (cooldownTurn < cooldown) SetCooldownTurn(cooldown);
}

void Skill::OnTurnEnd() {
    actionPublished = nullptr;
    // The end of the turn of use does not count. A cooldown of 3 is still 3 after it, then 2 after
    // the next turn.
    if (!std::exchange(suppressesCooldownOnThisTurnEnd, false)) ModifyCooldownTurn(-1);
}

int32_t Skill::ModifyCooldownTurn(int32_t difference) {
    int32_t before = cooldownTurn;
    SetCooldownTurn(cooldownTurn + difference);
    // The clamped change, not the one asked for: -3 with 1 turn left returns -1.
    return cooldownTurn - before;
}

void Skill::AddFactor(Factor* factor) {
    // Each stage gives the factor an index by its own list, so the same factor may have different
    // ones.
    for (ContinuousSkill* stage : continuousSkills) stage->AddFactor(factor);
}

void Skill::RemoveFactor(Factor* factor) {
    // A stage that never got the factor ignores this, so it also serves skills whose AddFactor
    // reaches one stage only.
    for (ContinuousSkill* stage : continuousSkills) stage->RemoveFactor(factor);
}

// --- Reactions

void AbstractReactionSkill::OverwriteTiming(ActionTiming timing) {
    status = {};  // what its owner's effects make of other skills is not for it
    // Must come after the reset and before UpdateStatus, which skips the row's cooldown and the
    // cost modifiers because of it.
    status.isReaction = true;
    status.overwriteActionTiming = timing;
    UpdateStatus();
}

void AbstractReactionSkill::Initialize() {
    Skill::Initialize();
    // Only after the set-up, so the owner receives a skill that has its row and stages.
    owner.AddSubSkill(this);
}

bool AbstractReactionSkill::IsRunnableByOwner() {
    // The two exemptions are separate: isIgnoreActionCanceled lifts only the second test, and an
    // inactive owner can still stop the skill.
    return owner.IsActiveWithIgnoreInactivator(ignoreInactivator) &&
           (isIgnoreActionCanceled || !owner.status->effectHandler->IsActionCanceled());
}

Skill* AbstractReactionSkill::ConvertForAnotherModel(ObjectConverter& converter) {
    Character* toOwner = converter.ConvertCharacter(&owner);
    // An owner without a counterpart means no twin. Of the values that change in a battle, only
    // the number of open stages is carried over here.
    AbstractReactionSkill* twin = toOwner ? ConvertForAnotherModelInternal(converter, *toOwner) : nullptr;
    if (twin) twin->continuousUseCount = continuousUseCount;
    return twin;
}

ReactionSkill::ReactionSkill(Character& owner, uint32_t id, Skill* sourceSkill)
    : AbstractReactionSkill(owner, id), sourceSkill(sourceSkill) {
    // The base constructor has left it at 0, since a reaction is not equipped itself.
    if (sourceSkill) equippedIndex = sourceSkill->equippedIndex;
}

AbstractReactionSkill* ReactionSkill::ConvertForAnotherModelInternal(ObjectConverter& converter, Character& toOwner) {
    Skill* toSource = converter.ConvertSkill(sourceSkill);
    // The source must have a counterpart as well. The virtual call lets each subclass make a twin
    // of its own kind.
    return toSource ? CreateReactionSkill(toOwner, toSource) : nullptr;
}

ReactionSkill* ReactionSkill::CreateReactionSkill(Character& toOwner, Skill* toSourceSkill) {
    return toOwner.model.arena.Make<ReactionSkill>(toOwner, id(), toSourceSkill);
}

ReactionSkill* ReactionSkillOwnerEquipped::CreateReactionSkill(Character& toOwner, Skill* toSourceSkill) {
    // May dereference the source, because ConvertForAnotherModelInternal has ruled out null.
    return toOwner.model.arena.Make<ReactionSkillOwnerEquipped>(toOwner, *toSourceSkill);
}

AbstractReactionSkill* ReactionSkillWithoutSourceSkill::ConvertForAnotherModelInternal(ObjectConverter&, Character& toOwner) {
    return toOwner.model.arena.Make<ReactionSkillWithoutSourceSkill>(toOwner, id());
}

// Neither asks the factors for an action nor passes on the flag, unlike Skill::CreateAction.
Action* CommanderSkill::CreateAction(bool) { return model.arena.Make<CommanderAction>(*this); }

ReactionSkill* CommanderSkill::CreateReactionSkill(Character& toOwner, Skill* toSourceSkill) {
    // Without this override the twin would be a plain ReactionSkill and make ordinary actions.
    return toOwner.model.arena.Make<CommanderSkill>(toOwner, id(), toSourceSkill);
}

}  // namespace Orvane::Battle
