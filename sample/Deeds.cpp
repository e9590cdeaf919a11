/*
 * Keeps a tally of each player's deeds by day and answers how far a goal has come. Count adds to
 * the tally, which lives in the player's "deeds" part, and GetProgress sums it from a given moment
 * on. Some goals skip the tally and are read from the player's present state.
 */
#include "sample/Deeds.h"

#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Quest.h"

namespace Orvane::Sample {

// One deed done to one `what` on one day, numbered from the epoch. Day 0 holds the sum of all days
// too old to be kept apart.
struct DeedCount {
    uint32_t deed = 0, what = 0;
    int64_t day = 0, times = 0;
};
struct Deeds {
    std::vector<DeedCount> counts;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::DeedCount, deed, what, day, times);
RECORD(Sample::Deeds, counts);
}  // namespace Orvane

namespace Orvane::Sample {

// Renumber looks this part up by the same name, so the two must change together.
static const Part<Deeds> deeds("deeds");

void Count(Player& player, uint32_t deed, uint32_t what, int64_t times) {
    constexpr int64_t LongestSeason = 35;  // in days; what is older counts for lasting goals alone
    std::vector<DeedCount>& counts = deeds(player).counts;
    const int64_t today = Now() / Day;
    auto isSame = [&](const DeedCount& one) { return one.deed == deed && one.what == what; };
    auto known = std::ranges::find_if(counts, [&](const DeedCount& one) { return isSame(one) && one.day == today; });
    if (known != counts.end()) {
        known->times += times;
        return;
    }
    DeedCount old{.deed = deed, .what = what};
    // Runs only at a pair's first deed of a day. On day 20000, entries up to day 19965 are folded
    // into `old`, the earlier sum of day 0 among them, so one such sum remains.
    std::erase_if(counts, [&](const DeedCount& one) {
        if (!isSame(one) || one.day > today - LongestSeason) return false;
        old.times += one.times;
        return true;
    });
    if (old.times) counts.push_back(old);
    counts.push_back({deed, what, today, times});
}

// `since` bears on tallied deeds alone; goals read from the state ignore it.
int64_t GetProgress(const Player& player, uint32_t category, uint32_t what, int64_t since) {
    using Category = ACHIEVEMENTCATEGORY;
    const ApiUserLogin::Replace& state = player.state;
    // Days count whole, by their start: a `since` at noon leaves out that day. The sum of day 0
    // counts only if `since` is 0 or less.
    auto sum = [&](uint32_t deed, const std::function<bool(uint32_t of)>& isMeant) {
        int64_t times = 0;
        for (const DeedCount& one : deeds(player).counts)
            if (one.deed == deed && one.day * Day >= since && isMeant(one.what)) times += one.times;
        return times;
    };
    auto quest = [](uint32_t id) -> const QUEST& { return Row(Accessor::Quest, id); };
    switch (category) {
        case Category::PlayerRank: return state.user_data.rank;
        case Category::CharacterKnown:
            return std::ranges::count(state.character_base_list, true, &NwoCharacterBase::is_got_character);  // not their other forms
        case Category::ChapterClear:
            return what ? std::ranges::count(state.clear_chapter_id_list, what) : int64_t(state.clear_chapter_id_list.size());
        case Category::FollowState: return int64_t(player.friends.size() + player.followed.size());
        case Category::GuildParticipate: return int64_t(GetOwnGuilds(player).size());
        case Category::ClearAnyQuestCount: return sum(Category::QuestClear, [](uint32_t) { return true; });
        case Category::QuestClearByCategory: return sum(Category::QuestClear, [&](uint32_t id) { return quest(id).questType == what; });
        case Category::QuestClearCountByGroup:
            return sum(Category::QuestClear, [&](uint32_t id) { return quest(id).specialQuestCondition == what; });  // of an event
        // Here the category is itself the deed's number, and a `what` of 0 takes in everything.
        default: return sum(category, [&](uint32_t of) { return what == 0 || of == what; });
    }
}

}  // namespace Orvane::Sample
