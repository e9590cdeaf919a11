// The contents of the dialogs that tell the chances.
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Zenbel.h"
#include "screens/gacha/GachaRatioSceneScript.h"
#include "screens/gacha/GachaUtility.h"

namespace Orvane {
namespace {

// Message ids for Say. They count up from the first, so Several is 8242 and YourChoice 8246; an
// entry put in between would shift those after it.
enum Heading { Once = 8241, Several, Number, Left, PickUp, YourChoice };

using Row = GachaRatios::Row;
using Page = GachaRatios::Page;

std::string Say(int message, std::vector<Variable> variables = {}) { return MessageManager::GetMessageWithVariables(message, variables); }

// Column i shows the chance of kind types[i] under headings[i]. By default the third heading is
// empty, and the dialog then leaves that column blank.
struct ColumnsOf {
    std::array<RatioType, 3> types{RatioType::Once, RatioType::Multiple, RatioType::MultipleBonus};
    std::array<std::string, 3> headings{Say(Once), Say(Several)};
};

// Where some of ten draws have better chances than the others, each part has a column: "1 of 10", "9 of 10".
ColumnsOf GetColumns(std::span<const NwoGachaButton> buttons, bool hasBonus) {
    ColumnsOf columns;
    const auto several = std::ranges::find_if(buttons, [](const NwoGachaButton& button) { return button.total_count > 1; });
    // Without a bonus, or without a button for more than one draw, the plain columns for one and
    // for several draws are enough.
    if (!hasBonus || several == buttons.end()) return columns;
    // The bonus part stands before the usual one, in the same order as the counts below.
    columns.types = {RatioType::Once, RatioType::MultipleBonus, RatioType::Multiple};
    // The largest count in the list is taken for the usual part, and the rest of the draw for the
    // bonus. With ten draws and counts of 1 and 9, usual becomes 9 and the counts are {1, 9}.
    // Starting at 1 keeps it above zero for an empty list.
    int32_t usual = 1;
    for (const NwoGachaRatioInfo& info : several->ratio_list) usual = std::max(usual, info.count);
    const int32_t counts[] = {several->total_count - usual, usual};
    for (size_t i = 0; i < std::size(counts); ++i)
        columns.headings[i + 1] = Say(MsgId::UIGachaProvisionXOutOfY, {{"count", counts[i]}, {"TotalCount", several->total_count}});
    return columns;
}

// `usual` are the chances at other times: what differs from them is marked.
void AddRows(Page& page, const ColumnsOf& columns, const ProvisionRatios& ratios, const ProvisionRatios* usual, bool isCategory) {
    for (size_t i = 0; i < ratios.size(); ++i) {
        const ProvisionRatio& ratio = ratios[i];
        Row& row = page.rows.emplace_back(
            Row{.label = ratio.name(), .name = ratio.prizeName, .element = ratio.elementName, .isCategory = isCategory});
        for (size_t column = 0; column < GachaRatios::Columns; ++column) {
            // The two lists are compared place by place, so both need the same order. Rows beyond
            // the end of the usual list stay unmarked, and without such a list nothing is marked.
            // The bare text is compared, before the hyphen or the percent sign is added.
            const std::string& text = ratio.GetRatioValue(columns.types[column]);
            row.cells[column] = text.empty() ? Say(MsgId::UICommonHyphen) : text + " %";
            row.isSpecial[column] = usual && i < usual->size() && (*usual)[i].GetRatioValue(columns.types[column]) != text;
        }
    }
}

// A template, since characters, symbols and items come in records of different types that share
// the fields read here.
template <class Prize>
Row GetBoxRow(const Prize& prize, std::string label, std::string name, std::string element = "") {
    return {.label = std::move(label),
            .name = std::move(name),
            .element = std::move(element),
            .cells = {std::to_string(prize.num), prize.quantity ? std::to_string(prize.quantity) : Say(MsgId::UIBoxRatioDialogDone),
                      prize.is_pickup_item ? Say(MsgId::UIBoxRatioDialogCircle) : ""},
            .isGone = prize.quantity == 0};
}

std::string GetItemLabel(uint32_t id) {
    // A Zenbel's rarity comes from its own data, that of other items from the item tables. A
    // rarity of zero, or one that is not to be shown, gives a minus sign.
    const int32_t rarity = ItemUtility::IsZenbel(id) ? Data::Zenbel(id, 1).rarity() : ItemUtility::GetRarity(id);
    return ItemUtility::IsShowRarity(id) && rarity ? Say(MsgId::UIGachaProvisionItemRarity, {{"Num", rarity}}) : Say(MsgId::UICommonMinus);
}

Page GetBoxPage(const NwoGachaBoxPrize& box) {
    Page page{.headings = {Say(Number), Say(Left), Say(PickUp)}};
    int64_t left = 0, all = 0;
    // Adds the row and counts it in one go, so the sum covers exactly the rows on the page. Prizes
    // with 2 of 5 and 0 of 3 left give 2 of 8.
    auto add = [&](const auto& prize, std::string label, std::string name, std::string element = "") {
        page.rows.push_back(GetBoxRow(prize, std::move(label), std::move(name), std::move(element)));
        left += prize.quantity;
        all += prize.total;
    };
    for (const NwoGachaRatioCharacter& one : box.character_list)
        add(one, Say(MsgId::UIGachaProvisionCharacterRarity, {{"Num", one.rarelity}}),
            MessageUtility::GetCharacterAnotherFullName(uint32_t(one.item_id)),
            MessageUtility::GetCharacterElementName(uint32_t(one.item_id)));
    for (const auto& [list, label] : {std::pair{&box.weapon_symbol_list, MsgId::UIGachaProvisionWeaponSymbolRarity},
                                      {&box.soul_symbol_list, MsgId::UIGachaProvisionSoulSymbolRarity}})
        for (const NwoGachaRatioSymbol& one : *list)
            add(one, Say(label, {{"Num", ItemUtility::GetRarity(uint32_t(one.item_id))}}), ItemUtility::GetItemName(uint32_t(one.item_id)));
    for (const NwoGachaRatioItem& one : box.item_list) add(one, GetItemLabel(one.item_id), ItemUtility::GetItemName(one.item_id));
    page.sum = Say(MsgId::UIBoxGachaSelectBonusTitle) + "  " + Say(MsgId::UICommonNumSlashMaxNum, {{"Num", left}, {"MaxNum", all}});
    return page;
}

}  // namespace

GachaRatios GachaRatios::Of(std::span<const NwoGachaButton> buttons, bool isOneChance) {
    const GachaUtility::Provision provision = GachaUtility::ConvertToProvisionRatio(buttons);
    const ColumnsOf columns = GetColumns(buttons, GachaUtility::ExistMultipleBonusRatio(buttons));
    Page page{.headings = columns.headings};
    if (isOneChance) page.sum = Say(MsgId::UIGachaProvisionLuckyChance);
    // With a lucky chance its own chances fill the table, and the ordinary ones serve as the
    // measure that marks the differences. Otherwise nothing is compared. Categories come before
    // the single prizes.
    AddRows(page, columns, isOneChance ? provision.luckyCategories : provision.categories, isOneChance ? &provision.categories : nullptr,
            true);
    AddRows(page, columns, isOneChance ? provision.luckyPrizes : provision.prizes, isOneChance ? &provision.prizes : nullptr, false);
    return {Say(MsgId::UIGachaSelectRatioButton), Say(MsgId::UIGachaRatioAttention), {std::move(page)}};
}

GachaRatios GachaRatios::OfSteps(const Map<std::string, List<NwoGachaButton>>& steps, int round) {
    GachaRatios ratios{Say(MsgId::UIGachaSelectRatioButton), Say(MsgId::UIStepupGachaRatioAttention), {}};
    for (size_t step = 1; step <= steps.size(); ++step) {
        // The keys have to run from "1" without a gap. With "1", "2" and "4" there are three
        // entries, "3" is not found, and the result has no pages at all, not even those already
        // made.
        const auto* buttons = steps.Find(std::to_string(step));
        if (!buttons) return {};
        const ProvisionRatios chosen = GachaUtility::ConvertToChoiceProvisionRatio(*buttons);
        // Prizes to choose from also split the columns, even where the buttons carry no bonus
        // chances.
        const ColumnsOf columns = GetColumns(*buttons, GachaUtility::ExistMultipleBonusRatio(*buttons) || !chosen.empty());
        const GachaUtility::Provision provision = GachaUtility::ConvertToProvisionRatio(*buttons);
        // The reference holds until the next emplace_back, which may move the pages; it is used
        // within this round alone.
        Page& page = ratios.pages.emplace_back(Page{.headings = columns.headings});
        page.number = Say(MsgId::UIStepupGachaRatioStepNum, {{"Num", step}, {"Max", steps.size()}});
        page.sum = Say(MsgId::UIStepupGachaRatioRoundNum, {{"Num", round}});
        // These rows come first and fill just the first cell with words instead of a chance.
        for (const ProvisionRatio& one : chosen)  // the player takes one of them, whatever the chances
            page.rows.push_back({.label = one.name(), .name = one.prizeName, .element = one.elementName, .cells = {Say(YourChoice)}});
        AddRows(page, columns, provision.categories, nullptr, true);
        AddRows(page, columns, provision.prizes, nullptr, false);
    }
    return ratios;
}

GachaRatios GachaRatios::OfBoxes(const List<NwoGachaBoxPrize>& boxes) {
    GachaRatios ratios{Say(MsgId::UIBoxRatioDialogHeadline), Say(MsgId::UIBoxRatioDialogNote), {}};
    for (const NwoGachaBoxPrize& box : boxes) {
        Page& page = ratios.pages.emplace_back(GetBoxPage(box));
        // The page is already in the list, so its size is this page's number counted from 1.
        page.number = Say(MsgId::UIBoxRatioDialogStepNum, {{"Num", ratios.pages.size()}, {"Max", boxes.size()}});
    }
    return ratios;
}

}  // namespace Orvane
