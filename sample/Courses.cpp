/*
 * Runs the courses: a player agrees on a battle, begins it and reports its end, round after round,
 * until the series is complete or given up and its total may become the season's best. All of this
 * lives in the player's CourseProgress. A battle id other than 0 means that a battle is agreed on
 * or has begun, and the list of rounds is the series so far. Turn brings that record into the
 * present season, and code that reads or adds to its best score or deeds relies on this having
 * happened. EndSeries closes a series and leaves its result for the lobby to tell. The other
 * players are not stored: their scores are worked out from the time, and the player is ranked
 * among them.
 */
#include "sample/Courses.h"

#include "battle/results/FinishLog.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "net/api/Ant.h"
#include "net/api/AntDebug.h"
#include "sample/Deeds.h"
#include "sample/GainBoost.h"
#include "sample/Game.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Achievement.h"
#include "tables/Ant.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane::Sample {

// Experience that a battle has earned but the player has not received yet. It is paid by
// TellExperience, at the next login or when the next battle is agreed on.
struct Untold {
    int32_t experience = 0;
};

// What sample/world/courses.json says.
struct CourseWorld {
    List<uint32_t> courseFields;  // another one each season
    uint32_t courseChest = 0;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Untold, experience);
RECORD(Sample::CourseWorld, courseFields, courseChest);
RECORD(Sample::CourseBattle, id, course, party, boost, key, rival, own, enemy);
RECORD(Sample::PastCourses, season, score, party);
RECORD(Sample::CourseProgress, best, battle, season, rounds, cards, winsInARow, result, isFailure, hasFinishedBeginners, deeds, rewarded,
       bestParty, record, past, rewardedOn, renewedOn);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<CourseProgress> progress("courses");
const Part<Untold> untold("untold");

// The amount is set to 0 while it is taken, so a second call gives nothing more.
void TellExperience(Player& player) {
    if (const int32_t points = std::exchange(untold(player).experience, 0)) player.AddExperience(points);
}

// A card has status 0 until it is chosen for a battle. It is then Active, and AddRound makes it
// Used when that battle ends; a used card can't be chosen again in the series.
constexpr int32_t Active = 1, Used = 2;  // cards

struct Mission {
    uint32_t id;  // 0: all of the others
    const char* text;
    // Also the index into the player's list of deeds. The mission with id 0 carries CourseDeeds,
    // the length of that list, which is not looked up.
    CourseDeed deed;
    uint32_t target, item, num;
};
// The target of the last mission is the number of missions above it, so it has to change whenever
// one is added or removed.
constexpr Mission Missions[] = {
    {1, "Fight 3 battles", BattlesFought, 3, CourseCoin, 5},
    {2, "Win 6 battles", BattlesWon, 6, CourseCoin, 5},
    {3, "Win 2 battles without losing anybody", PerfectWins, 2, CourseCoin, 5},
    {4, "Defeat 60 characters", RivalsFelled, 60, CourseCoin, 5},
    {5, "Finish 4 series", SeriesFinished, 4, CourseCoin, 10},
    {6, "Score 100,000 points", PointsMade, 100000, CourseCoin, 10},
    {0, "", CourseDeeds, 6, FreePoints, 20},
};

// First place, last place, item and number. The bands follow each other without a gap, and the
// last one has 0 in place of a last place.
constexpr Prize Prizes[] = {
    {1, 1, CourseCoin, 100}, {2, 3, CourseCoin, 60}, {4, 10, CourseCoin, 40}, {11, 100, CourseCoin, 20}, {101, 0, CourseCoin, 10}};

int32_t Constant(uint32_t uid) { return Row(Accessor::AntConstant, uid).value; }

// --- Seasons

// In every fourth season the missions are worth twice as much.
bool IsSpecial(int64_t season) { return season % 4 == 3; }

// The state is set just while the places are being worked out. The end is that of the season's
// first phase, not of the whole season. The fields take turns, so season 7 with three fields gets
// the second one; the list must hold at least one.
NwoAntEventInfo GetEvent(const Phase& phase) {
    const auto& fields = World<CourseWorld>().courseFields;
    return {.event_id = int32_t(phase.season),
            .state = phase.kind == Phase::Counting,
            .end_data = GetPhases(Mode::Courses, phase.season).front().end,
            .battle_field = fields.at(size_t(phase.season) % fields.size()),
            .is_sp = IsSpecial(phase.season)};
}

// Every eighth person takes part, on every other day. Whoever ranks high scores high, but nobody does each time.
std::vector<Place> GetScores(int64_t time) {
    const std::vector<Phase> phases = GetPhases(Mode::Courses, GetPhase(Mode::Courses, time).season);
    // The season is cut into seven parts, and this counts those that have begun: 1 at the start, 4
    // at half time, 7 shortly before the end. At the exact end it would be 8, which is why callers
    // ask for the moment before.
    const int64_t season = phases.front().season, days = 1 + (time - phases.front().start) * 7 / (phases.back().end - phases.front().start);
    std::vector<Place> scores;
    for (uint32_t place = 0; place < PeopleCount; place += 8) {
        Place& one = scores.emplace_back();
        one.number = FirstPerson + place;
        // What this person could score at most, apart from a few odd points: rank 10 gives 12,000.
        const int64_t best = 6000 + GetRankOf(one.number) * 600;
        // One drawn number settles three things by different bits: whether the person plays that
        // day, how much of their best they reach, from 50 to 100 percent, and up to 99 odd points.
        // With a best of 12,000 and 75 percent the day brings 9,000 to 9,099. The highest day
        // counts, so further days can't lower a score.
        for (int64_t day = 0; day < days; ++day)
            if (const uint64_t chance = Draw(place, season, day); chance % 2)
                one.score = std::max(one.score, best * int64_t(50 + (chance >> 8) % 51) / 100 + int64_t((chance >> 16) % 100));
    }
    return scores;
}

