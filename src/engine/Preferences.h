// Small typed values by name that outlive the game: one file, read when first asked for.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Preferences {
public:
    Preferences();  // those of the storage folder
    explicit Preferences(std::string path);
    ~Preferences() { Flush(); }
    Preferences(const Preferences&) = delete;

    bool Has(std::string_view name) const { return values.find(name) != values.end(); }
    // The fallback stands for an absent value and for one of another type.
    int32_t GetInt(std::string_view name, int32_t fallback = 0) const { return Get(name, fallback); }
    float GetFloat(std::string_view name, float fallback = 0) const { return Get(name, fallback); }
    std::string GetString(std::string_view name, std::string fallback = {}) const { return Get(name, std::move(fallback)); }

    void SetInt(std::string_view name, int32_t value) { Set(name, value); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetString(std::string_view name, std::string value) { Set(name, std::move(value)); }
    void Delete(std::string_view name);

    bool Flush();  // true: the file holds every value

private:
    using Value = std::variant<int32_t, float, std::string>;

    template <class T>
    T Get(std::string_view name, T fallback) const {
        auto found = values.find(name);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : fallback;
    }
    void Set(std::string_view name, Value value);
    void Read(std::string_view text);

    std::string path;
    std::map<std::string, Value, std::less<>> values;
    bool dirty = false;
};

}  // namespace Orvane
