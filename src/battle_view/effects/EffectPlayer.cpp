/*
 * Runs the effects of one actor: a OneShot goes straight to the store of the current
 * BattleDirection, while the others are kept as EffectPlay objects until they end or are stopped.
 * UpdateEffect has to be called regularly, for it counts the times, moves the effects, stops and
 * restarts loops by their pauses, and then drops what is over. Common effects are first built into
 * a single reservation, which activation takes out, dresses with pattern name, loop type and
 * pauses, and hands to the actor. Without a direction there is no store, and nothing new starts.
 */
#include "battle_view/effects/EffectPlayer.h"

#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"

namespace Orvane::Battle {

namespace {
constexpr float PatternChangeTime = 0.1f;  // several changes at once make one

BattleEffect* GetStore() {
    BattleDirection* direction = BattleDirection::Instance();
    return direction ? direction->effect.get() : nullptr;
}

// A pattern beyond the last one is the last one.
std::string AtPattern(const std::vector<std::string>& names, int pattern) {
    // The empty list must be caught first, since the clamp would otherwise get an upper bound of
    // -1. With three names, pattern 5 gives index 2 and pattern -1 gives index 0.
    return names.empty() ? "" : names[size_t(std::clamp(pattern, 0, int(names.size()) - 1))];
}
}  // namespace

// --- One that lasts

EffectPlay::EffectPlay(EffectPlayInfo info)
    : info(std::move(info)),
      isEnabled(this->info.target && this->info.target->isVisible),
      duration(this->info.duration),
      attachTime(this->info.attachTime) {}

// Does nothing while an object of this play is alive, so UpdateLoop can call it at every update. A
// loop whose object has gone gets a new one that way.
void EffectPlay::Play() {
    BattleEffect* store = GetStore();
    if (!isEnabled || !store || (instance && instance->instance)) return;
    if (!EffectPlayInfo::IsLoop(info.effectType)) {
        instance = store->PlayEffect(info);
        return;
    }
    if (IsPause()) return;
    // The name is chosen at the start only, so a new pattern shows once the old object has gone
    // and this runs again.
    if (info.effectType == EffectType::Pattern)
        info.effectName = AtPattern(info.patternEffectNames, info.target->effectPlayer->directionPattern);
    instance = store->PlayEffectLoop(info);
}

void EffectPlay::Update(float deltaTime) {
    if (isAborted) return;
    if (EffectPlayInfo::IsLoop(info.effectType)) {
        // Zero means that no change is waiting, so the time is counted only above zero and the
        // change happens once.
        if (patternWaitTime > 0 && (patternWaitTime -= deltaTime) <= 0) ChangePattern();
        UpdateLoop();
    } else if (info.effectType != EffectType::WithManagement) {
        UpdateTimed(deltaTime);
    }
}

void EffectPlay::UpdateTimed(float deltaTime) {
    const bool isAlive = instance && instance->instance;
    // Must come before the next test, which would destroy the object at once instead of letting it
    // fade.
    if (isAlive && info.duration > 0 && duration <= 0 && info.isDestroyedAtParticleEnd) {
        BattleEffect::StopEmission(*instance);  // the rest goes by itself
        isAborted = true;
        return;
    }
    // Also catches a play that never started, for want of a store or because the actor was not
    // visible: it is dropped at its first update.
    if (!isAlive || (info.duration > 0 && duration <= 0)) {
        DestroyObject();
        isAborted = true;
        return;
    }
    duration -= deltaTime;
    // An Attach follows its target only until attachTime has run out, and then stays where it was
    // last put.
    if (info.effectType != EffectType::Attach || attachTime <= 0) return;
    attachTime -= deltaTime;
    UpdatePosition();
}

void EffectPlay::UpdateLoop() {
    // While disabled, IsPause is not asked, so a status effect that ends meanwhile is noticed only
    // when the play is enabled again.
    if (!isEnabled || IsPause()) {
        DestroyObject();
        // The exchange clears the mark, so the finish effect is played once for each end and not
        // at every paused update.
        if (std::exchange(isFinishEffectPlayable, false)) PlayOtherEffect(info.effectNameOnFinish);
    } else {
        Play();
    }
    UpdatePosition();
}

bool EffectPlay::IsPause() {
    bool isPause = false;
    // Goes through all pauses even when one is already on, because the end of the status effect
    // must be noted in any case.
    for (EffectPause pause : info.pauses) {
        const bool isOn = info.IsPauseEnabled(pause);
        isPause |= isOn;
        if (pause != EffectPause::StatusEffect) continue;
        // At the first look wasStatusEffectOff is empty, which does not equal false, so a status
        // effect that was never seen on has no end to show. Seen on, it stores false; the next
        // look that finds it off sets the mark.
        isFinishEffectPlayable |= isOn && wasStatusEffectOff == false;  // it has ended just now
        wasStatusEffectOff = isOn;
    }
    return isPause;
}

void EffectPlay::UpdatePosition() {
    if (!instance || !instance->instance) return;
    instance->ApplyPosition(info.CalcPosition());
    instance->ApplyRotation();
}

void EffectPlay::DestroyObject() {
    if (!instance || !instance->instance) return;
    // A fading loop keeps its instance, which holds Play back until the old object is really gone;
    // so the two do not overlap.
    if (info.isDestroyedAtParticleEnd && EffectPlayInfo::IsLoop(info.effectType)) return BattleEffect::StopEmission(*instance);
    instance->instance->Destroy();
    instance.reset();
}

void EffectPlay::PlayOtherEffect(const std::string& name) {
    if (name.empty() || !info.target) return;
    // Fixed at the place of this moment, so it does not follow the target. That place already
    // contains the offset and the rotation the turn of the node, hence the empty offset below.
    EffectPlayInfo other(info.target.Get(), info.CalcPosition(), name);
    other.SetParameter({}, info.CalcRotation(), info.scale, info.agent.Get());
    info.target->PlayEffect(other);
}

// Changes that come while one is waiting move only the goal and do not lengthen the wait. From 0
// to 1 and on to 2 within the time counts as one change from 0 to 2.
void EffectPlay::OnDirectionPatternChanged(int previous, int current) {
    if (info.effectType != EffectType::Pattern) return;
    currentPattern = current;
    if (patternWaitTime > 0) return;
    previousPattern = previous;
    patternWaitTime = PatternChangeTime;
}

void EffectPlay::ChangePattern() {
    // The finish effect belongs to the pattern that is left: with a finishIndex of 0, going from 2
    // to 0 plays the entry at 2. An empty list gives an empty name, which plays nothing.
    if (currentPattern == info.finishIndex) PlayOtherEffect(AtPattern(info.patternEffectNamesOnFinish, previousPattern));
    DestroyObject();
    Play();
}

void EffectPlay::SetSortingLayer(std::string_view sortingLayer) {
    if (instance && instance->instance) BattleEffect::SetSortingLayer(*instance, sortingLayer);
}

// --- All of one actor

void EffectPlayer::PlayEffect(EffectPlayInfo info) {
    if (!info.needsManagement()) {
        if (BattleEffect* store = GetStore()) store->PlayEffect(info);
        return;
    }
    // Kept even if Play does not start it: a paused loop waits in the list for its turn.
    effectList.push_back(std::make_unique<EffectPlay>(std::move(info)));
    effectList.back()->Play();
}

void EffectPlayer::UpdateEffect(float deltaTime) {
    // Counts by index from the end, since a play added meanwhile may move the list's storage. The
    // new one stands behind and gets its first update next time.
    for (size_t i = effectList.size(); i-- > 0;) effectList[i]->Update(deltaTime);  // one may play another at its end
    std::erase_if(effectList, [](const auto& play) { return play->isAborted; });
}

// Sets the flag only: loops stop or start at their next update, while timed effects already
// running go on.
void EffectPlayer::SetPlayEnabled(bool isEnabled) {
    for (const auto& play : effectList) play->isEnabled = isEnabled;
}

// The way out for all stops from outside: the play leaves the list at once, and no finish effect
// is played. A fading loop only has its emission stopped.
template <class Match>
void EffectPlayer::StopWhere(Match match) {
    std::erase_if(effectList, [&](const auto& play) {
        if (!match(*play)) return false;
        play->DestroyObject();
        return true;
    });
}

void EffectPlayer::StopEffect(EffectType type) {
    StopWhere([&](const EffectPlay& play) { return play.info.effectType == type; });
}
void EffectPlayer::StopAllEffect() {
    StopWhere([](const EffectPlay&) { return true; });
}
void EffectPlayer::StopAllEffectWithoutIndividual() {
    StopWhere([](const EffectPlay& play) { return !EffectPlayInfo::IsIndividual(play.info.effectType); });
}
void EffectPlayer::OnAllFieldEnemyDefeated() {
    StopWhere([](const EffectPlay& play) { return play.info.cancelCondition == EffectPlayInfo::CancelCondition::AllFieldEnemyDefeated; });
}

// Knows only what is kept, so a OneShot is not found, while a loop counts even when it is paused.
bool EffectPlayer::IsPlaying(std::string_view effectName) const {
    return std::any_of(effectList.begin(), effectList.end(), [&](const auto& play) { return play->info.effectName == effectName; });
}

void EffectPlayer::SetDirectionPattern(int pattern) {
    // Set before the plays are told, because Play reads it when it chooses the name.
    const int previous = std::exchange(directionPattern, pattern);
    if (previous == pattern) return;
    for (const auto& play : effectList) play->OnDirectionPatternChanged(previous, pattern);
}

void EffectPlayer::SetSortingLayer(std::string_view sortingLayer) {
    for (const auto& play : effectList) play->SetSortingLayer(sortingLayer);
}

// --- Common effects

std::optional<EffectPlayInfo> EffectPlayer::CreateEffectPlayInfo(const Resource::Effect& effect) const {
    using Type = ActorPositions::Type;
    const auto type = Type(effect.position);
    const std::string name = effect.GetName(actor.isFixedMorva());
    if (type == Type::HipsAndSpineCenter) {
        EffectPlayInfo info(&actor, name, EffectPlayInfo::PositionType::HipsAndSpineCenter);
        info.SetParameter({}, {}, {1, 1, 1});
        return info;
    }
    if (type == Type::Hit) {
        EffectPlayInfo info(&actor, BattleActor::MainPartIndex, name);
        info.SetParameter(effect.offset, {}, {1, 1, 1});
        return info;
    }
    SceneObject* node = actor.positions.GetTransformByType(type);
    if (!node) return std::nullopt;
    EffectPlayInfo info(&actor, node, name);
    // Both offsets add up and are not mirrored, as they lie in the space of the node.
    info.SetParameter(effect.offset + actor.positions.GetOffsetByType(type), {}, {1, 1, 1});
    // It moves with the node but takes its turn from the actor's "model" node, see CalcRotation.
    info.isRotationDisabled = true;
    return info;
}

void EffectPlayer::ReserveDirectionEffect(CommonEffectType type, bool isSuccess) {
    BattleEffect* store = GetStore();
    const auto* resource = store ? store->GetCommonEffectResource() : nullptr;
    if (type == CommonEffectType::None || !resource) return;
    const Resource::Effect& effect = resource->GetEffectResource(type);
    auto info = CreateEffectPlayInfo(effect);
    if (!info) return;
    info->commonEffect = type;
    // There is one place only, so this replaces what was reserved before.
    reservedEffectInfo = {type, std::move(*info), isSuccess, effect.cueName};
}

void EffectPlayer::CancelDirectionEffect(CommonEffectType type) {
    // The type is compared so that a later reservation for something else survives.
    if (reservedEffectInfo && reservedEffectInfo->type == type) reservedEffectInfo.reset();
}

void EffectPlayer::ActivateDirectionEffect(CommonEffectType type, int pattern) {
    BattleEffect* store = GetStore();
    const auto* resource = store ? store->GetCommonEffectResource() : nullptr;
    if (!reservedEffectInfo || reservedEffectInfo->type != type || !resource) return;
    // Emptied before anything is shown, so a reservation is used once.
    ActivateDirectionEffectInternal(std::exchange(reservedEffectInfo, {})->info, resource->GetEffectResource(type), pattern);
    if (type == CommonEffectType::Debuff) actor.PlayMaterialEffect(BattleActor::MaterialEffectType::BuffDown, 1);
    if (type == CommonEffectType::Buff) actor.PlayMaterialEffect(BattleActor::MaterialEffectType::BuffUp, 1);
}

void EffectPlayer::ActivateDirectionEffectWithoutReserved(CommonEffectType type, int pattern) {
    ReserveDirectionEffect(type, true);
    ActivateDirectionEffect(type, pattern);
}

void EffectPlayer::ActivateDirectionEffectByResource(const Resource::Effect& effect, int pattern) {
    if (auto info = CreateEffectPlayInfo(effect)) ActivateDirectionEffectInternal(std::move(*info), effect, pattern);
}

void EffectPlayer::ActivateDirectionEffectInternal(EffectPlayInfo info, const Resource::Effect& effect, int pattern) {
    if (effect.pattern.isEnabled) info.effectName = effect.pattern.GetName(pattern, actor.isFixedMorva());
    const auto loopType = EffectType(effect.loop.effectType);
    // Anything else stays a OneShot, even with the loop switched on, if the type is not one of the
    // loops.
    if (effect.loop.isEnabled && EffectPlayInfo::IsLoop(loopType)) {
        info.effectType = loopType;
        info.SetPausesByLoopEffectType(LoopEffectType(effect.loop.loopType));
        for (int32_t pause : effect.loop.additionalPauseTypes) info.AddPauses({EffectPause(pause)});
        info.AddPauses(additionalPausesForSystemEffects);
    }
    // An aura already in the list is not laid on a second time, but the sound below is played all
    // the same.
    if (!IsAura(info) || std::ranges::none_of(effectList, [&](const auto& play) {
            return IsAura(play->info) && play->info.commonEffect == info.commonEffect;
        }))
        actor.PlayEffect(info);
    SoundManager::PlaySound(effect.cueName);
}

// --- Auras: common effects that last as long as what they show

bool EffectPlayer::IsAura(const EffectPlayInfo& info) {
    return info.commonEffect != CommonEffectType::None && EffectPlayInfo::IsLoop(info.effectType);
}

void EffectPlayer::BeginAura(CommonEffectType type) {
    BattleEffect* store = GetStore();
    const auto* resource = store ? store->GetCommonEffectResource() : nullptr;
    // Without a loop the effect would flash up once instead of lasting, so it is not begun at all.
    if (resource && type != CommonEffectType::None && resource->GetEffectResource(type).loop.isEnabled)
        ActivateDirectionEffectWithoutReserved(type, 0);
}

void EffectPlayer::EndAura(CommonEffectType type) {
    StopWhere([&](const EffectPlay& play) { return IsAura(play.info) && play.info.commonEffect == type; });
    if (type == CommonEffectType::Floating) actor.PlayFieldEffect();  // that goes on
}

void EffectPlayer::PlayBadCondition(const Resource::Effect& effect) {
    auto info = CreateEffectPlayInfo(effect);
    if (!info || info->effectName.empty()) return;
    // A fixed Morva gets it as a OneShot, which is shown once and not kept; the others bear it as
    // a loop until it is stopped.
    if (!actor.isFixedMorva()) {
        info->effectType = EffectType::BadCondition;
        info->SetPausesByLoopEffectType(LoopEffectType::Skill);
        info->AddPauses(additionalPausesForSystemEffects);
    }
    actor.PlayEffect(*info);
}

void EffectPlayer::SetUniqueDirectionEffect(const Resource::Effect& uniqueEffect) {
    if (std::none_of(uniqueEffectList.begin(), uniqueEffectList.end(),
                     [&](const Resource::Effect& known) { return known.normal == uniqueEffect.normal; }))
        uniqueEffectList.push_back(uniqueEffect);
}

void EffectPlayer::ReserveDirectionEffectWithTiming(CommonEffectType type, CommonEffectTiming timing) {
    // Other timings are not noted here.
    if (timing == CommonEffectTiming::FinalHit) typesOnFinalHit.push_back(type);
}

void EffectPlayer::OnFinalHit() {
    // The list is emptied first, so a type added during the loop waits for the next final hit and
    // does not disturb this one.
    for (CommonEffectType type : std::exchange(typesOnFinalHit, {})) ActivateDirectionEffectWithoutReserved(type, 0);
}

// --- What else switches off the loops that the game itself lays on the actor

void EffectPlayer::AddAdditionalPause(const std::vector<EffectPause>& pauses) {
    // StatusEffect is left out because it means something only with the type and part of a single
    // effect.
    for (EffectPause pause : pauses)
        if (pause != EffectPause::None && pause != EffectPause::StatusEffect) additionalPausesForSystemEffects.push_back(pause);
    // Loops already running get the pauses here; later ones receive them when they are activated.
    for (const auto& play : effectList)
        if (EffectPlayInfo::IsSystem(play->info.effectType)) play->info.AddPauses(additionalPausesForSystemEffects);
}

void EffectPlayer::RemoveAdditionalPause() {
    for (const auto& play : effectList)
        if (EffectPlayInfo::IsSystem(play->info.effectType))
            for (EffectPause pause : additionalPausesForSystemEffects) std::erase(play->info.pauses, pause);
    additionalPausesForSystemEffects.clear();
}

}  // namespace Orvane::Battle
