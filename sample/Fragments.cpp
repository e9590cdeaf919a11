// Guild members give each other fragments of symbols. What the others need, and what they give, follows from the clock.
#include "net/api/Guild.h"
#include "net/api/Symbol.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Guild.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {

struct Requested {
    uint32_t symbol = 0;
    int64_t at = 0;
};
// recruit is the number that GetWishes gave the wish. The span is part of that number, so a gift
// does not count for the same person's wish in the next span.
struct Gift {
    int32_t recruit = 0, num = 0;
};
struct FragmentTrade {
    std::vector<Requested> requests;
    std::vector<Gift> gifts;  // to requests that still stand
    int64_t day = 0;          // in which these count
    // Rarity 1 stands at index 0. Today fills in the five entries, so whoever indexes this has to
    // go through Today first.
    List<int32_t> given;      // by rarity
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Requested, symbol, at);
RECORD(Sample::Gift, recruit, num);
RECORD(Sample::FragmentTrade, requests, gifts, day, given);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<FragmentTrade> trades("fragmentTrade");

constexpr int64_t Span = 8 * Hour;  // that a request stands
constexpr int32_t MostRequests = 3;

// Each of these constants has five neighbouring rows, and first is the one for rarity 1. With
// first 100, rarity 3 reads row 102. Rarity 0 reads as 1 and 7 as 5, so no row of a neighbour is
// taken.
int32_t GetConstant(uint32_t first, int32_t rarity) {
    return Row(Accessor::GuildConstant, first + uint32_t(std::clamp(rarity, 1, 5)) - 1).value;
}
int32_t GetNeed(const SYMBOL& symbol) { return GetConstant(GUILDCONSTANT::SymbolTradeRecruitMax1, symbol.rarelity); }

// Those of one span have neighbouring numbers.
constexpr int32_t MostWishes = 5000;
// With more people than this, the last numbers of one span would run into the first of the next,
// and Today could not tell them apart.
static_assert(PeopleCount <= MostWishes);
// In span 61234 the first number is 11234 * 5000 = 56170000, and the person 17 places after
// FirstPerson has 56170017. The remainder keeps the highest number at 249999999, which fits an
// int32_t.
int32_t GetFirstWish() { return int32_t(Now() / Span % 50000) * MostWishes; }

FragmentTrade& Today(Player& player) {
    FragmentTrade& trade = trades(player);
    // 56170017 / 5000 * 5000 is 56170000 again, so a gift stays as long as that is the first
    // number of the current span.
    std::erase_if(trade.gifts, [](const Gift& gift) { return gift.recruit / MostWishes * MostWishes != GetFirstWish(); });
    // Whole days since 1970 are compared, so the counts begin anew at midnight UTC and not a day
    // after the last gift.
    if (trade.day != Now() / Day) {
        trade.given = {0, 0, 0, 0, 0};
        trade.day = Now() / Day;
    }
    return trade;
}

struct Wish : NwoSymbolRecruit {
    const SYMBOL* symbol = nullptr;
};
// The wishes themselves are not stored but worked out anew; only the player's own gifts come from
// what is kept. Full ones are in the list too: TellWishes leaves them out, while a transfer needs
// them to answer that fewer are needed, not that the request has ended.
std::vector<Wish> GetWishes(Player& player) {
    std::vector<Wish> wishes;
    const int64_t span = Now() / Span;
    for (const NwoGuildData& known : GetOwnGuilds(player)) {
        for (uint32_t member : GetGuild(player, known.guild_id).members) {
            const SYMBOL* symbol = GetFragmentWish(member).symbol;
            if (!symbol) continue;
            const Person person = GetPerson(member);
            Wish wish;
            wish.symbol = symbol;
            wish.recruit_id = GetFirstWish() + int32_t(member - FirstPerson);
            wish.name = person.name;
            wish.avatar_character_id = int32_t(person.units[0].unit);
            wish.item_id = int32_t(symbol->fragment);
            wish.limit_time = (span + 1) * Span;
            // From the others.
            wish.num = int32_t(GetNeed(*symbol) * (Now() % Span) / (Span * int64_t(1 + (Draw(member, span, 31) >> 24) % 3)));
            for (const Gift& gift : trades(player).gifts)
                if (gift.recruit == wish.recruit_id) wish.num += gift.num;
            // The others give at one of three paces: with a need of 10 and half the span gone, 5,
            // 2 or 1 have come from them. The player's gifts on top could pass the need, so the
            // sum is cut there.
            wish.num = std::min(wish.num, GetNeed(*symbol));
            wishes.push_back(wish);
        }
    }
    return wishes;
}

List<NwoSymbolRecruit> TellWishes(Player& player) {
    List<NwoSymbolRecruit> told;
    told.present = true;
    for (const Wish& wish : GetWishes(player))
        if (wish.num < GetNeed(*wish.symbol)) told.push_back(wish);
    return told;
}

// All has come after some hours, later for what is rare.
int32_t CountGiven(const Requested& request) {
    // Rarity 3 takes four hours in whole: of a need of 10, 2 have come after one hour. The min
    // holds the count at the need once the time is over.
    const SYMBOL& symbol = Row(Accessor::Symbol, request.symbol);
    const int64_t whole = (1 + symbol.rarelity) * Hour;
    return int32_t(GetNeed(symbol) * std::min(Now() - request.at, whole) / whole);
}

template <class Reply>
void TellRequests(const Player& player, Reply& reply) {
    reply.present = reply.my_recruit_list.present = true;
    reply.recruit_limit = MostRequests;
    for (const Requested& request : trades(player).requests) {
        NwoSymbolRecruit& told = reply.my_recruit_list.emplace_back();
        // Just the place in the list, counted from 1. It becomes smaller when Deliver has removed
        // an earlier request.
        told.recruit_id = int32_t(reply.my_recruit_list.size());
        told.name = player.state.user_data.name;
        told.item_id = int32_t(Row(Accessor::Symbol, request.symbol).fragment);
        told.num = CountGiven(request);
        told.limit_time = request.at + Span;
    }
}

