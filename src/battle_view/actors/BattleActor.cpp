/*
 * Runs the figure of a fighter from loading to death and return. Initialize requests its state
 * graph and the looks it may take on, Show turns them into usable objects, and once Ready has set
 * isReady, LateUpdate advances looks, effects, movement, state graph and fades. Commands reach the
 * state graph as events and flags, while playing and inAction record progress until FinishPlay
 * clears both. OnFinalHit passes death on to the graph and the parts; Resurrect and ResetActor
 * bring the actor back to a state from which it can fight again.
 */
#include "battle_view/actors/BattleActor.h"

#include "assets/BattleResources.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/graphics/AfterImage.h"
#include "battle_view/hud/Hud.h"
#include "engine/World.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::Battle {

// The helpers receive a reference to an actor still under construction; ActorMove and
// ActorPositions merely store it.
BattleActor::BattleActor()
    : fsm(*this),
      condition(*this),
      statusEffectsOnActor(*this),
      move(*this),
      positions(*this),
      effectPlayer(std::make_unique<EffectPlayer>(*this)) {}
// Defined here because the header only declares EffectPlayer, and unique_ptr needs the whole type
// to delete it.
BattleActor::~BattleActor() = default;

// --- Whom it shows

Character* BattleActor::GetCharacter(int partIndex) const {
    // One who is no part of a Morva is returned for whatever index is given, even -1; for a Morva
    // an index out of range gives null.
    if (!character || !character->morvaPart) return character;
    const auto& parts = character->morvaPart->morva->parts;
    return partIndex >= 0 && size_t(partIndex) < parts.size() ? &parts[size_t(partIndex)]->character : nullptr;
}
bool BattleActor::isBehavingMorva() const { return character && character->isBehavingMorva(); }
bool BattleActor::IsIllusion() const { return character && character->data && character->data->IsIllusion(); }

// The null past the last index is what ends the loops over the parts. The pointer leads into the
// present model's own list, so fetch it anew after the model is replaced.
BattleActorMorvaPart* BattleActor::GetMorvaPart(int partIndex) const {
    Actor* model = GetActor();
    return model && partIndex >= 0 && size_t(partIndex) < model->morvaParts.size() ? &model->morvaParts[size_t(partIndex)] : nullptr;
}

float BattleActor::GetRadius(int partIndex) const {
    const BattleActorMorvaPart* part = GetMorvaPart(partIndex);
    return part ? part->radius : ActorProxy::GetRadius();
}

// --- Its life as an object

void BattleActor::Initialize() {
    ActorProxy::Initialize();
    // Requested before the check for a character, since Show reads this resource even if there is
    // none.
    fsmResource = RequestGraph(fsmResourceId);
    if (!character) return;
    for (const auto& uids : character->data->downloadInfoList)
        for (uint32_t uid : uids) {
            const CHARACTER& row = RowOrEmpty(Accessor::Character, uid);
            // A flipped actor takes the flipped model's name if the row has one, otherwise the
            // usual name.
            const std::string name(isFlipped && !row.flipModelResourceName.View().empty() ? row.flipModelResourceName
                                                                                          : row.modelResourceName);
            // A unit listed twice is requested once, and one without a model name gets no entry,
            // which leaves UpdateAppearance to look for it on the field.
            if (!name.empty() && !disguises.contains(uid))
                disguises[uid] = {CreateResource(name + ".ab", name), RequestGraph(ActorFsm::GetResourceId(uid, name)), nullptr, nullptr};
        }
}

// Most share one.
std::shared_ptr<const StateGraph> BattleActor::ReadGraph(const Resource& resource) {
    // If the resource has no graph of its own, template 0 is taken from the same handle. An asset
    // that is not text gives null.
    auto asset = resource.GetResource();
    if (!asset) asset = resource.handle->GetResource(ActorFsm::ResourceIdToTemplateName(0));
    const auto* text = dynamic_cast<const TextAsset*>(asset.get());
    return text ? ActorFsm::Read(text->bytes) : nullptr;
}

void BattleActor::Show() {
    ActorProxy::Show();
    fsm.Initialize(ownGraph = ReadGraph(*fsmResource));
    // The new value is built in full before it is assigned, so both requests are read before they
    // are dropped.
    for (auto& [uid, disguise] : disguises) disguise = {nullptr, nullptr, ReadModel(*disguise.model), ReadGraph(*disguise.fsm)};
    InitializeParts();
    PlayFieldEffect();
    Ready();
}

