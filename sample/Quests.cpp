// Which quests are open to a player, and what the quest screens ask for.
#include "net/api/Quest.h"

#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Quests.h"
#include "sample/Tables.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"

namespace Orvane::Sample {

// What a floor of a tower brings. GetTower picks the rows of one tower and sorts them by
// isFirstOnly into two dictionaries.
struct TowerReward {
    uint32_t tower = 0;
    int32_t floor = 0;
    bool isFirstOnly = false;
    NwoItem item;
};
struct TowerRewards {
    std::vector<TowerReward> towerRewards;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::TowerReward, tower, floor, isFirstOnly, item);
RECORD(Sample::TowerRewards, towerRewards);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

using Quest = QUESTENUMERATION;

// Ids of 0 are empty places and are skipped. Operator 0 asks for all the others, any other value
// for at least one. A quest without ids is therefore open under operator 0, where `all` stays
// true, and closed otherwise.
bool IsReleased(const Player& player, const QUEST& quest) {
    bool any = false, all = true;
    for (uint32_t id : quest.releaseFlg) {
        if (id == 0) continue;
        const bool isCleared = player.HasCleared(id);
        any |= isCleared;
        all &= isCleared;
    }
    return quest.releaseOperator == 0 ? all : any;
}

// The hunts take turns: fire and air on one day, water and earth on the next.
bool IsOnToday(const QUEST& quest) {
    // Quests that are not daily, or whose first trend is 0, pass at once. For the others the day's
    // number and the trend must add up to an odd sum: on day 20000 trend 1 is on (20001) and trend
    // 2 is off (20002).
    return quest.questType != Quest::TypeDaily || quest.trendList[0] == 0 || (Now() / Day + quest.trendList[0]) % 2 == 1;
}

// 0 asks for nobody. A row alone is not enough, because GiveUnits may add one for a shared line
// without marking it as got.
bool Knows(const Player& player, uint32_t characterBaseId) {
    return characterBaseId == 0 || std::ranges::any_of(player.state.character_base_list, [&](const NwoCharacterBase& base) {
               return uint32_t(base.character_base_id) == characterBaseId && base.is_got_character;
           });
}

bool IsDoneOnce(const QUEST& quest) {
    return quest.questType == Quest::TypeBeginner ||
           Row(Accessor::SpecialQuest, quest.specialQuestCondition).type == Quest::SpecialQuestTypeReward;
}

// The floors below the next one have been climbed in this season.
int32_t CountFloors(const Player& player, uint32_t eventId) {
    // HasCleared reads the player's quest list, from which UpdateQuests drops ended quests, so the
    // count starts again at 0 with a new season.
    return int32_t(std::ranges::count_if(Rows(Accessor::Quest), [&](const QUEST& quest) {
        return quest.questType == Quest::TypeTower && quest.specialQuestCondition == eventId && player.HasCleared(quest.uid);
    }));
}

// The order matters: a cleared quest stays cleared even if another one now disallows it or its
// release conditions fail. Of the earlier states just StatusNotClear is kept, so a quest that was
// locked turns up as new once it is released.
int32_t GetState(const Player& player, const QUEST& quest, const NwoQuestInfo& known) {
    if (known.clear_count > 0) return IsDoneOnce(quest) ? Quest::StatusClearedNotSelectable : Quest::StatusClear;
    if (std::ranges::any_of(quest.disallowQuest, [&](uint32_t id) { return player.HasCleared(id); })) return Quest::StatusDisable;
    if (!IsReleased(player, quest)) return Quest::StatusLock;
    return known.state == Quest::StatusNotClear ? Quest::StatusNotClear : Quest::StatusNew;
}

// All of an event's stories, be it in an earlier season.
bool HasRead(const Player& player, uint32_t eventId) {
    // `any` keeps an event without stories from counting as read, as `all` alone would stay true
    // for it.
    bool any = false, all = true;
    for (const QUEST& quest : Rows(Accessor::Quest))
        for (uint32_t story : quest.eventId) {
            if (quest.specialQuestCondition != eventId || story == 0) continue;
            any = true;
            all &= std::ranges::count(player.state.read_scenario_id_list, story) > 0;
        }
    return any && all;
}

}  // namespace

