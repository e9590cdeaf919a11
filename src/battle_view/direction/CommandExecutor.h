// Plays one command. Its agent's state graph says when each blow lands; then the next effect is applied to the
// mirror and shown. When the agent's action is over, what nobody told of is applied, the dead fall, and the linked
// commands play, one after another, on executors of their own.
#pragma once

#include "battle/Mirror.h"
#include "battle_view/direction/DirectionParameters.h"

namespace Orvane::Battle {

class DirectionEffectActivator;

class DirectionCommandExecutor {
public:
    explicit DirectionCommandExecutor(BattleDirection& direction);
    virtual ~DirectionCommandExecutor();
    DirectionCommandExecutor(const DirectionCommandExecutor&) = delete;

    BattleDirection& direction;
    Command* command = nullptr;   // none: idle
    Ref<BattleActor> agentActor;  // none: the agent has no actor
    bool isPlaying = false;
    int currentEffectIndex = 0;  // the place of the next effect
    Actors playingActors;        // who takes part; the command waits for all of them
    CommandDirectionParameterExtractor extractor;
    std::function<void(bool isAborted)> onCommandExecutionEnd;

    bool Execute(Command* newCommand);  // false: it plays another one
    virtual void Update(float deltaTime);
    void Abort();  // applies all that is left, without showing it
    const DirectionCommandExecutor& activeExecutor() const;  // that of the linked command while one plays
    Command* activeCommand() const { return activeExecutor().command; }
    int GetNumberOfHitsLeft() const;  // its blows that have not landed yet

    // --- What the state graphs and timelines tell. While a linked command plays, it concerns that one.
    void ActivateEffectsBeforeHit();
    virtual void ActivateEffect(bool keepsTargetList);  // a blow has landed
    void ActivateHit(bool keepsTargetList, int hitIndex, int nextHitIndex);  // one chosen by its number
    virtual void UpdateTargetList();
    void SortHitEffectIndicesIntoOrderOfPlacement();
    void SortHitEffectIndicesIntoOrderOfHitIncludeClone();
    void OnElementBlastBegin(int hitCount) { hitCountOutsideOfElementBlast = hitCount; }
    // What an element blast has shown, or what was skipped: applied without a reaction.
    void ActivateEffectsUntilHitEndWithoutDirection();
    void ActivateEffectsUntilElementBlastTimelineEndWithoutDirection();

    BattleActor* GetActorFromCharacter(const Character* character) const;
    void AddPlayingActor(BattleActor* actor);

protected:
    virtual void InitializeActiveCommand();
    virtual void PlayEvent();
    virtual void OnCommandExecutionEnd(bool isAborted);

    // Effects are told by their places: hits may stand in another order than they were dealt in. Each is applied once.
    bool Activate(int place, EffectActivator& activator);
    void ActivateUntil(int destination);
    void CollectInformationBeforeHit();
    bool IsAnyonePlayingBut(const BattleActor* ignored) const;
    DirectionCommandExecutor* GetPlayingLinkedExecutor() const;

    std::unique_ptr<DirectionEffectActivator> effectActivator;
    EffectDirectionParameterExtractor effectExtractor{*this};

private:
    void MarkDeadAndDown();
    void EnableColorStrategy();
    int ToEffectIndex(int place) const;
    int GetPlace(int effectIndex) const;
    void ActivateAllOfTheEffectRest();
    void ActivateEffectsWithoutDirection(int hitsLeft);
    bool OnActionEnd();
    void FinishInModel();
    bool ExecuteLinkedCommand();
    void DisableDeadActor(const BattleActor* ignored);

    ModelUpdateEffectActivator modelUpdateEffectActivator;
    std::vector<std::unique_ptr<DirectionCommandExecutor>> linkedExecutorList;
    DirectionCommandExecutor* currentLinkedCommandExecuter = nullptr;
    std::vector<int> orderedHitEffectIndices;
    std::vector<bool> isActivated;  // by the effect's index
    int hitCountOutsideOfElementBlast = 0;
    bool isFinishedInModel = false;
};

}  // namespace Orvane::Battle
