/*
 * Presents the other players to the client as helpers, profiles, usage rankings and chat lines.
 * MakeUnit and MakeSymbol turn a person's short unit entry into full game data, Lend joins them
 * into a helper's unit, and GetSupport gathers these for one person. GetSupports then chooses who
 * is offered, using Draw with the current hour so that repeated requests within that hour agree.
 * The handlers at the end check the request where needed and pass these results on. Chat lines
 * from people and from the player meet in one static Say, which stamps and sends them.
 */
#include "sample/People.h"

#include "core/DateTime.h"
#include "data/Enumerations.h"
#include "net/Utility.h"
#include "net/api/Friend.h"
#include "net/api/Party.h"
#include "sample/Friends.h"
#include "sample/Game.h"
#include "sample/News.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::Sample {
struct Inhabitants {
    std::vector<Person> people;
};
struct Said {  // as it stands in a room of the chat
    std::string userNo, userName, userIconID;
    int32_t messageType = 1;
    // timestamp stays last because the callers of Say fill the fields by position and leave it
    // out; Say sets it. Reordering the fields would mix up their values.
    std::string message, messageOption, timestamp = {};
};
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Person::Unit, unit, level, rarity, weapon, soul);
RECORD(Sample::Person, name, comment, rank, wakesAt, sleepsAt, units);
RECORD(Sample::Inhabitants, people);
RECORD(Sample::Said, userNo, userName, userIconID, messageType, message, messageOption, timestamp);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// Marks the entry for a person's first unit, whatever its element; the other entries use 1 to 4.
constexpr int32_t AnyElement = 255;

NwoSupportCharacter Lend(const Person::Unit& source, int32_t element) {
    NwoSupportCharacter lent;
    lent.element = element;
    lent.character = MakeUnit(source);
    // The one form that they have.
    lent.destiny_bonus_character1 = NwoDestinyBonusCharacter{lent.character.char_id, lent.character.level, lent.character.potential};
    lent.weapon_symbol = MakeSymbol(source.weapon, source.level);
    lent.soul_symbol = MakeSymbol(source.soul, source.level);
    return lent;
}

// What most carry comes first.
template <class Pick>
List<uint32_t> Rank(const std::vector<Person>& people, Pick pick) {
    std::map<uint32_t, int> counts;
    for (const Person& person : people)
        for (const Person::Unit& unit : person.units)
            if (uint32_t id = unit.*pick) ++counts[id];
    std::vector<std::pair<int, uint32_t>> order;
    // The negative count makes an ascending sort put the largest first, with ties going to the
    // lower id. If 7 is carried three times and 5 and 9 twice, the order is 7, 5, 9.
    for (auto [id, count] : counts) order.emplace_back(-count, id);
    std::ranges::sort(order);
    List<uint32_t> ranking;
    ranking.present = true;
    for (auto [count, id] : order) ranking.push_back(id);
    return ranking;
}

// Who fought there lately.
std::vector<Person> GetFighters(int32_t quest) {
    constexpr int Fighters = 40;
    std::vector<Person> fighters;
    // No time goes into the draw, so a quest keeps the same fighters. The same person can be drawn
    // more than once and then counts more than once in the rankings.
    for (int i = 0; i < Fighters; ++i) fighters.push_back(GetPerson(FirstPerson + uint32_t(Draw(quest, i) % PeopleCount)));
    return fighters;
}

List<NwoUseRateRankingUnit> Number(const List<uint32_t>& ranking) {
    List<NwoUseRateRankingUnit> places;
    places.present = true;
    for (uint32_t id : ranking) places.push_back({.target_id = id, .rank = uint32_t(places.size() + 1)});
    return places;
}

}  // namespace

const std::vector<Person>& People() { return World<Inhabitants>().people; }

NwoCharacter MakeUnit(const Person::Unit& source) {
    NwoCharacter unit;
    unit.char_id = int32_t(source.unit);
    unit.level = source.level;
    unit.rarelity = source.rarity;
    // Whole-number division: level 9 gives 1 and level 45 gives 5. It is set before GetStrengths
    // is handed the unit.
    unit.ability = 1 + source.level / 10;
    unit.strength_value_list = GetStrengths(unit);
    TellEventStrengths(unit);
    return unit;
}

Maybe<NwoSymbol> MakeSymbol(uint32_t id, int32_t ownerLevel) {
    if (id == 0) return {};
    NwoSymbol symbol;
    symbol.symbol_id = int32_t(id);
    // A quarter of the owner's level, kept within 1 to 10: level 3 gives 1, level 30 gives 7 and
    // level 80 gives 10.
    symbol.level = std::clamp(ownerLevel / 4, 1, 10);
    symbol.strength_value_list = GetStrengths(symbol);
    return symbol;
}

