// What the guild league brings: medals for each match, points and emblems for a season.
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/League.h"
#include "sample/LeagueMatch.h"
#include "sample/News.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/System.h"

namespace Orvane::Sample {

namespace {

// Whoever has done the most of something; none: nobody has.
template <class Value>
const LeagueMember* FindBest(const LeagueGuild& guild, Value value) {
    // Among equals the first in the guild's order wins. An empty guild gives null, and so does a
    // best value of 0. The pointer leads into the guild that was passed and must not outlive it.
    const auto best = std::ranges::max_element(guild.members, {}, value);
    return best != guild.members.end() && std::invoke(value, *best) > 0 ? &*best : nullptr;
}

constexpr auto Felled = &LeagueMember::felled;
// Declared apart from Felled because these two point to member functions and that one to a field.
// FindBest and TellBest take both kinds through std::invoke.
constexpr auto Held = &LeagueMember::CountHeld, Points = &LeagueMember::CountPoints;

// Of each attack, and once for taking part.
constexpr uint32_t Medals = 5;
// Three strikes bring 5 * (3 + 1) = 20.
uint32_t GetMedals(const LeagueEntry& entry) { return Medals * uint32_t(entry.strikes.size() + 1); }

// Builds the guild's whole reply with its parties as of that match and keeps nothing of it but the
// boost that TellBoosts has summed. No places are passed, as rank and score go unread.
int32_t GetGuildBoost(const Player& player, const LeagueEntry& entry) {
    return TellGuild(player, entry.schedule, Gather(player, entry.guild, entry.schedule), {}).reward_boost_value;
}

// Of each, too: what the guild's boost and the campaign of that hour add.
uint32_t GetBonus(int32_t guildBoost, int64_t time) {
    const int32_t thousandths =
        guildBoost + GetCampaignBonus(ENUMERATION::BoostCategoryRod, ENUMERATION::BoostEffectCategoryRodRewardAll, time);
    // Rounded up, so any boost above 0 brings at least one medal: 100 thousandths give (500 + 999)
    // / 1000 = 1, 450 give (2250 + 999) / 1000 = 3, and 0 gives 0.
    return (Medals * uint32_t(thousandths) + 999) / 1000;
}
uint32_t GetBonus(int32_t guildBoost, const LeagueEntry& entry) {
    // The share for taking part is reckoned at the hour of the last strike, so the entry needs at
    // least one. Together with the loop this makes one share more than there are strikes, as in
    // GetMedals. Each share is rounded by itself: two strikes at 100 thousandths bring 3, where
    // rounding their sum would bring 2.
    uint32_t bonus = GetBonus(guildBoost, entry.strikes.back().time);
    for (const LeagueStrike& strike : entry.strikes) bonus += GetBonus(guildBoost, strike.time);
    return bonus;
}

// In thousandths: what somebody promises who fights, by their own ability or as a favourite of the league.
int32_t GetBoost(const NwoRodPartyMember& member, const List<NwoEventCharacter>& favourites) {
    const CHARACTER& unit = Row(Accessor::Character, uint32_t(member.character.char_id));
    // The unit's own factors and the abilities lent by favourite events are judged together below,
    // by the same rule.
    std::vector<uint32_t> promises;
    for (const CHARACTER_FACTORS& own : unit.factors) promises.push_back(own.id);
    for (const NwoEventCharacter& event : favourites)
        if (std::ranges::count(event.character_base_list, unit.baseId) > 0) {
            // growth_id is used as the index of a row, not looked up as an id.
            const auto& abilities = Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event.growth_id)].abilities;
            promises.insert(promises.end(), abilities.begin(), abilities.end());
        }
    // A bond at level 0 still counts as 1, which sets it apart from having no bond at all.
    const int32_t bonds = member.destiny_bonus_status ? member.destiny_bonus_level + 1 : 0;
    int32_t boost = 0;
    for (uint32_t promise : promises) {
        const FACTOR& factor = Row(Accessor::Factor, promise);
        if (factor.category != FACTORCATEGORY::RodCoinGainRateBoost) continue;
        // The strongest promise counts and they are not added up. With parameters 50, 10 and 5, a
        // potential of 3 and a bond at level 1, it comes to 50 + 10 * 3 + 5 * 2 = 90; a second
        // promise of 70 changes nothing.
        boost = std::max(boost,
                         int32_t(factor.parameters[0] + factor.parameters[1] * member.character.potential + factor.parameters[2] * bonds));
    }
    return boost;
}

