// Where to after a battle: on, into the same quest again, or to ask others for help. And what to make of whoever helped.
#pragma once

#include "net/records/Player.h"
#include "screens/friend/PlayerDetailView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class ResultSceneScript;
struct ResultData;

class ResultChoices : public UIPartsBase {
public:
    explicit ResultChoices(ResultSceneScript& screen);

    void Setup(std::shared_ptr<const ResultData> newData);
    void Ask();  // closes with the answer
    void Update(float deltaTime) override;

private:
    bool CanCallForHelp() const;  // against a giant; also when the wait for it ends while the player looks on
    void CountDownToRestart(float deltaTime);
    void AskToRestart();
    void Restart();
    void ConfirmRestart();
    void RequestOpenSupportPlayerProfile();
    void RequestFollowSupport();
    void FollowBtnStatusUpdate(int32_t followState);

    ResultSceneScript& screen;
    std::shared_ptr<const ResultData> data;
    const std::shared_ptr<PlayerDetailView> profile;
    std::optional<NwoFriendProfile> friendProfile;
    bool isFriendProfileRequested = false;
    float secondsToRestart = 0;  // by itself; 0: the player decides
    int backKeyPlace = 0;
};

}  // namespace Orvane
