/*
 * Fills a unit from table rows and server records and derives its status from them. A player's
 * unit passes through Renew, which takes over the state and then works out the bonuses before the
 * level, because UpdateLevel ends by setting hp from totalHp, and that sum includes the bonuses.
 * Quest enemies join the same path at UpdateStatusWithLevel, while Morva parts take their status
 * straight from the record and skip the growth table. Row() looks the unit up by uid, so uid has
 * to be set before these steps run.
 */
#include "data/Character.h"

#include "data/DataUtility.h"
#include "data/DestinyBonusUtility.h"
#include "data/Factor.h"
#include "data/Growth.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Scenes.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/records/Ant.h"
#include "net/records/Quest.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {
RECORD(Data::CharacterState, uid, serverId, level, rarity, characterExp, characterTotalExp, potential, abilityLevel, sellLock, isNew,
       overwriteElement, createAt, destinyBonusLevel, destinyBonusStatus, fateBranchTypeBoostLevel, strengthValueList,
       specialStrengthValueList);
// potentialData, fateBranchTypeBoost and downloadInfoList are not listed, because OnDeserialized
// derives them again. A new derived field needs either a place here or a step there.
RECORD_WITH_BASE(Data::Character, Data::CharacterState, hpMax, attack, defense, elementPower, elementGain, agility, initialElementAmount,
                 destinyBonus, buff, hp, initialHp, totalHpFromServer, nowLevelExpPercent, uniqueName, equippedSkills, factorIds, aiId,
                 overrideMorvaId, morvaPart);
}  // namespace Orvane

