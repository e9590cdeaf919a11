// Adds to a choice of bundles what stories need:
//
//     filter.AddByQuestId(bundles, this, [this] { … }, questId);
#pragma once

#include "story/ScenarioResourceAnalyzer.h"

namespace Orvane {

class ScenarioDownloadFilter : public Object {
public:
    using Bundles = std::shared_ptr<OrderedSet<std::string>>;

    // One list at a time: another one, and an empty one, finish at once. A story that cannot be read adds nothing.
    void Add(Bundles filter, Owner owner, std::function<void()> onFinish, const std::vector<uint32_t>& scenarioIds);
    void AddByQuestId(Bundles filter, Owner owner, std::function<void()> onFinish, uint32_t questId);
    bool isProgress() const { return !analyzeList.empty(); }

private:
    static void AddNeeds(OrderedSet<std::string>& filter, const ScenarioResourceAnalyzer& story);
    std::vector<std::unique_ptr<ScenarioResourceAnalyzer>> analyzeList;
    size_t counter = 0;  // of those that are still read
};

}  // namespace Orvane
