// Quest battles from their start to their end; what a victory gives stands in Rewards.cpp.
#include "engine/Random.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "sample/Morva.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::Sample {

// Whom a quest leads to: a list of enemies for each wave. One that has none of its own leads to a haunt, by its trend.
struct QuestBattle {
    uint32_t quest = 0, field = 0, team = 0;  // `team`: how its enemies act together
    // The first unit of the last wave is the leader. No wave may be empty, since MakeWaves reads
    // the first unit of each.
    List<List<uint32_t>> waves;
    // Matched to `waves` by index. It may be shorter, and an empty list means that nobody follows
    // in that wave.
    List<List<uint32_t>> behind;  // who run in when those of a wave have fallen, or rush
    List<uint32_t> patterns;  // how they stand; 0 or none: by their sizes
    int32_t above = 0;        // levels over the quest's own: some creatures are weaker than others
    bool isDrivenOff = false;  // their leader goes at the line on its gauge, alive
};
// Found by its index in the world's list, which is the quest's trend, so the order of the haunts
// matters. The first one also serves trends beyond the list and must exist.
struct Haunt {
    uint32_t field = 0;
    List<uint32_t> units, old;  // who come in the harder quests; the first two of each are of the haunt's element
    uint32_t leader = 0;
};

// What is heard on a field until the last wave. None: the client's own choice.
struct FieldMusic {
    uint32_t field = 0, music = 0;
};

// What enemies may carry: those of one kind, or all in the quests of an event, or anybody.
struct Drop {
    // 0 matches any unit or any event; when both are set, both must fit.
    uint32_t unit = 0, event = 0;
    uint32_t item = 0;
    int64_t num = 0;
    // Rolled for each enemy on its own: 0 never drops, 100 always does.
    int32_t percent = 0;
    bool isLostInPlay = false;  // when it only plays dead
};

// What every battle of such a quest yields, whoever stands in it.
struct Spoil {
    // Given to the leader of the last wave, so each spoil is rolled once per battle.
    uint32_t type = 0, trend = 0;  // of the quest; trend 0: any
    uint32_t item = 0;
    int64_t num = 0;
    int32_t percent = 100;
};

// How often a story's battle was lost.
struct Defeats {
    Map<uint32_t, int32_t> counts;
};

struct Enemies {
    std::vector<Spoil> spoils;
    std::vector<QuestBattle> battles;
    std::vector<Haunt> haunts;
    std::vector<FieldMusic> music;
    std::vector<Drop> drops;
};
// Start and end are counted from the beginning of a week; GetCampaigns moves them into the current
// one.
struct Campaigns {
    List<NwoBoostInfo> campaigns;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::QuestBattle, quest, field, team, waves, behind, patterns, above, isDrivenOff);
RECORD(Sample::Haunt, field, units, old, leader);
RECORD(Sample::FieldMusic, field, music);
RECORD(Sample::Drop, unit, event, item, num, percent, isLostInPlay);
RECORD(Sample::Spoil, type, trend, item, num, percent);
RECORD(Sample::Defeats, counts);
RECORD(Sample::Enemies, spoils, battles, haunts, music, drops);
RECORD(Sample::Campaigns, campaigns);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// Raised when a story battle is retired as lost, and read by GetMercy when the next waves are
// made.
const Part<Defeats> defeats("defeats");

using Api = ApiQuestStart;  // all starts share its failures
using Quest = QUESTENUMERATION;
// Counted from 0, so a side has four places and this is the last.
constexpr size_t ReservePlace = 3;  // where a helper stands

// Decides whether a quest may be played several times in one start. Of the special quests, those
// numbered from the tower on are excluded, and the breakthrough ones.
bool IsBoostQuest(const QUEST& quest) {
    if (quest.questType == Quest::TypePeriodLimit) {
        const uint32_t type = Row(Accessor::SpecialQuest, quest.specialQuestCondition).type;
        return type != Quest::SpecialQuestTypeBreakthrough && type < Quest::SpecialQuestTypeTower;
    }
    return quest.questType == Quest::TypeFree || quest.questType == Quest::TypeDaily || quest.questType == Quest::TypeMaterial ||
           quest.questType == Quest::TypeBond;
}

