// Effects and sounds of actions: where they show, when, and what flies.
#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/DirectionConverters.h"
#include "battle_view/effects/EffectPlayer.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane::Battle {
namespace {

// Plays the effects and sounds that go with an actor's actions, and times them for blows and
// shots. Each class takes its settings from the action's words when it is made, then works through
// Enter and Act until it calls Finish. EffectPlay holds the shared path: it picks a name, builds
// an EffectPlayInfo for each place and gives it to PlayEffect, which hands it to the actor or to
// the direction's player. EffectHit repeats this for each blow, EffectShot launches its effects,
// and EffectLoopPlay goes to the actor directly. Cue names are filled and converted in PlaySound,
// and an empty result is silent.
void PlaySound(const BattleActor& actor, const std::string& cueName) {
    const std::string converted = DirectionConverters::ConvertSound(FsmActionUtility::Fill(cueName, actor), actor);
    if (!converted.empty()) SoundManager::PlaySound(converted);
}

// A sound alone. It finishes in the same call that starts the sound, so what comes next does not
// wait for the sound to end.
class SoundPlay : public OrvaneActionWithDelay {
public:
    explicit SoundPlay(const ActionWords& words) : OrvaneActionWithDelay(words), cueName(words.Text()) {}

protected:
    void Act(float) override {
        PlaySound(*actor, cueName);
        Finish();
    }

private:
    const std::string cueName;
};

// One effect, on the actor, on each of its targets, or over a whole side; with a sound, if it names one.
class EffectPlay : public OrvaneActionWithDelay {
public:
    explicit EffectPlay(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          effectName(words.Text()),
          cueName(words.Text("cueName")),
          attachNode(words.Text("attachNode", "model")),
          attachMode(words.Choice<AttachMode>("attachMode")),
          targetType(words.Choice<PositionType>("targetType")),
          offset(words.Vector("offset")),
          rotation(words.Vector("rotation")),
          scale(words.Vector("scale", {1, 1, 1})),
          attachTime(words.Number("attachTime")),
          duration(words.Number("duration")),
          isDeadCheck(words.Has("isDeadCheck")),
          onlyEmitterStopOnDestroy(words.Has("onlyEmitterStopOnDestroy")),
          isRotationDisabled(words.Has("isRotationDisabled")),
          isOnDoubles(words.Has("isOnDoubles")),
          soundDelay(words.Number("soundDelay")) {
        // Both lists are split at blanks and stand in the order of the patterns: entry 0 serves
        // pattern 0. Reading the uids stops at the first word that is not a number, and the rest
        // are lost.
        std::istringstream names(words.Text("effectNames")), sounds(words.Text("patternUids"));
        for (std::string name; names >> name;) effectNames.push_back(name);
        for (uint32_t uid = 0; sounds >> uid;) patternUids.push_back(uid);
    }

protected:
    enum class AttachMode { Attacker, Target, AttackerParty, TargetParty, AttackerPartyIndividual, TargetPartyIndividual, CorePosition };
    enum class PositionType { HitEffect, Model, Foot };

    // The effect starts in the first call, and later calls just count down the delay of the sound.
    // So the action lasts until its sound has begun, and ends in the first call if there is no cue
    // or no delay.
    void Act(float deltaTime) override {
        if (!std::exchange(isPlay, true)) PlayByAttachMode();
        if (WaitSound(deltaTime)) Finish();
    }

    bool WaitSound(float deltaTime) {  // true: it has been played, or there is none
        if (isSoundPlayed) return true;
        const std::string cue = GetCueName();
        // The delay is counted down in the field itself. With 0.5 and steps of 0.2 it goes to 0.3,
        // 0.1 and -0.1, so the third call plays the sound. Without a cue the delay is not waited
        // for.
        if (!cue.empty() && soundDelay > 0 && (soundDelay -= deltaTime) > 0) return false;
        if (!cue.empty()) PlaySound(*actor, cue);
        // An assignment, not a comparison: it marks the sound as played and returns true, so later
        // calls leave at the first line and the sound is not repeated.
        return isSoundPlayed = true;
    }

    // Falls back to "model" if the actor has no node of the wanted name. That one may be missing
    // too, so callers test for null.
    SceneObject* GetAttachTransform() const {
        SceneObject* node = actor->SearchNode(attachNode);
        return node ? node : actor->SearchNode("model");
    }

    // One name, or one for each pattern of the actor's skill.
    std::string GetEffectName() const {
        if (effectNames.empty()) return FsmActionUtility::Fill(effectName, *actor);
        const auto pattern = size_t(actor->skillDirectionPattern);
        // A pattern past the end gives an empty name, not the common effectName. A negative one
        // would turn into a huge size_t and end in the same way.
        return pattern < effectNames.size() ? FsmActionUtility::Fill(effectNames[pattern], *actor) : "";
    }

    std::string GetCueName() const {  // of the table of sounds, where each pattern has its own
        if (patternUids.empty()) return cueName;
        const auto pattern = size_t(actor->skillDirectionPattern);
        // Once uids are given, cueName is out of use: a pattern without a uid has no sound.
        return pattern < patternUids.size() ? std::string(RowOrEmpty(Accessor::SoundCue, patternUids[pattern]).cue) : "";
    }

    void PlayByAttachMode() {
        const bool isOwnSide = attachMode == AttachMode::AttackerParty || attachMode == AttachMode::AttackerPartyIndividual;
        // True if the side that is meant is the right one. For an actor on the left, its own party
        // gives false == true, so the left side, and its targets' party gives false == false, so
        // the right. The modes that do not name a party ignore it.
        const bool isRight = actor->isRightSide() == isOwnSide;
        switch (attachMode) {
            case AttachMode::Attacker: {
                SceneObject* node = GetAttachTransform();
                if (!node) return;
                EffectPlayInfo info(actor, node, GetEffectName());
                info.SetParameter(offset, rotation, scale);
                // Of the modes here, Attacker alone hands attachTime and isRotationDisabled to the
                // effect.
                if (attachTime > 0) info.SetAttach(attachTime);
                info.isRotationDisabled = isRotationDisabled;
                return PlayEffect(std::move(info), nullptr);
            }
            case AttachMode::Target: return PlayOnTargets();
            case AttachMode::AttackerParty:
            case AttachMode::TargetParty: {
                EffectPlayInfo info(actor, GetPositionOverParty(isRight), GetEffectName());
                // The offset is already in the position that GetPositionOverParty returns. Giving
                // it here again would count it twice.
                info.SetParameter({}, rotation, scale, actor);
                return PlayEffect(std::move(info), nullptr);
            }
            case AttachMode::AttackerPartyIndividual:
            case AttachMode::TargetPartyIndividual:
                if (!direction) return;
                // The right side is the team Enemy. Missing and dead members and those without a
                // model are left out, and each of the others gets an effect of its own.
                for (const auto& member : direction->actorContainer->GetActorsOnField(isRight ? TeamId::Enemy : TeamId::Player))
                    if (SceneObject* node = member && !member->isDead ? member->SearchNode("model") : nullptr) {
                        EffectPlayInfo info(member.Get(), node, GetEffectName());
                        info.SetParameter(offset, rotation, scale);
                        PlayEffect(std::move(info), nullptr);
                    }
                return;
            case AttachMode::CorePosition: {
                EffectPlayInfo info(actor, actor->positions.GetCorePosition(), GetEffectName());
                info.SetParameter(offset, rotation, scale);
                return PlayEffect(std::move(info), nullptr);
            }
        }
    }

    // Plays one effect for each entry of the list, so an actor that is listed twice gets two. The
    // loop runs over a copy, so a change to the actor's list while an effect starts cannot upset
    // it. The pointers given to PlayEffect point into that copy and must not be kept beyond the
    // call.
    void PlayOnTargets() {
        for (const TargetInformation& target : std::vector(actor->targetInfo.infoList)) {
            // Without isDeadCheck, dead and broken targets get their effect too.
            if (!target.actor || (isDeadCheck && target.DeadOrBrokenCheck())) continue;
            if (targetType == PositionType::HitEffect) {
                EffectPlayInfo info(target.actor.Get(), target.morvaPartIndex, GetEffectName());
                info.SetParameter(offset, rotation, scale, actor);
                PlayEffect(std::move(info), &target);
            } else if (targetType == PositionType::Foot) {
                Vector3 foot = target.actor->positions.GetActiveInitialPosition();
                // The point moves sideways by the target's radius, the way that the acting actor's
                // side decides. The offset is mirrored by the same actor and added to the position
                // below, which is why SetParameter gets an empty one.
                foot.x += target.actor->positions.GetActiveRadius() * float(actor->ReverseBySide());
                EffectPlayInfo info(target.actor.Get(), foot + actor->ReverseXAxisBySide(offset), GetEffectName());
                info.SetParameter({}, rotation, scale, actor);
                PlayEffect(std::move(info), &target);
            } else if (SceneObject* node = target.actor->SearchNode("model")) {
                EffectPlayInfo info(target.actor.Get(), node, GetEffectName());
                info.SetParameter(offset, rotation, scale, actor);
                PlayEffect(std::move(info), &target);
            }
        }
    }

    // Gives a fixed point if there is no direction or no object reference, so callers need not
    // deal with a missing position. EffectShot aims at this centre as well.
    Vector3 GetPartyCenterPosition(bool isRight) const {
        return direction && direction->view.objectReference ? direction->view.objectReference->GetTargetSideCenterPosition(isRight)
                                                            : Vector3{0, 0, 20};
    }

    // The offset is told for the left side, whoever plays it.
    Vector3 GetPositionOverParty(bool isRight) const {
        // An offset.x of 2 is added as 2 on the left side and as -2 on the right, while y and z
        // are the same for both.
        return GetPartyCenterPosition(isRight) + Vector3{isRight ? -offset.x : offset.x, offset.y, offset.z};
    }

    void PlayEffect(EffectPlayInfo info, const TargetInformation* target) {
        // The converted name serves as a test: if it is empty, nothing is played. The target is
        // null for effects that do not belong to a single one.
        if (DirectionConverters::ConvertEffect(info.effectName, target).empty()) return;
        if (duration > 0) {
            info.SetDuration(duration);
            // In this method onlyEmitterStopOnDestroy counts just together with a duration.
            // Without one the info keeps its own default.
            info.isDestroyedAtParticleEnd = onlyEmitterStopOnDestroy;
        }
        // Asked last, when all settings are in. Effects that need looking after go to the actor,
        // and the others to the direction's player, without which they are dropped.
        if (info.needsManagement()) PlayEffectByActor(info);
        else if (direction) direction->effect->PlayEffect(info);
    }
    void PlayEffectByActor(const EffectPlayInfo& info) { isOnDoubles ? actor->PlayEffectClone(info) : actor->PlayEffect(info); }

    const std::string effectName, cueName, attachNode;
    std::vector<std::string> effectNames;
    std::vector<uint32_t> patternUids;
    // Not const, because EffectHit puts in another default after the words have been read.
    AttachMode attachMode;
    const PositionType targetType;
    const Vector3 offset, rotation, scale;
    // Not const, because EffectShot counts it down while its shots are still held.
    float attachTime;
    const float duration;
    const bool isDeadCheck, onlyEmitterStopOnDestroy, isRotationDisabled, isOnDoubles;
    float soundDelay;
    // EffectShot uses isPlay for its volley. EffectHit uses neither flag, since it plays its
    // effect and sound more than once.
    bool isPlay = false, isSoundPlayed = false;
};

// One effect for each blow, with its sound, what its targets do, and the next of the command's hits. The blows land at
// `hitFrame` ("10 20 30"); without that the command says how many there are, and the actor's motion when they land. It
// plays again while there are more.
class EffectHit : public EffectPlay {
public:
    // Choice gives the place of the word in the list, and that number is cast to OrvaneEvent. The
    // list must therefore keep to the numbers of the enum: "BlownUp" stands at 1 and becomes the
    // event of value 1.
    explicit EffectHit(const ActionWords& words)
        : EffectPlay(words),
          includeUINotify(!words.Has("withoutUINotify")),
          includeDamageEvent(!words.Has("withoutDamageEvent")),
          gotoDeadDirection(words.Has("gotoDeadDirection")),
          damageEvent(OrvaneEvent(words.Choice("orvaneEvent", {"Damage", "BlownUp", "BlownOff"}))) {
        std::istringstream frames(words.Text("hitFrame"));
        for (float frame = 0; frames >> frame;) hitFrame.push_back(frame);
        attachMode = words.Has("attachMode") ? attachMode : AttachMode::Target;
    }

protected:
    // Frames from the words go before those of the motion. If FollowMotion finds no blows either,
    // the action ends here.
    void Enter() override {
        EffectPlay::Enter();
        if (hitFrame.empty()) FollowMotion();
        if (hitFrame.empty()) Finish();
    }

