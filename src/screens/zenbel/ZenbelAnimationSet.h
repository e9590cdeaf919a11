// A Zenbel that lives in a place of a screen and shows what it feels. Other screens copy it out of scene 278:
//
//     Borrow<ZenbelSetSceneScript>(SCENES::ZenbelSet, this, [this](ZenbelSetSceneScript& zenbels) {
//         zenbels.Duplicate(GetObject(Node_Room_Place), SceneId, 0).SetZenbelId(zenbel.uid);
//     });
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

class Animator;
enum class ZenbelEmotionType { Hunger, Joy, GreatJoy, Anger, Sad, Happy, Flash, Unique, Num };

class ZenbelAnimationSet : public SubParts {
public:
    ZenbelAnimationSet(UISceneBase& scene, int duplicateIndex);

    void SetZenbelId(uint32_t newZenbelId);  // 0: nobody
    void SetVisible(bool isVisible) const;   // it goes on living

    void PlayEmotionalAnimation(ZenbelEmotionType type) const;  // with its effect and its sound
    void PlayReverseRushAnimation() const;
    void PlayAnimation(std::string_view name) const;
    bool SetHabit(std::string_view motion);  // what it does all the time, once nothing else moves it; answers whether it begins now
    bool IsPlayingAnimation() const;     // does more than that; also while it is not seen
    bool StopAnimation() const;          // false: it is not seen
    bool StopEmotionalAnimation() const;  // and its effect

private:
    Animator* GetAnimator() const;

    uint32_t zenbelId = 0;
    std::string habit;
};

class ZenbelSetSceneScript : public UISubPartsSceneBase<ZenbelAnimationSet> {};

}  // namespace Orvane
