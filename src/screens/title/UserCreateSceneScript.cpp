/*
 * Lets a new player type a name and makes the account with it. The window checks the name and
 * hands it to RequestUserCreate, which closes the window and sends the request. Failures that can
 * be tried again reopen the window; success unloads the scene and then runs the callbacks given to
 * AddFinishedCallback. The background scene lives from OnPreAwake to OnRelease, and multi-touch is
 * off from OnInitialize to OnUnloadEventPre.
 */
#include "screens/title/UserCreateSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalSave.h"
#include "data/SmutFilter.h"
#include "data/TutorialSystemManager.h"
#include "engine/Random.h"
#include "engine/ui/Controls.h"
#include "net/api/User.h"
#include "scenes/UserCreate.h"
#include "screens/title/AccountCreation.h"
#include "story/tutorial/BackGroundTutorialSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Tutorial.h"
#include "ui/event/MultiTouchController.h"
#include "ui/parts/UIPartsBase.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/NameField.h"

namespace Orvane {

using namespace UIElement::UserCreate;

SCENE_SCRIPT(UserCreateSceneScript);

namespace {

constexpr int EmptyNameHeader = 6920, EmptyNameText = 6921, ForbiddenNameHeader = 143, ForbiddenNameText = 3250;

}  // namespace

class UserCreateWindow : public UIPartsBase {
public:
    explicit UserCreateWindow(UserCreateSceneScript& scene)
        : UIPartsBase(scene, Canvas_uiUserCreate),
          scene(scene),
          field(GetElement(Img_Window_Name).GetComponent<InputField>()),
          name(field.Get()) {
        if (field) {
            field->SetInteractable(false);  // the button above it starts the typing
            // Locks the field again after each edit, so the next one has to start from the button
            // as well.
            field->onEndEdit.Add(this, [this](const std::string&) { field->SetInteractable(false); });
        }
        name.onChanged.Add(this, [this] { GetElement(Btn_Window_Decide).SetButtonInteractableEx(!name.IsBlank()); });
        name.onRefused.Add(this, [this] { GetElement(TxtLabel_Window_Note).PlayAnimation("Refused"); });
        // Nothing has been typed yet; onChanged enables the button as soon as the name is not
        // blank.
        GetElement(Btn_Window_Decide).SetButtonInteractableEx(false);
        OnClick(Btn_Window_EditName, [this] {
            if (!IsShow() || !field) return;
            field->SetInteractable(true);
            field->Focus();
        });
        // A disabled button still reports DisableOn, and that is passed on so that the player is
        // told why nothing can be decided.
        scene.eventDistributor.AddListenerById(Btn_Window_Decide, [this](UIEvent& event) {
            if (IsShow() && (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn))
                Decide(event.eventType == UIEventType::DisableOn);
        });
    }

private:
    void Decide(bool isDisabled) {
        const std::string typed = field ? field->GetText() : "";
        // The disabled button also covers a name that counts as blank though its text is not
        // empty. A missing input field gives an empty name and ends here too.
        if (isDisabled || typed.empty()) return Refuse(EmptyNameHeader, EmptyNameText);
        // Spares a request for names the local filter knows; the server can still refuse one with
        // ERROR_NGWORD.
        if (SmutFilter::IsNGNameWord(typed, true)) return Refuse(ForbiddenNameHeader, ForbiddenNameText);
        scene.RequestUserCreate(typed);
    }

    void Refuse(int header, int text) { Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, header, text); }

    UserCreateSceneScript& scene;
    Ref<InputField> field;
    NameField name;
};

void UserCreateSceneScript::AddFinishedCallback(std::function<void()> callback) { onFinishedCallback.push_back(std::move(callback)); }

void UserCreateSceneScript::OnPreAwake() {
    Global::sceneController().LoadSceneAdditive(SCENES::BackGroundTutorial, this, [] {
        // The scene is looked up when loading has ended and may not be found, hence the null
        // check.
        if (auto* sky = Global::sceneController().FindSceneBase<BackGroundTutorialSceneScript>(SCENES::BackGroundTutorial))
            sky->PlayAnim(BackGroundTutorialSceneScript::AnimType::On_03);
    });
}

void UserCreateSceneScript::OnInitialize() {
    userCreateWindow = std::make_shared<UserCreateWindow>(*this);
    userCreateWindow->Initialize();
    userCreateWindow->Open();
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_popup);
    Global::multiTouchController().Disallow();
}

void UserCreateSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    // Ends the Disallow of OnInitialize, which would otherwise outlast this scene.
    Global::multiTouchController().Reset();
}

void UserCreateSceneScript::OnRelease() { Global::sceneController().UnloadScene(SCENES::BackGroundTutorial); }

void UserCreateSceneScript::RequestUserCreate(std::string name) {
    using Data::LocalSave, Data::LocalSaveKey;
    userCreateWindow->Close();
    // A saved Uuid is used again, and a new one is made only when none is saved.
    std::string uuid = LocalSave::GetString(LocalSaveKey::Uuid);
    if (uuid.empty()) uuid = MakeGuid();
    // Shared by the refused name, by API errors that allow another try, and by the last callback
    // of CreateAccount.
    auto askAgain = [this] { userCreateWindow->Open(); };
    CreateAccount(
        this, uuid, std::move(name), LocalSave::GetUint(LocalSaveKey::TutorialCharacterSelect),
        [this] {
            // The callbacks move into a local before the scene is unloaded, so the loop needs no
            // member of this object and each callback runs once.
            const auto callbacks = std::exchange(onFinishedCallback, {});
            Global::sceneController().UnloadScene(SceneId);
            for (const auto& callback : callbacks) callback();
        },
        [this, askAgain](ApiUserCreate& api) {
            if (api.Result() == ApiUserCreate::ERROR_NGWORD)
                return SmutFilter::ShowNGWordDialog(this, [askAgain](DialogButton) { askAgain(); });
            // All errors but this one can be answered by trying again. With this one the same
            // request would lack its character, so the player goes back to the title.
            if (api.Result() != ApiUserCreate::ERROR_GACHA_NO_CACHE)
                return Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose, this, {},
                                                                 [askAgain](DialogButton) { askAgain(); });
            // The server has forgotten whom the player was given, so that is done again.
            Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ReturnToTitle, this, {}, [](DialogButton) {
                // The phase is saved after the reset and before the title is loaded, so that the
                // tutorial takes up again at the gacha.
                Singleton<TutorialSystemManager>::Instance().Reset();
                DataUtility::SaveTutorialPhaseId(TUTORIALPHASEID::GachaPhaseId);
                Global::transitionController().ResetScene(SCENES::Title);
            });
        },
        askAgain);
}

}  // namespace Orvane
