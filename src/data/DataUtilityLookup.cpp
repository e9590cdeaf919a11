/*
 * Answers questions about characters, parties and quests by joining table rows with the player's
 * current data. Table lookups mostly go through RowOrEmpty, so an unknown id reads an empty row
 * instead of failing. The tests of use compare a server id with the profile, the lent units, the
 * parties and the presets, and IsSetCharacterAtLeast combines them. Results are worked out anew at
 * each call, so they follow the data as it changes.
 */
#include "data/CharacterTotalInfo.h"
#include "data/DataUtility.h"
#include "data/Growth.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/GlobalData.h"
#include "net/records/Rod.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/System.h"

namespace Orvane::DataUtility {

using Data::Character;

// --- Lines of characters

bool IsEP2CharacterBase(uint32_t baseId) { return RowOrEmpty(Accessor::CharacterBase, baseId).targetEpisode > 1; }

// Two bases are linked when they resolve to the same related id. The whole table is scanned, and
// the result keeps its order and includes the given base itself if it has a row.
std::vector<uint32_t> GetLinkedCharacterBaseIds(uint32_t baseId) {
    uint32_t related = Character::GetCharacterRelatedBaseIdFromBaseId(baseId);
    std::vector<uint32_t> ids;
    for (const CHARACTERBASE& base : Accessor::CharacterBase)
        if (Character::GetCharacterRelatedBaseIdFromBaseId(base.uid) == related) ids.push_back(base.uid);
    return ids;
}

bool IsCharacterBaseRelationTypeEx(uint32_t baseId) {
    return RowOrEmpty(Accessor::CharacterBase, baseId).relationType == ENUMERATION::CharacterBaseRelationTypeEx;
}
// The root of a link counts as linked too, so both types are tested.
bool IsCharacterBaseRelationTypeLink(uint32_t baseId) {
    uint8_t type = RowOrEmpty(Accessor::CharacterBase, baseId).relationType;
    return type == ENUMERATION::CharacterBaseRelationTypeLink || type == ENUMERATION::CharacterBaseRelationTypeLinkRoot;
}

BranchCharacterIds PickupBranchCharacterId(uint32_t baseId) {
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, baseId);
    BranchCharacterIds ids{base.evolutionToCharacterId1, base.evoRootCharacterID, base.evolutionToCharacterId2};
    auto army = [](uint32_t uid) { return ArmyId(RowOrEmpty(Accessor::Character, uid).army); };
    // The two evolution columns don't tell which side each one is on, so the characters' armies
    // decide. One match is enough: if the first column is 0 and the second holds a Law character,
    // the swap still puts it under law.
    if (army(ids.law) == ArmyId::Chaos || army(ids.chaos) == ArmyId::Law) std::swap(ids.law, ids.chaos);
    return ids;
}

int32_t GetBoostLevel(const Character& character) {
    uint32_t baseId = character.Row().baseId;
    // Base id 0 skips the lookup. A null result means that the player has no record of this line,
    // and the level is then 0.
    const NwoCharacterBase* base = baseId ? Data::LocalData::Instance().GetCharacterBase(baseId) : nullptr;
    if (!base) return 0;
    BranchCharacterIds branch = PickupBranchCharacterId(baseId);
    if (character.uid == branch.law) return base->boost_level_law;
    if (character.uid == branch.chaos) return base->boost_level_chaos;
    // A character that is none of the three branches has no boost level, even if its line has
    // some.
    return character.uid == branch.neutral ? base->boost_level_neutral : 0;
}

// --- What is owned, and what is in use somewhere

bool IsOwnCharacter(int32_t serverId) { return serverId != 0 && Data::LocalData::Instance().characters.Contains(serverId); }
bool IsOwnSymbol(int32_t serverId) { return serverId != 0 && Data::LocalData::Instance().symbols.Contains(serverId); }

bool IsSetFavoiriteCharacter(uint32_t serverId) {
    const auto& profile = GlobalData::Instance().user_profile;
    // Without a profile neither favorite slot is compared.
    return profile.present &&
           (profile.first_favorite_user_character_id == serverId || profile.second_favorite_user_character_id == serverId);
}

bool IsSetLendCharacter(uint32_t serverId) {
    const auto& lent = GlobalData::Instance().lend_character_set;
    // One slot for all elements and one for each of four; each has its own present flag, so an
    // unset slot can't match by its id.
    return std::ranges::any_of(std::array{&lent.all, &lent.fire, &lent.water, &lent.air, &lent.earth},
                               [&](const auto* one) { return one->present && one->user_character_id == serverId; });
}

static bool HasCharacter(const std::vector<std::shared_ptr<Data::Party>>& parties, uint32_t serverId) {
    return std::ranges::any_of(parties, [&](const auto& party) {
        return party && std::ranges::any_of(party->GetAllCharacters(), [&](const auto& character) {
                   // The sign is tested before the cast, since -1 would turn into 4294967295 and
                   // could match a large id. Null parties and empty places are passed over.
                   return character && character->serverId >= 0 && uint32_t(character->serverId) == serverId;
               });
    });
}
bool IsSetPartyCharacter(uint32_t serverId) { return HasCharacter(Data::LocalData::Instance().parties, serverId); }
bool IsSetRaidPresetCharacter(uint32_t serverId) { return HasCharacter(Data::LocalData::Instance().morvaPresetList, serverId); }

