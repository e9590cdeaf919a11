// The guild war's answers; how its rounds go stands in WarRounds.cpp.
#include "sample/GuildWar.h"

#include "data/Growth.h"
#include "net/api/GranWars.h"
#include "sample/Courses.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Morva.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Morva.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {
namespace {

// The stories at its beginning and its end, each told once.
struct WarStories {
    bool hasBegun = false, hasEnded = false;
};

// What sample/world/war.json says.
struct WarPay {
    List<NwoItemNumber> warRound;             // for each in which a player has attacked
    List<NwoGranWarsTeamRewardInfo> warWins;  // the best first; whoever was there gets the last one
    List<NwoGranWarsGuildRankingRewardInfo> warPlaces;
};

// What both teams hear of a fight, in their rooms.
struct WarNews {
    int32_t category = 0, priority = 0, effectType = 0, roundNumber = 0;
    int32_t teamId = 0, teamMemberId = 0, postedTeamId = 0, postedTeamMember = 0;
    int64_t effectTimeLimit = 0;
    int32_t partyStatus = 0, point = 0, morvaStatus = 0, mainCorePoint = 0, subLawCorePoint = 0, subChaosCorePoint = 0, forceNumber = 0, suppressedPoint = 0;
};

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Blow, time, side, striker, target, damage, cost, fells, left);
RECORD(Sample::WarDeeds::Strike, round, blow);
RECORD(Sample::WarDeeds::Attack, round, target, since, until);
RECORD(Sample::WarDeeds, season, team, lastTeam, isAlone, style, party, side, morva, leaderSide, people, strength, places, strikes, attack, past, toldUntil, paidRounds, isPaid, isToldOfPay);
RECORD(Sample::WarStories, hasBegun, hasEnded);
RECORD(Sample::WarPay, warRound, warWins, warPlaces);
RECORD(Sample::WarNews, category, priority, effectType, roundNumber, teamId, teamMemberId, postedTeamId, postedTeamMember, effectTimeLimit, partyStatus, point, morvaStatus, mainCorePoint,
       subLawCorePoint, subChaosCorePoint, forceNumber, suppressedPoint);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<WarDeeds> deedsOf("guildWar");
const Part<WarStories> stories("guildWarStories");

constexpr uint32_t AttacksOfARound = 3;
constexpr int64_t TimeOfAttack = 15 * 60;
enum Period : uint32_t { Entry = 1, Fighting, Rewards };
enum RoundPhase : uint32_t { Formation = 1, Battle, Result };
enum Outcome : uint32_t { Won, Lost, Drawn };

uint32_t Self(const Player& player) { return player.state.user_data.profile_id; }
Phase GetPhaseNow() { return GetPhase(Mode::GuildWar, Now()); }

void PayWar(Player& player);

// A new war finds nobody in it, once the last one is paid.
WarDeeds& Deeds(Player& player) {
    if (const int64_t season = GetPhaseNow().season; deedsOf(player).season != season) {
        PayWar(player);
        const uint32_t last = deedsOf(player).team;
        deedsOf(player) = {.season = season, .lastTeam = last};
    }
    return deedsOf(player);
}

int32_t CountRounds(int64_t season) {
    int32_t last = 0;
    for (const Phase& phase : GetPhases(Mode::GuildWar, season)) last = std::max(last, phase.round);
    return last;
}

int32_t CountRoundsDone(int64_t season) {
    int32_t last = 0;
    for (const Phase& phase : GetPhases(Mode::GuildWar, season))
        if (phase.kind == Phase::Results && phase.start <= Now()) last = phase.round;
    return last;
}

Outcome GetOutcome(const WarRound& round) { return round.own.points > round.rival.points ? Won : round.own.points < round.rival.points ? Lost : Drawn; }

// --- Who they are

NwoGranWarsUserProfile GetWarProfile(const Player& player, uint32_t number) {
    NwoGranWarsUserProfile profile;
    const bool isSelf = number == Self(player);
    const Person person = isSelf ? Person() : GetPerson(number);
    profile.name = isSelf ? player.state.user_data.name : person.name;
    profile.rank = isSelf ? player.state.user_data.rank : person.rank;
    profile.avator_character_id = isSelf ? uint32_t(GetPicture(player)) : person.units.at(0).unit;
    profile.last_login_at = isSelf ? Now() : person.GetLastLogin();
    return profile;
}

template <class Team>
Team TellTeam(const Player& player, uint32_t id) {
    const NwoGuildData guild = GetGuild(player, GetGuildOf(id)).data;
    Team team;
    if constexpr (requires { team.guild_id; }) team.guild_id = uint32_t(GetGuildOf(id));
    else team.team_id = id;
    team.team_number = id % 2 + 1;
    team.guild_emblem = uint32_t(guild.picture_id);
    team.guild_frame = uint32_t(guild.frame_id);
    team.guild_name = guild.guild_name;
    return team;
}

int32_t GetHealth(const NwoCharacter& unit, const Maybe<NwoSymbol>& weapon, const Maybe<NwoSymbol>& soul) {
    auto table = Rows(Accessor::CharacterGrowth);
    int32_t health = 0;
    if (auto rows = FindGrowth(table, table.begin() + Row(Accessor::Character, uint32_t(unit.char_id)).growthId, unit.level)) health = rows.Value(&CHARACTERGROWTH::hp);
    auto symbols = Rows(Accessor::SymbolGrowth);
    for (const Maybe<NwoSymbol>* worn : {&weapon, &soul})
        if (worn->present)
            if (auto rows = FindGrowth(symbols, symbols.begin() + Row(Accessor::Symbol, uint32_t(worn->symbol_id)).growthId, worn->level)) health += rows.Value(&SYMBOLGROWTH::hp);
    return health;
}