void CheckRoom(const Player& player) {
    // Only a negative room refuses: a player who is exactly full may still start.
    const bool units = player.GetRoomForUnits() < 0, symbols = player.GetRoomForSymbols() < 0;
    // The double case must come first, or the check for units alone would hide it.
    if (units && symbols) Refuse(Api::ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT, "You have no room for more characters and symbols.");
    if (units) Refuse(Api::ERROR_CHARACTER_POSSESSION_LIMIT, "You have no room for more characters.");
    if (symbols) Refuse(Api::ERROR_SYMBOL_POSSESSION_LIMIT, "You have no room for more symbols.");
    if (player.GetRoomForZenbels() < 0) Refuse(Api::ERROR_ZENBEL_POSSESSION_LIMIT, "You have no room for more Zenbel.");
}

// Only elements restrict single units.
bool MayJoin(const QUEST& quest, const NwoCharacter& unit) {
    const MATCHCONDITION& rule = Row(Accessor::MatchCondition, quest.ruleCondition);
    // Without a condition, or with one about something other than elements, everybody may join.
    if (quest.ruleCondition == 0 || rule.category != ENUMERATION::MatchCategoryElement) return true;
    return std::ranges::count(rule.conditions, GetElement(unit)) > 0;
}

uint32_t GetWorth(const List<uint32_t>& strengths) { return strengths.empty() ? 0 : strengths[0]; }

// Helpers count with what their symbols add in courses and raids, too: so the list of helpers has it.
uint32_t GetWorth(const NwoSupportCharacter& helper) {
    uint32_t worth = 0;
    // Entries 1 and 2 each count in full and entry 0 is taken off once: {100, 130, 120} gives 130
    // + 120 - 100 = 150. A list that is not empty needs three entries, or at() throws.
    for (const List<uint32_t>* strengths :
         {&helper.character.strength_value_list, &helper.weapon_symbol.strength_value_list, &helper.soul_symbol.strength_value_list})
        if (!strengths->empty()) worth += strengths->at(1) + strengths->at(2) - strengths->at(0);
    return worth;
}

// As the player sees it before the start: everybody with what they wear, and both Zenbel.
void CheckStrength(const Player& player, const QUEST& quest, const NwoParty& party, const OpenBattle& battle,
                   const NwoSupportCharacter* helper) {
    // Counts the whole saved party on both sides, even where the quest lets only one of them
    // fight.
    uint32_t worth = party.law_zenbel_strength_value + party.chaos_zenbel_strength_value;
    if (helper) worth += GetWorth(*helper);
    // An id of 0, or one that the player does not own, adds nothing.
    auto add = [&](const auto& owned, auto id, int32_t wanted) {
        const auto one = std::ranges::find(owned, wanted, id);
        if (wanted && one != owned.end()) worth += GetWorth(one->strength_value_list);
    };
    for (const List<NwoPartyMember>* side : {&party.law, &party.chaos})
        for (size_t place = 0; place < side->size(); ++place) {
            // Whoever stands in the helper's place on the starting side will not fight when there
            // is a helper, so neither they nor their symbols count. A lent helper's own worth was
            // added above; a guest of the quest adds none.
            const bool isHelpersPlace = place == ReservePlace && side == (battle.side == 1 ? &party.law : &party.chaos);
            const NwoPartyMember& member = (*side)[place];
            if (member.user_character_id == 0 || (isHelpersPlace && (battle.helper || battle.npc))) continue;
            add(player.state.char_list, &NwoCharacter::id, member.user_character_id);
            add(player.state.symbol_list, &NwoSymbol::user_symbol_id, member.user_weapon_symbol_id);
            add(player.state.symbol_list, &NwoSymbol::user_symbol_id, member.user_soul_symbol_id);
        }
    if (worth < quest.requiredStrengthValue) Refuse(Api::ERROR_QUEST_RULE, "This party is not strong enough yet.");
}

