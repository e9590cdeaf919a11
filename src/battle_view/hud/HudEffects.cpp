// What each change of the battle means for the HUD. The mirror has changed already.
#include "assets/sound/SoundManager.h"
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/TargetUtility.h"
#include "battle_view/hud/Controller.h"
#include "battle_view/hud/Numbers.h"
#include "battle_view/hud/TeamViews.h"

namespace Orvane::Battle::UI {
namespace {

constexpr uint32_t GLineCrossed = 1001028;

// Turns each applied effect into panel refreshes, numbers and messages. The values shown are read
// after the change, so the methods ask the characters for HP and status instead of working them
// out from the effect. The scene may not be there, so each use of hud.sceneScript is guarded.
// Several methods use the comma operator: the left side does its work and the result of the right
// side is returned.
class HudEffectActivator : public EffectActivator {
public:
    explicit HudEffectActivator(Controller& hud) : hud(hud) {}

    bool Attack(EffectAttack& effect) override {
        // UpdateHp is false just when there is no target, so what follows may use it. A disabled
        // attack still refreshes the HP, but gets neither number nor message.
        if (!UpdateHp(effect.target)) return false;
        if (effect.isDisabled()) return true;
        ShowNumber({.agent = effect.agent,
                    .target = effect.target,
                    .amount = effect.damageAmount,
                    .isCritical = effect.isCritical,
                    .isMiss = effect.isMiss,
                    .effectivity = effect.effectivity});
        return Message(effect);
    }
    bool Heal(EffectHeal& effect) override {
        if (!effect.target) return false;
        // A target off the field counts as handled, though neither its panel nor a number is
        // touched.
        if (!effect.target->isOnField) return true;
        UpdateHp(effect.target);
        if (!effect.isDisabled()) ShowNumber({.agent = effect.agent, .target = effect.target, .amount = effect.healAmount, .isHeal = true});
        return true;
    }
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override {
        if (!effect.target) return false;
        // A miss puts up the word alone. Status and elements stay untouched, since nothing was
        // added.
        if (effect.isMiss) return ShowNumber({.agent = effect.agent, .target = effect.target, .isMiss = true});
        hud.UpdateStatus(*effect.target);
        UpdateElements(effect);
        if (effect.isSuccess() && effect.sourceFactor && effect.sourceFactor->data->category == FACTORCATEGORY::Illusion && hud.sceneScript)
            hud.sceneScript->enemyTeam->ShowMorvaSubParts(true);
        // This calls ShowMessage and not Message, because Message would hold back an effect
        // without success, even one whose isDirectableOnNoEffect asks for its words.
        if (effect.isSuccess() || effect.isDirectableOnNoEffect) ShowMessage(effect, effect.target);
        return true;
    }
    // Elements may hold less now.
    bool StatusEffectEnd(EffectStatusEffectEnd& effect) override { return UpdateStatus(effect.target), UpdateElements(effect); }
    bool RemoveStatusEffect(EffectRemoveStatusEffect& effect) override { return Message(effect); }
    bool ContinuousDamage(EffectContinuousDamage& effect) override {
        // ShowNumber returns true in any case, so the result tells whether there was a target.
        return UpdateHp(effect.target) && ShowNumber({.target = effect.target, .amount = effect.damageAmount});
    }
    bool ModifyElementAmount(EffectModifyElementAmount& effect) override { return Message(effect), UpdateElements(effect); }
    bool ModifyElementAmounts(EffectModifyElementAmounts& effect) override { return Message(effect), UpdateElements(effect); }
    bool ChangeElement(EffectChangeElement& effect) override {
        // A failed change returns before the panel is told, so it keeps the element it shows.
        if (!effect.isSuccess() || !effect.target) return true;
        if (CharacterPanel* panel = hud.GetPanel(*effect.target)) panel->ChangeElement();
        Message(effect);
        return UpdateElements(effect);
    }
    bool KillInstantly(EffectInstantDeath& effect) override {
        // The counter comes before the checks, so that it is also right after a death off the
        // field or an effect without a target.
        hud.UpdateSurvivorsCounter();
        if (!effect.target || !effect.target->isOnField) return true;
        UpdateAlive(effect.target);
        UpdateHp(effect.target);
        if (effect.isDeadOnInitialized && hud.sceneScript) hud.sceneScript->enemyTeam->ShowMorvaSubParts(false);
        return true;
    }
    bool FatalWound(EffectFatalWound& effect) override {
        UpdateHp(effect.target);
        // An instant death gets no number, since the amount would say nothing about it. HP and
        // message follow in both cases.
        if (!effect.isInstantDeath && effect.target)
            ShowNumber({.agent = effect.agent,
                        .target = effect.target,
                        .amount = effect.damageAmount,
                        .isCritical = effect.isCritical,
                        .effectivity = effect.effectivity});
        return Message(effect);
    }
    bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) override {
        return hud.UpdateReverseRushLevel(), MessageTo(effect, effect.directionTargets);
    }
    bool TeamStatusEffectEnd(EffectTeamStatusEffectEnd&) override { return hud.UpdateReverseRushLevel(), true; }  // it may have been locked
    bool Escape(EffectEscape& effect) override { return UpdateHp(effect.target); }
    bool ModifyImmortality(EffectModifyImmortality& effect) override { return UpdateHp(effect.target); }
    bool ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) override { return Message(effect); }
    bool ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) override {
        return Message(effect), UpdateStatus(effect.target);
    }
    bool Resurrect(EffectResurrect& effect) override {
        if (!effect.target) return false;
        hud.UpdateSurvivorsCounter();
        UpdateAlive(effect.target);
        return UpdateHp(effect.target);
    }
    bool DownMorva(EffectMorvaDown& effect) override {
        if (!effect.target) return false;
        // Without a scene there is no side to change, and the effect counts as handled.
        TeamView* side = hud.sceneScript ? &hud.sceneScript->GetTeamById(effect.target->team.id) : nullptr;
        if (!side) return true;
        // One effect class serves both ends of a down. At its end the sub parts come back and
        // nothing else happens; at its beginning they are hidden, after the status has been
        // refreshed.
        if (!effect.isBegun) return side->ShowMorvaSubParts(true), true;
        UpdateStatus(effect.target);
        side->ShowMorvaSubParts(false);
        SoundManager::Instance().PlaySound(GLineCrossed);
        // The lines belong to giants alone. A small down passes just the small line; a greater one
        // passes the small line first and then the other, so both calls are made for it.
        if (!effect.target->isMorva()) return true;
        side->OverSmallGLine();
        if (!effect.isSmall) side->OverGLine();
        return true;
    }
    bool ChangeMode(EffectChangeMode& effect) override {
        if (!effect.target) return false;
        // A giant changes as a whole, so the panel of each of its parts is refreshed, not just
        // that of the target.
        ForParts(*effect.target, [this](Character& one) {
            if (CharacterPanel* panel = hud.GetPanel(one)) panel->UpdateWithCharacter(&one, true);
        });
        return true;
    }
    bool ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) override {
        return hud.UpdateReverseRushLevel(), MessageTo(effect, effect.directionTargets);
    }
    bool ModifyDeadlineTurn(EffectModifyDeadlineTurn&) override { return hud.UpdateTurnCount(), true; }
    bool DecorateDamageDirection(EffectDecorateDamageDirection& effect) override {
        // False unless the decoration is RepeatAttack and a number still stands that can carry it.
        return hud.sceneScript && effect.decorationType == EffectDecorateDamageDirection::DecorationType::RepeatAttack &&
               hud.sceneScript->damageVisualizer->DecorateRepeatAttack();
    }
    bool SwitchStatusEffect(EffectStatusEffectSwitch& effect) override { return UpdateStatus(effect.target); }
    bool PlayMessage(EffectPlayMessage& effect) override { return Message(effect); }
    bool ModifyHp(EffectModifyHp& effect) override { return UpdateHp(effect.target); }
    bool OpenOrCloseStatusEffectAddition(EffectStatusEffectAddition& effect) override { return UpdateStatuses(effect.team); }
    // The whole team of the target is refreshed, not the target alone. Without a target the team
    // is null and UpdateStatuses does nothing.
    bool ChangeStatusEffectCharacter(EffectChangeStatusEffectCharacter& effect) override {
        return UpdateStatuses(effect.target ? &effect.target->team : nullptr);
    }

