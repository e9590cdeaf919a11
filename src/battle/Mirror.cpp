/*
 * Keeps a second model for the view in step with the logical one by replaying its commands.
 * ViewModel starts from the same save data and random seed, and ObjectConverter pairs teams,
 * characters and skills by their place, so both models have to be built alike.
 * ExecuteAllCommandInState converts the commands of a state to the view's own objects and runs
 * them in order. ModelUpdateEffectActivator then applies each effect with the amounts and outcomes
 * it carries and does not decide them again. ReadSaveData has to come before InitializeFields, and
 * that before any command.
 */
#include "battle/Mirror.h"

#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/Buff.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {

// --- Pairs

namespace {
// Each with the one in the same place.
template <class List, class Pair>
void PairAll(const List& from, const List& to, Pair pair) {
    // The shorter list sets the end: of four and three entries, three are looked at. A place that
    // is empty on either side makes no pair.
    for (size_t i = 0; i < std::min(from.size(), to.size()); ++i)
        if (from[i] && to[i]) pair(from[i], to[i]);
}
}  // namespace

void ObjectConverter::Initialize() {
    for (size_t i = 0; i < from.teams().size(); ++i) {
        Team &team = *from.teams()[i], &twin = *to.teams()[i];
        // try_emplace keeps a pair that is already known, here and below, so pairing again only
        // adds what is new.
        teams.try_emplace(&team, &twin);
        // The team's own character is paired like a member, so that a command which names it can
        // be converted.
        InitializeCharacter(*team.teamCharacter, *twin.teamCharacter);
        auto pairRush = [&](ReverseRush* rush, ReverseRush* twinRush) { skills.try_emplace(rush->skill, twinRush->skill); };
        PairAll(team.reverseRushes.rushesOnField, twin.reverseRushes.rushesOnField, pairRush);
        PairAll(team.reverseRushes.rushesOnBackup, twin.reverseRushes.rushesOnBackup, pairRush);
        PairAll(team.members, twin.members, [&](Character* member, Character* twinMember) { InitializeCharacter(*member, *twinMember); });
    }
}

// Runs for everyone at the start, and again when UpdateOptionalCharacter has given a character
// other optional skills.
void ObjectConverter::InitializeCharacter(Character& characterFrom, Character& characterTo) {
    characters.try_emplace(&characterFrom, &characterTo);
    auto pairSkill = [&](Skill* skill, Skill* twin) { skills.try_emplace(skill, twin); };
    PairAll(characterFrom.skills, characterTo.skills, pairSkill);
    PairAll(characterFrom.optionalSkills, characterTo.optionalSkills, pairSkill);
}

Character* ObjectConverter::ConvertCharacter(Character* character) {
    if (!character) return nullptr;
    auto twin = characters.find(character);
    if (twin != characters.end()) return twin->second;
    // A character without a twin means that the models have drifted apart, so this throws and
    // tells the state and wave of both. Null is a valid input and stays null.
    std::string where = character->ToString();
    for (const Model* model : {&from, &to})
        where += " " + std::string(model->ToString()) + " battle-state:" + std::string(NameOf(model->stateId())) +
                 " wave:" + std::to_string(model->progress->waveCount());
    throw std::out_of_range("No twin of " + where);
}

// Teams are all paired at the start, so an unknown one throws from at().
Team* ObjectConverter::ConvertTeam(Team* team) { return team ? teams.at(team) : nullptr; }

Skill* ObjectConverter::ConvertSkill(Skill* skill) {
    if (!skill) return nullptr;
    if (auto twin = skills.find(skill); twin != skills.end()) return twin->second;
    // A skill that was not paired at the start gets its twin on first use. The twin is remembered,
    // so later commands meet the same object; a null result is not, and is tried again.
    Skill* made = skill->ConvertForAnotherModel(*this);
    if (made) skills.emplace(skill, made);
    return made;
}

// --- Effects

ImmortalityForView::ImmortalityForView(Character& character) : character(character) {
    character.status->effectHandler->AddImmortality(this);
    // The logical model may have decided the survival after the HP ran out here, so an empty HP is
    // lifted to 1.
    if (character.status->IsHPEmpty()) character.status->hp = 1;
}

