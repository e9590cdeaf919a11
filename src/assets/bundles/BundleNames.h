// The names of bundles. Plain ones have an extension ("assetmap.ab"); the content server and the device know
// a bundle by its enciphered name. A name without extension is taken as enciphered already.
#pragma once

#include "engine/Std.h"

namespace Orvane::BundleNames {

std::string ToEncryptString(std::string_view name);
std::string ToDecryptString(const std::string& name);

inline bool IsPlain(std::string_view name) { return name.find('.') != name.npos; }
inline std::string ToKey(std::string_view name) { return IsPlain(name) ? ToEncryptString(name) : std::string(name); }

// The bundle that lists all others has the platform's name, which is never enciphered.
inline constexpr std::string_view Platform = "Android";

}  // namespace Orvane::BundleNames
