// Packs what the sample game hands out:   bundle_builder LIST CONTENT SOURCE TARGET
//
// The list names each bundle with the kind of download that it belongs to, and the folders of the built content
// that it holds:   {"name": "table.ab", "downloadType": 4, "folders": ["table"], "extension": ".bytes"}
// or single files, by the names of their assets:   "files": {"BoardGuild1.png": "picture/board-guild.png"}
// What is not among the built content is taken from its sources.
// A name with a star stands for many bundles. One for each name in a folder, whose files become one asset:
//     {"name": "*.ab", "each": "picture/figure", "archive": ".figure"}
// or one for each unit, which battles ask for by the unit's numbers:   {"name": "se_*.ab", "each": "unit"}
// or what battles know of all units:   {"name": "battle_units.ab", "each": "battleResource"}
// or one for each element blast that somebody has, by the name that the table of characters gives it:
//     {"name": "*.ab", "each": "blast", "folders": ["blasts"]}
#include "assets/MD5Creater.h"
#include "assets/bundles/AssetBundle.h"
#include "assets/bundles/BundleIndex.h"
#include "assets/bundles/BundleNames.h"
#include "assets/bundles/BundleRecords.h"
#include "core/Json.h"
#include "engine/Files.h"
#include "tables/Character.h"
#include "tables/TableFile.h"
#include "tables/TableList.h"

namespace Orvane {

struct BundleRow {
    std::string name;
    uint32_t downloadType = 0;
    std::vector<std::string> folders;
    Map<std::string, std::string> files;
    std::string extension;  // what the files are called by, in place of their own
    std::vector<std::string> dependencies;
    std::string each, archive;
    std::string appearance, death;  // the timelines with which giants come and go
    Map<std::string, std::string> cameras;  // of those who are seen in their own way
};
RECORD(BundleRow, name, downloadType, folders, files, extension, dependencies, each, archive, appearance, death, cameras);

struct BundleBuild {
    std::string content, source, target;
    BundleManifest manifest;
    BundleIndex index;
    AssetMapFile map;
    DownloadInformationFile downloads;

    std::string Find(const std::string& path) const {
        const std::string built = JoinPath(content, path);
        return std::filesystem::exists(built) ? built : JoinPath(source, path);
    }

    void Write(const std::string& name, const std::map<std::string, std::string>& assets,
               const std::vector<std::string>& dependencies = {}) {
        const std::string bytes = AssetBundle::Pack(assets), key = BundleNames::ToKey(name), hash = MD5Creater::GetMd5(bytes);
        if (!WriteFile(JoinPath(target, key), bytes, false)) throw std::runtime_error(target + " cannot be written");
        if (name == BundleNames::Platform) return;
        index.AddEntry({key, hash, bytes.size()});
        manifest.bundles.push_back({key, hash, {}, {}});
        for (const std::string& other : dependencies) manifest.bundles.back().dependencies.push_back(BundleNames::ToKey(other));
    }

    void Add(const BundleRow& row) {
        if (row.each == "unit") return AddUnits(row);
        if (row.each == "battleResource") return AddBattleResources(row);
        if (row.each == "blast") return AddBlasts(row);
        if (!row.each.empty()) return AddEach(row);
        std::map<std::string, std::string> assets;
        for (const std::string& folder : row.folders)
            for (const auto& entry : std::filesystem::directory_iterator(Find(folder))) {
                if (!entry.is_regular_file()) continue;
                const std::string name =
                    row.extension.empty() ? entry.path().filename().string() : entry.path().filename().string() + row.extension;
                assets[name] = ReadFile(entry.path()).value();
            }
        for (const auto& [name, file] : row.files) assets[name] = ReadFile(Find(file)).value();
        AddBundle(row, row.name, assets);
    }

    void AddEach(const BundleRow& row) {
        std::map<std::string, std::map<std::string, std::string>> groups;
        for (const auto& entry : std::filesystem::directory_iterator(JoinPath(content, row.each)))
            groups[entry.path().stem()][entry.path().filename()] = ReadFile(entry.path()).value();
        for (const auto& [name, files] : groups)
            AddBundle(row, Named(row, name),
                      row.archive.empty() ? files : std::map<std::string, std::string>{{name + row.archive, AssetBundle::Pack(files)}});
    }

    std::shared_ptr<const TableRows> ReadTable(std::string_view name) const {
        const TableInfo& table = *std::ranges::find(TableList(), name, &TableInfo::name);
        return TableFile::Read(ReadFile(JoinPath(content, "table/" + std::string(name))).value(), *table.record, table.isKeyed).rows;
    }

