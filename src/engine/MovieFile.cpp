/*
 * Walks the nested chunks of an AVI file once and notes where each frame, sound piece and the
 * sound's format lie in the bytes. Nothing is decoded then: GetFrame decodes one picture when
 * asked, and GetSound joins the pieces into a WAV. All of it reads from the kept bytes, which stay
 * as they are after Read.
 */
#include "engine/MovieFile.h"

#include "engine/draw/Painter.h"

namespace Orvane {
namespace {

// Past the end it gives 0, so a number cut off by the file's end reads as zero.
uint32_t ReadNumber(std::string_view file, size_t place) {
    uint32_t number = 0;
    if (place + sizeof number <= file.size()) std::memcpy(&number, file.data() + place, sizeof number);
    return number;
}

void Append(std::string& file, size_t number) {
    const auto small = uint32_t(number);
    file.append(reinterpret_cast<const char*>(&small), sizeof small);
}

constexpr size_t ChunkHead = 8, ListHead = 12;  // name and size; a list says also of what

}  // namespace

std::shared_ptr<const MovieFile> MovieFile::Read(std::string bytes) {
    if (bytes.size() < ListHead || !bytes.starts_with("RIFF") || bytes.compare(8, 4, "AVI ") != 0) return nullptr;
    auto movie = std::make_shared<MovieFile>();
    movie->bytes = std::move(bytes);
    movie->ReadChunks(ListHead, movie->bytes.size(), 0);
    return movie->frames.empty() ? nullptr : movie;
}

void MovieFile::ReadChunks(size_t start, size_t end, int depth) {
    constexpr int DeepestList = 3;
    bool isSoundStream = false;
    while (start + ChunkHead <= end) {
        const std::string_view name = std::string_view(bytes).substr(start, 4);
        // A size that claims more than its list holds is cut at the list's end.
        const Part content{start + ChunkHead, std::min<size_t>(ReadNumber(bytes, start + 4), end - start - ChunkHead)};
        if (name == "LIST" && content.size >= 4 && depth < DeepestList) {
            ReadChunks(content.start + 4, content.start + content.size, depth + 1);
        } else if (name == "avih") {
            constexpr float Microseconds = 1e6f;
            // Microseconds for one frame: 40000 gives 25 frames a second, and 0 leaves the rate as
            // it was.
            if (const uint32_t length = ReadNumber(bytes, content.start)) frameRate = Microseconds / float(length);
        } else if (name == "strh") {
            isSoundStream = bytes.compare(content.start, 4, "auds") == 0;
        } else if (name == "strf" && isSoundStream) {
            soundFormat = content;
        } else if (name.ends_with("dc") || name.ends_with("db")) {
            frames.push_back(content);
        } else if (name.ends_with("wb")) {
            sounds.push_back(content);
        }
        // Chunks begin at even places: after a content of 5 bytes one more is skipped.
        start = content.start + content.size + content.size % 2;
    }
}

std::shared_ptr<Texture> MovieFile::GetFrame(int number) const {
    const Part& frame = frames.at(size_t(number));
    return Texture::Decode(std::string_view(bytes).substr(frame.start, frame.size));
}

std::string MovieFile::GetSound() const {
    constexpr size_t PlainFormat = 16;
    if (sounds.empty() || soundFormat.size < PlainFormat) return "";
    size_t size = 0;
    for (const Part& part : sounds) size += part.size;
    std::string wav = "RIFF";
    // The 36 are what stands between this number and the sound: 4 for "WAVE", 8 + 16 for the
    // format, 8 for the head of "data".
    Append(wav, size + 36);
    wav += "WAVEfmt ";
    Append(wav, PlainFormat);
    wav.append(bytes, soundFormat.start, PlainFormat);
    wav += "data";
    Append(wav, size);
    for (const Part& part : sounds) wav.append(bytes, part.start, part.size);
    return wav;
}

}  // namespace Orvane
