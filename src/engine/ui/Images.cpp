// The shapes of pictures.
#include "engine/ui/Fingerprint.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

size_t Describe(const Sprite* sprite) {
    if (!sprite) return 0;
    return Fingerprint(sprite->texture.get(), sprite->area, sprite->borders, sprite->pivot, sprite->pixelsPerUnit).Get();
}

Vector2 GetSize(const Sprite& sprite) { return sprite.area.Size() * (1 / sprite.pixelsPerUnit); }

bool HasBorders(const Sprite& sprite) {
    const Sprite::Borders& borders = sprite.borders;
    return borders.left > 0 || borders.right > 0 || borders.top > 0 || borders.bottom > 0;
}

// The places along one side where a picture with borders is cut; borders shrink where there is no room.
std::array<float, 4> Cut(float start, float length, float first, float last) {
    // Borders that together exceed the length shrink by the same factor. Borders of 30 and 10 on a
    // length of 20 give 0.5, so they become 15 and 5, both inner cuts meet at 15 and the middle is
    // left empty.
    const float squeeze = first + last > length && first + last > 0 ? length / (first + last) : 1;
    return {start, start + first * squeeze, start + length - last * squeeze, start + length};
}

Rect Between(const std::array<float, 4>& x, const std::array<float, 4>& y, size_t column, size_t row) {
    return {x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
}

// Repeats a part of a picture over an area, beginning at its lower left.
void Tile(Mesh& mesh, const Rect& area, const Rect& uv, Vector2 tile, Color color) {
    constexpr float MostTiles = 4096;
    // A tile without size would keep the loops from ending, and a tiny one would flood the mesh:
    // 10 by 10 tiles on a 1000 by 1000 area make 10000 quads. Both cases get one stretched quad.
    if (tile.x <= 0 || tile.y <= 0 || area.width * area.height / (tile.x * tile.y) > MostTiles) return mesh.AddQuad(area, uv, color);
    for (float y = 0; y < area.height; y += tile.y)
        for (float x = 0; x < area.width; x += tile.x) {
            // The last tile is cut, not squeezed: a width of 25 with tiles of 10 gives 10, 10 and
            // 5, and the 5 shows half the width of the part.
            const Vector2 size{std::min(tile.x, area.width - x), std::min(tile.y, area.height - y)};
            mesh.AddQuad({area.x + x, area.y + y, size.x, size.y}, {uv.x, uv.y, uv.width * size.x / tile.x, uv.height * size.y / tile.y},
                         color);
        }
}

// What of a quad falls into an area.
void AddCut(Mesh& mesh, const Rect& quad, const Rect& uv, const Rect& seen, Color color) {
    const float left = std::max(quad.x, seen.x), right = std::min(quad.XMax(), seen.XMax());
    const float bottom = std::max(quad.y, seen.y), top = std::min(quad.YMax(), seen.YMax());
    if (left >= right || bottom >= top) return;
    // The return above leaves only quads with a width and height above 0, so neither divisor is 0.
    // Of a quad from 0 to 100 seen up to 25, a quarter of the texture width is drawn at its old
    // scale.
    const Vector2 scale{uv.width / quad.width, uv.height / quad.height};
    mesh.AddQuad({left, bottom, right - left, top - bottom},
                 {uv.x + (left - quad.x) * scale.x, uv.y + (bottom - quad.y) * scale.y, (right - left) * scale.x, (top - bottom) * scale.y},
                 color);
}

void AddPieces(Mesh& mesh, const Rect& rect, const Sprite& sprite, bool tiled, const Rect& seen, Color color) {
    const float unit = 1 / sprite.pixelsPerUnit;
    const Sprite::Borders& borders = sprite.borders;
    const Rect uv = sprite.GetUv();
    const Vector2 pixel{uv.width / sprite.area.width, uv.height / sprite.area.height};
    const auto x = Cut(rect.x, rect.width, borders.left * unit, borders.right * unit);
    const auto y = Cut(rect.y, rect.height, borders.bottom * unit, borders.top * unit);
    const auto u = Cut(uv.x, uv.width, borders.left * pixel.x, borders.right * pixel.x);
    const auto v = Cut(uv.y, uv.height, borders.bottom * pixel.y, borders.top * pixel.y);
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column) {
            const Rect piece = Between(x, y, column, row), part = Between(u, v, column, row);
            if (piece.width <= 0 || piece.height <= 0) continue;
            if (!tiled) {
                AddCut(mesh, piece, part, seen, color);
                continue;
            }
            // The natural size of the part: 40 pixels at 100 per unit are 0.4 units. Corners get
            // their whole piece as the tile and so appear once, sides repeat in one direction, the
            // middle in both. `seen` plays no part here, because Build narrows it for Filled
            // images, and those are not tiled.
            const Vector2 own{part.width / pixel.x * unit, part.height / pixel.y * unit};
            Tile(mesh, piece, part, {column == 1 ? own.x : piece.width, row == 1 ? own.y : piece.height}, color);
        }
}

