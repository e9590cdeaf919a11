// A bundle: a zip archive of assets. It may be replaced on the device while it is open.
#pragma once

#include "engine/Std.h"

struct zip;

namespace Orvane {

class AssetBundle {
public:
    // None: it is no bundle, or damaged.
    static std::shared_ptr<AssetBundle> Open(const std::string& path);
    static std::shared_ptr<AssetBundle> FromBytes(std::string bytes);
    // The same assets always give the same bytes.
    static std::string Pack(const std::map<std::string, std::string>& assets);

    std::vector<std::string> GetAssetNames() const;
    // By its file name in any case, with or without its extension; empty when there is none.
    std::string Find(std::string_view assetName) const;
    std::string Read(const std::string& foundName) const;  // throws when it is damaged

private:
    AssetBundle(std::unique_ptr<std::string> bytes, zip* archive);
    std::unique_ptr<std::string> bytes;  // of one in memory; must outlast the archive
    std::shared_ptr<zip> archive;
    std::unordered_map<std::string, uint64_t> places;  // by lower-case file name, with and without extension
};

}  // namespace Orvane