    // True holds the blow back. The wait goes by the frame of the motion, not by time, and a
    // negative frame lets the blow through at once. After the last blow it returns false, so that
    // Act can go on counting down the sounds.
    bool WaitDelay(float) override {
        if (currentHitNo >= hitFrame.size()) return false;
        const float frame = actor->GetCurrentAnimatorFrame(false);
        if (frame < 0) return false;
        // The next blow is not later than the one before, so the motion must run again to reach
        // it. With "10 20 10" it restarts after the second blow, and the third waits for frame 10
        // of the new run. Without isPlayingAgain it would restart in each call and the blow would
        // not come.
        if (currentHitNo > 0 && hitFrame[currentHitNo] <= hitFrame[currentHitNo - 1] && !std::exchange(isPlayingAgain, true)) {
            if (ActorAnimator* animator = actor->GetAnimator(false)) animator->Play(std::string(animator->GetState()));
            return true;
        }
        return frame < hitFrame[currentHitNo];
    }

    // At most one blow lands in each call. The action is over when all blows have landed and the
    // sound of each has begun.
    void Act(float deltaTime) override {
        if (currentHitNo < hitFrame.size()) Hit();
        bool isDone = currentHitNo >= hitFrame.size();
        for (float& delay : sounds) {  // each begins with its own blow
            // Below zero means that this sound has been played. With a soundDelay of 0 the entry
            // drops below zero in the call of its own blow, provided that some time has passed.
            if (delay < 0) continue;
            delay -= deltaTime;
            if (delay < 0) PlaySound(*actor, GetCueName());
            isDone &= delay < 0;
        }
        if (isDone) Finish();
    }

private:
    // Gives each hit of the command a frame, from the times of the motion. Five hits over the
    // times a and b land at a, b, a, b, a, and each step back makes WaitDelay restart the motion.
    // Two hits over four times take the last two. Without times each blow lands at frame 0.
    void FollowMotion() {
        const Command* command = direction ? direction->GetActiveCommand() : nullptr;
        // A reverse rush counts as one blow, whatever its command says. Without a command there
        // are none, and Enter ends the action.
        const int count = direction && direction->IsReverseRushDirection() ? 1 : command ? command->numberOfOriginalHitEffect() : 0;
        const ActorAnimator* animator = actor->GetAnimator(false);
        const Motion* motion = animator ? animator->GetMotion() : nullptr;
        std::vector<float> hits = motion ? motion->hits : std::vector<float>();
        if (hits.empty()) hits.push_back(0);
        for (int i = 0; i < count; ++i) hitFrame.push_back(hits[size_t(i) % hits.size()] * Motion::FrameRate);
        // A single one of many is the last.
        if (size_t(count) < hits.size())
            for (int i = 0; i < count; ++i) hitFrame[size_t(i)] = hits[hits.size() - size_t(count - i)] * Motion::FrameRate;
    }

