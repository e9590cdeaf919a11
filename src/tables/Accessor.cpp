/*
 * Fills the game's tables and publishes their rows through one array of pointers, indexed by table
 * number. `LoadAll` takes each file from the client or asks for its download, `Attach` deciphers
 * and parses it, and then `Replace` puts the rows in place or `Fail` reports the table. Downloads
 * may arrive after `LoadAll` has returned, so being loaded and being complete are separate
 * questions.
 */
#include "tables/Accessor.h"

#include "assets/Cryption.h"
#include "core/Record.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/TableList.h"

namespace Orvane {
namespace {

// Stands in for each table that has no rows yet, so that the pointers are not null.
constinit const TableRows noRows;
constinit const auto noTables = [] {
    std::array<const TableRows*, TableNumber::Count> tables{};
    tables.fill(&noRows);
    return tables;
}();

// What ships inside the client is read once, however many clients a process starts.
std::shared_ptr<const TableRows>& BuiltIn(const std::string& path) {
    static std::unordered_map<std::string, std::shared_ptr<const TableRows>> tables;
    // The root is part of the key, so clients with different roots don't share tables. The slot is
    // returned by reference, empty at first, for `LoadAll` to fill.
    return tables[Resources::Root() + "/" + path];
}

// Indexes over the rows of some tables, made anew whenever the rows change.
void LoadTableAdditive(int table) {
    if (table == Accessor::SoundCue.number) Accessor::SoundCue.LoadTableAdditive();
    if (table == Accessor::SoundCueSheet.number) Accessor::SoundCueSheet.LoadTableAdditive();
    if (table == Accessor::SpriteAtlasReleaseSettings.number) Accessor::SpriteAtlasReleaseSettings.LoadTableAdditive();
}

}  // namespace

const TableRows* const* currentTables = noTables.data();

void TableBase::ReportMissing(uint32_t key) const {
    // Key 0 is passed over in silence.
    if (key != 0) LogInfo("Table " + std::string(TableList()[size_t(number)].name) + " has no row " + std::to_string(key));
}

namespace Accessor {

struct Tables::Loaded {
    std::array<const TableRows*, TableNumber::Count> tables = noTables;  // what `owners` holds, for quick reading
    std::array<std::shared_ptr<const TableRows>, TableNumber::Count> owners;
    std::array<bool, TableNumber::Count> isReady{};
};

// Installs its own array and remembers the one before, which the destructor puts back. Instances
// that overlap must therefore end in the reverse order of their creation.
Tables::Tables() : loaded(std::make_shared<Loaded>()), before(std::exchange(currentTables, loaded->tables.data())) {}
Tables::~Tables() { currentTables = before; }

void Load(LoadType source) {
    if (!Instance().isLoaded) Reload(source);
}

void Reload(LoadType source) {
    Instance().LoadAll(source);
    Instance().isLoaded = true;
}

bool IsValidateInstance() { return Instance().isLoaded; }

// A table that failed or is still awaited keeps this false.
bool IsLoadComplete() { return std::ranges::all_of(Instance().loaded->isReady, std::identity()); }

void Tables::LoadAll(LoadType source) {
    for (int table = 0; table < TableNumber::Count; ++table) {
        const std::string name(TableList()[size_t(table)].name);
        if (source == LoadType::Resources) {
            std::shared_ptr<const TableRows>& builtIn = BuiltIn("table/" + name);
            if (builtIn) Replace(table, builtIn);
            else if (auto file = Resources::Load("table/" + name); file && Attach(table, *file)) builtIn = loaded->owners[size_t(table)];
        } else {
            // Only the flag falls; the old rows stay readable until new ones replace them.
            loaded->isReady[size_t(table)] = false;
            if (requestAsset)
                requestAsset(name + ".bytes", [this, table, alive = std::weak_ptr(loaded)](std::string_view file) {
                    // The answer may come after this object is gone. `loaded` goes with it, so
                    // `this` is touched only while the weak pointer is alive.
                    if (!alive.expired()) Attach(table, file);
                });
        }
    }
}

bool Tables::Attach(int table, std::string_view file) {
    loaded->isReady[size_t(table)] = false;
    std::optional<std::string> plain;
    if (!TableHeaderValidation::IsValidateHeader(file)) {
        plain = Cryption::DecryptBytes(file);
        if (!plain) return Fail(table, "it can't be deciphered"), false;
        // `file` now views `plain`, which is declared outside the block to outlast the parsing.
        file = *plain;
    }
    const TableInfo& info = TableList()[size_t(table)];
    TableFile read = TableFile::Read(file, *info.record, info.isKeyed);
    try {
        const bool isFirst = !loaded->owners[size_t(table)];
        // A faulty file still supplies the rows that could be read if the table has none, but
        // doesn't replace rows already there. Either way it is reported below.
        if (read.rows && (read.error.empty() || isFirst)) Replace(table, std::move(read.rows));
    } catch (const std::exception& error) {
        read.error = error.what();
    }
    if (!read.error.empty()) Fail(table, read.error);
    return read.error.empty();
}

void Tables::Replace(int table, std::shared_ptr<const TableRows> rows) {
    // The pointer is taken before `rows` is moved from.
    loaded->tables[size_t(table)] = rows.get();
    loaded->owners[size_t(table)] = std::move(rows);
    loaded->isReady[size_t(table)] = true;
    // Comes last, since the indexes are built from the rows just put in place.
    LoadTableAdditive(table);
}

void Tables::Fail(int table, std::string_view reason) {
    loaded->isReady[size_t(table)] = false;
    LogError("Table " + std::string(TableList()[size_t(table)].name) + " is unusable: " + std::string(reason));
    if (report) report();
    else ++unreported;
}

void Tables::SetReport(std::function<void()> tellPlayer) {
    report = std::move(tellPlayer);
    while (report && unreported > 0) {
        --unreported;
        report();
    }
}

}  // namespace Accessor
}  // namespace Orvane
