// The Book of Lights. What it offers stands in sample/world/summonings.json. Whatever is drawn is drawn by the very rates that
// the player is shown.
#include "sample/Summonings.h"

#include "core/Format.h"
#include "engine/Random.h"
#include "net/api/Gacha.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/Gacha.h"
#include "tables/Item.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {

// Offers summonings, draws from them and keeps what each player has drawn. The offers come from
// World<Summonings>() and are told by MakeOffer, while a player's progress, histories and lucky
// chances live in the part called summoned. A purchase runs through Execute: the request is
// checked, Pay takes the price, DrawByRates or DrawFromChest hands the prizes to a Hand, and
// Hand::Finish tells the gains once the bonus is given too. MakeRates serves both the ratios that
// are shown and Draw, whereas a chest counts down what is left.
struct Chance {  // in percent, of one rarity
    int32_t rarity = 0, character = 0, weapon = 0, soul = 0;
};
using Chances = std::vector<Chance>;

// One purchase. With last filled, count includes that draw: 10 means nine by the usual rates and
// one by last. Somebody chosen comes on top of count.
struct SummoningButton {
    int32_t count = 1;  // of draws
    int32_t costType = GACHAENUMERATION::CostTypeFreeCashPoint, cost = 0;
    uint32_t ticket = 0;
    // For all draws of the button together; Pay divides it by count to get the price of one.
    int32_t ticketCost = 1;
    bool discount = false;
    Chances last;        // of the last draw, when it differs
    int32_t choice = 0;  // the rarity of somebody whom the player chooses besides
    NwoItem bonus;       // the first times
    int32_t bonusTimes = 0, bonusSide = 0;  // 1: on the right
    Text bonusPicture;
    Text picture, info;  // of a step
};

struct ChestPrize {
    uint32_t item = 0;
    int64_t num = 1;
    int32_t times = 1;
};
struct ChestStep {
    uint32_t pickup = 0;  // the best of them
    std::vector<ChestPrize> prizes;
};

// Its place in the list makes its gacha id, while schedule is what a player's progress is kept by.
// Reordering the offers therefore changes ids but loses no progress.
struct Summoning {
    int32_t schedule = 0;
    Text name;
    uint32_t featured = 0;                  // whose highest values its steps show
    bool isLucky = false;                   // where lucky chances count
    std::vector<uint32_t> favourites;       // come twice as often as others of their rarity
    uint32_t favouriteWeapon = 0;           // which the first of them brings along
    std::vector<SummoningButton> buttons;   // or
    std::vector<SummoningButton> steps;     // each once, or
    std::vector<ChestStep> chest;           // besides its buttons: whatever was drawn is gone
    List<int32_t> mostChosen;
};

struct Summonings {
    std::vector<Summoning> summonings;
    Chances chances, luckyChances;
};

// What a player has drawn.
struct SummoningProgress {
    int32_t schedule = 0;
    int32_t steps = 0;                     // taken
    // May be shorter than the list of buttons; what lies past its end counts as 0.
    std::vector<int32_t> bonuses;          // had, by button
    int32_t chest = 1, chestStep = 1;      // from 1
    std::vector<int32_t> drawn;            // of the chest's step, by prize
};
struct SummoningHistory {
    std::vector<SummoningProgress> progress;
    List<NwoGachaHistory> history, chestHistory;  // newest first
    uint32_t lastId = 0;
    // The chances hold only until luckyEnd. They are not set to 0 when it passes, so a reader must
    // compare the time as well.
    int64_t luckyChances = 0, luckyEnd = 0;
    std::vector<int32_t> seen;  // schedules
    int64_t lookedAt = 0;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Chance, rarity, character, weapon, soul);
RECORD(Sample::SummoningButton, count, costType, cost, ticket, ticketCost, discount, last, choice, bonus, bonusTimes, bonusSide,
       bonusPicture, picture, info);
RECORD(Sample::ChestPrize, item, num, times);
RECORD(Sample::ChestStep, pickup, prizes);
RECORD(Sample::Summoning, schedule, name, featured, isLucky, favourites, favouriteWeapon, buttons, steps, chest, mostChosen);
RECORD(Sample::Summonings, summonings, chances, luckyChances);
RECORD(Sample::SummoningProgress, schedule, steps, bonuses, chest, chestStep, drawn);
RECORD(Sample::SummoningHistory, progress, history, chestHistory, lastId, luckyChances, luckyEnd, seen, lookedAt);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

using Cost = GACHAENUMERATION;
using Execute = ApiGachaExecute;

const Part<SummoningHistory> summoned("summonings");

// --- Rates

// Who may come: neither the hero nor those who are found elsewhere.
bool CanBeSummoned(const ITEMCHARACTER& item) {
    const CHARACTER& unit = Row(Accessor::Character, item.characterId);
    return unit.baseId != CHARACTERBASE::EP2_Hero && unit.baseId != CHARACTERBASE::EP2_Heroine &&
           !Row(Accessor::CharacterBase, unit.baseId).isLimitedCharacter;
}

