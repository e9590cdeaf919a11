/*
 * Counts time only while something waits: each update moves the timer on and calls what is due,
 * and once the list is empty timer and stack time go back to 0.
 */
#include "ui/widgets/OnTimeCallbackController.h"

namespace Orvane::UI {

void OnTimeCallbackController::Add(float time, std::function<void()> callback) {
    if (callback) entries.push_back({time, std::move(callback)});
}

void OnTimeCallbackController::Stack(float waitTime, std::function<void()> callback, bool isStackStart) {
    if (!callback) return;
    stackTime = (isStackStart ? timer : stackTime) + waitTime;
    Add(stackTime, std::move(callback));
}

void OnTimeCallbackController::Reset() {
    entries.clear();
    timer = stackTime = 0;
}

void OnTimeCallbackController::Update(float deltaTime) {
    if (entries.empty()) return;
    timer += deltaTime;
    // It goes backwards, so erasing an entry moves none still to be visited, and what a callback
    // adds waits for the next update.
    for (size_t i = entries.size(); i-- > 0;) {
        if (i >= entries.size() || entries[i].time >= timer) continue;  // a callback may reset all
        const auto callback = std::move(entries[i].callback);
        entries.erase(entries.begin() + std::ptrdiff_t(i));
        callback();
    }
    if (entries.empty()) Reset();
}

}  // namespace Orvane::UI