namespace Orvane::Data {
namespace {

// The Morva type that GetMorvaType gives for the player's own hero once the release flag is
// unlocked, in place of the one in the row.
constexpr uint32_t UpdatedHeroMorva = 140000;

}  // namespace

std::string CharacterClass::name() const { return MessageManager::GetMessage(int((*this)->nameId), MessageType::Download); }

Character::Character(uint32_t uid, int32_t level, int32_t rarity, int32_t potential) {
    this->uid = uid;
    this->level = level;
    this->rarity = rarity;
    this->potential = potential;
    // The level must be forced: the field already equals the argument, so UpdateLevel would
    // otherwise return at once. With a zero uid, level or rarity the status stays at its defaults.
    if (uid != 0 && level > 0 && rarity > 0) UpdateLevel(level, true);
}

// --- Filling it

void Character::Renew(CharacterState state, std::string_view name, bool forceApplyUniqueName) {
    // Only uid is cleared, which is what isValid() goes by. The other fields keep their old values
    // and mean nothing until the next fill.
    if (state.uid == 0) {
        uid = 0;
        return;
    }
    const int32_t newLevel = std::exchange(state.level, level);  // it stays where the growth table does not know the new one
    // Replaces just the CharacterState part. What Character adds, such as equippedSkills,
    // factorIds and morvaPart, is kept, so callers refresh it themselves.
    static_cast<CharacterState&>(*this) = std::move(state);
    // baseId() already speaks of the new uid here, since the state was assigned above. The
    // player's own hero has a nonzero serverId and takes the given name only when forced.
    if ((serverId == 0 || forceApplyUniqueName) && DataUtility::IsHeroOfEpisode2(baseId()))
        uniqueName = StringSurrogateUtility::ToNameLine(name);
    // Must come before the status is worked out: hp is set from totalHp, which would otherwise
    // count the corrections left from before.
    buff = {};
    UpdateStatusWithLevel(newLevel);
    // Needs the level that took effect, so it follows the status update.
    UpdateLevelExpPercent();
}

// Looks the bonus up first and passes it on as arguments, because Renew overwrites the whole
// state, these two fields included. A data.id of 0 means the unit is not the player's own, and no
// record is searched for.
void Character::ApplyNwoCharacter(const NwoCharacter& data, std::string_view name, bool forceApplyUniqueName) {
    ApplyDestinyBonus(data.id != 0, GetCharacterBaseIdFromUid(uint32_t(data.char_id)));
    ApplyNwoCharacterWithDestinyBonus(data, destinyBonusLevel, destinyBonusStatus, name, forceApplyUniqueName);
}

// For callers that already know the destiny bonus. It is taken as given, without a look at the
// player's records.
void Character::ApplyNwoCharacterWithDestinyBonus(const NwoCharacter& data, int32_t bonusLevel, int32_t bonusStatus, std::string_view name,
                                                  bool forceApplyUniqueName) {
    Renew(
        {
            .uid = uint32_t(data.char_id),
            .serverId = data.id,
            .level = data.level,
            .rarity = data.rarelity,
            .characterExp = data.exp,
            .characterTotalExp = data.total_exp,
            .potential = data.potential,
            .abilityLevel = data.ability,
            .sellLock = data.is_lock,
            .isNew = data.is_new,
            .overwriteElement = Element(data.element),
            .createAt = data.created_at,
            .destinyBonusLevel = bonusLevel,
            .destinyBonusStatus = bonusStatus,
            .fateBranchTypeBoostLevel = data.boost_level,
            .strengthValueList = data.strength_value_list,
            .specialStrengthValueList = data.special_strength_value_list,
        },
        name, forceApplyUniqueName);
    // Renew does not touch equippedSkills, so without this the skills of the former uid would
    // remain.
    EquipSkillAutomatically();
}

// Sets the fields directly instead of going through Renew, so rarity, potential and experience
// keep what they had, which in a fresh object is their defaults.
void Character::ApplyNwoQuestEnemy(const NwoQuestEnemy& source, int32_t index, bool isMorvaQuest) {
    uid = uint32_t(source.enemy_id);
    serverId = source.enemy_uid;
    overwriteElement = Element::None;
    UpdateStatusWithLevel(source.enemy_level);
    aiId = uint32_t(source.enemy_ai);
    factorIds = source.factor_id_list;
    EquipSkillAutomatically();
    // Reads factorIds, so it has to follow their assignment.
    InitializePassiveFactors();
    // A unit that is no Morva drops any part it held before.
    morvaPart = isMorva() ? std::make_shared<MorvaPart>() : nullptr;
    if (!morvaPart) return;
    // Takes hpMax, so the status must have been worked out by now.
    morvaPart->InitializeForQuest(index, hpMax, isMorvaQuest, type() == CharacterType::VG);
    if (!isMorvaQuest && uid == CHARACTER::VG_First_Party && morvaPart->type == MorvaPartType::Main) {
        // The constant serves as a percentage to take off. With 25 the factor is 25 / -100 + 1 =
        // 0.75, so a part with hpMax 1000 starts at hp 750. hpMax itself stays whole.
        int32_t denominator = Accessor::MorvaConstant[MORVACONSTANT::MorvaHpGlineVGMorvaQuestMainDenominator].value;
        hp = Truncate(float(hpMax) * (float(denominator) / -100.0f + 1.0f));
    }
}

// The share common to both kinds of core: health, element and the part itself. uid, the other
// status values and the skills are left to ApplyMorvaCore, which the callers run next.
void Character::SetupMorvaPart(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId) {
    serverId = 0;
    sellLock = false;
    overwriteElement = Element(source.element);
    aiId = 0;
    // Nominal only: the status comes from the record and is not looked up by level.
    level = 1;
    hpMax = source.max_hp;
    hp = source.hp;
    morvaPart = std::make_shared<MorvaPart>();
    morvaPart->ApplyNwoMorvaCoreParam(source, index, coreCharacterId);
}

// Core is either the whole parameter record or its optional core. Both carry the same field names,
// so one body serves the two.
template <class Core>
void Character::ApplyMorvaCore(const Core& core) {
    uid = uint32_t(core.character_id);
    attack = core.attack;
    defense = core.defense;
    elementPower = core.elementPower;
    agility = core.agility;
    elementGain = core.elementGain;
    initialElementAmount = float(core.initialElementAmount);
    // EquipSkills appends, so the list is emptied first; otherwise a second call would double the
    // skills.
    equippedSkills.clear();
    EquipSkills(core.skill_id_list);
}

void Character::ApplyNwoMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId) {
    SetupMorvaPart(source, index, coreCharacterId);
    ApplyMorvaCore(source);
}