void ImmortalityForView::End() { character.status->effects().immortalities.Remove(this); }

void ModelUpdateEffectActivator::OnCommandExecutionEnd() {
    // The list is emptied before the loop, so each immortality ends once and the next command
    // starts with none.
    for (ImmortalityForView* immortality : std::exchange(oneTimeImmortalities, {})) immortality->End();
}

namespace {
// What saved the target, or kept it from more, has been decided.
bool FollowHp(const Effect& effect) {
    // The HP the effect carries overrule what was worked out here. If 500 damage meets 300 HP and
    // hpLeft is 1, the twin ends with 1; without hpLeft the result stands.
    if (effect.hpLeft) effect.target->status->hp = *effect.hpLeft;
    return true;
}
}  // namespace

// What missed carries no damage.
bool ModelUpdateEffectActivator::ProcessDamage(EffectAttack& effect) {
    if (!effect.target) return true;
    if (effect.agent) effect.agent->CauseDamage(effect.damageAmount, *effect.target, effect.isCritical, effect.effectivity);
    effect.target->TakeDamage(effect.damageAmount, effect.agent, effect.publisher, nullptr, effect.effectivity, false);
    // Has to come last, since TakeDamage changes the HP itself.
    return FollowHp(effect);
}

bool ModelUpdateEffectActivator::Heal(EffectHeal& effect) {
    if (!effect.target) return true;
    if (effect.agent) effect.agent->CauseHeal(effect.healAmount, *effect.target);
    effect.target->TakeHeal(effect.healAmount, effect.agent);
    return FollowHp(effect);
}

bool ModelUpdateEffectActivator::ModifyHp(EffectModifyHp& effect) {
    if (!effect.target) return true;
    if (effect.agent) effect.agent->statistics.OnCauseModifyHp(effect.difference, *effect.target);
    effect.target->status->ModifyHp(effect.difference);
    return FollowHp(effect);
}

bool ModelUpdateEffectActivator::StatusEffectBegin(EffectStatusEffectBegin& effect) {
    if (!effect.isSuccess()) return true;
    // A success for which no effect of the view exists gives false; every other handler here ends
    // with true.
    if (!effect.statusEffectForView) return false;
    if (effect.linked) effect.statusEffectForView->Link(*effect.linked);  // first: the old one would take its partner along
    // Those that give way end before the new one begins, so the two are never active together.
    for (StatusEffect* overlapped : effect.overlapped) overlapped->End(nullptr);
    if (effect.refreshed) effect.refreshed->EndOnOverlappedForView();
    effect.statusEffectForView->Begin();
    return true;
}

bool ModelUpdateEffectActivator::StatusEffectEnd(EffectStatusEffectEnd& effect) {
    if (effect.ended) effect.ended->End(nullptr);
    return true;
}

bool ModelUpdateEffectActivator::ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) {
    if (effect.isSuccess())
        for (StatusEffect* modified : effect.modified) modified->ModifyDurationTurnWithCheckExpiration(effect.difference);
    return true;
}

bool ModelUpdateEffectActivator::ChangeStatusEffectCharacter(EffectChangeStatusEffectCharacter& effect) {
    if (effect.moved) effect.moved->ChangeCharacter(effect.character);
    return true;
}

bool ModelUpdateEffectActivator::OpenOrCloseStatusEffectAddition(EffectStatusEffectAddition& effect) {
    if (effect.isClosed) effect.team->CloseStatusEffectAddition();
    else effect.team->OpenStatusEffectAddition();
    return true;
}

bool ModelUpdateEffectActivator::TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) {
    if (!effect.isSuccess()) return true;
    TeamStatusEffect* running = effect.targetTeam->status.FindStatusEffectByFactor(effect.sourceFactor);
    // Team effects are found by their source factor and not through the converter. One that
    // already runs is used again and only gets the new duration; Begin is called for a new one
    // alone.
    TeamStatusEffect* begun = running ? running : effect.sourceFactor->CreateStatusEffect(*effect.targetTeam);
    begun->Initialize(effect.durationTurn);
    if (!running) begun->Begin();
    return true;
}

