/*
 * Keeps values as texts by key in memory and mirrors them to the device in two places: one
 * enciphered file and, for the settings that ask for it, enciphered entries in the preferences.
 * Construction reads the backup, then the file, then reconciles the two. After that, getters and
 * setters work on memory alone, and setters hand marked keys to the backup as well. A save writes
 * the preferences first and the file second, and if either fails, a dialog is opened whose answer
 * runs the save again.
 */
#include "data/LocalSave.h"

#include "assets/Cryption.h"
#include "assets/FileUtility.h"
#include "assets/Hex.h"
#include "core/Ordered.h"
#include "core/StorageError.h"
#include "data/ErrorReport.h"
#include "engine/Log.h"
#include "engine/ParseNumber.h"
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

// The copy of the most valuable keys in the preferences, under enciphered names. It wins over the file.
class Backup {
public:
    // Makes an entry for each marked setting, even when the preferences hold nothing for it,
    // because `Set` throws for a key without one. A value that is missing or cannot be deciphered
    // stays absent, so the file's value is used.
    void Load() {
        for (const LocalSaveSetting& setting : localSaveSettings) {
            if (!setting.needsBackup) continue;
            Entry& entry = entries[setting.key];
            entry.name = FileUtility::EncryptString(setting.name);
            if (preferences.Has(entry.name)) entry.value = Decrypt(preferences.GetString(entry.name));
        }
    }

    void Set(LocalSaveKey key, std::string value) { entries.at(key).value = std::move(value); }

    // The entries and their names stay, so the next `Save` still knows what to delete from the
    // preferences.
    void Clear() {
        for (auto& [key, entry] : entries) entry.value.reset();
    }

    // What only one of the two holds, both hold from the next save on.
    void RestoreTo(Values& values) {
        for (auto& [key, entry] : entries) {
            if (entry.value) values[key] = *entry.value;
            else if (const std::string* value = values.Find(key)) entry.value = *value;
        }
    }

    bool Save() {
        // An empty value is written as plain empty text and an absent one is deleted, so a key set
        // to nothing stays distinct from one never set.
        for (auto& [key, entry] : entries) {
            if (entry.value) preferences.SetString(entry.name, entry.value->empty() ? "" : FileUtility::EncryptString(*entry.value));
            else preferences.Delete(entry.name);
        }
        return preferences.Flush();  // writes only what has changed
    }

private:
    struct Entry {
        std::string name;
        std::optional<std::string> value;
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
            // A save without keys still begins with the version field, so an empty map counts as
            // damage only when that field is missing too.
            if (values.IsEmpty() && !text->starts_with(KeyOfFormatVersion)) LogError("The local save is damaged");
        }
        backup.RestoreTo(values);
        if (const std::string* profile = values.Find(LocalSaveKey::UserProfileId)) ErrorReport::SetUserIdentifier(*profile);
    }

    void Read(std::string_view text) {
        // Cuts the next field off the front: "ab\0cd\0" gives "ab" and leaves "cd\0". A last field
        // without its NUL is returned whole, and the minimum keeps the removal within the text.
        auto take = [&] {
            std::string_view field = text.substr(0, text.find('\0'));
            text.remove_prefix(std::min(text.size(), field.size() + 1));
            return field;
        };
        bool hasSuffixes = true;
        if (text.starts_with(KeyOfFormatVersion)) {
            take();
            hasSuffixes = ParseNumber<int>(take()).value_or(0) == 0;
        }
        while (!text.empty()) {
            std::string_view name = take();
            if (hasSuffixes) name = name.substr(0, name.find('@'));  // of the first format
            // Behind an unknown name may stand the next one, where damage has swallowed an end or made one.
            if (LocalSaveKey key = ParseKey(name); key != LocalSaveKey::None) values[key] = take();
        }
    }

    bool Save() {
        bool saved = backup.Save();
        std::string text;
        auto add = [&](std::string_view field) { text.append(field).push_back('\0'); };
        // Must come first, since `Read` tells the format by how the text starts. With Uuid as "ab"
        // the text is FormatVersion, 1, Uuid, ab, each followed by its NUL.
        add(KeyOfFormatVersion);
        add(std::to_string(CurrentFormatVersion));
        for (auto& [key, value] : values) {
            add(GetSetting(key).name);
            add(value);
        }
        saved &= FileUtility::SaveEncryptedFile(std::move(text), path);
        if (!saved) AskForRoom();
        return saved;
    }

    // One dialog for all that could not be written meanwhile.
    void AskForRoom() {
        LogError("The local save could not be written");
        if (!question.expired()) return;
        auto asked = std::make_shared<char>();
        question = asked;
        OpenErrorDialogAtStorage(Owner::Nobody(), [this, asked] {
            // This callback still owns `asked` while it runs, so without the reset a second
            // failure would take the dialog for open and ask nobody.
            question.reset();
            Save();
        });
    }

    std::string path;
    Values values;
    Backup backup;
    std::weak_ptr<void> question;
};

LocalSave::LocalSave() : store(std::make_unique<Store>()) {}
LocalSave::~LocalSave() = default;

bool LocalSave::HasKey(LocalSaveKey key) { return TheStore().values.Contains(key); }
// For a key with a backup this lasts only until the next load, when `RestoreTo` puts the value
// back, unless `DeleteBackup` was called and saved too.
void LocalSave::Delete(LocalSaveKey key) { TheStore().values.Remove(key); }
void LocalSave::DeleteAll() { TheStore().values.Clear(); }
void LocalSave::DeleteBackup() { TheStore().backup.Clear(); }
bool LocalSave::Save() { return TheStore().Save(); }

// The default is for absent keys alone; a key stored as empty text gives empty text. `GetInt` goes
// through here, so VolumeBGM reads as 100 before it is first set.
std::string LocalSave::GetString(LocalSaveKey key) {
    const std::string* value = TheStore().values.Find(key);
    return value ? *value : std::string(GetSetting(key).defaultValue);
}

int32_t LocalSave::GetInt(LocalSaveKey key) { return ParseNumber<int32_t>(GetString(key)).value_or(0); }
uint32_t LocalSave::GetUint(LocalSaveKey key) { return ParseNumber<uint32_t>(GetString(key)).value_or(0); }
float LocalSave::GetFloat(LocalSaveKey key) { return ParseNumber<float>(GetString(key)).value_or(0); }

void LocalSave::SetString(LocalSaveKey key, std::string value) {
    std::erase(value, '\0');  // it would end the field, and what follows would be pairs of its own
    // The backup takes its copy before the value is moved into the map; the other way round it
    // would get a moved-from string.
    if (GetSetting(key).needsBackup) TheStore().backup.Set(key, value);
    TheStore().values[key] = std::move(value);
}

// `to_chars` ignores the locale and writes the shortest text that reads back as the same float. It
// adds no terminator, so the returned pointer marks the end.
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