// What the quest demands of a party, and of whoever helps it.
void CheckParty(const Player& player, const QUEST& quest, const OpenBattle& battle, const NwoSupportCharacter* helper) {
    if (player.state.user_data.rank < quest.requiredPlayerRank) Refuse(Api::ERROR_QUEST_RULE, "Your rank is too low for this quest.");
    // A Morva battle needs both sides, whatever the quest's rule says; elsewhere a rule for one
    // party shuts out the other side.
    const bool lawMayFight = quest.battleType == Quest::BattleTypeMorva || quest.rules[0] != Quest::RulePartyChaos;
    const bool chaosMayFight = quest.battleType == Quest::BattleTypeMorva || quest.rules[0] != Quest::RulePartyLaw;
    // Shared by both checks, so that nobody stands twice, be it on one side or on both.
    std::set<int32_t> fighters;
    auto check = [&](const List<int32_t>& side, int32_t army) {
        bool hasUnit = quest.battleType == Quest::BattleTypeMorva && battle.npc && battle.side == army;  // a guest who leads
        for (int32_t id : side) {
            auto unit = std::ranges::find(player.state.char_list, id, &NwoCharacter::id);
            // 0 is an empty place.
            if (id == 0) continue;
            if (unit == player.state.char_list.end() || !fighters.insert(id).second)
                Refuse(Api::ERROR_INVALID_PARTY, "This party is not yours.");
            if (!MayJoin(quest, *unit)) Refuse(Api::ERROR_QUEST_RULE, "Not everybody in this party may join this quest.");
            hasUnit = true;
        }
        // A lent helper does not fill a side alone: their place was emptied before this check, so
        // a unit of the player's own is needed.
        if (!hasUnit) Refuse(Api::ERROR_INVALID_PARTY, "Somebody must stand on each side.");
    };
    if (lawMayFight) check(battle.law, 1);
    if (chaosMayFight) check(battle.chaos, 2);
    if (helper && !MayJoin(quest, helper->character)) Refuse(Api::ERROR_QUEST_RULE, "This helper may not join this quest.");
}

}  // namespace

// A price of the "first" kind is asked only until the quest has been cleared. CheckQuest and Begin
// both ask here, so that what is checked is also what is paid.
bool IsPaidWithItem(const Player& player, const QUEST& quest, const QUEST_CONDITIONS& price) {
    if (price.type != Quest::CostTypeItem || price.id == 0 || price.num == 0) return false;
    return price.consumeType != Quest::ItemConsumedTypeFirst || !player.HasCleared(quest.uid);
}

List<NwoBoostInfo> GetCampaigns(int64_t time) {
    List<NwoBoostInfo> running;
    // Taken by copy, since the dates are changed below and the world's own must stay as they are.
    for (NwoBoostInfo campaign : World<Campaigns>().campaigns) {
        // The division drops the part of a week: two and a half weeks give an offset of two. The
        // end itself no longer belongs to the campaign.
        campaign.start_date += time / Week * Week;
        campaign.end_date += time / Week * Week;
        if (campaign.start_date <= time && time < campaign.end_date) running.push_back(std::move(campaign));
    }
    return running;
}

// Bonuses of several running campaigns are added up, not multiplied: 200 and 300 give 500.
static int32_t Sum(int64_t time, int32_t effect, const auto& isMeant) {
    int32_t bonus = 0;
    for (const NwoBoostInfo& campaign : GetCampaigns(time))
        if (isMeant(campaign))
            for (const NwoBoostEffect& given : campaign.boost_effect_list)
                bonus += given.boost_effect_category == effect ? given.magnification : 0;
    return bonus;
}

// A campaign counts when one of its conditions names this very quest.
int32_t GetBonus(const QUEST& quest, int32_t effect) {
    auto isNamed = [&](const NwoBoostConditions& condition) {
        return std::ranges::count(condition.boost_target_list, quest.uid, &NwoBoostTarget::target_category_param) > 0;
    };
    return Sum(Now(), effect, [&](const NwoBoostInfo& campaign) { return std::ranges::any_of(campaign.boost_conditions_list, isNamed); });
}

// Goes by the campaign's category instead of a quest, and by the caller's time instead of now.
int32_t GetCampaignBonus(int32_t category, int32_t effect, int64_t time) {
    return Sum(time, effect, [&](const NwoBoostInfo& campaign) { return campaign.boost_category == category; });
}

static int32_t GetStaminaCost(const QUEST& quest) {
    auto cost = std::ranges::find(quest.conditions, Quest::CostTypeStamina, &QUEST_CONDITIONS::type);
    // Bonuses are in thousandths and the result is rounded down: a cost of 5 with a bonus of 500
    // becomes 5 * 500 / 1000 = 2.
    return cost == quest.conditions.end() ? 0 : cost->num * (1000 - GetBonus(quest, ENUMERATION::BoostEffectCategoryStamina)) / 1000;
}

