// Keeps a scroll view in its place while something around it moves.
#pragma once

#include "ui/animation/UITweener.h"
#include "ui/lists/ScrollComponents.h"

namespace Orvane {

class TweenScrollHold : public ComponentOf<TweenScrollHold, UITweener> {
public:
    Ref<ScrollPositionHolder> holder;  // none: its own object's

    void Play(bool forward) override {
        SetFactor(0);
        UITweener::Play(forward);
    }

protected:
    void OnCreate() override {
        if (!holder) holder = GetSceneObject()->Get<ScrollPositionHolder>();
    }
    void OnUpdate(float factor, bool isFinished) override {
        if (!holder) return;
        if (isFinished) holder->OverrideScrollPosition();
        holder->SetEnabled(factor < 1 && !isFinished);
    }
    void OnCopied(const CopyMap& copies) override { copies.Follow(holder); }
};

}  // namespace Orvane
