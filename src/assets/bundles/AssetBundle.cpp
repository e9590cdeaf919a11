/*
 * Reads and writes bundles as zip archives through libzip. `Open` and `FromBytes` hand an open
 * archive to the private constructor, which maps short lower-case names to places in it. `Find`
 * turns a requested name into the full entry name through that map, and `Read` takes this full
 * name and returns the content. `Pack` builds an archive in memory, in the form `FromBytes` opens.
 */
#include "assets/bundles/AssetBundle.h"

#include <zip.h>

namespace Orvane {
namespace {

constexpr uint64_t LargestAsset = uint64_t(1) << 28;

// Drops folders and lowers ASCII letters: "UI/Icon.PNG" gives "icon.png". Without a slash, npos +
// 1 is 0 and the whole name stays.
std::string ToKey(std::string_view name) {
    std::string key(name.substr(name.find_last_of("/\\") + 1));
    for (char& c : key)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return key;
}

}  // namespace

AssetBundle::AssetBundle(std::unique_ptr<std::string> bytes, zip* archive) : bytes(std::move(bytes)), archive(archive, &zip_discard) {
    const zip_int64_t count = zip_get_num_entries(archive, 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(archive, zip_uint64_t(i), 0);
        if (!name) continue;
        const std::string key = ToKey(name);
        places.emplace(key, uint64_t(i));
        // "icon.png" can be found as "icon" too. `emplace` keeps what is there, so of two entries
        // with the same key the first in the archive wins.
        places.emplace(key.substr(0, key.rfind('.')), uint64_t(i));
    }
}

std::shared_ptr<AssetBundle> AssetBundle::Open(const std::string& path) {
    zip* archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
    return archive ? std::shared_ptr<AssetBundle>(new AssetBundle(nullptr, archive)) : nullptr;
}

std::shared_ptr<AssetBundle> AssetBundle::FromBytes(std::string bytes) {
    // libzip does not copy this buffer. On the heap the string keeps its address when `kept` is
    // moved into the bundle.
    auto kept = std::make_unique<std::string>(std::move(bytes));
    zip_source_t* source = zip_source_buffer_create(kept->data(), kept->size(), 0, nullptr);
    zip* archive = source ? zip_open_from_source(source, ZIP_RDONLY, nullptr) : nullptr;
    if (!archive) {
        // The archive takes over the source only when it opens; otherwise it must be freed here.
        if (source) zip_source_free(source);
        return nullptr;
    }
    return std::shared_ptr<AssetBundle>(new AssetBundle(std::move(kept), archive));
}

std::vector<std::string> AssetBundle::GetAssetNames() const {
    std::vector<std::string> names;
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    for (zip_int64_t i = 0; i < count; ++i)
        if (const char* name = zip_get_name(archive.get(), zip_uint64_t(i), 0)) names.emplace_back(name);
    return names;
}

std::string AssetBundle::Find(std::string_view assetName) const {
    auto found = places.find(ToKey(assetName));
    const char* name = found == places.end() ? nullptr : zip_get_name(archive.get(), found->second, 0);
    return name ? name : "";
}

std::string AssetBundle::Read(const std::string& foundName) const {
    zip_stat_t about;
    const zip_int64_t place = zip_name_locate(archive.get(), foundName.c_str(), 0);
    // The size is checked before memory for it is taken: 1 << 28 allows up to 268435456 bytes.
    if (place < 0 || zip_stat_index(archive.get(), zip_uint64_t(place), 0, &about) != 0 || !(about.valid & ZIP_STAT_SIZE) ||
        about.size > LargestAsset)
        throw std::runtime_error("Breakage Data: " + foundName);
    std::string data(about.size, '\0');
    std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive.get(), zip_uint64_t(place), 0), &zip_fclose);
    // The check sum is compared at the end of the file, which only a further read reaches.
    char end;
    // The further read must give 0: a negative result is an error, and 1 means more data than the
    // stated size.
    if (!file || zip_fread(file.get(), data.data(), data.size()) != zip_int64_t(data.size()) || zip_fread(file.get(), &end, 1) != 0)
        throw std::runtime_error("Breakage Data: " + foundName);
    return data;
}

std::string AssetBundle::Pack(const std::map<std::string, std::string>& assets) {
    auto check = [](bool done) {
        if (!done) throw std::runtime_error("a bundle cannot be packed");
    };
    zip_source_t* packed = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    check(packed);
    // `zip_close` gives up the archive's hold on the source; this second one keeps it readable
    // until `zip_source_free`.
    zip_source_keep(packed);
    zip* archive = zip_open_from_source(packed, ZIP_TRUNCATE, nullptr);
    check(archive);
    for (const auto& [name, data] : assets) {
        const zip_int64_t place =
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, data.data(), data.size(), 0), ZIP_FL_ENC_UTF_8);
        check(place >= 0);
        // The time of packing would make the bytes differ from run to run; the order is already
        // fixed by the map.
        constexpr time_t AlwaysTheSame = 631152000;
        zip_file_set_mtime(archive, zip_uint64_t(place), AlwaysTheSame, 0);
    }
    check(zip_close(archive) == 0);
    check(zip_source_open(packed) == 0);
    zip_source_seek(packed, 0, SEEK_END);
    std::string bytes(size_t(zip_source_tell(packed)), '\0');
    zip_source_seek(packed, 0, SEEK_SET);
    check(zip_source_read(packed, bytes.data(), bytes.size()) == zip_int64_t(bytes.size()));
    zip_source_close(packed);
    zip_source_free(packed);
    return bytes;
}

}  // namespace Orvane
