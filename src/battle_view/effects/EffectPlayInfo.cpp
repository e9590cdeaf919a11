/*
 * Describes one effect and works out, whenever asked, where it stands, how it is turned and
 * whether something switches it off now. A constructor settles the position type and its anchor;
 * the setters then add offset, timing and pauses. The position, rotation and pause queries change
 * nothing and read the actors afresh at each call, so a caller who asks again follows them as they
 * move.
 */
#include "battle_view/effects/EffectPlayInfo.h"

#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

// The place of a name in the table is cast to the enum, so the table must keep the order of
// EffectPause: "Down" stands at index 4 and becomes Down, the fifth enumerator. Blank input gives
// an empty list.
std::vector<EffectPause> ReadEffectPauses(const std::string& names) {
    static constexpr std::array<std::string_view, 9> known{
        "None",         "ElementBlast",         "ReverseRush",       "Action", "Down", "PlayingExceptDamage",
        "StatusEffect", "ElementBlastTimeline", "AppearanceTimeline"};
    std::vector<EffectPause> pauses;
    std::istringstream words(names);
    for (std::string name; words >> name;) {
        const auto found = std::ranges::find(known, name);
        if (found == known.end()) throw std::invalid_argument("unknown name: " + name);
        pauses.push_back(EffectPause(found - known.begin()));
    }
    return pauses;
}

EffectPlayInfo::EffectPlayInfo(BattleActor* target, std::string effectName, PositionType positionType)
    : effectName(std::move(effectName)), agent(target), target(target), positionType(positionType) {}

EffectPlayInfo::EffectPlayInfo(BattleActor* target, int morvaPartIndex, std::string effectName)
    : EffectPlayInfo(target, std::move(effectName), PositionType::Hit) {
    this->morvaPartIndex = morvaPartIndex;
}

EffectPlayInfo::EffectPlayInfo(BattleActor* target, SceneObject* attachTransform, std::string effectName)
    : EffectPlayInfo(target, std::move(effectName), PositionType::Transform) {
    this->attachTransform = attachTransform;
    if (target) modelNodeOffsetY = target->GetModelOffsetY();
}

EffectPlayInfo::EffectPlayInfo(BattleActor* target, Vector3 position, std::string effectName)
    : EffectPlayInfo(target, std::move(effectName), PositionType::Fix) {
    this->position = position;
}

// EffectPlay stops and restarts these types as their pauses come and go; the others are started
// once.
bool EffectPlayInfo::IsLoop(EffectType type) {
    switch (type) {
        case EffectType::BadCondition:
        case EffectType::IdleCondition:
        case EffectType::Pattern:
        case EffectType::Individuality:
        case EffectType::StatusEffect:
        case EffectType::FixedIndividuality: return true;
        default: return false;
    }
}

void EffectPlayInfo::SetParameter(Vector3 newOffset, Vector3 newRotation, Vector3 newScale, BattleActor* newAgent) {
    // Comes first, since the mirroring and the flip below ask the new agent. Without one the
    // earlier agent stays.
    if (newAgent) agent = newAgent;
    // On a node the offset is left alone, because CalcPosition sends it through the node's world
    // matrix; elsewhere it is simply added to a point and has to be mirrored here.
    offset = agent && positionType != PositionType::Transform ? agent->ReverseXAxisBySide(newOffset) : newOffset;
    rotation = newRotation;
    scale = newScale;
    isFlip = agent && agent->isFlipped;
}

void EffectPlayInfo::AddPauses(const std::vector<EffectPause>& added) {
    for (EffectPause pause : added)
        if (pause != EffectPause::None && std::find(pauses.begin(), pauses.end(), pause) == pauses.end()) pauses.push_back(pause);
}

void EffectPlayInfo::SetPausesByLoopEffectType(LoopEffectType type) {
    switch (type) {
        case LoopEffectType::Individuality: return AddPauses({EffectPause::ElementBlast});
        case LoopEffectType::Skill: return AddPauses({EffectPause::ElementBlast, EffectPause::ReverseRush});
        default: return AddPauses({EffectPause::ElementBlastTimeline});
    }
}

