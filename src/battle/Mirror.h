// The battle as its player sees it: a model of the same setup that decides nothing and moves on by the
// commands that the logical model left, at the pace of whoever plays them.
#pragma once

#include "battle/Model.h"
#include "battle/actors/StatusEffectContainer.h"
#include "battle/command/Effect.h"

namespace Orvane::Battle {

// Pairs the two models' teams, characters and skills. The first pairing of each stays.
class ObjectConverter {
public:
    ObjectConverter(Model& from, Model& to) : from(from), to(to) {}
    void Initialize();  // again after each change of wave
    void InitializeCharacter(Character& characterFrom, Character& characterTo);

    Character* ConvertCharacter(Character* character);  // std::out_of_range: the mirror has no such one
    Team* ConvertTeam(Team* team);
    Skill* ConvertSkill(Skill* skill);  // none: the skill has no twin and makes none

private:
    Model& from;
    Model& to;
    std::unordered_map<Character*, Character*> characters;
    std::unordered_map<Team*, Team*> teams;
    std::unordered_map<Skill*, Skill*> skills;
};

// Keeps a character alive for the rest of a command that says that something saved it.
class ImmortalityForView : public IImmortality {
public:
    explicit ImmortalityForView(Character& character);
    void End();
    bool isImmortal() const override { return true; }
    int32_t priority() const override { return 0; }
    bool isIgnorable() const override { return true; }
    bool DetermineImmortality(Character&, IEffectContainer*) override { return false; }

private:
    Character& character;
};

// Applies effects to a mirror. The view's players add what they show.
class ModelUpdateEffectActivator : public EffectActivator {
public:
    explicit ModelUpdateEffectActivator(ViewModel& model) : model(model) {}
    void OnCommandExecutionEnd();  // after the effects, deaths and skill use of each command

    bool Attack(EffectAttack& effect) override { return ProcessDamage(effect); }
    bool Heal(EffectHeal& effect) override;
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override;
    bool StatusEffectEnd(EffectStatusEffectEnd& effect) override;
    bool ContinuousDamage(EffectContinuousDamage& effect) override { return ProcessDamage(effect); }
    bool ModifyElementAmount(EffectModifyElementAmount& effect) override;
    bool ModifyElementAmounts(EffectModifyElementAmounts& effect) override;
    bool ChangeElement(EffectChangeElement& effect) override;
    bool KillInstantly(EffectInstantDeath& effect) override;
    bool FatalWound(EffectFatalWound& effect) override;
    bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) override;
    bool TeamStatusEffectEnd(EffectTeamStatusEffectEnd& effect) override;
    bool EndWave(EffectEndWave& effect) override;
    bool DropItem(EffectDropItem& effect) override;
    bool Escape(EffectEscape& effect) override;
    bool ModifyImmortality(EffectModifyImmortality& effect) override;
    bool ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) override;
    bool ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) override;
    bool Resurrect(EffectResurrect& effect) override;
    bool DownMorva(EffectMorvaDown& effect) override;
    bool ChangeMode(EffectChangeMode& effect) override;
    bool ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) override;
    bool UpdateOptionalCharacter(EffectUpdateOptionalCharacter& effect) override;
    bool ModifyDeadlineTurn(EffectModifyDeadlineTurn& effect) override;
    bool SwitchStatusEffect(EffectStatusEffectSwitch& effect) override;
    bool ModifyHp(EffectModifyHp& effect) override;
    bool OpenOrCloseStatusEffectAddition(EffectStatusEffectAddition& effect) override;
    bool ChangeStatusEffectCharacter(EffectChangeStatusEffectCharacter& effect) override;
    bool ModifyBuff(EffectModifyBuff& effect) override;

protected:
    ViewModel& model;

private:
    bool ProcessDamage(EffectAttack& effect);
    bool Die(Effect& effect);
    std::vector<ImmortalityForView*> oneTimeImmortalities;
};

class ViewModel : public Model {
public:
    explicit ViewModel(BattleRoot& root) : Model(root) {}

    std::unique_ptr<ObjectConverter> modelToViewModel;
    // Hears of each lasting effect that has begun or ended here, to show its `looks`. After a resumed battle has loaded,
    // those that are on then are still to be shown.
    std::function<void(StatusEffect& effect)> onStatusEffectChanged;

    bool isForView() const override { return true; }
    std::string_view ToString() const override { return "[VM]"; }

    // Converts what the model left under the state and applies it at once.
    void ExecuteAllCommandInState(StateId state, ModelUpdateEffectActivator& activator);
    void ExecuteCommand(Command& command, ModelUpdateEffectActivator& activator);
    std::vector<Team*> EndTurn();  // answers with those whose whole field has fallen, and whose backups are to come in

protected:
    void ReadSaveData() override;
    void InitializeFields() override;
};

}  // namespace Orvane::Battle
