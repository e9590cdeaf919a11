#include "data/FateBranchUtility.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::FateBranchUtility {

using Data::Character;
using Data::LocalData;

bool IsFateBranchedCharacterUid(uint32_t characterId) {
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, RowOrEmpty(Accessor::Character, characterId).baseId);
    return characterId && (characterId == base.evolutionToCharacterId1 || characterId == base.evolutionToCharacterId2);
}

// The heroes of the second episode have theirs from the story.
bool IsFateBranchedCharacterBase(uint32_t characterBaseId) {
    if (DataUtility::IsHeroOfEpisode2(characterBaseId)) {
        const List<NwoQuestInfo>& quests = GlobalData::Instance().quest_list;
        const auto known = std::ranges::find(quests, int32_t(QUEST::EP2First7), &NwoQuestInfo::quest_id);
        if (known != quests.end() && known->state == int32_t(QUESTENUMERATION::StatusClearedNotSelectable)) return true;
    }
    const NwoCharacterBase* base = LocalData::Instance().GetCharacterBase(Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId));
    return base && base->evolution > 0;
}

std::string GetBoostLevelStrNoPercent(int32_t boostLevel) {
    if (boostLevel < 1) return "";
    if (boostLevel >= RowOrEmpty(Accessor::Constant, CONSTANT::TypeBoostLevelUpperLimit).value)
        return MessageManager::GetMessage(MsgId::FateBranchTypeBoostLevelMax);
    return MessageManager::GetMessageWithVariables(MsgId::FateBranchTypeBoostLevelAddValue, {{"Num", boostLevel}});
}

}  // namespace Orvane::FateBranchUtility
