// Shown while much is downloaded or deleted: how far that has come, and a small gallery of characters and
// tips to leaf through meanwhile.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class LoadingSceneScript : public UISceneBase {
public:
    // Answers a percentage. None: that of the download manager.
    void SetProgressCalculation(std::function<float()> calculation) { progressCalculation = std::move(calculation); }
    void SetProgressText(std::string_view text);

    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void UpdateProgressBar(float percentage);
    void ShowInfo();
    void ChangeCharacter(bool toLeft);

    std::vector<uint32_t> tips;  // rows of `TipsOnLongLoading`
    size_t current = 0;
    bool isLocked = false;  // until the present change of the character is over
    std::function<float()> progressCalculation;
};

}  // namespace Orvane
