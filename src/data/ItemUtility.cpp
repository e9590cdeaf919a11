/*
 * Answers questions about an item id: how many the player owns, what kind it is, how it is named,
 * drawn and counted on screen, and whether the boxes overflow. The category taken from the uid
 * picks the table, and FindRow brings the differing rows into one ItemRow, from which the small
 * getters read. What is owned comes from LocalData, where symbols, Zenbel and units are entries to
 * be counted, while other items carry a number. Nothing is cached here, so each call looks
 * everything up again.
 */
#include "data/ItemUtility.h"

#include "core/MathUtility.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/NumberText.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "net/GlobalData.h"
#include "net/records/Item.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane::ItemUtility {
namespace {

using enum ItemCategory;

int32_t ConstantValue(uint32_t uid) { return RowOrEmpty(Accessor::Constant, uid).value; }

// What the tables of items have in common.
struct ItemRow {
    uint32_t sortId = 0;
    // 0 means none for these three: Downloaded then gives an empty string and FindTexture an empty
    // view.
    int32_t name = 0, description = 0, icon = 0;
    // A view that owns no text, so an ItemRow is for immediate use; GetItemEndDate copies it into
    // a string first.
    std::string_view endDate{};
    int32_t rarity = 0;
    uint8_t listType = 0;
};

// The tables name the same thing differently, so each column is chosen at compile time by the
// members that Row has. A column that is missing leaves the default of ItemRow. Any table fits
// that has `sortId`, `rarelity` and either `nameId` or `name`.
template <class Row>
ItemRow Read(const KeyedTable<Row>& table, uint32_t itemId) {
    const Row& row = RowOrEmpty(table, itemId);
    ItemRow item{.sortId = row.sortId, .rarity = row.rarelity};
    if constexpr (requires { row.nameId; }) item.name = int32_t(row.nameId);
    else item.name = int32_t(row.name);
    // The first of the three that exists wins. The test must stay `if constexpr`, since a plain
    // `if` would not compile for a Row that lacks the member.
    if constexpr (requires { row.infoId; }) item.description = int32_t(row.infoId);
    else if constexpr (requires { row.text; }) item.description = row.text;
    else if constexpr (requires { row.description; }) item.description = row.description;
    if constexpr (requires { row.itemIcon; }) item.icon = row.itemIcon;
    if constexpr (requires { row.itemEndDate; }) item.endDate = row.itemEndDate;
    if constexpr (requires { row.itemListType; }) item.listType = row.itemListType;
    return item;
}

ItemRow FindRow(uint32_t itemId) {
    switch (ItemCategoryUtility::GetItemCategoryFromUid(itemId)) {
        case Numeric: return Read(Accessor::ItemNumeric, itemId);
        case WeaponSymbol:
        // Only the rarity is filled in for symbols, so GetSortId gives 0 for them; GetItemName
        // takes their name from MessageUtility instead.
        case SoulSymbol: return {.rarity = RowOrEmpty(Accessor::Symbol, itemId).rarelity};
        case StackEnemy: return Read(Accessor::ItemStackEnemy, itemId);
        case StackExchange: return Read(Accessor::ItemStackExchange, itemId);
        case Stack: return Read(Accessor::ItemStack, itemId);
        case Consumable: return Read(Accessor::ItemConsumable, itemId);
        case StackWeaponSymbolFragment:
        case StackSoulSymbolFragment: return Read(Accessor::ItemStackSymbolFragment, itemId);
        case ZenbelAbilityKit: return Read(Accessor::ItemZenbelAbilityKit, itemId);
        case ItemSpecial: return Read(Accessor::ItemSpecial, itemId);
        // Every category without a case above ends here, units and Zenbel included, and gets
        // rarity 1 whatever the lookup yields.
        default: {  // or a set of several, which the server unpacks
            const ITEMSET& row = RowOrEmpty(Accessor::ItemSet, itemId);
            return {.name = row.name, .description = row.description, .icon = row.itemIcon, .rarity = 1};
        }
    }
}

std::string Downloaded(int32_t messageId) {
    return messageId ? MessageManager::GetMessage(messageId, MessageType::Download) : std::string();
}

uint32_t CharacterIdOf(uint32_t itemId) { return RowOrEmpty(Accessor::ItemCharacter, itemId).characterId; }

// Walks the whole map on each call. The mapped values are pointers and are followed without a
// test, so the maps must not hold null.
template <class Map, class Matches>
int64_t CountOwned(const Map& owned, Matches matches) {
    return std::ranges::count_if(owned, [&](const auto& entry) { return matches(*entry.second); });
}

}  // namespace

