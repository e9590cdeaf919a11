// Guilds as the server keeps them: who founds, joins, leads and leaves. Everybody else's part in it is worked out from
// the clock (sample/Rivals.h), also what they say.
#include "chat/Database.h"
#include "core/DateTime.h"
#include "net/api/Guild.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/GuildWar.h"
#include "sample/League.h"
#include "sample/Morva.h"
#include "sample/News.h"
#include "sample/Raids.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/CharacterGrowth.h"
#include "tables/Guild.h"
#include "tables/Morva.h"
#include "tables/Symbol.h"
#include "tables/System.h"

namespace Orvane::Sample {
namespace {

// What the world's data give to guilds. Lines are picked by the remainder of a list's size, so
// talk, answers and welcomes must not be empty. A board needs at least one mission, since its
// first stands for the board itself, and no more than the table Missions has, as both share the
// index.
struct GuildWorld {
    List<NwoGuildMissionBoard> guildBoards;
    std::vector<std::string> talk, answers, welcomes;
};

// Kept by player and not by guild: GetBoards holds both fields against a week to tell what is new,
// and OpenBoards writes down what it has given.
struct GuildMissions {
    int64_t takenUntil = 0;      // all before has been rewarded: once they came together, when the week was over
    std::vector<int64_t> given;  // whose rewards have come: each by its week's first second and its number
};

struct Expulsion {
    uint32_t profileId = 0;
};
// Goes out as JSON in the option of a chat line, beside the words that people read.
struct CallForHelp {
    uint32_t morvaRescueGuildId = 0, morvaRescueMorvaId = 0, morvaRescueUserProfileId = 0;
    std::string morvaRescueMorvaName, morvaRescueMorvaRank;
};

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::GuildWorld, guildBoards, talk, answers, welcomes);
RECORD(Sample::GuildMissions, takenUntil, given);
RECORD(Sample::Expulsion, profileId);
RECORD(Sample::CallForHelp, morvaRescueGuildId, morvaRescueMorvaId, morvaRescueUserProfileId, morvaRescueMorvaName, morvaRescueMorvaRank);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<GuildMissions> missions("guildMissions");

using enum Guild::Standing;
using enum Guild::Accepting;

// Also the end of the path by which the chat names the room: guild 12 is "chats/messages/G12",
// which the chat handler compares.
std::string GetRoom(int32_t guild) { return "G" + std::to_string(guild); }

int32_t GetLimit(uint32_t uid) { return Row(Accessor::GuildConstant, uid).value; }
bool IsFull(const Guild& guild) { return int32_t(guild.members.size()) >= GetLimit(GUILDCONSTANT::MembershipMax); }

// The rows need no order: of those up to the player's rank the highest number wins, and rows
// without a number are skipped. With 1 at rank 1, none at rank 20 and 2 at rank 30, a player of
// rank 25 may be in 1 guild. If no row fits, it is 0 and joining or founding is refused.
int32_t GetMostGuilds(const Player& player) {
    int32_t most = 0;
    for (const USERGROWTH& row : Rows(Accessor::UserGrowth))
        if (row.level <= player.state.user_data.rank && row.maxGuild) most = std::max<int32_t>(most, row.maxGuild);
    return most;
}

// --- What becomes of the player's guilds while the player is away

void Join(GuildDeeds& deeds, int64_t at) {
    // Deeds hold an application or a membership, not both at once.
    deeds.appliedAt = 0;
    deeds.joinedAt = at;
}

// Whoever leads answers within half an hour, and says no to one in six, or when all chairs are taken.
void AnswerApplication(const Player& player, GuildDeeds& deeds) {
    // Drawn from the guild and the time of the application, so that a later visit finds the same
    // answer at the same moment. The low bits give the delay, the high ones the yes or no.
    const uint64_t chance = Draw(deeds.guild, deeds.appliedAt);
    // From 120 to 1619 seconds after the application. Applied at 10000 with a remainder of 600,
    // they are answered at 10720.
    const int64_t answeredAt = deeds.appliedAt + 120 + int64_t(chance % 1500);
    // While the League matches the guild, even an answer that is due has to wait, and the
    // application stays pending.
    if (Now() < answeredAt || IsBeingMatched(player, deeds.guild)) return;
    // They belong to it from the moment of the answer, not from the visit that finds it out: the
    // boards and the head count go by that time.
    if ((chance >> 32) % 6 != 0 && !IsFull(GetGuild(player, deeds.guild))) return Join(deeds, answeredAt);
    // A no leaves no trace but the missing application; ApiGuildParticipatecancel reads it from
    // that.
    deeds.appliedAt = 0;
}

// Rebuilds the guild list in the player's profile from the deeds, after answering the applications
// that are due. Handlers call it before they count guilds and again after a change, so that their
// reply is up to date. It may add deeds and so move those in the vector: take references to single
// ones afterwards.
List<NwoGuildData>& UpdateGuilds(Game& game, Player& player) {
    EnterMatches(player);  // with the guild that they were in, before another one answers
    List<NwoGuildData>& guilds = player.state.user_profile.participating_guild_list;
    std::vector<GuildDeeds>& all = GetDeeds(player);
    // Must run before the list is cleared, since the list is the one place that names these
    // guilds. Five weeks back is before last week began, so the boards of this week and the last
    // are both open to them.
    for (const NwoGuildData& guild : guilds)  // that a settled player begins with
        if (std::ranges::count(all, guild.guild_id, &GuildDeeds::guild) == 0) Join(GetDeeds(player, guild.guild_id), Now() - 5 * Week);
    guilds.clear();
    guilds.present = true;
    for (GuildDeeds& deeds : all) {
        if (deeds.appliedAt) AnswerApplication(player, deeds);
        // Those who still wait are listed too, so an open application takes up one of the places
        // that GetMostGuilds allows.
        if (deeds.joinedAt || deeds.appliedAt) guilds.push_back(GetGuild(player, deeds.guild).data);
    }
    // The League's comes first. Until they have gone into a match, it is the one that they have been in for longest.
    std::ranges::stable_sort(guilds, {}, [&](const NwoGuildData& guild) { return GetDeeds(player, guild.guild_id).joinedAt; });
    // Stable, so that the guilds behind the first keep their order by the time of joining.
    std::ranges::stable_partition(guilds, [own = GetOwnGuild(player)](const NwoGuildData& guild) { return guild.guild_id == own; });
    game.JoinRooms(player);
    return guilds;
}

// From now on they belong to it for themselves, however it takes people in.
void Settle(const Player& player, GuildDeeds& deeds) {
    // Writes down as admitted, from now on, those members whose numbers lie beyond the Guilds *
    // PeopleOfAGuild that start at FirstPerson. The player and whoever is written down already are
    // left out, so calling it twice adds nobody twice.
    for (uint32_t member : GetGuild(player, deeds.guild).members)
        if (member - FirstPerson >= Guilds * PeopleOfAGuild && member != Self(player) &&
            std::ranges::count(deeds.admitted, member, &GuildDeeds::Admission::number) == 0)
            deeds.admitted.push_back({member, Now()});
}

// What all do together in a week. The others alone need so much of it for a board, in percent, and as much again for the
// next, which counts from the same day; the first mission is the board itself.
struct Together {
    // At a pace of 40 the others fill a mission of the first board after 40 percent of the week
    // and that of the second after 80. On a third they would need 120, so they end the week at 83
    // percent of the target and the player has to add the rest.
    uint32_t deed = 0;
    int64_t pace = 0;
};
// The place in this table is the place on the board. The first is empty because that mission
// counts the others and not a deed.
constexpr Together Missions[] = {{},
                                 {ACHIEVEMENTCATEGORY::ClearAnyQuestCount, 40},
                                 {ACHIEVEMENTCATEGORY::MorvaSuppressed, 44},
                                 {ACHIEVEMENTCATEGORY::CharacterBuild, 48}};
constexpr uint32_t Closed = 0, Open = 1, Achieved = 2;

// The week's first second plus a small number: page 2, mission 3 gives week + 11. Weeks lie 604800
// seconds apart, so keys of different weeks don't meet, and comparing a key with a week's start
// tells its age.
int64_t GetKey(int64_t week, size_t page, size_t mission) { return week + int64_t(page * std::size(Missions) + mission); }

// The first mission counts the others on its board, so its state speaks for the whole board.
bool IsDone(const NwoGuildMissionBoard& board) { return board.missions.front().state == Achieved; }

// 0: they are in no guild.
int64_t GetMemberSince(Player& player) {
    // The earliest of the guilds that they are in now. An open application has no joinedAt and
    // doesn't count; joining a second guild changes nothing while they stay in the first.
    int64_t joinedAt = 0;
    for (const GuildDeeds& deeds : GetDeeds(player))
        if (deeds.joinedAt && (!joinedAt || deeds.joinedAt < joinedAt)) joinedAt = deeds.joinedAt;
    return joinedAt;
}

std::vector<uint32_t> GetComrades(const Player& player, int64_t time) {
    const std::vector<NwoGuildData> guilds = GetOwnGuilds(player);
    // The first of the own guilds counts, with the members that it has at the given time. Without
    // a guild nobody is left, and callers must not pick from an empty list.
    std::vector<uint32_t> members = guilds.empty() ? std::vector<uint32_t>() : GetGuild(player, guilds.front().guild_id, time).members;
    std::erase(members, Self(player));
    return members;
}

// Each opens when the one before is done. Whoever came after the week had begun takes part in the next: nothing is new to them.
List<NwoGuildMissionBoard> GetBoards(Player& player, int64_t week) {
    const GuildMissions& known = missions(player);
    // For a week that is over, the time passed stops at its full length, so last week's board
    // stands still.
    const int64_t since = GetMemberSince(player), passed = std::min(Now() - week, Week);
    // Just whether something may be new to the player; the progress is told to them either way.
    // Whoever joined on the second day of a week sees its board move but gets no reward from it.
    const bool canGain = since && since <= week && known.takenUntil <= week;
    const std::vector<uint32_t> comrades = GetComrades(player, week + passed);
    // A copy of the world's boards, with names and targets in place; the loop fills in what
    // changes.
    List<NwoGuildMissionBoard> boards = World<GuildWorld>().guildBoards;
    for (size_t page = 0; page < boards.size(); ++page) {
        // The page before has been worked out by now, so pages must go upwards. A closed page has
        // no achieved missions and thereby keeps the next one closed too.
        const bool isOpen = page == 0 || IsDone(boards[page - 1]);
        uint32_t achieved = 0;
        // Backwards, because the first mission needs to know how many of the others are achieved.
        for (size_t i = boards[page].missions.size(); i-- > 0;) {
            NwoGuildBoardMission& mission = boards[page].missions[i];
            const auto [deed, pace] = Missions[i];
            // The first mission takes the count, the rest the share that comrades have by now. The
            // product comes before the division to keep whole numbers exact: a target of 50 at
            // pace 40, after a fifth of the week, is 50 * 20 / 40 = 25 on the first page and 12 on
            // the second.
            const int64_t others = !i                 ? achieved
                                   : comrades.empty() ? 0
                                                      : mission.target_value * passed * 100 / (Week * pace * int64_t(page + 1));
            // Both counts run from a moment to now, so their difference is what fell within the
            // week: 30 since last week began and 12 since this one did make 18 for last week.
            const int64_t own = i ? GetProgress(player, deed, 0, week) - GetProgress(player, deed, 0, week + Week) : 0;
            // The cap is what lets the state below test for equality with the target.
            mission.progress = uint32_t(std::min<int64_t>(others + own, mission.target_value));
            // The player is named when they have done more than the comrades together. Otherwise
            // one comrade is drawn from week, page and mission, so the name doesn't change at each
            // look while the members stay the same. The first mission has no own share and gets no
            // name here.
            if (own > others) {
                std::tie(mission.mvp_user_name, mission.mvp_avator_character_id) =
                    std::pair(player.state.user_data.name, int32_t(GetPicture(player)));
            } else if (i && !comrades.empty()) {
                const Person best = GetPerson(comrades[size_t(Draw(week, page, i) % comrades.size())]);
                std::tie(mission.mvp_user_name, mission.mvp_avator_character_id) = std::pair(best.name, int32_t(best.units.at(0).unit));
            }
            mission.state = !isOpen ? Closed : mission.progress == mission.target_value ? Achieved : Open;
            // Looking doesn't use it up: it stays new until OpenBoards has written its key down.
            mission.new_achieved = canGain && mission.state == Achieved && !std::ranges::count(known.given, GetKey(week, page, i));
            achieved += mission.state == Achieved;
        }
    }
    return boards;
}

bool HasNews(const List<NwoGuildMissionBoard>& boards) {
    return std::ranges::any_of(boards, [](const NwoGuildMissionBoard& board) {
        return std::ranges::count(board.missions, true, &NwoGuildBoardMission::new_achieved) > 0;
    });
}

// The rewards of what is new come as presents, as the boards say.
List<NwoGuildMissionBoard> OpenBoards(Player& player, int64_t week) {
    // Read before anything is marked as given, so the boards that go back still show what was new
    // this time. A second call finds the keys and sends nothing.
    const List<NwoGuildMissionBoard> boards = GetBoards(player, week);
    std::vector<int64_t>& given = missions(player).given;
    // Last week's board can still be opened, so its keys must stay; older ones can't be asked for
    // through the handlers and would just pile up.
    std::erase_if(given, [](int64_t one) { return one < GetThisWeek() - Week; });
    for (size_t page = 0; page < boards.size(); ++page)
        for (size_t i = 0; i < boards[page].missions.size(); ++i) {
            const NwoGuildBoardMission& mission = boards[page].missions[i];
            if (!mission.new_achieved) continue;
            given.push_back(GetKey(week, page, i));
            SendPresent(player, mission.reward_item_id, mission.reward_item_num, "Guild mission: " + std::string(mission.message_str));
        }
    return boards;
}

NwoGuildBoardMissionNotice GetMissionNotice(Player& player) {
    enum { RewardWaits = 1, Seen };
    NwoGuildBoardMissionNotice notice;
    const int64_t joinedAt = GetMemberSince(player);
    // Without a guild the notice goes out as it was made, with nothing set.
    if (!joinedAt) return notice;
    const int64_t week = GetThisWeek();
    const List<NwoGuildMissionBoard> boards = GetBoards(player, week);
    // The board that they are working on: the first that isn't done, or the last one when they
    // have finished them.
    const auto open = std::ranges::find_if_not(boards, IsDone);
    const auto& board = (open == boards.end() ? boards.back() : *open).missions;
    notice.start_date = week;
    notice.end_date = week + Week;
    notice.number_of_missions = uint32_t(board.size());
    notice.number_of_achievement_missions = uint32_t(std::ranges::count(board, Achieved, &NwoGuildBoardMission::state));
    notice.season_state = HasNews(boards) ? RewardWaits : Seen;
    // Set just for those who were members before last week began, the same rule by which
    // ApiGuildLasttimemissionboard refuses. For others the field stays as it was.
    if (joinedAt <= week - Week) notice.last_time_season_state = HasNews(GetBoards(player, week - Week)) ? RewardWaits : Seen;
    return notice;
}

void Leave(Game& game, Player& player, GuildDeeds& deeds) {
    // Has to come before joinedAt is cleared, as GetBoards finds nothing new for somebody without
    // a guild. Last week goes first, then this one.
    for (const int64_t week : {GetThisWeek() - Week, GetThisWeek()}) OpenBoards(player, week);  // what has been earned there
    // The people who are there now are written down while the deeds are still those of a member.
    Settle(player, deeds);
    // The deeds themselves stay, with the name, the leader and whoever was admitted. That is how
    // Search can still find a guild that its founder has left, and why loops over the deeds may
    // call this.
    deeds.joinedAt = deeds.spokeAt = deeds.ledSince = 0;
    // Taken off the list right here, since the chat handler calls Leave without UpdateGuilds after
    // it.
    std::erase_if(player.state.user_profile.participating_guild_list,
                  [&](const NwoGuildData& guild) { return guild.guild_id == deeds.guild; });
    game.server.chat.RemoveMember(player.GetNumber(), GetRoom(deeds.guild));
}

// --- Requests

// The guild that is meant, if the player may do this there.
template <class Api>
Guild Check(const Player& player, int32_t id, bool mustLead = true) {
    // Works on a guild as it is at this moment. After a change, handlers fetch it again for the
    // reply.
    const Guild guild = GetGuild(player, id);
    if (guild.data.guild_id == 0) Refuse(Api::ERROR_GUILD_NOT_FOUND, "This guild no longer exists.");
    // The error decides at compile time: a request whose Api has no ERROR_PERMISSION_DENIED is
    // open to people who don't lead, whatever mustLead says.
    if constexpr (requires { Api::ERROR_PERMISSION_DENIED; })
        if (mustLead && guild.data.member_status != Leader)
            Refuse(Api::ERROR_PERMISSION_DENIED, "Only the leader of the guild can do this.");
    return guild;
}

// What a leader may choose.
void Choose(NwoGuildData& guild, const auto& request) {
    // Category 0 holds the pictures and 1 the frames. Without a default flag an emblem has to be
    // among those that were presented to the guild.
    auto isEmblem = [](int32_t uid, uint32_t category) {
        const GUILDEMBLEM& emblem = Row(Accessor::GuildEmblem, uint32_t(uid));
        return emblem.defaultFlag && emblem.category == category;
    };
    auto isWithin = [](int32_t value, int32_t most) { return value >= 0 && value <= most; };
    const auto& frames = guild.presented_frame_list;
    // The latest.
    const auto won = std::ranges::find(frames | std::views::reverse, uint32_t(request.frame_id), &NwoGuildEmblemFrame::frame_id);
    const bool isWon = won != frames.rend();
    const bool isMark = isEmblem(request.picture_id, 0) || std::ranges::count(guild.presented_picture_list, uint32_t(request.picture_id));
    // Everything is checked before the first assignment, so a refusal leaves the guild that was
    // passed in as it was.
    if (!isMark || (!isWon && !isEmblem(request.frame_id, 1)) || !isWithin(request.active_hours_type, 3) ||
        !isWithin(request.play_style_type, 5) || !isWithin(request.event_type, 2) || !isWithin(request.auto_accept, 3))
        throw Refusal{ApiCore::ERROR_VALIDATION};
    guild.picture_id = request.picture_id;
    guild.frame_id = request.frame_id;
    // The numbers on a frame come from the win. A default frame has none, and 0 clears those of
    // the frame before.
    guild.frame_param_1 = isWon ? int32_t(won->param_1) : 0;
    guild.frame_param_2 = isWon ? int32_t(won->param_2) : 0;
    guild.introduction = request.introduction;
    guild.active_hours_type = request.active_hours_type;
    guild.play_style_type = request.play_style_type;
    guild.event_type = request.event_type;
    guild.auto_accept = request.auto_accept;
}

NwoGuildMember TellMember(const Player& player, const Guild& guild, uint32_t number) {
    NwoGuildMember member;
    member.user_id = int32_t(number);
    // Whoever leads stands first among the members. So the guild must have at least one, which its
    // callers make sure of by looking up the number there.
    member.status = number == guild.members.front() ? Leader : Member;
    if (number == Self(player)) {
        member.user_name = player.state.user_data.name;
        member.user_rank = player.state.user_data.rank;
        member.user_picture_id = GetPicture(player);
        // The player is here now, so their last login is this moment; the others have a profile
        // worked out for them.
        member.user_last_login_at = int32_t(Now());
    } else {
        const NwoFriendProfile profile = GetProfile(player, number);
        member.user_name = profile.name;
        member.user_rank = profile.rank;
        member.user_picture_id = int32_t(profile.avator_character_id);
        member.user_last_login_at = int32_t(profile.last_login_at);
        member.follow_state = profile.follow_state;
    }
    return member;
}

template <class Entry, class Tell>
List<Entry> TellPage(const auto& all, int32_t page, Tell tell) {
    List<Entry> told;
    told.present = true;
    const auto size = size_t(GetLimit(GUILDCONSTANT::MemberListPageLimit));
    // Pages count from 0, and a negative one is taken as 0. With 20 to a page, page 2 starts at
    // place 40; a page beyond the end is empty but still present.
    for (size_t place = size_t(std::max(page, 0)) * size; place < all.size() && told.size() < size; ++place)
        told.push_back(tell(all[place]));
    return told;
}

List<NwoGuildPendingMember> TellApplicants(const Guild& guild, int32_t page) {
    return TellPage<NwoGuildPendingMember>(guild.applicants, page, [](const Guild::Applicant& applicant) {
        // The name, the rank and the picture are looked up for each applicant; the picture is that
        // of their first unit.
        const Person person = GetPerson(applicant.number);
        return NwoGuildPendingMember{.user_id = int32_t(applicant.number),
                                     .user_name = person.name,
                                     .user_picture_id = int32_t(person.units.at(0).unit),
                                     .user_rank = person.rank,
                                     .request_at = int32_t(applicant.since)};
    });
}

bool Has(std::string_view text, std::string_view part) {
    // Through uint8_t, since std::tolower has no defined result for a negative char.
    auto isSame = [](char a, char b) { return std::tolower(uint8_t(a)) == std::tolower(uint8_t(b)); };
    // An empty part is tested by itself: the search finds it as an empty range, which would look
    // like no match. An empty wish thus fits any name.
    return !std::ranges::search(text, part, isSame).empty() || part.empty();
}

List<NwoGuildData> Search(Player& player, const ApiGuildSearch::Request& wanted) {
    List<NwoGuildData> found;
    found.present = true;
    // The pages are cut by the client, so all that it can show goes out at once: 20 to a page and
    // 5 pages make 100.
    const int32_t most = GetLimit(GUILDCONSTANT::SearchDisplayLimit) * GetLimit(GUILDCONSTANT::SearchPageLimit);
    std::vector<int32_t> numbers;
    for (const GuildDeeds& deeds : GetDeeds(player))  // that the player has founded and left
        if (deeds.guild > int32_t(Guilds)) numbers.push_back(deeds.guild);
    // The start depends on the hour and the player. If Guilds were 40 and the start 38, the order
    // would be 39, 40, 1, 2 and so on up to 38, each number once.
    const auto first = int32_t(Draw(Now() / Hour, Self(player)) % Guilds);  // each hour others come first
    for (int32_t count = 0; count < int32_t(Guilds); ++count) numbers.push_back((first + count) % int32_t(Guilds) + 1);
    for (int32_t number : numbers) {
        if (int32_t(found.size()) == most) break;
        // Worked out one by one, which is why the loop stops as soon as the list is full. A number
        // whose guild no longer exists gives guild_id 0 and is passed over.
        const NwoGuildData guild = GetGuild(player, number).data;
        // 0 stands for no wish and lets everything through.
        auto isRight = [](int32_t value, int32_t wish) { return wish == 0 || value == wish; };
        if (guild.guild_id && isRight(guild.active_hours_type, wanted.active_hours_type) &&
            isRight(guild.play_style_type, wanted.play_style_type) && isRight(guild.event_type, wanted.event_type) &&
            isRight(guild.auto_accept, wanted.auto_accept) && Has(guild.guild_name, wanted.guild_name) &&
            Has(guild.display_id, wanted.display_id))
            found.push_back(guild);
    }
    return found;
}

// --- What is said

// As its title picture is called.
std::string GetMorvaName(uint32_t kind) {
    constexpr std::string_view Prefix = "MorvaName";
    const std::string_view picture = ReadText(Row(Accessor::Morva, kind).appearanceNameTextureName);
    // A picture called MorvaNameFoo gives Foo. One without the prefix falls back to a plain word,
    // so the sentence in the chat still reads well.
    return std::string(picture.starts_with(Prefix) ? picture.substr(Prefix.size()) : "Morva");
}

std::string GetWords(const std::string& name, const RaidEntry& giant) {
    return name + " calls for help against " + GetMorvaName(giant.kind) + ".";
}
std::string TellCall(int32_t guild, const RaidEntry& giant) {
    // In the order of the ranks in MORVAENUMERATION, from MorvaRank_D upwards, because the
    // difference to that one is the index. A new rank there needs its name here.
    constexpr const char* Ranks[] = {"D", "D+", "C", "C+", "B", "B+", "A", "A+", "S", "S+", "SS"};
    const char* rank = Ranks[MakeMorva(giant.kind, giant.level).morva_rank - MORVAENUMERATION::MorvaRank_D];
    return JsonMapper::ToJson(CallForHelp{uint32_t(guild), uint32_t(giant.id), giant.finder, GetMorvaName(giant.kind), rank});
}

// What is about to be said, before it is sorted and sent. Type 1 is plain talk; the option carries
// the JSON that the other types may need.
struct Line {
    int64_t at;
    uint32_t who;
    std::string text, option = "";
    int32_t type = 1;
};

// Somebody says something now and then while they are up, calls for help when they have found a giant, and asks for what
// the player could give.
std::vector<Line> GetTalk(const Player& player, int32_t guild, const std::vector<uint32_t>& others, int64_t from) {
    constexpr int64_t Slot = 1200;
    constexpr int32_t Share = 3, Rescue = 4;
    const GuildWorld& world = World<GuildWorld>();
    std::vector<Line> lines;
    // Starts with the slot that holds the moment asked for and ends with the one that runs, so a
    // line may lie before the first or still to come. Talk throws those out.
    for (int64_t slot = from / Slot; slot * Slot <= Now(); ++slot) {
        // Drawn from the guild and the slot alone, so that the same talk comes out whoever
        // listens. The last number keeps this draw apart from those with 22 and 23 below.
        const uint64_t chance = Draw(guild, slot, 21);
        const int64_t at = slot * Slot + int64_t(chance % Slot);
        // Different bits choose the moment, the speaker and whether anything is said. There must
        // be somebody to choose from; Talk makes sure of it.
        const uint32_t who = others[(chance >> 16) % others.size()];
        // One slot in ten, and then just if the person is awake: of the 72 slots in a day about
        // seven have a speaker at most, on average.
        if ((chance >> 32) % 10 == 0 && GetPerson(who).IsAwake(at))
            lines.push_back({at, who, world.talk[size_t(slot * 7 + guild) % world.talk.size()]});
    }
    // Dated by the moment when help was called for, not by the slot. Calls by people from outside
    // this guild are left out.
    for (const RaidEntry& call : GetCalls(player))
        if (std::ranges::count(others, call.finder))
            lines.push_back({call.helpSince, call.finder, GetWords(GetPerson(call.finder).name, call), TellCall(guild, call), Rescue});
    // A wish is voiced if the player owns at least one of the fragments.
    for (uint32_t who : others)
        if (const FragmentWish wish = GetFragmentWish(who); wish.symbol && player.Count(wish.symbol->fragment))
            lines.push_back({wish.saidAt, who, GetPerson(who).name + " needs fragments that you have.", "", Share});
    return lines;
}

// Held by room in the chat handler and not with the player, so it is gone when the server stops.
// Players in the same guild share it.
struct Talking {
    int64_t heardAt = 0;     // when a player has spoken; 0: they have had their answer
    uint32_t dismissed = 0;  // who has been told so
};

// Who aims high parts with those who say nothing, unless newcomers and quiet people are welcome.
void CountHeads(const Player& player, const Guild& guild, GuildDeeds& deeds, int64_t heardUntil, Talking& talking,
                std::vector<Line>& lines) {
    enum { AimHighRank = 2, NeedHighLevel = 2, Lively = 4 };
    // A guild counts heads if it wants high ranks and also a high level or a lively crowd. The
    // leader isn't counted.
    const bool countsHeads =
        guild.data.event_type == AimHighRank && (guild.data.play_style_type == NeedHighLevel || guild.data.play_style_type == Lively);
    if (guild.data.member_status != Member || !countsHeads) return;
    const std::string name = player.state.user_data.name;
    // Six days after the last word, or after joining if they haven't spoken since.
    const int64_t warning = std::max(deeds.joinedAt, deeds.spokeAt) + Week - Day;
    // Somebody silent since day 0 who last listened on day 3 and returns on day 10 missed the
    // warning of day 6. Their last word is moved to day 4, so the warning falls on day 10 and the
    // farewell on day 11.
    if (warning <= Now() && heardUntil < warning) deeds.spokeAt = Now() + Day - Week;  // whoever was not there to hear it hears it now
    // Worked out again from spokeAt, which the line above may have moved.
    const int64_t last = std::max(deeds.joinedAt, deeds.spokeAt) + Week;
    // Added at each call; Talk keeps it just when its moment lies in the span that nobody has
    // heard yet.
    lines.push_back({last - Day, guild.members.front(), name + ", are you still with us? I count heads tomorrow."});
    if (Now() < last) return;
    // The farewell is said first. They leave with their next chat request, when the handler finds
    // their number here.
    talking.dismissed = Self(player);
    lines.push_back({Now(), guild.members.front(), name + " was silent for a week and has left the guild.",
                     JsonMapper::ToJson(Expulsion{Self(player)}), 0});
}

// Within a minute or two. Who has stayed for long may be left the lead.
void AnswerPlayer(Chat& chat, const Player& player, const Guild& guild, const std::vector<uint32_t>& others, GuildDeeds& deeds,
                  Talking& talking) {
    const int32_t id = deeds.guild;
    // Hangs on the time at which the player spoke, so the wait stays the same however often the
    // client asks.
    const uint64_t chance = Draw(id, talking.heardAt, 22);
    // Between 15 and 94 seconds after the last word. If the player goes on talking, heardAt moves
    // and the wait begins anew.
    if (!talking.heardAt || Now() - talking.heardAt < 15 + int64_t(chance % 80)) return;
    // Used up, so that one message or a quick run of them gets one answer.
    talking.heardAt = 0;
    // Takes a plain member of more than two weeks in a guild where the deeds name no leader yet.
    // The draw has no time in it, so it is the same third of the guilds whenever it is asked.
    if (guild.data.member_status == Member && !deeds.leader && Now() > deeds.joinedAt + 2 * Week && Draw(id, 23) % 3 == 0) {
        Say(chat, GetRoom(id), guild.members.front(), Now(),
            std::string(player.state.user_data.name) + ", I am off to see the sea. You lead now. Be kind to the kettle.");
        // Naming a leader in the deeds also keeps this from happening a second time. The handover
        // takes the place of an ordinary answer.
        deeds.leader = Self(player);
        deeds.ledSince = Now();
        return;
    }
    const std::vector<std::string>& answers = World<GuildWorld>().answers;
    Say(chat, GetRoom(id), others[(chance >> 16) % others.size()], Now(), answers[(chance >> 32) % answers.size()]);
}

// All that was said since anybody listened last: enough to feel company, never a crowd that talks to itself.
void Talk(Game& game, Talking& talking, const Player& player, GuildDeeds& deeds) {
    constexpr int64_t Remembered = 2 * Day;
    const int32_t id = deeds.guild;
    // Reaches back two days at most, and not beyond the founding.
    int64_t from = std::max<int64_t>(Now() - Remembered, GetGuild(player, id).data.established_at);
    for (Player& one : game.players)  // all hear the same
        for (const GuildDeeds& other : GetDeeds(one))
            if (other.guild == id) from = std::max(from, other.heardUntil);
    if (from >= Now()) return;
    // The player's own time before this visit goes to CountHeads, which must know whether this one
    // player was there for the warning. The span of the others' talk goes by the common time
    // instead.
    const int64_t heardUntil = std::exchange(deeds.heardUntil, Now());
    const Guild guild = GetGuild(player, id);
    std::vector<uint32_t> others = guild.members;
    std::erase(others, Self(player));
    // Talk needs somebody to say it; the draws below take a remainder by the number of these
    // people.
    if (others.empty()) return;

    std::vector<Line> lines = GetTalk(player, id, others, from);
    const std::vector<std::string>& welcomes = World<GuildWorld>().welcomes;
    // Dated at the moment of joining, so the filter below lets it through on the first visit and
    // drops it later.
    lines.push_back({deeds.joinedAt, guild.members.front(), welcomes[Draw(id, deeds.joinedAt) % welcomes.size()]});
    CountHeads(player, guild, deeds, heardUntil, talking, lines);
    // Keeps what lies after the last visit and up to now. The first end is left out and the second
    // is in, so two visits in a row neither repeat a line nor lose one.
    std::erase_if(lines, [&](const Line& line) { return line.at <= from || line.at > Now(); });
    // The lines were gathered by kind and have to reach the room in order of time; those of the
    // same second stay as they were gathered.
    std::ranges::stable_sort(lines, {}, &Line::at);
    for (const Line& line : lines) Say(game.server.chat, GetRoom(id), line.who, line.at, line.text, line.type, line.option);
    // After the older lines, because the answer is dated now.
    AnswerPlayer(game.server.chat, player, guild, others, deeds, talking);
}

}  // namespace

