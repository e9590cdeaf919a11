/*
 * Builds the list of units the viewer can show and keeps the recently chosen ones in the
 * preferences. Generate walks the character table, drops what IsValidData refuses and gives each
 * remaining unit a group and a line of text. GetItems filters that result, so Generate has to run
 * first. Remember stores only the line, and the recent filter finds the unit again by comparing
 * lines.
 */
#include "debug/viewer/UICharacterList.h"

#include "core/Format.h"
#include "core/Singleton.h"
#include "data/MessageUtility.h"
#include "engine/EnumNames.h"
#include "engine/Preferences.h"
#include "tables/Character.h"

namespace Orvane::Battle::Graphic {
namespace {

constexpr const char* RecentIndex = "VIEWER_RECENT_CHARA_INDEX";  // the slot that is written next
// Admitted by uid: its digit at place 6 is 2, which the general rule at the end of IsValidData
// would refuse.
constexpr std::pair<uint32_t, std::string_view> ForceAdded{12000201, "(仮面ミレラ)"};

// Places count from the right, starting at 0: for 12000201, place 7 gives 1, place 2 gives 2 and
// place 0 gives 1.
constexpr uint32_t Digit(uint32_t uid, int place) {
    while (place-- > 0) uid /= 10;
    return uid % 10;
}
bool IsNPCCharacter(uint32_t uid) { return Digit(uid, 7) == 3 && Digit(uid, 6) == 9; }
bool IsAnotherNameCharacter(uint32_t uid) { return (Digit(uid, 7) == 3 || Digit(uid, 7) == 4) && Digit(uid, 1) == 9; }
bool IsDarkCharacter(uint32_t uid) { return Digit(uid, 7) == 4 && Digit(uid, 6) == 1; }
bool IsAnotherCharacter(uint32_t uid) { return Digit(uid, 7) == 1 && Digit(uid, 6) == 9; }
// Tests the hundreds digit of the base id: 2105 % 1000 is 105, and 105 / 100 is 1.
bool IsOfSecondEpisode(uint32_t uid) { return Data::GetCharacterBaseIdFromUid(uid) % 1000 / 100 == 1; }

}  // namespace

bool UICharacterList::IsValidData(const Data::Character& unit) {
    const uint32_t uid = unit.uid;
    // These must come before the rules below, which would turn many of them away: a 9 at place 6,
    // for instance, fails both.
    if (uid == ForceAdded.first || IsNPCCharacter(uid) || IsAnotherNameCharacter(uid) || IsDarkCharacter(uid) || IsAnotherCharacter(uid))
        return true;
    if (unit.type() == Data::CharacterType::Morva || unit.type() == Data::CharacterType::VG)
        return Data::GetVariationIdFromUid(uid) == 0 && Digit(uid, 6) != 9;
    return Digit(uid, 6) == 0 && Digit(uid, 1) < 3;
}

std::string UICharacterList::CreateItem(const Data::Character& unit) {
    const uint32_t uid = unit.uid;
    const std::string alias = MessageUtility::GetCharacterAnotherName(uid);
    std::string name = unit.name() + (alias.empty() ? "" : "(" + alias + ")");
    if (uid == ForceAdded.first) name += ForceAdded.second;
    if (IsNPCCharacter(uid)) name += "(NPC)";
    const std::string_view kind = unit.type() == Data::CharacterType::PlayableFriend ? NameOf(unit.armyId()) : NameOf(unit.element());
    // This text is also the key of the recent list. If its format changes, lines remembered
    // earlier no longer match an item and drop out of that list.
    return Format("[{0:0000}] {1} [{2:00}:{3}]{4}{5}",
                  {unit.baseId() % 10000, name, Data::GetVariationIdFromUid(uid), kind, IsOfSecondEpisode(uid) ? "[EP2]" : "",
                   unit.type() == Data::CharacterType::EnemyWithCore ? "[Core]" : ""});
}

// Those who have no looks of their own cannot be shown.
void UICharacterList::Generate() {
    items.clear();
    for (const CHARACTER& row : Accessor::Character) {
        const Data::Character unit(row.uid, 1, 1, 0);
        if (!unit.isValid() || row.battleResourceName.View().empty() || !IsValidData(unit)) continue;
        switch (unit.type()) {
            case Data::CharacterType::PlayableFriend: items.push_back({row.uid, FilterType::Character, CreateItem(unit)}); break;
            case Data::CharacterType::Enemy:
            case Data::CharacterType::EnemyWithCore: items.push_back({row.uid, FilterType::Enemy, CreateItem(unit)}); break;
            case Data::CharacterType::Morva:
            case Data::CharacterType::VG: items.push_back({row.uid, FilterType::Morva, CreateItem(unit)}); break;
            default: break;
        }
    }
    // Groups follow the order of FilterType; being stable, the sort keeps the table's order within
    // each group.
    std::ranges::stable_sort(items, {}, &Item::group);
}

std::vector<UICharacterList::Item> UICharacterList::GetItems(FilterType filter) const {
    std::vector<Item> chosen;
    if (filter == FilterType::Recent) {
        const Preferences& preferences = Singleton<Preferences>::Instance();
        const int next = preferences.GetInt(RecentIndex);
        // Goes from the newest slot back to the oldest. With 10 slots and next at 3, the slots
        // read are 2, 1, 0, 9 and so on; adding RecentMaxNum keeps the index from going negative.
        // Lines that match no item are skipped.
        for (int age = 1; age <= RecentMaxNum; ++age) {
            const std::string line = preferences.GetString(GetRecentKey((next + RecentMaxNum - age) % RecentMaxNum));
            const auto known = std::ranges::find(items, line, &Item::line);
            if (known != items.end()) chosen.push_back(*known);
        }
        return chosen;
    }
    std::ranges::copy_if(items, std::back_inserter(chosen), [filter](const Item& item) {
        switch (filter) {
            case FilterType::CharacterEP1: return item.group == FilterType::Character && !IsOfSecondEpisode(item.uid);
            case FilterType::CharacterEP2: return item.group == FilterType::Character && IsOfSecondEpisode(item.uid);
            // None lets everything through; other filters must equal the item's group.
            default: return filter == FilterType::None || filter == item.group;
        }
    });
    return chosen;
}

std::string UICharacterList::GetRecentKey(int slot) { return Format("VIEWER_RECENT_CHARA_{0:00}", {slot}); }

// A ring of slots. One that is in it already makes room for those after it, and comes last.
void UICharacterList::Remember(const std::string& line) {
    Preferences& preferences = Singleton<Preferences>::Instance();
    const int next = preferences.GetInt(RecentIndex);
    for (int slot = 0; slot < RecentMaxNum; ++slot) {
        if (preferences.GetString(GetRecentKey(slot)) != line) continue;
        // Moves each later line one slot back until the newest is reached. With 4 slots, next at 1
        // and the line in slot 2, slot 3 moves to 2 and 0 to 3, and the line lands in 0. The
        // stored index stays, since no new slot was used.
        for (int after = (slot + 1) % RecentMaxNum; after != next; slot = after, after = (after + 1) % RecentMaxNum)
            preferences.SetString(GetRecentKey(slot), preferences.GetString(GetRecentKey(after)));
        return preferences.SetString(GetRecentKey(slot), line);
    }
    // Once the ring is full, this slot holds the oldest line, which is overwritten.
    preferences.SetString(GetRecentKey(next), line);
    preferences.SetInt(RecentIndex, (next + 1) % RecentMaxNum);
}

}  // namespace Orvane::Battle::Graphic
