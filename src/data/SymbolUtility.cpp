/*
 * Answers questions about symbols by joining the master tables with the player's data and the
 * current scene. Most lookups start from the `Symbol` row of a uid and follow one of its ids to an
 * equip condition, an icon, a growth row or a fragment. Limited abilities are seen in two ways:
 * `HasLimitedAbility` reads what the table holds, whatever the date, while the `IsActive`
 * functions compare periods with the server's clock. `GetPartyStrengthType` turns the selected
 * quest and the scenes behind the current one into a context, from which `GetBonusIconVisible`
 * picks the marks. No state is kept here, so an answer holds only as long as the data behind it.
 */
#include "data/SymbolUtility.h"

#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LimitedEffects.h"
#include "data/LocalData.h"
#include "data/MatchCondition.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/Symbol.h"
#include "data/SymbolLookups.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/System.h"

namespace Orvane::SymbolUtility {

// A null unit can't equip anything.
bool CheckCharacterCanEquipThisSymbol(uint32_t symbolUid, const Data::Character* unit) {
    return unit && Data::MatchCondition{RowOrEmpty(Accessor::Symbol, symbolUid).equipCondition}.IsMatch(*unit);
}

static const MATCHCONDITION& EquipConditionOf(uint32_t symbolUid) {
    return RowOrEmpty(Accessor::MatchCondition, RowOrEmpty(Accessor::Symbol, symbolUid).equipCondition);
}

// The first value that the symbol asks of its wearer in this way.
static std::optional<uint32_t> FindEquipCondition(uint32_t symbolUid, int category, bool (*counts)(uint32_t value)) {
    const MATCHCONDITION& condition = EquipConditionOf(symbolUid);
    const auto found = std::ranges::find_if(condition.conditions, counts);
    // The numbers have no meaning without their category, since the same one may be a side, a
    // class uid or an element. A match therefore counts only under the category that was asked
    // for.
    if (condition.category != category || found == condition.conditions.end()) return std::nullopt;
    return *found;
}
ArmyId GetEquipArmyType(uint32_t symbolUid) {
    // 0 passes, unlike in the class lookup, because it is the neutral side. `All` lies above
    // `Chaos` and fails, but the fallback gives the same answer.
    auto isSide = [](uint32_t army) { return army <= uint32_t(ArmyId::Chaos); };
    return ArmyId(FindEquipCondition(symbolUid, ENUMERATION::MatchCategoryArmy, isSide).value_or(uint32_t(ArmyId::All)));
}
uint32_t GetEquipCharacterClass(uint32_t symbolUid) {
    // An unused slot holds 0 and is passed over, as is a uid that the class table doesn't have.
    auto isClass = [](uint32_t uid) { return uid && Accessor::CharacterClass.Find(uid); };
    return FindEquipCondition(symbolUid, ENUMERATION::MatchCategoryCharacterClass, isClass).value_or(0);
}
Element GetEquipElement(uint32_t symbolUid) {
    auto isElement = [](uint32_t element) { return IsValid(Element(element)); };
    return Element(FindEquipCondition(symbolUid, ENUMERATION::MatchCategoryElement, isElement).value_or(0));
}

int GetEquipmentLimitDescriptionMessageId(uint32_t symbolUid) {
    switch (EquipConditionOf(symbolUid).category) {
        case ENUMERATION::MatchCategoryArmy: {
            // Indexed by `ArmyId`, so the order has to stay neutral, law, chaos, all.
            constexpr int Texts[] = {MsgId::SymbolForNeutral, MsgId::SymbolForLaw, MsgId::SymbolForChaos, 0};
            return Texts[int(GetEquipArmyType(symbolUid))];
        }
        case ENUMERATION::MatchCategoryCharacterClass: return MsgId::SymbolForCharacterClass;
        case ENUMERATION::MatchCategoryElement: return MsgId::SymbolForElement;
        default: return 0;
    }
}

// The first unit of a line stands for it.
static std::string NameLine(uint32_t baseId) {
    for (const CHARACTER& unit : Accessor::Character)
        if (unit.uid / 100 == baseId) return MessageUtility::GetCharacterName(unit.uid);
    return "";
}

std::string GetEquipConditionString(uint32_t symbolUid) {
    const MATCHCONDITION condition = EquipConditionOf(symbolUid);
    // Joins the names of the slots in use, with a line break after every `inLine` of them.
    auto list = [&](const std::function<std::string(uint32_t value)>& name, int inLine = 1) {
        std::string text;
        int count = 0;
        for (uint32_t value : condition.conditions) {
            if (value == 0) continue;
            // `count` leaves out empty slots, so they don't shift the breaks. With three in a line
            // and five names, the only break comes before the fourth, when `count` is 3.
            if (count && count % inLine == 0) text += "\n";
            text += name(value);
            ++count;
        }
        return text;
    };
    switch (condition.category) {
        case ENUMERATION::MatchCategoryNone: return MessageManager::GetMessage(MsgId::UISymbolEquipAll);
        case ENUMERATION::MatchCategoryArmy: {
            constexpr int Texts[] = {MsgId::UISymbolEquipNoCondition, MsgId::UICommonArmyLaw, MsgId::UICommonArmyChaos,
                                     MsgId::UISymbolEquipNoCondition};
            // Only the first slot is read. Neutral and `All` share one text here, while
            // `GetEquipmentLimitDescriptionMessageId` has a separate one for neutral.
            const uint32_t army = condition.conditions[0];
            // The number comes straight from the table, so it is checked before it serves as an
            // index.
            return army < std::size(Texts) ? MessageManager::GetMessage(Texts[army]) : "";
        }
        case ENUMERATION::MatchCategoryCharacterClass:
            return list([](uint32_t uid) {
                return MessageManager::GetMessage(int(RowOrEmpty(Accessor::CharacterClass, uid).nameId), MessageType::Download);
            });
        // These conditions hold line ids, not unit uids, hence `NameLine`.
        case ENUMERATION::MatchCategoryCharacterBase: return list(NameLine);
        case ENUMERATION::MatchCategoryCharacter: return list(MessageUtility::GetCharacterName, 3);
        case ENUMERATION::MatchCategoryElement:
            return list([](uint32_t element) { return MessageUtility::GetElementString(Element(element)); });
        default: return "";
    }
}

std::set<int32_t> GetUsageSymbols() {
    std::set<int32_t> used;
    for (const auto& party : Data::LocalData::Instance().parties) {
        if (!party) continue;
        // Collects server ids rather than uids, since two symbols of the same kind are told apart
        // only by the former.
        for (const auto& member : party->GetAllMembers())
            for (const auto& symbol : {member->weaponSymbol, member->soulSymbol})
                if (symbol) used.insert(symbol->serverId);
    }
    // Units are lent in five places, one for any element and one for each of four; a place without
    // a character is skipped.
    const NwoLendCharacterSet& lent = GlobalData::Instance().lend_character_set;
    for (const NwoLendCharacter* one :
         std::initializer_list<const NwoLendCharacter*>{&lent.all, &lent.fire, &lent.water, &lent.air, &lent.earth})
        if (one->user_character_id) used.insert({int32_t(one->user_weapon_symbol_id), int32_t(one->user_soul_symbol_id)});
    // A lent unit may lack a weapon or a soul, which leaves a 0 in the set. Removing it once at
    // the end covers both kinds.
    used.erase(0);
    return used;
}

static const SYMBOLICON& Icon(uint32_t symbolUid) {
    return RowOrEmpty(Accessor::SymbolIcon, RowOrEmpty(Accessor::Symbol, symbolUid).iconId);
}
std::string_view GetIconSpriteName(uint32_t symbolUid) { return Icon(symbolUid).iconSpriteName; }
std::string_view GetCardSpriteName(uint32_t symbolUid) { return Icon(symbolUid).cardSpriteName; }

// The leading digit gives the kind, 8 for weapons and 9 for souls, as in `GetDetailItemList`.
bool IsAlmightySymbolFragment(uint32_t fragmentId) { return fragmentId == 805'000'000 || fragmentId == 905'000'000; }
bool IsWildSymbolFragment(uint32_t fragmentId) {
    constexpr uint32_t FirstOfClass = 806'100'001, LastOfClass = 806'100'099;
    // Both ends of the range belong to it. The almighty ids lie outside and need their own test.
    return IsAlmightySymbolFragment(fragmentId) || (fragmentId >= FirstOfClass && fragmentId <= LastOfClass);
}

uint32_t GetWildSymbolFragmentId(uint32_t symbolId) {
    const auto& [first, second] = RowOrEmpty(Accessor::Symbol, symbolId).universal_fragment;
    // The first slot wins when both are filled; with both empty the result is 0.
    return first ? first : second;
}
int64_t GetWildSymbolFragmentCount(uint32_t symbolId) { return ItemUtility::GetItemCount(GetWildSymbolFragmentId(symbolId)); }

int64_t GetPossessionFragmentNumBySymbolUserId(int32_t symbolUserId) {
    const auto symbol = Data::LocalData::Instance().GetOwnSymbol(symbolUserId);
    // The count belongs to the kind of symbol, so two owned symbols with the same uid get the same
    // number. One that the player doesn't own gives 0.
    return symbol ? ItemUtility::GetItemCount(RowOrEmpty(Accessor::Symbol, symbol->uid).fragment) : 0;
}

std::vector<DetailItemList> GetDetailItemList(const std::vector<std::shared_ptr<Data::DataItem>>& items) {
    std::vector<DetailItemList> fragments;
    for (const auto& item : items)
        if (item && ItemUtility::IsSymbolFragment(item->itemId))
            fragments.push_back({item, uint32_t(ItemUtility::GetRarity(item->itemId)), item->itemId / 100'000'000});
    return fragments;
}

// Returns a position in the whole table, counted from 0, not the id of a row. With rows for levels
// 1, 20 and 40, level 25 gives the position of the row for 20.
uint32_t GetAbilityIndexSymbolGrowthTable(uint32_t symbolId, int32_t symbolLevel) {
    const uint32_t first = RowOrEmpty(Accessor::Symbol, symbolId).growthId;
    if (first == 0) return 0;
    const uint32_t pattern = Accessor::SymbolGrowth[first].patternID;
    uint32_t found = 0, index = 0;
    for (const SYMBOLGROWTH& row : Accessor::SymbolGrowth) {
        // Relies on the rows of a pattern standing in rising order of level: the first one above
        // the symbol's level ends the search.
        if (row.patternID == pattern && row.level > symbolLevel) break;
        if (row.patternID == pattern) found = index;
        // Rows of other patterns are counted too, as the position refers to the whole table.
        ++index;
    }
    return found;
}

static bool IsActive(const Data::SymbolLimitedAbility& ability, int64_t now) {
    // Both ends of the period belong to it. Without a limited factor there is nothing to switch
    // to, whatever the dates say.
    return ability.limitedFacterId && ability.beginDate <= now && now <= ability.endDate;
}

bool IsActiveLimitedAbility(uint32_t symbolUid) {
    int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    // Events come first and apply whether or not the player owns the symbol.
    for (const NwoEventSymbol& event : GlobalData::Instance().event_symbol_list)
        if (now <= event.end_date && std::ranges::count(event.symbol_list, symbolUid)) return true;
    // Several owned symbols may share the uid; one with a running ability is enough.
    for (const auto& [id, symbol] : Data::LocalData::Instance().symbols)
        if (symbol->uid == symbolUid)
            if (std::ranges::any_of(symbol->limitedAbilities, [now](const auto& ability) { return IsActive(ability, now); })) return true;
    return false;
}

// Looks only at the event that the quest names. Unlike `IsActiveLimitedAbility`, it ignores the
// periods of the player's own symbols.
bool IsActiveLimitedAbilityInQuestId(uint32_t symbolUid, uint32_t questId) {
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    const uint32_t event = RowOrEmpty(Accessor::Quest, questId).specialQuestCondition;
    return std::ranges::any_of(GlobalData::Instance().event_symbol_list, [&](const NwoEventSymbol& one) {
        return now <= one.end_date && one.event_id == event && std::ranges::count(one.symbol_list, symbolUid);
    });
}

static bool HasLimitedAbility(uint32_t symbolUid, const std::function<bool(uint32_t factor)>& counts) {
    const uint32_t growth = RowOrEmpty(Accessor::Symbol, symbolUid).growthId;
    // Reads just the row that `growthId` names, not those of higher levels. Slots with factor 0
    // are passed on too, so `counts` has to deal with 0.
    return growth && std::ranges::any_of(Accessor::SymbolGrowth[growth].limitedAbilities,
                                         [&](const auto& ability) { return counts(ability.overwrite); });
}
static bool HasFactorCategory(uint32_t symbolUid, std::initializer_list<uint32_t> categories) {
    return HasLimitedAbility(symbolUid, [&](uint32_t factor) {
        return std::ranges::count(categories, uint32_t(RowOrEmpty(Accessor::Factor, factor).category)) > 0;
    });
}
bool IsHaveLimitedAbilities(uint32_t symbolUid, bool checkAntAbility) {
    // `checkAntAbility` narrows the question to one category instead of adding it to the others.
    return checkAntAbility ? IsAntCoinGainRateBoost(symbolUid) : HasLimitedAbility(symbolUid, [](uint32_t factor) { return factor != 0; });
}
bool IsExpGainRateBoost(uint32_t symbolUid) { return HasFactorCategory(symbolUid, {FACTORCATEGORY::ExpGainRateBoost}); }
bool IsEventGainRateBoost(uint32_t symbolUid) {
    return HasFactorCategory(symbolUid, {FACTORCATEGORY::EventQuestItemDropBoost, FACTORCATEGORY::QuestItemDropBoost});
}
bool IsAntCoinGainRateBoost(uint32_t symbolUid) { return HasFactorCategory(symbolUid, {FACTORCATEGORY::AntCoinGainRateBoost}); }
bool IsRaidScoreGainRateBoost(uint32_t symbolUid) { return HasFactorCategory(symbolUid, {FACTORCATEGORY::RaidScoreGainRateBoost}); }

PartyStrengthType GetPartyStrengthType() {
    const Data::LocalData& local = Data::LocalData::Instance();
    // A selected quest outranks the scenes, which are looked at only when there is none.
    if (uint32_t quest = local.temporary->currentSelectedQuestId()) {
        bool isAgainstMorva =
            DataUtility::IsPartyMorvaBattleQuest(quest) || DataUtility::GetPartyStrengthType() == DataUtility::PartyStrengthType::Advent;
        return isAgainstMorva ? PartyStrengthType::Morva : PartyStrengthType::Enemy;
    }
    // The order decides when several of these scenes lie behind the current one: Ant goes before
    // Raid, and Raid before Rod.
    if (local.HasBackScene(SCENES::AntTop)) return PartyStrengthType::Ant;
    if (local.HasBackScene(SCENES::FriendSelect) || local.HasBackScene(SCENES::RaidTop) ||
        local.HasBackScene(SCENES::CharacterForFriendUse))
        return PartyStrengthType::Raid;
    return local.HasBackScene(SCENES::RodTop) ? PartyStrengthType::Rod : PartyStrengthType::Other;
}

BonusIconVisible GetBonusIconVisible(uint32_t symbolUid) {
    const PartyStrengthType shown = GetPartyStrengthType();
    const Data::LocalData& local = Data::LocalData::Instance();
    const uint32_t quest = local.temporary->currentSelectedQuestId();
    const bool isOther = shown == PartyStrengthType::Other, isRaid = shown == PartyStrengthType::Raid;
    // `Other` allows every mark. In an ordinary quest, which counts as `Enemy`, only the drop mark
    // stays, and a given symbol bears the experience mark as well while the quest's event lists
    // it.
    return {.morvaBonus = isOther || isRaid || shown == PartyStrengthType::Morva,
            .raidScore = isOther || isRaid,
            .ant = isOther || shown == PartyStrengthType::Ant,
            .drop = shown != PartyStrengthType::Ant,
            .exp = !local.HasBackScene(SCENES::CharacterForFriendUse) &&
                   (isOther || !symbolUid || !quest || IsActiveLimitedAbilityInQuestId(symbolUid, quest))};
}

int32_t GetRewardBonusEffect(const Data::Party* party, uint32_t gainBoostFactorCategory) {
    if (!party) return 0;
    // Read once, so that all abilities are judged at the same moment.
    const int64_t now = WebNetwork::Utility::NowServerDateTime().seconds;
    LimitedEffects effects;
    for (const auto& member : party->GetAllMembers())
        for (const auto& symbol : {member->weaponSymbol, member->soulSymbol}) {
            if (!symbol) continue;
            for (const Data::SymbolLimitedAbility& ability : symbol->limitedAbilities) {
                const FACTOR factor = RowOrEmpty(Accessor::Factor, ability.limitedFacterId);
                // Only the limited factor counts towards the reward; the default one that it
                // replaces is not looked at. The symbol's level goes along with the factor.
                if (IsActive(ability, now) && factor.category == gainBoostFactorCategory) effects.Add(factor, symbol->level);
            }
        }
    return effects.Sum();
}

}  // namespace Orvane::SymbolUtility
