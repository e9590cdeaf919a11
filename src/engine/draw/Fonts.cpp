/*
 * Keeps the opened typefaces and the letters drawn so far in one library, made on first use. A
 * request for a letter becomes a key; what was drawn under it before comes from a map, and the
 * rest is loaded with FreeType, changed as an outline and copied as a bitmap into a page. When the
 * pages are too many, they go together with the letters and the edition rises, so whoever
 * remembers a place in a page has to compare editions.
 */
#include "engine/draw/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/Log.h"
#include "engine/Resources.h"

namespace Orvane::Fonts {
namespace {

constexpr int PageSide = 1024;
constexpr size_t MostPages = 12;
constexpr int Gap = 1;  // between letters, so that none shines into its neighbour
constexpr int LargestSize = 400;

struct Face {
    // FreeType takes no copy of these bytes and reads them for as long as the face is open.
    std::string name, file;
    FT_Face face = nullptr;
    int size = 0;
    std::unordered_map<char32_t, float> advances;
};

// Letters stand in rows, each as high as its first.
struct Page {
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(PageSide, PageSide, std::vector<uint8_t>(size_t(PageSide) * PageSide));
    int x = 0, y = 0, row = 0;
};

struct Library {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::vector<Face> faces;
    std::vector<Page> pages;
    std::unordered_map<uint64_t, Glyph> glyphs;
    Glyph white;
    uint32_t edition = 1;

    Library() {
        if (FT_Init_FreeType(&library) || FT_Stroker_New(library, &stroker)) throw std::runtime_error("FreeType cannot be used");
    }
    // Stroker and faces belong to the library and go before it. The files are members and go after
    // this body, so they outlast the faces that read them.
    ~Library() {
        FT_Stroker_Done(stroker);
        for (const Face& face : faces) FT_Done_Face(face.face);
        FT_Done_FreeType(library);
    }

    bool Open(std::string_view name);
    FT_Face GetFace(int font, int size);
    Glyph Render(int font, char32_t letter, const Style& style);
    Glyph Keep(const FT_Bitmap& bitmap);
};

Library& Get() {
    static Library library;
    return library;
}

bool Library::Open(std::string_view name) {
    auto file = Resources::Load("font/" + std::string(name) + ".ttf");
    if (!file) return false;
    Face face{.name = std::string(name), .file = std::move(*file), .advances = {}};
    if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(face.file.data()), FT_Long(face.file.size()), 0, &face.face))
        return false;
    faces.push_back(std::move(face));
    return true;
}

FT_Face Library::GetFace(int font, int size) {
    Face& face = faces.at(size_t(font));
    if (std::exchange(face.size, size) != size) FT_Set_Pixel_Sizes(face.face, 0, FT_UInt(size));
    return face.face;
}

// Finds room in the last page.
Glyph Library::Keep(const FT_Bitmap& bitmap) {
    const int width = int(bitmap.width), height = int(bitmap.rows);
    if (pages.empty() || width > PageSide || height > PageSide) pages.emplace_back();
    Page* page = &pages.back();
    // At x 1000 a letter 30 wide would end at 1030, past 1024, so it starts a new row beneath the
    // tallest letter of this one. If that row does not fit either, a new page takes it.
    if (page->x + width > PageSide) page->x = 0, page->y += page->row, page->row = 0;
    if (page->y + height > PageSide) page = &pages.emplace_back();
    Texture& texture = *page->texture;
    for (int y = 0; y < height; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, width, &texture.pixels[size_t((page->y + y) * PageSide + page->x)]);
    texture.Changed(page->y, height);
    constexpr float Side = PageSide;
    // Pixels are stored from the top, uv counts from the bottom: 20 rows at y 0 begin at 1 - 20 /
    // 1024.
    const Rect uv{float(page->x) / Side, 1 - float(page->y + height) / Side, float(width) / Side, float(height) / Side};
    Glyph glyph{.page = page->texture, .uv = uv, .box = {}};
    page->x += width + Gap;
    page->row = std::max(page->row, height + Gap);
    return glyph;
}

