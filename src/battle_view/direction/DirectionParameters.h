// What a command will do, read before it is shown: who acts, who is aimed at and who is hit, how much damage
// comes together, what drops.
#pragma once

#include "battle/command/Effect.h"
#include "engine/Math.h"
#include "engine/Object.h"

namespace Orvane::Battle {

class BattleActor;
class BattleDirection;
class DirectionCommandExecutor;

using Actors = std::vector<Ref<BattleActor>>;  // those of a wave that is gone read as none
bool AddOnce(Actors& actors, BattleActor* actor);  // false: none, or it was there
int GetPartIndex(const Character& character);      // of a Morva's part; 0: anybody else

// One target of one effect, as the actor who acts sees it.
struct TargetInformation {
    static constexpr int32_t InvalidDamageAmount = -1;

    Ref<BattleActor> actor;  // who is aimed at: the one covered, when another takes the blow
    int morvaPartIndex = 0;
    Ref<BattleActor> originalActor;  // who takes it
    int originalMorvaPartIndex = 0;
    bool isHit = false;
    bool isCritical = false;
    int32_t damageAmount = InvalidDamageAmount;
    Ref<BattleActor> causer;

    TargetInformation(BattleActor* target, int morvaPartIndex, BattleActor* causer, bool isHit)
        : actor(target),
          morvaPartIndex(morvaPartIndex),
          originalActor(target),
          originalMorvaPartIndex(morvaPartIndex),
          isHit(isHit),
          causer(causer) {}

    bool isAttacked() const { return damageAmount != InvalidDamageAmount; }
    bool isDamaged() const { return damageAmount > 0; }
    void OverwriteDirectionTarget(BattleActor* target, int partIndex) {
        actor = target;
        morvaPartIndex = partIndex;
    }
    bool DeadOrBrokenCheck() const;
    Vector3 GetHitEffectPosition() const;
};

// Of a whole command, with those linked to it. Also sets what must stand before the command plays.
class CommandDirectionParameterExtractor final : public EffectActivator {
public:
    explicit CommandDirectionParameterExtractor(BattleDirection& direction) : direction(direction) {}

    int32_t totalDamage = 0;  // of the skill, to the other side
    bool needsTurnBeginDirection = false;
    bool isActivatedFatalWound = false;
    std::vector<EffectCutInActivate*> cutInEffects;
    Actors directionTargets, hitTargets, agents;  // each once, as they came first

    void ExtractParameter(Command* command);  // none: the last result stays
    void Clear();
    const std::vector<EffectDropItem*>* GetDropItemList(const Character* character) const;  // none: it drops nothing

    bool Attack(EffectAttack& effect) override;
    bool FatalWound(EffectFatalWound& effect) override;
    bool Heal(EffectHeal& effect) override;
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override;
    bool ActivateCutIn(EffectCutInActivate& effect) override;
    bool DropItem(EffectDropItem& effect) override;
    bool ChangeDirectionPattern(EffectChangeDirectionPattern& effect) override;
    bool PlayCommonEffect(EffectPlayCommonEffect& effect) override;

private:
    void Visit(Command& command);
    void AddTotalDamage(const EffectAttack& effect);
    void SetDirectionTargets(const Effect& effect);
    void SetScapegoat(const Effect& effect);
    void AddActor(Actors& actors, Character* character);

    BattleDirection& direction;
    Command* originalCommand = nullptr;  // these four: while a command is read
    Command* currentCommand = nullptr;
    bool isActivatingHitEffect = false;
    bool isActivatingSkillEffect = false;
    std::vector<std::pair<const Character*, std::vector<EffectDropItem*>>> dropItemEffectsByCharacter;
};

// Of the effect that comes next: tells the actor who acts about its targets, and reserves what they will show.
class EffectDirectionParameterExtractor final : public EffectActivator {
public:
    explicit EffectDirectionParameterExtractor(DirectionCommandExecutor& commandExecutor) : commandExecutor(commandExecutor) {}

    bool Attack(EffectAttack& effect) override;
    bool FatalWound(EffectFatalWound& effect) override;
    bool Heal(EffectHeal& effect) override;
    bool StatusEffectBegin(EffectStatusEffectBegin& effect) override;
    bool RemoveStatusEffect(EffectRemoveStatusEffect& effect) override;
    bool TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) override;
    bool ContinuousDamage(EffectContinuousDamage& effect) override;
    bool ChangeDirectionPattern(EffectChangeDirectionPattern& effect) override;

private:
    bool IsCovered(const Effect& effect) const;
    void Add(const Character* agent, const Character* target, bool isHit, const EffectAttack* attack = nullptr, bool isCritical = false);
    void ReserveEffect(CommonEffectType type, const Effect& effect);

    DirectionCommandExecutor& commandExecutor;
};

}  // namespace Orvane::Battle
