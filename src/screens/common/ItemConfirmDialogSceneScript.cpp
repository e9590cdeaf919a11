/*
 * Shows a list of items in one dialog, either as a question with two buttons or as a result with
 * one. Both static functions borrow the screen, store the answer callback and call Show, which
 * fills in texts, buttons and icons before it opens the dialog. The buttons are wired once in
 * OnInitialize and pass the decision to whichever callback is stored at that moment.
 */
#include "screens/common/ItemConfirmDialogSceneScript.h"

#include "core/Promised.h"
#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "scenes/ItemConfirmDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ItemConfirmDialog;

SCENE_SCRIPT(ItemConfirmDialogSceneScript);

namespace {

enum IconDisplay { AsItem = 1, AsFragment = 2 };
// Indexed by DialogType, so the rows must follow that enum. Where a kind has no special wording
// for rare items, rareText repeats text.
constexpr struct {
    int headline, text, rareText, resultHeadline, resultText;
    IconDisplay display;
} Kinds[] = {{1073, 1074, 1074, 1075, 1076, AsFragment}, {3866, 3867, 3994, 3868, 3869, AsItem}, {2906, 6992, 6992, 2906, 6992, AsItem}};

}  // namespace

void ItemConfirmDialogSceneScript::OpenDialog(DialogType type, Items items, Owner owner, std::function<void()> onPressDecide,
                                              std::function<void()> onPressReturn, bool isUsed) {
    Borrow<ItemConfirmDialogSceneScript>(
        SceneId, Owner::Nobody(),
        [=, answer = PromisedEither(std::move(owner), std::move(onPressDecide), std::move(onPressReturn))](auto& screen) {
            // A dialog already on screen keeps its items and its callback; the new request is not
            // shown.
            if (screen.dialog->IsShow()) return;
            screen.onAnswer = answer;
            screen.Show(type, items, false, isUsed);
        });
}

void ItemConfirmDialogSceneScript::OpenResultDialog(DialogType type, Items items, Owner owner, std::function<void()> onClosed) {
    // onClosed stands for both answers, so it makes no difference which button closes the result.
    Borrow<ItemConfirmDialogSceneScript>(SceneId, Owner::Nobody(),
                                         [=, answer = PromisedEither(std::move(owner), onClosed, onClosed)](auto& screen) {
                                             if (screen.dialog->IsShow()) return;
                                             screen.onAnswer = answer;
                                             screen.Show(type, items, true, false);
                                         });
}

void ItemConfirmDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialog03, AnimGrp_uiDialog03_Dialog, Btn_Dialog_BtnDenialL02);
    auto answer = [this](bool isDecided) {
        return [this, isDecided] {
            // The callback is taken out before it runs, so it answers once and may itself store a
            // new one by opening the dialog again.
            if (const auto callback = std::exchange(onAnswer, nullptr)) callback(isDecided);
        };
    };
    dialog->CloseOnClick(Btn_Dialog_BtnDenialL02, answer(false));
    for (uint64_t decide : {Btn_Dialog_BtnAffirmationCenter, Btn_Dialog_BtnAffirmationR02}) dialog->CloseOnClick(decide, answer(true));
}

void ItemConfirmDialogSceneScript::Show(DialogType type, const Items& items, bool isResult, bool isUsed) {
    constexpr int RarityWarning = 7061, UsedWarning = 7062, Rare = 4;
    const auto& kind = Kinds[int(type)];
    // One item of rarity 4 or more is enough to change the text for the whole list.
    const bool isRare = std::ranges::any_of(items, [](const Data::DataItem& item) { return item.rarity() >= Rare; });
    // The warnings are joined, so both can appear; with neither, the placeholder is filled with an
    // empty text.
    const std::string warning =
        (isRare ? MessageManager::GetMessage(RarityWarning) : "") + (isUsed ? MessageManager::GetMessage(UsedWarning) : "");
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(isResult ? kind.resultHeadline : kind.headline);
    GetElement(TxtLabel_Dialog_TextLabelContent)
        .SetMessageId(isResult ? kind.resultText
                      : isRare ? kind.rareText
                               : kind.text,
                      {{"Warning", warning}});
    // A result has only the centre button, a question only the other two.
    GetElement(Btn_Dialog_BtnAffirmationCenter).SetActive(isResult);
    for (uint64_t choice : {Btn_Dialog_BtnDenialL02, Btn_Dialog_BtnAffirmationR02}) GetElement(choice).SetActive(!isResult);
    // Makes one node for each item; the icons below are placed in these nodes by index.
    FillList(Node_Content_Item, items.size(), [](int) {});
    // The items are captured by value, since the icons may arrive after this call has returned.
    IconSetSceneScript::Load(this, [this, items, display = kind.display](IconSetSceneScript& icons) {
        for (int i = 0; i < int(items.size()); ++i) {
            ItemIcon& icon = icons.DuplicateItem(GetObject(Node_Content_Item, i), SceneId, i);
            icon.Setup(std::make_shared<Data::DataItem>(items[size_t(i)]));
            icon.SetDisplayType(display);
            icon.SetButtonEnabled(false);
        }
    });
    // The screen is used again, so the list could still be scrolled from the last time.
    GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
    dialog->Open();
}

}  // namespace Orvane
