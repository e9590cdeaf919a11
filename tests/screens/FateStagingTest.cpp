// A character's fate opens, and is taken.
#include "Play.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "screens/fate/FateBranchStagingSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"

using namespace Orvane;

TEST(FateStaging, OpensTheRoadsAndLeadsBackToTheQuests) {
    Play play{{"Blank"}};
    play.ComeHome();
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    left.currentSelectedBiographyCharacterId = CHARACTERBASE::EP2_Hero;
    play.GoTo(SCENES::FateBranchPerformance);
    play.Sees("The Two Roads");
    play.Wait(2);
    play.Picture("fate-opens");
    // Nothing is tapped before this: the staging must leave for the quests by itself.
    play.IsAt(SCENES::Quest);
}

TEST(FateStaging, ShowsWhomSomebodyBecomesAndComesToAnEnd) {
    Play play{{"Blank"}};
    play.ComeHome();
    int ends = 0;
    // Each staging that is started owes one call of this callback, so ends counts those that are
    // over, whether they were seen or not.
    auto start = [&] {
        FateBranchStagingSceneScript::StagingStartAsSubScene(CHARACTER::EP2_Hero, CHARACTER::EP2_Hero_law, Owner::Nobody(),
                                                             [&] { ++ends; });
    };
    start();
    play.Wait(1.3f);
    play.Picture("fate-before");
    start();  // one that comes meanwhile is not seen, but ends
    play.Wait(0.1f);
    // The one end so far is that of the second call. The first, which is still playing, brings the
    // count to 2, and the third start brings it to 3.
    EXPECT_EQ(ends, 1);
    play.Wait(2);
    play.Picture("fate-after");
    EXPECT_TRUE(play.Until([&] { return ends == 2; }));
    start();
    play.Wait(6);
    EXPECT_EQ(ends, 3) << "it can be seen again";
}

TEST(FateStaging, TheNextVisitIsNotTakenForOneFromAStory) {
    Play play{{"Blank"}};
    play.ComeHome();
    const auto unit = Data::LocalData::Instance().characters.begin()->second;
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    // Left behind as if a story had led here. The scene must set the base id back to 0 on arrival,
    // or the next visit would find it again.
    left.currentSelectedBiographyCharacterId = unit->baseId();
    left.currentSelectedBiographyCharacterUserId = unit->serverId;
    play.GoTo(SCENES::FateBranch);
    EXPECT_EQ(left.currentSelectedBiographyCharacterId, 0u);
}
