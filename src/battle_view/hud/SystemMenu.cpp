/*
 * Connects the corner controls of the battle screen to the controller, command selection and the
 * options dialog. The constructor registers the listeners and leaves the buttons disabled;
 * Initialize and Show then put the stored state on screen, and SetButtonsInteractable opens and
 * closes the options and tutorial buttons for input. The dialog passes through Idle, Loading and
 * Shown, and its close callback brings it back to Idle. ChangeButtonParent and ResetButtonParent
 * form a pair that shares placeInRow.
 */
#include "battle_view/hud/SystemMenu.h"

#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/Controller.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/TutorialSystemManager.h"
#include "engine/ui/Controls.h"
#include "scenes/BattleUI.h"
#include "tables/Scenes.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

SystemMenu::SystemMenu(BattleUISceneScript& screen) : screen(screen) {
    screen.GetElement(Node_uiBattle02_SystemSet02).SetActive(false);
    // On and Off both reach command selection and are saved, but "Push" plays for On alone; other
    // event types end here.
    auto toggled = [this](UIEvent& event) {
        const bool isOn = event.eventType == UIEventType::On;
        if (!isOn && event.eventType != UIEventType::Off) return;
        if (isOn) this->screen.GetElement(Tog_SystemSet02_BtnSystem02).PlayAnimation("Push");
        this->screen.commandSelection().OnAutoToggled(isOn);
        this->screen.controller().SaveSettings();  // at once: the battle may be interrupted
    };
    screen.eventDistributor.AddListenerById(Tog_SystemSet02_BtnSystem02, toggled);
    screen.OnClick(Btn_SystemSet02_BtnSystem03, [this] {
        Controller& controller = this->screen.controller();
        // The remainder brings the mode before Num back to 0, so clicks go round in a circle. This
        // needs modes numbered from 0 without gaps, with Num after the last.
        controller.SetFastMode(FastMode((int(controller.fastMode) + 1) % int(FastMode::Num)));
        controller.SaveSettings();
    });
    screen.Listen(Btn_SystemSet02_BtnSystem01, UISceneBase::OriginalObject,
                  {.click = [this] { OpenOptions(); },
                   .hold = {},
                   .refused =
                       [this] {
                           if (!DataUtility::IsBattleTutorial()) this->screen.Explain(Node_Hint_Busy);
                       }});
    screen.OnClick(Btn_uiBattle02_BtnTutorialSkip, [this] { AskToSkipTutorial(); });
    SetButtonsInteractable(false);
}

void SystemMenu::Initialize() {
    screen.GetElement(AnimGrp_ReBattleRoot_ReBattle).SetActive(false);
    ShowFastMode(screen.controller().fastMode);
}

void SystemMenu::Show() {
    const UIElementObject root = screen.GetElement(Node_uiBattle02_SystemSet02);
    root.SetActive(true);
    root.PlayAnimation("All_in");
    // In the first tutorial battle the automatic toggle and the speed button are locked. The skip
    // button appears in the first and the second, so the second has all three at hand.
    const bool isFirst = DataUtility::IsBattleTutorialFirst();
    screen.GetElement(Tog_SystemSet02_BtnSystem02).SetToggleInteractable(!isFirst);
    screen.GetElement(Btn_SystemSet02_BtnSystem03).SetButtonInteractable(!isFirst);
    const UIElementObject skip = screen.GetElement(Btn_uiBattle02_BtnTutorialSkip);
    skip.SetActive(isFirst || DataUtility::IsBattleTutorialSecond());
    skip.PlayAnimation("All_in");
}

// The toggle is moved silently and command selection is told directly, so this path doesn't pass
// through the listener of the constructor or its SaveSettings.
void SystemMenu::SetAutomatic(bool isAutomatic) {
    screen.GetElement(Tog_SystemSet02_BtnSystem02).ToggleSilently(isAutomatic);
    screen.commandSelection().OnAutoToggled(isAutomatic);
}

void SystemMenu::ShowFastMode(FastMode mode) const {
    const UIElementObject once = screen.GetElement(Img_BtnSystem03_Once), twice = screen.GetElement(Img_BtnSystem03_Twice);
    once.SetActive(mode == FastMode::First);
    twice.SetActive(mode == FastMode::ElementBlastSkip);
    if (mode == FastMode::First) once.PlayAnimation("On");
    if (mode == FastMode::ElementBlastSkip) twice.PlayAnimation("On2");
}

