// Hides the values of battle logs from a casual eye. The server undoes it with the same key, so the bits
// are part of the protocol: exclusive-or with the key, then a rotation that the key selects.
#pragma once

#include "engine/Std.h"

namespace Orvane::SimpleScramble {

constexpr uint32_t Encode(uint32_t value, int32_t key) { return std::rotl(value ^ uint32_t(key), key & 1 ? key & 31 : -(key & 31)); }

constexpr uint32_t Decode(uint32_t value, int32_t key) { return std::rotr(value, key & 1 ? key & 31 : -(key & 31)) ^ uint32_t(key); }

constexpr int32_t Encode(int32_t value, int32_t key) { return int32_t(Encode(uint32_t(value), key)); }
constexpr int32_t Decode(int32_t value, int32_t key) { return int32_t(Decode(uint32_t(value), key)); }

// Each half on its own.
constexpr int64_t Encode(int64_t value, int32_t key) {
    return int64_t(uint64_t(Encode(uint32_t(value >> 32), key)) << 32 | Encode(uint32_t(value), key));
}

constexpr int64_t Decode(int64_t value, int32_t key) {
    return int64_t(uint64_t(Decode(uint32_t(value >> 32), key)) << 32 | Decode(uint32_t(value), key));
}

}  // namespace Orvane::SimpleScramble
