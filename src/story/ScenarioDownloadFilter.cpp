/*
 * Starts reading a whole list of stories, adds the bundles they need to a shared set, and calls
 * back once after the last answer. The analyzers are kept in analyzeList until then, which also
 * marks the filter as busy.
 */
#include "story/ScenarioDownloadFilter.h"

#include "assets/DownloadManager.h"
#include "assets/sound/ExternalSound.h"
#include "story/ScenarioUtility.h"

namespace Orvane {

void ScenarioDownloadFilter::Add(Bundles filter, Owner owner, std::function<void()> onFinish, const std::vector<uint32_t>& scenarioIds) {
    // A call made while busy drops its ids: onFinish runs although nothing was added for them.
    if (scenarioIds.empty() || isProgress()) return onFinish();
    counter = scenarioIds.size();
    for (uint32_t id : scenarioIds) {
        analyzeList.push_back(std::make_unique<ScenarioResourceAnalyzer>());
        analyzeList.back()->SetData(id);
    }
    // An answer may come at once, and the last one ends the list.
    for (size_t i = 0; i < scenarioIds.size(); ++i) {
        ScenarioResourceAnalyzer& story = *analyzeList[i];
        story.Analyze(this, [this, &story, filter, owner, onFinish](bool succeeded) {
            if (succeeded) AddNeeds(*filter, story);
            if (--counter > 0) return;
            // Emptied before onFinish, so that the callback may call Add again.
            const auto read = std::exchange(analyzeList, {});  // the story that answers outlives its answer
            // If the owner is gone the set is still filled, but nobody is told.
            if (owner.IsAlive()) onFinish();
        });
    }
}

void ScenarioDownloadFilter::AddByQuestId(Bundles filter, Owner owner, std::function<void()> onFinish, uint32_t questId) {
    Add(std::move(filter), std::move(owner), std::move(onFinish), ScenarioUtility::GetScenarioIdListInQuest(questId));
}

void ScenarioDownloadFilter::AddNeeds(OrderedSet<std::string>& filter, const ScenarioResourceAnalyzer& story) {
    for (const std::string& name : story.requestAssetNames) DownloadUtility::Add(filter, name);
    for (uint32_t sheet : story.requestSoundAssets) {
        const auto names = ExternalSound::TryGetAssetName(sheet);
        // A sheet whose names are not found is passed over; the others still count.
        if (!names) continue;
        DownloadUtility::Add(filter, names->sheet);
        DownloadUtility::Add(filter, names->waveBank);
    }
}

}  // namespace Orvane
