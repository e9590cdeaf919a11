// Whatever the player can own or receive. An item's id tells its kind: id / 100000000.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {

struct NwoItem;

enum class ItemCategory {
    None,
    Numeric,
    WeaponSymbol,
    SoulSymbol,
    StackEnemy,
    StackExchange,
    Stack,
    Consumable,
    StackWeaponSymbolFragment,
    StackSoulSymbolFragment,
    SymbolSet = 11,  // a symbol at a fixed level
    Zenbel,
    ZenbelAbilityKit,
    ItemSpecial,
    ZenbelSet,       // a Zenbel at a fixed level and limit
    CharacterNone = 20,
    Character,
    CharacterNpc,
    CharacterEnemy,
    CharacterCoreEnemy,
    CharacterMorva,
};

namespace ItemCategoryUtility {
constexpr uint32_t CategoryDevisor = 100'000'000;
constexpr ItemCategory GetItemCategoryFromUid(uint32_t uid) { return ItemCategory(uid / CategoryDevisor); }
constexpr uint32_t RemoveCategory(uint32_t uid) { return uid % CategoryDevisor; }
}  // namespace ItemCategoryUtility

// Items that rules name.
namespace ItemId {
constexpr uint32_t CashPointFree = 100'000'002, CashPointPaid = 100'000'003, Sulmet = 100'000'004, LimitedDoll = 600'000'400,
                   PlatinumDoll = 600'000'401, GachaOnechance = 700'001'001;
}

namespace Data {

class Character;
class Symbol;
class Zenbel;

// A number of things alike.
struct DataItem {
    uint32_t itemId = 0;
    int64_t num = 0;
    uint32_t parameter = 0;  // of the server

    DataItem() = default;
    DataItem(uint32_t itemId, int64_t num) : itemId(itemId), num(num) {}
    explicit DataItem(const NwoItem& item);

    ItemCategory category() const { return ItemCategoryUtility::GetItemCategoryFromUid(itemId); }
    bool isValid() const { return itemId != 0; }
    std::string name() const;
    std::string description() const;
    std::string_view textureName() const;
    int32_t rarity() const;
    Element GetItemElement() const;  // of a consumable
    void Stack(const DataItem& other);
};

// Any reward or offer: a number of items, a symbol or a Zenbel.
struct DataItemAll {
    uint32_t itemId = 0;
    std::shared_ptr<DataItem> item;
    std::shared_ptr<Symbol> symbol;
    std::shared_ptr<Zenbel> zenbel;

    DataItemAll() = default;
    DataItemAll(uint32_t itemId, int64_t num, int32_t level);
    DataItemAll(const NwoItem& data, bool isResetSymbolServerId);

    ItemCategory category() const { return ItemCategoryUtility::GetItemCategoryFromUid(itemId); }
    bool isValid() const { return itemId != 0; }
    bool isSymbolFragment() const;
    bool isSymbol() const { return symbol != nullptr; }
    bool isSymbolSet() const { return category() == ItemCategory::SymbolSet; }
    bool isZenbel() const { return zenbel != nullptr; }
    bool isZenbelSet() const { return category() == ItemCategory::ZenbelSet; }
    std::string name() const;
    std::string_view textureName() const;
    int32_t rarity() const;
    int64_t num() const;
};

// An entry of a list that mixes them with units.
struct DataItemAndCharacter {
    std::shared_ptr<DataItemAll> item{};
    std::shared_ptr<Character> character{};
    std::shared_ptr<Zenbel> zenbel{};

    bool validItem() const { return item && item->isValid(); }
    bool validCharacter() const;
    bool validZenbel() const;
    bool isNew() const;
};

}  // namespace Data
}  // namespace Orvane
