// The orders in which lists of units, symbols, Zenbel and items can be sorted. A sort type is a row of a
// table, which names the values to compare one after another. All orders are ascending.
#pragma once

#include "core/ListUtility.h"
#include "data/DataItem.h"

namespace Orvane {

enum class CharacterSortType {
    Id = 1,
    Army,
    Element,
    Class,
    Level,
    Rarity,
    Potential,
    ReceiveDate,
    HP,
    Attack,
    Defense,
    Agility,
    ElementPower,
    Total,
    Zodiacal,
    Type,
    // For filling parties.
    AutoSetTotal = 1000,
    AutoSetAttack,
    AutoSetDefense,
    AutoSetElementPower,
    AutoSetAgility,
    AutoMorvaSetTotal = 2000,
    AutoMorvaSetAttack,
    AutoMorvaSetDefense,
    AutoMorvaSetElementPower,
    AutoMorvaSetAgility,
};
enum class SymbolSortType { Id = 2, ReceiveDate, Rarity, Level, HP, Attack, Defense, Agility, ElementPower, TotalPoint, Price, Type };
enum class FragmentSortType { Rarity = 15, Num, Type };
enum class ZenbelSortType { Id = 1, Army, Level, Rarity, ReceivedDate, HP, Attack, Defense, Agility, Total };
enum class AbilityKitSortType { SortId = 1, Rarity, Possession };

namespace Data {

// For `ListUtility::Sort`. What is missing comes first.
Comparisons<std::shared_ptr<Character>> GetMulchComparison(CharacterSortType sortType);
Comparisons<std::shared_ptr<Symbol>> GetMulchComparison(SymbolSortType sortType);
Comparisons<std::shared_ptr<DataItem>> GetMulchComparison(FragmentSortType sortType);
Comparisons<std::shared_ptr<Zenbel>> GetMulchComparison(ZenbelSortType sortType);
Comparisons<std::shared_ptr<DataItem>> GetMulchComparison(AbilityKitSortType sortType);

// For lists that mix them: units first, then by what the entries hold.
Comparisons<DataItemAndCharacter> GetMixedComparison(CharacterSortType sortType);
Comparisons<DataItemAndCharacter> GetMixedComparison(SymbolSortType sortType);
Comparisons<DataItemAndCharacter> GetMixedComparison(FragmentSortType sortType);

// What the sort dialog calls them.
int32_t GetMessageId(CharacterSortType sortType);
int32_t GetMessageId(SymbolSortType sortType);
int32_t GetMessageId(FragmentSortType sortType);
int32_t GetMessageId(ZenbelSortType sortType);
int32_t GetMessageId(AbilityKitSortType sortType);

std::vector<std::shared_ptr<DataItem>> GetItemSortList(bool isAscending);  // all items, as the tables order them

}  // namespace Data
}  // namespace Orvane
