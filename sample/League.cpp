// The guild league: two guilds whose parties attack and defend for a day. A match is worked out at any time from the clock, its
// people and what the player has done.
#include "battle/results/FinishLog.h"
#include "chat/Database.h"
#include "engine/Random.h"
#include "net/api/Rod.h"
#include "sample/Courses.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/GuildWar.h"
#include "sample/League.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {
namespace {

constexpr int32_t PartySize = 8, Felled = FullHealth / PartySize;  // a match counts who has fallen
constexpr int32_t Attacks = 3;
constexpr int64_t FightTime = 15 * 60;
constexpr uint32_t Event = 1, LeagueCoin = 500000011;

struct LeagueStrike {
    int64_t time = 0;
    uint32_t target = 0;
    int32_t damage = 0, cost = 0;
};
struct LeagueDeeds {
    int64_t schedule = 0;
    std::vector<LeagueStrike> strikes, lastStrikes;  // in that match, and in the one that the player fought before
    int64_t lastSchedule = 0;
    int64_t until = 0;                    // of the battle under way
    NwoRodPartyBase parties;              // kept from match to match
    int32_t attackSide = 1, defenseSide = 1;
    Map<uint32_t, int32_t> priorities;    // of the guild's defenders
    int64_t told = 0;                     // the last match whose end the player has heard of
    int64_t saidUntil = 0;                // in the guild's room
    Map<uint32_t, int32_t> practice;      // what is left of those with whom the player has practised
    uint32_t victories = 0, points = 0, mostPoints = 0;
};

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::LeagueStrike, time, target, damage, cost);
RECORD(Sample::LeagueDeeds, schedule, strikes, lastStrikes, lastSchedule, until, parties, attackSide, defenseSide, priorities, told, saidUntil, practice, victories, points, mostPoints);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<LeagueDeeds> deedsOf("league");

uint32_t Self(const Player& player) { return player.state.user_data.profile_id; }
Phase GetPhaseNow() { return GetPhase(Mode::League, Now()); }
int64_t GetSchedule(const Phase& phase) { return phase.season * 2 + phase.round; }

// The phases of one match, the first of which begins it.
std::vector<Phase> GetMatchPhases(int64_t schedule) {
    const auto round = int32_t(schedule % 2 ? 1 : 2);
    std::vector<Phase> phases = GetPhases(Mode::League, (schedule - round) / 2);
    std::erase_if(phases, [&](const Phase& phase) { return phase.round != round; });
    return phases;
}

LeagueDeeds& Deeds(Player& player) {
    LeagueDeeds& deeds = deedsOf(player);
    if (!deeds.parties.attack_party_number) deeds.parties = {1, 1, 1, 2, true};
    if (const int64_t schedule = GetSchedule(GetPhaseNow()); deeds.schedule != schedule && (deeds.strikes.empty() || deeds.told >= deeds.schedule)) {
        deeds.lastSchedule = std::exchange(deeds.schedule, schedule);
        deeds.lastStrikes = std::exchange(deeds.strikes, {});
        deeds.practice.clear();
    }
    return deeds;
}

int32_t GetOwnGuild(const Player& player) {
    const auto& guilds = player.state.user_profile.participating_guild_list;
    return guilds.empty() ? 0 : guilds.front().guild_id;
}

// --- The match

struct LeagueMember {
    uint32_t number = 0;
    int64_t strength = 0;
    int32_t attack = FullHealth, defense = FullHealth;  // what is left of both parties
    int32_t strikes = 0, felled = 0, defended = 0, lost = 0;
    int64_t fightsUntil = 0;
    uint32_t striker = 0;
};
struct LeagueGuild {
    int32_t id = 0;
    std::vector<LeagueMember> members;
    uint32_t points = 0;
};
struct LeagueMatch {
    LeagueGuild own, rival;
    std::vector<Blow> blows;  // as the own guild sees them: 0 strikes for it
};

int64_t GetStrength(const Player& player, uint32_t number) {
    if (number != Self(player)) return GetWarStrength(player, 0, number);
    const auto party = std::ranges::find(player.state.party_list, deedsOf(player).parties.attack_party_number, &NwoParty::party_number);
    return party == player.state.party_list.end() ? 0 : int64_t(MakeOwnParty(player, *party).strength_value);
}

LeagueGuild Gather(const Player& player, int32_t id) {
    LeagueGuild guild{.id = id, .members = {}};
    for (uint32_t number : GetGuild(player, id).members) guild.members.push_back({.number = number, .strength = GetStrength(player, number)});
    return guild;
}

