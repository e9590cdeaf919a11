/*
 * Describes the item records, from plain stacks to sets and their contents. Each list becomes a
 * constexpr array whose types, offsets and sizes come from the struct itself, so giving a member
 * another listed type needs no edit here, while adding, removing or moving a member does.
 */
#include "tables/Item.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// ITEMSETCONTENTS_SYMBOLBONUSLIST and the two records after it stand above ITEMSETCONTENTS: a
// record used as a field type needs its TypeOf specialization declared before Describe takes that
// function's address.
FIELDS(ITEMCATEGORY, uid, table, tableId)
FIELDS(ITEMCHARACTER, uid, characterId, itemIcon, forbidDistribution)
FIELDS(ITEMCONSTANT, uid, value)
FIELDS(ITEMCONSUMABLE, uid, sortId, name, itemIcon, text, max, itemEndDate, value, consumableType,
       rarelity, type, itemListType, forbidDistribution)
FIELDS(ITEMICON, uid, fileName, dropItemFileName)
FIELDS(ITEMLEVELUPRARELITY, level, rarelityCost)
FIELDS(ITEMNUMERIC, uid, sortId, name, detailedName, description, itemIcon, itemEndDate, rarelity,
       itemListType, forbidDistribution)
FIELDS(ITEMSET, uid, name, description, itemIcon, itemListType, forbidDistribution)
FIELDS(ITEMSETCONTENTS_SYMBOLBONUSLIST, value, bonusType, isFixed)
FIELDS(ITEMSETCONTENTS_CHARACTERPARAM, level, rarelity)
FIELDS(ITEMSETCONTENTS_SYMBOLPARAM, level, rarelity)
FIELDS(ITEMSETCONTENTS, itemSetId, itemId, num, symbolBonusList, characterParam, symbolParam,
       zenbelLevel)
FIELDS(ITEMSPECIAL, uid, sortId, name, description, max, itemIcon, optionValue, rarelity,
       itemListType, type, forbidDistribution)
FIELDS(ITEMSTACK, uid, sortId, name, description, itemIcon, itemEndDate, rarelity, itemListType,
       forbidDistribution)
FIELDS(ITEMSTACKENEMY, uid, sortId, name, description, itemIcon, itemEndDate, rarelity,
       itemListType, forbidDistribution)
FIELDS(ITEMSTACKEXCHANGE, uid, sortId, name, description, itemIcon, itemType, itemEndDate, rarelity,
       itemListType)
FIELDS(ITEMSTACKSYMBOLFRAGMENT, uid, sortId, nameId, infoId, iconId, rarelity, forbidTrade,
       forbidDistribution)
FIELDS(ITEMZENBELABILITYKIT, uid, sortId, name, description, abilityBaseId, value, rarelity)

}  // namespace Orvane
