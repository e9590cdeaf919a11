#include "engine/draw/Batches.h"

namespace Orvane {
namespace {

constexpr size_t Columns = 64, Rows = 32;
constexpr size_t LongestSearch = 48;

Rect Intersect(const Rect& a, const Rect& b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.f, std::min(a.XMax(), b.XMax()) - x), std::max(0.f, std::min(a.YMax(), b.YMax()) - y)};
}

std::array<uint64_t, Rows> Cover(const Rect& area, Vector2 screen) {
    auto cell = [](float position, float size, size_t cells) {
        return size_t(std::clamp(position / size * float(cells), 0.f, float(cells - 1)));
    };
    const size_t left = cell(area.x, screen.x, Columns), right = cell(area.XMax(), screen.x, Columns);
    const uint64_t row = (~uint64_t(0) >> (Columns - 1 - (right - left))) << left;
    std::array<uint64_t, Rows> covered{};
    for (size_t y = cell(area.y, screen.y, Rows); y <= cell(area.YMax(), screen.y, Rows); ++y) covered[y] = row;
    return covered;
}

bool Meet(const std::array<uint64_t, Rows>& a, const std::array<uint64_t, Rows>& b) {
    uint64_t common = 0;
    for (size_t y = 0; y < Rows; ++y) common |= a[y] & b[y];
    return common != 0;
}

bool AreSame(const Look* a, const Look* b) {
    if (a == b) return true;
    return a && b && a->name == b->name && a->mask == b->mask && a->values == b->values;
}

}  // namespace

void Batches::Begin(Vector2 screenSize) {
    screen = screenSize;
    count = floor = 0;
    clips.clear();
    masks.clear();
    drawsShape = false;
    views.assign(1, Matrix4::Orthographic(0, screen.x, 0, screen.y, -10000, 10000));
}

void Batches::SetView(const Matrix4& worldToScreen) {
    if (views.back() != worldToScreen) views.push_back(worldToScreen);
}

// On the screen, in pixels.
Rect Batches::GetBounds(std::span<const Corner> corners) const {
    const std::array<float, 16>& m = views.back().m;
    float left = INFINITY, right = -INFINITY, bottom = INFINITY, top = -INFINITY;
    for (const Corner& corner : corners) {
        const Vector3& p = corner.position;
        const float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
        if (w <= 0) return {0, 0, screen.x, screen.y};  // partly behind the eye
        const float x = (m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12]) / w;
        const float y = (m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13]) / w;
        left = std::min(left, x), right = std::max(right, x);
        bottom = std::min(bottom, y), top = std::max(top, y);
    }
    return {(left + 1) / 2 * screen.x, (bottom + 1) / 2 * screen.y, (right - left) / 2 * screen.x, (top - bottom) / 2 * screen.y};
}

Batches::Batch* Batches::FindOpen(const Batch& like, size_t cornerCount) {
    const size_t last = std::max(floor, count > LongestSearch ? count - LongestSearch : 0);
    for (size_t i = count; i-- > last;) {
        Batch& batch = batches[i];
        if (batch.texture == like.texture && batch.view == like.view && batch.clip == like.clip &&
            batch.corners.size() + cornerCount <= UINT16_MAX && AreSame(batch.look, like.look))
            return &batch;
        if (Meet(batch.covered, like.covered)) return nullptr;  // what is drawn now must lie over it
    }
    return nullptr;
}

Batches::Batch& Batches::Add(const Batch& like) {
    if (count == batches.size()) batches.emplace_back();
    Batch& batch = batches[count++];
    // Keeps the memory of its lists.
    auto corners = std::move(batch.corners);
    auto indices = std::move(batch.indices);
    batch = like;
    batch.corners = std::move(corners);
    batch.indices = std::move(indices);
    batch.corners.assign(like.corners.begin(), like.corners.end());
    batch.indices.assign(like.indices.begin(), like.indices.end());
    return batch;
}

void Batches::Draw(std::span<const Corner> corners, std::span<const uint16_t> indices, const Texture* texture,
                   const Look* look) {
    if (corners.empty() || indices.empty()) return;
    Rect area = GetBounds(corners);
    Rect seen = clips.empty() ? Rect{0, 0, screen.x, screen.y} : clips.back();
    if (area.XMax() < seen.x || area.x > seen.XMax() || area.YMax() < seen.y || area.y > seen.YMax()) return;

    const auto stencil = drawsShape ? Batch::Stencil::Raise : masks.empty() ? Batch::Stencil::Ignore : Batch::Stencil::Test;
    // What lies wholly inside a clip is drawn with what has none.
    const bool cut = area.x < seen.x || area.y < seen.y || area.XMax() > seen.XMax() || area.YMax() > seen.YMax();
    Batch like{.texture = texture, .look = look, .view = views.size() - 1, .clip = {}, .stencil = stencil,
               .maskDepth = uint8_t(masks.size()), .visible = true, .corners = {}, .indices = {},
               .covered = Cover(Intersect(area, seen), screen)};
    if (cut && !clips.empty()) like.clip = seen;

    Batch* batch = FindOpen(like, corners.size());
    if (!batch) batch = &Add(like);
    for (size_t y = 0; y < Rows; ++y) batch->covered[y] |= like.covered[y];
    const auto offset = uint16_t(batch->corners.size());
    batch->corners.insert(batch->corners.end(), corners.begin(), corners.end());
    for (uint16_t index : indices) batch->indices.push_back(uint16_t(index + offset));
}

void Batches::BeginClip(const Rect& screenArea) {
    clips.push_back(clips.empty() ? Intersect(screenArea, {0, 0, screen.x, screen.y}) : Intersect(screenArea, clips.back()));
}

void Batches::EndClip() { clips.pop_back(); }

void Batches::BeginMaskShape() {
    floor = count;
    masks.push_back({count, count});
    drawsShape = true;
}

void Batches::EndMaskShape(bool visible) {
    for (size_t i = masks.back().first; i < count; ++i) batches[i].visible = visible;
    masks.back().end = floor = count;
    drawsShape = false;
}

// Draws the shape once more, to lower again what it has raised.
void Batches::EndMask() {
    const Shape shape = masks.back();
    masks.pop_back();
    for (size_t i = shape.first; i < shape.end; ++i) {
        const Batch raised = batches[i];
        Batch& lower = Add(raised);
        lower.stencil = Batch::Stencil::Lower;
        lower.visible = false;
    }
    floor = count;
}

}  // namespace Orvane
