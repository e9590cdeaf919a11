/*
 * Puts a spending question to the player and hands the answer to the asker's callback. Both public
 * openers go through QuickOpen, which has the scene loaded, stores the callback and lets a fill
 * function write the texts, numbers and icon before Show brings up the dialog. The screen holds
 * one question at a time: isEnoughItemNum and onFinish belong to the one now open and are set
 * afresh for the next. A click on either button ends in Answer, which closes the dialog and gives
 * the callback away.
 */
#include "screens/common/ItemShortageDialogSceneScript.h"

#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/ItemShortageDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ItemShortageDialog;

SCENE_SCRIPT(ItemShortageDialogSceneScript);

constexpr int NotEnough = 6721, NoneLeft = 6738, ReturnText = 113, DecideText = 111;

// The fill function runs only once the scene is there and free, so whatever it captures has to be
// held by value.
void ItemShortageDialogSceneScript::QuickOpen(Owner owner, OnFinish onFinish, std::function<void(ItemShortageDialogSceneScript&)> fill) {
    Global::sceneController().EnsureLoaded(SceneId, owner, [answer = Owned(owner, std::move(onFinish)), fill = std::move(fill)] {
        auto* screen = Global::sceneController().FindSceneBase<ItemShortageDialogSceneScript>(SceneId);
        // The order of the tests matters: dialog is made in OnInitialize, so it may be touched
        // only after IsInitialized. While the dialog is shown the new asker gets a cancel, and the
        // question already open keeps its own callback and texts.
        if (!screen || !screen->IsInitialized() || screen->dialog->IsShow()) return answer(FinishType::Cancel);
        // Stored before filling, because fill itself may have to cancel through onFinish.
        screen->onFinish = answer;
        fill(*screen);
    });
}

void ItemShortageDialogSceneScript::QuickOpenConfirmUseItemDialog(uint32_t itemId, int32_t count, uint32_t dialogType, Owner owner,
                                                                  OnFinish onFinish) {
    // For item 0, or with nobody to hear the answer, the scene is not even loaded.
    if (itemId == 0 || !onFinish) return;
    QuickOpen(std::move(owner), std::move(onFinish),
              [=](ItemShortageDialogSceneScript& dialog) { dialog.OpenConfirmUseItemDialog(itemId, count, dialogType); });
}

void ItemShortageDialogSceneScript::QuickOpenConfirmUseStarGemDialog(std::string header, std::string message, int32_t price, Owner owner,
                                                                     OnFinish onFinish) {
    if (!onFinish) return;
    QuickOpen(std::move(owner), std::move(onFinish), [=](ItemShortageDialogSceneScript& dialog) {
        // No count is compared here. The flag is set outright, since Show takes the state of the
        // decide button from it and the last item question may have left it false.
        dialog.isEnoughItemNum = true;
        dialog.GetElement(TxtLabel_Dialog_TextHeadline).SetText(header);
        dialog.GetElement(TxtLabel_Set03_TextShortage).SetText(message);
        dialog.GetElement(Txt_TextNecessary_TextNumBefore).SetNumberToText(ItemUtility::GetCashCurrency());
        dialog.GetElement(Txt_TextNecessary_TextNumAfter).SetNumberToText(price);
        dialog.ShowIcon(CanvasGroup_Set03_ItemWeaponSet01, ITEMNUMERIC::CashPoint);
        dialog.Show(Canvas_Dialog_Set03);
    });
}

void ItemShortageDialogSceneScript::OnInitialize() {
    GetElement(TxtLabel_L_TextL).SetMessageId(ReturnText);
    GetElement(TxtLabel_R_TextR).SetMessageId(DecideText);
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogShortage01, 0, Btn_Dialog_BtnRETURN);
    dialog->OnClick(Btn_Dialog_BtnRETURN, [this] { Answer(FinishType::Cancel); });
    dialog->OnClick(Btn_Dialog_BtnDECIDE, [this] { Answer(isEnoughItemNum ? FinishType::DecideUseItem : FinishType::ShortageItem); });
}

