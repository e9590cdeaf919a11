// What a quest gives to whoever clears it.
#include "engine/Random.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "sample/Deeds.h"
#include "sample/GainBoost.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Growth.h"
#include "sample/Morva.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane::Sample {
namespace {

using Quest = QUESTENUMERATION;

// --- Missions: what the battle's log tells of them

// Somebody who stood on the field, guests too, with what the log says of them.
struct Fighter {
    // Points at the row of the character table, so a Fighter owns nothing and is cheap to copy.
    const CHARACTER* unit;
    const NwoBattleLogCharacter* log;  // none in a battle of Morva
    // Comes from GetElement on the unit itself, while army, class and base are read from the table
    // row.
    uint32_t element;
};

// Gathers the field once, so that each mission can be checked against the same fighters. It keeps
// only a reference to the log, which therefore has to outlive the Fight.
struct Fight {
    Fight(const Player& player, const QUEST& quest, const NwoBattleLogBase& log)
        : isMorva(quest.battleType == Quest::BattleTypeMorva), log(log) {
        const OpenBattle& battle = player.battle;
        // Outside a battle of Morva this stays 0.
        if (isMorva) morva = GetMorvaOf(player, battle);
        auto add = [&](const NwoCharacter& unit, size_t slot) {
            const auto& logs = log.my_charactor_data;
            // A unit without char_id, such as the empty guest that GetGuest answers when nobody
            // came along, adds no fighter. The log's entry is found by slot alone, and the pointer
            // stays null if the log is too short or the entry is not present.
            if (unit.char_id)
                fighters.push_back({&Row(Accessor::Character, uint32_t(unit.char_id)),
                                    slot < logs.size() && logs[slot].present ? &logs[slot] : nullptr, GetElement(unit)});
        };
        for (size_t side = 0; side < 2; ++side) {
            // Law fills slots 0 to 3 and Chaos 4 to 7, the order that the log's entries are looked
            // up in. The unit at index 2 of Chaos, for example, has slot 1 * 4 + 2 = 6.
            const List<int32_t>& places = side == 0 ? battle.law : battle.chaos;
            for (size_t place = 0; place < places.size(); ++place) {
                const auto unit = std::ranges::find(player.state.char_list, places[place], &NwoCharacter::id);
                // A place holding 0 is empty, and an id that the player does not own is passed
                // over. Neither shifts the slots of the units after it.
                if (places[place] && unit != player.state.char_list.end()) add(*unit, side * SideSize + place);
            }
        }
        // The guest stands last on one side: slot 3 if battle.side is 1, slot 7 otherwise.
        add(GetGuest(player, battle), (battle.side == 1 ? 0 : SideSize) + SideSize - 1);
    }

    // A guest set by the quest comes before a helper. If the helper lends nobody for the chosen
    // element the result is empty, and no guest is counted for the missions.
    static NwoCharacter GetGuest(const Player& player, const OpenBattle& battle) {
        NwoCharacter guest;
        if (battle.npc) guest.char_id = int32_t(Row(Accessor::QuestNpc, battle.npc).npcCharacterId);
        if (battle.npc || !IsPerson(battle.helper)) return guest;
        const NwoSupportUser helper = GetSupport(player, battle.helper);
        const auto lent = std::ranges::find(helper.support_character_list, battle.helperElement, &NwoSupportCharacter::element);
        if (lent != helper.support_character_list.end()) guest = lent->character;
        return guest;
    }

    // Adds up one field of the unit log, whichever the pointer to member names. The 64-bit sum
    // leaves room for several large damage totals.
    template <class Field>
    int64_t Sum(Field field) const {
        int64_t sum = 0;
        for (const auto& unit : log.my_charactor_data) sum += unit.*field;
        return sum;
    }
    // Looks at the table rows of the fighters, so it works without a log as well.
    int64_t CountUnits(const std::function<bool(const CHARACTER& unit)>& isMeant) const {
        return std::ranges::count_if(fighters, [&](const Fighter& one) { return isMeant(*one.unit); });
    }

