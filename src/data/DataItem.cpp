/*
 * Sorts what an item id stands for by dividing out its category, then answers for whatever was
 * found. A reward's constructor fills one of three shared pointers (symbol, Zenbel or counted
 * item), and its getters ask whichever is set, symbol before Zenbel before item. Building from a
 * server record takes the same path first and then adds the record's parameter, which an item
 * keeps as it is and a symbol takes as its server id.
 */
#include "data/DataItem.h"

#include "core/Record.h"
#include "data/Character.h"
#include "data/Growth.h"
#include "data/ItemUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "net/records/Item.h"
#include "tables/Item.h"
#include "tables/Symbol.h"
#include "tables/Zenbel.h"

namespace Orvane {
RECORD(Data::DataItem, itemId, num, parameter);
}

namespace Orvane::Data {

DataItem::DataItem(const NwoItem& item) : itemId(item.item_id), num(item.num), parameter(item.parameter) {}

std::string DataItem::name() const { return ItemUtility::GetItemName(itemId); }
std::string DataItem::description() const { return ItemUtility::GetItemDescription(itemId); }
std::string_view DataItem::textureName() const { return ItemUtility::GetItemTextureName(itemId); }
int32_t DataItem::rarity() const { return ItemUtility::GetRarity(itemId); }

Element DataItem::GetItemElement() const {
    if (category() != ItemCategory::Consumable) return Element::None;
    // The table's number is cast without a check, so the next line turns values that are no
    // element into None; All is let through by name.
    Element element = Element(RowOrEmpty(Accessor::ItemConsumable, itemId).type);
    return IsValid(element) || element == Element::All ? element : Element::None;
}

// Adds up only when the ids match, and otherwise leaves the count as it was. Two empty items share
// id 0 but add nothing, and the parameter stays that of this item.
void DataItem::Stack(const DataItem& other) {
    if (isValid() && itemId == other.itemId) num += other.num;
}

DataItemAll::DataItemAll(uint32_t itemId, int64_t num, int32_t level) : itemId(itemId) {
    // category() reads the member that the initializer list has just set. Id 1'100'000'005 /
    // 100'000'000 gives 11, a symbol set, whose table row supplies both the symbol and its level;
    // the level passed in then goes unused, as does num for symbols and Zenbels.
    switch (category()) {
        case ItemCategory::WeaponSymbol:
        case ItemCategory::SoulSymbol: symbol = std::make_shared<Symbol>(itemId, level); break;
        case ItemCategory::SymbolSet: {
            const SYMBOLSET& set = RowOrEmpty(Accessor::SymbolSet, itemId);
            symbol = std::make_shared<Symbol>(set.symbolId, set.level);
            break;
        }
        case ItemCategory::Zenbel: zenbel = std::make_shared<Zenbel>(itemId, level); break;
        case ItemCategory::ZenbelSet: {
            const ZENBELSET& set = RowOrEmpty(Accessor::ZenbelSet, itemId);
            zenbel = std::make_shared<Zenbel>(set.zenbelId, set.level, set.levelLimit);
            break;
        }
        // Id 0 ends here too, so an item object can exist while isValid() is false.
        default: item = std::make_shared<DataItem>(itemId, num);
    }
}

DataItemAll::DataItemAll(const NwoItem& data, bool isResetSymbolServerId) : DataItemAll(data.item_id, data.num, 1) {
    if (item) item->parameter = data.parameter;
    // Must follow the delegated constructor, which creates the symbol. A reset leaves 0, the id
    // that ownership checks take as not owned.
    if (symbol) symbol->serverId = isResetSymbolServerId ? 0 : int32_t(data.parameter);
}

bool DataItemAll::isSymbolFragment() const {
    return category() == ItemCategory::StackWeaponSymbolFragment || category() == ItemCategory::StackSoulSymbolFragment;
}

std::string DataItemAll::name() const { return symbol ? symbol->name() : zenbel ? zenbel->name() : item ? item->name() : ""; }

std::string_view DataItemAll::textureName() const {
    if (symbol) return symbol->iconSpriteName();
    if (zenbel) return zenbel->Row().iconTextureName;
    return item ? item->textureName() : std::string_view();
}

int32_t DataItemAll::rarity() const {
    if (!isValid()) return 0;
    // The last branch reads item without a test: the constructors set one pointer for every id,
    // and a default-made reward has id 0 and returned above.
    return symbol ? symbol->rarity() : zenbel ? zenbel->rarity() : item->rarity();
}

int64_t DataItemAll::num() const { return symbol || zenbel ? 1 : item ? item->num : 0; }

bool DataItemAndCharacter::validCharacter() const { return character && character->isValid(); }
bool DataItemAndCharacter::validZenbel() const { return zenbel && zenbel->isValid(); }

bool DataItemAndCharacter::isNew() const {
    // The first valid entry decides. A plain item is not new, even when a character or Zenbel is
    // set beside it.
    if (validItem()) return item->symbol && item->symbol->isNew;
    if (validCharacter()) return character->isNew;
    return validZenbel() && zenbel->isNew;
}

}  // namespace Orvane::Data
