#include "ui/animation/TweenPosition.h"

namespace Orvane {
namespace {

constexpr int OffsetUpdates = 5;

}  // namespace

Vector3 TweenPosition::GetValue() const {
    return worldSpace ? GetSceneObject()->GetPosition() : GetSceneObject()->GetLocalPosition();
}

void TweenPosition::SetValue(Vector3 position) {
    if (worldSpace)
        GetSceneObject()->SetPosition(position);
    else
        GetSceneObject()->SetLocalPosition(position);
}

void TweenPosition::UpdateOffset() {}

void TweenPosition::OnUpdate(float factor, bool) {
    if (IsEnabled() && offsetUpdates > 0) {
        --offsetUpdates;
        UpdateOffset();
    }
    SetValue(offset + Lerp(from, to, factor));
}

void TweenPosition::OnStart() {
    Step();
    offsetUpdates = OffsetUpdates;
}

void TweenPosition::ResetToBeginning() {
    ValueTween::ResetToBeginning();
    ScreenChange();
}

void TweenPosition::ScreenChange() {
    UpdateOffset();
    if (IsEnabled()) SetValue(to + offset);
    offsetUpdates = OffsetUpdates;
}

}  // namespace Orvane
