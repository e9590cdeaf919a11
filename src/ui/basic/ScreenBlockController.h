// A picture that says "wait" and keeps touches from everything else, shown while somebody asks for it under
// a key. The transition controller decides each frame which block is seen.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

class ScreenBlockController {
public:
    int Order = 0;  // of several blocks, the highest is seen

    void Initialize(UIElementObject block);
    bool IsActive() const { return active; }

    void SetActiveRequest(std::string_view key, bool active) { SetRequest(requests, key, active); }
    void SetSystemActiveRequest(std::string_view key, bool active) { SetRequest(systemRequests, key, active); }
    bool IsRequestActive() const { return !requests.empty() || !systemRequests.empty(); }

    void UpdateActive() { SetActive(IsRequestActive()); }
    void UpdateDeactive() { SetActive(false); }
    void SetActive(bool activate);
    void Reset();

private:
    using Keys = std::set<std::string, std::less<>>;
    static void SetRequest(Keys& keys, std::string_view key, bool active);

    UIElementObject element;
    bool active = false;
    Keys requests, systemRequests;
};

}  // namespace Orvane
