/*
 * Lets the player choose one of two heroes and confirm the choice, then saves it and tells the
 * server. The window switches between choosing and confirming and calls RequestCharacterSelect
 * once the choice is confirmed. That saves the number locally first; with an account it also waits
 * for the server, and a failed request opens the window again. FinishCharacterSelect then informs
 * the tutorial, unloads the scene and runs the callbacks.
 */
#include "story/tutorial/CharacterSelectSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "data/TutorialSystemManager.h"
#include "net/NetworkManager.h"
#include "net/api/User.h"
#include "scenes/CharacterSelect.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/MultiTouchController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CharacterSelect;

SCENE_SCRIPT(CharacterSelectSceneScript);

// It has two states, choosing and confirming, told apart by isSelecting. The choice goes to the
// scene only from the second one.
class CharacterSelectWindow : public UIPartsBase {
public:
    explicit CharacterSelectWindow(CharacterSelectSceneScript& scene) : UIPartsBase(scene, AnimGrp_uiCharacterSelect) {
        isModal = true;
        OnClick(Btn_uiCharacterSelect_BtnDecisionMale, [this] { Select(true); });
        OnClick(Btn_uiCharacterSelect_BtnDecisionFemale, [this] { Select(false); });
        OnClick(Btn_BtnDecisionFinal_BtnL02, [this] {
            ShowButtons(true);
            // The player may choose again while this animation runs. Then isSelecting is false at
            // its end, and the confirming buttons stay.
            GetRoot().PlayAnimation("Select_Out", this,
                                    [this] { GetElement(Node_uiCharacterSelect_BtnDecisionFinal).SetActive(!isSelecting); });
            GetRoot().PlayAnimation(isMale ? "Select_Out_Male" : "Select_Out_Female");
        });
        OnClick(Btn_BtnDecisionFinal_BtnR02, [this, &scene] { scene.RequestCharacterSelect(isMale ? 1 : 2); });
        // Starts from the look that remains after a choice was taken back, so neither hero seems
        // chosen yet.
        for (std::string_view nobody : {"Select_Out", "Select_Out_Male", "Select_Out_Female"})
            GetRoot().GetAnimationController().Sample(nobody, 1, true);
        ShowButtons(true);
        GetElement(Node_uiCharacterSelect_BtnDecisionFinal).SetActive(false);  // unseen, it would lie over their names
        GetElement(TxtLabel_Messageselect_Messagetext).SetMessageId(MsgId::UICharacterSelectAttentionText);
    }

private:
    void Select(bool selectsHim) {
        isMale = selectsHim;
        // The node was switched off at the start or after going back, and has to be on before its
        // animation plays.
        GetElement(Node_uiCharacterSelect_BtnDecisionFinal).SetActive(true);
        GetRoot().PlayAnimation(isMale ? "Select_In_Male" : "Select_In_Female");
        GetRoot().PlayAnimation("Select_In");
        ShowButtons(false);
    }

    // First who it is, then whether that is meant.
    void ShowButtons(bool selects) {
        isSelecting = selects;
        // One pair of buttons is locked whenever the other is open, so a hero cannot be changed
        // while the question is asked.
        for (uint64_t button : {Btn_uiCharacterSelect_BtnDecisionMale, Btn_uiCharacterSelect_BtnDecisionFemale})
            GetElement(button).SetButtonInteractable(isSelecting);
        for (uint64_t button : {Btn_BtnDecisionFinal_BtnL02, Btn_BtnDecisionFinal_BtnR02})
            GetElement(button).SetButtonInteractable(!isSelecting);
        GetElement(Txt_Messagebg_Messagetext)
            .SetMessageId(isSelecting ? MsgId::UICharacterSelectHeader : MsgId::UICharacterSelectHeaderConfirm);
    }

    // The initial isMale is never sent: the confirming buttons stay locked until Select has set
    // it.
    bool isMale = true, isSelecting = true;
};

void CharacterSelectSceneScript::OnPreAwake() {
    // The callback does nothing but hold the entry, which delays this screen until the background
    // is loaded.
    Global::sceneController().LoadSceneAdditive(SCENES::BackGroundTutorial, this, [entry = DelayEntry()] {});
}

void CharacterSelectSceneScript::OnInitialize() {
    characterSelectWindow = std::make_shared<CharacterSelectWindow>(*this);
    characterSelectWindow->Initialize();
    characterSelectWindow->Open();
    // Stays in force until OnUnloadEventPre resets it.
    Global::multiTouchController().Disallow();
}

void CharacterSelectSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    Global::multiTouchController().Reset();
}

void CharacterSelectSceneScript::OnRelease() { Global::sceneController().UnloadScene(SCENES::BackGroundTutorial); }

void CharacterSelectSceneScript::RequestCharacterSelect(int gender) {
    using Data::LocalSave, Data::LocalSaveKey;
    // Closed before anything is sent, so the choice cannot be confirmed twice while the request
    // runs.
    characterSelectWindow->Close();
    // Saved before the server is asked, so the choice is kept even if the request fails.
    LocalSave::SetInt(LocalSaveKey::TutorialCharacterSelect, gender);
    LocalSave::Save();
    // Who has no account yet tells it with the name.
    if (LocalSave::GetString(LocalSaveKey::Uuid).empty() || LocalSave::GetString(LocalSaveKey::AuthentificationToken).empty())
        return FinishCharacterSelect();
    ApiUserSetgender api;
    api.request.gender = uint32_t(gender);
    // Used both for an answer other than success and for a failed connection.
    auto askAgain = [this] { characterSelectWindow->Open(); };
    Global::networkManager().Connect(
        api, this,
        [this, askAgain](ApiUserSetgender& done) {
            if (done.Result() == ApiCore::SUCCESS) FinishCharacterSelect();
            else askAgain();
        },
        askAgain);
}

void CharacterSelectSceneScript::FinishCharacterSelect() {
    // Moved into a local, so the callbacks run at most once and can still be reached after the
    // scene was told to unload.
    const auto callbacks = std::exchange(onFinishedCallback, {});
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::HeroChosen);
    Global::sceneController().UnloadScene(SceneId);
    for (const auto& callback : callbacks) callback();
}

}  // namespace Orvane
