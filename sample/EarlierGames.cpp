#include "sample/EarlierGames.h"

#include "sample/Growth.h"
#include "sample/Tables.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"

namespace Orvane::Sample {
namespace {

// The game had no time of its own once, and raids knew neither each blow nor who strikes. It goes on from the latest moment
// that a player remembers.
void Complete(GameTime& time, std::vector<Player>& players) {
    for (Player& player : players) {
        const ApiUserLogin::Replace& state = player.state;
        time.latest =
            std::max<int64_t>({time.latest, state.user_data.stamina_last_change_time, state.user_data.raid_stamina_last_change_time});
        for (RaidEntry& entry : player.raids.entries)
            if (const int32_t damage = entry.main + entry.law + entry.chaos) entry.blows = {{entry.struckAt, damage, damage / 10}};
        const NwoParty* party = player.FindParty(state.using_party_number_raid);
        OpenBattle& battle = player.battle;
        if (battle.type != BattleType::Raid || !party) continue;
        battle.party = party->party_number;
        battle.law = GetPlaces(party->law);
        battle.chaos = GetPlaces(party->chaos);
    }
}

// The end of the first episode had numbers of its own once.
void Renumber(Player& player) {
    constexpr uint32_t Quest = 11030500, Chapter = 1103;
    for (NwoQuestInfo& known : player.state.quest_list)
        if (known.quest_id == int32_t(Quest)) known.quest_id = int32_t(QUEST::EpisodeOneFinal);
    if (player.battle.quest == Quest) player.battle.quest = QUEST::EpisodeOneFinal;
    std::ranges::replace(player.state.clear_chapter_id_list, Chapter, QUESTCHAPTER::Chapter15);
    std::ranges::replace(player.state.check_chapter_id_list, Chapter, QUESTCHAPTER::Chapter15);
    std::ranges::replace(player.state.last_play_quest_id_list, int32_t(Quest), int32_t(QUEST::EpisodeOneFinal));
    const std::string before = std::to_string(Quest), now = std::to_string(uint32_t(QUEST::EpisodeOneFinal));
    for (const std::string_view part : {"deeds", "defeats"})
        if (JsonValue* kept = player.parts.Find(part))
            for (size_t place = 0; (place = kept->text.find(before, place)) != std::string::npos;)
                kept->text.replace(place, before.size(), now);
}

// Two stories of one person had a bond each once, and its gifts. The better one goes on.
void ShareBonds(Player& player) {
    List<NwoCharacterBase>& lines = player.state.character_base_list;
    for (size_t i = 0; i < lines.size(); ++i) {
        const auto line = uint32_t(lines[i].character_base_id), shared = SharedLine(line);
        if (shared == line) continue;
        NwoCharacterBase& kept = FindLine(player, shared);
        NwoCharacterBase& own = lines[i];
        if (std::pair(own.total_bond_point, own.bond_point) > std::pair(kept.total_bond_point, kept.bond_point)) {
            kept.bond = own.bond;
            kept.bond_point = own.bond_point;
            kept.total_bond_point = own.total_bond_point;
        }
        own.bond = 1;
        own.bond_point = own.total_bond_point = 0;
    }
}

// A bond's gauge stood still once below the last level, whatever had been earned.
void FillGauges(Player& player) {
    const auto highest = int32_t(Row(Accessor::CharacterBaseGrowth, CHARACTERBASEGROWTH::Max).totalExp);
    for (NwoCharacterBase& line : player.state.character_base_list)
        if (line.total_bond_point < highest)
            line.bond_point = line.total_bond_point - int32_t(Row(Accessor::CharacterBaseGrowth, uint32_t(line.bond)).totalExp);
}

// The League had coins of its own once. It pays guild medals now, which buy the same.
void ChangeLeagueCoins(Player& player) {
    constexpr uint32_t LeagueCoin = 500000011;
    List<NwoItem>& items = player.state.item_list;
    const auto coins = std::ranges::find(items, LeagueCoin, &NwoItem::item_id);
    if (coins == items.end()) return;
    const int64_t num = coins->num;
    items.erase(coins);
    Gains unseen;
    player.Give(ITEMSTACKEXCHANGE::GuildMedal, num, unseen);
}

}  // namespace

void BringUpToDate(int32_t from, GameTime& time, std::vector<Player>& players) {
    // Those without a version come from many: each of these leaves alone what is as it should be.
    if (from < 1) {
        if (time.latest == 0) Complete(time, players);
        for (Player& player : players) {
            Renumber(player);
            ShareBonds(player);
            FillGauges(player);
            ChangeLeagueCoins(player);
        }
    }
}

}  // namespace Orvane::Sample