bool IsSetAvatorCharacter(uint32_t serverId) {
    const auto& profile = GlobalData::Instance().user_profile;
    return profile.present && profile.avator_character_id == serverId;
}

// The tests run in turn and stop at the first hit. A new kind of use has to be added here for
// callers to notice it.
bool IsSetCharacterAtLeast(uint32_t serverId) {
    return IsSetFavoiriteCharacter(serverId) || IsSetLendCharacter(serverId) || IsSetPartyCharacter(serverId) ||
           IsSetRaidPresetCharacter(serverId) || IsSetAvatorCharacter(serverId);
}

bool IsSetCharacterAtSupportIndex(const Data::Party* party) {
    const Data::Side* side = party ? party->startingSide() : nullptr;
    if (!side) return false;
    // Looks just at the places before the support member's: with an index of 3 these would be
    // places 0 to 2. A shorter side is no problem, as take stops at its end.
    auto before = side->memberData | std::views::take(size_t(Data::Party::SupportMemberIndex));
    // Places are dereferenced without a null test, so each must hold an object, even when it is an
    // invalid one.
    return std::ranges::any_of(before, [](const auto& member) { return member->isValid(); });
}

bool InParty(const Data::Party& party, const Character& target) {
    // Compares base ids rather than uids, so another form with the same base also counts as being
    // in the party.
    return party.IsExistCharacter([&](const Character& character) { return character.baseId() == target.baseId(); });
}

bool IsInvalidCurrentPartyForAnt() {
    auto party = Data::LocalData::Instance().currentParty();
    // Each side needs at least one valid member; a single filled side is not enough. Having no
    // current party is invalid as well.
    return !party || !std::ranges::all_of(party->sides, [](const Data::Side& side) {
        return std::ranges::any_of(side.memberData, [](const auto& member) { return member->isValid(); });
    });
}

int32_t GetHP(const NwoRodPartyMember& member, const Maybe<NwoZenbel>& zenbelRecord) {
    // Rebuilds the units as local objects from the record, so the total comes from the same hp
    // methods that these classes offer elsewhere and no stored unit is changed.
    Character character;
    character.ApplyNwoCharacterWithDestinyBonus(member.character, member.destiny_bonus_level, member.destiny_bonus_status, {});
    Data::Symbol weapon, soul;
    weapon.ApplyNwoSymbol(member.weapon_symbol);
    soul.ApplyNwoSymbol(member.soul_symbol);
    Data::Zenbel zenbel;
    zenbel.ApplyNwoZenbel(zenbelRecord);
    return character.totalHp() + weapon.hp() + soul.hp() + zenbel.hp();
}

std::optional<TotalInfos> CreateCharacterTotalInfoDictionary(const List<NwoCharacter>& source, const List<NwoCharacterBase>& bases) {
    // A missing list gives nullopt, while a list that is present but empty gives an empty map, so
    // callers can tell the two apart.
    if (source == nullptr || bases == nullptr) return std::nullopt;
    TotalInfos infos;
    for (const NwoCharacter& record : source) {
        auto info = std::make_shared<Data::CharacterTotalInfo>();
        info->ApplyNwoCharacterListTotal(record, bases);
        // emplace doesn't overwrite, so the first record of a server id wins. Reading serverId
        // beside std::move is fine, because the move itself happens inside emplace, and the object
        // lives on.
        infos.emplace(info->serverId, std::move(info));
    }
    return infos;
}

// --- Quests

static const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }

ArmyId GetQuestEntryArmyId(uint32_t questId) {
    // Only the first rule slot is read; a side named in a later slot leaves the quest open to all.
    switch (Row(questId).rules[0]) {
        case QUESTENUMERATION::RulePartyLaw: return ArmyId::Law;
        case QUESTENUMERATION::RulePartyChaos: return ArmyId::Chaos;
        default: return ArmyId::All;
    }
}

bool IsMorvaBattleQuest(uint32_t questId) { return Row(questId).battleType == QUESTENUMERATION::BattleTypeMorva; }
bool IsPartyMorvaBattleQuest(uint32_t questId) {
    // Here a normal party meets a Morva as the enemy, so both columns must match, whereas the test
    // above goes by the battle type alone.
    return Row(questId).battleType == QUESTENUMERATION::BattleTypeNormal && Row(questId).enemyType == QUESTENUMERATION::EnemyTypeMorva;
}
bool IsMorvaBattleQuestLeaderTypeNpc(uint32_t questId) {
    return Row(questId).transformMorvaLeaderType == QUESTENUMERATION::QuestTransformMorvaLeaderTypeNpc;
}
ArmyId GetMorvaBattleQuestNpcLeaderArmyId(uint32_t questId) { return ArmyId(Row(questId).transformMorvaLeaderArmy); }
// Hands out the raw column that the NPC test above compares, so the value for an NPC leader can
// come back from here too.
int32_t GetMorvaBattleQuestLeaderTypeHero(uint32_t questId) { return Row(questId).transformMorvaLeaderType; }
uint32_t GetMorvaBattleQuestNpcCharacterId(uint32_t questId) {
    // Two steps: the quest row names a row of QuestNpc, and that row names the character.
    return RowOrEmpty(Accessor::QuestNpc, Row(questId).transformMorvaNpcId).npcCharacterId;
}

}  // namespace Orvane::DataUtility
