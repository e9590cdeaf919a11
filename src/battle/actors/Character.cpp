/*
 * Keeps one fighter's state through a battle: life, skills, elements, drops and snapshots of
 * earlier moments. The constructor sets only its place in the team, so Initialize must run before
 * the methods that use data or status. Damage and healing go on to status and are recorded in
 * statistics, while Die and Resurrect switch isDead and tell the listeners. Skill lists share the
 * same Skill objects, so a factor or cooldown changed through one list shows in the others.
 * FinalizeTurn clears what holds for a single turn.
 */
#include "battle/actors/Character.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/Format.h"
#include "core/ListUtility.h"
#include "data/MessageUtility.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

// --- What it leaves behind

void DropItemInventory::NotifyItems(bool isExtraDrop, Character& character, Command& command) const {
    // Each effect carries only the list's flag and an index, not the item itself. GetDropItem
    // looks it up later, so entries must keep their positions once announced.
    for (size_t i = 0; i < (isExtraDrop ? extraItems : normalItems).size(); ++i) {
        auto* effect = character.model.NewEffect<EffectDropItem>(command, &character, &character);
        effect->isExtraDrop = isExtraDrop;
        effect->indexOfDropList = int32_t(i);
    }
}

// A negative index turns into a huge size_t and fails the same test as one past the end, giving
// null. The pointer leads into the vector and does not outlast a change to it.
const DropItem* DropItemInventory::GetDropItem(bool isExtraDrop, int index) const {
    const auto& items = isExtraDrop ? extraItems : normalItems;
    return size_t(index) < items.size() ? &items[size_t(index)] : nullptr;
}

// The sender's list is emptied before the items are added, so nothing can drop twice, and merging
// an inventory with itself loses nothing. New items go to the end, which keeps existing indices
// valid. Extra items stay with the sender.
void DropItemInventory::MergeDropItem(DropItemInventory& sender) {
    for (const DropItem& item : std::exchange(sender.normalItems, {})) normalItems.push_back(item);
}

// --- Set-up

Character::Character(Team& team, int memberIndex, int memberId)
    : model(team.model), team(team), memberIndex(memberIndex), memberId(memberId) {}

void Character::Initialize(std::shared_ptr<Data::PartyMember> newMember, bool onField) {
    Arena& arena = model.arena;
    ownRandom = model.CreateRandom();
    memberData = std::move(newMember);
    data = memberData->character;
    isOnField = onField;
    // Backups start on the side opposite to the one their team holds on the field.
    sideId = onField ? team.sideIdOnField : ToOppositeSide(team.sideIdOnField);
    status = std::make_unique<Status>(*this, false);
    // A sub part of a Morva has no status effects of its own, but its factors and skills may ask for some
    // before it joins the main part.
    if (!status->effectHandler) status->effectHandler = arena.New<StatusEffectHandler>(*arena.New<StatusEffectContainer>(), *this);
    const Zenbel* zenbel = onField ? team.zenbelOnField : team.zenbelOnBackup;
    actionParameterCalculators = arena.New<ActionParameterCalculatorContainer>();
    status->Initialize(zenbel ? zenbel->data.get() : nullptr);
    // Read after status->Initialize. Whoever enters with no hit points is simply marked dead: Die
    // does not run, so there are no drops and no listeners are called.
    isDead = status->hp < 1;
    InitializeSkills();
    // Must follow InitializeSkills, which resets skillsContainedOptional to the main skills and
    // would throw out the optional ones added here.
    SetOptionalCharacter(memberData->optionalCharacter);
    if (data->morvaPart && data->morvaPart->type != Data::MorvaPartType::None) morvaPart = arena.New<MorvaPart>(*this);
    if (data->IsVorgathSecond()) downProcessor = arena.New<DownProcessor>(*this, nullptr);
    for (const Data::DataItem& item : memberData->dropItems) dropItemInventory.normalItems.push_back({item.itemId, int32_t(item.num)});
    for (const Data::DataItem& item : memberData->extraDropItems) dropItemInventory.extraItems.push_back({item.itemId, int32_t(item.num)});
}

// The second list starts as a copy of the pointers, so both hold the same Skill objects. The
// position in equippedSkills becomes the skill's equipped index.
void Character::InitializeSkills() {
    skills.clear();
    for (size_t i = 0; i < data->equippedSkills.size(); ++i)
        skills.push_back(model.arena.Make<Skill>(*this, data->equippedSkills[i].uid, int32_t(i)));
    skillsContainedOptional = skills;
    FindElementBlast();
}

// Null if there is none, and the last one if there are several. It looks only at the current
// skills, so it must run again whenever that list is replaced.
void Character::FindElementBlast() {
    elementBlast = nullptr;
    for (Skill* skill : skills)
        if (skill->data.type() == SkillType::ElementBlast) elementBlast = skill;
}

