#include "screens/friend/PlayerDetailView.h"

#include "core/TransitionController.h"
#include "engine/Log.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

void PlayerDetailView::Open(const NwoUserProfile&) {
    Pending("shows a player's profile");
    TransitionController::ShowNotAvailable(this, [this] {
        if (auto* screen = dynamic_cast<IPlayerDetail*>(owner.Get())) screen->OnPressReturnButton();
    });
}
void PlayerDetailView::PlayInAnimation() { Pending("brings a player's profile back"); }
void PlayerDetailView::SetSelectedCharacter(InputCharacterState, const Data::Character&) { Pending("shows the chosen unit in a player's profile"); }

}  // namespace Orvane