// A unit stands in the list of every rarity from its least to its highest: one from 3 to 5 is in
// three lists. That is why a draw has to carry the rarity along with the unit.
std::vector<uint32_t> ListCharacters(int32_t rarity) {
    std::vector<uint32_t> units;
    for (const ITEMCHARACTER& item : Rows(Accessor::ItemCharacter))
        if (const CHARACTER& unit = Row(Accessor::Character, item.characterId);
            CanBeSummoned(item) && unit.minRarelity <= rarity && rarity <= unit.maxRarelity)
            units.push_back(item.characterId);
    return units;
}

// The category is what remains of the uid without its last eight digits: 400000012 belongs to
// category 4. The two universal symbols are left out.
std::vector<uint32_t> ListSymbols(int32_t rarity, int32_t category) {
    std::vector<uint32_t> symbols;
    for (const SYMBOL& symbol : Rows(Accessor::Symbol))
        if (symbol.rarelity == rarity && int32_t(symbol.uid / 100000000) == category && symbol.uid != SYMBOL::UNIVERSAL_WEAPON_SYMBOL &&
            symbol.uid != SYMBOL::UNIVERSAL_SOUL_SYMBOL)
            symbols.push_back(symbol.uid);
    return symbols;
}

constexpr int32_t Percent = 1'000'000;  // ratios are told in millionths of it

std::string ToText(int32_t ratio) {  // "3.0", "0.182"
    // Cuts after three decimals without rounding: 181'818 becomes "0.181". Zeros at the end go,
    // but one digit stays after the point, so 3'000'000 ends as "3.0".
    std::string text = Format("{0}.{1:000}", {ratio / Percent, ratio % Percent / 1000});
    while (text.ends_with("0") && !text.ends_with(".0")) text.pop_back();
    return text;
}

// Adds a band for the rarity and splits it among the ids by weight. A favourite weighs 2, others
// 1: 3 percent among one favourite and three others gives 3'000'000 * 2 / 5 = 1'200'000 to the
// first and 600'000 to each of the rest.
template <class Prize>
void Share(int32_t percent, int32_t rarity, const std::vector<uint32_t>& ids, const std::vector<uint32_t>& favourites,
           List<NwoGachaRatioCategory>& bands, List<Prize>& prizes) {
    // With nobody to share it the band is left out altogether, which also keeps the division by
    // all away from 0.
    if (percent == 0 || ids.empty()) return;
    const int32_t ratio = percent * Percent;
    bands.push_back({.rarelity = rarity, .ratio = ratio, .ratio_text = ToText(ratio)});
    auto weigh = [&](uint32_t id) { return std::ranges::count(favourites, id) ? 2 : 1; };
    int32_t all = 0;
    for (uint32_t id : ids) all += weigh(id);
    for (uint32_t id : ids) {
        Prize& prize = prizes.emplace_back();
        prize.item_id = int32_t(id);
        // What the division drops belongs to nobody. Draw sums the ratios as they stand here, so
        // its roll still ends on a prize.
        prize.ratio = ratio * weigh(id) / all;
        prize.ratio_text = ToText(prize.ratio);
        prize.num = prize.level = 1;
        prize.is_pickup_item = weigh(id) > 1;
        if constexpr (requires { prize.rarelity; }) prize.rarelity = rarity;
    }
}

NwoGachaRatioInfo MakeRates(const Summoning& offer, const Chances& chances, int32_t count) {
    NwoGachaRatioInfo info;
    info.count = count;
    for (const Chance& chance : chances) {
        Share(chance.character, chance.rarity, ListCharacters(chance.rarity), offer.favourites, info.character, info.character_list);
        Share(chance.weapon, chance.rarity, ListSymbols(chance.rarity, ITEMCATEGORY::WeaponSymbol), {}, info.weapon_symbol,
              info.weapon_symbol_list);
        Share(chance.soul, chance.rarity, ListSymbols(chance.rarity, ITEMCATEGORY::SoulSymbol), {}, info.soul_symbol,
              info.soul_symbol_list);
    }
    for (NwoGachaRatioCharacter& prize : info.character_list) {
        if (offer.favourites.empty() || uint32_t(prize.item_id) != offer.favourites[0]) continue;
        prize.weapon_symbol_id = int32_t(offer.favouriteWeapon);
        prize.flg_symbol = offer.favouriteWeapon != 0;
    }
    // Draw walks through symbol_list, so a symbol that stood just in the weapon or soul list could
    // never be drawn.
    info.symbol_list = info.weapon_symbol_list;
    info.symbol_list.insert(info.symbol_list.end(), info.soul_symbol_list.begin(), info.soul_symbol_list.end());
    // Weapons and souls of one rarity are told together here: 4 and 3 percent make a band of 7. A
    // sum of 0 gets none.
    for (const Chance& chance : chances)
        if (const int32_t ratio = (chance.weapon + chance.soul) * Percent)
            info.symbol.push_back({.rarelity = chance.rarity, .ratio = ratio, .ratio_text = ToText(ratio)});
    return info;
}

