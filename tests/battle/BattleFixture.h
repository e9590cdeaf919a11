// Battles on tables of a test's own: two teams in a line, without a screen.
//     auto battle = Start({.player{{.attack = 200}}, .waves{{{.hp = 500}}}});
//     Play(*battle);
//     EXPECT_EQ(StateId::End, battle->model->stateId());
#pragma once

#include "TableRows.h"
#include "TestFolder.h"
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/Simulator.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "core/Singleton.h"
#include "data/Battle.h"
#include "tables/Factor.h"
#include "tables/Skill.h"

namespace Orvane::Battle {

// Skills of the fixture's table.
enum : uint32_t { NormalAttack = 1, TwoHits, AttackAll, StagedAttack, StagedAttack2, StagedAttack3, CostlyAttack, Blast, OwnSkills = 100 };

struct Unit {
    uint32_t uid = 10000101;  // of fire; 02 of water, 03 of air, 04 of earth
    int32_t hp = 1000;
    int32_t attack = 100;
    int32_t defense = 0;
    int32_t agility = 100;
    std::vector<uint32_t> skills{NormalAttack};
    std::vector<uint32_t> factors{};
    std::shared_ptr<Data::MorvaPart> morvaPart = nullptr;
};
using Units = std::vector<Unit>;

struct Fight {
    Units player;
    std::vector<Units> waves;
    Units playerBackup{}, enemyBackup{};
    BattleType type = BattleType::Quest;
    int32_t continueKey = 0;
    int32_t deadlineTurn = 0;
    uint32_t seed = 5489;
};

class BattleFixture : public testing::Test {
protected:
    BattleFixture();
    ~BattleFixture() override;

    // What the row does not say is that of an attack without limits.
    void AddSkill(SKILL row);
    void AddFactor(FACTOR row);
    void AddCondition(BATTLECONDITION row);
    void SetConstant(uint32_t uid, int32_t value);
    std::shared_ptr<Data::Party> MakeParty(const Units& field, const Units& backup = {});
    std::unique_ptr<BattleRoot> Start(const Fight& setup);
    static Unit Part(int32_t index, Unit unit = {.hp = 9999, .skills{}});  // of a giant, whose main part is the first

    // The same battle from what was recorded of it.
    std::unique_ptr<BattleRoot> Resume(const BattleSave::Battle& save);

    // Until the model waits for someone.
    static void Run(BattleRoot& battle);
    // Every member takes its first skill that it can; then the turn runs.
    static void PlayTurn(BattleRoot& battle);
    static void Play(BattleRoot& battle, int maxTurns = 100);

    // A mirror that has caught up, and the means to take it on.
    static std::unique_ptr<Simulator> Follow(BattleRoot& battle);
    static void ExpectAgreement(const BattleRoot& battle, bool alsoOnSkills = true);

    static Character& Member(const BattleRoot& battle, TeamId team, int index) {
        return *battle.model->team(team).members.at(size_t(index));
    }
    // The commands of a state that nobody has taken yet.
    static std::vector<Command*> Commands(const BattleRoot& battle, StateId state = StateId::RunCommand);

    TestFolder folder;
    ManagerStore client;

private:
    std::vector<SKILL> skills;
    std::vector<FACTOR> factors;
    std::vector<BATTLECONDITION> conditions;
    std::map<uint32_t, int32_t> constants;
};

}  // namespace Orvane::Battle
