// The sky behind the first choices of a new game. It opens step by step.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class BackGroundTutorialSceneScript : public UISceneBase {
public:
    enum class AnimType { On_01, On_02, On_03, On_04, On_05 };
    void PlayAnim(AnimType animType);  // and all steps before it
};

}  // namespace Orvane
