// Where actors go, and what their figures do meanwhile.
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"

namespace Orvane::Battle {
namespace {

// Walks, dashes or jumps to a place while a motion plays, between two of its frames.
class CharacterMove : public OrvaneAction {
public:
    // Only reads the words. Both ends of the move depend on where the figure stands, so Enter
    // works them out.
    explicit CharacterMove(const ActionWords& words)
        : stateName(words.Text()),
          moveType(words.Choice<MoveType>("moveType")),
          beginFrame(words.Number("beginFrame")),
          endFrame(words.Number("endFrame")),
          finishFrame(words.Number("finishFrame")),
          beginFrameReturn(words.Number("beginFrameReturn")),
          endFrameReturn(words.Number("endFrameReturn")),
          frame(words.Whole("frame")),
          distance(words.Number("distance")),
          normalizedTime(words.Number("normalizedTime")),
          easeType(words.Choice<ActorMove::EaseType>("easeType")),
          isReverse(words.Has("reverse")),
          isIgnoreRenderMode(words.Has("isIgnoreRenderMode")),
          isNotWaitMoveAction(words.Has("isNotWaitMoveAction")) {}

protected:
    // The order matters: SetPositions starts from the ends set here, the crossfade comes before
    // the state is read, and the move needs both. Without an animator or a state name the action
    // is over before a position or render mode changes.
    void Enter() override {
        ActorAnimator* animator = actor->GetAnimator(false);
        if (!animator || stateName.empty()) return Finish();
        // Both ends begin at the figure's present place, so a forward move that finds no target or
        // no rush goes nowhere, though its motion still plays.
        toVector = fromVector = actor->GetSceneObject()->GetPosition();
        SetPositions();
        actor->AnimatorCrossFade(false, FsmActionUtility::Fill(stateName, *actor), 0, 0, normalizedTime);
        // Read after the crossfade, as both moves are tied to this state and IsWait compares it
        // with the one that plays.
        playedState = animator->GetState();
        ActorMove::MoveParameter out{playedState, isReverse, toVector, fromVector, beginFrame, endFrame, frame, easeType}, back;
        // A way back is planned if endFrameReturn is above 0. With frames 10 to 20 for the way out
        // and 40 to 50 for the return, both moves belong to the same motion, and the second starts
        // at toVector, where the first ends.
        if (endFrameReturn > 0) {
            // A reverse rush goes back to where the figure stood on entry; the other moves go to
            // the active initial position, even if they began elsewhere.
            const Vector3 home = moveType == MoveType::ReverseRush ? fromVector : actor->positions.GetActiveInitialPosition();
            back = {playedState, true, home, toVector, beginFrameReturn, endFrameReturn, frame, easeType};
        }
        actor->move.Start(std::move(out), std::move(back));
        // The move has been handed to the actor by now, so the state can go on without waiting for
        // it.
        if (isNotWaitMoveAction) Finish();
    }

    void OnUpdate(float) override {
        if (!IsWait()) Finish();
    }

private:
    // The cases of SetPositions fall in two groups: Guard, Return, Escape, NextWave, MoveBack and
    // ReverseRush return early and handle "reverse" themselves, while the others break and share
    // the end of the method.
    enum class MoveType {
        AttackUnit,
        Center,
        Guard,
        Return,
        Escape,
        NextWave,
        MoveBack,
        AttackerTeam,
        TargetTeam,
        FixedDistance,
        ReverseRush,
        AttackUnitNotFront
    };
    static constexpr float EscapeLength = 10;

    // Waits for the move first, then for the motion. Once the move is over, a lost animator,
    // another state or a negative total ends the wait. With a total of 60, finishFrame 40 ends it
    // at frame 40, and 0 or 90 at frame 60.
    bool IsWait() const {
        if (actor->move.isMoving) return true;
        const ActorAnimator* animator = actor->GetAnimator(false);
        if (!animator || !animator->IsInState(playedState) || animator->GetTotalFrame() < 0) return false;
        const float current = animator->GetCurrentFrame();
        return current < animator->GetTotalFrame() && (finishFrame == 0 || current < finishFrame);
    }

