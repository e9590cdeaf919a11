/*
 * Finds sprites by name and shares each one for as long as somebody holds it. GetPicture looks
 * among the living sprites first, then builds one from its line in the list and the texture of its
 * sheet, and paints a named tile when neither gives a picture. The state is one static object that
 * reads the list at the first call; it has no lock, so calls belong on one thread. Sprites are
 * remembered weakly, and ForgetUnusedPictures clears the names whose sprites have gone.
 */
#include "engine/draw/Pictures.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Fonts.h"
#include "engine/ui/SpriteAtlas.h"

namespace Orvane {
namespace {

struct Entry {
    std::string sheet;
    Sprite sprite;  // without its texture until it is first asked for
};

// The list beside the sheets, a line for each picture: name, sheet, area from the upper left, borders
// (left, bottom, right, top), pixels to a unit.
std::map<std::string, Entry, std::less<>> ReadList() {
    std::map<std::string, Entry, std::less<>> entries;
    const auto text = Resources::Load("picture/pictures.txt");
    if (!text) LogError("The client has no pictures");
    std::istringstream lines(text.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        Entry entry;
        Sprite& sprite = entry.sprite;
        Sprite::Borders& borders = sprite.borders;
        // Words end at white space, so a name cannot contain any. A line with fewer than eleven
        // words, also an empty one, is logged and passed over.
        if (!(words >> sprite.name >> entry.sheet >> sprite.area.x >> sprite.area.y >> sprite.area.width >> sprite.area.height >>
              borders.left >> borders.bottom >> borders.right >> borders.top >> sprite.pixelsPerUnit)) {
            LogError("The list of pictures has a damaged line: " + line);
            continue;
        }
        // Of two lines with the same name the first stays, as emplace leaves an existing key
        // alone.
        entries.emplace(sprite.name, std::move(entry));
    }
    return entries;
}

// The files of sheets that many pictures share stay until memory runs low; a picture of its own goes with the last who
// shows it.
struct Pictures {
    struct Sheet {
        std::string path;
        int pictures = 0;
        std::weak_ptr<Texture> texture{};
        std::shared_ptr<Texture> kept{};
    };
    std::map<std::string, Entry, std::less<>> entries = ReadList();
    std::map<std::string, Sheet, std::less<>> sheets;
    std::map<std::string, std::weak_ptr<const Sprite>, std::less<>> sprites;

    Pictures() {
        for (const auto& [name, entry] : entries) {
            // Two lines that name the same sheet bring its count to 2, which makes `Read` keep it.
            Sheet& sheet = sheets[entry.sheet];
            sheet.path = JoinPath(Resources::Root(), "picture/" + entry.sheet);
            ++sheet.pictures;
        }
    }

