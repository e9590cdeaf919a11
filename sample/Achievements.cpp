// Achievements: those of a day, of a week, and lasting ones. The table says what each asks for and gives.
#include "net/api/Achievement.h"

#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"

namespace Orvane::Sample {

// A goal's id and a time, used both for rewards received and for goals seen. Entries need no
// clearing at a new day or week, since FindTime passes over those older than the running period.
struct Receipt {
    uint32_t id = 0;
    int64_t at = 0;
};
struct Progress {
    uint32_t id = 0, progress = 0;
};
// Each list holds at most one entry per goal: whoever adds to `received` or `seen` erases the old
// entry first, and TellNews looks before it inserts.
struct Receipts {
    std::vector<Receipt> received, seen;
    std::vector<Progress> told;  // how far the player knows to be
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Receipt, id, at);
RECORD(Sample::Progress, id, progress);
RECORD(Sample::Receipts, received, seen, told);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// These are compared with `termType` in the table, so their numbers must stay as the table has
// them: Lasting is 2, Weekly 3.
enum Term : uint32_t { Daily = 1, Lasting, Weekly };
enum State : uint32_t { Completed = 1, InProgress, Received };
enum Trophy : uint32_t { Copper = 1, Silver, Gold };

const Part<Receipts> receipts("achievements");

// Lasting goals start at 0, so that a receipt of whatever age still counts for them.
int64_t GetStart(const ACHIEVEMENT& goal) { return goal.termType == Daily ? GetToday() : goal.termType == Weekly ? GetThisWeek() : 0; }

// 0 stands for "not in this period". A daily goal received yesterday gives 0 today and can be
// earned again.
int64_t FindTime(const std::vector<Receipt>& list, const ACHIEVEMENT& goal) {
    for (const Receipt& one : list)
        if (one.id == goal.uid && one.at >= GetStart(goal)) return one.at;
    return 0;
}

NwoAchievement Tell(const Player& player, const ACHIEVEMENT& goal) {
    NwoAchievement told;
    told.achievement_id = goal.uid;
    told.threshold = uint32_t(goal.parameters[0]);
    // The cap is applied in 64 bits, before the cast, so a large count cannot wrap: 7 of 5 is told
    // as 5.
    told.progress =
        uint32_t(std::min<int64_t>(GetProgress(player, goal.category, uint32_t(goal.parameters[1]), GetStart(goal)), told.threshold));
    told.received_time = FindTime(receipts(player).received, goal);
    // Received wins over Completed, as the progress still stands at the threshold after the reward
    // was taken.
    told.state = told.received_time ? Received : told.progress >= told.threshold ? Completed : InProgress;
    if (goal.termType != Lasting)
        told.challenge_time_limit = told.receipt_time_limit = GetStart(goal) + (goal.termType == Daily ? Day : Week);
    told.is_new = told.state == Completed && FindTime(receipts(player).seen, goal) == 0;
    return told;
}

// What has been reached since the last answer, and how far a day's goals have come.
void TellNews(Player& player, ResponseCore& reply) {
    std::vector<Progress>& told = receipts(player).told;
    // Read before the loop fills the list. A player without records only gets them written down,
    // with no flood of notices.
    const bool isFirst = told.empty();
    for (const ACHIEVEMENT& goal : Rows(Accessor::Achievement)) {
        if (goal.uid == 0) continue;
        NwoAchievement now = Tell(player, goal);
        auto before = std::ranges::find(told, goal.uid, &Progress::id);
        // The insertion may move the list's storage, so the iterator is taken anew from its
        // result.
        if (before == told.end()) before = told.insert(told.end(), {goal.uid, 0});
        // The exchange stands first, so the new progress is stored even when nothing is told.
        // After a new day has brought 3 down to 0, reaching 1 is news again.
        const bool isNews = now.progress > std::exchange(before->progress, now.progress) && now.state != Received;
        // Weekly and lasting goals are told only on completion, and just once: progress is capped,
        // so another deed leaves 5 at 5, which is no rise.
        if (isNews && !isFirst && (now.state == Completed || goal.termType == Daily)) reply.notice_achievement.push_back(std::move(now));
    }
    reply.notice_achievement.present = !reply.notice_achievement.empty();
}

// Adds to whatever the reply's counters hold, so it is called once per answer, after the rewards
// have been received.
template <class Reply>
void CountTrophies(const Player& player, Reply& reply) {
    for (const ACHIEVEMENT& goal : Rows(Accessor::Achievement)) {
        if (goal.termType != Lasting || !FindTime(receipts(player).received, goal)) continue;
        reply.gold_trophy += goal.trophy == Gold;
        reply.silver_trophy += goal.trophy == Silver;
        reply.copper_trophy += goal.trophy == Copper;
    }
}

// Both checks come before the first change, so a refused goal leaves the player as they were. The
// returned row lets callers list the reward.
const ACHIEVEMENT& Receive(Player& player, uint32_t id, Gains& gains) {
    const ACHIEVEMENT& goal = Row(Accessor::Achievement, id);
    if (goal.uid == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    // Refuses goals still in progress as well as those already received. An id that stands twice
    // in one bulk request therefore fails the second time.
    if (Tell(player, goal).state != Completed)
        Refuse(ApiAchievementReceived::ERROR_RECEIPT_TIME_LIMIT_EXCEEDED, "This reward can no longer be received.");
    std::vector<Receipt>& received = receipts(player).received;
    std::erase_if(received, [&](const Receipt& one) { return one.id == id; });
    received.push_back({id, Now()});
    player.Give(goal.itemId, goal.itemNum, gains);
    // Receiving counts as a deed itself, under its own category.
    Count(player, ACHIEVEMENTCATEGORY::AchievementComplete, id);
    return goal;
}

const Feature achievements([](Game& game) {
    // Runs after the answer, so that it sees the progress made by the request just handled.
    game.afterAnswer.push_back(TellNews);
    game.On<ApiAchievementCurrentinfo>([](Player* player, ApiAchievementCurrentinfo::Response& reply) {
        reply.replace.present = reply.replace.achievement_list.present = true;
        for (const ACHIEVEMENT& goal : Rows(Accessor::Achievement))
            if (goal.uid) reply.replace.achievement_list.push_back(Tell(*player, goal));
        CountTrophies(*player, reply.replace);
    });
    game.On<ApiAchievementReceived>(
        [](Player* player, const ApiAchievementReceived::Request& request, ApiAchievementReceived::Response& reply) {
            Gains gains;
            const ACHIEVEMENT& goal = Receive(*player, request.achievement_id, gains);
            gains.Tell(reply);
            reply.replace.present = true;
            reply.replace.reward_item_list = {MakeItem(goal.itemId, goal.itemNum)};
            // Told after Receive, so the goal goes out as Received and with its time.
            reply.update.achievement_list = {Tell(*player, goal)};
            CountTrophies(*player, reply.update);
        });
    game.On<ApiAchievementBulkreceived>(
        [](Player* player, const ApiAchievementBulkreceived::Request& request, ApiAchievementBulkreceived::Response& reply) {
            Gains gains;
            auto& replace = reply.replace;
            replace.present = true;
            for (uint32_t id : request.achievement_ids) {
                const ACHIEVEMENT& goal = Receive(*player, id, gains);
                auto& rewards = goal.termType == Daily    ? replace.daily_reward_item_list
                                : goal.termType == Weekly ? replace.limited_reward_item_list
                                                          : replace.permanently_reward_item_list;
                rewards.push_back(MakeItem(goal.itemId, goal.itemNum));
                reply.update.achievement_list.push_back(Tell(*player, goal));
            }
            // Gains are gathered over all ids and told once, after the loop.
            gains.Tell(reply);
            CountTrophies(*player, reply.update);
        });
    game.On<ApiAchievementConfirmed>([](Player* player, const ApiAchievementConfirmed::Request& request, ResponseCore&) {
        std::vector<Receipt>& seen = receipts(*player).seen;
        for (uint32_t id : request.achievement_ids) {
            // The old entry goes, as its time may lie before the running period, where FindTime
            // would no longer count it.
            std::erase_if(seen, [&](const Receipt& one) { return one.id == id; });
            seen.push_back({id, Now()});
        }
    });
});

}  // namespace

NwoSidemenuNotice SumUpAchievements(const Player& player) {
    NwoSidemenuNotice sum;
    for (const ACHIEVEMENT& goal : Rows(Accessor::Achievement)) {
        if (goal.uid == 0) continue;
        const uint32_t state = Tell(player, goal).state;
        sum.is_achievement_completed |= state == Completed;
        if (goal.termType != Daily) continue;
        ++sum.daily_acievement_threshold;
        // Received goals count as progress, too. With three daily goals, one in each state, the
        // sum reads 2 of 3.
        sum.daily_acievement_progress += state != InProgress;
        sum.can_receive_daily_achievement_allclear |= state == Completed;
    }
    return sum;
}

}  // namespace Orvane::Sample
