/*
 * Keeps five places for lent units, reads them from the server's record and writes them back, and
 * moves units and symbols about so that neither is in two places at once. SetUnit deals first with
 * the place a unit leaves and then with the one it enters, both through Replace, which passes the
 * symbols that can be kept on to SetSymbol. Fill drops the whole plan and builds it anew, place by
 * place, from the player's own units.
 */
#include "screens/friend/LendingPlan.h"

#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/SortTypes.h"
#include "data/SymbolUtility.h"
#include "screens/party/AutoOrganizer.h"

namespace Orvane {

using namespace Data;

static constexpr SymbolType Types[] = {SymbolType::Weapon, SymbolType::Soul};

// In the order of the slots.
static constexpr Maybe<NwoLendCharacter> NwoLendCharacterSet::* Places[] = {&NwoLendCharacterSet::all, &NwoLendCharacterSet::fire,
                                                                            &NwoLendCharacterSet::water, &NwoLendCharacterSet::air,
                                                                            &NwoLendCharacterSet::earth};

static bool CanWear(const PartyMember& member, const std::shared_ptr<Symbol>& symbol) {
    return member.character && symbol && SymbolUtility::CheckCharacterCanEquipThisSymbol(symbol->uid, member.character.get());
}

// Gives a reference into the member, so that callers can assign through it. Whatever is not a
// weapon counts as a soul.
std::shared_ptr<Symbol>& GetSymbolOf(PartyMember& member, SymbolType type) {
    return type == SymbolType::Weapon ? member.weaponSymbol : member.soulSymbol;
}

void LendingPlan::Read(const NwoLendCharacterSet& set) {
    const LocalData& local = LocalData::Instance();
    auto find = [](const auto& owned, uint32_t id) {
        const auto* found = owned.Find(int32_t(id));
        return found ? *found : nullptr;
    };
    for (size_t i = 0; i < Count; ++i) {
        const NwoLendCharacter& lent = set.*Places[i];
        slots[i] = {};
        slots[i].character = find(local.characters, lent.user_character_id);
        // Without its unit a place stays wholly empty, even when the symbols are still owned.
        if (!slots[i].character) continue;
        slots[i].weaponSymbol = find(local.symbols, lent.user_weapon_symbol_id);
        slots[i].soulSymbol = find(local.symbols, lent.user_soul_symbol_id);
    }
}

NwoLendCharacterSet LendingPlan::ToSet() const {
    NwoLendCharacterSet set;
    for (size_t i = 0; i < Count; ++i) {
        NwoLendCharacter lent;
        auto getId = [](const auto& thing) { return thing ? uint32_t(thing->serverId) : 0; };
        if (slots[i].character) lent = {getId(slots[i].character), getId(slots[i].weaponSymbol), getId(slots[i].soulSymbol)};
        set.*Places[i] = lent;
    }
    return set;
}

bool LendingPlan::IsEmpty() const {
    return std::ranges::none_of(slots, [](const PartyMember& member) { return member.isValid(); });
}

void LendingPlan::SetUnit(size_t slot, std::shared_ptr<Character> unit) {
    const auto before = slots[slot].character;
    // With no unit given nobody matches, so `place` becomes Count and only this slot is emptied.
    const auto other = std::ranges::find_if(slots, [&](const PartyMember& member) {
        return unit && member.character && DestinyBonusUtility::AreOfOneLine(*unit, *member.character);
    });
    const size_t place = size_t(other - slots.begin());
    // The place left behind comes first, while this slot still has its old symbols to hand over.
    // Say A with weapon S is in slot 0 and B with weapon T in slot 2: putting B into slot 0 brings
    // T there and S to slot 2, provided A may stand there and can wear both. Then B moves in and
    // keeps T.
    if (place < Count && place != slot) Replace(place, before && MayStand(place, *before) ? before : nullptr, slot);
    Replace(slot, std::move(unit), slot);
}

// Its symbols stay when the new unit can wear them: with those whom the player is changing.
void LendingPlan::Replace(size_t slot, std::shared_ptr<Character> unit, size_t edited) {
    slots[slot].character = std::move(unit);
    for (SymbolType type : Types) {
        // A copy, since SetSymbol writes to the slots while it still needs this.
        const std::shared_ptr<Symbol> worn = GetSymbolOf(slots[slot], type);
        if (CanWear(slots[slot], worn)) SetSymbol(edited, type, worn);
        else GetSymbolOf(slots[slot], type) = nullptr;
    }
}

// Who wore it gets the other one in exchange.
void LendingPlan::SetSymbol(size_t slot, SymbolType type, std::shared_ptr<Symbol> symbol) {
    for (PartyMember& member : slots) {
        // A symbol is worn in one place at most, so the search ends at the first wearer. If that
        // is this very slot, it ends up as it was.
        if (!symbol || GetSymbolOf(member, type) != symbol) continue;
        const auto given = GetSymbolOf(slots[slot], type);
        GetSymbolOf(member, type) = CanWear(member, given) ? given : nullptr;
        break;
    }
    GetSymbolOf(slots[slot], type) = std::move(symbol);
}

void LendingPlan::Fill(CharacterSortType sortType, const std::vector<FateBranchType>& branchTypes) {
    std::vector<std::shared_ptr<Character>> units;
    for (const auto& [id, unit] : LocalData::Instance().characters)
        if (ListUtility::Contains(branchTypes, unit->fateBranchType())) units.push_back(unit);
    // Leaves before Clear, so the old plan survives when no unit is of the chosen branches.
    if (units.empty()) return AutoOrganizer::TellOfNobody();
    ListUtility::ReverseSort(units, GetMulchComparison(sortType));
    auto symbols = AutoOrganizer::GetBestSymbols(sortType);
    Clear();
    for (size_t i = 0; i < Count; ++i) {
        // The first fitting unit in sorted order wins. If a fire unit heads the list it goes to
        // slot 0, which takes any element, and the fire slot gets the next fire unit of another
        // line.
        const auto best = std::ranges::find_if(units, [&](const auto& unit) {
            return MayStand(i, *unit) && std::ranges::none_of(slots, [&](const PartyMember& chosen) {
                       return chosen.character && DestinyBonusUtility::AreOfOneLine(*unit, *chosen.character);
                   });
        });
        if (best == units.end()) continue;
        slots[i].character = *best;
        AutoOrganizer::GiveSymbols(slots[i], symbols);
    }
}

}  // namespace Orvane
