/*
 * Tells which tutorial phase the player is in and of what kind it is, and saves phases. A phase
 * running in TutorialSystemManager takes precedence; with none, the id kept in LocalSave stands in
 * for it. The predicates then compare rows of the phase table.
 */
#include "data/DataUtility.h"
#include "data/Growth.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/TutorialSystemManager.h"
#include "tables/Accessor.h"
#include "tables/Tutorial.h"

namespace Orvane::DataUtility {
namespace {

using Data::LocalSave;
using Data::LocalSaveKey;

using Phase = TUTORIALPHASEID;

uint32_t RunningPhase() { return Singleton<TutorialSystemManager>::Instance().nowPhaseId; }
const TUTORIALPHASEID& Row(uint32_t phaseId) { return RowOrEmpty(Accessor::TutorialPhaseId, phaseId); }

// An unchanged id returns early, which spares the save.
void SavePhase(LocalSaveKey key, uint32_t phaseId) {
    if (LocalSave::GetInt(key) == int64_t(phaseId)) return;
    LocalSave::SetUint(key, phaseId);
    LocalSave::Save();
}

}  // namespace

uint32_t GetTutorialPhase() {
    uint32_t running = RunningPhase();
    return running ? running : uint32_t(LocalSave::GetInt(LocalSaveKey::TutorialPhaseId));
}

// Only the two fate branch phases count as running here; during any other tutorial the id saved
// under the separate key is returned.
uint32_t GetFateBranchTutorialPhase() {
    uint32_t running = RunningPhase();
    bool isFateBranch = running == Phase::Ep2_FirstHeroFateBranchPhaseId || running == Phase::Ep2_FirstHeroFateBranchPhaseId_2;
    return isFateBranch ? running : uint32_t(LocalSave::GetInt(LocalSaveKey::FateBranchTutorialPhaseId));
}

bool IsFirstTutorial(uint32_t phaseId) { return Row(phaseId).tutorialType == TUTORIALENUMERATION::TutorialType_First; }
bool IsAntTutorial(uint32_t phaseId) { return Row(phaseId).tutorialType == TUTORIALENUMERATION::TutorialType_Ant; }

bool IsPrologueTutorial() {
    uint32_t phase = GetTutorialPhase();
    // Phase 0 means no tutorial and is ruled out before its row is looked up.
    return phase && IsFirstTutorial(phase) && Row(phase).mainPhase <= Phase::PrologueLastPhase;
}

// The type is compared as well, so equal main phases of different tutorial types do not match.
bool MatchTutorialMainPhaseId(uint32_t phaseId1, uint32_t phaseId2) {
    return Row(phaseId1).mainPhase == Row(phaseId2).mainPhase && Row(phaseId1).tutorialType == Row(phaseId2).tutorialType;
}

// A phase that is merely saved matches too, as GetTutorialPhase falls back to it when nothing
// runs.
bool MatchRunningTutorialMainPhaseId(uint32_t phaseId) {
    uint32_t phase = GetTutorialPhase();
    return phase && MatchTutorialMainPhaseId(phase, phaseId);
}

bool IsBattleTutorialFirst() { return MatchRunningTutorialMainPhaseId(Phase::BattlePhaseId); }
bool IsBattleTutorialSecond() { return MatchRunningTutorialMainPhaseId(Phase::Battle2PhaseId); }
bool IsMorvaBattleTutorial() { return MatchRunningTutorialMainPhaseId(Phase::MorvaBattlePhaseId); }
bool IsQuestTutorial() { return MatchRunningTutorialMainPhaseId(Phase::QuestPhaseId); }
bool IsBattleTutorial() {
    return IsBattleTutorialFirst() || IsBattleTutorialSecond() || MatchRunningTutorialMainPhaseId(Phase::Ep1_PrologueBattle1PhaseId) ||
           MatchRunningTutorialMainPhaseId(Phase::Ep1_PrologueBattle2PhaseId);
}

void SaveTutorialPhaseId(uint32_t phaseId) { SavePhase(LocalSaveKey::TutorialPhaseId, phaseId); }
void SaveFateBranchTutorialPhaseId(uint32_t phaseId) { SavePhase(LocalSaveKey::FateBranchTutorialPhaseId, phaseId); }

// 0 in the row means that no other phase is set to return to, so the phase itself is given back.
uint32_t GetInterruptedReturnPhaseId(uint32_t phaseId) {
    uint32_t phase = Row(phaseId).interruptedReturnPhaseId;
    return phase ? phase : phaseId;
}

bool IsEpisode1TutorialCleared() { return Data::LocalData::Instance().IsTutorialFinished(Phase::Finished); }

}  // namespace Orvane::DataUtility
