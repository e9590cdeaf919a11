// How a battle ended, as its finish request tells it beside the log.
#pragma once

#include "battle/Types.h"
#include "net/records/Quest.h"

namespace Orvane::Data {
class Side;
}

namespace Orvane::Battle {

struct BattleResultData {
    int32_t turnCount = 0;
    uint32_t totalDamage = 0;
    float timeSeconds = 0;
    bool hasPlayerWon = false;
    bool isResigned = false;
    bool isDeadlineTurnMissed = false;
    List<NwoEnemyDestroy> enemy_destory_list;  // of quests: every enemy of every wave

    void Aggregate(const BattleRoot& battle);
};

// How hard a giant was hit. Of a party: nothing.
struct CoreDamages {
    explicit CoreDamages(const Team& team);
    int32_t main = 0, law = 0, chaos = 0;
};
List<int32_t> GetPartyDamages(const Team& team, const Data::Side& side);  // by slot
int32_t CountDead(const Team& team, ArmyId side);

}  // namespace Orvane::Battle
