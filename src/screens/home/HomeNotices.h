// What the player is told when they come home, in its order: news, messages, offers, what has been released,
// missions that have been accomplished.
#pragma once

#include "core/DialogTypes.h"
#include "core/Steps.h"
#include "engine/Object.h"

namespace Orvane {

class HomeSceneScript;
struct NwoLoginMessage;

class HomeNotices : public Object {
public:
    static constexpr std::string_view PollingKey = "ShowFirstNotice";  // holds the home polling off meanwhile

    explicit HomeNotices(HomeSceneScript& home) : home(home) {}
    void Start() { visit = std::make_shared<int>(), runner.Add(Run(), false); }
    void Update() { runner.Update(); }
    void Stop() { visit = nullptr, runner.Clear(); }

private:
    Steps Run();
    void EndLessonsOfOtherScreens();
    Steps ShowRoads();
    Steps ShowAll();
    Steps ShowFirstNotices();
    Steps ShowGameMasterNotices();
    Steps ShowLink(std::string url);
    Steps ShowVipDialogs();
    Steps OpenShop();
    Steps ShowTutorials(bool isRaidReleased);
    Steps ShowMissions();
    Steps ShowGuildMissions();
    Steps ShowStoreReview();

    // Each step waits for the one thing that it has opened.
    std::function<void()> Wait();
    Steps WaitForAnswer();
    void Ask(CommonDialogType type, std::string header, std::string text);

    HomeSceneScript& home;
    EnumeratorController runner;
    std::shared_ptr<void> visit;  // until the player goes elsewhere
    bool isWaiting = false;
    DialogButton answer = DialogButton::Negative;
    bool isFirstNoticeShowed = false;
    bool isTutorialAccepted = false;  // it leads elsewhere
};

}  // namespace Orvane
