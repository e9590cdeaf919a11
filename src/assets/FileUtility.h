// Where the client's files stand, and whole enciphered files.
#pragma once

#include "core/BinaryFormatter.h"

namespace Orvane::FileUtility {

std::string persistentDataPath();
std::string temporaryCachePath();
std::string assetSavePath();  // downloaded bundles and the local file store

void Delete(const std::string& path);

bool SaveEncryptedFile(std::string bytes, const std::string& path);
std::optional<std::string> LoadEncryptedFile(const std::string& path);  // none: no such file

// A record with all that it holds; none when there is no such file, or another build wrote it.
template <class T>
bool SaveFileWithBinaryFormatter(const T& record, const std::string& path) {
    return SaveEncryptedFile(BinaryFormatter::Serialize(record), path);
}
template <class T>
std::shared_ptr<T> LoadFileWithBinaryFormatter(const std::string& path) {
    auto bytes = LoadEncryptedFile(path);
    return bytes ? BinaryFormatter::Deserialize<T>(*bytes) : nullptr;
}

// Bytes as an MS-NRBF stream of one byte array, which the local file store's list is.
bool SaveByteArrayFile(std::string_view bytes, const std::string& path);
std::optional<std::string> LoadByteArrayFile(const std::string& path);  // none: no such file, or something else

// The name that a stored file has, and its whole path; "" when the cipher fails.
std::string EncryptString(std::string_view fileName);
std::string EncryptPath(std::string_view fileName, std::string_view folder);

}  // namespace Orvane::FileUtility
