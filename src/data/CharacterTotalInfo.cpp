/*
 * Keeps the bond of a unit's line beside the unit itself, filled from server records or set to the
 * maximum.
 */
#include "data/CharacterTotalInfo.h"

#include "data/DataUtility.h"
#include "net/records/Unit.h"

namespace Orvane::Data {

int32_t CharacterTotalInfo::GetBondPoint() const {
    // At the cap the total stands still and further points are in bondPoint: with a cap of 1000, a
    // total of 1000 and 30 points give 1030.
    return totalBondPoint < DataUtility::GetExpForMaxBondLevel() ? totalBondPoint : totalBondPoint + bondPoint;
}

bool CharacterTotalInfo::IsMaxBondPoint() const { return totalBondPoint == DataUtility::GetExpForMaxBondLevel(); }

bool CharacterTotalInfo::ApplyNwoCharacterBaseList(const List<NwoCharacterBase>& bases) {
    bool isFound = false;
    for (const NwoCharacterBase& base : bases) {
        // Negative ids are dropped before the cast would turn them into large positive ones.
        if (base.character_base_id < 0 || uint32_t(base.character_base_id) != relatedBaseId()) continue;
        bond = base.bond;
        bondPoint = base.bond_point;
        totalBondPoint = base.total_bond_point;
        evolution = base.evolution;
        isFound = true;
    }
    return isFound;
}

void CharacterTotalInfo::ApplyNwoCharacterListTotal(const NwoCharacter& character, const List<NwoCharacterBase>& bases) {
    ApplyNwoCharacter(character);
    ApplyNwoCharacterBaseList(bases);
}

void CharacterTotalInfo::InitializeDisallowFateBranchCharacter() {
    evolution = 3;
    bond = 4;
    // With 0 here, GetBondPoint returns exactly the cap.
    bondPoint = 0;
    totalBondPoint = DataUtility::GetExpForMaxBondLevel();
}

}  // namespace Orvane::Data