// GetBoards just looks, so asking doesn't give the reward away. This one is about last week, the
// next about the week that runs.
bool HasGuildReward(Player& player) { return HasNews(GetBoards(player, GetThisWeek() - Week)); }
bool HasGuildAchieved(Player& player) { return HasNews(GetBoards(player, GetThisWeek())); }

void CallGuild(Chat& chat, Player& player, int32_t guild, const RaidEntry& giant) {
    constexpr int32_t Rescue = 4;
    // Says nothing if the player isn't in that guild or still waits to be let in.
    for (const GuildDeeds& deeds : GetDeeds(player))
        if (deeds.guild == guild && deeds.joinedAt)
            Say(chat, GetRoom(guild), player, GetWords(player.state.user_data.name, giant), Rescue, TellCall(guild, giant));
}

// Who has promised to fight for it stays until the war is over.
template <class Api>
static void RefuseAtWar(const Player& player, int32_t guild) {
    if (IsAtWar(player, guild)) Refuse(Api::ERROR_GRANWARS_GUILD_TEAM_ENTRY, "This guild is at war. Wait until it is over.");
}

static const Feature guilds([](Game& game) {
    // Applications that were due while the player was away are answered here.
    game.atLogin.push_back([&game](Player& player) { UpdateGuilds(game, player); });
    game.beforeChat.push_back([&game, talking = std::map<std::string, Talking>()](const std::string& body) mutable {
        // A body that isn't a list of calls becomes an empty list, and the chat goes on without
        // this part.
        const auto calls = JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>());
        for (const DatabaseCall& call : calls)
            for (Player& player : game.players)
                for (GuildDeeds& deeds : GetDeeds(player)) {
                    const std::string room = GetRoom(deeds.guild);
                    // The account ties a call to its player; guilds that they have left or just
                    // applied to are passed over.
                    if (!deeds.joinedAt || player.GetChatAccount() != call.account) continue;
                    if (talking[room].dismissed == Self(player)) {
                        talking[room].dismissed = 0;
                        // Comes before any talk in the room. The deeds are cleared but not erased,
                        // so the loop over them can go on.
                        Leave(game, player, deeds);
                    } else if (call.query.path == "chats/messages/" + room) {
                        // Speaking starts the wait for an answer and also pushes the head count
                        // back by a week. Other requests for the room's messages count as
                        // listening.
                        if (call.action == "add") talking[room].heardAt = deeds.spokeAt = Now();
                        else Talk(game, talking[room], player, deeds);
                    }
                }
    });

    game.On<ApiGuildParticipatinglist>([&game](Player* player, ApiGuildParticipatinglist::Response& reply) {
        reply.replace.present = true;
        // Updated before the notice below, since an application that is answered now makes them a
        // member whose boards can be told.
        reply.replace.guild_list = UpdateGuilds(game, *player);
        reply.replace.mission_board_notice = GetMissionNotice(*player);
        reply.replace.rod = GetLeagueNotice(*player);
        TellSeasonResults(*player, reply.replace.rod_season_battle_result_notice_list);
    });
    game.On<ApiGuildCreate>([&game](Player* player, const ApiGuildCreate::Request& request, ApiGuildCreate::Response& reply) {
        if (IsRude(request.guild_name)) Refuse(ApiGuildCreate::ERROR_NGWORD_GUILD_NAME, "Please choose another name.");
        if (IsRude(request.introduction)) Refuse(ApiGuildCreate::ERROR_NGWORD_GUILD_INTRODUCTION, "Please choose other words.");
        // UpdateGuilds also lists the guilds that have yet to answer, so these count against the
        // limit.
        if (request.guild_name.empty() || int32_t(UpdateGuilds(game, *player).size()) >= GetMostGuilds(*player))
            throw Refusal{ApiCore::ERROR_VALIDATION};
        constexpr int32_t Founded = 1000;  // the world's stand below
        // Gives each player a hundred numbers of their own, by the last five digits of theirs:
        // 1234567 starts at 1000 + 34567 * 100 = 3457700. If their deeds hold that one, the second
        // guild becomes 3457701. Guilds they have left stay in the deeds and keep their numbers
        // taken.
        int32_t id = Founded + int32_t(Self(*player) % 100000) * 100;
        while (std::ranges::count(GetDeeds(*player), id, &GuildDeeds::guild)) ++id;
        GuildDeeds& deeds = GetDeeds(*player, id);
        Join(deeds, Now());
        deeds.ledSince = Now();
        deeds.leader = Self(*player);
        NwoGuildData& guild = deeds.data;
        deeds.data.present = true;
        guild.guild_id = id;
        guild.guild_name = request.guild_name;
        guild.display_id = "G" + std::to_string(id);
        Choose(guild, request);
        guild.established_at = int32_t(Now());
        UpdateGuilds(game, *player);
        reply.replace.present = reply.insert.present = true;
        reply.replace.mission_board_notice = GetMissionNotice(*player);
        reply.insert.guild_data = GetGuild(*player, id).data;
    });
    game.On<ApiGuildSearch>([](Player* player, const ApiGuildSearch::Request& request, ApiGuildSearch::Response& reply) {
        reply.replace.present = true;
        reply.replace.guild_search_result = Search(*player, request);
    });
    game.On<ApiGuildInfo>([](Player* player, const ApiGuildInfo::Request& request, ApiGuildInfo::Response& reply) {
        reply.replace.present = true;
        reply.replace.guild_data = Check<ApiGuildInfo>(*player, request.guild_id).data;
    });

    // --- Joining and leaving
    game.On<ApiGuildParticipate>(
        [&game](Player* player, const ApiGuildParticipate::Request& request, ApiGuildParticipate::Response& reply) {
            using Api = ApiGuildParticipate;
            // The checks run from the guild to the player, and nothing is written before they are
            // through.
            const Guild guild = Check<Api>(*player, request.guild_id);
            if (guild.data.member_status != OutSide)
                Refuse(Api::ERROR_DUPLICATE_GUILD, "You are in this guild already, or it has yet to answer.");
            if (IsFull(guild)) Refuse(Api::ERROR_GUILD_MEMBER_FULL, "All chairs are taken.");
            if (IsBeingMatched(*player, request.guild_id))
                Refuse(Api::ERROR_ROD_IS_MATCHING, "The League is matching your guild. Try again when that is done.");
            if (int32_t(UpdateGuilds(game, *player).size()) >= GetMostGuilds(*player)) throw Refusal{ApiCore::ERROR_VALIDATION};
            // Taken after UpdateGuilds, which may add deeds and move those that are there.
            GuildDeeds& deeds = GetDeeds(*player, request.guild_id);
            const auto follows = [&](uint32_t leader) {
                return std::ranges::count(player->friends, leader) || std::ranges::count(player->followed, leader);
            };
            // The leader stands first among the members; being a friend of theirs is as good as
            // following them.
            const bool isFollower = guild.data.auto_accept == FollowAccept && follows(guild.members.at(0));
            if (guild.data.auto_accept == AutoAccept || isFollower) {
                Join(deeds, Now());
            } else if (guild.data.member_pending_count >= GetLimit(GUILDCONSTANT::MemberPendingMax)) {
                Refuse(Api::ERROR_GUILD_MEMBER_PENDING_FULL, "Too many people want to join. Try another guild.");
            } else {
                // The answer comes later, when UpdateGuilds finds it due. It takes at least two
                // minutes, so the call below still lists the guild as pending.
                deeds.appliedAt = Now();
            }
            reply.replace.present = true;
            reply.replace.guild_list = UpdateGuilds(game, *player);
            reply.replace.guild_data = GetGuild(*player, request.guild_id).data;
            reply.replace.mission_board_notice = GetMissionNotice(*player);
        });
    game.On<ApiGuildParticipatecancel>(
        [&game](Player* player, const ApiGuildParticipatecancel::Request& request, ApiGuildParticipatecancel::Response& reply) {
            using Api = ApiGuildParticipatecancel;
            // An answer that is due must be given first, or the player would withdraw an
            // application that has already been decided.
            UpdateGuilds(game, *player);
            const Guild guild = Check<Api>(*player, request.guild_id);
            if (IsInside(guild.data)) throw Refusal{Api::ERROR_APPROVED_MEMBER, LeftToCaller, "$(GuildName) took you in meanwhile!", 6918};
            if (guild.data.member_status != Pending) Refuse(Api::ERROR_NOT_PENDING_MEMBER, "This guild has just answered. It was a no.");
            GetDeeds(*player, request.guild_id).appliedAt = 0;
            reply.replace.present = true;
            reply.replace.guild_list = UpdateGuilds(game, *player);
            reply.replace.guild_data = GetGuild(*player, request.guild_id).data;
        });
    game.On<ApiGuildLeave>([&game](Player* player, const ApiGuildLeave::Request& request, ApiGuildLeave::Response& reply) {
        using Api = ApiGuildLeave;
        const Guild guild = Check<Api>(*player, request.guild_id);
        // A leader gets out by handing over the lead or by dissolving the guild.
        if (guild.data.member_status == Leader)
            Refuse(Api::ERROR_TARGET_IS_LEADER, "You lead this guild. Give the lead to somebody else first.");
        if (guild.data.member_status != Member) Refuse(Api::ERROR_GUILD_MEMBER_EMPTY, "You are not in this guild.");
        RefuseAtWar<Api>(*player, request.guild_id);
        Leave(game, *player, GetDeeds(*player, request.guild_id));
        reply.replace.present = true;
        reply.replace.guild_list = UpdateGuilds(game, *player);
    });
    game.On<ApiGuildDissolve>([&game](Player* player, const ApiGuildDissolve::Request& request, ApiGuildDissolve::Response& reply) {
        Check<ApiGuildDissolve>(*player, request.guild_id);
        RefuseAtWar<ApiGuildDissolve>(*player, request.guild_id);
        GuildDeeds& deeds = GetDeeds(*player, request.guild_id);
        // Before the mark is set, as Leave still reads the guild's members, for the boards and for
        // Settle.
        Leave(game, *player, deeds);
        // The deeds stay with their mark, so the number isn't used again when the player founds
        // another guild.
        deeds.isDissolved = true;
        reply.replace.present = true;
        reply.replace.guild_list = UpdateGuilds(game, *player);
    });

    // --- Leading
    game.On<ApiGuildUpdateinfo>([&game](Player* player, const ApiGuildUpdateinfo::Request& request, ApiGuildUpdateinfo::Response& reply) {
        const Guild guild = Check<ApiGuildUpdateinfo>(*player, request.guild_id);
        if (IsRude(request.introduction)) Refuse(ApiGuildUpdateinfo::ERROR_NGWORD_GUILD_INTRODUCTION, "Please choose other words.");
        GuildDeeds& deeds = GetDeeds(*player, request.guild_id);
        // Before the new choice is stored: the present members are written down under the old way
        // of taking people in, so that the change doesn't lose them.
        if (request.auto_accept != guild.data.auto_accept) Settle(*player, deeds);
        // The choices go into a copy, and a refusal in Choose leaves the stored guild alone.
        NwoGuildData changed = guild.data;
        Choose(changed, request);
        // From here on the whole of the guild's data is kept in the deeds, also what the player
        // hasn't changed.
        deeds.data = changed;
        deeds.data.present = true;
        UpdateGuilds(game, *player);
        reply.replace.present = true;
        reply.replace.guild_data = GetGuild(*player, request.guild_id).data;
    });
    game.On<ApiGuildMemberlist>([](Player* player, const ApiGuildMemberlist::Request& request, ApiGuildMemberlist::Response& reply) {
        const Guild guild = GetGuild(*player, request.guild_id);
        // The full list is for insiders; others may leaf through it page by page.
        if (guild.members.empty() || (request.is_all && !IsInside(guild.data)))
            Refuse(ApiGuildMemberlist::ERROR_GUILD_MEMBER_EMPTY, "Nobody is there any more.");
        auto tell = [&](uint32_t number) { return TellMember(*player, guild, number); };
        reply.replace.present = reply.replace.guild_member_list.present = true;
        reply.replace.guild_member_count = int32_t(guild.members.size());
        if (request.is_all)
            for (uint32_t number : guild.members) reply.replace.guild_member_list.push_back(tell(number));
        else reply.replace.guild_member_list = TellPage<NwoGuildMember>(guild.members, request.page_number, tell);
    });
    game.On<ApiGuildParticipatependinglist>(
        [](Player* player, const ApiGuildParticipatependinglist::Request& request, ApiGuildParticipatependinglist::Response& reply) {
            const Guild guild = Check<ApiGuildParticipatependinglist>(*player, request.guild_id);
            reply.replace.present = true;
            reply.replace.guild_participate_pending_list = TellApplicants(guild, request.page_number);
            // The counts are those of the whole guild, though the list holds one page.
            reply.replace.guild_participate_pending_count = int32_t(guild.applicants.size());
            reply.replace.guild_member_count = int32_t(guild.members.size());
        });
    // Who is meant has applied; nothing: everybody.
    auto answer = [&game]<class Api>(Player& player, int32_t id, std::optional<int32_t> who, bool isWelcome, Api*,
                                     typename Api::Response& reply) {
        // Shared by accepting, rejecting and rejecting in bulk. The pointer is null and unread: it
        // just tells the compiler which Api is meant, so that the errors are those of the request.
        const Guild guild = Check<Api>(player, id);
        GuildDeeds& deeds = GetDeeds(player, id);
        bool isFound = false;
        for (const Guild::Applicant& applicant : guild.applicants) {
            // With a number, the others are skipped; without one, the answer goes to everybody who
            // waits.
            if (who && applicant.number != uint32_t(*who)) continue;
            isFound = true;
            if (!isWelcome) deeds.refused.push_back(applicant.number);
            else deeds.admitted.push_back({applicant.number, Now()});
        }
        // Also meets a bulk answer when nobody is waiting.
        if (!isFound) Refuse(Api::ERROR_PENDING_USER_NOT_FOUND, "They no longer wait for an answer.");
        UpdateGuilds(game, player);
        // Fetched again, so that the reply shows who is still waiting after the answer.
        const Guild now = GetGuild(player, id);
        reply.replace.present = true;
        reply.replace.guild_participate_pending_list = TellApplicants(now, 0);
        reply.replace.guild_participate_pending_count = int32_t(now.applicants.size());
    };
    game.On<ApiGuildParticipateaccept>(
        [answer](Player* player, const ApiGuildParticipateaccept::Request& request, ApiGuildParticipateaccept::Response& reply) {
            // Checked here and not in the shared part, since a full guild must still be able to
            // say no.
            if (IsFull(GetGuild(*player, request.guild_id)))
                Refuse(ApiGuildParticipateaccept::ERROR_GUILD_MEMBER_FULL, "Your guild has no free places.");
            if (IsBeingMatched(*player, request.guild_id))
                Refuse(ApiGuildParticipateaccept::ERROR_ROD_IS_MATCHING, "The League is matching your guild. Try again when that is done.");
            answer(*player, request.guild_id, request.pending_user_id, true, static_cast<ApiGuildParticipateaccept*>(nullptr), reply);
        });
    game.On<ApiGuildParticipatereject>(
        [answer](Player* player, const ApiGuildParticipatereject::Request& request, ApiGuildParticipatereject::Response& reply) {
            answer(*player, request.guild_id, request.pending_user_id, false, static_cast<ApiGuildParticipatereject*>(nullptr), reply);
        });
    game.On<ApiGuildParticipatebulkreject>(
        [answer](Player* player, const ApiGuildParticipatebulkreject::Request& request, ApiGuildParticipatebulkreject::Response& reply) {
            // The empty number makes it an answer to everybody.
            answer(*player, request.guild_id, {}, false, static_cast<ApiGuildParticipatebulkreject*>(nullptr), reply);
        });
    game.On<ApiGuildExpel>([&game](Player* player, const ApiGuildExpel::Request& request, ApiGuildExpel::Response& reply) {
        const Guild guild = Check<ApiGuildExpel>(*player, request.guild_id);
        const auto who = uint32_t(request.member_user_id);
        // The leader can't expel themselves, and whoever has gone meanwhile is told as such.
        if (who == Self(*player) || std::ranges::count(guild.members, who) == 0)
            Refuse(ApiGuildExpel::ERROR_NOT_MEMBER, "They have left already.");
        RefuseAtWar<ApiGuildExpel>(*player, request.guild_id);
        // Put on the same list as refused applicants; GetGuild is asked again below for the
        // members that remain.
        GetDeeds(*player, request.guild_id).refused.push_back(who);
        UpdateGuilds(game, *player);
        const Guild now = GetGuild(*player, request.guild_id);
        reply.replace.present = true;
        reply.replace.guild_member_list =
            TellPage<NwoGuildMember>(now.members, 0, [&](uint32_t number) { return TellMember(*player, now, number); });
        reply.replace.guild_member_count = int32_t(now.members.size());
    });
    game.On<ApiGuildDelegateleader>([&game](Player* player, const ApiGuildDelegateleader::Request& request,
                                            ApiGuildDelegateleader::Response& reply) {
        const Guild guild = Check<ApiGuildDelegateleader>(*player, request.guild_id);
        const auto who = uint32_t(request.new_leader_user_id);
        if (who == Self(*player) || std::ranges::count(guild.members, who) == 0)
            Refuse(ApiGuildDelegateleader::ERROR_NOT_MEMBER, "They have left the guild.");
        GuildDeeds& deeds = GetDeeds(*player, request.guild_id);
        // The members are written down while the player still leads. Then those who were admitted
        // once but weren't members when the request came are struck off.
        Settle(*player, deeds);
        // Whoever is still there stays.
        std::erase_if(deeds.admitted, [&](const GuildDeeds::Admission& one) { return std::ranges::count(guild.members, one.number) == 0; });
        deeds.ledSince = 0;
        // The player stays as a plain member. A leader named here also rules out the surprise
        // handover in AnswerPlayer.
        deeds.leader = who;
        UpdateGuilds(game, *player);
        const Guild now = GetGuild(*player, request.guild_id);
        reply.replace.present = true;
        reply.replace.guild_member_list =
            TellPage<NwoGuildMember>(now.members, 0, [&](uint32_t number) { return TellMember(*player, now, number); });
        reply.replace.guild_member_count = int32_t(now.members.size());
        reply.replace.guild_data = now.data;
    });

    // --- What they do together
    game.On<ApiGuildReceivemorvarescue>([](Player* player, const ApiGuildReceivemorvarescue::Request& request, ResponseCore&) {
        using Api = ApiGuildReceivemorvarescue;
        // Writes nothing: it tells whether the player may go and help, and otherwise the first
        // reason why not.
        if (!IsInside(GetGuild(*player, int32_t(request.guild_id)).data)) Refuse(Api::ERROR_NOT_MEMBER, "You are not in this guild.");
        if (!std::ranges::count(player->state.release_id_list, SYSTEMRELEASEFLAG::ReleaseRaid))
            Refuse(Api::ERROR_OUT_OF_TERM_EVENT, "Raids are not open to you yet. Your story leads there.");
        const std::vector<RaidEntry> calls = GetCalls(*player);
        // Looked up among the calls as they stand now, so one that has run out since the chat told
        // of it counts as gone. HasFallen then sorts out those that were beaten.
        const auto call = std::ranges::find(calls, int32_t(request.morva_id), &RaidEntry::id);
        if (call == calls.end()) Refuse(Api::ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME, "This Morva has gone.");
        if (HasFallen(*player, *call)) Refuse(Api::ERROR_ALREADY_MORVA_DEFEATED, "Others have felled this Morva.");
    });
    // Serves both boards, whose replies have the same fields. Through OpenBoards it also sends the
    // presents, so the refusals have to come before it.
    auto show = [](Player& player, int64_t week, auto& reply) {
        reply.replace.present = true;
        reply.replace.start_date = week;
        reply.replace.member_join_date = GetMemberSince(player);
        reply.replace.end_date = week + Week;
        reply.replace.board_mission_list = OpenBoards(player, week);
    };
    constexpr const char* ForMembers = "Guild missions are for members. Find a guild first.";
    game.On<ApiGuildMissionboard>([show](Player* player, ApiGuildMissionboard::Response& reply) {
        if (GetMemberSince(*player) == 0) Refuse(ApiGuildMissionboard::ERROR_NOT_AFFILIATION, ForMembers);
        show(*player, GetThisWeek(), reply);
    });
    game.On<ApiGuildLasttimemissionboard>([show](Player* player, ApiGuildLasttimemissionboard::Response& reply) {
        const int64_t since = GetMemberSince(*player), week = GetThisWeek() - Week;
        if (since == 0) Refuse(ApiGuildLasttimemissionboard::ERROR_NOT_AFFILIATION, ForMembers);
        // Whoever came after last week had begun has no board of it: joined on its second day,
        // they are refused here, while ApiGuildMissionboard lets them in.
        if (since > week) Refuse(ApiGuildLasttimemissionboard::ERROR_BOARD_EXPIRE, "Last week's board has been taken down.");
        show(*player, week, reply);
    });
});

}  // namespace Orvane::Sample
