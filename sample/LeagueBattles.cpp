// The player's attacks in the guild league. One counts when it ends: what was lost on the way costs nothing.
#include "battle/results/FinishLog.h"
#include "engine/Random.h"
#include "sample/Courses.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/LeagueMatch.h"
#include "tables/Achievement.h"

namespace Orvane::Sample {

// What a battle has left of a party, by its own account. Whoever loses by the clock or by turns may have many left.
static LeagueParty Settle(LeagueParty party, const NwoRodBattlePartyInfo& told, bool hasLost) {
    // Without a member list the result alone decides: the loser is left with no health, wounds or
    // elements, and anybody else keeps the party as it was.
    if (told.member_info_list.empty()) return hasLost ? LeagueParty{.size = party.size, .health = 0} : party;
    party.wounds.clear();
    party.elements.clear();
    for (const char* element : {"1", "2", "3", "4"})
        if (const int32_t* amount = told.element_amount_dict.Find(element)) party.elements[element] = std::max(0, *amount);
    int32_t standing = 0;
    // Everybody still on their feet is counted, but wounds are kept for PartySize members at most.
    for (const NwoRodBattlePartyMemberInfo& member : told.member_info_list) {
        if (party.wounds.size() < size_t(PartySize)) party.wounds[member.id] = std::max(0, member.hp);
        standing += member.hp > 0;
    }
    // Health only ever falls here, and only when fewer stand than before; otherwise the finer old
    // value stays. With a size of 8 and 3 standing it becomes three eighths of FullHealth, which
    // CountStanding rounds up to 3 again.
    if (standing < party.CountStanding()) party.health = standing * FullHealth / party.size;
    return party;
}

// The result is the player's: 0 fells the rival, 2 the own party, and any other value neither. The
// log is taken by value, so decrypting it leaves the caller's request as it came.
std::pair<LeagueParty, LeagueParty> Settle(const LeagueParty& own, const LeagueParty& rival, int32_t resultType, Maybe<NwoRodBattleLog> log,
                                           int32_t key) {
    constexpr int32_t Win = 0, Defeat = 2;
    if (log.present) Battle::FinishLog::Decrypt(log, key);
    return {Settle(own, log.own_party_info, resultType == Defeat), Settle(rival, log.opponent_party_info, resultType == Win)};
}

constexpr int64_t FightTime = Hour;

static const Feature leagueBattles([](Game& game) {
    game.On<ApiRodBattlestart>([](Player* player, const ApiRodBattlestart::Request& request, ApiRodBattlestart::Response& reply) {
        using Api = ApiRodBattlestart;
        // This has to come before FindEntry, as it runs EnterMatches, which brings the deeds up to
        // the present match.
        const int32_t guild = CheckGuild<Api>(*player);
        if (GetLeaguePhase().kind != Phase::Battle) Refuse(Api::ERROR_NOT_BATTLE_PHASE, "The League is not fighting now.");
        player->LeaveOpenBattle();
        LeagueDeeds& deeds = leagueDeeds(*player);
        const int64_t schedule = GetSchedule(GetLeaguePhase());
        LeagueEntry* entry = FindEntry(deeds, schedule);
        if (!entry || entry->guild != guild)
            Refuse(Api::ERROR_ATTACK_PARTY_NOT_EXIST, "You joined after the guilds had been matched.\nThe next match is yours, too.");
        // Worked out for this very moment, so the fallen, the attacks already used and the fights
        // under way are all those of now.
        LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        const LeagueMember &target = FindMember(match.rival, request.target_user_id), &self = FindMember(match.own, Self(*player));
        if (target.defense.health <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        if (target.fightsUntil) Refuse(Api::ERROR_ANOTHER_MEMBER_ATTACKED, "Somebody else is fighting them.");
        // The size is 0 when LeaveDefenders emptied the attack party, since the entry keeps both
        // parties as they were at the matching.
        if (!self.attack.size) Refuse(Api::ERROR_ATTACK_PARTY_NOT_EXIST, "Nobody in your party could attack when the guilds were matched.");
        // CheckAttack needs this told form, because only it shows for each member whether they
        // still stand on the side that is to begin.
        const NwoRodParty own = TellParty(*player, schedule, self.number, self.attack, true);
        CheckAttack<Api>(self, own, request.start_side_priority);
        // The same key is kept with the battle and sent in the reply, for Settle must decrypt the
        // log of the report with it.
        const auto key = int32_t(RandomBetween(1, 1000000000));
        player->Begin({.type = BattleType::Rod, .id = target.number, .key = key});
        // The report may come when another match is on, so endAttack finds the entry through this
        // and not by the clock.
        deeds.foughtIn = schedule;
        // The end is provisional: endAttack brings it forward when the player reports, and without
        // a report the duel lasts the full FightTime.
        entry->duels.push_back({target.number, Now(), Now() + FightTime});
        reply.replace.present = true;
        reply.replace.own_party = own;
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, schedule, target.number, target.defense, false);
        reply.replace.encrypt_key = key;
        reply.replace.expired_at = std::min(Now() + FightTime, GetLeaguePhase().end);
        reply.replace.event_id = GetEvent(GetLeaguePhase().season);
    });
    // What began in time counts for its match, also when the report comes later, until that match has been paid.
    struct Attack {
        OpenBattle battle;
        LeagueEntry& entry;
        int64_t time;
    };
    // Both ways of ending an attack go through here. EnterMatches comes first, as it may move what
    // the told check compares with. The result refers into deeds.entries, so nothing may add or
    // remove entries while it is in use.
    auto endAttack = [](Player& player, uint32_t opponent) {
        LeagueDeeds& deeds = EnterMatches(player);
        const auto battle = player.End(BattleType::Rod, opponent);
        LeagueEntry* entry = FindEntry(deeds, deeds.foughtIn);
        if (!battle || !entry || entry->schedule <= deeds.told)
            Refuse(ApiRodBattlefinish::ERROR_TIME_LIMIT_EXPIRED, "This battle is over already.");
        // The last duel is the one under way, and std::min can shorten it but never prolong it.
        if (!entry->duels.empty()) entry->duels.back().end = std::min(entry->duels.back().end, Now());
        const std::vector<Phase> phases = GetMatchPhases(entry->schedule);
        // A late report is dated to the last moment of the battle phase: if that ends at 10000,
        // one at 10500 counts at 9999.
        return Attack{*battle, *entry, std::min(Now(), std::ranges::find(phases, Phase::Battle, &Phase::kind)->end - 1)};
    };
    game.On<ApiRodBattlefinish>(
        [endAttack](Player* player, const ApiRodBattlefinish::Request& request, ApiRodBattlefinish::Response& reply) {
            const int32_t guild = CheckGuild<ApiRodBattlefinish>(*player);
            const auto [battle, entry, time] = endAttack(*player, uint32_t(request.opponent_user_id));
            if (entry.guild != guild) throw Refusal{ApiCore::ERROR_VALIDATION};
            const int64_t schedule = entry.schedule;
            // The state before the blow has to be worked out before the strike is added below, or
            // its damage would already be in it.
            LeagueMatch before = GetMatch(*player, schedule, guild, time);
            const LeagueMember target = FindMember(before.rival, battle.id), self = FindMember(before.own, Self(*player));
            constexpr int32_t Drawn = 1;  // whoever withdraws takes everybody home who still stands
            const auto [own, rival] =
                Settle(self.attack, target.defense, request.withdraw ? Drawn : request.result_type, request.log, battle.key);
            Count(*player, ACHIEVEMENTCATEGORY::RodBattleAttackGroup);
            // Damage and cost are differences in health, which GetMatch subtracts again: a target
            // going from 700 to 450 gives 250. Wounds and elements are kept as they are
            // afterwards, not as differences.
            entry.strikes.push_back({time, battle.id, target.defense.health - rival.health, self.attack.health - own.health, own.wounds,
                                     rival.wounds, own.elements, rival.elements});
            // The same time is enough to include the new strike, since GetMatch leaves open only
            // blows later than the time it is given.
            LeagueMatch after = GetMatch(*player, schedule, guild, time);
            auto& replace = reply.replace;
            replace.present = true;
            replace.defeat_count = replace.attack_point = uint32_t(self.felled);
            // Only what this attack added: with 5 felled before and 8 after, the reply says 5 and
            // 3 more.
            replace.defeat_count_add = replace.attack_point_add = uint32_t(FindMember(after.own, Self(*player)).felled - self.felled);
            TellPay(*player, entry, time, replace);
            replace.opponent_member_info = TellMember(*player, schedule, FindMember(after.rival, battle.id), 0);
            AddExperienceLater(*player, 10 + player->state.user_data.rank / 2, leagueDeeds(*player).parties.attack_party_number);
        });
    game.On<ApiRodBattleretire>([endAttack](Player* player, const ApiRodBattleretire::Request& request, ResponseCore&) {
        const Attack attack = endAttack(*player, uint32_t(request.opponent_user_id));
        // A strike without damage, cost or wounds: it uses up one of the attacks but leaves the
        // health of both parties alone.
        attack.entry.strikes.push_back({.time = attack.time, .target = attack.battle.id});
        leagueDeeds(*player).hasRetreated = true;
    });
});

}  // namespace Orvane::Sample
