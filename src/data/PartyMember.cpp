/*
 * Fills one slot of a party from server records or table rows, turns it back into ids for the
 * server and compares slots. The functions that fill a slot make new characters and symbols and
 * replace the pointers, so objects that other owners share are not written to. A null pointer
 * stands for a missing unit or symbol, and the server's form of that is the id 0. A support
 * character wraps a slot that its caller has already filled.
 */
#include "data/PartyMember.h"

#include "data/Growth.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/records/Ant.h"
#include "net/records/GranWars.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Rod.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Quest.h"

namespace Orvane {
RECORD(Data::PartyMember, character, weaponSymbol, soulSymbol, restoreCharacter, optionalCharacter, timeLimitedBoost, dropItems,
       extraDropItems);
RECORD(Data::SupportCharacter, userProfileId, questNpcId, armyId, element, memberData);
}  // namespace Orvane

namespace Orvane::Data {
namespace {

std::shared_ptr<Symbol> MakeSymbol(const Maybe<NwoSymbol>& record) {
    if (!record.present) return nullptr;
    auto symbol = std::make_shared<Symbol>();
    symbol->ApplyNwoSymbol(record);
    return symbol;
}

// From table values instead of a record; uid 0 gives null. The loop runs over the symbol's own
// option slots, so the table's array must have at least as many entries.
template <class TableBonuses>
std::shared_ptr<Symbol> MakeSymbol(uint32_t uid, int32_t level, const TableBonuses& tableBonuses) {
    if (uid == 0) return nullptr;
    Symbol::OptionBonuses bonuses;
    for (size_t i = 0; i < bonuses.size(); ++i)
        bonuses[i] = SymbolOptionBonus(tableBonuses[i].parameter, int32_t(tableBonuses[i].value), tableBonuses[i].isFixed == 1);
    auto symbol = std::make_shared<Symbol>();
    symbol->Renew(uid, level, bonuses);
    return symbol;
}

// The id names a row of `EnemySymbol`, not a symbol; the row holds the symbol's id, level and
// options. A row with symbolId 0 gives null.
std::shared_ptr<Symbol> MakeEnemySymbol(int32_t id) {
    const ENEMYSYMBOL& row = RowOrEmpty(Accessor::EnemySymbol, uint32_t(id));
    return MakeSymbol(row.symbolId, row.level, row.optionBonus);
}

// Invalid entries are dropped after the conversion, so positions in the result need not match
// those in the record.
std::vector<DataItem> MakeItems(const List<NwoItem>& records) {
    std::vector<DataItem> items(records.begin(), records.end());
    std::erase_if(items, [](const DataItem& item) { return !item.isValid(); });
    return items;
}

// Two nulls are equal, as are two pointers to one object; one null against an object is not. Only
// two distinct objects are compared by their content.
template <class T>
bool AreEqual(const std::shared_ptr<T>& a, const std::shared_ptr<T>& b) {
    return a == b || (a && b && a->Equals(*b));
}

template <class T>
int32_t ServerId(const std::shared_ptr<T>& owned) {
    return owned ? owned->serverId : 0;
}

}  // namespace

void PartyMember::Clear() { character = restoreCharacter = nullptr, weaponSymbol = soulSymbol = nullptr; }

// Symbols are replaced before the check for a character, so a record without a unit still sets
// them. Fields that the record has no part in, such as the drops, keep what they had.
template <class Record>
void PartyMember::ApplyRecord(const Record& source, std::string_view playerName, bool forceApplyUniqueName) {
    character = source.character.present ? std::make_shared<Character>() : nullptr;
    weaponSymbol = MakeSymbol(source.weapon_symbol);
    soulSymbol = MakeSymbol(source.soul_symbol);
    if (!character) return;
    // Chosen at compile time by whether the record type has the field. Such a type must also have
    // the other destiny bonus fields and `updated_morva_id`; the rest get level 0 and the disabled
    // status.
    if constexpr (requires { source.destiny_bonus_level; }) {
        character->ApplyNwoCharacterWithDestinyBonus(source.character, source.destiny_bonus_level, source.destiny_bonus_status, playerName,
                                                     forceApplyUniqueName);
        character->ApplyNwoDestinyBonusCharacter(source.destiny_bonus_character1, source.destiny_bonus_character2);
        // Zero means no override, and the character's own value stays.
        if (source.updated_morva_id) character->overrideMorvaId = source.updated_morva_id;
    } else {
        character->ApplyNwoCharacterWithDestinyBonus(source.character, 0, CharacterDestinyBonus::StatusDisable, playerName,
                                                     forceApplyUniqueName);
        character->ApplyNwoDestinyBonusCharacter(nullptr, nullptr);
    }
}
// The template's body is in this source file, so other files can link only to the types
// instantiated here. A further record type used elsewhere needs its own line.
template void PartyMember::ApplyRecord(const NwoAntPartyMember&, std::string_view, bool);
template void PartyMember::ApplyRecord(const NwoRodPartyMember&, std::string_view, bool);
template void PartyMember::ApplyRecord(const NwoGranWarsPartyMember&, std::string_view, bool);

// The ids are cleared on a copy, as the source is const, and the copy then goes the same way as
// the other records.
void PartyMember::ApplyNwoSupportCharacter(const NwoSupportCharacter& source, std::string_view playerName) {
    NwoSupportCharacter lent = source;  // what is lent does not carry the lender's ids
    lent.character.id = lent.weapon_symbol.user_symbol_id = lent.soul_symbol.user_symbol_id = 0;
    ApplyRecord(lent, playerName, false);
}

void PartyMember::ApplyNwoQuestEnemy(const NwoQuestEnemy& source, int32_t index, bool isMorvaQuest) {
    character = std::make_shared<Character>();
    character->ApplyNwoQuestEnemy(source, index, isMorvaQuest);
    weaponSymbol = MakeEnemySymbol(source.weapon_symbol);
    soulSymbol = MakeEnemySymbol(source.soul_symbol);
    dropItems = MakeItems(source.normal_drop);
    extraDropItems = MakeItems(source.extra_drop);
}

void PartyMember::ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId) {
    character = std::make_shared<Character>();
    character->ApplyNwoMorvaCoreParam(source, index, coreCharacterId);
    weaponSymbol = soulSymbol = nullptr;
    // Both cores are built with the same index and coreCharacterId; the second exists only if the
    // record carries one.
    if (!source.optional_core.present) return;
    optionalCharacter = std::make_shared<Character>();
    optionalCharacter->ApplyNwoOptionalMorvaCoreParam(source, index, coreCharacterId);
}

