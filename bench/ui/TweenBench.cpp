/*
 * Times one frame of a world with 11,000 objects that each carry three tweens, of which at most
 * one runs. Objects and tweens are all made before the loop.
 */
#include <benchmark/benchmark.h>

#include "engine/World.h"
#include "ui/animation/TweenPosition.h"
#include "ui/animation/Tweens.h"

using namespace Orvane;

// 10,000 objects that lie idle and 1,000 that move, in panels of ten.
static void MovesAThousandObjects(benchmark::State& state) {
    World world;
    Scene& scene = world.OpenScene("One");
    for (int panel = 0; panel < 1100; ++panel) {
        SceneObject& root = scene.AddRoot("Panel");
        root.Place([](Placement& place) { place.hasRect = true; });
        for (int i = 0; i < 10; ++i) {
            SceneObject& object = root.AddChild("Object");
            object.Add<CanvasGroup>();
            auto& scale = object.Add<TweenScale>();
            auto& position = object.Add<TweenPosition>();
            auto& alpha = object.Add<TweenAlpha>();
            if (panel >= 100) continue;
            UITweener* const moving[] = {&scale, &position, &alpha};
            // Within a panel, objects 0, 3, 6 and 9 scale, 1, 4 and 7 move and 2, 5 and 8 fade.
            // PingPong runs back and forth, so none of them comes to an end while frames are
            // timed.
            UITweener& tween = *moving[i % 3];
            tween.style = UITweener::Style::PingPong;
            tween.method = UITweener::Method::EaseInOut;
            tween.PlayForward();
        }
    }
    for (auto _ : state) world.Frame(0.016f);
}
BENCHMARK(MovesAThousandObjects)->Unit(benchmark::kMicrosecond);
