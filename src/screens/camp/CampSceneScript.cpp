/*
 * Runs the camp as a set of pages inside one scene. Constant tables give the pages their root,
 * title and way back and the buttons their action, and the page classes connect these when
 * OnInitialize creates them. A start page kept outside the scene script carries the choice of page
 * across scene changes: Visit and ReturnTo write it, and OnInEventPost uses it up. The player's
 * figure stands in the separate ActiveCharacter scene, which is looked up on each use and skipped
 * when it is not found.
 */
#include "screens/camp/CampSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "scenes/Camp.h"
#include "screens/common/AttentionDialogSceneScript.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/title/OptionInheritancePasswordSceneScript.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/lists/ReusingLayoutController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Camp;

SCENE_SCRIPT(CampSceneScript);

namespace {

// Held by a Singleton and not by the scene script, so the static functions can set it while
// another scene is running.
struct StartPage {
    CampPage page = CampPage::Top;
};

// One row for each CampPage, found by the enum's number, so the rows must stay in the order of the
// enum. Tutorials has the number 5 and so takes the sixth row, whose way back is Help.
struct PageRow {
    // Read by CampMenu alone; the avatar page is built without a root, so its row holds 0.
    uint64_t root;
    uint32_t title;  // 0: as the page before
    CampPage back;
};
constexpr PageRow Pages[] = {{AnimGrp_uiCamp01_Top, UICOMMONTITLEGUIDESETTINGS::TitleGuideCampTop, CampPage::Top},
                             {0, UICOMMONTITLEGUIDESETTINGS::TitleGuideCampAvater, CampPage::Top},
                             {AnimGrp_uiCamp01_Reading, UICOMMONTITLEGUIDESETTINGS::TitleGuideCampCheck, CampPage::Top},
                             {AnimGrp_uiCamp01_Help, UICOMMONTITLEGUIDESETTINGS::TitleGuideHelp, CampPage::Top},
                             {AnimGrp_uiCamp01_Option, UICOMMONTITLEGUIDESETTINGS::TitleGuideOption, CampPage::Top},
                             {AnimGrp_uiCamp01_Tutorials, 0, CampPage::Help}};

// Binds one button to the page it sits on. The action is a plain function pointer, which lets the
// whole table be constexpr; the lambdas therefore capture nothing and get the camp as an argument.
struct Choice {
    CampPage page;
    uint64_t button;
    void (*action)(CampSceneScript& camp);
};
constexpr Choice Choices[] = {
    {CampPage::Top, Btn_Top_BtnAvatar, [](CampSceneScript& camp) { camp.ChangeState(CampPage::Avatar); }},
    {CampPage::Top, Btn_Top_BtnReading, [](CampSceneScript& camp) { camp.ChangeState(CampPage::Reading); }},
    {CampPage::Top, Btn_Top_BtnHelp, [](CampSceneScript& camp) { camp.ChangeState(CampPage::Help); }},
    {CampPage::Top, Btn_Top_BtnOption, [](CampSceneScript& camp) { camp.ChangeState(CampPage::Option); }},
    {CampPage::Reading, Btn_Reading_BtnItems, [](CampSceneScript& camp) { camp.Visit(SCENES::CampPossessionItem); }},
    {CampPage::Reading, Btn_Reading_BtnMemories, [](CampSceneScript& camp) { camp.Visit(SCENES::Recollection); }},
    {CampPage::Help, Btn_Help_BtnTutorials, [](CampSceneScript& camp) { camp.ChangeState(CampPage::Tutorials); }},
    {CampPage::Help, Btn_Help_BtnCredits, [](CampSceneScript&) { WebViewDialogSceneScript::Show(GlobalData::Instance().weburl_credit); }},
    {CampPage::Help, Btn_Help_BtnTerms, [](CampSceneScript& camp) { camp.ShowTerms(); }},
    {CampPage::Option, Btn_Option_BtnSettings, [](CampSceneScript& camp) { camp.Visit(SCENES::CampOption); }},
    {CampPage::Option, Btn_Option_BtnPassword,
     [](CampSceneScript& camp) {
         OptionInheritancePasswordSceneScript::ShowDialog(camp.sceneId, camp.GetPage(CampPage::Option)->WhileOpen());
     }},
    {CampPage::Option, Btn_Option_BtnTitle, [](CampSceneScript& camp) { camp.ConfirmTitle(); }},
};

// A page made of nothing but buttons. It picks its own rows out of Choices, so a new button needs
// only a new row there: CampMenu<CampPage::Help> connects three, for tutorials, credits and terms.
template <CampPage Page>
class CampMenu : public UIPartsBase {
public:
    explicit CampMenu(CampSceneScript& camp) : UIPartsBase(camp, Pages[int(Page)].root) {
        isModal = true;
        for (const Choice& choice : Choices)
            if (choice.page == Page) OnClick(choice.button, [&camp, action = choice.action] { action(camp); });
    }
};

// The player and whoever stands for them, with nothing in between.
class AvatarPage : public UIPartsBase {
public:
    explicit AvatarPage(CampSceneScript& camp) : UIPartsBase(camp), camp(camp) {}

protected:
    void OnOpen() override { MoveToCenter(true); }
    // The voice belongs to the camp because OnReaction starts it, but it has to end with this
    // page, so closing the page stops it.
    void OnClose() override {
        MoveToCenter(false);
        camp.voice.Stop();
    }

private:
    void MoveToCenter(bool isThere) const {
        if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter))
            figures->SwitchCenterCharacter(isThere);
    }
    CampSceneScript& camp;
};

