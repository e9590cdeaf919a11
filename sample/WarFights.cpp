// The fights of a guild war: watched, prepared and fought.
#include "net/api/GranWars.h"
#include "sample/Courses.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/Morva.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Morva.h"

namespace Orvane::Sample {
namespace {

constexpr int32_t MostPartiesOfAForce = 4;
constexpr uint32_t AttacksOfARound = 3;
// A quarter of an hour, 900 in the unit of Now().
constexpr int64_t TimeOfAttack = 15 * 60;

// The team that the player may see: their own, or one of their guilds'.
WarRound FindRound(const Player& player, uint32_t round, uint32_t team) {
    return GetWarRound(player, GetWarPhase().season, int32_t(round), team, Now());
}

// For requests that belong to a single phase of the player's own war. The phase must match
// exactly; handlers that accept both Battle and Results make that check themselves after
// FindRound.
template <class Api>
WarRound FindOwnRound(const Player& player, uint32_t round, Phase::Kind phase) {
    const WarDeeds& deeds = GetWarDeeds(player);
    if (!deeds.team) Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "You have not entered this war.");
    WarRound found = FindRound(player, round, deeds.team);
    if (found.phase.kind != phase) Refuse(Api::ERROR_OUT_OF_PHASE, "This part of the round is over.");
    return found;
}

// Splits a team into its Morvas and its parties, one entry for each fighter, in the order of the
// team. It is called once for each side of a round.
void TellPeople(const Player& player, const WarTeam& team, List<NwoGranWarsFightMorvaMember>& morvas,
                List<NwoGranWarsFightPartyMember>& parties) {
    morvas.present = parties.present = true;
    for (const WarFighter& fighter : team.fighters) {
        // The two kinds of member are unrelated types that share these fields, hence a generic
        // lambda rather than the same lines twice.
        auto tell = [&](auto& member) {
            member.user_profile = GetWarProfile(player, fighter.number);
            member.team_member_id = fighter.number;
            member.force_number = fighter.force;
            member.party_rank = FindWarParty(player, fighter.number, GetWarDeeds(player).party).party_rank;
            member.battle_finish_time = fighter.fightsUntil;
        };
        const WarPoints left = GetWarPoints(fighter);
        if (!fighter.isMorva) {
            NwoGranWarsFightPartyMember& member = parties.emplace_back();
            tell(member);
            member.party_remain_point = left.party;
            member.party_status = GetWarStatus(fighter);
            continue;
        }
        NwoGranWarsFightMorvaMember& member = morvas.emplace_back();
        tell(member);
        // The row for the fighter's Morva type supplies the three characters of its cores, while
        // the points left come from the fighter.
        const MORVA& kind = Row(Accessor::Morva, GetWarMorva(player, fighter.number));
        member.morva_type = kind.uid;
        member.main_core_character_id = kind.baseCharacterUid;
        member.sub_law_core_character_id = kind.subLawCharacterUid;
        member.sub_chaos_core_character_id = kind.subChaosCharacterUid;
        member.main_core_remain_point = left.main;
        member.law_core_remain_point = left.law;
        member.chaos_core_remain_point = left.chaos;
        member.morva_status = GetWarStatus(fighter);
    }
}

template <class Replace>
void TellTeams(const Player& player, const WarRound& round, Replace& replace) {
    replace.present = true;
    replace.phase_end_date = uint32_t(round.phase.end);
    replace.own_team = TellWarTeam(player, round.own.id);
    replace.enemy_team = TellWarTeam(player, round.rival.id);
    TellPeople(player, round.own, replace.own_team_morvas, replace.own_team_parties);
    TellPeople(player, round.rival, replace.enemy_team_morvas, replace.enemy_team_parties);
}

// A win counts more against those who stand higher, and after others.
template <class Replace>
void TellFight(const Player& player, const WarRound& round, Replace& replace) {
    TellTeams(player, round, replace);
    // Pointers are paired here so that one body fills the statistics of both teams inside the
    // reply itself and not in copies.
    for (const auto& [told, team] : {std::pair(&replace.own_team_statistics, &round.own), {&replace.enemy_team_statistics, &round.rival}}) {
        told->present = true;
        told->total_get_point = team->points;
        told->total_attack_count = team->strikes;
    }
    // What follows judges a finished round, so during the battle the reply ends with the
    // statistics.
    if (round.phase.kind != Phase::Results) return;
    replace.result_type = uint32_t(GetWarOutcome(round));
    replace.result_evaluate.present = true;
    // Counts back from this round and stops at the first that was not won. With rounds won, lost,
    // won, won it gives 2 after the fourth; if this round itself was not won it gives 0, as the
    // break skips the increment.
    uint32_t streak = 0;
    for (int32_t before = round.phase.round; before >= 1; --before, ++streak)
        if (GetWarOutcome(GetWarRound(player, round.phase.season, before, round.own.id, Now())) != WarOutcome::Won) break;
    // The sum starts from a 64-bit zero because accumulate keeps the type of its start value; a
    // plain 0 would add up in an int.
    auto getStrength = [](const WarTeam& team) {
        return std::accumulate(team.fighters.begin(), team.fighters.end(), int64_t(0),
                               [](int64_t sum, const WarFighter& one) { return sum + one.strength; });
    };
    const auto standing = std::ranges::count_if(round.own.fighters, [](const WarFighter& one) { return one.health > 0; });
    replace.result_evaluate.consecutive_wins = streak;
    replace.result_evaluate.tough_enemies = getStrength(round.rival) > getStrength(round.own);
    // Whole stars, rounded down: with 13 of 20 still standing it is 65 / 20 = 3. All five are
    // reached only if nobody has fallen. The team must have at least one fighter.
    replace.result_evaluate.defence_situation = uint32_t(standing * 5 / int64_t(round.own.fighters.size()));  // in stars
    replace.ranking_score = GetWarScore(round);
    // Adds up the rounds from the first to this one, this one included. It adds to the field in
    // the reply, so it counts on a fresh reply that begins at zero.
    for (int32_t before = 1; before <= round.phase.round; ++before)
        replace.total_ranking_score += GetWarScore(GetWarRound(player, round.phase.season, before, round.own.id, Now()));
}

// Builds the Morva of a fighter with the health it has left. The player's own comes from the
// preset they chose, somebody else's from the type and rank that belong to their number.
NwoMorvaDetailInfo MakeWarMorva(const Player& player, const WarFighter& fighter) {
    const WarDeeds& deeds = GetWarDeeds(player);
    NwoMorvaDetailInfo giant;
    if (fighter.number == Self(player)) {
        // A battle made only to carry the preset and the leading side into MakeMorva; the player's
        // open battle is not touched. If the preset is gone both sides stay empty, and the start
        // of a battle checks for a Morva without a leader.
        OpenBattle battle;
        battle.side = deeds.leaderSide;
        const auto preset =
            std::ranges::find(player.state.morva_create_set_list, deeds.morva, &NwoFavoriteMorvaCreateSet::create_set_number);
        if (preset != player.state.morva_create_set_list.end()) {
            battle.law = preset->law_character_id_list;
            battle.chaos = preset->chaos_character_id_list;
        }
        giant = MakeMorva(player, battle);
    } else {
        const Person person = GetPerson(fighter.number);
        giant = MakeMorva(GetWarMorva(player, fighter.number), person.rank);
        giant.main_core_character_id = person.units.at(0).unit;
    }
    // Places run main, Law, Chaos, the same order in which Deal writes them. The health is rounded
    // up: with max_hp 1001 and half left it is 501, so a core with anything left has at least 1,
    // and one with nothing left has 0.
    size_t place = 0;
    for (Maybe<NwoMorvaCoreParam>* part : {&giant.main_core_param, &giant.sub_law_core_param, &giant.sub_chaos_core_param})
        (*part).hp = int32_t((int64_t((*part).max_hp) * GetLeft(fighter, place++) + FullHealth - 1) / FullHealth);
    return giant;
}

// As the player's own teams have left them: whom a founded guild meets has another rival in the world's own war.
template <class Request>
WarFighter FindSeenFighter(const Player& player, const Request& request) {
    WarRound round = FindRound(player, request.round_number, request.team_id);
    // Gathers the teams from whose side the player may be looking: the one they entered with and
    // both teams of each of their guilds.
    std::vector<uint32_t> teams{GetWarDeeds(player).team};
    for (const NwoGuildData& guild : GetOwnGuilds(player))
        for (uint32_t number : {1, 2}) teams.push_back(GetWarTeam(guild.guild_id, number));
    // If one of these meets the requested team in this round, the round is read anew from that
    // team's side. The first condition skips the 0 of a player who has not entered. If none
    // matches, the round of the requested team itself stays.
    const auto own = std::ranges::find_if(teams, [&](uint32_t team) {
        return team && GetRivalTeam(GetWarPhase().season, int32_t(request.round_number), team) == request.team_id;
    });
    if (own != teams.end()) round = FindRound(player, request.round_number, *own);
    return FindWarFighter(round, request.team_id, request.team_member_id);
}

template <class Request, class Replace>
void TellFoundParty(const Player& player, const Request& request, Replace& replace) {
    const WarFighter fighter = FindSeenFighter(player, request);
    replace.present = true;
    // The fighter goes in as well, so that the party is told with what is left of it and not at
    // full health.
    replace.party_info = TellWarParty(FindWarParty(player, fighter.number, GetWarDeeds(player).party), fighter);
}
template <class Request, class Replace>
void TellFoundMorva(const Player& player, const Request& request, Replace& replace) {
    const WarFighter fighter = FindSeenFighter(player, request);
    replace.present = true;
    replace.morva_info = MakeWarMorva(player, fighter);
    replace.morva_party = TellWarMorva(player, fighter.number);
}

// Morvas are left out, as only parties can wish for a force.
List<NwoGranWarsForcePosition> TellPlaces(const WarTeam& team) {
    List<NwoGranWarsForcePosition> places;
    places.present = true;
    for (const WarFighter& fighter : team.fighters)
        if (!fighter.isMorva) places.push_back({fighter.number, fighter.force});
    return places;
}

// The one that was chosen, unless a side of it has been emptied since.
NwoGranWarsParty FindUsableParty(const Player& player, int32_t number) {
    // Returned by value, since the list it comes from ends with this function. Without any usable
    // party there is nothing to attack with, and the request is refused.
    const List<NwoGranWarsParty> parties = TellWarParties(player);
    if (parties.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
    const auto chosen = std::ranges::find(parties, uint32_t(number), &NwoGranWarsParty::party_number);
    return chosen == parties.end() ? parties.front() : *chosen;
}

// What is left of each, by places. The damage is the share of all that had been left.
void Deal(const Player& player, const WarFighter& target, const ApiGranwarsfightperiodBattlefinish::Request& report, Blow& blow) {
    // Turns the damage the client reports into a blow: what is left in each place, and how much of
    // the fighter's health is lost. The two sums gather what was dealt and what there was to lose.
    int64_t dealt = 0, whole = 0;
    auto count = [&](int64_t damage, int64_t hp, int64_t most) {
        // Damage beyond what a place had left does not count, nor does a negative one. Overkill on
        // one member thus cannot make up for another who still stands.
        damage = std::clamp<int64_t>(damage, 0, hp);
        dealt += damage;
        whole += hp;
        // Rounded up, so that a member who survives keeps a share above zero. A place without
        // anybody has a maximum of 0 and is written as 0.
        const int64_t left = most > 0 ? ((hp - damage) * FullHealth + most - 1) / most : 0;
        // Rounding up twice could heal: half of 1001 is told as 501, and 501 of 1001 is a little
        // more than half. The smaller value keeps the old share. The size of the list, read before
        // the push, is the index of the place at hand.
        blow.left.push_back(std::min(int32_t(left), GetLeft(target, blow.left.size())));
    };
    if (target.isMorva) {
        // Built in the same way as at the start of the battle, from the target as it is now, so
        // that earlier blows are already taken off.
        const NwoMorvaDetailInfo giant = MakeWarMorva(player, target);
        count(report.main_core_damage, giant.main_core_param.hp, giant.main_core_param.max_hp);
        count(report.sub_law_core_damage, giant.sub_law_core_param.hp, giant.sub_law_core_param.max_hp);
        count(report.sub_chaos_core_damage, giant.sub_chaos_core_param.hp, giant.sub_chaos_core_param.max_hp);
        if (blow.left[0] == 0) dealt = whole;  // the others fall with it
    } else {
        const NwoGranWarsParty party = TellWarParty(FindWarParty(player, target.number, 0), target);
        for (const auto& [side, damages] : {std::pair(&party.law, &report.law_party_damage), {&party.chaos, &report.chaos_party_damage}})
            for (size_t i = 0; i < PlacesOfASide; ++i) {
                const NwoGranWarsPartyMember member = i < side->size() ? (*side)[i] : NwoGranWarsPartyMember();
                count(i < damages->size() ? (*damages)[i] : 0, member.hp, member.max_hp);
            }
    }
    // The loss is a share of the health: 300 dealt of 400 takes 750 from a fighter with 1000. Only
    // when all is dealt does the whole health go; 399 of 400 takes 997. If there was nothing to
    // lose, the damage stays as the blow had it.
    if (whole > 0)
        blow.damage = dealt == whole ? target.health : int32_t(std::min<int64_t>(target.health - 1, target.health * dealt / whole));
}

}  // namespace

static const Feature warFights([](Game& game) {
    // --- Others' wars
    game.On<ApiGranwarswatchTeamlist>([](Player* player, ApiGranwarswatchTeamlist::Response& reply) {
        const int64_t season = GetWarPhase().season;
        if (GetOwnGuilds(*player).empty()) Refuse(ApiGranwarswatchTeamlist::ERROR_NO_PARTICIPATED_GUILD, "You are in no guild yet.");
        reply.replace.present = reply.replace.team_list.present = reply.replace.watch_team_list.present = true;
        for (const NwoGuildData& guild : GetOwnGuilds(*player))
            for (uint32_t number : {1, 2}) {
                const uint32_t id = GetWarTeam(guild.guild_id, number);
                const NwoGranWarsTeam team = TellWarTeam(*player, id);
                reply.replace.team_list.push_back(
                    {id, number, team.guild_emblem, team.guild_frame, team.guild_name, GetWarDeeds(*player).team == id});
                NwoGranWarsWatchTeamList& watched = reply.replace.watch_team_list.emplace_back();
                watched.team_id = id;
                watched.enemy_team_list.present = true;
                // Lists the rivals of all battle rounds, those still to come included; the last
                // value tells whether the round has begun.
                for (const Phase& phase : GetPhases(Mode::GuildWar, season))
                    if (phase.kind == Phase::Battle)
                        watched.enemy_team_list.push_back(
                            {GetRivalTeam(season, phase.round, id), uint32_t(phase.round), phase.start <= Now()});
            }
    });
    game.On<ApiGranwarswatchFightinfo>(
        [](Player* player, const ApiGranwarswatchFightinfo::Request& request, ApiGranwarswatchFightinfo::Response& reply) {
            const WarRound round = FindRound(*player, request.round_number, request.team_id);
            // The result of a round may be watched as well as the battle, but not its preparation,
            // when the forces of the rivals are hidden.
            if (round.phase.kind != Phase::Battle && round.phase.kind != Phase::Results)
                Refuse(ApiGranwarswatchFightinfo::ERROR_OUT_OF_PHASE, "This round has not begun.");
            TellFight(*player, round, reply.replace);
        });
    game.On<ApiGranwarswatchPartyinfo>([](Player* player, const ApiGranwarswatchPartyinfo::Request& request,
                                          ApiGranwarswatchPartyinfo::Response& reply) { TellFoundParty(*player, request, reply.replace); });
    game.On<ApiGranwarswatchMorvainfo>([](Player* player, const ApiGranwarswatchMorvainfo::Request& request,
                                          ApiGranwarswatchMorvainfo::Response& reply) { TellFoundMorva(*player, request, reply.replace); });

    // --- The player's own
    game.On<ApiGranwarsfightperiodFormationinfo>([](Player* player, const ApiGranwarsfightperiodFormationinfo::Request& request,
                                                    ApiGranwarsfightperiodFormationinfo::Response& reply) {
        // TellTeams has to run before the loop below, which blanks the forces in the list that it
        // fills.
        TellTeams(*player, FindOwnRound<ApiGranwarsfightperiodFormationinfo>(*player, request.round_number, Phase::Preparation),
                  reply.replace);
        reply.replace.party_member_number_max = MostPartiesOfAForce;
        for (NwoGranWarsFightPartyMember& rival : reply.replace.enemy_team_parties)
            rival.force_number = 0;  // hidden until the fight begins
    });
    game.On<ApiGranwarsfightperiodWishrequest>(
        [](Player* player, const ApiGranwarsfightperiodWishrequest::Request& request, ApiGranwarsfightperiodWishrequest::Response& reply) {
            using Api = ApiGranwarsfightperiodWishrequest;
            const WarRound round = FindOwnRound<Api>(*player, request.round_number, Phase::Preparation);
            // Forces count from 1, and 0 is none of them. The check comes before the number is
            // stored, as the place is kept as it was asked for.
            const bool isForce = request.force_number >= 1 && request.force_number <= uint32_t(ForcesOfATeam);
            if (!isForce || FindWarFighter(round, round.own.id, Self(*player)).isMorva) throw Refusal{ApiCore::ERROR_VALIDATION};
            // The player is not counted, so a force of four that includes them still accepts their
            // wish to stay: that makes three others. With four others it is full.
            const auto others = std::ranges::count_if(round.own.fighters, [&](const WarFighter& one) {
                return !one.isMorva && one.force == request.force_number && one.number != Self(*player);
            });
            if (others >= MostPartiesOfAForce) Refuse(Api::ERROR_FORCE_PARTY_FULL, "This force is full.");
            // One wish for each round: asking again replaces the earlier one.
            TurnWarDeeds(*player).places[int32_t(request.round_number)] = request.force_number;
            reply.replace.present = true;
            // The round is read again, because the one above was made before the wish was stored
            // and would show the old places.
            reply.replace.own_team_force_positions = TellPlaces(FindRound(*player, request.round_number, round.own.id).own);
        });
    game.On<ApiGranwarsfightperiodWishcancel>(
        [](Player* player, const ApiGranwarsfightperiodWishcancel::Request& request, ApiGranwarsfightperiodWishcancel::Response& reply) {
            const WarRound round = FindOwnRound<ApiGranwarsfightperiodWishcancel>(*player, request.round_number, Phase::Preparation);
            // Without a wish for this round nothing is erased, and the answer is the same as after
            // a real cancel.
            std::erase_if(TurnWarDeeds(*player).places, [&](const auto& place) { return place.first == int32_t(request.round_number); });
            reply.replace.present = true;
            reply.replace.own_team_force_positions = TellPlaces(FindRound(*player, request.round_number, round.own.id).own);
        });
    // Attacks are counted from the strikes themselves, so no separate counter has to be kept in
    // step with them.
    auto countAttacks = [](const WarDeeds& deeds, uint32_t round) {
        return uint32_t(std::ranges::count(deeds.strikes, int32_t(round), &WarDeeds::Strike::round));
    };
    game.On<ApiGranwarsfightperiodFightinfo>([countAttacks](Player* player, const ApiGranwarsfightperiodFightinfo::Request& request,
                                                            ApiGranwarsfightperiodFightinfo::Response& reply) {
        using Api = ApiGranwarsfightperiodFightinfo;
        // Whoever looks at the map has not gone on with it.
        if (player->battle.type == BattleType::GranWars && player->battle.hasBegun) player->LeaveOpenBattle();
        const WarDeeds& deeds = TurnWarDeeds(*player);
        if (!deeds.team) Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "You have not entered this war.");
        const WarRound round = FindRound(*player, request.round_number, deeds.team);
        if (round.phase.kind != Phase::Battle && round.phase.kind != Phase::Results)
            Refuse(Api::ERROR_OUT_OF_PHASE, "This round has not begun.");
        TellFight(*player, round, reply.replace);
        reply.replace.attack_remain_max = AttacksOfARound;
        // The smaller value is subtracted, since these are unsigned and a count above the limit
        // would otherwise wrap to a huge number.
        reply.replace.attack_remain = AttacksOfARound - std::min(AttacksOfARound, countAttacks(deeds, request.round_number));
        // A duration here, as no attack is running. At the start of a battle the field of the same
        // name holds the moment when it ends.
        reply.replace.time_limit = TimeOfAttack;
    });
    game.On<ApiGranwarsfightperiodPartyinfo>(
        [](Player* player, const ApiGranwarsfightperiodPartyinfo::Request& request, ApiGranwarsfightperiodPartyinfo::Response& reply) {
            TellFoundParty(*player, request, reply.replace);
        });
    game.On<ApiGranwarsfightperiodMorvainfo>(
        [](Player* player, const ApiGranwarsfightperiodMorvainfo::Request& request, ApiGranwarsfightperiodMorvainfo::Response& reply) {
            TellFoundMorva(*player, request, reply.replace);
        });

    // An attack counts when it ends: one that was lost on the way costs nothing, and the next start forgets it.
    game.On<ApiGranwarsfightperiodBattlestart>([countAttacks](Player* player, const ApiGranwarsfightperiodBattlestart::Request& request,
                                                              ApiGranwarsfightperiodBattlestart::Response& reply) {
        using Api = ApiGranwarsfightperiodBattlestart;
        // Done before the round is read, so that an attack left open earlier has been given up by
        // then.
        player->LeaveOpenBattle();
        const WarRound round = FindOwnRound<Api>(*player, request.round_number, Phase::Battle);
        WarDeeds& deeds = TurnWarDeeds(*player);
        if (request.team_id != round.rival.id) throw Refusal{ApiCore::ERROR_VALIDATION};
        const WarFighter& target = FindWarFighter(round, request.team_id, request.team_member_id);
        const WarFighter& self = FindWarFighter(round, deeds.team, Self(*player));
        // A target must be standing and not be fought by another. These refusals, and that of the
        // usable party, all come before Begin, so a refused start does not leave a new battle
        // behind.
        if (target.health <= 0) Refuse(Api::ERROR_ATTACK_DEFEATED_ENEMY, "They have fallen already.");
        if (target.fightsUntil) Refuse(Api::ERROR_ATTACK_ENEMY_IN_BATTLE, "Somebody else is fighting them.");
        if (countAttacks(deeds, request.round_number) >= AttacksOfARound)
            Refuse(Api::ERROR_NO_REMAIN_ATTACK, "You have no attacks left in this round.");
        const NwoGranWarsParty ownParty = FindUsableParty(*player, deeds.party);
        player->Begin({.type = BattleType::GranWars, .id = target.number});
        // The round and the target are kept with the player. The end of the battle takes both from
        // here and not from its request.
        deeds.attack = {int32_t(request.round_number), target.number, Now(), Now() + TimeOfAttack};

        auto& replace = reply.replace;
        replace.present = true;
        // Only the number and the kind are passed on, not what the player's fighter has left in
        // the round: the attacker's Morva does not take over its losses as a defender.
        if (self.isMorva) replace.own_morva_info = MakeWarMorva(*player, {.number = self.number, .isMorva = true});
        if (replace.own_morva_info.main_core_character_id == 0) replace.own_morva_info = {};  // nobody is left to lead it
        replace.own_party_info = ownParty;
        if (target.isMorva) replace.enemy_morva_info = MakeWarMorva(*player, target);
        else replace.enemy_party_info = TellWarParty(FindWarParty(*player, target.number, 0), target);
        // The result is used without comparing it to the end, so each force of a team needs its
        // Morva, fallen or not.
        auto getMorva = [&](const WarTeam& team, uint32_t force) {
            return std::ranges::find_if(team.fighters, [&](const WarFighter& one) { return one.isMorva && one.force == force; });
        };
        // Only parties that still have health are counted; Morvas are told apart by their own
        // flag.
        auto countParties = [](const WarTeam& team, uint32_t force) {
            return uint32_t(std::ranges::count_if(
                team.fighters, [&](const WarFighter& one) { return !one.isMorva && one.force == force && one.health > 0; }));
        };
        const auto own = getMorva(round.own, self.force), enemy = getMorva(round.rival, target.force);
        replace.own_force_alived_morva = own->health > 0;
        replace.enemy_force_alived_morva = enemy->health > 0;
        replace.own_force_alive_party_count = countParties(round.own, self.force);
        replace.enemy_force_alive_party_count = countParties(round.rival, target.force);
        // As the map shows it, a force has its skill as long as somebody of it stands.
        if (replace.own_force_alived_morva || replace.own_force_alive_party_count)
            replace.own_granskill_id = Row(Accessor::Morva, GetWarMorva(*player, own->number)).granSkill;
        // No condition is needed on this side: the target belongs to this force and was found
        // standing above.
        replace.enemy_granskill_id = Row(Accessor::Morva, GetWarMorva(*player, enemy->number)).granSkill;
        replace.turn_max = 30;
        // The battle ends with the round if that comes sooner: an attack begun five minutes before
        // the end has five minutes, not fifteen.
        replace.time_limit = std::min(deeds.attack.until, round.phase.end);
    });
    game.On<ApiGranwarsfightperiodBattlefinish>([](Player* player, const ApiGranwarsfightperiodBattlefinish::Request& request,
                                                   ApiGranwarsfightperiodBattlefinish::Response& reply) {
        using Api = ApiGranwarsfightperiodBattlefinish;
        WarDeeds& deeds = TurnWarDeeds(*player);
        // The attack is taken out before the checks, so it is over however they turn out. A round
        // of 0 means that none was running.
        const WarDeeds::Attack attack = EndWarAttack(deeds);
        if (!player->End(BattleType::GranWars, player->battle.id) || !deeds.team || !attack.round)
            Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "This battle is over already.");
        WarRound round = FindRound(*player, uint32_t(attack.round), deeds.team);
        // Checked only after the battle has been closed. The player is then free to go on, and no
        // strike is recorded, so the attack is not counted either.
        if (round.phase.kind != Phase::Battle) Refuse(Api::ERROR_GRANWARS_BATTLE_TIMEOUT, "The round ended before your battle did.");
        // The target is read as it is now and not as it was at the start, so the damage is
        // measured against what is left at this moment.
        const WarFighter target = FindWarFighter(round, round.rival.id, attack.target);
        Blow blow{.time = Now(), .striker = Self(*player), .target = target.number};
        Deal(*player, target, request, blow);
        // This is what uses up one of the attacks of the round, since they are counted from this
        // list.
        deeds.strikes.push_back({attack.round, blow});
        // Read once more so that the new strike is part of the round. Its event, found by striker
        // and time, carries the points that the blow was worth.
        round = FindRound(*player, uint32_t(attack.round), deeds.team);
        const auto event = std::ranges::find_if(
            round.events, [&](const WarEvent& one) { return one.blow.striker == blow.striker && one.blow.time == blow.time; });
        reply.replace.present = reply.replace.effect_data.present = true;
        // Half the rank is added to a base of 10, rounded down: rank 41 gives 30. For a player who
        // fights as Morva the party is given as 0. This stands before the search for the event, so
        // the experience does not depend on it.
        AddExperienceLater(*player, 10 + player->state.user_data.rank / 2, deeds.style == AsMorva ? 0 : deeds.party);
        if (event == round.events.end()) return;
        reply.replace.effect_data = event->effect;
        const NwoGranWarsEffectData& effect = event->effect;
        // The points of all parts of the blow are summed into one count. A suppressed force is
        // counted separately below, once for each blow that brought points for it.
        Count(*player, ACHIEVEMENTCATEGORY::GranWarsGetPointByTeam, 0,
              effect.party_point + effect.main_core_point + effect.sub_law_core_point + effect.sub_chaos_core_point +
                  effect.suppressed_point);
        if (effect.suppressed_point) Count(*player, ACHIEVEMENTCATEGORY::GranWarsSuppressedForceByTeam);
    });
});

}  // namespace Orvane::Sample
