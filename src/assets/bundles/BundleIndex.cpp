/*
 * Keeps a list of bundles as lines of name, hash and size, separated by tabs. Loading parses each
 * line, skips what does not pass and leaves `RequestWriteFile` unset. Changes to the entries set
 * it, and `Save` writes the enciphered text only then, to the path from which `LoadFromFile` reads
 * it.
 */
#include "assets/bundles/BundleIndex.h"

#include "assets/Cryption.h"
#include "assets/bundles/BundleNames.h"
#include "engine/Files.h"
#include "engine/ParseNumber.h"

namespace Orvane {
namespace {

std::string GetPath(const std::string& folder) { return JoinPath(folder, BundleNames::ToEncryptString("manifest")); }

}  // namespace

std::string BundleIndex::Entry::ToString() const { return name + '\t' + hash + '\t' + std::to_string(size); }

std::optional<BundleIndex::Entry> BundleIndex::Entry::TryParse(std::string_view line) {
    std::vector<std::string_view> fields;
    for (auto field : std::views::split(line, '\t')) fields.emplace_back(field.begin(), field.end());
    // The name becomes part of a path in `LoadFromMemory`, so it must be a plain file name.
    if (fields.size() != 3 || !IsPlainFileName(fields[0])) return {};
    std::optional<Entry> entry({std::string(fields[0]), std::string(fields[1])});
    const bool isHash = entry->hash.size() == 32 && entry->hash.find_first_not_of("0123456789abcdef") == std::string::npos;
    if (!isHash || entry->hash.find_first_not_of('0') == std::string::npos) return {};
    // Space around the number is dropped, so lines ending in "\r\n" parse as well: "120\r" gives
    // 120.
    std::string_view size = fields[2];
    while (!size.empty() && std::isspace(uint8_t(size.front()))) size.remove_prefix(1);
    while (!size.empty() && std::isspace(uint8_t(size.back()))) size.remove_suffix(1);
    const auto bytes = ParseNumber<uint64_t>(size);
    if (!bytes) return {};
    entry->size = *bytes;
    return entry;
}

BundleIndex BundleIndex::LoadFromMemory(std::string_view text, const std::string& folder) {
    BundleIndex index;
    for (auto line : std::views::split(text, '\n')) {
        auto entry = Entry::TryParse(std::string_view(line.begin(), line.end()));
        if (!entry || (!folder.empty() && !std::filesystem::is_regular_file(JoinPath(folder, entry->name)))) continue;
        // Of two lines with the same name the later one counts.
        index.entries[entry->name] = *entry;
    }
    return index;
}

BundleIndex BundleIndex::LoadFromFile(const std::string& folder) {
    std::string text = ReadFile(GetPath(folder)).value_or("");
    Cryption::DecryptBytesWithCalcHash(text);
    return LoadFromMemory(text, folder);
}

void BundleIndex::Save(const std::string& folder) {
    // Clears the flag while testing it, so a second call with no change in between writes nothing.
    if (!std::exchange(RequestWriteFile, false)) return;
    std::string text = GetEntryData();
    Cryption::EncryptBytesWithOutHash(text);
    WriteFile(GetPath(folder), text, false);  // what it lacks is fetched again
}

void BundleIndex::AddEntry(const Entry& entry) {
    // Name and hash decide: a known pair is not stored again, even with another size, and causes
    // no write.
    if (IsEqual(entry.name, entry.hash)) return;
    entries[entry.name] = entry;
    RequestWriteFile = true;
}

void BundleIndex::DeleteEntry(const std::string& name) {
    if (entries.Remove(name)) RequestWriteFile = true;
}

void BundleIndex::DeleteAll() {
    entries.Clear();
    RequestWriteFile = true;
}

bool BundleIndex::IsEqual(const std::string& name, std::string_view hash) const {
    const Entry* entry = entries.Find(name);
    return entry && entry->hash == hash;
}

std::string BundleIndex::GetEntryData() const {
    std::string text;
    // The last line break leaves an empty piece when the text is split again; `TryParse` rejects
    // it, as it has one field instead of three.
    for (const auto& [name, entry] : entries) text += entry.ToString() + '\n';
    return text;
}

}  // namespace Orvane
