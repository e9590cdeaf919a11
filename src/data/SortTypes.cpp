/*
 * Builds the comparisons by which lists of characters, symbols, items and zenbels are sorted. A
 * sort type picks a table row, whose further sort types become a chain: the first comparison that
 * does not return 0 is meant to decide. Each sort type maps to a function that turns an object
 * into one number, so a single comparison serves all kinds. Mixed lists wrap the same chains and
 * first separate characters from the rest. The chains sort upwards and know nothing of the
 * player's choice of direction.
 */
#include "data/SortTypes.h"

#include "data/Character.h"
#include "data/Growth.h"
#include "data/ItemUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Symbol.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::Data {
namespace {

// A plain function pointer, so the lambdas that serve as keys cannot capture anything. Values are
// 64 bits wide to hold times and combined keys.
template <class T>
using Key = int64_t (*)(const T&);

template <class T>
int Compare(const std::shared_ptr<T>& a, const std::shared_ptr<T>& b, Key<T> key) {
    // An empty pointer comes before an object, and two empty ones are equal, so the keys below
    // never read through null.
    if (!a || !b) return int(a != nullptr) - int(b != nullptr);
    int64_t left = key(*a), right = key(*b);
    // Gives -1, 0 or 1. Subtracting could overflow, or lose bits when cut down to `int`.
    return int(left > right) - int(left < right);
}

// The values that the row names, then one that settles what is left.
template <class T, class SortType, size_t N>
Comparisons<std::shared_ptr<T>> Chain(const std::array<uint32_t, N>& sortTypes, Key<T> (*keyOf)(SortType), Key<T> last) {
    Comparisons<std::shared_ptr<T>> chain;
    // The key is captured by value, because the comparisons outlive this call.
    auto add = [&](Key<T> key) { chain.push_back([key](const auto& a, const auto& b) { return Compare(a, b, key); }); };
    // The order in the row is the order of importance. Zeros are unused places and must be
    // skipped, or they would get the default key and decide too early.
    for (uint32_t sortType : sortTypes)
        if (sortType) add(keyOf(SortType(sortType)));
    if (last) add(last);
    return chain;
}

// A type without a case falls back to the table's sort id, here and in most of the overloads
// below.
Key<Character> KeyOf(CharacterSortType sortType) {
    switch (sortType) {
        case CharacterSortType::Army: return [](const Character& c) { return int64_t(c.armyId()); };
        case CharacterSortType::Element: return [](const Character& c) { return int64_t(c.element()); };
        case CharacterSortType::Class: return [](const Character& c) { return int64_t(c.characterClass()->sortId); };
        case CharacterSortType::Level: return [](const Character& c) { return int64_t(c.level); };
        case CharacterSortType::Rarity: return [](const Character& c) { return int64_t(c.rarity); };
        case CharacterSortType::Potential:  // units alike in it by their destiny bonus
            return [](const Character& c) {
                bool hasBonus = c.destinyBonusStatus == CharacterDestinyBonus::StatusEnable;
                // Potential takes the upper 32 bits, so the bonus only settles ties. Potential 5
                // without a bonus gives 21474836479 and with bonus level 0 gives 21474836480,
                // while potential 4 with level 3 gives only 17179869187. The -1 puts units without
                // an active bonus just below those with level 0.
                return int64_t(c.potential) * (int64_t(1) << 32) + (hasBonus ? c.destinyBonusLevel : -1);
            };
        case CharacterSortType::ReceiveDate: return [](const Character& c) { return c.createAt; };
        case CharacterSortType::HP: return [](const Character& c) { return int64_t(c.totalHp()); };
        case CharacterSortType::Attack: return [](const Character& c) { return int64_t(c.totalAttack()); };
        case CharacterSortType::Defense: return [](const Character& c) { return int64_t(c.totalDefence()); };
        case CharacterSortType::Agility: return [](const Character& c) { return int64_t(c.totalAgility()); };
        case CharacterSortType::ElementPower: return [](const Character& c) { return int64_t(c.totalElementPower()); };
        case CharacterSortType::Total: return [](const Character& c) { return int64_t(c.totalPoint()); };
        case CharacterSortType::Zodiacal:
            // The value belongs to the character's morva, so it is read from that table.
            return [](const Character& c) { return int64_t(RowOrEmpty(Accessor::Morva, c.morvaId()).zodiacal); };
        case CharacterSortType::Type: return [](const Character& c) { return int64_t(c.fateBranchType()); };
        default: return [](const Character& c) { return int64_t(c.Row().sortId); };
    }
}

Key<Symbol> KeyOf(SymbolSortType sortType) {
    switch (sortType) {
        case SymbolSortType::ReceiveDate: return [](const Symbol& s) { return s.createdTime; };
        case SymbolSortType::Rarity: return [](const Symbol& s) { return int64_t(s.rarity()); };
        case SymbolSortType::Level: return [](const Symbol& s) { return int64_t(s.level); };
        case SymbolSortType::HP: return [](const Symbol& s) { return int64_t(s.hp()); };
        case SymbolSortType::Attack: return [](const Symbol& s) { return int64_t(s.attack()); };
        case SymbolSortType::Defense: return [](const Symbol& s) { return int64_t(s.defense()); };
        case SymbolSortType::Agility: return [](const Symbol& s) { return int64_t(s.agility()); };
        // The same number for all symbols: this step leaves them equal, and the next one in the
        // chain decides.
        case SymbolSortType::ElementPower: return [](const Symbol&) { return int64_t(0); };
        case SymbolSortType::TotalPoint: return [](const Symbol& s) { return int64_t(s.totalPoint()); };
        case SymbolSortType::Price: return [](const Symbol& s) { return int64_t(s.price); };
        case SymbolSortType::Type: return [](const Symbol& s) { return int64_t(s.symbolType()); };
        default: return [](const Symbol& s) { return int64_t(s.Row().sortId); };
    }
}

Key<DataItem> KeyOf(FragmentSortType sortType) {
    switch (sortType) {
        case FragmentSortType::Rarity: return [](const DataItem& item) { return int64_t(item.rarity()); };
        case FragmentSortType::Num: return [](const DataItem& item) { return item.num; };
        default: return [](const DataItem& item) { return int64_t(item.category()); };  // weapons before souls
    }
}

Key<Zenbel> KeyOf(ZenbelSortType sortType) {
    switch (sortType) {
        // Zenbels are all equal here too, which passes the decision on to the next key.
        case ZenbelSortType::Army: return [](const Zenbel&) { return int64_t(0); };
        case ZenbelSortType::Level: return [](const Zenbel& z) { return int64_t(z.level); };
        case ZenbelSortType::Rarity: return [](const Zenbel& z) { return int64_t(z.rarity()); };
        case ZenbelSortType::ReceivedDate: return [](const Zenbel& z) { return z.createAt; };
        case ZenbelSortType::HP: return [](const Zenbel& z) { return int64_t(z.hp()); };
        case ZenbelSortType::Attack: return [](const Zenbel& z) { return int64_t(z.attack()); };
        case ZenbelSortType::Defense: return [](const Zenbel& z) { return int64_t(z.defense()); };
        case ZenbelSortType::Agility: return [](const Zenbel& z) { return int64_t(z.agility()); };
        case ZenbelSortType::Total: return [](const Zenbel& z) { return int64_t(z.totalPoint()); };
        default: return [](const Zenbel& z) { return int64_t(z.Row().sortId); };
    }
}

// Stands before the ability kits' `KeyOf`, which returns it, and also closes the chain for
// fragments.
int64_t SortIdOf(const DataItem& item) { return ItemUtility::GetSortId(item.itemId); }

Key<DataItem> KeyOf(AbilityKitSortType sortType) {
    switch (sortType) {
        // Kits and fragments are both `DataItem`, so the keys for rarity and number are shared.
        case AbilityKitSortType::Rarity: return KeyOf(FragmentSortType::Rarity);
        case AbilityKitSortType::Possession: return KeyOf(FragmentSortType::Num);
        default: return SortIdOf;
    }
}

// Closes the chains of things owned one by one: two with the same values still get a fixed order
// by their ids from the server.
template <class T>
int64_t ServerIdOf(const T& owned) {
    return owned.serverId;
}

template <class SortType, class Part>
Comparisons<DataItemAndCharacter> Mixed(SortType sortType, Part part) {
    // Characters come first: with a character in `a` only, this gives 0 - 1 = -1. After it, both
    // entries are of the same sort, or the chain has already decided.
    Comparisons<DataItemAndCharacter> chain{
        [](const DataItemAndCharacter& a, const DataItemAndCharacter& b) { return int(b.validCharacter()) - int(a.validCharacter()); }};
    // `part` takes from an entry what the wrapped comparison expects. It may return null, which
    // `Compare` accepts. Both are captured by value, since the chain is used after this function
    // has returned.
    for (auto& compare : GetMulchComparison(sortType))
        chain.push_back(
            [compare, part](const DataItemAndCharacter& a, const DataItemAndCharacter& b) { return compare(part(a), part(b)); });
    return chain;
}

}  // namespace

