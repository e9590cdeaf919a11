// Guild wars: when there is one, and what a player has done in it.
#include "sample/GuildWar.h"

#include "net/api/GranWars.h"
#include "sample/Game.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {

// The stories at its beginning and its end, each told once.
struct WarStories {
    bool hasBegun = false, hasEnded = false;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Blow, time, side, striker, target, damage, cost, fells, left);
RECORD(Sample::WarDeeds::Strike, round, blow);
RECORD(Sample::WarDeeds::Attack, round, target, since, until);
RECORD(Sample::WarDeeds, season, team, lastTeam, isAlone, style, party, side, morva, leaderSide, people, strength, places, strikes, attack,
       past, toldUntil, paidRounds, isPaid, isToldOfPay);
RECORD(Sample::WarStories, hasBegun, hasEnded);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<WarDeeds> deedsOf("guildWar");
const Part<WarStories> stories("guildWarStories");

// Numbered from 1 in the order in which TellPeriods lists them: the menu takes the list's entry at
// period - 1 for the end date, so the two must change together.
enum Period : uint32_t { Entry = 1, Fighting, Rewards };
enum RoundPhase : uint32_t { Formation = 1, Battle, Result };

// Needs the phases in order of time, the entry first and the rewards last. Ends are told as the
// last second that still belongs to a period: if the entry ends at 1000, it is told as 999 and the
// fighting starts at 1000.
List<NwoGranWarsPeriod> TellPeriods(const std::vector<Phase>& phases) {
    const int64_t fights = phases.front().end, rewards = phases.back().start;
    return {{Entry, phases.front().start, fights - 1, 0}, {Fighting, fights, rewards - 1, 0}, {Rewards, rewards, phases.back().end - 1, 0}};
}

// Whoever quits has attacked. One whose start was lost costs nothing.
const GivesBack quit(BattleType::GranWars, [](Player& player, const OpenBattle& battle) {
    WarDeeds& deeds = deedsOf(player);
    // EndWarAttack empties the attack under way, so the target is read from the copy. Round 0
    // means that there was none. The strike has a time, a striker and a target, but no damage is
    // set.
    const WarDeeds::Attack attack = EndWarAttack(deeds);
    if (attack.round && battle.hasBegun)
        deeds.strikes.push_back({attack.round, {.time = Now(), .striker = Self(player), .target = attack.target}});
});

}  // namespace

Phase GetWarPhase() { return GetPhase(Mode::GuildWar, Now()); }

// Several phases share a round, so the highest number counts and not how many phases there are.
// Rounds 0, 1, 1, 1, 2, 2, 2, 0 make 2; no phases make 0.
int32_t CountWarRounds(int64_t season) {
    int32_t last = 0;
    for (const Phase& phase : GetPhases(Mode::GuildWar, season)) last = std::max(last, phase.round);
    return last;
}

WarDeeds& TurnWarDeeds(Player& player) {
    WarDeeds& deeds = deedsOf(player);
    if (const int64_t season = GetWarPhase().season; deeds.season != season) {
        // Paid before the reset, since the pay rests on the deeds of the old war. Then just the
        // old team is carried over: team 15 in season 4 becomes team 0 and lastTeam 15 in season
        // 5.
        PayWar(player, deeds);
        deeds = {.season = season, .lastTeam = deeds.team};
    }
    return deeds;
}

const WarDeeds& GetWarDeeds(const Player& player, int64_t season) {
    // Static, because callers get a reference to it. Unlike TurnWarDeeds this resets nothing: the
    // deeds of an earlier war stay in place until that one is called.
    static const WarDeeds none;
    const WarDeeds& deeds = deedsOf(player);
    return deeds.season == season ? deeds : none;
}
const WarDeeds& GetWarDeeds(const Player& player) { return GetWarDeeds(player, GetWarPhase().season); }

// The attack moves to the past, cut short if it ends early: one that ran until 280 is kept as
// ending at 150 when it is over at 150, but still at 280 when that happens at 400. The copy that
// is returned keeps its own end.
WarDeeds::Attack EndWarAttack(WarDeeds& deeds) {
    const WarDeeds::Attack attack = std::exchange(deeds.attack, {});
    if (attack.round) deeds.past.push_back({attack.round, attack.target, attack.since, std::min(attack.until, Now())});
    return attack;
}

// Whoever fights alone doesn't bind the guild. A team's number halves to its guild: 14 and 15 both
// give 7. The tie holds from the moment of entering until the rewards phase.
bool IsAtWar(const Player& player, int32_t guild) {
    const WarDeeds& deeds = GetWarDeeds(player);
    return deeds.team && !deeds.isAlone && GetGuildOf(deeds.team) == guild && GetWarPhase().kind != Phase::Reward;
}

NwoGranWarsNotice GetWarNotice(const Player& player) {
    const Phase phase = GetWarPhase();
    NwoGranWarsNotice notice;
    // Whatever is neither entry nor rewards, such as a round's preparation, is told as fighting.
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
    // The inner call pays a war that a new one has replaced, the outer one pays the war that runs
    // if its last round has a result.
    game.atLogin.push_back([](Player& player) { PayWar(player, TurnWarDeeds(player)); });
    game.On<ApiGranwarscommonMenu>([&game](Player* player, ApiGranwarscommonMenu::Response& reply) {
        WarDeeds& deeds = TurnWarDeeds(*player);
        PayWar(*player, deeds);
        const Phase now = GetWarPhase();
        const std::vector<Phase> phases = GetPhases(Mode::GuildWar, now.season);
        const NwoGranWarsNotice notice = GetWarNotice(*player);
        auto& replace = reply.replace;
        replace.present = replace.phase_schedule_list.present = replace.round_state_list.present = true;
        replace.event_id = uint32_t(now.season);
        replace.period = notice.period;
        replace.period_schedule_list = notice.period_schedule_list;
        replace.period_end_date = replace.period_schedule_list[notice.period - 1].period_end_date;
        replace.round_number_max = uint32_t(CountWarRounds(now.season));
        // One place for each round, which keeps round - 1 below within the list.
        replace.round_state_list.resize(replace.round_number_max);
        for (const Phase& phase : phases) {
            if (phase.round == 0) continue;
            const RoundPhase kind = phase.kind == Phase::Preparation ? Formation : phase.kind == Phase::Battle ? Battle : Result;
            // Results can be seen until the war is over.
            replace.phase_schedule_list.push_back(
                {kind, uint32_t(phase.round), phase.start, (kind == Result ? phases.back().end : phase.end) - 1, 0});
            // The phases come in order of time, so the latest that has begun overwrites the
            // earlier ones of its round. Rounds yet to come keep what the resize gave them.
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
        // The exchange stands last in the condition, so the flag is set just when the story is
        // told. Whoever first looks in during the rewards keeps the beginning for the next war.
        if (now.kind != Phase::Reward && !std::exchange(stories(*player).hasBegun, true)) replace.playing_scenario_id = Begin;
        if (now.kind == Phase::Reward && deeds.team && !std::exchange(stories(*player).hasEnded, true)) replace.playing_scenario_id = End;
        replace.round_attack_reward = PayWarRounds(*player, deeds);
        // Here too the flag turns last, once the rewards run and the player has a team. A new
        // season clears it with the other deeds.
        if (now.kind != Phase::Reward || !deeds.team || std::exchange(deeds.isToldOfPay, true)) return;
        WarReward reward = TellWarReward(*player);
        replace.team_reward = std::move(reward.team);
        replace.guild_ranking_reward = std::move(reward.place);
        replace.guild_emblem_reward_list = std::move(reward.emblems);
    });
});

}  // namespace Orvane::Sample