bool ModelUpdateEffectActivator::TeamStatusEffectEnd(EffectTeamStatusEffectEnd& effect) {
    // If none runs from this factor, there is nothing to end.
    if (TeamStatusEffect* ended = effect.targetTeam->status.FindStatusEffectByFactor(effect.sourceFactor)) ended->End(nullptr);
    return true;
}

bool ModelUpdateEffectActivator::ModifyBuff(EffectModifyBuff& effect) {
    effect.buff->Change(*effect.target, {effect.value, effect.rate});
    return true;
}

bool ModelUpdateEffectActivator::ModifyElementAmount(EffectModifyElementAmount& effect) {
    if (effect.isSuccess()) effect.target->GetElements()->ModifyAmount(effect.targetElement, effect.difference);
    return true;
}

bool ModelUpdateEffectActivator::ModifyElementAmounts(EffectModifyElementAmounts& effect) {
    if (effect.isSuccess()) effect.target->GetElements()->ModifyAmountByArray(effect.differences);
    return true;
}

bool ModelUpdateEffectActivator::ChangeElement(EffectChangeElement& effect) {
    if (effect.isSuccess()) effect.target->ChangeElement(effect.element);
    return true;
}

bool ModelUpdateEffectActivator::Die(Effect& effect) {
    effect.target->DieInstantly(effect.agent, nullptr);
    // Even here hpLeft has the last word, so a target that was saved keeps the HP it was left
    // with.
    return FollowHp(effect);
}

bool ModelUpdateEffectActivator::KillInstantly(EffectInstantDeath& effect) {
    if (!effect.isSuccess()) return true;
    // Set before the death, so that it holds while DieInstantly runs. The effect can add the mark
    // but never takes it away.
    effect.target->isSlave |= effect.isDeadOnInitialized;
    return Die(effect);
}

bool ModelUpdateEffectActivator::FatalWound(EffectFatalWound& effect) {
    if (!effect.isSuccess()) return true;
    // The wound either kills or counts as plain damage; both ways finish with FollowHp.
    return effect.isInstantDeath ? Die(effect) : ProcessDamage(effect);
}

bool ModelUpdateEffectActivator::Escape(EffectEscape& effect) {
    effect.target->status->hp = 0;  // the command's dead tell the rest
    // Set before ExecuteCommand comes to the dead, so the flag is already there when Die is
    // called.
    effect.target->isEscaped = true;
    return true;
}

bool ModelUpdateEffectActivator::Resurrect(EffectResurrect& effect) {
    if (effect.isSuccess()) effect.target->Resurrect(nullptr);
    return true;
}

bool ModelUpdateEffectActivator::ModifyImmortality(EffectModifyImmortality& effect) {
    // Lasts to the end of this command only: OnCommandExecutionEnd takes it off again.
    oneTimeImmortalities.push_back(model.arena.New<ImmortalityForView>(*effect.target));
    return true;
}

bool ModelUpdateEffectActivator::EndWave(EffectEndWave& effect) {
    model.progress->EndWave(effect.winCondition);
    return true;
}

bool ModelUpdateEffectActivator::DropItem(EffectDropItem& effect) {
    model.progress->OnItemDropped(effect.agent->dropItemInventory.GetDropItem(effect.isExtraDrop, effect.indexOfDropList));
    return true;
}

bool ModelUpdateEffectActivator::ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) {
    if (effect.isSuccess())
        for (Skill* skill : effect.skills)
            if (skill) skill->ModifyCooldownTurn(effect.difference);
    return true;
}

bool ModelUpdateEffectActivator::ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) {
    if (effect.isSuccess()) effect.target->team.reverseRushes.ModifyLevel(effect.difference);
    return true;
}

bool ModelUpdateEffectActivator::ModifyDeadlineTurn(EffectModifyDeadlineTurn& effect) {
    model.progress->ModifyDeadlineTurn(effect.difference);
    return true;
}

bool ModelUpdateEffectActivator::DownMorva(EffectMorvaDown& effect) {
    // Characters without a downProcessor have no such state to follow and are passed over.
    if (effect.target->downProcessor) effect.target->downProcessor->ProcessDown(effect.isBegun, effect.isSmall);
    return true;
}

