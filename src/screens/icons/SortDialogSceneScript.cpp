/*
 * Lets the player pick a sort order, with one static table describing the dialog of each list
 * type: its elements, its sort types and how they are labelled. Initialization builds one window
 * per table row, in table order, and sets the labels. Open then picks a row, remembers it as the
 * current one together with the callback, and presets the toggles. When the decide button is
 * pressed, the window closes and the toggle that is on is turned back into a sort type for the
 * callback.
 */
#include "screens/icons/SortDialogSceneScript.h"

#include "core/Owned.h"
#include "data/SortTypes.h"
#include "engine/ui/Controls.h"
#include "scenes/SortDialog.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SortDialog;
using UIElement::MakeId, UIElement::Type;

SCENE_SCRIPT(SortDialogSceneScript);

// The toggles of a dialog and their labels are numbered in the order of its sort types.
struct SortDialogSceneScript::Dialog {
    SortDialogType type;
    uint64_t root, animation, returns, decides;
    // Element numbers of the first toggle and the first label; entry i uses first + i. The
    // fragment row starts at 7 and 11, so its second sort type, 15, has toggle 8 and label 12.
    uint32_t firstToggle, firstLabel;
    std::vector<int> sortTypes;
    int (*getMessageId)(int sortType);
};

namespace {
template <class SortType>
int GetLabel(int sortType) {
    return Data::GetMessageId(SortType(sortType));
}
}  // namespace

std::span<const SortDialogSceneScript::Dialog> SortDialogSceneScript::GetDialogs() {
    // clang-format off
    static const Dialog dialogs[] = {
        {SortDialogType::WeaponSymbol, Canvas_Symbol, AnimGrp_Symbol_SymbolSet, Btn_Window_Return, Btn_Window_Decide,
         0, 1, {3, 4, 5, 6, 7, 8, 9}, GetLabel<SymbolSortType>},
        {SortDialogType::SymbolFragment, Canvas_Fragment, AnimGrp_Fragment_FragmentSet, Btn_Window_Return_1, Btn_Window_Decide_1,
         7, 11, {17, 15, 16}, GetLabel<FragmentSortType>},
        {SortDialogType::Character, Canvas_Character, AnimGrp_Character_CharacterSet, Btn_Window_Return_2, Btn_Window_Decide_2,
         10, 17, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 16}, GetLabel<CharacterSortType>},
        {SortDialogType::Zenbel, Canvas_Zenbel, AnimGrp_Zenbel_ZenbelSet, Btn_Window_Return_3, Btn_Window_Decide_3,
         23, 33, {1, 2, 3, 4, 5, 6, 7, 8, 9}, GetLabel<ZenbelSortType>},
        {SortDialogType::AbilityKit, Canvas_AbilityKit, AnimGrp_AbilityKit_AbilityKitSet, Btn_Window_Return_4, Btn_Window_Decide_4,
         32, 45, {1, 2, 3}, GetLabel<AbilityKitSortType>},
    };
    // clang-format on
    return dialogs;
}

const SortDialogSceneScript::Dialog* SortDialogSceneScript::FindDialog(SortDialogType type) {
    // Soul symbols have no row of their own and share the one for weapon symbols.
    if (type == SortDialogType::SoulSymbol) type = SortDialogType::WeaponSymbol;
    const auto dialogs = GetDialogs();
    const auto dialog = std::ranges::find(dialogs, type, &Dialog::type);
    return dialog == dialogs.end() ? nullptr : &*dialog;
}

bool SortDialogSceneScript::Offers(SortDialogType type, int sortType) {
    const Dialog* dialog = FindDialog(type);
    return dialog && ListUtility::Contains(dialog->sortTypes, sortType);
}

static UIElementObject GetToggle(const UISceneBase& screen, uint32_t first, size_t i) {
    return screen.GetElement(MakeId(SceneId, Type::CustomToggle, first + uint32_t(i)));
}

void SortDialogSceneScript::OnInitialize() {
    for (const Dialog& dialog : GetDialogs()) {
        for (size_t i = 0; i < dialog.sortTypes.size(); ++i) {
            // The first toggle starts on, so GetSortType finds a choice even if Open is given a
            // start type that the dialog lacks.
            GetToggle(*this, dialog.firstToggle, i).ToggleSilently(i == 0);
            GetElement(MakeId(SceneId, Type::TextLabel, dialog.firstLabel + uint32_t(i)))
                .SetMessageId(dialog.getMessageId(dialog.sortTypes[i]));
        }
        auto window = std::make_shared<DialogPartsBase>(*this, dialog.root, dialog.animation, dialog.returns);
        window->OnClick(dialog.decides, [this, window = window.get()] {
            window->Close();
            // The member is emptied before the call, so the callback can open a dialog again
            // without its new callback being wiped.
            std::exchange(onDecideCallback, {})(GetSortType());
        });
        windows.push_back(std::move(window));
    }
}

void SortDialogSceneScript::Open(SortDialogType type, int startSortType, Owner owner, std::function<void(int)> onDecide) {
    const Dialog* dialog = FindDialog(type);
    // An unknown type, or a dialog that is still showing, drops the request without storing or
    // calling onDecide.
    if (!dialog || (current && GetWindow(*current).IsShow())) return;
    current = dialog;
    onDecideCallback = Owned(std::move(owner), std::move(onDecide));
    GetWindow(*current).Open();
    if (!ListUtility::Contains(dialog->sortTypes, startSortType)) return;  // the last choice stays
    for (size_t i = 0; i < dialog->sortTypes.size(); ++i)
        GetToggle(*this, dialog->firstToggle, i).ToggleSilently(dialog->sortTypes[i] == startSortType);
}

// The index is the distance from the start of the table, so the argument has to be a reference
// into GetDialogs(), not a copy, and windows has to keep the table's order.
DialogPartsBase& SortDialogSceneScript::GetWindow(const Dialog& dialog) const { return *windows[size_t(&dialog - GetDialogs().data())]; }

// Needs an earlier Open, since current is null until then.
int SortDialogSceneScript::GetSortType() const {
    for (size_t i = 0; i < current->sortTypes.size(); ++i)
        if (const Toggle* toggle = GetToggle(*this, current->firstToggle, i).GetToggle(); toggle && toggle->IsOn())
            return current->sortTypes[i];
    return 0;
}

}  // namespace Orvane
