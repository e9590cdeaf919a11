// A unit as the client knows it: one of the player's, another player's, a quest's, or one part of a Morva.
#pragma once

#include "core/Record.h"
#include "data/CharacterBonus.h"
#include "data/MorvaPart.h"
#include "data/Skill.h"
#include "net/records/StrengthValue.h"
#include "tables/Character.h"

namespace Orvane {
struct NwoAntCharacterCorrection;
struct NwoCharacter;
struct NwoDestinyBonusCharacter;
struct NwoMorvaCoreParam;
struct NwoPartyMember;
struct NwoQuestEnemy;
}  // namespace Orvane

namespace Orvane::Data {

// The order is fixed by the ids: GetTypeFromUid casts the leading part of a uid to this, so Enemy
// must stay 3 and Morva 5.
enum class CharacterType { None, PlayableFriend, NonPlayableFriend, Enemy, EnemyWithCore, Morva, VG };
// Cast from the row's number, so the order must match the table.
enum class SpecialCharacterType { None, VorgathFirst, VorgathSecond, Illusion };
enum class FateBranchType { None, Attack, Defence, Agility, Power, Support, Skill };

enum class CharacterSize { None, SizeS, SizeM, SizeL, SizeXL, SizeXXL };
// Refuses None as well as numbers outside the list, which a cast from a table row could bring.
constexpr bool IsValid(CharacterSize size) { return size >= CharacterSize::SizeS && size <= CharacterSize::SizeXXL; }
// SizeS gives 0 and SizeXXL gives 4. None gives -1, so check IsValid first.
constexpr int ToIndex(CharacterSize size) { return int(size) - 1; }

class CharacterClass : public TableRow<Accessor::CharacterClass> {
public:
    using TableRow::TableRow;
    std::string name() const;
};

// A unit's id tells its kind, its line and its form.
constexpr CharacterType GetTypeFromUid(uint32_t uid) { return CharacterType(uid / 10'000'000); }
// The last two digits are the variation and the rest is the line: uid 10012301 has type 1, base id
// 100123 and variation 1.
constexpr uint32_t GetCharacterBaseIdFromUid(uint32_t uid) { return uid / 100; }
constexpr uint32_t GetVariationIdFromUid(uint32_t uid) { return uid % 100; }

// What the server says of a unit, from which all else follows.
struct CharacterState {
    uint32_t uid = 0;      // 0: no unit
    int32_t serverId = 0;  // 0: not the player's own
    int32_t level = 1;
    int32_t rarity = 1;
    int32_t characterExp = 0;  // within the level
    // Counted from level 1 on. UpdateTotalExp derives both the level and characterExp from it.
    int32_t characterTotalExp = 0;
    int32_t potential = 0;
    int32_t abilityLevel = 0;
    bool sellLock = false;
    bool isNew = false;
    // None leaves the element to the unit's row.
    Element overwriteElement = Element::None;
    int64_t createAt = 0;
    int32_t destinyBonusLevel = 0;
    // One of the statuses of CharacterDestinyBonus. StatusDisable makes the bonus count as
    // nothing, whatever the level.
    int32_t destinyBonusStatus = 0;
    int32_t fateBranchTypeBoostLevel = 0;
    std::vector<uint32_t> strengthValueList{};  // by `PartyStrengthData`
    std::vector<NwoStrengthValue> specialStrengthValueList{};
};

// Growth values and bonuses are kept apart and added up when a total is asked for, so totals
// follow a changed bonus at once. hp is a stored number and does not: whoever changes a bonus has
// to set it again, as RenewDestinyBonus does.
class Character : public CharacterState {
public:
    static constexpr int32_t MaxPotential = 4, MaxAbility = 5, MaxBoost = 100;

    Character() = default;
    Character(uint32_t uid, int32_t level, int32_t rarity, int32_t potential);

    // At the level, without bonuses.
    int32_t hpMax = 0;
    int32_t attack = 0;
    int32_t defense = 0;
    int32_t elementPower = 0;
    int32_t elementGain = 0;
    int32_t agility = 0;
    float initialElementAmount = 0;
    // Derived from potential by OverWritePotential. Assigning potential alone leaves this as it
    // was.
    CharacterPotential potentialData;
    CharacterDestinyBonus destinyBonus;
    // Derived from the level and fateBranchTypeBoostLevel by UpdateStatusBonuses, and must be
    // refreshed when either changes.
    CharacterFateBranchTypeBoost fateBranchTypeBoost;
    // Corrections in separate parts: one for the character itself and others for what it wears.
    // Renew empties them all.
    CharacterBuffContainer buff;

