// A new player's first evenings on the sample game's real rules, each after a new login. The computer leads every battle; besides, the player does
// what a sensible one does: takes presents and missions, raises whoever fights, summons, feeds the Zenbel, barters, joins a guild, and plays the next
// story as long as the game does not warn of it. Three evenings stand for all; a whole month is played by three players, and tells of each week:
//
//     ORVANE_MONTH=1 ORVANE_EVENING=7 ./test '*Month*'    7 names the chances
#include "SampleGame.h"

#include "../battle/PlayedByComputer.h"
#include "battle_view/flow/Result.h"
#include "data/Battle.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LoginData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "engine/Random.h"
#include "net/api/Achievement.h"
#include "net/api/Ant.h"
#include "net/api/Board.h"
#include "net/api/Character.h"
#include "net/api/Friend.h"
#include "net/api/Gacha.h"
#include "net/api/GranWars.h"
#include "net/api/Guild.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Present.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "net/api/Shop.h"
#include "net/api/Symbol.h"
#include "net/api/Zenbel.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "screens/common/BattleOf.h"
#include "screens/quest/QuestCost.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Shop.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane::Battle {
namespace {

using Kind = QUESTENUMERATION;
using Sample::Mode, Sample::Phase;
constexpr uint32_t Gems = ITEMNUMERIC::CashPointFree, Sulmet = ITEMNUMERIC::Sulmet, Scroll = ITEMSTACK::StarScroll;
constexpr uint32_t BlankWeapon = ITEMSTACKSYMBOLFRAGMENT::UNIVERSAL_WEAPON_SYMBOL_FRAGMENT,
                   BlankSoul = ITEMSTACKSYMBOLFRAGMENT::UNIVERSAL_SOUL_SYMBOL_FRAGMENT;

// One way of counting for Sulmet, gems, books and fragments alike. It is asked anew before each
// expense, since every order may change the purse.
int64_t Own(uint32_t item) { return ItemUtility::GetItemCount(item); }
const CHARACTER& KindOf(const NwoCharacter& unit) { return RowOrEmpty(Accessor::Character, uint32_t(unit.char_id)); }
bool IsOf(const NwoCharacter& unit, ArmyId army) { return KindOf(unit).army == uint8_t(army); }
// Rarity counts from 1 and the table from 0, so rarity 3 reads entry 2. A rarity of 0 must not
// come in here, as the unsigned subtraction would wrap round. The row is returned as a copy.
CHARACTERRARELITY StarsOf(int32_t rarity) { return Accessor::CharacterRarelity[uint32_t(rarity) - 1]; }
// Serves units and symbols alike. One without any strength values counts as 0 and so sorts behind
// the others.
int32_t WorthOf(const auto& owned) { return owned.strength_value_list.empty() ? 0 : int32_t(owned.strength_value_list[0]); }
// The number sets both the seed and the second at which the first evening begins. Without the
// variable it is 1; text that is no number gives 0.
int GetChances() { return std::getenv("ORVANE_EVENING") ? std::atoi(std::getenv("ORVANE_EVENING")) : 1; }

// One kind of player. A day of the week is the number of days since Unix time began, modulo 7, so
// 0 is the weekday of its very first day.
struct Habit {
    std::string name;
    int evenings, minutes;
    std::set<int> missed = {};  // days of the week
};

// Plays one new account through all its evenings. The replies change the session, the getters read
// it anew, and the fields at the end carry the tallies from one evening to the next. SpendEvening
// leads: it grows the party, then lets Choose, PlayQuest and Fight use up the minutes. Organise
// has to run before strength or GetWorth mean anything for the present party.
struct Month : SampleGame, testing::WithParamInterface<Habit> {
    Month() : SampleGame(Sample::Server::Beginning::New) {
        StartChance(uint64_t(GetChances()));
        // Twenty hours on, plus seven seconds for each number of the chances: 7 gives 72,049
        // seconds. As chance follows the clock too, the seconds make a difference besides the
        // seed.
        Clock::Advance(20 * 3600 + GetChances() * 7);
        ApiGachaTutorialep2 companion;
        companion.request.specify_discharge_id = CHARACTER::Mirela;
        EXPECT_EQ(Send(companion), 0);
    }

    // The campaigns are fetched and applied after each login, so that the boosts reckoned with are
    // those of this evening.
    void LogIn() {
        play.LogIn();
        session.res_url.clear();
        ApiHomeNotice campaigns;
        EXPECT_EQ(Send(campaigns), 0);
        Global::ApplyBoostInfoByApiHomeNotice(campaigns);
    }

    // Sends one request and answers with the result, where 0 is success. The Api has to be named
    // by the caller, as it cannot be deduced from its nested Request. Many callers merely try
    // something and ignore the answer.
    template <class Api>
    int32_t Order(typename Api::Request request) {
        Api api;
        api.request = std::move(request);
        return Send(api);
    }

    // --- What waits to be taken

    void Take() {
        ApiPresentList presents;
        ApiPresentReceive::Request gifts;
        EXPECT_EQ(Send(presents), 0);
        for (const NwoPresent& present : presents.response->replace.present_list) gifts.target_present_ids.push_back(present.present_id);
        // An empty list is not sent at all; the goals below are treated alike.
        if (!gifts.target_present_ids.empty()) Order<ApiPresentReceive>(gifts);

        constexpr uint32_t Completed = 1;
        ApiAchievementCurrentinfo goals;
        ApiAchievementBulkreceived::Request reached;
        EXPECT_EQ(Send(goals), 0);
        // Only goals in the state Completed go into the bulk order; those still under way or
        // already taken are left out.
        for (const NwoAchievement& goal : goals.response->replace.achievement_list)
            if (goal.state == Completed) reached.achievement_ids.push_back(goal.achievement_id);
        if (!reached.achievement_ids.empty()) Order<ApiAchievementBulkreceived>(reached);
        for (int32_t board : {1, 2}) Order<ApiBoardCurrentinfo>({board});
    }

    // --- The party: the strongest of each line, where their side lets them stand

