// What brings an interrupted battle back: its setup, its seed and the player's inputs of every turn. The
// battle runs again from them to where it was.
#pragma once

#include "battle/Types.h"
#include "core/Record.h"
#include "net/records/Quest.h"

namespace Orvane::Data {
class Battle;
class Party;
class SupportCharacter;
}  // namespace Orvane::Data

namespace Orvane::BattleSave {

using Orvane::Battle::ContinueState;
using Orvane::Battle::StateId;

enum class State {
    Invalid,
    Initialized,
    MorvaChange,
    ScenarioBeforeBattle,
    ReadyToBattle,
    Battle,
    WaitingBattleFinish,
    // A start request that may have to be sent again.
    RequestQuestStart = 100,
    RequestQuestMorvastart,
    RequestRaidBattlestart,
    RequestQuestRestart,
    RequestQuestMorvarestart,
    RequestAntBattlestart,
    RequestRodBattlestart,
};

struct SkillSelection {
    int32_t memberIndex = 0;
    int32_t skillIndex = 0;
    int32_t targetIndex = 0;
    TeamId targetTeam = TeamId::None;  // none: the skill has no target
};

struct Turn {
    bool isReverseRushed = false;
    ContinueState continueState = ContinueState::None;
    bool isTargetSelected = false;
    int32_t targetEnemyIndex = 0;
    std::vector<SkillSelection> commands;
};

class Battle {
public:
    State state = State::Invalid;
    uint32_t randomSeed = 0;
    int32_t waveCount = 0;
    int32_t turnCount = 0;  // the last one recorded
    std::vector<Turn> turns;
    int32_t turnCountOnCurrentWave = 0;
    std::shared_ptr<Data::Battle> battleData;
    std::shared_ptr<Data::Party> partyData;  // also of a start that was not answered yet: the player has chosen who stands in front
    StateId battleStateId = StateId::None;  // of the view, when it was last written
    bool isCheatDetected = false;
    std::shared_ptr<Data::SupportCharacter> supportCharacter;
    std::string retransApiQuestStartJson;  // holds the session's key: never in logs or dumps
    List<NwoEnemyDestroy> destroyList;
    Maybe<NwoQuestLog> questLog;
    int32_t resumeCount = 0;

    // Not stored.
    int32_t waveCountOnRead = 0, turnCountOnRead = 0;
    bool isInSimulation = false;

    static std::shared_ptr<Battle> Current();  // of this client; read from the file when first asked for
    static std::shared_ptr<Battle> Load(uint32_t battleId);  // none: not that one, or damaged
    static void Delete();  // with what the local save keeps of it
    static void DeleteFile();

    uint32_t id() const;
    bool isBattleFinished() const {
        return battleStateId == StateId::Win || battleStateId == StateId::Lose || battleStateId == StateId::Resign;
    }
    bool IsSound() const;  // what was read may be anything
    bool CanResume() const;

    void Initialize(std::shared_ptr<Data::Battle> newBattle, std::shared_ptr<Data::Party> newParty);
    void Clear() { *this = {}; }
    bool Save() const;
    bool SaveWithBattleStateId(StateId stateId);
    void OnResumeBattle();
    void OnCheatDetect() { isCheatDetected = true; }

    // What the player had selected stands in the local save, from before the start request until the battle is over.
    static bool SaveRequiredData();
    static void LoadRequiredData();
    static void ClearRequiredData();
    // Before a start request is sent; false: it could not be written, so it must not be sent.
    static bool SaveRequiredDataForRetryQuestStart(State requestState, std::string request);

    // The tutorial sends the finish of its quests again after a restart.
    void BeginApiQuestFinish(uint32_t battleId, const List<NwoEnemyDestroy>& destroyed, const NwoQuestLog& log);
    void EndApiQuestFinish();
    static void ResumeEndApiQuestFinish();

    void OnBattleBegin(uint32_t seed);
    void OnRead();
    void Write(const Orvane::Battle::Model& model);  // the turn that was just chosen
    const Turn& GetTurn(int32_t turn) const { return turns.at(size_t(turn - 1)); }
    void OnSimulationEnd() { isInSimulation = false; }
    bool IsAlreadySaved(StateId stateId) const;
    bool IsJustAfterSimulation(const Orvane::Battle::Progress& progress) const;
    bool IsInTheMiddleOfWave(const Orvane::Battle::Progress& progress) const;
};

}  // namespace Orvane::BattleSave
