// Four against four on the sample game, both sides led by the computer. The aims: 5,000 turns a second, a battle of
// 100 turns resumed within 30 ms, and nothing left of a battle that is over.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "battle/Arena.h"
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/Simulator.h"
#include "battle/ai/TeamAI.h"
#include "core/Singleton.h"
#include "data/Battle.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "engine/Paths.h"

using namespace Orvane;
using namespace Orvane::Battle;

namespace {

constexpr int Turns = 100;

// With saves of its own.
struct Client {
    // The managers are declared below but built before this body runs, so the tables are loaded
    // and the save is written with them in place.
    Client() {
        UseStorageFolder((std::filesystem::temp_directory_path() / "orvane-bench").string());
        Accessor::Load(Accessor::LoadType::Resources);
        Data::LocalSave::SetUint(Data::LocalSaveKey::BattleId, 1);
    }
    ManagerStore managers;
};

// Fills the first side from slot 0 on, in the order of the list: four uids take slots 0 to 3. The
// list must not be longer than memberData.
std::shared_ptr<Data::Party> MakeParty(std::initializer_list<uint32_t> uids) {
    auto party = std::make_shared<Data::Party>();
    party->startingSideId = ArmyId::Law;
    size_t slot = 0;
    for (uint32_t uid : uids) {
        auto unit = std::make_shared<Data::Character>(uid, 40, 4, 0);
        unit->EquipSkillAutomatically();
        unit->hpMax = 100'000'000;  // nobody falls
        unit->hp = unit->totalHp();
        party->sides[0].memberData[slot++]->character = std::move(unit);
    }
    return party;
}

// Writes a new battle of one wave into the current save. The BattleRoot has to be made after this.
// The number given to OnBattleBegin is fixed, so every battle begins with the same one.
void Begin() {
    auto battle = std::make_shared<Data::Battle>();
    battle->type = BattleType::Quest;
    battle->id = 1;
    battle->waves.emplace_back();
    battle->waves.back().enemyParty = MakeParty({30000100, 30000200, 30000300, 30000400});
    BattleSave::Battle& save = *BattleSave::Battle::Current();
    save.Initialize(battle, MakeParty({10000300, 10000500, 10000211, 10000800}));
    save.OnBattleBegin(5489);
}

// Steps the model without letting time pass. The loop has no limit of its own and counts on the
// battle coming to the next choice of commands, which is why nobody may fall.
void Run(BattleRoot& battle) {
    while (battle.model->stateId() != StateId::SelectCommand) battle.model->Update(0);
}

// Expects a battle that waits for commands. Changing the state first is what makes Run play the
// turn: in SelectCommand it would return at once.
void PlayTurn(BattleRoot& battle) {
    AI::GetRoot(*battle.model)->GetTeamAIById(TeamId::Player).SelectCommands();
    battle.model->stateMachine->ChangeState(StateId::RunCommand);
    Run(battle);
}

void PlayBattle() {
    Begin();
    BattleRoot battle;
    Run(battle);
    for (int turn = 0; turn < Turns; ++turn) PlayTurn(battle);
}

void PlayTurns(benchmark::State& state) {
    Client client;
    // One battle goes uncounted, so that what is allocated once and then kept is already part of
    // the first reading.
    PlayBattle();
    const size_t before = mallinfo2().uordblks;
    for (auto _ : state) PlayBattle();
    // A rate is divided by the measured seconds: 20 battles of 100 turns in 0.4 s are 5,000 a
    // second.
    state.counters["turns"] = benchmark::Counter(double(state.iterations()) * Turns, benchmark::Counter::kIsRate);
    // Both readings become double before the subtraction, as an unsigned difference would wrap if
    // memory had shrunk.
    state.counters["bytes left"] = (double(mallinfo2().uordblks) - double(before)) / double(state.iterations());
}

void ResumeBattle(benchmark::State& state) {
    Client client;
    PlayBattle();
    // A copy of the save after 100 turns. Each pass puts it back first, so that all resume from
    // the same point.
    const BattleSave::Battle save = *BattleSave::Battle::Current();
    for (auto _ : state) {
        *BattleSave::Battle::Current() = save;
        BattleRoot battle;
        auto mirror = std::make_unique<ViewModel>(battle);
        mirror->Initialize();
        Simulator simulator(*mirror);
        // The simulator keeps working on the same object: the move hands over the pointer and
        // leaves the ViewModel where it is.
        battle.viewModel = std::move(mirror);
        simulator.UpdateAll();
        if (battle.viewModel->progress->turnCount < Turns) state.SkipWithError("it stopped early");
    }
}

BENCHMARK(PlayTurns)->Unit(benchmark::kMillisecond);
BENCHMARK(ResumeBattle)->Unit(benchmark::kMillisecond);

}  // namespace