LeagueMatch GetMatch(const Player& player, int64_t schedule, int32_t guild, int64_t time) {
    LeagueMatch match{Gather(player, guild), Gather(player, GetGuildOf(GetRivalTeam(schedule, 1, GetWarTeam(guild, 1)))), {}};
    const std::vector<Phase> phases = GetMatchPhases(schedule);
    const auto battle = std::ranges::find(phases, Phase::Battle, &Phase::kind);
    if (battle == phases.end() || time < battle->start) return match;
    const bool isMirrored = match.rival.id < match.own.id;
    Fight fight{.id = Draw(schedule, std::min(match.own.id, match.rival.id), 17), .start = battle->start, .end = battle->end};
    for (const auto& [from, side] : {std::pair(&match.own, isMirrored), {&match.rival, !isMirrored}})
        for (const LeagueMember& member : from->members) {
            fight.sides[side].push_back({.number = member.number, .strength = member.strength, .strikes = member.number == Self(player) ? 0 : Attacks, .isTarget = false});
            fight.sides[side].push_back({.number = member.number, .strength = member.strength, .strikes = 0});
        }
    std::vector<Blow> own;
    const LeagueDeeds& deeds = deedsOf(player);
    const bool isLast = deeds.lastSchedule == schedule;  // its result can be seen again
    if ((isLast || deeds.schedule == schedule) && guild == GetOwnGuild(player))
        for (const LeagueStrike& strike : isLast ? deeds.lastStrikes : deeds.strikes)
            own.push_back({.time = strike.time, .side = isMirrored, .striker = Self(player), .target = strike.target, .damage = strike.damage, .cost = strike.cost});
    constexpr int64_t BeforeBlow = 180;
    for (Blow blow : GetBlows(fight, own, std::min(time, battle->end - BeforeBlow) + BeforeBlow)) {
        blow.side = blow.side != int32_t(isMirrored);
        LeagueGuild &attackers = blow.side == 0 ? match.own : match.rival, &defenders = blow.side == 0 ? match.rival : match.own;
        const auto striker = std::ranges::find(attackers.members, blow.striker, &LeagueMember::number), target = std::ranges::find(defenders.members, blow.target, &LeagueMember::number);
        if (striker == attackers.members.end() || target == defenders.members.end()) continue;
        if (blow.time > time) {
            target->fightsUntil = blow.time;
            target->striker = blow.striker;
            continue;
        }
        auto count = [](int32_t health) { return (health + Felled - 1) / Felled; };
        const int32_t before = count(target->defense);
        target->defense -= blow.damage;
        striker->attack -= blow.cost;
        const int32_t felled = before - count(target->defense);
        striker->felled += felled;
        ++striker->strikes;
        ++target->defended;
        target->lost += felled;
        attackers.points += uint32_t(felled);
        match.blows.push_back(blow);
    }
    return match;
}

