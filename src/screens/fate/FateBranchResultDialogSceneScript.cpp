/*
 * One dialog serves both for the question before a change of form and for the result after it. The
 * two static methods borrow the scene and pass their characters and callback to Show, which
 * switches between the two sets of elements, fills in texts and icons and opens the dialog. The
 * callback waits in onDone until a button wired in OnInitialize runs it. A request that comes
 * while the dialog is showing is dropped before it can touch what is on view.
 */
#include "screens/fate/FateBranchResultDialogSceneScript.h"

#include "core/Promised.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "scenes/FateBranchResultDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranchResultDialog;
using Self = FateBranchResultDialogSceneScript;

SCENE_SCRIPT(FateBranchResultDialogSceneScript);

void Self::OpenConfirmDialog(Unit before, Unit after, Owner owner, std::function<void()> onDecide) {
    Borrow<Self>(SceneId, owner, [=](Self& screen) {
        // A dropped question never calls onDecide, so callers must not wait for an answer.
        if (screen.dialog->IsShow()) return;
        screen.Show(false, {{Node_CheckSet_Before, before}, {Node_CheckSet_After, after}}, FateBranchUtility::IsInfluenceParty(*before),
                    [owner, onDecide] {
                        // The owner may go while the question is open, and onDecide probably uses
                        // it, so the decision then has no effect.
                        if (owner.IsAlive()) onDecide();
                    });
    });
}

void Self::OpenResultDialog(Unit result, Owner owner, std::function<void()> onFinish) {
    // Borrowed for nobody, as the real owner goes into Promised together with onFinish.
    Borrow<Self>(SceneId, Owner::Nobody(), [=, end = Promised(std::move(owner), std::move(onFinish))](Self& screen) {
        if (screen.dialog->IsShow()) return;
        // Reading the flag also clears it, so FateBranchSceneScript does not announce the same
        // change again. It comes after the test above, so a dropped request leaves the flag for
        // that screen.
        const bool hasChangedParties = std::exchange(Data::LocalData::Instance().temporary->isPartyChangedByFateBranch, false);
        screen.Show(true, {{Node_FinishSet_Result, result}}, hasChangedParties, end);
    });
}

void Self::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogFateBranch01, AnimGrp_uiDialogFateBranch01_Dialogset,
                                               Btn_CheckSet_BtnRETURN);
    auto done = [this] {
        // onDone is emptied before the call, so a second press finds nothing to run, and a
        // callback that opens this dialog again does not have its new onDone wiped.
        if (const auto callback = std::exchange(onDone, nullptr)) callback();
    };
    // The back key presses the way back, which the result does not show: there it goes on.
    dialog->CloseOnClick(Btn_CheckSet_BtnRETURN, [this, done] {
        // An active FinishSet means that the result is on view. Going back from the question runs
        // nothing, and the callback left in onDone is replaced by the next Show.
        if (GetElement(Node_Dialogset_FinishSet).GetSceneObject()->IsActive()) done();
    });
    for (uint64_t button : {Btn_CheckSet_BtnDECIDE, Btn_FinishSet_BtnCloses}) dialog->CloseOnClick(button, done);
}

void Self::Show(bool isResult, const std::vector<std::pair<uint64_t, Unit>>& units, bool warnsOfParties, std::function<void()> callback) {
    struct Texts {
        int headline, above, below;
    };
    // Message numbers for the question and for the result.
    constexpr Texts Asks{7642, 7643, 7644}, Tells{7633, 7637, 7638};
    const Texts& texts = isResult ? Tells : Asks;
    onDone = std::move(callback);
    GetElement(Node_Dialogset_CheckSet).SetActive(!isResult);
    GetElement(Node_Dialogset_FinishSet).SetActive(isResult);
    GetElement(TxtLabel_Dialogset_TextHeadline).SetMessageId(texts.headline);
    GetElement(Txt_Dialogset_TextAttention1).SetMessageId(texts.above);
    GetElement(TxtLabel_Dialogset_TextAttention2).SetMessageId(texts.below);
    // The lower text is set in either case but seen only when parties are affected.
    GetElement(TxtLabel_Dialogset_TextAttention2).SetActive(warnsOfParties);
    IconSetSceneScript::Load(this, [this, units](IconSetSceneScript& icons) {
        for (const auto& [place, unit] : units) {
            // The sum numbers the three places apart: 0 for the character before, 1 for the one
            // after and 2 for the result.
            UnitIcon& icon =
                icons.DuplicateUnit(GetObject(place), SceneId, int(place == Node_CheckSet_After) + 2 * int(place == Node_FinishSet_Result));
            icon.Setup(unit);
            icon.SetDisplayType(0);
            icon.SetButtonEnabled(false);
        }
    });
    dialog->Open();
}

}  // namespace Orvane
