// Everybody whom the viewer can show, in the order of their table: the players' characters, then enemies, then Morva.
// Those who were chosen last are remembered on this device.
#pragma once

#include "data/Character.h"

namespace Orvane::Battle::Graphic {

class UICharacterList {
public:
    enum class FilterType { None, Recent, Character, CharacterEP1, CharacterEP2, Enemy, Morva };
    struct Item {
        uint32_t uid;
        FilterType group;  // characters, enemies or Morva
        std::string line;
    };

    void Generate();
    std::vector<Item> GetItems(FilterType filter) const;
    static void Remember(const std::string& line);  // as the latest one

    static std::string CreateItem(const Data::Character& unit);
    static bool IsValidData(const Data::Character& unit);

private:
    static constexpr int RecentMaxNum = 20;
    static std::string GetRecentKey(int slot);
    std::vector<Item> items;
};

}  // namespace Orvane::Battle::Graphic