LeagueMember& FindMember(LeagueGuild& guild, uint32_t number) {
    const auto member = std::ranges::find(guild.members, number, &LeagueMember::number);
    if (member == guild.members.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *member;
}

// --- How it is told

// Whoever has fallen stays down, from the first place on.
NwoRodParty TellParty(const Player& player, uint32_t number, int32_t health, bool isAttack) {
    const LeagueDeeds& deeds = deedsOf(player);
    NwoAntParty source;
    if (number == Self(player)) {
        const int32_t wanted = isAttack ? deeds.parties.attack_party_number : deeds.parties.defense_party_number;
        const auto party = std::ranges::find(player.state.party_list, wanted, &NwoParty::party_number);
        if (party != player.state.party_list.end()) source = MakeOwnParty(player, *party);
    } else {
        source = MakeRivalParty(GetPerson(number));
    }
    NwoRodParty party;
    party.strength_value = source.strength_value;
    party.character_strength_value = source.character_strength_value;
    party.symbol_strength_value = source.symbol_strength_value;
    party.zenbel_strength_value = source.zenbel_strength_value;
    party.law_zenbel = source.law_zenbel;
    party.chaos_zenbel = source.chaos_zenbel;
    party.player_name = source.player_name;
    party.start_side_priority = number != Self(player) ? int32_t(source.side_priority) : isAttack ? deeds.attackSide : deeds.defenseSide;
    party.bonus_flag = number != Self(player) ? uint32_t(1 + Draw(number) % 4) : isAttack ? deeds.parties.attack_party_bonus : deeds.parties.defense_party_bonus;
    party.is_extermination = health <= 0;
    int32_t fallen = PartySize - (health + Felled - 1) / Felled;
    auto fill = [&](const List<NwoAntPartyMember>& from, List<NwoRodPartyMember>& side) {
        side.present = true;
        for (const NwoAntPartyMember& member : from) {
            NwoRodPartyMember& told = side.emplace_back();
            told.number = int32_t(member.number);
            told.character = member.character;
            told.weapon_symbol = member.weapon_symbol;
            told.soul_symbol = member.soul_symbol;
            told.hp = member.character.present && fallen > 0 ? 0 : -1;  // else unhurt
            fallen -= member.character.present;
        }
    };
    fill(source.law, party.law);
    fill(source.chaos, party.chaos);
    return party;
}

NwoRodGuildMember TellMember(const Player& player, const LeagueMember& member, size_t place) {
    const bool isSelf = member.number == Self(player);
    const Person person = isSelf ? Person() : GetPerson(member.number);
    NwoRodGuildMember told;
    told.user_id = member.number;
    told.user_name = isSelf ? player.state.user_data.name : person.name;
    told.user_rank = isSelf ? player.state.user_data.rank : person.rank;
    told.avator_character_id = isSelf ? GetPicture(player) : int32_t(person.units.at(0).unit);
    told.last_login_at = int32_t(isSelf ? Now() : person.GetLastLogin());
    told.attack_party = TellParty(player, member.number, member.attack, true);
    told.defense_party = TellParty(player, member.number, member.defense, false);
    told.remaining_attack_count = std::max(0, Attacks - member.strikes);
    told.attack_defeat_point = member.felled;
    told.defense_count = member.defended;
    told.defense_defeat_count = member.lost;
    told.in_battle = member.fightsUntil != 0;
    told.user_id_in_battle = member.striker;
    told.unlock_date = member.fightsUntil;
    told.defense_selection = true;
    told.attack_party_sort_priority = told.defense_party_sort_priority = int32_t(place) + 1;
    if (const int32_t* priority = deedsOf(player).priorities.Find(member.number)) told.defense_priority = *priority;
    return told;
}

// Guilds stand by what their last match has brought, above what they are worth.
int32_t GetScore(const Player& player, int32_t guild) {
    int64_t strength = 0;
    const std::vector<uint32_t> members = GetGuild(player, guild).members;
    for (uint32_t number : members) strength += GetStrength(player, number);
    return int32_t(strength / std::max<int64_t>(1, std::ssize(members)) + int64_t(Draw(guild, GetSchedule(GetPhaseNow()) / 2) % 400));
}

std::vector<Place> RankGuilds(const Player& player, int32_t own) {
    const int32_t first = (std::clamp(own, 1, int32_t(Guilds)) - 1) / GuildsOfAClass * GuildsOfAClass + 1;
    std::vector<Place> places;
    for (int32_t guild = first; guild < first + GuildsOfAClass; ++guild)
        if (guild != own) places.push_back({0, uint32_t(guild), GetScore(player, guild)});
    return Rank(std::move(places), uint32_t(own), own ? GetScore(player, own) : 0);
}

NwoRodGuildInfo TellInfo(const Player& player, const Place& place) {
    const Guild guild = GetGuild(player, int32_t(place.number));
    const uint32_t leader = guild.members.empty() ? 0 : guild.members.front();
    NwoRodGuildInfo info;
    info.guild_id = int32_t(place.number);
    info.guild_name = guild.data.guild_name;
    info.leader_id = int32_t(leader);
    info.rank = place.rank;
    info.score = int32_t(place.score);
    info.league = std::clamp(6 - (place.rank - 1) / 8, 1, 6);
    info.avator_character_id = leader == Self(player) ? GetPicture(player) : IsPerson(leader) ? int32_t(GetPerson(leader).units.at(0).unit) : 0;
    info.picture_id = guild.data.picture_id;
    info.frame_id = guild.data.frame_id;
    info.frame_param_1 = guild.data.frame_param_1;
    info.frame_param_2 = guild.data.frame_param_2;
    info.participated = true;
    return info;
}

NwoRodGuild TellGuild(const Player& player, const LeagueGuild& guild, const std::vector<Place>& places) {
    NwoRodGuild told;
    const Place place = FindPlace(places, uint32_t(guild.id));
    told.guild_info = TellInfo(player, place.rank ? place : Place{int32_t(places.size()) + 1, uint32_t(guild.id), GetScore(player, guild.id)});
    told.guild_member_list.present = true;
    for (size_t i = 0; i < guild.members.size(); ++i) told.guild_member_list.push_back(TellMember(player, guild.members[i], i));
    return told;
}

NwoRodResult TellResult(const Player& player, int64_t schedule, int32_t guild) {
    const LeagueMatch match = GetMatch(player, schedule, guild, std::numeric_limits<int64_t>::max());
    const std::vector<Place> places = RankGuilds(player, guild);
    enum { Won, Lost, Drawn };
    NwoRodResult result;
    result.schedule_id = uint32_t(schedule);
    result.guild = TellGuild(player, match.own, places);
    result.opponent_guild = TellGuild(player, match.rival, places);
    result.guild_gain_point = match.own.points;
    result.opponent_guild_gain_point = match.rival.points;
    result.status = match.own.points > match.rival.points ? Won : match.own.points < match.rival.points ? Lost : Drawn;
    return result;
}

// --- What it brings

NwoRodMVPInfo GetBest(const Player& player, const LeagueGuild& guild, uint32_t type, int32_t LeagueMember::*value) {
    const auto best = std::ranges::max_element(guild.members, {}, value);
    NwoRodMVPInfo told;
    told.type = type;
    if (best == guild.members.end()) return told;
    told.name = best->number == Self(player) ? player.state.user_data.name : GetPerson(best->number).name;
    told.point = uint32_t((*best).*value);
    return told;
}

// Once after each match in which the player has struck.
void TellReward(Player& player, ApiRodEventinfo::Response& reply) {
    LeagueDeeds& deeds = deedsOf(player);
    const int32_t guild = GetOwnGuild(player);
    const Phase now = GetPhaseNow();
    const bool isOver = deeds.schedule < GetSchedule(now);
    if (!guild || deeds.strikes.empty() || !isOver || deeds.told >= deeds.schedule) return;
    deeds.told = deeds.schedule;
    LeagueMatch match = GetMatch(player, deeds.schedule, guild, std::numeric_limits<int64_t>::max());
    NwoRodRewardResult& reward = reply.replace.reward_result;
    reply.replace.reward_result.present = true;
    reward.result = TellResult(player, deeds.schedule, guild);
    const auto own = std::ranges::find(match.own.members, Self(player), &LeagueMember::number);
    if (own != match.own.members.end()) {
        reward.defeat_count = reward.attack_point = reward.total_point = uint32_t(own->felled);
        reward.defense_point = uint32_t(std::max(0, own->defended * PartySize - own->lost));
    }
    reward.attack_mvp = GetBest(player, match.own, 1, &LeagueMember::felled);
    reward.defense_mvp = GetBest(player, match.own, 2, &LeagueMember::defended);
    reward.total_mvp = GetBest(player, match.own, 3, &LeagueMember::felled);
    constexpr uint32_t CoinsOfAnAttack = 5;
    reward.reward_num = CoinsOfAnAttack * uint32_t(deeds.strikes.size() + 1);
    const Place place = FindPlace(RankGuilds(player, guild), uint32_t(guild));
    reward.prev_rank = reward.post_rank = uint32_t(place.rank);
    reward.prev_score = reward.post_score = uint32_t(place.score);
    reward.prev_league = reward.post_league = uint32_t(TellInfo(player, place).league);
    Gains gains;
    player.Give(LeagueCoin, reward.reward_num, gains);
    reply.insert.present = reply.update.present = true;
    reply.insert.insert_item_list = std::move(gains.newItems);
    reply.update.update_item_list = std::move(gains.items);
    deeds.victories += match.own.points > match.rival.points;
    deeds.points += reward.total_point;
    deeds.mostPoints = std::max(deeds.mostPoints, reward.total_point);
}

template <class Api>
int32_t CheckGuild(const Player& player) {
    const int32_t guild = GetOwnGuild(player);
    if (!guild) Refuse(Api::ERROR_NOT_AFFILIATION, "You are in no guild yet.");
    return guild;
}

// What a battle has taken from both, by its own account: whoever has fallen stays down.
struct Losses {
    int32_t own = 0, rival = 0;
};
Losses GetLosses(int32_t own, int32_t rival, int32_t resultType, Maybe<NwoRodBattleLog> log, int32_t key) {
    constexpr int32_t Win = 0, Defeat = 2;
    if (log.present) Battle::FinishLog::Decrypt(log, key);
    auto getLoss = [&](int32_t health, const NwoRodBattlePartyInfo& party, bool hasLost) {
        if (hasLost) return health;
        if (party.member_info_list.empty()) return 0;
        const auto standing = int32_t(std::ranges::count_if(party.member_info_list, [](const NwoRodBattlePartyMemberInfo& member) { return member.hp != 0; }));
        return health - std::clamp(standing * Felled, std::min(Felled, health), health);  // nobody has lost against nobody
    };
    return {getLoss(own, log.own_party_info, resultType == Defeat), getLoss(rival, log.opponent_party_info, resultType == Win)};
}

// In the guild's room, whose lists look again then.
void TellNews(Game& game, Player& player) {
    constexpr int64_t Longest = 2 * Hour;  // what is older stands in the log
    constexpr int32_t MessageType = 6;
    const int32_t guild = GetOwnGuild(player);
    if (!guild || GetPhaseNow().kind != Phase::Battle) return;
    const int64_t since = std::max(std::exchange(Deeds(player).saidUntil, Now()), Now() - Longest);
    if (since == Now()) return;
    const LeagueMatch match = GetMatch(player, GetSchedule(GetPhaseNow()), guild, Now());
    auto getName = [&](uint32_t number) { return std::string(number == Self(player) ? player.state.user_data.name : GetPerson(number).name); };
    for (const Blow& blow : match.blows) {
        if (blow.time <= since || blow.striker == Self(player)) continue;
        const std::string text = getName(blow.striker) + " has struck " + getName(blow.target) + ": " + std::to_string(blow.damage / Felled) + " pt.";
        Say(game.server.chat, "G" + std::to_string(guild), blow.striker, blow.time, text, MessageType);
    }
}

void TellPractice(Player& player, int32_t guild, List<NwoRodGuildMember>& members) {
    const LeagueDeeds& deeds = Deeds(player);
    members.present = true;
    LeagueGuild practice = Gather(player, guild);
    for (size_t i = 0; i < practice.members.size(); ++i) {
        if (const int32_t* left = deeds.practice.Find(practice.members[i].number)) practice.members[i].defense = *left;
        members.push_back(TellMember(player, practice.members[i], i));
    }
}

}  // namespace