    void Hit() {
        // Counted first, so that below it is the number of blows landed, this one included. The
        // test for the last blow relies on that.
        ++currentHitNo;
        // Allows the motion one restart for the next blow.
        isPlayingAgain = false;
        PlayByAttachMode();
        if (!GetCueName().empty()) sounds.push_back(soundDelay);
        // Read before ExecuteUINotify can carry out the hit, so the present one is still counted:
        // 1 means that none follows it.
        const int hitsLeft = !direction                            ? 0
                             : direction->IsReverseRushDirection() ? 1
                                                                   : direction->GetActiveCommandExecutor().GetNumberOfHitsLeft();
        // Both must hold: no more blows here, and no more hits for the command. If two frames are
        // given and three hits are left at the second, it is not the last, and gotoDeadDirection
        // does not take effect yet.
        const bool isLast = currentHitNo >= hitFrame.size() && hitsLeft <= 1;
        if (includeDamageEvent) FsmActionUtility::ExecuteFsmSendEventToTarget(*actor, damageEvent, gotoDeadDirection && isLast);
        // A blow beyond the command's hits still shows its effect and sends its event, but there
        // is nothing left to notify.
        if (includeUINotify && hitsLeft > 0) FsmActionUtility::ExecuteUINotify(*actor, false);
    }