    std::vector<NwoCharacter> GetFighters() const {
        // Works on a copy and sorts it stably, so that equally strong units keep the order of the
        // session. Organise, Barter and GetOffers each call this for themselves and therefore
        // agree on who fights as long as the session stays the same.
        std::vector<NwoCharacter> units = session.char_list, fighters;
        std::ranges::stable_sort(units, std::greater(), WorthOf<NwoCharacter>);
        std::map<uint8_t, int> sworn;
        for (const NwoCharacter& unit : units) {
            const CHARACTER& kind = KindOf(unit);
            const bool isNeutral = !IsOf(unit, ArmyId::Law) && !IsOf(unit, ArmyId::Chaos);
            if (fighters.size() == 8 ||
                std::ranges::any_of(fighters, [&](const NwoCharacter& other) { return KindOf(other).baseId == kind.baseId; }))
                continue;
            // Law and Chaos take at most four each, while neutral units are not counted. With six
            // Law, three Chaos and two neutral units of different lines, the neutral ones weakest,
            // four Law, three Chaos and one neutral are taken. A weaker copy of a line has been
            // passed over before this, so it uses up no place.
            if (isNeutral || ++sworn[kind.army] <= 4) fighters.push_back(unit);
        }
        return fighters;
    }
    std::vector<NwoSymbol> GetWorn(uint32_t category) const {
        std::vector<NwoSymbol> symbols;
        // The first of the nine digits tells the category: 210000005 / 100000000 is 2, a weapon,
        // and 3 is a soul.
        for (const NwoSymbol& symbol : session.symbol_list)
            if (uint32_t(symbol.symbol_id) / 100000000 == category) symbols.push_back(symbol);
        std::ranges::stable_sort(symbols, std::greater(), WorthOf<NwoSymbol>);
        // One symbol for each fighter at most. Whatever falls off the end here counts as not worn,
        // and Barter takes it apart.
        symbols.resize(std::min(symbols.size(), GetFighters().size()));
        return symbols;
    }

    void Organise() {
        std::vector<NwoCharacter> units = GetFighters();
        const std::vector<NwoSymbol> weapons = GetWorn(2), souls = GetWorn(3);
        // Whoever is bound to a side is seated first, and the neutral ones fill what is left. The
        // other way round, a neutral unit could take the fourth place of a side that a bound one
        // still needs. Within both groups the stronger stay in front.
        std::ranges::stable_partition(units, [](const NwoCharacter& unit) { return IsOf(unit, ArmyId::Law) || IsOf(unit, ArmyId::Chaos); });
        ApiPartySet set;
        set.request.party_no = set.request.side_priority = 1;
        NwoParty& party = set.request.update_party_info;
        set.request.update_party_info.present = party.law.present = party.chaos.present = true;
        party.party_number = party.side_priority = 1;
        // Reckoned from nothing on each call, from exactly those units and symbols that are put
        // into the party. GetWorth and the printed lines use this sum until the next call.
        strength = 0;
        for (size_t i = 0; i < units.size(); ++i) {
            // A neutral unit goes to the smaller side, to Law if they are even, and to whichever
            // is not yet full. With four Law and one Chaos seated, three neutral ones all go to
            // Chaos.
            const bool isLaw = IsOf(units[i], ArmyId::Law) || (!IsOf(units[i], ArmyId::Chaos) && party.law.size() < 4 &&
                                                               (party.law.size() <= party.chaos.size() || party.chaos.size() == 4));
            NwoPartyMember& member = (isLaw ? party.law : party.chaos).emplace_back();
            member.user_character_id = units[i].id;
            strength += WorthOf(units[i]);
            // Unit i gets the i-th best weapon and soul. When there are fewer symbols than units,
            // the last units go without.
            if (i < weapons.size()) member.user_weapon_symbol_id = weapons[i].user_symbol_id, strength += WorthOf(weapons[i]);
            if (i < souls.size()) member.user_soul_symbol_id = souls[i].user_symbol_id, strength += WorthOf(souls[i]);
        }
        for (List<NwoPartyMember>* side : {&party.law, &party.chaos}) {
            // Both sides are filled up to four places, the empty ones included, then numbered 1 to
            // 4, the fourth being the substitute. This comes after the seating, because the
            // seating goes by the size of each side.
            side->resize(4);
            for (size_t i = 0; i < 4; ++i) (*side)[i].number = int32_t(i) + 1, (*side)[i].is_sub = i == 3;
        }
        const std::vector<uint32_t> zenbels = GetZenbels();
        if (!zenbels.empty()) party.law_zenbel = zenbels[0];
        if (zenbels.size() > 1) party.chaos_zenbel = zenbels[1];
        ASSERT_EQ(Send(set), 0);
    }
    // The highest levels first.
    static std::vector<uint32_t> GetZenbels() {
        // The levels are negated so that a plain ascending sort puts the highest first: 5 and 9
        // become -5 and -9, and -9 leads. Equal levels are settled by the lower id, which keeps
        // the answer the same from call to call.
        std::vector<std::pair<int32_t, uint32_t>> levels;
        for (const auto& [id, zenbel] : Global::localData().zenbels) levels.emplace_back(-zenbel->level, uint32_t(id));
        std::ranges::sort(levels);
        std::vector<uint32_t> ids;
        for (const auto& [level, id] : levels) ids.push_back(id);
        return ids;
    }

    // All that fights.
    int32_t GetWorth() const {
        // Starts from the sum of the last Organise, so units or symbols raised since then are not
        // in it yet; the Zenbel levels are read as they are now.
        int32_t worth = strength;
        for (const auto& [id, zenbel] : Global::localData().zenbels) worth += zenbel->level;
        return worth;
    }

    int32_t GetLevel() const {
        int32_t sum = 0, count = 0;
        for (const NwoCharacter& unit : GetFighters()) sum += unit.level, ++count;
        // The average, rounded down. With no fighters the divisor becomes 1 and the answer 0.
        return sum / std::max(count, 1);
    }

    // --- Growth: books for whoever has learnt least, then whatever makes the party stronger for the least Sulmet

