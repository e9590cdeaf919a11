/*
 * Builds the nodes of a figure once, in OnCreate, and brings them up to date in each LateUpdate:
 * the model turns to the camera, takes its colours, shows its broken parts, and the shadow is put
 * on the ground below. The setters for side, scale and height store their value and call
 * PlaceModel when it has changed. Colours and material are plain fields that others write and
 * UpdateLook reads.
 */
#include "battle_view/graphics/Actor.h"

#include "battle_view/camera/BattleCamera.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/graphics/SortingLayer.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Figure.h"

namespace Orvane {
namespace {

constexpr float Unseen = 0.01f;  // of an alpha

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; }

// Depth first, the node itself before its children: of two nodes with one name the outer or
// earlier one is found.
SceneObject* Search(SceneObject& node, std::string_view name) {
    if (std::ranges::equal(node.name, name, {}, Lower, Lower)) return &node;
    for (SceneObject* child : node.GetChildren())
        if (SceneObject* found = Search(*child, name)) return found;
    return nullptr;
}

Ref<SceneObject> AddShadow(SceneObject& parent, float radius) {
    SceneObject& shadow = parent.AddChild("shadow");
    auto& group = shadow.Add<WorldGroup>();
    group.layer = SortingLayer::Shadow;
    group.isFlat = false;
    auto& picture = shadow.Add<SpriteRenderer>();
    picture.sprite = GetPicture("light/glow");
    picture.color = {0, 0, 0, 0.55f};
    // The shadow is 3.4 radii wide in world units, whatever the size of its picture: with radius 1
    // and a picture 2 units wide the scale is 1.7. Radii below 0.2 count as 0.2.
    const float size = 3.4f * std::max(radius, 0.2f) / (picture.sprite->area.width / picture.sprite->pixelsPerUnit);
    shadow.Place([&](Placement& place) {
        // A quarter turn about x lays the upright picture flat on the ground.
        place.rotation = Quaternion::FromEuler({90, 0, 0});
        place.scale = {size, size, 1};
    });
    return &shadow;
}

}  // namespace

// --- Its nodes

void Actor::OnCreate() {
    SceneObject& root = *GetSceneObject();
    group = &root.Add<WorldGroup>();
    model = &root.AddChild("model");
    // The figure's nodes have to be there before the first SearchNode below, which also remembers
    // the names it did not find.
    AddFigure(*model, *figure);
    graphic = model->Get<FigureGraphic>();
    radius = figure->radius;
    shadow = AddShadow(root, radius);
    // A mark without a part hangs on the model itself. If its part is not found the node stays
    // empty, and FindMark then reports no mark.
    for (const Figure::Mark& mark : figure->marks)
        marks[mark.name] = {mark.part.empty() ? model.Get() : SearchNode(mark.part), mark.position, mark.radius};
    if (auto motions = GetMotions(figure->kind)) {
        animator = &model->Add<ActorAnimator>(std::move(motions));
        animator->Play("Stay");
    }
    for (const auto& piece : figure->pieces) {
        Battle::BattleActorMorvaPart& part = morvaParts.emplace_back();
        part.radius = radius / float(figure->pieces.size());
        // Its number, what shows that it is broken, and what is lost with it. Without its main part a giant is dead.
        SceneObject* first = piece.size() > 1 ? SearchNode(piece[1]) : nullptr;
        // An empty entry is kept as well, because ShowBrokenParts uses one index for both breaking
        // and morvaParts.
        breaking.push_back(first ? first->Get<FigurePart>() : nullptr);
        if (morvaParts.size() == 1) continue;
        for (size_t i = 2; i < piece.size(); ++i)
            if (SceneObject* node = SearchNode(piece[i])) part.normalObjects.push_back(node);
        part.rareObjects = part.normalObjects;  // no figure has others
    }
}

std::string_view Actor::GetKind() const { return figure->kind; }

SceneObject* Actor::SearchNode(std::string_view nodeName) const {
    const auto known = nodeByName.find(nodeName);
    if (known != nodeByName.end()) return known->second.Get();
    // A miss is stored as an empty Ref, so a node added later under that name is not found. The
    // key keeps the caller's spelling: "Head" and "head" are two entries for the same node.
    return nodeByName.emplace(nodeName, Search(*GetSceneObject(), nodeName)).first->second.Get();
}

const ActorMark* Actor::FindMark(std::string_view name, int partIndex) const {
    // Index 0 asks for "hit", index 1 for "hit1".
    const auto found = partIndex == 0 ? marks.find(name) : marks.find(std::string(name) + std::to_string(partIndex));
    return found != marks.end() && found->second.node ? &found->second : nullptr;
}

float Actor::GetBaseModelRotation(const SceneObject& node) {
    const Matrix4& place = node.GetWorldMatrix();
    const Vector3 back = place.TransformVector({-1, 0, 0}), up = place.TransformVector({0, 1, 0});
    // The sign of this cross product tells a mirrored picture from a plain one, so that the mirror
    // does not count as a half turn. Unturned, the node's -x axis points to (-1, 0), or to (1, 0)
    // if x is mirrored; the first is flipped here, and both give 0 degrees.
    const bool isMirrored = back.x * up.y < back.y * up.x;
    return std::atan2(back.y, isMirrored ? -back.x : back.x) / Degree;
}

// --- Where it is and which way it looks

void Actor::Initialize(bool isFlipped) {
    // Set directly, since ChangeSide does nothing when the side stays the same, and a model on the
    // left would then not get its mirrored scale.
    isRightSide = isFlipped;
    PlaceModel();
    initialPos = GetSceneObject()->GetPosition();
}

void Actor::ChangeSide(bool isRight) {
    if (std::exchange(isRightSide, isRight) != isRight) PlaceModel();
}