// Everything is checked before anything is paid.
static const QUEST& CheckQuest(const Game& game, Player& player, uint32_t questId, int32_t useStamina, int32_t runs) {
    const QUEST* quest = Find(Accessor::Quest, questId);
    if (!quest) throw Refusal{ApiCore::ERROR_VALIDATION};
    // Must come before the checks on stamina and items, as leaving a battle may bring its price
    // back.
    player.LeaveOpenBattle();
    const NwoQuestInfo* seen = player.FindQuest(questId);
    // Kept as a value before UpdateQuests, which may change the list; for the same reason the
    // quest is looked up anew afterwards.
    const bool hasBegunAnew = seen && HasEnded(*seen);  // while the player fought there, or chose a party
    UpdateQuests(game, player);
    const NwoQuestInfo* info = player.FindQuest(questId);
    const bool isOpen = info && info->state != Quest::StatusLock;
    // A quest that has begun anew may still be played once if it is open, but not several times at
    // once, since the player chose that by its old state.
    if (game.server.endedEvents.contains(quest->specialQuestCondition) || (hasBegunAnew && (!isOpen || runs > 1)))
        Refuse(Api::ERROR_QUEST_EXPIRED, "This quest has ended.");
    if (!isOpen) Refuse(Api::ERROR_QUEST_RELEASE_DATE, "This quest is not open yet.");
    // Story quests end with their first clear.
    const bool isDone = info->clear_count > 0 && quest->questType == Quest::TypeStory;
    if (isDone || info->state == Quest::StatusDisable || info->state == Quest::StatusClearedNotSelectable)
        Refuse(Api::ERROR_QUEST_START, "This quest cannot be played any more.");
    CheckRoom(player);

    const int32_t cost = GetStaminaCost(*quest);
    // The client sends the stamina that it showed for a single run, so the comparison leaves out
    // `runs`. The two errors say which way the cost has moved.
    if (useStamina < cost) Refuse(Api::ERROR_QUEST_START_USE_STAMINA_INCREASE, "This quest now costs more stamina.");
    if (useStamina > cost) Refuse(Api::ERROR_QUEST_START_USE_STAMINA_DECREASE, "This quest now costs less stamina.");
    // Several runs at once need an earlier clear; a single run does not.
    const bool mayRepeat = IsBoostQuest(*quest) && info->clear_count > 0;
    if (runs > 1 && (!mayRepeat || runs > Row(Accessor::QuestConstant, QUESTCONSTANT::AdventQuestBulkStartMaxNum).value))
        throw Refusal{ApiCore::ERROR_VALIDATION};
    // The whole start must be affordable: a cost of 10 for three runs needs 30.
    if (player.GetStamina() < cost * runs) Refuse(Api::ERROR_QUEST_START_STAMINA, "You don't have enough stamina.");
    // Prices taken only at the finish are checked here as well, although Begin leaves them unpaid.
    for (const QUEST_CONDITIONS& price : quest->conditions)
        if (IsPaidWithItem(player, *quest, price) && player.Count(price.id) < int64_t(price.num) * runs)
            Refuse(Api::ERROR_QUEST_START_USE_ITEM, "You do not have what this quest costs.");
    return *quest;
}

// --- Whom one meets