// Has no rows in Choices, so the base class connects no button and this class adds the list by
// itself.
class TutorialsPage : public CampMenu<CampPage::Tutorials> {
public:
    explicit TutorialsPage(CampSceneScript& camp) : CampMenu(camp) {
        // Rows with sortId 0 are left out. The stable sort keeps table order among equal numbers:
        // sortIds 20, 0, 10, 10 in rows 0 to 3 give the lessons 2, 3, 0.
        for (uint32_t row = 0; row < Accessor::TutorialHelpDialog.GetSize(); ++row)
            if (Accessor::TutorialHelpDialog[row].sortId) lessons.push_back(row);
        std::ranges::stable_sort(lessons, {}, [](uint32_t row) { return Accessor::TutorialHelpDialog[row].sortId; });
        list.RegisterCallback(this, [this](ReusingLayoutController::UpdateData row) {
            if (ListUtility::IsInRange(lessons, row.index))
                GetElement(TxtLabel_Lesson_Title, row.duplicateIndex)
                    .SetMessageId(Accessor::TutorialHelpDialog[lessons[size_t(row.index)]].title);
        });
        // The click reports which copy of the button was touched. The list turns that into the
        // index of the lesson it shows at the moment, and `lessons` turns the index into a table
        // row.
        OnClick(Btn_List_Lesson, [this](int copy) {
            const int index = list.GetIndex(copy);
            auto* tutorial = Tutorial::TutorialSceneScript::Find();
            if (tutorial && ListUtility::IsInRange(lessons, index)) tutorial->OpenTutorialDialog(lessons[size_t(index)], {}, true);
        });
    }

protected:
    void OnOpen() override {
        // The list is set up on the first opening only; later openings return here, so the
        // position is not reset again.
        if (std::exchange(isListed, true)) return;
        list.Setup(*GetParent(), VLayout_Viewport_List, Btn_List_Lesson);
        list.SetLimited(int(lessons.size()));
        list.ResetPosition();
    }

private:
    std::vector<uint32_t> lessons;  // rows of `TutorialHelpDialog`
    ReusingLayoutController list;
    bool isListed = false;
};

// Looks for the service's number in the list that the server data holds. An empty list means open,
// and a number listed twice counts like one.
bool IsAccountServiceClosed() {
    constexpr uint32_t AccountService = 5;
    return std::ranges::count(GlobalData::Instance().maintenance_service_list, AccountService) > 0;
}

}  // namespace

void CampSceneScript::SetStartPage(CampPage page) { Singleton<StartPage>::Instance().page = page; }

// The page is stored before the change of scene, as the camp reads it when it comes in.
void CampSceneScript::ReturnTo(CampPage page) {
    SetStartPage(page);
    Global::transitionController().ChangeScene(SCENES::Camp);
}

void CampSceneScript::OnPreAwake() { Needs({SCENES::ActiveCharacter}); }

void CampSceneScript::OnInitialize() {
    const bool isReviewed = GlobalData::Instance().storeReviewFlag;  // by a store that looks at the game
    AddPage<CampMenu<CampPage::Top>>(CampPage::Top, {.isRoot = true});
    AddPage<AvatarPage>(CampPage::Avatar);
    AddPage<CampMenu<CampPage::Reading>>(CampPage::Reading);
    // Without the Help page its button is hidden too, a few lines below, so nothing asks for a
    // page that was never added. Tutorials stays registered, but the button that leads to it sits
    // on Help.
    if (!isReviewed) AddPage<CampMenu<CampPage::Help>>(CampPage::Help);
    AddPage<CampMenu<CampPage::Option>>(CampPage::Option);
    AddPage<TutorialsPage>(CampPage::Tutorials);
    GetElement(Btn_Top_BtnHelp).SetActive(!isReviewed);
    GetElement(Btn_Option_BtnAccount).SetActive(!isReviewed);
    OnClick(Btn_Option_BtnAccount, [this] { OpenAccount(); });
    // Both the usable button and its out-of-use form end in OpenAccount, which decides by itself
    // whether to go on or to explain.
    OnClick(OutOfUse(Btn_Option_BtnAccount), [this] { OpenAccount(); });
    OwnProfile::Instance().onAnswer.Add(this, [this] { RefreshAvatar(); });
}

