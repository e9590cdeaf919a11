// Who is the hero of this game? The player's first choice.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class CharacterSelectWindow;

class CharacterSelectSceneScript : public UISceneBase {
public:
    void AddFinishedCallback(std::function<void()> callback) { onFinishedCallback.push_back(std::move(callback)); }
    void RequestCharacterSelect(int gender);  // 1: he, 2: she

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUnloadEventPre() override;
    void OnRelease() override;

private:
    void FinishCharacterSelect();

    std::shared_ptr<CharacterSelectWindow> characterSelectWindow;
    std::vector<std::function<void()>> onFinishedCallback;
};

}  // namespace Orvane
