// The script of the boot scene: brings the client up, asks for the title, and from then on moves the
// services forward that have no scene of their own.
#pragma once

#include "core/SceneBase.h"

namespace Orvane {

class RootSceneScript : public SceneBase {
public:
    static constexpr int DefaultFrameRate = 60;

protected:
    void OnPreAwake() override;
    void OnPostAwake() override;
    void OnStart() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers}; }
    void OnFinalize() override;
};

}  // namespace Orvane
