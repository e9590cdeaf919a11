// Tells damaged bytes from whole ones (FNV-1a): every single changed byte changes it.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// `start` is what else must be the same.
constexpr uint64_t Checksum(std::string_view bytes, uint64_t start = 14695981039346656037u) {
    for (char byte : bytes) start = (start ^ uint8_t(byte)) * 1099511628211u;
    return start;
}

}  // namespace Orvane
