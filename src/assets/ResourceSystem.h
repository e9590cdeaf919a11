// Bundles and the assets in them, asked for by name. A bundle is fetched when it is needed, and closed when
// nobody holds it any more; the assets taken from it stay.
//
// What fails waits for the player: one dialog, whose retry sends everything on its way again.
#pragma once

#include "assets/Asset.h"
#include "assets/bundles/BundleIndex.h"
#include "core/Steps.h"
#include "engine/SceneObject.h"

namespace Orvane {

class AssetBundle;
class AssetBundleManager;
class BundleTransfer;

// One use of a bundle. Test `isSuccess` before taking anything from it.
class Handle {
public:
    int refCount = 1;
    bool isSuccess = false;
    std::string name;   // "message.ab"
    std::string error;

    std::shared_ptr<Asset> GetResource(std::string_view assetName) const;  // none: it has no such asset
    void AddRef() { ++refCount; }
    void Release() { --refCount; }

private:
    friend class ResourceSystem;
    enum class State { Wait, Downloading, Downloaded, Loaded, Failed } state = State::Wait;
    bool downloadOnly = false;
    bool isDownloading = false;  // the bundles' manager counts it
    std::shared_ptr<Asset> builtIn;
    struct Request {
        std::string assetName;
        Owner owner;
        std::function<void(std::shared_ptr<Asset>, const std::string&)> onFinished;
    };
    std::vector<Request> requests;
};

// Keeps bundles open, each once, for whoever lives longer than those who ask for them.
class Resident {
public:
    Resident() = default;
    Resident(const Resident&) = delete;
    ~Resident() { Release(); }
    void AddRef(const std::string& resourceName, const std::shared_ptr<Handle>& handle) {
        if (held.try_emplace(resourceName, handle).second) handle->AddRef();
    }
    void Release() {
        for (auto& [name, handle] : std::exchange(held, {})) handle->Release();
    }

private:
    std::map<std::string, std::shared_ptr<Handle>> held;
};

class ResourceSystem : public Component {
public:
    bool isReady = false;  // it is known which bundles there are
    Steps CoInitialize();

    // Calls back once, now or later: with the asset and no error, or with none and what went wrong.
    using OnFinished = std::function<void(std::shared_ptr<Asset> asset, const std::string& error)>;
    static constexpr std::string_view Cancelled = "The request was cancelled";  // the error of what might have come
    virtual void RequestAsset(Owner owner, std::string_view resourceName, OnFinished onFinished);
    void RequestAsset(Owner owner, uint64_t uniqueId, OnFinished onFinished);

    // Keeps a bundle open until its handle is released. A name without ".ab" is the path of one file or picture that
    // ships inside the client: it is there at once.
    std::shared_ptr<Handle> Request(const std::string& bundleName, Resident* resident = nullptr);
    void CancelRequest(const std::shared_ptr<Handle>& handle, bool forceUnload = false);
    void CancelRequest(const std::string& assetName, bool forceUnload = false);

    bool DownloadOnlyRequest(const std::string& bundleName);  // false: it is there, or on its way
    bool IsDownloaded(const std::string& bundleName) const;
    void CancelDownloadRequestAll();
    static constexpr int DefaultOneShotMax = 2;
    int DownloadOneShotMax = DefaultOneShotMax, LoadOneShotMax = DefaultOneShotMax;  // how many get on in one frame
    void ResetOneShotMax() { DownloadOneShotMax = LoadOneShotMax = DefaultOneShotMax; }

    static int GetResultCode(std::string_view error);
    void OpenErrorDialogAtResource(const std::string& error, std::function<void()> retry);

    // What the device holds of these bundles, or of the bundles that hold these resources.
    std::vector<BundleIndex::Entry> PickupDeleteAssetBundleEntries(const std::vector<std::string>& targetNameList) const;
    void DeleteAsync(const std::string& bundleName);  // enciphered, as in the index
    void DeleteListAsync(const std::vector<BundleIndex::Entry>& entries);
    void DeleteAll();
    void Release();

protected:
    void OnCreate() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts - 1}; }

private:
    Steps Fetch(std::string fileName, std::function<void(std::string data)> use);
    Steps FetchAssetMap();
    void Process();
    void Advance(Handle& handle);
    void Open(Handle& handle);
    void Deliver(Handle& handle);
    void Drop(Handle& handle);
    void DropUnused();
    void Retry();
    Handle& Add(const std::string& bundleName);
    void Join(Handle& handle);

    std::map<std::string, std::shared_ptr<Handle>> handles;  // by bundle
    std::vector<std::shared_ptr<Handle>> downloads, loads;     // in their order
    bool hasOpenErrorDialog = false;
};

}  // namespace Orvane
