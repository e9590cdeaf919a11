/*
 * Keeps one battle in memory and in a file, so that an interrupted one can be replayed from its
 * seed and recorded turns. Initialize takes the setup, OnBattleBegin empties the turn list, and
 * Write fills in one turn at a time. After a load, OnRead marks where the recording ended, and the
 * later checks compare against those marks to tell replayed turns from new ones. The player's
 * selections go to LocalSave instead, and must be there before a start request is stored.
 */
#include "battle/BattleSave.h"

#include "assets/FileUtility.h"
#include "battle/DummyData.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/ListUtility.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LocalSaveKey.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "tables/Quest.h"

namespace Orvane {
RECORD(BattleSave::SkillSelection, memberIndex, skillIndex, targetIndex, targetTeam);
RECORD(BattleSave::Turn, isReverseRushed, continueState, isTargetSelected, targetEnemyIndex, commands);
// With one field more or less, here or in what it holds, whoever updates the game in the middle of a battle loses it.
RECORD(BattleSave::Battle, state, randomSeed, waveCount, turnCount, turns, turnCountOnCurrentWave, battleData, partyData, battleStateId,
       isCheatDetected, supportCharacter, retransApiQuestStartJson, destroyList, questLog, resumeCount);
}  // namespace Orvane

namespace Orvane::BattleSave {

using Data::LocalSave;
using Data::LocalSaveKey;

namespace {

// Also the least size when Write enlarges the list: at turn 101 it grows from 100 to 200 entries.
constexpr size_t InitialTurns = 100;

std::string FullPath() { return FileUtility::EncryptPath("battle@Orvane", FileUtility::persistentDataPath()); }

struct CurrentSave {
    std::shared_ptr<Battle> battle;
};

// A file that fails IsSound counts as none, so callers get null or a battle that passed the
// checks.
std::shared_ptr<Battle> Read() {
    auto battle = FileUtility::LoadFileWithBinaryFormatter<Battle>(FullPath());
    return battle && battle->IsSound() ? battle : nullptr;
}

bool IsWhole(const std::shared_ptr<Data::Party>& party) {
    if (!party || !party->startingSide()) return false;
    for (const Data::Side& side : party->sides)
        if (ListUtility::Contains(side.memberData, nullptr)) return false;
    return true;
}

}  // namespace

// Never null. The first source that answers is kept for good, and later loads and clears change
// that object in place, so references to it hold.
std::shared_ptr<Battle> Battle::Current() {
    auto& current = Singleton<CurrentSave>::Instance().battle;
    if (!current) current = DummyData::CreateBattle();
    if (!current) current = Read();
    if (!current) current = std::make_shared<Battle>();
    return current;
}

// Reads the file afresh and leaves Current alone. A start request passes whatever battleId is,
// since it may have no battle data yet; any other save must match a battleId that is not 0.
std::shared_ptr<Battle> Battle::Load(uint32_t battleId) {
    auto battle = Read();
    if (!battle) return nullptr;
    bool isRequest = battle->state >= State::RequestQuestStart;
    return isRequest || (battleId != 0 && battle->id() == battleId) ? battle : nullptr;
}

void Battle::DeleteFile() { FileUtility::Delete(FullPath()); }

void Battle::Delete() {
    // The copy in memory must go as well as the file, else the next Save would write the battle
    // back.
    Current()->Clear();
    DeleteFile();
    LocalSave::Delete(LocalSaveKey::BattleId);
    LocalSave::Delete(LocalSaveKey::BattleType);
    LocalSave::Save();
}

uint32_t Battle::id() const { return battleData ? battleData->id : 0; }

bool Battle::IsSound() const {
    // GetTurn reads slot turn - 1, so a count of 3 with only 2 turns would reach past the end
    // during a replay.
    if (turnCount < 0 || size_t(turnCount) > turns.size()) return false;
    // Without battle data there is nothing further to check, but a running battle cannot do
    // without it.
    if (!battleData) return state != State::Battle;
    return battleData->type >= BattleType::Quest && battleData->type <= BattleType::Rod && !battleData->waves.empty() &&
           IsWhole(partyData) && std::ranges::all_of(battleData->waves, IsWhole, &Data::BattleWave::enemyParty);
}

// A battle that was won or lost still qualifies; of the finished ones only a resigned one is
// turned down.
bool Battle::CanResume() const { return id() != 0 && state != State::Invalid && battleStateId != StateId::Resign && !isCheatDetected; }

void Battle::Initialize(std::shared_ptr<Data::Battle> newBattle, std::shared_ptr<Data::Party> newParty) {
    // Clear would drop the support character, which SaveRequiredDataForRetryQuestStart stored
    // along with the start request.
    auto kept = std::move(supportCharacter);
    Clear();
    supportCharacter = std::move(kept);
    battleData = std::move(newBattle);
    partyData = std::move(newParty);
    state = State::Initialized;
}

// For a mock battle nothing is written, yet true is returned, so callers go on as after a success.
bool Battle::Save() const {
    const bool isMock = battleData && battleData->isRodMockBattle;  // whoever leaves it has lost nothing
    return isMock || FileUtility::SaveFileWithBinaryFormatter(*this, FullPath());
}

void Battle::OnResumeBattle() {
    ++resumeCount;
    Save();
}

bool Battle::SaveWithBattleStateId(StateId stateId) {
    battleStateId = stateId;
    return Save();
}

// --- What the battle needs of the player's selections

bool Battle::SaveRequiredData() {
    const Data::LocalData& player = Global::localData();
    const auto& battle = Current()->battleData;
    LocalSave::SetUint(LocalSaveKey::QuestId, player.temporary->currentSelectedQuestId());
    LocalSave::SetUint(LocalSaveKey::BiographyCharacterId, player.temporary->currentSelectedBiographyCharacterId);
    LocalSave::SetInt(LocalSaveKey::BiographyCharacterServerId, player.temporary->currentSelectedBiographyCharacterUserId);
    LocalSave::SetUint(LocalSaveKey::BattleId, battle ? battle->id : 0);
    // The type is stored only while there is no battle data; otherwise 0 stands here and the id
    // above tells the battle.
    LocalSave::SetInt(LocalSaveKey::BattleType, battle ? 0 : int32_t(player.temporary->battleType));
    LocalSave::SetString(LocalSaveKey::BattleMemberServerIdsLaw, JsonMapper::ToJson(player.temporary->battleMemberServerIdsLaw));
    LocalSave::SetString(LocalSaveKey::BattleMemberServerIdsChaos, JsonMapper::ToJson(player.temporary->battleMemberServerIdsChaos));
    LocalSave::SetString(LocalSaveKey::RodEnemyPlayerName, player.temporary->antEnemeyPlayerName);
    LocalSave::SetUint(LocalSaveKey::RodExpiredAt, uint32_t(player.temporary->rodExpiredAt));
    LocalSave::SetInt(LocalSaveKey::RodEncryptKey, player.temporary->encryptKey);
    return LocalSave::Save();
}

// Counterpart of SaveRequiredData, except that the support character and the starting side come
// from the battle save.
void Battle::LoadRequiredData() {
    Data::LocalData& player = Global::localData();
    auto membersOf = [](LocalSaveKey key) {
        return JsonMapper::ToObject<std::vector<int32_t>>(LocalSave::GetString(key)).value_or(std::vector<int32_t>());
    };
    constexpr uint32_t OldEpisodeOneFinal = 11030500;  // as devices knew it before it had its own number
    const uint32_t quest = LocalSave::GetUint(LocalSaveKey::QuestId);
    const bool isOld = quest == OldEpisodeOneFinal && !Accessor::Quest.HasUIDRecord(quest);  // else another one has it by now
    player.temporary->SetCurrentSelectedQuestId(isOld ? uint32_t(QUEST::EpisodeOneFinal) : quest);
    player.temporary->currentSelectedBiographyCharacterId = LocalSave::GetUint(LocalSaveKey::BiographyCharacterId);
    player.temporary->currentSelectedBiographyCharacterUserId = LocalSave::GetInt(LocalSaveKey::BiographyCharacterServerId);
    player.temporary->supportCharacter = Current()->supportCharacter;
    // Who stood in front does so again, also when the quest is repeated. Parties that fight only once have no number.
    const auto party = player.currentParty(), chosen = Current()->partyData;
    if (party && chosen && chosen->startingSide() && chosen->number == party->number) party->startingSideId = chosen->startingSideId;
    player.temporary->battleMemberServerIdsLaw = membersOf(LocalSaveKey::BattleMemberServerIdsLaw);
    player.temporary->battleMemberServerIdsChaos = membersOf(LocalSaveKey::BattleMemberServerIdsChaos);
    player.temporary->antEnemeyPlayerName = LocalSave::GetString(LocalSaveKey::RodEnemyPlayerName);
    player.temporary->rodExpiredAt = LocalSave::GetUint(LocalSaveKey::RodExpiredAt);
    player.temporary->encryptKey = LocalSave::GetInt(LocalSaveKey::RodEncryptKey);
}

// Leaves the battle file and the member lists alone; the next SaveRequiredData overwrites the
// lists.
void Battle::ClearRequiredData() {
    for (auto key : {LocalSaveKey::QuestId, LocalSaveKey::BiographyCharacterId, LocalSaveKey::BiographyCharacterServerId,
                     LocalSaveKey::BattleId, LocalSaveKey::BattleType})
        LocalSave::Delete(key);
    LocalSave::Save();
    Global::localData().temporary->supportCharacter = nullptr;
}

bool Battle::SaveRequiredDataForRetryQuestStart(State requestState, std::string request) {
    Data::LocalData& player = Global::localData();
    player.SetCurrentPartyIndex(player.currentPartyIndex, true);
    Battle& save = *Current();
    save.supportCharacter = player.temporary->supportCharacter;
    save.partyData = player.currentParty();
    // The selections are written first. Once the request state is in the file, Load accepts it
    // under any battleId, and a retry needs them to be in place.
    if (!SaveRequiredData()) return false;
    save.retransApiQuestStartJson = std::move(request);
    save.state = requestState;
    return save.Save();
}

// --- The finish of a tutorial's quest

void Battle::BeginApiQuestFinish(uint32_t battleId, const List<NwoEnemyDestroy>& destroyed, const NwoQuestLog& log) {
    // A lesson beside the tutorial is forgotten by the next start, which fights such a battle to its end again.
    if (battleId != id() || !DataUtility::IsFirstTutorial(DataUtility::GetTutorialPhase())) return;
    destroyList = destroyed;
    questLog = log;
    // This state lets EndApiQuestFinish know that there is something to take back, so it is stored
    // along with the data for sending the finish again.
    state = State::WaitingBattleFinish;
    Save();
}

void Battle::EndApiQuestFinish() {
    if (state != State::WaitingBattleFinish) return;
    destroyList = nullptr;
    questLog = nullptr;
    // Invalid keeps CanResume from offering the battle, though its data stays.
    state = State::Invalid;
    Save();
}

void Battle::ResumeEndApiQuestFinish() {
    if (DataUtility::IsTutorial()) Delete();
}

// --- While it runs

void Battle::OnBattleBegin(uint32_t seed) {
    randomSeed = seed;
    turns.assign(InitialTurns, {});
    turnCount = 0;
    isInSimulation = false;
    state = State::Battle;
    if (!battleData || battleData->type != BattleType::GranWars) return;
    LocalSave::SetUint(LocalSaveKey::BattleId, id());  // an attack that had not begun to run is given back by the server
    LocalSave::Save();
}

void Battle::OnRead() {
    // Write moves both counters on, so the values at reading are copied for the later comparisons.
    waveCountOnRead = waveCount;
    turnCountOnRead = turnCount;
    isInSimulation = turnCount > 0;
}

void Battle::Write(const Orvane::Battle::Model& model) {
    const auto& progress = *model.progress;
    waveCount = progress.waveCount();
    turnCount = progress.turnCount;
    turnCountOnCurrentWave = progress.turnCountOnCurrentWave;
    while (turns.size() < size_t(turnCount)) turns.resize(std::max(turns.size() * 2, InitialTurns));

    const auto& team = model.team(TeamId::Player);
    Turn turn{.isReverseRushed = team.reverseRushes.isSelected,
              .isTargetSelected = team.isTargetSelected,
              .targetEnemyIndex = team.targetEnemyIndex,
              .commands = {}};
    for (const auto* member : team.membersOnField)  // a broken part acts on
        if (const auto* skill = member->selectedSkill)
            turn.commands.push_back({member->memberIndex, skill->equippedIndex, skill->target ? skill->target->memberIndex : 0,
                                     skill->target ? skill->target->team.id : TeamId::None});
    // Turns count from 1, so turn 3 goes to slot 2, where GetTurn looks for it. turnCount must be
    // at least 1 here; writing a turn again replaces it.
    turns[size_t(turnCount - 1)] = std::move(turn);
}

// Read at turn 5 in TurnEnd, turn 4 is saved in whatever state, turn 5 only for TurnEnd, and turn
// 6 not yet.
bool Battle::IsAlreadySaved(StateId stateId) const {
    return turnCount < turnCountOnRead || (turnCount == turnCountOnRead && stateId == battleStateId);
}

bool Battle::IsJustAfterSimulation(const Orvane::Battle::Progress& progress) const {
    if (isInSimulation) return false;
    // A save at the end of turn 5 resumes when the count has reached 6, one at WipedOut while it
    // is still 5. Once the battle has its outcome, the turn no longer matters.
    switch (battleStateId) {
        case StateId::TurnEnd: return progress.turnCount == turnCountOnRead + 1;
        case StateId::WipedOut: return progress.turnCount == turnCountOnRead;
        case StateId::Win:
        case StateId::Lose:
        case StateId::Resign: return true;
        default: return false;
    }
}

bool Battle::IsInTheMiddleOfWave(const Orvane::Battle::Progress& progress) const { return progress.waveCount() == waveCountOnRead; }

}  // namespace Orvane::BattleSave

namespace Orvane::Global {

BattleSave::Battle& battleSaveData() { return *BattleSave::Battle::Current(); }
// Null without a battle. The pointer is not an owner, so do not keep it past the next Initialize,
// Clear or load.
Data::Battle* battleData() { return battleSaveData().battleData.get(); }
void SetBattleData(std::shared_ptr<Data::Battle> newData) { battleSaveData().Initialize(std::move(newData), localData().currentParty()); }

bool LoadBattleSaveData(uint32_t battleId) {
    auto loaded = BattleSave::Battle::Load(battleId);
    // A failed load leaves an empty battle, not the previous one.
    battleSaveData() = loaded ? *loaded : BattleSave::Battle();
    return loaded != nullptr;
}

}  // namespace Orvane::Global