// DrawByRates draws count times from each entry, so the counts must add up to the button's: 10
// with last filled gives 9 and 1.
List<NwoGachaRatioInfo> MakeRates(const Summoning& offer, const SummoningButton& button, const Chances& chances) {
    if (button.last.empty()) return {MakeRates(offer, chances, button.count)};
    return {MakeRates(offer, chances, button.count - 1), MakeRates(offer, button.last, 1)};
}

// --- Draws

uint32_t FindItem(uint32_t characterId) {
    // The rates name units by character id, whereas Player::Give is handed items. A unit without
    // an item gives 0.
    const auto items = Rows(Accessor::ItemCharacter);
    const auto item = std::ranges::find(items, characterId, &ITEMCHARACTER::characterId);
    return item == items.end() ? 0 : item->uid;
}

// Takes note of what was drawn in the reply and in the history.
class Hand {
public:
    // Keeps references, so player and reply must outlive it. isChest picks which of the two
    // histories is written.
    Hand(Player& player, Execute::Response& reply, bool isChest) : player(player), reply(reply), isChest(isChest) {}

    void Take(const Drawn& drawn, int64_t num = 1) {
        NwoGachaResult& result = reply.replace.gacha_result_list.emplace_back();
        result.category = int32_t(drawn.item / 100000000);
        result.num = num;
        result.is_prize = drawn.isPickup;
        // What was given is read from the back of gains just below, so nothing else may be given
        // in between.
        player.Give(drawn.item, num, gains, drawn.rarity);
        int32_t rarity = 0;
        switch (uint32_t(result.category)) {
            case ITEMCATEGORY::Character:
                result.user_character_id = uint32_t(gains.units.back().id);
                rarity = gains.units.back().rarelity;
                break;
            case ITEMCATEGORY::WeaponSymbol:
            case ITEMCATEGORY::SoulSymbol:
                result.user_symbol_id = uint32_t(gains.symbols.back().user_symbol_id);
                rarity = Row(Accessor::Symbol, drawn.item).rarelity;
                break;
            case ITEMCATEGORY::Zenbel: result.zenbel_id = gains.zenbels.back().zenbel_id; break;
            default: result.item_id = drawn.item;
        }
        Record(drawn.item, num, rarity);
        if (drawn.weapon) {
            player.Give(drawn.weapon, 1, gains);
            result.character_weapon_symbol_id = uint32_t(gains.symbols.back().user_symbol_id);
            Record(drawn.weapon, 1, Row(Accessor::Symbol, drawn.weapon).rarelity);
        }
        // Rarity 3 gives 0, 4 gives 1 and 5 gives 2. Zenbels and plain items keep rarity 0 and so
        // get 0 as well. A weapon brought along does not count.
        result.production_type = std::clamp(rarity - 3, 0, 2);
        best = std::max(best, result.production_type);
    }

    // How it is staged: the book and its keeper tell a little of what is to come, and not always the same. Now and then the only
    // one of the rarest hides among the others, and its light gives it away.
    void Finish() {
        constexpr int32_t Rare = 1, Rarest = 2;
        auto& results = reply.replace.gacha_result_list;
        const auto hidden = std::ranges::find(results, Rarest, &NwoGachaResult::production_type);
        // Takes exactly one Rarest result, a character, and then a chance of one in three. The
        // count stands first because hidden is the end of the list when there is none.
        const bool hides = std::ranges::count(results, Rarest, &NwoGachaResult::production_type) == 1 &&
                           hidden->category == int32_t(ITEMCATEGORY::Character) && RandomBetween(1, 3) == 1;
        if (hides) hidden->production_type = Rare;
        // best still holds the value from before the hiding, so a hidden one can light up the
        // book.
        const bool isBookBright = best == Rarest && RandomBetween(1, 2) == 1;
        reply.replace.present = true;
        reply.replace.type_book = best > 0 ? 1 : 0;
        reply.replace.type_book_color = isBookBright;
        // If the book did not give the hidden one away, this must. Otherwise anything from 0 to
        // best may come, so the staging never promises more than was drawn.
        reply.replace.type_production = hides && !isBookBright ? Rarest : int32_t(RandomBetween(0, best));
        gains.Tell(reply);
        reply.update.character_list.present = reply.update.character_base_list.present = true;
    }

