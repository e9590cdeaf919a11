// The battle's camera during an action.
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/graphics/FieldProxy.h"

namespace Orvane::Battle {
namespace {

// Steers the BattleCamera while an actor acts: it changes the view, fades the field, opens a black
// hole, shakes, or locks the handling of obstacles. The actions read their settings from
// ActionWords when built and reach the camera through direction, doing nothing to it if there is
// none. CameraChange sets its view in the first Act and may then stay to follow or to wait for a
// move. CameraFade lasts as long as the camera's fade, and BlackHole builds on it; CameraShake and
// ObstacleControl finish in the Act that starts them.
class CameraChange : public OrvaneActionWithDelay {
public:
    explicit CameraChange(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          cameraType(words.Choice<CameraType>("")),
          followCameraType(words.Choice<FollowCameraType>("followCameraType")),
          focusType(words.Choice<FocusType>("focusType")),
          isLongRange(words.Has("LongRange")),
          partyOffsetType(words.Choice<PartyOffset>("partyOffsetType")),
          approach{words.Number("fromApproachLength"), words.Number("toApproachLength"), words.Number("fromApproachTime"),
                   words.Number("toApproachTime")},
          waitCameraMove(words.Has("waitCameraMove")),
          isBlownCamera(words.Has("isBlownCamera")),
          isInactivatedOnMorva(words.Has("isInactivatedOnMorva")),
          isFocusTypeChangable(words.Has("isFocusTypeChangable")),
          attachNode(words.Text("attachNode")),
          offset(words.Vector("offset")) {}

protected:
    void Enter() override {
        camera = direction ? direction->camera.Get() : nullptr;
        const BattleActor* main = actor->targetInfo.mainTarget.Get();
        // Each flag skips the change for one kind of main target only: isBlownCamera for one blown
        // off, isInactivatedOnMorva for a Morva. Without a main target neither applies.
        const bool isSkipped = (isBlownCamera && main && main->fsm.isBlownOff) || (isInactivatedOnMorva && main && main->isMorva());
        // The methods that Act leads to use camera without a check, so a missing one has to end
        // the action here.
        if (!camera || actor->isCloneChild() || isSkipped) Finish();
    }

    void Act(float) override {
        // The first call picks the view, later ones only keep it going; either returns true once
        // nothing is left to wait for.
        if (isInitialized ? UpdateCamera() : ChangeCamera()) Finish();
    }

private:
    enum class CameraType { Fix, AutoFit, Default, FollowCamera, MoveStartEnd };
    enum class FollowCameraType { TrackAttacker, TrackEffect, TrackTarget, TrackAttackerNode };
    enum class PartyOffset { None, Middle, Foot, Manual };

    // Others may show something that matters more.
    bool CanChangeCameraDependOtherDirection() const {
        // The order of the tests is the precedence. An actor in an element blast still gets the
        // camera during a reverse rush, but not during another's down direction, because that test
        // comes first. The actor's own down direction beats everything.
        if (actor->fsm.isDownDirection()) return true;
        if (direction->IsDownDirection()) return false;
        if (actor->fsm.isPlayingElementBlast()) return true;
        if (direction->IsReverseRushDirection() || direction->IsElementBlastDirection()) return false;
        return actor->fsm.isDeadDirection() || !direction->IsDeadDirection();
    }

    bool ChangeCamera() {  // true: it is done
        if (!CanChangeCameraDependOtherDirection()) return true;
        isInitialized = true;
        target = actor->targetInfo.mainTarget.Get();
        // Whoever guards the main target takes its place as the focus. AutoFit below passes
        // mainTarget itself and so ignores the guard.
        if (target && target->guardTarget) target = target->guardTarget.Get();
        switch (cameraType) {
            case CameraType::Fix: SetFixed(); return true;
            case CameraType::AutoFit: camera->SetAutoFitCamera({actor, actor->targetInfo.mainTarget}); return true;
            case CameraType::Default: camera->SetDefaultCamera(); return true;
            case CameraType::FollowCamera: Follow(); return false;
            // Without waitCameraMove the action ends at once, and the camera is left to complete
            // the move alone.
            case CameraType::MoveStartEnd: Approach(); return !waitCameraMove;
        }
        return true;
    }

    bool UpdateCamera() {
        // Of the types other than FollowCamera, only MoveStartEnd can get here, since the rest
        // finish in ChangeCamera.
        if (cameraType != CameraType::FollowCamera) return !camera->functionContainer->IsMoveFromBeginToEndPlaying();
        // For all but TrackEffect the count starts at 1: the first update lowers it to 0 and goes
        // on, the second reaches -1 and finishes.
        if (--waitFrame < 0) return true;
        if (followCameraType != FollowCameraType::TrackEffect) return false;
        // The effect may not exist yet when the action starts, so it is looked for on each update,
        // and the first one found ends the wait.
        if (SceneObject* shot = direction->effect->GetLastEffect()) {
            camera->SetFollowCamera(*shot, actor->isRightSide(), actor->isMorva());
            return true;
        }
        // While there is no effect, an update takes two off waitFrame, one above and one here, so
        // 120 runs out on the 61st update.
        return --waitFrame < 0;
    }

    void SetFixed() {
        // Leaves before ChangeFocusType, so a return to the default view neither alters the focus
        // nor marks it as changed.
        if (focusType == FocusType::ReturnToDefault) return camera->SetDefaultCamera();
        const FocusType focus = ChangeFocusType();
        using Hide = BattleCamera::PartyHideMode;
        // Judged by the focus after the change: TargetHideOther aimed at two targets has become
        // TargetParty and hides nobody.
        const bool hidesTargets = focus == FocusType::AttackerPartyHideOther || focus == FocusType::AttackerHideOther;
        const bool hidesAttackers = focus == FocusType::TargetPartyHideOther || focus == FocusType::TargetHideOther;
        // An actor that is not flipped hides EnemySide when the targets are to go and PlayerSide
        // when the attackers are; for a flipped one the sides swap.
        const Hide hide = !hidesTargets && !hidesAttackers   ? Hide::None
                          : hidesTargets == actor->isFlipped ? Hide::PlayerSide
                                                             : Hide::EnemySide;
        camera->SetFixCamera(GetFocusPosition(focus), actor->isMorva(), focus, hide);
    }

    void Follow() {
        // TrackEffect has no camera call in this method; UpdateCamera makes it once there is an
        // effect.
        waitFrame = followCameraType == FollowCameraType::TrackEffect ? 120 : 1;
        if (followCameraType == FollowCameraType::TrackAttackerNode) {
            // If the node is not found, the camera keeps its present view and the action still
            // runs out its count.
            if (SceneObject* node = actor->SearchNode(attachNode))
                camera->SetFollowCameraWithFollowOffset(*node, actor->ReverseXAxisBySide(offset), actor->isMorva());
            return;
        }
        BattleActor* followed = followCameraType == FollowCameraType::TrackAttacker ? actor
                                : followCameraType == FollowCameraType::TrackTarget ? target
                                                                                    : nullptr;
        // Both the followed actor and its model transform may be missing; then the view stays as
        // it is.
        if (followed && followed->GetModelTransform())
            camera->SetFollowCamera(*followed->GetModelTransform(), followed->isRightSide(), followed->isMorva());
    }

    void Approach() {
        ApproachMove move = approach;
        // Works on a copy because approach is const and holds only what the words gave. A Morva on
        // either end sets continuousTime to 0.1, otherwise it is 0.
        move.continuousTime = actor->isMorva() || (target && target->isMorva()) ? 0.1f : 0;
        if (focusType == FocusType::ReturnToDefault) return camera->SetMoveCameraFromCurrentToDefault(move);
        const FocusType focus = ChangeFocusType();
        camera->SetMoveCameraFromCurrentToEnd(GetFocusPosition(focus), move, actor->isMorva(), focus);
    }

    // Who aims at many, or at somebody behind another, shows all of them.
    FocusType ChangeFocusType() const {
        const auto& targets = actor->targetInfo.infoList;
        const bool isTarget = focusType == FocusType::Target || focusType == FocusType::TargetHideOther;
        // Only a focus on a target is open to change, unless isFocusTypeChangable admits the
        // others too. The test for an empty list also protects front() below.
        if ((!isTarget && !isFocusTypeChangable) || targets.empty()) return focusType;
        const BattleActor* first = targets.front().actor.Get();
        FocusType changed = focusType;
        // Three targets, or one with a scapegoat, give TargetParty. A lone Morva at long range
        // gives Core while it is down and TargetParty otherwise; at short range the focus stays.
        if (targets.size() > 1 || (first && (first->teamScapegoat || first->singleScapegoatByTarget))) changed = FocusType::TargetParty;
        else if (first && first->isMorva() && isLongRange) changed = first->condition.isDown() ? FocusType::Core : FocusType::TargetParty;
        // The flag is only ever raised here: a later change that keeps its focus does not clear
        // it.
        camera->isFocusTypeChanged |= changed != focusType;
        return changed;
    }

    // Turns a focus into a point in the field. A missing target or node gives the zero vector, not
    // an error.
    Vector3 GetFocusPosition(FocusType focus) const {
        // Drops x, so a zoom offset moves the view in height and depth but not along the line
        // between the sides.
        const auto sideways = [](Vector3 vector) { return Vector3{0, vector.y, vector.z}; };
        const auto own = [&](Vector3 vector) { return actor->ReverseXAxisBySide(vector); };
        switch (focus) {
            case FocusType::Attacker:
            case FocusType::AttackerHideOther:
                return actor->GetSceneObject()->GetPosition() + sideways(camera->GetCharacterZoomOffset(actor->size));
            case FocusType::Target:
            case FocusType::TargetHideOther: {
                if (!target) return {};
                // At long range the target's size decides the zoom, otherwise the attacker's.
                const Vector3 zoom =
                    isLongRange ? sideways(camera->GetCharacterZoomOffset(target->size)) : camera->GetCharacterZoomOffset(actor->size);
                // Short range shifts the view by the target's radius: a radius of 2 with a
                // ReverseBySide of 1 gives -2. The x of zoom is used in neither case.
                const float beside = isLongRange ? 0 : -target->positions.GetActiveRadius() * float(target->ReverseBySide());
                return target->positions.GetActiveInitialPosition() + Vector3{beside, zoom.y, zoom.z};
            }
            case FocusType::AttackerParty:
            case FocusType::AttackerPartyHideOther: {
                // Only Middle has an effect for the attacker's party, and the offset is subtracted
                // here, whereas the target's party adds it.
                const Vector3 zoom = partyOffsetType == PartyOffset::Middle ? own(camera->GetPartyZoomOffset(actor->size)) : Vector3();
                return camera->GetPartyZoomPosition(actor->isRightSide(), actor->teamSize) - zoom;
            }
            case FocusType::TargetParty:
            case FocusType::TargetPartyHideOther: {
                if (!target) return {};
                // A melee attacker that is no Morva sets the zoom by its own size; in other cases
                // the size of the target's team counts.
                const auto size = actor->fsm.isMeleeAttacking() && !actor->isMorva() ? actor->size : target->teamSize;
                return camera->GetPartyZoomPosition(!actor->isRightSide(), size) + GetTargetPartyOffset();
            }
            case FocusType::AttackerNode: {
                const SceneObject* node = actor->SearchNode(attachNode);
                return node ? node->GetPosition() + own(offset) : Vector3();
            }
            case FocusType::Core: {
                // Asks the configured focusType, not focus: when ChangeFocusType has turned Target
                // into Core, the core is the target's, but a Core given by the words is the
                // actor's own.
                const bool isOfTarget = target && (focusType == FocusType::Target || focusType == FocusType::TargetHideOther);
                const BattleActor* bearer = isOfTarget ? target : actor;
                return bearer->positions.GetCorePosition() + bearer->ReverseXAxisBySide(offset) +
                       sideways(camera->GetCharacterZoomOffset(Data::CharacterSize::SizeS));
            }
            default: return {};
        }
    }

    Vector3 GetTargetPartyOffset() const {
        // Foot and Manual read target unchecked, so the caller has to rule out null first.
        switch (partyOffsetType) {
            case PartyOffset::Middle: return actor->ReverseXAxisBySide(camera->GetPartyZoomOffset(actor->size));
            case PartyOffset::Foot: return actor->ReverseXAxisBySide(camera->GetTargetFootZoomOffset(target->size));
            case PartyOffset::Manual: return target->isMorva() ? Vector3() : actor->ReverseXAxisBySide(offset);
            default: return {};
        }
    }

    const CameraType cameraType;
    const FollowCameraType followCameraType;
    const FocusType focusType;
    const bool isLongRange;
    const PartyOffset partyOffsetType;
    const ApproachMove approach;
    const bool waitCameraMove, isBlownCamera, isInactivatedOnMorva, isFocusTypeChangable;
    const std::string attachNode;
    const Vector3 offset;
    BattleCamera* camera = nullptr;
    BattleActor* target = nullptr;  // only while the view is chosen
    // Counts updates, not seconds; set by Follow and used up by UpdateCamera.
    int waitFrame = 0;
    bool isInitialized = false;
};

Color ToColor(Vector3 rgb, float alpha) { return {rgb.x, rgb.y, rgb.z, alpha}; }

// A colour over the field, before which the actor stays bright; with a growing hole, everyone does.
class CameraFade : public OrvaneAction {
public:
    explicit CameraFade(const ActionWords& words)
        : beginColor(ToColor(words.Vector("beginColor"), words.Number("beginAlpha"))),
          endColor(ToColor(words.Vector("endColor"), words.Number("endAlpha", 0.5f))),
          fadeTime(words.Number("fadeTime")),
          includeTarget(words.Has("includeTarget")),
          disableLensFlareAnimation(words.Has("disableLensFlareAnimation")) {}

protected:
    bool isChangingStaticVisualEnabled() const override { return true; }
    // Enter calls this while starting the fade, so an override changes who stays bright without
    // repeating the rest.
    virtual std::vector<Ref<BattleActor>> GetExcludedActors() const {
        std::vector<Ref<BattleActor>> actors;
        if (includeTarget)
            for (const TargetInformation& target : actor->targetInfo.infoList) actors.push_back(target.actor);
        actors.push_back(actor);
        return actors;
    }
    void Enter() override {
        camera = direction ? direction->camera.Get() : nullptr;
        if (!camera) return Finish();
        // The list is handed over once, so actors who appear during the fade are not added to it.
        camera->SetFade(beginColor, endColor, fadeTime, BattleCamera::FadePlaneSortingLayer::BattleOrtho, GetExcludedActors());
        if (direction->field) direction->field->SwithLensFlare(!disableLensFlareAnimation);
    }
    void OnUpdate(float) override {
        // The Ref may have become empty since Enter; a camera that is gone ends the action instead
        // of leaving it waiting.
        if (!camera || !camera->functionContainer->IsFadePlaying()) Finish();
    }

