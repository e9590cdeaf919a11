// Loads the master tables. Reading them takes no more than the header with their records: tables/Table.h.
#pragma once

#include "core/Singleton.h"
#include "tables/Table.h"

namespace Orvane::Accessor {

enum class LoadType { Resources, AssetBundle };  // what ships inside the client, what was downloaded

void Load(LoadType source);    // once
void Reload(LoadType source);  // always; downloaded tables arrive later, each replacing its rows
bool IsLoadComplete();
bool IsValidateInstance();

// Set by the resource system: finds a downloaded file by its name and hands over its bytes, now or later.
using OnAsset = std::function<void(std::string_view bytes)>;

class Tables : public Singleton<Tables> {
public:
    Tables();
    ~Tables();
    Tables(const Tables&) = delete;

    void LoadAll(LoadType source);
    // Takes a table's file, as if it had been downloaded. False: it is unusable, and the player will be told.
    bool Attach(int table, std::string_view file);

    std::function<void(const std::string& name, OnAsset onFinished)> requestAsset;

    // Called once for each unusable table, also for those found before anyone could tell the player.
    void SetReport(std::function<void()> tellPlayer);

    bool isLoaded = false;

private:
    struct Loaded;
    friend bool IsLoadComplete();
    void Replace(int table, std::shared_ptr<const TableRows> rows);
    void Fail(int table, std::string_view reason);

    std::shared_ptr<Loaded> loaded;
    const TableRows* const* before;
    std::function<void()> report;
    int unreported = 0;
};

inline Tables& Instance() { return Tables::Instance(); }

}  // namespace Orvane::Accessor
