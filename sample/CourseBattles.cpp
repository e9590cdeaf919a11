// Who meets whom on the courses, and what a battle there is worth.
#include "data/PartyRank.h"
#include "sample/Courses.h"
#include "sample/Growth.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Battle.h"
#include "tables/Character.h"

namespace Orvane::Sample {
namespace {

constexpr size_t OnCourses = 1;  // which of the strengths counts here

// A list with fewer than two entries counts as 0 instead of being read past its end.
uint32_t GetStrength(const List<uint32_t>& strengths) { return OnCourses < strengths.size() ? strengths[OnCourses] : 0; }

uint32_t GetRank(uint32_t strength) {
    return GetPartyRank(
        strength, Rows(Accessor::AntRank), [](uint32_t uid) { return Row(Accessor::AntConstant, uid).value; },
        [](uint32_t uid) { return Row(Accessor::Constant, uid).value; });
}

// What it is worth follows from who is in it.
void CountStrength(NwoAntParty& party) {
    // The parts are added to below, so they start again from 0 here. Counting the same party twice
    // therefore doesn't double its strength.
    party.character_strength_value = party.symbol_strength_value = party.zenbel_strength_value = 0;
    for (const List<NwoAntPartyMember>* side : {&party.law, &party.chaos})
        for (const NwoAntPartyMember& member : *side) {
            party.character_strength_value += GetStrength(member.character.strength_value_list);
            party.symbol_strength_value +=
                GetStrength(member.weapon_symbol.strength_value_list) + GetStrength(member.soul_symbol.strength_value_list);
        }
    for (const Maybe<NwoZenbel>* zenbel : {&party.law_zenbel, &party.chaos_zenbel})
        if (zenbel->present) party.zenbel_strength_value += Sample::GetStrength(*zenbel);
    party.strength_value = party.correction_strength_value =
        party.character_strength_value + party.symbol_strength_value + party.zenbel_strength_value;
    party.correction_value = 100;  // in percent: none
    // The rank is read from the finished total, so it has to come after the sum.
    party.party_rank = int32_t(GetRank(party.strength_value));
}

// An id of 0 stands for an empty slot and finds nothing. Both ids are widened to 64 bits before
// they are compared, so lists with ids of different types can share this. The answer is a copy of
// the first match, or an absent record if there is none.
template <class Record, class Id>
Maybe<Record> FindOwn(const List<Record>& records, Id Record::* id, int64_t wanted) {
    const auto found = std::ranges::find_if(records, [&](const Record& record) { return wanted && int64_t(record.*id) == wanted; });
    return found == records.end() ? Maybe<Record>() : Maybe<Record>(*found);
}

}  // namespace

// Follows the ids in the saved party to the player's own units, symbols and zenbels and copies
// them. The party thus keeps the strength that it has now, even if the player trains or equips
// somebody before the battle ends.
NwoAntParty MakeOwnParty(const Player& player, const NwoParty& source) {
    const ApiUserLogin::Replace& state = player.state;
    NwoAntParty party;
    party.player_name = state.user_data.name;
    party.avator_character_id = uint32_t(GetPicture(player));
    party.party_no = source.party_number;
    party.side_priority = uint32_t(source.side_priority);
    auto fill = [&](const List<NwoPartyMember>& from, List<NwoAntPartyMember>& side) {
        side.present = true;
        for (const NwoPartyMember& member : from) {
            NwoAntPartyMember& sent = side.emplace_back();
            sent.number = uint32_t(member.number);
            sent.character = FindOwn(state.char_list, &NwoCharacter::id, member.user_character_id);
            sent.is_Alive = sent.character.present;
            // An empty slot stays in the list under its number, so that the others keep their
            // places, but it counts as not alive. Without a unit there is no row to look up below.
            if (!sent.is_Alive) continue;
            // The destiny bonus belongs to a line that characters share, not to the single
            // character. So the way goes from the character's row to its baseId, and from there
            // through SharedLine to the key of character_base_list.
            const uint32_t line = SharedLine(Row(Accessor::Character, uint32_t(sent.character.char_id)).baseId);
            const auto destiny = FindOwn(state.character_base_list, &NwoCharacterBase::character_base_id, line);
            sent.destiny_bonus_level = destiny.destiny_bonus_level;
            sent.destiny_bonus_status = destiny.destiny_bonus_status;
            sent.weapon_symbol = FindOwn(state.symbol_list, &NwoSymbol::user_symbol_id, member.user_weapon_symbol_id);
            sent.soul_symbol = FindOwn(state.symbol_list, &NwoSymbol::user_symbol_id, member.user_soul_symbol_id);
        }
    };
    fill(source.law, party.law);
    fill(source.chaos, party.chaos);
    party.law_zenbel = FindOwn(state.zenbel_list, &NwoZenbel::zenbel_id, source.law_zenbel);
    party.chaos_zenbel = FindOwn(state.zenbel_list, &NwoZenbel::zenbel_id, source.chaos_zenbel);
    CountStrength(party);
    return party;
}

NwoAntParty MakeRivalParty(const Person& person) {
    const RivalParty source = MakeParty(person);
    NwoAntParty party;
    party.player_name = person.name;
    party.avator_character_id = person.units.at(0).unit;
    party.party_no = 1;
    party.teamAI = TEAMAI::AntEnemyDefault;
    // The remainder is 0 or 1, so the side that begins is 1 or 2, the same two values that a
    // player's party can have.
    party.side_priority = 1 + uint32_t(Draw(person.rank, person.wakesAt) % 2);
    RivalParty::Tell(source.law, party.law);
    RivalParty::Tell(source.chaos, party.chaos);
    for (List<NwoAntPartyMember>* side : {&party.law, &party.chaos})
        for (NwoAntPartyMember& member : *side) member.is_Alive = true;
    party.law_zenbel = source.lawZenbel;
    party.chaos_zenbel = source.chaosZenbel;
    CountStrength(party);
    return party;
}

// The table holds distances from the player's own strength, chosen by rank, by course and by how
// many rounds of the series are over. With a strength of 50,000 and an entry of -2,000 to 1,000,
// the rival should have 48,000 to 51,000. The count of rounds must not have grown yet, or the next
// entry is read.
std::pair<int64_t, int64_t> GetRivalRange(const CourseProgress& courses) {
    const CourseBattle& battle = courses.battle;
    const ANTRANK& row = Row(Accessor::AntRank, GetRank(battle.own.strength_value));
    auto add = [&](const auto& values) {
        const auto& range = values.at(courses.rounds.size());
        return std::pair(int64_t(battle.own.strength_value) + range.min, int64_t(battle.own.strength_value) + range.max);
    };
    switch (battle.course) {
        case Easy: return add(row.easyAdjustedValue);
        case Normal: return add(row.normalAdjustedValue);
        case Hard: return add(row.hardAdjustedValue);
        default: return add(row.beginnerAdjustedValue);
    }
}

// Somebody about as strong, who has trained just so much as the course asks.
void MeetRival(CourseProgress& courses) {
    // Of this many drawn people the one nearest to the middle of the range is kept, which leaves
    // little for the training below to change. The draw depends on the battle's id, so that must
    // be set before.
    constexpr int Candidates = 12;
    CourseBattle& battle = courses.battle;
    const auto [least, most] = GetRivalRange(courses);
    int64_t distance = std::numeric_limits<int64_t>::max();
    for (int i = 0; i < Candidates; ++i) {
        const uint32_t number = FirstPerson + uint32_t(Draw(battle.id, courses.season, i) % PeopleCount);
        const int64_t away = std::abs(int64_t(MakeParty(GetPerson(number)).GetStrength()) - (least + most) / 2);
        auto isKnown = [&](const NwoAntResultEnemyInfo& round) { return round.friend_profile.profile_id == number; };
        // Nobody is met twice in one series: whoever already stands in a finished round is passed
        // over, however well the strength would fit.
        if (away >= distance || std::ranges::any_of(courses.rounds, isKnown)) continue;
        distance = away;
        battle.rival = number;
    }
    const Person person = GetPerson(battle.rival);
    // Halves the range until the strength fits, which works as long as more levels don't make a
    // party weaker. The first try is 0, so a person who fits untrained is taken as they are. If
    // nothing fits, the last party tried remains.
    int32_t low = -640, high = 640;  // levels of all units together
    while (low < high) {
        // Rounded up, because low may be set to this very value. With low 0 and high 1 the try is
        // 1, and either outcome ends the loop; rounded down it would be 0 again and again.
        const int32_t levels = low + (high - low + 1) / 2;
        battle.enemy = MakeRivalParty(Train(person, levels));
        if (battle.enemy.strength_value >= least && battle.enemy.strength_value <= most) break;
        battle.enemy.strength_value < least ? low = levels : high = levels - 1;
    }
    // Trained strength in percent of the untrained: 55,000 against 50,000 gives 110. The division
    // cuts off, so 50,400 gives 100 and counts as no correction. The 1 keeps a party without
    // strength from dividing by zero.
    battle.enemy.correction_value =
        int32_t(int64_t(battle.enemy.strength_value) * 100 / std::max(1u, MakeRivalParty(person).strength_value));
    if (battle.enemy.correction_value == 100) return;
    // A mark tells of it in the battle, too. The levels hold the values themselves.
    battle.enemy.law_zenbel_correction = battle.enemy.chaos_zenbel_correction =
        NwoAntCharacterCorrection{.correction_value = battle.enemy.correction_value};
}

// --- Scores

NwoAntBattleScore Score(const CourseProgress& courses, const NwoAntBattleLog& log, int32_t result) {
    constexpr int32_t ForEqualStrength = 1000, ForFavoured = 40, ForPercent = 5, ForSurvivor = 50, ForArmy = 100, ForTurn = 60;
    // All in percent, and each is read by index: by the result, by the wins in a row and by the
    // course. Reordering those constants would silently change what a battle is worth.
    constexpr int32_t OfResults[] = {0, 120, 140, 170, 200, 60, 30}, OfStreaks[] = {100, 100, 120, 150},
                      OfCourses[] = {0, 100, 110, 150, 200};
    const CourseBattle& battle = courses.battle;
    NwoAntBattleScore score;
    score.battle_result = result;
    score.cource = battle.course;
    score.win_count = courses.winsInARow;
    score.last_turn = log.last_turn;

    // One element is favoured each day.
    score.strength_value_boost_element = int32_t(Now() / Day % 4 + 1);
    // Each side has its own bit, so survivors on both sides make 3, and the bits can be counted
    // further down.
    for (const auto& [side, bit] : {std::pair(&battle.own.law, 1), {&battle.own.chaos, 2}})
        for (const NwoAntPartyMember& member : *side) {
            if (!member.character.present) continue;
            if (int32_t(GetElement(member.character)) == score.strength_value_boost_element)
                score.strength_value_boost_score += ForFavoured;
            // The favoured element above counts for the fallen, too. From here on it takes a
            // survivor, so MarkFallen must have run before.
            if (!member.is_Alive) continue;
            ++score.survived_member_count;
            score.survived_army |= bit;
        }
    if (score.strength_value_boost_score == 0) score.strength_value_boost_element = 0;
    const int64_t own = std::max(1u, battle.own.strength_value);
    // Equal strength gives 1,000 points. An enemy of 55,000 against 50,000 gives 1,100, held
    // between 200 and 2,000. The points for the favoured element come on top, outside these
    // limits.
    score.strength_value_score = int32_t(std::clamp<int64_t>(ForEqualStrength * int64_t(battle.enemy.strength_value) / own, 200, 2000)) +
                                 score.strength_value_boost_score;

    // Negative values from the log count as nothing, and the sum is made in 64 bits so that two
    // large values can't overflow.
    auto work = [](int32_t damage, int32_t recovery) { return std::max<int64_t>(0, damage) + std::max<int64_t>(0, recovery); };
    const int64_t works[] = {work(log.fire_damage_value, log.fire_recovery_value), work(log.water_damage_value, log.water_recovery_value),
                             work(log.air_damage_value, log.air_recovery_value), work(log.earth_damage_value, log.earth_recovery_value)};
    const int64_t all = std::max<int64_t>(1, std::accumulate(std::begin(works), std::end(works), int64_t(0)));
    int32_t elements = 0;
    const std::pair<int32_t*, int32_t*> told[] = {{&score.element_point_fire, &score.element_score_fire},
                                                  {&score.element_point_water, &score.element_score_water},
                                                  {&score.element_point_air, &score.element_score_air},
                                                  {&score.element_point_earth, &score.element_score_earth}};
    // Each element gets its share of all the work in whole percent, then 5 points for each
    // percent. Work of 300, 100, 100 and 0 gives 60, 20, 20 and 0 percent, together 500 points.
    // Shares are cut off, so three equal ones give 33 each and 495 in all.
    for (size_t i = 0; i < std::size(told); ++i) {
        *told[i].first = int32_t(works[i] * 100 / all);
        elements += *told[i].second = *told[i].first * ForPercent;
    }

    // After a defeat neither survivors nor speed earn anything; an even end still counts them.
    if (result != Defeat) {
        score.survived_member_score = score.survived_member_count * ForSurvivor;
        score.survived_army_score = std::popcount(uint32_t(score.survived_army)) * ForArmy;
        // Ending on the very last turn still earns one step. With a limit of 30, turn 10 would
        // give 21 steps, or 1,260 points.
        score.turn_score =
            std::max(0, Row(Accessor::BattleConstant, BATTLECONSTANT::TurnLimitOnAntBattle).value + 1 - log.last_turn) * ForTurn;
    }
    score.battle_result_magnification = OfResults[result];
    // The first win brings nothing extra, the second 120 percent, the third and all later ones
    // 150.
    score.winning_streak_magnification = OfStreaks[std::clamp<size_t>(size_t(score.win_count), 0, std::size(OfStreaks) - 1)];
    score.cource_magnification = OfCourses[battle.course];
    const int64_t sum = score.strength_value_score + elements + score.survived_member_score + score.survived_army_score + score.turn_score;
    // Three percentages are multiplied, so their hundreds are divided out together. A sum of 3,000
    // with 200, 120 and 150 percent gives 10,800. The product on the way there is over ten
    // billion, which is why the sum has 64 bits.
    score.score =
        uint32_t(sum * score.battle_result_magnification * score.winning_streak_magnification * score.cource_magnification / 1'000'000);
    return score;
}

}  // namespace Orvane::Sample
