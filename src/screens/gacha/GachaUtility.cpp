/*
 * Checks a button before the draw, and turns the server's lists into what the summoning's screens
 * show. Price and ratio lists are held against the player's currency, ticket and boxes. Afterwards
 * the ids of each result are looked up in the reply's lists, which gives a group of prizes. For
 * the chances, the texts of several buttons are merged into sorted rows, one for a rarity or a
 * prize, with a slot for each kind of draw. Nothing is kept between calls: everything comes from
 * the arguments, the local data and the tables.
 */
#include "screens/gacha/GachaUtility.h"

#include "core/Global.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"
#include "tables/Symbol.h"

namespace Orvane {

using Cost = GACHAENUMERATION;

std::string ProvisionRatio::name() const {
    // Indexed by the category's number, so the order has to follow `RatioCategory`: WeaponSymbol
    // is 1 and takes the second message.
    constexpr int Names[] = {MsgId::UIGachaProvisionCharacterRarity, MsgId::UIGachaProvisionWeaponSymbolRarity,
                             MsgId::UIGachaProvisionSoulSymbolRarity};
    return MessageManager::GetMessageWithVariables(Names[size_t(category)], {{"Num", rarity}});
}

void ProvisionRatio::AddRatioValue(RatioType type, std::string_view text) {
    // An empty text does not take the slot, so a later button can still fill it.
    if (std::string& own = ratios[size_t(type)]; own.empty()) own = text;
}

namespace GachaUtility {

std::string GetLuckyChanceText(int64_t num) {
    if (num <= MaxViewLuckyChanceNum) return std::to_string(num);
    return std::to_string(MaxViewLuckyChanceNum) + MessageManager::GetMessage(MsgId::UICommonPlus);
}

// --- Before the draw

Condition ConfirmationGachaCondition(const NwoGachaButton& button) {
    const bool isPaidOnly = button.cost_type == Cost::CostTypePaidCashPoint || button.cost_type == Cost::CostTypePaidCashPointAndTicket;
    const int64_t points = isPaidOnly ? ItemUtility::GetCostCashCurrency() : ItemUtility::GetCashCurrency();
    // A ticket-only button can't be paid with points, even if its cost is 0 and any balance would
    // cover it.
    const bool arePointsEnough = button.cost_type != Cost::CostTypeTicketOnly && button.cost <= points;
    const bool isTicketHeld = ItemUtility::HasItem(uint32_t(button.ticket_id));
    // These types need both, and the ticket is checked first: a player who lacks both is told of
    // the ticket.
    if (BothCashpointAndTicketType(button.cost_type)) {
        if (!isTicketHeld) return Condition::TicketShortage;
        return arePointsEnough ? Condition::Executable : Condition::CashpointShortage;
    }
    return isTicketHeld || arePointsEnough ? Condition::Executable : Condition::CashpointShortage;
}

// Asks for room for one more of each kind that the button can bring, not for all its draws. With a
// limit of 100 and 100 characters held, a button with characters gives 100 < 101 and is over; one
// without gives 100 < 100 and is not.
ResultBoxCapacityType ConfirmationBoxCapacity(const NwoGachaButton& button) {
    bool bringsCharacters = false, bringsSymbols = false;
    for (const NwoGachaRatioInfo& info : button.ratio_list) {
        bringsCharacters |= !info.character_list.empty();
        // A character can bring a symbol along, so a button without a symbol list may still need
        // room in that box.
        bringsSymbols |= !info.symbol_list.empty() || std::ranges::any_of(info.character_list, &NwoGachaRatioCharacter::flg_symbol);
    }
    const Data::LocalData& local = Global::localData();
    const bool isOverCharacters = ItemUtility::GetCharacterBoxMax(true) < local.characters.Count() + bringsCharacters;
    const bool isOverSymbols = ItemUtility::GetSymbolBoxMax(true) < local.symbols.Count() + bringsSymbols;
    // Two bits, 1 for characters and 2 for symbols, which ties this to the order of the
    // enumeration: both over gives 3, and that is `Both`.
    return ResultBoxCapacityType((isOverCharacters ? 1 : 0) + (isOverSymbols ? 2 : 0));
}

bool BothCashpointAndTicketType(int32_t costType) {
    return costType == Cost::CostTypeFreeCashPointAndTicket || costType == Cost::CostTypePaidCashPointAndTicket;
}

// --- What it brought

namespace {

// Hands out a copy of its own, so a prize does not depend on how long the reply lives. Negative
// ids are passed over before the cast, as -1 would become 4294967295 and could match. Null when
// nothing fits.
template <class Record, class Id>
std::shared_ptr<const Record> Find(const List<Record>& records, Id Record::* field, uint32_t id) {
    auto found = std::ranges::find_if(records, [&](const Record& record) { return record.*field >= 0 && uint32_t(record.*field) == id; });
    return found == records.end() ? nullptr : std::make_shared<const Record>(*found);
}

bool Has(const List<uint32_t>& ids, int32_t id) { return std::ranges::count(ids, uint32_t(id)) > 0; }

// In the order in which the player sees them.
std::vector<PrizeData> FindPrizes(const NwoGachaResult& result, const ApiGachaExecute::Insert& insert, const List<NwoItem>& knownItems) {
    std::vector<PrizeData> prizes;
    auto add = [&](PrizeData prize) {
        prize.num = int32_t(result.num);
        prize.isPickUp = result.is_prize;
        prizes.push_back(std::move(prize));
    };
    // An id that the reply does not list adds no prize, so a character without weapon or soul
    // needs no check. Being in `known_symbol_id_list` means new here, whatever the name suggests.
    auto addSymbol = [&](uint32_t userSymbolId) {
        if (auto symbol = Find(insert.symbol_list, &NwoSymbol::user_symbol_id, userSymbolId))
            add({.symbol = symbol, .isNew = Has(insert.known_symbol_id_list, symbol->symbol_id), .productionType = result.production_type});
    };
    switch (ItemCategory(result.category)) {
        case ItemCategory::Character:
            if (auto character = Find(insert.character_list, &NwoCharacter::id, result.user_character_id))
                add({.character = character,
                     .isNew = Has(insert.known_character_id_list, character->char_id),
                     .productionType = result.production_type});
            addSymbol(result.character_weapon_symbol_id);
            addSymbol(result.character_soul_symbol_id);
            break;
        case ItemCategory::WeaponSymbol:
        case ItemCategory::SoulSymbol: addSymbol(result.user_symbol_id); break;
        case ItemCategory::Zenbel:
            if (auto zenbel = Find(insert.zenbel_list, &NwoZenbel::zenbel_id, result.zenbel_id)) {
                // New means that none of this type is owned yet, so this has to run before the
                // reply's Zenbels enter the local data. Two of a type in one summoning both count
                // as new.
                const auto& owned = Global::localData().zenbels;
                add({.zenbel = zenbel,
                     .isNew = std::ranges::none_of(owned, [&](const auto& one) { return one.second->uid == zenbel->zenbel_type_id; })});
            }
            break;
        default:
            // What the reply lists is new, the rest was held before. An item in neither list
            // brings no prize.
            if (auto added = Find(insert.item_list, &NwoItem::item_id, result.item_id)) add({.item = added, .isNew = true});
            else if (auto known = Find(knownItems, &NwoItem::item_id, result.item_id)) add({.item = known});
    }
    return prizes;
}

}  // namespace

std::vector<GachaResultData> ConvertToResultDatas(const List<NwoGachaResult>& results, const ApiGachaExecute::Insert& insert,
                                                  const List<NwoItem>& knownItems) {
    std::vector<GachaResultData> datas;
    // Each result gets its entry, even when none of its prizes was found, so positions match those
    // of the reply.
    for (const NwoGachaResult& result : results) datas.push_back({FindPrizes(result, insert, knownItems)});
    return datas;
}

std::vector<GachaResultData> ConvertToResultDatas(const List<NwoGachaResult>& results, const List<NwoCharacter>& characters,
                                                  const List<NwoSymbol>& symbols) {
    // Builds a reply from the bare lists so that the other overload can do the work. Putting every
    // id into the `known` lists is what makes all of them new there.
    ApiGachaExecute::Insert insert;
    insert.character_list = characters;
    insert.symbol_list = symbols;
    for (const NwoCharacter& character : characters) insert.known_character_id_list.push_back(uint32_t(character.char_id));
    for (const NwoSymbol& symbol : symbols) insert.known_symbol_id_list.push_back(uint32_t(symbol.symbol_id));
    return ConvertToResultDatas(results, insert, {});
}

std::vector<GachaHistoryData> ConvertToHistoryData(const List<NwoGachaHistory>& history) {
    std::vector<GachaHistoryData> lines;
    for (const NwoGachaHistory& record : history) {
        GachaHistoryData& line = lines.emplace_back();
        line.prize = ItemUtility::ConvertToItemOrZenbedOrCharacter(uint32_t(record.item_id), record.num, record.level, record.rarelity);
        const auto& [item, character, zenbel] = line.prize;
        // The item comes last and is not checked for null, so the conversion has to give one of
        // the three for each record.
        line.name = character ? MessageUtility::GetCharacterAnotherFullName(character->uid) : zenbel ? zenbel->name() : item->name();
        line.date = StringUtility::UnixTimeToDateString(record.get_date, TimeToStringFormat::yyyyMMddHHmm);
    }
    return lines;
}

// --- Chances

RatioType ConvertToRatioType(int32_t totalCount, int32_t count) {
    if (totalCount < 2) return RatioType::Once;
    // The better draws are told by being the fewer: of 10, a group of 1 is below 5 and is the
    // bonus, a group of 9 is not. The half is cut to a whole number, so 1 of 3 (1 < 1) is no
    // bonus.
    return count > 0 && count < totalCount / 2 ? RatioType::MultipleBonus : RatioType::Multiple;
}

namespace {

// Characters, weapons, souls, of each the rarest first.
class Rows {
public:
    void AddBands(RatioType type, RatioCategory category, const List<NwoGachaRatioCategory>& bands) {
        for (const NwoGachaRatioCategory& band : bands) Get(category, band.rarelity, 0).AddRatioValue(type, band.ratio_text);
    }
    ProvisionRatio& GetCharacter(int32_t characterId, int32_t rarity) {
        ProvisionRatio& row = Get(RatioCategory::Character, rarity, characterId);
        if (row.prizeName.empty()) row.prizeName = MessageUtility::GetCharacterAnotherFullName(uint32_t(characterId));
        if (row.elementName.empty()) row.elementName = MessageUtility::GetCharacterElementName(uint32_t(characterId));
        return row;
    }
    ProvisionRatio& GetSymbol(int32_t symbolId) {
        // The id decides between weapon and soul and the table gives the rarity, whichever of the
        // server's lists named the symbol.
        const bool isSoul = ItemCategoryUtility::GetItemCategoryFromUid(uint32_t(symbolId)) == ItemCategory::SoulSymbol;
        const int32_t rarity = RowOrEmpty(Accessor::Symbol, uint32_t(symbolId)).rarelity;
        ProvisionRatio& row = Get(isSoul ? RatioCategory::SoulSymbol : RatioCategory::WeaponSymbol, rarity, symbolId);
        if (row.prizeName.empty()) row.prizeName = MessageUtility::GetSymbolName(uint32_t(symbolId));
        return row;
    }
    ProvisionRatios Take() {
        ProvisionRatios list;
        // Moves the rows' contents out, so it has to be the last call on the object.
        for (auto& [key, row] : rows) list.push_back(std::move(row));
        return list;
    }

private:
    // An existing row is returned as it is, so several buttons can fill the slots of one row. The
    // negated rarity makes the map's rising order put the rarest first: -5 comes before -4. Rows
    // for a whole rarity have the id 0.
    ProvisionRatio& Get(RatioCategory category, int32_t rarity, int32_t id) {
        return rows.try_emplace({category, -rarity, id}, ProvisionRatio{.category = category, .rarity = rarity}).first->second;
    }

