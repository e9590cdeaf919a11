// One player in a ranking of a course or a raid, or one champion of a past season.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoAntRanker;
struct NwoAntRankingInfo;
struct NwoRaidRanker;
struct NwoRaidRankingInfo;

struct RankingRow {
    int32_t ranking = 0;
    uint32_t avatorId = 0;  // the unit that stands for the player
    std::string playerName{};
    int64_t score = 0;
    int championSeason = 0;  // 0: no champion
    int64_t championDate = 0;

    static RankingRow From(const NwoAntRankingInfo& entry);
    static RankingRow From(const NwoAntRanker& ranker);
    static RankingRow FromChampion(const NwoAntRanker& ranker);
    static RankingRow From(const NwoRaidRankingInfo& entry);
    static RankingRow From(const NwoRaidRanker& ranker);
    static RankingRow FromChampion(const NwoRaidRanker& ranker);
};

// The elements of a row; those that a screen lacks stay 0.
struct RankingRowIds {
    uint64_t listItemId = 0, charaIcon = 0, playeName = 0, score = 0, scoreTitle = 0;
    uint64_t bg = 0, icon = 0, rankingNum = 0, rankingText = 0, rankingSubordinateNum = 0;
    uint64_t basePanel = 0, partyButton = 0;
    uint64_t championRoot = 0, championSeason = 0, championDate = 0;
};

enum class RankingLook : uint32_t { Ant = 23000, Raid = 29000 };  // the first row of its pictures in `Texture`
void ShowRankingRow(const UISceneBase& screen, const RankingRowIds& ids, int copy, const RankingRow& row, RankingLook look,
                    int scoreTitleMessage = 0);

// The frame of an icon in a list of ranks, from 1 on.
void ShowRankPanel(const UISceneBase& screen, uint64_t panelId, uint64_t textId, int copy, int rank);

}  // namespace Orvane