// A season is kept once: a later entry for it replaces the earlier one and moves to the end.
// Beyond five the entry at the front goes, which has waited longest.
void Remember(CourseProgress& courses, PastCourses past) {
    constexpr size_t Remembered = 5;
    std::erase_if(courses.past, [&](const PastCourses& known) { return known.season == past.season; });
    courses.past.push_back(std::move(past));
    if (courses.past.size() > Remembered) courses.past.erase(courses.past.begin());
}

// True also between two battles, when no battle is agreed on but rounds have been fought.
bool IsUnderWay(const CourseProgress& courses) { return courses.battle.id || !courses.rounds.empty(); }

// Does nothing when the season is the same, so handlers can call it freely. Rounds and battle are
// left alone: a series that runs across the change is settled later by EndSeries.
void Turn(CourseProgress& courses) {
    const int64_t season = GetPhase(Mode::Courses, Now()).season;
    if (courses.best.season == season) return;
    // Has to come before the next line, which moves the record on to the new season. The party is
    // taken out at the same time, so the new season starts without one. A season without a score
    // is not remembered.
    if (courses.best.score) Remember(courses, {courses.best.season, courses.best.score, std::exchange(courses.bestParty, {})});
    courses.best.Turn(season);
    courses.deeds.clear();
    courses.rewarded.clear();
    if (!IsUnderWay(courses)) courses.cards = {};  // each season has its own
    // The weekly numbers begin again; the top score and the counts of battles and wins are for all
    // time and stay.
    courses.record.weekly_top_score = courses.record.weekly_total_score = 0;
}

std::vector<Place> RankCourses(const Player& player) {
    const Standing& best = progress(player).best;
    // The player can't be changed here, so Turn may not have run yet. A best score from an earlier
    // season then counts as 0 instead of being ranked among the new ones.
    const bool isOfThisSeason = best.season == GetPhase(Mode::Courses, Now()).season;
    return Rank(GetScores(Now()), Self(player), isOfThisSeason ? best.score : 0);
}

bool IsOpen() { return GetPhase(Mode::Courses, Now()).kind == Phase::Open; }
[[noreturn]] void RefuseClosed() {
    Refuse(ApiAntEventinfo::ERROR_OUT_OF_TERM_EVENT, "The places of this season are being worked out.\nThe courses open again soon.");
}

// --- Missions

uint32_t GetProgress(const Mission& mission, const CourseProgress& courses) {
    // Capped at the target, so reaching it can be tested by equality. The list of deeds is empty
    // after a change of season until Advance fills it again, and counts as 0 until then.
    if (mission.id)
        return mission.deed < courses.deeds.size() ? uint32_t(std::min<int64_t>(courses.deeds[mission.deed], mission.target)) : 0;
    // Counts the other missions that are complete. The id is tested first, and that keeps this one
    // from asking for itself without end.
    return uint32_t(std::ranges::count_if(Missions, [&](const Mission& one) { return one.id && GetProgress(one, courses) == one.target; }));
}

NwoAntMission Tell(const Mission& mission, const CourseProgress& courses) {
    NwoAntMission told;
    told.uid = told.mission_id = mission.id;
    told.group_id = uint32_t(courses.best.season);
    told.target_value = mission.target;
    told.reward_item_id = mission.item;
    // Doubled here, so what the player sees and what Advance pays are the same number.
    told.reward_item_num = mission.num * (IsSpecial(courses.best.season) ? 2 : 1);
    told.message_str = mission.text;
    told.progress = GetProgress(mission, courses);
    told.state = told.progress == mission.target;
    return told;
}

// Pays what is accomplished, and tells whatever has moved.
void Advance(Player& player, const std::vector<std::pair<CourseDeed, int64_t>>& done, Gains& gains, List<NwoAntMission>& told) {
    CourseProgress& courses = progress(player);
    // Turn empties the list, and this brings it back to full length with zeros. It must happen
    // before deeds are added by index.
    courses.deeds.resize(CourseDeeds);
    std::vector<uint32_t> before;
    // Every mission is measured before any deed is added, because the one with id 0 moves when
    // others are completed.
    for (const Mission& mission : Missions) before.push_back(GetProgress(mission, courses));
    for (auto [deed, times] : done) courses.deeds[deed] += times;
    told.present = true;
    for (size_t i = 0; i < std::size(Missions); ++i) {
        const NwoAntMission mission = Tell(Missions[i], courses);
        // Progress stops at the target, so a completed mission no longer moves and is not told
        // again.
        if (mission.progress == before[i]) continue;
        told.push_back(mission);
        // The list of rewarded ids sees to it that a mission is paid once a season. If a third
        // battle completes mission 1, its coins are given here, and the mission with id 0 moves
        // one step in the same pass.
        if (!mission.state || std::ranges::count(courses.rewarded, mission.mission_id)) continue;
        courses.rewarded.push_back(mission.mission_id);
        player.Give(mission.reward_item_id, mission.reward_item_num, gains);
    }
}

// --- Series

