/*
 * Enciphers and deciphers byte strings with one key, where the start vector comes from a 32-bit
 * header value. With a header, that value is a hash of the plain data, so deciphering can check
 * its own result; whole files use a fixed value instead. A bad key or a failing cipher throws,
 * while data that does not match its hash gives an empty optional.
 */
#include "assets/Cryption.h"

#include <openssl/evp.h>

#include "assets/Hex.h"
#include "engine/Settings.h"

namespace Orvane::Cryption {
namespace {

constexpr size_t HeaderSize = 4;
constexpr uint32_t WithoutHeader = 1;  // the header value of data that is stored without one

enum class Direction { Decrypt, Encrypt };

void Cipher(char* data, size_t size, uint32_t header, Direction direction) {
    std::string key = FromHex(Setting("data_cipher_key"));
    if (key.size() != 32) throw std::runtime_error("data_cipher_key must be 32 bytes");
    std::array<uint8_t, 16> start;
    // The four header bytes, lowest first, are repeated four times: 0x11223344 gives 44 33 22 11
    // and so on.
    for (size_t i = 0; i < start.size(); ++i) start[i] = uint8_t(header >> (i % 4 * 8));

    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    bool done = EVP_CipherInit_ex(context.get(), EVP_aes_256_cfb128(), nullptr, reinterpret_cast<const uint8_t*>(key.data()), start.data(),
                                  int(direction)) == 1;
    // The cipher takes its length as an int, so larger data goes in pieces; the context carries
    // its state from one to the next.
    constexpr size_t Most = 1 << 30;
    for (size_t at = 0; done && at < size; at += Most) {
        auto* bytes = reinterpret_cast<uint8_t*>(data + at);
        int written = 0;
        done = EVP_CipherUpdate(context.get(), bytes, &written, bytes, int(std::min(Most, size - at))) == 1;
    }
    if (!done) throw std::runtime_error("the data cipher failed");
}

}  // namespace

std::string EncryptBytes(std::string_view data) {
    uint32_t hash = CalcHash(data);
    // The upper two bytes are swapped, so 0x11223344 is stored as 22 11 33 44; DecryptBytes must
    // read them in this same order.
    std::string headed = {char(hash >> 16), char(hash >> 24), char(hash >> 8), char(hash)};
    headed += data;
    Cipher(headed.data() + HeaderSize, data.size(), hash, Direction::Encrypt);
    return headed;
}

std::optional<std::string> DecryptBytes(std::string_view data) {
    if (data.size() < HeaderSize) return std::nullopt;
    auto byte = [&](int index) { return uint32_t(uint8_t(data[index])); };
    uint32_t hash = byte(0) << 16 | byte(1) << 24 | byte(2) << 8 | byte(3);
    std::string plain(data.substr(HeaderSize));
    Cipher(plain.data(), plain.size(), hash, Direction::Decrypt);
    if (CalcHash(plain) != hash) return std::nullopt;
    return plain;
}

void EncryptBytesWithOutHash(std::string& data) { Cipher(data.data(), data.size(), WithoutHeader, Direction::Encrypt); }
void DecryptBytesWithCalcHash(std::string& data) { Cipher(data.data(), data.size(), WithoutHeader, Direction::Decrypt); }

uint32_t CalcHash(std::string_view data) {
    uint32_t hash = 0;
    // Sums and products wrap at 32 bits, and the position counts too: "abcd" runs through 97, 9603
    // and 9900 to 2039400.
    for (uint32_t i = 0; i < data.size(); ++i) {
        uint32_t byte = uint8_t(data[i]);
        switch (i % 4) {
            case 0: hash += byte; break;
            case 1: hash *= i + byte; break;
            case 2: hash += 3 * byte; break;
            case 3: hash *= (i + byte) * 2; break;
        }
    }
    return hash;
}

}  // namespace Orvane::Cryption
