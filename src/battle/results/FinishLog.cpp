/*
 * Turns the running BattleLog and the final model into the records that finish requests carry, one
 * builder for each kind of battle. Each builder goes through LogCommon, which closes a wave that
 * is still open and gathers what the kinds share; LogTeam and LogMorva add the units, and
 * LogCharacter serves both. The builders read the live battle, so they have to run while its teams
 * and log still exist. For the two kinds that are scrambled, Encrypt and Decrypt then walk the
 * finished record by its type description and change its integers in place.
 */
#include "battle/results/FinishLog.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/results/BattleLog.h"
#include "core/SimpleScramble.h"
#include "data/Battle.h"
#include "data/Party.h"
#include "engine/Clock.h"

namespace Orvane::Battle::FinishLog {
namespace {

// Gives each element two decimal digits, the first element the lowest: amounts of 1.9, 2 and 3
// become 1 + 200 + 30000 = 30201. An amount of 100 or more would spill into the digits of the next
// element.
int32_t Pack(const ElementAmounts& amounts) {
    uint32_t packed = 0, place = 1;
    for (float amount : amounts) {
        packed += uint32_t(Truncate(amount)) * place;
        place *= 100;
    }
    return int32_t(packed);
}

// Element blasts are left out because LogCharacter reports them in fields of their own. The other
// counts keep the order of the skill logs, which is all that ties a count to its skill.
List<int32_t> CountUses(const std::vector<SkillLog*>& skills) {
    std::vector<int32_t> counts;
    for (const SkillLog* skill : skills)
        if (!skill->isElementBlast()) counts.push_back(skill->useCount);
    return counts;
}

// Of its other form; absent when it has none.
List<int32_t> CountOptionalUses(const CharacterLog& log) {
    return log.optionalSkillLogs.empty() ? nullptr : CountUses(log.optionalSkillLogs);
}

NwoBattleLogCharacter LogCharacter(const CharacterLog& log) {
    NwoBattleLogCharacter character{.dead_num = log.deadCount,
                                    .critical_num = log.CountCriticalHit(),
                                    .total_damage = log.TotalDamageDeal(),
                                    .max_damage = log.MaxDamageDealBySkill(),
                                    .skill_id_use_num = CountUses(log.skillLogs)};
    // Without a blast log the three fields keep the record's defaults. The minimum goes through
    // GetDamageMin because damageMin starts at INT32_MAX, and a blast that never did damage has to
    // tell 0.
    if (const SkillLog* blast = log.elementBlastLog) {
        character.elemental_blast_use_num = blast->useCount;
        character.elemental_blast_max_damage = blast->damageMax;
        character.elemental_blast_min_damage = blast->GetDamageMin();
    }
    return character;
}

// Four slots of the law side, then four of the chaos side.
List<Maybe<NwoBattleLogCharacter>> LogTeam(BattleRoot& battle, TeamId id) {
    const Team& team = battle.model->team(id);
    const Data::Party& party = id == TeamId::Player ? *battle.model->partyData : *battle.model->battleData->waves.front().enemyParty;
    std::vector<Maybe<NwoBattleLogCharacter>> characters;
    for (const Data::Side& side : party.sides) {
        // Sides may have traded places since the start, so the one to search is picked by who
        // stands on the field now.
        const auto& candidates = team.sideIdOnField == side.id ? team.membersOnField : team.backupMembers;
        // Runs over the full capacity and not over the members there are, so that a character's
        // position in the list alone tells its side and slot.
        for (size_t slot = 0; slot < Data::Side::MemberCapacity; ++slot) {
            const auto own = slot < side.memberData.size() ? side.memberData[slot] : nullptr;
            // A support member takes the place of the side's own member in that slot.
            const auto member = side.supportMember && slot == Data::Party::SupportMemberIndex ? side.supportMember->memberData : own;
            auto found = std::ranges::find(candidates, member, &Character::memberData);
            const CharacterLog* log =
                member && member->isValid() && found != candidates.end() ? battle.log->GetCharacterLog(**found) : nullptr;
            // An empty slot, an invalid member, one that isn't in the team, or one without a log
            // becomes null but still takes up its position.
            characters.push_back(log ? Maybe(LogCharacter(*log)) : nullptr);
        }
    }
    return characters;
}

// Each part that has no log leaves its fields at the record's defaults, so this can also be called
// for a team without a giant.
NwoBattleLogMorva LogMorva(TeamLog& team) {
    NwoBattleLogMorva morva;
    const CharacterLog *main = team.GetMorvaLog(0), *a = team.GetMorvaLog(1), *b = team.GetMorvaLog(2);
    for (const CharacterLog* part : {main, a, b})
        if (part) morva.total_damage = WrappingAdd(morva.total_damage, part->TotalDamageDeal());
    if (main) {
        NwoBattleLogCharacter log = LogCharacter(*main);
        // Asked of the whole team, not of the main part, so it replaces the max_damage that
        // LogCharacter worked out.
        morva.max_damage = team.MaxDamageDealBySkill();
        morva.skill_id_use_num = log.skill_id_use_num;
        morva.elemental_blast_use_num = log.elemental_blast_use_num;
        morva.elemental_blast_max_damage = log.elemental_blast_max_damage;
        morva.elemental_blast_min_damage = log.elemental_blast_min_damage;
        morva.dead_num = log.dead_num;
        morva.critical_num = log.critical_num;
        morva.optional_skill_id_use_num = CountOptionalUses(*main);
    }
    if (a) {
        morva.subcore_a_skill_id_use_num = CountUses(a->skillLogs);
        morva.optional_subcore_a_skill_id_use_num = CountOptionalUses(*a);
        morva.subcore_a_dead_num = a->deadCount;
        morva.subcore_a_critical_num = a->CountCriticalHit();
    }
    if (b) {
        morva.subcore_b_skill_id_use_num = CountUses(b->skillLogs);
        morva.optional_subcore_b_skill_id_use_num = CountOptionalUses(*b);
        morva.subcore_b_dead_num = b->deadCount;
        morva.subcore_b_critical_num = b->CountCriticalHit();
    }
    return morva;
}

NwoBattleLogBase LogCommon(BattleRoot& battle) {
    const Progress& progress = *battle.model->progress;
    const Team& player = battle.model->team(TeamId::Player);
    const Presentation& shown = battle.presentation;
    BattleLog& log = *battle.log;
    // Has to come before the loop below, which dereferences the amounts of each wave. A wave that
    // ended in the usual way already has them and is not ended twice.
    if (!log.waveLogs.back().elementAmounts) log.OnWaveEnd();  // it was lost or given up

    NwoBattleLogBase base;
    base.start_side_priority = int32_t(player.startingSideId);
    for (const WaveLog& wave : log.waveLogs) base.wave_attribute_lv.push_back(Pack(*wave.elementAmounts));
    // The number of waves begun is also the number of the last one, counted from 1.
    base.last_wave = int32_t(log.waveLogs.size());
    base.last_turn = GetTurnCount(progress);
    base.clear_time = int64_t(Clock::RealSeconds() - progress.battleBeginTime);
    base.continue_num = progress.continueCount;
    base.skip_flag = battle.model->battleData->isScenarioSkipped;
    // 0 is normal speed, 1 fast, 2 fast with element blasts skipped. Skipping them without fast
    // mode still tells 0.
    base.double_speed_flag = !shown.isFastMode ? 0 : shown.skipsElementBlasts ? 2 : 1;
    base.auto_flag = shown.isAutomatic;
    base.semi_auto_flag = shown.isAssisted;
    base.aura_lv = player.reverseRushes.level;
    // A team led by a giant has no list of characters; LogMorva speaks for it.
    if (!log.playerTeamLog.hasMorva) base.my_charactor_data = LogTeam(battle, TeamId::Player);
    base.my_morva_data = LogMorva(log.playerTeamLog);
    base.enemy_morva_data = LogMorva(log.waveLogs.back().enemyTeamLog);
    const auto& [law, chaos] = log.playerTeamLog.reverseRushLogs;
    base.law_change_attack_num = law.count;
    base.law_first_change_attack_turn = law.firstUseTurn;
    // sideChangeCount includes the reverse rushes, so they are taken off to leave the plain
    // changes: 5 changes with 2 rushes among them give 3.
    base.law_side_change_num = law.sideChangeCount - law.count;
    base.chaos_change_attack_num = chaos.count;
    base.chaos_first_change_attack_turn = chaos.firstUseTurn;
    base.chaos_side_change_num = chaos.sideChangeCount - chaos.count;
    base.turn_damage_list = log.turnLog.turnDamage;
    base.turn_heal_list = log.turnLog.turnHeal;
    return base;
}

NwoRodBattlePartyInfo LogRodTeam(const Team& team) {
    NwoRodBattlePartyInfo info;
    info.finish_side_priority = int32_t(team.sideIdOnField);
    const ElementAmounts& amounts = team.elementsList.front()->amounts;
    // The keys are the elements' positions counted from 1, as text. Amounts go in thousandths, so
    // 1.25 is sent as 1250, where Pack would keep only the 1.
    for (size_t i = 0; i < amounts.size(); ++i) info.element_amount_dict[std::to_string(i + 1)] = Truncate(amounts[i] * 1000);
    for (const Character* member : team.members) {
        const Data::Character& data = *member->memberData->character;
        const int32_t most =
            data.initialHp >= 0 ? data.initialHp : member->status->values.GetStatusValueIntByType(StatusType::HP)->defaultValue;
        // Hit points gained in battle beyond that bound are not reported: 1200 left with an
        // initialHp of 1000 gives 1000. Only a negative initialHp lets the default maximum be the
        // bound.
        info.member_info_list.push_back({data.serverId, std::min(member->status->hp, most)});
    }
    return info;
}

std::vector<NwoAntBattleLogCharacter> Wrap(const List<Maybe<NwoBattleLogCharacter>>& characters) {
    std::vector<NwoAntBattleLogCharacter> wrapped;
    // Empty slots are wrapped as well, which keeps the positions that LogTeam gave.
    for (const auto& character : characters) wrapped.push_back({.character = character});
    return wrapped;
}

enum class Way { Encode, Decode };

// Walks a value by its type description and changes each integer it finds in place. Encoding and
// decoding share this walk, so both touch exactly the same numbers.
void Scramble(const TypeInfo& type, void* value, int32_t key, Way way) {
    auto encode = [&]<class T>(T* number) {
        *number = way == Way::Encode ? SimpleScramble::Encode(*number, key) : SimpleScramble::Decode(*number, key);
    };
    auto* bytes = static_cast<std::byte*>(value);
    switch (type.kind) {
        case TypeInfo::Signed:
        case TypeInfo::Unsigned:
            // Signed and unsigned go the same way, as only the width counts. Whatever isn't 8
            // bytes wide is handled as 4 bytes, so a described integer must have one of these two
            // sizes.
            if (type.size == sizeof(int64_t)) encode(static_cast<int64_t*>(value));
            else encode(static_cast<int32_t*>(value));
            break;
        case TypeInfo::Record:
            // The address of the describing function identifies the record type. Both ways stop
            // here, so a giant's numbers are neither encoded nor decoded.
            if (type.record == &RecordOf<NwoBattleLogMorva>) return;
            // A record that may be absent has a flag at presentAt; when it is off, there is
            // nothing inside to change.
            if (type.presentAt != TypeInfo::Always && !*reinterpret_cast<bool*>(bytes + type.presentAt)) return;
            for (const FieldInfo& field : type.record().fields) Scramble(*field.type, bytes + field.offset, key, way);
            break;
        case TypeInfo::List:
        // Steps through the entries by their size and goes down to the value at valueAt. A map's
        // keys are therefore left as they are, such as the element numbers in element_amount_dict.
        case TypeInfo::Map: {
            auto [entries, count] = type.Entries(value);
            for (size_t i = 0; i < count; ++i)
                Scramble(*type.element, static_cast<std::byte*>(entries) + i * type.entrySize + type.valueAt, key, way);
            break;
        }
        default: break;
    }
}

// Looks up the description of T and hands over to the walk above. For a NwoRodBattleLog the
// overload below is the better match and is taken instead.
template <class T>
void Scramble(T& value, int32_t key, Way way) {
    Scramble(Described::Of<T>::type, &value, key, way);
}

// Its own `last_turn` is never filled, and stays 0.
void Scramble(NwoRodBattleLog& log, int32_t key, Way way) {
    // The parts are named one by one, so a field added to the record stays plain until it is
    // listed here.
    Scramble(log.own_party_info, key, way);
    Scramble(log.opponent_party_info, key, way);
    Scramble(log.own_battle_log_base, key, way);
    Scramble(log.opponent_charactor_data, key, way);
    Scramble(log.turn_attribute_lv, key, way);
}

}  // namespace

// The condition counts as 1, and once even if both halves hold: a turnCount of 6 gives 5 after a
// win, and 6 after a loss with turns to spare.
int32_t GetTurnCount(const Progress& progress) { return progress.turnCount - (progress.hasPlayerWon || progress.IsDeadlineTurnMissed()); }

NwoQuestLog Quest(BattleRoot& battle) { return {.battle_base = LogCommon(battle)}; }
NwoGranwarsLog GranWars(BattleRoot& battle) { return {.battle_base = LogCommon(battle)}; }

NwoRaidLog Raid(BattleRoot& battle) {
    auto turnOf = [&](int part) {
        const CharacterLog* log = battle.log->waveLogs.back().enemyTeamLog.GetMorvaLog(part);
        // 0 stands both for a part that has no log and for one whose count was never set.
        return log ? log->turnCountOnGLineOver : 0;
    };
    return {.battle_base = LogCommon(battle),
            .maincore_pass_gline_turn = turnOf(0),
            .subcore_a_pass_gline_turn = turnOf(1),
            .subcore_b_pass_gline_turn = turnOf(2)};
}

NwoRodBattleLog Rod(BattleRoot& battle) {
    NwoRodBattleLog log;
    log.own_battle_log_base = LogCommon(battle);
    log.own_party_info = LogRodTeam(battle.model->team(TeamId::Player));
    log.opponent_party_info = LogRodTeam(battle.model->team(TeamId::Enemy));
    log.opponent_charactor_data = LogTeam(battle, TeamId::Enemy);
    for (const ElementAmounts& amounts : battle.log->turnLog.turnElementAmounts) log.turn_attribute_lv.push_back(Pack(amounts));
    return log;
}

NwoAntBattleLog Ant(BattleRoot& battle) {
    // Has to come first: it closes a wave that is still open, and the element amounts read further
    // down are dereferenced without a check.
    const NwoBattleLogBase base = LogCommon(battle);
    NwoAntBattleLog log;
    log.player_character = Wrap(base.my_charactor_data);
    log.enemy_character = Wrap(LogTeam(battle, TeamId::Enemy));
    log.start_side_priority = base.start_side_priority;
    log.last_turn = base.last_turn;
    log.clear_time = base.clear_time;
    log.double_speed_flag = base.double_speed_flag;
    log.auto_flag = base.auto_flag;
    log.semi_auto_flag = base.semi_auto_flag;
    log.aura_lv = base.aura_lv;
    log.law_change_attack_num = base.law_change_attack_num;
    log.law_first_change_attack_turn = base.law_first_change_attack_turn;
    log.law_side_change_num = base.law_side_change_num;
    log.chaos_change_attack_num = base.chaos_change_attack_num;
    log.chaos_first_change_attack_turn = base.chaos_first_change_attack_turn;
    log.chaos_side_change_num = base.chaos_side_change_num;
    log.turn_damage_list = base.turn_damage_list;
    log.turn_heal_list = base.turn_heal_list;

    // Holds references into log, so the loop below writes straight to the record's fields although
    // the entries of its list are const.
    struct OfElement {
        Element element;
        int32_t &damage, &recovery, &amount;
    };
    for (auto& [element, damage, recovery, amount] :
         {OfElement{Element::Fire, log.fire_damage_value, log.fire_recovery_value, log.attribute_lv_fire},
          OfElement{Element::Water, log.water_damage_value, log.water_recovery_value, log.attribute_lv_water},
          OfElement{Element::Air, log.air_damage_value, log.air_recovery_value, log.attribute_lv_air},
          OfElement{Element::Earth, log.earth_damage_value, log.earth_recovery_value, log.attribute_lv_earth}}) {
        // Taken from the first wave's end and cut to a whole number.
        amount = Truncate((*battle.log->waveLogs.front().elementAmounts)[size_t(ToIndex(element))]);
        for (Character* member : battle.model->team(TeamId::Player).members) {
            const Statistics& statistics = member->statistics.GetStatisticsByPeriod(Period::Battle);
            damage = WrappingAdd(damage, statistics.GetTotalDamageCausedByElement(element));
            // Recovery joins two statistics, the fixed heals and the fixed changes of hit points.
            // All these sums wrap around instead of overflowing.
            recovery = WrappingAdd(recovery, WrappingAdd(statistics.GetTotalFixedHealCausedByElement(element),
                                                         statistics.GetTotalFixedModifiedHpCausedByElement(element)));
        }
    }
    return log;
}

// Works in place, so whatever still has to be read from the log must be read before. Decrypt needs
// the same key.
void Encrypt(NwoAntBattleLog& log, int32_t key) { Scramble(log, key, Way::Encode); }
void Encrypt(NwoRodBattleLog& log, int32_t key) { Scramble(log, key, Way::Encode); }
void Decrypt(NwoAntBattleLog& log, int32_t key) { Scramble(log, key, Way::Decode); }
void Decrypt(NwoRodBattleLog& log, int32_t key) { Scramble(log, key, Way::Decode); }

}  // namespace Orvane::Battle::FinishLog