NwoAntParty FindParty(const Player& player, uint32_t number, int32_t partyNumber) {
    if (number != Self(player)) return MakeRivalParty(GetPerson(number));
    const auto party = std::ranges::find(player.state.party_list, partyNumber, &NwoParty::party_number);
    if (party == player.state.party_list.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return MakeOwnParty(player, *party);
}

void TellSide(const List<NwoAntPartyMember>& source, List<NwoGranWarsPartyMember>& side, const WarFighter& fighter = {}, size_t first = 0) {
    side.present = true;
    for (const NwoAntPartyMember& member : source) {
        NwoGranWarsPartyMember& sent = side.emplace_back();
        sent.number = member.number;
        if (!member.character.present) continue;
        sent.character = member.character;
        sent.weapon_symbol = member.weapon_symbol;
        sent.soul_symbol = member.soul_symbol;
        sent.max_hp = uint32_t(GetHealth(member.character, member.weapon_symbol, member.soul_symbol));
        sent.hp = uint32_t((int64_t(sent.max_hp) * GetLeft(fighter, first + side.size() - 1) + FullHealth - 1) / FullHealth);  // wounds stay
    }
}

NwoGranWarsParty TellParty(const NwoAntParty& source, const WarFighter& fighter = {}) {
    NwoGranWarsParty party;
    party.party_number = uint32_t(source.party_no);
    party.teamAI = source.teamAI;
    party.side_priority = source.side_priority;
    party.party_name = source.player_name;
    TellSide(source.law, party.law, fighter);
    TellSide(source.chaos, party.chaos, fighter, PlacesOfASide);
    return party;
}

NwoGranWarsOrganizeMorvaParty TellMorvaParty(const NwoAntParty& source) {
    NwoGranWarsOrganizeMorvaParty party;
    party.morva_party_number = 1;
    party.morva_party_name = source.player_name;
    party.leader_army = source.side_priority;
    TellSide(source.law, party.law_core_character_list);
    TellSide(source.chaos, party.chaos_core_character_list);
    return party;
}

// The player's own presets.
List<NwoGranWarsOrganizeMorvaParty> TellPresets(const Player& player) {
    List<NwoGranWarsOrganizeMorvaParty> told;
    told.present = true;
    for (const NwoFavoriteMorvaCreateSet& preset : player.state.morva_create_set_list) {
        NwoParty party;
        auto fill = [](const List<int32_t>& from, List<NwoPartyMember>& side) {
            for (int32_t unit : from) {
                NwoPartyMember& member = side.emplace_back();
                member.number = int32_t(side.size());
                member.user_character_id = unit;
            }
        };
        fill(preset.law_character_id_list, party.law);
        fill(preset.chaos_character_id_list, party.chaos);
        party.side_priority = preset.side_priority;
        NwoGranWarsOrganizeMorvaParty& one = told.emplace_back(TellMorvaParty(MakeOwnParty(player, party)));
        one.morva_party_number = uint32_t(preset.create_set_number);
        one.morva_party_name = preset.name;
    }
    return told;
}

bool HasPreset(const Player& player) {
    return std::ranges::any_of(player.state.morva_create_set_list, [](const NwoFavoriteMorvaCreateSet& preset) {
        auto leads = [](const List<int32_t>& side) { return !side.empty() && side[0] != 0; };
        return leads(preset.law_character_id_list) && leads(preset.chaos_character_id_list);
    });
}

List<NwoGranWarsParty> TellOwnParties(const Player& player) {
    List<NwoGranWarsParty> told;
    told.present = true;
    auto hasUnit = [](const List<NwoPartyMember>& side) { return std::ranges::any_of(side, [](const NwoPartyMember& member) { return member.user_character_id != 0; }); };
    for (const NwoParty& party : player.state.party_list) {
        if (!hasUnit(party.law) || !hasUnit(party.chaos)) continue;
        told.push_back(TellParty(MakeOwnParty(player, party)));
        told.back().party_name = party.party_name;
    }
    return told;
}

// The one that was chosen, unless a side of it has been emptied since.
NwoGranWarsParty FindUsableParty(const Player& player, int32_t number) {
    const List<NwoGranWarsParty> parties = TellOwnParties(player);
    if (parties.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
    const auto chosen = std::ranges::find(parties, uint32_t(number), &NwoGranWarsParty::party_number);
    return chosen == parties.end() ? parties.front() : *chosen;
}

// It frees whom it was about.
WarDeeds::Attack EndAttack(WarDeeds& deeds) {
    const WarDeeds::Attack attack = std::exchange(deeds.attack, {});
    if (attack.round) deeds.past.push_back({attack.round, attack.target, attack.since, std::min(attack.until, Now())});
    return attack;
}

// Whoever quits has attacked. One whose start was lost costs nothing.
const GivesBack quit(BattleType::GranWars, [](Player& player, const OpenBattle& battle) {
    WarDeeds& deeds = deedsOf(player);
    const WarDeeds::Attack attack = EndAttack(deeds);
    if (attack.round && battle.hasBegun) deeds.strikes.push_back({attack.round, {.time = Now(), .striker = Self(player), .target = attack.target}});
});

// What they bring as a Morva: of the player, the preset that was chosen.
NwoGranWarsOrganizeMorvaParty TellMorvaOf(const Player& player, uint32_t number) {
    const WarDeeds& deeds = GetWarDeeds(player);
    if (number == Self(player))
        for (NwoGranWarsOrganizeMorvaParty& preset : TellPresets(player)) {
            if (preset.morva_party_number != uint32_t(deeds.morva)) continue;
            preset.leader_army = uint32_t(deeds.leaderSide);
            const auto& side = deeds.leaderSide == 1 ? preset.law_core_character_list : preset.chaos_core_character_list;
            if (!side.empty() && side[0].character.present) return preset;
        }
    return TellMorvaParty(FindParty(player, number, deeds.party));
}

// Whom they are known by gives the Morva its kind; of the player, whoever leads the preset.
uint32_t GetMorvaKind(const Player& player, uint32_t number) {
    if (number == Self(player)) {
        const WarDeeds& deeds = GetWarDeeds(player);
        uint32_t leader = 0;
        for (const NwoFavoriteMorvaCreateSet& preset : player.state.morva_create_set_list) {
            const List<int32_t>& side = deeds.leaderSide == 1 ? preset.law_character_id_list : preset.chaos_character_id_list;
            if (preset.create_set_number != deeds.morva || side.empty()) continue;
            const auto unit = std::ranges::find(player.state.char_list, side[0], &NwoCharacter::id);
            if (unit != player.state.char_list.end()) leader = uint32_t(unit->char_id);
        }
        return GetMorvaOf(player, leader);
    }
    return GetMorvaOf(GetPerson(number).units.at(0).unit);
}

NwoMorvaDetailInfo MakeWarMorva(const Player& player, const WarFighter& fighter) {
    const WarDeeds& deeds = GetWarDeeds(player);
    NwoMorvaDetailInfo giant;
    if (fighter.number == Self(player)) {
        OpenBattle battle;
        battle.side = deeds.leaderSide;
        const auto preset = std::ranges::find(player.state.morva_create_set_list, deeds.morva, &NwoFavoriteMorvaCreateSet::create_set_number);
        if (preset != player.state.morva_create_set_list.end()) {
            battle.law = preset->law_character_id_list;
            battle.chaos = preset->chaos_character_id_list;
        }
        giant = MakeMorva(player, battle);
    } else {
        const Person person = GetPerson(fighter.number);
        giant = MakeMorva(GetMorvaKind(player, fighter.number), person.rank);
        giant.main_core_character_id = person.units.at(0).unit;
    }
    size_t place = 0;
    for (Maybe<NwoMorvaCoreParam>* part : {&giant.main_core_param, &giant.sub_law_core_param, &giant.sub_chaos_core_param})
        (*part).hp = int32_t((int64_t((*part).max_hp) * GetLeft(fighter, place++) + FullHealth - 1) / FullHealth);
    return giant;
}

// --- Entering

List<NwoGranWarsOrganizeTeamMember> TellMembers(const Player& player, uint32_t team) {
    const WarDeeds& deeds = GetWarDeeds(player);
    List<NwoGranWarsOrganizeTeamMember> members;
    members.present = true;
    for (const WarFighter& fighter : GetWarRound(player, deeds.season, 1, team, 0).own.fighters) {
        NwoGranWarsOrganizeTeamMember& member = members.emplace_back();
        const bool isSelf = fighter.number == Self(player);
        if (!isSelf && !HasEntered(deeds.season, fighter.number)) {
            members.pop_back();
            continue;
        }
        member.team_member.present = member.team_member.user_profile.present = true;
        member.team_member.user_profile = GetWarProfile(player, fighter.number);
        member.team_member.team_member_id = fighter.number;
        member.team_member.party_rank = FindParty(player, fighter.number, deeds.party).party_rank;
        member.battle_style_wish = isSelf ? deeds.style : fighter.isMorva ? AsMorva : WithParty;
        member.candidate = fighter.isMorva ? 2 : 1;
        if (member.battle_style_wish == AsMorva) member.team_member.morva_type = GetMorvaKind(player, fighter.number);
    }
    return members;
}

template <class Reply>
void TellOwnTeam(const Player& player, Reply& replace) {
    const WarDeeds& deeds = GetWarDeeds(player);
    replace.present = true;
    replace.party_member_max = ForcesOfATeam * PartiesOfAForce;
    replace.morva_member_max = ForcesOfATeam;
    replace.own_team = TellTeam<NwoGranWarsTeam>(player, deeds.team);
    replace.team_member_list = TellMembers(player, deeds.team);
    replace.own_team_member_id = Self(player);
    replace.party_list = TellOwnParties(player);
    replace.morva_party_list = TellPresets(player);
    replace.current_party_number = uint32_t(deeds.party);
    replace.current_morva_party_number = uint32_t(deeds.morva);
}

// --- Fighting

// The team that the player may see: their own, or one of their guilds'.
WarRound FindRound(const Player& player, uint32_t round, uint32_t team) { return GetWarRound(player, GetPhaseNow().season, int32_t(round), team, Now()); }

template <class Api>
WarRound FindOwnRound(const Player& player, uint32_t round, Phase::Kind phase) {
    const WarDeeds& deeds = GetWarDeeds(player);
    if (!deeds.team) Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "You have not entered this war.");
    WarRound found = FindRound(player, round, deeds.team);
    if (found.phase.kind != phase) Refuse(Api::ERROR_OUT_OF_PHASE, "This part of the round is over.");
    return found;
}

void TellPeople(const Player& player, const WarTeam& team, List<NwoGranWarsFightMorvaMember>& morvas, List<NwoGranWarsFightPartyMember>& parties) {
    morvas.present = parties.present = true;
    for (const WarFighter& fighter : team.fighters) {
        auto tell = [&](auto& member) {
            member.user_profile = GetWarProfile(player, fighter.number);
            member.team_member_id = fighter.number;
            member.force_number = fighter.force;
            member.party_rank = FindParty(player, fighter.number, GetWarDeeds(player).party).party_rank;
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
        const MORVA& kind = Row(Accessor::Morva, GetMorvaKind(player, fighter.number));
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
    replace.own_team = TellTeam<NwoGranWarsTeam>(player, round.own.id);
    replace.enemy_team = TellTeam<NwoGranWarsTeam>(player, round.rival.id);
    TellPeople(player, round.own, replace.own_team_morvas, replace.own_team_parties);
    TellPeople(player, round.rival, replace.enemy_team_morvas, replace.enemy_team_parties);
}

uint32_t CountWins(const Player& player, int64_t season, uint32_t team, int32_t until) {
    uint32_t wins = 0;
    for (int32_t round = 1; round <= until; ++round) wins += GetOutcome(GetWarRound(player, season, round, team, std::numeric_limits<int64_t>::max())) == Won;
    return wins;
}

// A win counts more against those who stand higher, and after others.
template <class Replace>
void TellFight(const Player& player, const WarRound& round, Replace& replace) {
    TellTeams(player, round, replace);
    for (const auto& [told, team] : {std::pair(&replace.own_team_statistics, &round.own), {&replace.enemy_team_statistics, &round.rival}}) {
        told->present = true;
        told->total_get_point = team->points;
        told->total_attack_count = team->strikes;
    }
    if (round.phase.kind != Phase::Results) return;
    replace.result_type = GetOutcome(round);
    replace.result_evaluate.present = true;
    uint32_t streak = 0;
    for (int32_t before = round.phase.round; before >= 1; --before, ++streak)
        if (GetOutcome(GetWarRound(player, round.phase.season, before, round.own.id, Now())) != Won) break;
    auto getStrength = [](const WarTeam& team) { return std::accumulate(team.fighters.begin(), team.fighters.end(), int64_t(0), [](int64_t sum, const WarFighter& one) { return sum + one.strength; }); };
    const auto standing = std::ranges::count_if(round.own.fighters, [](const WarFighter& one) { return one.health > 0; });
    replace.result_evaluate.consecutive_wins = streak;
    replace.result_evaluate.tough_enemies = getStrength(round.rival) > getStrength(round.own);
    replace.result_evaluate.defence_situation = uint32_t(standing * 5 / int64_t(round.own.fighters.size()));  // in stars
    replace.ranking_score = GetWarScore(round);
    for (int32_t before = 1; before <= round.phase.round; ++before)
        replace.total_ranking_score += GetWarScore(GetWarRound(player, round.phase.season, before, round.own.id, Now()));
}

const WarFighter& FindFighter(const WarRound& round, uint32_t team, uint32_t number) {
    const WarTeam& side = team == round.rival.id ? round.rival : round.own;
    const auto fighter = std::ranges::find(side.fighters, number, &WarFighter::number);
    if (fighter == side.fighters.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *fighter;
}

template <class Request, class Replace>
void TellFoundParty(const Player& player, const Request& request, Replace& replace) {
    const WarFighter fighter = FindFighter(FindRound(player, request.round_number, request.team_id), request.team_id, request.team_member_id);
    replace.present = true;
    replace.party_info = TellParty(FindParty(player, fighter.number, GetWarDeeds(player).party), fighter);
}
template <class Request, class Replace>
void TellFoundMorva(const Player& player, const Request& request, Replace& replace) {
    const WarFighter fighter = FindFighter(FindRound(player, request.round_number, request.team_id), request.team_id, request.team_member_id);
    replace.present = true;
    replace.morva_info = MakeWarMorva(player, fighter);
    replace.morva_party = TellMorvaOf(player, fighter.number);
}

List<NwoGranWarsForcePosition> TellPlaces(const WarTeam& team) {
    List<NwoGranWarsForcePosition> places;
    places.present = true;
    for (const WarFighter& fighter : team.fighters)
        if (!fighter.isMorva) places.push_back({fighter.number, fighter.force});
    return places;
}

// What is left of each, by places. The damage is the share of all that had been left.
void Deal(const Player& player, const WarFighter& target, const ApiGranwarsfightperiodBattlefinish::Request& report, Blow& blow) {
    int64_t dealt = 0, whole = 0;
    auto count = [&](int64_t damage, int64_t hp, int64_t most) {
        damage = std::clamp<int64_t>(damage, 0, hp);
        dealt += damage;
        whole += hp;
        const int64_t left = most > 0 ? ((hp - damage) * FullHealth + most - 1) / most : 0;
        blow.left.push_back(std::min(int32_t(left), GetLeft(target, blow.left.size())));
    };
    if (target.isMorva) {
        const NwoMorvaDetailInfo giant = MakeWarMorva(player, target);
        count(report.main_core_damage, giant.main_core_param.hp, giant.main_core_param.max_hp);
        count(report.sub_law_core_damage, giant.sub_law_core_param.hp, giant.sub_law_core_param.max_hp);
        count(report.sub_chaos_core_damage, giant.sub_chaos_core_param.hp, giant.sub_chaos_core_param.max_hp);
        if (blow.left[0] == 0) dealt = whole;  // the others fall with it
    } else {
        const NwoGranWarsParty party = TellParty(FindParty(player, target.number, 0), target);
        for (const auto& [side, damages] : {std::pair(&party.law, &report.law_party_damage), {&party.chaos, &report.chaos_party_damage}})
            for (size_t i = 0; i < PlacesOfASide; ++i) {
                const NwoGranWarsPartyMember member = i < side->size() ? (*side)[i] : NwoGranWarsPartyMember();
                count(i < damages->size() ? (*damages)[i] : 0, member.hp, member.max_hp);
            }
    }
    if (whole > 0) blow.damage = dealt == whole ? target.health : int32_t(std::min<int64_t>(target.health - 1, target.health * dealt / whole));
}

// --- What both teams hear

// How the player's team sees an attack.
int32_t GetCategory(const WarRound& round, const WarTeam& struck, const WarFighter& target) {
    enum { AttackMorva = 3, AttackParty, DefenseMorva = 6, DefenseParty };
    if (&struck == &round.rival) return target.isMorva ? AttackMorva : AttackParty;
    return target.isMorva ? DefenseMorva : DefenseParty;
}

void TellNews(Game& game, Player& player) {
    enum { BattleStart = 4, MessageType = 5 };
    WarDeeds& deeds = Deeds(player);
    const Phase phase = GetPhaseNow();
    if (!deeds.team || phase.kind != Phase::Battle) return;
    const int64_t since = std::exchange(deeds.toldUntil, Now());  // a map may have been out of touch for long
    if (since == Now()) return;
    const WarRound round = FindRound(player, uint32_t(phase.round), deeds.team);
    auto getName = [&](uint32_t number) { return std::string(GetWarProfile(player, number).name); };
    for (const WarEvent& event : round.events) {
        const Blow& blow = event.blow;
        if (blow.time <= since || blow.striker == Self(player)) continue;
        const WarTeam &striker = blow.side == 0 ? round.own : round.rival, &struck = blow.side == 0 ? round.rival : round.own;
        const NwoGranWarsEffectData& effect = event.effect;
        WarNews news{.category = GetCategory(round, struck, FindFighter(round, struck.id, blow.target)), .priority = int32_t(effect.effect_type), .effectType = int32_t(effect.effect_type), .roundNumber = phase.round};
        news.teamId = int32_t(struck.id);
        news.teamMemberId = int32_t(blow.target);
        news.postedTeamId = int32_t(striker.id);
        news.postedTeamMember = int32_t(blow.striker);
        news.partyStatus = news.morvaStatus = int32_t(effect.status);
        news.point = int32_t(effect.party_point);
        news.mainCorePoint = int32_t(effect.main_core_point);
        news.subLawCorePoint = int32_t(effect.sub_law_core_point);
        news.subChaosCorePoint = int32_t(effect.sub_chaos_core_point);
        news.suppressedPoint = int32_t(effect.suppressed_point);
        const std::string text = getName(blow.striker) + (effect.suppressed_point ? " has broken the force of " : blow.fells ? " has felled " : " has struck ") + getName(blow.target) + ".";
        Say(game.server.chat, "T" + std::to_string(deeds.team), blow.striker, blow.time, text, MessageType, JsonMapper::ToJson(news));
    }
    for (const WarTeam* team : {&round.own, &round.rival})
        for (const WarFighter& fighter : team->fighters) {
            if (fighter.fightsUntil - FightLength <= since) continue;
            WarNews news{.category = GetCategory(round, *team, fighter), .effectType = BattleStart, .roundNumber = phase.round, .teamId = int32_t(team->id), .teamMemberId = int32_t(fighter.number), .effectTimeLimit = fighter.fightsUntil};
            const uint32_t speaker = fighter.number == Self(player) ? round.rival.fighters[0].number : fighter.number;
            Say(game.server.chat, "T" + std::to_string(deeds.team), speaker, Now(), "Somebody is attacking " + getName(fighter.number) + ".", MessageType, JsonMapper::ToJson(news));
        }
}

// --- What it brings

void JoinTeam(Game& game, Player& player) {
    WarDeeds& deeds = Deeds(player);
    if (const uint32_t last = std::exchange(deeds.lastTeam, 0); last && last != deeds.team) game.server.chat.RemoveMember(player.GetNumber(), "T" + std::to_string(last));
    if (deeds.team) game.server.chat.AddMember(player.GetNumber(), "T" + std::to_string(deeds.team), GetGuild(player, GetGuildOf(deeds.team)).data.guild_name);
}

List<NwoItem> ToItems(const List<NwoItemNumber>& pay, int64_t times = 1) {
    List<NwoItem> items;
    for (const NwoItemNumber& one : pay) items.push_back(MakeItem(one.item_id, one.num * times));
    return items;
}

List<NwoItem> GetPayForWins(uint32_t wins) {
    return ToItems(std::ranges::find_if(World<WarPay>().warWins, [&](const auto& pay) { return wins >= pay.winCount; })->rewardItems);
}

// Nothing for most.
NwoGranWarsGuildRankingRewardInfo GetPayForPlace(int32_t rank) {
    for (const auto& pay : World<WarPay>().warPlaces)
        if (int32_t(pay.rankTop) <= rank && rank <= int32_t(pay.rankBottom)) return pay;
    return {};
}

void Send(Player& player, const List<NwoItem>& items, std::string_view message) {
    for (const NwoItem& item : items) SendPresent(player, item.item_id, item.num, message);
}

// The guilds that meet in the war of one of them, by all that their teams have made.
std::vector<Place> RankGuilds(const Player& player, int32_t guild, int64_t season) {
    struct Scores {
        int64_t season = -1, until = -1;
        std::map<int32_t, int64_t> guilds;
    };
    static thread_local std::map<int32_t, Scores> known;  // of others, by their class
    const std::vector<int32_t>& rivals = GetWarClass(guild);
    const int32_t done = CountRoundsDone(season);
    auto score = [&](int32_t one) {
        int64_t sum = 0;
        for (uint32_t team : {GetWarTeam(one, 1), GetWarTeam(one, 2)})
            for (int32_t round = 1; round <= done; ++round) sum += GetWarScore(GetWarRound(player, season, round, team, Now()));
        return sum;
    };
    Scores& scores = known[rivals.front()];
    if (scores.season != season || scores.until != done) {
        scores = {season, done, {}};
        for (int32_t one : rivals) scores.guilds[one] = score(one);
    }
    std::vector<Place> places;
    for (const auto& [one, points] : scores.guilds)
        if (one != guild) places.push_back({0, uint32_t(one), points});
    return Rank(std::move(places), uint32_t(guild), score(guild));
}

int32_t FindRank(const Player& player, int32_t guild, int64_t season) { return FindPlace(RankGuilds(player, guild, season), uint32_t(guild)).rank; }

// For each round in which the player has attacked, once it is over.
List<NwoItem> PayRounds(Player& player) {
    WarDeeds& deeds = deedsOf(player);
    if (deeds.strikes.empty()) return {};
    const int32_t paid = std::exchange(deeds.paidRounds, std::max(deeds.paidRounds, CountRoundsDone(deeds.season)));
    int64_t attacked = 0;
    for (int32_t round = paid + 1; round <= deeds.paidRounds; ++round) attacked += std::ranges::count(deeds.strikes, round, &WarDeeds::Strike::round) > 0;
    if (attacked == 0) return {};
    const List<NwoItem> items = ToItems(World<WarPay>().warRound, attacked);
    Send(player, items, "For your attacks in the Guild War.");
    return items;
}

// Once, as soon as the last round has its result. The guilds on the first places keep a frame, the winners a mark as well.
void PayWar(Player& player) {
    WarDeeds& deeds = deedsOf(player);
    const bool isPast = deeds.season < GetPhaseNow().season;
    if (isPast) PayRounds(player);  // else the lobby tells of them
    if (!deeds.team || (!isPast && GetPhaseNow().kind != Phase::Reward) || std::exchange(deeds.isPaid, true)) return;
    Send(player, GetPayForWins(CountWins(player, deeds.season, deeds.team, CountRounds(deeds.season))), "For your part in the Guild War.");
    if (deeds.isAlone) return;
    const int32_t guild = GetGuildOf(deeds.team), rank = FindRank(player, guild, deeds.season);
    const NwoGranWarsGuildRankingRewardInfo pay = GetPayForPlace(rank);
    Send(player, ToItems(pay.rewardItems), "For your guild's place in the Guild War.");
    GuildDeeds& won = GetDeeds(player, guild);
    for (const NwoGuildEmblemInfo& emblem : pay.rewardEmblems) {
        won.frames.push_back({emblem.frame_id, uint32_t(deeds.season), uint32_t(rank)});
        if (emblem.picture_id && !std::ranges::count(won.marks, emblem.picture_id)) won.marks.push_back(emblem.picture_id);
    }
}

List<NwoGranWarsRankingData> TellPlaces(const Player& player, const std::vector<Place>& places) {
    List<NwoGranWarsRankingData> told;
    told.present = true;
    for (const Place& place : places) {
        const NwoGuildData guild = GetGuild(player, int32_t(place.number)).data;
        told.push_back({uint32_t(place.rank), uint32_t(guild.picture_id), uint32_t(guild.frame_id), guild.guild_name, uint32_t(place.score)});
    }
    return told;
}

List<NwoGranWarsPeriod> TellPeriods(const std::vector<Phase>& phases) {
    const int64_t fights = phases.front().end, rewards = phases.back().start;
    return {{Entry, phases.front().start, fights - 1, 0}, {Fighting, fights, rewards - 1, 0}, {Rewards, rewards, phases.back().end - 1, 0}};
}

template <class Api>
void CheckEntry(const Player& player) {
    if (GetPhaseNow().kind != Phase::Entry) Refuse(Api::ERROR_OUT_OF_PERIOD, "The entry period is over.");
    if (TellOwnParties(player).empty()) Refuse(Api::ERROR_PARTY_NOT_READY, "You need a party with somebody on each side.");
}

// Whoever leaves a team no longer hears it.
void LeaveTeam(Game& game, Player& player) {
    WarDeeds& deeds = Deeds(player);
    deeds.people.clear();
    deeds.strength = 0;
    if (const uint32_t team = std::exchange(deeds.team, 0)) game.server.chat.RemoveMember(player.GetNumber(), "T" + std::to_string(team));
}

// As strong as the party is now.
void Measure(const Player& player, WarDeeds& deeds) {
    deeds.strength = 0;
    deeds.strength = GetWarStrength(player, deeds.season, Self(player));
}

void Enter(Game& game, Player& player, uint32_t team, bool isAlone) {
    WarDeeds& deeds = Deeds(player);
    const bool isFirst = deeds.team == 0;
    LeaveTeam(game, player);
    deeds.team = team;
    deeds.isAlone = isAlone;
    deeds.style = deeds.style == NoWish ? WithParty : deeds.style;
    const List<NwoGranWarsParty> parties = TellOwnParties(player);
    if (!std::ranges::count(parties, uint32_t(deeds.party), &NwoGranWarsParty::party_number)) deeds.party = int32_t(parties.front().party_number);
    Measure(player, deeds);
    deeds.people = GetWarPeople(player, deeds.season, team);
    if (isFirst) Count(player, ACHIEVEMENTCATEGORY::GranWarsEntry);
    JoinTeam(game, player);
}

bool MeetsOwnGuild(const Player& player, int64_t season, uint32_t team) {
    const std::vector<NwoGuildData> own = GetOwnGuilds(player);
    return std::ranges::any_of(GetPhases(Mode::GuildWar, season), [&](const Phase& phase) {
        return phase.kind == Phase::Battle && std::ranges::count(own, GetGuildOf(GetRivalTeam(season, phase.round, team)), &NwoGuildData::guild_id) > 0;
    });
}

// Where somebody is missing among people like the player, who need not strike at friends.
uint32_t FindTeam(const Player& player) {
    constexpr int Asked = 12;
    const int64_t season = GetPhaseNow().season, own = GetWarStrength(player, season, Self(player));
    uint32_t found = 0;
    std::pair<bool, int64_t> least;
    for (int i = 0; i < Asked; ++i) {
        const uint32_t team = GetWarTeam(1 + int32_t(Draw(season, Self(player), i) % Guilds), 1);
        int64_t strength = 0;
        const std::vector<uint32_t> people = GetWarPeople(player, season, team);
        for (uint32_t number : people) strength += GetWarStrength(player, season, number);
        const std::pair distance(MeetsOwnGuild(player, season, team), std::abs(strength / std::ssize(people) - own));
        if (!found || distance < least) found = team, least = distance;
    }
    return found;
}

}  // namespace

const WarDeeds& GetWarDeeds(const Player& player, int64_t season) {
    static const WarDeeds none;
    const WarDeeds& deeds = deedsOf(player);
    return deeds.season == season ? deeds : none;
}
const WarDeeds& GetWarDeeds(const Player& player) { return GetWarDeeds(player, GetPhaseNow().season); }

bool IsAtWar(const Player& player, int32_t guild) {
    const WarDeeds& deeds = GetWarDeeds(player);
    return deeds.team && !deeds.isAlone && GetGuildOf(deeds.team) == guild && GetPhaseNow().kind != Phase::Reward;
}

bool HasEntered(int64_t season, uint32_t person) {
    const Phase entry = GetPhases(Mode::GuildWar, season).front();
    return Now() >= entry.start + int64_t(Draw(season, person) % uint64_t(entry.end - entry.start));
}

NwoGranWarsNotice GetWarNotice(const Player& player) {
    const Phase phase = GetPhaseNow();
    NwoGranWarsNotice notice;
    notice.period = phase.kind == Phase::Entry ? Entry : phase.kind == Phase::Reward ? Rewards : Fighting;
    notice.is_entry_granwars = GetWarDeeds(player).team != 0;
    notice.period_schedule_list = TellPeriods(GetPhases(Mode::GuildWar, phase.season));
    return notice;
}

const char* GetWarBanner(const Player& player) {
    const NwoGranWarsNotice notice = GetWarNotice(player);
    return notice.period == Entry && !notice.is_entry_granwars ? "banner-war-entry" : "banner-war";
}

static const Feature guildWar([](Game& game) {
    game.atLogin.push_back(PayWar);
    game.atLogin.push_back([&game](Player& player) { JoinTeam(game, player); });
    game.beforeChat.push_back([&game](const std::string& body) {
        for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
            for (Player& player : game.players)
                if (player.GetChatAccount() == call.account && call.query.path.starts_with("chats/messages/T")) TellNews(game, player);
    });

    game.On<ApiGranwarscommonMenu>([&game](Player* player, ApiGranwarscommonMenu::Response& reply) {
        PayWar(*player);
        WarDeeds& deeds = Deeds(*player);
        const Phase now = GetPhaseNow();
        const std::vector<Phase> phases = GetPhases(Mode::GuildWar, now.season);
        const NwoGranWarsNotice notice = GetWarNotice(*player);
        auto& replace = reply.replace;
        replace.present = replace.phase_schedule_list.present = replace.round_state_list.present = true;
        replace.event_id = uint32_t(now.season);
        replace.period = notice.period;
        replace.period_schedule_list = notice.period_schedule_list;
        replace.period_end_date = replace.period_schedule_list[notice.period - 1].period_end_date;
        replace.round_number_max = uint32_t(CountRounds(now.season));
        replace.round_state_list.resize(replace.round_number_max);
        for (const Phase& phase : phases) {
            if (phase.round == 0) continue;
            const RoundPhase kind = phase.kind == Phase::Preparation ? Formation : phase.kind == Phase::Battle ? Battle : Result;
            // Results can be seen until the war is over.
            replace.phase_schedule_list.push_back({kind, uint32_t(phase.round), phase.start, (kind == Result ? phases.back().end : phase.end) - 1, 0});
            if (phase.start <= Now()) replace.round_state_list[size_t(phase.round - 1)] = kind;
        }
        replace.entry_team_type = !deeds.team ? 0 : deeds.isAlone ? 2 : 1;
        replace.guild_team_party_member_max = replace.single_team_party_member_max = ForcesOfATeam * PartiesOfAForce;
        replace.guild_team_morva_member_max = replace.single_team_morva_member_max = ForcesOfATeam;
        replace.guild_match_opened = replace.single_match_opened = true;
        replace.can_entry_guild_team = !GetOwnGuilds(*player).empty();
        replace.own_team_member_id = Self(*player);
        constexpr uint32_t League = 12;
        NwoBanner& banner = replace.banner_list.emplace_back();
        banner.trans_destination = League;
        banner.image_name = game.server.Address() + "/banners/banner-league.png";
        constexpr uint32_t Begin = 60, End = 61;  // rows of `ScenarioCondition`
        if (now.kind != Phase::Reward && !std::exchange(stories(*player).hasBegun, true)) replace.playing_scenario_id = Begin;
        if (now.kind == Phase::Reward && deeds.team && !std::exchange(stories(*player).hasEnded, true)) replace.playing_scenario_id = End;
        replace.round_attack_reward = PayRounds(*player);
        if (now.kind != Phase::Reward || !deeds.team || std::exchange(deeds.isToldOfPay, true)) return;
        const NwoGuildData guild = GetGuild(*player, GetGuildOf(deeds.team)).data;
        replace.team_reward.present = true;
        replace.team_reward.guild_name = guild.guild_name;
        replace.team_reward.win_count = CountWins(*player, now.season, deeds.team, CountRounds(now.season));
        replace.team_reward.item_list = GetPayForWins(replace.team_reward.win_count);
        if (deeds.isAlone) return;
        const int32_t rank = FindRank(*player, guild.guild_id, now.season);
        const NwoGranWarsGuildRankingRewardInfo pay = GetPayForPlace(rank);
        replace.guild_ranking_reward.present = replace.guild_emblem_reward_list.present = true;
        replace.guild_ranking_reward.guild_name = guild.guild_name;
        replace.guild_ranking_reward.rank = uint32_t(rank);
        replace.guild_ranking_reward.item_list = ToItems(pay.rewardItems);
        for (const NwoGuildEmblemInfo& emblem : pay.rewardEmblems)
            replace.guild_emblem_reward_list.push_back({.guild_name = guild.guild_name, .rank = uint32_t(rank), .rewardEmblems = {{emblem.picture_id ? emblem.picture_id : uint32_t(guild.picture_id), emblem.frame_id}}});
    });
    game.On<ApiGranwarscommonRankinginfo>([](Player* player, ApiGranwarscommonRankinginfo::Response& reply) {
        const int64_t season = GetPhaseNow().season;
        const std::vector<Phase> phases = GetPhases(Mode::GuildWar, season);
        auto& replace = reply.replace;
        replace.present = replace.guild_info.present = replace.top_ranking.present = true;
        replace.start_date = phases.front().start;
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
                    if (phase.kind != Phase::Results || phase.start > Now()) continue;
                    const WarRound round = GetWarRound(*player, season, phase.round, GetWarTeam(guild.guild_id, number), Now());
                    score.score += GetWarScore(round);
                    ++(GetOutcome(round) == Won ? score.total_wins : GetOutcome(round) == Lost ? score.total_defeats : score.total_draws);
                }
            }
            if (replace.top_ranking.empty()) replace.top_ranking = TellPlaces(*player, places);
        }
        if (replace.top_ranking.empty()) replace.top_ranking = TellPlaces(*player, RankGuilds(*player, 1, season));
    });
    game.On<ApiGranwarscommonRewardinfo>([](Player* player, ApiGranwarscommonRewardinfo::Response& reply) {
        reply.replace.present = true;
        reply.replace.team_reward_list = World<WarPay>().warWins;
        reply.replace.guild_ranking_reward_list = World<WarPay>().warPlaces;
        const WarDeeds& deeds = GetWarDeeds(*player);
        if (deeds.team && !deeds.isAlone) reply.replace.guild_rank = uint32_t(FindRank(*player, GetGuildOf(deeds.team), deeds.season));
    });

    // --- Entering
    auto tellTeams = [](const Player& player, List<NwoGranWarsEntryTeam>& teams) {
        teams.present = true;
        const WarDeeds& deeds = GetWarDeeds(player);
        for (const NwoGuildData& guild : GetOwnGuilds(player))
            for (uint32_t number : {1, 2}) {
                const uint32_t id = GetWarTeam(guild.guild_id, number);
                NwoGranWarsEntryTeam& team = teams.emplace_back(TellTeam<NwoGranWarsEntryTeam>(player, id));
                team.own_entry_team = deeds.team == id && !deeds.isAlone;
                team.member_list.present = true;
                for (uint32_t person : GetWarPeople(player, GetPhaseNow().season, id))
                    if (person == Self(player) || HasEntered(GetPhaseNow().season, person)) team.member_list.push_back(GetWarProfile(player, person));
            }
    };
    game.On<ApiGranwarsentryperiodTeamlist>([tellTeams](Player* player, ApiGranwarsentryperiodTeamlist::Response& reply) {
        using Api = ApiGranwarsentryperiodTeamlist;
        CheckEntry<Api>(*player);
        if (GetOwnGuilds(*player).empty()) Refuse(Api::ERROR_NO_PARTICIPATED_GUILD, "You are in no guild yet.");
        reply.replace.present = true;
        tellTeams(*player, reply.replace.team_list);
    });
    game.On<ApiGranwarsentryperiodGuildteamentry>([&game](Player* player, const ApiGranwarsentryperiodGuildteamentry::Request& request, ApiGranwarsentryperiodGuildteamentry::Response& reply) {
        using Api = ApiGranwarsentryperiodGuildteamentry;
        CheckEntry<Api>(*player);
        const bool isMember = std::ranges::count(GetOwnGuilds(*player), int32_t(request.guild_id), &NwoGuildData::guild_id);
        if (!isMember) Refuse(Api::ERROR_NOT_GUILD_MEMBER, "You are not in this guild.");
        if (request.team_number < 1 || request.team_number > 2) throw Refusal{ApiCore::ERROR_VALIDATION};
        Enter(game, *player, GetWarTeam(int32_t(request.guild_id), request.team_number), false);
        TellOwnTeam(*player, reply.replace);
        reply.replace.entry_team_type = 1;
    });
    game.On<ApiGranwarsentryperiodEntrycancel>([&game, tellTeams](Player* player, ApiGranwarsentryperiodEntrycancel::Response& reply) {
        if (GetPhaseNow().kind != Phase::Entry) Refuse(ApiGranwarsentryperiodEntrycancel::ERROR_OUT_OF_PERIOD, "The entry period is over.");
        LeaveTeam(game, *player);
        reply.replace.present = true;
        tellTeams(*player, reply.replace.team_list);
    });
    game.On<ApiGranwarsentryperiodGuildteaminfo>([](Player* player, ApiGranwarsentryperiodGuildteaminfo::Response& reply) {
        if (!Deeds(*player).team) Refuse(ApiGranwarsentryperiodGuildteaminfo::ERROR_NO_ENTRY, "You have not entered yet.");
        TellOwnTeam(*player, reply.replace);
    });
    game.On<ApiGranwarsentryperiodSingleteamentryinfo>([](Player* player, ApiGranwarsentryperiodSingleteamentryinfo::Response& reply) {
        const WarDeeds& deeds = Deeds(*player);
        reply.replace.present = true;
        reply.replace.recommend = HasPreset(*player) && Draw(deeds.season, Now() / Hour) % 3 == 0 ? AsMorva : WithParty;
        if (!deeds.team || !deeds.isAlone) return;
        const List<NwoGranWarsOrganizeMorvaParty> presets = TellPresets(*player);
        const auto preset = std::ranges::find(presets, uint32_t(deeds.morva), &NwoGranWarsOrganizeMorvaParty::morva_party_number);
        if (deeds.style == AsMorva && preset != presets.end()) reply.replace.morva_party = *preset;
        else reply.replace.party = TellParty(FindParty(*player, Self(*player), deeds.party));
    });
    game.On<ApiGranwarsentryperiodSingleteamentry>([&game](Player* player, const ApiGranwarsentryperiodSingleteamentry::Request& request, ApiGranwarsentryperiodSingleteamentry::Response& reply) {
        using Api = ApiGranwarsentryperiodSingleteamentry;
        CheckEntry<Api>(*player);
        if (Deeds(*player).team) Refuse(Api::ERROR_ENTERED, "You have entered already.");
        if (request.battle_style == AsMorva && !HasPreset(*player)) Refuse(Api::ERROR_MORVA_NOT_READY, "You need a Morva preset.");
        if (request.battle_style != AsMorva && request.battle_style != WithParty) throw Refusal{ApiCore::ERROR_VALIDATION};
        WarDeeds& deeds = Deeds(*player);
        deeds.style = request.battle_style;
        if (request.battle_style == WithParty) {
            FindParty(*player, Self(*player), int32_t(request.party_number));
            deeds.party = int32_t(request.party_number);
            deeds.side = int32_t(request.side_priority);
        } else {
            deeds.morva = int32_t(request.morva_set_number);
            deeds.leaderSide = int32_t(request.side_priority);
        }
        Enter(game, *player, FindTeam(*player), true);
        reply.replace.present = true;
        reply.replace.entry_team_type = 2;
    });
    game.On<ApiGranwarsentryperiodSetparty>([](Player* player, const ApiGranwarsentryperiodSetparty::Request& request, ApiGranwarsentryperiodSetparty::Response& reply) {
        WarDeeds& deeds = Deeds(*player);
        if (GetPhaseNow().kind != Phase::Entry) Refuse(ApiGranwarsentryperiodSetparty::ERROR_OUT_OF_PERIOD, "The entry period is over.");
        if (!deeds.team) Refuse(ApiGranwarsentryperiodSetparty::ERROR_NO_ENTRY, "You have not entered yet.");
        const List<NwoGranWarsParty> parties = TellOwnParties(*player);
        const auto party = std::ranges::find(parties, request.party_number, &NwoGranWarsParty::party_number);
        if (party == parties.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
        deeds.party = int32_t(request.party_number);
        deeds.side = int32_t(request.side_priority);
        Measure(*player, deeds);
        if (request.update_battle_style) deeds.style = WithParty;
        reply.replace.present = reply.update.present = true;
        reply.replace.team_member_list = TellMembers(*player, deeds.team);
        reply.replace.current_party_number = request.party_number;
        reply.update.party = *party;
        reply.update.party.side_priority = request.side_priority;
    });
    game.On<ApiGranwarsentryperiodSetmorva>([](Player* player, const ApiGranwarsentryperiodSetmorva::Request& request, ApiGranwarsentryperiodSetmorva::Response& reply) {
        WarDeeds& deeds = Deeds(*player);
        if (GetPhaseNow().kind != Phase::Entry) Refuse(ApiGranwarsentryperiodSetmorva::ERROR_OUT_OF_PERIOD, "The entry period is over.");
        if (!deeds.team) Refuse(ApiGranwarsentryperiodSetmorva::ERROR_NO_ENTRY, "You have not entered yet.");
        const List<NwoGranWarsOrganizeMorvaParty> presets = TellPresets(*player);
        const auto preset = std::ranges::find(presets, request.morva_party_number, &NwoGranWarsOrganizeMorvaParty::morva_party_number);
        if (preset == presets.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
        deeds.morva = int32_t(request.morva_party_number);
        deeds.leaderSide = int32_t(request.leader_army);
        if (request.update_battle_style) deeds.style = AsMorva;
        reply.replace.present = reply.update.present = true;
        reply.replace.team_member_list = TellMembers(*player, deeds.team);
        reply.replace.current_morva_party_number = request.morva_party_number;
        reply.update.morva_party = *preset;
        reply.update.morva_party.leader_army = request.leader_army;
    });
    game.On<ApiGranwarsentryperiodEstimatemorva>([](Player* player, const ApiGranwarsentryperiodEstimatemorva::Request& request, ApiGranwarsentryperiodEstimatemorva::Response& reply) {
        reply.replace.present = true;
        reply.replace.estimate_morva_info = TellMorvaOf(*player, request.team_member_id);
    });
    game.On<ApiGranwarsentryperiodPartyinfo>([](Player* player, const ApiGranwarsentryperiodPartyinfo::Request& request, ApiGranwarsentryperiodPartyinfo::Response& reply) {
        reply.replace.present = true;
        reply.replace.party_info = TellParty(FindParty(*player, request.team_member_id, Deeds(*player).party));
    });

    // --- Others' wars
    game.On<ApiGranwarswatchTeamlist>([](Player* player, ApiGranwarswatchTeamlist::Response& reply) {
        const int64_t season = GetPhaseNow().season;
        if (GetOwnGuilds(*player).empty()) Refuse(ApiGranwarswatchTeamlist::ERROR_NO_PARTICIPATED_GUILD, "You are in no guild yet.");
        reply.replace.present = reply.replace.team_list.present = reply.replace.watch_team_list.present = true;
        for (const NwoGuildData& guild : GetOwnGuilds(*player))
            for (uint32_t number : {1, 2}) {
                const uint32_t id = GetWarTeam(guild.guild_id, number);
                reply.replace.team_list.emplace_back(TellTeam<NwoGranWarsGuildTeam>(*player, id)).own_entry_team = Deeds(*player).team == id;
                NwoGranWarsWatchTeamList& watched = reply.replace.watch_team_list.emplace_back();
                watched.team_id = id;
                watched.enemy_team_list.present = true;
                for (const Phase& phase : GetPhases(Mode::GuildWar, season))
                    if (phase.kind == Phase::Battle) watched.enemy_team_list.push_back({GetRivalTeam(season, phase.round, id), uint32_t(phase.round), phase.start <= Now()});
            }
    });
    game.On<ApiGranwarswatchFightinfo>([](Player* player, const ApiGranwarswatchFightinfo::Request& request, ApiGranwarswatchFightinfo::Response& reply) {
        const WarRound round = FindRound(*player, request.round_number, request.team_id);
        if (round.phase.kind != Phase::Battle && round.phase.kind != Phase::Results) Refuse(ApiGranwarswatchFightinfo::ERROR_OUT_OF_PHASE, "This round has not begun.");
        TellFight(*player, round, reply.replace);
    });
    game.On<ApiGranwarswatchPartyinfo>([](Player* player, const ApiGranwarswatchPartyinfo::Request& request, ApiGranwarswatchPartyinfo::Response& reply) { TellFoundParty(*player, request, reply.replace); });
    game.On<ApiGranwarswatchMorvainfo>([](Player* player, const ApiGranwarswatchMorvainfo::Request& request, ApiGranwarswatchMorvainfo::Response& reply) { TellFoundMorva(*player, request, reply.replace); });

    // --- The player's own
    game.On<ApiGranwarsfightperiodFormationinfo>([](Player* player, const ApiGranwarsfightperiodFormationinfo::Request& request, ApiGranwarsfightperiodFormationinfo::Response& reply) {
        TellTeams(*player, FindOwnRound<ApiGranwarsfightperiodFormationinfo>(*player, request.round_number, Phase::Preparation), reply.replace);
        reply.replace.party_member_number_max = MostPartiesOfAForce;
        for (NwoGranWarsFightPartyMember& rival : reply.replace.enemy_team_parties) rival.force_number = 0;  // hidden until the fight begins
    });
    game.On<ApiGranwarsfightperiodWishrequest>([](Player* player, const ApiGranwarsfightperiodWishrequest::Request& request, ApiGranwarsfightperiodWishrequest::Response& reply) {
        using Api = ApiGranwarsfightperiodWishrequest;
        const WarRound round = FindOwnRound<Api>(*player, request.round_number, Phase::Preparation);
        if (request.force_number < 1 || request.force_number > uint32_t(ForcesOfATeam) || FindFighter(round, round.own.id, Self(*player)).isMorva) throw Refusal{ApiCore::ERROR_VALIDATION};
        const auto others = std::ranges::count_if(round.own.fighters, [&](const WarFighter& one) { return !one.isMorva && one.force == request.force_number && one.number != Self(*player); });
        if (others >= MostPartiesOfAForce) Refuse(Api::ERROR_FORCE_PARTY_FULL, "This force is full.");
        Deeds(*player).places[int32_t(request.round_number)] = request.force_number;
        reply.replace.present = true;
        reply.replace.own_team_force_positions = TellPlaces(FindRound(*player, request.round_number, round.own.id).own);
    });
    game.On<ApiGranwarsfightperiodWishcancel>([](Player* player, const ApiGranwarsfightperiodWishcancel::Request& request, ApiGranwarsfightperiodWishcancel::Response& reply) {
        const WarRound round = FindOwnRound<ApiGranwarsfightperiodWishcancel>(*player, request.round_number, Phase::Preparation);
        std::erase_if(Deeds(*player).places, [&](const auto& place) { return place.first == int32_t(request.round_number); });
        reply.replace.present = true;
        reply.replace.own_team_force_positions = TellPlaces(FindRound(*player, request.round_number, round.own.id).own);
    });
    auto countAttacks = [](const WarDeeds& deeds, uint32_t round) { return uint32_t(std::ranges::count(deeds.strikes, int32_t(round), &WarDeeds::Strike::round)); };
    game.On<ApiGranwarsfightperiodFightinfo>([countAttacks](Player* player, const ApiGranwarsfightperiodFightinfo::Request& request, ApiGranwarsfightperiodFightinfo::Response& reply) {
        using Api = ApiGranwarsfightperiodFightinfo;
        // Whoever looks at the map has not gone on with it.
        if (player->battle.type == BattleType::GranWars && player->battle.hasBegun) player->LeaveOpenBattle();
        const WarDeeds& deeds = Deeds(*player);
        if (!deeds.team) Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "You have not entered this war.");
        const WarRound round = FindRound(*player, request.round_number, deeds.team);
        if (round.phase.kind != Phase::Battle && round.phase.kind != Phase::Results) Refuse(Api::ERROR_OUT_OF_PHASE, "This round has not begun.");
        TellFight(*player, round, reply.replace);
        reply.replace.attack_remain_max = AttacksOfARound;
        reply.replace.attack_remain = AttacksOfARound - std::min(AttacksOfARound, countAttacks(deeds, request.round_number));
        reply.replace.time_limit = TimeOfAttack;
    });
    game.On<ApiGranwarsfightperiodPartyinfo>([](Player* player, const ApiGranwarsfightperiodPartyinfo::Request& request, ApiGranwarsfightperiodPartyinfo::Response& reply) { TellFoundParty(*player, request, reply.replace); });
    game.On<ApiGranwarsfightperiodMorvainfo>([](Player* player, const ApiGranwarsfightperiodMorvainfo::Request& request, ApiGranwarsfightperiodMorvainfo::Response& reply) { TellFoundMorva(*player, request, reply.replace); });

    // An attack counts when it ends: one that was lost on the way costs nothing, and the next start forgets it.
    game.On<ApiGranwarsfightperiodBattlestart>([countAttacks](Player* player, const ApiGranwarsfightperiodBattlestart::Request& request, ApiGranwarsfightperiodBattlestart::Response& reply) {
        using Api = ApiGranwarsfightperiodBattlestart;
        player->LeaveOpenBattle();
        const WarRound round = FindOwnRound<Api>(*player, request.round_number, Phase::Battle);
        WarDeeds& deeds = Deeds(*player);
        if (request.team_id != round.rival.id) throw Refusal{ApiCore::ERROR_VALIDATION};
        const WarFighter &target = FindFighter(round, request.team_id, request.team_member_id), &self = FindFighter(round, deeds.team, Self(*player));
        if (target.health <= 0) Refuse(Api::ERROR_ATTACK_DEFEATED_ENEMY, "They have fallen already.");
        if (target.fightsUntil) Refuse(Api::ERROR_ATTACK_ENEMY_IN_BATTLE, "Somebody else is fighting them.");
        if (countAttacks(deeds, request.round_number) >= AttacksOfARound) Refuse(Api::ERROR_NO_REMAIN_ATTACK, "You have no attacks left in this round.");
        const NwoGranWarsParty ownParty = FindUsableParty(*player, deeds.party);
        player->Begin({.type = BattleType::GranWars, .id = target.number});
        deeds.attack = {int32_t(request.round_number), target.number, Now(), Now() + TimeOfAttack};

        auto& replace = reply.replace;
        replace.present = true;
        if (self.isMorva) replace.own_morva_info = MakeWarMorva(*player, {.number = self.number, .isMorva = true});
        if (replace.own_morva_info.main_core_character_id == 0) replace.own_morva_info = {};  // nobody is left to lead it
        replace.own_party_info = ownParty;
        replace.own_party_info.side_priority = uint32_t(deeds.side);
        if (target.isMorva) replace.enemy_morva_info = MakeWarMorva(*player, target);
        else replace.enemy_party_info = TellParty(FindParty(*player, target.number, 0), target);
        auto getMorva = [&](const WarTeam& team, uint32_t force) { return std::ranges::find_if(team.fighters, [&](const WarFighter& one) { return one.isMorva && one.force == force; }); };
        auto countParties = [](const WarTeam& team, uint32_t force) { return uint32_t(std::ranges::count_if(team.fighters, [&](const WarFighter& one) { return !one.isMorva && one.force == force && one.health > 0; })); };
        const auto own = getMorva(round.own, self.force), enemy = getMorva(round.rival, target.force);
        replace.own_force_alived_morva = own->health > 0;
        replace.enemy_force_alived_morva = enemy->health > 0;
        replace.own_force_alive_party_count = countParties(round.own, self.force);
        replace.enemy_force_alive_party_count = countParties(round.rival, target.force);
        // As the map shows it, a force has its skill as long as somebody of it stands.
        if (replace.own_force_alived_morva || replace.own_force_alive_party_count) replace.own_granskill_id = Row(Accessor::Morva, GetMorvaKind(*player, own->number)).granSkill;
        replace.enemy_granskill_id = Row(Accessor::Morva, GetMorvaKind(*player, enemy->number)).granSkill;
        replace.turn_max = 30;
        replace.time_limit = std::min(deeds.attack.until, round.phase.end);
    });
    game.On<ApiGranwarsfightperiodBattlefinish>([](Player* player, const ApiGranwarsfightperiodBattlefinish::Request& request, ApiGranwarsfightperiodBattlefinish::Response& reply) {
        using Api = ApiGranwarsfightperiodBattlefinish;
        WarDeeds& deeds = Deeds(*player);
        const WarDeeds::Attack attack = EndAttack(deeds);
        if (!player->End(BattleType::GranWars, player->battle.id) || !deeds.team || !attack.round) Refuse(Api::ERROR_EVENT_IS_NOT_HELD, "This battle is over already.");
        WarRound round = FindRound(*player, uint32_t(attack.round), deeds.team);
        if (round.phase.kind != Phase::Battle) Refuse(Api::ERROR_GRANWARS_BATTLE_TIMEOUT, "The round ended before your battle did.");
        const WarFighter target = FindFighter(round, round.rival.id, attack.target);
        Blow blow{.time = Now(), .striker = Self(*player), .target = target.number};
        Deal(*player, target, request, blow);
        deeds.strikes.push_back({attack.round, blow});
        round = FindRound(*player, uint32_t(attack.round), deeds.team);
        const auto event = std::ranges::find_if(round.events, [&](const WarEvent& one) { return one.blow.striker == blow.striker && one.blow.time == blow.time; });
        reply.replace.present = reply.replace.effect_data.present = true;
        AddExperienceLater(*player, 10 + player->state.user_data.rank / 2, deeds.style == AsMorva ? 0 : deeds.party);
        if (event == round.events.end()) return;
        reply.replace.effect_data = event->effect;
        const NwoGranWarsEffectData& effect = event->effect;
        Count(*player, ACHIEVEMENTCATEGORY::GranWarsGetPointByTeam, 0, effect.party_point + effect.main_core_point + effect.sub_law_core_point + effect.sub_chaos_core_point + effect.suppressed_point);
        if (effect.suppressed_point) Count(*player, ACHIEVEMENTCATEGORY::GranWarsSuppressedForceByTeam);
    });
});

}  // namespace Orvane::Sample