// --- Counts

int64_t GetItemCount(uint32_t itemId) {
    // Symbols, Zenbel and units are owned one by one, so the count is the number of matching
    // entries. Everything else is a stored number, which is 0 when there is no entry.
    const Data::LocalData& local = Data::LocalData::Instance();
    if (IsSymbol(itemId)) return CountOwned(local.symbols, [&](const Data::Symbol& symbol) { return symbol.uid == itemId; });
    if (IsZenbel(itemId)) return CountOwned(local.zenbels, [&](const Data::Zenbel& zenbel) { return zenbel.uid == itemId; });
    if (IsCharacter(itemId)) {
        // The item id leads to a character id and that to its base id; owned units are compared by
        // base id too, so one unit counts for every item id of its line.
        const uint32_t line = Data::GetCharacterBaseIdFromUid(CharacterIdOf(itemId));  // also those who have taken a road
        return CountOwned(local.characters, [&](const Data::Character& character) { return character.baseId() == line; });
    }
    return GetItemData(itemId).num;
}

int64_t GetGameCurrency() { return GetItemCount(ItemId::Sulmet); }
int64_t GetFreeCashCurrency() { return GetItemCount(ItemId::CashPointFree); }
int64_t GetCostCashCurrency() { return GetItemCount(ItemId::CashPointPaid); }
int64_t GetCashCurrency() { return GetFreeCashCurrency() + GetCostCashCurrency(); }
// Looks at the stored items alone, whereas IsSymbolHad goes through GetItemCount and so counts
// symbol entries.
bool HasItem(uint32_t itemId) { return GetItemData(itemId).num > 0; }
// The sign is tested before the cast, because -1 would turn into the id 4294967295.
bool IsSymbolHad(int32_t symbolId) { return symbolId >= 0 && GetItemCount(uint32_t(symbolId)) > 0; }

// Returned by value, so setting a new number on the result does not change LocalData. An unknown
// id gives an item with the number 0 rather than a failure.
DataItem GetItemData(uint32_t itemId) {
    const auto* item = Data::LocalData::Instance().items.Find(itemId);
    return item ? **item : DataItem(itemId, 0);
}

// The vector is new but its pointers are shared with LocalData: erasing from the list is harmless
// to what is owned, while a change made through a pointer is seen there.
std::vector<std::shared_ptr<DataItem>> GetItemList() {
    std::vector<std::shared_ptr<DataItem>> list;
    for (const auto& [id, item] : Data::LocalData::Instance().items) list.push_back(item);
    return list;
}

std::vector<std::shared_ptr<DataItem>> GetItemListByCategory(ItemCategory category) {
    auto list = GetItemList();
    std::erase_if(list, [&](const auto& item) { return item->category() != category; });
    return list;
}

// --- Kinds

bool IsItem(ItemCategory category) {
    // Symbol fragments and sets give false here, although FindRow can read a row for both.
    switch (category) {
        case Numeric:
        case StackEnemy:
        case StackExchange:
        case Stack:
        case Consumable:
        case ZenbelAbilityKit:
        case ItemSpecial: return true;
        default: return false;
    }
}

// Compares positions in ItemCategory with both ends included. An enumerator put between two others
// therefore joins the kinds that span that place.
static bool IsBetween(uint32_t itemId, ItemCategory first, ItemCategory last) {
    ItemCategory category = ItemCategoryUtility::GetItemCategoryFromUid(itemId);
    return category >= first && category <= last;
}
bool IsSymbol(uint32_t itemId) { return IsBetween(itemId, WeaponSymbol, SoulSymbol); }
bool IsSymbolFragment(uint32_t itemId) { return IsBetween(itemId, StackWeaponSymbolFragment, StackSoulSymbolFragment); }
bool IsCharacter(uint32_t itemId) { return IsBetween(itemId, CharacterNone, CharacterMorva); }
// The category is qualified because plain `Zenbel` would also find the data type that the header
// brings into this namespace.
bool IsZenbel(uint32_t itemId) { return IsBetween(itemId, ItemCategory::Zenbel, ItemCategory::Zenbel); }

// Depends on the currencies having neighbouring ids that end with Sulmet; 100'000'000 itself is
// left out. An id above Sulmet is counted with six digits instead of nine.
static bool IsCurrency(uint32_t itemId) { return itemId > 100'000'000 && itemId <= ItemId::Sulmet; }
bool IsShowRarity(uint32_t itemId) { return !IsCurrency(itemId) && itemId != ItemId::GachaOnechance; }
CampItemListType GetItemListType(uint32_t itemId) { return CampItemListType(FindRow(itemId).listType); }

