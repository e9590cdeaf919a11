// Symbols are made of fragments, raised with more of them, and taken apart or sold.
#include "sample/Symbols.h"

#include "data/Enumerations.h"
#include "data/MatchCondition.h"
#include "engine/Random.h"
#include "net/api/Symbol.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Symbol.h"
#include "tables/System.h"

namespace Orvane::Sample {

// --- Bonuses: the next ones are drawn before each build, so that nobody builds again for better luck

void OfferBonuses(NwoSymbol& symbol) {
    using Kind = SYMBOLOPTIONBONUS;
    // Where isForEachStar is set, the drawn value is multiplied by the rarity of the symbol's
    // kind.
    struct Bonus {
        uint32_t id;
        int32_t least, most;
        bool isForEachStar = false;
    };
    std::vector<Bonus> left{{Kind::Hp, 2, 8, true},       {Kind::Attack, 1, 4, true}, {Kind::Defense, 1, 3, true},
                            {Kind::Agility, 1, 2},        {Kind::CriticalRate, 1, 3}, {Kind::BadConditionResistanceRate, 1, 4},
                            {Kind::ElementGainRate, 1, 3}};
    // A failed roll ends the loop, so a later slot needs all the earlier ones. The first is
    // certain, the second comes in 50 of 100 cases and the third in 20 percent of those, which is
    // 10 of 100.
    constexpr int32_t Chances[] = {100, 50, 20};  // of each slot, in percent
    symbol.next_option_bonus_list.clear();
    symbol.next_option_bonus_list.present = true;
    for (int32_t chance : Chances) {
        if (RandomBetween(1, 100) > chance) break;
        const auto drawn = left.begin() + RandomBetween(0, std::ssize(left) - 1);
        // A symbol of rarity 5 that draws Hp gets 2 to 8 times 5, so 10 to 40 in steps of 5.
        const int32_t stars = drawn->isForEachStar ? Row(Accessor::Symbol, uint32_t(symbol.symbol_id)).rarelity : 1;
        symbol.next_option_bonus_list.push_back({drawn->id, true, int32_t(RandomBetween(drawn->least, drawn->most)) * stars});
        // A kind leaves the list once drawn, so no symbol is offered the same one twice. This
        // comes last, since erasing invalidates the iterator read above.
        left.erase(drawn);
    }
}

namespace {

const SYMBOL& KindOf(const NwoSymbol& symbol) { return Row(Accessor::Symbol, uint32_t(symbol.symbol_id)); }

// The reference points into the player's own list, so changes through it last, and it must not be
// used after symbols are added or removed. An id that the player does not own is refused.
NwoSymbol& FindSymbol(Player& player, int32_t id) {
    auto symbol = std::ranges::find(player.state.symbol_list, id, &NwoSymbol::user_symbol_id);
    if (symbol == player.state.symbol_list.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *symbol;
}

// Costs count from level 0, which makes it; what is given back for it from level 1.
const SYMBOLRARELITY_NUMERIC& PriceOf(const SYMBOL& kind, int32_t place) {
    constexpr uint32_t Unique = SYMBOLRARELITY::UNIQUE_WEAPON_SYMBOL;
    // Create pays entry 0. A symbol at level 3 pays entry 3 to be built, and gives back what entry
    // 2 says when it is taken apart or sold.
    return Row(Accessor::SymbolRarelity, kind.specialRarelityPattern == Unique ? Unique : kind.rarelity).numeric.at(size_t(place));
}

// With its own fragments, then with those that stand in for them.
template <class Api>
void Pay(Player& player, const SYMBOL& kind, const SYMBOLRARELITY_NUMERIC& price, bool takesOthers, List<NwoItem>& told) {
    const auto other = std::ranges::find_if(kind.universal_fragment, [](uint32_t fragment) { return fragment != 0; });
    const int64_t own = std::min<int64_t>(player.Count(kind.fragment), price.costFragment), rest = price.costFragment - own;
    // Both checks come before the first Spend, so a refusal takes nothing. Reading other further
    // down rests on them too: with rest above 0 it is known to point at a fragment.
    if (player.Count(Coins) < price.costSulmet) Refuse(Api::ERROR_SHORTAGE_OF_SULMET, "You do not have enough Sulmet.");
    if (rest > 0 && (!takesOthers || other == kind.universal_fragment.end() || player.Count(*other) < rest))
        Refuse(Api::ERROR_SHORTAGE_OF_FRAGMENT, "You do not have enough fragments.");
    told.present = true;
    for (const auto& [item, num] :
         {std::pair(kind.fragment, own), std::pair(rest > 0 ? *other : 0, rest), std::pair(Coins, int64_t(price.costSulmet))})
        if (num > 0) told.push_back(player.Spend(item, num));
}

void Create(Player* player, const ApiSymbolCreate::Request& request, ApiSymbolCreate::Response& reply) {
    const SYMBOL& kind = Row(Accessor::Symbol, uint32_t(request.symbol_id));
    if (kind.uid == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    // The start counts as within the period and the end does not; an end of 0 means that there is
    // none.
    if (uint64_t(Now()) < kind.creationStartUnixTime || (kind.creationEndUnixTime && uint64_t(Now()) >= kind.creationEndUnixTime))
        Refuse(ApiSymbolCreate::ERROR_OUTSIDE_CREATION_PERIOD, "This symbol can't be made now.");
    if (player->GetRoomForSymbols() <= 0) Refuse(ApiSymbolCreate::ERROR_STORAGE_EXCESS, "You have no room for more symbols.");
    // Payment follows the checks of kind, period and room, so none of these can refuse a symbol
    // already paid for. Other fragments can't stand in here.
    Pay<ApiSymbolCreate>(*player, kind, PriceOf(kind, 0), false, reply.update.after_item_list);
    Gains gains;
    player->Give(kind.uid, 1, gains);
    Count(*player, ACHIEVEMENTCATEGORY::SymbolCreate, kind.uid);
    reply.insert.present = reply.update.present = true;
    reply.insert.symbol_data = gains.symbols.at(0);
    if (!gains.knownSymbols.empty()) reply.insert.known_symbol_id = gains.knownSymbols[0];
}

// At its highest level it only takes other bonuses.
void Build(Player* player, const ApiSymbolBuild::Request& request, ApiSymbolBuild::Response& reply) {
    NwoSymbol& symbol = FindSymbol(*player, request.user_symbol_id);
    const SYMBOL& kind = KindOf(symbol);
    // The price goes by the level before the build, so it has to be taken before the level rises.
    Pay<ApiSymbolBuild>(*player, kind, PriceOf(kind, symbol.level), true, reply.update.after_item_list);
    // If the maximum were 5, a symbol at 5 would pay entry 5, reach 6 and be cut back to 5.
    symbol.level = std::min(symbol.level + 1, Row(Accessor::SymbolConstant, SYMBOLCONSTANT::SymbolLevelMax).value);
    // The copy has to come before OfferBonuses, which replaces the offered ones. If the player
    // declines them they are gone, and a new draw is offered for the next build.
    if (request.is_overwrite_bonus) symbol.option_bonus_list = symbol.next_option_bonus_list;
    OfferBonuses(symbol);
    symbol.strength_value_list = GetStrengths(symbol);
    Count(*player, ACHIEVEMENTCATEGORY::SymbolBuild, kind.uid);
    reply.update.present = true;
    reply.update.symbol_data = symbol;
}

// Wherever such a symbol is worn, or lent with its wearer.
void PutDown(ApiUserLogin::Replace& state, const std::function<bool(int32_t wearer, int32_t symbol)>& isPutDown, List<NwoParty>& parties,
             List<NwoLendElementCharacter>& lent) {
    auto putDown = [&](auto& wearer) {
        bool isWorn = false;
        for (auto* place : {&wearer.user_weapon_symbol_id, &wearer.user_soul_symbol_id})
            if (*place && isPutDown(int32_t(wearer.user_character_id), int32_t(*place))) *place = 0, isWorn = true;
        return isWorn;
    };
    for (NwoParty& party : state.party_list) {
        int64_t changes = 0;
        // count_if is used for what putDown does as well as for the count: it visits every member,
        // where any_of would stop at the first and leave the others wearing the symbol.
        for (List<NwoPartyMember>* side : {&party.law, &party.chaos}) changes += std::ranges::count_if(*side, putDown);
        if (changes) parties.push_back(party);
    }
    NwoLendCharacterSet& set = state.lend_character_set;
    const std::pair<int32_t, Maybe<NwoLendCharacter>*> all[] = {
        {1, &set.fire}, {2, &set.water}, {3, &set.air}, {4, &set.earth}, {255, &set.all}};
    for (const auto& [element, character] : all)
        if (putDown(*character)) lent.push_back({element, *character});
}

// One that is locked keeps all where they are.
template <class Api, class GiveBack>
void TakeAway(Player& player, const typename Api::Request& request, typename Api::Response& reply, uint32_t most, uint8_t SYMBOL::* forbids,
              GiveBack giveBack) {
    enum { Forbidden = 1, Locked = 2 };
    const auto& ids = request.user_symbol_id_list;
    // A list of 7, 7 and 9 makes a set of two and is refused, as symbol 7 would otherwise be paid
    // for twice.
    const std::set<int32_t> leaving(ids.begin(), ids.end());
    if (ids.empty() || leaving.size() != ids.size() || std::ssize(ids) > Row(Accessor::Constant, most).value)
        throw Refusal{ApiCore::ERROR_VALIDATION};
    Gains gains;
    for (int32_t id : ids) {
        const NwoSymbol& symbol = FindSymbol(player, id);
        if (KindOf(symbol).*forbids == 1) Refuse(Forbidden, "One of these symbols has to stay.");
        if (symbol.is_lock) Refuse(Locked, "One of these symbols is locked.");
        giveBack(KindOf(symbol), PriceOf(KindOf(symbol), symbol.level - 1), gains);
    }
    ApiUserLogin::Replace& state = player.state;
    std::erase_if(state.symbol_list, [&](const NwoSymbol& symbol) { return leaving.contains(symbol.user_symbol_id); });
    // Parties and lent characters would otherwise keep ids of symbols that no longer exist. The
    // wearer does not matter here, since the symbol is gone for everyone.
    PutDown(
        state, [&](int32_t, int32_t symbol) { return leaving.contains(symbol); }, reply.update.party_list,
        reply.update.lend_character_list);
    reply.delete_.present = reply.insert.present = reply.update.present = true;
    reply.delete_.user_symbol_id_list = ids;
    reply.insert.after_item_list = std::move(gains.newItems);
    reply.update.after_item_list = std::move(gains.items);
}

const Feature symbols([](Game& game) {
    game.atLogin.push_back([](Player& player) {
        // A symbol that already has an offer keeps it, so logging in again does not bring another
        // draw.
        for (NwoSymbol& symbol : player.state.symbol_list)
            if (symbol.next_option_bonus_list.empty()) OfferBonuses(symbol);
    });
    game.On<ApiSymbolCreate>(Create);
    game.On<ApiSymbolBuild>(Build);
    game.On<ApiSymbolDisassembly>([](Player* player, const ApiSymbolDisassembly::Request& request, ApiSymbolDisassembly::Response& reply) {
        TakeAway<ApiSymbolDisassembly>(*player, request, reply, CONSTANT::SymbolBulkDisassemblyMaxNum, &SYMBOL::forbidDisassembly,
                                       [player](const SYMBOL& kind, const SYMBOLRARELITY_NUMERIC& price, Gains& gains) {
                                           if (kind.fragment) player->Give(kind.fragment, price.obtainFragment, gains);
                                       });
    });
    game.On<ApiSymbolSale>([](Player* player, const ApiSymbolSale::Request& request, ApiSymbolSale::Response& reply) {
        TakeAway<ApiSymbolSale>(
            *player, request, reply, CONSTANT::SymbolBulkSaleMaxNum, &SYMBOL::forbidSale,
            [player](const SYMBOL&, const SYMBOLRARELITY_NUMERIC& price, Gains& gains) { player->Give(Coins, price.obtainSulmet, gains); });
    });
    game.On<ApiSymbolLock>([](Player* player, const ApiSymbolLock::Request& request, ApiSymbolLock::Response& reply) {
        NwoSymbol& symbol = FindSymbol(*player, request.user_symbol_id);
        symbol.is_lock = request.is_lock;
        reply.update.present = true;
        reply.update.symbol_data = symbol;
    });
});

}  // namespace

// The unit has to carry its new form already, as its char_id and element are read from it here.
void PutDownWhatIsNotMeant(Player& player, const NwoCharacter& unit, List<NwoParty>& parties, List<NwoLendElementCharacter>& lent) {
    auto isNotMeant = [&](int32_t wearer, int32_t id) {
        const auto symbol = std::ranges::find(player.state.symbol_list, id, &NwoSymbol::user_symbol_id);
        // Other wearers keep what they wear. An id without a symbol is left as well, since there
        // is no condition to test.
        if (wearer != unit.id || symbol == player.state.symbol_list.end()) return false;
        return !Data::MatchCondition{KindOf(*symbol).equipCondition}.IsMatch(uint32_t(unit.char_id), Element(GetElement(unit)));
    };
    PutDown(player.state, isNotMeant, parties, lent);
}

}  // namespace Orvane::Sample
