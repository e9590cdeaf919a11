/*
 * Takes each actor of a story through hiding, fading in, standing and fading out. For a page,
 * `Setup` stores what is wanted and decides whether the present figure must leave, `Execute`
 * starts the change or a motion, and `Update` moves on as animations end; `Skip` goes straight to
 * the outcome. Figures are built by `MakeModel` and arranged by `Dress`, both from the same
 * `data`, so that has to be set first. The controller passes its calls on to all its actors.
 */
#include "story/ScenarioActor.h"

#include "assets/Asset.h"
#include "engine/FindRecursive.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Figure.h"
#include "scenes/Event.h"
#include "story/ScenarioResourceManager.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

// The places, by their numbers in the table. Who stands on the right looks left.
constexpr uint64_t BasePositions[] = {
    0, Node_moved_OutsideRight, Node_moved_OutsideLeft, Node_moved_Center, Node_moved_InsideRight, Node_moved_InsideLeft};

constexpr Color Lit, Dimmed{0.5f, 0.5f, 0.5f, 1};
constexpr float PoseFade = 0.25f, StepBack = 0.2f;
constexpr float Size = 0.85f;  // hands are seen above the text window

}  // namespace

// --- Faces and poses

ScenarioActorEmotion::ScenarioActorEmotion(const SceneObject& model) : body(model.Get<Animator>()) {
    // A figure without such a part keeps `face` empty, and changes of face then do nothing.
    if (const SceneObject* object = FindRecursive(model, "face")) face = object->Get<FigurePart>();
}

void ScenarioActorEmotion::ChangeBodySprite(std::string_view name) {
    // A pose already taken is not begun again, so its motion runs on without a jump.
    if (body && !body->IsInState(name)) body->CrossFade(name, PoseFade);
}

// It stays where a motion asks for the usual face, as after a blink.
void ScenarioActorEmotion::ChangeFaceSprite(std::string_view name) {
    if (!face) return;
    const auto found = std::ranges::find(face->looks, name, [](const auto& look) { return std::string_view(look->name); });
    if (found == face->looks.end()) return;
    face->usual = face->look = size_t(found - face->looks.begin());
}

// --- One actor

ScenarioActor::ScenarioActor(ScenarioSceneScript& parent, int index)
    : ScenarioUIParts(parent),
      actorSetNode(index == 0 ? GetElement(Node_moved_ActorSet) : parent.DuplicateObject(Node_moved_ActorSet, index)),
      animation({actorSetNode.GetSceneObject()}),
      frontEffect(parent),
      frontEffect2(parent),
      behindEffect(parent) {
    // The initializer of `actorSetNode` has already made the copy, so its nodes can be found by
    // the same number. Actor 0 uses the original set.
    const int copy = index == 0 ? UISceneBase::OriginalObject : index;
    behindNode = GetObject(Node_moved_Behind, copy);
    auraNode = GetObject(Node_moved_Aura, copy);
    modelNode = GetObject(Node_moved_Model, copy);
    frontNode = GetObject(Node_moved_Front, copy);
}

// Releasing first lets this be called again on an actor in use.
void ScenarioActor::Initialize() {
    Release();
    animation.Initialize();
}

void ScenarioActor::Release() {
    state = State::Hide;
    data = {};
    // The material works on the model's graphic, so it goes before the model does; `SetModel`
    // keeps the same order.
    material.reset();
    // Dropping the reference does not remove the object from the scene, so it is destroyed by
    // hand, unless it is gone already.
    if (model && model->object) model->object->Destroy();
    model.reset();
    ReleaseAura();
    for (ScenarioEffectController* effect : {&frontEffect, &frontEffect2, &behindEffect}) effect->Release();
}

void ScenarioActor::Setup(const Data& nextData) {
    const Data last = std::exchange(data, nextData);
    // The last icon went through this too, so the comparison below is between like and like.
    data.icon = ScenarioUtility::GetHeroActorId(data.icon);
    // A hidden actor is left to `Execute`. One in the middle of a fade needs no decision here, as
    // `Update` and `Skip` look at the new `data.icon` when the fade ends.
    if (state != State::Show) return;
    // From icon 3 to 5 or to 0 the figure leaves; from 3 to 3 it stays and is only dressed anew.
    isLeaving = data.icon == 0 || data.icon != last.icon;
    if (!isLeaving) Dress();
}

// Somebody new comes in, somebody unwanted goes out, and who stays does the page's motion. A
// hidden actor with icon 0 does nothing.
void ScenarioActor::Execute() {
    if (state == State::Hide && data.icon != 0) ChangeState(State::Fadein);
    else if (state == State::Show && isLeaving) ChangeState(State::Fadeout);
    else if (state == State::Show && model) animation.Play(data.animation, data.animation ? 0 : StepBack);
}

