/*
 * Takes the party editing screen from its arrival until it goes. On the way in it sets the current
 * party index, creates the cache of editable copies and requests the scenes it depends on; the
 * first update that finds them there builds `PartyTop`, which handles the touches from then on. On
 * the way out the selected party is sent if it differs, and its index is stored and saved for this
 * kind of battle. The cache goes last, since `PartyTop` works on it.
 */
#include "screens/party/EditPartySceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "scenes/EditParty.h"
#include "screens/friend/OwnProfile.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/party/PartyTop.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using Data::LocalData;
using UIElement::EditParty::SceneId;

SCENE_SCRIPT(EditPartySceneScript);

class EditPartyTopSubSceneSceneScript : public UISceneBase {};  // holds the elements of `PartyTop`
SCENE_SCRIPT(EditPartyTopSubSceneSceneScript);

EditPartySceneScript::EditPartySceneScript() = default;
EditPartySceneScript::~EditPartySceneScript() = default;

// The scene to return to, kept in the local data under this scene's own id. `OnBackEvent` takes 0
// as no caller.
uint32_t EditPartySceneScript::GetBackTarget() const { return LocalData::Instance().GetSceneBackTarget(SceneId); }

// --- Coming

void EditPartySceneScript::OnPreAwake() {
    partyIndex.Initialize();
    // What prepares a battle has chosen its party already.
    if (DataUtility::GetPartyStrengthType() == DataUtility::PartyStrengthType::Other)
        LocalData::Instance().SetCurrentPartyIndex(partyIndex.GetPartyIndex(), false);
    EditPartyDataCache::CreateInstance().Initialize();
    Needs({SCENES::IconSet, SCENES::IconList, SCENES::PartySet, SCENES::AutoSetDialog, SCENES::PartyCopyDialog, SCENES::PartyNameDialog});
    // `OnUpdate` looks this scene up and dereferences it at once, so it has to be requested here.
    NeedsForItself(SCENES::EditPartyTopSubScene);
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId);
}

void EditPartySceneScript::OnInitialize() {
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
        menu->SetActive(GetBackTarget() != SCENES::FriendSelect);
    partyIndex.Initialize();
    LocalData::Instance().SetCurrentPartyIndex(partyIndex.GetPartyIndex(), false);
    OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may be somebody else now
        // Unfit symbols go before `Show`, so that the party is drawn without them. Before the
        // first complete update there is no `top` yet.
        if (EditPartyDataCache* cache = EditPartyDataCache::Instance()) cache->DropUnfitSymbolsOfHero();
        if (top) top->Show();
    });
}

void EditPartySceneScript::OnInEventPreStart() {
    constexpr uint32_t Music = 10001000;
    if (DataUtility::IsTutorial() || GetBackTarget() == SCENES::ZenbelRoom) SoundManager::Instance().PlayBGM(Music);
}

void EditPartySceneScript::OnUpdate() {
    // `top` is also the mark that the view has been built: while it exists, updates end here.
    if (top || !HasWhatItNeeds()) return;
    top = std::make_shared<PartyTop>(*this, *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::EditPartyTopSubScene));
    ClosedDetail();
}

void EditPartySceneScript::CallApiPartyRestore(int index, Owner owner, std::function<void(const ApiPartyRestore*)> onFinished) {
    ApiPartyRestore api;
    // The server counts parties from one: index 4 is asked for as party 5.
    api.request.party_no = index + 1;
    // An unsuccessful result and a failed connection both end in `onFinished(nullptr)`, so the
    // caller has one place to leave its waiting state.
    Global::networkManager().Connect(
        api, owner, [onFinished](ApiPartyRestore& done) { onFinished(done.Result() == ApiCore::SUCCESS ? &done : nullptr); },
        [onFinished] { onFinished(nullptr); });
}

// --- Going

void EditPartySceneScript::OnBackEvent() {
    const uint32_t caller = GetBackTarget();
    // Kept for `OnOutEventPre`, which resets two selections when the way does not lead back to a
    // caller.
    isBackToCaller = caller != 0;
    if (isBackToCaller) Global::transitionController().ChangeScene(caller);
    else Global::transitionController().ChangeScene(SCENES::CharacterCustomize, {}, TransitionController::Fade);
}

void EditPartySceneScript::OnOutEventPre() {
    LocalData& local = LocalData::Instance();
    if (!isBackToCaller) local.temporary->selectedCourseAtAntTopUI = local.temporary->selectedRodParty = 0;  // nobody waits for it
    UISceneBase::OnOutEventPre();
    EditPartyDataCache& cache = *EditPartyDataCache::Instance();
    // The last chance to send a change, such as a switched side, that no `PartyTop::Save` has
    // taken along.
    if (cache.ExistDifferentCurrentParty()) cache.CallApiPartySet(cache.selectPartyIndex);
    local.SetCurrentPartyIndex(cache.selectPartyIndex, true);
}

void EditPartySceneScript::OnRelease() {
    // Relies on the current index that `OnOutEventPre` has put into the local data.
    partyIndex.SavePartyIndex();
    top = nullptr;
}

void EditPartySceneScript::OnFinalize() {
    top = nullptr;  // an answer may still come
    EditPartyDataCache::DestroyInstance();
}

// --- Details over the party

bool EditPartySceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    return !top || top->RequestOpenDetail(std::move(openDetail));
}
// Also the first showing goes through here, from `OnUpdate`, so arriving and returning from a
// detail set up the title and the view alike.
void EditPartySceneScript::ClosedDetail() {
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideParty);
    if (top) top->Begin();
}

}  // namespace Orvane