// Builds a unit from tables alone: the NPC row names the unit, the unit's row its base, and the
// base the two characters of the destiny bonus. Symbols are set even if the row names no unit.
void PartyMember::ApplyQuestNPCCharacter(uint32_t npcId) {
    const QUESTNPC& row = RowOrEmpty(Accessor::QuestNpc, npcId);
    weaponSymbol = MakeSymbol(row.npcWeaponSymbolId, row.weaponLevel, row.weaponOptionBonus);
    soulSymbol = MakeSymbol(row.npcSoulSymbolId, row.soulLevel, row.soulOptionBonus);
    character = row.npcCharacterId ? std::make_shared<Character>() : nullptr;
    if (!character) return;

    const CHARACTER& unit = RowOrEmpty(Accessor::Character, row.npcCharacterId);
    const QUESTNPC_DESTINYBONUS& bonus = row.destinyBonus;
    // The bonus counts only if both levels are nonzero: 5 and 0 give none. With both set, its
    // level is the sum of the potentials, so 2 and 3 give 5.
    bool hasBonus = bonus.character1Level && bonus.character2Level;
    character->Renew({
        .uid = row.npcCharacterId,
        .level = row.level,
        .rarity = std::max(row.rarelity, unit.minRarelity),
        .potential = row.potential,
        .abilityLevel = row.abilityLevel,
        .destinyBonusLevel = hasBonus ? bonus.character1Potential + bonus.character2Potential : CharacterDestinyBonus::LevelMin,
        .destinyBonusStatus = hasBonus ? CharacterDestinyBonus::StatusEnable : CharacterDestinyBonus::StatusDisable,
    });
    character->EquipSkillAutomatically();
    if (!hasBonus) return;
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, unit.baseId);
    character->destinyBonus.evolutionCharacter1 = {base.evolutionToCharacterId1, bonus.character1Level, bonus.character1Potential};
    character->destinyBonus.evolutionCharacter2 = {base.evolutionToCharacterId2, bonus.character2Level, bonus.character2Potential};
}

// Missing parts go out as 0. The restore info is filled only if there is a former form, with its
// server id and its uid.
NwoPartyMember PartyMember::ConvertToServerData() const {
    NwoPartyMember data;
    data.user_character_id = ServerId(character);
    data.user_soul_symbol_id = ServerId(soulSymbol);
    data.user_weapon_symbol_id = ServerId(weaponSymbol);
    if (restoreCharacter) data.restore_info = NwoPartyRestoreInfo{restoreCharacter->serverId, int32_t(restoreCharacter->uid)};
    return data;
}

// An invalid optional character counts as none and is replaced.
void PartyMember::SetOptionalCharacter(std::shared_ptr<Character> optional) {
    if (!optionalCharacter || !optionalCharacter->isValid()) optionalCharacter = std::move(optional);
}

// Reads the selected quest at the time of the call, so both the quest and the character must be
// set before. Without a character, the earlier boost stays.
void PartyMember::SetupTimeLimitedBoost() {
    if (character)
        timeLimitedBoost =
            std::make_shared<CharacterTimeLimitedBoost>(character->Row().baseId, LocalData::Instance().temporary->currentSelectedQuestId());
}

// The optional character, the boost and the drops do not count.
bool PartyMember::Equals(const PartyMember& other) const {
    return AreEqual(character, other.character) && AreEqual(soulSymbol, other.soulSymbol) && AreEqual(weaponSymbol, other.weaponSymbol) &&
           AreEqual(restoreCharacter, other.restoreCharacter);
}

// An empty slot matches a record's 0. The restore info is not compared.
bool PartyMember::Equals(const NwoPartyMember& other) const {
    return ServerId(character) == other.user_character_id && ServerId(soulSymbol) == other.user_soul_symbol_id &&
           ServerId(weaponSymbol) == other.user_weapon_symbol_id;
}

// The reset clears a former lender's profile id, so the result does not count as rented from
// another user. `member` must not be null, and its army is read before the pointer is moved away.
void SupportCharacter::SetForNpc(uint32_t npcId, std::shared_ptr<PartyMember> member) {
    *this = {};
    questNpcId = npcId;
    armyId = member->character ? member->character->armyId() : ArmyId::Neutral;
    element = Element::All;
    memberData = std::move(member);
}

// The same order as for an NPC, but the element is the caller's choice and questNpcId goes back to
// 0.
void SupportCharacter::SetForOtherPlayer(uint32_t profileId, Element chosen, std::shared_ptr<PartyMember> member) {
    *this = {};
    userProfileId = profileId;
    armyId = member->character ? member->character->armyId() : ArmyId::Neutral;
    element = chosen;
    memberData = std::move(member);
}

}  // namespace Orvane::Data