void BattleActor::InitializeParts() {
    for (int i = 0; BattleActorMorvaPart* part = GetMorvaPart(i); ++i) part->Initialize(*this, i);
}

void BattleActor::Ready() {
    // A dead Morva stays active; others who are dead when shown are switched off.
    if (isDead && !isMorva()) SetActive(false);
    isReady = true;
}

void BattleActor::LateUpdate() {
    ActorProxy::LateUpdate();
    if (!isReady) return;
    const float deltaTime = GetWorld().deltaTime;
    // Doubles skip this: neither their looks nor their status effects are driven from here.
    if (character && !isCloneChild()) {
        UpdateAppearance();
        statusEffectsOnActor.Update();
    }
    effectPlayer->UpdateEffect(deltaTime);
    // Remembered after the effects were updated but before move and state graph can shift the
    // object. If it has shifted, a second pass with a time of 0 brings the effects up to its new
    // place within the same frame.
    const uint32_t moves = GetSceneObject()->GetMoves();
    move.Update();
    fsm.Update(deltaTime);
    if (GetSceneObject()->GetMoves() != moves) effectPlayer->UpdateEffect(0);  // what is on it moves along
    UpdateGradations(deltaTime);
    if (!delayActions.IsEmpty()) delayActions.Update(deltaTime);
}

void BattleActor::OnDisable() { effectPlayer->StopAllEffect(); }

void BattleActor::OnDestroy() {
    fsm.Stop();
    ActorProxy::OnDestroy();
}

// --- Its plays

void BattleActor::StartPlay() {
    playing = true;
    ResetMotionSpeed();
}

void BattleActor::FinishPlay() {
    playing = false;
    // The flag is cleared as it is read, so one such play asks for the transition once.
    if (std::exchange(isInTheStateOfChangingStaticVisual, false)) fsm.ToTransitionAgain();
    inAction = false;
    // A dead actor keeps the material it has; resetting would give it back the look of the living.
    if (!isDead) ResetMaterial();
    fsm.FinishPlay();
    if (guardTarget) guardTarget->fsm.SetGuard(false);
    skillDirectionPattern = 0;
    if (BattleDirection* direction = BattleDirection::Instance(); direction && direction->directionBranchOverwriter)
        direction->directionBranchOverwriter->ResetByActor(*this);
}

bool BattleActor::SendFsmEventWithPartIndex(std::string_view eventName, int partIndex) {
    // Set before the event, so that the graph already knows the part when it reacts. Nothing here
    // puts the index back if the event is refused.
    fsm.SetActivePartIndex(partIndex);
    return SendFsmEventWithCallback(eventName, [this] { StartAction(); });
}

bool BattleActor::SendFsmEventInTheStateOfChangingStaticVisual(std::string_view eventName) {
    isInTheStateOfChangingStaticVisual = true;
    return SendFsmEvent(eventName);
}

bool BattleActor::SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>& onSentEvent) {
    return fsm.SendEvent(eventName, onSentEvent);
}
void BattleActor::SetFsmBoolByName(std::string_view name, bool value) { fsm.SetFsmBoolByName(name, value); }

// --- Life and death

void BattleActor::OnDeadWithMorvaPartIndex(int morvaPartIndex) {
    // Index 2 marks only part 2 as broken; index 0 marks the main part and makes the whole actor
    // dead.
    if (BattleActorMorvaPart* part = GetMorvaPart(morvaPartIndex)) part->isBroken = true;
    if (morvaPartIndex == MainPartIndex) OnDead();
}

void BattleActor::OnFinalHit() {
    isFinalHit = true;
    BattleDirection* direction = BattleDirection::Instance();
    // The death of the command shows here: isDead may have been set earlier, but state, effects
    // and borrowed looks change only now.
    if (isDead) {
        fsm.currentState = ActorFsm::State::Dead;
        effectPlayer->StopAllEffect();
        InitializeAppearance();
        if (direction) {
            if (VoicePlayer* voices = direction->view.voicePlayer) voices->PlayDead(*character);
            direction->hud().UpdateSurvivorsCounter();
        }
    } else {
        effectPlayer->OnFinalHit();
    }
    // Passes isDead itself, so a survivor clears the flag. Those with neither parts nor a giant's
    // behaviour are done here.
    if (!isFixedMorva()) return SetFsmBool(BoolDefinition::IsStartDeadMotion, isDead);
    // For this unit the loop starts at 1, so its main part is not told of the final hit.
    const bool keepsMainPart = character && character->data && character->data->IsVorgathFirst();
    for (int i = keepsMainPart ? 1 : 0; BattleActorMorvaPart* part = GetMorvaPart(i); ++i) part->OnFinalHit();
    // Taking the mark while reading it keeps a later final hit from starting the down direction
    // again.
    if (std::exchange(isDownMarked, false)) {
        SetFsmBool(BoolDefinition::IsStartDownDirection, true);
        if (direction) direction->ChangeMusicOfVorgathSecond(true);
    }
}

