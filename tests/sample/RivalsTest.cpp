// The other players: everybody has a name, a party and perhaps a guild of their own, and keeps them.
#include "sample/Rivals.h"
#include "net/api/Guild.h"
#include "net/api/Rod.h"
#include "sample/Friends.h"
#include "sample/Game.h"

#include "SampleGame.h"

namespace Orvane {

using namespace Sample;

// Checks that the people and guilds around the player fit together: names and ids are unique,
// parties grow stronger with rank, and guilds take in applicants as time passes. People are walked
// by number from FirstPerson until IsPerson says no, and guilds from 1 to Guilds. The tests about
// the player's own guilds edit the deeds inside play.server.Change and then compare what GetGuild
// makes of them at different moments.
TEST_F(SampleGame, KnowsEverybodyByName) {
    std::set<std::string> names, guilds, ids;
    std::set<size_t> sizes;
    for (uint32_t number = FirstPerson; IsPerson(number); ++number) names.insert(GetPerson(number).name);
    EXPECT_EQ(names.size(), PeopleCount);
    for (int32_t number = 1; number <= int32_t(Guilds); ++number) {
        const Guild guild = GetGuild(Player(), number);
        guilds.insert(guild.data.guild_name);
        ids.insert(guild.data.display_id);
        sizes.insert(guild.members.size());
        EXPECT_EQ(guild.data.leader_user_name, GetPerson(guild.members.front()).name);
    }
    EXPECT_EQ(guilds.size(), Guilds);
    // The set is sorted, so its first entry is the smallest guild and its last the largest.
    EXPECT_GE(*sizes.begin(), 4u);
    EXPECT_EQ(*sizes.rbegin(), 30u) << "some are full";
    EXPECT_EQ(ids.size(), Guilds);
    // A number past the last guild must give an empty guild with id 0 instead of failing.
    EXPECT_EQ(GetGuild(Player(), Guilds + 1).data.guild_id, 0);
}

// Profiles begin a new line after so many letters, also within a word.
TEST_F(SampleGame, LetsPeopleWriteInLinesThatProfilesHold) {
    constexpr size_t LineLength = 24;
    std::set<std::string> tooLong;
    for (uint32_t number = FirstPerson; IsPerson(number); ++number) {
        const std::string comment = GetPerson(number).comment;
        // Length is counted in bytes: a line of 24 passes, one of 25 puts the whole comment into
        // the set. Comparing that set with an empty one shows every offender in a single failure.
        for (const auto line : std::views::split(comment, '\n'))
            if (std::ranges::size(line) > LineLength) tooLong.insert(comment);
    }
    EXPECT_EQ(tooLong, std::set<std::string>());
}

TEST_F(SampleGame, GivesEverybodyAPartyOfTheirStrength) {
    std::vector<std::pair<int32_t, uint32_t>> strengths;
    for (uint32_t number = FirstPerson; IsPerson(number); number += 37) {
        const Person person = GetPerson(number);
        const RivalParty party = MakeParty(person);
        std::set<int32_t> lines;
        for (const auto* side : {&party.law, &party.chaos}) {
            EXPECT_EQ(side->size(), 4u) << person.name;
            // Both sides share one set, so eight different ids prove that no character stands in a
            // party twice.
            for (const auto& member : *side) lines.insert(member.character.char_id);
        }
        EXPECT_EQ(lines.size(), 8u) << person.name;
        strengths.emplace_back(person.rank, party.units + party.symbols);
    }
    // Pairs sort by rank first, so the front holds the lowest ranks and the end the highest. Each
    // mean takes twenty entries and needs at least that many.
    std::ranges::sort(strengths);
    auto mean = [&](size_t from) {
        return std::accumulate(strengths.begin() + int64_t(from), strengths.begin() + int64_t(from + 20), 0u,
                               [](uint32_t sum, auto& one) { return sum + one.second; }) /
               20;
    };
    // Whole numbers throughout: if the lowest twenty average 1000, the highest twenty must come
    // above 1250.
    EXPECT_GT(mean(strengths.size() - 20), mean(0) * 5 / 4);
}

TEST_F(SampleGame, TakesPeopleIntoAFoundedGuild) {
    play.server.Change([](Game& game) {
        Player& player = game.players.front();
        const uint32_t own = player.state.user_data.profile_id;
        GuildDeeds& deeds = GetDeeds(player, 12345);
        deeds.joinedAt = deeds.ledSince = Now();
        deeds.data.present = true;
        deeds.data.guild_id = 12345;
        deeds.data.auto_accept = 1;
        // At the moment of founding nobody but the founder is in. Applicants appear with time,
        // hence the hour that passes next.
        EXPECT_EQ(GetGuild(player, 12345).members, std::vector{own});
        Clock::StopAt(Now() + Hour);
        const Guild later = GetGuild(player, 12345);
        ASSERT_GE(later.applicants.size(), 4u);
        EXPECT_EQ(later.data.member_status, 1);
        // deeds refers to the player's own record, so GetGuild sees these changes at once. One
        // admitted and one refused leave the list of applicants two shorter.
        deeds.admitted.push_back({later.applicants[0].number, Now()});
        deeds.refused.push_back(later.applicants[1].number);
        const Guild after = GetGuild(player, 12345);
        EXPECT_EQ(after.members, (std::vector{own, later.applicants[0].number}));
        EXPECT_EQ(after.applicants.size(), later.applicants.size() - 2);
        deeds.data.auto_accept = 2;
        // With six applicants, five come in without being asked about, and the leader makes six
        // again.
        EXPECT_EQ(GetGuild(player, 12345).members.size(), later.applicants.size());  // all but the refused one, and the leader
        deeds.data.auto_accept = 3;
        player.state.user_data.rank = 100;
        const Guild open = GetGuild(player, 12345, Now() + Day);
        const auto follows = [&](uint32_t number) { return std::ranges::count(GetFollowers(player), number) > 0; };
        EXPECT_TRUE(std::ranges::any_of(open.members, follows));
        EXPECT_FALSE(std::ranges::any_of(open.applicants, follows, &Guild::Applicant::number));
    });
}

TEST_F(SampleGame, CountsNobodyToAGuildThatHasYetToAnswer) {
    play.server.Change([](Game& game) {
        Player& player = game.players.front();
        // Clears whatever guilds the account began with, so that the application to 5 and the
        // membership in 7 are the ones that count.
        GetDeeds(player).clear();
        player.state.user_profile.participating_guild_list.clear();
        GetDeeds(player, 5).appliedAt = Now();
        GetDeeds(player, 7).joinedAt = Now() - Day;
    });
    ApiGuildParticipatinglist list;
    ASSERT_EQ(Send(list), 0);
    EXPECT_GT(list.response->replace.guild_list.size(), 1u);
    ApiRodGuildinfo league;
    ASSERT_EQ(Send(league), 0);
    // Guild 5 was entered first, but it has not answered yet. The league must go by the guild that
    // was joined.
    EXPECT_EQ(league.response->replace.guild.guild_info.guild_id, 7);
}

}  // namespace Orvane
