// Practice among a guild's members, which brings nothing.
#include "sample/Game.h"
#include "sample/LeagueMatch.h"

namespace Orvane::Sample {

static void Hurt(LeagueMember& member, const LeagueDeeds& deeds) {
    if (const LeagueParty* left = deeds.practised.Find(member.number)) member.defense = {member.defense.size, left->health, left->wounds, left->elements};
}

// Attacks are counted as in a match, until the reset. Whoever has joined the party since is unhurt.
static void HurtOwn(LeagueMember& self, const Player& player) {
    const LeagueDeeds& deeds = leagueDeeds(player);
    self.strikes = deeds.practices;
    const LeagueParty* left = deeds.practised.Find(0u);
    if (!left) return;
    self.attack = {self.attack.size, left->health, left->wounds, left->elements};
    if (left->wounds.empty() || !self.attack.size) return;
    const NwoRodParty party = MakeOwnLeagueParty(player, true);
    auto stands = [&](const NwoRodPartyMember& member) {
        const int32_t* health = left->wounds.Find(member.character.id);
        return member.character.present && (!health || *health > 0);
    };
    self.attack.health = int32_t(std::ranges::count_if(party.law, stands) + std::ranges::count_if(party.chaos, stands)) * FullHealth / self.attack.size;
}

static void TellPractice(Player& player, int32_t guild, List<NwoRodGuildMember>& members) {
    const LeagueDeeds& deeds = leagueDeeds(player);
    members.present = true;
    LeagueGuild practice = Gather(player, guild);
    for (size_t i = 0; i < practice.members.size(); ++i) {
        Hurt(practice.members[i], deeds);
        if (practice.members[i].number == Self(player)) HurtOwn(practice.members[i], player);
        members.push_back(TellMember(player, 0, practice.members[i], i));
        if (practice.members[i].number != Self(player)) members.back().attack_party = {};  // the player attacks
    }
}

static const Feature leaguePractice([](Game& game) {
    game.On<ApiRodExerciseinfo>([](Player* player, ApiRodExerciseinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExerciseinfo>(*player);
        reply.replace.present = true;
        reply.replace.reset_enabled = !leagueDeeds(*player).practised.empty();
        reply.replace.data_expired = std::exchange(leagueDeeds(*player).isPracticeOver, false);
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisereset>([](Player* player, ApiRodExercisereset::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExercisereset>(*player);
        leagueDeeds(*player).practised.clear();
        leagueDeeds(*player).practices = 0;
        reply.replace.present = true;
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisebattlestart>([](Player* player, const ApiRodExercisebattlestart::Request& request, ApiRodExercisebattlestart::Response& reply) {
        using Api = ApiRodExercisebattlestart;
        LeagueGuild guild = Gather(*player, CheckGuild<Api>(*player));
        LeagueMember& target = FindMember(guild, request.target_user_id);
        Hurt(target, leagueDeeds(*player));
        if (!target.defense.size) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (target.defense.health <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        LeagueMember& self = FindMember(guild, Self(*player));
        HurtOwn(self, *player);
        if (self.attack.health <= 0) Refuse(Api::ERROR_OWN_BEEN_ANNIHILATED, "Your party has fallen.");
        if (self.strikes >= Attacks) Refuse(Api::ERROR_NOT_REMAIN_ATTACK_COUNT, "You have no attacks left.");
        reply.replace.present = true;
        reply.replace.own_party = TellParty(*player, 0, self.number, self.attack, true);
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, 0, target.number, target.defense, false);
        reply.replace.encrypt_key = 1;  // nothing is won by it
    });
    game.On<ApiRodExercisebattlefinish>([](Player* player, const ApiRodExercisebattlefinish::Request& request, ApiRodExercisebattlefinish::Response& reply) {
        LeagueGuild guild = Gather(*player, CheckGuild<ApiRodExercisebattlefinish>(*player));
        LeagueMember& target = FindMember(guild, uint32_t(request.opponent_user_id));
        LeagueDeeds& deeds = leagueDeeds(*player);
        Hurt(target, deeds);
        LeagueMember& self = FindMember(guild, Self(*player));
        HurtOwn(self, *player);
        auto [own, rival] = Settle(self.attack, target.defense, request.result_type, request.log, 1);
        if (!own.wounds.empty())
            for (const auto& [unit, health] : self.attack.wounds)  // also of those who have made room for others
                if (!own.wounds.Find(unit)) own.wounds[unit] = health;
        const LeagueParty before = std::exchange(target.defense, rival);
        deeds.practised[target.number] = rival;
        deeds.practised[0u] = own;
        ++deeds.practices;
        reply.replace.present = true;
        reply.replace.defeat_count_add = reply.replace.attack_point_add = uint32_t(before.CountStanding() - target.defense.CountStanding());
        reply.replace.opponent_member_info = TellMember(*player, 0, target, 0);
    });
});

}  // namespace Orvane::Sample
