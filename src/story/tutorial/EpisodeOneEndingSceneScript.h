// The names of all who made the game, when its first episode is over.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class EpisodeOneEndingSceneScript : public UISceneBase {
public:
    // Over the present screen. Who gives `onFinished` unloads the scene there; else it goes by itself.
    static void Play(Owner owner, std::function<void()> onFinished);

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void AskToSkip();
    void OnEnd();

    std::function<void()> onFinished;
    float time = 0;
    bool isPaused = false, isFinalized = false;
};

}  // namespace Orvane