// Quests without a battle of their own lead to where such creatures live.
static QuestBattle GetBattle(const QUEST& quest) {
    const Enemies& world = World<Enemies>();
    auto own = std::ranges::find(world.battles, quest.uid, &QuestBattle::quest);
    if (own != world.battles.end()) return *own;
    constexpr uint32_t OldOnesFrom = 20;
    // A trend without a haunt falls back to the first one.
    const Haunt& haunt = world.haunts.at(quest.trendList[0] < world.haunts.size() ? quest.trendList[0] : 0);
    const List<uint32_t>& units = quest.lv < OldOnesFrom ? haunt.units : haunt.old;
    QuestBattle battle;
    battle.quest = quest.uid;
    // A tower borrows only the field from the haunt of the air; its enemies still come from the
    // haunt of its own trend.
    battle.field = (quest.questType == QUESTENUMERATION::TypeTower ? world.haunts.at(QUESTENUMERATION::TrendAir) : haunt).field;
    const size_t waves = quest.lv <= 10 ? 2 : 3;
    for (size_t wave = 0; wave < waves; ++wave) {
        List<uint32_t>& enemies = battle.waves.emplace_back();
        // Waves grow by one enemy each, up to four. At level 25 they have 3, 4 and 4; at level 8
        // there are two waves, of 2 and 3.
        const size_t count = std::min<size_t>(2 + wave + quest.lv / 20, 4);
        for (size_t i = 0; i < count; ++i) {
            const uint32_t unit = units.at(Draw(quest.uid, wave, i) % units.size());
            const bool isStray = quest.trendList[0] && Row(Accessor::Character, unit).element != quest.trendList[0];
            // Strays are replaced only in even places, by one of the first two of the list, which
            // therefore needs at least two units. Strays in odd places stay.
            enemies.push_back(isStray && i % 2 == 0 ? units.at(wave % 2) : unit);  // most are of the element that the quest tells
        }
    }
    // The leader takes the first place of the last wave, which is where MakeWaves looks for them.
    if (quest.bossQuest || quest.lv >= 15) battle.waves.back()[0] = haunt.leader;
    return battle;
}

// A story stops nobody for long: each defeat makes its enemies weaker.
static int32_t GetMercy(const Player& player, const QUEST& quest) {
    // Two defeats take off 6 levels; from the fourth on it stays at 12.
    constexpr int32_t LevelsForADefeat = 3, Most = 12;
    const int32_t* lost = defeats(player).counts.Find(quest.uid);
    return lost ? std::min(*lost * LevelsForADefeat, Most) : 0;
}

// Drops are rolled in here, so two calls give different waves. Begin therefore calls it once and
// keeps the result with the battle, from which later answers are served.
List<NwoQuestWave> MakeWaves(const Player& player, const QUEST& quest) {
    constexpr int32_t LeaderIsAbove = 2;
    const QuestBattle battle = GetBattle(quest);
    List<NwoQuestWave> waves;
    waves.present = true;
    // Runs on through all waves and their back rows, so that each enemy's number is unique in the
    // battle.
    int32_t number = 0;
    for (const List<uint32_t>& units : battle.waves) {
        NwoQuestWave& wave = waves.emplace_back();
        wave.battle_field = int32_t(battle.field);
        wave.team_ai = int32_t(battle.team);
        if (battle.isDrivenOff) wave.win_conditions = {int32_t(WinCondition::OverMainGLine)};
        // The wave has already been added, so its index is one less than the size. The list of
        // patterns may be shorter than that of the waves.
        if (waves.size() <= battle.patterns.size()) wave.enemy_pos_pattern = int32_t(battle.patterns[waves.size() - 1]);
        const auto add = [&](List<NwoQuestEnemy>& side, uint32_t unit) {
            NwoQuestEnemy& enemy = side.emplace_back();
            enemy.enemy_uid = ++number;
            enemy.enemy_id = int32_t(unit);
            // The address tells the first of the front row. Those in the back row are in another
            // list and never lead.
            const bool isLeader = waves.size() == battle.waves.size() && &enemy == wave.enemy_list.data();
            enemy.boss_flg = quest.bossQuest && isLeader;
            // A boss in a quest of level 20 with `above` at -3, after two defeats, has 20 - 3 + 2
            // - 6 = 13. The level never falls below 1.
            enemy.enemy_level =
                std::max(1, int32_t(quest.lv) + battle.above + (enemy.boss_flg ? LeaderIsAbove : 0) - GetMercy(player, quest));
            enemy.normal_drop.present = enemy.extra_drop.present = true;
            for (const Drop& drop : World<Enemies>().drops) {
                // Filters before it rolls, so the chance applies only to enemies that can carry
                // the item.
                if ((drop.unit && drop.unit != unit) || (drop.event && drop.event != quest.specialQuestCondition)) continue;
                if (RandomBetween(1, 100) > drop.percent) continue;
                (drop.isLostInPlay ? enemy.extra_drop : enemy.normal_drop).push_back(MakeItem(drop.item, drop.num));
            }
            for (const Spoil& spoil : World<Enemies>().spoils) {
                if (!isLeader || spoil.type != quest.questType || (spoil.trend && spoil.trend != quest.trendList[0]) ||
                    RandomBetween(1, 100) > spoil.percent)
                    continue;
                enemy.normal_drop.push_back(MakeItem(spoil.item, spoil.num));
            }
        };
        for (uint32_t unit : units) add(wave.enemy_list, unit);
        if (waves.size() <= battle.behind.size() && !battle.behind[waves.size() - 1].empty()) {
            wave.initial_army = int32_t(ArmyId::Law);
            for (uint32_t unit : battle.behind[waves.size() - 1]) add(wave.back_enemy_list, unit);
        }
        const std::vector<FieldMusic>& pieces = World<Enemies>().music;
        const auto music = std::ranges::find(pieces, battle.field, &FieldMusic::field);
        const bool isGiant = Row(Accessor::Character, units.at(0)).morva_type != 0;
        // The last wave and those led by a giant get no music from here.
        if (waves.size() < battle.waves.size() && !isGiant && music != pieces.end()) wave.bgm = int32_t(music->music);
        // The swap moves whole entries after they were numbered and given their drops, so the
        // leader keeps the boss mark and spoils even in second place.
        if (isGiant) wave.main_core_character_id = units.at(0);
        // Whoever towers over the next one stands in the row behind, where it hides nobody.
        else if (units.size() > 1 && Row(Accessor::Character, units[0]).size > Row(Accessor::Character, units[1]).size)
            std::swap(wave.enemy_list[0], wave.enemy_list[1]);
    }
    return waves;
}

