/*
 * Changes what a player owns, their stamina, experience and open battle, and writes the record as
 * JSON. Gifts enter through Give, which picks a list by the item's kind and notes the change in
 * `state`, which is kept, and in a Gains, from which a reply can tell it. Spending throws a
 * Refusal before it takes anything. Stamina is kept as points with the time of their last change
 * and worked out when asked for. A battle goes from Begin to End or LeaveOpenBattle, and `isOver`
 * lets just one of them take effect.
 */
#include "sample/Player.h"

#include "data/Growth.h"
#include "sample/Growth.h"
#include "sample/News.h"
#include "sample/Symbols.h"
#include "sample/Tables.h"
#include "sample/Zenbel.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane {
RECORD(Sample::MakerAccount, id, password, oneTimePassword);
RECORD(Sample::OpenBattle, type, id, isOver, hasBegun, key, raidStamina, giant, quest, party, side, runs, stamina, price, continueKey,
       paidKey, continues, helper, npc, helperElement, law, chaos, waves);
// This list decides what the JSON holds. authKey, transferSession and credential are not in it,
// nor is usedParts, whose values get there through `parts`. A new field that has to outlive the
// server must be added here.
RECORD(Sample::Player, uuid, token, chatPassword, state, lastUnit, lastSymbol, lastBattle, friends, followed, companion, readOpenings,
       towers, battle, raids, transferPassword, transferPasswordEnd, makerAccount, parts);
}  // namespace Orvane

