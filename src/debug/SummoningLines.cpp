/*
 * Turns the server's records of summonings into lines of text, indented with tabs by depth.
 * ListOffers goes from offer to steps, then from button to rate table, and leaves steps and
 * chances to the helpers above it. ListDraws joins each draw with the character or symbol it
 * brought, which Find looks up by the user's own id. Nothing is kept between calls: each list
 * function fills a vector of its own and returns it.
 */
#include "debug/SummoningLines.h"

#include "tables/Item.h"

namespace Orvane::SummoningLines {
namespace {

using Lines = std::vector<std::string>;

std::string In(int64_t number) { return "[" + std::to_string(number) + "]"; }

// The ratio counts millionths of a percent: 1,500,000 gives "1.5%". Seven digits are about what a
// float holds; tiny values turn to exponents, so 50 gives "5e-05%".
std::string RateOf(int32_t ratio) {
    std::array<char, 32> text;
    std::snprintf(text.data(), text.size(), "%.7g", double(float(ratio) / 1'000'000));
    return text.data() + std::string("%]");
}

// Takes its list by value, so the sorting leaves the server's record as it was. Entries of equal
// rarity keep the order they came in.
template <class T>
List<T> HighestFirst(List<T> rates) {
    std::ranges::stable_sort(rates, std::greater(), &T::rarelity);
    return rates;
}

void AddSteps(Lines& lines, const NwoGachaParam& offer) {
    for (const auto& [schedule, steps] : offer.step_info.step_dict) {
        lines.push_back("\t[スケジュールID:" + schedule + "]");
        // A step counts as done only when it lies below the offer's present one: at step 3, steps
        // 1 and 2 are done, while 3 itself is still open.
        for (const NwoGachaStepBase& step : steps)
            lines.push_back("\t[ステップ" + std::to_string(step.step) + "回目][" + (step.step < offer.step ? "済" : "未") +
                            "][banner:" + step.resource_name + "]");
    }
}

void AddRates(Lines& lines, const NwoGachaRatioInfo& rates) {
    // Pointers, so that pairing the lists with their names copies neither; HighestFirst makes the
    // one copy needed.
    for (const auto& [name, byRarity] : {std::pair("キャラクタ", &rates.character), std::pair("シンボル", &rates.symbol)})
        for (const NwoGachaRatioCategory& rate : HighestFirst(*byRarity))
            lines.push_back("\t\t\t" + std::string(name) + "★" + std::to_string(rate.rarelity) + "[" + RateOf(rate.ratio));
    lines.push_back("\t\t\tキャラクタリスト");
    for (const NwoGachaRatioCharacter& rate : HighestFirst(rates.character_list))
        lines.push_back("\t\t\t\t" + In(rate.item_id) + In(rate.rarelity) + (rate.flg_symbol ? "[シンボル付]" : "[シンボル無]") +
                        RateOf(rate.ratio));
    lines.push_back("\t\t\tシンボルリスト");
    // Unlike the lists above, this one keeps the order in which it came.
    for (const NwoGachaRatioSymbol& rate : rates.symbol_list) lines.push_back("\t\t\t\t" + In(rate.item_id) + RateOf(rate.ratio));
}

// Gives the first match, or null. The pointer leads into the caller's list and lasts no longer
// than that.
template <class T, class Id>
const T* Find(const List<T>& records, Id T::* key, uint32_t id) {
    // Both ids are widened first, so that a negative key cannot equal a large unsigned id.
    const auto found = std::ranges::find_if(records, [&](const T& one) { return int64_t(one.*key) == int64_t(id); });
    return found == records.end() ? nullptr : &*found;
}

}  // namespace

Lines ListOffers(const List<NwoGachaParam>& offers) {
    Lines lines;
    for (const NwoGachaParam& offer : offers) {
        lines.push_back(In(offer.schedule_id) + In(offer.gacha_id) + "[" + offer.name);
        AddSteps(lines, offer);
        for (const NwoGachaButton& button : offer.button_list) {
            lines.push_back("\t" + In(button.gacha_button_id) + button.name);
            for (const NwoGachaRatioInfo& rates : button.ratio_list) {
                lines.push_back("\t\t" + std::to_string(rates.count) + "/" + std::to_string(button.total_count));
                AddRates(lines, rates);
            }
        }
    }
    return lines;
}

Lines ListDraws(const List<NwoGachaResult>& draws, const List<NwoCharacter>& characters, const List<NwoSymbol>& symbols) {
    Lines lines;
    // Tells whether the symbol was found; if not, it adds no line and the caller ends the list.
    auto add = [&](const std::string& what, uint32_t userSymbolId) {
        const NwoSymbol* symbol = Find(symbols, &NwoSymbol::user_symbol_id, userSymbolId);
        if (symbol) lines.push_back(what + In(symbol->user_symbol_id) + In(symbol->symbol_id));
        return symbol != nullptr;
    };
    for (size_t i = 0; i < draws.size(); ++i) {
        const NwoGachaResult& draw = draws[i];
        const std::string number = "[" + std::to_string(i + 1) + "回目]:";
        // A draw of another category gets no line but still uses up its number, so the next one
        // keeps its true place.
        switch (draw.category) {
            case ITEMCATEGORY::Character: {
                const NwoCharacter* character = Find(characters, &NwoCharacter::id, draw.user_character_id);
                if (!character) return lines;
                lines.push_back(number + "[キャラクタ]" + In(character->id) + In(character->char_id));
                // An id of 0 means no extra came along. The character's line already stands when a
                // missing extra ends the list.
                if (draw.character_weapon_symbol_id && !add("\t[おまけ][ウエポンシンボル]", draw.character_weapon_symbol_id)) return lines;
                if (draw.character_soul_symbol_id && !add("\t[おまけ][ソウルシンボル]", draw.character_soul_symbol_id)) return lines;
                break;
            }
            case ITEMCATEGORY::WeaponSymbol:
                if (!add(number + "[ウエポンシンボル]", draw.user_symbol_id)) return lines;
                break;
            case ITEMCATEGORY::SoulSymbol:
                if (!add(number + "[ソウルシンボル]", draw.user_symbol_id)) return lines;
                break;
        }
    }
    return lines;
}

}  // namespace Orvane::SummoningLines
