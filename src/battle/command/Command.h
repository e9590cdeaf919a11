// The record of one thing that happened in a battle: who acted on whom with what, and what followed from it.
// The model leaves it in the container; whoever shows, repeats or logs the battle reads it there.
#pragma once

#include "battle/Types.h"
#include "core/Ordered.h"

namespace Orvane::Battle {

class Command final : public IEffectContainer {
public:
    static constexpr int InvalidIndex = -1;
    explicit Command(StateId stateId) : stateId(stateId) {}

    Character* agent = nullptr;
    Character* target = nullptr;
    Character* singleScapegoat = nullptr;  // takes single-target hits in the target's place
    Character* teamScapegoat = nullptr;    // draws the whole action
    std::vector<std::pair<Character*, Character*>> singleScapegoatByTarget;
    int32_t actionId = 0;  // row of `BattleDirectionAction`
    // First what happened before the hits, then the hits, each one effect, then the rest of the skill, then
    // what its element and the kills brought.
    std::vector<Effect*> effectList;
    int effectIndexOfHitBegin = InvalidIndex;
    int effectIndexOfHitEnd = InvalidIndex;
    int effectIndexOfSkillEffectEnd = 0;
    std::vector<Character*> deadList;
    StateId stateId;
    Command* nextCommand = nullptr;  // the one queued before it
    Skill* skill = nullptr;
    int32_t skillCooldownTurn = 0;
    TargetType targetType = TargetType::None;
    int32_t skillContinuousCount = 0;
    ActionTiming timing = ActionTiming::Invalid;  // of an action
    std::vector<Command*> linkedCommandList;      // play right after it
    int currentLinkedCommandIndex = 0;
    MorvaPart* overGLinePart = nullptr;
    MorvaPart* overSmallGLinePart = nullptr;
    Character* downCharacter = nullptr;
    std::vector<Effect*> currentSideEffects;  // wait for the effect that caused them
    bool isChangingStaticVisual = false;
    bool isHitCountAdditionByClone = false;
    int32_t directionId = 0;  // 1: the Zenbel at the begin of a turn

    int numberOfHitEffect() const;
    int numberOfOriginalHitEffect() const;  // without those of clones
    Command* currentLinkedCommand() const;

    void AddEffect(Effect* effect) override { effectList.push_back(effect); }
    Command& command() override { return *this; }
    void AddSideEffect(Effect* effect) { currentSideEffects.push_back(effect); }
    void FixCurrentEffect();  // gives what waits to the last effect, which may stand in a group
    void BeginHitEffect() { effectIndexOfHitBegin = int(effectList.size()); }
    void EndHitEffect() { effectIndexOfHitEnd = int(effectList.size()) - 1; }
    void FixSkillEffect();
    void SetSkill(Skill* newSkill);
    void RegisterDead(Character* dead);
    void SetOverGLinePart(MorvaPart* part, bool isOnce);
    void SetOverSmallGLinePart(MorvaPart* part, bool isOnce);
    void SetDownCharacter(Character* character);
    void ProcessDeaths();     // each once
    void ProcessOnDamaged();  // deaths, G-lines and downs, once all damage is done

    void Convert(ObjectConverter& converter);
};

class CommandContainer {
public:
    void EnqueueCommand(Command* command);
    std::deque<Command*>* GetQueueByState(StateId stateId);  // none: nothing was ever queued
    Command* DequeueCommand(StateId stateId);
    void ConvertCommands(ObjectConverter& converter, StateId stateId);

private:
    struct Queue {
        std::deque<Command*> commands;
        Command* latest = nullptr;
    };
    std::map<StateId, Queue> queueByState;
};

}  // namespace Orvane::Battle