    void Study() {
        // Walks over all ids between the two books, whether or not each of them is an item; an id
        // of which nothing is owned is passed by.
        for (uint32_t book = ITEMCONSUMABLE::ExpTicketFireSmall; book <= ITEMCONSUMABLE::ExpTicketAllLarge; ++book) {
            while (Own(book) > 0) {
                constexpr uint32_t AnyElement = 5;
                // Each element has a block of ten ids: an offset of 0 to 9 gives 1, and 40 to 49
                // gives 5, the books for anyone.
                const uint32_t element = (book - ITEMCONSUMABLE::ExpTicketFireSmall) / 10 + 1;
                // Chosen anew for every single book, since the last one may have changed who is
                // lowest or brought somebody to the highest level of their rarity.
                std::vector<NwoCharacter> pupils = GetFighters();
                std::erase_if(pupils, [&](const NwoCharacter& unit) {
                    return (element != AnyElement && KindOf(unit).element != element) ||
                           unit.level >= int32_t(StarsOf(unit.rarelity).lvMax);
                });
                const auto pupil = std::ranges::min_element(pupils, {}, &NwoCharacter::level);
                // Leaves only the loop for this book, and the next kind is tried. Stopping on a
                // refusal matters: the number owned would stay the same and the loop would not
                // end.
                if (pupil == pupils.end() || Order<ApiCharacterLevelup>({pupil->id, {{Sample::MakeItem(book, 1)}}, false}) != 0) break;
            }
        }
    }

    // A possible step of growth, with its order put off until it is chosen. The orders hold ids
    // instead of references, because the lists of the session may have changed by the time they
    // run.
    struct Offer {
        double gain;  // for each Sulmet
        int64_t price;
        std::function<int32_t()> order;
    };
    // Also serves as a mark: a star gets exactly this gain, not divided by its price, and
    // IsSavingFor and Raise recognise it by comparing with it.
    static constexpr double Star = 1000;  // nothing is worth as much

    // Collects the steps for which the level and the items are there, even if the Sulmet is not.
    // The dear ones have to stay in, since IsSavingFor looks for stars that cannot be paid yet;
    // Raise then drops what is too dear.
    std::vector<Offer> GetOffers() {
        std::vector<Offer> offers;
        auto offer = [&](double gain, int64_t price, std::function<int32_t()> order) {
            // The gain is spread over the price: 60 for 300 Sulmet gives 0.2. A free step counts
            // as costing 1, so that nothing is divided by zero.
            offers.push_back({gain / double(std::max<int64_t>(price, 1)), price, std::move(order)});
        };
        for (const NwoCharacter& unit : GetFighters()) {
            const CHARACTER& kind = KindOf(unit);
            // A star can be had only at the highest level of the present rarity, which is why Grow
            // studies before it raises.
            if (unit.rarelity < int32_t(kind.maxRarelity) && unit.level >= int32_t(StarsOf(unit.rarelity).lvMax)) {
                const CHARACTERRARELITY& next = StarsOf(unit.rarelity + 1);
                if (Own(Scroll) >= int64_t(next.needItems[0].num))
                    offers.push_back({Star, next.needSulmet, [this, id = unit.id] {
                                          TellOfTreat();
                                          return Order<ApiCharacterRarelityup>({id});
                                      }});
            }
            if (unit.potential < 4) {
                // The potential itself is the index, so 0 to 3 read the price of the next step,
                // and at 4 there is none left.
                const int64_t price = StarsOf(unit.rarelity).potentialSulmetList[size_t(unit.potential)];
                // A spare copy is used up first; a doll is offered only when there is none. Both
                // count as a gain of 60.
                const auto copy = std::ranges::find_if(session.char_list, [&](const NwoCharacter& other) { return IsSpare(other, unit); });
                if (copy != session.char_list.end())
                    offer(60, price, [this, id = unit.id, other = copy->id] { return Order<ApiCharacterPotentialup>({id, other, 0}); });
                else if (Own(ITEMSTACK::PlatinumDoll) > 0)
                    offer(60, price, [this, id = unit.id] { return Order<ApiCharacterPotentialup>({id, 0, 2}); });
            }
            // An ability of 1 to 4 reads entry 0 to 3 of abilityUp, and a zero in the first entry
            // means that there is nothing to raise. Needed items with the id 0 are empty places
            // and count as fulfilled.
            if (unit.ability >= 1 && unit.ability < 5 && kind.abilityUp[0]) {
                const CHARACTERABILITYUPITEM& price = Accessor::CharacterAbilityUpItem[kind.abilityUp[size_t(unit.ability) - 1]];
                if (std::ranges::all_of(price.needItems,
                                        [](const auto& item) { return item.itemId == 0 || Own(item.itemId) >= int64_t(item.num); }))
                    offer(25 * unit.ability, price.needSulmet, [this, id = unit.id] { return Order<ApiCharacterAbilityup>({id}); });
            }
        }
        for (uint32_t category : {2u, 3u})
            for (const NwoSymbol& symbol : GetWorn(category)) {
                // The level is the index of the next price, so 0 to 9 can be built further and 10
                // is the end.
                if (symbol.level >= 10) continue;
                const SYMBOL& kind = RowOrEmpty(Accessor::Symbol, uint32_t(symbol.symbol_id));
                constexpr uint32_t Unique = SYMBOLRARELITY::UNIQUE_WEAPON_SYMBOL;
                // Unique weapons take their prices from a row of their own instead of the one for
                // their rarity.
                const auto& price = RowOrEmpty(Accessor::SymbolRarelity, kind.specialRarelityPattern == Unique ? Unique : kind.rarelity)
                                        .numeric[size_t(symbol.level)];
                const auto blank = std::ranges::find_if(kind.universal_fragment, [](uint32_t fragment) { return fragment != 0; });
                // The symbol's own fragments and the first blank kind it accepts are counted
                // together: 30 of its own and 25 blanks are enough for a cost of 50.
                if (Own(kind.fragment) + (blank == kind.universal_fragment.end() ? 0 : Own(*blank)) < int64_t(price.costFragment)) continue;
                NwoSymbol next = symbol;
                ++next.level;
                // The gain is reckoned, not guessed: a copy one level higher is measured, and what
                // the symbol is worth now is taken off.
                offer(double(Sample::GetStrengths(next).at(0)) - WorthOf(symbol), price.costSulmet,
                      [this, id = symbol.user_symbol_id] { return Order<ApiSymbolBuild>({id, true, false}); });
            }
        return offers;
    }

    static bool IsSavingFor(const std::vector<Offer>& offers) {
        return std::ranges::any_of(offers, [](const Offer& one) { return one.gain == Star && one.price > Own(Sulmet); });
    }

