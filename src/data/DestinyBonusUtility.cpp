#include "data/DestinyBonusUtility.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"

namespace Orvane::DestinyBonusUtility {

// A linked line shares the record of the one that it belongs to.
static const NwoCharacterBase* FindRecord(uint32_t baseId) {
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
