// Whom the player lends to others: one for any quest, and one for each element. Nobody stands there twice, nor does a symbol.
#pragma once

#include "data/PartyMember.h"
#include "net/records/Player.h"

namespace Orvane {

enum class CharacterSortType;

class LendingPlan {
public:
    static constexpr Element Elements[] = {Element::All, Element::Fire, Element::Water, Element::Air, Element::Earth};
    static constexpr size_t Count = std::size(Elements);
    std::array<Data::PartyMember, Count> slots;

    void Read(const NwoLendCharacterSet& set);  // what the player no longer owns is left out
    NwoLendCharacterSet ToSet() const;

    // None takes it away. Who stood elsewhere changes places with who was here, as far as the elements allow.
    void SetUnit(size_t slot, std::shared_ptr<Data::Character> unit);
    void SetSymbol(size_t slot, Data::SymbolType type, std::shared_ptr<Data::Symbol> symbol);
    void Fill(CharacterSortType sortType, const std::vector<Data::FateBranchType>& branchTypes);
    void Clear() { slots = {}; }
    bool IsEmpty() const;
    bool MayStand(size_t slot, const Data::Character& unit) const {
        return Elements[slot] == Element::All || unit.element() == Elements[slot];
    }

private:
    void Replace(size_t slot, std::shared_ptr<Data::Character> unit, size_t edited);
};

std::shared_ptr<Data::Symbol>& GetSymbolOf(Data::PartyMember& member, Data::SymbolType type);

}  // namespace Orvane
