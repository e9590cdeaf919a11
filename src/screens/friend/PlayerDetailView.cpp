#include "screens/friend/PlayerDetailView.h"

#include "engine/Log.h"
#include "screens/menus/UICommonController.h"

namespace Orvane {

void PlayerDetailView::Open(const NwoUserProfile&, std::function<void()>) {
    Pending("shows a player's profile");
    UICommonController::ShowNotAvailable();
}
void PlayerDetailView::PlayInAnimation() { Pending("brings a player's profile back"); }
void PlayerDetailView::SetSelectedCharacter(InputCharacterState, const Data::Character&) { Pending("shows the chosen unit in a player's profile"); }

}  // namespace Orvane
