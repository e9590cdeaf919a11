// The scoreboard: which turn and wave it is, whether the battle is over and who has won.
#pragma once

#include "battle/Types.h"

namespace Orvane::Battle {

struct DropItem;

class Progress {
public:
    explicit Progress(Model& model);

    Model& model;
    int32_t turnCount = 1;  // over all waves
    int32_t turnCountOnCurrentWave = 1;
    int32_t deadlineTurn = 0;  // 0: none
    int32_t waveIndex = 0;
    bool isWaveEnd = false;
    bool isBattleFinished = false;
    bool hasPlayerWon = false;
    bool isResigned = false;
    bool isContinueProcess = false;
    bool canContinue = false;
    bool continues = false;  // what the player chose
    int32_t continueCount = 0;
    double battleBeginTime = 0;
    struct Escapee {
        int memberId;
        bool wasPretendingDead;
    };
    std::vector<std::vector<Escapee>> escapeesByWaveIndex;
    std::vector<const DropItem*> dropItems;

    int32_t waveCount() const { return waveIndex + 1; }
    bool IsFinalWave() const;
    bool hasPlayerLost() const { return isBattleFinished && !hasPlayerWon; }

    StateId GetStateAfterTurnBegin() const;
    StateId ToNextTurn();
    StateId ToNextWave();
    void EndWave(WinCondition winCondition);
    void Lose();
    WinCondition GetWinConditionAtLineOf(const MorvaPart& part) const;  // that is met once its hit points have crossed the line
    void OnGLineOver(MorvaPart& part, IEffectContainer& effectContainer);
    void OnCharacterEscaped(const Character& escapee);
    void OnItemDropped(const DropItem* item);
    void Continue();
    void EndContinue() { isContinueProcess = false; }
    void Resign();
    bool SkipTutorial();  // false: there is none, or it is too late
    void Reset() { hasPlayerWon = isWaveEnd = isBattleFinished = false; }
    int GetResultTypeBySurvivor() const;  // 0: more of the player's, 1: as many, 2: fewer
    int32_t GetContinueLimit() const;     // -1: none
    bool IsDeadlineTurnMissed() const { return deadlineTurn != 0 && deadlineTurn < turnCount; }
    void ModifyDeadlineTurn(int32_t difference);
    bool IsTimeOver() const;

    // What a kill, and a fallen friend, bring in this kind of battle.
    float GetElementGainByKillEnemy() const;
    float GetElementGainByFriendKilled() const;

private:
    void ConstructWave();
};

// The tuning of the battle, by the constants of `BATTLECONSTANT`. A missing one is 0.
namespace Constant {
int32_t Int(uint32_t uid);
float Rate(uint32_t uid);  // stored in thousandths
}  // namespace Constant

}  // namespace Orvane::Battle
