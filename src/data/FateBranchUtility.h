// The further forms of a unit's line, which it may take and leave again, and how far each has been raised.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {

namespace Data {
class Character;
enum class FateBranchType;
}  // namespace Data

namespace FateBranchUtility {

// --- Forms. The server and the biographies know them by a number: the two branches, and the root from which both come.
enum BondType { NoForm = 0, FirstBranch = 4, SecondBranch = 5, Root = 6 };
BondType CharacterIdToBondType(uint32_t characterId);
uint32_t BondTypeToCharacterId(uint32_t characterBaseId, int32_t bondType);  // of a branch; of none else
inline bool IsFateBranchedCharacterUid(uint32_t characterId) {
    const BondType form = CharacterIdToBondType(characterId);
    return form == FirstBranch || form == SecondBranch;
}
std::string_view ArmyIdToGroupId(ArmyId army);  // the animation group that bears its name

// --- Whether they are open
bool IsFateBranchedCharacterBase(uint32_t characterBaseId);
bool IsFateBranchCompleted(uint32_t characterId);  // this form can be taken
uint32_t GetBiographyQuestId(uint32_t characterBaseId, int32_t bondType);  // which leads to it; 0: none does
uint32_t GetBranchCharacterIdFromQuestId(uint32_t questId);                // to which it leads
bool IsInfluenceParty(const Data::Character& unit);  // parties change with it

// --- The boost of each form's type, which spheres raise
int32_t GetHighestBoostLevel();
uint32_t GetTypeSphere(Data::FateBranchType type, bool isLarge);  // the item; 0: the type has none
int64_t GetFateBranchMaterialNum(Data::FateBranchType type);      // of both sizes
int64_t GetFateBranchMaterialNum(uint32_t characterBaseId);       // for all its forms
bool CheckTypeBoost(uint32_t characterBaseId);                    // one of them can be raised now
bool AllBoostLevelMax(uint32_t characterBaseId);
std::string GetTypeBoostIcon(Data::FateBranchType type);
std::string GetTypeBoostMiniIcon(Data::FateBranchType type);
std::string GetBoostLevelStr(float boostLevel);
std::string GetBoostLevelStrNoPercent(int32_t boostLevel);  // none for an empty one
std::string GetSpecialParamStr(float param);                // "+12.3%"

// What the type gives beside the four main values: each unit has one or two.
struct SpecialParameter {
    int messageId = 0;
    float value = 0;
    std::string unitText{};

    std::string ToStr() const;  // "+12.3%"
};
std::optional<SpecialParameter> GetCharacterSpecialParameter(const Data::Character& unit, int index = 0);

}  // namespace FateBranchUtility
}  // namespace Orvane