    void SetPositions() {
        const float side = float(actor->ReverseBySide());
        const Vector3 home = actor->GetInitialPos();
        const Vector3 beside = actor->isCloneChild() ? actor->moveOffset() : Vector3();  // a double's place, next to its unit
        // The distance runs along x and is multiplied by side: with distance 2 and side -1, a
        // place at x 5 becomes 3, before a double's offset is added.
        const auto towards = [&](Vector3 place) { return place + Vector3{distance * side, 0, 0} + beside; };
        const auto* reference = direction ? direction->view.objectReference : nullptr;
        const Vector3 middle{0, 0, 20};
        const bool isRight = actor->isRightSide();
        // Takes a side, not a team: isRight gives the actor's own front, !isRight the opposite
        // one. Without a reference both are the middle, so AttackerTeam and TargetTeam then lead
        // to the same place.
        const auto front = [&](bool ofRight) {
            return !reference ? middle : ofRight ? reference->rightSideFront : reference->leftSideFront;
        };
        switch (moveType) {
            case MoveType::AttackUnit:
            case MoveType::AttackUnitNotFront: {
                BattleActor* target = actor->targetInfo.mainTarget.Get();
                // A target that guards somebody has moved to that one's place, as the Guard case
                // below shows, so the attacker goes there.
                if (target && target->guardTarget) target = target->guardTarget.Get();
                // Comes before the check for a target, so the state changes even when there is
                // nobody to go to.
                SetMelee(ActorFsm::State::MeleeAttacking);
                if (!target) break;
                // Keeps both radii between the two centres: with radii 2 and 1.5, distance 0.5 and
                // side 1, the actor ends 4 beyond the target's x.
                toVector = towards(target->positions.GetActiveInitialPosition() +
                                   Vector3{(target->positions.GetActiveRadius() + actor->positions.GetActiveRadius()) * side, 0, 0});
                break;
            }
            case MoveType::Center: toVector = towards(reference ? reference->center : middle); break;
            case MoveType::AttackerTeam: toVector = towards(front(isRight)); break;
            case MoveType::TargetTeam:
                SetMelee(ActorFsm::State::MeleeAttacking);
                toVector = towards(front(!isRight));
                break;
            // Measured from the present place and with the opposite sign to towards: from x 5 with
            // distance 2 and side 1 it goes to 3.
            case MoveType::FixedDistance: toVector = fromVector - Vector3{distance * side, 0, 0} + beside; break;
            case MoveType::Guard:
                // Starts from home, wherever the figure is now. With nobody to guard, the goal is
                // home too, apart from a double's offset, and the render modes stay as they are.
                fromVector = home;
                toVector = (actor->guardTarget ? actor->guardTarget->GetInitialPos() : home) + beside;
                if (!isReverse && !isIgnoreRenderMode && actor->guardTarget) {
                    SetRenderMode(actor, ActorRenderMode::RelatedMiddle);
                    SetRenderMode(actor->guardTarget.Get(), ActorRenderMode::RelatedBack);
                }
                return Turn();
            case MoveType::Return: toVector = home; return Turn();
            // Leaves home by 10 along x, and NextWave does so the other way. Reversed, the actor
            // comes in from there to its home.
            case MoveType::Escape: return Leave(home, EscapeLength * side);
            case MoveType::NextWave: return Leave(home, -EscapeLength * side);
            case MoveType::MoveBack:
                // The step is as long as the actor's radius, plus that of its single scapegoat if
                // it has one: 1.5 and 2 make 3.5.
                return Leave(home, (actor->GetRadius(-1) + (actor->singleScapegoat ? actor->singleScapegoat->GetRadius(-1) : 0)) * side);
            case MoveType::ReverseRush: return StepInRush(home, side);
        }
        // Reversed, the goal chosen above gives way to the active initial position and no render
        // mode changes. Forward, the actor is passed as the one in front; with null, for
        // AttackUnitNotFront, nobody is brought forward and the actor may be put back like the
        // others.
        if (isReverse) toVector = actor->positions.GetActiveInitialPosition();
        else if (!isIgnoreRenderMode) SetFrontAndBack(moveType == MoveType::AttackUnitNotFront ? nullptr : actor);
    }

