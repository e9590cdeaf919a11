// The cipher of bundle names: AES-256 in CBC mode under a key derived from a password and a salt, as
// lower-case hexadecimal.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class NameCryptoAES {
public:
    NameCryptoAES(std::string_view password, std::string_view salt);

    std::string Encrypt(std::string_view name) const;
    std::string Decrypt(std::string_view hex) const;  // "" when it is no enciphered name

private:
    std::string Transform(std::string_view bytes, bool encrypts) const;

    std::array<uint8_t, 32> key;
    std::array<uint8_t, 16> start;
};

}  // namespace Orvane
