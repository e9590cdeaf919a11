// The rules that the summoning's screens share: whether a draw can be paid, what the server's lists mean.
#pragma once

#include "data/DataItem.h"
#include "net/api/Gacha.h"
#include "screens/gacha/GachaData.h"

namespace Orvane {

// A row of the dialogs that tell the chances: of a rarity, or of one prize. The server gives them as finished texts.
enum class RatioType { Once, Multiple, MultipleBonus };  // of one draw, of several, and of the better ones among those
enum class RatioCategory { Character, WeaponSymbol, SoulSymbol };
struct ProvisionRatio {
    RatioCategory category{};
    int32_t rarity = 0;
    std::string prizeName{}, elementName{};
    std::array<std::string, 3> ratios{};  // by `RatioType`; some may be missing

    std::string name() const;  // of its rarity
    const std::string& GetRatioValue(RatioType type) const { return ratios[size_t(type)]; }
    void AddRatioValue(RatioType type, std::string_view text);  // the first one stays
};
using ProvisionRatios = std::vector<ProvisionRatio>;  // characters, weapons, souls; of each the rarest first

// A line of the history.
struct GachaHistoryData {
    Data::DataItemAndCharacter prize;
    std::string name, date;
};

namespace GachaUtility {

constexpr int MaxViewLuckyChanceNum = 99;
std::string GetLuckyChanceText(int64_t num);  // "99+" beyond it

// Whether the player has what a button asks for, and room for what it may bring.
enum class Condition { Executable, Missing, CashpointShortage, TicketShortage };
Condition ConfirmationGachaCondition(const NwoGachaButton& button);
enum class ResultBoxCapacityType { Vacancy, Character, Symbole, Both };
ResultBoxCapacityType ConfirmationBoxCapacity(const NwoGachaButton& button);

// The reply's results, in their order. What it says of a prize stands in its lists of what is new; `knownItems` had been there before.
std::vector<GachaResultData> ConvertToResultDatas(const List<NwoGachaResult>& results, const ApiGachaExecute::Insert& insert,
                                                  const List<NwoItem>& knownItems);
// Of the tutorial's summoning, where everybody is new.
std::vector<GachaResultData> ConvertToResultDatas(const List<NwoGachaResult>& results, const List<NwoCharacter>& characters,
                                                  const List<NwoSymbol>& symbols = {});

std::vector<GachaHistoryData> ConvertToHistoryData(const List<NwoGachaHistory>& history);

// The chances of all buttons together, and those while a lucky chance lasts.
struct Provision {
    ProvisionRatios categories, prizes, luckyCategories, luckyPrizes;
};
Provision ConvertToProvisionRatio(std::span<const NwoGachaButton> buttons);
ProvisionRatios ConvertToChoiceProvisionRatio(std::span<const NwoGachaButton> buttons);  // among which the player may choose
bool ExistMultipleBonusRatio(std::span<const NwoGachaButton> buttons);
RatioType ConvertToRatioType(int32_t totalCount, int32_t count);

// Kinds of offers.
inline bool IsStepupGacha(const NwoGachaParam& gacha) { return !gacha.step_info.step_dict.empty() && !gacha.step_info.button_dict.empty(); }
inline bool IsBoxGacha(const NwoGachaParam& gacha) { return !gacha.box_prize_list.empty(); }
bool IsBonus(const NwoGachaParam& gacha);
inline int32_t GetCostType(const NwoGachaParam& gacha) { return gacha.button_list.empty() ? 0 : gacha.button_list[0].cost_type; }
bool BothCashpointAndTicketType(int32_t costType);
inline bool IsStepupGachaSelectItem(const NwoGachaButton& button) {  // the player chooses one of the prizes
    return !button.specify_discharge_character_list.empty() || !button.specify_discharge_symbol_list.empty();
}
// The most chosen of those prizes, the first one first; missing where an offer ranks none.
inline List<int32_t> GetRanking(const NwoGachaParam& gacha) {
    return gacha.specify_ranking_display_start_time ? gacha.specify_ranking_list : List<int32_t>();
}

enum class ScheduleKind { Normal, Box, Other };
ScheduleKind GetScheduleKind(int32_t scheduleId);

}  // namespace GachaUtility
}  // namespace Orvane
