// The courses: series of three battles against parties of other players, by which a season ranks everybody.
#pragma once

#include "net/records/Ant.h"
#include "sample/Places.h"

namespace Orvane::Sample {

constexpr uint32_t CourseCoin = 500000010;
constexpr size_t BattlesOfASeries = 3;
enum Course { Beginner = 1, Easy, Normal, Hard };
enum CourseResult { Win = 1, DecisiveWin, OverwhelmingWin, PerfectWin, EvenEnd, Defeat };

// What was agreed before a battle. It waits until it is started; from then on it is the player's open battle.
struct CourseBattle {
    int32_t id = 0;  // 0: there is none
    int32_t course = 0, party = 0;
    int32_t boost = 0;            // in points of stamina
    int32_t key = 0;              // which seals the report
    uint32_t rival = 0;
    NwoAntParty own, enemy;
};

struct PastCourses {
    int64_t season = 0, score = 0;
    NwoAntParty party;  // that won it
};

struct CourseProgress {
    Standing best;  // of all series
    CourseBattle battle;

    // The series under way. Its season is the one in which it began.
    int64_t season = 0;
    List<NwoAntResultEnemyInfo> rounds;
    List<NwoAntBonusCard> cards;
    int32_t winsInARow = 0;

    Maybe<NwoAntResult> result;  // of the last series, until the player has heard of it
    bool isFailure = false;      // it was not fought to its end
    bool hasFinishedBeginners = false;

    // In this season.
    std::vector<int64_t> deeds;      // as `CourseDeed` has them
    std::vector<uint32_t> rewarded;  // missions
    NwoAntParty bestParty;

    NwoAntRecord record;  // for ever
    std::vector<PastCourses> past;
    int64_t rewardedOn = 0, renewedOn = 0;  // days: of the last reward, and of the last stamina
};

enum CourseDeed : uint32_t { BattlesFought, BattlesWon, PerfectWins, RivalsFelled, SeriesFinished, PointsMade, CourseDeeds };

NwoAntNotice GetCourseNotice(const Player& player);
void CheckCourseRecovery(const Player& player);  // gems buy no stamina that the new day gives, and none while the courses are closed

// The ends of battles against players have no room for it: the next course battle tells it, or the next login.
// What the party's symbols and Zenbel promise counts.
void AddExperienceLater(Player& player, int32_t points, int32_t party);

// --- sample/CourseBattles.cpp
struct Person;
NwoAntParty MakeOwnParty(const Player& player, const NwoParty& party);
NwoAntParty MakeRivalParty(const Person& person);
std::pair<int64_t, int64_t> GetRivalRange(const CourseProgress& courses);  // of strengths; the player was promised a rank
void MeetRival(CourseProgress& courses);  // for the battle that is being agreed on
NwoAntBattleScore Score(const CourseProgress& courses, const NwoAntBattleLog& log, int32_t result);

}  // namespace Orvane::Sample