void ScenarioActor::ChangeState(State next) {
    // Skipping a fade-out passes over `Fadein`, where the next figure would have been made, so it
    // is made here.
    if (state == State::Fadeout && next == State::Show) SetModel();
    state = next;
    isLeaving = false;
    switch (next) {
        case State::Show: break;
        case State::Fadein:
            SetModel();
            // The number is kept because `Update` asks whether this very animation has ended. A
            // motion given by the page takes the place of the usual fade.
            PlayAnimation(animationId = data.animation ? data.animation : SCENARIOANIMATION::FADEIN);
            break;
        case State::Fadeout: PlayAnimation(animationId = data.animation ? data.animation : SCENARIOANIMATION::FADEOUT); break;
        case State::Hide:
            // The figure is only hidden; `SetModel` or `Release` destroys it later.
            if (model && model->object) model->object->SetActive(false);
            break;
    }
}

void ScenarioActor::Update(float deltaTime) {
    if (material) material->Update(deltaTime);
    // Without a model an animation counts as finished, so an actor whose figure is not found still
    // gets through its fades, one state per call.
    if ((state != State::Fadein && state != State::Fadeout) || !IsFinishedAnimation(animationId)) return;
    // When icon 5 follows 3, figure 3 fades out, then 5 is made and fades in, then it stands. When
    // 0 follows, the fade-out ends in `Hide`.
    ChangeState(state == State::Fadein ? State::Show : data.icon != 0 ? State::Fadein : State::Hide);
}

bool ScenarioActor::IsPlaying() const {
    return state == State::Fadein || state == State::Fadeout || (state == State::Show && !IsFinishedAnimation(data.animation));
}

void ScenarioActor::Skip() {
    if (!IsPlaying()) return;
    animation.Skip();
    // A fade-out with somebody to follow ends at once in `Show`, without the fade-in between.
    if (state != State::Show) ChangeState(state == State::Fadein || data.icon != 0 ? State::Show : State::Hide);
}

// Gives nothing if the icon has no figure asset. The caller must destroy the object.
// `ScenarioActorEmotion` is made last, since it looks for the animator and the face added before.
std::optional<ScenarioActor::Model> ScenarioActor::MakeModel(SceneObject& node) const {
    const auto asset = std::dynamic_pointer_cast<FigureAsset>(parent.resourceManager->FindActor(data.icon));
    if (!asset) return {};
    SceneObject& object = node.AddChild("Actor");
    AddFigure(object, *asset->figure);
    object.Add<Animator>(GetMotions(asset->figure->kind));
    auto* graphic = object.Get<FigureGraphic>();
    graphic->catchesTouches = false;
    return Model{&object, graphic, ScenarioActorEmotion(object)};
}

void ScenarioActor::SetModel() {
    material.reset();
    if (model && model->object) model->object->Destroy();
    model = modelNode ? MakeModel(*modelNode) : std::nullopt;
    animation.Initialize();
    Dress();
}

void ScenarioActor::Dress() {
    if (!model) return;
    // Places are 1 to 5; with 0 or a greater number the actor stays where it was.
    if (data.position > 0 && data.position < std::size(BasePositions)) {
        SceneObject* place = GetObject(BasePositions[data.position]);
        const bool looksLeft =
            data.position == SCENARIOCONSTANT::PositionOutsideRight || data.position == SCENARIOCONSTANT::PositionInsideRight;
        actorSetNode.GetSceneObject()->SetParent(place, false);
        // A negative width mirrors whoever stands there: -0.85 on the right, 0.85 elsewhere.
        place->SetLocalScale({looksLeft ? -Size : Size, Size, 1});
        place->SetSiblingIndex(data.priority);
    }
    // A scale of 1 gives 400, which the place's 0.85 brings down to 340.
    const float scale = data.scale * UnitSize;
    model->object->SetLocalPosition({data.offsetX, data.offsetY, 0});
    model->object->SetLocalScale({scale, scale, 1});
    SetPose(data.icon);
    SetFace(data.face);
    // The effect of the page before must let go of the graphic before colour and look are set;
    // `SetEffect` can then attach a new one.
    material.reset();
    model->graphic->color = data.light == SCENARIOCONSTANT::True ? Lit : Dimmed;
    const bool isBlurred = data.effect == SCENARIORESOURCES::CharacterBlur;
    model->graphic->look = isBlurred ? std::make_shared<Look>(Look{"Blur", {}, nullptr}) : nullptr;
}

void ScenarioActor::PlayAnimation(uint32_t id) {
    if (model) animation.Play(id);
}

// Model and aura change together, so the second figure never stands differently from the first.
// `SetFace` does likewise.
void ScenarioActor::SetPose(uint32_t actorId) {
    for (auto* one : {&model, &aura})
        if (*one) (*one)->emotion.ChangeBodySprite(RowOrEmpty(Accessor::ScenarioCharacter, actorId).body);
}

