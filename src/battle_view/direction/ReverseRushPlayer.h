// What a rush does on the field: who makes room, who charges in, whom they strike and from where it is seen. The reverse
// rush and the one that a commander calls lead it.
#pragma once

#include "battle/Types.h"
#include "battle_view/direction/DirectionParameters.h"

namespace Orvane {
class SceneObject;
class TimelinePlayer;
namespace Resource {
struct Effect;
struct ReverseRushBattleResource;
}  // namespace Resource
}  // namespace Orvane

namespace Orvane::Battle {

class BattleCamera;
class BattleDirectionActorContainer;
class Team;

class ReverseRushPlayer {
public:
    explicit ReverseRushPlayer(BattleDirection& direction) : direction(direction) {}

    // Those who live: the field of the team that rushes, its backups, and the field that it rushes at.
    Actors actorsForward, actorsBackward, targetActors;
    void InitializeByTeam(const Team& team);
    void InitializeForViewer(const BattleDirectionActorContainer& container, bool isPlayerSide);  // without a battle

    void SideOutActorsForward() const;
    void SetInvisibleActorsForward() const;
    void MoveEscapePositionActorsForward() const { MoveToEscapePosition(actorsForward); }  // out of the picture
    void MoveEscapePositionActorsBackward() const { MoveToEscapePosition(actorsBackward); }
    void MoveInitialPositionActorsForward() const { MoveToInitialPosition(actorsForward); }
    void MoveInitialPositionActorsBackward() const { MoveToInitialPosition(actorsBackward); }

    // --- The camera.
    void FocusCamera(TeamId teamId);  // hides the other side
    void SetReverseRushCamera(Vector3 position);
    void SetCameraAnimation() const;
    void SetCameraDefault();
    void SetCameraFade(bool isIn);  // out: from white back to the field

    // --- Light and sound, by the side that comes.
    void PlayLoopEffect(bool isLawSide, Vector3 position);
    void StopLoopEffect();
    void ShakeTargets() const;
    void PlayFinishDirection(bool isLawSide, Vector3 position) const;  // everyone whom they struck reels

    // Introduces those who live, over the whole screen. Without any, or while another one plays, the callback is dropped.
    void PlayTimeline(bool isFromLawToChaos, const std::vector<Character*>& members, std::function<void()> onFinish);

    // Before those whom they strike, and there the place of each who strikes.
    Vector3 GetReverseRushPosition(bool isTargetSideRight) const;
    Vector3 GetReverseRushStepPosition(int attackerNumber) const;

private:
    static void MoveToEscapePosition(const Actors& actors);
    static void MoveToInitialPosition(const Actors& actors);
    const Resource::ReverseRushBattleResource& resource() const;
    BattleCamera* camera() const;
    SceneObject* PlayEffect(const Resource::Effect& effect, Vector3 position, bool loops) const;
    int side() const { return isPlayerTeam ? 1 : -1; }  // of the team that rushes

    BattleDirection& direction;
    bool isPlayerTeam = true;
    TeamId currentCameraFocussedTeamId = TeamId::None;
    bool isRiverslashInBlackHole = false;
    Ref<SceneObject> loopEffect;
    std::function<void()> stopLoopSound;
    Ref<TimelinePlayer> timeline;
};

}  // namespace Orvane::Battle
