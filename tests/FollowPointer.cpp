/*
 * Waits until the tutorial's arrow is shown, then taps the spot where it stands. The caller's line
 * goes into the failure text and the picture's name, so that several calls in one test can be told
 * apart.
 */
#include "FollowPointer.h"

#include <gtest/gtest.h>

#include "scenes/Tutorial.h"
#include "ui/element/UIElementManager.h"

namespace Orvane {

void FollowPointer(Play& play, Play::Place place) {
    // Looked up anew each time, since the element may not exist yet when the waiting begins.
    auto pointer = [] {
        return UIElementGlobalManager::Instance().GetElement(
            UIElement::Tutorial::AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01);
    };
    EXPECT_TRUE(play.Until([&] { return pointer() && pointer().GetSceneObject()->IsActive(); })) << "line " << place.line() << "\n"
                                                                                                 << play.Screen();
    play.Wait(0.5f);
    play.Picture("pointer-" + std::to_string(place.line()));
    // The arrow's own origin, carried into the world, is the point to touch.
    const Vector2 target(pointer().GetSceneObject()->GetWorldMatrix().TransformPoint({}));
    Input& input = GetInput(play.client->world);
    input.FingerDown(0, target);
    // The finger stays down for a few frames, so that press and release are not seen in the same
    // one.
    play.Frames(3);
    input.FingerUp(0, target);
    play.Wait(0.5f);
}

}  // namespace Orvane
