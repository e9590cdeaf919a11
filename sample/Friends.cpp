/*
 * Keeps whom a player follows and who follows back, and with it the pay for lent units, the
 * birthday gift, the chat answers of friends and the player's own page. Someone newly followed
 * waits in player.followed and in Friendships until MeetFriends, at login or when the follow list
 * is asked for, makes a friend of them. Followers are drawn from the player's number and rank, and
 * only former friends among them are stored. The handlers change the Player first and then build
 * the reply from it.
 */
#include "sample/Friends.h"

#include "core/DateTime.h"
#include "core/Unicode.h"
#include "data/Growth.h"
#include "net/api/Friend.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Growth.h"
#include "sample/Rivals.h"
#include "sample/Symbols.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/System.h"

namespace Orvane {
namespace Sample {
// Read through World and not from a player. AnswerFriends picks by the remainder of the size, so
// there has to be at least one answer.
struct SmallTalk {
    std::vector<std::string> answers;
};
// player.followed says who is followed, and followings adds since when. An entry whose number has
// left followed is dropped by the next MeetFriends.
struct Friendships {
    std::vector<Following> followings;  // not followed back yet
    std::vector<uint32_t> lost;         // friends whom the player no longer follows; they still do
    int64_t paidAt = 0;                 // for whom others have borrowed; 0: the player has chosen nobody
    int32_t celebrated = 0;             // the year of the last birthday
};
}  // namespace Sample
RECORD(Sample::SmallTalk, answers);
RECORD(Sample::Following, number, since);
RECORD(Sample::Friendships, followings, lost, paidAt, celebrated);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<Friendships> friendships("friendships");

constexpr int32_t Stranger = 0, Followed = 1, Follower = 2, Mutual = 3;

int32_t GetMaxFollow(const Player& player) {
    const auto growth = Rows(Accessor::UserGrowth);
    return FindGrowth(growth, growth.begin() + 1, player.state.user_data.rank, GrowthPattern::WholeTable).Value(&USERGROWTH::maxFollow);
}

void Forget(std::vector<uint32_t>& numbers, uint32_t number) { std::erase(numbers, number); }

}  // namespace

std::vector<uint32_t> GetFollowers(const Player& player) {
    const uint32_t own = Self(player);
    // Former friends come first, then two draws for each rank, 20 at rank 10. A draw depends only
    // on the player's number and i, so a higher rank adds people at the end and does not exchange
    // the earlier ones.
    std::vector<uint32_t> followers = friendships(player).lost;
    for (int32_t i = 0; i < 2 * player.state.user_data.rank; ++i)
        followers.push_back(FirstPerson + uint32_t(Draw(own, i, 77) % PeopleCount));
    // The same person may be drawn twice, or be followed by now. Both are taken out, and the order
    // stays for the pages.
    std::vector<uint32_t> known;
    for (uint32_t number : followers)
        if (!std::ranges::count(known, number) && !std::ranges::count(player.friends, number) &&
            !std::ranges::count(player.followed, number))
            known.push_back(number);
    return known;
}

int32_t GetFollowState(const Player& player, uint32_t profileId) {
    if (std::ranges::count(player.friends, profileId)) return Mutual;
    if (std::ranges::count(player.followed, profileId)) return Followed;
    return std::ranges::count(GetFollowers(player), profileId) ? Follower : Stranger;
}

void MeetFriends(Player& player) {
    std::vector<Following>& followings = friendships(player).followings;
    std::erase_if(followings, [&](const Following& one) {
        // The draw belongs to the pair and does not change: one in four never follows back,
        // however often they are followed anew. The others take 1 to 24 hours. A draw of 30 gives
        // 30 % 4 = 2, so they will, and 30 / 4 % 24 + 1 = 8 hours.
        const uint64_t chance = Draw(one.number, Self(player), 78);
        if (!std::ranges::count(player.followed, one.number)) return true;
        if (chance % 4 == 0 || Now() < one.since + int64_t(chance / 4 % 24 + 1) * Hour) return false;
        Forget(player.followed, one.number);
        player.friends.push_back(one.number);
        return true;
    });
}

// --- Lending

// The places of a set, with the element of each.
constexpr uint32_t AnyElement = 255;
static auto GetPlaces(NwoLendCharacterSet& set) {
    using Place = std::pair<uint32_t, Maybe<NwoLendCharacter>*>;
    return std::array{Place{AnyElement, &set.all}, Place{1, &set.fire}, Place{2, &set.water}, Place{3, &set.air}, Place{4, &set.earth}};
}
static bool MayStand(uint32_t place, const NwoCharacter& unit) { return place == AnyElement || place == GetElement(unit); }

