/*
 * Runs a menu of three pages whose buttons lead to other scenes. OnInitialize builds the pages and
 * wires the buttons, most of them from the two tables below. The buttons and the back key all go
 * out through Leave, which lets one change through until the screen is entered again. The page to
 * start on travels in LocalData's temporary data: SetStartPageType writes it, and OnInEventPost
 * takes it and puts 0 back. OnPageChanged then looks up the title and the greeting in the same
 * table that gave the pages their roots.
 */
#include "screens/customize/CharacterCustomizeSceneScript.h"

#include "assets/sound/Voices.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "scenes/CharacterCustomize.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CharacterCustomize;

SCENE_SCRIPT(CharacterCustomizeSceneScript);

namespace {

// What one page needs: its root element, the message number of its tab, its title guide and the
// voice line that greets the player. A row has no page number of its own, its position is the
// number.
struct PageRow {
    uint64_t root;
    int tabName;
    uint32_t title;
    SystemVoiceUtility::Greeting greeting;
};
// The order must be that of CustomizePage, because page numbers and tab indexes are used directly
// as positions: Symbol is 1 and takes the second row. Zenbel must stay last, since
// CreateBottomMenuTabSetting locks whichever tab is at the back.
constexpr PageRow Pages[] = {
    {AnimGrp_uiCustomize01_PartyPage, 1906, UICOMMONTITLEGUIDESETTINGS::TitleGuideCustomizeTop,
     SystemVoiceUtility::EnterCharacterCustomize},
    {AnimGrp_uiCustomize01_SymbolPage, 1908, UICOMMONTITLEGUIDESETTINGS::TitleGuideSymbolTop, SystemVoiceUtility::EnterSymbolCustomize},
    {AnimGrp_uiCustomize01_ZenbelPage, 7384, UICOMMONTITLEGUIDESETTINGS::TitleGuideZenbelTop, SystemVoiceUtility::EnterZenbelCustomize}};

// Buttons that only lead to a scene and need no test beyond those in Leave. Preset, Raise and Fate
// are absent because they may be locked or have something to prepare, so OnInitialize wires them
// one by one.
constexpr std::pair<uint64_t, uint32_t> Ways[] = {{Btn_PartyPage_BtnParty, SCENES::EditParty},
                                                  {Btn_Others_BtnHelpers, SCENES::CharacterForFriendUse},
                                                  {Btn_PartyPage_BtnStrengthen, SCENES::CharacterStrengthen},
                                                  {Btn_Others_BtnRelease, SCENES::CharacterGoodBye},
                                                  {Btn_Others_BtnCharacters, SCENES::CharacterList},
                                                  {Btn_SymbolPage_BtnCreate, SCENES::SymbolCreation},
                                                  {Btn_SymbolPage_BtnBuild, SCENES::SymbolBuild},
                                                  {Btn_Others_BtnApart, SCENES::SymbolDisassembly},
                                                  {Btn_Others_BtnSell, SCENES::SymbolSale},
                                                  {Btn_Others_BtnSymbols, SCENES::SymbolPossession},
                                                  {Btn_ZenbelPage_BtnRoom, SCENES::ZenbelRoom}};

// Number is the row in Pages. As a template argument it also gives each page a type of its own for
// AddPage.
template <int Number>
struct CustomizePart : UIPartsBase {
    explicit CustomizePart(UISceneBase& screen) : UIPartsBase(screen, Pages[Number].root) { isModal = true; }
};

// Decides whether the fate button carries its boost mark. One owned character that passes all
// three tests is enough, and CheckTypeBoost is asked only about bases that may branch and have
// branched.
bool CanSomebodyBoostTheirType() {
    for (const auto& [id, unit] : Data::LocalData::Instance().characters)
        if (!RowOrEmpty(Accessor::CharacterBase, unit->baseId()).disallowFateBranch &&
            FateBranchUtility::IsFateBranchedCharacterBase(unit->baseId()) && FateBranchUtility::CheckTypeBoost(unit->baseId()))
            return true;
    return false;
}

}  // namespace

// Kept in LocalData rather than in a screen, so it can be called before this screen exists. A
// second call before the visit replaces the first.
void CharacterCustomizeSceneScript::SetStartPageType(CustomizePage page) {
    Data::LocalData::Instance().temporary->customizePage = int32_t(page);
}

// The page is stored before the change is requested, so that it is in place whenever the new
// screen comes to read it.
void CharacterCustomizeSceneScript::ReturnTo(CustomizePage page) {
    SetStartPageType(page);
    Global::transitionController().ChangeScene(SCENES::CharacterCustomize);
}