    static std::shared_ptr<Texture> Read(Sheet& sheet) {
        if (auto known = sheet.texture.lock()) return known;
        const auto texture = Texture::ReadLater(sheet.path);
        // The strong pointer outlives the sprites, so that a shared sheet need not be read again
        // for its next picture. An unfit file gives null here, and the next call tries it again.
        if (sheet.pictures > 1) sheet.kept = texture;
        sheet.texture = texture;
        return texture;
    }
    std::shared_ptr<const Sprite> Find(std::string_view name) {
        auto entry = entries.find(name);
        if (entry == entries.end()) return nullptr;
        auto sprite = std::make_shared<Sprite>(entry->second.sprite);
        sprite->texture = Read(sheets.find(entry->second.sheet)->second);
        if (!sprite->texture) return nullptr;
        // Turns the distance from the top into one from the bottom: in a texture 100 high, an area
        // 30 high that starts 10 below the top begins at 100 - 10 - 30 = 60.
        sprite->area.y = float(sprite->texture->height) - sprite->area.y - sprite->area.height;
        return sprite;
    }
};

Pictures& Get() {
    static Pictures pictures;
    return pictures;
}

// A word in white, its letters copied from the pages of the font.
void Write(std::vector<uint8_t>& pixels, int width, std::string_view word, int baseline) {
    constexpr int Size = 17;
    float length = 0;
    for (char letter : word) length += Fonts::GetAdvance(0, char32_t(letter)) * Size;
    // A word 60 long starts at 34 on a width of 128. One that is too long starts at 2 and is cut
    // off at the right edge.
    float pen = std::max(2.f, (float(width) - length) / 2);
    for (char letter : word) {
        const Fonts::Glyph& glyph = Fonts::Draw(0, char32_t(letter), {.size = Size});
        const int left = int(pen + glyph.box.x), top = baseline - int(glyph.box.YMax());
        for (int y = 0; glyph.page && y < int(glyph.box.height); ++y)
            for (int x = 0; x < int(glyph.box.width) && left + x < width; ++x) {
                const float u = glyph.uv.x * float(glyph.page->width), v = (1 - glyph.uv.YMax()) * float(glyph.page->height);
                const int ink = glyph.page->pixels[size_t((int(std::lround(v)) + y) * glyph.page->width + int(std::lround(u)) + x)];
                uint8_t* pixel = &pixels[size_t((top + y) * width + left + x) * 4];
                // Lays white over the pixel: with ink 128 a value of 55 becomes 155. Alpha goes
                // the same way as the colours, which keeps them multiplied by it.
                for (int i = 0; i < 4; ++i) pixel[i] = uint8_t(pixel[i] + (255 - pixel[i]) * ink / 255);
            }
        pen += Fonts::GetAdvance(0, char32_t(letter)) * Size;
    }
}

std::shared_ptr<const Sprite> MakeTile(std::string_view name) {
    constexpr int Width = 128, Height = 96;
    constexpr float Radius = 12;
    const std::string_view family = name.substr(0, name.find('/'));
    const size_t hash = std::hash<std::string_view>()(family);
    // Three digits of the hash to the base 90, so that tiles of one family share a colour. Red and
    // green stay within 60 to 149, blue within 90 to 179.
    const std::array<uint8_t, 3> color{uint8_t(60 + hash % 90), uint8_t(60 + hash / 90 % 90), uint8_t(90 + hash / 8100 % 90)};
    std::vector<uint8_t> pixels(size_t(Width) * Height * 4);
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            auto beyond = [](int at, int side) {
                // How far a pixel's middle lies beyond the inner rectangle, on which the rounded
                // corners are centred. At 0 of 128 it is 11.5, which leaves the middle of the left
                // edge half covered.
                return std::max(0.f, std::abs(float(at) + 0.5f - float(side) / 2) - float(side) / 2 + Radius);
            };
            uint8_t* pixel = &pixels[size_t(y * Width + x) * 4];
            const float alpha = Clamp01(Radius - std::hypot(beyond(x, Width), beyond(y, Height))) * 0.86f;
            for (size_t i = 0; i < 4; ++i) pixel[i] = uint8_t(float(i < 3 ? color[i] : 255) * alpha);
        }
    Fonts::Find("");
    Write(pixels, Width, family, family.size() == name.size() ? 54 : 42);
    if (family.size() < name.size()) Write(pixels, Width, name.substr(family.size() + 1), 66);
    auto tile = std::make_shared<Sprite>();
    tile->name = name;
    tile->texture = std::make_shared<Texture>(Width, Height, std::move(pixels));
    tile->area = {0, 0, Width, Height};
    return tile;
}

}  // namespace

// False for a name that GetPicture would answer with a tile.
bool HasPicture(std::string_view name) { return Get().entries.contains(name); }

std::shared_ptr<const Sprite> GetPicture(std::string_view name) {
    Pictures& pictures = Get();
    auto found = pictures.sprites.find(name);
    if (found == pictures.sprites.end()) found = pictures.sprites.emplace(name, std::weak_ptr<const Sprite>()).first;
    if (auto sprite = found->second.lock()) return sprite;
    auto sprite = pictures.Find(name);
    if (!sprite) sprite = MakeTile(name);
    found->second = sprite;
    return sprite;
}

void ForgetUnusedPictures(bool isMemoryLow) {
    Pictures& pictures = Get();
    std::erase_if(pictures.sprites, [](const auto& one) { return one.second.expired(); });
    if (!isMemoryLow) return;
    for (auto& [name, sheet] : pictures.sheets)
        if (sheet.kept.use_count() == 1) sheet.kept = nullptr;
}

std::shared_ptr<SpriteAtlas> GetPictureAtlas(std::string_view folder) {
    // The slash keeps the folder "icon" from taking "icons/gem" as well. Names are sorted, so
    // those with the same start stand together.
    const std::string start = std::string(folder) + "/";
    auto atlas = std::make_shared<SpriteAtlas>();
    atlas->name = folder;
    for (auto entry = Get().entries.lower_bound(start); entry != Get().entries.end() && entry->first.starts_with(start); ++entry)
        atlas->sprites.emplace(entry->first.substr(start.size()), GetPicture(entry->first));
    return atlas->sprites.empty() ? nullptr : atlas;
}

}  // namespace Orvane