void ScenarioActor::SetFace(uint32_t faceIndex) {
    // The list belongs to the page's actor, even if `SetPose` was given another one. A number
    // beyond its end changes nothing.
    const auto& faces = RowOrEmpty(Accessor::ScenarioCharacter, data.icon).face;
    if (faceIndex >= faces.size()) return;
    for (auto* one : {&model, &aura})
        if (*one) (*one)->emotion.ChangeFaceSprite(faces[faceIndex]);
}

void ScenarioActor::SetEffect(uint32_t effectId) {
    using Type = SCENARIOCONSTANT;
    const uint32_t type = RowOrEmpty(Accessor::ScenarioResources, effectId).resourceType;
    // One effect has one type, so the other kinds are given 0; for the aura that means removal.
    frontEffect.Want(type == Type::ResourceActorEffect ? effectId : 0, frontNode.Get());
    behindEffect.Want(type == Type::ResourceActorBGEffect ? effectId : 0, behindNode.Get());
    SetAura(type == Type::ResourceActorAura ? effectId : 0);
    if (type != Type::ResourceActorMaterial || !model) return;
    const auto drawn = ScenarioMaterial::Read(parent.resourceManager->GetResource<Asset>(effectId));
    // Needs the present model's graphic, so this comes after the model is made and dressed. A
    // resource that holds no material leaves the figure as it is.
    if (drawn) material.emplace(*model->graphic).Attach(*drawn);
}

// Has a controller of its own, so the page's effect in front is not replaced by it.
void ScenarioActor::PlayAdditionalEffect(uint32_t effectId) { frontEffect2.Play(effectId, frontNode.Get()); }

// Its second figure stands behind it and does the same.
void ScenarioActor::SetAura(uint32_t materialId) {
    // The same aura round the same actor is kept, not built again.
    if (materialId != 0 && aura && auraActor == data.icon && auraMaterial == materialId) return;
    ReleaseAura();
    const auto drawn =
        materialId && data.icon && auraNode ? ScenarioMaterial::Read(parent.resourceManager->GetResource<Asset>(materialId)) : nullptr;
    // On failure `aura` stays empty, and the old `auraActor` and `auraMaterial` do no harm, as the
    // check above asks for `aura` first.
    if (!drawn || !(aura = MakeModel(*auraNode))) return;
    auraActor = data.icon;
    auraMaterial = materialId;
    constexpr float Middle = 0.9f;  // of a person, above the ground
    const float scale = data.scale * UnitSize * drawn->grows;
    // Moved down so that it grows about its middle, not from the ground. With `grows` 1.1 and
    // scale 1 it is 440 large and 36 lower; its middle is then at 0.9 * 440 - 36 = 360, as is the
    // model's at 0.9 * 400.
    aura->object->SetLocalPosition({data.offsetX, data.offsetY - (drawn->grows - 1) * Middle * data.scale * UnitSize, 0});
    aura->object->SetLocalScale({scale, scale, 1});
    aura->graphic->look = drawn->MakeLook();
    aura->graphic->color.a = drawn->color[3];
    // The new figure has no pose or face of the page yet.
    SetPose(data.icon);
    SetFace(data.face);
}

void ScenarioActor::ReleaseAura() {
    if (aura && aura->object) aura->object->Destroy();
    aura.reset();
}

// --- All three

ScenarioActorController::ScenarioActorController(ScenarioSceneScript& parent) : ScenarioUIParts(parent) {
    // The first one's set is copied before it moves.
    for (int i = SCENARIOCONSTANT::ActorNum - 1; i >= 0; --i) actors.insert(actors.begin(), std::make_unique<ScenarioActor>(parent, i));
}

void ScenarioActorController::Initialize() {
    for (const auto& actor : actors) actor->Initialize();
}
void ScenarioActorController::Release() {
    for (const auto& actor : actors) actor->Release();
}
ScenarioActor* ScenarioActorController::GetActor(int index) const {
    // A negative index turns into a huge one and gives null too.
    return size_t(index) < actors.size() ? actors[size_t(index)].get() : nullptr;
}
void ScenarioActorController::Update(float deltaTime) {
    for (const auto& actor : actors) actor->Update(deltaTime);
}
bool ScenarioActorController::IsPlaying() const {
    return std::ranges::any_of(actors, [](const auto& actor) { return actor->IsPlaying(); });
}
void ScenarioActorController::SkipAnimation() {
    for (const auto& actor : actors) actor->Skip();
}
void ScenarioActorController::PlayClosingAnimation() {
    // The states stay as they are, so `Update` hides nobody when this fade ends;
    // `IsFinishedClosingAnimation` is what tells. Actors without a model play nothing and count as
    // finished.
    for (const auto& actor : actors) actor->PlayAnimation(SCENARIOANIMATION::FADEOUT);
}
bool ScenarioActorController::IsFinishedClosingAnimation() const {
    return std::ranges::all_of(actors, [](const auto& actor) { return actor->IsFinishedAnimation(SCENARIOANIMATION::FADEOUT); });
}

}  // namespace Orvane
