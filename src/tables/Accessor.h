// Every master table: `Accessor::Skill[uid]`. How rows are read stands in tables/Table.h; include the
// records that you use.
#pragma once

#include "core/Singleton.h"
#include "tables/IndexedTables.h"

namespace Orvane {

namespace TableNumber {
enum {
#define TABLE(Kind, name, record) name,
#include "tables/List.inc"
#undef TABLE
    Count
};
}  // namespace TableNumber

class Accessor : public Singleton<Accessor> {
public:
#define TABLE(Kind, name, record) static constexpr Kind<struct record> name{TableNumber::name};
#include "tables/List.inc"
#undef TABLE

    enum class LoadType { Resources, AssetBundle };  // what ships inside the client, what was downloaded

    static void Load(LoadType source);    // once
    static void Reload(LoadType source);  // always; downloaded tables arrive later, each replacing its rows
    static bool IsLoadComplete();
    static bool IsValidateInstance() { return Instance().isLoaded; }

    // Takes a table's file, as if it had been downloaded. False: it is unusable, and the player will be told.
    bool Attach(int table, std::string_view file);

    // Set by the resource system: finds a downloaded file by its name and hands over its bytes, now or later.
    using OnAsset = std::function<void(std::string_view bytes)>;
    std::function<void(const std::string& name, OnAsset onFinished)> requestAsset;

    // Called once for each unusable table, also for those found before anyone could tell the player.
    void SetReport(std::function<void()> tellPlayer);

    Accessor();
    ~Accessor();
    Accessor(const Accessor&) = delete;

private:
    struct Loaded;
    void LoadAll(LoadType source);
    void Replace(int table, std::shared_ptr<const TableRows> rows);
    void Fail(int table, std::string_view reason);

    std::shared_ptr<Loaded> loaded;
    const TableRows* const* before;
    bool isLoaded = false;
    std::function<void()> report;
    int unreported = 0;
};

}  // namespace Orvane
