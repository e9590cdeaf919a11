/*
 * Lays amounts on the status values of characters and takes them off by adding the same amounts
 * negated. The record per character is the only memory of what was laid, so while a buff is on,
 * the record may change only through Change, which appends the difference, or Refresh, which
 * reverts, changes and applies again. The hit point kinds also fit current hit points to the moved
 * maximum; the differential one heals or damages in ProcessOnBeginInternal, from the hpDifference
 * that ApplyBuff stored.
 */
#include "battle/effects/Buff.h"

#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {

BuffAppendants::Appendant BuffAppendants::Of(const Character& character) const {
    for (auto& [owner, appendant] : byCharacter)
        if (owner == &character) return appendant;
    return {};
}

// Writes the record only and keeps one entry per character; the status values do not move.
void BuffAppendants::Set(Character& character, Appendant appendant) {
    for (auto& [owner, known] : byCharacter)
        if (owner == &character) return void(known = appendant);
    byCharacter.push_back({&character, appendant});
}

void BuffAppendants::Append(Character& character, int32_t value, float rate) const {
    character.status->values.AppendStatusValue(type, value, rate, isGoodEffect, layer);
}

void BuffAppendants::Apply() const {
    for (auto& [character, appendant] : byCharacter) Append(*character, appendant.value, appendant.rate);
}

void BuffAppendants::Revert() const {
    for (auto& [character, appendant] : byCharacter) Append(*character, -appendant.value, -appendant.rate);
}

void BuffAppendants::Convert(ObjectConverter& converter) {
    for (auto& [character, appendant] : byCharacter) character = converter.ConvertCharacter(character);
}

std::string BuffAppendants::GetParameterString(const Character& character) const {
    Appendant appendant = Of(character);
    // The rate is shown only when the value is 0; with both set it does not appear.
    return appendant.value ? StatusUtility::GetParameterStringFromValue(type, appendant.value)
                           : std::to_string(MathUtility::GetPercentageFromFloat(appendant.rate));
}

// --- Any value

void Buff::SetAppendValue(Character& target, int32_t value, float rate) {
    if (Targets(&target)) appendants.Set(target, {value, rate});
}

void Buff::Change(Character& target, BuffAppendants::Appendant appendant) {
    const auto stored = appendants.Of(target);
    appendants.Set(target, appendant);
    // Going from a stored 100 to 150 appends 50, so the stored amount has to be read before Set
    // replaces it.
    if (enabled) appendants.Append(target, WrappingSubtract(appendant.value, stored.value), appendant.rate - stored.rate);
}

void Buff::Refresh(const std::function<void()>& change) {
    isRefreshing = enabled;
    if (enabled) RevertBuff();
    change();
    if (enabled) ApplyBuff();
    isRefreshing = false;
}

void Buff::EndInternal(IEffectContainer* container) {
    // Reverts while the effect still counts as enabled; the base clears that, writes the end
    // record and ends children and partner.
    RevertBuff();
    StatusEffect::EndInternal(container);
}

// --- Hit points

void BuffHP::ApplyBuff() {
    // Read before the maximum moves: 500 of 1000 is 0.5, and a maximum of 1500 then gives 750.
    const float rate = character->status->hpRate();
    const int32_t before = character->status->hpMax();
    Buff::ApplyBuff();
    // Taken in 64 bits and without sign; isGoodEffect later decides between healing and damage.
    hpDifference = int32_t(std::min<int64_t>(std::abs(int64_t(character->status->hpMax()) - before), INT32_MAX));
    TargetUtility::ProcessAllMorvaParts(*character, [&](Character& part) { UpdateHp(true, part, rate); });
}

void BuffHP::RevertBuff() {
    const float rate = character->status->hpRate();
    Buff::RevertBuff();
    TargetUtility::ProcessAllMorvaParts(*character, [&](Character& part) { UpdateHp(false, part, rate); });
}

void BuffHP::UpdateHp(bool, Character& target, float rate) {
    Status& status = *target.status;
    // The dead stay at 0, and the living keep at least 1 even when the product truncates to 0.
    if (status.hp > 0) status.hp = std::max(std::min(Truncate(float(status.hpMax()) * rate), status.hpMax()), 1);
    if (target.isMorva() && model().battleType() == BattleType::Quest)
        target.morvaPart->data->SetupGlineForQuest(status.hpMax(), model().team(TeamId::Player).hasMorva(), target.data->IsVorgathFirst());
}

// Ignores the rate. Clipping on a passing revert would lose points for good: 1200 of 1200 would
// drop to 1000 and not return. For a bad effect the excess stays, for ProcessOnBeginInternal to
// turn into damage.
void BuffHPWithDifferentialProcessing::UpdateHp(bool isApplied, Character& target, float) {
    Status& status = *target.status;
    if (!isApplied && (isRefreshing || isEndingOnOverlappedForView())) return;  // the maximum comes back at once
    if (appendants.isGoodEffect && status.hp > 0) status.hp = std::max(std::min(status.hp, status.hpMax()), 1);
}

void BuffHPWithDifferentialProcessing::ProcessOnBeginInternal(Action* action, Command& command) {
    currentAction = action;
    auto* complex = model().arena.New<EffectComplex>(command);
    command.AddSideEffect(complex);
    TargetUtility::ProcessAllMorvaParts(*character, [&](Character& part) {
        if (part.isDead) return;
        if (appendants.isGoodEffect) {
            if (hpDifference <= 0) return;
            auto* effect = model().NewEffect<EffectModifyHp>(*complex, causer, &part);
            effect->difference = hpDifference;
            if (causer) causer->statistics.OnCauseModifyHp(hpDifference, part);
            part.status->ModifyHp(hpDifference);
            effect->hpLeft = part.status->hp;
        } else if (int32_t excess = part.status->hp - std::max(part.status->hpMax(), 0); excess > 0) {
            // With 1000 points left and a maximum of 800 the damage is 200; a negative maximum
            // counts as 0.
            DamageProcessor::Damage(*this, excess, causer, part, &part, *complex);
        }
    });
}

EffectAttack* BuffHPWithDifferentialProcessing::CreateCommandEffect(Command&) { return model().arena.New<EffectAttack>(); }

void BuffHPWithDifferentialProcessing::OnAttacked(Character& attacked, int32_t damageAmount, bool) {
    if (currentAction) currentAction->OnDamaged(attacked, damageAmount);
}

}  // namespace Orvane::Battle
