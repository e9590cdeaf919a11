// How the player's own Morva stands now (scene 31): the situation screen below the raid's header. The way back leads to its
// history.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class RaidProgressSceneScript : public UISceneBase, public IBackButton {
public:
    void OnBackEvent() override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
};

}  // namespace Orvane