namespace Orvane::Sample {

std::string Player::ToJson() {
    // Features change their values in usedParts, so the text in `parts` is stale until it is
    // written again here. A part not used since loading keeps the text it was read with.
    for (const auto& [name, part] : usedParts) {
        const auto& [type, value] = part;
        parts[name].text.clear();
        JsonMapper::Write(parts[name].text, type->at(value), *type->type);
    }
    parts.present = true;
    return JsonMapper::ToJson(*this);
}

// The hero and all that is known of them keep the forms that fate has given them.
const NwoCharacter& Player::SetGender(uint32_t gender) {
    const bool isFemale = gender == ENUMERATION::GenderFemale;
    auto getForms = [](int32_t base) {
        const CHARACTERBASE& line = Row(Accessor::CharacterBase, uint32_t(base));
        return std::array{line.evoRootCharacterID, line.evolutionToCharacterId1, line.evolutionToCharacterId2};
    };
    NwoCharacter& hero = state.char_list.at(0);
    int32_t& base = state.character_base_list.at(0).character_base_id;
    // std::exchange hands over the old base while it stores the new one, so `before` has to be
    // initialised ahead of `now`. Forms are matched by index: a hero in the second evolution stays
    // in the second evolution.
    const auto before = getForms(std::exchange(base, isFemale ? CHARACTERBASE::EP2_Heroine : CHARACTERBASE::EP2_Hero)),
               now = getForms(base);
    for (size_t i = 0; i < now.size(); ++i) {
        std::ranges::replace(state.known_character_id_list, before[i], now[i]);
        if (uint32_t(hero.char_id) == before[i]) hero.char_id = int32_t(now[i]);
    }
    state.user_profile.gender = isFemale ? ENUMERATION::GenderFemale : ENUMERATION::GenderMale;
    state.user_profile.element = GetElement(hero);
    return hero;
}

uint32_t GetElement(const NwoCharacter& unit) {
    return unit.element ? uint32_t(unit.element) : Row(Accessor::Character, uint32_t(unit.char_id)).element;
}

// --- Possessions

int64_t Player::Count(uint32_t itemId) const {
    auto item = std::ranges::find(state.item_list, itemId, &NwoItem::item_id);
    return item == state.item_list.end() ? 0 : item->num;
}

// Zero and negative amounts are refused too, as a negative one would add to the stock. A used-up
// item stays in the list with 0, so GiveItems does not tell it as new later.
NwoItem Player::Spend(uint32_t itemId, int64_t num) {
    auto item = std::ranges::find(state.item_list, itemId, &NwoItem::item_id);
    if (num <= 0 || item == state.item_list.end() || item->num < num) throw Refusal{ApiCore::ERROR_VALIDATION};
    item->num -= num;
    return *item;
}

void Player::SpendGems(int64_t num, List<NwoItem>& told) {
    // The sum is checked before either kind is touched, so a refusal takes nothing. With 30 free
    // and 50 paid ones, a price of 45 takes the 30 free ones and then 15 paid ones.
    if (num <= 0 || CountGems() < num) throw Refusal{ApiCore::ERROR_VALIDATION};
    const int64_t free = std::min(num, Count(FreePoints));
    if (free) told.push_back(Spend(FreePoints, free));
    if (num > free) told.push_back(Spend(PaidPoints, num - free));
}

// The limit is capped before what is owned is taken off. If the constants were 200 and 500, four
// expansions would give 500, not 600, and 510 owned would leave -10.
static int64_t GetRoom(int64_t owned, uint32_t smallest, uint32_t largest, int32_t expansions) {
    constexpr int64_t RoomPerExpansion = 100;
    return std::min<int64_t>(Row(Accessor::Constant, smallest).value + RoomPerExpansion * expansions,
                             Row(Accessor::Constant, largest).value) -
           owned;
}
int64_t Player::GetRoomForUnits() const {
    return GetRoom(std::ssize(state.char_list), CONSTANT::DefaultCharacterBoxMax, CONSTANT::TotalCharacterBoxMax,
                   state.user_data.character_box_expansion_purchase_count);
}
int64_t Player::GetRoomForSymbols() const {
    return GetRoom(std::ssize(state.symbol_list), CONSTANT::DefaultSymbolBoxMax, CONSTANT::TotalSymbolBoxMax,
                   state.user_data.symbol_box_expansion_purchase_count);
}
int64_t Player::GetRoomForZenbels() const {
    return GetRoom(std::ssize(state.zenbel_list), CONSTANT::DefaultZenbelBoxMax, CONSTANT::DefaultZenbelBoxMax, 0);
}

// A set is one of its kind that has grown already.
static uint32_t GetKind(uint32_t itemId) {
    if (const SYMBOLSET* set = Find(Accessor::SymbolSet, itemId)) return set->symbolId;
    const ZENBELSET* set = Find(Accessor::ZenbelSet, itemId);
    return set ? set->zenbelId : itemId;
}

bool Player::HasRoomFor(uint32_t itemId, int64_t num) const {
    itemId = GetKind(itemId);
    if (Find(Accessor::Symbol, itemId)) return GetRoomForSymbols() >= num;
    if (Find(Accessor::ItemCharacter, itemId)) return GetRoomForUnits() >= num;
    return !Find(Accessor::Zenbel, itemId) || GetRoomForZenbels() >= num;
}

// The higher of the list's numbers and `last` counts, so a number does not come back once its
// owner has left the list. With 5 as the highest there and 7 given last, the next is 8.
template <class Record, class Id>
static Id NextId(const List<Record>& records, Id Record::* id, Id last = 0) {
    for (const Record& record : records) last = std::max(last, record.*id);
    return last + 1;
}

template <class T>
static void Remember(List<T>& known, T id, List<T>& added) {
    if (std::ranges::count(known, id)) return;
    known.push_back(id);
    added.push_back(id);
}

static void GiveSymbols(Player& player, uint32_t kind, const SYMBOLSET& trained, int64_t num, Gains& gains) {
    ApiUserLogin::Replace& state = player.state;
    for (; num > 0; --num) {
        NwoSymbol symbol;
        symbol.user_symbol_id = player.lastSymbol = NextId(state.symbol_list, &NwoSymbol::user_symbol_id, player.lastSymbol);
        symbol.symbol_id = int32_t(kind);
        symbol.level = std::max<int32_t>(trained.level, 1);
        for (const auto& bonus : trained.symbolBonusList)
            if (bonus.bonusType) symbol.option_bonus_list.push_back({bonus.bonusType, bonus.isFixed == 1, int32_t(bonus.value)});
        symbol.is_new = true;
        symbol.created_at = int32_t(Now());
        symbol.strength_value_list = GetStrengths(symbol);
        OfferBonuses(symbol);
        TellLimitedAbilities(symbol);
        gains.symbols.push_back(symbol);
        state.symbol_list.push_back(symbol);
    }
    Remember(state.known_symbol_id_list, kind, gains.knownSymbols);
}

static void GiveUnits(Player& player, const CHARACTER& kind, int64_t num, int32_t rarity, Gains& gains) {
    ApiUserLogin::Replace& state = player.state;
    for (; num > 0; --num) {
        NwoCharacter character;
        character.id = player.lastUnit = NextId(state.char_list, &NwoCharacter::id, player.lastUnit);
        character.char_id = int32_t(kind.uid);
        // 0 stands for a rarity of 3, and the kind's minimum is the lower bound: for a kind that
        // starts at 4, 0 becomes 4 and 5 stays 5.
        character.rarelity = std::max<int32_t>(kind.minRarelity, rarity ? rarity : 3);
        character.level = character.ability = 1;
        character.is_new = true;
        character.created_at = uint32_t(Now());
        TakeBoost(player, character);
        character.strength_value_list = GetStrengths(character);
        TellEventStrengths(character);
        gains.units.push_back(character);
        state.char_list.push_back(character);
    }
    Remember(state.known_character_id_list, kind.uid, gains.knownUnits);
    // FindLine may add a row, so the size is taken before it. Just the unit's own line is marked
    // as got, because `&&` keeps std::exchange from running for the shared one. A row is told when
    // it was added or when its first unit has come.
    for (uint32_t line : {kind.baseId, SharedLine(kind.baseId)}) {
        const size_t known = state.character_base_list.size();
        NwoCharacterBase& base = FindLine(player, line);
        const bool isNew = line == kind.baseId && !std::exchange(base.is_got_character, true);
        if (isNew || state.character_base_list.size() > known) gains.bases.push_back(base);
    }
    // Copied before UpdateDestiny runs, since the comparison afterwards needs the old status to
    // notice a change.
    const int32_t destiny = FindLine(player, SharedLine(kind.baseId)).destiny_bonus_status;
    if (const NwoCharacterBase& base = UpdateDestiny(player, kind.baseId, false); base.destiny_bonus_status != destiny)
        Renew(gains.bases, base);
}

static void GiveZenbels(Player& player, uint32_t kind, const ZENBELSET& grown, int64_t num, Gains& gains) {
    List<NwoZenbel>& zenbels = player.state.zenbel_list;
    for (; num > 0; --num) {
        NwoZenbel zenbel;
        zenbel.zenbel_id = NextId(zenbels, &NwoZenbel::zenbel_id);
        zenbel.zenbel_type_id = kind;
        zenbel.level = std::max<int32_t>(grown.level, 1);
        // The limit comes from the Zenbel's default rarity, unless the set names one of its own
        // below.
        zenbel.level_limit =
            int32_t(std::ranges::find(Rows(Accessor::ZenbelRarity), Row(Accessor::Zenbel, kind).defaultRarity, &ZENBELRARITY::rarity)
                        ->defaultLevelLimit);
        if (grown.levelLimit) zenbel.level_limit = grown.levelLimit;
        zenbel.is_new = true;
        zenbel.created_at = uint32_t(Now());
        LearnAbilities(zenbel);
        gains.zenbels.push_back(zenbel);
        zenbels.push_back(zenbel);
    }
}

// Stacks are told with their new total, not with the amount added. Giving 3 of an unknown kind
// puts 3 into both lists of `gains`; 2 more with the same `gains` turn both entries into 5 instead
// of adding a second one.
static void GiveItems(List<NwoItem>& items, uint32_t kind, int64_t num, Gains& gains) {
    const auto item = std::ranges::find(items, kind, &NwoItem::item_id);
    if (item == items.end()) {
        const NwoItem added = MakeItem(kind, num);
        items.push_back(added);
        gains.items.push_back(added);
        gains.newItems.push_back(added);
        return;
    }
    item->num += num;
    if (std::ranges::count(gains.items, kind, &NwoItem::item_id) == 0) gains.items.push_back(*item);
    for (List<NwoItem>* told : {&gains.items, &gains.newItems}) std::ranges::replace(*told, kind, *item, &NwoItem::item_id);
}

// `kind` decides on the list, while the original id finds the set's row with its level. The room
// is not looked at here; HasRoomFor answers that.
void Player::Give(uint32_t itemId, int64_t num, Gains& gains, int32_t rarity) {
    const uint32_t kind = GetKind(itemId);
    if (Find(Accessor::Symbol, kind)) GiveSymbols(*this, kind, Row(Accessor::SymbolSet, itemId), num, gains);
    else if (const ITEMCHARACTER* unit = Find(Accessor::ItemCharacter, kind))
        GiveUnits(*this, Row(Accessor::Character, unit->characterId), num, rarity, gains);
    else if (Find(Accessor::Zenbel, kind)) GiveZenbels(*this, kind, Row(Accessor::ZenbelSet, itemId), num, gains);
    else GiveItems(state.item_list, kind, num, gains);
}

// --- Stamina

int32_t Player::GetMaxStamina() const {
    auto growth = Rows(Accessor::UserGrowth);
    auto rows = FindGrowth(growth, growth.begin() + 1, state.user_data.rank, GrowthPattern::WholeTable);
    return rows.Value(&USERGROWTH::maxStamina);
}

namespace {

// `healTime` names the seconds that a point takes to come back.
int32_t Recover(int32_t points, int64_t since, int32_t most, uint32_t healTime) {
    // Points above the bar are not cut. Below it, whole points come back: if each took 100
    // seconds, 10 points from 250 seconds ago would be 12 now, and at most `most`.
    return points >= most ? points : int32_t(std::min<int64_t>(points + (Now() - since) / Row(Accessor::Constant, healTime).value, most));
}

// The next point stays as near as it was.
template <class Time>
void Change(int32_t& points, Time& since, int32_t most, uint32_t healTime, int32_t change) {
    const int32_t before = Recover(points, since, most, healTime);
    // The time already waited for the next point is kept by setting `since` back. In the example
    // above 50 seconds are left over, so `since` becomes Now() - 50. A full bar has nothing
    // waiting and starts from now.
    const int64_t begun = before < most ? (Now() - since) % Row(Accessor::Constant, healTime).value : 0;
    // Nothing is clamped here: the points can pass the bar or fall below 0, so whoever takes some
    // has to compare first.
    points = before + change;
    since = Time(Now() - begun);
}

}  // namespace

int32_t Player::GetStamina() const {
    return Recover(state.user_data.stamina, state.user_data.stamina_last_change_time, GetMaxStamina(), CONSTANT::UserStaminaHealTime);
}
int32_t Player::GetRaidStamina() const {
    return Recover(state.user_data.raid_stamina, state.user_data.raid_stamina_last_change_time, MaxRaidStamina,
                   CONSTANT::UserRaidStaminaHealTime);
}
void Player::AddStamina(int32_t change) {
    Change(state.user_data.stamina, state.user_data.stamina_last_change_time, GetMaxStamina(), CONSTANT::UserStaminaHealTime, change);
}
void Player::AddRaidStamina(int32_t change) {
    Change(state.user_data.raid_stamina, state.user_data.raid_stamina_last_change_time, MaxRaidStamina, CONSTANT::UserRaidStaminaHealTime,
           change);
}

// --- Experience

void Player::AddExperience(int32_t points) {
    NwoUser& user = state.user_data;
    auto table = Rows(Accessor::UserGrowth);
    auto totalAt = [&](int32_t rank) { return FindGrowth(table, table.begin() + 1, rank, GrowthPattern::WholeTable).TotalExp(rank); };
    // A stored total below what the rank requires is raised to it first, so that new points count
    // from there.
    user.sum_exp = std::max(user.sum_exp, totalAt(user.rank)) + points;
    for (const int32_t highest = std::prev(table.end())->level; user.rank < highest && user.sum_exp >= totalAt(user.rank + 1);) {
        // The rank goes up first, since GetMaxStamina reads it. The bar is then filled to its new
        // size, and whoever has more than that keeps it.
        ++user.rank;
        AddStamina(std::max(0, GetMaxStamina() - GetStamina()));
    }
    user.exp = user.sum_exp - totalAt(user.rank);
    state.user_profile.rank = user.rank;
}

int32_t GetTotalExperience(const NwoCharacter& unit, int32_t level) {
    if (level <= 1) return 0;
    auto table = Rows(Accessor::CharacterGrowth);
    return FindGrowth(table, table.begin() + Row(Accessor::Character, uint32_t(unit.char_id)).growthId, level).TotalExp(level);
}

void Player::AddExperience(NwoCharacter& unit, int32_t points) const {
    auto rarities = Rows(Accessor::CharacterRarelity);
    auto rarity = std::ranges::find(rarities, unit.rarelity, &CHARACTERRARELITY::rarelity);
    const int32_t highest = rarity != rarities.end() ? int32_t(rarity->lvMax) : unit.level;
    // The total stops at what the highest level requires, but one already above it is not lowered.
    // If that were 1000, 950 and 100 more would make 1000, while 1200 would stay 1200.
    unit.total_exp = std::min(std::max(unit.total_exp, GetTotalExperience(unit, unit.level)) + points,
                              std::max(GetTotalExperience(unit, highest), unit.total_exp));
    while (unit.level < highest && unit.total_exp >= GetTotalExperience(unit, unit.level + 1)) ++unit.level;
    unit.exp = unit.total_exp - GetTotalExperience(unit, unit.level);
}

// --- Quests

static auto& WaysBack() {
    static std::map<BattleType, void (*)(Player&, const OpenBattle&)> ways;
    return ways;
}

GivesBack::GivesBack(BattleType type, void (*giveBack)(Player& player, const OpenBattle& battle)) { WaysBack()[type] = giveBack; }

// Setting isOver first makes a second call do nothing, so the price comes back once. A player
// without any battle yet has isOver true and gets nothing.
void Player::LeaveOpenBattle() {
    if (std::exchange(battle.isOver, true)) return;
    Gains unseen;
    AddStamina(battle.stamina);
    // Raid stamina comes back no further than its maximum: with 3 of 4 left and 2 taken, 1 is
    // returned. Ordinary stamina may pass its bar.
    AddRaidStamina(std::clamp(MaxRaidStamina - GetRaidStamina(), 0, battle.raidStamina));
    for (const NwoItem& paid : battle.price) Give(paid.item_id, paid.num, unseen);
    if (auto way = WaysBack().find(battle.type); way != WaysBack().end()) way->second(*this, battle);
}

OpenBattle& Player::Begin(OpenBattle started) {
    // This has to come before the assignment below, which discards the old battle and with it the
    // record of its price.
    LeaveOpenBattle();
    if (started.id == 0) started.id = ++lastBattle;
    started.isOver = false;
    return battle = std::move(started);
}

// Answers a copy of the battle, and does so once: a repeated report finds isOver set and gets
// none. Unlike LeaveOpenBattle, it returns nothing that the start took.
std::optional<OpenBattle> Player::End(BattleType type, uint32_t id) {
    if (!IsIn(type, id)) return {};
    battle.isOver = true;
    return battle;
}

const NwoQuestInfo* Player::FindQuest(uint32_t questId) const {
    auto quest = std::ranges::find(state.quest_list, int32_t(questId), &NwoQuestInfo::quest_id);
    return quest == state.quest_list.end() ? nullptr : &*quest;
}

// A quest missing from the list counts as not cleared, so dropping an entry also forgets its
// clears.
bool Player::HasCleared(uint32_t questId) const {
    const NwoQuestInfo* quest = FindQuest(questId);
    return quest && quest->clear_count > 0;
}

const NwoParty* Player::FindParty(int32_t number) const {
    auto party = std::ranges::find(state.party_list, number, &NwoParty::party_number);
    return party == state.party_list.end() ? nullptr : &*party;
}

}  // namespace Orvane::Sample
