/*
 * Computes MD5 digests of bytes in memory or of a whole file, which is read in full first.
 */
#include "assets/MD5Creater.h"

#include <openssl/evp.h>

#include "assets/Hex.h"
#include "engine/Files.h"

namespace Orvane::MD5Creater {

std::string GetMd5(std::string_view bytes) {
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    unsigned size = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<uint8_t*>(digest.data()), &size, EVP_md5(), nullptr) != 1)
        throw std::runtime_error("no MD5 digest");
    // The buffer has room for the longest digest OpenSSL knows. MD5 fills 16 bytes, and without
    // the cut the zeros behind them would become digits too.
    digest.resize(size);
    return ToHex(digest);
}

std::optional<std::string> GetFileMd5(const std::string& path) {
    auto bytes = ReadFile(path);
    if (!bytes) return std::nullopt;
    return GetMd5(*bytes);
}

}  // namespace Orvane::MD5Creater
