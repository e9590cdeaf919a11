// Whom the guild war lists: how far each has come, and which giant somebody is.
#include "Challenge.h"
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/MessageUtility.h"
#include "engine/Clock.h"
#include "scenes/GranWarsCommonMenu.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;

// Follows a player of the sample game into a guild war battle and opens the list of teams, which
// must show the rank and character name of the first enemy Morva. The entry comes before the clock
// is moved on to the battles, and the expected text is taken from the scene's own data.
TEST(GranWarsMembers, AreToldByRankAndGiant) {
    GoToEntry();
    Play play({"Agreement"});
    play.ComeHome();
    StartDownloads(play);
    EnterWar();
    play.Wait(1);
    GoToBattles(BattleType::GranWars);
    play.GoTo(SCENES::GranWarsMain);
    play.Wait(2);
    if (play.Shows("Skip")) play.SkipStory();
    play.Wait(1);
    play.Tap(UIElement::GranWarsCommonMenu::Btn_Content_Round, 0);
    play.IsAt(SCENES::GranWarsFight);
    play.Wait(25);  // both sides are introduced
    auto& fight = *Global::sceneController().FindSceneBase<GranWarsFightSceneScript>(SCENES::GranWarsFight);
    const auto& morvas = fight.uiData.currentRoundData.enemyMorvaDataList;
    // Without a Morva on the other side there would be nothing at index 0 to compare.
    ASSERT_FALSE(morvas.empty());
    play.Tap("Teams");
    play.Wait(1);
    play.Picture("war-everybody");
    play.Sees("Rank " + std::to_string(morvas[0]->playerRank));
    play.Sees(MessageUtility::GetCharacterName(morvas[0]->mainMorwaCharacterID));
    Clock::Run();
}