// There is room for one type and one part, so a second call replaces them, while the pause stays
// in the list once.
void EffectPlayInfo::SetStatusEffect(ActorStatusEffect::Type type, int targetedPartIndex) {
    statusEffectType = type;
    statusEffectTargetedPartIndex = targetedPartIndex;
    AddPauses({EffectPause::StatusEffect});
}

void EffectPlayInfo::SetAttach(float seconds) {
    effectType = EffectType::Attach;
    attachTime = seconds;
}

void EffectPlayInfo::SetDuration(float seconds) {
    duration = seconds;
    // EffectPlayer does not keep a OneShot, so nobody would count its time. An Attach keeps its
    // type and has both times running.
    if (effectType == EffectType::OneShot) effectType = EffectType::WithDuration;
}

Vector3 EffectPlayInfo::CalcPosition() const {
    // Needs no target, hence before the check: a fixed effect has its place even without a bearer.
    if (positionType == PositionType::Fix) return position + offset;
    if (!target) return {};
    switch (positionType) {
        case PositionType::Hit: return target->GetHitEffectPosition(morvaPartIndex, agent.Get()) + offset;
        case PositionType::Core: return target->positions.GetCorePosition() + offset;
        case PositionType::HipsAndSpineCenter: return target->positions.GetSpineAndHipsCenter() + offset;
        case PositionType::Transform: {
            if (!attachTransform) return {};
            // With an offset.y of 1 and a modelNodeOffsetY of 0.25, the matrix gets a y of 0.75;
            // under a node of another name it stays 1.
            const float raised = attachTransform->name == "model" ? modelNodeOffsetY : 0;
            return attachTransform->GetWorldMatrix().TransformPoint({offset.x, offset.y - raised, offset.z});
        }
        default: return {};
    }
}

// Adds the turn of at most one node, and only about z: the attached node, or the target's "model"
// for hits and for attached effects that shall not turn with their node. Without a node the
// effect's own rotation is all.
Vector3 EffectPlayInfo::CalcRotation() const {
    const bool turnsWithModel = positionType == PositionType::Hit || (positionType == PositionType::Transform && isRotationDisabled);
    SceneObject* node = positionType == PositionType::Transform && !isRotationDisabled ? attachTransform.Get()
                        : turnsWithModel && target                                     ? target->SearchNode("model")
                                                                                       : nullptr;
    return rotation + Vector3(0, 0, node ? Actor::GetBaseModelRotation(*node) : 0);
}

bool EffectPlayInfo::IsPauseEnabled(EffectPause pause) const {
    const BattleDirection* direction = BattleDirection::Instance();
    switch (pause) {
        case EffectPause::ElementBlast: return direction && direction->isElementBlastTimelineDirection;
        case EffectPause::ReverseRush: return direction && direction->IsReverseRushDirection();
        case EffectPause::AppearanceTimeline: return direction && direction->isPlayingAppearanceTimeline;
        default: break;
    }
    // The pauses above ask the direction and work without a target; those below count as off when
    // there is none.
    if (!target) return false;
    switch (pause) {
        case EffectPause::Action: return target->isInAction();
        case EffectPause::Down: return target->condition.isDown();
        case EffectPause::PlayingExceptDamage: return target->isPlaying() && !target->fsm.isDamaging;
        case EffectPause::ElementBlastTimeline: {
            const SceneObject* model = target->GetModelTransform();
            return model && !model->IsActive();
        }
        // On while the status effect is not there. If the index gives no part, the condition of
        // the whole actor is asked instead.
        case EffectPause::StatusEffect: {
            const BattleActorMorvaPart* part = target->GetMorvaPart(statusEffectTargetedPartIndex);
            return !(part ? part->statusEffect : target->condition.statusEffect).IsEnabled(statusEffectType);
        }
        default: return false;
    }
}

}  // namespace Orvane::Battle