    // Open to others: Pay notes what was spent, and medals and bonuses are given into it too.
    // Finish tells all of it, so it must come after them.
    Gains gains;

private:
    void Record(uint32_t item, int64_t num, int32_t rarity) {
        SummoningHistory& own = summoned(player);
        List<NwoGachaHistory>& history = isChest ? own.chestHistory : own.history;
        history.insert(
            history.begin(),
            {.history_id = ++own.lastId, .item_id = int32_t(item), .get_date = Now(), .rarelity = rarity, .level = 1, .num = num});
        // New entries go in at the front, so cutting at the end drops the oldest. Each history has
        // this limit for itself.
        constexpr size_t Longest = 200;
        if (history.size() > Longest) history.resize(Longest);
    }

    Player& player;
    Execute::Response& reply;
    const bool isChest;
    int32_t best = 0;
};

// --- Offers

const Summoning* FindOffer(int32_t gachaId) {
    const auto& offers = World<Summonings>().summonings;
    // Ids start at 1: with five offers 1 to 5 are found, whereas 0, negative and larger ones give
    // null.
    return gachaId > 0 && size_t(gachaId) <= offers.size() ? &offers[size_t(gachaId) - 1] : nullptr;
}
// Measures the distance from the first offer, so it needs the very element of the world's list; a
// copy would give a meaningless id.
int32_t GetGachaId(const Summoning& offer) { return int32_t(&offer - World<Summonings>().summonings.data()) + 1; }

// Adds an entry when a schedule is asked for the first time. That may move the others in memory,
// so a reference from here must not be kept across a call for another offer.
SummoningProgress& GetProgress(Player& player, const Summoning& offer) {
    auto& all = summoned(player).progress;
    auto known = std::ranges::find(all, offer.schedule, &SummoningProgress::schedule);
    if (known != all.end()) return *known;
    SummoningProgress& first = all.emplace_back();
    first.schedule = offer.schedule;
    return first;
}

// Some come for a few days every second week.
struct Period {
    // Without values it stands for an offer that stays. Callers take a start of 0 as the sign of
    // one without limit.
    int64_t start = 0, end = std::numeric_limits<int32_t>::max();
    bool IsNow() const { return start <= Now() && Now() < end; }
};
Period GetPeriod(const Summoning& offer) {
    const int64_t length = Row(Accessor::GachaSchedule, uint32_t(offer.schedule)).limited_time;
    // Rounds down to a whole pair of weeks: in the middle of the sixth week since time 0 that is
    // the start of the fifth. An offer of three days is over by then and returns with the seventh.
    const int64_t start = Now() / (2 * Week) * (2 * Week);
    return length ? Period{start, start + length} : Period();
}

// One that comes again is new again.
bool IsNew(const SummoningHistory& own, const Summoning& offer) {
    // A limited offer that began after the last look is new even though it was seen in an earlier
    // period. Others start at 0, so for them seen alone decides.
    return GetPeriod(offer).start > own.lookedAt || !std::ranges::count(own.seen, offer.schedule);
}

// Each step can be taken once; after the last the offer is closed for this player. GetProgress may
// add an entry, hence the player cannot be const.
bool IsOpen(Player& player, const Summoning& offer) {
    return GetPeriod(offer).IsNow() && (offer.steps.empty() || size_t(GetProgress(player, offer).steps) < offer.steps.size());
}

int32_t CountLeft(const ChestStep& step, const SummoningProgress& progress, size_t prize) {
    return step.prizes[prize].times - (prize < progress.drawn.size() ? progress.drawn[prize] : 0);
}
int32_t CountLeft(const ChestStep& step, const SummoningProgress& progress) {
    int32_t left = 0;
    for (size_t prize = 0; prize < step.prizes.size(); ++prize) left += CountLeft(step, progress, prize);
    return left;
}

NwoGachaButton MakeButton(const Summoning& offer, const SummoningButton& button, int32_t id, int32_t bonuses) {
    const Summonings& world = World<Summonings>();
    NwoGachaButton record;
    record.gacha_button_id = id;
    record.ticket_id = int32_t(button.ticket);
    record.ticket_cost = button.ticket ? button.ticketCost : 0;
    record.cost_type = button.costType;
    record.cost = button.cost;
    record.discount = button.discount;
    record.total_count = button.count;
    record.name = button.count == 1 ? "Once" : std::to_string(button.count) + " times";
    record.bonus_left = button.bonusTimes - bonuses;
    record.bonus_disp_position = button.bonusSide;
    record.bonus_resource_name = record.bonus_left > 0 ? button.bonusPicture : Text("");
    // Chests have no fixed rates; the odds follow from what is left, which MakeChest tells.
    if (offer.chest.empty()) record.ratio_list = MakeRates(offer, button, world.chances);
    if (offer.isLucky) record.onechance_ratio_list = MakeRates(offer, button, world.luckyChances);
    if (button.choice)
        for (uint32_t unit : ListCharacters(button.choice)) {
            NwoCharacter& choice = record.specify_discharge_character_list.emplace_back();
            choice.char_id = int32_t(unit);
            choice.rarelity = button.choice;
            choice.level = 1;
        }
    return record;
}

