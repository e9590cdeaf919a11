/*
 * Keeps two records for each player, a box of presents and the marks of their visits, and turns
 * logins, ranks and passes into gifts. `SendPresent` fills the box, and the present endpoints move
 * its contents to the player and into a history. The login handler opens doors by rank, settles
 * the pass and then, on the first login of a calendar day, gives that day's bonuses. It calls
 * `OpenDoors` before it reads the saved pass days, since that call may save some. Calendar days
 * turn at midnight but pass days at five, so the two must not be mixed.
 */
#include "sample/Gifts.h"

#include "net/api/Home.h"
#include "net/api/Present.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/System.h"

namespace Orvane::Sample {

struct PresentBox {
    List<NwoPresent> presents;         // oldest first
    List<NwoPresentHistory> received;  // newest first
    uint32_t lastId = 0;
};

// `lastDay` counts whole days (`Now() / Day`) and is 0 before the first login, while `passEnd` and
// `returnedAt` are moments like `Now()`.
struct Visits {
    int64_t lastDay = 0;
    int32_t logins = 0;
    int32_t greetedRank = 1;  // whose gifts have come
    int64_t passEnd = 0;
    int32_t givenPassDays = 0;  // which begin at the next login, where clients learn of them
    int64_t returnedAt = 0;
};

// What invites to whatever opens at a rank (sample/world/gifts.json).
struct Invitation {
    int32_t rank = 0;
    NwoItem item;
    Text message;
    int32_t passDays = 0;
};

struct GiftList {
    std::vector<Invitation> invitations;
    NwoLoginBonus firstLogins, logins;  // counted in logins, so that nobody loses a day; the latter begin again and again
    NwoLoginBonus birthday, anniversary, pass;
    List<NwoItem> missedDay;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::PresentBox, presents, received, lastId);
RECORD(Sample::Visits, lastDay, logins, greetedRank, passEnd, givenPassDays, returnedAt);
RECORD(Sample::Invitation, rank, item, message, passDays);
RECORD(Sample::GiftList, invitations, firstLogins, logins, birthday, anniversary, pass, missedDay);
}  // namespace Orvane