NwoRodNotice GetLeagueNotice(const Player& player) {
    const Phase phase = GetPhaseNow();
    const LeagueDeeds& deeds = deedsOf(player);
    NwoRodNotice notice;
    notice.event_id = Event;
    notice.event_state = phase.kind == Phase::Preparation ? 1 : phase.kind == Phase::Matching ? 2 : phase.kind == Phase::Battle ? 3 : 4;
    notice.is_receiptable_reward = !deeds.strikes.empty() && deeds.schedule < GetSchedule(phase) && deeds.told < deeds.schedule;
    return notice;
}

static const Feature league([](Game& game) {
    game.beforeChat.push_back([&game](const std::string& body) {
        for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
            for (Player& player : game.players)
                if (player.GetChatAccount() == call.account && call.query.path == "chats/messages/G" + std::to_string(GetOwnGuild(player))) TellNews(game, player);
    });
    game.On<ApiRodEventinfo>([](Player* player, ApiRodEventinfo::Response& reply) {
        TellReward(*player, reply);
        const LeagueDeeds& deeds = Deeds(*player);
        const Phase now = GetPhaseNow();
        const int64_t schedule = GetSchedule(now);
        const std::vector<Phase> phases = GetMatchPhases(schedule);
        auto& replace = reply.replace;
        replace.present = replace.event_info.present = true;
        replace.event_info = NwoRodEventInfo{.event_id = Event, .schedule_id = uint32_t(schedule), .event_state = GetLeagueNotice(*player).event_state,
                                             .state_finished_at = now.end, .start_date = phases.front().start, .end_date = phases.back().end};
        replace.party_info = deeds.parties;
        replace.previous_schedule_id = uint32_t(schedule - 1);
        const int32_t guild = GetOwnGuild(*player);
        if (!guild) return;
        const std::vector<Place> places = RankGuilds(*player, guild);
        replace.guild_info = TellInfo(*player, FindPlace(places, uint32_t(guild)));
        if (now.kind == Phase::Battle || now.kind == Phase::Counting) {
            const int32_t rival = GetGuildOf(GetRivalTeam(schedule, 1, GetWarTeam(guild, 1)));
            const Place place = FindPlace(places, uint32_t(rival));
            replace.opponent_guild_info = TellInfo(*player, place.rank ? place : Place{int32_t(places.size()), uint32_t(rival), GetScore(*player, rival)});
        }
    });
    game.On<ApiRodRecord>([](Player* player, ApiRodRecord::Response& reply) {
        const LeagueDeeds& deeds = Deeds(*player);
        reply.replace.present = true;
        reply.replace.victory_count = deeds.victories;
        reply.replace.gain_point = deeds.points;
        reply.replace.max_attack_point = reply.replace.max_total_point = deeds.mostPoints;
    });
    game.On<ApiRodPreviousresult>([](Player* player, const ApiRodPreviousresult::Request& request, ApiRodPreviousresult::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodPreviousresult>(*player);
        const int64_t now = GetSchedule(GetPhaseNow()), wanted = request.schedule_id ? int64_t(request.schedule_id) : now - 1;
        if (wanted < now - 2 || wanted > now) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.replace.present = true;
        reply.replace.result = TellResult(*player, wanted, guild);
    });
    game.On<ApiRodPartyset>([](Player* player, const ApiRodPartyset::Request& request, ApiRodPartyset::Response& reply) {
        using Api = ApiRodPartyset;
        const NwoRodPartyBase& wanted = request.update_party_info;
        auto find = [&](int32_t number) -> const NwoParty& {
            const auto party = std::ranges::find(player->state.party_list, number, &NwoParty::party_number);
            if (party == player->state.party_list.end()) Refuse(Api::ERROR_NONEEXIST_PARTY_NUMBER, "This party does not exist.");
            return *party;
        };
        const NwoParty &attack = find(wanted.attack_party_number), &defense = find(wanted.defense_party_number);
        if (wanted.attack_party_bonus && wanted.attack_party_bonus == wanted.defense_party_bonus) Refuse(Api::ERROR_DUPLICATED_BONUS, "One flag cannot stand in two places.");
        LeagueDeeds& deeds = Deeds(*player);
        deeds.parties = wanted;
        deeds.parties.valid_attack_party = true;
        deeds.attackSide = request.attack_party_start_side_priority;
        deeds.defenseSide = request.defense_party_start_side_priority;
        player->state.using_party_number_rod_attack = wanted.attack_party_number;
        player->state.using_party_number_rod_defence = wanted.defense_party_number;
        reply.replace.present = reply.update.present = true;
        reply.replace.using_party_number_rod_attack = wanted.attack_party_number;
        reply.replace.using_party_number_rod_defence = wanted.defense_party_number;
        reply.replace.valid_attack_party = true;
        reply.update.attack_party_info = attack;
        reply.update.defense_party_info = defense;
    });
    game.On<ApiRodGuildinfo>([](Player* player, ApiRodGuildinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildinfo>(*player);
        reply.replace.present = true;
        reply.replace.guild = TellGuild(*player, GetMatch(*player, GetSchedule(GetPhaseNow()), guild, Now()).own, RankGuilds(*player, guild));
    });
    game.On<ApiRodGuildmatchinginfo>([](Player* player, ApiRodGuildmatchinginfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildmatchinginfo>(*player);
        const LeagueMatch match = GetMatch(*player, GetSchedule(GetPhaseNow()), guild, Now());
        const std::vector<Place> places = RankGuilds(*player, guild);
        reply.replace.present = true;
        reply.replace.guild = TellGuild(*player, match.own, places);
        reply.replace.opponent_guild = TellGuild(*player, match.rival, places);
    });
    game.On<ApiRodDefensepriority>([](Player* player, const ApiRodDefensepriority::Request& request, ResponseCore&) {
        using Api = ApiRodDefensepriority;
        const std::vector<uint32_t> members = GetGuild(*player, GetOwnGuild(*player)).members;
        if (members.empty() || members.front() != Self(*player)) Refuse(Api::ERROR_NOT_LEADER, "Only the guild's leader can do this.");
        Map<uint32_t, int32_t> priorities;
        for (const NwoRodDefensePriority& one : request.defense_priority_list) {
            if (std::ranges::count(members, one.user_id) == 0) Refuse(Api::ERROR_NO_SUCH_MEMBER, "They have left the guild.");
            priorities[one.user_id] = one.priority;
        }
        Deeds(*player).priorities = std::move(priorities);
    });

    // --- Fighting. An attack counts when it ends: one that was lost on the way costs nothing.
    game.On<ApiRodBattlestart>([](Player* player, const ApiRodBattlestart::Request& request, ApiRodBattlestart::Response& reply) {
        using Api = ApiRodBattlestart;
        const int32_t guild = CheckGuild<Api>(*player);
        if (GetPhaseNow().kind != Phase::Battle) Refuse(Api::ERROR_NOT_BATTLE_PHASE, "The League is not fighting now.");
        player->LeaveOpenBattle();
        LeagueDeeds& deeds = Deeds(*player);
        LeagueMatch match = GetMatch(*player, deeds.schedule, guild, Now());
        const LeagueMember &target = FindMember(match.rival, request.target_user_id), &self = FindMember(match.own, Self(*player));
        if (target.defense <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        if (target.fightsUntil) Refuse(Api::ERROR_ANOTHER_MEMBER_ATTACKED, "Somebody else is fighting them.");
        if (self.attack <= 0) Refuse(Api::ERROR_OWN_BEEN_ANNIHILATED, "Your party has fallen.");
        if (deeds.strikes.size() >= size_t(Attacks)) Refuse(Api::ERROR_NOT_REMAIN_ATTACK_COUNT, "You have no attacks left.");
        const auto key = int32_t(RandomBetween(1, 1000000000));
        player->Begin({.type = BattleType::Rod, .id = target.number, .key = key});
        deeds.until = std::min(Now() + FightTime, GetPhaseNow().end);
        reply.replace.present = true;
        reply.replace.own_party = TellParty(*player, self.number, self.attack, true);
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, target.number, target.defense, false);
        reply.replace.encrypt_key = key;
        reply.replace.expired_at = deeds.until;
        reply.replace.event_id = Event;
    });
    auto endAttack = [](Player& player, uint32_t opponent) {
        const auto battle = player.End(BattleType::Rod, opponent);
        if (!battle) Refuse(ApiRodBattlefinish::ERROR_TIME_LIMIT_EXPIRED, "This battle is over already.");
        if (GetPhaseNow().kind != Phase::Battle) Refuse(ApiRodBattlefinish::ERROR_NOT_BATTLE_PHASE, "The League ended before your battle did.");
        return *battle;
    };
    game.On<ApiRodBattlefinish>([endAttack](Player* player, const ApiRodBattlefinish::Request& request, ApiRodBattlefinish::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodBattlefinish>(*player);
        const OpenBattle battle = endAttack(*player, uint32_t(request.opponent_user_id));
        LeagueDeeds& deeds = Deeds(*player);
        LeagueMatch before = GetMatch(*player, deeds.schedule, guild, Now());
        const LeagueMember target = FindMember(before.rival, battle.id), self = FindMember(before.own, Self(*player));
        constexpr int32_t Drawn = 1;  // whoever withdraws takes everybody home who still stands
        const Losses losses = GetLosses(self.attack, target.defense, request.withdraw ? Drawn : request.result_type, request.log, battle.key);
        deeds.strikes.push_back({Now(), battle.id, losses.rival, losses.own});
        LeagueMatch after = GetMatch(*player, deeds.schedule, guild, Now());
        const LeagueMember now = FindMember(after.own, Self(*player));
        auto& replace = reply.replace;
        replace.present = true;
        replace.defeat_count = replace.attack_point = uint32_t(now.felled);
        replace.defeat_count_add = replace.attack_point_add = uint32_t(now.felled - self.felled);
        replace.reward_num = 5;
        replace.opponent_member_info = TellMember(*player, FindMember(after.rival, battle.id), 0);
        player->AddExperience(10 + player->state.user_data.rank / 2);
    });
    game.On<ApiRodBattleretire>([endAttack](Player* player, const ApiRodBattleretire::Request& request, ResponseCore&) {
        endAttack(*player, uint32_t(request.opponent_user_id));
        Deeds(*player).strikes.push_back({Now(), uint32_t(request.opponent_user_id), 0, 0});
    });
    game.On<ApiRodBattlelog>([](Player* player, const ApiRodBattlelog::Request& request, ApiRodBattlelog::Response& reply) {
        constexpr size_t PageSize = 10;
        enum { All, Attack, Defense };
        const int32_t guild = GetOwnGuild(*player);
        const int64_t now = GetSchedule(GetPhaseNow()), schedule = request.schedule_id ? int64_t(request.schedule_id) : now;
        if (!guild || request.page < 0 || schedule < now - 2 || schedule > now) throw Refusal{ApiCore::ERROR_VALIDATION};
        LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        std::erase_if(match.blows, [&](const Blow& blow) { return (request.battle_type == Attack && blow.side != 0) || (request.battle_type == Defense && blow.side == 0); });
        std::ranges::reverse(match.blows);  // the latest first
        reply.replace.present = reply.replace.log_list.present = true;
        reply.replace.log_count = int32_t(match.blows.size());
        for (size_t i = size_t(request.page) * PageSize; i < std::min(match.blows.size(), size_t(request.page + 1) * PageSize); ++i) {
            const Blow& blow = match.blows[i];
            NwoRodBattleHistory& told = reply.replace.log_list.emplace_back();
            told.created_at = blow.time;
            told.battle_type = blow.side == 0 ? Attack : Defense;
            told.attack_party = TellParty(*player, blow.striker, FullHealth, true);
            told.defense_party = TellParty(*player, blow.target, FullHealth, false);
            told.attack_user_id = blow.striker;
            told.defense_user_id = blow.target;
            told.defeat_point = blow.damage / Felled;
            told.attack_defeated_numbers.present = told.defense_defeated_numbers.present = true;
            for (int32_t fallen = 1; fallen <= blow.cost / Felled; ++fallen) told.attack_defeated_numbers.push_back(fallen);
            for (int32_t fallen = 1; fallen <= blow.damage / Felled; ++fallen) told.defense_defeated_numbers.push_back(fallen);
        }
    });

    // --- Places
    auto tellPlaces = [](const Player& player, const std::vector<Place>& places) {
        List<NwoRodGuildInfo> told;
        told.present = true;
        for (const Place& place : places) told.push_back(TellInfo(player, place));
        return told;
    };
    constexpr int32_t PageSize = 20;
    game.On<ApiRodRanking>([tellPlaces](Player* player, const ApiRodRanking::Request& request, ApiRodRanking::Response& reply) {
        const std::vector<Place> places = RankGuilds(*player, GetOwnGuild(*player));
        reply.replace.present = true;
        reply.replace.ranking_list = tellPlaces(*player, GetPage(places, request.ranking_offset, PageSize));
        reply.replace.around_me_ranking_list = tellPlaces(*player, GetAround(places, uint32_t(GetOwnGuild(*player))));
    });
    game.On<ApiRodOffsetranking>([tellPlaces](Player* player, const ApiRodOffsetranking::Request& request, ApiRodOffsetranking::Response& reply) {
        reply.replace.present = true;
        reply.replace.ranking_list = tellPlaces(*player, GetPage(RankGuilds(*player, GetOwnGuild(*player)), request.ranking_offset, PageSize));
    });

    // --- Practice among the guild's members, which costs and brings nothing
    game.On<ApiRodExerciseinfo>([](Player* player, ApiRodExerciseinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExerciseinfo>(*player);
        reply.replace.present = true;
        reply.replace.reset_enabled = !Deeds(*player).practice.empty();
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisereset>([](Player* player, ApiRodExercisereset::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExercisereset>(*player);
        Deeds(*player).practice.clear();
        reply.replace.present = true;
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisebattlestart>([](Player* player, const ApiRodExercisebattlestart::Request& request, ApiRodExercisebattlestart::Response& reply) {
        using Api = ApiRodExercisebattlestart;
        LeagueGuild guild = Gather(*player, CheckGuild<Api>(*player));
        const LeagueMember& target = FindMember(guild, request.target_user_id);
        const int32_t* left = Deeds(*player).practice.Find(target.number);
        if (left && *left <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        reply.replace.present = true;
        reply.replace.own_party = TellParty(*player, Self(*player), FullHealth, true);
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, target.number, left ? *left : FullHealth, false);
        reply.replace.encrypt_key = 1;  // nothing is won by it
    });
    game.On<ApiRodExercisebattlefinish>([](Player* player, const ApiRodExercisebattlefinish::Request& request, ApiRodExercisebattlefinish::Response& reply) {
        LeagueGuild guild = Gather(*player, CheckGuild<ApiRodExercisebattlefinish>(*player));
        LeagueMember& target = FindMember(guild, uint32_t(request.opponent_user_id));
        auto& practice = Deeds(*player).practice;
        if (const int32_t* left = practice.Find(target.number)) target.defense = *left;
        const int32_t damage = GetLosses(FullHealth, target.defense, request.result_type, request.log, 1).rival;
        practice[target.number] = target.defense -= damage;
        reply.replace.present = true;
        reply.replace.defeat_count = reply.replace.defeat_count_add = reply.replace.attack_point = reply.replace.attack_point_add = uint32_t(damage / Felled);
        reply.replace.opponent_member_info = TellMember(*player, target, 0);
    });
    game.On<ApiRodSeasonbattleresultnotice>([](Player*, ApiRodSeasonbattleresultnotice::Response& reply) { reply.replace.present = reply.replace.notice_list.present = true; });
});

}  // namespace Orvane::Sample
