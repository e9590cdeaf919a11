// How the league has ended, and what it is worth.
#include "Play.h"
#include "data/PlayerStatus.h"
#include "engine/Clock.h"
#include "scenes/RodResult.h"
#include "screens/rod/RodRankRewardDialogSceneScript.h"
#include "screens/rod/RodResultSceneScript.h"
#include "screens/rod/RodSeasonResultDialogSceneScript.h"
#include "tables/System.h"

using namespace Orvane;

// Opens the dialogs that tell how a match or a season ended, feeds them results made by hand, and
// reads the texts they show. No match is played for it: what a page should say follows from the
// numbers set in the test. Where a dialog takes a callback, a counter shows that it runs once,
// after the last page and not between pages.
TEST(RodSeasonResult, TellsOneSeasonAfterTheOther) {
    Play play{{"Blank"}};
    play.ComeHome();
    int closed = 0;
    RodSeasonResultDialogSceneScript::OpenSeasonResultDialog({{2000301, 1, 3}, {2000301, 2, 7}}, Owner::Nobody(), [&] { ++closed; });
    play.Sees("rank 3");
    play.Wait(0.5f);
    play.Picture("season");
    play.Back();
    play.Sees("rank 7");
    EXPECT_EQ(closed, 0);
    play.Wait(0.5f);
    play.Tap("OK");
    play.Wait(0.5f);
    EXPECT_EQ(closed, 1);
    // With nothing to tell, the callback runs before the call returns: no frame passes until the
    // count is read.
    RodSeasonResultDialogSceneScript::OpenSeasonResultDialog({}, Owner::Nobody(), [&] { ++closed; });
    EXPECT_EQ(closed, 2);
}

TEST(RodRankReward, MarksTheLeagueOfTheGuild) {
    Play play{{"Blank"}};
    play.ComeHome();
    NwoRodGuildInfo guild;
    guild.league = 2;
    guild.score = 7200;
    RodRankRewardDialogSceneScript::Open(guild);
    play.Sees("7,200 pt");
    play.Sees("30,000 pt or more");
    play.Wait(0.5f);
    play.Picture("leagues");
}

TEST(RodResult, LeadsTheGuildThroughTheLeagues) {
    Play play{{"Blank"}};
    play.ComeHome();
    NwoRodRewardResult result;
    // Assigning a fresh value replaces all that the member held, so it comes before its fields are
    // filled.
    result.result = NwoRodResult();
    result.result.status = 1;
    result.result.guild_gain_point = 38;
    result.result.opponent_guild_gain_point = 25;
    result.result.guild = result.result.opponent_guild = NwoRodGuild();
    result.result.guild.guild_info = NwoRodGuildInfo{71, "The Kettle Watch", 1, 12, 15200, 3, 10000100, 1000102, 2000103, 0, 0, true};
    result.result.opponent_guild.guild_info = NwoRodGuildInfo{72, "Lantern Street", 2, 0, 11000, 2, 10000300, 1000104, 2000102, 0, 0, true};
    result.defeat_count = 21;
    result.defense_point = 17;
    // The sum of 21 for attacks and 17 for defence, and the same 38 that the guild gained above.
    result.total_point = 38;
    result.reward_num = 120;
    result.boost_reward_num = 12;
    result.attack_mvp = NwoRodMVPInfo{1, "Wren", 9, 3};
    result.prev_league = 1;
    result.post_league = 3;
    result.prev_score = 4000;
    result.post_score = 15200;
    result.prev_rank = 5;
    result.season_battle_point = 4321;

    // The climb runs from 0 to 1 over the leagues between the previous and the new one: from 1 to
    // 3, the middle is league 2.
    const RodLeagueClimb climb(result);
    EXPECT_EQ(climb.GetPlace(0).league, 1u);
    EXPECT_EQ(climb.GetPlace(0.5f).league, 2u);
    EXPECT_EQ(climb.GetPlace(1).league, 3u);
    // The gauge stops at 1, however far the score of 15200 exceeds the league.
    result.post_league = 1;  // whose points are few for what the guild has
    EXPECT_EQ(RodLeagueClimb(result).GetPlace(1).gauge, 1);
    result.post_league = 3;

    NwoBoostInfo campaign;
    campaign.boost_category = ENUMERATION::BoostCategoryRod;
    campaign.end_date = Clock::UnixSeconds() + 3600;
    // The effect counts in thousandths: 500 is shown as +50%.
    campaign.boost_effect_list =
        List<NwoBoostEffect>(std::vector<NwoBoostEffect>{{1, ENUMERATION::BoostEffectCategoryRodRewardGuild, 500}});
    Singleton<Data::PlayerStatus>::Instance().boostInfoList = List<NwoBoostInfo>(std::vector<NwoBoostInfo>{campaign});

    int closed = 0;
    RodResultSceneScript::Open(result, Owner::Nobody(), [&] { ++closed; });
    play.Sees("VICTORY");
    play.Sees("9 (3)");
    play.Wait(1);
    play.Picture("league-match");
    play.Tap("Campaign");
    play.Sees("League guild rewards +50%");
    play.Wait(1);
    play.Picture("league-campaign");
    play.Back();
    play.Wait(1);
    play.Tap("Next");
    play.Sees("4,321");
    play.Wait(0.5f);
    play.Picture("league-season");
    // Back leads on to the next page here, just as the button would, so no result is skipped.
    play.Back();
    play.Sees("Promoted!");
    play.Sees("Unranked");
    // No new rank was set, so it is 0. Taken as a number, it would look like a rise of five places
    // from rank 5.
    play.SeesNot("+5");
    play.Wait(3);
    play.Picture("league-promoted");
    play.Tap("OK");
    play.Wait(0.5f);
    EXPECT_EQ(closed, 1);
}