// Searches the symbols from the start and takes the first match. Rows with uid 0 are passed over,
// since 0 is the answer for no symbol.
uint32_t SymbolFragmentIdToSymbolId(uint32_t fragmentId) {
    for (const SYMBOL& symbol : Accessor::Symbol)
        if (symbol.uid != 0 && symbol.fragment == fragmentId) return symbol.uid;
    return 0;
}

// --- What the tables say

std::string GetItemName(uint32_t itemId, bool isDetailedName, bool isAnotherName) {
    // Each flag matters to one kind only: `isAnotherName` to units, `isDetailedName` to numeric
    // items. Other ids ignore both.
    if (IsCharacter(itemId)) {
        uint32_t uid = CharacterIdOf(itemId);
        return isAnotherName ? MessageUtility::GetCharacterAnotherFullName(uid) : MessageUtility::GetCharacterName(uid);
    }
    switch (ItemCategoryUtility::GetItemCategoryFromUid(itemId)) {
        case WeaponSymbol:
        case SoulSymbol: return MessageUtility::GetSymbolName(itemId);
        // A set has the name of the symbol that its row points to, not one of its own; the Zenbel
        // sets below work alike.
        case SymbolSet: return MessageUtility::GetSymbolName(RowOrEmpty(Accessor::SymbolSet, itemId).symbolId);
        case ItemCategory::Zenbel: return MessageUtility::GetZenbelDefaultName(itemId);
        case ZenbelSet: return MessageUtility::GetZenbelDefaultName(RowOrEmpty(Accessor::ZenbelSet, itemId).zenbelId);
        case Numeric:
            // Without a detailed name, or when none is asked for, control leaves the switch and
            // the plain name is used.
            if (int32_t detailed = RowOrEmpty(Accessor::ItemNumeric, itemId).detailedName; isDetailedName && detailed)
                return Downloaded(detailed);
            break;
        default: break;
    }
    return Downloaded(FindRow(itemId).name);
}

// An option of a special item, in the unit in which players count it.
static std::string GetSpecialItemDescriptionValue(uint8_t type, size_t index, uint32_t value) {
    // Only the first two options of this type are converted; later ones, and those of other types,
    // are printed as stored.
    if (type != ITEMENUMERATION::ItemSpecialTypeZenbelGummy || index > 1) return std::to_string(value);
    // Stored in tenths: 15 is shown from 1.5.
    if (index == 1) return HundredthsText(float(value) / 10.0f);
    int32_t limit = RowOrEmpty(Accessor::ZenbelConstant, ZENBELCONSTANT::AutoGrowthMeterLimit).value;
    // A share of the meter in percent: with a limit of 2000, a value of 500 becomes 25. A limit of
    // 0 gives 0 and avoids the division.
    return HundredthsText(limit ? float(value) * 100.0f / float(limit) : 0);
}

std::string GetItemDescription(uint32_t itemId) {
    int32_t message = FindRow(itemId).description;
    if (message == 0) return {};
    switch (ItemCategoryUtility::GetItemCategoryFromUid(itemId)) {
        case ZenbelAbilityKit: {
            const ITEMZENBELABILITYKIT& kit = RowOrEmpty(Accessor::ItemZenbelAbilityKit, itemId);
            // The ability is built only to have its value formatted, which then fills Param1 in
            // the message.
            Data::ZenbelAbility ability(kit.abilityBaseId, kit.value);
            return MessageManager::GetDownloadMessageWithVariables(message, {{"Param1", ability.GetValueString()}});
        }
        case ItemSpecial: {
            const ITEMSPECIAL& row = RowOrEmpty(Accessor::ItemSpecial, itemId);
            std::vector<Variable> options;
            // Indexes start at 0 but the placeholders at 1, so `optionValue[0]` fills Param1. All
            // options are passed.
            for (size_t i = 0; i < row.optionValue.size(); ++i)
                options.emplace_back("Param" + std::to_string(i + 1), GetSpecialItemDescriptionValue(row.type, i, row.optionValue[i]));
            return MessageManager::GetDownloadMessageWithVariables(message, options);
        }
        default: return Downloaded(message);
    }
}

std::string GetItemEndDate(uint32_t itemId) {
    std::string date(FindRow(itemId).endDate);
    int year = 0, month = 0, day = 0;
    // The starred parts skip one or more slashes or hyphens and are not counted in the result, so
    // 3 means that all three numbers were read. "2030/1/5" and "2030-01-05" both pass; an empty
    // text does not.
    bool isDate = std::sscanf(date.c_str(), "%4d%*[/-]%2d%*[/-]%2d", &year, &month, &day) == 3;
    // The ranges are checked separately, so February 31 passes too. The text is returned as
    // written, along with whatever follows the day.
    return isDate && month >= 1 && month <= 12 && day >= 1 && day <= 31 ? date : std::string();
}

