/*
 * Draws black bars over the margins round the part of the safe area that has the fixed ratio, and
 * keeps the mask's state as a service of the world. The component builds four bars and registers
 * itself there on creation; the static functions reach it through that state. Cover places the
 * bars and sets the flag that SafeArea reads, while Hide clears both. Position tweens are told
 * separately when the mask or the size of the screen changes.
 */
#include "ui/basic/ScreenMask.h"

#include "core/Singleton.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "ui/animation/TweenPosition.h"
#include "ui/basic/SafeArea.h"

namespace Orvane {
namespace {

void ForEachTween(void (TweenPosition::*change)()) {
    for (const auto& scene : Singleton<World>::Instance().GetScenes())
        for (const SceneObject* root : scene->GetRoots())
            root->ForEach<TweenPosition>([change](TweenPosition& tween) {
                if (tween.GetSceneObject()->IsActive()) (tween.*change)();
            });
}

}  // namespace

struct ScreenMask::State {
    bool isOn = false;
    bool event = false;
    std::array<bool, 2> covers{};  // by staging
    Ref<ScreenMask> mask;
};

ScreenMask::State& ScreenMask::GetState() { return Singleton<World>::Instance().Service<State>(); }
bool ScreenMask::IsOn(World& world) { return world.Service<State>().isOn; }

void ScreenMask::OnCreate() {
    // Clears what an earlier mask left; it has to come before the next line, since it empties the
    // pointer too.
    GetWorld().Service<State>() = {};
    GetWorld().Service<State>().mask = this;
    GetSceneObject()->GetOrAdd<Canvas>().order = 90;
    root = &GetSceneObject()->AddChild("Bars");
    root->Place([](Placement& place) { place.hasRect = true; });
    for (Side side : {Top, Bottom, Left, Right}) {
        SceneObject& bar = root->AddChild("Bar");
        bar.Add<Image>().color = Color::Black();
        // The quarter turn lets Place take length and thickness for all four sides alike: a
        // standing bar gets its height as x.
        if (side == Left || side == Right) bar.SetLocalRotation(Quaternion::FromEuler({0, 0, 90}));
        bars[side] = &bar;
    }
    screenSize = GetScreen(GetWorld()).size;
    Hide();
}

// A window may take another shape while something moves for ever, like the game's name on the title.
void ScreenMask::LateUpdate() {
    const Vector2 now = GetScreen(GetWorld()).size;
    if (std::exchange(screenSize, now) != now) ForEachTween(&TweenPosition::RenewOffset);
}

void ScreenMask::Hide() {
    root->SetActive(false);
    GetWorld().Service<State>().isOn = false;
}

// Sizes are those of a bar that lies.
void ScreenMask::Place(Side side, Vector2 position, Vector2 size) {
    bars[side]->SetLocalPosition(position);
    bars[side]->SetSize(size);
    bars[side]->SetActive(true);
}

// In pixels of the screen, counted from its middle.
void ScreenMask::PlaceBars() {
    const Vector2 screen = GetScreen(GetWorld()).size;
    const float halfWidth = std::floor(screen.x / 2), halfHeight = std::floor(screen.y / 2);
    const Rect area = SafeArea::FitScreenRatio(GetScreen(GetWorld()).safeArea, screen);
    const float bottom = area.y, top = screen.y - area.YMax(), left = area.x, right = screen.x - area.XMax();
    for (const auto& bar : bars) bar->SetActive(false);

    // With gaps below and at both sides, just the two side bars are placed, sized by the height of
    // the whole screen.
    if (bottom > 0 && left > 0 && right > 0) {
        const float scale = screen.y / ScreenMaskSizeH, thick = scale * ScreenMaskLRSize;
        // The inner edge, x - thick / 2, lands on half the width of the picture: on 2400 x 1080 at
        // 16:9 it is 1200 - 240 = 960.
        const float x = thick / 2 + halfWidth - (screen.x - screen.y * ScreenRatio) / 2;
        const Vector2 size{screen.y + scale * ScreenMaskUDSize * 2, thick};
        Place(Left, {-x, 0}, size);
        Place(Right, {x, 0}, size);
    } else {
        const float wide = area.width / ScreenMaskSizeW, high = area.height / ScreenMaskSizeH;
        const Vector2 lying{wide * ScreenMaskLRSize * 2 + area.width, wide * ScreenMaskUDSize};
        const Vector2 standing{high * ScreenMaskUDSize * 2 + area.height, high * ScreenMaskLRSize};
        // Each bar is moved out by half its thickness, so that its inner edge meets the area: with
        // halfHeight 720 and bottom 180 that edge is at -540.
        if (bottom > 0) Place(Bottom, {0, -(lying.y / 2 + halfHeight - bottom)}, lying);
        if (top > 0) Place(Top, {0, lying.y / 2 + halfHeight - top}, lying);
        if (left > 0) Place(Left, {-(standing.y / 2 + halfWidth - left), bottom / 2}, standing);
        if (right > 0) Place(Right, {standing.y / 2 + halfWidth - right, bottom / 2}, standing);
    }
    // Undoes the scale of the canvas, so that a unit is a pixel: at scale 0.5 the bars get 2.
    const float pixel = 1 / GetSceneObject()->GetPlacement().scale.x;
    root->SetLocalScale({pixel, pixel, 1});
    // Asks for the bars' own switch, since `root` may still be off from Hide.
    root->SetActive(std::ranges::any_of(bars, [](const auto& bar) { return bar->IsActiveSelf(); }));
}

void ScreenMask::Cover(Staging staging, bool cover) {
    State& state = GetState();
    // Without a mask nothing is stored; a repeated wish ends here, so bars are not placed again
    // for it.
    if (!state.mask || std::exchange(state.covers[staging], cover) == cover) return;
    if (!cover) return state.mask->Hide();
    // Set even when the screen needs no bars, as SafeArea goes by this flag.
    state.isOn = true;
    state.mask->PlaceBars();
}

void ScreenMask::IgnoreSideMask() {
    if (const auto& mask = GetState().mask)
        for (Side side : {Left, Right}) mask->bars[side]->SetActive(false);
}

void ScreenMask::ScreenMaskOn() {
    State& state = GetState();
    if (!state.mask || state.isOn) return;
    state.mask->Hide();
    ScreenChange();
}

void ScreenMask::ScreenMaskOff() {
    State& state = GetState();
    if (!state.mask) return;
    state.isOn = false;
    if (!state.event) state.mask->Hide();
    ScreenChange();
}

void ScreenMask::ScreenMaskOnEvent() {
    State& state = GetState();
    if (!state.mask) return;
    state.event = true;
    state.mask->Hide();
}

void ScreenMask::ScreenMaskOffEvent() {
    State& state = GetState();
    if (!state.mask) return;
    state.event = false;
    if (!state.isOn) state.mask->Hide();
}

void ScreenMask::ScreenMaskRest(bool maskOff) {
    State& state = GetState();
    if (maskOff) {
        if (state.mask) state.mask->Hide();
        state.isOn = state.event = false;
        // With the covers forgotten, the next Cover that asks for bars counts as a change;
        // otherwise it would return early and place none.
        state.covers = {};
    }
    if (state.mask) ScreenChange();
}

void ScreenMask::ScreenChange() { ForEachTween(&TweenPosition::ScreenChange); }

}  // namespace Orvane
