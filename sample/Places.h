// Places in a season: who has scored how much, and what that brings once it is over.
//
//     struct Garden { Standing flowers; };
//     garden(player).flowers.Turn(GetPhase(Mode::Raids, Now()).season);
//     garden(player).flowers.score += 20;
//     for (const Place& place : Rank(GetGardeners(Now()), Self(player), garden(player).flowers.score)) …
//     TellPrize(player, Mode::Raids, garden(player).flowers, GetGardeners, Prizes, gains, reply.notice);    // pays once
#pragma once

#include "sample/Calendar.h"
#include "sample/Standing.h"

namespace Orvane::Sample {

struct Place {
    int32_t rank = 0;  // from 1
    uint32_t number = 0;
    int64_t score = 0;
};

// Without points nobody has a place.
std::vector<Place> Rank(std::vector<Place> scores, uint32_t self, int64_t score);
Place FindPlace(const std::vector<Place>& places, uint32_t number);  // rank 0: none
std::vector<Place> GetPage(const std::vector<Place>& places, int32_t after, int32_t size);
std::vector<Place> GetAround(const std::vector<Place>& places, uint32_t number);  // some neighbours, and whoever is meant
NwoFriendProfile GetFace(const Player& player, uint32_t number);                  // as rankings show them; the player's own, too

// Of the places from the first to the last one. Last 0: of all that follow.
struct Prize {
    int32_t first = 0, last = 0;
    uint32_t item = 0;
    int64_t num = 0;
    bool Has(int32_t rank) const { return rank >= first && (last == 0 || rank <= last); }
};

// `getScores(time)`: what the others had by then.
template <class GetScores, class Prizes, class Notice>
void TellPrize(Player& player, Mode mode, Standing& standing, const GetScores& getScores, const Prizes& prizes, Gains& gains,
               Maybe<Notice>& notice) {
    if (standing.ended == 0) return;
    const std::vector<Phase> phases = GetPhases(mode, standing.endedSeason);
    const uint32_t self = Self(player);
    notice.present = notice.reward.present = true;
    notice.event_start_date = phases.front().start;
    notice.event_end_date = phases.back().end;
    notice.score_point = std::exchange(standing.ended, 0);
    notice.rank = FindPlace(Rank(getScores(notice.event_end_date - 1), self, notice.score_point), self).rank;
    for (const Prize& prize : prizes) {
        if (!prize.Has(notice.rank)) continue;
        notice.reward.emplace_back().reward = MakeItem(prize.item, prize.num);
        player.Give(prize.item, prize.num, gains);
    }
    standing.GoToNextEnded();
}

}  // namespace Orvane::Sample