// What the player has done for the season: each attack counts, more in a higher league and under a flag, and whoever fell in it.
constexpr uint32_t PointsOfAnAttack = 10, PointsOfAFlag = 2;
// Goes by the score at the match's own schedule, so a later rise or fall of the guild does not
// change what the attacks of that match were worth.
uint32_t GetLeagueBonus(const Player& player, const LeagueEntry& entry) {
    return GetLeague(GetScore(player, entry.guild, entry.schedule, Ranking::League));
}
uint32_t GetSeasonPoints(const Player& player, int64_t season) {
    uint32_t points = 0;
    for (const LeagueEntry& entry : leagueDeeds(player).entries) {
        // Entries without a strike bring nothing, and passing them over here spares working out
        // their match.
        if (GetSeason(entry.schedule) != season || entry.strikes.empty()) continue;
        const LeagueMatch match = GetMatch(player, entry.schedule, entry.guild, Now());
        const auto own = std::ranges::find(match.own.members, Self(player), &LeagueMember::number);
        // Three strikes in league 3 that felled seven come to (10 + 2 + 3) * 3 + 7 = 52. TellPay
        // adds up the same parts for a single attack, so the two have to be changed together. If
        // the player is missing from the match's members, the strikes still count.
        points += (PointsOfAnAttack + PointsOfAFlag + GetLeagueBonus(player, entry)) * uint32_t(entry.strikes.size()) +
                  (own == match.own.members.end() ? 0 : uint32_t(own->felled));
    }
    return points;
}

constexpr uint32_t SeasonFrame = 2000301, SeasonMedals = 5;
// Shared by PaySeason, which grants the frames, and TellSeason, which announces them, so that both
// speak of the same ranks.
constexpr int32_t PlacesWithFrame = 3;

// In the player's record, once a match is paid.
void Close(Player& player, LeagueDeeds& deeds, const LeagueEntry& entry, const LeagueMatch& match) {
    // From here on PayMissed and TellReward take this match as paid, and every earlier one too,
    // since they compare by schedule. Matches therefore have to be closed in rising order. Set
    // before the early return below, so that it holds even for a player who is not among the
    // members.
    deeds.told = entry.schedule;
    if (match.own.points > match.rival.points) {
        ++deeds.victories;
        Count(player, ACHIEVEMENTCATEGORY::RodWinGroup);
    }
    const auto own = std::ranges::find(match.own.members, Self(player), &LeagueMember::number);
    if (own == match.own.members.end()) return;
    deeds.points += uint32_t(own->CountPoints());
    deeds.mostFelled = std::max(deeds.mostFelled, uint32_t(own->felled));
    deeds.mostHeld = std::max(deeds.mostHeld, uint32_t(own->CountHeld()));
    deeds.mostPoints = std::max(deeds.mostPoints, uint32_t(own->CountPoints()));
    // Compares addresses within the same match.own, which works because FindBest returns a pointer
    // to the member itself. On a tie the first in the guild's order alone is credited, and if
    // nobody scored, the null matches no one.
    deeds.bestAttacks += FindBest(match.own, Felled) == &*own;
    deeds.bestDefences += FindBest(match.own, Held) == &*own;
    deeds.bestMatches += FindBest(match.own, Points) == &*own;
}

// The first match in which the player has struck and whose end they have not heard of. There is time for it before the next one,
// and at any time for what was told and never seen.
template <class Deeds>
auto* FindReward(Deeds& deeds) {
    const Phase now = GetLeaguePhase();
    const auto found = std::ranges::find_if(deeds.entries, [&](const LeagueEntry& entry) {
        // Once Close has set told to this schedule, the entry is no longer new. A missed one is
        // found by its result instead, in any phase and whether or not it has been paid.
        const bool isNew = !entry.strikes.empty() && entry.schedule > deeds.told && entry.schedule < GetSchedule(now);
        return entry.result == LeagueEntry::Missed || (isNew && now.kind == Phase::Preparation);
    });
    // Const deeds yield a const pointer and mutable ones a mutable pointer: HasReward needs the
    // former and TellReward, which marks the entry, the latter.
    return found != deeds.entries.end() ? &*found : nullptr;
}