    std::map<std::tuple<RatioCategory, int32_t, int32_t>, ProvisionRatio> rows;
};

void Add(const NwoGachaButton& button, const List<NwoGachaRatioInfo>& infos, Rows& categories, Rows& prizes) {
    for (const NwoGachaRatioInfo& info : infos) {
        const RatioType type = ConvertToRatioType(button.total_count, info.count);
        categories.AddBands(type, RatioCategory::Character, info.character);
        categories.AddBands(type, RatioCategory::WeaponSymbol, info.weapon_symbol);
        categories.AddBands(type, RatioCategory::SoulSymbol, info.soul_symbol);
        for (const NwoGachaRatioCharacter& prize : info.character_list)
            prizes.GetCharacter(prize.item_id, prize.rarelity).AddRatioValue(type, prize.ratio_text);
        for (const auto* symbols : {&info.weapon_symbol_list, &info.soul_symbol_list})
            for (const NwoGachaRatioSymbol& prize : *symbols) prizes.GetSymbol(prize.item_id).AddRatioValue(type, prize.ratio_text);
    }
}

}  // namespace

Provision ConvertToProvisionRatio(std::span<const NwoGachaButton> buttons) {
    // The buttons share these rows: a single and a tenfold draw fill different slots of one row,
    // and of two buttons with the same draw type the earlier text stays.
    Rows categories, prizes, luckyCategories, luckyPrizes;
    for (const NwoGachaButton& button : buttons) {
        // Leaves the button out altogether, its lucky chances too.
        if (button.ratio_list == nullptr) continue;
        Add(button, button.ratio_list, categories, prizes);
        Add(button, button.onechance_ratio_list, luckyCategories, luckyPrizes);
    }
    return {categories.Take(), prizes.Take(), luckyCategories.Take(), luckyPrizes.Take()};
}

ProvisionRatios ConvertToChoiceProvisionRatio(std::span<const NwoGachaButton> buttons) {
    Rows prizes;
    for (const NwoGachaButton& button : buttons) {
        for (const NwoCharacter& prize : button.specify_discharge_character_list) prizes.GetCharacter(prize.char_id, prize.rarelity);
        for (const NwoSymbol& prize : button.specify_discharge_symbol_list) prizes.GetSymbol(prize.symbol_id);
    }
    return prizes.Take();
}

bool ExistMultipleBonusRatio(std::span<const NwoGachaButton> buttons) {
    constexpr int32_t FewestDraws = 10;
    return std::ranges::any_of(buttons, [](const NwoGachaButton& button) {
        // Smaller draws do not count, though `ConvertToRatioType` alone would see a bonus in 1 of
        // 5, since 1 < 2.
        return button.total_count >= FewestDraws && std::ranges::any_of(button.ratio_list, [&](const NwoGachaRatioInfo& info) {
                   return ConvertToRatioType(button.total_count, info.count) == RatioType::MultipleBonus;
               });
    });
}

// --- Kinds

bool IsBonus(const NwoGachaParam& gacha) {
    constexpr int32_t Unlimited = -1;
    // At 0 none is left; of the negative numbers only -1 passes.
    return std::ranges::any_of(gacha.button_list,
                               [](const NwoGachaButton& button) { return button.bonus_left > 0 || button.bonus_left == Unlimited; });
}

ScheduleKind GetScheduleKind(int32_t scheduleId) {
    auto constant = [](uint32_t uid) { return RowOrEmpty(Accessor::GachaConstant, uid).value; };
    const uint32_t normal = constant(GACHACONSTANT::SelectScheduleIdNormalGacha),
                   divisor = constant(GACHACONSTANT::SelectScheduleIdNumberOfDigits);
    // The quotient is the kind, and the constant is the divisor itself, not a count of digits:
    // were it 1000, id 2005 would be of kind 2. If it is 0, the offer counts as normal, which
    // avoids a division by zero.
    const uint32_t kind = divisor ? uint32_t(scheduleId) / divisor : normal;
    if (kind == normal) return ScheduleKind::Normal;
    return kind == constant(GACHACONSTANT::SelectScheduleIdBoxGacha) ? ScheduleKind::Box : ScheduleKind::Other;
}

}  // namespace GachaUtility
}  // namespace Orvane
