// A unit together with the bond that the player has with its line: for showing what a battle changed.
#pragma once

#include "data/Character.h"

namespace Orvane {
struct NwoCharacterBase;
}  // namespace Orvane

namespace Orvane::Data {

class CharacterTotalInfo : public Character {
public:
    CharacterTotalInfo() = default;
    explicit CharacterTotalInfo(const Character& character) { Copy(character); }

    int32_t bond = 0;  // its level
    int32_t bondPoint = 0;
    int32_t totalBondPoint = 0;
    int32_t evolution = 0;

    int32_t GetBondPoint() const;  // at the highest bond, points go on counting
    bool IsMaxBondPoint() const;
    bool ApplyNwoCharacterBaseList(const List<NwoCharacterBase>& bases);  // false: none was of its line
    void ApplyNwoCharacterListTotal(const NwoCharacter& character, const List<NwoCharacterBase>& bases);
    void InitializeDisallowFateBranchCharacter();  // shown as fully bonded
};

}  // namespace Orvane::Data
