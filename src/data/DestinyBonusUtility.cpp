#include "data/DestinyBonusUtility.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "net/records/Unit.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::DestinyBonusUtility {

using Data::Character;

EvolutionCharacters GetEvolutionCharacterFromBaseId(uint32_t baseId, bool nullable) {
    const CHARACTERBASE& line = RowOrEmpty(Accessor::CharacterBase, baseId);
    auto armyOf = [](uint32_t uid) { return ArmyId(RowOrEmpty(Accessor::Character, uid).army); };
    uint32_t law = line.evolutionToCharacterId1, chaos = line.evolutionToCharacterId2;
    if (armyOf(law) == ArmyId::Chaos || armyOf(chaos) == ArmyId::Law) std::swap(law, chaos);

    const bool isLinked = DataUtility::IsCharacterBaseRelationTypeLink(baseId);
    auto isForm = [&](const Character& unit, uint32_t form) {
        if (!isLinked) return unit.uid == form;
        return unit.relatedBaseId() == Character::GetCharacterRelatedBaseIdFromBaseId(baseId) && unit.armyId() == armyOf(form);
    };
    const std::array forms{line.evoRootCharacterID, law, chaos};
    std::array<std::shared_ptr<Character>, 3> best;
    for (const auto& [id, unit] : Data::LocalData::Instance().characters)
        for (size_t i = 0; i < forms.size(); ++i)
            if (forms[i] && isForm(*unit, forms[i]) && (!best[i] || unit->potential > best[i]->potential)) best[i] = unit;

    std::vector<std::shared_ptr<Character>> owned;
    std::ranges::copy_if(best, std::back_inserter(owned), [](const auto& unit) { return unit != nullptr; });
    if (owned.size() == 3) owned.erase(std::ranges::min_element(owned, {}, [](const auto& unit) { return unit->potential; }));
    if (owned.size() == 2) return {owned[0], owned[1]};
    if (owned.empty()) return {};
    const bool isLast = owned[0] == best[2];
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

}  // namespace Orvane::DestinyBonusUtility
