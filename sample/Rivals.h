// Everybody else: 4,000 people in guilds of ten, and some who look for one. As the named few (sample/People.h), they
// are worked out from their number and the clock whenever somebody asks. Only what players did is kept.
//
//     const Person rival = GetPerson(FirstPerson + 1234);
//     for (const RivalParty::Member& member : MakeParty(rival).law) …
//     for (uint32_t number : GetGuild(player, 7).members) …    // the player's own number may be among them
#pragma once

#include "sample/People.h"

namespace Orvane {
struct SYMBOL;
}

namespace Orvane::Sample {

constexpr uint32_t PeopleOfAGuild = 10, Guilds = 400, Seekers = 400;  // the last ones look for a guild
constexpr uint32_t PeopleCount = Guilds * PeopleOfAGuild + Seekers;

constexpr bool IsPerson(uint32_t number) { return number - FirstPerson < PeopleCount; }
Person GetPerson(uint32_t number);  // must be one
int32_t GetRankOf(uint32_t number);  // the same, at once

// Four units a side, those that they are known by first.
struct RivalParty {
    struct Member {
        int32_t place = 0;  // from 1
        NwoCharacter character;
        Maybe<NwoSymbol> weapon_symbol, soul_symbol;
    };
    std::vector<Member> law, chaos;
    Maybe<NwoZenbel> lawZenbel, chaosZenbel;  // of whoever has come that far
    uint32_t units = 0, symbols = 0, zenbels = 0;  // what they are worth
    uint32_t GetStrength() const { return units + symbols + zenbels; }

    // As any kind of battle has them.
    template <class Sent>
    static void Tell(const std::vector<Member>& side, List<Sent>& members) {
        members.present = true;
        for (const Member& member : side) {
            Sent& sent = members.emplace_back();
            sent.number = member.place;
            sent.character = member.character;
            sent.destiny_bonus_character1 =
                NwoDestinyBonusCharacter{member.character.char_id, member.character.level, member.character.potential};
            sent.weapon_symbol = member.weapon_symbol;
            sent.soul_symbol = member.soul_symbol;
        }
    }
};
RivalParty MakeParty(const Person& person);
Person Train(Person person, int32_t levels);  // so many more, or fewer, among the units; for rivals of a wanted strength

struct Guild {
    enum Standing { OutSide, Leader, Member, Pending };
    enum Accepting { NeedAccept = 1, AutoAccept, FollowAccept };
    NwoGuildData data;              // as the player sees it; without a number: there is none, or none any more
    std::vector<uint32_t> members;  // the leader first
    struct Applicant {
        uint32_t number = 0;
        int64_t since = 0;
    };
    std::vector<Applicant> applicants;  // only where the player leads
};
inline bool IsInside(const NwoGuildData& guild) { return guild.member_status == Guild::Leader || guild.member_status == Guild::Member; }
Guild GetGuild(const Player& player, int32_t number, int64_t time = Now());  // who belonged to it then
std::vector<Guild> GetGuildsOf(const Player& player, uint32_t person);  // as that person sees them

// Whose fragments somebody asks their guild for, and when they said so; none: they need nothing now.
struct FragmentWish {
    const SYMBOL* symbol = nullptr;
    int64_t saidAt = 0;
};
FragmentWish GetFragmentWish(uint32_t person);

// What a player has to do with a guild, and did there.
struct GuildDeeds {
    int32_t guild = 0;
    int64_t appliedAt = 0, joinedAt = 0;  // 0: they did not, or are no longer there
    int64_t spokeAt = 0;                  // in its chat
    int64_t heardUntil = 0;               // what the others say there
    int64_t ledSince = 0;                 // from then on, people apply
    uint32_t leader = 0;                  // who got the lead; 0: who always had it
    bool isDissolved = false;
    Maybe<NwoGuildData> data;  // since they founded or changed it
    struct Admission {
        uint32_t number = 0;
        int64_t at = 0;
    };
    std::vector<Admission> admitted;
    std::vector<uint32_t> refused;  // and expelled
    std::vector<NwoGuildEmblemFrame> frames;  // won in guild wars
    std::vector<uint32_t> marks;              // those, too
};
struct RaidEntry;
void CallGuild(Chat& chat, Player& player, int32_t guild, const RaidEntry& giant);  // for help, if they belong to it
GuildDeeds& GetDeeds(Player& player, int32_t guild);
std::vector<GuildDeeds>& GetDeeds(Player& player);
std::vector<NwoGuildData> GetOwnGuilds(const Player& player);  // which have taken the player in

}  // namespace Orvane::Sample
