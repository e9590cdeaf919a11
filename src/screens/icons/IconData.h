// Anything that an icon can show.
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace Data {
class Character;
class Symbol;
class Zenbel;
struct DataItem;
struct DataItemAll;
struct DataItemAndCharacter;
struct ZenbelAbility;
}  // namespace Data

using IconData = std::variant<std::monostate, std::shared_ptr<Data::Character>, std::shared_ptr<Data::Symbol>,
                              std::shared_ptr<Data::DataItem>, std::shared_ptr<Data::Zenbel>, std::shared_ptr<Data::ZenbelAbility>>;

template <class T>
const T* GetIf(const IconData& data) {
    const auto* found = std::get_if<std::shared_ptr<T>>(&data);
    return found ? found->get() : nullptr;
}

// What such an entry holds.
IconData ToIconData(const Data::DataItemAll& entry);
IconData ToIconData(const Data::DataItemAndCharacter& entry);

}  // namespace Orvane
