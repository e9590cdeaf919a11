#include "engine/draw/Pictures.h"

#include "engine/Log.h"
#include "engine/Resources.h"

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
        if (!(words >> sprite.name >> entry.sheet >> sprite.area.x >> sprite.area.y >> sprite.area.width >> sprite.area.height >>
              borders.left >> borders.bottom >> borders.right >> borders.top >> sprite.pixelsPerUnit)) {
            LogError("The list of pictures has a damaged line: " + line);
            continue;
        }
        entries.emplace(sprite.name, std::move(entry));
    }
    return entries;
}

struct Pictures {
    std::map<std::string, Entry, std::less<>> entries = ReadList();
    std::map<std::string, std::shared_ptr<Texture>, std::less<>> sheets;
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> sprites;

    std::shared_ptr<Texture> GetSheet(const std::string& name) {
        auto [found, isNew] = sheets.try_emplace(name);
        if (isNew)
            if (const auto bytes = Resources::Load("picture/" + name)) found->second = Texture::Decode(*bytes);
        return found->second;
    }
    std::shared_ptr<const Sprite> Find(std::string_view name) {
        auto entry = entries.find(name);
        if (entry == entries.end()) return nullptr;
        auto sprite = std::make_shared<Sprite>(entry->second.sprite);
        sprite->texture = GetSheet(entry->second.sheet);
        if (!sprite->texture) return nullptr;
        sprite->area.y = float(sprite->texture->height) - sprite->area.y - sprite->area.height;
        return sprite;
    }
};

Pictures& Get() {
    static Pictures pictures;
    return pictures;
}

std::shared_ptr<const Sprite> MakeTile(std::string_view name) {
    constexpr int Side = 64;
    const uint32_t hash = uint32_t(std::hash<std::string_view>()(name.substr(0, name.find('/'))));
    const std::array<uint8_t, 3> color{uint8_t(60 + hash % 90), uint8_t(60 + hash / 90 % 90), uint8_t(90 + hash / 8100 % 90)};
    std::vector<uint8_t> pixels(size_t(Side) * Side * 4);
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            constexpr float Radius = 12, Middle = Side / 2.f;
            const float dx = std::max(0.f, std::abs(float(x) + 0.5f - Middle) - Middle + Radius), dy = std::max(0.f, std::abs(float(y) + 0.5f - Middle) - Middle + Radius);
            const float inside = Clamp01(Radius - std::sqrt(dx * dx + dy * dy));
            uint8_t* pixel = &pixels[size_t(y * Side + x) * 4];
            std::ranges::copy(color, pixel);
            pixel[3] = uint8_t(inside * 220);
        }
    auto tile = std::make_shared<Sprite>();
    tile->name = name;
    tile->texture = std::make_shared<Texture>(Side, Side, std::move(pixels));
    tile->area = {0, 0, Side, Side};
    tile->borders = {16, 16, 16, 16};
    return tile;
}

}  // namespace

bool HasPicture(std::string_view name) { return Get().entries.contains(name); }

std::shared_ptr<const Sprite> GetPicture(std::string_view name) {
    Pictures& pictures = Get();
    auto found = pictures.sprites.find(name);
    if (found != pictures.sprites.end()) return found->second;
    auto sprite = pictures.Find(name);
    if (!sprite) sprite = MakeTile(name);
    return pictures.sprites.emplace(name, std::move(sprite)).first->second;
}

}  // namespace Orvane
