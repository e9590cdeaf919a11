#include "BattleFixture.h"

#include "battle/Simulator.h"
#include "battle/actors/Elements.h"

namespace Orvane::Battle {

// A battle with its mirror, which is asked instead of the model.
class MirrorTest : public BattleFixture {
protected:
    std::unique_ptr<Simulator> Follow(BattleRoot& battle) {
        auto mirror = std::make_unique<ViewModel>(battle);
        mirror->Initialize();
        auto simulator = std::make_unique<Simulator>(*mirror);
        battle.viewModel = std::move(mirror);
        simulator->UpdateAll();
        return simulator;
    }

    static void ExpectAgreement(const BattleRoot& battle) {
        for (TeamId id : {TeamId::Player, TeamId::Enemy}) {
            Team &team = battle.model->team(id), &twins = battle.viewModel->team(id);
            ASSERT_EQ(team.members.size(), twins.members.size());
            EXPECT_EQ(team.elementsList.front()->amounts, twins.elementsList.front()->amounts);
            EXPECT_EQ(team.reverseRushes.level, twins.reverseRushes.level);
            for (size_t i = 0; i < team.members.size(); ++i) {
                Character &member = *team.members[i], &twin = *twins.members[i];
                EXPECT_EQ(member.status->hp, twin.status->hp) << member.ToString();
                EXPECT_EQ(member.isDead, twin.isDead);
                EXPECT_EQ(member.isOnField, twin.isOnField);
                for (size_t k = 0; k < member.skills.size(); ++k) EXPECT_EQ(member.skills[k]->cooldownTurn, twin.skills[k]->cooldownTurn);
            }
        }
        EXPECT_EQ(battle.model->progress->turnCount, battle.viewModel->progress->turnCount);
        EXPECT_EQ(battle.model->progress->waveIndex, battle.viewModel->progress->waveIndex);
    }

    static void PlayTurn(BattleRoot& battle, Simulator& simulator) {
        for (Character* member : battle.viewModel->team(TeamId::Player).membersOnField)
            for (Skill* skill : member->skills)
                if (skill->Select()) break;
        simulator.SendSelection();
        simulator.UpdateAll();
    }
};

TEST_F(MirrorTest, ItFollowsThroughTheWaves) {
    auto battle = Start({.player{{.hp = 9999, .attack = 300}, {.uid = 10000102, .hp = 9999, .skills{CostlyAttack, NormalAttack}}},
                         .waves{{{.hp = 500}, {.uid = 10000104, .hp = 2000}}, {{.hp = 700}, {.hp = 900}}, {{.hp = 3000}}}});
    auto simulator = Follow(*battle);
    for (int turn = 0; turn < 50 && simulator->state == StateId::SelectCommand; ++turn) {
        ExpectAgreement(*battle);
        PlayTurn(*battle, *simulator);
    }
    EXPECT_EQ(StateId::Win, simulator->state);
    EXPECT_EQ(2, battle->viewModel->progress->waveIndex);
}

// While the model stands in the next wave, the mirror still plays how the last one fell.
TEST_F(MirrorTest, TheModelIsAWaveAhead) {
    auto battle = Start({.player{{.attack = 999}}, .waves{{{.hp = 1}}, {{.hp = 9999}}}});
    auto simulator = Follow(*battle);
    Character& dying = Member(*battle, TeamId::Enemy, 0);
    Character* twin = battle->viewModel->team(TeamId::Enemy).members[0];
    twin = battle->viewModel->team(TeamId::Enemy).members[0];
    battle->viewModel->team(TeamId::Player).members[0]->skills[0]->Select();
    simulator->SendSelection();
    Run(*battle);
    EXPECT_EQ(1, battle->model->progress->waveIndex);
    EXPECT_EQ(0, battle->viewModel->progress->waveIndex);
    EXPECT_TRUE(dying.isDead);
    EXPECT_FALSE(twin->isDead);
    simulator->UpdateAll();
    EXPECT_TRUE(twin->isDead);
    ExpectAgreement(*battle);
}

TEST_F(MirrorTest, AnInterruptedBattleEndsAsItWouldHave) {
    Fight fight{.player{{.hp = 4000, .attack = 130}, {.uid = 10000102, .hp = 3000, .skills{CostlyAttack, NormalAttack}}},
                .waves{{{.hp = 3000}, {.uid = 10000104, .hp = 4000}}, {{.hp = 9000}, {.hp = 900}}}, .seed = 77};
    auto battle = Start(fight);
    auto simulator = Follow(*battle);
    std::vector<std::vector<int32_t>> hitPoints;  // of everyone at each turn
    auto read = [](const BattleRoot& root) {
        std::vector<int32_t> all;
        for (const Character* character : root.model->characterController->characters) all.push_back(character->status->hp);
        return all;
    };
    std::vector<BattleSave::Battle> saves;
    while (simulator->state == StateId::SelectCommand && hitPoints.size() < 100) {
        hitPoints.push_back(read(*battle));
        saves.push_back(*battle->model->saveData);
        PlayTurn(*battle, *simulator);
    }
    ASSERT_LT(5u, hitPoints.size());

    for (size_t turn = 1; turn < saves.size(); ++turn) {
        SCOPED_TRACE(turn);
        auto resumed = Resume(saves[turn]);
        auto resumedSimulator = Follow(*resumed);
        EXPECT_FALSE(resumed->model->isSimulated());
        for (size_t i = turn; i < hitPoints.size(); ++i) {
            ASSERT_EQ(hitPoints[i], read(*resumed));
            ExpectAgreement(*resumed);
            PlayTurn(*resumed, *resumedSimulator);
        }
        EXPECT_EQ(simulator->state, resumedSimulator->state);
    }
}

}  // namespace Orvane::Battle