List<NwoGachaBoxPrize> MakeChest(const Summoning& offer, const SummoningProgress& progress) {
    List<NwoGachaBoxPrize> steps;
    for (const ChestStep& step : offer.chest) {
        NwoGachaBoxPrize& record = steps.emplace_back();
        record.step = int32_t(steps.size());
        auto fill = [&](auto& prize, size_t place) {
            const ChestPrize& own = step.prizes[place];
            prize.total = own.times;
            // At chestStep 2, step 1 shows 0 of everything, step 3 all of it, and step 2 what the
            // draws have left.
            prize.quantity = record.step < progress.chestStep   ? 0
                             : record.step > progress.chestStep ? own.times
                                                                : CountLeft(step, progress, place);
            prize.num = own.num;
            prize.is_pickup_item = own.item == step.pickup;
        };
        for (size_t place = 0; place < step.prizes.size(); ++place) {
            const uint32_t item = step.prizes[place].item;
            if (const ITEMCHARACTER* unit = Find(Accessor::ItemCharacter, item)) {
                NwoGachaRatioCharacter& prize = record.character_list.emplace_back();
                fill(prize, place);
                prize.item_id = int32_t(unit->characterId);
                prize.rarelity = std::max<int32_t>(Row(Accessor::Character, unit->characterId).minRarelity, 3);
                prize.level = 1;
                if (prize.is_pickup_item) record.pickup_item_id = prize.item_id;
            } else if (Find(Accessor::Symbol, item)) {
                NwoGachaRatioSymbol& prize =
                    (item / 100000000 == ITEMCATEGORY::SoulSymbol ? record.soul_symbol_list : record.weapon_symbol_list).emplace_back();
                fill(prize, place);
                prize.item_id = int32_t(item);
                prize.level = 1;
                if (prize.is_pickup_item) record.pickup_item_id = prize.item_id;
            } else {
                NwoGachaRatioItem& prize = record.item_list.emplace_back();
                fill(prize, place);
                prize.item_id = item;
                if (prize.is_pickup_item) record.pickup_item_id = int32_t(item);
            }
        }
    }
    return steps;
}

NwoGachaParam MakeOffer(Player& player, const Summoning& offer) {
    const SummoningProgress& progress = GetProgress(player, offer);
    const Period period = GetPeriod(offer);
    NwoGachaParam record;
    record.schedule_id = offer.schedule;
    record.gacha_id = record.priority = GetGachaId(offer);
    record.name = offer.name;
    // The default Period starts at 0 and ends far in the future; for such an offer 0 is told as
    // the end.
    record.is_limited_gacha = period.start != 0;
    record.end_date = record.is_limited_gacha ? period.end : 0;
    record.is_onechance = offer.isLucky;
    record.round_count = 1;
    for (const SummoningButton& button : offer.buttons) {
        const size_t place = record.button_list.size();
        record.button_list.push_back(
            MakeButton(offer, button, int32_t(place) + 1, place < progress.bonuses.size() ? progress.bonuses[place] : 0));
    }
    if (!offer.buttons.empty() && offer.chest.empty())
        for (uint32_t unit : offer.favourites.empty() ? ListCharacters(5) : offer.favourites)
            record.introduction_list.push_back({.category = ITEMCATEGORY::Character, .id = unit, .level = 1, .potential = 0});
    if (!offer.steps.empty()) {
        record.step = progress.steps + 1;
        record.featured_prize = int32_t(offer.featured);
        record.step_info.present = true;
        List<NwoGachaStepBase>& steps = record.step_info.step_dict[std::to_string(offer.schedule)];
        for (const SummoningButton& step : offer.steps) {
            steps.push_back({.step = int32_t(steps.size()) + 1, .info_message = step.info, .resource_name = step.picture});
            const auto number = int32_t(steps.size());
            record.step_info.button_dict[std::to_string(number)] = {MakeButton(offer, step, number, 0)};
            // Only the step that is due can be bought: with two taken, step and button id are 3,
            // and Execute accepts place 2 alone.
            if (number == record.step) record.button_list = {MakeButton(offer, step, number, 0)};
        }
        record.specify_ranking_list = offer.mostChosen;
        record.specify_ranking_display_start_time = offer.mostChosen.empty() ? 0 : 1;
    }
    if (!offer.chest.empty()) {
        record.step = progress.chestStep;
        record.box_set_no = progress.chest;
        record.box_prize_list = MakeChest(offer, progress);
        record.is_get_pickup_item = progress.chestStep > int32_t(offer.chest.size());
    }
    return record;
}

// --- Taking one

