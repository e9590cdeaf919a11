// What the player owns of everything, and how items are shown.
#pragma once

#include "core/Record.h"
#include "data/DataItem.h"

namespace Orvane {

struct Variable;
namespace StringUtility {
enum class MaxDigit : uint32_t;
}

namespace ItemUtility {

using Data::Character;
using Data::DataItem;
using Data::DataItemAll;
using Data::Zenbel;

// Counts.
int64_t GetItemCount(uint32_t itemId);  // of units, symbols and Zenbel too
int64_t GetGameCurrency();
int64_t GetFreeCashCurrency();
int64_t GetCostCashCurrency();
int64_t GetCashCurrency();  // both
bool HasItem(uint32_t itemId);
bool IsSymbolHad(int32_t symbolId);
DataItem GetItemData(uint32_t itemId);
std::vector<std::shared_ptr<DataItem>> GetItemList();
std::vector<std::shared_ptr<DataItem>> GetItemListByCategory(ItemCategory category);

// Kinds.
bool IsItem(ItemCategory category);
inline bool IsItem(uint32_t itemId) { return IsItem(ItemCategoryUtility::GetItemCategoryFromUid(itemId)); }
bool IsSymbol(uint32_t itemId);
bool IsSymbolFragment(uint32_t itemId);
bool IsCharacter(uint32_t itemId);
bool IsZenbel(uint32_t itemId);
bool IsShowRarity(uint32_t itemId);
enum class CampItemListType { None, Valuables, Reinforce, Limited };
CampItemListType GetItemListType(uint32_t itemId);
uint32_t SymbolFragmentIdToSymbolId(uint32_t fragmentId);

// Rows of the item tables, whichever the category names.
std::string GetItemName(uint32_t itemId, bool isDetailedName = false, bool isAnotherName = false);
std::string GetItemDescription(uint32_t itemId);
std::string GetItemEndDate(uint32_t itemId);  // "" when it has none that can be read
std::string_view GetItemTextureName(uint32_t itemId);
std::string_view GetDropItemTextureName(uint32_t itemId);
int32_t GetRarity(uint32_t itemId);
uint32_t GetSortId(uint32_t itemId);

// How counts are shown.
StringUtility::MaxDigit GetMaxDigitByItemId(uint32_t itemId);
int64_t GetItemCountMaxForView(uint32_t itemId);
int64_t GetItemCountGainLimit(uint32_t itemId);  // -1: none
std::string NumberToCommaSeparateMax(uint32_t itemId, int64_t num);
std::string GetOwnedItemCountString(uint32_t itemId, int64_t overWriteItemCount = -1);
std::string GetUnitsOfItem(uint32_t itemId);
std::vector<Variable> GetVariablesFromItem(uint32_t itemId, int64_t num, const std::string& identifierName = "Name",
                                           const std::string& identifierNum = "Num", const std::string& identifierUnit = "Unit");

// Room for what is owned.
int32_t GetSymbolBoxMax(bool calcExtendedNum);
int32_t GetCharacterBoxMax(bool calcExtendedNum);
int32_t GetZenbelBoxMax();
enum class CapacityOverType { None, Symbol, Character, SymbolAndCharacter };
CapacityOverType GetCapacityOverType();

// Dolls that raise a unit's potential in place of a second one.
std::vector<uint32_t> PotentialUpWildCardIds();
int32_t GetPotentialUpItemType(uint32_t itemId);
int32_t GetPotentialUpItemRequiredNum(uint32_t itemId);
bool CheckConditionExecutablePotentialUp(uint32_t itemId, const Character* character);

// From the server's records.
std::vector<std::shared_ptr<DataItemAll>> ConvertToDataItemAllList(const List<NwoItem>& items, bool isResetSymbolServerId);
// One of the three, as the id says.
Data::DataItemAndCharacter ConvertToItemOrZenbedOrCharacter(uint32_t itemId, int64_t num, int32_t level, int32_t rarity);

}  // namespace ItemUtility

namespace ShopTypeUtility {
constexpr uint32_t ShopDevisor = 10000;
constexpr uint32_t GetShopTypeFromUid(uint32_t uid) { return uid / ShopDevisor; }
constexpr uint32_t RemoveShopType(uint32_t uid) { return uid % ShopDevisor; }
}  // namespace ShopTypeUtility

}  // namespace Orvane
