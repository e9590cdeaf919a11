// A sound of an element's own, in place of the one that all controls make.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class UISoundComponent : public ComponentOf<UISoundComponent> {
public:
    enum class PlayTarget { Button, Toggle, EventTrigger, Anim } playTarget = PlayTarget::Button;
    int eventId = 2;  // for `EventTrigger`, the number of the PointerKind
    uint32_t soundCueSheetUid = 0;
    uint32_t soundCueUid = 0;

    void Play(float volume) const;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    bool holdsSheet = false;
};

}  // namespace Orvane
