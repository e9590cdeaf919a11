// How the player sorted each list of icons.
#pragma once

#include "core/Record.h"

namespace Orvane {

enum class SortDialogType { None, Character, WeaponSymbol, SoulSymbol, SymbolFragment, Zenbel, AbilityKit };

namespace Data {

struct SortData {
    SortDialogType dialogType = SortDialogType::None;
    int32_t sortType = 0;  // of the dialog's own enumeration
    bool isAscendingOrder = false;

    bool operator==(const SortData&) const = default;
};

namespace SortDataFactory {
SortData Create(uint32_t settingId, SortDialogType dialogType);
int32_t GetDefaultSort(SortDialogType dialogType);
bool GetDefaultOrder(SortDialogType dialogType, int32_t sortType);  // true: ascending
}  // namespace SortDataFactory

// By the list's row in `IconListSetting`. The local save keeps them.
class SortDataManager {
public:
    void Load();
    void Save();  // what has changed
    bool Update(uint32_t settingId, const SortData& data);  // false: there is no such list
    // What was stored, else the default. None when the list was stored for another dialog.
    std::optional<SortData> TryGetData(uint32_t settingId, SortDialogType dialogType) const;

private:
    Map<std::string, SortData> list;
    bool isChanged = false;
};

}  // namespace Data
}  // namespace Orvane
