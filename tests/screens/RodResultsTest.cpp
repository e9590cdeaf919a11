// How the league has ended, and what it is worth.
#include "Play.h"
#include "screens/rod/RodRankRewardDialogSceneScript.h"
#include "screens/rod/RodSeasonResultDialogSceneScript.h"

using namespace Orvane;

TEST(RodSeasonResult, TellsOneSeasonAfterTheOther) {
    Play play{{"Blank"}};
    play.ComeHome();
    int closed = 0;
    RodSeasonResultDialogSceneScript::OpenSeasonResultDialog({{3, 1, 3}, {3, 2, 7}}, Owner::Nobody(), [&] { ++closed; });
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