// --- Starts

// Pays, and leaves the player with this one battle.
template <class Started>
static void Begin(Player& player, const QUEST& quest, OpenBattle battle, Started& reply) {
    // Kept for all runs together, as it is paid.
    battle.stamina = GetStaminaCost(quest) * battle.runs;
    if (battle.stamina) player.AddStamina(-battle.stamina);
    reply.replace.present = reply.update.present = true;
    // Not each kind of reply has a list of items; where it is missing, this does nothing.
    auto tell = [&](uint32_t itemId) {
        if constexpr (requires { reply.update.item_list; }) reply.update.item_list.push_back(MakeItem(itemId, player.Count(itemId)));
    };
    // These are items of the battle before. One that also pays for the new battle is listed again
    // below, with its later count.
    for (const NwoItem& item : player.battle.price) tell(item.item_id);  // which may have come back
    // A restart hands in a copy of the last battle, which still carries that battle's price.
    battle.price.clear();
    for (const QUEST_CONDITIONS& price : quest.conditions) {
        // Prices due at the finish are left alone here.
        if (!IsPaidWithItem(player, quest, price) || price.timing == Quest::ItemConsumedTimingFinish) continue;
        battle.price.push_back(MakeItem(price.id, int64_t(price.num) * battle.runs));
        player.Spend(price.id, battle.price.back().num);
        tell(price.id);
    }
    // Used without a check: CheckQuest has made sure that the player has this quest, so it must
    // run before.
    auto info = std::ranges::find(player.state.quest_list, int32_t(quest.uid), &NwoQuestInfo::quest_id);
    if (info->state == Quest::StatusNew) info->state = Quest::StatusNotClear;

    // From here on everything is set anew that a restart would otherwise carry over from the
    // copied battle. The answer takes its id from the player's battle after player.Begin.
    battle.id = 0;
    battle.quest = quest.uid;
    battle.continueKey = quest.continueLimit == 0 ? 0 : int32_t(RandomBetween(1, 1000000000));  // 0: whoever falls has lost
    battle.paidKey = battle.continues = 0;
    battle.waves = MakeWaves(player, quest);
    // `battle` is moved away here; whatever follows reads player.battle.
    player.Begin(std::move(battle));

    List<int32_t>& last = player.state.last_play_quest_id_list;  // by the quests' kinds
    // Indexed by questType, so it must reach up to the tower's; a list that is already longer is
    // not cut.
    last.resize(std::max<size_t>(last.size(), Quest::TypeTower + 1));
    last.present = true;
    last[quest.questType] = int32_t(quest.uid);
    reply.replace.battle_id = player.battle.id;
    reply.replace.battle_wave = player.battle.waves;
    reply.replace.last_play_quest_id_list = last;
    reply.replace.continue_key = player.battle.continueKey;
    // Copied after the payment, so that it shows the stamina that is left.
    reply.update.user_data = player.state.user_data;
    if constexpr (requires { reply.replace.battle_morva_data; }) reply.replace.battle_morva_data = MakeMorva(player, player.battle);
}

