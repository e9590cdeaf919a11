/*
 * Tells which form of a unit's line a character id stands for, whether the player has opened it,
 * and how far its type boosts can still rise. Nothing is stored here: fixed facts come from table
 * rows, and the player's progress from LocalData and GlobalData at the time of the call. Forms
 * pass between character ids and BondType numbers, which the biography quests use too. The boost
 * functions go from a base id to its three forms, from a form to its type, and from a type to its
 * spheres.
 */
#include "data/FateBranchUtility.h"

#include "core/Format.h"
#include "core/MathUtility.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/System.h"
#include "tables/UISprite.h"

namespace Orvane::FateBranchUtility {

using Data::Character;
using Data::CharacterFateBranchTypeBoost;
using Data::FateBranchType;
using Data::LocalData;

namespace {

const CHARACTERBASE& LineOf(uint32_t baseId) { return RowOrEmpty(Accessor::CharacterBase, baseId); }
const CHARACTERBASE& LineOfForm(uint32_t characterId) { return LineOf(RowOrEmpty(Accessor::Character, characterId).baseId); }
FateBranchType TypeOf(uint32_t characterId) { return FateBranchType(RowOrEmpty(Accessor::Character, characterId).fateBranchType); }
// Guards the arithmetic on types below, which would otherwise run into rows that belong to
// something else.
bool IsType(FateBranchType type) { return type >= FateBranchType::Attack && type <= FateBranchType::Skill; }

// The rows of the types follow each other.
std::string GetSprite(uint32_t first, FateBranchType type) {
    // A type of value 1 takes the row `first` itself, one of value 3 takes `first` + 2.
    return IsType(type) ? std::string(RowOrEmpty(Accessor::Texture, first + uint32_t(type) - 1).spriteName) : std::string();
}

}  // namespace

// --- Forms

BondType CharacterIdToBondType(uint32_t characterId) {
    const CHARACTERBASE& line = LineOfForm(characterId);
    // Zero must be ruled out before the comparisons: a line whose root or branch field is 0 would
    // otherwise claim it as a form.
    if (characterId == 0) return NoForm;
    if (characterId == line.evoRootCharacterID) return Root;
    if (characterId == line.evolutionToCharacterId1) return FirstBranch;
    return characterId == line.evolutionToCharacterId2 ? SecondBranch : NoForm;
}

// Takes a plain number and not a BondType, because a quest's bonus index is passed in as it stands
// in the row.
uint32_t BondTypeToCharacterId(uint32_t characterBaseId, int32_t bondType) {
    if (bondType == FirstBranch) return LineOf(characterBaseId).evolutionToCharacterId1;
    return bondType == SecondBranch ? LineOf(characterBaseId).evolutionToCharacterId2 : 0;
}

std::string_view ArmyIdToGroupId(ArmyId army) {
    switch (army) {
        case ArmyId::Neutral: return "Neutral";
        case ArmyId::Law: return "Law";
        case ArmyId::Chaos: return "Chaos";
        default: return "";
    }
}

// --- Whether they are open

// The heroes of the second episode have theirs from the story.
bool IsFateBranchedCharacterBase(uint32_t characterBaseId) {
    // One quest in the cleared state is enough for these heroes. If it is missing from the list or
    // in another state, the evolution count below still decides.
    if (DataUtility::IsHeroOfEpisode2(characterBaseId)) {
        const List<NwoQuestInfo>& quests = GlobalData::Instance().quest_list;
        const auto known = std::ranges::find(quests, int32_t(QUEST::EP2First7), &NwoQuestInfo::quest_id);
        if (known != quests.end() && known->state == int32_t(QUESTENUMERATION::StatusClearedNotSelectable)) return true;
    }
    // The player's record is sought under the related base id, not under the one passed in.
    // Without a record the line counts as closed.
    const NwoCharacterBase* base = LocalData::Instance().GetCharacterBase(Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId));
    return base && base->evolution > 0;
}

bool IsFateBranchCompleted(uint32_t characterId) {
    const BondType form = CharacterIdToBondType(characterId);
    // The root needs no look at the player's data, and an id that is no form of its line is
    // refused before one is made.
    return form == Root || (form != NoForm && IsFateBranchedCharacterBase(RowOrEmpty(Accessor::Character, characterId).baseId));
}

