/*
 * Lists the fragments beside the symbols and opens the detail view of whatever is touched. A
 * touched fragment is first turned into a symbol, so both kinds of icon take the same path. The
 * list closes, its callback opens the detail, and the detail's onReturn opens the list again.
 */
#include "screens/symbol/SymbolPossessionSceneScript.h"

#include "data/ItemUtility.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(SymbolPossessionSceneScript);

SymbolPossessionSceneScript::SymbolPossessionSceneScript()
    : SymbolListScreen({.kind = IconListKind::Symbol,
                        .weapons = ICONLISTSETTING::SymbolPossessionWeapon,
                        .souls = ICONLISTSETTING::SymbolPossessionSoul,
                        .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideSymbolOwned}) {}

// Fragments that stand in for others lead: those for everything, then those for one class.
static uint64_t GetFragmentPlace(const IconData& data) {
    const auto* item = GetIf<Data::DataItem>(data);
    // Ordinary fragments and icons of other kinds share the greatest key, so they come after the
    // wild ones.
    if (!item || !SymbolUtility::IsWildSymbolFragment(item->itemId)) return std::numeric_limits<uint64_t>::max();
    // Bit 60 is clear for the almighty ones, the category starts at bit 32 and the sort id fills
    // the bits below. An almighty fragment of category 2 with sort id 7 gets 2 << 32 | 7; any
    // other wild one has bit 60 set and follows it.
    return uint64_t(!SymbolUtility::IsAlmightySymbolFragment(item->itemId)) << 60 | uint64_t(item->category()) << 32 |
           ItemUtility::GetSortId(item->itemId);
}

void SymbolPossessionSceneScript::MakeModules() {
    SymbolListScreen::MakeModules();
    modules.push_back(std::make_shared<IconListModule>(
        IconListKind::Fragment, this,
        IconListSettings{.settingId = ICONLISTSETTING::SymbolPossessionFragment, .allowSpecialEffect = true, .place = GetFragmentPlace}));
}

void SymbolPossessionSceneScript::OnClickIcon(int, const IconData& data) {
    std::shared_ptr<Data::Symbol> symbol;
    std::shared_ptr<Data::DataItem> fragment;
    if (const auto* owned = std::get_if<std::shared_ptr<Data::Symbol>>(&data)) symbol = *owned;
    if (const auto* item = std::get_if<std::shared_ptr<Data::DataItem>>(&data); item && *item) {
        fragment = *item;
        symbol = std::make_shared<Data::Symbol>(ItemUtility::SymbolFragmentIdToSymbolId(fragment->itemId));
    }
    // Stops at a null pointer, an icon of another kind or a fragment whose id leads to no valid
    // symbol. The list then stays open.
    if (!symbol || !symbol->isValid()) return;
    CloseList(
        [this, symbol, fragment] {
            SymbolPossessionDetailSceneScript::Open(symbol, this, {.fragment = fragment, .onReturn = [this] { OpenList(false); }});
        },
        false);
}

}  // namespace Orvane
