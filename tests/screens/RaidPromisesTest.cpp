// What a replay of the player's own giant has a word for, and the missions that sending one out accomplishes.
#include "StartDownloads.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "sample/SampleGame.h"
#include "scenes/MorvaChangeDirection.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/MorvaSituation.h"
#include "tables/Scenes.h"

using namespace Orvane;

// Checks a giant of the player's own from two sides. The first test sends requests straight to the
// sample server: it forms the giant from party 0, moves the clock on and counts entries in the
// replay's log. The second goes through the screens, from the choice of members over the forecast
// to the progress screen, where the mission's stamp has to appear.
TEST_F(SampleGame, AReplayAnnouncesTheRewardAndTheEnd) {
    const Data::Party& party = *Global::localData().parties.at(0);
    ApiRaidCreatemorva create;
    create.request.main_core_user_character_id = party.GetMorvaLeader()->character->serverId;
    create.request.law_core_user_character_id_list = party.sides[0].CreateServerIdList(true);
    create.request.chaos_core_user_character_id_list = party.sides[1].CreateServerIdList(true);
    ASSERT_EQ(Send(create), 0);
    play.server.Change([](Sample::Game& game) { game.players.front().raids.own.level = 1; });  // so it falls early
    Clock::Advance(4 * 3600);
    ApiRaidMorvapreviewhistory history;
    ASSERT_EQ(Send(history), 0);
    const auto& reply = history.response->replace;
    // The giant must have fallen by now, for without its end there would be nothing to announce
    // and the counts below would mean little.
    ASSERT_LE(reply.transform_morva_data.detail_info.main_core_param.hp, 0);
    auto count = [&](const char* key, int32_t value) {
        return std::ranges::count_if(reply.log_list, [&](const NwoMorvaHistory& line) { return *line.preview_info.Find(key) == value; });
    };
    // Exactly one line may carry the bonus: 0 means that it is never announced, 2 that it is
    // announced twice.
    EXPECT_EQ(count("AchievementDefeatCount", reply.target_suppression_bonus), 1)
        << reply.target_suppression_bonus << " are never announced";
    for (const char* part : {"IsDestroyLawCore", "IsDestroyChaosCore"}) EXPECT_EQ(count(part, 1), 1) << part;
}

TEST(RaidMissions, SendingOneOutIsStamped) {
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    play.GoTo(SCENES::RaidTop);
    play.Wait(1);
    play.GoTo(SCENES::RaidChange);
    play.Wait(1);
    play.Tap(UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision);
    play.Wait(1);
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Wait(1);
    play.Tap("Confirm");
    play.Wait(2);
    // The number of touches is not fixed, so it taps until the scene changes or the direction is
    // gone.
    while (Global::sceneController().currentSceneId == SCENES::RaidChange && play.Shows("MorvaChangeDirection")) {
        play.Tap(UIElement::MorvaChangeDirection::Btn_uiMorvaChangeDirection_Touch);
        play.Wait(1);
    }
    play.IsAt(SCENES::RaidProgress);
    play.Wait(3);
    play.Picture("raid-mission-stamped");
    play.Sees("Become a Morva");
    play.Sees("1/1");
    // This closes the stamped mission and must not leave the progress screen.
    play.Back();
    play.Wait(1);
    play.IsAt(SCENES::RaidProgress);
    EXPECT_FALSE(play.Shows("BtnMenu")) << "it has no menu before, either";
}