    void SetMelee(ActorFsm::State state) const { actor->fsm.currentState = isReverse ? ActorFsm::State::None : state; }
    // Needs both ends set for the forward way first; "reverse" then runs the same path from its
    // far end.
    void Turn() {
        if (isReverse) std::swap(fromVector, toVector);
    }
    void Leave(Vector3 home, float length) {
        fromVector = home;
        toVector = home + Vector3{length, 0, 0};
        Turn();
    }

    // Without a rush both ends stay at the present place. Reversed, the actor leaves for a point
    // 10 from home instead of the rush's step position. The render modes are set either way, and
    // isIgnoreRenderMode is not asked here.
    void StepInRush(Vector3 home, float side) {
        Rush* rush = direction ? direction->GetPlayingRush() : nullptr;
        if (!rush) return;
        SetMelee(ActorFsm::State::ReverseRush);
        toVector = isReverse ? home + Vector3{side * EscapeLength, 0, 0} : rush->GetReverseRushStepPosition();
        SetRenderMode(actor, ActorRenderMode::RelatedFront);
        for (const auto& enemy : direction->actorContainer->GetActorsOnField(actor->isRightSide() ? TeamId::Player : TeamId::Enemy))
            SetRenderMode(enemy.Get(), ActorRenderMode::RelatedBack);
    }

    // Who stands where it goes is drawn behind it.
    void SetFrontAndBack(BattleActor* front) const {
        if (!direction) return;
        // Comes before the new modes are set and recorded for this actor, so that the reset does
        // not meet them.
        direction->ResetRenderMode(*actor);
        // Both teams are looked through, and depth alone decides: with a goal at z 20, an actor at
        // 20.5 goes back and one at 21 keeps its mode. Those who guard somebody or have a single
        // scapegoat are passed over.
        for (TeamId teamId : {TeamId::Player, TeamId::Enemy})
            for (const auto& other : direction->actorContainer->GetActorsOnField(teamId))
                if (other && other.Get() != front && !other->guardTarget && !other->singleScapegoat &&
                    std::abs(other->GetSceneObject()->GetPosition().z - toVector.z) < 1)
                    SetRenderMode(other.Get(), ActorRenderMode::RelatedBack);
        SetRenderMode(front, ActorRenderMode::RelatedFront);
    }
    // Takes null, so callers can pass a missing front or enemy. Each change is also recorded with
    // the direction under the acting actor; a mode set past this method would lack that record.
    void SetRenderMode(BattleActor* changed, ActorRenderMode mode) const {
        if (!direction || !changed) return;
        changed->SetRenderMode(mode);
        direction->AddRenderModeChangedActor(*changed, *actor);
    }

