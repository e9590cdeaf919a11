/*
 * Turns PNG and JPEG files into pixels, at once or on two reading threads. The size is taken from
 * the file's head first, so a texture knows its width and height before its pixels exist. A file
 * that is read later goes from Resting through Waiting and Reading to Read, and back to Resting
 * when its pixels are taken or given up. One mutex guards these states and the queue, while the
 * decoding itself runs outside it.
 */
#include <SDL2/SDL_image.h>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/draw/Painter.h"

namespace Orvane {
namespace {

using Pixels = std::vector<uint8_t>;

struct Size {
    uint32_t width = 0, height = 0;
};

// As the head of a PNG or JPEG file tells it: a small file may claim more than fits into memory.
Size ReadSize(std::string_view bytes) {
    auto number = [&](size_t at, int count) {
        uint32_t value = 0;
        // The highest byte comes first: 01 00 gives 256.
        for (int i = 0; i < count; ++i) value = value << 8 | uint8_t(bytes[at + size_t(i)]);
        return value;
    };
    if (bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24) return {number(16, 4), number(20, 4)};
    if (!bytes.starts_with("\xff\xd8")) return {};
    // Nine bytes reach from the marker to the end of the width: two of marker, two of length, one
    // of depth, two of height, two of width.
    for (size_t at = 2; at + 9 <= bytes.size() && uint8_t(bytes[at]) == 0xFF;) {
        const auto marker = uint8_t(bytes[at + 1]);
        // These three lie among the frame markers but begin other segments, which hold no size.
        const bool isFrame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (isFrame) return {number(at + 7, 2), number(at + 5, 2)};
        // A second 0xFF is filling, so one byte is skipped. Otherwise the length counts its own
        // two bytes but not the marker's: a length of 16 moves on by 18.
        at += marker == 0xFF ? 1 : 2 + number(at + 2, 2);
    }
    return {};
}

bool IsSound(Size size) {
    constexpr uint32_t LargestSide = 8192, LargestArea = 4096 * 4096;
    // The sides are checked before they are multiplied, so the product is at most 8192 * 8192 and
    // fits into 32 bits. 8192 by 2048 just passes, 8192 by 4096 does not.
    return size.width > 0 && size.height > 0 && size.width <= LargestSide && size.height <= LargestSide &&
           size.width * size.height <= LargestArea;
}

// None when the file is damaged.
Pixels ReadPixels(std::string_view file, Size size) {
    [[maybe_unused]] static const int codecs = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // once, also when several threads begin
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), int(std::min(file.size(), size_t(INT32_MAX))));
    SDL_Surface* surface = stream ? IMG_Load_RW(stream, 1) : nullptr;
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        // When the conversion fails, `surface` becomes null and the result stays empty; the old
        // surface is freed either way.
        SDL_Surface* read = std::exchange(surface, SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
        SDL_FreeSurface(read);
    }
    Pixels pixels;
    // The texture has already promised the head's size, so a decoded picture of another size
    // counts as damaged.
    if (surface && uint32_t(surface->w) == size.width && uint32_t(surface->h) == size.height) {
        const size_t row = size_t(size.width) * 4;
        pixels.resize(row * size.height);
        // Row by row, since a surface may pad its rows beyond their pixels.
        for (size_t y = 0; y < size.height; ++y)
            std::memcpy(&pixels[y * row], static_cast<const uint8_t*>(surface->pixels) + y * size_t(surface->pitch), row);
        for (size_t i = 0; i < pixels.size(); i += 4) {
            const unsigned alpha = pixels[i + 3];
            if (alpha == 255) continue;
            // Adding 127 rounds to the nearest: 201 at alpha 128 gives 25855 / 255 = 101, where
            // plain division would give 100.
            for (size_t c = i; c < i + 3; ++c) pixels[c] = uint8_t((pixels[c] * alpha + 127) / 255);
        }
    }
    SDL_FreeSurface(surface);
    return pixels;
}

}  // namespace

struct Texture::File {
    std::string path, bytes;  // the one or the other
    Size size;
    // Changed under the mutex of the readers.
    enum { Resting, Waiting, Reading, Read } state = Resting;
    Pixels pixels{};
    Clock::time_point wanted{};  // when somebody last asked for it
};

// Threads that read what will be drawn.
class Texture::Readers {
public:
    Readers() {
        for (int i = 0; i < 2; ++i) threads.emplace_back([this](const std::stop_token& stop) { Run(stop); });
    }
    static Readers& Get() {
        static Readers readers;
        return readers;
    }

    // What is needed now goes before what is read ahead.
    void Ask(const std::shared_ptr<File>& file, bool isNeeded) {
        const std::lock_guard lock(mutex);
        // Renewed even when nothing more is to be done, so that pixels somebody keeps asking for
        // are not forgotten before they are taken.
        file->wanted = Clock::now();
        // A waiting file that is needed leaves its place and goes to the front below. One that is
        // being read or has been read is not queued twice.
        if (file->state == File::Waiting && isNeeded) std::erase(waiting, file);
        else if (file->state != File::Resting) return;
        file->state = File::Waiting;
        waiting.insert(isNeeded ? waiting.begin() : waiting.end(), file);
        asked.notify_one();
    }
    bool IsRead(const File& file) {
        const std::lock_guard lock(mutex);
        return file.state == File::Read;
    }
    // None when they are not there by then.
    Pixels Take(File& file, Clock::time_point end) {
        std::unique_lock lock(mutex);
        // Running out of time changes nothing: the reading goes on, and a later call can take the
        // result.
        if (!read.wait_until(lock, end, [&] { return file.state == File::Read; })) return {};
        file.state = File::Resting;
        return std::exchange(file.pixels, {});
    }

private:
    // What was read and is not drawn would only fill the memory.
    void ForgetUnwanted() {
        static constexpr std::chrono::seconds Patience(5);
        std::erase_if(unused, [](const std::weak_ptr<File>& one) {
            const auto file = one.lock();
            if (!file || file->state != File::Read) return true;
            if (Clock::now() - file->wanted < Patience) return false;
            // The swap gives the memory back, which `clear` would not promise.
            Pixels().swap(file->pixels);
            file->state = File::Resting;
            return true;
        });
    }

