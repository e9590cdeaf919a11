/*
 * Opens a dialog for a one-time code over a parent scene and hands the outcome to the caller.
 * ShowDialog folds both callbacks into one that takes an optional string: a value is the entered
 * code, an empty optional means the player went back. The screen holds it in `onEnd` until a
 * button uses it up.
 */
#include "screens/title/DialogOneTimePassSceneScript.h"

#include "core/Promised.h"
#include "scenes/DialogOneTimePass.h"
#include "screens/title/GuardedField.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DialogOneTimePass;

SCENE_SCRIPT(DialogOneTimePassSceneScript);

void DialogOneTimePassSceneScript::ShowDialog(uint32_t parentSceneId, Owner owner, std::function<void(std::string code)> onDecision,
                                              std::function<void()> onReturn) {
    using Code = std::optional<std::string>;
    auto answer = [onDecision = std::move(onDecision), onReturn = std::move(onReturn)](Code code) {
        if (code) onDecision(*code);
        else if (onReturn) onReturn();
    };
    const auto end = Promised(std::move(owner), std::move(answer), Code());
    OpenOver<DialogOneTimePassSceneScript>(SceneId, parentSceneId, [end](DialogOneTimePassSceneScript& screen) {
        screen.onEnd = end;
        // Removes what an earlier opening may have left in the field.
        screen.code->Clear();
        screen.dialog->Open();
    });
}

void DialogOneTimePassSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_Dialog, AnimGrp_Dialog_Dialogset, Btn_Window_Return);
    code = std::make_shared<GuardedField>(*this, Img_Window_Code, Btn_Window_EditCode, GuardedField::Digits);
    // The exchange empties `onEnd` before calling it, so one opening answers only once. The empty
    // braces passed on are the optional without a code.
    dialog->CloseOnClick(Btn_Window_Return, [this] { std::exchange(onEnd, {})({}); });
    dialog->CloseOnClick(Btn_Window_Decide, [this] { std::exchange(onEnd, {})(code->GetText()); });
}

}  // namespace Orvane
