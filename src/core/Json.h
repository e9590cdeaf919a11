// Records as JSON. Keys keep the order of the description; keys that it lacks are skipped when reading.
// `null` is nothing to a field that can hold that, and leaves any other as it was made. 64-bit numbers keep
// every digit.
#pragma once

#include "core/Record.h"

namespace Orvane::JsonMapper {

void Write(std::string& json, const void* value, const TypeInfo& type);
// False with the place and the reason in `error` when the text is no JSON or a value has the wrong type.
bool Read(std::string_view json, void* value, const TypeInfo& type, std::string* error = nullptr);

template <class T>
std::string ToJson(const T& value) {
    std::string json;
    Write(json, &value, Described::Of<T>::type);
    return json;
}

template <class T>
std::optional<T> ToObject(std::string_view json, std::string* error = nullptr) {
    std::optional<T> value(std::in_place);
    if (!Read(json, &*value, Described::Of<T>::type, error)) value.reset();
    return value;
}

// One value on each line, for people to read.
std::string Indented(std::string_view json);
template <class T>
std::string Dump(const T& value) {
    return Indented(ToJson(value));
}

}  // namespace Orvane::JsonMapper
