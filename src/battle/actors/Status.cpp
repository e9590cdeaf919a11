/*
 * Holds the fighting values of a unit, moves its hit points, and tells factors and status effects
 * what happened. Calculate sets the defaults, appendants change them in three layers, and
 * UpdateValue folds these into one number. Initialize has to run before battle events, since it
 * sets the hit points and creates the starting factors. Damage passes through TakeDamage to OnDead
 * when nothing is left, and OnDead may still keep the unit at 1. The parts of a Morva share one
 * effect container, so counting effects also means asking whom they target.
 */
#include "battle/actors/Status.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/command/Command.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "data/Battle.h"
#include "data/Symbol.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/System.h"

namespace Orvane::Battle {

// --- Values

void StatusValueAppendant::Add(int32_t value, float rate, bool isGoodEffect) {
    constexpr double digits = 100000;  // so that what is reverted leaves nothing behind
    // Rounds to five decimals in double: 0.1f widens to about 0.10000000149, which times 100000
    // rounds to 10000, so the double 0.1 is added.
    double rounded = std::nearbyint(double(rate) * digits) / digits;
    (isGoodEffect ? buffValue : debuffValue) += value;
    (isGoodEffect ? buffRate : debuffRate) += rounded;
}

// Each layer multiplies the result of the layer below, truncates, and then adds its flat value. A
// default of 1000 with a default rate of 0.5 gives 1500, a static value of 50 makes it 1550, and a
// rate of 0.5 on top gives 2325.
void StatusValue::UpdateValue() {
    auto apply = [](int32_t base, const StatusValueAppendant& appendant) {
        return WrappingAdd(Truncate(double(base) * (appendant.rate() + 1.0)), appendant.value());
    };
    fixedDefaultValue = apply(defaultValue, defaultValueAppendant);
    staticValue = apply(fixedDefaultValue, staticValueAppendant);
    fixedValue = apply(staticValue, valueAppendant);
}

void StatusValue::OverwriteDefaultValue(int32_t newDefault) {
    defaultValue = newDefault;
    UpdateValue();
}

int32_t StatusValue::GetFixedValueWithoutAppendant() const {
    return Truncate(double(fixedDefaultValue) * (valueAppendant.debuffRate + staticValueAppendant.rate() + 1.0)) +
           staticValueAppendant.value() + valueAppendant.debuffValue;
}

int32_t StatusValue::GetBuffAppendant() const {
    return std::max(Truncate(double(staticValue) * (valueAppendant.buffRate + 1.0)) + valueAppendant.buffValue - staticValue, 0);
}

// The loss as a positive number, at least 0. Debuffs are stored negative, so 1000 with a rate of
// -0.25 and a value of -10 gives 1000 - 750 + 10 = 260.
int32_t StatusValue::GetDebuffAppendant() const {
    return std::max(staticValue - Truncate(double(staticValue) * (valueAppendant.debuffRate + 1.0)) - valueAppendant.debuffValue, 0);
}

StatusValueContainer::StatusValueContainer() {
    for (StatusType type : {StatusType::ElementGainRate, StatusType::Hit}) values[size_t(type)].OverwriteDefaultValue(1000);
}

// Returns null for types that have no slot here, so callers must check unless the type is known to
// have one. All resistance types share the first entry of resistanceRates.
StatusValue* StatusValueContainer::GetStatusValueIntByType(StatusType type) {
    if (IsBadConditionResistanceRate(type)) return &badConditionResistanceRates[size_t(type) - 101];
    if (IsResistanceRate(type)) return &resistanceRates[0];
    bool isElsewhere = type == StatusType::None || (type >= StatusType::ElementAmount && type <= StatusType::Avoidance);
    return !isElsewhere && size_t(type) < values.size() ? &values[size_t(type)] : nullptr;
}

// A type without a slot is ignored, and a layer other than Default or Static lands in the top one.
// The sums are refreshed at once, so readers don't see a stale fixedValue.
void StatusValueContainer::AppendStatusValue(StatusType type, int32_t value, float rate, bool isGoodEffect, StatusValueType layer) {
    StatusValue* appended = GetStatusValueIntByType(type);
    if (!appended) return;
    (layer == StatusValueType::Default  ? appended->defaultValueAppendant
     : layer == StatusValueType::Static ? appended->staticValueAppendant
                                        : appended->valueAppendant)
        .Add(value, rate, isGoodEffect);
    appended->UpdateValue();
}

// Walks on from the row found for the unit while the pattern stays the same and the level is
// reached, and keeps the last: with rows for levels 1, 10 and 20, level 15 takes that of 10. The
// rows of a pattern must therefore lie side by side in rising level. If none fits, row 0 serves;
// without that the rates are 0.
void StatusValueContainer::InitializeResistanceParameters(uint32_t characterUid, int32_t level) {
    const auto& table = Accessor::CharacterResistanceGrowth;
    const CHARACTERRESISTANCEGROWTH* first = table.Find(uint32_t(RowOrEmpty(Accessor::Character, characterUid).resistanceGrowthId));
    const CHARACTERRESISTANCEGROWTH* chosen = table.Find(0);
    for (const auto* row = first; row && row != table.end() && row->patternId == first->patternId && row->level <= level; ++row)
        chosen = row;
    // The whole StatusValue is replaced, not just its default, so anything appended to these rates
    // before is lost.
    for (size_t i = 0; i < badConditionResistanceRates.size(); ++i)
        badConditionResistanceRates[i] = StatusValue(chosen ? chosen->badConditionResistanceRates[i] * 10 : 0);
    resistanceRates[0] = StatusValue(chosen ? chosen->resistanceRates[0] * 10 : 0);
}

// --- The body

Status::Status(Character& character, bool isTeamCharacter) : character(character) {
    Arena& arena = character.model.arena;
    bool isSubPart = !isTeamCharacter && character.data->morvaPart && character.data->morvaPart->type == Data::MorvaPartType::Sub;
    // A sub part gets no handler yet; ShareParameterBetweenMorvaParts gives it one on the main
    // part's container, and that has to happen before an event reaches it.
    if (!isSubPart) effectHandler = arena.New<StatusEffectHandler>(*arena.New<StatusEffectContainer>(), character);
    if (isTeamCharacter) return;
    if (!isSubPart) effects().instantDeathResistances.Add(this);
    element = character.data->element();
    if (int(element) == ENUMERATION::ElementDependsOnBirthday) element = Element::Fire;
}

bool Status::hasInstantDeathResistance() const { return character.data->Row().instantDeathResistance == 1; }

namespace {

int32_t SymbolValue(const std::shared_ptr<Data::Symbol>& symbol, StatusType type, const Data::Battle& battle, bool isAgainstMorva) {
    if (!symbol || !symbol->isValid()) return 0;
    if (battle.type == BattleType::Ant) return symbol->status.GetTotalValueWithAntBonus(type);
    return isAgainstMorva ? symbol->status.GetTotalValueWithMorvaBonus(type) : symbol->status.GetTotalValue(type);
}

int32_t UnitValue(const Data::Character& unit, StatusType type) {
    switch (type) {
        case StatusType::HP: return unit.totalHp();
        case StatusType::Attack: return unit.totalAttack();
        case StatusType::Defense: return unit.totalDefence();
        case StatusType::Agility: return unit.totalAgility();
        case StatusType::ElementPower: return unit.totalElementPower();
        default: return unit.fateBranchTypeBoost.GetStatusValue(type);
    }
}

int32_t ZenbelValue(const Data::Zenbel& zenbel, StatusType type) {
    switch (type) {
        case StatusType::HP: return zenbel.hp();
        case StatusType::Attack: return zenbel.attack();
        case StatusType::Defense: return zenbel.defense();
        case StatusType::Agility: return zenbel.agility();
        default: return 0;
    }
}

}  // namespace

// What the unit is worth at the start: itself, an event's boost, what it wears, and its side's Zenbel.
void Status::Calculate(Data::PartyMember& member, const Data::Zenbel* zenbel) {
    const Data::Battle& battle = *character.model.battleData;
    const bool isAgainstMorva = battle.HasMorva() || battle.HasVorgathSecond();
    if (!character.model.isSimulated()) member.SetupTimeLimitedBoost();
    auto valueOf = [&](StatusType type) {
        int32_t value = UnitValue(*member.character, type) + SymbolValue(member.weaponSymbol, type, battle, isAgainstMorva) +
                        SymbolValue(member.soulSymbol, type, battle, isAgainstMorva);
        if (member.timeLimitedBoost) value += member.timeLimitedBoost->GetStatusValue(type);
        return value + (zenbel ? ZenbelValue(*zenbel, type) : 0);
    };
    // The other rates start at their own defaults.
    constexpr StatusType calculated[] = {
        StatusType::HP,
        StatusType::Attack,
        StatusType::Defense,
        StatusType::Agility,
        StatusType::ElementPower,
        StatusType::CriticalRateBoost,
        StatusType::CriticalPowerBoostRate,
        StatusType::BadConditionSuccessRateBoost,
        StatusType::BadConditionResistanceRateBoost,
        StatusType::ElementGainValue,
        StatusType::ElementEffectRateGoodBoost,
        StatusType::ElementEffectRateGoodReduction,
        StatusType::ElementEffectRateBadBoost,
        StatusType::ElementEffectRateBadReduction,
    };
    // Only defaults are overwritten, so buffs and debuffs in force carry over. The pointer isn't
    // checked, so a type added to the list must have a slot in GetStatusValueIntByType.
    for (StatusType type : calculated) values.GetStatusValueIntByType(type)->OverwriteDefaultValue(valueOf(type));
    values.resilienceValue.OverwriteDefaultValue(member.character->totalAttack());
    values.InitializeResistanceParameters(member.character->uid, member.character->level);
}

// A unit that comes hurt keeps its hit points, or its share where they were counted by the server; a whole one has all that it
// can have here.
static int32_t GetHpAtStart(const Data::Character& unit, int32_t hpMax) {
    if (unit.initialHp >= 0) return std::min(unit.initialHp, hpMax);  // they may have laid down a symbol since
    // Scales the share to the maximum of this battle and rounds up, so that a unit with a little
    // left doesn't start at 0: 50 of 200 with a maximum of 301 gives (15050 + 199) / 200 = 76.
    if (const int64_t total = unit.totalHpFromServer)
        return int32_t(std::min<int64_t>((unit.hp * int64_t(hpMax) + total - 1) / total, hpMax));
    // Full is judged by the unit's own total, not by hpMax, which symbols and boosts may have
    // raised.
    return unit.hp == unit.totalHp() ? hpMax : unit.hp;
}

void Status::Initialize(const Data::Zenbel* zenbel) {
    Data::PartyMember& member = *character.memberData;
    Calculate(member, zenbel);
    hp = hpOnTurnBegin = GetHpAtStart(*member.character, hpMax());

    Arena& arena = character.model.arena;
    auto add = [&](uint32_t factorId) {
        Factor* factor = factorId ? FactorFactory::CreateById(arena, factorId) : nullptr;
        if (!factor) return;
        factors.Add(factor);
        factor->SetCharacter(*member.character, false);
    };
    for (const CHARACTER_FACTORS& factor : member.character->Row().factors) add(factor.id);
    for (uint32_t factorId : member.character->factorIds) add(factorId);
    for (const auto& symbol : {member.weaponSymbol, member.soulSymbol}) {
        if (!symbol) continue;
        for (size_t i = 0; i < symbol->factors.size(); ++i)
            if (Factor* factor = FactorFactory::CreateById(arena, symbol->factors[i].uid)) {
                factors.Add(factor);
                factor->SetSymbol(*symbol, character, int32_t(i), false);
            }
    }
}

void Status::OverwriteStatusData(const std::shared_ptr<Data::Character>& newData) {
    Data::PartyMember member;  // what the unit wore and its Zenbel no longer count
    member.character = newData;
    Calculate(member, nullptr);
}

// The rate is taken before the values change: 300 of 600 becomes 500 when the new maximum is 1000.
// The living keep at least 1 and the dead stay at 0.
void Status::OverwriteData(const std::shared_ptr<Data::Character>& newData) {
    float rate = hpRate();
    OverwriteStatusData(newData);
    if (hp > 0) hp = std::max(Truncate(rate * float(hpMax())), 1);
}

void Status::ShareParameterBetweenMorvaParts(Status& mainPart) {
    effectHandler = character.model.arena.New<StatusEffectHandler>(mainPart.effects(), character, true);
}

// --- Hit points

void Status::TakeDamage(int32_t damageAmount, Character* causer, IEffectContainer* effectContainer, Action* action) {
    // Counted in 64 bits so that the subtraction can't overflow. hp isn't lowered to 0 here,
    // because OnDead needs the old value to tell a fresh death from damage to a unit already dead.
    int32_t left = MathUtility::ClampInt(std::max<int64_t>(int64_t(hp) - damageAmount, 0));
    if (left < 1) OnDead(causer, effectContainer, action);
    else hp = left;
}

void Status::OnTakenDamage(int32_t damageAmount, Character* causer, IEffectContainer* effectContainer, bool isAccumulable) {
    TakeDamage(damageAmount, causer, effectContainer, nullptr);
    effectHandler->OnTakenDamage(character, damageAmount, causer, nullptr, isAccumulable);
}

void Status::OnTakenDamageByAction(int32_t damageAmount, Action& action) {
    TakeDamage(damageAmount, &action.publisher, &action.command(), &action);
    effectHandler->OnTakenDamage(character, damageAmount, &action.publisher, &action, true);
}

// A giant that goes at the line on its gauge is not felled by the command that crosses it.
static bool GoesAtLine(const Character& character, IEffectContainer* effectContainer) {
    const MorvaPart* crossed = effectContainer ? effectContainer->command().overGLinePart : nullptr;
    return crossed && crossed == character.morvaPart && crossed->isMain() &&
           character.model.progress->GetWinConditionAtLineOf(*crossed) != WinCondition::None;
}

void Status::OnDead(Character* causer, IEffectContainer* effectContainer, Action* action) {
    auto ignoresGuts = [&](ActionParameterCalculatorContainer& calculators) {
        return AttackProcessor::DetermineIgnorableArmor(ArmorType::Guts, calculators, action, causer, causer);
    };
    // Guts are ignored if either the causer's own calculators or those of the skill say so;
    // without a causer they are never ignored.
    bool isIgnoreGuts = causer && ((causer->actionParameterCalculators && ignoresGuts(*causer->actionParameterCalculators)) ||
                                   (action && ignoresGuts(action->skill->currentContinuousSkill().actionParameterCalculators)));
    // The line on the gauge is checked first, so the effects aren't asked for immortality when it
    // already keeps the unit at 1.
    if (hp > 0 && (GoesAtLine(character, effectContainer) || effectHandler->DetermineImmortal(effectContainer, isIgnoreGuts))) {
        hp = 1;
        return;
    }
    // Credits the kill only when the unit was still alive, so hits on a dead one don't count it
    // again.
    if (hp > 0 && causer) causer->KilledEnemy(character);
    hp = 0;
}

void Status::OnTakenHeal(int32_t healAmount, Character* healer, Action* action) {
    // The outer max keeps a heal from lowering hit points that already lie above the maximum: 1200
    // of 1000 stays 1200. The effects hear the full amount, not the real gain.
    hp = std::max(hp, int32_t(std::min<int64_t>(int64_t(hp) + healAmount, hpMax())));
    effectHandler->OnTakenHeal(healAmount, healer, action);
}

// Neither kills nor revives: a living unit keeps at least 1, and 0 stays 0. Returns the change
// that really happened, so -80 on 50 hit points gives -49.
int32_t Status::ModifyHp(int32_t difference) {
    int32_t before = hp;
    if (hp > 0) hp = int32_t(std::max<int64_t>(std::min<int64_t>(int64_t(hp) + difference, hpMax()), 1));
    return hp - before;
}

void Status::OnResurrected(Command* command) {
    hp = std::max(hpMax(), 1);
    effectHandler->OnResurrected(command);
}

// --- Events: first the factors that were there, then the status effects

void Status::OnInitialized() {
    for (Factor* factor : factors) factor->OnInitialized(character);
}

void Status::OnEnterToBattle() {
    for (Factor* factor : factors) factor->OnEnterToBattle(character);
}

void Status::OnTurnBegin() {
    for (Factor* factor : factors) factor->OnTurnBegin(character);
    effectHandler->OnTurnBegin();
    // Taken last, so it includes what the factors and effects did at the start of the turn.
    hpOnTurnBegin = hp;
}

bool Status::OnActivateSoulSymbol(bool isActivated) {
    bool isAnyActivated = false;
    // The |= has no short circuit, so each factor is told even after one has activated.
    for (Factor* factor : factors) isAnyActivated |= factor->OnSoulSymbolActivate(character, isActivated);
    return isAnyActivated;
}

bool Status::IsSoulSymbolActivatable() {
    bool isAnyActivatable = false;
    for (Factor* factor : factors) isAnyActivatable |= factor->IsSoulSymnbolActivatable(character);
    return isAnyActivatable;
}

// The effects come first here, unlike in the other events, and they also hear of aborted actions,
// which the factors don't.
void Status::OnActionDone(Action& action) {
    effectHandler->OnActionDone(action, character);
    if (action.isAborted) return;
    for (Factor* factor : factors) factor->OnActionCompleted(action, character);
}

void Status::OnCharacterAffectedByAction(Action& action, ActionEffect& effect) {
    for (Factor* factor : factors)
        if (!ListUtility::Contains(factorsIgnoresActionEffect, factor)) factor->OnCharacterAffectedByAction(action, character, effect);
    effectHandler->OnCharacterAffectedByAction(action, effect);
}

void Status::OnChangedWithoutAction() {
    constexpr int32_t mostAnswered = 100;
    // The counter lives in the model, so it covers all its units together. A factor may answer
    // with a change that leads back here; from the 101st call the factors are no longer told,
    // which keeps them from feeding each other forever. Only the outermost call resets it, so it
    // counts calls, not depth.
    int32_t& told = character.model.changesBeingTold;
    const int32_t before = told++;
    if (before < mostAnswered)
        for (Factor* factor : factors) factor->OnStatusChangedWithoutAction(character);
    effectHandler->OnChangedWithoutAction();
    if (before == 0) told = 0;
}

void Status::OnDown(bool isBegin, Command* command) {
    for (Factor* factor : factors) factor->OnDown(isBegin, character, command);
    effectHandler->OnDown(isBegin, command);
}

// A factor added between Close and Open joins the unit at once and gets other events, but is held
// back from action effects until Open clears the list.
void Status::AddFactor(Factor* factor) {
    if (isActionEffectListenerListClosed) factorsIgnoresActionEffect.push_back(factor);
    factors.Add(factor);
}

void Status::CloseActionEffectListenerList() {
    isActionEffectListenerListClosed = true;
    effectHandler->CloseActionEffectListenerList();
}

void Status::OpenActionEffectListenerList() {
    isActionEffectListenerListClosed = false;
    effectHandler->OpenActionEffectListenerList();
    factorsIgnoresActionEffect.clear();
}

// Parts of a Morva share one container, so Targets() is needed to leave out effects meant for
// another part.
int32_t Status::CountStatusEffectMatchedCondition(Condition* condition) const {
    return int32_t(std::count_if(statusEffects().begin(), statusEffects().end(), [&](StatusEffect* effect) {
        return effect->isEnabled() && !effect->data.isExcludedFromCalculation() && effect->Targets(&character) &&
               effect->IsMatch(condition);
    }));
}

// --- Values by their type

int32_t StatusUtility::GetCurrentStatusValueIntByType(const Character& character, StatusType type) {
    switch (type) {
        case StatusType::HP: return character.status->hp;
        case StatusType::Attack:
        case StatusType::Defense:
        case StatusType::Agility:
        case StatusType::ElementPower: return character.status->values.Get(type);
        case StatusType::ElementAmount: return character.GetElementAmountTruncated();
        case StatusType::ElementAmountTotal: return character.GetElements() ? Truncate(character.GetElements()->GetTotalAmount()) : 0;
        default: return 0;
    }
}

// Gives shares between 0 and 1. An ElementAmount of 10 is full, so 2.5 gives 0.25; a unit without
// elements has a total share of 0.
float StatusUtility::GetStatusValueRateByType(const Character& character, StatusType type) {
    const Elements* elements = character.GetElements();
    switch (type) {
        case StatusType::HP: return MathUtility::Clamp01(character.status->hpRate());
        case StatusType::ElementAmount: return MathUtility::Clamp01(character.GetElementAmount() / 10.0f);
        case StatusType::ElementAmountTotal:
            return elements ? MathUtility::Clamp01(elements->GetTotalAmount() / elements->GetTotalAmountMax()) : 0.0f;
        default: return 0;
    }
}

// Only effects with an overlap limit count, and one that has no source factor is left out.
int32_t StatusUtility::CountStatusEffectByFactor(Factor& factor, const Character& target) {
    const auto& effects = target.status->statusEffects();
    return int32_t(std::count_if(effects.begin(), effects.end(), [&](StatusEffect* effect) {
        return effect->hasOverlapLimit() && effect->sourceFactor && effect->sourceFactor->IsMatchedByFactor(factor) &&
               effect->isEnabled() && effect->Targets(&target);
    }));
}

// Rates are divided by 10 in whole numbers, so 255 prints as 25. Element amounts are divided by
// 1000 as floats, so 1500 prints as 1.5. A type that fits no case gives an empty string.
std::string StatusUtility::GetParameterStringFromValue(StatusType type, int32_t value) {
    if (IsBadConditionResistanceRate(type) || IsResistanceRate(type)) return std::to_string(value / 10);
    if (type >= StatusType::HP && type <= StatusType::ElementPower) return std::to_string(value);
    if (type == StatusType::ElementAmount || type == StatusType::ElementAmountTotal) {
        std::ostringstream text;
        text << float(value) / 1000.0f;
        return text.str();
    }
    return type == StatusType::ElementGainRate || (type >= StatusType::Avoidance && type <= StatusType::ElementEffectRateBadReduction)
               ? std::to_string(value / 10)
               : std::string();
}

}  // namespace Orvane::Battle