void EndSeries(Player& player, bool isFailure) {
    CourseProgress& courses = progress(player);
    const uint32_t self = Self(player);
    NwoAntResult result;
    // The course told for the series is that of its last round. Without any round the total stays
    // 0 and can't be a record.
    for (const NwoAntResultEnemyInfo& round : courses.rounds) {
        result.total_score += round.score;
        result.cource = round.select_cource;
    }
    // It counts for the season in which it began.
    const bool isOfThisSeason = courses.season == courses.best.season;
    // Whatever is noted under ended belongs to one season. If that is another than the season of
    // this series, it starts from 0 so that the two are not compared.
    if (!isOfThisSeason && courses.best.endedSeason != courses.season) courses.best.ended = 0;
    if (!isOfThisSeason) courses.best.endedSeason = courses.season;
    // From here on the same steps serve both cases, since this refers either to the running
    // season's best or to that of the ended one. Equal scores make no new record.
    int64_t& best = isOfThisSeason ? courses.best.score : courses.best.ended;
    result.is_newrecord = result.total_score > best;
    if (result.is_newrecord) {
        best = result.total_score;
        // The party is read from the battle, which is why a finished battle keeps its own side
        // until the series ends.
        if (isOfThisSeason) courses.bestParty = courses.battle.own;
        else Remember(courses, {courses.season, best, courses.battle.own});
    }
    if (isOfThisSeason) {
        courses.record.weekly_top_score = uint32_t(best);
        courses.record.weekly_total_score += result.total_score;
    }
    // A series from an earlier season is ranked as of that season's last moment, so it meets the
    // scores of its own time. The best has been updated already, so the new place includes this
    // series.
    const int64_t counted = isOfThisSeason ? Now() : GetPhases(Mode::Courses, courses.season).back().end - 1;
    result.new_ranking = FindPlace(Rank(GetScores(counted), self, best), self).rank;
    courses.record.top_score = std::max(courses.record.top_score, result.total_score);
    result.enemy_list = std::exchange(courses.rounds, {});
    result.enemy_list.present = true;
    // Nothing is sent from here. The result waits until the lobby is asked for and no battle is
    // agreed on.
    courses.result = std::move(result);
    courses.isFailure = isFailure;
    // Giving up does not open the other courses; it takes a series fought to its end.
    if (!isFailure) courses.hasFinishedBeginners = true;
    courses.cards = {};
    courses.winsInARow = 0;
    // Comes last, since the party was still needed above. The id is 0 again, so a new battle can
    // be agreed on.
    courses.battle = {};
}

void DealCards(CourseProgress& courses) {
    // Cards that have been dealt stay as they lie until EndSeries or Turn takes them away, so
    // asking for the lobby again doesn't shuffle them.
    if (!courses.cards.empty()) return;
    courses.cards.present = true;
    const auto& sets = Rows(Accessor::AntBonusCardSet);
    // Each season takes the next set and begins again after the last. Entries of 0 are empty
    // places in a set.
    for (uint32_t card : sets[std::ptrdiff_t(courses.best.season % std::ssize(sets))].cards)
        if (card) courses.cards.push_back({.bonus_card_id = card, .status = 0});
    // From the back, each card changes places with one at or before its own position. With three
    // cards the third swaps with any of the three, then the second with one of the first two.
    for (size_t i = courses.cards.size(); i > 1; --i)
        std::swap(courses.cards[i - 1], courses.cards[RandomBetween(0, uint32_t(i - 1))]);  // they lie face down
}

// Both sides need at least one unit. The answer refers to the player's own list and is not a copy.
const NwoParty& FindParty(const Player& player, int32_t number) {
    const NwoParty* party = player.FindParty(number);
    auto hasUnit = [](const List<NwoPartyMember>& side) {
        return std::ranges::any_of(side, [](const NwoPartyMember& member) { return member.user_character_id != 0; });
    };
    if (!party || !hasUnit(party->law) || !hasUnit(party->chaos)) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *party;
}

// A point of stamina each.
int32_t Reserve(Player& player, int32_t before, int32_t wanted) {
    // The points already set aside for this battle come as before and are given back in the same
    // step. With 1 point left, 2 set aside and 3 wanted, 1 + 2 is enough, and 0 remain. A refusal
    // leaves the stamina as it was. Until a first series is finished, one point is the most.
    const int32_t most = progress(player).hasFinishedBeginners ? Constant(ANTCONSTANT::AntStaminaNumMaxBoost) : 1;
    const int32_t boost = std::clamp(wanted, 1, most);
    if (player.state.user_data.ant_stamina + before < boost)
        throw Refusal{ApiCore::ERROR_VALIDATION, ShowError, "You don't have enough course stamina."};
    player.state.user_data.ant_stamina += before - boost;
    return boost;
}

// Shared by agreeing on a battle and by resuming it, so both give the same parties and cards. The
// key sent here is the one with which the battle's log is later opened.
template <class Reply>
void TellBattle(const CourseProgress& courses, Reply& replace) {
    replace.present = true;
    replace.battle_id = courses.battle.id;
    replace.bonus_card_list = courses.cards;
    replace.own_party = courses.battle.own;
    replace.enemy_party = courses.battle.enemy;
    replace.encrypt_key = courses.battle.key;
}

// Giving up is a defeat whatever else is reported. A win is graded by the share of units lost: of
// eight, none is perfect, up to two are overwhelming, up to four decisive, and more a plain win.
// MarkFallen must have updated the party first.
int32_t Judge(const ApiAntBattlefinish::Request& request, const NwoAntParty& own) {
    if (request.withdraw || request.result_type == 2) return Defeat;
    if (request.result_type == 1) return EvenEnd;
    auto count = [](const List<NwoAntPartyMember>& side, bool onlyAlive) {
        return std::ranges::count_if(
            side, [=](const NwoAntPartyMember& member) { return member.character.present && (!onlyAlive || member.is_Alive); });
    };
    const auto all = count(own.law, false) + count(own.chaos, false), fallen = all - count(own.law, true) - count(own.chaos, true);
    return fallen == 0 ? PerfectWin : fallen * 4 <= all ? OverwhelmingWin : fallen * 2 <= all ? DecisiveWin : Win;
}