    const bool includeUINotify, includeDamageEvent, gotoDeadDirection;
    const OrvaneEvent damageEvent;
    std::vector<float> hitFrame, sounds;
    size_t currentHitNo = 0;
    bool isPlayingAgain = false;
};

// Something that flies from the actor to each target, or to the middle of their side. Over when one has arrived.
class EffectShot : public EffectPlay {
public:
    explicit EffectShot(const ActionWords& words)
        : EffectPlay(words),
          offsetFromHitPos(words.Vector("offsetFromHitPos")),
          isTargetParty(words.Has("isTargetParty")),
          isNotWaitEffect(words.Has("isNotWaitEffect")) {}

protected:
    void Enter() override {
        EffectPlay::Enter();
        // A copy from the moment of entering: the shots go to these targets even if the actor's
        // list changes during the delay.
        targets = actor->targetInfo.infoList;
        if (targets.empty()) Finish();
    }

    // Works in stages, one for each call: make the shots, hold them for attachTime, launch them,
    // then wait for an arrival. With an attachTime of 0.1 and steps of 0.04, the first call makes
    // them, the next three hold them (0.06, 0.02, -0.02), and the fifth launches them.
    void Act(float deltaTime) override {
        WaitSound(deltaTime);
        if (!std::exchange(isPlay, true)) {
            for (const TargetInformation& target : targets) {
                if (target.actor) Shoot(target);
                // One shot is enough for a party. Its first entry is the one looked at, as its
                // actor tells the side to aim for.
                if (isTargetParty) break;
            }
            if (shots.empty()) Finish();
        } else if (attachTime > 0) {
            attachTime -= deltaTime;
            // While held, the shots follow the node: their position is worked out anew in each
            // call.
            for (EffectInstance& shot : shots)
                if (shot.instance) shot.ApplyPosition(shot.info.CalcPosition());
        } else if (!std::exchange(isMove, true)) {
            // Shoot makes no shot without a direction, so wherever there is a shot to move, the
            // direction was there. Each arrival calls Finish, while isNotWaitEffect ends the
            // action at launch.
            for (EffectInstance& shot : shots) direction->effect->StartMoveAnimation(shot, shot.toVector, this, [this] { Finish(); });
            if (isNotWaitEffect) Finish();
        }
    }

private:
    void Shoot(const TargetInformation& target) {
        SceneObject* node = GetAttachTransform();
        if (!node || !direction) return;
        EffectPlayInfo info(actor, node, GetEffectName());
        info.SetParameter(offset, rotation, scale);
        const Vector3 to = (isTargetParty ? GetPartyCenterPosition(target.actor->isRightSide()) : target.GetHitEffectPosition()) +
                           target.actor->ReverseXAxisBySide(offsetFromHitPos);
        const Vector3 way = to - info.CalcPosition();
        info.isFlip = way.x > 0;  // it points where it flies, and stands upright
        // The angle is taken from the sideways distance without its sign, so it stays within 90
        // degrees up or down, and isFlip alone tells left from right. A way of (3, -3) or of (-3,
        // -3) gives 45 degrees in both cases.
        const float degrees = std::atan2(-way.y, std::abs(way.x)) / Degree;
        auto shot = direction->effect->PlayEffectShot(info, rotation + Vector3{0, 0, degrees});
        if (!shot) return;
        shot->toVector = to;
        shots.push_back(std::move(*shot));
    }