// From where it has lain. Whatever it does meanwhile comes first.
static void GetUp(BattleActor& actor) {
    // Gives the motion only while the animator is in "Rise". It is asked twice: at once, for the
    // length, and again when that time is over, so that a motion which has taken over meanwhile is
    // not cut off.
    const auto rises = [&actor] {
        const ActorAnimator* animator = actor.GetAnimator(false);
        return animator && animator->IsInState("Rise") ? animator->GetMotion() : nullptr;
    };
    actor.AnimatorCrossFade(false, "Rise", 0, 0, 0);
    // Nothing is queued if the animator did not enter "Rise". The queue belongs to the actor, so
    // the captured reference does not outlive it.
    if (const Motion* rise = rises())
        actor.delayActions.Add(
            [&actor, rises] {
                if (rises()) actor.AnimatorCrossFade(false, actor.condition.GetMotionName(), 0.15f, 0, 0);
            },
            rise->seconds);
}

void BattleActor::Resurrect(bool isOnField) {
    SetActive(true);
    ResetMaterial();
    const ActorAnimator* animator = GetAnimator(false);
    // The first part to return finds isDead set and clears it. A second one finds it false, but
    // "Rise" still playing, and so starts the rising again instead of leaving the giant in the
    // motion the reset below chooses.
    const bool getsUp = std::exchange(isDead, false) || (animator && animator->IsInState("Rise"));  // a giant's parts come back one by one
    for (int i = 0; BattleActorMorvaPart* part = GetMorvaPart(i); ++i) part->Resurrect();
    fsm.ToTransitionInitialize();
    // Must follow ToTransitionInitialize, so that "Rise" is the last motion asked for.
    if (getsUp) GetUp(*this);
    SetVisible(isOnField);
    Move(GetInitialPos());
    PlayFieldEffect();
}

void BattleActor::ResetActor() {
    targetInfo.Clear();
    // This call and the next both go through SetSingleScapegoat(nullptr), so the single scapegoat
    // and guardTarget are let go as well.
    SetTeamScapegoat(nullptr);
    SetSingleScapegoatByTarget(nullptr);
    isFinalHit = false;
    for (int i = 0; BattleActorMorvaPart* part = GetMorvaPart(i); ++i) part->ResetActor();
    if (isBehavingMorva()) SetFsmBool(BoolDefinition::IsStartDownDirection, false);
}

void BattleActor::OnWaveChange() { effectPlayer->OnAllFieldEnemyDefeated(); }

// --- Lasting effects

void BattleActor::SetStatusEffect(ActorStatusEffect::Type type, bool isEnabled, bool, int partIndex) {
    condition.statusEffect.SetStatusEffect(type, isEnabled);
    if (BattleActorMorvaPart* part = GetMorvaPart(partIndex)) part->statusEffect.SetStatusEffect(type, isEnabled);
}

void BattleActor::SetIdleCondition(bool isBegin, std::string_view eventName) {
    condition.SetCondition(isBegin, ActorCondition::Condition::Idle, eventName);
}

// --- Who takes a blow for whom

void BattleActor::SetGuardTarget(BattleActor* target, GuardTargetType type) {
    switch (type) {
        case GuardTargetType::SingleScapegoat: guardTarget = target; break;
        case GuardTargetType::TeamScapegoat: teamScapegoat = this; break;
        case GuardTargetType::SingleScapegoatByTarget: singleScapegoatByTarget = this; break;
    }
    if (target) AddTargetInformation(TargetInformation(target, MainPartIndex, this, true));
}

void BattleActor::SetSingleScapegoat(BattleActor* scapegoat) {
    // The former scapegoat is released only if it still guards this actor. If B guarded A and has
    // since been given to C, B's guardTarget is C and must stay.
    if (singleScapegoat && singleScapegoat->guardTarget == this) singleScapegoat->SetGuardTarget(nullptr, GuardTargetType::SingleScapegoat);
    if (scapegoat) scapegoat->SetGuardTarget(this, GuardTargetType::SingleScapegoat);
    singleScapegoat = scapegoat;
    // One who is being guarded does not guard anybody at the same time, and clearing the scapegoat
    // clears this too.
    guardTarget = nullptr;
}

