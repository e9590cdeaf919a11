#include "engine/draw/Painter.h"

#include <SDL2/SDL_image.h>

namespace Orvane {

Texture::Texture(int width, int height, std::vector<uint8_t> pixels) : width(width), height(height), pixels(std::move(pixels)) {
    if (width <= 0 || height <= 0 || this->pixels.size() != size_t(width) * size_t(height) * 4)
        throw std::invalid_argument("a texture's pixels do not fit its size");
}

namespace {

struct Size {
    uint32_t width = 0, height = 0;
};

// As the head of a PNG or JPEG file tells it: a small file may claim more than fits into memory.
Size ReadSize(std::string_view bytes) {
    auto number = [&](size_t at, int count) {
        uint32_t value = 0;
        for (int i = 0; i < count; ++i) value = value << 8 | uint8_t(bytes[at + size_t(i)]);
        return value;
    };
    if (bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24) return {number(16, 4), number(20, 4)};
    if (!bytes.starts_with("\xff\xd8")) return {};
    for (size_t at = 2; at + 9 <= bytes.size() && uint8_t(bytes[at]) == 0xFF;) {
        const auto marker = uint8_t(bytes[at + 1]);
        const bool isFrame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (isFrame) return {number(at + 7, 2), number(at + 5, 2)};
        at += marker == 0xFF ? 1 : 2 + number(at + 2, 2);
    }
    return {};
}

std::vector<uint8_t> ReadPixels(std::string_view bytes) {
    [[maybe_unused]] static const int codecs = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // once, also when several threads begin
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(std::min(bytes.size(), size_t(INT32_MAX))));
    SDL_Surface* surface = stream ? IMG_Load_RW(stream, 1) : nullptr;
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* read = std::exchange(surface, SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
        SDL_FreeSurface(read);
    }
    std::vector<uint8_t> pixels;
    if (surface) {
        const size_t row = size_t(surface->w) * 4;
        pixels.reserve(row * size_t(surface->h));
        for (int y = 0; y < surface->h; ++y) {
            const auto* from = static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch;
            pixels.insert(pixels.end(), from, from + row);
        }
    }
    SDL_FreeSurface(surface);
    return pixels;
}

}  // namespace

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes) {
    constexpr uint32_t LargestSide = 8192, LargestArea = 4096 * 4096;
    const Size size = ReadSize(bytes);
    if (size.width == 0 || size.height == 0 || size.width > LargestSide || size.height > LargestSide) return nullptr;
    if (size.width * size.height > LargestArea) return nullptr;
    const int width = int(size.width), height = int(size.height);
    if (painters == 0) return std::shared_ptr<Texture>(new Texture(width, height, bytes));
    std::vector<uint8_t> pixels = ReadPixels(bytes);
    return pixels.empty() ? nullptr : std::make_shared<Texture>(width, height, std::move(pixels));
}

std::vector<uint8_t> Texture::Unpack() const {
    std::vector<uint8_t> read = ReadPixels(file);
    read.resize(size_t(width) * size_t(height) * 4);
    return read;
}

void Texture::Changed(int firstRow, int rows) {
    if (changedFrom == changedTo) changedFrom = changedTo = firstRow;
    changedFrom = std::min(changedFrom, firstRow);
    changedTo = std::max(changedTo, firstRow + rows);
}

Rect Sprite::GetUv() const {
    const float width = float(texture->width), height = float(texture->height);
    return {area.x / width, area.y / height, area.width / width, area.height / height};
}

void Mesh::AddQuad(const Rect& rect, const Rect& uv, Color color) {
    const auto first = uint16_t(corners.size());
    corners.push_back({{rect.x, rect.y}, {uv.x, uv.y}, color});
    corners.push_back({{rect.XMax(), rect.y}, {uv.XMax(), uv.y}, color});
    corners.push_back({{rect.XMax(), rect.YMax()}, {uv.XMax(), uv.YMax()}, color});
    corners.push_back({{rect.x, rect.YMax()}, {uv.x, uv.YMax()}, color});
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(uint16_t(first + corner));
}

}  // namespace Orvane