Comparisons<std::shared_ptr<Character>> GetMulchComparison(CharacterSortType sortType) {
    // The template arguments are written out because `KeyOf` is overloaded: they pick the overload
    // that matches the sort type.
    return Chain<Character, CharacterSortType>(RowOrEmpty(Accessor::CharacterSort, uint32_t(sortType)).mulchSort, KeyOf, ServerIdOf);
}
Comparisons<std::shared_ptr<Symbol>> GetMulchComparison(SymbolSortType sortType) {
    return Chain<Symbol, SymbolSortType>(RowOrEmpty(Accessor::SymbolSort, uint32_t(sortType)).mulchSort, KeyOf, ServerIdOf);
}
Comparisons<std::shared_ptr<DataItem>> GetMulchComparison(FragmentSortType sortType) {
    // Fragments use the rows of the symbols' table, but a number there is read as a
    // `FragmentSortType`. The table's sort id closes the chain in place of a server id.
    return Chain<DataItem, FragmentSortType>(RowOrEmpty(Accessor::SymbolSort, uint32_t(sortType)).mulchSort, KeyOf, SortIdOf);
}
Comparisons<std::shared_ptr<Zenbel>> GetMulchComparison(ZenbelSortType sortType) {
    return Chain<Zenbel, ZenbelSortType>(RowOrEmpty(Accessor::ZenbelSort, uint32_t(sortType)).multiSort, KeyOf, ServerIdOf);
}
Comparisons<std::shared_ptr<DataItem>> GetMulchComparison(AbilityKitSortType sortType) {
    // There is no closing key here: kits alike in the values the row names compare as equal, and
    // their order is up to the sort that uses the chain.
    return Chain<DataItem, AbilityKitSortType>(RowOrEmpty(Accessor::ZenbelAbilityKitSort, uint32_t(sortType)).multiSort, KeyOf, nullptr);
}

