/*
 * Enciphers bundle names and turns them back, with two tables in front of one shared cipher. A
 * result found in either direction is kept for both, so a name that was enciphered here can be
 * turned back without deciphering it.
 */
#include "assets/bundles/BundleNames.h"

#include "assets/NameCryptoAES.h"
#include "engine/Settings.h"

namespace Orvane::BundleNames {
namespace {

// Deriving the key takes a while: once for all names, and each name once.
struct Cipher {
    NameCryptoAES aes{Setting("bundle_name_password"), Setting("bundle_name_salt")};
    std::unordered_map<std::string, std::string> encrypted, decrypted;

    void Keep(const std::string& name, const std::string& hex) {
        encrypted.emplace(name, hex);
        decrypted.emplace(hex, name);
    }
};
Cipher& TheCipher() {
    // Built at the first name that needs it, so the password and the salt must be in the settings
    // by then.
    static Cipher cipher;
    return cipher;
}

}  // namespace

std::string ToEncryptString(std::string_view name) {
    if (name.empty()) return {};
    Cipher& cipher = TheCipher();
    const std::string key(name);
    if (auto found = cipher.encrypted.find(key); found != cipher.encrypted.end()) return found->second;
    std::string hex = cipher.aes.Encrypt(name);
    cipher.Keep(key, hex);
    return hex;
}

std::string ToDecryptString(const std::string& name) {
    if (name == Platform || IsPlain(name)) return name;
    Cipher& cipher = TheCipher();
    if (auto found = cipher.decrypted.find(name); found != cipher.decrypted.end()) return found->second;
    std::string plain = cipher.aes.Decrypt(name);
    // An empty result is handed on but not kept: the same name is deciphered again next time.
    if (!plain.empty()) cipher.Keep(plain, name);
    return plain;
}

}  // namespace Orvane::BundleNames