private:
    bool UpdateHp(const Character* target) {
        if (!target) return false;
        // A panel that may not be updated now, or that does not exist, is passed over. The result
        // stays true, because it speaks of the target and not of the panel.
        if (CharacterPanel* panel = hud.IsUpdatable(*target) ? hud.GetPanel(*target) : nullptr) panel->UpdateHp();
        return true;
    }
    // Unlike UpdateHp and UpdateStatus, this follows the pointer without a check, so callers must
    // have ruled out null.
    void UpdateAlive(const Character* target) {
        if (CharacterPanel* panel = hud.GetPanel(*target)) panel->UpdateAlive();
    }
    bool UpdateStatus(const Character* target) {
        if (target) hud.UpdateStatus(*target);
        return true;
    }
    bool UpdateStatuses(const Team* team) {
        if (team)
            for (const Character* survivor : team->survivorsOnField) hud.UpdateStatus(*survivor);
        return true;
    }
    bool UpdateElements(const Effect& effect) {
        if (effect.target) hud.UpdateElementAmount(effect.agent, *effect.target);
        return true;
    }
    bool ShowNumber(const DamageParameter& number) {
        if (hud.sceneScript) hud.sceneScript->damageVisualizer->ShowDamage(number);
        return true;
    }
    // A broken side part still tells what happens to it while its giant lives.
    void ShowMessage(const Effect& effect, const Character* target) {
        if (!target || !hud.sceneScript) return;
        const MorvaPart* part = target->morvaPart;
        // Example: a sub part with 0 HP speaks while the main part has 500 HP, and falls silent
        // once that has 0. Anyone else with 0 HP, the main part included, gets no message.
        const bool livesOn = part && part->isSub() && part->morva && part->morva->mainPart->character.status->hp > 0;
        if (target->status->hp != 0 || livesOn) hud.sceneScript->messages->Play(*target, effect.GetMessageOnActivate());
    }
    bool Message(const Effect& effect) {
        if (effect.isSuccess()) ShowMessage(effect, effect.target);
        return true;
    }
    bool MessageTo(const Effect& effect, const std::vector<Character*>& targets) {
        // Each target is judged on its own by ShowMessage, so a dead one among them does not
        // silence the others.
        if (effect.isSuccess())
            for (const Character* target : targets) ShowMessage(effect, target);
        return true;
    }
    static void ForParts(Character& character, const std::function<void(Character&)>& action) {
        // Somebody who is no giant, or a part that is tied to none, is handled alone, so that
        // callers need not tell the cases apart.
        if (!character.isMorva() || !character.morvaPart->morva) return action(character);
        for (MorvaPart* part : character.morvaPart->morva->parts) action(part->character);
    }

    // Held by reference: the controller must outlive this activator.
    Controller& hud;
};

}  // namespace

// The class is local to these lines, so callers get it as a plain EffectActivator and own it.
std::unique_ptr<EffectActivator> CreateEffectActivator(Controller& controller) { return std::make_unique<HudEffectActivator>(controller); }

}  // namespace Orvane::Battle::UI