void CampSceneScript::OnInEventPost() {
    // Taking the page also puts Top back. After ReturnTo(CampPage::Option) this visit opens on
    // Option, and the next one opens on Top unless somebody sets a page again.
    ChangeState(std::exchange(Singleton<StartPage>::Instance().page, CampPage::Top));
    ShowAvatar();
}

void CampSceneScript::OnOutEventPre() {
    PagedScreen::OnOutEventPre();
    // The page closes before the figures do, since closing the avatar page still moves the figure
    // back from the centre and stops its voice.
    if (UIPartsBase* page = FindPage(current)) page->Close();
    if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter)) figures->OnClose();
}

void CampSceneScript::OnPageChanged() {
    // Tutorials has title 0 and is entered from Help, so the title of Help stays up.
    if (const uint32_t title = Pages[current].title) OpenTitleAndGuide(title);
    // Closed for maintenance it looks so, and says why when it is touched.
    GetElement(Btn_Option_BtnAccount).SetButtonInteractableEx(!IsAccountServiceClosed());
}

void CampSceneScript::ShowAvatar() {
    auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(GlobalData::Instance().user_profile.avator_character_id));
    // Done before the check below, so an earlier figure goes even if the player's own character
    // cannot be found.
    if (figures) figures->OnClose();  // whoever stood on the screen before
    if (!figures || !avatar) return;
    figures->RegisterInterface(this);
    // The uid is copied into the callback, which may run after `avatar` is gone.
    figures->OnCutInCharacter(CharacterSide::Left, avatar->uid, true, this,
                              [uid = avatar->uid] { CharacterVoiceUtility::PlayVoice(uid, &CHARACTERVOICE::enterCamp); });
}

// The hero may have got another figure.
void CampSceneScript::RefreshAvatar() const {
    auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
    const auto avatar = Global::localData().GetOwnCharacter(int32_t(OwnProfile::Instance().Get().avator_character_id));
    // The profile's answer can come after the player has moved on. Reloading then would change the
    // figure on another screen, so the current scene has to be this one.
    if (figures && avatar && Global::sceneController().currentSceneId == sceneId) figures->Reload(CharacterSide::Left, avatar->uid);
}

// Touching the figure counts on the avatar page alone. The jump goes with the voice: if Play
// returns false, the figure stays still.
void CampSceneScript::OnReaction(CharacterSide, uint32_t characterUid) {
    if (GetCurrentPage() != CampPage::Avatar || !voice.Play(characterUid)) return;
    if (auto* figures = Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter))
        figures->JumpUp(characterUid);
}

// Follows the `back` column one step at a time: Tutorials to Help, Help to Top, and from Top out
// to the home scene.
void CampSceneScript::OnBackEvent() {
    if (GetCurrentPage() != CampPage::Top) return ChangeState(Pages[current].back);
    SetStartPage(CampPage::Top);
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
}

// --- What its buttons do

void CampSceneScript::Visit(uint32_t sceneId) {
    // Remembers the page that is open now, so a visit to the possessions from Reading comes back
    // to Reading.
    SetStartPage(GetCurrentPage());
    Global::transitionController().ChangeScene(sceneId);
}

void CampSceneScript::ShowTerms() {
    constexpr int Title = 326, Text = 327;
    OpenOver<AttentionDialogSceneScript>(SCENES::AttentionDialog, sceneId, [](AttentionDialogSceneScript& terms) {
        terms.dialog->OpenDialog(DialogAttention::ButtonType::ButtonOk, MessageManager::GetMessage(Title),
                                 MessageManager::GetMessage(Text));
    });
}

void CampSceneScript::OpenAccount() {
    constexpr int Closed = 1220;
    const UIPartsBase* page = FindPage(int(CampPage::Option));
    // Touches are ignored until the Option page has finished its opening animation.
    if (!page || !page->IsShowAnimationEnd()) return;
    // Asked again at the touch, because the list may have changed since OnPageChanged set the look
    // of the button.
    if (!IsAccountServiceClosed()) return Visit(SCENES::OptionTolmekCollaboration);
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecide, MsgId::ServiceStopHeader, Closed);
}

void CampSceneScript::ConfirmTitle() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UICOmmonToTitleConfirmationHeader,
                                                 MsgId::UICOmmonToTitleConfirmation, this, {}, [](DialogButton button) {
                                                     // Any answer but the positive one leaves the camp as
                                                     // it is.
                                                     if (button != DialogButton::Positive) return;
                                                     // Set before the reset, so that the next camp
                                                     // entered after the title opens on Top.
                                                     SetStartPage(CampPage::Top);
                                                     Global::transitionController().ResetScene(SCENES::Title);
                                                 });
}

}  // namespace Orvane