// Members are numbered from 1, and 0 marks a free place: a single member 17 with number 2 gives
// {0, 17, 0, 0}. Numbers outside 1 to 4 are passed over.
List<int32_t> GetPlaces(const List<NwoPartyMember>& side) {
    List<int32_t> places;
    places.present = true;
    places.resize(ReservePlace + 1);
    for (const NwoPartyMember& member : side)
        if (member.number > 0 && size_t(member.number) <= places.size()) places[size_t(member.number) - 1] = member.user_character_id;
    return places;
}

// All starts go the same way: CheckQuest, then what belongs to the kind of battle, and Begin last,
// as it is the step that pays.
static const Feature battles([](Game& game) {
    game.On<ApiQuestStart>([&game](Player* player, const ApiQuestStart::Request& request, ApiQuestStart::Response& reply) {
        // A count of 0 or less means one run.
        const int32_t runs = std::max(request.boost_count, 1);
        const QUEST& quest = CheckQuest(game, *player, uint32_t(request.quest_id), request.use_stamina, runs);
        if (quest.battleType != Quest::BattleTypeNormal) Refuse(Api::ERROR_QUEST_START, "This quest is fought in another way.");
        const NwoParty* party = player->FindParty(request.party_no);
        if (!party || (request.start_side_priority != 1 && request.start_side_priority != 2)) throw Refusal{ApiCore::ERROR_VALIDATION};
        OpenBattle battle;
        battle.party = request.party_no;
        battle.side = request.start_side_priority;
        battle.runs = runs;
        battle.helper = uint32_t(request.support_profile_id);
        battle.helperElement = request.support_element;
        battle.npc = request.npc_id;
        // A side that the quest does not let fight stays an empty list, without even free places.
        if (quest.rules[0] != Quest::RulePartyChaos) battle.law = GetPlaces(party->law);
        if (quest.rules[0] != Quest::RulePartyLaw) battle.chaos = GetPlaces(party->chaos);
        if (battle.npc && std::ranges::count(quest.npcIdList, battle.npc) == 0) Refuse(Api::ERROR_QUEST_RULE, "This helper is not here.");
        std::optional<NwoSupportCharacter> helper;
        if (battle.helper) {
            // An id that is no person gives a user without characters, so the search below finds
            // nobody and the start is refused.
            const NwoSupportUser user = IsPerson(battle.helper) ? GetSupport(*player, battle.helper) : NwoSupportUser();
            auto lent = std::ranges::find(user.support_character_list, battle.helperElement, &NwoSupportCharacter::element);
            if (quest.friendSupportListBlind || lent == user.support_character_list.end())
                Refuse(Api::ERROR_QUEST_RULE, "This helper is not here.");
            // Copied, because `user`, which holds the character, ends with this block.
            helper = *lent;
        }
        List<int32_t>& first = battle.side == 1 ? battle.law : battle.chaos;
        // The player's own unit makes room before CheckParty, so it is neither checked nor counted
        // as a fighter. The list is empty when this side may not fight, and then has no such
        // place.
        if ((battle.helper || battle.npc) && !first.empty()) first[ReservePlace] = 0;
        CheckParty(*player, quest, battle, helper ? &*helper : nullptr);
        CheckStrength(*player, quest, *party, battle, helper ? &*helper : nullptr);
        Begin(*player, quest, std::move(battle), reply);
        // Set last, so that a refused start does not change the party in use.
        player->state.using_party_number_quest = reply.replace.using_party_number_quest = request.party_no;
    });
    game.On<ApiQuestMorvastart>([&game](Player* player, const ApiQuestMorvastart::Request& request, ApiQuestMorvastart::Response& reply) {
        const int32_t runs = std::max(request.boost_count, 1);
        const QUEST& quest = CheckQuest(game, *player, uint32_t(request.quest_id), request.use_stamina, runs);
        if (quest.battleType != Quest::BattleTypeMorva) Refuse(Api::ERROR_QUEST_START, "This quest is fought in another way.");
        OpenBattle battle;
        battle.side = request.side_priority;
        battle.runs = runs;
        // The guest comes from the quest and not from the request.
        battle.npc = quest.transformMorvaNpcId;
        battle.law = request.law_party_character_uid_list;
        battle.chaos = request.chaos_party_character_uid_list;
        // Makes four places of whatever the client sent: missing ones become 0, and those beyond
        // are cut.
        battle.law.resize(ReservePlace + 1);
        battle.chaos.resize(ReservePlace + 1);
        CheckParty(*player, quest, battle, nullptr);
        Begin(*player, quest, std::move(battle), reply);
    });

    // The battle that was won last, once more.
    auto restart = [&game](Player* player, const auto& request, auto& reply) {
        // Only the player's latest quest battle will do, and only once it is over.
        if (request.battle_id != player->battle.id || !player->battle.isOver || player->battle.type != BattleType::Quest)
            Refuse(Api::ERROR_QUEST_START, "This battle cannot be fought again.");
        const int32_t runs = std::max(request.boost_count, 1);
        // The quest comes from the battle, but it is checked anew: its cost, its state or the
        // player's room may have changed since.
        const QUEST& quest = CheckQuest(game, *player, player->battle.quest, request.use_stamina, runs);
        OpenBattle battle = player->battle;
        battle.runs = runs;
        Begin(*player, quest, std::move(battle), reply);
    };
    game.On<ApiQuestRestart>(restart);
    game.On<ApiQuestMorvarestart>(restart);

    game.On<ApiQuestBattledata>([](Player* player, const ApiQuestBattledata::Request& request, ApiQuestBattledata::Response& reply) {
        if (!player->IsIn(BattleType::Quest, uint32_t(request.battle_id))) throw Refusal{ApiQuestBattledata::ERROR_BATTLE_ID};
        reply.replace.present = true;
        // These are the stored waves with the drops already rolled, so asking again does not roll
        // anew.
        reply.replace.battle_wave = player->battle.waves;
    });
    game.On<ApiQuestBattlecontinue>([](Player* player, const ApiQuestBattlecontinue::Request& request,
                                       ApiQuestBattlecontinue::Response& reply) {
        const int64_t price = Row(Accessor::BattleConstant, BATTLECONSTANT::CashPointRequiredToContinue).value;
        OpenBattle& battle = player->battle;
        const int32_t limit = Row(Accessor::Quest, battle.quest).continueLimit;
        reply.update.present = true;
        // If key 7 was paid and 9 given out, sending 7 again yields 9 without a second payment.
        // The test of `paidKey` keeps 0 from matching before anything was paid.
        if (!battle.isOver && battle.paidKey && request.continue_key == battle.paidKey) {  // the answer got lost, and the device with it
            reply.update.continue_key = battle.continueKey;
            return;
        }
        // A negative limit means no limit. With a limit of 0 the key is 0, too, and the last
        // condition refuses even a request that sends it.
        if (battle.isOver || request.continue_key != battle.continueKey || (limit >= 0 && battle.continues >= limit))
            throw Refusal{ApiCore::ERROR_VALIDATION};
        // Asked before the count and the keys change, so that a player short of gems can try again
        // with the same key.
        if (player->CountGems() < price)
            throw Refusal{ApiQuestBattlecontinue::ERROR_SHORTAGE_ITEM, LeftToCaller, "You don't have enough gems."};
        ++battle.continues;
        // The used key moves to `paidKey` and a new one takes its place, so each key pays for one
        // continue.
        battle.paidKey = std::exchange(battle.continueKey, int32_t(RandomBetween(1, 1000000000)));
        reply.update.continue_key = battle.continueKey;
        player->SpendGems(price, reply.update.item_list);
    });
    // Whoever gives up a battle that the server has forgotten is rid of it, too.
    game.On<ApiQuestRetire>([](Player* player, const ApiQuestRetire::Request& request, ApiQuestRetire::Response& reply) {
        if (!player->End(BattleType::Quest, request.battle_id)) return;
        constexpr int32_t Lost = 1;
        // Only a loss counts towards mercy; a battle that was merely given up does not.
        if (request.process == Lost && Row(Accessor::Quest, player->battle.quest).questType == Quest::TypeStory)
            ++defeats(*player).counts[player->battle.quest];
        reply.update.present = true;
        // Without an entry for the quest the answer simply leaves it out.
        if (const NwoQuestInfo* quest = player->FindQuest(player->battle.quest)) reply.update.quest_info = *quest;
    });
});

}  // namespace Orvane::Sample