    const std::string stateName;
    const MoveType moveType;
    const float beginFrame, endFrame, finishFrame, beginFrameReturn, endFrameReturn;
    const int frame;
    const float distance, normalizedTime;
    const ActorMove::EaseType easeType;
    const bool isReverse, isIgnoreRenderMode, isNotWaitMoveAction;
    Vector3 toVector, fromVector;
    std::string playedState;
};

// --- Its motions

class AnimationChange : public OrvaneAction {
public:
    explicit AnimationChange(const ActionWords& words)
        : stateName(words.Text()),
          transitionDuration(words.Number("transitionDuration")),
          normalizedTime(words.Number("normalizedTime")),
          isEnabledOnElementBlast(words.Has("isEnabledOnElementBlast")) {}

protected:
    // Does not wait for the motion it starts; AnimationWait is there for that. The filled name
    // serves twice, so the crossfade and the stay animation agree on the same motion.
    void Enter() override {
        Finish();
        const std::string name = FsmActionUtility::Fill(stateName, *actor);
        actor->AnimatorCrossFade(false, name, transitionDuration, 0, normalizedTime);
        // Who has fallen lies there in element blasts, too.
        actor->SetStayAnimationNameOnElementBlastTimeline(isEnabledOnElementBlast || actor->condition.isDown() ? name : "");
    }

private:
    const std::string stateName;
    const float transitionDuration, normalizedTime;
    const bool isEnabledOnElementBlast;
};

// Until the motion that plays has ended, or come to a frame.
class AnimationWait : public OrvaneAction {
public:
    explicit AnimationWait(const ActionWords& words) : finishFrame(words.Number("finishFrame")) {}

protected:
    // Remembers the state that plays on entry. A change to another state later ends the wait, as
    // does the loss of the animator.
    void Enter() override {
        const ActorAnimator* animator = actor->GetAnimator(false);
        if (animator) state = animator->GetState();
        if (!animator || animator->GetTotalFrame() < 0) Finish();
    }
    void OnUpdate(float) override {
        const ActorAnimator* animator = actor->GetAnimator(false);
        if (!animator || !animator->IsInState(state)) return Finish();
        const float total = animator->GetTotalFrame();
        // A finishFrame past the end is cut to the total, or the wait could outlast the motion: 90
        // of 60 frames ends at 60. With 0 or less the whole motion is awaited.
        if (animator->GetCurrentFrame() >= (finishFrame > 0 ? std::min(finishFrame, total) : total)) Finish();
    }

private:
    const float finishFrame;
    std::string state;
};

class AnimationSpeedChange : public OrvaneActionWithDelay {
public:
    explicit AnimationSpeedChange(const ActionWords& words)
        : OrvaneActionWithDelay(words), animationSpeed(words.Number("animationSpeed", 1)) {}

protected:
    // The speed stays on the animator after the action has finished; going back to the normal one
    // takes another action, for which 1 is the default.
    void Act(float) override {
        if (ActorAnimator* animator = actor->GetAnimator(false)) animator->speed = animationSpeed;
        Finish();
    }

private:
    const float animationSpeed;
};

// --- Its looks

class VisibleChange : public OrvaneActionWithDelay {
public:
    // "hidden" wins over "visible", and with neither word the figure is hidden. The party is kept
    // as its index in the list: 0 for the actor alone, 1 for its own party, 2 for the other.
    explicit VisibleChange(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          visible(!words.Has("hidden") && words.Has("visible")),
          party(words.Choice("party", {"", "OwnParty", "TargetParty"})) {}

protected:
    void Act(float) override {
        Finish();
        if (!party) return actor->SetVisible(visible);
        if (!direction) return;
        // Finds the actor's team by looking for it among those on the field. For an actor of the
        // Enemy team, Player is skipped, and party 2 then changes the Player members. An actor in
        // neither team changes nobody.
        for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) {
            const auto& members = direction->actorContainer->GetActorsOnField(teamId);
            if (std::ranges::none_of(members, [&](const auto& member) { return member.Get() == actor; })) continue;
            const TeamId other = teamId == TeamId::Player ? TeamId::Enemy : TeamId::Player;
            for (const auto& member : direction->actorContainer->GetActorsOnField(party == 1 ? teamId : other))
                if (member) member->SetVisible(visible);
            return;
        }
    }

private:
    const bool visible;
    const int party;
};

class CharacterAfterImage : public OrvaneActionWithDelay {
public:
    explicit CharacterAfterImage(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          enable(words.Has("enable")),
          color(words.Vector("color", {1, 1, 1})),
          updateFrequency(words.Number("updateFrequency", 0.05f)),
          fadeParameter(words.Number("fadeParameter")) {}

protected:
    // The colour's alpha is fixed at 1, as the words give three components. Without "enable" the
    // same call switches the image off.
    void Act(float) override {
        actor->SwitchAfterImage(enable, {color.x, color.y, color.z, 1}, updateFrequency, fadeParameter);
        Finish();
    }

private:
    const bool enable;
    const Vector3 color;
    const float updateFrequency, fadeParameter;
};

// Building this object adds the actions to the common list. The string is the word used in a
// graph, so renaming one breaks the graphs that use it, and a new class needs an entry here.
const ActorActions actions{
    {"CharacterMove", MakeStateAction<CharacterMove>}, {"AnimationChange", MakeStateAction<AnimationChange>},
    {"AnimationWait", MakeStateAction<AnimationWait>}, {"AnimationSpeedChange", MakeStateAction<AnimationSpeedChange>},
    {"VisibleChange", MakeStateAction<VisibleChange>}, {"CharacterAfterImage", MakeStateAction<CharacterAfterImage>},
};

}  // namespace
}  // namespace Orvane::Battle