bool ModelUpdateEffectActivator::ChangeMode(EffectChangeMode& effect) {
    // Written before the parts are visited, since each part reads a mode index to choose its data.
    effect.target->status->effects().modeIndex = effect.modeIndex;
    TargetUtility::ProcessAllMorvaParts(*effect.target, [](Character& part) {
        const bool isOptional = part.status->effects().modeIndex != 0;
        if (!part.optionalCharacter) return;
        // Mode 0 brings back the member's own character, any other mode the optional one. Parts
        // that have no optional character keep their data and skills.
        part.status->OverwriteStatusData(isOptional ? part.optionalCharacter : part.memberData->character);
        part.SwapSkill();
    });
    return true;
}

bool ModelUpdateEffectActivator::SwitchStatusEffect(EffectStatusEffectSwitch& effect) {
    StatusEffectContainer& effects = effect.target->status->effects();
    // The index is stored even without a switcher, so it still matches the logical model.
    effects.modeIndex = effect.modeIndex;
    if (effects.statusEffectSwitcher) effects.statusEffectSwitcher->SwitchStatusEffect(effect.modeIndex);
    return true;
}

bool ModelUpdateEffectActivator::UpdateOptionalCharacter(EffectUpdateOptionalCharacter& effect) {
    Character& twin = *effect.target;
    twin.SetOptionalCharacter(effect.unit);
    // Comes after the new character is set, because its skills have to exist before they can be
    // paired. The cast holds only if this activator works on a ViewModel.
    if (effect.twinOf) static_cast<ViewModel&>(model).modelToViewModel->InitializeCharacter(*effect.twinOf, twin);
    return true;
}

// --- The mirror

void ViewModel::ReadSaveData() {
    saveData = root.model->saveData;
    random.emplace(saveData->randomSeed);  // whoever is built draws what its twin drew
}

void ViewModel::InitializeFields() {
    // The view's teams and members have to be there before the converter can pair them with those
    // of the logical model.
    characterController->Initialize();
    modelToViewModel = std::make_unique<ObjectConverter>(*root.model, *this);
    modelToViewModel->Initialize();
}

void ViewModel::ExecuteAllCommandInState(StateId state, ModelUpdateEffectActivator& activator) {
    // The whole state is converted before its first command runs, so none of them meets an object
    // of the logical model.
    commandContainer.ConvertCommands(*modelToViewModel, state);
    while (Command* command = commandContainer.DequeueCommand(state)) ExecuteCommand(*command, activator);
}

std::vector<Team*> ViewModel::EndTurn() {
    std::vector<Team*> fallen;
    if (progress->isBattleFinished) return fallen;
    for (Team* team : teams()) team->OnTurnEnd();
    // A second loop, so that every team has had its OnTurnEnd before any is finalized.
    for (Team* team : teams()) team->FinalizeTurn();
    // Tells the teams that have nobody alive on the field but somebody left elsewhere. A team that
    // is dead altogether is not among them.
    std::ranges::copy_if(teams(), std::back_inserter(fallen), [](const Team* team) { return team->isAllDeadOnField && !team->isAllDead; });
    return fallen;
}

void ViewModel::ExecuteCommand(Command& command, ModelUpdateEffectActivator& activator) {
    const bool isRush = command.stateId == StateId::RunCommand && command.timing == ActionTiming::ReverseRush && command.skill;
    // The swap comes before the effects and OnUsed after the linked commands, so the whole rush,
    // linked parts included, runs between the two.
    if (isRush) command.agent->team.SwapMembersToBackup();
    activator.ActivateEffects(command.effectList);
    // The dead follow after the effects, when the HP are settled; this also completes an escape,
    // which only sets HP and a flag.
    for (Character* dead : command.deadList) dead->Die(&command);
    if (command.skill) command.skill->OnUsed(command.skillCooldownTurn);
    // Ends the one-time immortalities before the linked commands, so each command is protected
    // only by those it brings itself.
    activator.OnCommandExecutionEnd();
    for (Command* linked : command.linkedCommandList) ExecuteCommand(*linked, activator);
    if (isRush) command.agent->team.reverseRushes.OnUsed();
}

}  // namespace Orvane::Battle