// Fragments and ability kits have icons of their own, the others those of `ItemIcon`.
static std::string_view FindTexture(uint32_t itemId, TableText ITEMICON::* column) {
    // `column` plays no part for fragments and kits, so both getters below give them the same
    // texture.
    if (IsSymbolFragment(itemId))
        return RowOrEmpty(Accessor::SymbolIcon, RowOrEmpty(Accessor::ItemStackSymbolFragment, itemId).iconId).iconSpriteName;
    if (ItemCategoryUtility::GetItemCategoryFromUid(itemId) == ZenbelAbilityKit) {
        uint32_t ability = RowOrEmpty(Accessor::ItemZenbelAbilityKit, itemId).abilityBaseId;
        // The way goes from kit to ability to thumbnail to icon; the last step may find no row,
        // and the name is then empty.
        const ZENBELABILITYICON* icon =
            Accessor::ZenbelAbilityIcon.Find(uint32_t(RowOrEmpty(Accessor::ZenbelAbilityBase, ability).thumbnailId));
        return icon ? icon->iconSpriteName.View() : std::string_view();
    }
    int32_t icon = FindRow(itemId).icon;
    return icon ? (RowOrEmpty(Accessor::ItemIcon, uint32_t(icon)).*column).View() : std::string_view();
}
std::string_view GetItemTextureName(uint32_t itemId) { return FindTexture(itemId, &ITEMICON::fileName); }
std::string_view GetDropItemTextureName(uint32_t itemId) { return FindTexture(itemId, &ITEMICON::dropItemFileName); }

int32_t GetRarity(uint32_t itemId) { return FindRow(itemId).rarity; }
uint32_t GetSortId(uint32_t itemId) { return FindRow(itemId).sortId; }

// --- How counts are shown

StringUtility::MaxDigit GetMaxDigitByItemId(uint32_t itemId) {
    return IsCurrency(itemId) ? StringUtility::MaxDigit::Digit9 : StringUtility::MaxDigit::Digit6;
}

int64_t GetItemCountMaxForView(uint32_t itemId) {
    // The value of the MaxDigit enumerator serves as the uid of the row, so enum and table must
    // change together. Passing through uint32_t keeps the result from being negative.
    return uint32_t(RowOrEmpty(Accessor::ItemConstant, uint32_t(GetMaxDigitByItemId(itemId))).value);
}

int64_t GetItemCountGainLimit(uint32_t itemId) {
    // Ant coins are the only items with a limit; the type is read only once the category is known
    // to fit that table.
    bool isAntCoin = ItemCategoryUtility::GetItemCategoryFromUid(itemId) == StackExchange &&
                     RowOrEmpty(Accessor::ItemStackExchange, itemId).itemType == ITEMENUMERATION::ItemTypeAntCoin;
    return isAntCoin ? RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntItemCoinNumMax).value : -1;
}

std::string NumberToCommaSeparateMax(uint32_t itemId, int64_t num) {
    return StringUtility::NumberToCommaSeparateStringMax(num, GetMaxDigitByItemId(itemId));
}

std::string GetOwnedItemCountString(uint32_t itemId, int64_t overWriteItemCount) {
    // An override of 0 counts as given; only a negative one asks for what is owned.
    int64_t count = overWriteItemCount >= 0 ? overWriteItemCount : GetItemCount(itemId);
    // A count equal to the maximum still takes the second form, which is also given the gain
    // limit.
    if (count > GetItemCountMaxForView(itemId)) return NumberToCommaSeparateMax(itemId, count);
    return StringUtility::NumberToCommaSeparateStringOver(count, GetItemCountGainLimit(itemId));
}

std::string GetUnitsOfItem(uint32_t itemId) {
    constexpr int OfSulmet = 129;
    return MessageManager::GetMessage(itemId == ItemId::Sulmet ? OfSulmet : MsgId::UICommonUnitItem);
}

std::vector<Variable> GetVariablesFromItem(uint32_t itemId, int64_t num, const std::string& identifierName,
                                           const std::string& identifierNum, const std::string& identifierUnit) {
    return {{identifierName, GetItemName(itemId)}, {identifierNum, num}, {identifierUnit, GetUnitsOfItem(itemId)}};
}

// --- Room for what is owned

