/*
 * Derives a key and a start block once, then enciphers names to hexadecimal and back through one
 * shared Transform. The start block is fixed for an object, so equal names give equal text and can
 * be compared in that form.
 */
#include "assets/NameCryptoAES.h"

#include <openssl/evp.h>

#include "assets/Hex.h"

namespace Orvane {

NameCryptoAES::NameCryptoAES(std::string_view password, std::string_view salt) {
    // One derivation yields both parts: the first 32 bytes are the key, the other 16 the start
    // block.
    std::array<uint8_t, 48> derived;
    if (PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), reinterpret_cast<const uint8_t*>(salt.data()), int(salt.size()), 1000,
                               int(derived.size()), derived.data()) != 1)
        throw std::runtime_error("no key for the name cipher");
    std::copy_n(derived.begin(), key.size(), key.begin());
    std::copy_n(derived.begin() + key.size(), start.size(), start.begin());
}

std::string NameCryptoAES::Encrypt(std::string_view name) const { return ToHex(Transform(name, true)); }
std::string NameCryptoAES::Decrypt(std::string_view hex) const { return Transform(FromHex(hex), false); }

std::string NameCryptoAES::Transform(std::string_view bytes, bool encrypts) const {
    if (bytes.empty()) return {};
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so one extra block is enough: a name of 16 bytes becomes 32.
    std::string result(bytes.size() + start.size(), '\0');
    auto* out = reinterpret_cast<uint8_t*>(result.data());
    int written = 0, last = 0;
    bool done = EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), start.data(), encrypts) == 1 &&
                EVP_CipherUpdate(context.get(), out, &written, reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size())) == 1 &&
                EVP_CipherFinal_ex(context.get(), out + written, &last) == 1;
    // A failed step, such as wrong padding at the end of deciphering, gives "" and no partly
    // deciphered text.
    result.resize(done ? size_t(written + last) : 0);
    return result;
}

}  // namespace Orvane
