// A match of the guild league, as the server tells it. Tests change what they need, before they open the screen or later:
//
//     Play play({"Agreement"});
//     play.ComeHome();
//     RodMatch match(play);
//     match.event.event_info.event_state = 2;
//     play.GoTo(SCENES::RodTop);
#pragma once

#include "Play.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/GlobalData.h"
#include "net/api/Rod.h"
#include "sample/Game.h"
#include "tables/Scenes.h"

namespace Orvane {

// Stands for the league's server in tests. The constructor fills an event and two guilds from the
// player's own units and registers handlers which copy the fields into the reply at each request,
// so a change takes effect with the next answer, even under an open screen. The handlers hold this
// object's address: it must not move, and has to live as long as requests may come. The player
// must have come home before, since the units and the player's number are taken from there.
struct RodMatch {
    static constexpr int Members = 6;

    ApiRodEventinfo::Replace event;
    NwoRodGuild own, opponent;  // the player is the first of their own
    ApiRodBattlelog::Replace log;
    // Works for the paths registered through On, and is looked up at each request, so a test may
    // add or erase an entry at any time.
    std::map<std::string, int> refusals;  // by path: how they end in place of an answer

    explicit RodMatch(Play& play) {
        const int64_t now = Sample::Now();
        event.event_info = NwoRodEventInfo{.event_id = 1,
                                           .schedule_id = 7,
                                           .event_state = 3,
                                           .state_finished_at = now + 5025,
                                           .start_date = now - 90000,
                                           .end_date = now + 90000};
        event.party_info = NwoRodPartyBase{1, 2, 1, 2, true};
        event.previous_schedule_id = 6;
        own = MakeGuild("The Kettle Watch", 71, 10000100, 12, GlobalData::Instance().user_data.profile_id);
        opponent = MakeGuild("Lantern Street", 72, 10000300, 9, 900);
        event.guild_info = own.guild_info;
        event.opponent_guild_info = opponent.guild_info;
        play.server.Change([this](Sample::Game& game) {
            On<ApiRodEventinfo>(game, [this](auto& reply) { reply.replace = event; });
            On<ApiRodGuildinfo>(game, [this](auto& reply) { reply.replace.present = true, reply.replace.guild = own; });
            On<ApiRodGuildmatchinginfo>(game, [this](auto& reply) {
                reply.replace.present = true, reply.replace.guild = own, reply.replace.opponent_guild = opponent;
            });
            On<ApiRodBattlelog>(game, [this](auto& reply) { reply.replace = log; });
        });
    }

    // Eight of the player's own units, in turns.
    static NwoRodParty MakeParty(uint32_t strength, int first, int32_t hp = -1) {
        // Needs a first party with at least one place, because the index below is taken modulo its
        // size.
        const auto units = Global::localData().parties[0]->GetAllCharacters();
        NwoRodParty party;
        party.strength_value = strength;
        party.start_side_priority = 1 + first % 2;
        party.bonus_flag = uint32_t(1 + first % 4);
        party.law = party.chaos = List<NwoRodPartyMember>(std::vector<NwoRodPartyMember>{});
        for (int i = 0; i < 8; ++i) {
            const auto& unit = units[size_t(i + first) % units.size()];
            // An empty place is left out, so a side may have fewer than four. The numbers of the
            // others keep the gap.
            if (!unit) continue;
            NwoRodPartyMember& member = (i < 4 ? party.law : party.chaos).emplace_back();
            // Counts from 1 on each side: i = 6 is number 3 of chaos.
            member.number = i % 4 + 1;
            // The given hp goes to i = 1, 4 and 7, which is one unit in law and two in chaos. The
            // others keep -1.
            member.hp = i % 3 == 1 ? hp : -1;
            member.character = NwoCharacter();
            member.character.char_id = int32_t(unit->uid);
            member.character.level = 10 + 7 * i;
            member.character.rarelity = unit->rarity;
            member.character.ability = 1;
        }
        return party;
    }

private:
    static NwoRodGuild MakeGuild(std::string_view name, int32_t id, int32_t avatar, int32_t rank, uint32_t firstMember) {
        constexpr const char* Names[2][Members] = {{"Mia", "Wren", "Marrow", "Lark", "Sorrel", "Fenn"},
                                                   {"Odo", "Pim", "Quill", "Sable", "Tuck", "Una"}};
        NwoRodGuild guild;
        // The comparison adds one for guild 71, so this number is not the player's own there. For
        // guild 72 it is 900, that of its first member.
        guild.guild_info =
            NwoRodGuildInfo{id, name, int32_t(firstMember) + (id == 71), rank, 12480 - 90 * rank, 2, avatar, 1, 1, 0, 0, true};
        guild.guild_member_list = List<NwoRodGuildMember>(std::vector<NwoRodGuildMember>{});
        for (int i = 0; i < Members; ++i) {
            NwoRodGuildMember& member = guild.guild_member_list.emplace_back();
            // The first keeps the given number. The others follow from the guild: 711 to 715 and
            // 721 to 725.
            member.user_id = i ? uint32_t(10 * id + i) : firstMember;
            // Only the ids 71 and 72 have a row of names, and each row must hold as many as
            // Members.
            member.user_name = Names[id - 71][i];
            member.user_rank = 20 + 3 * i;
            member.attack_party = MakeParty(uint32_t(9400 - 900 * i), i);
            // Begins three units after the attack party, so the two differ. The second member's
            // has some units at 40 hp.
            member.defense_party = MakeParty(uint32_t(8200 - 700 * i), i + 3, i == 1 ? 40 : -1);
            member.remaining_attack_count = 3 - i % 3;
            member.attack_defeat_point = i % 3;
            member.defense_count = i % 2;
            member.defense_selection = true;
            member.attack_party_sort_priority = member.defense_party_sort_priority = i + 1;
        }
        return guild;
    }

    template <class Api, class Fill>
    void On(Sample::Game& game, Fill fill) {
        const std::string path(EndpointOf<Api>().endpoint.path);
        // Path and fill are captured by value, because the handler outlives this call. A refusal
        // is thrown before anything is filled in.
        auto answer = [this, path, fill](auto& reply) {
            if (const auto refusal = refusals.find(path); refusal != refusals.end()) throw Sample::Refusal{refusal->second};
            fill(reply);
        };
        // An Api with a Request type hands its handler one argument more, so the form is chosen
        // when this is compiled.
        if constexpr (requires { typename Api::Request; }) game.On<Api>([answer](auto*, const auto&, auto& reply) { answer(reply); });
        else game.On<Api>([answer](auto*, auto& reply) { answer(reply); });
    }
};

}  // namespace Orvane