void BattleActor::SetTeamScapegoat(BattleActor* scapegoat) {
    SetSingleScapegoat(nullptr);
    // Comes after SetSingleScapegoat(nullptr), so a team scapegoat replaces a single one.
    teamScapegoat = scapegoat;
    if (scapegoat) scapegoat->SetGuardTarget(this, GuardTargetType::TeamScapegoat);
}

void BattleActor::SetSingleScapegoatByTarget(BattleActor* scapegoat) {
    SetSingleScapegoat(nullptr);
    singleScapegoatByTarget = scapegoat;
    if (scapegoat) scapegoat->SetGuardTarget(this, GuardTargetType::SingleScapegoatByTarget);
}

// --- Where it is

void BattleActor::Move(Vector3 position) { GetSceneObject()->SetPosition(position); }

// --- Effects

void BattleActor::SetVisible(bool isEnable) {
    ActorProxy::SetVisible(isEnable);
    effectPlayer->SetPlayEnabled(isEnable);
    // Kept so that a model put on later can be given the same visibility; SetActive leaves it
    // alone.
    isVisible = isEnable;
}

void BattleActor::SetActive(bool isEnable) {
    effectPlayer->SetPlayEnabled(isEnable);
    GetSceneObject()->SetActive(isEnable);
}

void BattleActor::PlayEffect(const EffectPlayInfo& info) {
    if (!isCloneChild()) effectPlayer->PlayEffect(info);
}
void BattleActor::PlayEffectClone(const EffectPlayInfo& info) {
    if (isCloneChild()) effectPlayer->PlayEffect(info);
}

// Over some stages the player's side floats.
void BattleActor::PlayFieldEffect() {
    const BattleDirection* direction = BattleDirection::Instance();
    if (direction && !isRightSide() && direction->IsFloatingField())
        effectPlayer->ActivateDirectionEffectWithoutReserved(CommonEffectType::Floating, 0);
}

// --- Looks

MaterialControl* BattleActor::ChangeMaterial(MaterialType type) {
    // Applies to each request made through here, so even ResetMaterial leaves an illusion a
    // phantom.
    return ActorProxy::ChangeMaterial(IsIllusion() ? MaterialType::Phantom : type);
}

void BattleActor::ResetMaterial() {
    if (MaterialControl* control = ChangeMaterial(MaterialType::CharacterDrawOp)) control->deadWeight = 0;
}

void BattleActor::HitFlash() {
    SetControlColor({1, 1, 1, 1});
    // Goes back to a fixed half grey after 0.06 seconds, not to whatever colour was set before the
    // flash.
    delayActions.Add([this] { SetControlColor({0.5f, 0.5f, 0.5f, 1}); }, 0.06f);
}

MaterialControl* BattleActor::PlayMaterialEffect(MaterialEffectType type, float playTime) {
    // Must stay in the order of MaterialEffectType, whose value is the index: MorvaHarden is 2 and
    // gives Harden. A value beyond the list makes at() throw.
    static constexpr std::array materials{MaterialType::BuffUp, MaterialType::BuffDown, MaterialType::Harden,
                                          MaterialType::ChamaeleonAttribute};
    delayActions.Add(
        [this] {
            // Looked up when the time is over, so it concerns the model worn by then. One that has
            // taken on a death material in the meantime keeps it.
            const Actor* model = GetActor();
            if (model && model->materialType != MaterialType::PlayerDead && model->materialType != MaterialType::EnemyDead)
                ChangeMaterial(MaterialType::CharacterDrawOp);
        },
        playTime);
    return ChangeMaterial(materials.at(size_t(type)));
}

void BattleActor::SetCoreAppear(bool isEnable) {
    const bool facesVorgath =
        character && character->team.opposingTeam &&
        std::ranges::any_of(character->team.opposingTeam->members, [](const Character* enemy) { return enemy->data->IsVorgathFirst(); });
    // Against that opponent the flag is left as it was, whichever value is asked for.
    if (GetActor() && !facesVorgath) GetActor()->isCoreAppear = isEnable;
}

void BattleActor::GradationColor(std::vector<Color> gradient, float gradientTime) {
    colorGradation = {std::move(gradient), gradientTime, 0};
}
void BattleActor::GradationAlpha(bool toInvisible, float gradientTime) {
    // Only the alpha of these colours is used by UpdateGradations, so the zeros do not darken
    // anything. Fading out starts from 1, fading in ends at GetAlpha().
    alphaGradation = {{{0, 0, 0, toInvisible ? 1.f : 0.f}, {0, 0, 0, toInvisible ? 0.f : GetAlpha()}}, gradientTime, 0};
}

