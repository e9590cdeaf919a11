/*
 * Measures what it costs to gather the drawing of a full screen, beside the cost of merely copying
 * the result. Each benchmark builds its own Crowded, which lays out the entries and paints them
 * once. After that the corners are copied, or the screen is painted again, unchanged or shifted a
 * little each time.
 */
#include <benchmark/benchmark.h>

#include "engine/World.h"
#include "engine/draw/Batches.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"

using namespace Orvane;

namespace {

constexpr Vector2 Size{1280, 720};

// 500 entries, each a frame, two pictures and a text.
struct Crowded {
    // The world comes first, as entries refers to an object inside it.
    World world;
    SceneObject& entries = world.OpenScene("Screen").AddRoot("Root").AddChild("Entries");
    Batches painter;

    Crowded() {
        entries.GetParent()->Add<Canvas>();
        for (int i = 0; i < 500; ++i) {
            // Twenty in a row, in 25 rows, by whole-number division: entry 21 is in column 1 of
            // row 1, at x = -540 and y = -312.
            SceneObject& entry = Put(entries, {float(i % 20) * 60 - 600, float(i / 20) * 28 - 340}, {58, 26});
            entry.Add<Image>().sprite = GetPicture("row/plain");
            Put(entry, {-18, 0}, {20, 20}).Add<Image>().sprite = GetPicture("icon/gem");
            Put(entry, {26, 8}, {8, 8}).Add<Image>().sprite = GetPicture("mark/count");
            auto& text = Put(entry, {10, 0}, {40, 20}).Add<PlainText>();
            text.SetText("Lv. " + std::to_string(i));
            text.size = 12;
            text.outline = 1;
        }
        // Without this first painting CopyCorners would find no batches to copy.
        Paint();
    }
    static SceneObject& Put(SceneObject& parent, Vector2 position, Vector2 size) {
        SceneObject& object = parent.AddChild("Node");
        object.Place([&](Placement& place) {
            place.position = position;
            place.sizeDelta = size;
        });
        return object;
    }
    void Paint() {
        painter.Begin(Size);
        PaintWorld(world, painter, Size);
    }
};

// The raw work: what is drawn, copied once.
void CopyCorners(benchmark::State& state) {
    Crowded screen;
    std::vector<Corner> copy;
    for (auto _ : state) {
        // Clearing keeps the vector's memory, so only the first pass pays for its growth.
        copy.clear();
        for (const Batches::Batch& batch : screen.painter.GetBatches()) copy.insert(copy.end(), batch.corners.begin(), batch.corners.end());
        benchmark::DoNotOptimize(copy.data());
    }
}

void PaintStillScreen(benchmark::State& state) {
    Crowded screen;
    for (auto _ : state) screen.Paint();
}

void PaintMovingScreen(benchmark::State& state) {
    Crowded screen;
    float x = 0;
    auto move = [&] {
        // Moves all entries through their parent. The offset grows by 0.3 and starts over at 30,
        // so a round takes about 100 steps, as many as are made before the timing.
        screen.entries.SetLocalPosition({x = std::fmod(x + 0.3f, 30.f), 0});
        screen.Paint();
    };
    for (int i = 0; i < 100; ++i) move();  // until every letter has been drawn at every place
    for (auto _ : state) move();
}

}  // namespace

BENCHMARK(CopyCorners)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaintStillScreen)->Unit(benchmark::kMicrosecond);
BENCHMARK(PaintMovingScreen)->Unit(benchmark::kMicrosecond);
