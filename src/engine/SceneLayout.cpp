// Where the nodes of a scene file stand: from words such as "bottom right 220x64+40+24" to anchors and offsets.
#include "engine/SceneFile.h"

namespace Orvane {
namespace {

// The size every canvas is laid out for. Only the number of Draft columns and the cap on measured
// heights depend on it; placements get parts and pixels, which hold for a parent of another size
// too.
constexpr Vector2 Reference{1280, 720};
constexpr float LineHeight = 40;    // of what has no height
constexpr float PictureSize = 100;  // of what has no size

// A stretch of the parent's length, from its left or top.
struct Span {
    float fromPart = 0, fromPixels = 0, toPart = 1, toPixels = 0;

    float GetLength(float whole) const { return (toPart - fromPart) * whole + toPixels - fromPixels; }
    // `pixels` long in its middle.
    Span Middle(float pixels) const {
        // Both ends get the same part, so the length no longer grows with the parent. In a parent
        // of 300, Middle(100) of the default span runs from 100 to 200.
        const float part = (fromPart + toPart) / 2, middle = (fromPixels + toPixels) / 2;
        return {part, middle - pixels / 2, part, middle + pixels / 2};
    }
};

using Length = SceneLayout::Length;

// How long a node is without being told by what is above it; none when it takes what there is.
Length Measure(const SceneNode& node, bool vertical) {
    const SceneLayout& layout = node.layout;
    const Length& stated = vertical ? layout.height : layout.width;
    if (stated.unit != Length::None) return stated;
    std::vector<Length> lengths;
    for (const SceneNode& child : node.children)
        if (!child.layout.placed) lengths.push_back(Measure(child, vertical));
    if (lengths.empty()) {
        if (!node.picture.empty()) return {PictureSize, Length::Pixels};
        return vertical && node.children.empty() ? Length{LineHeight, Length::Pixels} : Length{1, Length::Part};
    }
    const bool isAlong = vertical == (layout.flow != SceneLayout::Row);
    // Starts one gap short because the loop adds one per child: heights 40 and 60 with pad 10 and
    // gap 5 give 15, 60, then 125. Across the flow the longest child counts instead. Grid and
    // Draft are reckoned as a single column.
    float sum = 2 * layout.pad - (isAlong ? layout.gap : 0);
    for (const Length& length : lengths) {
        if (length.unit != Length::Pixels) return {1, Length::Part};
        sum = isAlong ? sum + length.value + layout.gap : std::max(sum, length.value + 2 * layout.pad);
    }
    return {sum, Length::Pixels};
}

// Puts lengths behind each other. What is a part shares what the others leave.
std::vector<Span> LineUp(const std::vector<Length>& lengths, const SceneLayout& layout) {
    // Needs at least one length, since size() - 1 would wrap around at none.
    float pixels = layout.gap * float(lengths.size() - 1), parts = 0;
    for (const Length& length : lengths) (length.unit == Length::Pixels ? pixels : parts) += length.value;
    float pixelsBefore = 0, partsBefore = 0;
    auto getEdge = [&] {
        // Each edge gives up the fixed total in proportion to the parts before it. With pad 10,
        // gap 5 and the lengths 100 pixels, one part, 50 pixels, that total is 180 and the part
        // runs from 0 + 115 to 1 - 65. Without parts, flowEdge -1, 0 or 1 moves the whole line to
        // the start, middle or end.
        const float part = parts > 0 ? partsBefore / parts : float(layout.flowEdge + 1) / 2;
        return std::pair(part, layout.pad + pixelsBefore - part * (pixels + 2 * layout.pad));
    };
    std::vector<Span> spans;
    for (const Length& length : lengths) {
        auto [fromPart, fromPixels] = getEdge();
        (length.unit == Length::Pixels ? pixelsBefore : partsBefore) += length.value;
        auto [toPart, toPixels] = getEdge();
        spans.push_back({fromPart, fromPixels, toPart, toPixels});
        pixelsBefore += layout.gap;
    }
    return spans;
}

void Arrange(SceneNode& node, Vector2 area);

void Put(SceneNode& node, const Span& x, const Span& y, Vector2 area) {
    Placement& place = node.placement;
    place.hasRect = true;
    // Spans count down from the top, anchors up from the bottom, so y is turned over and its ends
    // change places.
    place.anchorMin = {x.fromPart, 1 - y.toPart};
    place.anchorMax = {x.toPart, 1 - y.fromPart};
    place.sizeDelta = {x.toPixels - x.fromPixels, y.toPixels - y.fromPixels};
    place.position = {(x.fromPixels + x.toPixels) / 2, -(y.fromPixels + y.toPixels) / 2};
    Arrange(node, {x.GetLength(area.x), y.GetLength(area.y)});
}

Span PlaceAt(int edge, Length length, float offset, float farOffset) {
    if (length.unit == Length::Part) {
        const float from = (1 - length.value) * float(edge + 1) / 2;
        return {from, offset, from + length.value, -farOffset};
    }
    const float part = float(edge + 1) / 2;
    // Edge -1 is left or top, 1 is right or bottom, and the offset counts inward. Edge 1, length
    // 220 and offset 40 give the middle -150, so the span runs from 1 - 260 to 1 - 40. At edge 0
    // the offset moves the middle itself.
    const float middle = edge ? -float(edge) * (offset + length.value / 2) : offset;
    return {part, middle - length.value / 2, part, middle + length.value / 2};
}

// Gives all below a node their places. `area` is the node's size on a screen of the reference size.
void Arrange(SceneNode& node, Vector2 area) {
    SceneLayout layout = node.layout;
    std::vector<SceneNode*> flowing;
    for (SceneNode& child : node.children) {
        if (child.layout.placed)
            Put(child, PlaceAt(child.layout.edgeX, Measure(child, false), child.layout.offset.x, child.layout.farOffset.x),
                PlaceAt(child.layout.edgeY, Measure(child, true), child.layout.offset.y, child.layout.farOffset.y), area);
        else flowing.push_back(&child);
    }
    if (flowing.empty()) return;

    constexpr size_t MostColumns = 8;
    const size_t count = flowing.size();
    size_t columns = layout.flow == SceneLayout::Row ? count : layout.flow == SceneLayout::Grid ? size_t(layout.columns) : 1;
    std::vector<Length> widths, heights;
    // Lengths of a column or row: those of its longest member.
    auto collect = [&](std::vector<Length>& lengths, size_t size, bool vertical) {
        lengths.assign(size, {});
        for (size_t i = 0; i < count; ++i) {
            Length& longest = lengths[vertical ? i / columns : i % columns];
            Length own = Measure(*flowing[i], vertical);
            // A height nobody stated is a sum over one column and may exceed the area, so it is
            // cut to it.
            if (vertical && own.unit == Length::Pixels && flowing[i]->layout.height.unit == Length::None)
                own.value = std::min(own.value, area.y);
            // A part wins over any pixels, and the first one found stays.
            if (longest.unit == Length::Part) continue;
            if (own.unit == Length::Part || own.value > longest.value) longest = own;
        }
    };
    // Only a Draft goes round again. Ten children of 40 with gap 8 need 480 in one column and 240
    // in two, so a height of 300 gets two. It stops at eight columns, or one per child, even if
    // the rows are still too high.
    for (;; ++columns) {
        collect(heights, (count + columns - 1) / columns, true);
        if (layout.flow != SceneLayout::Draft || columns >= std::min(count, MostColumns)) break;
        float needed = 0;
        for (const Length& height : heights) needed += layout.gap + (height.unit == Length::Pixels ? height.value : 2 * LineHeight);
        if (needed <= area.y) break;
    }
    if (layout.flow == SceneLayout::Row) heights = {{1, Length::Part}};
    if (layout.flow == SceneLayout::Row || layout.flow == SceneLayout::Grid) collect(widths, columns, false);
    else widths.assign(columns, {1, Length::Part});

    if (layout.spreads) (layout.flow == SceneLayout::Row ? widths : heights).assign(count, {1, Length::Part});

    const auto x = LineUp(widths, layout);
    if (layout.flow == SceneLayout::Row) layout.flowEdge = 0;
    const auto y = LineUp(heights, layout);
    for (size_t i = 0; i < count; ++i) {
        const SceneLayout& own = flowing[i]->layout;
        const Span &cellX = x[i % columns], &cellY = y[i / columns];
        // A stated pixel size is centred in its cell; any other child fills the cell, even if it
        // measured less.
        Put(*flowing[i], own.width.unit == Length::Pixels ? cellX.Middle(own.width.value) : cellX,
            own.height.unit == Length::Pixels ? cellY.Middle(own.height.value) : cellY, area);
    }
}

}  // namespace

void ArrangeNodes(SceneNode& root) {
    for (SceneNode& canvas : root.children) {
        canvas.placement.hasRect = true;
        canvas.placement.sizeDelta = Reference;
        canvas.placement.position = Reference * 0.5f;  // its lower left corner is the origin
        Arrange(canvas, Reference);
    }
}

}  // namespace Orvane