// A second call restores the first set. skillsContainedOptional already holds both sets and needs
// no change.
void Character::SwapSkill() {
    skills.swap(optionalSkills);
    FindElementBlast();
}

// Only the first valid unit is taken; later calls do nothing, so its skills are not added twice.
// The skills belong to this character but are made with the unit's data.
void Character::SetOptionalCharacter(const std::shared_ptr<Data::Character>& unit) {
    if (!unit || !unit->isValid() || optionalCharacter) return;
    optionalCharacter = unit;
    for (size_t i = 0; i < unit->equippedSkills.size(); ++i)
        optionalSkills.push_back(model.arena.Make<Skill>(*this, unit->equippedSkills[i].uid, int32_t(i), unit));
    ListExtension::AddRangeSafe(skillsContainedOptional, optionalSkills);
}

std::string Character::name() const {
    if (overwriteName && !overwriteName->empty()) return *overwriteName;
    return data ? data->name() : std::string();
}

std::string Character::anotherName() const {
    // Unlike in name(), an overwritten value that is empty is still returned.
    if (overwriteAnotherName) return *overwriteAnotherName;
    return data ? MessageUtility::GetCharacterAnotherName(data->uid) : std::string();
}

// Built once and kept; OverwriteData clears it because the name and uid in it may change.
const std::string& Character::ToString() {
    if (description.empty())
        description = Format("Char[{0}][{1}#{2}] {3}#{4}",
                             {ToIndex(team.id), memberIndex, memberId, isTeamCharacter() ? "TeamCharacter" : name(), data ? data->uid : 0});
    return description;
}

// --- Skills

bool Character::SelectSkill(Skill* skill) {
    // Choosing the current skill again succeeds without asking CanSelect. This covers null while
    // nothing is selected; null is refused once a skill is.
    if (skill == selectedSkill) return true;
    if (!skill || !skill->CanSelect()) return false;
    selectedSkill = skill;
    return true;
}

bool Character::IsSkillSelectable() const {
    const ISkillModifiable* modifier = status->effects().skillModifiable;
    return !modifier || !modifier->isModifiable();
}

// A skill that joins late catches up on the factors recorded by EquipSkillWithFactor. A null
// condition matches every skill.
void Character::AddSubSkill(Skill* skill) {
    if (ListUtility::Contains(subSkills, skill)) return;
    subSkills.push_back(skill);
    for (auto& [factor, condition] : std::vector(additionalFactors))
        if (!condition || condition->IsSkillMatched(nullptr, skill)) skill->AddFactor(factor);
}

void Character::EquipSkillWithFactor(Factor* factor, Condition* condition) {
    for (const auto& list : {skillsContainedOptional, subSkills})
        for (Skill* skill : list)
            if (!condition || condition->IsSkillMatched(nullptr, skill)) skill->AddFactor(factor);
    // A factor is recorded once, with its first condition, even if it is equipped again. The
    // record serves sub skills added later.
    auto isRecorded = [&](auto& entry) { return entry.first == factor; };
    if (std::none_of(additionalFactors.begin(), additionalFactors.end(), isRecorded)) additionalFactors.push_back({factor, condition});
}

// The condition is not asked again, since its answer may have changed since equipping.
// RemoveFactor is therefore also called on skills that never got the factor.
void Character::UnequipSkillWithFactor(Factor* factor) {
    for (const auto& list : {skillsContainedOptional, subSkills})
        for (Skill* skill : list) skill->RemoveFactor(factor);
    std::erase_if(additionalFactors, [&](auto& entry) { return entry.first == factor; });
}

// --- Hit points and life

IEffectContainer* Character::AsContainer(Command* command) { return command; }

void Character::TakeDamage(int32_t damageAmount, Character* causer, Character* publisher, Command* command, AttackEffectivity effectivity,
                           bool isAccumulable) {
    // The part must be told before the status takes the damage, because it is given the hit points
    // from before the blow. Damage by this path is never recorded as critical.
    if (morvaPart) morvaPart->TakeDamage(status->hp, damageAmount, command);
    status->OnTakenDamage(damageAmount, publisher, command, isAccumulable);
    statistics.OnDamageTaken(damageAmount, causer, false, effectivity);
}

// Same order as in TakeDamage, but the critical flag comes from the action's attacker, so this has
// to be called while the hit in question is the current one.
void Character::TakeDamageByAction(int32_t damageAmount, Character* causer, Action& action, AttackEffectivity effectivity) {
    if (morvaPart) morvaPart->TakeDamage(status->hp, damageAmount, &action.command());
    status->OnTakenDamageByAction(damageAmount, action);
    statistics.OnDamageTaken(damageAmount, causer, action.attacker->isCurrentHitCritical, effectivity);
}