void Actor::SetActorScale(float value) {
    // Taken from the figure's own radius, so repeated calls do not add up: 2 becomes 3 at scale
    // 1.5 and is 2 again at scale 1.
    radius = figure->radius * value;
    if (std::exchange(scale, value) != value) PlaceModel();
}

void Actor::SetOffsetY(float y) {
    if (std::exchange(offsetY, y) != y) PlaceModel();
}

// Figures are drawn to look to the right, and the camera sees the world's x grow to the left.
void Actor::PlaceModel() {
    model->Place([&](Placement& place) {
        place.position = {0, offsetY, 0};
        place.rotation = facing;
        place.scale = {isRightSide ? scale : -scale, scale, 1};
    });
}

void Actor::FaceCamera() {
    const Camera* camera = targetCamera ? targetCamera.Get() : Battle::GetActorCamera();
    if (!camera || disableLookAt) return;
    const Vector3 forward = camera->GetSceneObject()->GetWorldMatrix().TransformVector({0, 0, 1});
    // Rounding can push the quotient just past 1, where asin gives no number, hence the clamp.
    const float up = std::asin(std::clamp(forward.y / forward.Length(), -1.f, 1.f)) / Degree;
    // A camera that looks along -z has an angle of 180, so the model is not turned aside; one that
    // looks along +x turns it by -90. Under a timeline camera the model only tilts.
    const float aside = Battle::IsTimelineCamera() ? 0 : std::atan2(forward.x, forward.z) / Degree - 180;
    const Quaternion now = Quaternion::FromEuler({up, aside, 0});
    if (std::exchange(facing, now) != now) PlaceModel();
}

void Actor::LateUpdate() {
    FaceCamera();
    UpdateLook();
    ShowBrokenParts();
    const bool isActive = isModelActive();
    // True just in the frame in which the model becomes active again. The exchange is skipped
    // while it is inactive, so the flag is stored once more below.
    if (isActive && !std::exchange(wasModelActive, isActive) && animator && Battle::IsTimelineCamera() &&
        !animationNameOnElementBlastTimeline.empty())
        animator->Play(animationNameOnElementBlastTimeline);
    wasModelActive = isActive;
    const Vector3 place = GetSceneObject()->GetPosition();
    // The height is held at 0, so the shadow stays on the ground while the actor is in the air.
    if (shadow && shadow->GetPosition() != Vector3(place.x, 0, place.z)) shadow->SetPosition({place.x, 0, place.z});
    updateTimelineEffect();
}

// --- How it looks

void Actor::SetVisible(bool isEnabled) {
    isVisible = isEnabled;
    UpdateLook();
}

void Actor::SetRank(int rank, bool isBeforeVeil) {
    group->rank = rank;
    group->isBeforeVeil = isBeforeVeil;
}

bool Actor::IsBeforeVeil() const { return group->isBeforeVeil; }

void Actor::UpdateLook() {
    if (!graphic) return;
    if (IsPlain(materialType)) {
        const Color base = Battle::GetColorCorrect();
        // Two greys of 0.5 cancel the -1 and leave the base as it is. With base 0.4, control 0.75
        // and fade 0.5 the result is 0.65.
        const auto add = [](float base, float control, float fade) { return Clamp01(base + control + fade - 1); };
        materialControl.applyColor = {add(base.r, controlColor.r, fadeColor.r), add(base.g, controlColor.g, fadeColor.g),
                                      add(base.b, controlColor.b, fadeColor.b), fadeColor.a < 1 ? fadeColor.a : controlColor.a};
    }
    materialControl.AnimationTime += GetWorld().deltaTime / 2;
    const Appearance seen = GetAppearance(materialType, materialControl);
    graphic->color = seen.tint;
    if (materialType == MaterialType::CharacterDrawStar) graphic->look = std::make_shared<Look>(Look{"Star", {}, nullptr});
    else if (seen.gray > 0 || seen.burnt > 0)
        graphic->look = std::make_shared<Look>(Look{
            "Figure",
            {{"gray", {seen.gray, 0, 0, 0}}, {"burnt", {seen.burnt, 7, 0, 0}}, {"ember", {seen.ember.r, seen.ember.g, seen.ember.b, 1}}},
            nullptr});
    else graphic->look = nullptr;

    // Either alpha can hide the model. Just the graphic is switched off, so marks and searches go
    // on working.
    const bool isSeen = isVisible && controlColor.a >= Unseen && fadeColor.a >= Unseen;
    graphic->SetEnabled(isSeen);
    if (!shadow) return;
    shadow->SetActive(isSeen && isModelActive());
    // The shadow thins with the model: at tint alpha 0.5 and half burnt it has a quarter of its
    // 0.55.
    shadow->Get<SpriteRenderer>()->color.a = 0.55f * seen.tint.a * (1 - Clamp01(seen.burnt));
}

void Actor::ShowBrokenParts() {
    for (size_t i = 0; i < breaking.size(); ++i) {
        if (!breaking[i]) continue;
        FigurePart& part = *breaking[i];
        const bool isBroken =
            morvaParts[i].directionState == Battle::BattleActorMorvaPart::DirectionState::Broken && morvaParts[i].isBrokenPartEnabled;
        const auto broken = std::ranges::find(part.looks, "broken", [](const auto& look) { return std::string_view(look->name); });
        // Falls back to the first look if the part is whole or has no look named "broken".
        part.usual = isBroken && broken != part.looks.end() ? size_t(broken - part.looks.begin()) : 0;
        // With an animator the shown look is left alone and just the usual one changes.
        if (!animator) part.look = part.usual;
    }
}

}  // namespace Orvane