enum BestOf : uint32_t { OfAttacks = 1, OfDefences, OfAll };

template <class Value>
NwoRodMVPInfo TellBest(const Player& player, const LeagueGuild& guild, BestOf type, Value value) {
    NwoRodMVPInfo told;
    told.type = type;
    // If nobody scored, the type is told alone, with no name or points filled in.
    if (const LeagueMember* best = FindBest(guild, value)) {
        told.name = best->number == Self(player) ? player.state.user_data.name : GetPerson(best->number).name;
        told.point = uint32_t(std::invoke(value, *best));
        if (type == OfAttacks) told.point_sub = uint32_t(best->strikes);
    }
    return told;
}

}  // namespace

List<NwoEventCharacter> GetFavourites() {
    List<NwoEventCharacter> events;
    List<NwoEventSymbol> symbols;
    TellEvents(events, symbols);
    // TellEvents lists events of other kinds as well, and symbols that are not needed here. The
    // type stands in the growth row, not in the event.
    std::erase_if(events, [](const NwoEventCharacter& event) {
        return Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event.growth_id)].type != ENUMERATION::EventCharacterRod;
    });
    return events;
}

// The best of a party counts, and of a guild the three best parties.
void TellBoosts(NwoRodGuild& guild) {
    constexpr size_t Counted = 3;
    const List<NwoEventCharacter> favourites = GetFavourites();
    std::vector<NwoRodGuildMember*> members;
    for (NwoRodGuildMember& member : guild.guild_member_list) {
        // Each member's best unit is first gathered in the invalid value, which holds everybody's
        // boost until the three best are chosen.
        for (const auto* side : {&member.attack_party.law, &member.attack_party.chaos})
            for (const NwoRodPartyMember& one : *side)
                member.invalid_reward_boost_value = std::max(member.invalid_reward_boost_value, GetBoost(one, favourites));
        members.push_back(&member);
    }
    // Pointers are sorted, so the members keep their order in the reply. A stable sort lets the
    // earlier member go first among equals.
    std::ranges::stable_sort(members, std::greater(), &NwoRodGuildMember::invalid_reward_boost_value);
    for (size_t i = 0; i < std::min(members.size(), Counted); ++i) {
        // Moved, not copied, so a boost shows under one of the two values. Boosts of 100, 80, 80
        // and 50 make 260 for the guild, and the 50 stays invalid.
        members[i]->valid_reward_boost_value = std::exchange(members[i]->invalid_reward_boost_value, 0);
        guild.reward_boost_value += members[i]->valid_reward_boost_value;
    }
}

// Tells what one attack brings and gives nothing itself. The caller has to have set
// defeat_count_add before, since the points are built on it.
void TellPay(const Player& player, const LeagueEntry& entry, int64_t time, ApiRodBattlefinish::Replace& replace) {
    replace.reward_num = Medals;
    replace.boost_reward_num = GetBonus(GetGuildBoost(player, entry), time);
    const uint32_t bonus = GetLeagueBonus(player, entry);
    // With four fallen in league 3 it is 10 + 4 + 3 + 2 = 19, and the single parts are told beside
    // the sum.
    replace.season_battle_point_info =
        NwoRodSeasonPoint{.individual_point = PointsOfAnAttack + replace.defeat_count_add + bonus + PointsOfAFlag,
                          .participate_point = PointsOfAnAttack,
                          .defeat_point = replace.defeat_count_add,
                          .league_bonus_point = bonus,
                          .flag_bonus_point = PointsOfAFlag};
}

