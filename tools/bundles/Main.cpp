// Packs what the sample game hands out:   bundle_builder LIST CONTENT TARGET
//
// The list names each bundle with the kind of download that it belongs to, and the folders of the built content
// that it holds:   {"name": "table.ab", "downloadType": 4, "folders": ["table"], "extension": ".bytes"}
// or single files, by the names of their assets:   "files": {"BoardGuild1.png": "picture/board-guild.png"}
#include "assets/MD5Creater.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleIndex.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Json.h"
#include "engine/Files.h"

namespace Orvane {

struct BundleRow {
    std::string name;
    uint32_t downloadType = 0;
    std::vector<std::string> folders;
    Map<std::string, std::string> files;
    std::string extension;  // what the files are called by, in place of their own
    std::vector<std::string> dependencies;
};
RECORD(BundleRow, name, downloadType, folders, files, extension, dependencies);

struct BundleBuild {
    std::string content, target;
    BundleManifest manifest;
    BundleIndex index;
    AssetMapFile map;
    DownloadInformationFile downloads;

    void Write(const std::string& name, const std::map<std::string, std::string>& assets, const std::vector<std::string>& dependencies = {}) {
        const std::string bytes = AssetBundle::Pack(assets), key = BundleNames::ToKey(name), hash = MD5Creater::GetMd5(bytes);
        if (!WriteFile(JoinPath(target, key), bytes, false)) throw std::runtime_error(target + " cannot be written");
        if (name == BundleNames::Platform) return;
        index.AddEntry({key, hash, bytes.size()});
        manifest.bundles.push_back({key, hash, {}, {}});
        for (const std::string& other : dependencies) manifest.bundles.back().dependencies.push_back(BundleNames::ToKey(other));
    }

    void Add(const BundleRow& row) {
        std::map<std::string, std::string> assets;
        for (const std::string& folder : row.folders)
            for (const auto& entry : std::filesystem::directory_iterator(JoinPath(content, folder))) {
                if (!entry.is_regular_file()) continue;
                const std::string name = row.extension.empty() ? entry.path().filename().string() : entry.path().filename().string() + row.extension;
                assets[name] = ReadFile(entry.path()).value();
            }
        for (const auto& [name, file] : row.files) assets[name] = ReadFile(JoinPath(content, file)).value();
        for (const auto& [name, bytes] : assets) {
            const size_t dot = std::min(name.rfind('.'), name.size());
            map.resources.push_back({name.substr(0, dot), name.substr(dot), map.resources.size() + 1, row.name});
        }
        downloads.kinds.push_back({row.downloadType, {row.name}});
        Write(row.name, assets, row.dependencies);
    }
};

}  // namespace Orvane

int main(int count, char** words) {
    using namespace Orvane;
    if (count != 4) return std::fprintf(stderr, "usage: bundle_builder LIST CONTENT TARGET\n"), 2;
    try {
        std::string error;
        auto rows = JsonMapper::ToObject<std::vector<BundleRow>>(ReadFile(words[1]).value_or(""), &error);
        if (!rows) throw std::runtime_error(error);
        BundleBuild build{words[2], words[3], {}, {}, {}, {}};
        std::filesystem::remove_all(build.target);
        for (const BundleRow& row : *rows) build.Add(row);
        build.Write(AssetMapFile::BundleName, {{AssetMapFile::AssetName, JsonMapper::ToJson(build.map)},
                                               {DownloadInformationFile::AssetName, JsonMapper::ToJson(build.downloads)}});
        build.Write(std::string(BundleNames::Platform), {{BundleManifest::AssetName, JsonMapper::ToJson(build.manifest)}});
        WriteFile(JoinPath(build.target, "assetbundle.index"), build.index.GetEntryData(), false);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", words[1], error.what());
        return 1;
    }
}
