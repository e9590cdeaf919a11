/*
 * Keeps the score of a battle: turns, waves, deadline, escapees, drops and whether it is finished
 * and won. ToNextTurn and ToNextWave update the counts and answer with the state to go to, leaving
 * the change to their caller, while Resign and SkipTutorial change the state themselves. EndWave
 * only raises isWaveEnd; the next ToNextTurn turns that into StateId::WaveEnd unless the player
 * has lost, and ToNextWave lowers it again when another wave follows.
 */
#include "battle/Progress.h"

#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/command/Effect.h"
#include "data/Battle.h"
#include "data/BattleOptions.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/Utility.h"
#include "tables/Battle.h"
#include "tables/Quest.h"

namespace Orvane::Battle {

int32_t Constant::Int(uint32_t uid) { return RowOrEmpty(Accessor::BattleConstant, uid).value; }
// Rates are stored in thousandths: 250 gives 0.25.
float Constant::Rate(uint32_t uid) { return float(Int(uid)) / 1000.0f; }

// Needs the model's battleData. One list of escapees is made for each wave here, so waveIndex can
// serve as its index later.
Progress::Progress(Model& model)
    : model(model),
      deadlineTurn(model.battleData->deadlineTurn),
      canContinue(model.battleData->continueKey != 0),
      battleBeginTime(Clock::RealSeconds()),
      escapeesByWaveIndex(size_t(model.battleData->waveCount())) {}

// waveIndex counts from 0: of three waves, index 2 is the final one.
bool Progress::IsFinalWave() const { return waveIndex + 1 == model.battleData->waveCount(); }

StateId Progress::GetStateAfterTurnBegin() const {
    // turnCount runs on through all waves, so a later wave's first turn does not pass through
    // these opening states again.
    if (turnCount != 1) return StateId::SymbolActivate;
    switch (model.battleType()) {
        case BattleType::GranWars: return StateId::GranSkillActivate;
        case BattleType::Ant: return StateId::AntBonusActivate;
        case BattleType::Rod: return StateId::RodBonusActivate;
        default: return StateId::SymbolActivate;
    }
}

// The order decides ties. A loss comes before everything and leaves the counts alone; a finished
// wave comes before the deadline and the clock, so clearing it on the last permitted turn does not
// lose.
StateId Progress::ToNextTurn() {
    if (hasPlayerLost()) {
        // With both retry options on, a defeat goes straight to Lose even where continuing is
        // possible.
        bool isRetried = Data::LocalDataReBattleOption::enableOption && Data::LocalDataReBattleOption::isRetryOnDefeated;
        return canContinue && !isRetried ? StateId::WipedOut : StateId::Lose;
    }
    ++turnCount;
    ++turnCountOnCurrentWave;
    if (AI::Root* ai = AI::GetRoot(model)) ai->GetTeamAIById(TeamId::Enemy).ToNextTurn(*this);
    if (isWaveEnd) return StateId::WaveEnd;
    return IsDeadlineTurnMissed() || IsTimeOver() ? StateId::Lose : StateId::TurnBegin;
}

StateId Progress::ToNextWave() {
    // The last wave may have ended in the same action in which everyone fell, who then went on.
    if (isBattleFinished || IsFinalWave()) {
        // EndWave leaves these flags alone if the player has lost too, and Continue clears
        // isBattleFinished, so they are set here for the final wave.
        isBattleFinished = hasPlayerWon = true;
        return StateId::Win;
    }
    // Must precede ConstructWave, which picks the enemy party by this index.
    ++waveIndex;
    isWaveEnd = false;
    ConstructWave();
    return StateId::WaveBegin;
}

void Progress::ConstructWave() {
    Team& enemies = model.team(TeamId::Enemy);
    const Data::BattleWave& wave = model.battleData->waves[size_t(waveIndex)];
    enemies.OnConstructWave();
    enemies.UpdateEnemiesInChangeWave(*wave.enemyParty, wave.IsMorva());
    // Only the wave's own count starts over. If a wave ends on turn 4, ToNextTurn has made
    // turnCount 5 and it stays so.
    turnCountOnCurrentWave = 1;
}

// The condition makes no difference here; OnGLineOver records it in the effect.
void Progress::EndWave(WinCondition) {
    isWaveEnd = true;
    if (hasPlayerLost()) return;  // one blow felled both sides
    if (!IsFinalWave()) return;
    isBattleFinished = hasPlayerWon = true;
}

void Progress::Lose() {
    isBattleFinished = true;
    hasPlayerWon = false;
}

// Answers None once the wave has ended, so a second part over the line cannot end it again. If
// several conditions fit, the first in the wave's list is returned.
WinCondition Progress::GetWinConditionAtLineOf(const MorvaPart& part) const {
    if (isWaveEnd || part.character.team.isPlayerTeam()) return WinCondition::None;
    for (WinCondition condition : model.battleData->waves[size_t(waveIndex)].winConditions)
        if (condition == WinCondition::OverGLine || (condition == WinCondition::OverMainGLine && part.isMain())) return condition;
    return WinCondition::None;
}

void Progress::OnGLineOver(MorvaPart& part, IEffectContainer& effectContainer) {
    // Has to be asked before EndWave, after which the answer would be None.
    const WinCondition condition = GetWinConditionAtLineOf(part);
    if (condition == WinCondition::None) return;
    EndWave(condition);
    model.NewEffect<EffectEndWave>(effectContainer, nullptr, nullptr)->winCondition = condition;
}

void Progress::OnCharacterEscaped(const Character& escapee) {
    auto& escapees = escapeesByWaveIndex.at(size_t(waveIndex));
    // The first escape of a member in a wave stands, with its isPretendingDead; repeats are
    // dropped.
    if (std::none_of(escapees.begin(), escapees.end(), [&](const Escapee& known) { return known.memberId == escapee.memberId; }))
        escapees.push_back({escapee.memberId, escapee.isPretendingDead});
}

void Progress::OnItemDropped(const DropItem* item) {
    if (item && std::find(dropItems.begin(), dropItems.end(), item) == dropItems.end()) dropItems.push_back(item);
}

// Leaves isWaveEnd as it is, so a wave that ended in the same blow still counts as ended. Clearing
// continues keeps this answer from serving for a later defeat.
void Progress::Continue() {
    isBattleFinished = false;
    continues = false;
    isContinueProcess = true;
    ++continueCount;
}

// Too late once it is decided, and too early before anybody sees it.
static bool CanBeLeft(const Model& model) {
    // Relies on the order of the StateId values. Since the callers set isBattleFinished, a second
    // attempt to leave is refused.
    return model.isForView() && !model.progress->isBattleFinished && model.stateId() > StateId::Begin;
}

void Progress::Resign() {
    if (!CanBeLeft(model)) return;
    isResigned = isBattleFinished = true;
    bool isCourse = model.battleType() == BattleType::Ant || model.battleType() == BattleType::Rod;
    model.stateMachine->ChangeState(isCourse ? StateId::Lose : StateId::Resign);
}

bool Progress::SkipTutorial() {
    if (!CanBeLeft(model) || !DataUtility::IsBattleTutorial()) return false;
    isBattleFinished = true;
    model.stateMachine->ChangeState(StateId::End);
    return true;
}

// 0 if the player has more survivors, 1 if equal, 2 if fewer: 3 against 2 gives 0.
int Progress::GetResultTypeBySurvivor() const {
    int own = model.team(TeamId::Player).GetNumberOfSurvivors(), enemies = model.team(TeamId::Enemy).GetNumberOfSurvivors();
    return own > enemies ? 0 : own == enemies ? 1 : 2;
}

int32_t Progress::GetContinueLimit() const {
    const QUEST* quest = canContinue ? Accessor::Quest.Find(Data::LocalData::Instance().temporary->currentSelectedQuestId()) : nullptr;
    // -1 stands in where continuing is impossible or the quest has no row, and is also the floor
    // for the table's values.
    return quest ? std::max<int32_t>(quest->continueLimit, -1) : -1;
}

void Progress::ModifyDeadlineTurn(int32_t difference) {
    // A deadline of 0 stays 0. Others are kept from the current turn up to 9999: on turn 5, a
    // deadline of 10 changed by -8 would be 2 and becomes 5.
    if (deadlineTurn != 0) deadlineTurn = MathUtility::Clamp(WrappingAdd(deadlineTurn, difference), turnCount, 9999);
}

bool Progress::IsTimeOver() const {
    if (model.battleType() != BattleType::Rod || model.battleData->isRodMockBattle) return false;
    // Turns that run again were played in time, but for the last one of a battle that had ended so.
    const BattleSave::Battle* save = model.saveData.get();
    // If the save was read at turn 6, turns 1 to 6 of the rerun cannot time out, and turn 7 is
    // held against the clock only if the saved state was Lose.
    if (model.isSimulated() && (turnCount <= save->turnCountOnRead || save->battleStateId != StateId::Lose)) return false;
    // Uses the server's time, and the moment of expiry itself is still in time.
    return WebNetwork::Utility::NowServerDateTime() >
           WebNetwork::Utility::FromUnixTime(Data::LocalData::Instance().temporary->rodExpiredAt);
}

float Progress::GetElementGainByKillEnemy() const {
    return Constant::Rate(model.battleType() == BattleType::Ant ? BATTLECONSTANT::ElementGainOnKillEnemyOnAntBattle
                                                                : BATTLECONSTANT::ElementGainOnKillEnemy);
}

float Progress::GetElementGainByFriendKilled() const {
    return model.battleType() == BattleType::Ant ? Constant::Rate(BATTLECONSTANT::ElementGainOnFriendKilledOnAntBattle) : 0.0f;
}

}  // namespace Orvane::Battle