// Once a season has ended, whoever has struck in it is paid, and will hear of the guild's place.
void PaySeason(Player& player, LeagueDeeds& deeds) {
    for (const LeagueEntry& entry : deeds.entries) {
        const int64_t season = GetSeason(entry.schedule);
        // Skips seasons that are paid or still running. As paidSeason moves up with the first
        // struck entry of a season, the later ones of that season fall out here and the medals
        // come once. This relies on entries standing in order of time.
        if (entry.strikes.empty() || season <= deeds.paidSeason || season >= GetLeaguePhase().season) continue;
        deeds.paidSeason = season;
        SendPresent(player, ITEMSTACKEXCHANGE::GuildMedal, SeasonMedals, "The season is closed. This is what both sides still owed you.");
        // At the first schedule of the following season the season's ranking holds all matches of
        // the one that has ended.
        const int64_t next = GetSchedule(GetPhases(Mode::League, season + 1).front());
        const int32_t rank = FindGuild(RankGuilds(player, entry.guild, next, Ranking::Season), entry.guild).rank;
        // Rank 0 means no place to tell of. The medals are sent already, as they do not depend on
        // the rank.
        if (rank == 0) continue;
        const bool hasWon = rank <= PlacesWithFrame;
        // Below the third place the guild's present frame is shown with the result, but nothing is
        // added to the guild's frames.
        const uint32_t frame = hasWon ? SeasonFrame : uint32_t(GetGuild(player, entry.guild).data.frame_id);
        deeds.seasonResults.push_back({frame, uint32_t(season), uint32_t(rank)});
        if (hasWon) GetDeeds(player, entry.guild).frames.push_back(deeds.seasonResults.back());
    }
}

void PayMissed(Player& player, LeagueDeeds& deeds, const LeagueEntry& entry, const LeagueMatch& match) {
    // The check for strikes also protects GetBonus, which reads the last one. The check against
    // told keeps a match from being paid twice.
    if (entry.strikes.empty() || entry.schedule <= deeds.told) return;
    // The same sum that TellReward hands over directly, here sent as a present.
    SendPresent(player, ITEMSTACKEXCHANGE::GuildMedal, GetMedals(entry) + GetBonus(GetGuildBoost(player, entry), entry),
                "Both guilds have paid. This is your share.");
    Close(player, deeds, entry, match);
}

bool HasReward(const Player& player) { return FindReward(leagueDeeds(player)) != nullptr; }

void TellReward(Player& player, ApiRodEventinfo::Response& reply) {
    LeagueDeeds& deeds = EnterMatches(player);
    LeagueEntry* entry = FindReward(deeds);
    if (!entry) return;
    // The entry is no longer missed from here on, so FindReward will not bring it up again for
    // that. The battle log later turns Told into None.
    entry->result = LeagueEntry::Told;
    const int64_t schedule = entry->schedule;
    const LeagueMatch match = GetMatch(player, schedule, entry->guild, Forever);
    NwoRodRewardResult& reward = reply.replace.reward_result;
    reply.replace.reward_result.present = true;
    reward.result = TellResult(player, schedule, entry->guild);
    // These totals are the whole guild's. The player's own part goes into their record through
    // Close.
    for (const LeagueMember& member : match.own.members) {
        reward.defeat_count += uint32_t(member.felled);
        reward.defense_point += uint32_t(member.CountHeld());
        reward.total_point += uint32_t(member.CountPoints());
    }
    reward.attack_point = reward.defeat_count;
    reward.attack_mvp = TellBest(player, match.own, OfAttacks, Felled);
    reward.defense_mvp = TellBest(player, match.own, OfDefences, Held);
    reward.total_mvp = TellBest(player, match.own, OfAll, Points);
    reward.reward_num = GetMedals(*entry);
    reward.boost_reward_num = GetBonus(reward.result.guild.reward_boost_value, *entry);
    reward.season_battle_point = uint32_t(GetGain(match));
    // The rankings before and after differ by this one match, which gives the change of rank,
    // score and league.
    const Place before = FindGuild(RankGuilds(player, entry->guild, schedule), entry->guild),
                after = FindGuild(RankGuilds(player, entry->guild, schedule + 1), entry->guild);
    reward.prev_rank = uint32_t(before.rank);
    reward.post_rank = uint32_t(after.rank);
    reward.prev_score = uint32_t(before.score);
    reward.post_score = uint32_t(after.score);
    reward.prev_league = GetLeague(before.score);
    reward.post_league = GetLeague(after.score);
    // A missed match may have been paid by PayMissed already. It is shown in full, but no medals
    // are given and the record is not counted again.
    if (schedule <= deeds.told) return;  // it is paid
    Gains gains;
    player.Give(ITEMSTACKEXCHANGE::GuildMedal, reward.reward_num + reward.boost_reward_num, gains);
    reply.insert.present = reply.update.present = true;
    reply.insert.insert_item_list = std::move(gains.newItems);
    reply.update.update_item_list = std::move(gains.items);
    // Comes last, as it moves told, which the check above reads.
    Close(player, deeds, *entry, match);
}

