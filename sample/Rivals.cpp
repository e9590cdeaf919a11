/*
 * Makes up the people and guilds that a player meets, working them out from their numbers through
 * Draw instead of storing them. GetPerson builds somebody with rank, hours and units, Train shifts
 * the levels, and MakeParty turns the result into a party for battle. GetGuild takes a guild from
 * the word lists or has Found compose one, then lays the player's GuildDeeds over it: who leads,
 * who was admitted or refused, and who applies. Those deeds are what this code remembers for each
 * player, so members and applicants are reckoned anew for the time asked.
 */
#include "sample/Rivals.h"

#include "sample/Friends.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Guild.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane::Sample {
namespace {

// What names and introductions are made of.
struct RivalWords {
    // None of the lists used for composing may be empty, since words are chosen by the remainder
    // of a division by their size.
    std::vector<std::string> nameStarts, nameEnds, bynames, comments;
    std::vector<std::string> guildNames, guildKinds;
    // Found draws a style from 0 to 5 and uses it as the index, so there have to be six lists.
    std::vector<std::vector<std::string>> introductions;  // by the style of play
    std::vector<NwoGuildData> guilds;                     // that have a name of their own
};

// What one player did with guilds, with one entry for each guild; GetDeeds sees to it that none
// appears twice.
struct GuildMemory {
    std::vector<GuildDeeds> guilds;
};

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::RivalWords, nameStarts, nameEnds, bynames, comments, guildNames, guildKinds, introductions, guilds);
RECORD(Sample::GuildDeeds::Admission, number, at);
RECORD(Sample::GuildDeeds, guild, appliedAt, joinedAt, spokeAt, heardUntil, ledSince, leader, isDissolved, data, admitted, refused, frames,
       marks);
RECORD(Sample::GuildMemory, guilds);
}  // namespace Orvane