    // What a battle must know of a unit before it makes its figure: that there is one, whose face stands beside the name of
    // what it does, and how a giant comes.
    void AddBattleResources(const BundleRow& row) {
        const auto units = ReadTable("Character");
        std::map<std::string, std::string> assets;
        for (uint32_t i = 0; i < units->GetSize(); ++i) {
            const auto& unit = *static_cast<const CHARACTER*>(units->At(i));
            const std::string name(unit.battleResourceName.View());
            if (name.empty()) continue;
            const bool isGiant = unit.uid / CHARACTER::TypeDevisor >= CHARACTER::TypeMorva;
            const std::string looks = isGiant
                                          ? "\"appearanceResourceName\": \"" + row.appearance + "\", \"deadResourceName\": \"" + row.death
                                          : "\"skillCutInSprite\": \"" + std::string(unit.iconTextureName.View());
            const auto camera = std::ranges::find(row.cameras, name, [](const auto& entry) { return std::string_view(entry.first); });
            const std::string setting =
                camera == row.cameras.end() ? "" : ", \"objectSetting\": {\"cameraTemplate\": \"" + camera->second + "\"}";
            assets[name + ".json"] = "{\"characterId\": \"" + std::to_string(unit.uid) + "\", " + looks + "\"" + setting + "}";
        }
        AddBundle(row, row.name, assets);
    }

    // A file is named after a model, and serves those whose models' names begin with its own.
    void AddBlasts(const BundleRow& row) {
        const auto units = ReadTable("Character");
        std::map<std::string, std::string> blasts;
        for (const auto& entry : std::filesystem::directory_iterator(Find(row.folders.at(0))))
            for (uint32_t i = 0; i < units->GetSize(); ++i) {
                const auto& unit = *static_cast<const CHARACTER*>(units->At(i));
                if (!unit.elementBlastResourceName.View().empty() &&
                    unit.modelResourceName.View().starts_with(entry.path().filename().string()))
                    blasts[std::string(unit.elementBlastResourceName.View())] = ReadFile(entry.path()).value();
            }
        for (const auto& [name, text] : blasts) AddBundle(row, Named(row, name), {{name + ".txt", text}});
    }

    void AddUnits(const BundleRow& row) {
        const auto units = ReadTable("Character"), bases = ReadTable("CharacterBase");
        std::set<std::string> names;
        for (uint32_t i = 0; i < units->GetSize(); ++i) {
            const auto& unit = *static_cast<const CHARACTER*>(units->At(i));
            const auto* base = static_cast<const CHARACTERBASE*>(bases->Find(unit.baseId));
            const uint32_t related = base && base->relatedBaseId ? base->relatedBaseId : unit.baseId;
            char numbers[32];
            const bool isSound = row.name.starts_with("se_");
            std::snprintf(numbers, sizeof numbers, "%06u_%02u", isSound ? related : unit.uid / 100, unit.uid % 100);
            names.insert(numbers);
            if (isSound) names.insert(std::string(numbers, 6));
        }
        for (const std::string& name : names)
            AddBundle(row, Named(row, name), {{Named(row, name) + ".json", "{\"characterId\": \"" + name + "\"}"}});
    }

    static std::string Named(const BundleRow& row, const std::string& name) {
        return std::string(row.name).replace(row.name.find('*'), 1, name);
    }

    void AddBundle(const BundleRow& row, const std::string& name, const std::map<std::string, std::string>& assets) {
        for (const auto& [asset, bytes] : assets) {
            const size_t dot = std::min(asset.rfind('.'), asset.size());
            map.resources.push_back({asset.substr(0, dot), asset.substr(dot), map.resources.size() + 1, name});
        }
        downloads.kinds.push_back({row.downloadType, {name}});
        Write(name, assets, row.dependencies);
    }
};

}  // namespace Orvane

int main(int count, char** words) {
    using namespace Orvane;
    if (count != 5) return std::fprintf(stderr, "usage: bundle_builder LIST CONTENT SOURCE TARGET\n"), 2;
    try {
        std::string error;
        auto rows = JsonMapper::ToObject<std::vector<BundleRow>>(ReadFile(words[1]).value_or(""), &error);
        if (!rows) throw std::runtime_error(error);
        BundleBuild build{words[2], words[3], words[4], {}, {}, {}, {}};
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
