// Up to three answers that the reader chooses from.
#pragma once

#include "story/ScenarioParts.h"

namespace Orvane {

class ScenarioBranch : public ScenarioUIParts {
public:
    using ScenarioUIParts::ScenarioUIParts;
    static constexpr int BranchMax = 3;

    void Initialize() override { Close(); }
    void Open(const std::vector<std::string>& answers);
    void Selected(uint64_t buttonId);  // the first touch counts
    void Close();
    bool IsActive() const { return isActive; }
    int selectedIndex = 0;

private:
    int visit = 0;  // the end of an earlier one counts for nothing
    bool isActive = false, isChosen = false;
};

}  // namespace Orvane