// Whom the player has chosen is borrowed a dozen times a day, which is paid once a day.
static void PayForLent(Player& player) {
    constexpr int32_t Runs = 12;
    ApiUserLogin::Replace& state = player.state;
    int64_t& paidAt = friendships(player).paidAt;
    // Emptied before it is asked whether a day has passed, so that the results of one pay are not
    // told again at the next login.
    state.lend_result_list = {};
    state.bond_reward_list = {};
    if (paidAt == 0 || Now() < paidAt + Day) return;
    // Counted from this login and not from when the pay was due: after three days away there is
    // one pay, not three.
    paidAt = Now();
    std::map<uint32_t, NwoCharacterBase> before;  // of whoever shares a line, too, the screen counts from there
    // Two lent units may share a line, and Learn for the first can change it. try_emplace leaves
    // an entry that is there, so the second is told the same starting point.
    const auto getBefore = [&](uint32_t line) { return before.try_emplace(line, FindLine(player, line)).first->second; };
    for (const auto& [element, lent] : GetPlaces(state.lend_character_set)) {
        const uint32_t id = lent->user_character_id;
        const auto unit = std::ranges::find(state.char_list, int32_t(id), &NwoCharacter::id);
        if (id == 0 || unit == state.char_list.end()) continue;
        const uint32_t baseId = Row(Accessor::Character, uint32_t(unit->char_id)).baseId, shared = SharedLine(baseId);
        NwoLendResult result;
        result.element = element;
        // Copied before Learn, which changes the unit in char_list. add_exp below is the
        // difference between the two.
        result.character = *unit;
        result.character_base = getBefore(baseId);
        if (shared != baseId) result.linked_character_base = getBefore(shared);
        Gains gains;
        const List<int32_t> alone{int32_t(id)};
        // The second value is half the unit's level: 81 gives 40, and 1, which would halve to 0,
        // gives 1.
        const Lessons lessons = player.Learn({&alone}, std::max(1, unit->level / 2), Runs, gains);
        result.add_exp = uint32_t(unit->total_exp - result.character.total_exp);
        for (const NwoCharacterGetBondPoint& bond : lessons.bonds) result.add_bond_point += uint32_t(bond.bond_point);
        state.bond_reward_list.insert(state.bond_reward_list.end(), lessons.rewards.begin(), lessons.rewards.end());
        state.lend_result_list.push_back(result);
    }
}

// --- Birthdays

// Once a year, however often the player moves the day.
static void Celebrate(Player& player) {
    const NwoUserProfile& profile = player.state.user_profile;
    player.state.user_data.birth_month = profile.birth_month;  // so that whoever stands at home knows the day
    player.state.user_data.birth_day = profile.birth_day;
    const int32_t year = DateTime{Now()}.Year();
    int32_t& celebrated = friendships(player).celebrated;
    // Month 0 means that no birthday is set. The days are compared as whole days since 1970, so
    // the hour of the login does not matter.
    if (profile.birth_month == 0 || celebrated == year ||
        DateTime::FromDate(year, profile.birth_month, profile.birth_day).seconds / Day != Now() / Day)
        return;
    celebrated = year;
    GiveBirthday(player);
}

// --- Talking

// A friend who is up answers within a minute.
static void AnswerFriends(Game& game, const std::string& body, std::map<std::string, int64_t>& heardAt) {
    const auto calls = JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>());
    for (const DatabaseCall& call : calls) {
        const auto player = std::ranges::find(game.players, call.account, &Player::GetChatAccount);
        if (player == game.players.end() || !call.query.path.starts_with("chats/messages/F")) continue;
        for (uint32_t other : player->friends) {
            const std::string room = player->GetFriendRoom(other);
            if (!IsPerson(other) || call.query.path != "chats/messages/" + room) continue;
            // When the words were said that still wait for an answer, or 0. This lives in the hook
            // and not in the stored game, so it is forgotten when the server stops.
            int64_t& heard = heardAt[room];
            if (call.action == "add") heard = Now();
            const uint64_t chance = Draw(other, heard, 79);
            // No timer runs: an answer comes when a later call for the room finds it due. The draw
            // hangs on heard, so the wait is the same at each call, 8 to 47 seconds; a draw of 85
            // gives 8 + 5 = 13. New words start it again, and a friend who sleeps answers after
            // waking.
            if (!heard || Now() < heard + 8 + int64_t(chance % 40) || !GetPerson(other).IsAwake(Now())) continue;
            heard = 0;
            const auto& answers = World<SmallTalk>().answers;
            Say(game.server.chat, room, other, Now(), answers[(chance >> 16) % answers.size()]);
        }
    }
}

// --- What the client asks for

