/*
 * Names the fields of the item records, so that a row can be described by field name, type and
 * offset. Each list follows the order of the members in its struct. Records with a key put uid
 * first, because RecordType::IsKeyed() looks at the first field only.
 */
#include "tables/Item.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ITEMCATEGORY, uid, table, tableId);
RECORD(ITEMCHARACTER, uid, characterId, itemIcon, forbidDistribution);
RECORD(ITEMCONSTANT, uid, value);
RECORD(ITEMCONSUMABLE, uid, sortId, name, itemIcon, text, max, itemEndDate, value, consumableType, rarelity, type, itemListType,
       forbidDistribution);
RECORD(ITEMICON, uid, fileName, dropItemFileName);
// Not keyed: the first field is level, so IsKeyed() would find no uid here.
RECORD(ITEMLEVELUPRARELITY, level, rarelityCost);
RECORD(ITEMNUMERIC, uid, sortId, name, detailedName, description, itemIcon, itemEndDate, rarelity, itemListType, forbidDistribution);
RECORD(ITEMSET, uid, name, description, itemIcon, itemListType, forbidDistribution);
// This and the next two records are the types of fields in ITEMSETCONTENTS, so they are described
// before it.
RECORD(ITEMSETCONTENTS_SYMBOLBONUSLIST, value, bonusType, isFixed);
RECORD(ITEMSETCONTENTS_CHARACTERPARAM, level, rarelity);
RECORD(ITEMSETCONTENTS_SYMBOLPARAM, level, rarelity);
RECORD(ITEMSETCONTENTS, itemSetId, itemId, num, symbolBonusList, characterParam, symbolParam, zenbelLevel);
RECORD(ITEMSPECIAL, uid, sortId, name, description, max, itemIcon, optionValue, rarelity, itemListType, type, forbidDistribution);
RECORD(ITEMSTACK, uid, sortId, name, description, itemIcon, itemEndDate, rarelity, itemListType, forbidDistribution);
RECORD(ITEMSTACKENEMY, uid, sortId, name, description, itemIcon, itemEndDate, rarelity, itemListType, forbidDistribution);
RECORD(ITEMSTACKEXCHANGE, uid, sortId, name, description, itemIcon, itemType, itemEndDate, rarelity, itemListType);
RECORD(ITEMSTACKSYMBOLFRAGMENT, uid, sortId, nameId, infoId, iconId, rarelity, forbidTrade, forbidDistribution);
RECORD(ITEMZENBELABILITYKIT, uid, sortId, name, description, abilityBaseId, value, rarelity);

}  // namespace Orvane
