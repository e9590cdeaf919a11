/*
 * Chooses a sort order for each list of icons and remembers what the player picked. Orders live in
 * memory under the list's id written as text, and travel to the local save as one JSON text.
 * Updating only changes memory and marks it; saving writes it out if something is marked. `Load`
 * replaces what is in memory, so unsaved changes have to be saved before it.
 */
#include "data/SortData.h"

#include "core/Json.h"
#include "data/LocalSave.h"
#include "data/SortTypes.h"
#include "engine/Log.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Symbol.h"
#include "tables/UI.h"
#include "tables/Zenbel.h"

namespace Orvane {
RECORD(Data::SortData, dialogType, sortType, isAscendingOrder);
}

namespace Orvane::Data {

SortData SortDataFactory::Create(uint32_t settingId, SortDialogType dialogType) {
    const ICONLISTSETTING* setting = Accessor::IsLoadComplete() ? Accessor::IconListSetting.Find(settingId) : nullptr;
    // Without tables or a row for this list, the dialog's own default applies, ascending.
    if (!setting) return {dialogType, GetDefaultSort(dialogType), true};
    return {dialogType, int32_t(setting->defaultSort), GetDefaultOrder(dialogType, int32_t(setting->defaultSort))};
}

int32_t SortDataFactory::GetDefaultSort(SortDialogType dialogType) {
    switch (dialogType) {
        case SortDialogType::Character: return int32_t(CharacterSortType::Id);
        case SortDialogType::WeaponSymbol:
        case SortDialogType::SoulSymbol: return int32_t(SymbolSortType::Id);
        case SortDialogType::SymbolFragment: return int32_t(FragmentSortType::Type);
        case SortDialogType::Zenbel: return int32_t(ZenbelSortType::Id);
        default: return 0;
    }
}

bool SortDataFactory::GetDefaultOrder(SortDialogType dialogType, int32_t sortType) {
    uint32_t uid = uint32_t(sortType);
    switch (dialogType) {
        // The tables flag descending orders while the result means ascending, hence the negation.
        case SortDialogType::Character: return !RowOrEmpty(Accessor::CharacterSort, uid).isDescending;
        case SortDialogType::WeaponSymbol:
        case SortDialogType::SoulSymbol:
        // Fragments have no table of their own; their sort types are looked up among those of the
        // symbols.
        case SortDialogType::SymbolFragment: return !RowOrEmpty(Accessor::SymbolSort, uid).isDescending;
        case SortDialogType::Zenbel: return !RowOrEmpty(Accessor::ZenbelSort, uid).isDescending;
        default: return true;
    }
}

void SortDataManager::Load() {
    std::string json = LocalSave::GetString(LocalSaveKey::IconListSortData);
    auto loaded = JsonMapper::ToObject<Map<std::string, SortData>>(json);
    // An empty text just means that nothing was saved yet, so only a text that cannot be read is
    // reported.
    if (!loaded && !json.empty()) LogWarning("The lists' sort orders were damaged and start anew");
    list = loaded.value_or(Map<std::string, SortData>());
    isChanged = false;
}

void SortDataManager::Save() {
    if (!isChanged) return;
    LocalSave::SetString(LocalSaveKey::IconListSortData, JsonMapper::ToJson(list));
    LocalSave::Save();
    isChanged = false;
}

bool SortDataManager::Update(uint32_t settingId, const SortData& data) {
    // Refused before anything is touched, so the save never gains entries for lists unknown to the
    // tables.
    if (data.dialogType == SortDialogType::None || !Accessor::IconListSetting.HasUIDRecord(settingId)) return false;
    std::string key = std::to_string(settingId);
    const SortData* known = list.Find(key);
    // Compared before the entry is overwritten. The `|=` keeps an earlier unsaved change marked
    // even if this call brings nothing new.
    isChanged |= !known || *known != data;
    list[key] = data;
    return true;
}

std::optional<SortData> SortDataManager::TryGetData(uint32_t settingId, SortDialogType dialogType) const {
    const SortData* stored = list.Find(std::to_string(settingId));
    if (!stored) return SortDataFactory::Create(settingId, dialogType);
    // Sort numbers mean different things in different dialogs, so an order stored for characters
    // is not handed to a list of symbols.
    return stored->dialogType == dialogType ? std::optional(*stored) : std::nullopt;
}

}  // namespace Orvane::Data
