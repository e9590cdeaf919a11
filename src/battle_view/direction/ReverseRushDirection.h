// A team's whole side makes room for the other one, which charges in. Those who come are introduced, strike one after
// another, and end it with a blast of light; then all that the rush has done is told.
#pragma once

#include "battle_view/direction/FieldDirection.h"
#include "battle_view/direction/ReverseRushCommandExecutor.h"
#include "battle_view/direction/ReverseRushPlayer.h"

namespace Orvane::Battle {

class ReverseRushDirection final : public CutInDirection, public Rush {
public:
    enum class State {
        Idle,
        Begin,
        Load,
        SideOut,
        Timeline,
        Rush,
        RushWait,
        Finish,
        FadeIn,
        ActorWait,
        FadeOut,
        TotalDamage,
        EnemyTeamEffect,
        PlayerTeamEffect,
        Linked,
        End,
    };
    explicit ReverseRushDirection(BattleDirection& direction);

    State currentState() const { return GetState<State>(); }
    bool hasDirection() const override { return !commands.empty(); }
    bool executesCommand() const override { return true; }
    bool IsTargets(Command& command) override {
        return command.stateId == StateId::RunCommand && command.timing == ActionTiming::ReverseRush && command.skill;
    }
    void ProcessTargetCommandInternal(Command& command) override { commands.push_back(&command); }
    void Begin() override;
    void Update(float deltaTime) override;

    // Not any more while what follows it plays.
    bool IsPlayingDirection() const override { return isPlaying() && currentState() != State::Linked; }
    Vector3 GetReverseRushStepPosition() const override { return player.GetReverseRushStepPosition(commandExecutor.attackerNumber); }
    bool OnBlow(BattleActor& actor) override;
    DirectionCommandExecutor* executor() override { return &commandExecutor; }

protected:
    void OnWaitEnd() override;
    void OnDirectionEnd(bool isAborted) override;

private:
    Team& team() const;
    bool isLawOnField() const;
    Vector3 GetReverseRushPosition() const;
    void SideChangeOut();
    void BeginTimeline();
    void RunCommand();
    void FinishDirection();
    void ReturnToField();
    void Fade(bool isIn);
    void ShowTotalDamage();
    bool HasFelled(TeamId teamId) const;  // all who stood on its field
    void ShowTeamEffect(TeamId teamId);
    void EndDirection();
    void WaitCommandExecutor();

    std::deque<Command*> commands;  // the first one plays
    ReverseRushDirectionCommandExecutor commandExecutor;
    ReverseRushPlayer player;
};

}  // namespace Orvane::Battle