// Special quests come back: when one ends, it begins anew.
static NwoSpecialQuestInfo GetSeason(const Game& game, const Player& player, uint32_t eventId) {
    constexpr int64_t FreeReading = 3 * Day;  // before it goes, everybody may read what they have not played
    const int64_t length = Row(Accessor::SpecialQuest, eventId).type == Quest::SpecialQuestTypeTower ? 2 * EventLength : EventLength;
    NwoSpecialQuestInfo season;
    season.event_id = eventId;
    // Seasons follow from the clock alone and need no stored start. If the length were 14 days,
    // day 30 would fall into the season from day 28 to day 42, as 30 / 14 * 14 is 28.
    season.start_date = Now() / length * length;
    season.end_date = season.start_date + length;
    season.is_held_event = !game.server.endedEvents.contains(eventId);
    // An event that the server has ended gets an end in the past instead of the running season's.
    if (!season.is_held_event) season.end_date = Now() - Hour;
    season.is_free_reading = season.is_held_event && (season.end_date - Now() < FreeReading || HasRead(player, eventId));
    season.is_read_opening_secnario = std::ranges::count(player.readOpenings, eventId) > 0;
    return season;
}

List<NwoSpecialQuestInfo> ListSeasons(const Game& game, const Player& player) {
    List<NwoSpecialQuestInfo> seasons;
    seasons.present = true;
    for (const SPECIALQUEST& event : Rows(Accessor::SpecialQuest))
        if (event.uid != SPECIALQUEST::NONE) seasons.push_back(GetSeason(game, player, event.uid));
    return seasons;
}

// An end of 0 means that the quest has none.
bool HasEnded(const NwoQuestInfo& known) { return known.end_date && known.end_date <= Now(); }

void UpdateQuests(const Game& game, Player& player) {
    // IsIn gets the battle's own id, so this asks just whether a quest battle is open. If none is,
    // ended entries go, and their clears with them, which lets a season begin afresh.
    const bool isFighting = player.IsIn(BattleType::Quest, player.battle.id);
    if (!isFighting) std::erase_if(player.state.quest_list, HasEnded);
    // The new list is built aside because IsReleased, GetState and FindQuest still read clears
    // from the old one during the loop.
    List<NwoQuestInfo> quests;
    quests.present = true;
    for (const QUEST& quest : Rows(Accessor::Quest)) {
        const uint32_t event = quest.specialQuestCondition;
        const NwoSpecialQuestInfo season = event ? GetSeason(game, player, event) : NwoSpecialQuestInfo();
        const bool isTower = quest.questType == Quest::TypeTower;  // whose floors are seen from below
        const bool isFought = isFighting && player.battle.quest == quest.uid;  // it stays until its end has been told
        const bool isHeld = !(event && !season.is_held_event) && IsOnToday(quest) && Knows(player, quest.targetCharacterBaseId);
        // A quest skipped here loses its entry. Tower floors are listed even while locked, and the
        // quest being fought passes whatever else holds.
        if (!isFought && !(isHeld && (isTower || IsReleased(player, quest)))) continue;

        const NwoQuestInfo* known = player.FindQuest(quest.uid);
        NwoQuestInfo info = known ? *known : NwoQuestInfo();
        info.quest_id = int32_t(quest.uid);
        info.state = GetState(player, quest, info);
        // An entry that a fight has kept past its end gets no new one, so a later call without a
        // fight still drops it and old clears do not reach the new season. A hunt ends with its
        // day: at 100000 seconds, (1 + 1) * 86400 gives 172800.
        if (!HasEnded(info)) info.end_date = int32_t(quest.questType == Quest::TypeDaily ? (Now() / Day + 1) * Day : season.end_date);
        info.clear_mission_list.present = true;
        info.used_ranking_available = quest.bossQuest != 0;
        quests.push_back(std::move(info));
    }
    player.state.quest_list = std::move(quests);
}

NwoTowerInfo GetTower(const Player& player, uint32_t towerId) {
    auto known = std::ranges::find(player.towers, int32_t(towerId), &NwoTowerInfo::tower_uid);
    NwoTowerInfo tower = known != player.towers.end() ? *known : NwoTowerInfo();
    tower.tower_uid = int32_t(towerId);
    tower.arrival_floor = CountFloors(player, Row(Accessor::QuestTower, towerId).specialQuestUid);
    // The record stands while this season's floors equal the highest. If 5 was reached in this
    // season, `received` is 0 and all first-time rewards are listed. In the next one the count
    // falls to 0, new_record turns false, `received` becomes 5 and first-time rewards up to floor
    // 5 are left out.
    tower.new_record &= tower.arrival_floor == tower.highest_arrival_floor;
    const int32_t received = tower.new_record ? 0 : tower.highest_arrival_floor;  // in earlier seasons
    tower.first_time_tower_reward_dict = tower.tower_reward_dict = {};
    tower.first_time_tower_reward_dict.present = tower.tower_reward_dict.present = true;
    for (const TowerReward& reward : World<TowerRewards>().towerRewards) {
        if (reward.tower != towerId || (reward.isFirstOnly && reward.floor <= received)) continue;
        (reward.isFirstOnly ? tower.first_time_tower_reward_dict : tower.tower_reward_dict)[std::to_string(reward.floor)] = reward.item;
    }
    return tower;
}

