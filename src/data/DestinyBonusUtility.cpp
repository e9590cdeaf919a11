/*
 * Finds the units that make up a destiny bonus, reads its level and status from the server's
 * record, and predicts both for a change to the player's units. A line has three forms: root, Law
 * and Chaos. FindBest fills one slot for each and leaves at most two filled; the lookup of
 * evolution characters and Foretell both build on that result.
 */
#include "data/DestinyBonusUtility.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "net/records/Unit.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::DestinyBonusUtility {

using Data::Character;

bool AreOfOneLine(const Character& unit, const Character& other) {
    // Only the first unit is asked whether its base is linked; if so, the bases that the two
    // relate to are compared.
    const bool isLinked = DataUtility::IsCharacterBaseRelationTypeLink(unit.baseId());
    return isLinked ? unit.relatedBaseId() == other.relatedBaseId() : unit.baseId() == other.baseId();
}

namespace {

ArmyId ArmyOf(uint32_t uid) { return ArmyId(RowOrEmpty(Accessor::Character, uid).army); }

// The root, then the forms of Law and Chaos.
std::array<uint32_t, 3> ListForms(uint32_t baseId) {
    const CHARACTERBASE& line = RowOrEmpty(Accessor::CharacterBase, baseId);
    uint32_t law = line.evolutionToCharacterId1, chaos = line.evolutionToCharacterId2;
    // The table may name the evolutions in either order. One telling army is enough to swap, so a
    // lone Chaos form in the first column still lands in the last slot.
    if (ArmyOf(law) == ArmyId::Chaos || ArmyOf(chaos) == ArmyId::Law) std::swap(law, chaos);
    return {line.evoRootCharacterID, law, chaos};
}

using Units = OrderedMap<int32_t, std::shared_ptr<Character>>;

// The best of each form, but for the weakest of three.
std::array<std::shared_ptr<Character>, 3> FindBest(uint32_t baseId, const Units& units) {
    const bool isLinked = DataUtility::IsCharacterBaseRelationTypeLink(baseId);
    // An unlinked unit must be the form itself; a linked one need only share the related base and
    // the form's army.
    auto isForm = [&](const Character& unit, uint32_t form) {
        if (!isLinked) return unit.uid == form;
        return unit.relatedBaseId() == Character::GetCharacterRelatedBaseIdFromBaseId(baseId) && unit.armyId() == ArmyOf(form);
    };
    const auto forms = ListForms(baseId);
    std::array<std::shared_ptr<Character>, 3> best;
    // A form of 0 leaves its slot empty, and on equal potential the unit met first stays.
    for (const auto& [id, unit] : units)
        for (size_t i = 0; i < forms.size(); ++i)
            if (forms[i] && isForm(*unit, forms[i]) && (!best[i] || unit->potential > best[i]->potential)) best[i] = unit;
    // With all three present the weakest goes: potentials 5, 3, 4 lose the 3. Of equals
    // min_element takes the first, so the earlier form is dropped. The count must come first
    // because the projection dereferences every slot.
    if (std::ranges::count(best, nullptr) == 0)
        std::ranges::min_element(best, {}, [](const auto& unit) { return unit->potential; })->reset();
    return best;
}

}  // namespace

EvolutionCharacters GetEvolutionCharacterFromBaseId(uint32_t baseId, bool nullable) {
    const auto best = FindBest(baseId, Data::LocalData::Instance().characters);
    std::vector<std::shared_ptr<Character>> owned;
    std::ranges::copy_if(best, std::back_inserter(owned), [](const auto& unit) { return unit != nullptr; });
    if (owned.size() == 2) return {owned[0], owned[1]};
    if (owned.empty()) return {};
    // A lone Chaos unit goes second, after Law; a lone root or Law unit goes first and is paired
    // with Chaos.
    const bool isLast = owned[0] == best[2];
    const auto [root, law, chaos] = ListForms(baseId);
    const auto missing = nullable ? nullptr : std::make_shared<Character>(isLast ? law : chaos, 1, 1, 0);
    return isLast ? EvolutionCharacters{missing, owned[0]} : EvolutionCharacters{owned[0], missing};
}

EvolutionCharacters GetEvolutionCharacter(uint32_t characterId, bool nullable) {
    return GetEvolutionCharacterFromBaseId(RowOrEmpty(Accessor::Character, characterId).baseId, nullable);
}

const NwoCharacterBase* FindRecord(uint32_t baseId) {
    if (DataUtility::IsCharacterBaseRelationTypeLink(baseId)) baseId = Data::Character::GetCharacterRelatedBaseIdFromBaseId(baseId);
    return Data::LocalData::Instance().GetCharacterBase(baseId);
}

int32_t GetDestinyBonusLevelFromBaseId(uint32_t baseId) {
    const NwoCharacterBase* record = FindRecord(baseId);
    return record ? record->destiny_bonus_level : 0;
}

int32_t GetDestinyBonusStatusFromBaseId(uint32_t baseId) {
    const NwoCharacterBase* record = FindRecord(baseId);
    return record ? record->destiny_bonus_status : 0;
}

void Foretell(Data::CharacterState& changed, int32_t leavingId) {
    const uint32_t baseId = Data::GetCharacterBaseIdFromUid(changed.uid);
    if (RowOrEmpty(Accessor::CharacterBase, baseId).destinyBonus == 0) return;
    // The change is tried on this local map: one unit leaves, and the changed one replaces the
    // entry under its server id.
    Units units = Data::LocalData::Instance().characters;
    units.Remove(leavingId);
    units[changed.serverId] = std::make_shared<Character>(changed.uid, 1, 1, changed.potential);
    const auto best = FindBest(baseId, units);
    using Bonus = Data::CharacterDestinyBonus;
    // One empty slot means two forms, also when a third was dropped. Potentials 2 and 3 then give
    // LevelMin + 5.
    const bool hasBonus = std::ranges::count(best, nullptr) == 1;
    changed.destinyBonusStatus = hasBonus ? Bonus::StatusEnable : Bonus::StatusDisable;
    changed.destinyBonusLevel = Bonus::LevelMin;
    if (hasBonus)
        for (const auto& unit : best) changed.destinyBonusLevel += unit ? unit->potential : 0;
}

}  // namespace Orvane::DestinyBonusUtility