void TellSeason(const Player& player, ApiRodEventinfo::Replace& replace) {
    const Phase now = GetLeaguePhase();
    const int32_t guild = GetOwnGuild(player);
    replace.season_ranking_exist = true;
    replace.season_battle_result_notice_exist = !leagueDeeds(player).seasonResults.empty();
    replace.season_battle_individual_point = GetSeasonPoints(player, now.season);
    // In the first round the ranking at this schedule still holds the past season, so the guild's
    // points are left out until a match of the new one counts.
    if (guild && now.round > 1) replace.season_battle_guild_point = uint32_t(GetScore(player, guild, GetSchedule(now), Ranking::Season));
    replace.rod_season_battle_individual_reward.present = replace.rod_season_battle_guild_reward.present = true;
    NwoRodSeasonBattleReward& own = replace.rod_season_battle_individual_reward.emplace_back();
    // A single attack reaches this number, in keeping with PaySeason, which asks for no more than
    // one strike.
    own.startNumber = int32_t(PointsOfAnAttack);
    own.reward.present = true;
    own.reward.emplace_back().reward = MakeItem(ITEMSTACKEXCHANGE::GuildMedal, SeasonMedals);
    // One row for each rank from 1 to 3, beginning and ending with itself.
    for (int32_t rank = 1; rank <= PlacesWithFrame; ++rank) {
        NwoRodSeasonBattleReward& place = replace.rod_season_battle_guild_reward.emplace_back();
        place.startNumber = place.endNumber = rank;
        place.reward.present = place.rewardEmblemFrame.present = true;
        place.rewardEmblemFrame = NwoGuildEmblemFrame{SeasonFrame, uint32_t(now.season), uint32_t(rank)};
        place.rewardDialogEmblemRankString = std::to_string(rank);
    }
}

void TellSeasonResults(Player& player, List<NwoRodSeasonBattleResultNotice>& told) {
    told.present = true;
    // Taking the list leaves it empty, so each result is told once, and TellSeason then no longer
    // announces a notice.
    for (const NwoGuildEmblemFrame& frame : std::exchange(EnterMatches(player).seasonResults, {})) {
        Maybe<NwoGuildEmblemFrame>& one = told.emplace_back().rewardEmblemFrame;
        one = frame;
        one.present = true;
    }
}

static const Feature leagueRewards([](Game& game) {
    game.On<ApiRodRecord>([](Player* player, ApiRodRecord::Response& reply) {
        const LeagueDeeds& deeds = EnterMatches(*player);
        reply.replace.present = true;
        reply.replace.victory_count = deeds.victories;
        reply.replace.gain_point = deeds.points;
        reply.replace.attack_mvp_count = deeds.bestAttacks;
        reply.replace.defense_mvp_count = deeds.bestDefences;
        reply.replace.total_mvp_count = deeds.bestMatches;
        reply.replace.max_attack_point = deeds.mostFelled;
        reply.replace.max_defense_point = deeds.mostHeld;
        reply.replace.max_total_point = deeds.mostPoints;
    });
    game.On<ApiRodSeasonbattleresultnotice>([](Player* player, ApiRodSeasonbattleresultnotice::Response& reply) {
        reply.replace.present = true;
        TellSeasonResults(*player, reply.replace.notice_list);
    });
});

}  // namespace Orvane::Sample