// The reverse of damage: the statistics are told before the heal reaches the status.
void Character::TakeHeal(int32_t healAmount, Character* healer, Action* action) {
    statistics.OnHealTaken(action, healAmount, healer);
    status->OnTakenHeal(healAmount, healer, action);
}

void Character::Die(Command* command) {
    isDead = true;
    // Whom a command has killed falls with it, also when something within it brought them back or, on a mirror, kept them.
    if (!isMorva()) status->hp = 0;
    // One who has escaped is marked dead without effects, statistics, drops or a log entry, yet
    // the listeners below are still told.
    if (!isEscaped) {
        status->effectHandler->OnDied(command);
        statistics.OnDead();
        // Only normal items are announced here, and only with a command to carry them. A model
        // made for view announces none.
        if (command && !model.isForView()) dropItemInventory.NotifyItems(false, *this, *command);
        if (!model.isForView()) model.root.log->OnCharacterDie(*this);
    }
    // Runs over a copy so that a listener may add or remove listeners. True stands for death;
    // Resurrect passes false.
    for (auto& listener : std::vector(onDiedOrResurrectedEvent)) listener(*this, true, command);
}

// isDead is cleared before the listeners are called, so they find the character alive.
void Character::Resurrect(Command* command) {
    status->OnResurrected(command);
    isDead = false;
    for (auto& listener : std::vector(onDiedOrResurrectedEvent)) listener(*this, false, command);
}

// Leaves hit points and isDead alone. The flag is set first, so it already holds when the progress
// is told.
void Character::Escape() {
    isEscaped = true;
    model.progress->OnCharacterEscaped(*this);
}

bool Character::IsTargetable() const { return !TargetUtility::IsDownedMorvaSubPart(*this) && isOnField && !isDead; }

// The dead are otherwise inactive. For a broken part the effect handler is asked directly; if it
// or the main part fails the test, the last line returns false because the part itself is dead.
bool Character::IsActiveWithIgnoreInactivator(const IInactivator* ignored) const {
    // A broken part acts on as long as its Morva lives.
    if (IsBrokenSubPart() && morvaPart->morva->mainPart->character.IsAlive() && status->effectHandler->IsActive(ignored)) return true;
    return !isDead && status->IsActive(ignored);
}

bool Character::IsBrokenSubPart() const { return morvaPart && morvaPart->isSub() && isDead; }

// --- Elements

Elements* Character::GetElements() const { return elements ? elements : team.elementsList.empty() ? nullptr : team.elementsList.front(); }

// From here on GetElements returns this object instead of the team's first one. A further call
// replaces it with a new one.
Elements* Character::CreatePersonalElements() {
    elements = model.arena.New<Elements>(status->element);
    elements->owners = {this};
    return elements;
}

// Shared elements keep their type, since others draw on them too. The status changes in either
// case, and it decides which amount GetElementAmount reads.
void Character::ChangeElement(Element element) {
    if (elements && !elements->isElementShered()) elements->ChangeType(element);
    status->element = element;
}

float Character::GetElementAmount() const { return GetElements() ? GetElements()->GetAmountByElement(status->element) : 0.0f; }
float Character::GetElementAmountMax() const { return GetElements() ? GetElements()->GetAmountMaxByElement(status->element) : 0.0f; }
int32_t Character::GetElementAmountTruncated() const { return Truncate(GetElementAmount()); }

// The plain matchup of the two elements, with this character as the attacker; an action, if given,
// has the last word on it.
AttackEffectivity Character::GetAttackEffectivityAgainst(const Character& other, Action* action) const {
    AttackEffectivity effectivity = Orvane::GetAttackEffectivityAgainst(status->element, other.status->element);
    return action ? action->GetAttackEffectivity(effectivity, *this, other) : effectivity;
}

// --- What the battle tells it

void Character::OnCommandSelectionEnd() {
    for (Skill* skill : skills) skill->OnCommandSelectionEnd();
}

// Goes over skillsContainedOptional, so skills that are swapped out get their turn end too,
// whereas OnCommandSelectionEnd reaches only the current set.
void Character::OnTurnEnd() {
    statistics.OnTurnEnd();
    status->effectHandler->OnTurnEnd();
    for (Skill* skill : skillsContainedOptional) skill->OnTurnEnd();
}

// With selectedSkill null again, the next choice has to pass CanSelect, even for the same skill.
void Character::FinalizeTurn() {
    hasActedOnThisTurn = hasActedAfterReadyTiming = false;
    statistics.FinalizeTurn();
    selectedSkill = nullptr;
    if (downProcessor) downProcessor->FinalizeTurn(*this);
}

