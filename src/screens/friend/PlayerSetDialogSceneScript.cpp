/*
 * Lets the player pick one of two figures and one of four elements, and hands the pair to the
 * caller once a second dialog has confirmed it. ShowDialog opens the scene over its owner and
 * calls Show, which keeps the pair it was given as the point of comparison. Each press on a toggle
 * goes through Choose, which redraws the state, and Confirm closes the dialog and reports.
 */
#include "screens/friend/PlayerSetDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "scenes/PlayerSetDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::PlayerSetDialog;

SCENE_SCRIPT(PlayerSetDialogSceneScript);

// The order matters: a place in these arrays plus one is the value in PlayerFigure, so
// Tog_Elements_Air at index 2 is element 3.
constexpr uint64_t Genders[] = {Tog_Figures_Figure1, Tog_Figures_Figure2},
                   Elements[] = {Tog_Elements_Fire, Tog_Elements_Water, Tog_Elements_Air, Tog_Elements_Earth};

PlayerSetDialog::PlayerSetDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogPlayer01, AnimGrp_uiDialogPlayer01_Dialogset, Btn_Dialogset_BtnRETURN) {
    for (uint32_t i = 0; i < std::size(Genders); ++i) OnClick(Genders[i], [this, i] { Choose({i + 1, chosen.element}); });
    for (uint32_t i = 0; i < std::size(Elements); ++i) OnClick(Elements[i], [this, i] { Choose({chosen.gender, i + 1}); });
    OnClick(Btn_Dialogset_BtnDECIDE, [this] { Confirm(); });
}

void PlayerSetDialog::Show(PlayerFigure figure, std::function<void(PlayerFigure)> onDecided) {
    current = figure;
    onDecidedCallback = std::move(onDecided);
    Open();
    // Brings the values into range before Choose uses them as indexes: gender 0 becomes 2, element
    // 0 becomes 1 and element 9 becomes 4. `current` keeps what was passed in, so a corrected pair
    // already counts as a change.
    Choose({figure.gender == 1 ? 1u : 2u, std::clamp(figure.element, 1u, uint32_t(std::size(Elements)))});
}

// Needs a gender of 1 or 2 and an element from 1 to 4, since it subtracts one from each to find
// the toggle.
void PlayerSetDialog::Choose(PlayerFigure figure) {
    chosen = figure;
    for (uint32_t i = 0; i < std::size(Genders); ++i) GetElement(Genders[i]).PlayAnimation(i + 1 == figure.gender ? "On" : "Off");
    GetElement(Genders[figure.gender - 1]).ToggleSilently(true);
    GetElement(Elements[figure.element - 1]).ToggleSilently(true);
    GetElement(Btn_Dialogset_BtnDECIDE).SetButtonInteractable(chosen != current);
}

void PlayerSetDialog::Confirm() {
    constexpr int Title = 7828, Question = 7662;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Title, Question, this, {},
                                                 [this](DialogButton button) {
                                                     // Any other answer changes nothing here, so the
                                                     // dialog keeps its choice.
                                                     if (button == DialogButton::Positive)
                                                         Close(this, [this] { onDecidedCallback(chosen); });
                                                 });
}

void PlayerSetDialogSceneScript::ShowDialog(PlayerFigure current, uint32_t ownerSceneId, Owner owner,
                                            std::function<void(PlayerFigure)> onDecided) {
    OpenOver<PlayerSetDialogSceneScript>(
        SceneId, ownerSceneId,
        [current, tell = Owned(std::move(owner), std::move(onDecided))](auto& screen) { screen.dialog->Show(current, tell); });
}

}  // namespace Orvane
