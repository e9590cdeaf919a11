/*
 * Keeps the choice of symbols over both tabs and sees them off. Count gathers `chosen` from the
 * selections of the modules, and the room of each tab and the button follow from it. The button
 * leads through Ask to the derived Confirm, which calls Leave to send the ids. After a successful
 * reply the modules are filled again and Count drops what they no longer select.
 */
#include "screens/symbol/PartingScreen.h"

#include "assets/sound/SoundManager.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"
#include "tables/System.h"

namespace Orvane {

PartingScreen::PartingScreen(Lists newLists, const Parting& parting) : SymbolListScreen(std::move(newLists)), parting(parting) {
    lists.option |= IconListOption::MultiSelectMode;
}

IconListSceneScript::Options PartingScreen::GetListOptions() {
    return {.button = parting.button, .onButton = [this] { Ask(); }, .onShown = [this] { Count(); }};
}

IconStatus PartingScreen::GetStatus(const IconData& data) {
    IconStatus status = SymbolListScreen::GetStatus(data);
    const auto* symbol = GetIf<Data::Symbol>(data);
    // `forbids` points to a column of the symbol's row, where 1 keeps it from being chosen. So
    // does the player's own lock, and an entry that is no symbol cannot be chosen at all.
    status.activate = symbol && !symbol->userLock && symbol->Row().*parting.forbids != 1;
    return status;
}

// What has been locked in the details leaves the choice, also when the server is slow to confirm it.
void PartingScreen::OnUpdate() {
    // Ends here as long as nothing chosen is locked. Otherwise the modules go first, because Count
    // reads their selections.
    if (std::ranges::none_of(chosen, [](const auto& symbol) { return symbol->userLock; })) return;
    for (const auto& module : modules) module->UpdateMultiSelect();
    Count();
    if (IconListSceneScript* list = FindList()) list->UpdateIconStatusAll();
}

// Each tab has the room that the other one leaves.
void PartingScreen::Count() {
    Symbols selected;
    for (const auto& module : modules)
        for (const auto& entry : module->selectList) selected.push_back(std::get<std::shared_ptr<Data::Symbol>>(entry->data));
    // Erasing first and appending afterwards keeps the order of touch: with A, B, C chosen and C,
    // A, D selected, the result is A, C, D.
    std::erase_if(chosen, [&](const auto& symbol) { return !ListUtility::Contains(selected, symbol); });
    for (const auto& symbol : selected)
        if (!ListUtility::Contains(chosen, symbol)) chosen.push_back(symbol);
    const int most = RowOrEmpty(Accessor::Constant, parting.most).value;
    // With a limit of 30 and 12 chosen, 5 of them here, the other tab holds 7 and 23 remain for
    // this one. The result never falls below 0.
    for (const auto& module : modules)
        module->multiSelectCapacityOverride = std::max(0, most - int(chosen.size() - module->selectList.size()));
    if (IconListSceneScript* list = FindList()) list->GetElement(parting.button).SetButtonInteractable(!chosen.empty());
}

void PartingScreen::Ask() {
    if (!chosen.empty())
        Confirm(chosen, std::ranges::any_of(chosen, [this](const auto& symbol) { return inUse.contains(symbol->serverId); }));
}

// The reply replaces the player's symbols, so the lists begin anew before anything else is touched.
void PartingScreen::Leave(const Symbols& leaving, Send send, uint32_t sound, std::function<void()> report) {
    SoundManager::Instance().PlaySound(sound);
    List<int32_t> ids;
    for (const auto& symbol : leaving) ids.push_back(symbol->serverId);
    send(std::move(ids), this, [this, report = std::move(report)](bool isDone) {
        // After a failure the lists and the choice stay as they were, and nothing is reported.
        if (!isDone) return;
        for (const auto& module : modules) {
            std::vector<IconData> left;
            for (const auto& [id, symbol] : Data::LocalData::Instance().symbols)
                if (symbol->symbolType() == module->settings.symbolType) left.push_back(symbol);
            module->UpdateItems(std::move(left));
        }
        // Reads the selections of the modules, so it has to wait until all of them are refilled.
        Count();
        if (IconListSceneScript* list = FindList()) list->Reset();
        report();
    });
}

}  // namespace Orvane
