/*
 * Swaps one character picture for another while loads may still be under way. Show clears the
 * slot, takes the new request number and starts a load; Clear alone also makes pending loads
 * stale.
 */
#include "screens/common/PictureSlot.h"

#include "assets/CharacterResource.h"
#include "core/Promised.h"

namespace Orvane {

void PictureSlot::Clear() {
    if (picture) picture->Destroy();
    picture = nullptr;
    isLoading = false;
    ++request;
}

void PictureSlot::Show(SceneObject* place, uint32_t uid, Kind kind, std::function<void(SceneObject* picture)> onShown) {
    using Sprites = std::shared_ptr<const Sprite>;
    Clear();
    isLoading = true;
    auto show = [this, now = request, place = Ref(place), onShown = std::move(onShown)](Sprites loaded) {
        // After a first Show the number is 1, after a second 2; the first picture then arrives
        // with 1 and is dropped, without a call to its onShown.
        if (now != request) return;
        isLoading = false;
        picture = CharacterResource::CreateWholeTextureObject(std::move(loaded), place.Get());
        if (onShown) onShown(picture.Get());
    };
    const auto arrived = Promised(this, std::move(show), Sprites());  // also for whom has no such picture
    switch (kind) {
        case Whole: return CharacterResource{uid}.RequestWholeTexture(this, arrived);
        case Party: return CharacterResource{uid}.RequestPartyTexture(this, arrived);
        case Top: return CharacterResource{uid}.RequestTopTexture(this, arrived);
        case Zenbel: return ZenbelResource{uid}.LoadWholeTexture(this, arrived);
    }
}

}  // namespace Orvane
