// The lobby's first page: which period it is and for how long, the way in, later the rounds, and what they have brought.
#pragma once

#include "screens/granwars/GranWarsRoundList.h"

namespace Orvane {

class BannerManager;
class GranWarsMainSceneScript;

class GranWarsMainTopPage : public UIPartsBase {
public:
    GranWarsMainTopPage(GranWarsMainSceneScript& screen, UISceneBase& scene);
    void Initialize() override;
    void Update(float deltaTime) override;
    void TellRewards();  // unless a story comes first

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowPeriod();
    void ShowEntry();
    void ShowBanner();
    void EnterAlone();
    void EnterRound(int32_t round, GranWarsRoundList::PhaseType phase);
    void TellResult();

    GranWarsMainSceneScript& screen;
    std::shared_ptr<BannerManager> banners;
    int64_t shownSeconds = -1;
};

}  // namespace Orvane