template <class Entries>
static List<NwoFriendProfile> GetPage(const Player& player, const Entries& numbers, int32_t page) {
    // Pages count from 0, and a negative one reads as 0. With 20 to a page and 50 numbers, page 2
    // holds those from 40 to 49 and page 3 is empty.
    const size_t perPage = size_t(Row(Accessor::Constant, CONSTANT::FriendListPageLimit).value),
                 first = size_t(std::max(page, 0)) * perPage;
    List<NwoFriendProfile> profiles;
    profiles.present = true;
    for (size_t i = first; i < std::min(first + perPage, numbers.size()); ++i) profiles.push_back(GetProfile(player, numbers[i]));
    return profiles;
}

static std::vector<uint32_t> GetFollowed(const Player& player) {
    std::vector<uint32_t> followed = player.friends;
    followed.insert(followed.end(), player.followed.begin(), player.followed.end());
    // Numbers that belong to none of the people are left out here, so that the list, its count and
    // the limit on following agree.
    std::erase_if(followed, [](uint32_t number) { return !IsPerson(number); });
    return followed;
}

static const Feature friends([](Game& game) {
    game.atLogin.push_back(PayForLent);
    game.atLogin.push_back(Celebrate);
    game.beforeChat.push_back(
        [&game, heardAt = std::map<std::string, int64_t>()](const std::string& body) mutable { AnswerFriends(game, body, heardAt); });
    game.atLogin.push_back([](Player& player) {
        MeetFriends(player);
        player.state.user_profile.follow_count = int32_t(GetFollowed(player).size());
        player.state.user_profile.follower_count = int32_t(GetFollowers(player).size() + player.friends.size());
    });
    game.On<ApiFriendGetfollowlist>(
        [&game](Player* player, const ApiFriendGetfollowlist::Request& request, ApiFriendGetfollowlist::Response& reply) {
            MeetFriends(*player);
            // After MeetFriends, so that it finds those who have just become friends.
            game.JoinRooms(*player);
            reply.replace.present = true;
            reply.replace.follow_list = GetPage(*player, GetFollowed(*player), request.page_number);
            reply.replace.follow_count = int32_t(GetFollowed(*player).size());
        });
    game.On<ApiFriendGetfollowerlist>(
        [](Player* player, const ApiFriendGetfollowerlist::Request& request, ApiFriendGetfollowerlist::Response& reply) {
            std::vector<uint32_t> followers = GetFollowers(*player);
            // Friends follow the player as well, but GetFollowers leaves them out.
            for (uint32_t number : player->friends)
                if (IsPerson(number)) followers.push_back(number);
            reply.replace.present = true;
            reply.replace.follower_list = GetPage(*player, followers, request.page_number);
            reply.replace.follower_count = int32_t(followers.size());
        });
    game.On<ApiFriendFollow>([&game](Player* player, const ApiFriendFollow::Request& request, ApiFriendFollow::Response& reply) {
        const int32_t state = GetProfile(*player, request.profile_id).follow_state;
        if (state == Followed || state == Mutual) Refuse(ApiFriendFollow::ERROR_ALREADY_FOLLOW, "You follow this player already.");
        // The limit holds for following a follower back, too, since friends count in GetFollowed
        // like those still waited for.
        if (int32_t(GetFollowed(*player).size()) >= GetMaxFollow(*player))
            Refuse(ApiFriendFollow::ERROR_FOLLOW_EXCESS, "You cannot follow any more players.");
        // Who follows already becomes a friend at once, and leaves lost if the player had once let
        // them go. Anyone else is entered in both followed and followings, as MeetFriends drops an
        // entry that stands in followings alone.
        if (state == Follower) {
            Forget(friendships(*player).lost, request.profile_id);
            player->friends.push_back(request.profile_id);
            game.JoinRooms(*player);
        } else {
            player->followed.push_back(request.profile_id);
            friendships(*player).followings.push_back({request.profile_id, Now()});
        }
        reply.replace.present = true;
        reply.replace.profile_data = GetProfile(*player, request.profile_id);
        reply.replace.follow_count = int32_t(GetFollowed(*player).size());
    });
    game.On<ApiFriendRemove>([&game](Player* player, const ApiFriendRemove::Request& request, ApiFriendRemove::Response& reply) {
        // Asked before the number is forgotten below: only a friend goes among the lost and leaves
        // the chat room. For someone merely followed, the entry in followings stays until the next
        // MeetFriends.
        if (std::ranges::count(player->friends, request.profile_id)) {
            friendships(*player).lost.push_back(request.profile_id);
            game.server.chat.RemoveMember(player->GetNumber(), player->GetFriendRoom(request.profile_id));
        }
        Forget(player->friends, request.profile_id);
        Forget(player->followed, request.profile_id);
        reply.replace.present = true;
        reply.replace.profile_data = GetProfile(*player, request.profile_id);
        reply.replace.follow_count = int32_t(GetFollowed(*player).size());
    });

    // --- The player's own page
    game.On<ApiUserUpdateusername>(
        [](Player* player, const ApiUserUpdateusername::Request& request, ApiUserUpdateusername::Response& reply) {
            constexpr size_t Longest = 10;
            const size_t letters = Unicode::Decode(request.name).size();
            if (letters == 0 || letters > Longest) throw Refusal{ApiCore::ERROR_VALIDATION};
            if (IsRude(request.name)) Refuse(ApiUserUpdateusername::ERROR_NGWORD, "Please choose another name.");
            reply.update.present = true;
            reply.update.name = player->state.user_data.name = player->state.user_profile.name = request.name;
        });
    game.On<ApiUserSetprofile>([](Player* player, const ApiUserSetprofile::Request& request, ApiUserSetprofile::Response& reply) {
        auto& state = player->state;
        NwoUserProfile& profile = state.user_profile;
        auto& update = reply.update;
        for (uint32_t id :
             {request.avator_character_id, request.first_favorite_user_character_id, request.second_favorite_user_character_id})
            if (id && !std::ranges::count(state.char_list, int32_t(id), &NwoCharacter::id)) throw Refusal{ApiCore::ERROR_VALIDATION};
        constexpr size_t LongestComment = 74;
        constexpr uint32_t Elements = 4;
        // Month 0 and day 0 pass and leave the birthday open. For the element the subtraction also
        // catches 0: unsigned, 0 - 1 is huge and fails, while 4 - 1 = 3 passes and 5 - 1 = 4
        // fails.
        if (Unicode::Decode(request.profile_comment).size() > LongestComment || request.month > 12 || request.day > 31 ||
            request.element - 1 >= Elements || request.gender - 1 >= 2)
            throw Refusal{ApiCore::ERROR_VALIDATION};
        if (IsRude(request.profile_comment)) Refuse(ApiUserSetprofile::ERROR_NGWORD, "Please choose other words.");
        update.present = true;
        update.avator_character_id = profile.avator_character_id = request.avator_character_id;
        update.first_favorite_user_character_id = profile.first_favorite_user_character_id = request.first_favorite_user_character_id;
        update.second_favorite_user_character_id = profile.second_favorite_user_character_id = request.second_favorite_user_character_id;
        update.profile_comment = profile.profile_comment = request.profile_comment;
        update.birth_month = profile.birth_month = int32_t(request.month);
        update.birth_day = profile.birth_day = int32_t(request.day);
        // Both belong to the hero too, the first of char_list, and through them to lending and
        // parties. All that is gone through and told only if one of them has changed.
        if (request.gender != profile.gender || request.element != profile.element) {
            player->SetGender(request.gender);
            NwoCharacter& hero = state.char_list.at(0);
            hero.element = int32_t(profile.element = request.element);
            update.update_character_list.push_back(hero);
            // A hero turned from fire to water leaves the fire place empty, but keeps the place
            // for any element.
            for (const auto& [element, lent] : GetPlaces(state.lend_character_set))
                if (int32_t(lent->user_character_id) == hero.id && !MayStand(element, hero)) *lent = NwoLendCharacter();
            List<NwoLendElementCharacter> changed;  // of the set, which is told whole
            PutDownWhatIsNotMeant(*player, hero, update.party_list, changed);
            update.lend_character_set = state.lend_character_set;
        }
        update.gender = profile.gender;
        update.element = profile.element;
    });
    game.On<ApiUserLending>([](Player* player, const ApiUserLending::Request& request, ApiUserLending::Response& reply) {
        auto& state = player->state;
        // A copy, checked in full before it replaces the set in the state.
        NwoLendCharacterSet set = request.update_lend_character_set;
        // Weapons and souls share one set, so a symbol cannot be lent as both either. Empty places
        // are not entered.
        std::set<uint32_t> units, symbols;  // each stands there once
        auto hasSymbol = [&](uint32_t id) {
            return id == 0 || (std::ranges::count(state.symbol_list, int32_t(id), &NwoSymbol::user_symbol_id) && symbols.insert(id).second);
        };
        for (const auto& [element, lent] : GetPlaces(set)) {
            const auto unit = std::ranges::find(state.char_list, int32_t(lent->user_character_id), &NwoCharacter::id);
            const bool mayStand = lent->user_character_id == 0 || (unit != state.char_list.end() && MayStand(element, *unit) &&
                                                                   units.insert(lent->user_character_id).second);
            if (!mayStand || !hasSymbol(lent->user_weapon_symbol_id) || !hasSymbol(lent->user_soul_symbol_id))
                throw Refusal{ApiCore::ERROR_VALIDATION};
        }
        reply.update.present = true;
        reply.update.lend_character_set = state.lend_character_set = set;
        // The time runs from the first choice and is left alone at later ones; otherwise each
        // change of the set would put off the pay by a day.
        if (int64_t& paidAt = friendships(*player).paidAt; paidAt == 0) paidAt = Now();
    });
});

}  // namespace Orvane::Sample
