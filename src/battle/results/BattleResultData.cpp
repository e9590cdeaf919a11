/*
 * Boils a finished battle down to the figures that go beside its log. Aggregate fills the summary
 * from the model's progress and the player team's statistics; the part, party and death counts
 * each read one Team and need no earlier call. Nothing here changes the battle. Damage comes in
 * two scales: a giant's parts are told in the battle's own hit points, party members in those of
 * their data record, which GetDamageByServer works out from GetHpLeft.
 */
#include "battle/results/BattleResultData.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/results/FinishLog.h"
#include "data/Battle.h"
#include "data/Party.h"
#include "engine/Clock.h"

namespace Orvane::Battle {
namespace {

// Member ids are counted up anew in each wave: the starting side first, then the backup, supports
// included. An escapee is only recognised while this order agrees with the one its memberId came
// from.
List<NwoEnemyDestroy> GetEnemyDestroyList(const Progress& progress) {
    enum { Stayed, Escaped, EscapedPretendingDead };
    std::vector<NwoEnemyDestroy> list;
    const auto& waves = progress.model.battleData->waves;
    for (size_t wave = 0; wave < waves.size(); ++wave) {
        int memberId = 0;
        for (const Data::Side* side : {waves[wave].enemyParty->startingSide(), waves[wave].enemyParty->backupSide()}) {
            if (!side) continue;
            for (const auto& member : side->CreatePartyMembersWithSupport()) {
                const auto& escapees = progress.escapeesByWaveIndex[wave];
                auto escapee = std::ranges::find(escapees, memberId++, &Progress::Escapee::memberId);
                // Stayed is whoever is not among the escapees, so it doesn't tell whether the
                // enemy was killed.
                int32_t state = escapee == escapees.end() ? Stayed : escapee->wasPretendingDead ? EscapedPretendingDead : Escaped;
                list.push_back({.enemy_uid = member->character->serverId, .state = state});
            }
        }
    }
    return list;
}

int32_t GetDamageTaken(const Character& character) {
    // The cap matters when the maximum is below what the unit began with: 5000 at first, 1200 left
    // and a maximum of 3000 give 3000, not 3800.
    return int32_t(std::min<int64_t>(int64_t(character.data->hp) - character.status->hp, character.status->hpMax()));
}

const std::vector<Character*>& MembersOf(const Team& team, ArmyId side) {
    return team.sideIdOnField == side ? team.membersOnField : team.backupMembers;
}

// What is left of a unit, as a share of what it can have outside this battle, and never more than it came with.
int32_t GetHpLeft(const Character& character) {
    const Status& status = *character.status;
    if (status.hp <= 0) return 0;
    const int32_t usual = status.values.GetStatusValueIntByType(StatusType::HP)->defaultValue, most = status.hpMax();
    // Rounded up, so that whoever stands keeps at least 1: with a usual 1000, having 1 of 3000
    // left gives (1000 + 2999) / 3000 = 1.
    const int32_t left = status.IsHPFull() ? usual : int32_t((int64_t(usual) * status.hp + most - 1) / most);
    // When negative, it puts no cap on the result.
    const int32_t carried = character.memberData->character->initialHp;
    return carried >= 0 ? std::min(left, carried) : left;
}

// In the server's own count of the unit's hit points: here it may be worth more. Whoever stands has some left there, too.
int32_t GetDamageByServer(const Character& character) {
    const Data::Character& data = *character.memberData->character;
    const int32_t left = GetHpLeft(character);
    if (left <= 0) return data.hp;
    const int32_t total = data.totalHpFromServer ? data.totalHpFromServer : data.totalHp();
    const int32_t most = character.status->values.GetStatusValueIntByType(StatusType::HP)->defaultValue;  // not 0, since some are left
    // A data.hp of 800, a total of 2000 and 300 left of 1000 give 2000 * 300 / 1000 = 600 left, so
    // 200 damage.
    return data.hp - std::max(int32_t(int64_t(total) * left / most), 1);
}

}  // namespace

void BattleResultData::Aggregate(const BattleRoot& battle) {
    const Progress& progress = *battle.model->progress;
    totalDamage = 0;
    for (Character* member : battle.model->team(TeamId::Player).members)
        totalDamage += member->statistics.GetStatisticsByPeriod(Period::Battle).totalDamageCaused;
    turnCount = FinishLog::GetTurnCount(progress);
    timeSeconds = float(Clock::RealSeconds() - progress.battleBeginTime);
    hasPlayerWon = progress.hasPlayerWon;
    isDeadlineTurnMissed = progress.IsDeadlineTurnMissed();
    isResigned = (battle.viewModel ? *battle.viewModel : *battle.model).progress->isResigned;
    enemy_destory_list = battle.model->battleType() == BattleType::Quest ? GetEnemyDestroyList(progress) : nullptr;
}

CoreDamages::CoreDamages(const Team& team) {
    if (!team.morva) return;
    auto of = [](const MorvaPart* part) { return part ? GetDamageTaken(part->character) : 0; };
    auto sub = [&](size_t index) { return index < team.morva->subParts.size() ? team.morva->subParts[index] : nullptr; };
    main = of(team.morva->mainPart);
    law = of(sub(0));
    chaos = of(sub(1));
}

List<int32_t> GetPartyDamages(const Team& team, const Data::Side& side) {
    const auto& members = MembersOf(team, side.id);
    std::vector<int32_t> damages;
    // A slot without a match among the members still adds a 0, so that the entries stay in step
    // with the slots.
    for (const auto& slot : side.memberData) {
        auto found = std::ranges::find(members, slot, &Character::memberData);
        damages.push_back(found != members.end() ? GetDamageByServer(**found) : 0);
    }
    return damages;
}

int32_t CountDead(const Team& team, ArmyId side) { return int32_t(std::ranges::count(MembersOf(team, side), true, &Character::isDead)); }

}  // namespace Orvane::Battle
