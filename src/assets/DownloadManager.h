// Which bundles are fetched, and when: in runs that hold a screen up, behind a dialog that names their size,
// or beside the game. Runs follow one another.
#pragma once

#include "core/Ordered.h"
#include "core/Steps.h"
#include "engine/Object.h"

namespace Orvane {

class DownloadManager : public Object {
public:
    using Callback = std::function<void()>;
    using Filter = std::function<void(OrderedSet<std::string>& bundleNames)>;

    // The first callback comes last, when the downloaded tables and texts are in use; the other one as soon as
    // the bundles are there.
    void StartDownload(Callback onPostDownloadFinished, uint32_t downloadType, Callback onDownloadFinished = {});
    void SetDownloadFileFilter(Filter filterCallback) { filter = std::move(filterCallback); }  // for the next run
    void OpenDownloadSizeConfirmDialog(Callback onFinish, uint32_t downloadType) {
        AddTask(WaitDownloadConfirmDialog(std::move(onFinish), downloadType));
    }
    Steps WaitDownloadConfirmDialog(Callback onFinish, uint32_t downloadType);
    void InitializeResourceSystem(Callback onFinish) { AddTask(InitializeResourceSystemInternal(std::move(onFinish))); }
    void AddTask(Steps task) { enumeratorControllerSync.Add(std::move(task), enumeratorControllerSync.Count() == 0); }

    void Pause(bool pause);
    void CancelResourceRequestAll();

    // Beside the game.
    bool StartDownloadCharacter(uint32_t characterUId);
    bool StartDownloadSymbol(uint32_t uid);
    bool IsDownloadAsyncComplete() const { return downloadHashAsync.empty(); }

    // Of the bundles that are being fetched.
    int downloadMaxCount = 0, downloadedNowCount = 0;
    float GetProgressByCountPercent() const { return downloadMaxCount ? float(downloadedNowCount) / float(downloadMaxCount) * 100 : 0; }

    void Update();
    void Reset();

private:
    Steps InitializeResourceSystemInternal(Callback onFinish);
    Steps DownloadResource(Callback onPostDownloadFinished, uint32_t downloadType, Callback onDownloadFinished, Filter runFilter);
    Steps Download(std::vector<std::string> names);
    Steps FinishedPostLoad(Callback action);
    void SetHurry(bool isDownloading);
    std::vector<std::string> GetNames(uint32_t downloadType, const Filter& runFilter) const;
    bool StartDownloadInternal(const std::string& bundleName);

    static constexpr int DownloadOneShotMax = 8;
    Filter filter;
    EnumeratorController enumeratorControllerSync{1};
    std::set<std::string> downloadHashAsync;
};

namespace DownloadUtility {

// Start the resource system, then fetch behind the loading screen, if anything is to be fetched.
void LoadingSceneAndOpenConfirmDialog(std::function<void()> onFinishedCallback, uint32_t downloadType);
void LoadingSceneAndDonwload(std::function<void()> onFinishedCallback, uint32_t downloadType);

// Adds the bundle that holds a resource.
void Add(OrderedSet<std::string>& bundleNames, std::string_view resourceName);
void OnAddHoldCharacter(OrderedSet<std::string>& bundleNames);

}  // namespace DownloadUtility

// Tells the analytics when the first download begins and ends, each once.
class SkyledgeAnalyticsDownloadSender {
public:
    enum class State { None, Begin, End };
    void Process(State requestState);

private:
    State currentState = State::None;
};

}  // namespace Orvane
