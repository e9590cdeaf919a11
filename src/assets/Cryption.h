// The cipher of what the client stores and of what ships in its own formats: AES-256 in CFB mode, so
// that the cipher text is as long as the plain one. The key is the setting `data_cipher_key`.
#pragma once

#include "engine/Std.h"

namespace Orvane::Cryption {

// For names, values and shipped files: 4 bytes of header with a check value, then the data.
std::string EncryptBytes(std::string_view data);
std::optional<std::string> DecryptBytes(std::string_view data);  // none: too short, or the check value differs

// For whole files: in place, without a header and so without a check.
void EncryptBytesWithOutHash(std::string& data);
void DecryptBytesWithCalcHash(std::string& data);

uint32_t CalcHash(std::string_view data);

// Whether a message file must be deciphered first. (For a table, its header tells: `TableHeaderValidation`.)
inline bool IsEncryptedMessage(std::string_view data) { return !data.starts_with("MESG"); }

}  // namespace Orvane::Cryption
