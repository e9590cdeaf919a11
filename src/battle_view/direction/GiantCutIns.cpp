// Before a giant acts, its side is seen, and whoever leads it.
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle {
namespace {

// Leaves out commands without an agent, which both cut-ins below dereference right after this
// test.
bool Acts(const Command& command) { return command.agent && !command.isChangingStaticVisual && IsValidActionId(command.actionId); }

// Presents the giant of each marked side in turn: camera to that side, whole body in, a pause,
// whole body out. After the last one the camera goes back to its default. With both sides marked,
// the player's comes first, then the enemy's, and the camera is reset once.
class MorvaCutInDirection final : public CutInDirection {
public:
    using CutInDirection::CutInDirection;
    enum class State { Idle, Begin, MoveCamera, Show, WaitTime, ResetCamera };

    bool hasDirection() const override { return directs[0] || directs[1]; }
    bool IsTargets(Command& command) override { return Acts(command) && command.agent->isMorva(); }
    void ProcessTargetCommandInternal(Command& command) override {
        // Marks a side, not a command, so several commands of the same giant still give one
        // presentation. A core character uid of 0 leaves the side unmarked.
        if (command.agent->morvaPart->morva->coreCharacterUid() != 0) directs[size_t(ToIndex(command.agent->team.id))] = true;
    }

    void Begin() override {
        if (BeginInternal() && hasDirection()) MoveCamera();
    }

protected:
    void OnWaitEnd() override {
        Team& team = direction.viewModel().team(teamId);
        switch (GetState<State>()) {
            case State::MoveCamera:
                ChangeState(State::Show);
                if (team.morva) hud().ShowWholeBody(team, WaitCallback("CutInUI"));
                return;
            case State::Show: ChangeState(State::WaitTime); return WaitDuration(0.6f);
            case State::WaitTime:
                hud().HideWholeBody(team, WaitCallback("HideUI"));
                // The mark must go before `hasDirection` is asked again, or the same side would be
                // presented without end. If the other side follows, its camera move is waited for
                // together with the hiding of this one.
                directs[size_t(ToIndex(teamId))] = false;
                if (hasDirection()) return MoveCamera();
                ChangeState(State::ResetCamera);
                WaitCamera();
                if (direction.camera) direction.camera->SetDefaultCamera();
                return;
            case State::ResetCamera: return OnDirectionEnd(false);
            default: return;
        }
    }

private:
    // Chooses the side anew each time from the marks that are left, and keeps it in `teamId` for
    // the steps that follow.
    void MoveCamera() {
        teamId = directs[size_t(ToIndex(TeamId::Player))] ? TeamId::Player : TeamId::Enemy;
        ChangeState(State::MoveCamera);
        WaitCamera();
        if (!direction.camera) return;
        if (teamId == TeamId::Player) direction.camera->SetPlayerSideCamera();
        else direction.camera->SetEnemySideCamera();
    }

    std::array<bool, 2> directs{};  // whose giant is still to be presented
    TeamId teamId = TeamId::Player;
};

// Vorgath only speaks.
class VGCutinDirection final : public CutInDirection {
public:
    using CutInDirection::CutInDirection;

    bool hasDirection() const override { return characterId != 0; }
    bool IsTargets(Command& command) override {
        return Acts(command) && command.agent->data && command.agent->data->type() == Data::CharacterType::VG;
    }
    // Keeps one speaker only: if several commands match, the last one processed is heard.
    void ProcessTargetCommandInternal(Command& command) override { characterId = command.agent->data->uid; }

protected:
    // The only step. The voice is started and not waited for, so the staging ends while it may
    // still be heard. The id is reset before the end is told, so that `hasDirection` is already
    // false for whoever listens.
    void OnWaitEnd() override {
        if (VoicePlayer* voices = direction.view.voicePlayer) voices->PlayMorvaCutIn(characterId);
        characterId = 0;
        OnDirectionEnd(false);
    }

private:
    uint32_t characterId = 0;
};

}  // namespace

std::unique_ptr<CutInDirection> CreateMorvaCutInDirection(BattleDirection& direction) {
    return std::make_unique<MorvaCutInDirection>(direction);
}
std::unique_ptr<CutInDirection> CreateVGCutinDirection(BattleDirection& direction) { return std::make_unique<VGCutinDirection>(direction); }

}  // namespace Orvane::Battle
