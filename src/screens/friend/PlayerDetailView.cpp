#include "screens/friend/PlayerDetailView.h"

#include "core/TransitionController.h"
#include "engine/Log.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

void PlayerDetailView::Open(const NwoUserProfile&, std::function<void()>) {
    Pending("shows a player's profile");
    TransitionController::ShowNotAvailable();
}
void PlayerDetailView::Open(const NwoFriendProfile&, Owner, std::function<void(int32_t)>) {
    Pending("shows another player's profile");
    TransitionController::ShowNotAvailable();
}
void PlayerDetailView::PlayInAnimation() { Pending("brings a player's profile back"); }
void PlayerDetailView::SetSelectedCharacter(InputCharacterState, const Data::Character&) { Pending("shows the chosen unit in a player's profile"); }

}  // namespace Orvane
