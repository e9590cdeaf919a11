/*
 * Stages a rush on the field: it moves the actors, turns the camera and plays the light, sound and
 * introduction. One of the two Initialize methods has to run first, as it fills the three actor
 * lists and sets the rushing side, on which placing and mirroring are built. The loop effect, its
 * sound and the timeline are kept between calls, so that a later call can stop the loop or refuse
 * a second introduction.
 */
#include "battle_view/direction/ReverseRushPlayer.h"

#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/flow/CharacterPictures.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/timeline/TimelinePlayer.h"

namespace Orvane::Battle {

namespace {
constexpr float EscapeLength = 10;
constexpr const char* Introduction = "Rush";
}  // namespace

const Resource::ReverseRushBattleResource& ReverseRushPlayer::resource() const {
    static const Resource::ReverseRushBattleResource none;
    const auto known = direction.effect->GetReverseRush();
    return known ? *known : none;
}
BattleCamera* ReverseRushPlayer::camera() const { return direction.camera.Get(); }

// --- Who takes part

void ReverseRushPlayer::InitializeByTeam(const Team& team) {
    // Takes a snapshot of the living: a later swap in the team leaves these lists as they are, so
    // they keep naming those who left and those who came.
    const auto living = [this](const std::vector<Character*>& members) {
        Actors actors;
        for (const Character* member : members)
            if (member && !member->isDead) AddOnce(actors, direction.GetActorFromCharacter(member));
        return actors;
    };
    isPlayerTeam = team.isPlayerTeam();
    actorsForward = living(team.membersOnField);
    actorsBackward = living(team.backupMembers);
    targetActors = living(team.opposingTeam->membersOnField);
}

void ReverseRushPlayer::InitializeForViewer(const BattleDirectionActorContainer& container, bool isPlayerSide) {
    const auto present = [](const BattleDirectionActorContainer::Slots& slots) {
        Actors actors;
        std::ranges::copy_if(slots, std::back_inserter(actors), [](const auto& actor) { return bool(actor); });
        return actors;
    };
    const auto &own = container.GetSide(isPlayerSide ? TeamId::Player : TeamId::Enemy),
               &other = container.GetSide(isPlayerSide ? TeamId::Enemy : TeamId::Player);
    isPlayerTeam = isPlayerSide;
    actorsForward = present(own.membersOnField);
    actorsBackward = present(own.membersOnBackup);
    targetActors = present(other.membersOnField);
}

void ReverseRushPlayer::SideOutActorsForward() const {
    for (const auto& actor : actorsForward)
        if (actor) actor->SendFsmEvent("SideChangeOut");
}

void ReverseRushPlayer::SetInvisibleActorsForward() const {
    for (const auto& actor : actorsForward)
        if (actor) actor->SetVisible(false);
}

// Measured from the initial position, so a second call moves nobody further: with an initial x of
// -4 and a ReverseBySide of -1, x becomes -14.
void ReverseRushPlayer::MoveToEscapePosition(const Actors& actors) {
    for (const auto& actor : actors)
        if (actor) actor->Move(actor->GetInitialPos() + Vector3(EscapeLength * float(actor->ReverseBySide()), 0, 0));
}

void ReverseRushPlayer::MoveToInitialPosition(const Actors& actors) {
    for (const auto& actor : actors)
        if (actor) actor->Move(actor->GetInitialPos());
}

// --- The camera

void ReverseRushPlayer::FocusCamera(TeamId teamId) {
    // The exchange stores the new side and yields the old one, so a camera already on that side is
    // left alone. The side is remembered even without a camera.
    if (std::exchange(currentCameraFocussedTeamId, teamId) == teamId || !camera()) return;
    if (teamId == TeamId::Player) camera()->SetPlayerSideCameraWithTeamAlphaControl();
    else camera()->SetEnemySideCameraWithTeamAlphaControl();
}

void ReverseRushPlayer::SetReverseRushCamera(Vector3 position) {
    // Forgets the side, or the next FocusCamera on the same one would be skipped although the
    // camera has moved away.
    currentCameraFocussedTeamId = TeamId::None;
    if (camera()) camera()->SetReverseRushCamera(position);
}

void ReverseRushPlayer::SetCameraAnimation() const {
    if (const auto known = direction.effect->GetReverseRush(); known && camera()) camera()->SetAnimationCamera({known, &known->clip});
}

void ReverseRushPlayer::SetCameraDefault() {
    currentCameraFocussedTeamId = TeamId::None;
    if (camera()) camera()->SetDefaultCamera();
}

void ReverseRushPlayer::SetCameraFade(bool isIn) {
    constexpr float CameraFadeTime = 1.5f;
    if (!camera()) return;
    bool& isBlackHole = camera()->functionContainer->fade.blackHole;
    // Fading in only notes whether the black hole is on. Fading out turns it on again if it was,
    // and the exchange clears the note; otherwise white goes from opaque to clear in 1.5 seconds.
    if (isIn) isRiverslashInBlackHole = isBlackHole;
    else if (std::exchange(isRiverslashInBlackHole, false)) isBlackHole = true;
    else camera()->SetFade({1, 1, 1, 1}, {1, 1, 1, 0}, CameraFadeTime, BattleCamera::FadePlaneSortingLayer::HitEffect, {});
    if (direction.field) direction.field->SwithLensFlare(true);
}

// --- Light and sound

SceneObject* ReverseRushPlayer::PlayEffect(const Resource::Effect& effect, Vector3 position, bool loops) const {
    // Only x is mirrored: an offset x of 2 stays 2 for the player's team and becomes -2 for the
    // enemy's.
    const Vector3 place = position + Vector3(float(side()) * effect.offset.x, effect.offset.y, effect.offset.z);
    return loops ? direction.effect->PlayEffectLoop(effect.normal, !isPlayerTeam, place)
                 : direction.effect->PlayEffect(effect.normal, !isPlayerTeam, place);
}

void ReverseRushPlayer::PlayLoopEffect(bool isLawSide, Vector3 position) {
    const Resource::Effect& effect = isLawSide ? resource().lawLoopEffect : resource().chaosLoopEffect;
    loopEffect = PlayEffect(effect, position, true);
    stopLoopSound = [sound = SoundManager::PlaySound(effect.cueName)] { SoundManager::Instance().Stop(sound); };
}

void ReverseRushPlayer::StopLoopEffect() {
    // The stop function is taken out before it is called, so a second call does not stop the sound
    // twice, and with no loop begun there is nothing to call.
    if (const auto stop = std::exchange(stopLoopSound, nullptr)) stop();
    if (loopEffect) loopEffect->Destroy();
}

void ReverseRushPlayer::PlayFinishDirection(bool isLawSide, Vector3 position) const {
    const Resource::Effect& effect = isLawSide ? resource().lawFinishEffect : resource().chaosFinishEffect;
    PlayEffect(effect, position, false);
    SoundManager::PlaySound(effect.cueName);
    // Loops over a copy, so an event that changes targetActors cannot upset the loop.
    for (const auto& target : Actors(targetActors))
        if (target) target->SendFsmEventByOrvaneEvent(OrvaneEvent::Damage);
}

// --- Who they are

void ReverseRushPlayer::PlayTimeline(bool isFromLawToChaos, const std::vector<Character*>& members, std::function<void()> onFinish) {
    TimelinePlay play;
    play.isFlip = !isPlayerTeam;
    play.army = isFromLawToChaos ? 1 : 0;
    for (const Character* member : members)
        if (member && !member->isDead)
            play.cutIn.members.push_back(direction.view.pictures ? direction.view.pictures->GetTop(member->data->uid) : nullptr);
    const auto introduction = GetTimeline(Introduction);
    // Nothing clears the timeline by hand: a later introduction relies on the Ref turning empty
    // once its scene object is destroyed.
    if (timeline || play.cutIn.members.empty() || !introduction || !direction.view.root) return;
    timeline = &direction.view.root->AddChild(Introduction).Add<TimelinePlayer>();
    timeline->Play(introduction, std::move(play), [played = timeline, onFinish = std::move(onFinish)] {
        played->GetSceneObject()->Destroy();
        onFinish();
    });
}

// What all of them have dealt is felt when it is told.
void ReverseRushPlayer::ShakeTargets() const {
    if (camera()) camera()->Shake("blow", 0.8f, 1, 1, 0, 0.2f);
    SoundManager::PlaySound("SE_HitEarth");
    for (const auto& target : Actors(targetActors))
        if (target) target->SendFsmEventByOrvaneEvent(OrvaneEvent::Damage);
}

// --- Where

Vector3 ReverseRushPlayer::GetReverseRushPosition(bool isTargetSideRight) const {
    // Looks for the active target with the smallest distance from x 0 and stops short of it by its
    // radius, towards the middle. With targets at 3 and 5 and a radius of 1 for the nearer, x is 2
    // times its ReverseBySide. With no active target x is 0.
    const BattleActor* nearest = nullptr;
    float distance = 0;
    for (const auto& target : targetActors) {
        if (!target || !target->GetSceneObject()->IsActive()) continue;
        const float x = std::abs(target->positions.GetActiveInitialPosition().x);
        if (nearest && x > distance) continue;
        nearest = target.Get();
        distance = x;
    }
    const float z = direction.view.objectReference->GetDownstagePositionBySide(isTargetSideRight);
    return nearest ? Vector3((distance - nearest->positions.GetActiveRadius()) * float(nearest->ReverseBySide()), 0, z) : Vector3(0, 0, z);
}

Vector3 ReverseRushPlayer::GetReverseRushStepPosition(int attackerNumber) const {
    const Vector3 offset = resource().GetStepOffset(attackerNumber);
    // Starts from the point before the targets and adds a mirrored step: with that point at x -2,
    // a distance of 3 and an offset x of 0.5, the player's team strikes from 1.5. For the enemy's,
    // a point at 2 gives -1.5.
    return GetReverseRushPosition(isPlayerTeam) +
           Vector3(float(side()) * (resource().distanceFromTargetSide + offset.x), offset.y, offset.z);
}

}  // namespace Orvane::Battle