    // What a star still lacks is saved, but for small things; each evening somebody grows, for as little as it takes.
    bool Raise() {
        // One call makes one step. The offers are made anew each time, since the last step changed
        // prices, stocks and strengths.
        std::vector<Offer> offers = GetOffers();
        const bool isSaving = IsSavingFor(offers);
        // Whatever cannot be paid goes. While a star is being saved for and somebody has grown
        // already, other steps may cost at most a tenth of the purse or 1500, whichever is more:
        // 3000 of 30,000, but 1500 of 8000.
        std::erase_if(offers, [&](const Offer& one) {
            return one.price > Own(Sulmet) ||
                   (isSaving && hasGrown && one.gain < Star && one.price > std::max<int64_t>(1500, Own(Sulmet) / 10));
        });
        // The first growth of an evening with saving on is the cheapest there is, so that the star
        // loses little. Otherwise the best gain for the price wins, and a star that can be paid
        // goes before it.
        const auto best = isSaving && !hasGrown ? std::ranges::min_element(offers, {}, &Offer::price)
                                                : std::ranges::max_element(offers, {}, &Offer::gain);
        if (best == offers.end()) return false;
        const int32_t result = best->order();
        EXPECT_EQ(result, 0);
        hasGrown = true;
        // A refusal ends the loop in Grow; the same offer would otherwise be chosen again and
        // again.
        return result == 0;
    }

    // Another of the same line, with whom one can part.
    bool IsSpare(const NwoCharacter& other, const NwoCharacter& unit) const {
        // The avatar and the two favourites are kept, however weak. Whether the other one stands
        // in the party is not asked here, so Organise has to have put the strongest of the line
        // there first.
        const NwoUserProfile& profile = session.user_profile;
        const std::array favourites{profile.avator_character_id, profile.first_favorite_user_character_id,
                                    profile.second_favorite_user_character_id};
        return other.id != unit.id && KindOf(other).baseId == KindOf(unit).baseId && !std::ranges::count(favourites, uint32_t(other.id));
    }

    // The road is chosen once, as soon as the hero's line has its evolution. If the order is
    // refused, hasRoad stays false and the next Grow tries again; until then the spheres are left
    // alone.
    void TakeRoad() {
        auto isHero = [](const NwoCharacterBase& line) { return line.character_base_id == CHARACTERBASE::EP2_Hero && line.evolution; };
        if (!hasRoad && std::ranges::any_of(session.character_base_list, isHero))
            hasRoad =
                Order<ApiCharacterBifurcation>({CHARACTERBASE::EP2_Hero, session.char_list.at(0).id, Kind::BiographyBonusFateBranch1}) == 0;
        for (uint32_t sphere = ITEMSPECIAL::TypeSphere_Attack_S; hasRoad && sphere <= ITEMSPECIAL::TypeSphere_Attack_L; ++sphere)
            if (Own(sphere) > 0) Order<ApiCharacterTypeboost>({CHARACTERBASE::EP2_Hero, {{Sample::MakeItem(sphere, Own(sphere))}}});
    }

    // --- What nobody needs, and what it buys

    void Barter() {
        // Notes what the party wears before anything is taken apart. This is the same choice that
        // Organise has just sent, since nothing was added in between.
        std::set<int32_t> worn;
        for (uint32_t category : {2u, 3u})
            for (const NwoSymbol& symbol : GetWorn(category)) worn.insert(symbol.user_symbol_id);
        ApiSymbolDisassembly::Request parts;
        for (const NwoSymbol& symbol : session.symbol_list)
            if (!worn.contains(symbol.user_symbol_id) && RowOrEmpty(Accessor::Symbol, uint32_t(symbol.symbol_id)).forbidDisassembly != 1)
                parts.user_symbol_id_list.push_back(symbol.user_symbol_id);
        if (!parts.user_symbol_id_list.empty()) Order<ApiSymbolDisassembly>(parts);
        // Copies are let go only when the fighter of their line has reached potential 4. Below
        // that they are kept, because GetOffers uses them for the next step.
        ApiCharacterGoodbye::Request leaving;
        for (const NwoCharacter& unit : GetFighters())
            for (const NwoCharacter& other : session.char_list)
                if (unit.potential == 4 && IsSpare(other, unit)) leaving.target_user_character_id_list.push_back(other.id);
        if (!leaving.target_user_character_id_list.empty()) Order<ApiCharacterGoodbye>(leaving);
        // The purse and the saving are looked at again for the second shop, since the first
        // purchase may have changed both. The offers are asked for last, as they are needed only
        // when the plain comparisons hold.
        for (const auto& [shop, fragment] : {std::pair(10000001, BlankWeapon), {10000002, BlankSoul}})
            if (Own(Sulmet) > 20000 && Own(fragment) < 100 && !IsSavingFor(GetOffers())) Order<ApiShopBuysymbol>({shop, 40});

        ApiShopExchangelist list;
        EXPECT_EQ(Send(list), 0);
        // Takes the row of either table, as the ordinary and the event exchanges have different
        // types with the same fields.
        auto buy = [&](const NwoShop& offer, const auto& row) {
            const bool isBlastStone = row.changeItemId / 1000 == 600001, isRare = row.changeNum >= 100;
            // The check for zero also guards the division below.
            if (row.changeItemId == ITEMNUMERIC::CashPoint || row.changeNum == 0) return;  // gems are for summoning
            // Whatever has no end comes last; people and symbols are saved for.
            if (row.unlimited && !isBlastStone && Own(row.changeItemId) < 40) return;
            // Ten blast stones are held back: with 57 of them at 5 each, (57 - 10) / 5 gives 9,
            // unless the offer has fewer left. With less than ten the result is zero or negative,
            // and nothing is bought. What costs 100 or more is bought one at a time, even if three
            // could be paid.
            const int64_t num =
                std::min<int64_t>(row.unlimited ? 99 : offer.num, (Own(row.changeItemId) - (isBlastStone ? 10 : 0)) / row.changeNum);
            if (num > 0) Order<ApiShopExchange>({offer.shop_id, int32_t(isRare ? 1 : num)});
        };
        for (const auto& [shop, rows] : list.response->replace.exchange_shop_list.shop_dict)
            for (const NwoShop& row : rows) buy(row, RowOrEmpty(Accessor::ItemChange, uint32_t(row.shop_id)));
        for (const NwoEventShop& event : list.response->replace.event_exchange_list)
            for (const NwoShop& row : event.shop_list) buy(row, RowOrEmpty(Accessor::EventItemChange, uint32_t(row.shop_id)));
    }