void Pay(Player& player, const SummoningButton& button, int32_t count, bool isUseTicket, Gains& gains) {
    const bool isTicketOnly = button.costType == Cost::CostTypeTicketOnly || button.costType == Cost::CostTypeAntCoin;
    // A ticket is taken if the offer knows no other price, or if the player wants it and has at
    // least one. Having too few then refuses the purchase; it does not fall back on gems.
    if (isTicketOnly || (isUseTicket && button.ticket && player.Count(button.ticket) > 0)) {
        // The price of one draw first, then times the draws: 10 tickets for 10 draws come to 3
        // when the chest step holds just 3 more.
        const int32_t cost = button.ticketCost / button.count * count;
        if (player.Count(button.ticket) < cost) Refuse(Execute::ERROR_SHOTAGE_TICKET, "You do not have enough for this.");
        gains.items.push_back(player.Spend(button.ticket, cost));
    } else {
        if (player.CountGems() < button.cost) Refuse(Execute::ERROR_SHOTAGE_TICKET, "You don't have enough gems.");
        player.SpendGems(button.cost, gains.items);
    }
}

// For what may still come: a chest may hold things alone by now.
void CheckRoom(const Player& player, const Summoning& offer, const SummoningProgress& progress) {
    auto mayCome = [&](const auto& table) {
        if (offer.chest.empty()) return true;
        const ChestStep& step = offer.chest.at(size_t(progress.chestStep) - 1);
        for (size_t prize = 0; prize < step.prizes.size(); ++prize)
            if (CountLeft(step, progress, prize) > 0 && Find(table, step.prizes[prize].item)) return true;
        return false;
    };
    const bool units = player.GetRoomForUnits() <= 0 && mayCome(Accessor::ItemCharacter),
               symbols = player.GetRoomForSymbols() <= 0 && mayCome(Accessor::Symbol);
    // Both together come first, since either check alone would hide the other.
    if (units && symbols) Refuse(Execute::ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT, "You have no room for more characters and symbols.");
    if (units) Refuse(Execute::ERROR_CHARACTER_POSSESSION_LIMIT, "You have no room for more characters.");
    if (symbols) Refuse(Execute::ERROR_SYMBOL_POSSESSION_LIMIT, "You have no room for more symbols.");
}

void DrawByRates(Player& player, const Summoning& offer, const SummoningButton& button, const Execute::Request& request, Hand& hand,
                 Execute::Response& reply) {
    const Summonings& world = World<Summonings>();
    SummoningHistory& own = summoned(player);
    const bool isLucky = request.is_onechance && offer.isLucky;
    if (isLucky && (own.luckyChances <= 0 || own.luckyEnd <= Now())) Refuse(Execute::ERROR_ONECHANCE_ENDED, "The lucky hour is over.");
    // One chance pays for the whole button, however many draws it has.
    if (isLucky) --own.luckyChances;
    for (const NwoGachaRatioInfo& rates : MakeRates(offer, button, isLucky ? world.luckyChances : world.chances))
        for (int32_t draw = 0; draw < rates.count; ++draw) hand.Take(Draw(rates));
    // Comes on top of the draws. The id is from the request, so it has to be in the list that
    // MakeButton tells.
    if (button.choice) {
        const auto chosen = uint32_t(request.specify_discharge_id);
        if (!std::ranges::count(ListCharacters(button.choice), chosen)) throw Refusal{ApiCore::ERROR_VALIDATION};
        hand.Take({.item = FindItem(chosen), .rarity = button.choice, .isPickup = true});
    }
    player.Give(ITEMSTACKEXCHANGE::GachaMedal, button.count, hand.gains);
    reply.replace.flag_retry = offer.steps.empty();
}

// Draws stay within one step: 10 wanted with 4 left gives 4. Execute asks before Pay, so that the
// ticket price fits.
int32_t CountChestDraws(const Summoning& offer, const SummoningProgress& progress, int32_t wanted) {
    return std::min(wanted, CountLeft(offer.chest.at(size_t(progress.chestStep) - 1), progress));
}