bool Character::OnActivateSoulSymbol(bool isActivated) {
    if (!status->OnActivateSoulSymbol(isActivated)) return false;
    statistics.OnSoulSymbolActivated();
    return true;
}

void Character::OnActed(Action&) { statistics.OnActed(); }

// The status hears of an aborted action too, but it does not count as having acted. The second
// flag is only ever added to: after an action outside the ready timing, a ready one in the same
// turn does not clear it.
void Character::OnActionDone(Action& action) {
    status->OnActionDone(action);
    if (action.isAborted) return;
    hasActedOnThisTurn = true;
    hasActedAfterReadyTiming |= !BattleActionTimingUtility::IsReady(action.timing);
}

void Character::OnSingleTargeted(Action& action) {
    for (auto& listener : std::vector(onSingleTargetedEvent)) listener(*this, action);
}

void Character::CalculateActionSpeed() {
    float rate = random().RangeF(Constant::Rate(BATTLECONSTANT::ActionSpeedRandomMinimumRate), 1);
    actionSpeed = Truncate(float(status->values.agility()) * rate);
}

void Character::OverwriteData(const std::shared_ptr<Data::Character>& newData, bool isOverwrittenName) {
    // Has to happen while data is still the old one: without a new name, the first change fixes
    // the old name here, and name() would otherwise take the new data's.
    if (isOverwrittenName || !overwriteName) {  // whoever has changed before keeps the names that they came with
        const Data::Character& named = isOverwrittenName ? *newData : *data;
        overwriteName = named.name();
        overwriteAnotherName = MessageUtility::GetCharacterAnotherName(named.uid);
    }
    // Takes over what it needs from the old data, so it must come before the pointer is replaced.
    // InitializeSkills reads data and must come after.
    newData->CopyForOverwritten(*data);
    data = newData;
    InitializeSkills();
    status->OverwriteData(newData);
    ChangeElement(newData->element());
    description.clear();
}

// The part gives up its own calculators for the main part's, so both work on one object.
// Initialize would make separate ones again, so this belongs after it, for both parts.
void Character::ShareParameterBetweenMorvaParts(Character& mainPart) {
    actionParameterCalculators = mainPart.actionParameterCalculators;
    status->ShareParameterBetweenMorvaParts(*mainPart.status);
}

// --- As it was

namespace {

// Answers conditions as the original did when it was copied. It changes nothing and belongs to no list.
template <class Effect>
Effect* CopyOf(Arena& arena, const StatusEffect& source) {
    // The enabled flag is set directly, so the copy counts as active without being begun here.
    auto* copy = arena.New<Effect>(source);
    copy->turnElapsed = source.turnElapsed;
    copy->causer = source.causer;
    copy->appliesTo = source.appliesTo;
    copy->enabled = true;
    return copy;
}

// The source must really be a BadCondition, as the static_cast does not check it. BeginInternal is
// empty so that beginning the copy has no effect of its own.
struct BadConditionCopied : BadCondition {
    explicit BadConditionCopied(const StatusEffect& source)
        : BadCondition(source.data.uid, source.character, static_cast<const BadCondition&>(source).badConditionType) {
        InitializeForView(source);
    }
    void BeginInternal() override {}
};

}  // namespace

void Character::Store(StorageTiming timing) {
    if (timing == StorageTiming::None) return;
    CharacterStorage& storage = storageByTiming[timing];
    // A second call for the same timing replaces the earlier snapshot instead of adding to it.
    storage = {};
    if (status->effects().isBadCondition()) storage.badCondition = CopyOf<BadConditionCopied>(model.arena, *status->badCondition());
    // Disabled effects, and those that do not target this character, are left out.
    for (StatusEffect* effect : status->statusEffects())
        if (effect->isEnabled() && effect->Targets(this))
            storage.statusEffects.push_back(CopyOf<StatusEffectForView>(model.arena, *effect));
    // Skills are made anew and given only the two cooldown values, so later turns of the live
    // skills do not alter the snapshot. Factors added to the live skills are not carried over
    // here.
    for (Skill* skill : skillsContainedOptional) {
        Skill* copy = model.arena.Make<Skill>(*this, skill->initialData.uid, skill->equippedIndex, skill->overwriteCharacterData);
        copy->cooldownTurn = skill->cooldownTurn;
        copy->status.cooldownTurn = skill->status.cooldownTurn;
        storage.skillsContainedOptional.push_back(copy);
    }
}

// Null until Store has run for that timing. A later Store refills the same object, so a pointer
// kept from before shows the new contents.
const CharacterStorage* Character::GetStorage(StorageTiming timing) const {
    auto storage = storageByTiming.find(timing);
    return storage != storageByTiming.end() ? &storage->second : nullptr;
}

}  // namespace Orvane::Battle
