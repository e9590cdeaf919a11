#include "data/FateBranchUtility.h"

#include "data/MessageManager.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/System.h"

namespace Orvane::FateBranchUtility {

bool IsFateBranchedCharacterUid(uint32_t characterId) {
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, RowOrEmpty(Accessor::Character, characterId).baseId);
    return characterId && (characterId == base.evolutionToCharacterId1 || characterId == base.evolutionToCharacterId2);
}

std::string GetBoostLevelStrNoPercent(int32_t boostLevel) {
    if (boostLevel < 1) return "";
    if (boostLevel >= RowOrEmpty(Accessor::Constant, CONSTANT::TypeBoostLevelUpperLimit).value)
        return MessageManager::GetMessage(MsgId::FateBranchTypeBoostLevelMax);
    return MessageManager::GetMessageWithVariables(MsgId::FateBranchTypeBoostLevelAddValue, {{"Num", boostLevel}});
}

}  // namespace Orvane::FateBranchUtility