    // The slot arithmetic in the constructor depends on this matching the layout of the log.
    static constexpr size_t SideSize = 4;
    const bool isMorva;
    uint32_t morva = 0;  // that the party became
    const NwoBattleLogBase& log;
    std::vector<Fighter> fighters;
};

// Answers for one mission whether this battle fulfils it; earlier battles do not count. A category
// that has no case here is never accomplished.
bool IsAccomplished(const QUESTMISSION& mission, const Fight& fight) {
    using Kind = QUESTMISSIONCATEGORY;
    using Log = NwoBattleLogCharacter;
    // What the two numbers mean depends on the category. Only OrganizeElement reads the second
    // one: the first is the element, the second how many fighters must have it.
    const auto [first, second] = std::pair(mission.parameters[0], mission.parameters[1]);
    const NwoBattleLogMorva& morva = fight.log.my_morva_data;
    // Takes the same quantity twice, as a field of a unit and as a field of Morva, because in a
    // battle of Morva the party fights as one and its numbers stand in my_morva_data.
    auto sum = [&](auto ofUnits, auto ofMorva) { return fight.isMorva ? int64_t(morva.*ofMorva) : fight.Sum(ofUnits); };
    switch (mission.category) {
        // The limit itself still counts: with 5 as the parameter, a battle that ended in turn 5
        // passes and one that ended in turn 6 does not.
        case Kind::ClearTurnCount: return fight.log.last_turn <= int32_t(first);
        case Kind::DefeatMemberCount: return sum(&Log::dead_num, &NwoBattleLogMorva::dead_num) <= int64_t(first);
        case Kind::OrganizeElement: return std::ranges::count(fight.fighters, first, &Fighter::element) >= int64_t(second);
        case Kind::UseElementalBlast:
            return sum(&Log::elemental_blast_use_num, &NwoBattleLogMorva::elemental_blast_use_num) >= int64_t(first);
        // The attacks of both directions count together, so 2 of one and 1 of the other fulfil a
        // mission that asks for 3.
        case Kind::UseReverseRash: return uint32_t(fight.log.law_change_attack_num + fight.log.chaos_change_attack_num) >= first;
        // The mission names a line, so the unit's base goes through SharedLine before the two are
        // compared.
        case Kind::OrganizeCharacter: return fight.CountUnits([&](const CHARACTER& unit) { return SharedLine(unit.baseId) == first; }) > 0;
        case Kind::UseMorva: return fight.morva == first;
        case Kind::OverTotalDamage: return sum(&Log::total_damage, &NwoBattleLogMorva::total_damage) >= int64_t(first);
        case Kind::CharacterAlive:
            return std::ranges::any_of(fight.fighters, [&](const Fighter& one) {
                // One unfallen fighter of the line is enough. Whoever has no log entry of their
                // own is judged by the falls of Morva.
                return SharedLine(one.unit->baseId) == first && (one.log ? one.log->dead_num : morva.dead_num) == 0;
            });
        case Kind::OrganizeClass: return fight.CountUnits([&](const CHARACTER& unit) { return unit.characterClass == first; }) > 0;
        case Kind::OverMaxDamage:
            // The highest single hit may be Morva's or that of any unit, so both are looked at
            // without asking which kind of battle it was.
            return morva.max_damage >= int32_t(first) ||
                   std::ranges::any_of(fight.log.my_charactor_data, [&](const Log& unit) { return unit.max_damage >= int32_t(first); });
        default: return false;
    }
}

// Answers those that this battle accomplished first; their rewards are given.
List<int32_t> ClearMissions(Player& player, const QUEST& quest, const NwoBattleLogBase& log, Gains& gains) {
    List<int32_t> accomplished;
    // Set at once, so that an empty list counts as present too.
    accomplished.present = true;
    // The quest has to be in the player's list already, as the iterator is used without asking.
    auto info = std::ranges::find(player.state.quest_list, int32_t(quest.uid), &NwoQuestInfo::quest_id);
    const QUESTMISSIONSET& set = Row(Accessor::QuestMissionSet, quest.missionSet);
    const Fight fight(player, quest, log);
    // Missions are numbered from 1 in the player's list, while the table's array begins at 0.
    for (int32_t number = 1; number <= 3; ++number) {
        const auto& entry = set.missionSet[size_t(number) - 1];
        // An empty entry and a mission cleared in an earlier battle are skipped, so each reward is
        // given once.
        if (entry.mission == 0 || std::ranges::count(info->clear_mission_list, number)) continue;
        if (!IsAccomplished(Row(Accessor::QuestMission, entry.mission), fight)) continue;
        accomplished.push_back(number);
        info->clear_mission_list.push_back(number);
        player.Give(entry.item, entry.num, gains);
    }
    // The gift for the whole set needs a mission accomplished just now. With 1 and 3 cleared
    // before, a battle that fulfils 2 brings the list to three and gives the gift; in the next
    // battle nothing new is accomplished, and it is not given again.
    if (!accomplished.empty() && info->clear_mission_list.size() == 3 && set.item) player.Give(set.item, set.num, gains);
    return accomplished;
}

// In how many of a hundred drops a second one lies: because of those whom the quest names, and of a campaign.
int32_t GetLuck(const Player& player, const QUEST& quest) {
    const MATCHCONDITION& named = Row(Accessor::MatchCondition, quest.specialBoostCondition);
    auto isNamed = [&](const Fighter& one) {
        // The category of the condition is the index here: 1 compares the army, 2 the class, 3 the
        // base, 4 the unit itself and 5 the element. The 0 in front only fills the place of
        // category 0.
        const std::array<uint32_t, 6> kinds{0, one.unit->army, one.unit->characterClass, one.unit->baseId, one.unit->uid, one.element};
        // Category 0, which names nobody, and categories beyond the array match no fighter. The
        // test of the size has to come before the array is read.
        return named.category && named.category < kinds.size() && std::ranges::count(named.conditions, kinds[named.category]) > 0;
    };
    // The bonus is in thousandths, as the coins use it, so 250 becomes 25 in a hundred.
    int32_t luck = GetBonus(quest, ENUMERATION::BoostEffectCategoryItemDrop) / 10;
    // Only the fighters matter here, so an empty log will do. One named fighter, guests included,
    // brings the boosts of the quest; a second one does not add them again. Their effects are in
    // hundredths already and are not divided.
    if (std::ranges::any_of(Fight(player, quest, {}).fighters, isNamed))
        for (const QUEST_BOOSTPARAM& boost : quest.boostParam)
            luck += boost.boostType == ENUMERATION::BoostEffectCategoryItemDrop ? boost.effect : 0;
    return luck;
}

// --- Bonds

// Beyond the last level, each turn round the gauge brings its reward again.
void AddBond(NwoCharacterBase& base, int32_t points, Player& player, Gains& gains, List<NwoItem>& rewards) {
    // Raises the total, then the levels, then the gauge. The rows have to ascend by level, since
    // one pass over them must be able to climb several levels.
    auto levels = Rows(Accessor::CharacterBaseGrowth);
    const CHARACTERBASEGROWTH& last = *std::prev(levels.end());
    // Sees base by reference: once bond has risen, the next row is measured against the new level.
    auto isReached = [&](const CHARACTERBASEGROWTH& row) {
        return row.level == base.bond + 1 && base.total_bond_point >= int32_t(row.totalExp);
    };
    const int32_t highest = int32_t(last.totalExp), whole = base.total_bond_point + points;
    // Points beyond the highest total are kept in bond_point alone, so they have to be saved
    // before it is written anew. Below the highest total the gauge follows from the total, and
    // nothing is carried over.
    const int32_t beyond = base.total_bond_point < highest ? 0 : base.bond_point;
    base.total_bond_point = std::min(whole, highest);
    for (auto row = levels.begin(); row != levels.end(); ++row)
        if (isReached(*row)) {
            ++base.bond;
            if (row->rewardId) player.Give(row->rewardId, row->rewardNum, gains);
        }
    // Say the last level begins at 1000 and a turn takes 100. With a total of 1000, a gauge of 30
    // and 90 new points, whole is 1090 and the gauge becomes 30 + 1090 - 1000 = 120. That makes
    // one turn, and 20 remain.
    base.bond_point = beyond + whole - int32_t(levels[base.bond].totalExp);  // since its level began
    if (whole < highest) return;
    // Without the test of requiredExp, a last row that asks for 0 would keep this loop running
    // forever.
    for (; base.bond_point >= int32_t(last.requiredExp) && last.requiredExp; base.bond_point -= int32_t(last.requiredExp)) {
        NwoItem reward = MakeItem(last.rewardId, last.rewardNum);
        // Tells whose bond brought the reward; this copy is for the reply, while Give below hands
        // the item over.
        reward.parameter = uint32_t(base.character_base_id);
        rewards.push_back(reward);
        player.Give(last.rewardId, last.rewardNum, gains);
    }
}

}  // namespace

