/*
 * Runs a screen around the borrowed icon list. On entry it notes which symbols are in use, makes a
 * module for weapons and one for souls, and opens the list with them; the list then asks GetStatus
 * how to mark an icon. The order counts, since the list needs the modules and the marks need the
 * noted ids. Derived screens steer it through lists and the virtual methods.
 */
#include "screens/symbol/SymbolListScreen.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

void SymbolListScreen::OnPreAwake() {
    // A copy, so lists.needs keeps only what the derived screen asked for.
    std::vector<uint32_t> scenes = lists.needs;
    scenes.insert(scenes.end(), {SCENES::IconSet, SCENES::IconList});
    Needs(scenes);
}

void SymbolListScreen::OnInEventPreStart() {
    inUse = SymbolUtility::GetUsageSymbols();
    MakeModules();
    OpenList();
}

void SymbolListScreen::MakeModules() {
    // Weapons come first, so modules[0] is theirs and modules[1] that of the souls.
    for (const auto& [setting, type] : {std::pair(lists.weapons, Data::SymbolType::Weapon), std::pair(lists.souls, Data::SymbolType::Soul)})
        modules.push_back(std::make_shared<IconListModule>(lists.kind, this,
                                                           IconListSettings{.settingId = setting,
                                                                            .option = lists.option | IconListOption::IgnoreAutoNewIcon,
                                                                            .symbolType = type,
                                                                            .allowSpecialEffect = true}));
}

void SymbolListScreen::OnInEventPost() { OpenTitleAndGuide(lists.titleId); }

// Whoever has seen the list has seen what was new.
void SymbolListScreen::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    for (const auto& module : modules) module->RequestUnsetNewFlagAPI();
}

IconStatus SymbolListScreen::GetStatus(const IconData& data) {
    // Null when the data holds something other than a symbol; such an icon is active but neither
    // new nor in use.
    const auto* symbol = GetIf<Data::Symbol>(data);
    return {.activate = true, .isNew = symbol && symbol->isNew, .isUsing = symbol && inUse.contains(symbol->serverId)};
}

IconListSceneScript* SymbolListScreen::FindList() { return Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList); }

void SymbolListScreen::OpenList(bool openBottomMenu) {
    // The list is opened in a callback, so code after OpenList can't count on it being open.
    IconListSceneScript::Load(this, [this, openBottomMenu](IconListSceneScript& list) {
        auto options = GetListOptions();
        options.openBottomMenu = openBottomMenu;
        list.Open(sceneId, [] { CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Symbol); }, modules, std::move(options));
    });
}

void SymbolListScreen::CloseList(std::function<void()> onClosed, bool closeBottomMenu) {
    // Without a list nothing happens, and onClosed isn't called either.
    if (IconListSceneScript* list = FindList()) list->Close(std::move(onClosed), closeBottomMenu, closeBottomMenu);
}

}  // namespace Orvane