// Who has fallen, by the battle's own account. Answers how many.
int32_t MarkFallen(NwoAntParty& party, const List<NwoAntBattleLogCharacter>& log) {
    int32_t fallen = 0;
    size_t from = 0;
    for (List<NwoAntPartyMember>* side : {&party.law, &party.chaos}) {
        for (NwoAntPartyMember& member : *side) {
            // The log has four places for each side, first law, then chaos, and members are
            // numbered from 1. Number 2 on the chaos side is therefore place 5, counted from 0.
            // Empty slots and places beyond the log's end are left as they are.
            const size_t slot = from + member.number - 1;
            if (!member.character.present || slot >= log.size()) continue;
            member.is_Alive = log[slot].character.dead_num <= 0;
            fallen += !member.is_Alive;
        }
        from += 4;
    }
    return fallen;
}

// The day's first point of stamina brings most.
int32_t CountCoins(const Player& player, int32_t boost, int32_t result) {
    constexpr int32_t First = 40, Further = 5;
    // With one point the day's first battle brings 40 coins and a later one 5; with three points
    // it is 50 and 15. A defeat brings half, rounded up, so 5 become 3.
    const int32_t coins = boost * Further + (progress(player).rewardedOn != GetToday() ? First - Further : 0);
    return result == Defeat ? (coins + 1) / 2 : coins;
}

// Whoever holds all the coins that anybody can hold wins no more of them, as the client has said. Whoever gives up wins
// nothing and keeps the day's best for the next battle.
List<NwoAntBattleReward> Pay(Player& player, int32_t boost, int32_t result, bool hasWithdrawn, Gains& gains) {
    if (hasWithdrawn || player.Count(CourseCoin) >= Constant(ANTCONSTANT::AntItemCoinNumMax)) return {};
    const int32_t coins = CountCoins(player, boost, result);
    // Set after the coins are counted, or the first battle of the day would already count as a
    // later one.
    progress(player).rewardedOn = GetToday();
    const int32_t thousandths = GetGainBoost(player, progress(player).battle.party, FACTORCATEGORY::AntCoinGainRateBoost) +
                                GetCampaignBonus(ENUMERATION::BoostCategoryAnt, ENUMERATION::BoostEffectCategoryAntReward, Now());
    // The boosts are added up in thousandths, and the bonus is rounded up. With 100 thousandths 5
    // coins gain 1 and 40 gain 4; without a boost the result is 0.
    const int32_t bonus = (coins * thousandths + 999) / 1000;  // a few coins grow, too
    player.Give(CourseCoin, coins + bonus, gains);
    NwoAntBattleReward reward;
    reward.reward_normal = MakeItem(CourseCoin, coins);
    if (bonus) reward.reward_boost = MakeItem(CourseCoin, bonus);
    return {reward};
}

void AddRound(Player& player, int32_t result, uint32_t score) {
    CourseProgress& courses = progress(player);
    NwoAntResultEnemyInfo& round = courses.rounds.emplace_back();
    // The round is already in the list, so the first one gets number 1.
    round.battle_round = int32_t(courses.rounds.size());
    round.battle_result = result;
    round.score = score;
    round.friend_profile = GetFace(player, courses.battle.rival);
    round.select_cource = courses.battle.course;
    // Only the card chosen for this battle is spent; the others can still be chosen.
    for (NwoAntBonusCard& card : courses.cards)
        if (card.status == Active) card.status = Used;
    ++courses.record.total_battle_count;
    // All kinds of victory must have lower values than EvenEnd for this test, which several places
    // share.
    courses.record.total_win_count += result < EvenEnd;
}

NwoAntBattleResultInfo SumUp(const CourseBattle& battle, const NwoAntBattleScore& score, int32_t result, int32_t turns) {
    NwoAntBattleResultInfo told;
    told.element_contribution_value = {score.element_point_fire, score.element_point_water, score.element_point_air,
                                       score.element_point_earth};
    told.alive_party = score.survived_army;
    told.total_turn = turns;
    told.battle_result = result;
    told.course = battle.course;
    told.score = score.score;
    return told;
}

// For the season's missions and for the lasting ones.
void CountDeeds(Player& player, int32_t result, int32_t felled, uint32_t score, bool isLast, Gains& gains, List<NwoAntMission>& told) {
    const bool hasWon = result < EvenEnd;
    // The two yes-or-no results and the last round are added as 1 or 0, and a 0 moves nothing.
    Advance(player,
            {{BattlesFought, 1},
             {BattlesWon, hasWon},
             {PerfectWins, result == PerfectWin},
             {RivalsFelled, felled},
             {SeriesFinished, isLast},
             {PointsMade, score}},
            gains, told);
    using Deed = ACHIEVEMENTCATEGORY;
    // Read from the battle, so this has to run before the handler clears it.
    const auto course = uint32_t(progress(player).battle.course);
    Count(player, Deed::AntCourseBattle, course);
    if (hasWon) Count(player, Deed::AntVictoryCount);
    if (felled) Count(player, Deed::AntBreakCharacterNum, 0, felled);
    Count(player, Deed::AntTotalScore, 0, score);
    if (isLast) Count(player, Deed::AntCourceClearCount, course);
}

// --- Places

NwoAntRankingInfo Tell(const Player& player, const Place& place) {
    NwoAntRankingInfo told;
    told.score_point = uint32_t(place.score);
    told.score_rank = uint32_t(place.rank);
    told.friend_profile = GetFace(player, place.number);
    return told;
}

List<NwoAntRankingInfo> Tell(const Player& player, const std::vector<Place>& places) {
    List<NwoAntRankingInfo> told;
    told.present = true;
    for (const Place& place : places) told.push_back(Tell(player, place));
    return told;
}

