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
        // A picture of its own begins, or is laid on the screen; or what lies lowest is shown again.
        enum class Picture : uint8_t { None, Begin, Show, Still } picture = Picture::None;
        std::vector<Corner> corners;
        std::vector<uint16_t> indices;
        std::array<const Texture*, 2> GetTextures() const { return {texture, look ? look->mask.get() : nullptr}; }  // or none
    };

    void Begin(Vector2 screenSize);
    std::span<const Batch> GetBatches() const { return {batches.data(), count}; }
    struct View {
        Matrix4 worldToScreen;
        Color filter;
        bool operator==(const View&) const = default;
    };
    const View& GetView(const Batch& batch) const { return views[batch.view]; }

    // What lies lowest and has not changed for a while: so many batches from the first. They make the same picture as
    // long as their number is the same.
    struct Still {
        size_t batches = 0;
        uint64_t number = 0;
    };
    const Still& GetStill() const { return still; }
    bool IsAsBefore() const { return number == formerNumber; }  // the whole frame

    // Leaves out what lies wholly under something opaque, and the parts of large pictures that do.
    void HideCovered();

    // What the frame costs a display: the memory of its pictures, and how many times the screen is painted.
    struct Cost {
        size_t bytes = 0;
        float screens = 0;
    };
    Cost GetCost();

    void SetView(const Matrix4& worldToScreen, Color filter) override;
    void Draw(const Mesh& mesh, const Look* look) override;
    void BeginClip(const Rect& screenArea) override;
    void EndClip() override;
    void BeginMaskShape() override;
    void EndMaskShape(bool visible) override;
    void EndMask() override;
    void BeginFade() override;
    void EndFade(float alpha) override;

protected:
    // Whether a part of a picture lets nothing shine through, and will be drawn. Who only counts does not look at pictures.
    virtual bool IsOpaque(const Texture&, const Rect&) const { return false; }
    Vector2 screen{1, 1};
    size_t firstSeen = 0;  // a picture that covers the screen hides the batches before it
    bool hasStill = false;  // what lies lowest was not drawn anew, but shown as one picture

private:
    struct Shape {
        size_t first, end;  // its batches
    };
    Rect GetBounds(std::span<const Corner> corners) const;
    float CountScreens(std::span<const Corner> corners, std::span<const uint16_t> indices, const Matrix4& view, const Rect& seen) const;
    struct Quad;
    std::optional<Quad> FindQuad(const Batch& batch, uint16_t first, const Matrix4& view) const;
    Rect FindHidden(std::span<const Corner> corners, const Matrix4& view, const Rect& cover) const;
    void HideCovered(Batch& batch, bool mayCover);
    Rect Shrink(const Rect& area, float by) const;
    void AddRest(Batch& batch, const Quad& quad, const Matrix4& view, const Rect& seen, size_t firstCover);
    size_t FindOpen(const Batch& like, const Covered::Cells& cells, size_t cornerCount) const;
    size_t Add(const Batch& like);
    Batch Describe(const Texture* texture, const Look* look) const;

    std::vector<Batch> batches;  // those beyond `count` wait to be used again
    std::vector<Covered> covered;  // by each of them
    size_t count = 0;
    size_t floor = 0;  // nothing joins the batches before it
    std::vector<View> views;
    std::vector<Rect> clips;
    std::vector<Rect> covers;    // on the screen, what is opaque above the batch that is looked at
    std::vector<uint16_t> rest;  // what remains of its triangles, the last one first
    std::vector<Shape> masks;
    bool drawsShape = false;
    size_t fading = None;  // where the picture begins
    Rect faded;            // what it covers

    // The frame as one number, which tells of all that has been drawn so far, and its value wherever nothing was open.
    struct Mark {
        uint64_t number;
        float screens;  // painted by then
    };
    void Note(uint64_t value) {
        number = (number ^ value) * 0x9e3779b97f4a7c15;
        number ^= number >> 32;
    }
    void NoteEnd();
    void FindStill();
    uint64_t number = 0, formerNumber = 0;
    float screens = 0;
    std::vector<Mark> marks, former;
    Still still;
    size_t stillMarks = 0;  // where it ends; 0: nothing is still
    size_t steady = 0, watched = 0;
    static constexpr size_t None = SIZE_MAX;
};

}  // namespace Orvane
