/*
 * Presses fingers on the Loading screen and counts the touch lights that are active: none at
 * first, two for two fingers, six for eight fingers, and none again a second later.
 */
#include "scenes/TouchEffect.h"
#include "Play.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;

TEST(TouchEffect, ShowsEachNewFingerWhileItHasLights) {
    Play play({"Loading"});
    auto& input = GetInput(play.client->world);
    auto count = [] {
        int shown = 0;
        // -1 stands for the element itself and 0 to 4 for its duplicates, which makes six lights.
        for (int i = -1; i < 5; ++i) {
            const auto& elements = UIElementGlobalManager::Instance();
            const uint64_t id = UIElement::TouchEffect::AnimGrp_UIEfTouch_EfTouchSet;
            const auto effect = i < 0 ? elements.GetElement(id) : elements.GetDuplicateElement(id, i);
            shown += effect && effect.GetSceneObject()->IsActive();
        }
        return shown;
    };
    play.Wait(0.5f);
    EXPECT_EQ(count(), 0);
    for (int finger = 0; finger < 2; ++finger) input.FingerDown(finger, {100, 100});
    play.Frames(2);
    EXPECT_EQ(count(), 2);
    for (int finger = 2; finger < 8; ++finger) input.FingerDown(finger, {100, 100});
    play.Frames(2);
    EXPECT_EQ(count(), 6);
    play.Wait(1);
    EXPECT_EQ(count(), 0);
}
