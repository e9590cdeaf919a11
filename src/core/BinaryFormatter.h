// Records as bytes, for files that only the same build reads back: a layout that differs in anything is
// refused. A record that several fields share comes back as one. What is not stored is rebuilt: a record's
// `OnDeserialized` runs after those of the records in it.
#pragma once

#include "core/Record.h"

namespace Orvane::BinaryFormatter {

std::string Write(const void* value, const TypeInfo& type);
bool Read(std::string_view bytes, void* value, const TypeInfo& type);

template <class T>
std::string Serialize(const T& value) {
    return Write(&value, Described::Of<T>::type);
}

template <class T>
std::shared_ptr<T> Deserialize(std::string_view bytes) {  // none: damaged, or of another build
    auto value = std::make_shared<T>();
    return Read(bytes, value.get(), Described::Of<T>::type) ? value : nullptr;
}

}  // namespace Orvane::BinaryFormatter
