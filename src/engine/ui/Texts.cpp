// The shapes of texts.
#include "engine/draw/Fonts.h"
#include "engine/ui/Fingerprint.h"
#include "engine/ui/TextLayout.h"

namespace Orvane {
namespace {

// Where letters fall on the screen's pixels, so that they are sharp.
struct Grid {
    float scale = 1;       // pixels for each unit, at which letters are drawn
    bool aligned = false;  // the object is neither turned nor stretched: letters snap to whole pixels
    Vector2 origin;

    explicit Grid(const SceneObject& object) {
        const std::array<float, 16>& m = object.GetWorldMatrix().m;
        const Canvas* canvas = object.GetAbove<Canvas>();
        // The length of the object's x axis in the world, so it holds for turned objects too.
        const float own = std::sqrt(m[0] * m[0] + m[1] * m[1]);
        // Letters are drawn anew for each size. While an object grows and shrinks, they are stretched.
        scale = canvas ? canvas->GetSceneObject()->GetPlacement().scale.x : own;
        // A scale of zero would break the division and the logarithm below, and 1 / scale in
        // AddLetter.
        if (scale <= 0) scale = 1;
        // An object much larger than its canvas gets letters drawn in steps of two, so that
        // growing does not ask for new glyphs at each size. With a canvas scale of 1 and an own
        // scale of 3, log2 gives 1.58, which rounds to 2, and letters are drawn at 4.
        if (own > scale * 1.4f) scale *= std::exp2(std::round(std::log2(own / scale)));
        aligned = m[1] == 0 && m[4] == 0 && std::abs(m[0] - scale) < scale * 0.001f && std::abs(m[5] - scale) < scale * 0.001f;
        origin = {m[12], m[13]};
    }
};

Mesh& MeshOf(std::vector<Mesh>& meshes, const std::shared_ptr<const Texture>& texture) {
    // Only the last mesh is looked at, since adding to an earlier one would change what covers
    // what. Indices have 16 bits, so a mesh takes no more corners than they can reach.
    const bool fits = !meshes.empty() && meshes.back().texture == texture && meshes.back().corners.size() + 4 <= UINT16_MAX;
    if (!fits) meshes.emplace_back().texture = texture;
    return meshes.back();
}

void AddLetter(std::vector<Mesh>& meshes, const Grid& grid, int font, const PlacedLetter& letter, Vector2 at, float outline, Color color) {
    Fonts::Style style{
        .size = std::max(1, int(std::lround(letter.size * grid.scale))), .outline = outline * grid.scale, .bold = letter.bold};
    Vector2 pixel = at * grid.scale;
    // Across, letters snap to quarters of a pixel, down to whole ones. At x = 10.3, quarter is 41,
    // the letter goes to pixel 10 and shift is 1. The floor keeps shift between 0 and 3 left of
    // zero too: -0.3 gives pixel -1 and shift 3.
    if (grid.aligned) {
        pixel += grid.origin;
        const float quarter = std::round(pixel.x * 4);
        pixel = {std::floor(quarter / 4), std::round(pixel.y)};
        style.shift = int(quarter - pixel.x * 4);
    }
    const Fonts::Glyph& glyph = Fonts::Draw(font, letter.letter, style);
    if (!glyph.page) return;
    // The origin was needed only for snapping; the corners stay relative to the object.
    if (grid.aligned) pixel -= grid.origin;
    const float unit = 1 / grid.scale;
    Mesh& mesh = MeshOf(meshes, glyph.page);
    mesh.AddQuad({(pixel.x + glyph.box.x) * unit, (pixel.y + glyph.box.y) * unit, glyph.box.width * unit, glyph.box.height * unit},
                 glyph.uv, color);
    if (!letter.italic) return;
    // Slants the quad just added about the base line: a corner 10 units above it moves 2 to the
    // right, one below it moves left.
    for (size_t i = mesh.corners.size() - 4; i < mesh.corners.size(); ++i)
        mesh.corners[i].position.x += (mesh.corners[i].position.y - at.y) * 0.2f;
}

void AddLine(std::vector<Mesh>& meshes, const PlacedLetter& letter, Vector2 at, float height, Color color) {
    const Fonts::Glyph& white = Fonts::DrawWhite();
    // Height and thickness are shares of the letter's size, and the line is as wide as the
    // advance, so those of neighbouring letters meet.
    MeshOf(meshes, white.page).AddQuad({at.x, at.y + height * letter.size, letter.advance, letter.size * 0.07f}, white.uv, color);
}

}  // namespace

void TextGraphic::SetText(std::string_view newText) {
    if (text == newText) return;
    text = newText;
    GetSceneObject()->MarkContentChanged();
}

// Unlike the key in LayOut, this one also holds what changes the picture but not the places of the
// letters, such as outline and visibleCharacters.
size_t TextGraphic::Describe() const {
    return Fingerprint(text, font, size, lineSpacing, int(align), int(verticalAlign), int(wraps), int(fits), smallestSize, outline,
                       outlineColor, visibleCharacters, Fonts::GetEdition())
        .Get();
}

// Lays the text out anew only when its key has changed, and shrinks it if fits is set. A new
// setting that moves letters must join the key, or the old layout would be returned.
const TextLayout& TextGraphic::LayOut() {
    const Vector2 room = GetSceneObject()->GetRect().Size();
    const size_t now = Fingerprint(text, font, size, lineSpacing, int(align), int(wraps), int(fits), smallestSize, room).Get();
    if (layout && laidOut == now) return *layout;
    laidOut = now;
    TextSettings settings{.font = Fonts::Find(font),
                          .size = size,
                          .lineSpacing = lineSpacing,
                          .align = align,
                          .width = wraps ? room.x : 0,
                          .isRich = IsRich()};
    bool mayCut = false;
    auto attempt = [&](float wanted) {
        settings.size = wanted;
        layout = std::make_shared<TextLayout>(LayOutText(text, settings));
        return (mayCut || !layout->cutsWord) && layout->size.x <= room.x + 0.5f && layout->size.y <= room.y + 0.5f;
    };
    // Without fits, the text keeps its size even where it runs over the rectangle.
    if (attempt(size) || !fits) return *layout;
    // Numbers and names stay whole, unless that takes much smaller letters.
    float small = std::max(size / 2, std::min(smallestSize, size)), large = size;
    // With size 40 and smallestSize 10, whole words are tried down to 20. If even that fails,
    // words may be cut, first at 40 and then down to 10.
    if (!attempt(small)) {
        mayCut = true;
        if (attempt(size)) return *layout;
        small = std::min(smallestSize, size);
    }
    // Halves the range between a size that fits and one that does not, until they are half a unit
    // apart: from 20 and 40 that takes six attempts.
    while (large - small > 0.5f) {
        const float middle = (small + large) / 2;
        (attempt(middle) ? small : large) = middle;
    }
    // The last attempt may have been one that failed, so the layout is made again at the size
    // settled on. If not even the smallest size fits, it is used all the same.
    attempt(small);
    return *layout;
}

Vector2 TextGraphic::GetPreferredSize() {
    const TextLayout& placed = LayOut();
    return {std::ceil(placed.longestLine), std::ceil(placed.size.y)};
}

int TextGraphic::CountCharacters() { return LayOut().characters; }

void TextGraphic::Build(std::vector<Mesh>& meshes) {
    const TextLayout& placed = LayOut();
    const Grid grid(*GetSceneObject());
    const Rect rect = GetSceneObject()->GetRect();
    const int face = Fonts::Find(font);
    // Without wrapping, lines are laid out round their own starting point.
    const float left = wraps ? rect.x : rect.x + rect.width * (align == Align::Left ? 0 : align == Align::Right ? 1 : 0.5f);
    // This is negative when the text is taller than the rectangle; centred text then runs over
    // equally above and below.
    const float free = rect.height - placed.size.y;
    const float top = rect.YMax() - free * (verticalAlign == VerticalAlign::Top ? 0 : verticalAlign == VerticalAlign::Bottom ? 1 : 0.5f);
    auto each = [&](auto&& add) {
        for (const PlacedLetter& letter : placed.letters) {
            // Letters come in the order of their index, so the first hidden one ends the loop. The
            // whole text is laid out regardless, so letters keep their places while more of them
            // appear.
            if (visibleCharacters >= 0 && letter.index >= visibleCharacters) break;
            add(letter, Vector2{left + letter.x, top - letter.y});
        }
    };
    // All outlines come before all letters, or an outline would cover part of the letter before
    // it.
    if (outline > 0)
        each([&](const PlacedLetter& letter, Vector2 at) {
            if (!letter.sprite) AddLetter(meshes, grid, face, letter, at, outline, outlineColor * Color{1, 1, 1, color.a});
        });
    each([&](const PlacedLetter& letter, Vector2 at) {
        // A letter's own colour replaces the text's, but still takes its alpha, so that the whole
        // text fades together.
        const Color ink = letter.color ? *letter.color * Color{1, 1, 1, color.a} : color;
        if (letter.sprite) {
            const Sprite& sprite = *letter.sprite;
            MeshOf(meshes, sprite.texture)
                .AddQuad({at.x, at.y - letter.size * 0.18f, letter.advance, letter.size * 1.1f}, sprite.GetUv(), {1, 1, 1, color.a});
            return;
        }
        AddLetter(meshes, grid, face, letter, at, 0, ink);
        if (letter.underlined) AddLine(meshes, letter, at, -0.14f, ink);
        if (letter.struck) AddLine(meshes, letter, at, 0.33f, ink);
    });
}

}  // namespace Orvane
