#include "assets/FileUtility.h"

#include "assets/Cryption.h"
#include "assets/DataPathUtility.h"
#include "assets/Hex.h"
#include "engine/Files.h"

namespace Orvane::FileUtility {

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

std::string EncryptString(std::string_view fileName) { return ToHex(Cryption::EncryptBytes(fileName), HexCase::Upper); }

std::string EncryptPath(std::string_view fileName, std::string_view folder) {
    return std::string(folder) + "/" + EncryptString(fileName);
}

}  // namespace Orvane::FileUtility
