#include "data/LocalSave.h"

#include "assets/Cryption.h"
#include "assets/FileUtility.h"
#include "assets/Hex.h"
#include "core/Ordered.h"
#include "data/ErrorReport.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"

namespace Orvane::Data {
namespace {

using Values = OrderedMap<LocalSaveKey, std::string>;

LocalSaveKey ParseKey(std::string_view name) {
    for (const LocalSaveSetting& setting : localSaveSettings)
        if (setting.name == name) return setting.key;
    return LocalSaveKey::None;
}

template <class T>
T Parse(std::string_view text) {
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : T{};
}

// The copy of the most valuable keys in the preferences, under enciphered names. It wins over the file.
class Backup {
public:
    void Load() {
        for (const LocalSaveSetting& setting : localSaveSettings) {
            if (!setting.needsBackup) continue;
            std::string name = FileUtility::EncryptString(setting.name);
            std::optional<std::string> value;
            if (preferences.Has(name)) value = Decrypt(preferences.GetString(name));
            entries[setting.key] = {name, value, false};
        }
    }

    void Set(LocalSaveKey key, std::optional<std::string> value) {
        Entry& entry = entries.at(key);
        if (entry.value == value) return;
        entry.value = std::move(value);
        entry.dirty = true;
    }

    void Clear() {
        for (auto& [key, entry] : entries) Set(key, std::nullopt);
    }

    void RestoreTo(Values& values) const {
        for (auto& [key, entry] : entries)
            if (entry.value) values[key] = *entry.value;
    }

    bool Save() {
        bool changed = false;
        for (auto& [key, entry] : entries) {
            if (!entry.dirty) continue;
            if (entry.value) preferences.SetString(entry.name, entry.value->empty() ? "" : FileUtility::EncryptString(*entry.value));
            else preferences.Delete(entry.name);
            entry.dirty = false;
            changed = true;
        }
        return !changed || preferences.Flush();
    }

private:
    struct Entry {
        std::string name;
        std::optional<std::string> value;
        bool dirty = false;
    };

    static std::optional<std::string> Decrypt(const std::string& text) {
        if (text.empty()) return text;
        return Cryption::DecryptBytes(FromHex(text));
    }

    Preferences& preferences = Singleton<Preferences>::Instance();
    std::map<LocalSaveKey, Entry> entries;
};

}  // namespace

// The file is one enciphered text of pairs, key and value, each ended by a NUL; the first pair names the
// format.
struct LocalSave::Store {
    static constexpr std::string_view KeyOfFormatVersion = "FormatVersion";
    static constexpr int CurrentFormatVersion = 1;

    Store() : path(FileUtility::EncryptPath(Setting("application_identifier"), FileUtility::persistentDataPath())) { Load(); }

    void Load() {
        backup.Load();
        if (auto text = FileUtility::LoadEncryptedFile(path)) {
            Read(*text);
            if (values.IsEmpty() && !text->starts_with(KeyOfFormatVersion)) LogError("The local save is damaged");
        }
        backup.RestoreTo(values);
        if (const std::string* profile = values.Find(LocalSaveKey::UserProfileId)) ErrorReport::SetUserIdentifier(*profile);
    }

    void Read(std::string_view text) {
        auto take = [&] {
            std::string_view field = text.substr(0, text.find('\0'));
            text.remove_prefix(std::min(text.size(), field.size() + 1));
            return field;
        };
        bool isFirst = true, hasSuffixes = true;
        while (!text.empty()) {
            std::string_view name = take(), value = take();
            if (std::exchange(isFirst, false) && name == KeyOfFormatVersion) {
                hasSuffixes = Parse<int>(value) == 0;
                continue;
            }
            if (hasSuffixes) name = name.substr(0, name.find('@'));  // of the first format
            if (LocalSaveKey key = ParseKey(name); key != LocalSaveKey::None) values[key] = value;
        }
    }

    bool Save() {
        bool saved = backup.Save();
        std::string text;
        auto add = [&](std::string_view field) { text.append(field).push_back('\0'); };
        add(KeyOfFormatVersion);
        add(std::to_string(CurrentFormatVersion));
        for (auto& [key, value] : values) {
            add(GetSetting(key).name);
            add(value);
        }
        saved &= FileUtility::SaveEncryptedFile(std::move(text), path);
        if (!saved) LogError("The local save could not be written");
        return saved;
    }

    std::string path;
    Values values;
    Backup backup;
};

LocalSave::LocalSave() : store(std::make_unique<Store>()) {}
LocalSave::~LocalSave() = default;

bool LocalSave::HasKey(LocalSaveKey key) { return TheStore().values.Contains(key); }
void LocalSave::Delete(LocalSaveKey key) { TheStore().values.Remove(key); }
void LocalSave::DeleteAll() { TheStore().values.Clear(); }
void LocalSave::DeleteBackup() { TheStore().backup.Clear(); }
bool LocalSave::Save() { return TheStore().Save(); }

std::string LocalSave::GetString(LocalSaveKey key) {
    const std::string* value = TheStore().values.Find(key);
    return value ? *value : std::string(GetSetting(key).defaultValue);
}

int32_t LocalSave::GetInt(LocalSaveKey key) { return Parse<int32_t>(GetString(key)); }
uint32_t LocalSave::GetUint(LocalSaveKey key) { return Parse<uint32_t>(GetString(key)); }
float LocalSave::GetFloat(LocalSaveKey key) { return Parse<float>(GetString(key)); }

void LocalSave::SetString(LocalSaveKey key, std::string value) {
    std::erase(value, '\0');  // it would end the field, and what follows would be pairs of its own
    if (GetSetting(key).needsBackup) TheStore().backup.Set(key, value);
    TheStore().values[key] = std::move(value);
}

void LocalSave::SetFloat(LocalSaveKey key, float value) {
    char digits[32];
    SetString(key, std::string(digits, std::to_chars(digits, std::end(digits), value).ptr));
}

const LocalSaveSetting& LocalSave::GetSetting(LocalSaveKey key) {
    for (const LocalSaveSetting& setting : localSaveSettings)
        if (setting.key == key) return setting;
    throw std::out_of_range("no local save key " + std::to_string(int32_t(key)));
}

}  // namespace Orvane::Data