// Whatever was drawn is gone. An empty step leads to the next, and the last one to a new chest.
void DrawFromChest(Player& player, const Summoning& offer, int32_t count, Hand& hand, Execute::Response& reply) {
    SummoningProgress& progress = GetProgress(player, offer);
    const ChestStep& step = offer.chest.at(size_t(progress.chestStep) - 1);
    // drawn is empty at a new step, and the index below needs a place for each prize. Counts
    // already there stay.
    progress.drawn.resize(step.prizes.size());
    Maybe<NwoGachaBoxResult>& box = reply.replace.gacha_box_result;
    box.present = true;
    for (; count > 0; --count) {
        // Each copy left is one ticket. With 1, 3 and 6 left, ticket 5 becomes 4, then 1, then -5
        // and so takes the third prize. A prize that is used up subtracts 0 and is passed over.
        // count must not exceed what is left, or the range would be empty.
        int64_t ticket = RandomBetween(1, CountLeft(step, progress));
        size_t prize = 0;
        while ((ticket -= CountLeft(step, progress, prize)) > 0) ++prize;
        ++progress.drawn[prize];
        const ChestPrize& drawn = step.prizes[prize];
        hand.Take({.item = drawn.item, .isPickup = drawn.item == step.pickup}, drawn.num);
        box.is_dischage_pickup_item |= drawn.item == step.pickup;
        if (drawn.item != ITEMCONSUMABLE::GachaOnechance) continue;
        SummoningHistory& own = summoned(player);
        constexpr int64_t Chances = 3;
        // Chances still running are added to: 2 left make 5. Those whose hour has passed are
        // dropped, and the hour starts anew in either case.
        own.luckyChances = (own.luckyEnd > Now() ? own.luckyChances : 0) + Chances;
        own.luckyEnd = Now() + Hour;
        auto& told = reply.replace.gacha_onechance;
        told.present = true;
        told.num = own.luckyChances;
        told.ended_at = own.luckyEnd;
        told.parameter = uint32_t(Hour);
    }
    box.gacha_schedule_id = offer.schedule;
    const bool isEmpty = CountLeft(step, progress) == 0;
    if (isEmpty) {
        // The counts belong to the step that was emptied; if kept, they would be taken for those
        // of the next.
        progress.drawn.clear();
        // With three steps, emptying the third makes 4, which is past the end, so the next chest
        // begins at step 1.
        if (++progress.chestStep > int32_t(offer.chest.size())) {
            progress.chestStep = 1;
            box.next_gacha_box_set_no = ++progress.chest;
        }
    }
    box.next_gacha_step = progress.chestStep;
    for (const SummoningButton& button : offer.buttons)
        box.next_gacha_button.push_back({.gacha_button_id = int32_t(box.next_gacha_button.size()) + 1,
                                         .total_count = isEmpty ? 0 : button.count,
                                         .ticket_cost = button.ticketCost,
                                         .cost = button.cost});
    reply.replace.flag_retry = true;
}

}  // namespace

// Rolls one prize in two rounds over the same lists. The first adds up the ratios, the second
// takes them from the roll until it reaches 0 or less: with 600'000 and 1'200'000, a roll of
// 700'000 leaves 100'000 and then falls below, so the second prize comes.
Drawn Draw(const NwoGachaRatioInfo& rates) {
    int64_t all = 0;
    // Goes through characters, then symbols, and stops at the first prize for which action returns
    // true. An empty Drawn means that none did.
    auto forEach = [&](auto&& action) {
        for (const NwoGachaRatioCharacter& prize : rates.character_list)
            if (action(prize))
                return Drawn{FindItem(uint32_t(prize.item_id)), prize.rarelity, uint32_t(prize.weapon_symbol_id), prize.is_pickup_item};
        for (const NwoGachaRatioSymbol& prize : rates.symbol_list)
            if (action(prize)) return Drawn{.item = uint32_t(prize.item_id), .isPickup = prize.is_pickup_item};
        return Drawn();
    };
    forEach([&](const auto& prize) {
        all += prize.ratio;
        return false;
    });
    // Starts from 1 so that a prize with ratio 0 cannot be hit, and ends at the true sum, which
    // may lie below 100 percent after the divisions.
    int64_t left = RandomBetween(1, all);
    return forEach([&](const auto& prize) { return (left -= prize.ratio) <= 0; });
}

List<NwoGachaParam> GetLimitedSummonings() {
    List<NwoGachaParam> limited;
    for (const Summoning& offer : World<Summonings>().summonings) {
        const Period period = GetPeriod(offer);
        if (!period.start || !period.IsNow()) continue;
        NwoGachaParam& record = limited.emplace_back();
        record.schedule_id = offer.schedule;
        record.gacha_id = GetGachaId(offer);
        record.name = offer.name;
        record.end_date = period.end;
        record.is_limited_gacha = true;
    }
    return limited;
}

bool HasNewChest(const Player& player) {
    // DrawFromChest leaves this very state after the last step of a chest: the next number, step 1
    // and no counts. The first draw from the new chest ends it.
    return std::ranges::any_of(summoned(player).progress,
                               [](const SummoningProgress& one) { return one.chest > 1 && one.chestStep == 1 && one.drawn.empty(); });
}

// What does not stay for long comes first.
NwoGachaDecoration GetNewSummoning(const Player& player) {
    constexpr uint32_t Stars = 1, Law = 2;
    for (const bool isLimited : {true, false})
        for (const Summoning& offer : World<Summonings>().summonings)
            if (const Period period = GetPeriod(offer);
                period.IsNow() && (period.start != 0) == isLimited && IsNew(summoned(player), offer))
                return {uint32_t(GetGachaId(offer)), isLimited ? Law : Stars, true};
    return {};
}