uint32_t GetBiographyQuestId(uint32_t characterBaseId, int32_t bondType) {
    // The first part that fits wins. With bondType 4 it is the part whose quest has bonus index 4,
    // the way to FirstBranch; parts without a quest are passed over before their row is read.
    for (const CHARACTERBASE_BIOGRAPHY& part : LineOf(characterBaseId).biography)
        if (part.quest && RowOrEmpty(Accessor::Quest, part.quest).biographyBonusIndex == bondType) return part.quest;
    return 0;
}

uint32_t GetBranchCharacterIdFromQuestId(uint32_t questId) {
    // The way back from GetBiographyQuestId: a quest with bonus index 5 gives the second branch of
    // its target line, and an index that names no branch gives 0.
    const QUEST& quest = RowOrEmpty(Accessor::Quest, questId);
    return BondTypeToCharacterId(quest.targetCharacterBaseId, quest.biographyBonusIndex);
}

bool IsInfluenceParty(const Character& unit) {
    auto stands = [&](const List<NwoPartyMember>& side) {
        return std::ranges::any_of(side, [&](const NwoPartyMember& member) { return int64_t(member.user_character_id) == unit.serverId; });
    };
    // A unit without a server id stands in no party. Without this test, it would match a member
    // whose character id is 0.
    return unit.serverId && std::ranges::any_of(GlobalData::Instance().party_list,
                                                [&](const NwoParty& party) { return stands(party.law) || stands(party.chaos); });
}

// --- Type boosts

int32_t GetHighestBoostLevel() { return RowOrEmpty(Accessor::Constant, CONSTANT::TypeBoostLevelUpperLimit).value; }

uint32_t GetTypeSphere(FateBranchType type, bool isLarge) {
    constexpr uint32_t IdsOfAType = 10;
    // Types lie ten item ids apart, with the large sphere right after the small one: for a type of
    // value 2 the small is TypeSphere_Attack_S + 10, the large + 11.
    return IsType(type) ? ITEMSPECIAL::TypeSphere_Attack_S + (uint32_t(type) - 1) * IdsOfAType + isLarge : 0;
}

int64_t GetFateBranchMaterialNum(FateBranchType type) {
    // The check keeps item id 0, which GetTypeSphere returns for no type, from being counted.
    return IsType(type) ? ItemUtility::GetItemCount(GetTypeSphere(type, false)) + ItemUtility::GetItemCount(GetTypeSphere(type, true)) : 0;
}

int64_t GetFateBranchMaterialNum(uint32_t characterBaseId) {
    const auto [law, neutral, chaos] = DataUtility::PickupBranchCharacterId(characterBaseId);
    return GetFateBranchMaterialNum(TypeOf(law)) + GetFateBranchMaterialNum(TypeOf(neutral)) + GetFateBranchMaterialNum(TypeOf(chaos));
}

bool CheckTypeBoost(uint32_t characterBaseId) {
    const NwoCharacterBase* base = LocalData::Instance().GetCharacterBase(characterBaseId);
    if (!base) return false;
    const auto [law, neutral, chaos] = DataUtility::PickupBranchCharacterId(characterBaseId);
    // The limit is read once for the three forms. A single sphere of the form's type, small or
    // large, is enough here; what a rise costs is not looked at.
    auto canRise = [limit = GetHighestBoostLevel()](uint32_t form, int32_t level) {
        return level < limit && GetFateBranchMaterialNum(TypeOf(form)) > 0;
    };
    return canRise(law, base->boost_level_law) || canRise(neutral, base->boost_level_neutral) || canRise(chaos, base->boost_level_chaos);
}

bool AllBoostLevelMax(uint32_t characterBaseId) {
    const NwoCharacterBase* base = LocalData::Instance().GetCharacterBase(characterBaseId);
    // The lowest of the three levels decides, so one form below the limit makes this false. So
    // does a missing record.
    return base && std::min({base->boost_level_law, base->boost_level_neutral, base->boost_level_chaos}) >= GetHighestBoostLevel();
}

