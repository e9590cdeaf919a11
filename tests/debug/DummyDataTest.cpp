/*
 * Starts battles and a story from names held in settings, with no server taking part. The "dummy_"
 * settings are global and are read while the game starts, so the tests set them before making a
 * Play and set them back at the end for the tests that follow. The first test drives a bare battle
 * model by hand and reads it as text. The second goes through the real scene until the player
 * could choose a command, and the last asks for a story that does not exist.
 */
#include "Play.h"
#include "battle/BattleSave.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "debug/BattleText.h"
#include "engine/Clock.h"
#include "engine/Paths.h"
#include "engine/Settings.h"
#include "net/GlobalData.h"
#include "tables/Scenes.h"

namespace Orvane {

// What a developer wrote down stands in for the server; what happens can be read.
TEST(DummyData, ABattleIsFoughtWithoutTheServer) {
    const std::string folder = ContentFolder() + "/../sample/debug/";
    OverrideSetting("dummy_player", folder + "Player.json");
    OverrideSetting("dummy_battle", folder + "Battle.json");
    Play play({"CommonDialog"});
    EXPECT_EQ(GlobalData::Instance().GetUserName(), "Wren");
    EXPECT_EQ(Global::localData().characters.Count(), 4u);
    ASSERT_EQ(Global::localData().parties.size(), 1u);
    EXPECT_EQ(Global::localData().parties[0]->sides[0].GetCharacter(1)->uid, 10000500u);

    Clock::StopAt(1'700'000'000);
    // No scene runs this battle, so the test is its frame loop. It calls Update(0) until the model
    // waits in SelectCommand; the steps to that state need no time to pass.
    Battle::BattleRoot battle;
    EXPECT_EQ(battle.model->battleData->GetBackgroundResourceName(0), "st_00012");
    while (battle.model->stateId() != Battle::StateId::SelectCommand) battle.Update(0);
    // The heading ends in a plain \n and the lines below it in \r\n, and the comparison counts
    // both.
    EXPECT_EQ(BattleText::OfModel(*battle.model), "Model\nstate: SelectCommand\r\nwave:1\r\nturn:1\r\n");

    // Selecting a skill does not start the turn by itself here; the change to RunCommand does. The
    // loop then ends when the turn is over and the model asks for commands again.
    battle.model->team(TeamId::Player).members[0]->skills[0]->Select();
    battle.model->stateMachine->ChangeState(Battle::StateId::RunCommand);
    while (battle.model->stateId() != Battle::StateId::SelectCommand) battle.Update(0);
    // The queue of RunCommand can still be read after that state has been left. Others may have
    // acted in it too, so the attack is found by its skill and not by its place.
    const auto& commands = *battle.commandContainer->GetQueueByState(Battle::StateId::RunCommand);
    auto attack = std::ranges::find(commands, battle.model->team(TeamId::Player).members[0]->skills[0], &Battle::Command::skill);
    // An ASSERT, because the iterator is dereferenced below.
    ASSERT_NE(attack, commands.end());
    const std::string text = BattleText::OfCommand(*attack);
    EXPECT_TRUE(text.starts_with("Command\nevent name: Attack2\r\nskill: ")) << text;
    EXPECT_NE(text.find("timing: Normal\r\nOrvane.Battle.Command.Effect"), std::string::npos) << text;
    EXPECT_NE(BattleText::OfEffects(*attack, 0).find("Effects\n<color=yellow>Orvane.Battle.Command.Effect"), std::string::npos);
    EXPECT_EQ(BattleText::OfCommand(nullptr), "Command\n\n");
    EXPECT_EQ(BattleText::OfEffects(nullptr, 0), "Command.Effects\n\n");
    OverrideSetting("dummy_player", "");
    OverrideSetting("dummy_battle", "");
}

// As `./run --battle NAME` does it.
TEST(DummyData, AnyKindOfBattleOpensAtOnce) {
    const std::string folder = ContentFolder() + "/../sample/debug/";
    OverrideSetting("dummy_player", folder + "Player.json");
    for (const char* name : {"Morva", "Rod"}) {
        SCOPED_TRACE(name);
        // Set anew for each battle, since the one before has used it up. The player's setting
        // serves both.
        OverrideSetting("dummy_battle", folder + name + ".json");
        Play play;
        // Asked again and again while the game starts, so the scene and then its view model may
        // still be null; the order of the checks matters.
        EXPECT_TRUE(play.Until([] {
            auto* scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
            return scene && scene->viewModel && scene->viewModel->stateId() == Battle::StateId::SelectCommand;
        })) << play.Screen();
        // No server hears of its end, and the next battle is the player's own.
        Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle)->viewModel->progress->Resign();
        play.IsAt(SCENES::Title);
        // The test has not touched the setting since the battle began: the game itself let go of
        // it.
        EXPECT_EQ(Setting("dummy_battle"), "");
    }
    OverrideSetting("dummy_player", "");
    OverrideSetting("dummy_battle", "");
}

TEST(DummyData, AStoryThatNobodyWroteLeadsToTheTitle) {
    OverrideSetting("dummy_story", "Nobodys");
    Play play;
    play.IsAt(SCENES::Title);
    OverrideSetting("dummy_story", "");
}

}  // namespace Orvane
