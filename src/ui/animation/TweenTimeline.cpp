/*
 * Moves a timeline by setting its time from the tween's factor. Play only rewinds and enables; the
 * first update calls Begin, which shows the root and starts the director, and a finished update
 * either begins again or ends. OnDisable leads to End too, so switching the tween off also hides
 * the root.
 */
#include "ui/animation/TweenTimeline.h"

namespace Orvane {

void TweenTimeline::OnCreate() {
    const auto& children = GetSceneObject()->GetChildren();
    root = children.empty() ? nullptr : children[0];
    if (TimelineDirector* director = timeline.In(*this)) {
        director->isManual = true;
        duration = float(director->GetDuration());
    }
    if (root) root->SetActive(false);
}

void TweenTimeline::Play(bool) {
    SetFactor(0);
    SetEnabled(true);
    isPlaying = false;
}

void TweenTimeline::ResetToBeginning() {
    SetFactor(0);
    SetEnabled(false);
}

void TweenTimeline::OnUpdate(float, bool isFinished) {
    if (!isPlaying) Begin();
    // Begin leaves isPlaying false without a director, so the next line never meets a null one.
    if (!isPlaying) return;
    // With a duration of 4 seconds, a factor of 0.25 sets the time to 1.
    timeline.In(*this)->SetTime(double(duration * GetFactor()));
    if (!isFinished) return;
    if (style == Style::Loop) Begin();
    else End();
}

void TweenTimeline::Begin() {
    if (root) root->SetActive(true);
    TimelineDirector* director = timeline.In(*this);
    if (!director) return;
    isPlaying = true;
    SetEnabled(true);
    SetFactor(0);
    director->Stop();
    director->SetTime(0);
    director->Play();
}

void TweenTimeline::End() {
    if (TimelineDirector* director = timeline.In(*this)) {
        isPlaying = false;
        SetEnabled(false);
        SetFactor(0);
        director->Stop();
        director->SetTime(0);
    }
    if (root) root->SetActive(false);
}

}  // namespace Orvane