static const Feature quests([](Game& game) {
    game.On<ApiQuestGetlist>([&game](Player* player, const ApiQuestGetlist::Request&, ApiQuestGetlist::Response& reply) {
        // This has to come before UpdateQuests, which spares ended entries as long as a quest
        // battle is open.
        std::erase_if(player->state.quest_list, HasEnded);  // whoever looks at them fights no more, whatever was left open
        UpdateQuests(game, *player);
        auto& replace = reply.replace;
        reply.insert.present = true;
        reply.insert.release_id_list = OpenDoors(*player);  // some ranks come with replies that have no room for it
        replace.present = replace.banner_list.present = true;
        replace.biography_quest_character_base_id_list.present = replace.tower_info_list.present = true;
        replace.quest_list = player->state.quest_list;
        replace.special_quest_list = ListSeasons(game, *player);
        for (const NwoSpecialQuestInfo& season : replace.special_quest_list) {
            if (!season.is_held_event) continue;
            NwoBanner& banner = replace.banner_list.emplace_back();
            banner.banner_id = season.event_id;
            banner.trans_special_quest_ids = {season.event_id};
            banner.image_name = game.server.Address() + "/banners/" +
                                std::string(ReadText(Row(Accessor::SpecialQuest, season.event_id).questButtonTextureName)) + ".png";
            banner.end_date = season.end_date;
        }
        for (const QUESTTOWER& tower : Rows(Accessor::QuestTower))
            if (!game.server.endedEvents.contains(tower.specialQuestUid)) replace.tower_info_list.push_back(GetTower(*player, tower.uid));
        for (const CHARACTERBASE& base : Rows(Accessor::CharacterBase)) {
            const uint32_t first = base.biography[0].quest;
            if (first == 0) continue;
            replace.biography_quest_character_base_id_list.push_back(int32_t(base.uid));
            // FindQuest relies on the list that UpdateQuests has just rebuilt: the first biography
            // quest must be open and not yet cleared. The shortcut goes to the first such line in
            // the table, as 0 means that none has been chosen.
            const bool isWaiting = player->FindQuest(first) && !player->HasCleared(first);
            if (isWaiting && replace.biography_quest_shortcut_character_base_id == 0)
                replace.biography_quest_shortcut_character_base_id = int32_t(base.uid);
        }
    });
    game.On<ApiQuestSpecialquesthistory>([&game](Player* player, ApiQuestSpecialquesthistory::Response& reply) {
        reply.replace.present = reply.replace.special_quest_list.present = true;
        // Ended events are listed here too, with is_held_event false, unless their row asks to be
        // left out.
        for (const SPECIALQUEST& event : Rows(Accessor::SpecialQuest))
            if (event.uid && !event.ignoreRecollect) reply.replace.special_quest_list.push_back(GetSeason(game, *player, event.uid));
    });
    game.On<ApiQuestReadspecialscenario>([](Player* player, const ApiQuestReadspecialscenario::Request& request, ResponseCore&) {
        const auto event = uint32_t(request.event_id);
        // An event without an opening cannot be marked as read. The mark is stored once, however
        // often it is sent, and GetSeason reports it.
        if (Row(Accessor::SpecialQuest, event).openingScenario == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (std::ranges::count(player->readOpenings, event) == 0) player->readOpenings.push_back(event);
    });
    game.On<ApiQuestCheckchapter>([](Player* player, const ApiQuestCheckchapter::Request& request, ResponseCore&) {
        List<uint32_t>& shown = player->state.check_chapter_id_list;
        // The id is looked up before it is stored, so check_chapter_id_list takes no unknown
        // chapter from a request.
        if (!Find(Accessor::QuestChapter, request.chapter_id)) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (std::ranges::count(shown, request.chapter_id) == 0) shown.push_back(request.chapter_id);
    });
});

}  // namespace Orvane::Sample
