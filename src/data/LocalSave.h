// The client's small store on the device: identity, options, what screens remember, what an interrupted
// battle needs. Values are texts; nothing reaches the device until `Save`.
#pragma once

#include "core/Singleton.h"
#include "data/LocalSaveKey.h"

namespace Orvane::Data {

class LocalSave : public Singleton<LocalSave> {
public:
    LocalSave();
    ~LocalSave();

    static bool HasKey(LocalSaveKey key);
    static void Delete(LocalSaveKey key);  // the copy in the preferences stays, as with `DeleteAll`
    static void DeleteAll();
    static void DeleteBackup();
    static bool Save();  // false: the device holds what it held before

    // What does not parse reads as 0 or false; an absent key as its default.
    static std::string GetString(LocalSaveKey key);
    static int32_t GetInt(LocalSaveKey key);
    static uint32_t GetUint(LocalSaveKey key);
    static bool GetBool(LocalSaveKey key) { return GetInt(key) == 1; }
    static float GetFloat(LocalSaveKey key);

    static void SetString(LocalSaveKey key, std::string value);
    static void SetInt(LocalSaveKey key, int32_t value) { SetString(key, std::to_string(value)); }
    static void SetUint(LocalSaveKey key, uint32_t value) { SetString(key, std::to_string(value)); }
    static void SetBool(LocalSaveKey key, bool value) { SetString(key, value ? "1" : "0"); }
    static void SetFloat(LocalSaveKey key, float value);

    static const LocalSaveSetting& GetSetting(LocalSaveKey key);

private:
    struct Store;
    static Store& TheStore() { return *Instance().store; }
    std::unique_ptr<Store> store;
};

}  // namespace Orvane::Data
