// Moves its object between two places. The places are meant for a canvas of its reference size; where the
// screen has another shape and the object hangs on an edge, both are moved as far as that edge has moved.
#pragma once

#include "ui/animation/UITweener.h"

namespace Orvane {

class TweenPosition : public ValueTween<TweenPosition, Vector3> {
public:
    TweenPosition() : ValueTween({}) {}
    bool worldSpace = false;

    Vector3 GetValue() const;
    void SetValue(Vector3 position);
    void ResetToBeginning() override;
    void ScreenChange();  // the screen has another shape now
    void RenewOffset() { offsetUpdates = 5; }  // the layout may take some frames to settle

protected:
    void OnUpdate(float factor, bool isFinished) override;
    void OnStart() override;
    virtual Vector3 GetOrigin() const { return {}; }

private:
    void UpdateOffset();
    Vector3 offset;
    int offsetUpdates = 5;
};

// Its two places are counted from `originPosition`.
class TweenOffsetPosition : public ComponentOf<TweenOffsetPosition, TweenPosition> {
public:
    Vector3 originPosition;

protected:
    Vector3 GetOrigin() const override { return originPosition; }
    void OnStart() override { RenewOffset(); }  // its first frame is no step
};

}  // namespace Orvane
