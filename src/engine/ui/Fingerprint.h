// One number for many values, to see whether any of them has changed.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Fingerprint {
public:
    template <class... Values>
    explicit Fingerprint(const Values&... values) {
        (Add(values), ...);
    }
    // Goes by the bytes, not by ==, so 0.f and -0.f count as different.
    template <class T>
        requires std::is_trivially_copyable_v<T>
    void Add(const T& value) {
        static_assert(std::has_unique_object_representations_v<T> || std::is_floating_point_v<T> || sizeof(T) % 4 == 0);
        AddBytes(&value, sizeof value);
    }
    void Add(std::string_view text) {
        AddBytes(text.data(), text.size());
        // Without the length an empty text would leave no trace, and "a" would equal "a" with a
        // zero byte after it.
        Add(text.size());
    }
    void Add(const std::string& text) { Add(std::string_view(text)); }
    // Leaves 0 free to mean "not yet built".
    size_t Get() const { return state ? state : 1; }  // never 0

private:
    void AddBytes(const void* bytes, size_t size) {
        const char* next = static_cast<const char*>(bytes);
        for (; size >= 8; next += 8, size -= 8) AddWord(next, 8);
        if (size) AddWord(next, size);
    }
    void AddWord(const char* from, size_t size) {
        // Zeroed first, as fewer than 8 bytes may be copied.
        uint64_t word = 0;
        std::memcpy(&word, from, size);
        state = (state ^ word) * 0x9e3779b97f4a7c15;
        // Multiplying carries bits only upwards; this brings the upper half down again.
        state ^= state >> 32;
    }
    size_t state = 0x51ed270b;
};

}  // namespace Orvane
