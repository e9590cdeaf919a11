/*
 * Lets other screens use the profile page without handling its scene. Both Open methods go through
 * Use, which borrows the scene and fills the page once it is there; the remaining calls look for a
 * loaded page and do nothing, or answer false, when there is none.
 */
#include "screens/friend/PlayerDetailView.h"

#include "core/Owned.h"
#include "screens/friend/PlayerDetailSceneScript.h"
#include "tables/Scenes.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {

static PlayerDetailSceneScript* FindPage() {
    return Global::sceneController().FindSceneBase<PlayerDetailSceneScript>(SCENES::PlayerDetail);
}

static void Use(UISceneBase* owner, std::function<void(PlayerDetailSceneScript& page)> open) {
    if (!owner) return;
    const auto lock = EventSystemController::Instance().Lock("PlayerDetailView");  // until it is there
    Borrow<PlayerDetailSceneScript>(SCENES::PlayerDetail, owner, [owner, open = std::move(open), lock](PlayerDetailSceneScript& page) {
        // A page already on show keeps its contents and owner; the new request is dropped, and its
        // `onOpen` is not called.
        if (page.IsShown()) return;
        page.ownerSceneId = owner->sceneId;
        open(page);
    });
}

void PlayerDetailView::Open(std::function<void()> onOpen) {
    Use(owner.Get(), [onOpen = std::move(onOpen)](PlayerDetailSceneScript& page) {
        page.OpenOwn();
        if (onOpen) onOpen();
    });
}

void PlayerDetailView::Open(const NwoFriendProfile& profile, Owner listener, std::function<void(int32_t)> onFollowed) {
    // The profile is captured by value, because the page may arrive after the caller's record is
    // gone.
    Use(owner.Get(), [profile, tell = Owned(std::move(listener), std::move(onFollowed))](PlayerDetailSceneScript& page) {
        page.OpenOther(profile, tell);
    });
}

bool PlayerDetailView::IsAnyShown() {
    const auto* page = FindPage();
    return page && page->IsShown();
}

void PlayerDetailView::PlayInAnimation() {
    if (auto* page = FindPage()) page->PlayInAnimation();
}

void PlayerDetailView::SetSelectedCharacter(InputCharacterState place, const Data::Character& character) {
    if (auto* page = FindPage()) page->SetSelectedCharacter(place, character);
}

}  // namespace Orvane