    void Summon() {
        // One draw for each catalog: what is offered and what is owned may differ after it, so the
        // list is fetched anew. The loop ends with a catalog from which nothing could be drawn.
        for (bool goesOn = true; goesOn;) {
            ApiGachaCatalog catalog;
            EXPECT_EQ(Send(catalog), 0);
            goesOn = false;
            for (const NwoGachaParam& offer : catalog.response->replace.gacha_list)
                for (const NwoGachaButton& button : offer.button_list) {
                    // A ticket without a stated cost counts as costing one. Gems go only into
                    // draws of ten, so single ones wait for tickets.
                    const bool isTicket = button.ticket_id && Own(button.ticket_id) >= std::max(button.ticket_cost, 1);
                    const bool isTen = !button.ticket_id && button.total_count == 10 && button.cost > 0 && Own(Gems) >= button.cost;
                    // After a success the other buttons of this catalog are skipped; after a
                    // refusal goesOn is still false and the next one is tried.
                    if (!goesOn && (isTicket || isTen)) goesOn = Draw(offer, button, isTicket);
                }
        }
    }
    bool Draw(const NwoGachaParam& offer, const NwoGachaButton& button, bool isTicket) {
        ApiGachaExecute::Request draw;
        draw.schedule_id = offer.schedule_id;
        draw.gacha_id = offer.gacha_id;
        draw.gacha_button_id = button.gacha_button_id;
        draw.is_use_ticket = isTicket;
        draw.count = 1;
        const auto& choices = button.specify_discharge_character_list;
        auto isStranger = [this](const NwoCharacter& one) {
            return !std::ranges::count(session.known_character_id_list, uint32_t(one.char_id));
        };
        // Where one may choose, the first character not yet known is taken, or simply the first if
        // all are known.
        const auto wanted = std::ranges::find_if(choices, isStranger);
        if (!choices.empty()) draw.specify_discharge_id = (wanted != choices.end() ? *wanted : choices[0]).char_id;
        if (Order<ApiGachaExecute>(draw) != 0) return false;
        // Keeps the first evening on which somebody could be chosen; 0 stands for not yet, which
        // works because evenings count from 1.
        if (!choices.empty() && !chosenOn) chosenOn = evening;
        if (!isTicket) TellOfTreat();
        return true;
    }
    // The exchange hands back the evening of the last treat while noting this one. If the last was
    // on 4 and this is 9, the wait was 5. Stars and draws of ten come here, tickets do not.
    void TellOfTreat() { longestWait = std::max(longestWait, evening - std::exchange(treatedOn, evening)); }

    void Feed() {
        if (!session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel)) return;
        // The two steps of the introduction are reported before the room is asked for, and in this
        // order.
        if (!Global::localData().IsZenbelTutorialFinished()) {
            for (uint32_t step : {ZENBELTUTORIAL::Start, ZENBELTUTORIAL::Finish}) EXPECT_EQ(Order<ApiZenbelTutorialprogress>({step}), 0);
        }
        ApiZenbelGetroominfo room;
        EXPECT_EQ(Send(room), 0);
        const std::vector<uint32_t> zenbels = GetZenbels();
        ApiZenbelSetzenbelslot sit;
        // The same two that Organise puts into the party take the slots.
        if (!zenbels.empty()) sit.request.slot_data.set_zenbel_id_1 = zenbels[0];
        if (zenbels.size() > 1) sit.request.slot_data.set_zenbel_id_2 = zenbels[1];
        EXPECT_EQ(Send(sit), 0);
        // Begins with what the room reports and then follows the reply to each feeding, so that
        // the loop below stops as soon as the meter is full.
        uint32_t food = room.response->replace.zenbel_room.auto_growth_meter;
        for (const auto& item : ItemUtility::GetItemList()) {
            const uint32_t id = item->itemId;
            // Gummies may be eaten, and so may fragments with an id below the blank weapon's; the
            // blanks are kept for building.
            const bool isGummy = id >= ITEMSPECIAL::ZenbelGummy0 && id <= ITEMSPECIAL::ZenbelGummy3,
                       isFragment = id / 100000000 == 8 && id < BlankWeapon;
            while (food < room.response->replace.zenbel_room.growth_meter_max && Own(id) > 0 && (isGummy || isFragment)) {
                ApiZenbelUsegrowthmeteritem feed;
                feed.request.use_item_list = {Sample::MakeItem(id, 1)};
                if (Send(feed) != 0) break;
                food = feed.response->update.zenbel_room.auto_growth_meter;
            }
        }
        // One half candy at most for each Zenbel on a visit, and only for one that stands at its
        // highest level.
        for (const auto& [id, zenbel] : Global::localData().zenbels)
            if (zenbel->level >= zenbel->levelMax && Own(ITEMSPECIAL::ZenbelCandyHalf) > 0)
                Order<ApiZenbelLevellimitup>({uint32_t(id), {{Sample::MakeItem(ITEMSPECIAL::ZenbelCandyHalf, 1)}}});
    }

    // The order carries this: learning comes before Raise, because a star needs the full level,
    // and once more after it, because a new star lifts that limit. The last Organise brings the
    // new strength into the party and into GetWorth.
    void Grow() {
        Take();
        Organise();  // whoever stands there cannot be given away
        TakeRoad();
        Barter();
        Study();
        while (Raise()) {
        }
        Study();
        Organise();
    }

    // --- Battles

