/*
 * Keeps a score through the seasons and turns scores into ranked lists. Standing.Turn closes a
 * season when another begins, and GoToNextEnded moves on through the ended ones. Rank sorts and
 * numbers the places; FindPlace, GetPage and GetAround read such a list and rely on its ranks.
 */
#include "sample/Places.h"

#include "sample/People.h"
#include "sample/Rivals.h"

namespace Orvane {
RECORD(Sample::Standing::Past, season, score);
RECORD(Sample::Standing, season, score, endedSeason, ended, past);
}  // namespace Orvane

namespace Orvane::Sample {

bool Standing::Turn(int64_t now) {
    if (ended && GetPast(endedSeason) == 0) past.push_back({endedSeason, ended});  // of a time when no more was kept
    if (season == now) return false;
    if (score) {
        constexpr size_t Remembered = 5;
        // An ended season still held here is not overwritten; the newer one waits in past until
        // GoToNextEnded reaches it.
        if (ended == 0) std::tie(endedSeason, ended) = std::pair(season, score);
        past.push_back({season, score});
        if (past.size() > Remembered) past.erase(past.begin());
    }
    season = now;
    score = 0;
    return true;
}

void Standing::GoToNextEnded() {
    // Takes the first later season, which is the next one as long as past runs from old to new. If
    // there is none, nothing changes.
    const auto next = std::ranges::find_if(past, [this](const Past& one) { return one.season > endedSeason; });
    if (next != past.end()) std::tie(endedSeason, ended) = std::pair(next->season, next->score);
}

int64_t Standing::GetPast(int64_t wanted) const {
    if (wanted == season) return score;  // it may be over without a word about it yet
    const auto found = std::ranges::find(past, wanted, &Past::season);
    return found == past.end() ? 0 : found->score;
}

std::vector<Place> Rank(std::vector<Place> scores, uint32_t self, int64_t score) {
    if (score) scores.push_back({.number = self, .score = score});
    std::erase_if(scores, [](const Place& place) { return place.score <= 0; });
    // Equal scores keep their order and still get different ranks: 90, 70, 70 become 1, 2, 3. The
    // player was added last and so comes after others with the same score.
    std::ranges::stable_sort(scores, std::greater(), &Place::score);
    for (size_t i = 0; i < scores.size(); ++i) scores[i].rank = int32_t(i + 1);
    return scores;
}

Place FindPlace(const std::vector<Place>& places, uint32_t number) {
    const auto place = std::ranges::find(places, number, &Place::number);
    return place == places.end() ? Place() : *place;
}

std::vector<Place> GetPage(const std::vector<Place>& places, int32_t after, int32_t size) {
    std::vector<Place> page;
    for (const Place& place : places)
        if (place.rank > after && place.rank <= int64_t(after) + size) page.push_back(place);
    return page;
}

std::vector<Place> GetAround(const std::vector<Place>& places, uint32_t number) {
    constexpr int32_t Neighbours = 3;
    const int32_t rank = FindPlace(places, number).rank;
    // Rank 10 gives ranks 7 to 13; rank 2 gives 1 to 5, since no place has a rank below 1.
    return rank ? GetPage(places, rank - Neighbours - 1, Neighbours * 2 + 1) : std::vector<Place>();
}

NwoFriendProfile GetFace(const Player& player, uint32_t number) {
    NwoFriendProfile face;
    face.profile_id = number;
    if (IsPerson(number)) {
        const Person person = GetPerson(number);
        face.name = person.name;
        face.rank = person.rank;
        face.avator_character_id = person.units.at(0).unit;
        face.last_login_at = person.GetLastLogin();
    } else {
        face.name = player.state.user_data.name;
        face.rank = player.state.user_data.rank;
        face.avator_character_id = uint32_t(GetPicture(player));
        face.last_login_at = Now();
    }
    return face;
}

}  // namespace Orvane::Sample