    const Vector3 offsetFromHitPos;
    const bool isTargetParty, isNotWaitEffect;
    std::vector<TargetInformation> targets;
    std::vector<EffectInstance> shots;
    bool isMove = false;
};

// Begins an effect that stays on the actor, or ends all of its kind.
class EffectLoopPlay : public EffectPlay {
public:
    explicit EffectLoopPlay(const ActionWords& words)
        : EffectPlay(words),
          isEnd(words.Has("end")),
          effectType(EffectTypes[size_t(words.Choice(
              "effectType", {"IdleCondition", "BadCondition", "Pattern", "Individuality", "StatusEffect", "FixedIndividuality"}))]),
          loopType(words.Choice<LoopEffectType>("loopType")),
          attach(words.Choice<AttachTarget>("attach")),
          statusEffectType(words.Choice<ActorStatusEffect::Type>("statusEffectType")),
          statusEffectTargetedPartNumber(words.Whole("statusEffectTargetedPartNumber")),
          finishIndex(words.Whole("finishIndex")),
          isCancelledOnVictory(words.Has("AllFieldEnemyDefeated")),
          effectNameOnFinish(words.Text("effectNameOnFinish")),
          pauses(ReadEffectPauses(words.Text("pauses"))) {
        std::istringstream names(words.Text("patternEffectNamesOnFinish"));
        for (std::string name; names >> name;) patternEffectNamesOnFinish.push_back(name);
    }

protected:
    bool isChangingStaticVisualEnabled() const override { return true; }