namespace Orvane::Sample {

// Called with a player, it answers that player's own GuildMemory.
static const Part<GuildMemory> memory("guilds");

static const std::string& Pick(const std::vector<std::string>& words, uint64_t chance) { return words[chance % words.size()]; }

// --- People

// The level of a rank's best units.
static int32_t GetLevel(int32_t rank) {
    // Pairs of rank and level, ascending by rank. Ranks up to the first pair get its level, ranks
    // above 60 stay at 75, and those between are interpolated.
    constexpr std::pair<int32_t, int32_t> steps[] = {{1, 3}, {4, 18}, {8, 24}, {14, 32}, {20, 38}, {28, 45}, {60, 75}};
    auto next = std::ranges::find_if(steps, [&](const auto& step) { return step.first >= rank; });
    if (next == std::begin(steps)) return next->second;
    if (next == std::end(steps)) return std::prev(next)->second;
    // Rank 11 lies between 8 and 14, so its level is 24 + (32 - 24) * 3 / 6 = 28.
    const auto [fromRank, fromLevel] = *std::prev(next);
    return fromLevel + (next->second - fromLevel) * (rank - fromRank) / (next->first - fromRank);
}

// Takes the first row whose highest level suffices, so the rows have to ascend. A unit never gets
// fewer stars than it begins with, and a level beyond all rows gets 6.
static int32_t GetRarity(uint32_t unit, int32_t level) {
    for (const CHARACTERRARELITY& stars : Rows(Accessor::CharacterRarelity))
        if (int32_t(stars.lvMax) >= level) return std::max<int32_t>(stars.rarelity, Row(Accessor::Character, unit).minRarelity);
    return 6;
}

// Everybody knows the same lines, armed as the named people arm them, up to eight.
static void AddUnits(Person& person, uint64_t number) {
    // Puts all units of the named people into an order drawn from the number, then fills up from
    // the front. Units that the person already has stay as they are and count towards the eight,
    // so a full person is left unchanged.
    std::vector<std::pair<uint64_t, Person::Unit>> known;
    for (const Person& other : People())
        for (const Person::Unit& unit : other.units) known.emplace_back(Draw(number, unit.unit, unit.weapon, unit.soul), unit);
    std::ranges::sort(known, {}, &std::pair<uint64_t, Person::Unit>::first);
    for (auto& [chance, unit] : known) {
        if (person.units.size() == 8) break;
        // Several named people may have the same unit; the first in the drawn order decides how it
        // is armed.
        if (std::ranges::count(person.units, unit.unit, &Person::Unit::unit)) continue;
        // Each further unit is a level weaker, and up to two more by chance. At rank 11 the third
        // unit starts from 28 and, with a remainder of 1, has level 28 - 2 - 1 = 25.
        unit.level = std::max(1, GetLevel(person.rank) - int32_t(person.units.size()) - int32_t(chance % 3));
        unit.rarity = GetRarity(unit.unit, unit.level);
        if (person.rank < 4) unit.soul = 0;
        person.units.push_back(unit);
    }
}

// Answers the rank without building the whole person; GetPerson uses it too, so the two agree.
int32_t GetRankOf(uint32_t number) {
    const uint32_t place = number - FirstPerson;
    if (place < People().size()) return People()[place].rank;
    // People of one guild share a base from 9 to 48, drawn by the guild, so that they are of
    // similar strength. Those without a guild draw their own, from 8 to 21. Up to 6 is added for
    // each person.
    const auto ofGuild = int32_t(place >= Guilds * PeopleOfAGuild ? 8 + Draw(place, 2) % 14 : 9 + Draw(place / PeopleOfAGuild, 2) % 40);
    return ofGuild + int32_t(Draw(place, 3) % 7);
}

Person GetPerson(uint32_t number) {
    const uint32_t place = number - FirstPerson;
    if (place < People().size()) return People()[place];
    const auto& words = World<RivalWords>();
    const size_t names = words.nameStarts.size() * words.nameEnds.size();
    // This holds only as long as 2657 has no factor in common with the number of combinations and
    // there are no more people than combinations.
    const size_t name = size_t(place) * 2657 % (names * words.bynames.size());  // so neighbours differ, and no two are called alike
    Person person;
    // With 10 starts, 10 ends and 20 bynames, place 3 gives 7971 % 2000 = 1971: byname 19, start 7
    // and end 1.
    person.name =
        words.bynames[name / names] + words.nameStarts[name % names / words.nameEnds.size()] + words.nameEnds[name % words.nameEnds.size()];
    person.comment = Pick(words.comments, Draw(place, 1));
    person.rank = GetRankOf(number);
    // Waking falls between 5 and 18, and sleep 12 to 16 hours later, past midnight if need be: 18
    // + 14 becomes 8.
    person.wakesAt = int32_t(5 + Draw(place, 4) % 14);
    person.sleepsAt = int32_t((person.wakesAt + 12 + Draw(place, 5) % 5) % 24);
    // Comes last, because the levels of the units depend on the rank.
    AddUnits(person, place);
    return person;
}

// Works on a copy and spreads the levels over all units, so that the shares add up to the number
// given. With eight units, 5 raises the first five by one, and -5 lowers the last five by one. The
// limits of 1 and 80 may swallow part of it.
Person Train(Person person, int32_t levels) {
    // Fills the person up to eight units first. MakeParty draws by the same seed, and finds
    // nothing left to add to somebody trained who has eight.
    AddUnits(person, Draw(person.rank, person.wakesAt));
    const auto count = int32_t(person.units.size());
    for (int32_t i = 0; i < count; ++i) {
        Person::Unit& unit = person.units[size_t(i)];
        unit.level = std::clamp(unit.level + (levels + (levels < 0 ? -i : count - 1 - i)) / count, 1, 80);
        unit.rarity = GetRarity(unit.unit, unit.level);
        // The weakest fight with less: below level 4 without a soul, and at level 1 without a
        // weapon as well.
        if (unit.level < 4) unit.soul = 0;
        if (unit.level < 2) unit.weapon = 0;
    }
    person.rank = std::max(1, person.rank + levels / count);  // as far as their Zenbel are concerned
    return person;
}

// Above all that players own: to the client, what has a number of theirs is theirs.
constexpr int32_t FirstOfOthers = 1'000'000'000;

// One comes with the Zenbel Room, the other somewhat later.
static Maybe<NwoZenbel> MakeZenbel(const Person& person, int32_t fromRank, uint64_t chance) {
    // Below the rank there is no Zenbel, and the party's place for it stays empty.
    if (person.rank < fromRank) return {};
    const auto& kinds = Rows(Accessor::Zenbel);
    const ZENBEL& kind = kinds[std::ptrdiff_t(chance % uint64_t(kinds.size()))];
    NwoZenbel zenbel;
    // The rank it comes with is part of the id, so the two Zenbel of a party differ.
    zenbel.zenbel_id = FirstOfOthers + uint32_t(fromRank);
    zenbel.zenbel_type_id = kind.uid;
    // Grows two levels with each rank: at rank 20, the one from rank 8 has level 29 and the one
    // from rank 14 has 17.
    zenbel.level = zenbel.level_limit = std::clamp((person.rank - fromRank) * 2 + 5, 1, 60);
    zenbel.attack_point = zenbel.defense_point = zenbel.agility_point = zenbel.level / 3;
    LearnAbilities(zenbel);
    RenewPlaces(zenbel);
    // Reckoned last, when level, points, abilities and places are all set.
    zenbel.strength_value_list = {GetStrength(zenbel)};
    return zenbel;
}

RivalParty MakeParty(const Person& person) {
    // The person passed in stays as it is; only this copy is filled up to eight.
    Person whole = person;
    AddUnits(whole, Draw(person.rank, person.wakesAt));
    // Who is sworn to a side stands there.
    std::ranges::stable_sort(whole.units, {}, [](const Person::Unit& unit) {
        // The army is the index: Law sorts first, the neutral in the middle and Chaos last. The
        // sort is stable, so units of one army keep their order.
        constexpr int places[] = {1, 0, 2};  // of the neutral, of Law and of Chaos
        const size_t army = Row(Accessor::Character, unit.unit).army;
        return army < std::size(places) ? places[army] : 1;
    });
    RivalParty party;
    for (const Person::Unit& unit : whole.units) {
        // The first four stand on the side of Law and the rest on that of Chaos. The neutral
        // therefore fill whichever side is short, and with too few of Law and of the neutral, some
        // of Chaos stand there too.
        std::vector<RivalParty::Member>& side = party.law.size() < 4 ? party.law : party.chaos;
        RivalParty::Member& member = side.emplace_back();
        // The member has been added already, so places count from 1.
        member.place = int32_t(side.size());
        // Steps of two leave room for the soul symbol: the first member has 1'000'000'002, which
        // its weapon symbol shares, and its soul symbol has 1'000'000'003. The next member begins
        // at 1'000'000'004.
        const auto id = FirstOfOthers + 2 * int32_t(party.law.size() + party.chaos.size());
        member.character = MakeUnit(unit);
        member.character.id = id;
        member.weapon_symbol = MakeSymbol(unit.weapon, unit.level);
        member.soul_symbol = MakeSymbol(unit.soul, unit.level);
        party.units += member.character.strength_value_list.at(0);
        for (Maybe<NwoSymbol>* symbol : {&member.weapon_symbol, &member.soul_symbol}) {
            if (!symbol->present) continue;
            symbol->user_symbol_id = id + (symbol == &member.soul_symbol);
            party.symbols += symbol->strength_value_list.at(0);
        }
    }
    // The last number differs, so that the two kinds are drawn independently of each other.
    party.lawZenbel = MakeZenbel(person, 8, Draw(person.rank, person.wakesAt, 1));
    party.chaosZenbel = MakeZenbel(person, 14, Draw(person.rank, person.wakesAt, 2));
    for (const Maybe<NwoZenbel>* zenbel : {&party.lawZenbel, &party.chaosZenbel})
        if (zenbel->present) party.zenbels += GetStrength(*zenbel);
    return party;
}

// --- Guilds

static NwoGuildData Found(int32_t number) {
    // A guild from the word lists is taken as it stands there; for any other number, name, emblem
    // and habits are drawn.
    const auto& words = World<RivalWords>();
    const auto named = std::ranges::find(words.guilds, number, &NwoGuildData::guild_id);
    NwoGuildData guild;
    if (named != words.guilds.end()) {
        guild = *named;
    } else {
        // Both ends of the range are included. Each use needs its own first argument, or two
        // properties would always be drawn alike.
        auto pick = [&](int32_t what, int32_t from, int32_t to) { return from + int32_t(Draw(number, what) % uint64_t(to - from + 1)); };
        guild.guild_id = number;
        // Steps through the pairs of name and kind, so that neighbouring guilds do not sound
        // alike. With 20 names and 10 kinds, guild 3 gets 411 % 200 = 11, which is name 1 and kind
        // 1.
        const size_t name = size_t(number) * 137 % (words.guildNames.size() * words.guildKinds.size());
        guild.guild_name =
            "The " + words.guildNames[name / words.guildKinds.size()] + " " + words.guildKinds[name % words.guildKinds.size()];
        for (int32_t letter = 0; letter < 4; ++letter) guild.display_id += char('A' + pick(10 + letter, 0, 25));
        // Adding 10000 and dropping the first digit keeps leading zeros: 42 becomes "0042".
        guild.display_id += std::to_string(10000 + number).substr(1);
        guild.picture_id = GUILDEMBLEM::Default_EmblemMark + pick(1, 0, 6);
        guild.frame_id = GUILDEMBLEM::Default_EmblemFlame + pick(2, 0, 3);
        guild.active_hours_type = pick(3, 1, 3);
        guild.play_style_type = pick(4, 0, 5);
        guild.event_type = pick(5, 1, 2);
        guild.auto_accept = pick(6, 1, 3);
        guild.introduction = Pick(words.introductions.at(size_t(guild.play_style_type)), Draw(number, 7));
    }
    constexpr int64_t FirstDay = 1'650'000'000;
    // Set for guilds with a name of their own as well, replacing what their entry says.
    guild.established_at = int32_t(FirstDay + int64_t(Draw(number, 8) % 900) * Day);
    return guild;
}

// One in ten is between two guilds for a week, but no leader.
static bool IsAway(uint32_t number, int64_t time) {
    // The person in the first place of a guild is never away. The remainder by 7 shifts the
    // beginning of the week for each person, so that not all of them come and go on the same day.
    return (number - FirstPerson) % PeopleOfAGuild != 0 && Draw(number, (time + int64_t(number % 7) * Day) / Week) % 10 == 0;
}

// Every twentieth guild is one that others want to be in, too: the last two people of each of the next ten.
constexpr int32_t SoughtBy = 10;
// That is 7, 27, 47 and so on; guild 7 also has people from the guilds 8 to 17.
static bool IsSought(int32_t guild) { return guild % 20 == 7; }

// Those who look for a guild hear of a new one soon, then less and less often.
static std::vector<Guild::Applicant> GetSeekers(const GuildDeeds& deeds, int64_t time) {
    std::vector<Guild::Applicant> seekers;
    // Nobody applies to a guild that the player has not begun to lead.
    if (deeds.ledSince == 0) return seekers;
    const uint64_t first = Draw(deeds.guild, deeds.ledSince);
    for (int64_t count = 1; count <= int64_t(Seekers / 4); ++count) {
        // They come 150, 600 and 1350 after the beginning, and so on. The times only rise, so the
        // first one in the future ends the search, and the list is in order of arrival.
        const int64_t since = deeds.ledSince + 150 * count * count;
        if (since > time) break;
        // These people are numbered after all who have a guild by birth, so no member of the
        // world's guilds is among them.
        seekers.push_back({FirstPerson + Guilds * PeopleOfAGuild + uint32_t((first + uint64_t(count) * 7) % Seekers), since});
    }
    return seekers;
}

// One mode takes everybody, the other only those whom GetFollowState places at Follower or above;
// any other mode leaves them waiting.
static bool IsTakenAtOnce(const Player& player, int32_t mode, uint32_t number) {
    constexpr int32_t Follower = 2;  // or a friend
    return mode == Guild::AutoAccept || (mode == Guild::FollowAccept && GetFollowState(player, number) >= Follower);
}

std::vector<GuildDeeds>& GetDeeds(Player& player) { return memory(player).guilds; }

// Adds an entry if there is none, so it is meant for changing something. The reference may dangle
// once another guild's entry is added.
GuildDeeds& GetDeeds(Player& player, int32_t guild) {
    auto& all = GetDeeds(player);
    const auto deeds = std::ranges::find(all, guild, &GuildDeeds::guild);
    if (deeds != all.end()) return *deeds;
    all.emplace_back().guild = guild;
    return all.back();
}

// Each frame once, as it was last won: whoever chooses one names no season.
static void TellEmblems(const GuildDeeds& deeds, NwoGuildData& data) {
    std::vector<NwoGuildEmblemFrame> frames;
    for (const NwoGuildEmblemFrame& frame : deeds.frames) {
        // The frame won later replaces the earlier one and moves to the end. The numbers of the
        // chosen frame are overwritten in the same way, so the latest win shows.
        std::erase_if(frames, [&](const NwoGuildEmblemFrame& earlier) { return earlier.frame_id == frame.frame_id; });
        frames.push_back(frame);
        if (data.frame_id != int32_t(frame.frame_id)) continue;
        data.frame_param_1 = int32_t(frame.param_1);
        data.frame_param_2 = int32_t(frame.param_2);
    }
    data.presented_frame_list.assign(frames.begin(), frames.end());
    data.presented_picture_list.assign(deeds.marks.begin(), deeds.marks.end());
}

static size_t GetLimit(uint32_t constant) { return size_t(Row(Accessor::GuildConstant, constant).value); }

// Who leads, and how many there are.
static void TellMembers(const Player& player, const GuildDeeds& deeds, Guild& guild, int32_t number) {
    const size_t mostWaiting = GetLimit(GUILDCONSTANT::MemberPendingMax);
    const auto leader = std::ranges::find(guild.members, deeds.leader);
    // Brings the leader to the front and leaves the others in their order; GetGuildsOf relies on
    // the first member being the leader.
    if (leader != guild.members.end()) std::rotate(guild.members.begin(), leader, leader + 1);
    const uint32_t first = guild.members.empty() ? 0 : guild.members.front();
    // Joining is asked before applying, so an old application does not hide a membership.
    guild.data.member_status = deeds.joinedAt    ? (first == Self(player) ? Guild::Leader : Guild::Member)
                               : deeds.appliedAt ? Guild::Pending
                                                 : Guild::OutSide;
    guild.data.leader_user_name = first == Self(player) ? player.state.user_data.name : IsPerson(first) ? GetPerson(first).name : "";
    guild.data.membership = int32_t(guild.members.size());
    // Elsewhere others wait, too, on some days as many as may.
    const bool isAsked = guild.data.member_status != Guild::Leader && guild.data.auto_accept == Guild::NeedAccept;
    // Where the player does not lead and the guild asks before accepting, the number is drawn anew
    // each day, from 0 to the most allowed. Otherwise it is the number of applicants listed.
    guild.data.member_pending_count =
        isAsked ? int32_t(Draw(number, Now() / Day, 9) % (mostWaiting + 1)) : int32_t(guild.applicants.size());
}

// Puts the guild together as it is at the given time. The order decides who gets a seat when there
// are few: those born into it, people from other guilds, the player, those admitted, and at last
// seekers taken at once.
Guild GetGuild(const Player& player, int32_t number, int64_t time) {
    // Stands in for a guild that the player never dealt with, so that looking at one adds no entry
    // to the memory.
    static const GuildDeeds none;
    const auto& all = memory(player).guilds;
    const auto known = std::ranges::find(all, number, &GuildDeeds::guild);
    const GuildDeeds& deeds = known == all.end() ? none : *known;
    const uint32_t own = Self(player);
    const bool isOfWorld = number > 0 && number <= int32_t(Guilds);
    Guild guild;
    // A number outside the world exists only if the player's deeds hold its data; otherwise the
    // answer is an empty guild.
    if (!isOfWorld && !deeds.data.present) return guild;
    guild.data = deeds.data.present ? NwoGuildData(deeds.data) : Found(number);
    // A dissolved guild keeps its data but has the id 0 and no members.
    if (deeds.isDissolved) {
        guild.data.guild_id = 0;
        return guild;
    }
    TellEmblems(deeds, guild.data);

    // Also asks whether the person is a member already, so nobody gets in twice by different ways.
    auto isWelcome = [&](uint32_t person) {
        return std::ranges::count(deeds.refused, person) == 0 && std::ranges::count(guild.members, person) == 0;
    };
    // Whoever leads stays, even in a week in which they would be away.
    for (uint32_t place = 0; isOfWorld && place < PeopleOfAGuild; ++place)
        if (const uint32_t person = FirstPerson + uint32_t(number - 1) * PeopleOfAGuild + place;
            (!IsAway(person, time) || person == deeds.leader) && isWelcome(person))
            guild.members.push_back(person);
    const size_t most = GetLimit(GUILDCONSTANT::MembershipMax), mostWaiting = GetLimit(GUILDCONSTANT::MemberPendingMax);
    for (int32_t other = number + 1; isOfWorld && IsSought(number) && other <= number + SoughtBy; ++other)
        for (uint32_t place = PeopleOfAGuild - 2; place < PeopleOfAGuild; ++place)
            if (const uint32_t person = FirstPerson + uint32_t(other - 1) * PeopleOfAGuild + place; isWelcome(person))
                guild.members.push_back(person);
    if (deeds.joinedAt) {
        // In a full guild the last member makes room, so the player who joined is always in it.
        if (guild.members.size() == most) guild.members.pop_back();
        guild.members.push_back(own);
    }
    // Whoever was taken in goes on after a month or two, as long as others apply.
    auto stays = [&](uint32_t person, int64_t since) {
        return person == deeds.leader || deeds.ledSince == 0 || time < since + int64_t(20 + Draw(person, since) % 40) * Day;
    };
    for (const auto& [person, at] : deeds.admitted)
        if (at <= time && guild.members.size() < most && stays(person, at) && isWelcome(person)) guild.members.push_back(person);
    for (const Guild::Applicant& seeker : GetSeekers(deeds, time)) {
        // Those admitted were dealt with above. Without this test, somebody whose stay is over
        // would turn up as an applicant again.
        if (!isWelcome(seeker.number) || std::ranges::count(deeds.admitted, seeker.number, &GuildDeeds::Admission::number)) continue;
        if (IsTakenAtOnce(player, guild.data.auto_accept, seeker.number)) {
            if (guild.members.size() < most && stays(seeker.number, seeker.since)) guild.members.push_back(seeker.number);
        } else if (guild.applicants.size() < mostWaiting) {
            guild.applicants.push_back(seeker);
        }
    }
    // Needs the final lists, because it moves the leader to the front and counts both.
    TellMembers(player, deeds, guild, number);
    return guild;
}

std::vector<NwoGuildData> GetOwnGuilds(const Player& player) {
    const auto& known = player.state.user_profile.participating_guild_list;
    std::vector<NwoGuildData> guilds(known.begin(), known.end());
    std::erase_if(guilds, std::not_fn(IsInside));
    return guilds;
}

std::vector<Guild> GetGuildsOf(const Player& player, uint32_t person) {
    // The guild follows from the number alone, as GetGuild gives each guild its people in blocks.
    // A seeker's number leads beyond the world's guilds.
    const auto home = int32_t((person - FirstPerson) / PeopleOfAGuild + 1);
    // A set, since the same guild can be found in more than one way.
    std::set<int32_t> numbers{home};
    // The reverse of the search in GetGuild: for somebody from guild 15, the guilds 5 to 14 are
    // tried and 7 is found.
    for (int32_t other = std::max(1, home - SoughtBy); other < home; ++other)
        if (IsSought(other)) numbers.insert(other);
    // Anybody may have been admitted to a guild that the player dealt with, so all of those are
    // looked at.
    for (const GuildDeeds& deeds : memory(player).guilds) numbers.insert(deeds.guild);
    std::vector<Guild> guilds;
    for (int32_t number : numbers) {
        Guild guild = GetGuild(player, number);
        if (std::ranges::count(guild.members, person) == 0) continue;
        // GetGuild tells the status of the player; here it is replaced by that of the person asked
        // about.
        guild.data.member_status = guild.members.front() == person ? Guild::Leader : Guild::Member;
        guilds.push_back(std::move(guild));
    }
    return guilds;
}

}  // namespace Orvane::Sample
