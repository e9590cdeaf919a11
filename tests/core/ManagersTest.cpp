/*
 * Starts a client under Play from the Loading scene, calls one manager through Global or
 * SmutFilter, and then lets frames pass until the effect shows. Play's Until tells whether its
 * condition came true in time, so each wait is an expectation of its own. The tests share no
 * state: each builds its own Play first, because the managers are reached through it.
 */
#include "Play.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/AchievementProgressManager.h"
#include "data/SmutFilter.h"
#include "net/NetworkManager.h"
#include "net/api/Home.h"
#include "screens/achievement/AchievementProgressSceneScript.h"
#include "tables/Scenes.h"
#include "ui/event/ApplicationResumeManager.h"

using namespace Orvane;

TEST(ForbiddenWords, ADialogSaysSo) {
    Play play({"Loading"});
    bool isClosed = false;
    SmutFilter::ShowNGWordDialog(Owner::Nobody(), [&](DialogButton) { isClosed = true; });
    play.Sees("Another Word, Please");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return isClosed; }));
}

TEST(Resume, AsksForTheTimeOnceWhereItMatters) {
    Play play({"Loading"});
    play.SignIn();
    // Goes in after SignIn, since it gives this one answer to whatever request comes, and would do
    // so to those of the sign-in too.
    play.server.interrupt = [](const std::string&, const std::string&) {
        return std::optional(std::pair(200, std::string(R"({"result_code":"7","control_code":3})")));
    };
    ApplicationResumeManager& resume = Global::applicationResumeManager();
    auto asks = [] { return Global::networkManager().HasRequestApi<ApiHomeGetnow>(); };
    resume.RequestGetNowOnCurrentScene(SCENES::Title);
    resume.Update();
    EXPECT_FALSE(asks());
    resume.RequestGetNowOnCurrentScene(SCENES::Home);
    // Title alone asked for nothing above. Here it comes after Home and before Update, and must
    // not take back what Home has asked for.
    resume.RequestGetNowOnCurrentScene(SCENES::Title);
    resume.Update();
    EXPECT_TRUE(asks());
    EXPECT_TRUE(play.Until([&] { return !asks(); }));
    EXPECT_FALSE(Global::networkManager().IsPauseState()) << "nothing waits for the time";
}

TEST(Achievements, LoadTheirPopUp) {
    Play play({"Loading"});
    Global::achievementProgressManager().ShowAchievementProgress({NwoAchievement()});
    Global::achievementProgressManager().LoadSceneOnce();
    EXPECT_TRUE(play.Until([] { return Global::sceneController().IsLoadComplete(SCENES::AchievementProgress, true); }));
    // The script is looked up only once the load is complete; before that there may be no scene to
    // find it in.
    EXPECT_TRUE(Global::sceneController().FindSceneBase<AchievementProgressSceneScript>(SCENES::AchievementProgress));
}