std::string GetTypeBoostIcon(FateBranchType type) { return GetSprite(TEXTURE::TypeBoostAttack, type); }
std::string GetTypeBoostMiniIcon(FateBranchType type) { return GetSprite(TEXTURE::TypeBoostSpecialAttack, type); }

std::string GetBoostLevelStr(float boostLevel) {
    // The limit is tested on the float itself, so a level just short of it still shows as a
    // number. "%.7g" drops trailing zeros: 3 prints as "3", 2.5 as "2.5". Even with sign and
    // exponent this fits the buffer.
    if (boostLevel >= float(GetHighestBoostLevel())) return MessageManager::GetMessage(MsgId::FateBranchTypeBoostLevelMax);
    char number[24];
    std::snprintf(number, sizeof(number), "%.7g", double(boostLevel));
    return MessageManager::GetMessageWithVariables(MsgId::FateBranchTypeBoostLevelValue, {{"Num", number}});
}

std::string GetBoostLevelStrNoPercent(int32_t boostLevel) {
    if (boostLevel < 1) return "";
    if (boostLevel >= GetHighestBoostLevel()) return MessageManager::GetMessage(MsgId::FateBranchTypeBoostLevelMax);
    return MessageManager::GetMessageWithVariables(MsgId::FateBranchTypeBoostLevelAddValue, {{"Num", boostLevel}});
}

std::string SpecialParameter::ToStr() const {
    // Cuts after the first decimal and does not round: 12.39 becomes 123.9, then 123, then 12.3.
    return MessageManager::GetMessage(MsgId::UICommonPlus) + Format("{0:0.0}", {float(Truncate(value * 10)) * 0.1f}) + unitText;
}

std::string GetSpecialParamStr(float param) {
    // The message id stays 0, as ToStr does not read it.
    return SpecialParameter{.value = param, .unitText = MessageManager::GetMessage(MsgId::UICommonPercent)}.ToStr();
}

std::optional<SpecialParameter> GetCharacterSpecialParameter(const Character& unit, int index) {
    using Boost = CharacterFateBranchTypeBoost;
    // The order here is the order in which `index` counts, so moving an entry changes which
    // parameter a caller gets.
    constexpr std::pair<int32_t Boost::*, int> parameters[] = {
        {&Boost::elementGainValue, MsgId::UICommonTypeBoostElementGain},
        {&Boost::criticallRate, MsgId::UICommonTypeBoostCriticallRate},
        {&Boost::criticallPowerBoostRate, MsgId::UICommonTypeBoostCriticallPowerBoostRate},
        {&Boost::elementEffectRateGoodBoost, MsgId::UICommonTypeBoostElementEffectRateGoodBoost},
        {&Boost::elementEffectRateGoodReduction, MsgId::UICommonTypeBoostElementEffectRateGoodReduction},
        {&Boost::elementEffectRateBadReduction, MsgId::UICommonTypeBoostElementEffectRateBadReduction},
        {&Boost::badConditionSuccessRate, MsgId::UICommonTypeBoostBadConditionSuccessRate},
        {&Boost::badConditionResistanceRate, MsgId::UICommonTypeBoostBadConditionResistanceRate}};
    for (const auto& [field, message] : parameters) {
        const int32_t value = unit.fateBranchTypeBoost.*field;
        // Values below 1 are skipped without using up `index`, which counts just the parameters
        // the unit has. If criticallRate and badConditionSuccessRate alone are set, index 0 gives
        // the first and index 1 the second.
        if (value < 1 || index-- > 0) continue;
        // The element gain is a plain amount and carries no unit; the others are divided, so that
        // 125 becomes 12.5 percent.
        if (field == &Boost::elementGainValue) return SpecialParameter{message, float(value)};
        return SpecialParameter{message, float(value) / 10, MessageManager::GetMessage(MsgId::UICommonPercent)};  // from thousandths
    }
    // Reached when the unit has no more than `index` parameters, which is how a caller learns that
    // there is no second one.
    return {};
}

}  // namespace Orvane::FateBranchUtility