// Health, element and part data come from source itself, while uid, status and skills come from
// its optional core.
void Character::ApplyNwoOptionalMorvaCoreParam(const NwoMorvaCoreParam& source, int32_t index, uint32_t coreCharacterId) {
    SetupMorvaPart(source, index, coreCharacterId);
    ApplyMorvaCore(source.optional_core);
}

// An absent correction leaves its part of the buff as it was. Renew empties the buff, so the
// corrections have to be applied after it.
void Character::ApplyNwoAntCharacterCorrection(const Maybe<NwoAntCharacterCorrection>& character,
                                               const Maybe<NwoAntCharacterCorrection>& weapon, const Maybe<NwoAntCharacterCorrection>& soul,
                                               const Maybe<NwoAntCharacterCorrection>& zenbel) {
    auto apply = [](CharacterBuff& part, const Maybe<NwoAntCharacterCorrection>& correction) {
        if (correction.present) part = CharacterBuff(correction);
    };
    apply(buff.character, character);
    apply(buff.weaponSymbol, weapon);
    apply(buff.soulSymbol, soul);
    apply(buff.zenbel, zenbel);
    // Refills hp to the corrected total, so hp set earlier is lost.
    hp = totalHp();
}

void Character::ApplyNwoDestinyBonusCharacter(const Maybe<NwoDestinyBonusCharacter>& character1,
                                              const Maybe<NwoDestinyBonusCharacter>& character2) {
    auto convert = [](const Maybe<NwoDestinyBonusCharacter>& character) -> CharacterDestinyBonus::EvolutionCharacter {
        // An absent character still gets an entry, at level 1 and without an id.
        if (!character.present) return {.level = 1};
        return {uint32_t(character.character_id), character.level, character.potential};
    };
    destinyBonus.evolutionCharacter1 = convert(character1);
    destinyBonus.evolutionCharacter2 = convert(character2);
}

// Cuts the source down to its CharacterState and lets Renew derive the status again, so the
// source's current hp and buffs do not come along. Equipped skills are no part of that state and
// are copied separately.
void Character::Copy(const Character& source) {
    CharacterState state = source;
    state.isNew = false;
    Renew(std::move(state));
    equippedSkills = source.equippedSkills;
}

void Character::OnDeserialized() {
    if (!isValid()) return;
    // Restores the bonuses alone. UpdateLevel would also set hp to the full total and so lose the
    // hp that was just read back.
    UpdateStatusBonuses(level);
    InitializePassiveFactors();
}

// --- Its status

void Character::UpdateLevel(int32_t newLevel, bool isForce) {
    // Forcing matters when the level is the same but bonuses changed, because the last step here
    // brings hp in line with them.
    if (newLevel < 1 || (newLevel == level && !isForce)) return;
    // When the growth table has no rows for the level, nothing changes, neither level nor hp.
    auto rows = FindGrowth(Accessor::CharacterGrowth, Accessor::CharacterGrowth.Find(uint32_t(Row().growthId)), newLevel);
    if (!rows) return;
    level = newLevel;
    hpMax = rows.Value(&CHARACTERGROWTH::hp);
    attack = rows.Value(&CHARACTERGROWTH::attack);
    defense = rows.Value(&CHARACTERGROWTH::defense);
    elementPower = rows.Value(&CHARACTERGROWTH::elementPower);
    agility = rows.Value(&CHARACTERGROWTH::agility);
    elementGain = rows.Value(&CHARACTERGROWTH::elementGain);
    // Interpolated here as a float: between rows of 10 and 20 at a rate of 0.5 it becomes 15.
    initialElementAmount = MathUtility::Lerpf(rows.from->initialElementAmount, rows.to->initialElementAmount, rows.rate);
    // Fills hp up, so every successful level update also heals. The bonuses must be current by
    // now.
    hp = totalHp();
}

// Takes the level as an argument because UpdateStatusWithLevel calls it before the level field has
// changed, and the boost needs the new one. Passing potential to its own setter refreshes
// potentialData.
void Character::UpdateStatusBonuses(int32_t atLevel) {
    OverWritePotential(potential);
    UpdateDestinyBonus();
    fateBranchTypeBoost.Initialize(*this, atLevel, fateBranchTypeBoostLevel);
}

// Bonuses first, since UpdateLevel computes hp from them. The level is forced so that hp follows
// even when the level stays the same.
void Character::UpdateStatusWithLevel(int32_t newLevel) {
    UpdateStatusBonuses(newLevel);
    UpdateLevel(newLevel, true);
}