void SystemMenu::SetButtonsInteractable(bool isInteractable) {
    const UIElementObject button = screen.GetElement(Btn_SystemSet02_BtnSystem01), skip = screen.GetElement(Btn_uiBattle02_BtnTutorialSkip);
    // During a tutorial the options stay closed whatever the caller asks for. The back key follows
    // the same condition, so it can't reach a button that is disabled.
    const bool canOpen = isInteractable && !DataUtility::IsBattleTutorial();
    button.SetButtonInteractable(canOpen);
    if (canOpen) screen.backKeys.Add(button);
    else screen.backKeys.Remove(button);
    skip.SetButtonInteractable(isInteractable);
    skip.PlayAnimation(isInteractable ? "Wait" : "Disable");
}

void SystemMenu::ChangeButtonParent(uint64_t canvas) {
    const UIElementObject toggle = screen.GetElement(Tog_SystemSet02_BtnSystem02);
    if (!toggle) return;
    StopAtOnce(screen.GetElement(Node_uiBattle02_SystemSet02));  // a resumed battle is announced while the menu still comes
    // Remembered at the first lift only. A second banner may lift the toggle before it is put
    // back, and its place by then would no longer be the one in the row.
    if (!placeInRow) placeInRow = toggle.GetSceneObject()->GetPlacement().position;
    toggle.SetParent(canvas);
}

// Does nothing unless the toggle was lifted before. The parent is restored first, then the order
// among its siblings, then the remembered position; clearing placeInRow lets the next lift
// remember anew.
void SystemMenu::ResetButtonParent() {
    const UIElementObject toggle = screen.GetElement(Tog_SystemSet02_BtnSystem02);
    if (!toggle || !placeInRow) return;
    toggle.SetParent(Node_uiBattle02_SystemSet02);
    toggle.GetSceneObject()->SetSiblingIndex(0);
    toggle.GetSceneObject()->Place([this](Placement& place) { place.position = *placeInRow; });  // the window may have changed its size
    placeInRow.reset();
}

void SystemMenu::OpenOptions() {
    // A second click while the scene loads or the dialog is open ends here, so the scene isn't
    // requested twice.
    if (options != Options::Idle) return;
    options = Options::Loading;
    auto show = [this] {
        auto* dialog = Global::sceneController().FindSceneBase<BattleOptionSceneScript>(SCENES::BattleOption);
        // If the scene holds no dialog, the state returns to Idle; left at Loading, the options
        // button would do nothing from then on.
        options = dialog ? Options::Shown : Options::Idle;
        if (dialog) dialog->Show(this, [this] { OnOptionsClosed(); });
    };
    if (Global::sceneController().IsLoadComplete(SCENES::BattleOption, true)) return show();
    // The dialog gets its view model and settings once, after loading; a scene that is already
    // loaded is shown without that. The callback takes a copy of show, because the local one is
    // gone when loading ends.
    screen.LoadSceneAdditive(SCENES::BattleOption, this, [this, show] {
        if (auto* dialog = Global::sceneController().FindSceneBase<BattleOptionSceneScript>(SCENES::BattleOption))
            dialog->InitializeByViewModel(screen.viewModel(), screen.controller().GetOptionSettings());
        show();
    });
}

void SystemMenu::OnOptionsClosed() {
    options = Options::Idle;
    screen.controller().ApplyOptions();
    screen.controller().SaveSettings();
    const auto* dialog = Global::sceneController().FindSceneBase<BattleOptionSceneScript>(SCENES::BattleOption);
    if (!dialog || !dialog->isResigned) return;
    // After resigning, the buttons are locked before the progress is told, so the options can't be
    // opened again meanwhile.
    SetButtonsInteractable(false);
    screen.viewModel().progress->Resign();
}

void SystemMenu::AskToSkipTutorial() {
    constexpr int Question = 7625, Explanation = 7626;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Question, Explanation, this,
                                                 [this](DialogButton button) {
                                                     // SkipTutorial runs only after a positive answer,
                                                     // and the tutorial tasks are cancelled only if it
                                                     // reports success.
                                                     if (button == DialogButton::Positive && screen.viewModel().progress->SkipTutorial())
                                                         Singleton<TutorialSystemManager>::Instance().CancelTasks();
                                                 });
}

}  // namespace Orvane::Battle::UI