    int32_t hp = 0;  // as it stands now
    int32_t initialHp = -1;  // with which it starts a battle; -1: with `hp`
    int32_t totalHpFromServer = 0;
    float nowLevelExpPercent = 0;  // 0 to 1
    std::string uniqueName;        // of a hero whom another player named

    std::vector<Skill> equippedSkills;
    std::vector<uint32_t> factorIds;  // passive ones beside those of its row
    uint32_t aiId = 0;
    // 0 when there is none. morvaId() looks at it only for a hero that is not the player's own.
    uint32_t overrideMorvaId = 0;
    // Empty for other units. Copying a Character object copies the pointer, so both copies then
    // share one part and see each other's changes to it.
    std::shared_ptr<MorvaPart> morvaPart;  // when it is one
    // Further units that its factors may bring into the battle, to be loaded with it.
    std::vector<std::vector<uint32_t>> downloadInfoList;

    // Filling it.
    void Renew(CharacterState state, std::string_view name = {}, bool forceApplyUniqueName = false);
    void ApplyNwoCharacter(const NwoCharacter& data, std::string_view name = {}, bool forceApplyUniqueName = false);
    // Both overloads of this pair end in Renew, so they discard buffs and refill hp.
    void ApplyNwoCharacterWithDestinyBonus(const NwoCharacter& data, int32_t bonusLevel, int32_t bonusStatus, std::string_view name = {},
                                           bool forceApplyUniqueName = false);
    void ApplyNwoQuestEnemy(const NwoQuestEnemy& source, int32_t index, bool isMorvaQuest);
    void ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId);
    void ApplyNwoOptionalMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId);
    void ApplyNwoAntCharacterCorrection(const Maybe<NwoAntCharacterCorrection>& character, const Maybe<NwoAntCharacterCorrection>& weapon,
                                        const Maybe<NwoAntCharacterCorrection>& soul, const Maybe<NwoAntCharacterCorrection>& zenbel);
    void ApplyNwoDestinyBonusCharacter(const Maybe<NwoDestinyBonusCharacter>& character1,
                                       const Maybe<NwoDestinyBonusCharacter>& character2);
    void Copy(const Character& source);  // what it is; not what a battle made of it
    // Takes over the units to load and nothing else; identity, status and skills stay as they are.
    void CopyForOverwritten(const Character& source) { downloadInfoList = source.downloadInfoList; }
    void OnDeserialized();

    // Changing it.
    void UpdateLevel(int32_t newLevel, bool isForce = false);
    void UpdateStatusBonuses(int32_t atLevel);
    void UpdateStatusWithLevel(int32_t newLevel);
    // Use it after changing potential or a bonus field by hand: it derives the bonuses again and
    // refills hp.
    void UpdateStatusWithCurrentLevel() { UpdateStatusWithLevel(level); }
    void UpdateTotalExp(int32_t totalExp);
    void UpdateLevelExpPercent();
    void OverWritePotential(int32_t newPotential);
    void UpdateFateBranchTypeBoostLevelFromCaracterBase();
    void RenewDestinyBonus();
    // Stores the value as given, with no limit at 0 or at totalHp.
    void UpdateHp(int32_t newHp) { hp = newHp; }
    // Also sets initialHp, so the next battle starts with this hp instead of the -1 default
    // deciding.
    void UpdateHpOnRod(int32_t newHp) { hp = initialHp = newHp; }

    // Showing it at its extremes, or as it could be.
    void UpdateParameter(int32_t newLevel, int32_t newRarity, int32_t newPotential, int32_t newAbilityLevel, int32_t bonusLevel,
                         int32_t bonusStatus, int32_t boostLevel);
    void UpdateMaxParameter();
    void UpdateMinParameter();
    void UpdateSpecifiedParameter(int32_t newLevel, int32_t newPotential, int32_t bonusLevel, int32_t newAbilityLevel);

    // Skills.
    void EquipSkillAutomatically();
    // Appends, so clear equippedSkills first when the list is to be replaced.
    void EquipSkills(const std::vector<uint32_t>& skillIds);
    int GetSkillEquippedIndexFromId(uint32_t skillId) const;
    // Needs uid and factorIds in place, and builds downloadInfoList from scratch, so it may be
    // called again.
    void InitializePassiveFactors();

    // Who it is.
    bool isValid() const { return uid != 0; }
    // Goes by serverId alone. Units that are not the player's own all have 0 and therefore count
    // as equal, even with different uids.
    bool Equals(const Character& other) const { return serverId == other.serverId; }
    const CHARACTER& Row() const;
    CharacterType type() const { return GetTypeFromUid(uid); }
    uint32_t baseId() const { return GetCharacterBaseIdFromUid(uid); }
    uint32_t relatedBaseId() const { return GetCharacterRelatedBaseIdFromUid(uid); }
    Element element() const;
    ArmyId armyId() const;
    FateBranchType fateBranchType() const;
    CharacterSize size() const;
    CharacterClass characterClass() const;
    SpecialCharacterType specialCharacterType() const;
    int32_t minRarity() const;
    int32_t maxRarity() const;
    bool isEvoluted() const;
    // Wider than the type: a VG unit in its first form counts too, while one in its second form
    // does not.
    bool isMorva() const { return type() == CharacterType::Morva || IsVorgathFirst(); }
    bool IsVorgathFirst() const { return type() == CharacterType::VG && specialCharacterType() == SpecialCharacterType::VorgathFirst; }
    bool IsVorgathSecond() const { return type() == CharacterType::VG && specialCharacterType() == SpecialCharacterType::VorgathSecond; }
    bool IsIllusion() const { return specialCharacterType() == SpecialCharacterType::Illusion; }
    uint32_t morvaId() const;
    std::string name() const;

    // What it is worth, bonuses included.
    int32_t totalHp() const { return characterHp() + WornBuff(&CharacterBuff::hp); }
    int32_t totalAttack() const { return characterAttack() + WornBuff(&CharacterBuff::attack); }
    int32_t totalDefence() const { return characterDefence() + WornBuff(&CharacterBuff::defense); }
    int32_t totalAgility() const { return characterAgility() + WornBuff(&CharacterBuff::agility); }
    // Only the potential adds to element power; buffs, the destiny bonus and the type boost have
    // no share in it.
    int32_t totalElementPower() const { return elementPower + potentialData.elementPower; }
    float totalInitialElementAmount() const { return initialElementAmount + potentialData.initialElementAmount; }
    // hp and element gain are not part of the sum.
    int32_t totalPoint() const { return totalAttack() + totalDefence() + totalElementPower() + totalAgility(); }
    // The same without the corrections of what it wears.
    int32_t characterHp() const { return hpMax + potentialData.hp + buff.character.hp + destinyBonus.hp + fateBranchTypeBoost.hp; }
    // Includes the character's own part of the buff, which is why WornBuff leaves that part out of
    // the totals.
    int32_t characterAttack() const {
        return attack + potentialData.attack + buff.character.attack + destinyBonus.attack + fateBranchTypeBoost.attack;
    }
    int32_t characterDefence() const {
        return defense + potentialData.defense + buff.character.defense + destinyBonus.defense + fateBranchTypeBoost.defense;
    }
    int32_t characterAgility() const {
        return agility + potentialData.agility + buff.character.agility + destinyBonus.agility + fateBranchTypeBoost.agility;
    }

    // Its levels.
    int32_t GetMaxLevel() const { return GetMaxLevel(rarity); }
    int32_t GetMaxLevelAtMaxRarity() const { return GetMaxLevel(maxRarity()); }
    // If no growth or rarity row is found, GetMaxLevel gives 0, so every level counts as the
    // highest and no further experience is asked for.
    bool isMaxLevel() const { return level >= GetMaxLevel(); }
    int32_t CalculateTotalExp(int32_t atLevel) const;
    // Experience from atLevel to the next level, or 0 once the unit has reached its highest.
    int32_t GetThisLevelNeedExp(int32_t atLevel) const;

    // A line and its further forms share what the player earned for them.
    static uint32_t GetCharacterRelatedBaseIdFromUid(uint32_t uid);
    static uint32_t GetCharacterRelatedBaseIdFromBaseId(uint32_t baseId);
    // Static so that it works for a bare uid. Whether the hero is the player's own has to be told,
    // since a uid does not show it.
    static uint32_t GetMorvaType(uint32_t uid, bool otherPlayerCharacter);

private:
    int32_t GetMaxLevel(int32_t atRarity) const;
    // The sum over the parts less the character's own, which characterHp and its siblings already
    // contain. With a sum of 20, of which 12 is the character's, 8 remains; without the
    // subtraction the 12 would count twice.
    int32_t WornBuff(int32_t CharacterBuff::* status) const { return buff.Sum(status) - buff.character.*status; }
    // First of two steps: this fills the level and status fields, and UpdateDestinyBonus turns
    // them into values.
    void ApplyDestinyBonus(bool isOwnCharacter, uint32_t ofBaseId);
    void UpdateDestinyBonus();
    template <class Core>
    void ApplyMorvaCore(const Core& core);
    void SetupMorvaPart(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId);
};

}  // namespace Orvane::Data