    const Color beginColor, endColor;
    const float fadeTime;
    const bool includeTarget, disableLensFlareAnimation;
    Ref<BattleCamera> camera;
};

// A fade with a hole that grows for as long as the fade plays, so fadeTime also limits how large
// it gets.
class BlackHole : public CameraFade {
public:
    explicit BlackHole(const ActionWords& words)
        : CameraFade(words),
          centerPos(words.Vector("centerPos")),
          speed(words.Number("speed", 0.4f)),
          blurLength(words.Number("blurLength", 0.5f)) {}

protected:
    bool isChangingStaticVisualEnabled() const override { return false; }
    std::vector<Ref<BattleActor>> GetExcludedActors() const override {
        std::vector<Ref<BattleActor>> actors;
        // Takes in those on the field from both sides, but from the backup only the player's.
        // Direction needs no check, as Enter has already got the camera from it.
        for (TeamId teamId : {TeamId::Player, TeamId::Enemy})
            for (const auto& member : direction->actorContainer->GetActorsOnField(teamId)) actors.push_back(member);
        for (const auto& member : direction->actorContainer->GetSide(TeamId::Player).membersOnBackup) actors.push_back(member);
        actors.push_back(actor);
        return actors;
    }
    void OnUpdate(float deltaTime) override {
        currentTime += deltaTime;
        // With the default values, half a second gives 0.5 * 0.4 = 0.2 for the hole and 0.5 * 0.5
        // = 0.25 for the blur. Neither is capped here.
        if (camera) camera->SetBlackHole(centerPos, currentTime * speed, currentTime * blurLength);
        // The base decides when to finish, so leaving out this call would keep the action running
        // for good.
        CameraFade::OnUpdate(deltaTime);
    }

private:
    const Vector3 centerPos;
    const float speed, blurLength;
    float currentTime = 0;
};

class CameraShake : public OrvaneActionWithDelay {
public:
    explicit CameraShake(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          name(words.Text()),
          oscillationDuration(words.Number("oscillationDuration", 1)),
          blendInTime(words.Number("blendInTime", 0.1f)),
          blendOutTime(words.Number("blendOutTime", 0.1f)),
          amplitude(words.Number("amplitude", 1)),
          frequency(words.Number("frequency", 1)) {}

protected:
    void Act(float) override {
        // Frequency is passed before amplitude, unlike the order of the fields; as both are
        // floats, the compiler would not notice a swap.
        if (direction && direction->camera && !name.empty())
            direction->camera->Shake(name, oscillationDuration, frequency, amplitude, blendInTime, blendOutTime);
        // Does not wait for oscillationDuration: the action is over while the camera may still
        // shake.
        Finish();
    }

private:
    const std::string name;
    const float oscillationDuration, blendInTime, blendOutTime, amplitude, frequency;
};

// What is done about those in the way stays as it is while the actor acts.
class ObstacleControl : public OrvaneActionWithDelay {
public:
    explicit ObstacleControl(const ActionWords& words)
        : OrvaneActionWithDelay(words), isEnabled(words.Has("isEnabled")), isEnabledAlphaControl(words.Has("isEnabledAlphaControl")) {}

protected:
    void Act(float) override {
        // Finishing first covers the return below as well; the rest of the method still runs.
        Finish();
        BattleCamera* camera = direction ? direction->camera.Get() : nullptr;
        if (!camera) return;
        camera->LockObstacleControl(isEnabled, actor);
        // The alpha word counts only when isEnabled is absent; given both, it has no effect.
        if (!isEnabled && isEnabledAlphaControl) camera->ControlObstacle(false, false);
    }

private:
    const bool isEnabled, isEnabledAlphaControl;
};

// These strings are what the actions are registered under, so renaming a class does not rename its
// action.
const ActorActions actions{
    {"CameraChange", MakeStateAction<CameraChange>},
    {"CameraFade", MakeStateAction<CameraFade>},
    {"BlackHole", MakeStateAction<BlackHole>},
    {"CameraShake", MakeStateAction<CameraShake>},
    {"ObstacleControl", MakeStateAction<ObstacleControl>},
};

}  // namespace
}  // namespace Orvane::Battle