    // Begins, fights and tells the server; answers whether it was won.
    template <class Api>
    bool Fight(Api& start, const BattleOf<Api>& row = {}) {
        EXPECT_EQ(Send(start), 0) << typeid(Api).name();
        // Most battles are made from the start reply alone; the Courses hand in a row with the two
        // parties, which came with an earlier reply. Without a response there is no data, which
        // counts as a failure and as a battle not won.
        std::shared_ptr<Data::Battle> data = start.response ? row.Make(start) : nullptr;
        if (!data) return ADD_FAILURE() << "no battle", false;
        // Even this small step gives the battle a moment of its own.
        Clock::Advance(0.001);  // chance follows the clock
        // BattleRoot is built without arguments, so the data has to stand in the global before it.
        Global::SetBattleData(std::move(data));
        BattleRoot battle;
        const std::unique_ptr<Simulator> simulator = OpenBattle(battle);
        // Plays while commands are asked for, but no more than 60 turns. A battle that is still
        // open then is reported like any other and does not count as won.
        for (int turn = 0; turn < 60 && simulator->state == StateId::SelectCommand; ++turn) PlayTurn(battle, *simulator);
        Result result(battle);
        result.Request();
        // The answer comes later, so the game is run until it is there; only then are the session
        // and the next choice up to date.
        EXPECT_TRUE(play.Until([&] { return result.isResponseReceived; }));
        EXPECT_TRUE(result.isResponseSucceeded);
        Spend(2.5);
        return simulator->state == StateId::Win;
    }
    // Takes the time from the evening and moves the clock by as much, so the two stay together:
    // 2.5 minutes are 150 seconds.
    void Spend(double some) {
        minutes -= some;
        Clock::Advance(some * 60);
    }

    // The next story, as long as the game does not warn of it; then what is new, then hunts for what the party lacks.
    const QUEST* Choose() {
        ApiQuestGetlist list;
        EXPECT_EQ(Send(list), 0);
        const int32_t level = GetLevel(), threshold = Accessor::QuestConstant[QUESTCONSTANT::RecommendedLevelWarningThreshold].value;
        // Says which hunt is needed. With less than 400 Sulmet for each rank, 4000 at rank 10, it
        // is the free kind; otherwise material and daily ones take turns with the number of
        // fights.
        const uint32_t wanted = Own(Sulmet) < 400 * session.user_data.rank ? Kind::TypeFree
                                : fights % 2                               ? Kind::TypeMaterial
                                                                           : Kind::TypeDaily;
        // Stays null if no quest passes all the conditions, and SpendEvening then looks for other
        // things to do.
        const QUEST* chosen = nullptr;
        int best = 0;
        for (const NwoQuestInfo& info : list.response->replace.quest_list) {
            const QUEST& quest = RowOrEmpty(Accessor::Quest, uint32_t(info.quest_id));
            const bool isStory = quest.questType == Kind::TypeStory, isTower = quest.questType == Kind::TypeTower,
                       isDone = info.clear_count > 0 || cleared.contains(quest.uid);
            // A story or a tower is played until it is won once; every other kind may be repeated.
            if (info.state == Kind::StatusClearedNotSelectable || info.state == Kind::StatusLock || info.state == Kind::StatusDisable ||
                (isDone && (isStory || isTower)))
                continue;
            if (quest.battleType == Kind::BattleTypeNone || quest.ruleCondition ||
                int32_t(quest.requiredPlayerRank) > session.user_data.rank)
                continue;
            if (QuestUtility::FindMissingItem(quest.uid) ||
                int(QuestUtility::GetQuestCostStamina(quest.uid)) > Global::localData().GetCurrentStamina())
                continue;
            const auto line =
                std::ranges::find(session.character_base_list, int32_t(quest.targetCharacterBaseId), &NwoCharacterBase::character_base_id);
            // A quest tied to a bond needs the line to be known and its bond to be high enough.
            if (quest.bondLevel && (line == session.character_base_list.end() || line->bond < int32_t(quest.bondLevel))) continue;
            // Here is the warning: the quest lies further above the party's average level than the
            // threshold. Two defeats on one evening also close a quest until the next.
            if (int32_t(quest.lv) - level > threshold || lostToday[quest.uid] > 1) continue;
            // The kinds lie in bands: at level 30 a story is worth 4970, something new 2970, the
            // wanted hunt 2030 and the rest 1030. Stories and new things go from the easiest up,
            // hunts from the hardest down. The bands stay apart while levels are below 500.
            const int value = isStory                     ? 5000 - int(quest.lv)
                              : !isDone && !hasFound      ? 3000 - int(quest.lv)
                              : quest.questType == wanted ? 2000 + int(quest.lv)
                                                          : 1000 + int(quest.lv);
            if (value > best) best = value, chosen = &quest;
        }
        return chosen;
    }

    bool FightQuest(const QUEST& quest) {
        Global::localData().temporary->SetCurrentSelectedQuestId(quest.uid);
        const auto stamina = int32_t(QuestUtility::GetQuestCostStamina(quest.uid));
        if (quest.battleType == Kind::BattleTypeNormal) {
            ApiQuestStart api;
            api.request.quest_id = int32_t(quest.uid);
            api.request.use_stamina = stamina;
            api.request.party_no = 1;
            // The party begins with Law unless the first rule of the quest asks for Chaos.
            api.request.start_side_priority = quest.rules[0] == Kind::RulePartyChaos ? 2 : 1;
            return Fight(api);
        }
        ApiQuestMorvastart api;
        api.request.quest_id = int32_t(quest.uid);
        api.request.use_stamina = stamina;
        api.request.side_priority = 1;
        // This kind of battle is started with the units of both sides by id, not with the number
        // of a party; they come from the party that Organise last sent.
        for (const NwoPartyMember& member : session.party_list.at(0).law)
            api.request.law_party_character_uid_list.push_back(member.user_character_id);
        for (const NwoPartyMember& member : session.party_list.at(0).chaos)
            api.request.chaos_party_character_uid_list.push_back(member.user_character_id);
        return Fight(api);
    }

    void PlayQuest(const QUEST& quest) {
        const std::string title = MessageManager::GetMessage(int(quest.nameId), MessageType::Download);
        const bool isStory = quest.questType == Kind::TypeStory, hasWon = FightQuest(quest);
        ++fights;
        if (isStory) {
            Spend(1);  // to read it
            // emplace keeps the evening of the first try and tells whether this is it, so tried
            // and won count first tries only. Played evenings count here, not missed ones: first
            // tried on 3 and still lost on 5 makes 2, and the story is a wall.
            const auto [first, isFirst] = begun.emplace(quest.uid, played);
            tried += isFirst, won += isFirst && hasWon;
            if (!hasWon && played - first->second >= 2) ADD_FAILURE() << title << " stands for three evenings";
        }
        if (isStory && std::getenv("ORVANE_MONTH"))
            std::printf("evening %d: %s, level %d, party level %d, strength %d: %s\n", evening, title.c_str(), int(quest.lv), GetLevel(),
                        strength, hasWon ? "won" : "lost");
        if (!hasWon) return void(++lostToday[quest.uid]);
        // A quest won before is no news and opens nothing, so the tallies below count each one
        // once.
        if (!cleared.insert(quest.uid).second) return;
        news.insert(title);
        stories += isStory;
        // After the first new thing besides a story, Choose rates other new things like any hunt
        // for the rest of the evening.
        hasFound |= !isStory;
    }

