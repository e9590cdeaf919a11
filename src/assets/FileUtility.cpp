/*
 * Names the folders of stored files and moves whole files between memory and disk in two forms:
 * enciphered, or wrapped as a serialized byte array. Each load gives no value when the file cannot
 * be read, and the byte array is also checked against its own framing before its content is handed
 * out.
 */
#include "assets/FileUtility.h"

#include "assets/Cryption.h"
#include "assets/DataPathUtility.h"
#include "assets/Hex.h"
#include "engine/Files.h"

namespace Orvane::FileUtility {
namespace {

using namespace std::string_view_literals;

// Record by record: the stream's header (root 1, version 1.0), then an array of a primitive type (object 1,
// of a length, of bytes), at last the end.
constexpr std::string_view beforeLength = "\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0\x0f\1\0\0\0"sv;
constexpr std::string_view afterLength = "\2"sv;
constexpr std::string_view end = "\x0b"sv;

}  // namespace

std::string persistentDataPath() { return DataPathUtility::ApplicationPersistentDataPath(); }
std::string temporaryCachePath() { return DataPathUtility::ApplicationTemporaryCachePath(); }
std::string assetSavePath() { return JoinPath(persistentDataPath(), "asset"); }

void Delete(const std::string& path) { DeleteFile(path); }

bool SaveEncryptedFile(std::string bytes, const std::string& path) {
    Cryption::EncryptBytesWithOutHash(bytes);
    return WriteFile(path, bytes);
}

std::optional<std::string> LoadEncryptedFile(const std::string& path) {
    auto bytes = ReadFile(path);
    if (bytes) Cryption::DecryptBytesWithCalcHash(*bytes);
    return bytes;
}

bool SaveByteArrayFile(std::string_view bytes, const std::string& path) {
    std::string stream(beforeLength);
    // The length goes out as four bytes, lowest first: 300 is 0x12C and becomes 2C 01 00 00.
    for (int shift = 0; shift < 32; shift += 8) stream += char(bytes.size() >> shift);
    stream.append(afterLength).append(bytes).append(end);
    return WriteFile(path, stream);
}

std::optional<std::string> LoadByteArrayFile(const std::string& path) {
    auto stream = ReadFile(path);
    constexpr size_t headerSize = beforeLength.size() + 4 + afterLength.size();
    // The frame takes 22 + 4 + 1 bytes in front and one behind, so anything under 28 bytes is
    // refused before the length is read from it.
    if (!stream || stream->size() < headerSize + end.size() || !stream->starts_with(beforeLength) || !stream->ends_with(end))
        return std::nullopt;
    size_t length = 0;
    // Without the cast to uint8_t, a byte from 0x80 up could be negative and fill the higher bits
    // with ones.
    for (size_t i = 0; i < 4; ++i) length |= size_t(uint8_t((*stream)[beforeLength.size() + i])) << (8 * i);
    // The stored length must match what lies between header and end exactly, so a file cut short
    // or with bytes added gives none.
    if (length != stream->size() - headerSize - end.size()) return std::nullopt;
    return stream->substr(headerSize, length);
}

std::string EncryptString(std::string_view fileName) { return ToHex(Cryption::EncryptBytes(fileName), HexCase::Upper); }

std::string EncryptPath(std::string_view fileName, std::string_view folder) { return std::string(folder) + "/" + EncryptString(fileName); }

}  // namespace Orvane::FileUtility