void Character::OverWritePotential(int32_t newPotential) {
    potential = newPotential;
    const auto& rows = Row().potential;
    // Potential 1 uses rows[0] and potential 3 uses rows[2]. Potential 0 wraps round to the
    // largest size_t, fails the range check and so gives no bonus, as does a potential beyond the
    // last row.
    size_t step = size_t(potential) - 1;
    potentialData = step < rows.size() ? CharacterPotential(rows[step]) : CharacterPotential();
}

void Character::UpdateDestinyBonus() {
    // A disabled bonus is initialized with 0 in place of the row's bonus, which keeps the stored
    // level untouched.
    bool isDisabled = destinyBonusStatus == CharacterDestinyBonus::StatusDisable;
    destinyBonus.Initialize(isDisabled ? 0 : RowOrEmpty(Accessor::CharacterBase, Row().baseId).destinyBonus, destinyBonusLevel);
}

// Sets only the level and status fields. The values in destinyBonus follow when UpdateDestinyBonus
// runs. A unit of someone else, or one without a record, gets the lowest level and a disabled
// status.
void Character::ApplyDestinyBonus(bool isOwnCharacter, uint32_t ofBaseId) {
    const NwoCharacterBase* record = isOwnCharacter ? DestinyBonusUtility::FindRecord(ofBaseId) : nullptr;
    destinyBonusLevel = record ? record->destiny_bonus_level : CharacterDestinyBonus::LevelMin;
    destinyBonusStatus = record ? record->destiny_bonus_status : CharacterDestinyBonus::StatusDisable;
}

// Reads the player's records again after they changed. hp is refilled to the new total.
void Character::RenewDestinyBonus() {
    ApplyDestinyBonus(serverId != 0, Row().baseId);
    UpdateDestinyBonus();
    hp = totalHp();
}

// Stores the level alone; the boost values that enter the totals change with the next
// UpdateStatusBonuses.
void Character::UpdateFateBranchTypeBoostLevelFromCaracterBase() { fateBranchTypeBoostLevel = DataUtility::GetBoostLevel(*this); }

void Character::UpdateLevelExpPercent() {
    // At the highest level nothing more is needed, so need is 0 and the bar shows full instead of
    // dividing by zero. Otherwise 50 of 200 gives 0.25.
    int32_t need = GetThisLevelNeedExp(level);
    nowLevelExpPercent = need == 0 ? 1 : float(characterExp) / float(need);
}

void Character::UpdateTotalExp(int32_t totalExp) {
    characterTotalExp = totalExp;
    // Climbs from level 1 while the total covers the next level. If levels 2 and 3 need totals of
    // 100 and 300, a total of 150 stops at level 2 and leaves 50 within it.
    int32_t reached = 1;
    while (reached < GetMaxLevel() && totalExp >= CalculateTotalExp(reached + 1)) ++reached;
    UpdateLevel(reached, true);
    // Uses the level field rather than reached, because UpdateLevel may have kept the old level.
    // nowLevelExpPercent is not refreshed here.
    characterExp = characterTotalExp - CalculateTotalExp(level);
}

void Character::UpdateParameter(int32_t newLevel, int32_t newRarity, int32_t newPotential, int32_t newAbilityLevel, int32_t bonusLevel,
                                int32_t bonusStatus, int32_t boostLevel) {
    using Bonus = CharacterDestinyBonus;
    rarity = newRarity;
    potential = newPotential;
    abilityLevel = newAbilityLevel;
    nowLevelExpPercent = 0;
    destinyBonusLevel = std::max(bonusLevel, Bonus::LevelMin);
    // Decided by bonusLevel as it was passed, not by the raised value stored above: with the
    // automated status, -1 disables the bonus and 0 enables it.
    if (bonusStatus == Bonus::StatusAutomated) bonusStatus = bonusLevel < 0 ? Bonus::StatusDisable : Bonus::StatusEnable;
    destinyBonusStatus = bonusStatus;
    fateBranchTypeBoostLevel = boostLevel;
    // Comes last because it reads the potential, bonus and boost fields set above.
    UpdateStatusWithLevel(newLevel);
}