// Those of a past season, from the first to the last place that is asked for.
List<NwoAntRanker> GetRankers(const Player& player, int64_t season, int32_t last) {
    const int64_t end = GetPhases(Mode::Courses, season).back().end;
    // A score of the player's own exists just for the seasons that Remember still holds; for any
    // other it counts as 0.
    const auto& past = progress(player).past;
    const auto own = std::ranges::find(past, season, &PastCourses::season);
    List<NwoAntRanker> rankers;
    rankers.present = true;
    // The scores are worked out again for the season's last moment, when all its days have
    // counted.
    for (const Place& place : GetPage(Rank(GetScores(end - 1), Self(player), own == past.end() ? 0 : own->score), 0, last)) {
        NwoAntRanker& ranker = rankers.emplace_back();
        // The other people's parties are made anew; the player's is the one that was kept with the
        // score.
        ranker.party = IsPerson(place.number) ? MakeRivalParty(GetPerson(place.number)) : own->party;
        ranker.season_num = uint32_t(season);
        ranker.ranking_confirm_date = end;
        ranker.high_score = uint32_t(place.score);
        ranker.rank = uint32_t(place.rank);
    }
    return rankers;
}

// --- The lobby

NwoAntUserInfo TellSeries(const CourseProgress& courses) {
    NwoAntUserInfo told;
    // Marked as present even without a round, so a new series is told as an empty list.
    told.battle_process.present = true;
    for (const NwoAntResultEnemyInfo& round : courses.rounds) {
        told.cource = round.select_cource;
        told.battle_process.push_back({.battle_count = round.battle_round,
                                       .battle_result = round.battle_result,
                                       .score = round.score,
                                       .avater_character_id = round.friend_profile.avator_character_id,
                                       .select_cource = round.select_cource});
    }
    return told;
}

// Each opens a page that explains what it shows.
List<NwoBanner> MakeBanner(const std::string& server, std::string_view picture, std::string_view page, int64_t end) {
    constexpr uint32_t ToPage = 1;
    NwoBanner banner;
    banner.image_name = server + "/banners/banner-" + std::string(picture) + ".png";
    banner.trans_destination = ToPage;
    banner.trans_url = server + "/pages/" + std::string(page);
    banner.end_date = end;
    return {banner};
}

}  // namespace

NwoAntNotice GetCourseNotice(const Player& player) {
    const CourseProgress& courses = progress(player);
    const NwoAntEventInfo event = GetEvent(GetPhase(Mode::Courses, Now()));
    NwoAntNotice notice;
    notice.event_id = uint32_t(event.event_id);
    notice.event_state = event.state;
    // After two rounds this is 3, whether or not the third battle has been agreed on.
    if (IsUnderWay(courses))
        notice.battle_stage = int32_t(courses.rounds.size()) + 1;  // the one that waits; it lets in also those without stamina
    notice.end_date = event.end_data;
    // Something waits either from a series that ended after its season, or from a best score whose
    // season is over while Turn has not run yet. During a series nothing is announced, because the
    // lobby doesn't pay then either.
    notice.is_receiptable_reward =
        !IsUnderWay(courses) && (courses.best.ended || (courses.best.score && courses.best.season != event.event_id));
    notice.is_sp = event.is_sp;
    return notice;
}

// Whoever plays past midnight logs in anew.
static void ExpectRenewed(const Player& player) {
    // The day is noted at login and nowhere else, so it falls behind at midnight. The refusal
    // sends the player home.
    if (progress(player).renewedOn != GetToday())
        throw Refusal{ApiAntEventinfo::ERROR_DATE_HAS_BEEN_CHANGED, WEBAPICONTROLCODE::ControlCodeReturnToHomeNavi};
}

// The date is checked first, so somebody with an old day is sent to log in anew even while the
// courses are closed.
void CheckCourseRecovery(const Player& player) {
    ExpectRenewed(player);
    if (!IsOpen()) RefuseClosed();
}

void AddExperienceLater(Player& player, int32_t points, int32_t party) {
    // The boost of the party that fought is applied now, so a later change of party makes no
    // difference. 20 points with a boost of 150 thousandths become 23, and fractions are cut off.
    untold(player).experience += points * (1000 + GetGainBoost(player, party, FACTORCATEGORY::ExpGainRateBoost)) / 1000;
}