bool Person::IsAwake(int64_t at) const {
    const int64_t hour = at / Hour % 24;
    // The second case is for a day that runs past midnight. With wakesAt 20 and sleepsAt 4, hours
    // 23 and 2 are awake and 12 is not. Equal hours mean awake all day, which agrees with the 24
    // hours in GetLastLogin.
    return wakesAt < sleepsAt ? hour >= wakesAt && hour < sleepsAt : hour >= wakesAt || hour < sleepsAt;
}

// People look in while they are up; asleep, they were last here when they went to bed.
int64_t Person::GetLastLogin() const {
    // Shifting back by wakesAt before rounding down to a day finds the latest waking. For someone
    // who gets up at 7, a call at 5 in the morning gives 7 o'clock of the day before.
    const int64_t day = (Now() - wakesAt * Hour) / Day * Day + wakesAt * Hour;  // since they got up
    const int64_t awake = (sleepsAt > wakesAt ? sleepsAt - wakesAt : sleepsAt + 24 - wakesAt) * Hour;
    // Between 0 and 1799, and drawn anew with each stretch of 1800, so it holds still in between.
    // The max below keeps the visit from falling before they got up.
    const int64_t sinceVisit = int64_t(Draw(rank, Now() / 1800) % 1800);
    return std::max(day, std::min(Now(), day + awake) - sinceVisit);
}

NwoSupportUser GetSupport(const Player& player, uint32_t profileId) {
    const Person person = GetPerson(profileId);
    NwoSupportUser user;
    user.profile_id = profileId;
    user.name = person.name;
    user.rank = person.rank;
    user.last_login_at = person.GetLastLogin();
    user.follow_state = GetFollowState(player, user.profile_id);
    // The first unit must come first: GetSupports reads entry 0 to decide the side.
    user.support_character_list.push_back(Lend(person.units.at(0), AnyElement));
    // An element for which the person has no unit gets no entry, so the list holds one to five.
    // The first unit can appear a second time under its own element.
    for (int32_t element = 1; element <= 4; ++element) {
        auto known = std::ranges::find_if(person.units,
                                          [&](const Person::Unit& unit) { return Row(Accessor::Character, unit.unit).element == element; });
        if (known != person.units.end()) user.support_character_list.push_back(Lend(*known, element));
    }
    return user;
}

// Who may help changes every hour; friends always do.
List<NwoSupportUser> GetSupports(const Player& player) {
    constexpr size_t Strangers = 7;
    std::vector<std::pair<uint64_t, uint32_t>> order;
    // The hour and the player's own number go into the draw, so each player gets an order of their
    // own that changes hourly.
    auto add = [&](uint32_t number) { order.emplace_back(Draw(number - FirstPerson, Now() / Hour, Self(player)), number); };
    for (size_t place = 0; place < People().size(); ++place) add(FirstPerson + uint32_t(place));
    // Friends among People() are already in the order, and adding them again would list them
    // twice.
    for (uint32_t number : player.friends)
        if (number - FirstPerson >= People().size() && IsPerson(number)) add(number);
    std::ranges::sort(order);
    List<NwoSupportUser> users;
    users.present = true;
    size_t strangers = 0;
    // For a friend the || stops before strangers++, so friends do not use up any of the seven
    // places.
    for (auto [chance, number] : order)
        if (std::ranges::count(player.friends, number) || strangers++ < Strangers) users.push_back(GetSupport(player, number));
    // First those who may stand on the side with which the player begins.
    const ArmyId side = ArmyId(player.state.party_list.empty() ? 0 : player.state.party_list[0].side_priority);
    // Nobody is dropped, and the stable partition keeps the drawn order within both groups.
    std::stable_partition(users.begin(), users.end(), [side](const NwoSupportUser& user) {
        const auto army = ArmyId(Row(Accessor::Character, uint32_t(user.support_character_list[0].character.char_id)).army);
        return army == ArmyId::Neutral || army == side;
    });
    return users;
}