Glyph Library::Render(int font, char32_t letter, const Style& style) {
    FT_Face face = GetFace(font, style.size);
    if (FT_Load_Char(face, letter, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING)) return {};
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
    // FreeType has 64 units to a pixel: at size 48 this is 128, two pixels. A shift of 1 is 16
    // units below.
    if (style.bold) FT_Outline_Embolden(&face->glyph->outline, style.size * 64 / 24);
    FT_Outline_Translate(&face->glyph->outline, style.shift * 16, 0);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (style.outline > 0) {
        FT_Stroker_Set(stroker, FT_Fixed(style.outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    Glyph kept;
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        if (bitmap.width > 0 && bitmap.rows > 0 && bitmap.width <= PageSide && bitmap.rows <= PageSide) {
            kept = Keep(bitmap);
            kept.box = {float(drawn->left), float(drawn->top) - float(bitmap.rows), float(bitmap.width), float(bitmap.rows)};
        }
    }
    // There is something to free either way: the bitmap if the conversion worked, otherwise still
    // the outline.
    FT_Done_Glyph(glyph);
    return kept;
}

}  // namespace

int Find(std::string_view name) {
    Library& library = Get();
    // The main typeface is opened first and so has number 0, the answer for empty and unknown
    // names too.
    if (library.faces.empty() && !library.Open("Main")) throw std::runtime_error("the client has no font");
    if (name.empty()) return 0;
    auto known = [&] { return std::ranges::find(library.faces, name, &Face::name); };
    if (known() == library.faces.end() && !library.Open(name)) {
        LogWarning("There is no font named " + std::string(name));
        return 0;
    }
    // Searched again, because opening may have moved the faces. Numbers stay valid since faces are
    // added at the end and none is removed.
    return int(known() - library.faces.begin());
}

float GetAdvance(int font, char32_t letter) {
    Face& face = Get().faces.at(size_t(font));
    auto [found, isNew] = face.advances.try_emplace(letter, 0.f);
    // Unscaled units do not depend on the size last set for drawing. A letter that fails to load
    // keeps its 0 and is not tried again.
    if (isNew && !FT_Load_Char(face.face, letter, FT_LOAD_NO_SCALE))
        found->second = float(face.face->glyph->metrics.horiAdvance) / float(face.face->units_per_EM);
    return found->second;
}

const Glyph& Draw(int font, char32_t letter, const Style& style) {
    Library& library = Get();
    const auto size = uint64_t(std::clamp(style.size, 4, LargestSize));
    const auto outline = uint64_t(std::clamp(style.outline * 2, 0.f, 63.f) + 0.5f);  // in half pixels
    // The letter has 21 bits, the size 10. The drawing below uses the values as rounded here, so
    // styles that share a key look the same: an outline of 1.6 becomes 3 halves and is drawn as
    // 1.5.
    const uint64_t key =
        uint64_t(letter) | size << 21 | outline << 31 | uint64_t(style.shift & 3) << 38 | uint64_t(style.bold) << 41 | uint64_t(font) << 42;
    if (auto found = library.glyphs.find(key); found != library.glyphs.end()) return found->second;
    // References returned earlier end here. A page lives on while a copied Glyph still holds it.
    if (library.pages.size() > MostPages) {
        library.pages.clear();
        library.glyphs.clear();
        library.white = {};
        ++library.edition;
    }
    const Style kept{.size = int(size), .outline = float(outline) / 2, .shift = style.shift & 3, .bold = style.bold};
    return library.glyphs.emplace(key, library.Render(font, letter, kept)).first->second;
}

const Glyph& DrawWhite() {
    Glyph& white = Get().white;
    if (!white.page) {
        std::array<uint8_t, 16> full;
        full.fill(255);
        FT_Bitmap bitmap{};
        bitmap.width = bitmap.rows = bitmap.pitch = 4;
        bitmap.buffer = full.data();
        white = Get().Keep(bitmap);
        // A point in the middle of the 4 by 4 spot, two pixels from its edges, so smoothing meets
        // nothing but white.
        white.uv = {white.uv.Center().x, white.uv.Center().y, 0, 0};
    }
    return white;
}

uint32_t GetEdition() { return Get().edition; }

}  // namespace Orvane::Fonts
