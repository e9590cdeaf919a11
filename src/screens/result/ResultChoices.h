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

    void Setup(const ResultData& newData);
    void Ask();  // closes with the answer
    void Update(float deltaTime) override;

private:
    void AskToRestart();
    void Restart();
    void ConfirmRestart();
    void RequestOpenSupportPlayerProfile();
    void RequestFollowSupport();
    void FollowBtnStatusUpdate(int32_t followState);

    ResultSceneScript& screen;
    const ResultData* data = nullptr;  // its screen's
    const std::shared_ptr<PlayerDetailView> profile;
    std::optional<NwoFriendProfile> friendProfile;
    bool isFriendProfileRequested = false;
};

}  // namespace Orvane
