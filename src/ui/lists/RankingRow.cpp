/*
 * Brings four kinds of network record into one RankingRow, and draws such a row or the frame of a
 * rank icon on one copy of a list's elements. The From overloads leave the champion fields at 0,
 * and Crown fills them for FromChampion. ShowRankingRow tells the two kinds apart by the season
 * alone.
 */
#include "ui/lists/RankingRow.h"

#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/records/Ant.h"
#include "net/records/Raid.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/UISprite.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using StringSurrogateUtility::ToNameLine;

// Serves both ranker records, as it needs only their season_num and ranking_confirm_date. A
// season_num of 0 would leave the row an ordinary one.
template <class Ranker>
static RankingRow Crown(RankingRow row, const Ranker& ranker) {
    row.championSeason = int(ranker.season_num);
    row.championDate = ranker.ranking_confirm_date;
    return row;
}

RankingRow RankingRow::From(const NwoAntRankingInfo& entry) {
    const NwoFriendProfile& profile = entry.friend_profile;
    // The values follow the order of the fields in RankingRow, here and in the other overloads, so
    // those fields can't be reordered alone.
    return {int32_t(entry.score_rank), profile.avator_character_id, ToNameLine(profile.name), entry.score_point};
}

RankingRow RankingRow::From(const NwoAntRanker& ranker) {
    const NwoAntParty& party = ranker.party;
    return {int32_t(ranker.rank), party.avator_character_id, ToNameLine(party.player_name), ranker.high_score};
}

RankingRow RankingRow::FromChampion(const NwoAntRanker& ranker) { return Crown(From(ranker), ranker); }

RankingRow RankingRow::From(const NwoRaidRankingInfo& entry) {
    const NwoFriendProfile& profile = entry.friend_profile;
    return {entry.score_rank, profile.avator_character_id, ToNameLine(profile.name), entry.score_point};
}

RankingRow RankingRow::From(const NwoRaidRanker& ranker) {
    return {int32_t(ranker.rank), ranker.avator_character_id, ToNameLine(ranker.player_name), ranker.score};
}

RankingRow RankingRow::FromChampion(const NwoRaidRanker& ranker) { return Crown(From(ranker), ranker); }

void ShowRankingRow(const UISceneBase& screen, const RankingRowIds& ids, int copy, const RankingRow& row, RankingLook look,
                    int scoreTitleMessage) {
    constexpr int ScoreText = 7117, RankText = 7121, SeasonText = 7238, LastWithParty = 50;
    constexpr uint32_t Medals[] = {TEXTURE::RaidRankingGoldRankIcon, TEXTURE::RaidRankingSilverRankIcon,
                                   TEXTURE::RaidRankingCopperRankIcon};
    constexpr std::string_view Animations[] = {"One", "Two", "Three"};
    // An id of 0 gives an empty element, and the calls below are made on it all the same.
    auto element = [&](uint64_t id) { return id ? screen.GetElement(id, copy) : UIElementObject(); };
    auto setSprite = [&](uint64_t id, uint32_t texture) { element(id).ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(texture)); };

    element(ids.charaIcon).ChangeAtlasSprite(RowOrEmpty(Accessor::Character, row.avatorId).iconTextureName);
    element(ids.playeName).SetText(row.playerName);
    element(ids.score).SetMessageId(ScoreText, {{"score", StringUtility::NumberToCommaSeparateString(row.score)}});
    element(ids.scoreTitle).SetMessageId(scoreTitleMessage);

    const bool isChampion = row.championSeason != 0, hasMedal = !isChampion && row.ranking < 4;
    // A champion shares 0 with rank 1; rank 2 gives 1, rank 3 gives 2 and rank 4 gives 3. With a
    // medal the result stays below 3, which keeps it a valid index into Medals and Animations.
    const uint32_t place = isChampion ? 0 : uint32_t(row.ranking == 1 ? 0 : row.ranking == 2 ? 1 : hasMedal ? 2 : 3);
    // Switched on as well as off, because the same copy may have shown another kind of row before.
    for (uint64_t id : {ids.bg, ids.icon, ids.rankingNum, ids.rankingText}) element(id).SetActive(hasMedal);
    element(ids.rankingSubordinateNum).SetActive(!isChampion && !hasMedal);
    // The look is the first of four panel pictures, and four for the background follow: rank 3 of
    // a raid uses 29002 and 29006.
    setSprite(ids.basePanel, uint32_t(look) + place);
    setSprite(ids.bg, uint32_t(look) + 4 + place);
    if (hasMedal) {
        setSprite(ids.icon, Medals[place]);
        element(ids.rankingNum).SetNumberToText(row.ranking);
        element(ids.listItemId).PlayAnimation(Animations[place]);
    } else {
        // A champion comes through here too, but this number was hidden for it above.
        element(ids.rankingSubordinateNum).SetMessageId(RankText, {{"rank", row.ranking}});
    }
    element(ids.partyButton).SetActive(look == RankingLook::Ant && (isChampion || row.ranking <= LastWithParty));
    element(ids.championRoot).SetActive(isChampion);
    if (!isChampion) return;
    element(ids.championSeason).SetMessageId(SeasonText, {{"season", row.championSeason}});
    element(ids.championDate).SetText(StringUtility::UnixTimeToDateString(row.championDate, TimeToStringFormat::yyyyMMdd));
}

void ShowRankPanel(const UISceneBase& screen, uint64_t panelId, uint64_t textId, int copy, int rank) {
    constexpr uint32_t FirstPanel = 35003, LastPanel = 35006;
    constexpr int RankText = 8103;
    // Rank 1 gives 35003, and from rank 4 on it stays at 35006. The rank must be at least 1, as 0
    // would give 35002, a row before the first panel.
    screen.GetElement(panelId, copy)
        .ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(std::min(FirstPanel + uint32_t(rank - 1), LastPanel)));
    screen.GetElement(textId, copy).SetMessageId(RankText, {{"rank", rank}});
}

}  // namespace Orvane