Comparisons<DataItemAndCharacter> GetMixedComparison(CharacterSortType sortType) {
    return Mixed(sortType, [](const DataItemAndCharacter& entry) { return entry.character; });
}
Comparisons<DataItemAndCharacter> GetMixedComparison(SymbolSortType sortType) {
    // An entry without an item gives null, as does an item that holds no symbol. Such entries come
    // before those with a symbol, once the test for characters has left them equal.
    return Mixed(sortType, [](const DataItemAndCharacter& entry) { return entry.item ? entry.item->symbol : nullptr; });
}
Comparisons<DataItemAndCharacter> GetMixedComparison(FragmentSortType sortType) {
    return Mixed(sortType, [](const DataItemAndCharacter& entry) { return entry.item ? entry.item->item : nullptr; });
}

int32_t GetMessageId(CharacterSortType sortType) { return RowOrEmpty(Accessor::CharacterSort, uint32_t(sortType)).messageId; }
int32_t GetMessageId(SymbolSortType sortType) { return RowOrEmpty(Accessor::SymbolSort, uint32_t(sortType)).messageId; }
// The fragments' labels come from the symbols' table, like their order.
int32_t GetMessageId(FragmentSortType sortType) { return RowOrEmpty(Accessor::SymbolSort, uint32_t(sortType)).messageId; }
int32_t GetMessageId(ZenbelSortType sortType) { return RowOrEmpty(Accessor::ZenbelSort, uint32_t(sortType)).messageId; }
int32_t GetMessageId(AbilityKitSortType sortType) { return RowOrEmpty(Accessor::ZenbelAbilityKitSort, uint32_t(sortType)).messageId; }

std::vector<std::shared_ptr<DataItem>> GetItemSortList(bool isAscending) {
    auto items = ItemUtility::GetItemList();
    // Item ids settle equal sort ids, as this sort is not stable. Sort id and item id pairs (2,
    // 7), (1, 9), (2, 3) become (1, 9), (2, 3), (2, 7). The list must hold no null, since the
    // items are read directly.
    std::ranges::sort(items, {}, [](const auto& item) { return std::pair(SortIdOf(*item), item->itemId); });
    // Reversing the finished list makes descending the exact mirror of ascending, ties included.
    if (!isAscending) std::ranges::reverse(items);
    return items;
}

}  // namespace Orvane::Data