// A destiny bonus and a type boost are for those who have roads.
void Character::UpdateMaxParameter() {
    using Bonus = CharacterDestinyBonus;
    const bool hasRoads = !RowOrEmpty(Accessor::CharacterBase, baseId()).disallowFateBranch;
    // The highest level is computed for the highest rarity, not the current one, since the
    // arguments are evaluated before the rarity changes.
    UpdateParameter(GetMaxLevelAtMaxRarity(), maxRarity(), MaxPotential, MaxAbility, hasRoads ? Bonus::LevelMax() : Bonus::LevelMin,
                    hasRoads ? Bonus::StatusEnable : Bonus::StatusDisable, hasRoads ? MaxBoost : 0);
    // UpdateParameter has just set this to 0, so it must be set afterwards.
    nowLevelExpPercent = 1;
}

void Character::UpdateMinParameter() {
    UpdateParameter(1, minRarity(), 0, 0, CharacterDestinyBonus::LevelMin, CharacterDestinyBonus::StatusDisable, 0);
}

// Shows the unit at its lowest rarity and without a type boost. A negative bonusLevel turns the
// destiny bonus off.
void Character::UpdateSpecifiedParameter(int32_t newLevel, int32_t newPotential, int32_t bonusLevel, int32_t newAbilityLevel) {
    UpdateParameter(newLevel, minRarity(), newPotential, newAbilityLevel, bonusLevel, CharacterDestinyBonus::StatusAutomated, 0);
}

// The lower of two limits: the last level of the unit's growth rows and the highest level its
// rarity allows. Growth up to 80 with a rarity limit of 60 gives 60. If either row is not found
// the result is 0.
int32_t Character::GetMaxLevel(int32_t atRarity) const {
    const auto& growth = Accessor::CharacterGrowth;
    const CHARACTERGROWTH* first = growth.Find(uint32_t(Row().growthId));
    auto limit = std::ranges::find(Accessor::CharacterRarelity, atRarity, &CHARACTERRARELITY::rarelity);
    if (!first || limit == Accessor::CharacterRarelity.end()) return 0;
    // growthId points to the first row of a pattern. The walk relies on the rows of one pattern
    // standing together, with the highest level last.
    const CHARACTERGROWTH* last = first;
    while (last + 1 != growth.end() && last[1].patternID == first->patternID) ++last;
    return std::min(int32_t(last->level), int32_t(limit->lvMax));
}

int32_t Character::CalculateTotalExp(int32_t atLevel) const { return DataUtility::CalculateTotalExp(uid, atLevel); }

int32_t Character::GetThisLevelNeedExp(int32_t atLevel) const {
    // The check goes by the unit's present level, whatever atLevel is.
    return isMaxLevel() ? 0 : CalculateTotalExp(atLevel + 1) - CalculateTotalExp(atLevel);
}

// --- Skills

// Of a chain of skills only the first is equipped; the element blast stands last.
void Character::EquipSkillAutomatically() {
    const auto& skills = Row().skills;
    equippedSkills.clear();
    equippedSkills.reserve(skills.size() + 1);
    Skill last, elementBlast;
    for (uint32_t id : skills) {
        Skill skill(id);
        if (!skill.IsValid()) continue;
        if (skill.type() == SkillType::ElementBlast) {
            // Only the first element blast counts; later ones are dropped.
            if (!elementBlast.IsValid()) elementBlast = skill;
            continue;
        }
        // A skill is skipped when the one before it names it as next. From 11 (next 12), 12 (next
        // 13), 13 and 21, the unit equips 11 and 21.
        if (!last.IsValid() || last->next != id) equippedSkills.push_back(skill);
        // Moves on even when the skill was skipped, or a chain of three would equip its third
        // member. An element blast does not get this far, so it does not break a chain.
        last = skill;
    }
    if (elementBlast.IsValid()) equippedSkills.push_back(elementBlast);
}

// Adds to the list without emptying it, and passes over ids of 0.
void Character::EquipSkills(const std::vector<uint32_t>& skillIds) {
    for (uint32_t id : skillIds)
        if (id) equippedSkills.emplace_back(id);
}

