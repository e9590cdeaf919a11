/*
 * Builds a symbol from table rows, server records or saved data, and answers what it costs and
 * yields. The uid picks the symbol's row, and that row together with the level picks the growth
 * rows. `UpdateLevel` copies what follows from them into the object, such as status, price and
 * factors. Where option bonuses are applied, this comes after the level has been set. Texts and
 * costs are looked up on request and not kept.
 */
#include "data/Symbol.h"

#include "core/Global.h"
#include "data/EffectDescription.h"
#include "data/Growth.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/SymbolUtility.h"
#include "net/records/Item.h"
#include "net/records/Unit.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"

namespace Orvane {
// Status, price and factors are left out because they follow from the uid, level and bonuses;
// `OnDeserialized` works them out again.
RECORD(Data::Symbol, uid, serverId, level, userLock, createdTime, optionBonus, limitedAbilities, strengthValueList);
}

namespace Orvane::Data {
namespace {

// Costs are listed from level 0, which creates it; yields from level 1.
SYMBOLRARELITY_NUMERIC Numbers(const SYMBOL& row, int32_t index) {
    constexpr uint32_t Unique = SYMBOLRARELITY::UNIQUE_WEAPON_SYMBOL;  // a row of its own, whatever the rarity
    uint32_t rarity = row.specialRarelityPattern == Unique ? Unique : row.rarelity;
    const auto& numeric = RowOrEmpty(Accessor::SymbolRarelity, rarity).numeric;
    // An index outside the list gives empty numbers. This covers negative ones too, which become
    // huge when cast, as when a yield is asked for at level 0.
    return size_t(index) < numeric.size() ? numeric[size_t(index)] : SYMBOLRARELITY_NUMERIC();
}

Symbol::OptionBonuses ReadBonuses(const List<NwoSymbolOptionBonus>& list) {
    Symbol::OptionBonuses bonuses;
    // Takes as many as both sides have room for. Bonuses beyond the array are dropped, and places
    // without one keep their default.
    for (size_t i = 0; i < std::min(bonuses.size(), list.size()); ++i) bonuses[i] = SymbolOptionBonus(list[i]);
    return bonuses;
}

}  // namespace

Symbol::Symbol(uint32_t uid, int32_t level) : uid(uid) {
    // Forced, because a level equal to the field's initial one would otherwise return early and
    // leave the derived values unfilled.
    if (isValid()) UpdateLevel(std::max(level, 1), true);
}

const SYMBOL& Symbol::Row() const { return RowOrEmpty(Accessor::Symbol, uid); }

GrowthRows<SYMBOLGROWTH> Symbol::FindRows(int32_t atLevel) const {
    return FindGrowth(Accessor::SymbolGrowth, Accessor::SymbolGrowth.Find(Row().growthId), atLevel);
}

const SYMBOLGROWTH* Symbol::FindGrowthRow(int32_t atLevel) const { return FindRows(atLevel).from; }

void Symbol::UpdateLevel(int32_t newLevel, bool isForce) {
    // The rows depend on the uid as well as the level, so whoever changes the uid must force the
    // update even if the level stays the same.
    if (newLevel < 1 || (newLevel == level && !isForce)) return;
    auto rows = FindRows(newLevel);
    // Nothing has been written yet, so a level without rows leaves the symbol as it was.
    if (!rows) return;
    level = newLevel;
    status.CalculateByLevel(rows);
    price = int32_t(GetSalePrice(level));
    factors.clear();
    factors.reserve(rows.from->abilities.size());
    for (uint32_t id : rows.from->abilities)
        if (id) factors.emplace_back(id);
    forbidsMultipleActivation = rows.from->singleActivate == 1;
}

void Symbol::ApplyNwoSymbol(const NwoSymbol& symbol) {
    // The uid must be set before `UpdateLevel`, which finds its rows by it. If it is not valid,
    // only the two ids change.
    uid = uint32_t(symbol.symbol_id);
    serverId = symbol.user_symbol_id;
    if (!isValid()) return;
    UpdateLevel(symbol.level, true);
    userLock = symbol.is_lock;
    isNew = symbol.is_new;
    createdTime = symbol.created_at;
    strengthValueList = symbol.strength_value_list;
    optionBonus = ReadBonuses(symbol.option_bonus_list);
    nextOptionBonuses = ReadBonuses(symbol.next_option_bonus_list);
    // Only the current bonuses count towards the status; the next ones are merely kept.
    status.CalculateBonusValue(optionBonus);
    limitedAbilities = {symbol.limited_ability_list.begin(), symbol.limited_ability_list.end()};
}

// Sets the identity alone. Level, status and bonuses stay as they were, and `parameter` carries
// the server id unless it is to be reset.
void Symbol::ApplyNwoItem(const NwoItem& item, bool isResetServerId) {
    uid = item.item_id;
    serverId = isResetServerId ? 0 : int32_t(item.parameter);
}

// Turns this object into another symbol without a server id. The lock, creation time and limited
// abilities are not touched.
void Symbol::Renew(uint32_t newUid, int32_t newLevel, const OptionBonuses& bonuses) {
    uid = newUid;
    serverId = 0;
    if (!isValid()) return;
    UpdateLevel(newLevel, true);
    optionBonus = bonuses;
    status.CalculateBonusValue(optionBonus);
}

void Symbol::OnDeserialized() {
    if (!isValid()) return;
    status = {};
    // The level is compared with itself here, so without force nothing would be calculated.
    UpdateLevel(level, true);
    status.CalculateBonusValue(optionBonus);
}

// The cast relies on `SymbolType` sharing its values with the item categories.
SymbolType Symbol::symbolType() const { return SymbolType(ItemCategoryUtility::GetItemCategoryFromUid(uid)); }
int32_t Symbol::rarity() const { return Row().rarelity; }

int32_t Symbol::maxLevel() const {
    return SymbolUtility::IsWildSymbolFragment(Row().fragment) ? 1 : Accessor::SymbolConstant[SYMBOLCONSTANT::SymbolLevelMax].value;
}

bool Symbol::HasLatentAbility() const {
    auto rows = FindRows(level);
    return rows && std::ranges::any_of(rows.from->parameterTexts, [](auto& text) { return text.level > 1; });
}

std::string Symbol::name() const { return MessageUtility::GetSymbolName(uid); }

// A symbol's icon is that of the symbol which its `iconId` names.
std::string_view Symbol::iconSpriteName() const { return SymbolUtility::GetIconSpriteName(Row().iconId); }
std::string_view Symbol::cardSpriteName() const { return SymbolUtility::GetCardSpriteName(Row().iconId); }

// The id is the row's position in the table, which needs the pointer to lead into the table
// itself. 0 stands for no row, and the text functions then return an empty text.
uint32_t Symbol::GetGrowthId(int32_t atLevel) const {
    const SYMBOLGROWTH* row = FindGrowthRow(atLevel);
    return row ? uint32_t(row - Accessor::SymbolGrowth.begin()) : 0;
}

std::string Symbol::abilityText() const {
    uint32_t growthId = GetGrowthId(level);
    return growthId ? Global::symbolEffectDescriptionGenerator().normal.GenerateDescriptionWithTag(*this, Row().msgAbilityId, growthId)
                    : "";
}

std::string Symbol::GetLimitedAbilityTextByLevel(int32_t atLevel) const {
    uint32_t growthId = GetGrowthId(atLevel);
    if (!growthId) return "";
    // A temporary symbol at `atLevel` is described, so the values belong to that level and not to
    // the current one. It carries none of this symbol's bonuses.
    return Global::symbolEffectDescriptionGenerator().limited.GenerateDescriptionWithTag(Symbol(uid, atLevel), Row().msgLimitedDescription,
                                                                                         growthId);
}

// At level 3 the yields are read at index 2, but the costs at index 3, which are those of going on
// to level 4.
uint32_t Symbol::GetSalePrice(int32_t atLevel) const { return Numbers(Row(), atLevel - 1).obtainSulmet; }
uint32_t Symbol::GetDisassemblyFragmentNum(int32_t atLevel) const { return Numbers(Row(), atLevel - 1).obtainFragment; }
uint32_t Symbol::GetCostFragment(int32_t atLevel) const { return Numbers(Row(), atLevel).costFragment; }
uint32_t Symbol::GetCostSulmet(int32_t atLevel) const { return Numbers(Row(), atLevel).costSulmet; }

Symbol::FragmentPayment Symbol::PayFragment() const {
    int64_t cost = GetCostFragment(level);
    // The symbol's own fragments go first and wild ones only fill the gap. With a cost of 10, 7
    // own and 5 wild, it pays 7 and 3; with 2 wild it returns 7 and 2, marked as not enough.
    int64_t own = std::min(cost, ItemUtility::GetItemCount(Row().fragment));
    int64_t wild = own < cost ? std::min(cost - own, SymbolUtility::GetWildSymbolFragmentCount(uid)) : 0;
    return {uint32_t(own), uint32_t(wild), own + wild >= cost};
}

// True when the currency covers the cost, an exact match included.
bool Symbol::IsOverCostSulmet() const { return ItemUtility::GetGameCurrency() >= GetCostSulmet(level); }
// Leaves wild fragments out, so it can be false where `PayFragment` still finds enough.
bool Symbol::IsOverCostFragmentOnlySelf() const { return ItemUtility::GetItemCount(Row().fragment) >= GetCostFragment(level); }

}  // namespace Orvane::Data
