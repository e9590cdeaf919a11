/*
 * Keeps the tallies of a battle: damage, critical hits and uses by skill, deaths by character, and
 * damage, healing and elements by turn. The player's team is logged from construction, and an
 * enemy team from each OnWaveBegin, which must come before the OnWaveEnd that completes the latest
 * wave log. The event handlers find a character's log by address and skip the character if there
 * is none. Skill logs live in the model's arena and are shared by pointer, so the lists of a
 * character can name the same log.
 */
#include "battle/results/BattleLog.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"

namespace Orvane::Battle {
namespace {

// Walks a command's effects just to add them up. A fatal wound counts like an ordinary attack, and
// the sum wraps on overflow.
struct DamageCounter : EffectActivator {
    int32_t totalDamage = 0, criticalHitCount = 0;

    bool Attack(EffectAttack& effect) override {
        totalDamage = WrappingAdd(totalDamage, effect.damageAmount);
        criticalHitCount += effect.isCritical;
        return true;
    }
    bool FatalWound(EffectFatalWound& effect) override { return Attack(effect); }
};

}  // namespace

// Empty skill slots are skipped. Skills with the same id get the same log, so it may stand twice
// in skillLogs but once in allSkillLogs. If several are element blasts, the last is kept.
CharacterLog::CharacterLog(Character& character) : character(&character) {
    for (const Skill* skill : character.skills) {
        if (!skill) continue;
        skillLogs.push_back(&FindSkillLog(*skill));
        if (skillLogs.back()->isElementBlast()) elementBlastLog = skillLogs.back();
    }
    for (const Skill* skill : character.optionalSkills)
        if (skill) optionalSkillLogs.push_back(&FindSkillLog(*skill));
}

// By the id of the whole skill, so that all stages of a skill count as one.
SkillLog& CharacterLog::FindSkillLog(const Skill& skill) {
    for (SkillLog* log : allSkillLogs)
        if (log->id == skill.id()) return *log;
    // The list holds pointers into the arena, so its growth does not move logs that others already
    // point to.
    return *allSkillLogs.emplace_back(character->model.arena.New<SkillLog>(SkillLog{.id = skill.id(), .type = skill.data.type()}));
}

// Sums allSkillLogs, where each id stands once; adding skillLogs and optionalSkillLogs could count
// a shared log twice.
int32_t CharacterLog::CountCriticalHit() const {
    int32_t count = 0;
    for (const SkillLog* log : allSkillLogs) count += log->criticalHitCount;
    return count;
}

// Taken from the character's battle statistics rather than from the skill logs, so the two need
// not agree.
int32_t CharacterLog::TotalDamageDeal() const {
    return int32_t(character->statistics.GetStatisticsByPeriod(Period::Battle).totalDamageCaused);
}

int32_t CharacterLog::MaxDamageDealBySkill() const {
    int32_t most = 0;
    for (const SkillLog* log : allSkillLogs) most = std::max(most, log->damageMax);
    return most;
}

TeamLog::TeamLog(const Team& team) : hasMorva(team.hasMorva()) {
    for (Character* member : team.members) memberLogs.emplace_back(*member);
}

// Members without a Morva part are passed over; null means that no member has this index.
CharacterLog* TeamLog::GetMorvaLog(int partIndex) {
    for (CharacterLog& log : memberLogs)
        if (log.character->morvaPart && log.character->morvaPart->partIndex() == partIndex) return &log;
    return nullptr;
}

int32_t TeamLog::MaxDamageDealBySkill() const {
    int32_t most = 0;
    for (const CharacterLog& log : memberLogs) most = std::max(most, log.MaxDamageDealBySkill());
    return most;
}

BattleLog::BattleLog(Model& model) : playerTeamLog(model.team(TeamId::Player)), model(model) {}

// A blow may still land on an enemy whose wave is over.
CharacterLog* BattleLog::GetCharacterLog(const Character& character) {
    // Null if the character is not in the team log now in use, so callers must check.
    auto& logs = GetTeamLogById(character.team.id).memberLogs;
    auto found = std::ranges::find(logs, &character, &CharacterLog::character);
    return found != logs.end() ? &*found : nullptr;
}

// Needs at least one entry in the player team's elementsList; the first is the one logged.
static const ElementAmounts& AmountsOf(const Model& model) { return model.team(TeamId::Player).elementsList.front()->amounts; }

void BattleLog::OnWaveBegin() { waveLogs.emplace_back(model.team(TeamId::Enemy)); }
void BattleLog::OnWaveEnd() { waveLogs.back().elementAmounts = AmountsOf(model); }

void BattleLog::OnTurnEnd() {
    // One entry for each turn: with turnCount 3 and three entries the turn is already logged, with
    // two the third is added. The three lists grow together, so one index means the same turn in
    // all.
    if (turnLog.turnDamage.size() >= size_t(model.progress->turnCount)) return;
    uint32_t damage = 0, heal = 0;
    for (Character* member : model.team(TeamId::Player).members) {
        const Statistics& turn = member->statistics.GetStatisticsByPeriod(Period::Turn);
        damage += turn.totalDamageCaused;
        heal += turn.totalHealCaused;
    }
    turnLog.turnDamage.push_back(damage);
    turnLog.turnHeal.push_back(heal);
    turnLog.turnElementAmounts.push_back(AmountsOf(model));
}

void BattleLog::OnSideChange(const Team& team, bool isReverseRush) {
    if (team.sideIdOnField != ArmyId::Law && team.sideIdOnField != ArmyId::Chaos) return;
    // The comparison is the index: Law is 0, Chaos is 1. Other sides have returned above.
    ReverseRushLog& log = GetTeamLogById(team.id).reverseRushLogs[team.sideIdOnField == ArmyId::Chaos];
    ++log.sideChangeCount;
    if (!isReverseRush) return;
    ++log.count;
    // 0 stands for not used yet, so later rushes leave the first turn as it is.
    if (log.firstUseTurn == 0) log.firstUseTurn = model.progress->turnCount;
}

void BattleLog::OnSkillUse(const Command& command, bool isLinked) {
    if (!command.skill || command.skill->owner.isTeamCharacter()) return;
    DamageCounter counter;
    counter.ActivateEffects(command.effectList);
    // Linked commands are logged under their own skill and owner, and before the lookup, so they
    // count even if this owner has no log. They add damage but no use: if a fresh log gets a use
    // of 300 and a linked 200 of the same skill, it shows one use, a total of 500 and a maximum of
    // 300.
    for (const Command* linked : command.linkedCommandList) OnSkillUse(*linked, true);
    CharacterLog* character = GetCharacterLog(command.skill->owner);
    if (!character) return;
    SkillLog& log = character->FindSkillLog(*command.skill);
    log.useCount += !isLinked;
    log.criticalHitCount += counter.criticalHitCount;
    log.damageMin = std::min(log.damageMin, counter.totalDamage);
    log.damageMax = std::max(log.damageMax, counter.totalDamage);
    log.totalDamage = WrappingAdd(log.totalDamage, counter.totalDamage);
}

void BattleLog::OnCharacterDie(const Character& dead) {
    if (CharacterLog* log = GetCharacterLog(dead)) ++log->deadCount;
}

void BattleLog::OnGLineOver(const MorvaPart& part) {
    // A later call overwrites the turn, so the latest one stays.
    if (CharacterLog* log = GetCharacterLog(part.character)) log->turnCountOnGLineOver = model.progress->turnCount;
}

}  // namespace Orvane::Battle