    void Run(const std::stop_token& stop) {
        std::unique_lock lock(mutex);
        while (!stop.stop_requested()) {
            const auto isAsked = [&] { return !waiting.empty(); };
            // With nothing to forget the thread sleeps until it is asked; otherwise it also wakes
            // each second to look for pixels that have waited too long.
            if (unused.empty()) asked.wait(lock, stop, isAsked);
            else asked.wait_for(lock, stop, std::chrono::seconds(1), isAsked);
            ForgetUnwanted();
            if (waiting.empty()) continue;
            const std::shared_ptr<File> file = std::move(waiting.front());
            waiting.pop_front();
            // The queue's share was moved into `file`, so a count of 1 means that no texture holds
            // it.
            if (file.use_count() == 1) continue;  // its picture has gone
            // Set before the lock is released, so that `Ask` does not queue the file again while
            // it is being decoded.
            file->state = File::Reading;
            lock.unlock();
            const std::optional<std::string> onDisk = file->path.empty() ? std::nullopt : ReadFile(file->path);
            Pixels pixels = ReadPixels(onDisk ? *onDisk : file->bytes, file->size);
            if (pixels.empty()) {
                LogError("A picture is damaged");
                // A clear picture of the promised size stands in for it, because TakePixels takes
                // empty pixels to mean that they are not there yet.
                pixels.resize(size_t(file->size.width) * file->size.height * 4);
            }
            lock.lock();
            file->pixels = std::move(pixels);
            file->state = File::Read;
            file->wanted = Clock::now();
            unused.push_back(file);
            read.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable_any asked, read;
    std::deque<std::shared_ptr<File>> waiting;
    std::vector<std::weak_ptr<File>> unused;  // those that have been read
    std::vector<std::jthread> threads;  // the last member: they use all others
};

// One byte per pixel makes a picture of alpha only: 2 by 2 takes 4 bytes for that, or 16 for RGBA,
// and throws on 8. `channels` is declared before `pixels`, so `given` is measured before it is
// moved away.
Texture::Texture(int width, int height, Pixels given)
    : width(width),
      height(height),
      channels(width > 0 && height > 0 && given.size() == size_t(width) * size_t(height) ? 1 : 4),
      pixels(std::move(given)) {
    if (width <= 0 || height <= 0 || pixels.size() != size_t(width) * size_t(height) * size_t(channels))
        throw std::invalid_argument("a texture's pixels do not fit its size");
}

Texture::Texture(std::shared_ptr<File> file) : width(int(file->size.width)), height(int(file->size.height)), file(std::move(file)) {}

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes) {
    const Size size = ReadSize(bytes);
    Pixels pixels = IsSound(size) ? ReadPixels(bytes, size) : Pixels();
    return pixels.empty() ? nullptr : std::make_shared<Texture>(int(size.width), int(size.height), std::move(pixels));
}

std::shared_ptr<Texture> Texture::DecodeLater(std::string bytes) {
    const Size size = ReadSize(bytes);
    return MakeLater({.path = "", .bytes = std::move(bytes), .size = size});
}

std::shared_ptr<Texture> Texture::ReadLater(std::string path) {
    std::string head(4096, '\0');  // tells the size
    std::ifstream file(path, std::ios::binary);
    file.read(head.data(), std::streamsize(head.size()));
    head.resize(size_t(file.gcount()));
    return MakeLater({.path = std::move(path), .bytes = "", .size = ReadSize(head)});
}

std::shared_ptr<Texture> Texture::MakeLater(File file) {
    if (!IsSound(file.size)) return nullptr;
    std::shared_ptr<Texture> texture(new Texture(std::make_shared<File>(std::move(file))));
    if (readsAhead) Readers::Get().Ask(texture->file, false);
    return texture;
}

bool Texture::IsReady() const {
    // Ready also means that there is nothing to wait for: made here, on the card already, or drawn
    // by somebody who waits for the reading.
    if (!file || !readsAhead || onCard || !pixels.empty()) return true;
    Readers::Get().Ask(file, true);
    return Readers::Get().IsRead(*file);
}

bool Texture::TakePixels(Clock::time_point end) const {
    if (!file || !pixels.empty()) return true;
    Readers::Get().Ask(file, true);
    pixels = Readers::Get().Take(*file, end);
    return !pixels.empty();
}

// They can be read again.
void Texture::ForgetPixels() const {
    // Pixels without a file are kept, as nothing could bring them back.
    if (file) Pixels().swap(pixels);
}

void Texture::Changed(int firstRow, int rows) {
    edition = ++editions;
    // An empty range starts at the new rows instead of reaching up to row 0. Rows 10 to 14
    // followed by 2 to 5 then give 2 to 14, with those between.
    if (changedFrom == changedTo) changedFrom = changedTo = firstRow;
    changedFrom = std::min(changedFrom, firstRow);
    changedTo = std::max(changedTo, firstRow + rows);
}

}  // namespace Orvane
