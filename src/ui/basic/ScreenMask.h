// Screens are made for a 16:9 picture. Some stagings cover what a screen of another shape shows beside it
// with black bars; safe areas and position tweens then keep to the picture too.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ScreenMask : public Component {
public:
    static constexpr float ScreenRatio = 1.7777778f;
    static constexpr int ScreenMaskSizeW = 1280, ScreenMaskSizeH = 720;
    static constexpr int ScreenMaskLRSize = 320, ScreenMaskUDSize = 256;  // how thick the bars are there

    // One stands in the world; without it, none of these does anything.
    static void ScreenMaskOnEB() { Cover(CutIn, true); }
    static void ScreenMaskOffEB() { Cover(CutIn, false); }
    static void ScreenMaskOnNext() { Cover(Preview, true); }
    static void ScreenMaskOffNext() { Cover(Preview, false); }
    static void IgnoreSideMask();

    // These take the bars away and have everything laid out anew.
    static void ScreenMaskOn();
    static void ScreenMaskOff();
    static void ScreenMaskOnEvent();  // a story is on screen
    static void ScreenMaskOffEvent();
    static void ScreenMaskRest(bool maskOff);

    static bool IsOn(World& world);

protected:
    void OnCreate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout}; }

private:
    struct State;
    enum Staging { CutIn, Preview };
    enum Side { Top, Bottom, Left, Right };
    static State& GetState();
    static void Cover(Staging staging, bool cover);
    void Hide();
    void PlaceBars();
    void Place(Side side, Vector2 position, Vector2 size);
    static void ScreenChange();

    Ref<SceneObject> root;
    std::array<Ref<SceneObject>, 4> bars;
    Vector2 screenSize;
};

}  // namespace Orvane