// What has come together waits among the presents.
void Deliver(Player& player) {
    // Runs after the answer is made, so a list told in that answer can still show a request that
    // is finished. Erasing the request as its present is sent keeps it from being paid twice, and
    // frees one of the MostRequests places.
    std::erase_if(trades(player).requests, [&](const Requested& request) {
        const SYMBOL& symbol = Row(Accessor::Symbol, request.symbol);
        if (CountGiven(request) < GetNeed(symbol)) return false;
        SendPresent(player, symbol.fragment, GetNeed(symbol), "Your guild found them for you.");
        return true;
    });
}

bool IsMember(const Player& player) { return !GetOwnGuilds(player).empty(); }

}  // namespace

// Each of them asks about once in a day and a half.
FragmentWish GetFragmentWish(uint32_t member) {
    const int64_t span = Now() / Span;
    // One draw serves for all choices. Its remainder by 4 says whether the person asks in this
    // span at all, one time in four; higher bits pick the unit, weapon or soul, and a moment in
    // the first hour. Person and span fix the draw, so it need not be stored.
    const uint64_t chance = Draw(member, span, 31);
    if (!IsPerson(member) || chance % 4 != 0) return {};
    const Person person = GetPerson(member);
    const Person::Unit& unit = person.units[(chance >> 8) % person.units.size()];
    const SYMBOL* symbol = Find(Accessor::Symbol, unit.soul && (chance >> 16) % 2 ? unit.soul : unit.weapon);
    if (!symbol || !symbol->fragment) return {};
    return {symbol, span * Span + int64_t((chance >> 32) % Hour)};
}

static const Feature fragments([](Game& game) {
    game.atLogin.push_back([](Player& player) { player.state.symbol_transfer_count = Today(player).given; });
    game.afterAnswer.push_back([](Player& player, ResponseCore&) { Deliver(player); });
    game.On<ApiSymbolOtherrecruit>([](Player* player, ApiSymbolOtherrecruit::Response& reply) {
        reply.replace.present = true;
        reply.replace.other_recruit_list = TellWishes(*player);
    });
    game.On<ApiSymbolMyrecruit>([](Player* player, ApiSymbolMyrecruit::Response& reply) { TellRequests(*player, reply.replace); });
    game.On<ApiSymbolRecruit>([](Player* player, const ApiSymbolRecruit::Request& request, ApiSymbolRecruit::Response& reply) {
        if (!IsMember(*player)) Refuse(ApiSymbolRecruit::ERROR_NO_GUILD_SUBSCRIPTION, "You are not in a guild.");
        std::vector<Requested>& requests = trades(*player).requests;
        if (requests.size() >= size_t(MostRequests))
            Refuse(ApiSymbolRecruit::ERROR_RECRUIT_LIMIT, "You have asked for enough. Wait until something has come.");
        if (std::ranges::count(player->state.known_symbol_id_list, request.item_id) == 0 ||
            !Row(Accessor::Symbol, request.item_id).fragment)
            throw Refusal{ApiCore::ERROR_VALIDATION};
        requests.push_back({request.item_id, Now()});
        TellRequests(*player, reply.replace);
    });
    game.On<ApiSymbolTransfer>([](Player* player, const ApiSymbolTransfer::Request& request, ApiSymbolTransfer::Response& reply) {
        using Api = ApiSymbolTransfer;
        if (!IsMember(*player)) Refuse(Api::ERROR_NO_GUILD_SUBSCRIPTION, "You are not in a guild.");
        const std::vector<Wish> wishes = GetWishes(*player);
        const auto wish = std::ranges::find(wishes, int32_t(request.recruit_id), &Wish::recruit_id);
        if (wish == wishes.end()) Refuse(Api::ERROR_RECRUIT_TIME_LIMIT, "This request has ended.");
        const int32_t rarity = std::clamp<int32_t>(wish->symbol->rarelity, 1, 5), num = request.num;
        // Today comes before the count is read, else what was given yesterday would still weigh
        // against the limit.
        FragmentTrade& trade = Today(*player);
        int32_t& given = trade.given.at(size_t(rarity) - 1);
        if (num <= 0) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (num > GetNeed(*wish->symbol) - wish->num) Refuse(Api::ERROR_RECRUIT_NUM_LIMIT, "They need fewer by now.");
        if (given + num > GetConstant(GUILDCONSTANT::SymbolTradeTransferLimit1, rarity))
            Refuse(Api::ERROR_RECRUIT_NUM_LIMIT, "That is more than you can give today. The stars show how many.");
        // Should a step from here on throw a Refusal, Game::Reply puts the whole player back, and
        // neither count nor gift remains.
        given += num;
        trade.gifts.push_back({wish->recruit_id, num});
        constexpr uint32_t Medal = 500000002;
        Gains gains;
        player->Give(Medal, int64_t(num) * GetConstant(GUILDCONSTANT::SymbolTradeGuildMedal1, rarity), gains);
        reply.replace.present = reply.insert.present = reply.update.present = true;
        reply.insert.item_list = std::move(gains.newItems);
        reply.update.item_list = std::move(gains.items);
        reply.update.item_list.push_back(player->Spend(wish->symbol->fragment, num));
        // Told after the gift is noted, so that the count includes it and a wish that is now full
        // is gone.
        reply.replace.other_recruit_list = TellWishes(*player);
        reply.replace.symbol_transfer_count = trade.given;
    });
});

}  // namespace Orvane::Sample