    // Done in a single call, whether it begins an effect or ends some. The place comes from
    // attach, not from attachMode, and the base's duration and sound are not used.
    void Act(float) override {
        Finish();
        // Stops by kind, so the words that end an effect need not name it.
        if (isEnd) return actor->effectPlayer->StopEffect(effectType);
        auto info = CreateEffectInfo();
        if (!info) return;
        info->effectType = effectType;
        info->isDestroyedAtParticleEnd = onlyEmitterStopOnDestroy;
        info->effectNameOnFinish = effectNameOnFinish;
        info->isRotationDisabled = isRotationDisabled;
        if (isCancelledOnVictory) info->cancelCondition = EffectPlayInfo::CancelCondition::AllFieldEnemyDefeated;
        info->patternEffectNames = effectNames;
        info->patternEffectNamesOnFinish = patternEffectNamesOnFinish;
        info->finishIndex = finishIndex;
        // The words count parts from one and the info from zero: part 1 is passed on as 0, and 0
        // as -1.
        if (effectType == EffectPlayInfo::EffectType::StatusEffect)
            info->SetStatusEffect(statusEffectType, statusEffectTargetedPartNumber - 1);
        info->SetPausesByLoopEffectType(loopType);
        info->AddPauses(pauses);
        // Goes straight to the actor, past PlayEffect, so ConvertEffect is not asked and the
        // effect is played even without a direction.
        PlayEffectByActor(*info);
    }

private:
    enum class AttachTarget { Node, Core, AttackerParty, TargetParty };
    using EffectType = EffectPlayInfo::EffectType;
    // Must keep the order of the words for "effectType" in the constructor, whose place in their
    // list is the index here: "Pattern" is 2 and picks the third entry.
    static constexpr std::array EffectTypes{EffectType::IdleCondition, EffectType::BadCondition, EffectType::Pattern,
                                            EffectType::Individuality, EffectType::StatusEffect, EffectType::FixedIndividuality};

    // Empty if the effect is to hang on a node and neither the wanted one nor "model" is found.
    // Act then begins nothing.
    std::optional<EffectPlayInfo> CreateEffectInfo() const {
        std::optional<EffectPlayInfo> info;
        if (attach == AttachTarget::Node) {
            if (SceneObject* node = GetAttachTransform()) info.emplace(actor, node, GetEffectName());
        } else if (attach == AttachTarget::Core) {
            info.emplace(actor, GetEffectName(), EffectPlayInfo::PositionType::Core);
        } else {
            // The same rule for sides as in PlayByAttachMode: for an actor on the left,
            // TargetParty gives false == false, so the right side. The offset is in this position
            // already and is left out of SetParameter below.
            info.emplace(actor, GetPositionOverParty(actor->isRightSide() == (attach == AttachTarget::AttackerParty)), GetEffectName());
        }
        const bool isOverParty = attach == AttachTarget::AttackerParty || attach == AttachTarget::TargetParty;
        if (info) info->SetParameter(isOverParty ? Vector3() : offset, rotation, scale);
        return info;
    }

    const bool isEnd;
    const EffectType effectType;
    const LoopEffectType loopType;
    const AttachTarget attach;
    const ActorStatusEffect::Type statusEffectType;
    const int statusEffectTargetedPartNumber, finishIndex;
    const bool isCancelledOnVictory;
    const std::string effectNameOnFinish;
    const std::vector<EffectPause> pauses;
    std::vector<std::string> patternEffectNamesOnFinish;
};

// Each name makes the class beside it, so an action added above also needs its entry here.
const ActorActions actions{
    {"SoundPlay", MakeStateAction<SoundPlay>},           {"EffectPlay", MakeStateAction<EffectPlay>},
    {"EffectHit", MakeStateAction<EffectHit>},           {"EffectShot", MakeStateAction<EffectShot>},
    {"EffectLoopPlay", MakeStateAction<EffectLoopPlay>},
};

}  // namespace
}  // namespace Orvane::Battle
