/*
 * Runs one fade at a time: the state names the current or last one, and a flag tells whether it
 * still runs. Callbacks queue under the state they wait for. Start plays the animation, and
 * Finish, called at its end, runs that queue and then the fade that was put off.
 */
#include "ui/basic/FadeController.h"

#include "engine/Guard.h"

namespace Orvane {

void FadeController::Initialize(SceneObject* newRoot, UIElementObject fade) {
    if (isInitialized()) return;
    root = newRoot;
    element = fade;
}

void FadeController::Deactive() {
    if (root) root->SetActive(false);
    element.SetActive(false);
}

void FadeController::Fade(Request request, Callback onFinished) {
    if (!isInitialized()) return;
    if (onFinished) waiting[request.state].push_back(std::move(onFinished));
    if (state != request.state) {
        if (runs) next = std::move(request);
        else Start(request);
    } else if (!runs) {
        Finish();
    }
}

void FadeController::Start(const Request& request) {
    state = request.state;
    runs = true;
    if (root) root->SetActive(true);
    element.SetActive(true);
    element.SetColor(request.color);
    element.PlayAnimation(request.animId, this, [this] { Finish(); });
}

void FadeController::Finish() {
    runs = false;
    // The list is taken out first, since a callback may ask for another fade and so add to it.
    for (const Callback& callback : std::exchange(waiting[state], {})) Guarded("What follows a fade", callback);
    // The callback of this request is already queued, so an empty one is passed.
    if (const auto request = std::exchange(next, {})) Fade(*request, {});
}

}  // namespace Orvane