std::optional<Color> BattleActor::Gradation::Update(float deltaTime) {
    // Checked before the time is added, so the step that passes the end still gives the last
    // colour. A default gradation has duration 0 and stops here, before its empty list is touched;
    // with a longer duration there must be at least one colour.
    if (timeElapsed >= duration) return std::nullopt;
    timeElapsed += deltaTime;
    // Three colours over 2 seconds, 0.5 elapsed: 0.25 * 2 = 0.5, halfway from the first to the
    // second. At the end place is 2, and both indices are held at the last colour.
    const float place = Clamp01(timeElapsed / duration) * float(colors.size() - 1);
    const auto from = std::min(size_t(place), colors.size() - 1);
    return Lerp(colors[from], colors[std::min(from + 1, colors.size() - 1)], place - float(from));
}

void BattleActor::UpdateGradations(float deltaTime) {
    if (const auto color = colorGradation.Update(deltaTime)) SetFadeColor(*color);
    if (const auto color = alphaGradation.Update(deltaTime)) SetFadeColorAlpha(color->a);
}

void BattleActor::SwitchAfterImage(bool isEnabled, Color color, float updateFrequency, float fadeParameter) {
    if (!isEnabled) {  // what it has left behind fades as it began to
        // Get instead of GetOrAdd: switching off must not create a trail where there was none.
        if (auto* trail = GetSceneObject()->Get<AfterImage>()) trail->SetAfterImage(false);
        return;
    }
    AfterImage& trail = GetSceneObject()->GetOrAdd<AfterImage>();
    trail.color = color;
    trail.updateFrequency = updateFrequency;
    trail.fadeParameter = fadeParameter;
    trail.SetAfterImage(true);
}

// --- Somebody else's looks

bool BattleActor::isOverwrittenAppearance() const { return character && shownUid != character->memberData->character->uid; }

// One whom it was not made to imitate stands on the field.
void BattleActor::UpdateAppearance() {
    // Another mode counts as another form only for one who is no Morva and has an optional
    // character.
    const bool isInOtherForm = modeIndex != 0 && !isMorva() && character->optionalCharacter;
    const uint32_t uid = (isInOtherForm ? character->optionalCharacter : character->data)->uid;
    // The dead are tested first, so their shownUid stays untouched. For the living the new unit is
    // recorded even if no looks are found below, so the search runs once per change and not every
    // frame.
    if (isDead || std::exchange(shownUid, uid) == uid) return;
    if (uid == character->memberData->character->uid) return OverwriteAppearance(GetFigure(isFlipped), ownGraph);
    if (const auto known = disguises.find(uid); known != disguises.end())
        return OverwriteAppearance(known->second.figure, known->second.graph);
    const BattleDirection* direction = BattleDirection::Instance();
    // Borrows figure and graph from somebody on either side whose own data is of that unit.
    for (TeamId team : {TeamId::Player, TeamId::Enemy})
        for (const auto& other : direction ? direction->actorContainer->GetActorsOnField(team) : BattleDirectionActorContainer::Slots())
            if (other && other != this && other->character && other->character->data->uid == uid)
                return OverwriteAppearance(other->GetFigure(isFlipped), other->fsm.graph);
}

void BattleActor::OverwriteAppearance(const std::shared_ptr<const Figure>& figure, const std::shared_ptr<const StateGraph>& graph) {
    // Model and graph change together or not at all; if one is missing, the present looks stay.
    if (!figure || !graph) return;
    ReplaceModel(figure);
    ResetMaterial();  // an illusion is seen as one from the first moment
    // The new model brings its own list of parts, which know neither the actor nor their index
    // yet.
    InitializeParts();
    fsm.OverwriteFsm(graph, false);
    SetVisible(isVisible);
}

void BattleActor::InitializeAppearance() {
    // An illusion keeps its borrowed looks even in death.
    if (!isOverwrittenAppearance() || IsIllusion()) return;
    // Makes isOverwrittenAppearance false again. UpdateAppearance does not undo this while isDead
    // is set.
    shownUid = character->memberData->character->uid;
    fsm.OverwriteFsm(ownGraph, true);
    RestoreModel();
    InitializeParts();
    SetVisible(isVisible);
}

}  // namespace Orvane::Battle