    // --- What is played besides

    void HuntGiants() {
        if (!session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseRaid)) return;
        ApiRaidGeteventinfo info;
        EXPECT_EQ(Send(info), 0);
        // The two names refer to the lists inside the reply itself, which lives until the end of
        // the method.
        const auto& [own, calls] = std::tie(info.response->replace.normal_morva_list, info.response->replace.rescue_morva_list);
        if (own.empty()) return;
        ApiRaidBattlestart start;
        start.request.morva_id = own[0].morva_id;
        start.request.attack_type = int32_t(MORVAENUMERATION::AttackTypeNormal);
        start.request.party_no = start.request.start_side_priority = 1;
        Global::localData().temporary->SetCurrentSelectedQuestId(0);
        Fight(start);
        news.insert("a giant");
        Order<ApiRaidMorvarescue>({.target_data_list = {{.rescue_type = MORVAENUMERATION::RescueTypeRandom, .target_id_list = {}}}});
        ApiRaidQuick::Request quick;
        quick.party_no = 1;
        // At most three calls are answered, and no more than there are cores: with two cores and
        // five calls, two.
        for (const NwoRaidPlateInfo& call : calls)
            if (quick.morva_id_list.size() < 3 && int64_t(quick.morva_id_list.size()) < Own(ITEMSTACK::MorvaCore))
                quick.morva_id_list.push_back({.morva_id = call.morva_id, .is_rescue = true});
        if (!quick.morva_id_list.empty()) Order<ApiRaidQuick>(quick);
    }

    void RunCourse() {
        if (!session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseAnt) || Sample::GetPhase(Mode::Courses, Sample::Now()).kind != Phase::Open)
            return;
        ApiAntEventinfo info;
        EXPECT_EQ(Send(info), 0);
        constexpr int32_t Beginner = 1, Easy = 2;
        // The battle is agreed on first. This reply brings the id that the start below needs, the
        // key and both parties.
        ApiAntSetbattledata agree;
        agree.request = {.party_id = 1,
                         .bonus_card_id = 1,
                         .course_id = info.response->replace.is_finished_beginner_course ? Easy : Beginner,
                         .start_side_priority = 1,
                         .boost_count = 1};
        EXPECT_EQ(Send(agree), 0);
        const auto& battle = agree.response->replace;
        // The key is put where the battle data is kept, before the battle is opened.
        Global::localData().temporary->encryptKey = battle.encrypt_key;
        ApiAntBattlestart start;
        start.request = {.battle_id = battle.battle_id, .start_side_priority = 1, .boost_count = 1};
        Fight(start, {.own = battle.own_party, .enemy = battle.enemy_party});
        news.insert("the Courses");
    }

    void JoinGuild() {
        if (!session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGuild) || !session.user_profile.participating_guild_list.empty()) return;
        ApiGuildSearch search;
        EXPECT_EQ(Send(search), 0);
        // Tries one guild after another until the session shows that the player belongs to one. An
        // order that was accepted is not taken as proof.
        for (const NwoGuildData& guild : search.response->replace.guild_search_result)
            if (session.user_profile.participating_guild_list.empty()) Order<ApiGuildParticipate>({guild.guild_id});
        ApiGuildParticipatinglist own;
        EXPECT_EQ(Send(own), 0);
        if (!own.response->replace.guild_list.empty()) news.insert("a guild");
    }

    void AttackInTheLeague() {
        if (session.user_profile.participating_guild_list.empty() || Sample::GetPhase(Mode::League, Sample::Now()).kind != Phase::Battle)
            return;
        ApiRodEventinfo info;
        ApiRodGuildmatchinginfo match;
        // A refusal is no failure here; the evening simply goes on without the League.
        if (Send(info) != 0 || Send(match) != 0) return;
        if (!std::ranges::count(match.response->replace.guild.guild_member_list, session.user_data.profile_id, &NwoRodGuildMember::user_id))
            return;  // they had begun already
        // Attacks the first rival who is neither fighting nor already beaten, and once for each
        // visit.
        for (const NwoRodGuildMember& rival : match.response->replace.opponent_guild.guild_member_list) {
            if (rival.in_battle || rival.defense_party.is_extermination) continue;
            ApiRodBattlestart start;
            start.request = {.target_user_id = rival.user_id, .start_side_priority = 1};
            Fight(start);
            news.insert("the League");
            return;
        }
    }

    void GoToWar() {
        if (!session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGranWars)) return;
        const Phase now = Sample::GetPhase(Mode::GuildWar, Sample::Now());
        // Entry and battle fall on different evenings, so isEntered has to last beyond this one.
        // Each entry sets it anew, and a refused one keeps the player out of the battles that
        // follow.
        if (now.kind == Phase::Entry)
            isEntered = Order<ApiGranwarsentryperiodSingleteamentry>({.battle_style = 1, .party_number = 1, .side_priority = 1}) == 0;
        if (now.kind != Phase::Battle || !isEntered) return;
        ApiGranwarsfightperiodFightinfo round;
        round.request.round_number = uint32_t(now.round);
        EXPECT_EQ(Send(round), 0);
        const auto& rivals = round.response->replace.enemy_team_parties;
        const auto target =
            std::ranges::find_if(rivals, [](const auto& rival) { return rival.party_remain_point > 0 && rival.battle_finish_time == 0; });
        // Nothing happens without a rival who has points left and no finished battle, or without
        // an attack left.
        if (target == rivals.end() || round.response->replace.attack_remain == 0) return;
        ApiGranwarsfightperiodBattlestart start;
        start.request = {.round_number = uint32_t(now.round),
                         .team_id = round.response->replace.enemy_team.team_id,
                         .team_member_id = target->team_member_id};
        Fight(start);
        news.insert("the Guild War");
    }

    // --- An evening

    void SpendEvening() {
        LogIn();
        // Twenty minutes leave 17. A battle takes 2.5 and a story one more, so five stories fit,
        // the last of them running a little over.
        minutes = GetParam().minutes - 3;  // which go to the camp
        EXPECT_LE(Global::localData().GetCurrentStamina(), 2 * int(Global::playerStatus()->maxStamina()));
        lostToday.clear();
        hasFound = hasGrown = false;
        // What was known, owned and open before the evening is noted here, so that the end can
        // tell whether anything was added.
        const std::set<std::string> known = news;
        const size_t people = session.known_character_id_list.size(), doors = session.release_id_list.size();
        // Still rests on the party as Organise left it the evening before; on the first evening
        // that part is 0.
        const int32_t before = GetWorth();
        Grow();
        Summon();
        Feed();
        Grow();
        int visits = 0;
        while (minutes > 0) {
            const QUEST* quest = Choose();
            // With nothing to fight, a drink that restores stamina comes first and the choice is
            // made again. If there is none or the order fails, the round goes on to the other
            // modes.
            if (!quest && Own(ITEMCONSUMABLE::StaminaHealHalf) > 0 &&
                Order<ApiUserRecovery>({1, {{Sample::MakeItem(ITEMCONSUMABLE::StaminaHealHalf, 1)}}}) == 0)
                continue;
            if (quest) ASSERT_NO_FATAL_FAILURE(PlayQuest(*quest));
            else if (visits >= 5) break;
            // Each of the first five rounds also visits one mode, whether or not a quest was
            // played. With no quest the loop therefore ends after the fifth visit, even if minutes
            // are left.
            switch (visits++) {
                case 0: HuntGiants(); break;
                case 1: RunCourse(); break;
                case 2: JoinGuild(); break;
                case 3: AttackInTheLeague(); break;
                case 4: GoToWar(); break;
                default: break;
            }
            // Spoils are used at once, so that the next choice is made with the stronger party.
            Grow();
        }
        Summon();
        Feed();
        Grow();
        // With 60 minutes and 30 evenings this leaves out the checks from evening 24 on.
        if (GetParam().minutes > 30 && evening > GetParam().evenings - 7) return;  // whoever plays for hours may run dry
        EXPECT_TRUE(news.size() > known.size() || session.known_character_id_list.size() > people || session.release_id_list.size() > doors)
            << "nothing new on evening " << evening;
        EXPECT_GT(GetWorth(), before) << "nobody has grown on evening " << evening;
    }

    void Tell() const {
        std::printf("%s, evening %d: rank %d, party level %d, strength %d, %d stories, purse:", GetParam().name.c_str(), evening,
                    session.user_data.rank, GetLevel(), strength, stories);
        // Lists only what is still owned, and leaves out ids that begin with 8 or 9.
        for (const auto& item : ItemUtility::GetItemList())
            if (item->num > 0 && item->itemId / 100000000 != 8 && item->itemId / 100000000 != 9)
                std::printf(" %s %lld;", ItemUtility::GetItemName(item->itemId).c_str(), static_cast<long long>(item->num));
        std::printf("\n");
    }

    // evening follows the calendar and counts missed days too; played counts only those on which
    // the player came.
    int evening = 0, played = 0, fights = 0, stories = 0, tried = 0, won = 0;
    int treatedOn = 0, longestWait = 0, chosenOn = 0;
    int32_t strength = 0;
    double minutes = 0;
    bool hasRoad = false, isEntered = false;
    bool hasFound = false, hasGrown = false;  // this evening: something new besides the story; somebody
    std::set<uint32_t> cleared;
    // begun holds the value of played at the first try of a story, and lostToday the defeats of
    // this evening by quest.
    std::map<uint32_t, int> begun, lostToday;
    // A name is kept once, so a mode visited again does not count as something new.
    std::set<std::string> news;
};

