// What a guild war brings, and which places guilds take in it.
#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/GuildWar.h"
#include "sample/Places.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"

namespace Orvane::Sample {

// What sample/world/war.json says.
struct WarPay {
    List<NwoItemNumber> warRound;             // for each in which a player has attacked
    List<NwoGranWarsTeamRewardInfo> warWins;  // the best first; whoever was there gets the last one
    List<NwoGranWarsGuildRankingRewardInfo> warPlaces;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::WarPay, warRound, warWins, warPlaces);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// A round is done once its Results phase has begun. The last match is kept, so phases must come in
// order of rounds; before the first results the answer is 0.
int32_t CountRoundsDone(int64_t season) {
    int32_t last = 0;
    for (const Phase& phase : GetPhases(Mode::GuildWar, season))
        if (phase.kind == Phase::Results && phase.start <= Now()) last = phase.round;
    return last;
}

// Goes through all rounds of the season and asks for each with the latest possible time, so
// nothing is held back by the clock. PayWar calls it only for a past season or in the Reward
// phase.
uint32_t CountWins(const Player& player, int64_t season, uint32_t team) {
    uint32_t wins = 0;
    for (int32_t round = 1; round <= CountWarRounds(season); ++round)
        wins += GetWarOutcome(GetWarRound(player, season, round, team, std::numeric_limits<int64_t>::max())) == WarOutcome::Won;
    return wins;
}

// Each amount is multiplied by times: 3 of an item with times 2 becomes 6.
List<NwoItem> ToItems(const List<NwoItemNumber>& pay, int64_t times = 1) {
    List<NwoItem> items;
    for (const NwoItemNumber& one : pay) items.push_back(MakeItem(one.item_id, one.num * times));
    return items;
}

// Takes the first entry whose winCount is reached, so the list must run from most wins to fewest.
// With entries for 3, 1 and 0 wins, a team with 2 gets the one for 1. The last entry has to ask
// for 0 wins, because the result is used without a check for no match.
List<NwoItem> GetPayForWins(uint32_t wins) {
    return ToItems(std::ranges::find_if(World<WarPay>().warWins, [&](const auto& pay) { return wins >= pay.winCount; })->rewardItems);
}

// Nothing for most.
NwoGranWarsGuildRankingRewardInfo GetPayForPlace(int32_t rank) {
    // Both ends belong to the range: an entry from 2 to 3 pays rank 3 but not rank 4. If ranges
    // overlap, the earlier entry wins.
    for (const auto& pay : World<WarPay>().warPlaces)
        if (int32_t(pay.rankTop) <= rank && rank <= int32_t(pay.rankBottom)) return pay;
    // An empty record has no items and no emblems, so callers can go through it as usual and give
    // nothing.
    return {};
}

void Send(Player& player, const List<NwoItem>& items, std::string_view message) {
    for (const NwoItem& item : items) SendPresent(player, item.item_id, item.num, message);
}

// The guilds that meet in the war of one of them, by all that their teams have made.
std::vector<Place> RankGuilds(const Player& player, int32_t guild, int64_t season) {
    struct Scores {
        // No real season or count of rounds is -1, so a new entry is filled on its first use.
        int64_t season = -1, until = -1;
        std::map<int32_t, int64_t> guilds;
    };
    static thread_local std::map<int32_t, Scores> known;  // of others, by their class
    const std::vector<int32_t>& rivals = GetWarClass(guild);
    const int32_t done = CountRoundsDone(season);
    // Adds up both teams of a guild over the rounds that are done; a round still being fought does
    // not count.
    auto score = [&](int32_t one) {
        int64_t sum = 0;
        for (uint32_t team : {GetWarTeam(one, 1), GetWarTeam(one, 2)})
            for (int32_t round = 1; round <= done; ++round) sum += GetWarScore(GetWarRound(player, season, round, team, Now()));
        return sum;
    };
    Scores& scores = known[rivals.front()];
    // Scores are kept until the season changes or another round's results begin. Between those
    // moments a ranking computes anew only the guild it is asked for.
    if (scores.season != season || scores.until != done) {
        scores = {season, done, {}};
        for (int32_t one : rivals) scores.guilds[one] = score(one);
    }
    std::vector<Place> places;
    // The guild asked for is left out here and handed to Rank with a fresh score, so its kept one
    // is not used and it does not appear twice.
    for (const auto& [one, points] : scores.guilds)
        if (one != guild) places.push_back({0, uint32_t(one), points});
    return Rank(std::move(places), uint32_t(guild), score(guild));
}

int32_t FindRank(const Player& player, int32_t guild, int64_t season) {
    return FindPlace(RankGuilds(player, guild, season), uint32_t(guild)).rank;
}

List<NwoGranWarsRankingData> TellPlaces(const Player& player, const std::vector<Place>& places) {
    List<NwoGranWarsRankingData> told;
    told.present = true;
    for (const Place& place : places) {
        const NwoGuildData guild = GetGuild(player, int32_t(place.number)).data;
        told.push_back(
            {uint32_t(place.rank), uint32_t(guild.picture_id), uint32_t(guild.frame_id), guild.guild_name, uint32_t(place.score)});
    }
    return told;
}

}  // namespace