void CharacterCustomizeSceneScript::OnInitialize() {
    // The part's number and the enumerator must agree: CustomizePart<1> takes its root from
    // Pages[1], the row for Symbol.
    AddPage<CustomizePart<0>>(CustomizePage::Party, {.isRoot = true});
    AddPage<CustomizePart<1>>(CustomizePage::Symbol, {.isRoot = true});
    AddPage<CustomizePart<2>>(CustomizePage::Zenbel, {.isRoot = true});

    GetElement(Img_BtnFate_Boost).SetActive(CanSomebodyBoostTheirType());
    // A locked button still reports clicks, with another event type than On. The listeners below
    // count on that to explain the lock.
    GetElement(Btn_Others_BtnPreset).SetButtonInteractableEx(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseMorvaPreset));
    GetElement(Btn_ZenbelPage_BtnRaise).SetButtonInteractableEx(Data::LocalData::Instance().IsZenbelTutorialFinished());

    // The init-capture gives each handler its own copy of the scene number, as the loop's binding
    // is gone by the time of a click.
    for (const auto& [button, sceneId] : Ways) OnClick(button, [this, sceneId = sceneId] { Leave(sceneId); });
    OnClick(Btn_Others_BtnFate, [this] { GoToFateBranch(); });
    eventDistributor.AddListenerById(Btn_Others_BtnPreset, [this](UIEvent& event) {
        if (event.eventType == UIEventType::On) Leave(SCENES::EditRaidPreset);
        else QuestUtility::ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseMorvaPreset);
    });
    eventDistributor.AddListenerById(Btn_ZenbelPage_BtnRaise, [this](UIEvent& event) {
        constexpr int Locked = 3328, TutorialFirst = 7442;
        // The one way out that asks for a return to this screen, hence the true.
        if (event.eventType == UIEventType::On) Leave(SCENES::ZenbelStrengthen, true);
        else Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Locked, TutorialFirst);
    });
}

void CharacterCustomizeSceneScript::OnInEventPost() {
    constexpr int Header = 7665, Text = 7666;
    isLeaving = false;  // a change from here to here enters the same screen again
    GetElement(Canvas_uiCustomize01).PlayAnimation("All_In");
    // Taking the number and leaving 0 makes it hold for one visit: the next one opens the Party
    // page unless SetStartPageType is called again.
    const int32_t first = std::exchange(Data::LocalData::Instance().temporary->customizePage, 0);
    // A stored 2 opens Zenbel, while 3 or more changes nothing.
    if (first < int32_t(std::size(Pages))) ChangeState(CustomizePage(first));
    if (Singleton<TutorialSystemManager>::Instance().StartFirstScreenPhase(TUTORIALPHASEID::Ep2TypeChangeNotifyPhaseId))
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text);
}

void CharacterCustomizeSceneScript::OnPageChanged() {
    const PageRow& page = Pages[current];
    OpenTitleAndGuide(page.title);
    // The insert succeeds only the first time a page is seen by this object, so coming back to a
    // tab is silent. In a tutorial the test stops before the insert, and the page can still greet
    // the player later.
    if (!DataUtility::IsTutorial() && greeted.insert(GetCurrentPage()).second) SystemVoiceUtility::PlayRandomVoice(page.greeting);
}

// The menu at the foot asks after the screen has been entered.
BottomMenuTabs CharacterCustomizeSceneScript::CreateBottomMenuTabSetting() {
    auto tabs = MakeBottomMenuTabs(Pages, &PageRow::tabName, [this](int index) { ChangeState(CustomizePage(index)); });
    // The tab at the back is Zenbel's by the order of Pages. While it is locked, a click on it
    // explains why instead of changing the page.
    tabs->back().isInteractable = GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel);
    tabs->back().onDisableClick = [](int) { QuestUtility::ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseZenbel); };
    return tabs;
}

// --- On to other screens

void CharacterCustomizeSceneScript::Leave(uint32_t sceneId, bool comesBack) {
    TransitionController& transitions = Global::transitionController();
    // Asked before isLeaving is set, so a refused change leaves the buttons working.
    if (isLeaving || !transitions.CanChangeTo(sceneId)) return;
    // Stays set until OnInEventPost, so further presses during the transition do nothing.
    isLeaving = true;
    if (comesBack) transitions.ChangeSceneForBackToCurrent(sceneId);
    else
        transitions.ChangeScene(sceneId, {},
                                sceneId == SCENES::HomeNavi ? TransitionController::FadeOutAtStart : TransitionController::Fade);
}

void CharacterCustomizeSceneScript::OnOutEventPre() {
    PagedScreen::OnOutEventPre();
    if (UIPartsBase* page = FindPage(current)) page->Close();
}

// Passes through Leave like the buttons, so the back key is also ignored once a change is under
// way.
void CharacterCustomizeSceneScript::OnBackEvent() { Leave(SCENES::HomeNavi); }

// The lesson about it shows the hero's.
void CharacterCustomizeSceneScript::GoToFateBranch() {
    constexpr uint32_t Lesson = TUTORIALPHASEID::Ep2_FirstHeroFateBranchPhaseId_2, Heroes[] = {CHARACTER::EP2_Hero, CHARACTER::EP2_Heroine};
    if (Singleton<TutorialSystemManager>::Instance().nowPhaseId == Lesson) {
        Data::LocalData& player = Data::LocalData::Instance();
        // There is no break, so the last match counts: if the list holds both, the Heroine's entry
        // replaces the Hero's. With no match the two ids stay as they were.
        for (uint32_t hero : Heroes)
            for (const NwoCharacter& unit : GlobalData::Instance().char_list)
                if (uint32_t(unit.char_id) == hero) {
                    // Both ids are set, but the user id decides: FateBranchSceneScript takes it
                    // when it initializes and shows that character at once instead of opening the
                    // list.
                    player.temporary->currentSelectedBiographyCharacterId = hero;
                    player.temporary->currentSelectedBiographyCharacterUserId = unit.id;
                }
        DataUtility::SaveFateBranchTutorialPhaseId(0);
    }
    Leave(SCENES::FateBranch);
}

}  // namespace Orvane