std::vector<Habit> GetPlayers() {
    if (!std::getenv("ORVANE_MONTH")) return {{"Twenty", 3, 20}};
    return {{"Twenty", 30, 20}, {"Sixty", 30, 60}, {"Absent", 30, 20, {0, 2, 4}}};
}

}  // namespace

TEST_P(Month, HasNewsEveryEveningAndNoWalls) {
    // Every evening is measured from this moment and not from the end of the last one, so that the
    // time spent in battles does not push the evenings later and later.
    const int64_t first = int64_t(Clock::UnixSeconds());
    for (evening = 1; evening <= GetParam().evenings; ++evening) {
        const int64_t day = first + (evening - 1) * Sample::Day;
        // The clock stands still on a missed day; the next evening that is played moves it over
        // all of them in one leap.
        if (GetParam().missed.contains(int(day / Sample::Day % 7))) continue;
        // If an evening ran beyond the start of the next, the clock is left where it is instead of
        // going back.
        Clock::Advance(double(std::max<int64_t>(0, day - int64_t(Clock::UnixSeconds()))));
        ++played;
        // A fatal failure within the evening ends the whole run, since later evenings would build
        // on a broken one.
        ASSERT_NO_FATAL_FAILURE(SpendEvening());
        if (evening % 7 == 0 || evening == GetParam().evenings) Tell();
    }
    if (GetParam().evenings < 30) return;
    std::printf("first tries of stories: %d of %d won; longest wait for a ten or a star: %d evenings; somebody chosen on evening %d\n", won,
                tried, longestWait, chosenOn);
    // At most nine evenings may pass between two treats, and somebody has to be chosen within the
    // first seven; the check above zero rules out that it did not happen at all.
    EXPECT_LE(longestWait, 9);
    EXPECT_GT(chosenOn, 0);
    EXPECT_LE(chosenOn, 7);
    // Seven of ten first tries have to be won; multiplying both sides keeps this in whole numbers
    // and holds even with no tries.
    EXPECT_GE(won * 100, tried * 70);
}
INSTANTIATE_TEST_SUITE_P(Of, Month, testing::ValuesIn(GetPlayers()), [](const auto& player) { return player.param.name; });

}  // namespace Orvane::Battle