List<NwoItem> PayWarRounds(Player& player, WarDeeds& deeds) {
    if (deeds.strikes.empty()) return {};
    // The old value goes to paid while paidRounds moves up to the rounds now done. The maximum
    // keeps it from going back, so no round is paid twice.
    const int32_t paid = std::exchange(deeds.paidRounds, std::max(deeds.paidRounds, CountRoundsDone(deeds.season)));
    int64_t attacked = 0;
    // A round counts once however many strikes it saw. With paid at 1, three rounds done and
    // strikes in rounds 2, 2 and 3, attacked is 2 and the pay is doubled.
    for (int32_t round = paid + 1; round <= deeds.paidRounds; ++round)
        attacked += std::ranges::count(deeds.strikes, round, &WarDeeds::Strike::round) > 0;
    if (attacked == 0) return {};
    const List<NwoItem> items = ToItems(World<WarPay>().warRound, attacked);
    Send(player, items, "For your attacks in the Guild War.");
    return items;
}

// The guilds on the first places keep a frame, the winners a mark as well.
void PayWar(Player& player, WarDeeds& deeds) {
    const bool isPast = deeds.season < GetWarPhase().season;
    if (isPast) PayWarRounds(player, deeds);  // else the lobby tells of them
    // The order of these tests matters: isPaid is set last, only when there is a team and the war
    // is past or in its Reward phase. Set any earlier, it would block the real payment; once set,
    // it stops a second one.
    if (!deeds.team || (!isPast && GetWarPhase().kind != Phase::Reward) || std::exchange(deeds.isPaid, true)) return;
    Send(player, GetPayForWins(CountWins(player, deeds.season, deeds.team)), "For your part in the Guild War.");
    // Whoever fought alone is paid for wins but has no guild whose place could count.
    if (deeds.isAlone) return;
    const int32_t guild = GetGuildOf(deeds.team), rank = FindRank(player, guild, deeds.season);
    const NwoGranWarsGuildRankingRewardInfo pay = GetPayForPlace(rank);
    Send(player, ToItems(pay.rewardItems), "For your guild's place in the Guild War.");
    // Must stay a reference, so that the frames and marks added below end up in the guild's deeds.
    GuildDeeds& won = GetDeeds(player, guild);
    for (const NwoGuildEmblemInfo& emblem : pay.rewardEmblems) {
        won.frames.push_back({emblem.frame_id, uint32_t(deeds.season), uint32_t(rank)});
        // A picture_id of 0 brings no mark. A mark is held once, whereas each paid war adds a
        // frame with its season and rank.
        if (emblem.picture_id && !std::ranges::count(won.marks, emblem.picture_id)) won.marks.push_back(emblem.picture_id);
    }
}

