// Which bundles there are, with the hash of their content and their size: one list of the content server, and
// one of what the device holds. A text with a line for each.
#pragma once

#include "core/Ordered.h"

namespace Orvane {

class BundleIndex {
public:
    struct Entry {
        std::string name;  // enciphered
        std::string hash;  // 32 hexadecimal digits, not all zero
        uint64_t size = 0;
        std::string ToString() const;
        static std::optional<Entry> TryParse(std::string_view line);
    };

    // Lines that say nothing sensible are skipped, and with a folder those whose bundle is not there.
    static BundleIndex LoadFromMemory(std::string_view text, const std::string& folder = "");
    static BundleIndex LoadFromFile(const std::string& folder);
    void Save(const std::string& folder);  // when it has changed

    void AddEntry(const Entry& entry);
    void DeleteEntry(const std::string& name);
    void DeleteAll();
    bool IsEqual(const std::string& name, std::string_view hash) const;
    const Entry* Find(const std::string& name) const { return entries.Find(name); }
    std::string GetEntryData() const;
    int Count() const { return entries.Count(); }

    bool RequestWriteFile = false;

private:
    OrderedMap<std::string, Entry> entries;
};

}  // namespace Orvane