// Every owned unit on the given sides gains experience and bond points, and the results are copied
// into the Lessons for the reply. The level is that of the quest, not of the unit. The share of a
// level per battle is 900 / (level + 5) percent, at most 60: at level 10 it is 60, at level 40 it
// is 20, so five battles. The bonuses are in thousandths and are added up, not multiplied.
Lessons Player::Learn(std::initializer_list<const List<int32_t>*> sides, int32_t level, int32_t runs, Gains& gains, int32_t party,
                      int32_t bonus, int32_t bonds) {
    // Two battles for a level at first, then ever more.
    const int64_t percent = std::min(60, 900 / (level + 5)),
                  boost = 1000 + bonus + GetGainBoost(*this, party, FACTORCATEGORY::ExpGainRateBoost);
    Lessons lessons;
    lessons.rewards.present = true;
    // At level 10, with 2 runs, bonds of 3 and no boost, that is 25 * 2 * 3 = 150 points for each
    // unit.
    const int32_t bond = (15 + level) * runs * bonds * (1000 + GetGainBoost(*this, party, FACTORCATEGORY::BondGainRateBoost)) / 1000;
    for (const List<int32_t>* side : sides)
        for (int32_t id : *side) {
            auto unit = std::ranges::find(state.char_list, id, &NwoCharacter::id);
            // Empty places hold 0, and guests are not in the player's list.
            if (id == 0 || unit == state.char_list.end()) continue;
            // Measures what this unit would need for the step above the quest's level, whatever
            // its own level is.
            const int32_t ofLevel = GetTotalExperience(*unit, level + 1) - GetTotalExperience(*unit, level);
            // The divisor is 100 for the percent times 1000 for the boost, and dividing last keeps
            // the fractions. With 500 for the level, 60 percent, one run and a boost of 1200, the
            // unit gains 360.
            AddExperience(*unit, int32_t(ofLevel * percent * runs * boost / 100'000));
            // Has to follow the experience and precede the copy, or the reply would show the
            // strengths of the old level.
            unit->strength_value_list = GetStrengths(*unit);
            lessons.units.push_back(*unit);
            const auto baseId = int32_t(Row(Accessor::Character, uint32_t(unit->char_id)).baseId);
            // Bonds belong to the shared line, whereas the points told below name the unit's own
            // base.
            NwoCharacterBase& base = FindLine(*this, SharedLine(uint32_t(baseId)));
            AddBond(base, bond, *this, gains, lessons.rewards);
            lessons.bases.push_back(base);
            lessons.bonds.push_back({.character_base_id = baseId, .bond_point = bond});
        }
    return lessons;
}

// Whoever came along is thanked by name, and the player's own bond with that line grows.
template <class Finished>
void ThankHelper(Player& player, uint32_t profileId, int32_t element, int32_t runs, Gains& gains, Finished& reply) {
    if (!IsPerson(profileId)) return;
    const NwoSupportUser helper = GetSupport(player, profileId);
    reply.replace.support_user_data.present = true;
    reply.replace.support_user_data.name = helper.name;
    reply.replace.support_user_data.follow_state = helper.follow_state;

    const auto lent = std::ranges::find(helper.support_character_list, element, &NwoSupportCharacter::element);
    // Without a unit for the element the first one lent is thanked, so the helper must lend at
    // least one.
    const NwoSupportCharacter& unit = lent != helper.support_character_list.end() ? *lent : helper.support_character_list.at(0);
    const auto baseId = int32_t(Row(Accessor::Character, uint32_t(unit.character.char_id)).baseId);
    auto base =
        std::ranges::find(player.state.character_base_list, int32_t(SharedLine(uint32_t(baseId))), &NwoCharacterBase::character_base_id);
    // A line that the player has no entry for gains nothing, but the helper's name is told
    // already.
    if (base == player.state.character_base_list.end()) return;
    constexpr int32_t BondOfARun = 10;
    AddBond(*base, BondOfARun * runs, player, gains, reply.replace.bond_reward_list);
    reply.replace.support_character_get_bond_point = NwoCharacterGetBondPoint{.character_base_id = baseId, .bond_point = BondOfARun * runs};
    // Follows AddBond, so that the line told carries its new points.
    Renew(reply.update.character_base_list, *base);
}
// The template's body stands in this file alone, so both kinds of reply that other files use are
// instantiated here.
template void ThankHelper(Player&, uint32_t, int32_t, int32_t, Gains&, ApiQuestFinish::Response&);
template void ThankHelper(Player&, uint32_t, int32_t, int32_t, Gains&, ApiRaidBattlefinish::Response&);

namespace {

// The end of a chapter raises the hero's potential.
template <class Cleared>
void RaiseHero(ApiUserLogin::Replace& state, Cleared& reply) {
    constexpr int32_t HighestPotential = 4;
    // Takes whichever of the two comes first in the player's list.
    auto hero = std::ranges::find_if(state.char_list, [](const NwoCharacter& unit) {
        const uint32_t base = Row(Accessor::Character, uint32_t(unit.char_id)).baseId;
        return base == CHARACTERBASE::EP2_Hero || base == CHARACTERBASE::EP2_Heroine;
    });
    if (hero == state.char_list.end() || hero->potential >= HighestPotential) return;
    ++hero->potential;
    reply.replace.potentialup_character_id = uint32_t(hero->id);
    auto& told = reply.update.character_list;
    // A hero who fought is in the list already and must not appear twice. That copy still shows
    // the old potential until the handler of ApiQuestFinish renews all units told.
    if (std::ranges::none_of(told, [&](const NwoCharacter& unit) { return unit.id == hero->id; })) told.push_back(*hero);
}

}  // namespace

// Adds each flag that the player does not hold yet to the state and to the list told. It can be
// called again for the same quest, since flags already held are passed over; a flag of 0 is an
// empty entry.
static void OpenWhatFollows(Player& player, const QUEST& quest, List<int32_t>& told) {
    for (uint8_t flag : quest.functionReleaseFlagList)
        if (flag && std::ranges::count(player.state.release_id_list, flag) == 0) {
            player.state.release_id_list.push_back(flag);
            told.push_back(flag);
        }
}

// The first clear of a quest gives its bonus and opens what waited for it.
template <class Cleared>
static void Clear(const Game& game, Player& player, const QUEST& quest, Gains& gains, Cleared& reply) {
    ApiUserLogin::Replace& state = player.state;
    reply.replace.present = reply.insert.present = reply.insert.quest_list.present = reply.insert.release_id_list.present = true;
    // The quest must be in the player's list before this is called.
    auto info = std::ranges::find(state.quest_list, int32_t(quest.uid), &NwoQuestInfo::quest_id);
    // Every clear is counted, as one however many runs the battle had, but only the step from 0 to
    // 1 enters the block. Climb and the reading of stories look for a count of 1 afterwards.
    if (info->clear_count++ == 0) {
        reply.replace.first_clear_bonus_item_list.present = true;  // which the talk after a quest waits for
        for (const QUEST_FIRSTCLEARBONUS& bonus : quest.firstClearBonus) {
            if (bonus.itemId == 0) continue;
            reply.replace.first_clear_bonus_item_list.push_back(MakeItem(bonus.itemId, bonus.num));
            player.Give(bonus.itemId, bonus.num, gains);
        }
        // The stories that belong to the quest count as read from here on, and those read before
        // are not told again.
        for (uint32_t story : quest.eventId)
            if (story && std::ranges::count(state.read_scenario_id_list, story) == 0) {
                state.read_scenario_id_list.push_back(story);
                reply.insert.quest_event_id_list.push_back(story);
            }
        // The quest that closes a chapter is named in the chapter's row, so all of them are
        // searched. Special chapters neither count as cleared here nor raise the hero.
        for (const QUESTCHAPTER& chapter : Rows(Accessor::QuestChapter))
            if (chapter.clearQuestId == quest.uid && !chapter.isSpecialChapter) {
                state.clear_chapter_id_list.push_back(chapter.uid);
                reply.insert.chapter_id = chapter.uid;
                RaiseHero(state, reply);
            }
        // The branch opens for every kind of reply; only the telling is left out where the reply
        // has no list for it.
        if (const NwoCharacterBase* line = OpenFateBranch(player, quest))
            if constexpr (requires { reply.update.character_base_list; }) Renew(reply.update.character_base_list, *line);
    }
    // Outside the block on purpose of the count: a repeated clear also opens flags that the player
    // lacks.
    OpenWhatFollows(player, quest, reply.insert.release_id_list);

    for (int32_t door : OpenDoors(player)) reply.insert.release_id_list.push_back(door);

    // Has to be a copy, because UpdateQuests changes the list itself and the new quests are found
    // by comparing the two.
    const List<NwoQuestInfo> before = state.quest_list;
    UpdateQuests(game, player);
    for (const NwoQuestInfo& open : state.quest_list)
        if (std::ranges::none_of(before, [&](const NwoQuestInfo& known) { return known.quest_id == open.quest_id; })) {
            reply.insert.quest_list.push_back(open);
            reply.replace.new_quest_id_list.push_back(uint32_t(open.quest_id));
        }
    // Looked up anew, as a growing list may have moved its entries and left info pointing nowhere.
    reply.replace.after_quest_data = *player.FindQuest(quest.uid);
}

// A floor's reward waits on it in every season, and the first one only for a new record.
static void Climb(Player& player, const QUEST& quest, Gains& gains, ApiQuestFinish::Response& reply) {
    // Has to run after Clear, which raises the count read below. The quest and its tower are
    // joined by their special condition, and a tower for it must exist.
    auto tower = std::ranges::find(Rows(Accessor::QuestTower), quest.specialQuestCondition, &QUESTTOWER::specialQuestUid);
    NwoTowerInfo info = GetTower(player, tower->uid);
    // The rewards are kept under the floor's number as text, so floor 12 is found under "12".
    const std::string floor = std::to_string(info.arrival_floor);
    const bool isFirstClear = player.FindQuest(quest.uid)->clear_count == 1;
    // Compared before the highest floor is raised below; afterwards no floor could be a new
    // record.
    if (isFirstClear) info.new_record = info.arrival_floor > info.highest_arrival_floor;
    auto give = [&](const NwoItem* reward, Maybe<NwoItem>& told) {
        // A floor without a reward gives nothing, and neither does a repeated clear.
        if (!reward || !isFirstClear) return;
        told = *reward;
        player.Give(reward->item_id, reward->num, gains);
    };
    if (info.new_record) give(info.first_time_tower_reward_dict.Find(floor), reply.replace.first_time_tower_reward_item);
    give(info.tower_reward_dict.Find(floor), reply.replace.tower_reward_item);
    info.highest_arrival_floor = std::max(info.highest_arrival_floor, info.arrival_floor);
    // GetTower's answer is worked on as a copy, so the entry known before is replaced by it, or a
    // first one added.
    std::erase_if(player.towers, [&](const NwoTowerInfo& known) { return known.tower_uid == info.tower_uid; });
    player.towers.push_back(info);
    reply.update.tower_info = info;
}

// A quest without a level counts as level 1, so its coins start from 200 + 80 = 280 a run.
static int32_t GetLevel(const QUEST& quest) { return std::max<int32_t>(int32_t(quest.lv), 1); }

// Coins, what the fallen carried, and an event's tokens; who ran away kept theirs.
static void GiveDrops(Player& player, const QUEST& quest, const List<NwoEnemyDestroy>& fates, Gains& gains,
                      ApiQuestFinish::Replace& replace) {
    const OpenBattle& battle = player.battle;
    replace.drop_item_list.present = replace.boost_item_list.present = true;
    // Whatever drops goes through here, so the list shown and the items given cannot differ. The
    // number replaces that of the item passed in, which is why the coins can be made with 0.
    auto take = [&](const NwoItem& item, int64_t num) {
        NwoItem& drop = replace.drop_item_list.emplace_back(item);
        drop.num = num;
        player.Give(item.item_id, num, gains);
    };
    // At level 10, with 2 runs and a bonus of 500, that is 1000 * 2 * 1500 / 1000 = 3000 coins.
    take(MakeItem(Coins, 0),
         int64_t(200 + 80 * GetLevel(quest)) * battle.runs * (1000 + GetBonus(quest, ENUMERATION::BoostEffectCategorySulmet)) / 1000);
    const int32_t luck = GetLuck(player, quest);
    const auto loot = [&](const NwoQuestEnemy& enemy) {
        // An enemy that the request does not mention counts as one who stayed, and so was beaten.
        auto fate = std::ranges::find(fates, enemy.enemy_uid, &NwoEnemyDestroy::enemy_uid);
        // The order matters, since these are compared with the numbers in the request: 0, 1 and 2.
        enum { Stayed, Escaped, EscapedPlayingDead };
        const int32_t state = fate == fates.end() ? Stayed : fate->state;
        if (state == Stayed) Count(player, ACHIEVEMENTCATEGORY::EnemyDestroy, uint32_t(enemy.enemy_id), battle.runs);
        for (const List<NwoItem>* items : {&enemy.normal_drop, &enemy.extra_drop})
            for (const NwoItem& item : *items) {
                // Whoever escaped leaves nothing. Whoever escaped while playing dead takes the
                // normal drop along but leaves the extra one.
                if (state == Escaped || (state == EscapedPlayingDead && items == &enemy.normal_drop)) continue;
                take(item, item.num * battle.runs);
                // With a luck of 25, rolls from 1 to 25 bring the second drop. There is one roll
                // for each item, whatever the number of runs, and none at all without luck.
                if (!luck || RandomBetween(1, 100) > luck) continue;
                take(item, item.num * battle.runs);
                // The second drop stands in both lists, but only take gives it; this copies the
                // entry that take has just appended.
                replace.boost_item_list.push_back(replace.drop_item_list.back());
            }
    };
    for (const NwoQuestWave& wave : battle.waves)
        for (const List<NwoQuestEnemy>* side : {&wave.enemy_list, &wave.back_enemy_list}) std::ranges::for_each(*side, loot);
    // The tokens come only from the boost of the party, and the first item of the event's list is
    // the one given.
    if (const int32_t more = GetTokenBoost(player, battle)) {
        take(MakeItem(Row(Accessor::SpecialQuest, quest.specialQuestCondition).eventItemList[0], 0), int64_t(more) * battle.runs);
        replace.boost_item_list.push_back(replace.drop_item_list.back());
    }
}

static const Feature rewards([](Game& game) {
    // Some quests open more than they did when the player cleared them.
    game.atLogin.push_back([](Player& player) {
        // Quests never cleared are left out. What is new goes into the list of the login's own
        // reply.
        for (const NwoQuestInfo& known : player.state.quest_list)
            if (known.clear_count > 0)
                OpenWhatFollows(player, Row(Accessor::Quest, uint32_t(known.quest_id)), player.state.newly_added_release_id_list);
    });
    // Settles a won battle in one go. Gains gathers what every step gives or spends and is told
    // near the end, so a step that gives something has to stand before that.
    game.On<ApiQuestFinish>([&game](Player* player, const ApiQuestFinish::Request& request, ApiQuestFinish::Response& reply) {
        OpenBattle& battle = player->battle;
        // Keeps a battle from paying out twice, together with isOver, which is set last. What
        // follows relies on Refuse leaving the handler.
        if (!player->IsIn(BattleType::Quest, request.battle_id))
            Refuse(ApiQuestFinish::ERROR_ALREADY_FINISHED, "This battle is over already.");
        const QUEST& quest = Row(Accessor::Quest, battle.quest);
        const int32_t lv = GetLevel(quest);
        ApiUserLogin::Replace& state = player->state;
        Gains gains;
        auto& replace = reply.replace;
        auto& update = reply.update;
        replace.present = true;
        EatAfterBattle(*player, ZENBELCONSTANT::AutoGrowthMeterShorteningSecondsByQuest, battle.runs, replace.zenbel_meter_consume_result);

        GiveDrops(*player, quest, request.enemy_destroy_list, gains, replace);
        // Only prices due at the finish are taken here, once for every run: a price of 2 costs 6
        // after 3 runs. What Spend answers joins the gains and is told with them.
        for (const QUEST_CONDITIONS& price : quest.conditions)
            if (IsPaidWithItem(*player, quest, price) && price.timing == Quest::ItemConsumedTimingFinish)
                gains.items.push_back(player->Spend(price.id, int64_t(price.num) * battle.runs));

        replace.clear_mission_list = ClearMissions(*player, quest, request.battle_log.battle_base, gains);
        // Read after ClearMissions, so a set that this battle completed counts as well.
        replace.is_complete_mission_set = player->FindQuest(quest.uid)->clear_mission_list.size() == 3;

        const int32_t bonds = quest.questType == Quest::TypeBond ? 3 : 1;  // which is what one plays those for
        Lessons lessons = player->Learn({&battle.law, &battle.chaos}, lv, battle.runs, gains, battle.party,
                                        GetBonus(quest, ENUMERATION::BoostEffectCategoryExperience), bonds);
        // The half is dropped before the runs multiply: level 3 gives 10 + 7 = 17 a run, and 34
        // for two.
        player->AddExperience(int32_t(10 + lv * 5 / 2) * battle.runs);
        constexpr int32_t FindsOneIn = 3;
        // One roll for a battle, however many runs it had, and only once raids are open.
        if (std::ranges::count(state.release_id_list, SYSTEMRELEASEFLAG::ReleaseRaid) && RandomBetween(1, FindsOneIn) == 1)
            FindGiant(*player);

        lessons.Tell(reply);
        ThankHelper(*player, battle.helper, battle.helperElement, battle.runs, gains, reply);
        Clear(game, *player, quest, gains, reply);
        Count(*player, ACHIEVEMENTCATEGORY::QuestClear, quest.uid, battle.runs);
        // Stands after Clear, because a first clear is recognised by the count being 1.
        if (quest.questType == Quest::TypeTower) Climb(*player, quest, gains, reply);
        player->UpdateStrengths();
        // The units were copied while they learned; since then potential and strengths may have
        // changed, so each copy is replaced by the state as it is now.
        for (NwoCharacter& unit : update.character_list) unit = *std::ranges::find(state.char_list, unit.id, &NwoCharacter::id);
        gains.Tell(reply);
        update.user_data = state.user_data;
        update.quest_list.present = true;
        if (const NwoQuestInfo& info = *player->FindQuest(quest.uid); !HasEnded(info))
            update.quest_list = {info};  // else the map begins anew
        replace.user_profile = state.user_profile;
        replace.is_restartable = Row(Accessor::QuestType, quest.questType).canRetry != 0;
        replace.bulk_start_boost_count = uint32_t(battle.runs);
        battle.isOver = true;
    });
    // A quest that is only a story.
    game.On<ApiQuestRead>([&game](Player* player, const ApiQuestRead::Request& request, ApiQuestRead::Response& reply) {
        const QUEST& quest = Row(Accessor::Quest, uint32_t(request.quest_id));
        // Comes before the quest is looked for, so that a story which has opened meanwhile is
        // found.
        UpdateQuests(game, *player);
        // Quests with a battle are refused, as reading would otherwise clear them without a fight.
        if (quest.uid == 0 || quest.battleType != Quest::BattleTypeNone)
            Refuse(ApiQuestRead::ERROR_QUEST_STORY, "There is no story to read here.");
        if (!player->FindQuest(quest.uid)) Refuse(ApiQuestRead::ERROR_QUEST_RELEASE, "This story is not open yet.");
        Gains gains;
        Clear(game, *player, quest, gains, reply);
        // Reading a story again counts for no achievement, unlike winning a battle again.
        if (player->FindQuest(quest.uid)->clear_count == 1) Count(*player, ACHIEVEMENTCATEGORY::QuestClear, quest.uid);
        gains.Tell(reply);
        reply.update.quest_info = *player->FindQuest(quest.uid);
    });
});

}  // namespace Orvane::Sample
