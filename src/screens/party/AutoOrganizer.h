// Fills a party with the best of the player's own units, and gives them the best symbols and Zenbels.
#pragma once

#include "data/Party.h"

namespace Orvane {
enum class CharacterSortType;
}

namespace Orvane::AutoOrganizer {

enum OrganizeOption : uint32_t {  // joined with `|`
    Default = 0,
    Tutorial = 1,          // the hero comes first
    Zodiatial = 2,         // for a Morva: ranks units by theirs, and puts one first who can become it
    SkipLeader = 4,        // leaves the first place of the starting side free
    SkipSymbol = 8,
    SkipZenbel = 16,
    ExclusionLeader = 32,  // whoever stands there now does not come along again
};

// At once, and from nothing: whoever was in the party leaves it. Where that would leave a side empty, all stay, and the player is
// told. What `AutoSetDialogSceneScript` answers says who may come; `armyIds` names the sides to fill, and `Neutral` when such
// units may come. Whoever stands in the party `needed` is left there.
void Execute(Data::Party& party, const std::vector<Element>& elements, CharacterSortType sortType, const std::vector<ArmyId>& armyIds,
             const std::vector<Data::FateBranchType>& fateBranchTypes, uint32_t options = Default, const Data::Party* needed = nullptr);

// For who fills something else than a party.
void TellOfNobody();
std::vector<std::shared_ptr<Data::Symbol>> GetBestSymbols(CharacterSortType sortType);
void GiveSymbols(Data::PartyMember& member, std::vector<std::shared_ptr<Data::Symbol>>& symbols);  // the first that fit leave the list

}  // namespace Orvane::AutoOrganizer