// Only tells the reward and sends nothing. It uses the same helpers as PayWar, so both follow the
// same rules for wins and places.
WarReward TellWarReward(const Player& player) {
    const WarDeeds& deeds = GetWarDeeds(player);
    const NwoGuildData guild = GetGuild(player, GetGuildOf(deeds.team)).data;  // which may have been dissolved since
    WarReward reward;
    reward.team.present = true;
    reward.team.guild_name = guild.guild_name;
    reward.team.win_count = CountWins(player, deeds.season, deeds.team);
    reward.team.item_list = GetPayForWins(reward.team.win_count);
    // The place and the emblems are not marked present for someone who fought alone.
    if (deeds.isAlone) return reward;
    const int32_t rank = FindRank(player, GetGuildOf(deeds.team), deeds.season);
    const NwoGranWarsGuildRankingRewardInfo pay = GetPayForPlace(rank);
    reward.place.present = reward.emblems.present = true;
    reward.place.guild_name = guild.guild_name;
    reward.place.rank = uint32_t(rank);
    reward.place.item_list = ToItems(pay.rewardItems);
    // An emblem without a picture of its own is shown with the guild's current one, so the frame
    // does not appear around nothing.
    for (const NwoGuildEmblemInfo& emblem : pay.rewardEmblems)
        reward.emblems.push_back(
            {.guild_name = guild.guild_name,
             .rank = uint32_t(rank),
             .rewardEmblems = {{emblem.picture_id ? emblem.picture_id : uint32_t(guild.picture_id), emblem.frame_id}}});
    return reward;
}

static const Feature warRewards([](Game& game) {
    game.On<ApiGranwarscommonRankinginfo>([](Player* player, ApiGranwarscommonRankinginfo::Response& reply) {
        const int64_t season = GetWarPhase().season;
        const std::vector<Phase> phases = GetPhases(Mode::GuildWar, season);
        auto& replace = reply.replace;
        replace.present = replace.guild_info.present = replace.top_ranking.present = true;
        replace.start_date = phases.front().start;
        // One less than the end of the last phase, so the date told still lies within the war. The
        // season must have at least one phase for this and the line above.
        replace.end_date = phases.back().end - 1;
        for (const NwoGuildData& guild : GetOwnGuilds(*player)) {
            const std::vector<Place> places = RankGuilds(*player, guild.guild_id, season);
            NwoGranWarsRankingGuildData& told = replace.guild_info.emplace_back();
            told.rank = uint32_t(FindPlace(places, uint32_t(guild.guild_id)).rank);
            told.picture_id = uint32_t(guild.picture_id);
            told.frame_id = uint32_t(guild.frame_id);
            told.name = guild.guild_name;
            told.around_ranking = TellPlaces(*player, GetAround(places, uint32_t(guild.guild_id)));
            for (uint32_t number : {1, 2}) {
                told.exist_team_number_list.push_back(number);
                NwoGranWarsScore& score = told.team_score_list.emplace_back();
                for (const Phase& phase : phases) {
                    // Only rounds whose results have begun enter the score, the same condition
                    // that CountRoundsDone uses for the ranking.
                    if (phase.kind != Phase::Results || phase.start > Now()) continue;
                    const WarRound round = GetWarRound(*player, season, phase.round, GetWarTeam(guild.guild_id, number), Now());
                    score.score += GetWarScore(round);
                    // The conditional picks the counter itself, which is then raised. Whatever is
                    // neither won nor lost counts as a draw.
                    ++(GetWarOutcome(round) == WarOutcome::Won    ? score.total_wins
                       : GetWarOutcome(round) == WarOutcome::Lost ? score.total_defeats
                                                                  : score.total_draws);
                }
            }
            // The player's first guild sets the top ranking; later ones find it filled and leave
            // it alone.
            if (replace.top_ranking.empty()) replace.top_ranking = TellPlaces(*player, places);
        }
        // A player without a guild still gets a ranking, that of the guilds that meet guild 1.
        if (replace.top_ranking.empty()) replace.top_ranking = TellPlaces(*player, RankGuilds(*player, 1, season));
    });
    game.On<ApiGranwarscommonRewardinfo>([](Player* player, ApiGranwarscommonRewardinfo::Response& reply) {
        reply.replace.present = true;
        reply.replace.team_reward_list = World<WarPay>().warWins;
        reply.replace.guild_ranking_reward_list = World<WarPay>().warPlaces;
        const WarDeeds& deeds = GetWarDeeds(*player);
        // The rank is for the season of the player's own deeds, which need not be the current one.
        // Without a team, or after fighting alone, guild_rank is left unset.
        if (deeds.team && !deeds.isAlone) reply.replace.guild_rank = uint32_t(FindRank(*player, GetGuildOf(deeds.team), deeds.season));
    });
});

}  // namespace Orvane::Sample