// The index is the place in the row's skills, not in equippedSkills. A skill that is not there
// gives 0, the same as the first one.
int Character::GetSkillEquippedIndexFromId(uint32_t skillId) const {
    const auto& skills = Row().skills;
    uint32_t base = Skill(skillId)->baseSkill;  // its first level, which the row names
    auto found = std::ranges::find(skills, base ? base : skillId);
    return found == skills.end() ? 0 : int(found - skills.begin());
}

// Of these a battle may draw one at random, so the lists must be the same each time.
void Character::InitializePassiveFactors() {
    downloadInfoList.clear();
    auto add = [this](uint32_t factorId) {
        const Factor factor(factorId);
        if (factor->category != FACTORCATEGORY::DownloadInformation) return;
        std::vector<uint32_t> units;
        // Parameters that name no character, and repeats within one factor, are left out.
        for (int i = 0; i < 10; ++i)
            if (uint32_t unit = factor.GetUint32Parameter(i); Accessor::Character.HasUIDRecord(unit) && !std::ranges::count(units, unit))
                units.push_back(unit);
        // Added even when empty, so each matching factor has exactly one entry.
        downloadInfoList.push_back(std::move(units));
    };
    // The row's factors come first and the unit's own follow; this order decides the place of each
    // list.
    for (const auto& factor : Row().factors) add(factor.id);
    for (uint32_t id : factorIds) add(id);
}

// --- Who it is

const CHARACTER& Character::Row() const { return RowOrEmpty(Accessor::Character, uid); }
// A valid element in the state wins over the row's.
Element Character::element() const { return IsValid(overwriteElement) ? overwriteElement : Element(Row().element); }
ArmyId Character::armyId() const { return ArmyId(Row().army); }
FateBranchType Character::fateBranchType() const { return FateBranchType(Row().fateBranchType); }
CharacterSize Character::size() const { return CharacterSize(Row().size); }
CharacterClass Character::characterClass() const { return CharacterClass(Row().characterClass); }
SpecialCharacterType Character::specialCharacterType() const { return SpecialCharacterType(Row().specialCharacterType); }
int32_t Character::minRarity() const { return Row().minRarelity; }
int32_t Character::maxRarity() const { return Row().maxRarelity; }
std::string Character::name() const { return uniqueName.empty() ? MessageUtility::GetCharacterName(uid) : uniqueName; }

bool Character::isEvoluted() const {
    const CHARACTERBASE& base = RowOrEmpty(Accessor::CharacterBase, Row().baseId);
    // Without the isValid() check, uid 0 would match a row whose evolution ids are 0.
    return isValid() && (base.evolutionToCharacterId1 == uid || base.evolutionToCharacterId2 == uid);
}

// Gives 0 for a uid whose row names no line.
uint32_t Character::GetCharacterRelatedBaseIdFromUid(uint32_t uid) {
    uint32_t baseId = RowOrEmpty(Accessor::Character, uid).baseId;
    return baseId ? GetCharacterRelatedBaseIdFromBaseId(baseId) : 0;
}

uint32_t Character::GetCharacterRelatedBaseIdFromBaseId(uint32_t baseId) {
    uint32_t related = RowOrEmpty(Accessor::CharacterBase, baseId).relatedBaseId;
    // A line without a related one stands for itself.
    return related ? related : baseId;
}

// The unlock flag tells of this player's progress, so another player's hero keeps the type of its
// row.
uint32_t Character::GetMorvaType(uint32_t uid, bool otherPlayerCharacter) {
    bool isUpdatedHero = !otherPlayerCharacter && DataUtility::IsRerirav(uid) &&
                         GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseMorvaTypeChangeRerirav);
    return isUpdatedHero ? UpdatedHeroMorva : RowOrEmpty(Accessor::Character, uid).morva_type;
}

uint32_t Character::morvaId() const {
    bool isOthers = serverId == 0;
    if (isOthers && DataUtility::IsRerirav(uid)) {
        // Only another player's hero heeds the override, and 0 means none was given.
        if (overrideMorvaId) return overrideMorvaId;
        if (Scenes::IsShown(SCENES::UseRateRankingList)) return GetMorvaType(uid, false);  // it shows every hero as the player's own stands
    }
    return GetMorvaType(uid, isOthers);
}

}  // namespace Orvane::Data
