// Shown while the screen changes: a tip, and how far the change has come.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

// How far the present change of the screen has come.
namespace Loading::Utility {
float GetSceneProgressByPercent();  // 100 when there is none
float GetLoadingTipsProgress();     // 0 … 1, with what it downloads: 0 until that has begun
}  // namespace Loading::Utility

class LoadingTipsSceneScript : public UISceneBase {
protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    float progress = 0;  // never goes back
    bool hasSeenChange = false;
};

}  // namespace Orvane