namespace Orvane::Sample {

static const Part<PresentBox> presentBox("presents");
static const Part<Visits> visits("visits");

// --- Presents

void SendPresent(Player& player, uint32_t itemId, int64_t num, std::string_view message) {
    PresentBox& box = presentBox(player);
    NwoPresent& present = box.presents.emplace_back();
    // Raised before use and not lowered when a present leaves, so ids begin at 1 and a late
    // request can't hit a newer present.
    present.present_id = ++box.lastId;
    present.present_item = MakeItem(itemId, num);
    present.character_level = present.symbol_level = present.zenbel_level = 1;
    present.message = message;
    present.distribution_date = Now();
    present.is_new = true;
}

bool HasPresents(const Player& player) { return !presentBox(player).presents.empty(); }

static const Feature presents([](Game& game) {
    game.On<ApiPresentList>([](Player* player, ApiPresentList::Response& reply) {
        reply.replace.present = reply.replace.present_list.present = true;
        reply.replace.present_list = presentBox(*player).presents;
    });
    game.On<ApiPresentHistory>([](Player* player, ApiPresentHistory::Response& reply) {
        reply.replace.present = reply.replace.present_history_list.present = true;
        reply.replace.present_history_list = presentBox(*player).received;
    });
    game.On<ApiPresentConfirmed>([](Player* player, const ApiPresentConfirmed::Request& request, ResponseCore&) {
        for (NwoPresent& present : presentBox(*player).presents)
            if (std::ranges::count(request.target_present_ids, present.present_id)) present.is_new = false;
    });
    game.On<ApiPresentReceive>([](Player* player, const ApiPresentReceive::Request& request, ApiPresentReceive::Response& reply) {
        PresentBox& box = presentBox(*player);
        Gains gains;
        for (uint32_t id : request.target_present_ids) {
            auto present = std::ranges::find(box.presents, id, &NwoPresent::present_id);
            if (present == box.presents.end()) continue;  // it was asked for twice
            // A present without room stays in the box and out of the reply, while the others are
            // still taken.
            if (!player->HasRoomFor(present->present_item.item_id, present->present_item.num)) continue;
            player->Give(present->present_item.item_id, present->present_item.num, gains);
            // Copied into the reply twice before the erase below, which ends the iterator's life.
            reply.delete_.present_list.push_back(*present);
            reply.insert.insert_present_history_list.push_back({.present_data = *present, .receipt_date = Now()});
            box.presents.erase(present);
        }
        reply.delete_.present = true;
        // The whole batch goes to the front in the order of the request: taking 4 and 5 with a
        // history of 3, 2 leaves 4, 5, 3, 2.
        box.received.insert(box.received.begin(), reply.insert.insert_present_history_list.begin(),
                            reply.insert.insert_present_history_list.end());
        const auto most = size_t(Row(Accessor::Constant, CONSTANT::PresentHistoryListMax).value);
        // The oldest stand at the end, so cutting there drops them first.
        if (box.received.size() > most) box.received.resize(most);
        gains.Tell(reply);
    });
});

// --- Doors

constexpr int64_t Morning = 5 * Hour;
// The last five o'clock that has passed. At 03:00 of day 10, 238 hours / 24 gives 9, so the day
// began at 05:00 of day 9; at 06:00 it is 05:00 of day 10.
static int64_t GetDayStart() { return (Now() - Morning) / Day * Day + Morning; }

// Whoever has had one is asked once whether they want another.
static void SetPassDays(Player& player, int32_t days) {
    ApiUserLogin::Replace& state = player.state;
    // Stores the new count and compares the old one in the same step. Both are 0 only for somebody
    // who had no pass and gets none, and they are not asked.
    if (std::max(days, std::exchange(state.vip_days, days)) == 0) return;
    state.vip_type = 2;
    state.show_pass_dialog = days == 0;
}

static void TellPassDays(Player& player) {
    // An end that lies behind gives a negative number, which counts as 0 days.
    SetPassDays(player, int32_t(std::max<int64_t>(0, (visits(player).passEnd - GetDayStart()) / Day)));
}

void ExtendPass(Player& player, int32_t days) {
    int64_t& end = visits(player).passEnd;
    // New days follow those still left: 30 more on top of 2 make 32. After a pass has run out they
    // count from the start of the current day, not from the old end.
    end = std::max(end, GetDayStart()) + days * Day;
    TellPassDays(player);
}

void SellPass(Player& player, int32_t days) {
    if (!HasPass(player)) {  // today's login is over, even where the day that passes count has yet to begin
        const NwoItem& today = World<GiftList>().pass.reward_list.at(0);
        SendPresent(player, today.item_id, today.num, "For the first day of your pass.");
        // Before five, `GetDayStart` still lies on yesterday. At 03:00 of day 10, 30 days would
        // end on day 39; the extra one makes it day 40, as for a pass sold at noon.
        days += Now() % Day < Morning;
    }
    ExtendPass(player, days);
}

int64_t GetPassEnd(const Player& player) { return visits(player).passEnd; }
bool HasPass(const Player& player) { return GetPassEnd(player) > Now(); }

bool TakePassEnd(Player& player) {
    // `SetPassDays` puts `vip_days` to 0, so a second call returns false here.
    if (player.state.vip_days == 0 || HasPass(player)) return false;
    SetPassDays(player, 0);
    return true;
}

List<int32_t> OpenDoors(Player& player) {
    ApiUserLogin::Replace& state = player.state;
    const int32_t rank = state.user_data.rank;
    List<int32_t> opened;
    opened.present = true;
    int32_t flag = 0;
    for (const SYSTEMRELEASEFLAG& door : Rows(Accessor::SystemReleaseFlag)) {
        // The id is the row's place in the table, so it has to be counted for skipped rows too.
        const int32_t id = flag++;
        if (door.releaseLevel == 0 || door.releaseLevel > rank || std::ranges::count(state.release_id_list, id)) continue;
        state.release_id_list.push_back(id);
        opened.push_back(id);
    }
    int32_t& greeted = visits(player).greetedRank;
    for (const Invitation& invitation : World<GiftList>().invitations) {
        // Sends what lies above the last greeted rank and up to the present one: from 5 to 8 come
        // those of 6, 7 and 8. As `greetedRank` begins at 1, an invitation for rank 1 would not be
        // sent.
        if (invitation.rank <= greeted || invitation.rank > rank) continue;
        if (invitation.item.item_id) SendPresent(player, invitation.item.item_id, invitation.item.num, invitation.message);
        visits(player).givenPassDays += invitation.passDays;
    }
    // Raised only after the loop, so that several invitations of one rank all come.
    greeted = std::max(greeted, rank);
    return opened;
}

// --- Logins

void ExpectToday(const Player& player) {
    const int64_t day = visits(player).lastDay;
    // Nobody is sent away during a battle, nor before their first counted login, when `day` is 0.
    if (player.battle.isOver && day && day != Now() / Day)
        throw Refusal{ApiHomeNotice::ERROR_DATE_HAS_BEEN_CHANGED, WEBAPICONTROLCODE::ControlCodeReturnToHomeNavi};
}
int64_t GetReturn(const Player& player) { return visits(player).returnedAt; }

// `login` counts from 1, and one beyond the list makes `at` throw. The bonus is taken by value, as
// its `login_count` is set for this player alone.
static void GiveToday(Player& player, NwoLoginBonus bonus, int32_t login) {
    const NwoItem& today = bonus.reward_list.at(size_t(login) - 1);
    Gains gains;
    player.Give(today.item_id, today.num, gains);
    bonus.login_count = login;
    player.state.login_bonus_list.push_back(std::move(bonus));
}

void GiveBirthday(Player& player) { GiveToday(player, World<GiftList>().birthday, 1); }

static const Feature logins([](Game& game) {
    game.atLogin.push_back([&game](Player& player) {
        Visits& visit = visits(player);
        const bool isSettled = visit.lastDay == 0 && (game.server.beginning == Server::Beginning::Settled ||
                                                      game.server.beginning == Server::Beginning::Veteran);  // they have had today's
        // Has to come before `OpenDoors`: the doors still open, but no invitations for the ranks
        // below are sent.
        if (isSettled) visit.greetedRank = player.state.user_data.rank;
        player.state.newly_added_level_release_id_list = OpenDoors(player);
        TellPassDays(player);
        if (visit.givenPassDays) ExtendPass(player, std::exchange(visit.givenPassDays, 0));
        // Days strictly between both logins: from day 10 to day 13 it is 2. A first login has
        // missed none.
        const int64_t today = Now() / Day, missed = visit.lastDay ? today - visit.lastDay - 1 : 0;
        // A second login on one day still gets its doors and pass days above, but no more gifts.
        if (visit.lastDay == today) return;
        visit.lastDay = today;
        if (missed >= 7) visit.returnedAt = today * Day;
        Count(player, ACHIEVEMENTCATEGORY::LoginDays);
        if (isSettled) return;

        constexpr int32_t Anniversary = 30;
        const GiftList& gifts = World<GiftList>();
        const auto length = int32_t(gifts.logins.reward_list.size());
        ++visit.logins;
        if (visit.logins <= int32_t(gifts.firstLogins.reward_list.size())) GiveToday(player, gifts.firstLogins, visit.logins);
        // Goes around the list, which needs at least one entry: with 10 rewards, login 10 takes
        // the 10th and login 11 the first again.
        GiveToday(player, gifts.logins, (visit.logins - 1) % length + 1);
        // A full round brings a week of pass, added before the check below so that today's pass
        // gift comes as well.
        if (visit.logins % length == 0) ExtendPass(player, 7);
        if (visit.logins % Anniversary == 0) GiveToday(player, gifts.anniversary, 1);
        if (HasPass(player)) GiveToday(player, gifts.pass, 1);

        // Whoever stayed away finds some of what was missed.
        constexpr int64_t MostMissedDays = 3;
        // Five missed days count as three, so an item with a `num` of 2 arrives as 6.
        if (missed > 0)
            for (const NwoItem& item : gifts.missedDay)
                SendPresent(player, item.item_id, item.num * std::min(missed, MostMissedDays), "It waited for you.");
    });
});

}  // namespace Orvane::Sample
