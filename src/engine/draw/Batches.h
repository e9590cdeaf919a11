// Gathers what a frame draws into as few groups as its order allows. Alone it counts, for tests without
// a display; GlPainter draws its groups.
#pragma once

#include "engine/draw/Painter.h"

namespace Orvane {

// The parts of a screen on which something has been drawn, as a fine grid.
class Covered {
public:
    // An area's cells: its columns as bits, and its rows.
    struct Cells {
        Cells(const Rect& area, Vector2 screen);
        size_t bottom, top, firstWord, lastWord;
        std::array<uint64_t, 4> bits{};
    };
    void Clear() { cells.fill(0); }
    bool Meets(const Cells& area) const;
    void Add(const Cells& area);

private:
    static constexpr size_t Columns = 256, Rows = 128;
    std::array<uint64_t, Columns / 64 * Rows> cells{};
};

class Batches : public Painter {
public:
    // What is drawn in one go.
    struct Batch {
        const Texture* texture;
        const Look* look;
        size_t view;
        std::optional<Rect> clip;
        enum class Stencil : uint8_t { Ignore, Test, Raise, Lower } stencil;
        uint8_t maskDepth;
        bool visible;
        // A picture of its own begins, or is laid on the screen.
        enum class Picture : uint8_t { None, Begin, Show } picture = Picture::None;
        std::vector<Corner> corners;
        std::vector<uint16_t> indices;
    };

    void Begin(Vector2 screenSize);
    std::span<const Batch> GetBatches() const { return {batches.data(), count}; }
    struct View {
        Matrix4 worldToScreen;
        Color filter;
        bool operator==(const View&) const = default;
    };
    const View& GetView(const Batch& batch) const { return views[batch.view]; }

    void SetView(const Matrix4& worldToScreen, Color filter) override;
    void Draw(std::span<const Corner> corners, std::span<const uint16_t> indices, const Texture* texture,
              const Look* look) override;
    void BeginClip(const Rect& screenArea) override;
    void EndClip() override;
    void BeginMaskShape() override;
    void EndMaskShape(bool visible) override;
    void EndMask() override;
    void BeginFade() override;
    void EndFade(float alpha) override;

protected:
    Vector2 screen{1, 1};

private:
    struct Shape {
        size_t first, end;  // its batches
    };
    Rect GetBounds(std::span<const Corner> corners) const;
    size_t FindOpen(const Batch& like, const Covered::Cells& cells, size_t cornerCount) const;
    size_t Add(const Batch& like);
    Batch Describe(const Texture* texture, const Look* look) const;

    std::vector<Batch> batches;  // those beyond `count` wait to be used again
    std::vector<Covered> covered;  // by each of them
    size_t count = 0;
    size_t floor = 0;  // nothing joins the batches before it
    std::vector<View> views;
    std::vector<Rect> clips;
    std::vector<Shape> masks;
    bool drawsShape = false;
    size_t fading = None;  // where the picture begins
    Rect faded;            // what it covers
    static constexpr size_t None = SIZE_MAX;
};

}  // namespace Orvane
