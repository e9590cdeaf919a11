// Whose story begins, before the first one of a quest of their own (scene 241).
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class BiographyTitleSceneScript : public UISceneBase {
public:
    void Play(uint32_t questId, Owner owner, std::function<void()> onFinished);

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    enum class Phase { Hidden, In, Waits, Out } phase = Phase::Hidden;
    std::function<void()> whenOver;
    float left = 0;  // seconds that it stays
    uint32_t jingleSheet = 0;
};

}  // namespace Orvane