// A slice of the rectangle from the top, clockwise.
void AddSlice(Mesh& mesh, const Rect& rect, const Rect& uv, float amount, bool counter, Color color) {
    auto add = [&](float x, float y) {  // -1 … 1 from the centre
        if (counter) x = -x;
        const Vector2 at{(x + 1) / 2, (y + 1) / 2};
        mesh.corners.push_back(
            {{rect.x + rect.width * at.x, rect.y + rect.height * at.y}, {uv.x + uv.width * at.x, uv.y + uv.height * at.y}, color});
    };
    const auto centre = uint16_t(mesh.corners.size());
    add(0, 0);
    add(0, 1);
    // Shares of a full turn at which the outline reaches a corner of the rectangle, ending back at
    // the top. For 0.25 the corner (1, 1) is passed and added, then the ray at 90 degrees ends the
    // outline at (1, 0), the middle of the right side. Build passes an amount below 1, so the last
    // entry ends the loop at the latest.
    constexpr std::array<std::array<float, 3>, 5> edges{{{0.125f, 1, 1}, {0.375f, 1, -1}, {0.625f, -1, -1}, {0.875f, -1, 1}, {1, 0, 1}}};
    for (const auto& [until, x, y] : edges) {
        if (amount > until) {
            add(x, y);
            continue;
        }
        // Dividing by the larger part pushes the point from the circle out to the edge of the
        // square.
        const float angle = amount * 6.2831853f, reach = std::max(std::abs(std::sin(angle)), std::abs(std::cos(angle)));
        add(std::sin(angle) / reach, std::cos(angle) / reach);
        break;
    }
    // A fan of triangles around the centre. It runs to the end of the mesh, so no other corners
    // may be added in between.
    for (auto i = uint16_t(centre + 1); size_t(i) + 1 < mesh.corners.size(); ++i)
        for (int corner : {int(centre), int(i), i + 1}) mesh.indices.push_back(uint16_t(corner));
}

// In a 200 by 100 rectangle a square picture of 50 could grow by 4 or by 2; the smaller wins, and
// it stands centred as 100 by 100.
Rect KeepAspect(const Rect& rect, Vector2 size) {
    if (size.x <= 0 || size.y <= 0) return rect;
    const float scale = std::min(rect.width / size.x, rect.height / size.y);
    const Vector2 fitted = size * scale, centre = rect.Center();
    return {centre.x - fitted.x / 2, centre.y - fitted.y / 2, fitted.x, fitted.y};
}

}  // namespace

void Image::SetNativeSize() {
    if (sprite) GetSceneObject()->SetSize(GetSize(*sprite));
}

Vector2 Image::GetPreferredSize() { return sprite ? GetSize(*sprite) : Vector2{}; }

size_t Image::Describe() const {
    return Fingerprint(Orvane::Describe(sprite.get()), int(type), int(fill), int(fillFromEnd), fillAmount, int(keepsAspect)).Get();
}

void Image::Build(std::vector<Mesh>& meshes) {
    if (sprite && sprite->area.width == 0) return;  // there is nothing to see on it
    Rect rect = GetSceneObject()->GetRect();
    Mesh& mesh = meshes.emplace_back();
    Rect uv{0, 0, 1, 1};
    if (sprite && sprite->texture) {
        mesh.texture = sprite->texture;
        uv = sprite->GetUv();
        if (keepsAspect) rect = KeepAspect(rect, sprite->area.Size());
    }
    // `rect` stays the full shape, from which borders and texture places are reckoned; filling
    // narrows only `seen`. So a bar uncovers its picture instead of squashing it.
    Rect seen = rect;
    if (type == Type::Filled) {
        const float amount = Clamp01(fillAmount);
        // Radial amounts of 0 and 1 need no slice: further down they become a width of 0, which
        // AddCut drops, or the whole rectangle.
        if (fill == Fill::Radial && amount > 0 && amount < 1) return AddSlice(mesh, rect, uv, amount, fillFromEnd, color);
        float& start = fill == Fill::Vertical ? seen.y : seen.x;
        float& length = fill == Fill::Vertical ? seen.height : seen.width;
        // The start moves while `length` is still the full one: a width of 100 with amount 0.25
        // begins at 75 and then becomes 25 wide.
        if (fillFromEnd) start += length * (1 - amount);
        length *= amount;
    }
    if (mesh.texture && (type == Type::Tiled || (type != Type::Simple && HasBorders(*sprite))))
        return AddPieces(mesh, rect, *sprite, type == Type::Tiled, seen, color);
    AddCut(mesh, rect, uv, seen, color);
}

size_t RawImage::Describe() const { return Fingerprint(texture.get(), uv).Get(); }

void RawImage::Build(std::vector<Mesh>& meshes) {
    if (!texture) return;
    Mesh& mesh = meshes.emplace_back();
    mesh.texture = texture;
    mesh.AddQuad(GetSceneObject()->GetRect(), uv, color);
}

size_t SpriteRenderer::Describe() const { return Fingerprint(Orvane::Describe(sprite.get()), int(flipX), int(flipY)).Get(); }

void SpriteRenderer::Build(std::vector<Mesh>& meshes) {
    if (!sprite || !sprite->texture) return;
    const Vector2 size = GetSize(*sprite);
    Rect rect{-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
    // A flip swaps the sides within the same area, not about the pivot. The negative width goes
    // straight to AddQuad, since AddCut would see no area in it.
    if (flipX) rect = {rect.XMax(), rect.y, -rect.width, rect.height};
    if (flipY) rect = {rect.x, rect.YMax(), rect.width, -rect.height};
    Mesh& mesh = meshes.emplace_back();
    mesh.texture = sprite->texture;
    mesh.AddQuad(rect, sprite->GetUv(), color);
}

}  // namespace Orvane
