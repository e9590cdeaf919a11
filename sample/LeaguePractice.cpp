// Practice among a guild's members, which brings nothing. Attacks and wounds count as in a match, until the reset or the next match.
#include "sample/Game.h"
#include "sample/LeagueMatch.h"

namespace Orvane::Sample {

// Lets the player fight the parties that defend their own guild and keeps the outcome in their
// LeagueDeeds: practised holds what is left of a party under its member's number, with key 0 for
// the player's attackers, and practices counts the battles. Every request gathers the guild afresh
// and lays these remains over it through Hurt. A start raises isPractising, and a finish is
// recorded if that still stands; otherwise the next info reply tells once that practice is over.
constexpr uint32_t Attackers = 0;  // the player's own, beside those who defend, by their numbers

// Whoever has joined a party since it fought is unhurt, and nothing is left of fights in which none of them has been.
static void Hurt(LeagueParty& party, const Player& player, uint32_t number, bool isAttack) {
    const LeagueParty* left = leagueDeeds(player).practised.Find(isAttack ? Attackers : number);
    // Without remains, or without a party, the gathered state stands. The division below also
    // needs a size other than 0.
    if (!left || !party.size) return;
    int32_t standing = 0, known = 0;
    const NwoRodParty members = TellParty(player, 0, number, {}, isAttack);
    for (const auto* side : {&members.law, &members.chaos})
        for (const NwoRodPartyMember& member : *side) {
            const int32_t* health = left->wounds.Find(member.character.id);
            known += member.character.present && health;
            standing += member.character.present && (!health || *health > 0);
        }
    // With no wounds by unit, the party's health is all there is to carry over. Otherwise it is
    // reckoned anew from those present, newcomers counting as standing: with a size of 10 and
    // three units recorded at 0, standing is 7 and health 7 * FullHealth / 10. If nobody present
    // has a record, neither branch runs.
    if (left->wounds.empty()) party = {party.size, left->health, {}, left->elements};
    else if (known) party = {party.size, standing * FullHealth / party.size, left->wounds, left->elements};
}

static LeagueGuild GatherToPractise(const Player& player, int32_t guild) {
    LeagueGuild practice = Gather(player, guild);
    for (LeagueMember& member : practice.members) {
        Hurt(member.defense, player, member.number, false);
        if (member.number != Self(player)) continue;
        Hurt(member.attack, player, member.number, true);
        // TellMember reckons the attacks left from strikes, so the count of practices takes its
        // place.
        member.strikes = leagueDeeds(player).practices;
    }
    return practice;
}

static void TellPractice(const Player& player, int32_t guild, List<NwoRodGuildMember>& members) {
    members.present = true;
    const LeagueGuild practice = GatherToPractise(player, guild);
    for (size_t i = 0; i < practice.members.size(); ++i) {
        members.push_back(TellMember(player, 0, practice.members[i], i));
        if (practice.members[i].number != Self(player)) members.back().attack_party = {};  // the player attacks
    }
}

template <class Api>
static LeagueMember& FindOpponent(LeagueGuild& practice, uint32_t number) {
    const auto found = std::ranges::find(practice.members, number, &LeagueMember::number);
    // A size of 0 means that nobody defends. Refuse must not return, as found is dereferenced
    // below.
    if (found == practice.members.end() || !found->defense.size)
        Refuse(Api::ERROR_OPPONENT_PARTY_MODIFIED, "They no longer defend this guild.");
    return *found;
}

static const Feature leaguePractice([](Game& game) {
    game.On<ApiRodExerciseinfo>([](Player* player, ApiRodExerciseinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExerciseinfo>(*player);
        LeagueDeeds& deeds = leagueDeeds(*player);
        reply.replace.present = true;
        reply.replace.reset_enabled = !deeds.practised.empty();
        reply.replace.data_expired = std::exchange(deeds.isPracticeOver, false);
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisereset>([](Player* player, ApiRodExercisereset::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExercisereset>(*player);
        LeagueDeeds& deeds = leagueDeeds(*player);
        deeds.practised.clear();
        deeds.practices = 0;
        reply.replace.present = true;
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisebattlestart>(
        [](Player* player, const ApiRodExercisebattlestart::Request& request, ApiRodExercisebattlestart::Response& reply) {
            using Api = ApiRodExercisebattlestart;
            LeagueGuild practice = GatherToPractise(*player, CheckGuild<Api>(*player));
            const LeagueMember &target = FindOpponent<Api>(practice, request.target_user_id), &self = FindMember(practice, Self(*player));
            if (target.defense.health <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
            const NwoRodParty own = TellParty(*player, 0, self.number, self.attack, true);
            CheckAttack<Api>(self, own, request.start_side_priority);
            // Raised after the checks, so that a refused start leaves nothing for a finish to
            // record.
            leagueDeeds(*player).isPractising = true;
            reply.replace.present = true;
            reply.replace.own_party = own;
            reply.replace.own_party.start_side_priority = request.start_side_priority;
            reply.replace.opponent_party = TellParty(*player, 0, target.number, target.defense, false);
            reply.replace.encrypt_key = 1;  // nothing is won by it
        });
    game.On<ApiRodExercisebattlefinish>([](Player* player, const ApiRodExercisebattlefinish::Request& request,
                                           ApiRodExercisebattlefinish::Response& reply) {
        using Api = ApiRodExercisebattlefinish;
        LeagueGuild practice = GatherToPractise(*player, CheckGuild<Api>(*player));
        LeagueMember& target = FindOpponent<Api>(practice, uint32_t(request.opponent_user_id));
        const LeagueMember& self = FindMember(practice, Self(*player));
        auto [own, rival] = Settle(self.attack, target.defense, request.result_type, request.log, 1);
        reply.replace.present = true;
        // Must come before target.defense is overwritten: 10 standing before and 6 after give 4,
        // told both as the fallen and as the points.
        reply.replace.defeat_count_add = reply.replace.attack_point_add = uint32_t(target.defense.CountStanding() - rival.CountStanding());
        target.defense = rival;
        reply.replace.opponent_member_info = TellMember(*player, 0, target, 0);
        LeagueDeeds& deeds = leagueDeeds(*player);
        if (!std::exchange(deeds.isPractising, false)) {  // a match has begun meanwhile, and practice anew
            deeds.isPracticeOver = true;
            return;
        }
        // Has to run before the attackers' entry is replaced below. A unit that fell earlier and
        // sat out this battle keeps its 0, so fetching it back does not heal it. Nothing is merged
        // into an empty list, since there health speaks for the whole party.
        if (!own.wounds.empty())
            for (const auto& [unit, health] : deeds.practised[Attackers].wounds)  // also of those who have made room for others
                if (!own.wounds.Find(unit)) own.wounds[unit] = health;
        deeds.practised[target.number] = rival;
        deeds.practised[Attackers] = own;
        ++deeds.practices;
    });
});

}  // namespace Orvane::Sample