// Writes the whole question into one of two sets of elements. Show has to come last, as it reads
// isEnoughItemNum and opens the dialog.
void ItemShortageDialogSceneScript::OpenConfirmUseItemDialog(uint32_t itemId, int32_t count, uint32_t dialogType) {
    // Both sets show the same; that for points says besides which are spent first.
    struct Set {
        // Both constants below fill these fields by position. They all have one type, so a swapped
        // pair would still compile and put a text in the wrong place.
        uint64_t canvas, icon, top, effect, before, after, spent, spentTitle;
    };
    constexpr Set ForItems{Canvas_Dialog_Set01,
                           CanvasGroup_Set01_ItemWeaponSet01,
                           TxtLabel_Set01_TextShortage,
                           TxtLabel_ActionSet_TextHeading02,
                           TxtLabel_ActionSet_TextNumBefore,
                           TxtLabel_ActionSet_TextNumAfter,
                           Txt_TextNecessary_TextNumNecessary,
                           TxtLabel_Set01_TextNecessary};
    constexpr Set ForPoints{Canvas_Dialog_Set02,
                            CanvasGroup_Set02_ItemWeaponSet01,
                            TxtLabel_Set02_TextShortage,
                            TxtLabel_ActionSet_TextHeading02_1,
                            TxtLabel_ActionSet_TextNumBefore_1,
                            TxtLabel_ActionSet_TextNumAfter_1,
                            Txt_TextNecessary_TextNumNecessary_1,
                            TxtLabel_Set02_TextNecessary};
    // Free and paid points share a set, but the count shown is that of the one id asked about.
    const bool isPoints = itemId == ItemId::CashPointFree || itemId == ItemId::CashPointPaid;
    const Set& set = isPoints ? ForPoints : ForItems;

    // An unknown item ends the question before anything is shown. The callback is taken out of
    // onFinish before it is called, so one that asks again does not have its new callback wiped.
    if (!ItemUtility::GetItemData(itemId).isValid()) return std::exchange(onFinish, nullptr)(FinishType::Cancel);
    const UISHORTAGEDIALOG row = Accessor::UIShortageDialog[dialogType];
    auto text = [](uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); };
    // What is left never goes below 0. Holding 3 and asked for 5 gives left 0 and not enough;
    // holding 5 and asked for 5 also gives left 0, but is enough.
    const int64_t held = ItemUtility::GetItemCount(itemId), left = std::max<int64_t>(0, held - count);
    isEnoughItemNum = held >= count;
    GetElement(TxtLabel_Dialog_TextHeadline).SetText(text(row.titleId));
    // When too few are held, the notice of it is appended to the row's own text and does not
    // replace it.
    GetElement(set.top).SetText(text(row.topId) + (isEnoughItemNum ? "" : MessageManager::GetMessage(NotEnough)));
    GetElement(set.effect).SetText(text(row.changeEffectName));
    GetElement(set.spentTitle).SetText(text(row.unitTitleMessage));
    GetElement(set.spent).SetText(std::to_string(count) + text(row.unitMessage));
    if (isPoints) GetElement(set.before).SetNumberToText(held);
    else GetElement(set.before).SetNumberToText(held, StringUtility::MaxDigit::Digit6);
    // Left 0 has a message of its own in place of the bare number, whether the item is just used
    // up or was short from the start.
    if (left > 0) GetElement(set.after).SetNumberToText(left, StringUtility::MaxDigit::Digit6);
    else GetElement(set.after).SetMessageId(NoneLeft, {{"Num", 0}});
    ShowIcon(set.icon, itemId);
    Show(set.canvas);
}

void ItemShortageDialogSceneScript::ShowIcon(uint64_t place, uint32_t itemId) {
    // The icons may be loaded later than this call, so place and itemId are captured by value.
    IconSetSceneScript::Load(this, [=, this](IconSetSceneScript& icons) {
        // The icon of the question before is removed first; otherwise a dialog opened again would
        // keep it beside the new one.
        icons.DeleteIcon(SceneId);
        icons.CreateIcon(ItemUtility::GetItemData(itemId), GetElement(place), true, false);
    });
}

void ItemShortageDialogSceneScript::Show(uint64_t set) {
    // Going through all three sets also hides the one that an earlier question left active.
    for (uint64_t one : {Canvas_Dialog_Set01, Canvas_Dialog_Set02, Canvas_Dialog_Set03}) GetElement(one).SetActive(one == set);
    GetElement(Btn_Dialog_BtnDECIDE).SetButtonInteractable(isEnoughItemNum);
    dialog->Open();
}

void ItemShortageDialogSceneScript::Answer(FinishType answer) {
    dialog->Close();  // whoever hears it may ask again
    // Emptied before the call: the callback may open the next question, whose onFinish must
    // survive, and a second click finds nothing left to answer.
    if (auto callback = std::exchange(onFinish, nullptr)) callback(answer);
}

}  // namespace Orvane