static int32_t BoxMax(uint32_t smallest, uint32_t largest, int32_t expansions) {
    // If the smallest were 300 and the largest 1000, two expansions would give 500, while nine
    // would come to 1200 and be cut to 1000.
    constexpr int32_t RoomPerExpansion = 100;
    return MathUtility::Clamp(ConstantValue(smallest) + RoomPerExpansion * expansions, ConstantValue(smallest), ConstantValue(largest));
}

int32_t GetSymbolBoxMax(bool calcExtendedNum) {
    return BoxMax(CONSTANT::DefaultSymbolBoxMax, CONSTANT::TotalSymbolBoxMax,
                  calcExtendedNum ? GlobalData::Instance().user_data.symbol_box_expansion_purchase_count : 0);
}
int32_t GetCharacterBoxMax(bool calcExtendedNum) {
    return BoxMax(CONSTANT::DefaultCharacterBoxMax, CONSTANT::TotalCharacterBoxMax,
                  calcExtendedNum ? GlobalData::Instance().user_data.character_box_expansion_purchase_count : 0);
}
int32_t GetZenbelBoxMax() { return ConstantValue(CONSTANT::DefaultZenbelBoxMax); }

CapacityOverType GetCapacityOverType() {
    const Data::LocalData& local = Data::LocalData::Instance();
    // The enumerators act as bits: Symbol is 1, Character is 2, and their sum 3 is
    // SymbolAndCharacter. A box that is exactly full is not over, and the Zenbel box is not looked
    // at.
    int over = (local.symbols.Count() > GetSymbolBoxMax(true) ? int(CapacityOverType::Symbol) : 0) +
               (local.characters.Count() > GetCharacterBoxMax(true) ? int(CapacityOverType::Character) : 0);
    return CapacityOverType(over);
}

// --- Potential

std::vector<uint32_t> PotentialUpWildCardIds() {
    constexpr uint32_t None = 600'000'000;
    std::vector<uint32_t> ids;
    for (const CHARACTERPOTENTIALUP& row : Accessor::CharacterPotentialUp)
        if (row.item != None) ids.push_back(row.item);
    return ids;
}

// The type is the position of the row in the table, so moving rows changes it. An id on no row
// gives 0, as does the first row.
int32_t GetPotentialUpItemType(uint32_t itemId) {
    auto row = std::ranges::find(Accessor::CharacterPotentialUp, itemId, &CHARACTERPOTENTIALUP::item);
    return row == Accessor::CharacterPotentialUp.end() ? 0 : int32_t(row - Accessor::CharacterPotentialUp.begin());
}

int32_t GetPotentialUpItemRequiredNum(uint32_t itemId) {
    if (itemId == ItemId::PlatinumDoll) return ConstantValue(CONSTANT::CharacterPotentialUpRequiredPlatinumdollNum);
    if (itemId == ItemId::LimitedDoll) return ConstantValue(CONSTANT::CharacterPotentialUpRequiredUniversalItemNum);
    return 0;
}

bool CheckConditionExecutablePotentialUp(uint32_t itemId, const Data::Character* character) {
    // For items other than the two dolls the required number is 0 and this test lets them through;
    // the last line turns them away by id.
    if (!character || GetItemCount(itemId) < GetPotentialUpItemRequiredNum(itemId)) return false;
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, character->baseId());
    // The two dolls work in opposite ways: this one suits every unit that is not barred from it,
    // the limited one only units that are marked as limited.
    if (itemId == ItemId::PlatinumDoll) return base.disallowPlatinumdoll != 1;
    return itemId == ItemId::LimitedDoll && base.isLimitedCharacter == 1;
}

// --- From the server's records

std::vector<std::shared_ptr<DataItemAll>> ConvertToDataItemAllList(const List<NwoItem>& items, bool isResetSymbolServerId) {
    std::vector<std::shared_ptr<DataItemAll>> list;
    for (const NwoItem& item : items) list.push_back(std::make_shared<DataItemAll>(item, isResetSymbolServerId));
    return list;
}

// `num` reaches plain items only: five of a unit still make one Character. `rarity` is used for
// units alone, and the members not named here keep their defaults.
Data::DataItemAndCharacter ConvertToItemOrZenbedOrCharacter(uint32_t itemId, int64_t num, int32_t level, int32_t rarity) {
    if (IsCharacter(itemId)) return {.character = std::make_shared<Data::Character>(CharacterIdOf(itemId), level, rarity, 0)};
    if (IsZenbel(itemId)) return {.zenbel = std::make_shared<Data::Zenbel>(itemId, level)};
    return {.item = std::make_shared<DataItemAll>(itemId, num, level)};
}

}  // namespace Orvane::ItemUtility