static const Feature summonings([](Game& game) {
    game.On<ApiGachaCatalog>([](Player* player, const ApiGachaCatalog::Request&, ApiGachaCatalog::Response& reply) {
        SummoningHistory& own = summoned(*player);
        reply.replace.present = reply.replace.gacha_list.present = true;
        for (const Summoning& offer : World<Summonings>().summonings) {
            if (!IsOpen(*player, offer)) continue;
            reply.replace.gacha_list.push_back(MakeOffer(*player, offer));
            if (!std::ranges::count(own.seen, offer.schedule)) own.seen.push_back(offer.schedule);
        }
        own.lookedAt = Now();
        if (own.luckyEnd > Now() && own.luckyChances > 0) reply.replace.gacha_onechance = NwoGachaOnechance{own.luckyChances, own.luckyEnd};
    });
    game.On<ApiGachaBoxupdate>([](Player* player, const ApiGachaBoxupdate::Request& request, ApiGachaBoxupdate::Response& reply) {
        const Summoning* offer = FindOffer(request.gacha_id);
        // The id is just a place in the list, so the schedule must fit too; otherwise an old id
        // could reach another offer.
        if (!offer || offer->schedule != request.schedule_id || offer->chest.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.replace.present = true;
        reply.replace.gacha_list = MakeOffer(*player, *offer);
    });
    game.On<Execute>([](Player* player, const Execute::Request& request, Execute::Response& reply) {
        const Summoning* offer = FindOffer(request.gacha_id);
        if (!offer || offer->schedule != request.schedule_id) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (!IsOpen(*player, *offer)) Refuse(Execute::ERROR_OUT_OF_TRIM, "This summoning is over.");
        SummoningProgress& progress = GetProgress(*player, *offer);
        const auto& buttons = offer->steps.empty() ? offer->buttons : offer->steps;
        const int64_t place = int64_t(request.gacha_button_id) - 1;
        // Id 0 gives place -1 and is refused before size_t would turn it into a huge number. With
        // steps only the one that is due passes.
        if (place < 0 || size_t(place) >= buttons.size() || (!offer->steps.empty() && place != progress.steps))
            throw Refusal{ApiCore::ERROR_VALIDATION};
        const SummoningButton& button = buttons[size_t(place)];
        // Comes before Pay, so that nothing is spent when there is no room.
        CheckRoom(*player, *offer, progress);

        const bool isChest = !offer->chest.empty();
        // A chest takes the number that the client asks for, cut to what the step holds; 0 means
        // the button's own.
        const int32_t count = isChest ? CountChestDraws(*offer, progress, request.count > 0 ? request.count : button.count) : button.count;
        Hand hand(*player, reply, isChest);
        Pay(*player, button, count, request.is_use_ticket, hand.gains);
        if (isChest) DrawFromChest(*player, *offer, count, hand, reply);
        else DrawByRates(*player, *offer, button, request, hand, reply);

        // Grows to one place per button but never shrinks. place was checked against buttons, so
        // the index below fits.
        progress.bonuses.resize(std::max(progress.bonuses.size(), buttons.size()));
        // Counts purchases, not draws: with bonusTimes 2, the first two on this button bring the
        // bonus, however many draws each has.
        if (int32_t& had = progress.bonuses[size_t(place)]; had < button.bonusTimes) {
            ++had;
            player->Give(button.bonus.item_id, button.bonus.num, hand.gains);
            reply.replace.bonus_list = {MakeItem(button.bonus.item_id, button.bonus.num)};
        }
        // Comes before IsOpen and MakeOffer below, so that the reply shows the next step, or none
        // once the last is taken.
        if (!offer->steps.empty()) ++progress.steps;
        Count(*player, ACHIEVEMENTCATEGORY::PlayAnyGachaCount, 0, count);
        Count(*player, ACHIEVEMENTCATEGORY::GachaPlayCount, uint32_t(offer->schedule), count);
        hand.Finish();
        reply.replace.next_gacha_id = request.gacha_id;
        if (IsOpen(*player, *offer)) reply.replace.next_gacha_param = MakeOffer(*player, *offer);
    });
    game.On<ApiGachaHistory>([](Player* player, const ApiGachaHistory::Request& request, ApiGachaHistory::Response& reply) {
        const SummoningHistory& own = summoned(*player);
        const List<NwoGachaHistory>& history = request.history_type == Cost::HistoryTypeBox ? own.chestHistory : own.history;
        // page_no counts from 0: with 20 to a page, page 2 begins at place 40. A page past the end
        // comes back empty.
        const size_t page = Row(Accessor::GachaConstant, GACHACONSTANT::HistoryListMax).value, first = request.page_no * page;
        reply.replace.present = reply.replace.history_list.present = true;
        reply.replace.history_count = uint32_t(history.size());
        for (size_t i = first; i < std::min(history.size(), first + page); ++i) reply.replace.history_list.push_back(history[i]);
    });
});

}  // namespace Orvane::Sample
