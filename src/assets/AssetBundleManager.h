// The bundles of the content server: which there are, which the device holds in their present version, and
// which are open. Whoever needs a bundle also needs those that it depends on, so each is counted once for
// itself and once for every other that holds it.
//
// Names may be plain ("assetmap.ab") or enciphered.
#pragma once

#include "assets/BundleTransfer.h"
#include "assets/bundles/BundleIndex.h"
#include "core/Singleton.h"

namespace Orvane {

class AssetBundle;
struct SpriteAtlas;

class AssetBundleManager : public Singleton<AssetBundleManager> {
public:
    AssetBundleManager();
    ~AssetBundleManager();

    void SetSourceAssetBundleURL(std::string absolutePath, const std::string& resourceVersion);
    std::string GetAssetBundleDownloadingURL(std::string_view fileName) const;
    std::string OverrideBaseDownloadingURL;  // a developer's, in place of the server's

    // Throws when it is damaged. A new one fetches again what is in use and has changed.
    void SetManifest(const AssetBundle& bundle);
    bool Exists(const std::string& name) const { return manifest.contains(ToKey(name)); }  // on the content server

    // Of a bundle that comes in several forms, the first of these is taken.
    std::vector<std::string> ActiveVariants;
    std::string RemapVariantName(const std::string& name) const;

    // Downloads. Each `Download` ends with an `EndDownload`, which gives up what nobody else waits for.
    void Download(const std::string& name);
    void EndDownload(const std::string& name);
    bool IsDownloaded(const std::string& name) const;  // with all that it depends on
    bool IsLatestDownloaded(const std::string& name) const;  // it alone
    std::string GetError(const std::string& name) const;  // why it will not arrive, until it is retried
    void Retry(const std::string& name);
    void Pause(bool pause) { isPaused = pause; }

    // Opening. A bundle that turns out to be damaged counts as never downloaded. Answers what went wrong.
    std::string Load(const std::string& name);
    void Unload(const std::string& name);
    const AssetBundle* GetLoadedAssetBundle(const std::string& name) const;
    int GetReferences(const std::string& name) const;
    void Forget(const std::string& name);

    void Update(float frameTime);
    void ReleaseAll();

    // What to call once its file has been deleted, from any thread and at any time.
    std::function<void()> ForgetLater(const std::string& name) const;

    // By name, who gets an atlas anew when a newer version has been downloaded.
    std::map<std::string, std::function<void(std::shared_ptr<SpriteAtlas>)>> atlasReloads;

    std::vector<std::string> GetDownloadAssetBundleNameArray(uint32_t downloadType) const;  // 0: of all kinds
    bool IsNeedDownloadAssetBundles(uint32_t downloadType) const { return !GetDownloadAssetBundleNameArray(downloadType).empty(); }

    BundleIndex index;        // of the device
    BundleIndex serverIndex;  // for sizes
    float GetDownloadSizeWithMB(const std::vector<std::string>& names) const;

    static constexpr int64_t OneShotFileWriteMaxSize = 64 << 20;  // bytes written in one frame

private:
    struct Known {
        std::string hash;
        std::vector<std::string> dependencies;
    };
    struct Bundle {
        int waiting = 0;  // for its download
        std::string error;
        int32_t retryCount = 0;
        int references = 0;
        std::shared_ptr<AssetBundle> open;
    };
    struct Running {
        std::string name;
        BundleTransfer transfer;
    };
    std::string ToKey(const std::string& name) const;
    std::vector<std::string> WithDependencies(const std::string& name) const;
    void Start(const std::string& key);
    void Finish(Running& download);
    void UseDownloaded(const std::string& plainName);
    const Bundle* Find(const std::string& key) const;

    std::string url;
    std::unordered_map<std::string, Known> manifest;  // the bundles by enciphered name too
    // With their names, by the name before the dot.
    std::unordered_map<std::string, std::vector<std::pair<std::string, std::string>>> variants;
    std::unordered_map<std::string, Bundle> bundles;
    // By the name that was asked for, what each use of it took: a new manifest may name other dependencies.
    using Uses = std::unordered_map<std::string, std::vector<std::vector<std::string>>>;
    Uses downloads, loads;
    static std::vector<std::string> TakeLast(Uses& uses, const std::string& name);
    std::vector<Running> running;
    int64_t writtenNow = 0;
    bool isPaused = false;
    struct Deleted {
        std::mutex mutex;
        std::vector<std::string> names;
    };
    std::shared_ptr<Deleted> deleted = std::make_shared<Deleted>();
};

}  // namespace Orvane
