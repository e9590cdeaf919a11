// Where symbols become fragments again (scene 224).
#include "data/DataItem.h"
#include "data/Symbol.h"
#include "scenes/IconList.h"
#include "screens/common/ItemConfirmDialogSceneScript.h"
#include "screens/symbol/PartingScreen.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

// Supplies what is particular to disassembly: the settings of the list, the limit and the
// forbidding column for the base class, and the dialogs before and after the request.
class SymbolDisassemblySceneScript : public PartingScreen {
public:
    SymbolDisassemblySceneScript()
        : PartingScreen({.kind = IconListKind::DisassemblySymbol,
                         .weapons = ICONLISTSETTING::SymbolDisassemblyWeapon,
                         .souls = ICONLISTSETTING::SymbolDisassemblySoul,
                         .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideSymbolDisassembly,
                         .needs = {SCENES::ItemConfirmDialog}},
                        {.most = CONSTANT::SymbolBulkDisassemblyMaxNum,
                         .forbids = &SYMBOL::forbidDisassembly,
                         .button = UIElement::IconList::Btn_uiIconList_Disassembly}) {}

protected:
    void Confirm(const Symbols& leaving, bool areSomeUsed) override {
        // Counted once, before the symbols go, and captured by value: the question and the result
        // then show the same items, and the result needs nothing from symbols that are gone.
        const Dialog::Items fragments = GetFragments(leaving);
        Dialog::OpenDialog(
            Dialog::DialogType::SymbolDisassembly, fragments, this,
            [this, leaving, fragments] {
                // Runs only from the dialog's callback. Leave is given the request, the sound and
                // the step that shows the result.
                Leave(leaving, SymbolNetworkAccess::ExecSymbolDisassembly, SOUNDCUE::SE_Fragment,
                      [fragments] { Dialog::OpenResultDialog(Dialog::DialogType::SymbolDisassembly, fragments, Owner::Nobody(), {}); });
            },
            {}, areSomeUsed);
    }

private:
    using Dialog = ItemConfirmDialogSceneScript;

    // Adds up the yield by kind of fragment, in the order in which the kinds first appear. Two
    // symbols that give 3 and 5 of fragment 50 and one that gives 2 of fragment 51 become 50 with
    // 8 and 51 with 2.
    static Dialog::Items GetFragments(const Symbols& leaving) {
        Dialog::Items fragments;
        for (const auto& symbol : leaving) {
            const uint32_t fragment = symbol->Row().fragment;
            // A symbol without a fragment adds no line to the dialog.
            if (!fragment) continue;
            auto known = std::ranges::find(fragments, fragment, &Data::DataItem::itemId);
            // insert may move the items, so known takes the iterator it returns. The new entry
            // starts at 0 and the line below adds to it, as it does for a known one.
            if (known == fragments.end()) known = fragments.insert(known, Data::DataItem(fragment, 0));
            known->num += symbol->GetDisassemblyFragmentNum(symbol->level);
        }
        return fragments;
    }
};
SCENE_SCRIPT(SymbolDisassemblySceneScript);

}  // namespace Orvane
