/*
 * Applies settings to single battle actors and keeps a record of them, so that they can be taken
 * back later or listed as text. Most setters act on the actor first and then write to its record,
 * which `GetChanged` finds or creates. The resets walk through the records, so an actor that was
 * never touched is left alone. Common effects run through a player of their own, which repeats
 * them by a countdown and needs `Update` on each frame. Actors may go while their record stays, so
 * each reference is tested before use.
 */
#include "debug/viewer/ActorParameterHandler.h"

#include "assets/BattleResources.h"
#include "battle/actors/Character.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/EffectPlayer.h"
#include "core/Format.h"
#include "engine/EnumNames.h"

namespace Orvane::Battle::Graphic {

// --- Common effects

void CommonEffectPlayer::Data::Play() {
    // With the actor gone, the count still falls and the clock still restarts; `Update` then drops
    // the entry.
    if (actor) actor->effectPlayer->ActivateDirectionEffectWithoutReserved(type, pattern);
    --count;
    // The clock restarts at the full interval, so overshoot is lost: an interval of 1 that has run
    // to -0.2 begins again at 1, not at 0.8.
    time = originalTime;
}

void CommonEffectPlayer::Play(BattleActor& actor, CommonEffectType type, int pattern, int count, float seconds) {
    const BattleDirection* direction = BattleDirection::Instance();
    const auto* resource = direction ? direction->effect->GetCommonEffectResource() : nullptr;
    if (!resource) return;
    const Resource::LoopSetting& loop = resource->GetEffectResource(type).loop;
    // Both must hold: the loop is enabled in the resource, and its effect type is one that loops.
    // Only then does the effect need `EndAura` to finish.
    const bool isLoop = loop.isEnabled && EffectPlayInfo::IsLoop(EffectPlayInfo::EffectType(loop.effectType));
    // The first play happens at once and is counted. A count of 3 leaves two for `Update`, while a
    // count of 1 leaves none and the entry goes with the next `Update`.
    playerData.push_back({&actor, type, pattern, count, seconds, seconds, isLoop});
    playerData.back().Play();
}

void CommonEffectPlayer::Stop(BattleActor& actor) {
    // Repeats still due are cancelled with their entry. Only looping effects are ended on the
    // actor itself.
    std::erase_if(playerData, [&](const Data& data) {
        if (data.actor != &actor) return false;
        if (data.isLoop) actor.effectPlayer->EndAura(data.type);
        return true;
    });
}

void CommonEffectPlayer::Update(float deltaTime) {
    // The clock runs only for entries that passed the two tests before it. An entry plays at most
    // once in an update, however large the step.
    for (Data& data : playerData)
        if (!data.isLoop && data.count > 0 && (data.time -= deltaTime) < 0) data.Play();
    // A looping entry stays whatever its count is, because `Stop` needs it to know which aura to
    // end.
    std::erase_if(playerData, [](const Data& data) { return !data.actor || (!data.isLoop && data.count < 1); });
}

// --- What is set on one

ActorParameterHandler::Changed& ActorParameterHandler::GetChanged(BattleActor& actor) {
    const auto known = std::ranges::find(changedByActors, &actor, [](const Changed& changed) { return changed.actor.Get(); });
    if (known != changedByActors.end()) return *known;
    // Growing the vector may move the records, so a returned reference holds only until the next
    // new actor is added.
    changedByActors.push_back({.actor = &actor, .statusEffects = {}});
    return changedByActors.back();
}

void ActorParameterHandler::SetBadCondition(BattleActor& actor, BadConditionType type) {
    actor.SetBadCondition(type);
    GetChanged(actor).badConditionType = type;
}

void ActorParameterHandler::SetIdleCondition(BattleActor& actor, bool isIdleStart, std::string_view eventName) {
    actor.SetIdleCondition(isIdleStart, eventName);
    GetChanged(actor).isIdled = isIdleStart;
}

void ActorParameterHandler::SetDirectionPattern(BattleActor& actor, int pattern) {
    actor.effectPlayer->SetDirectionPattern(pattern);
    GetChanged(actor).directionPattern = pattern;
}

void ActorParameterHandler::SetSkillDirectionPattern(BattleActor& actor, int pattern) {
    actor.skillDirectionPattern = pattern;
    GetChanged(actor).skillDirectionPattern = pattern;
}

void ActorParameterHandler::SetMorvaPartVisible(BattleActor& actor, int partIndex, bool isRare, bool isBroken) {
    // An index of 3 or more is refused, since the record has three places for parts. An actor
    // without this part gets no record either.
    BattleActorMorvaPart* part = partIndex < Changed::MorvaPartNumMax ? actor.GetMorvaPart(partIndex) : nullptr;
    if (!part) return;
    part->isRare = isRare;
    if (isBroken) part->ApplyAlreadyBroken();
    else part->Resurrect();
    actor.SetVisible(true);
    actor.fsm.ToTransitionInitialize();
    Changed& changed = GetChanged(actor);
    changed.rarityByPart[size_t(partIndex)] = isRare;
    changed.brokenByPart[size_t(partIndex)] = isBroken;
}

void ActorParameterHandler::SetStatusEffect(BattleActor& actor, ActorStatusEffect::Type type) {
    actor.SetStatusEffect(type, true, false);
    // A type set twice is listed twice, so the text names it twice and the reset switches it off
    // twice.
    GetChanged(actor).statusEffects.push_back(type);
}

void ActorParameterHandler::SetCommonEffect(BattleActor& actor, CommonEffectType type, int pattern, int count, float seconds) {
    commonEffectPlayer.Play(actor, type, pattern, count, seconds);
    GetChanged(actor).commonEffect = type;
}

void ActorParameterHandler::ChangeMode(BattleActor& actor) {
    // Any mode but 0 goes back to 0. Neither this nor the clone toggle is recorded, so no reset
    // undoes them.
    actor.modeIndex = actor.modeIndex == 0 ? 1 : 0;
    actor.SendFsmEventByOrvaneEvent(OrvaneEvent::ConditionNormal);
}

void ActorParameterHandler::SetClone(BattleActor& actor) {
    using enum ActorStatusEffect::Type;
    actor.SetStatusEffect(Clone, !actor.condition.Has(Clone), false);
}

// --- And taken back

template <class Reset>
void ActorParameterHandler::ForEach(Reset reset) {
    // The setters called from here ask `GetChanged` for an actor that already has a record, so
    // nothing is added during the walk. A `reset` that touched a new actor could move the vector
    // under the loop.
    for (Changed& changed : changedByActors)
        if (changed.actor) reset(changed, *changed.actor);
}

void ActorParameterHandler::ResetBadCondition() {
    ForEach([this](Changed&, BattleActor& actor) { SetBadCondition(actor, BadConditionType::None); });
}
void ActorParameterHandler::ResetIdleCondition() {
    ForEach([this](Changed&, BattleActor& actor) { SetIdleCondition(actor, false, {}); });
}
void ActorParameterHandler::ResetDirectionPattern() {
    ForEach([this](Changed&, BattleActor& actor) { SetDirectionPattern(actor, 0); });
}
void ActorParameterHandler::ResetSkillDirectionPattern() {
    ForEach([this](Changed&, BattleActor& actor) { SetSkillDirectionPattern(actor, 0); });
}
void ActorParameterHandler::ResetMorvaPartVisible() {
    ForEach([this](Changed&, BattleActor& actor) {
        for (int part = 0; part < Changed::MorvaPartNumMax; ++part) SetMorvaPartVisible(actor, part, false, false);
    });
}
void ActorParameterHandler::ResetStatusEffect() {
    ForEach([](Changed& changed, BattleActor& actor) {
        // The list is emptied before the walk. The actor is called directly, because this class's
        // own setter would add the type again.
        for (ActorStatusEffect::Type type : std::exchange(changed.statusEffects, {})) actor.SetStatusEffect(type, false, false);
    });
}
void ActorParameterHandler::ResetCommonEffect() {
    ForEach([this](Changed& changed, BattleActor& actor) {
        commonEffectPlayer.Stop(actor);
        changed.commonEffect = CommonEffectType::None;
    });
}

void ActorParameterHandler::ApplySkillDirectionPatterns() const {
    // Actors with a record but no pattern of their own get 0 here.
    for (const Changed& changed : changedByActors)
        if (changed.actor) changed.actor->skillDirectionPattern = changed.skillDirectionPattern;
}

void ActorParameterHandler::UpdateActors() {
    std::erase_if(changedByActors, [](const Changed& changed) { return !changed.actor; });
}

// --- In words

std::string ActorParameterHandler::NameOf(const BattleActor& actor) {
    // Members are counted from 1 in the text: index 0 on the right side gives "right 1" and the
    // name.
    return actor.character ? (actor.isRightSide() ? "right " : "left ") + std::to_string(actor.character->memberIndex + 1) + " " +
                                 actor.character->name()
                           : "";
}

std::string ActorParameterHandler::GenerateText() const {
    std::string text;
    for (const Changed& changed : changedByActors) {
        if (!changed.actor) continue;
        const std::string name = NameOf(*changed.actor);
        const auto add = [&](bool isSet, std::string_view line, FormatArgument value = "") {
            if (isSet) text += name + ":" + Format(line, {value}) + "\r\n";
        };
        add(changed.badConditionType != BadConditionType::None, "{0}", Orvane::NameOf(changed.badConditionType));
        add(changed.isIdled, "idle condition enabled");
        add(changed.directionPattern != 0, "pattern({0})", changed.directionPattern);
        add(changed.skillDirectionPattern != 0, "skillpattern({0})", changed.skillDirectionPattern);
        for (ActorStatusEffect::Type type : changed.statusEffects) add(true, "statuseffect({0})", Orvane::NameOf(type));
        add(changed.commonEffect != CommonEffectType::None, "commoneffect({0})", Orvane::NameOf(changed.commonEffect));
        std::string parts;
        // All three parts are written even if only one was changed, for example "morva part
        // 0:normal 1:rare, broken 2:normal". The line is added only if some flag is set.
        for (size_t part = 0; part < changed.rarityByPart.size(); ++part)
            parts +=
                Format(" {0}:{1}{2}", {part, changed.rarityByPart[part] ? "rare" : "normal", changed.brokenByPart[part] ? ", broken" : ""});
        const auto isSet = [](const auto& flags) { return std::ranges::count(flags, true) > 0; };
        add(isSet(changed.rarityByPart) || isSet(changed.brokenByPart), "morva part{0}", parts);
    }
    return text;
}

}  // namespace Orvane::Battle::Graphic