static const Feature courses([](Game& game) {
    game.atLogin.push_back(TellExperience);
    game.atLogin.push_back([](Player& player) {
        NwoUser& user = player.state.user_data;
        int64_t& day = progress(player).renewedOn;
        // Notes today and compares it with the day before the change, so a second login on one day
        // fills nothing up.
        if (std::exchange(day, GetToday()) == GetToday()) return;
        // What is kept for a battle that has not begun still comes back, when the series is given up.
        const CourseBattle& agreed = progress(player).battle;
        const int32_t kept = agreed.id && !player.IsIn(BattleType::Ant, uint32_t(agreed.id)) ? agreed.boost : 0;
        // Points set aside for a waiting battle are left out, since retiring gives them back. With
        // a maximum of 5 and 2 set aside, the player is filled up to 3. Somebody who has more than
        // that keeps it.
        user.ant_stamina = std::max(user.ant_stamina, Constant(ANTCONSTANT::AntStaminaNumMaxStamina) - kept);
        user.ant_recovery_count = 0;
    });

    game.On<ApiAntdebugBattleinfo>([](Player* player, ApiAntdebugBattleinfo::Response& reply) {
        const CourseProgress& courses = progress(*player);
        if (Setting("answers_tools") != "yes" || !courses.battle.id) throw Refusal{ApiCore::ERROR_VALIDATION};
        // The count of rounds has not changed since the rival was chosen, so this is the same
        // range as then.
        const auto [least, most] = GetRivalRange(courses);
        reply.replace.present = true;
        reply.replace.party_member = courses.battle.own;
        reply.replace.enemy_party_member = courses.battle.enemy;
        reply.replace.low_adjusted_value = int32_t(least);
        reply.replace.high_adjusted_value = int32_t(most);
        reply.replace.search_strength_value = courses.battle.own.strength_value;
    });
    game.On<ApiAntEventinfo>([&game](Player* player, ApiAntEventinfo::Response& reply) {
        CourseProgress& courses = progress(*player);
        // Comes before any change, so a player with an old day loses nothing by asking.
        ExpectRenewed(*player);
        // The scores, missions and cards below all read the season's record, which therefore has
        // to be current first.
        Turn(courses);
        if (player->End(BattleType::Ant)) EndSeries(*player, true);  // its end was never told
        // A waiting result is still told while the courses are closed; without one the player is
        // turned away.
        if (!IsOpen() && !courses.result.present) RefuseClosed();
        Gains gains;
        auto& replace = reply.replace;
        replace.present = reply.update.present = reply.insert.present = true;
        // As long as a series is under way it could still raise the score of the season in which
        // it began, so the prize waits for its end.
        if (!IsUnderWay(courses)) TellPrize(*player, Mode::Courses, courses.best, GetScores, Prizes, gains, replace.ranking_reward_notice);

        replace.ranking = FindPlace(RankCourses(*player), Self(*player)).rank;
        replace.score = uint32_t(courses.best.score);
        replace.ant_stamina = player->state.user_data.ant_stamina;
        replace.ant_stamina_max = Constant(ANTCONSTANT::AntStaminaNumMaxStamina);
        uint32_t& lesson = player->state.ant_tutorial_progress_key;
        // A single step forward: finishing the beginners' course moves the lesson on, and any
        // other lesson stays as it is.
        if (lesson == ANTTUTORIAL::AntBeginnerFinish && courses.hasFinishedBeginners) lesson = ANTTUTORIAL::ReleaseLevelSelection;
        replace.ant_tutorial_progress_key = lesson;
        replace.ant_event_info = GetEvent(GetPhase(Mode::Courses, Now()));
        replace.user_ant_info = TellSeries(courses);
        // After Turn and EndSeries, because both can take the cards away.
        DealCards(courses);
        replace.bonus_card_list = courses.cards;
        replace.restart_battle_id = uint32_t(courses.battle.id);
        replace.is_finished_beginner_course = courses.hasFinishedBeginners;
        // While a battle is waiting, the result of the last series is held back. Then it is taken
        // out as it is told, so it appears once.
        if (courses.battle.id == 0) {  // first things first
            replace.is_battlefailure = std::exchange(courses.isFailure, false);
            replace.result = std::exchange(courses.result, {});
        }
        replace.mission_list.present = true;
        for (const Mission& mission : Missions) replace.mission_list.push_back(Tell(mission, courses));

        replace.gacha_id = int32_t(World<CourseWorld>().courseChest);
        replace.reward_item_id = CourseCoin;
        replace.is_can_gacha = player->Count(CourseCoin) >= 20;
        // The least that a battle can bring now: one point of stamina and a defeat. That is 20
        // coins before the day's first reward and 3 afterwards.
        const int32_t fewest = CountCoins(*player, 1, Defeat);
        replace.battle_minimum_reward_list = {fewest, fewest, fewest, fewest};
        const std::string server = game.server.Address();
        const auto end = replace.ant_event_info.end_data;
        replace.banner_list = MakeBanner(server, "courses", "courses", end);
        replace.gacha_banner_list = MakeBanner(server, "chest", "chests", end);
        if (IsSpecial(courses.best.season)) replace.sp_banner_list = MakeBanner(server, "courses-special", "courses", end);
        reply.update.item_list = std::move(gains.items);
        reply.insert.item_list = std::move(gains.newItems);
    });

    game.On<ApiAntSetbattledata>([](Player* player, const ApiAntSetbattledata::Request& request, ApiAntSetbattledata::Response& reply) {
        CourseProgress& courses = progress(*player);
        Turn(courses);
        if (!IsOpen()) RefuseClosed();
        if (courses.battle.id == 0) {  // else the answer was lost: it stays as it was agreed
            // Before a first finished series there is just the beginners' course; afterwards that
            // one is closed, and the other three are open.
            const bool isKnown =
                courses.hasFinishedBeginners ? request.course_id >= Easy && request.course_id <= Hard : request.course_id == Beginner;
            if (!isKnown) throw Refusal{ApiCore::ERROR_VALIDATION};
            // Everything that can refuse, the party here and the stamina below, comes before the
            // battle gets its id. After a refusal no battle is agreed on.
            const NwoParty& party = FindParty(*player, request.party_id);
            DealCards(courses);
            // The first battle decides to which season the whole series belongs, even if it ends
            // in the next.
            if (courses.rounds.empty()) courses.season = courses.best.season;
            int32_t place = 0;  // among those that are left
            // The number in the request is a place among the unused cards, counted from 1, not the
            // id of a card. If the first of three is used, 2 means the third. A number that fits
            // no place leaves no card active, and an earlier choice is undone.
            for (NwoAntBonusCard& card : courses.cards)
                if (card.status != Used) card.status = ++place == request.bonus_card_id ? Active : 0;
            CourseBattle& battle = courses.battle;
            battle.boost = Reserve(*player, 0, request.boost_count);
            // MeetRival draws by this id, and 0 would mean that there is no battle.
            battle.id = int32_t(++player->lastBattle);
            battle.course = request.course_id;
            battle.party = request.party_id;
            battle.key = int32_t(RandomBetween(1, 1000000000));
            battle.own = MakeOwnParty(*player, party);
            // Building the party has filled in the saved preference, which the choice for this
            // battle now replaces. Anything but 2 counts as 1.
            battle.own.side_priority = request.start_side_priority == 2 ? 2 : 1;
            const std::vector<Place> places = RankCourses(*player);
            const Place own = FindPlace(places, Self(*player));
            battle.own.rank = own.rank;
            battle.own.score = uint32_t(own.score);
            // Needs the id, the course and the strength of the own party. It builds the enemy
            // anew, so the rival's rank and score have to be filled in afterwards.
            MeetRival(courses);
            const Place rival = FindPlace(places, battle.rival);
            battle.enemy.rank = rival.rank;
            battle.enemy.score = uint32_t(rival.score);
        }
        // Experience from the battle before is added now, ahead of the user data that this answer
        // carries.
        TellExperience(*player);
        TellBattle(courses, reply.replace);
        player->state.using_party_number_ant = reply.replace.using_party_number_ant = courses.battle.party;
        reply.update.present = true;
        reply.update.user_data = player->state.user_data;
    });
    game.On<ApiAntRestartbattle>([](Player* player, ApiAntRestartbattle::Response& reply) {
        // Nothing is changed here, so a battle can be asked for as often as needed.
        const CourseProgress& courses = progress(*player);
        if (courses.battle.id == 0) Refuse(ApiAntRestartbattle::ERROR_OUT_OF_TERM_EVENT, "This battle is over already.");
        TellBattle(courses, reply.replace);
        reply.replace.boost_count = courses.battle.boost;
        reply.replace.ant_event_info = GetEvent(GetPhase(Mode::Courses, Now()));
    });
    game.On<ApiAntBattlestart>([](Player* player, const ApiAntBattlestart::Request& request, ApiAntBattlestart::Response& reply) {
        CourseBattle& battle = progress(*player).battle;
        if (battle.id == 0 || request.battle_id != battle.id)
            Refuse(ApiAntBattlestart::ERROR_OUT_OF_TERM_EVENT, "This battle is over already.");
        // A request that is sent again finds the battle begun, takes no more stamina and gets the
        // same kind of answer.
        if (!player->IsIn(BattleType::Ant, uint32_t(battle.id))) {
            player->LeaveOpenBattle();
            // The points from the agreement are passed along, so only the difference is charged:
            // agreed with 1 and begun with 3, it costs 2 more.
            battle.boost = Reserve(*player, battle.boost, request.boost_count);
            battle.own.side_priority = request.start_side_priority == 2 ? 2 : 1;
            player->Begin({.type = BattleType::Ant, .id = uint32_t(battle.id), .key = battle.key});
        }
        reply.update.present = true;
        reply.update.user_data = player->state.user_data;
    });

    game.On<ApiAntBattlefinish>([](Player* player, const ApiAntBattlefinish::Request& request, ApiAntBattlefinish::Response& reply) {
        CourseProgress& courses = progress(*player);
        CourseBattle& battle = courses.battle;
        // Asking and closing are one step. A report that arrives twice finds no open battle the
        // second time, and nothing is paid again.
        if (battle.id == 0 || !player->End(BattleType::Ant, request.battle_id))
            Refuse(ApiAntBattlefinish::ERROR_OUT_OF_TERM_EVENT, "This battle is over already.");
        Turn(courses);
        NwoAntBattleLog log = request.battle_log;
        // Works in place, which is why the log was copied out of the request.
        Battle::FinishLog::Decrypt(log, battle.key);
        if (log.start_side_priority < 1 || log.start_side_priority > 2 || log.last_turn < 0 || log.last_turn > 1000)
            throw Refusal{ApiCore::ERROR_VALIDATION};  // another key has sealed it

        // Both parties are marked before anything is judged, since the result and the score count
        // who is still standing.
        MarkFallen(battle.own, log.player_character);
        const int32_t felled = MarkFallen(battle.enemy, log.enemy_character), result = Judge(request, battle.own);
        // Comes before the score, which reads the streak with this battle in it. An even end
        // breaks the streak as a defeat does.
        courses.winsInARow = result < EvenEnd ? courses.winsInARow + 1 : 0;
        const NwoAntBattleScore score = Score(courses, log, result);
        // The answer below takes the number of the round from the list, so the round is added
        // first.
        AddRound(*player, result, score.score);

        Gains gains;
        auto& replace = reply.replace;
        replace.present = reply.insert.present = reply.update.present = true;
        replace.battle_round = int32_t(courses.rounds.size());
        // Copies, made while the battle is still whole; it is cleared further down.
        replace.own_party = battle.own;
        replace.enemy_party = battle.enemy;
        replace.reward_list = Pay(*player, battle.boost, result, request.withdraw, gains);
        replace.result_info = SumUp(battle, score, result, request.total_turn);
        replace.battle_score = score;
        replace.boost_count = battle.boost;
        uint32_t& lesson = player->state.ant_tutorial_progress_key;
        if (lesson == ANTTUTORIAL::AntBTutorial1 || lesson == ANTTUTORIAL::AntBTutorial2) lesson = ANTTUTORIAL::AntPostBattle;
        replace.ant_tutorial_progress_key = lesson;

        const bool isLast = courses.rounds.size() == BattlesOfASeries;
        CountDeeds(*player, result, felled, score.score, isLast, gains, reply.update.mission_list);
        // Grows with the rank of the party: rank 15 gives 10 + 30 = 40 points before the boost. It
        // is set aside and shows up at the next battle or login.
        if (!request.withdraw) AddExperienceLater(*player, 10 + battle.own.party_rank * 2, battle.party);
        List<NwoZenbelMeterConsumeResult> unseen;
        // The call wants a list for what the zenbels ate, but this answer doesn't pass it on.
        EatAfterBattle(*player, ZENBELCONSTANT::AutoGrowthMeterShorteningSecondsByAnt, 1, unseen);
        // Has to follow everything that reads the battle or the rounds, because it empties both.
        if (isLast) EndSeries(*player, false);
        else battle = {.own = battle.own, .enemy = {}};  // who has fought, should the series be given up now
        reply.update.update_item_list = std::move(gains.items);
        reply.insert.insert_item_list = std::move(gains.newItems);
    });
    // One that was only agreed on waits; one that has begun is lost, and the series with it.
    game.On<ApiAntBattlecancel>([](Player* player, const ApiAntBattlecancel::Request& request, ResponseCore&) {
        const CourseBattle& battle = progress(*player).battle;
        if (battle.id == 0 || request.battle_id != battle.id)
            Refuse(ApiAntBattlecancel::ERROR_NOT_EXIST_BATTLE, "This battle is over already.");
        if (player->End(BattleType::Ant)) EndSeries(*player, true);
    });
    game.On<ApiAntCourseretire>([](Player* player, ResponseCore&) {
        CourseProgress& courses = progress(*player);
        // Without an agreed battle the boost is 0, so nothing is added between two rounds.
        if (!player->End(BattleType::Ant)) player->state.user_data.ant_stamina += courses.battle.boost;  // nothing has begun
        if (IsUnderWay(courses)) EndSeries(*player, true);
        // EndSeries has just set this, so it is taken back after the call and not before.
        courses.isFailure = false;  // the player knows
    });

    // --- Places
    game.On<ApiAntRecord>([](Player* player, ApiAntRecord::Response& reply) {
        CourseProgress& courses = progress(*player);
        Turn(courses);
        reply.replace.present = reply.replace.ranking_reward.present = true;
        reply.replace.event_info = GetEvent(GetPhase(Mode::Courses, Now()));
        reply.replace.user_record = courses.record;
        // The place is worked out for the answer alone; the stored record is not touched.
        reply.replace.user_record.ranking = FindPlace(RankCourses(*player), Self(*player)).rank;
        for (const Prize& prize : Prizes) {
            NwoAntRankingReward& band = reply.replace.ranking_reward.emplace_back();
            band.rankStartNumber = prize.first;
            band.rankEndNumber = prize.last;
            band.reward_list.emplace_back().reward = MakeItem(prize.item, prize.num);
        }
    });
    game.On<ApiAntRanking>([](Player* player, const ApiAntRanking::Request& request, ApiAntRanking::Response& reply) {
        // Needs no Turn before it, because RankCourses itself leaves out a score from an earlier
        // season.
        const std::vector<Place> places = RankCourses(*player);
        reply.replace.present = true;
        reply.replace.ranking_list = Tell(*player, GetPage(places, request.ranking_offset, Constant(ANTCONSTANT::RankingDisplayNumber)));
        reply.replace.around_me_ranking_list = Tell(*player, GetAround(places, Self(*player)));
    });
    game.On<ApiAntOffsetranking>([](Player* player, const ApiAntOffsetranking::Request& request, ApiAntOffsetranking::Response& reply) {
        reply.replace.present = true;
        reply.replace.ranking_list =
            Tell(*player, GetPage(RankCourses(*player), request.ranking_offset, Constant(ANTCONSTANT::RankingDisplayNumber)));
    });
    game.On<ApiAntChampionlist>([](Player* player, ApiAntChampionlist::Response& reply) {
        constexpr int64_t Seasons = 5;
        // Moves a season that has just ended into the remembered ones, so the player's own score
        // can appear in it.
        Turn(progress(*player));
        reply.replace.present = reply.replace.successive_champion_list.present = true;
        const int64_t now = GetPhase(Mode::Courses, Now()).season;
        // Starts with the season before this one and goes back five, taking the first place of
        // each.
        for (int64_t season = now - 1; season >= now - Seasons; --season)
            reply.replace.successive_champion_list.push_back(GetRankers(*player, season, 1).at(0));
    });
    game.On<ApiAntSeasonrankerlist>(
        [](Player* player, const ApiAntSeasonrankerlist::Request& request, ApiAntSeasonrankerlist::Response& reply) {
            constexpr int32_t Shown = 50;
            // Only seasons that are over have fixed places; the present one and later ones are
            // refused.
            if (request.event_id >= GetPhase(Mode::Courses, Now()).season) throw Refusal{ApiCore::ERROR_VALIDATION};
            Turn(progress(*player));
            reply.replace.present = true;
            reply.replace.ranking_list = GetRankers(*player, request.event_id, Shown);
        });
    game.On<ApiAntPartydetails>([](Player* player, const ApiAntPartydetails::Request& request, ApiAntPartydetails::Response& reply) {
        reply.replace.present = true;
        if (IsPerson(request.profile_id)) {
            reply.replace.party_info = MakeRivalParty(GetPerson(request.profile_id));
        } else {
            // A player who has not chosen a party for the courses yet has 0 here and is shown the
            // first one.
            const NwoParty* own = player->FindParty(std::max(1, player->state.using_party_number_ant));  // empty or not
            // Whoever is not one of the made-up people must be the player asking; no other profile
            // has a party to show.
            if (request.profile_id != Self(*player) || !own) throw Refusal{ApiCore::ERROR_VALIDATION};
            reply.replace.party_info = MakeOwnParty(*player, *own);
        }
    });
});

}  // namespace Orvane::Sample