NwoFriendProfile GetProfile(const Player& player, uint32_t profileId) {
    using Api = ApiFriendSearch;
    if (profileId == Self(player)) Refuse(Api::ERROR_OWN_PROFILE_ID, "This is your own player ID.");
    if (!IsPerson(profileId)) Refuse(Api::ERROR_NONEXISTENT_PROFILE_ID, "Nobody has this player ID.");
    const Person person = GetPerson(profileId);
    NwoFriendProfile profile;
    profile.follow_state = GetFollowState(player, profileId);
    profile.profile_id = profileId;
    profile.name = person.name;
    profile.rank = person.rank;
    profile.avator_character_id = person.units.at(0).unit;
    profile.profile_comment = person.comment;
    profile.last_login_at = person.GetLastLogin();
    // The extra word 1 or 2 gives each count its own draw, and the + 5 keeps the divisor above
    // zero at rank 0. At rank 10 this gives 0 to 14 followed and 0 to 34 followers.
    profile.follow_count = int32_t(Draw(profileId, 1) % uint64_t(person.rank + 5));
    profile.follower_count = int32_t(Draw(profileId, 2) % uint64_t(3 * person.rank + 5));
    profile.participating_guild_list.present = true;
    for (const Guild& guild : GetGuildsOf(player, profileId)) profile.participating_guild_list.push_back(guild.data);
    return profile;
}

// The player's profile names a unit by its id in char_list, while the result is that unit's
// char_id. It is 0 if the unit is not in the list.
int32_t GetPicture(const Player& player) {
    const auto avatar =
        std::ranges::find(player.state.char_list, int32_t(player.state.user_profile.avator_character_id), &NwoCharacter::id);
    return avatar == player.state.char_list.end() ? 0 : avatar->char_id;
}

static void Say(Chat& chat, const std::string& room, Said said, int64_t at) {
    said.timestamp = WebNetwork::Utility::ToLocalTime(at).ToString("yyyy-MM-ddTHH:mm:ss");
    chat.AddMessage(room, JsonMapper::ToJson(said));
}

void Say(Chat& chat, const std::string& room, uint32_t who, int64_t at, std::string text, int32_t type, std::string option) {
    const Person person = GetPerson(who);
    Say(chat, room, {std::to_string(who), person.name, std::to_string(person.units.at(0).unit), type, std::move(text), std::move(option)},
        at);
}

void Say(Chat& chat, const std::string& room, const Player& player, std::string text, int32_t type, std::string option) {
    Say(chat, room,
        {player.GetNumber(), player.state.user_data.name, std::to_string(GetPicture(player)), type, std::move(text), std::move(option)},
        Now());
}

static const Feature people([](Game& game) {
    game.On<ApiFriendSearch>([](Player* player, const ApiFriendSearch::Request& request, ApiFriendSearch::Response& reply) {
        reply.replace.present = true;
        reply.replace.profile_data = GetProfile(*player, request.profile_id);
    });
    game.On<ApiQuestSupportlist>([](Player* player, const ApiQuestSupportlist::Request& request, ApiQuestSupportlist::Response& reply) {
        if (!player->FindQuest(uint32_t(request.quest_id))) throw Refusal{ApiCore::ERROR_VALIDATION};
        // The list is marked present before the quest is looked up, so a quest that hides helpers
        // is answered with an empty list.
        reply.replace.present = reply.replace.support_user_list.present = true;
        if (!Row(Accessor::Quest, uint32_t(request.quest_id)).friendSupportListBlind)
            reply.replace.support_user_list = GetSupports(*player);
        // The start of the current hour, in step with the draw in GetSupports: at 13:47 it is
        // 13:00.
        reply.replace.last_lottery_at = Now() / Hour * Hour;
    });
    game.On<ApiQuestUsedranking>([](Player*, const ApiQuestUsedranking::Request& request, ApiQuestUsedranking::Response& reply) {
        // Drawn once, so that all three rankings speak of the same fighters.
        const std::vector<Person> fighters = GetFighters(request.quest_id);
        reply.replace.present = true;
        reply.replace.character_id_list = Rank(fighters, &Person::Unit::unit);
        reply.replace.weapon_symbol_id_list = Rank(fighters, &Person::Unit::weapon);
        reply.replace.soul_symbol_id_list = Rank(fighters, &Person::Unit::soul);
    });
    game.On<ApiPartyUserateranking>([](Player*, const ApiPartyUserateranking::Request&, ApiPartyUserateranking::Response& reply) {
        auto& ranking = reply.replace.use_rate_ranking_set;
        reply.replace.present = ranking.present = true;
        ranking.character_ranking = Number(Rank(People(), &Person::Unit::unit));
        ranking.weapon_symbol_ranking = Number(Rank(People(), &Person::Unit::weapon));
        ranking.soul_symbol_ranking = Number(Rank(People(), &Person::Unit::soul));
    });
});

}  // namespace Orvane::Sample
