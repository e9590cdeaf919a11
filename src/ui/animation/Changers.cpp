/*
 * Carries out two changers: one sets a sprite on a single component, the other plays a sound at
 * once or asks again at the end of each frame until its time has come.
 */
#include "ui/animation/Changers.h"

#include "assets/sound/SoundManager.h"
#include "engine/World.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane {

void ChangeSprite::Change() {
    const SceneObject& object = *GetSceneObject();
    Image* image = object.Get<Image>();
    SpriteRenderer* renderer = image ? nullptr : object.Get<SpriteRenderer>();
    if (!image && !renderer) image = object.GetBelow<Image>();
    if (!image && !renderer) renderer = object.GetBelow<SpriteRenderer>();
    // At most one of the two is set here, and a component of its own object comes before one
    // below.
    if (image) image->sprite = to;
    if (renderer) renderer->sprite = to;
}

void ChangeSE::Change() {
    if (!Accessor::IsValidateInstance() || !Accessor::SoundCue.IsRegistered(cueName)) return;
    PlayAt(GetWorld().time + double(delaySeconds));
}

void ChangeSE::PlayAt(double time) {
    if (GetWorld().time >= time) {
        SoundManager::PlaySound(cueName, Clamp01(volume));
        return;
    }
    GetWorld().AtEndOfFrame(this, [this, time] { PlayAt(time); });
}

}  // namespace Orvane
