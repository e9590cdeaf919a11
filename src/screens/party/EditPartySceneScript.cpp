#include "screens/party/EditPartySceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/ErrorReport.h"
#include "data/LocalData.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Party.h"
#include "scenes/EditParty.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/party/PartyTop.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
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

uint32_t EditPartySceneScript::GetBackTarget() const { return LocalData::Instance().GetSceneBackTarget(SceneId); }

// --- Coming

void EditPartySceneScript::OnPreAwake() {
    constexpr uint32_t AboutParties = 500400;
    EditPartyDataCache::CreateInstance().Initialize();
    onTheirWay = std::make_shared<std::map<int, std::shared_ptr<Data::Party>>>();
    Needs({SCENES::IconSet, SCENES::IconList, SCENES::PartySet, SCENES::AutoSetDialog, SCENES::EditPartyTopSubScene, SCENES::PartyCopyDialog,
           SCENES::PartyNameDialog, SCENES::UnitIconBonusFlagSet});
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(AboutParties, Owner::Nobody(), [](bool) {});
}

void EditPartySceneScript::OnInitialize() {
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(GetBackTarget() != SCENES::FriendSelect);
    partyIndex.Initialize();
    LocalData::Instance().SetCurrentPartyIndex(partyIndex.GetPartyIndex(), false);
}

void EditPartySceneScript::OnInEventPreStart() {
    constexpr uint32_t Music = 10001000;
    if (DataUtility::IsTutorial() || GetBackTarget() == SCENES::ZenbelRoom) SoundManager::Instance().PlayBGM(Music);
}

void EditPartySceneScript::OnUpdate() {
    if (top || !HasWhatItNeeds()) return;
    top = std::make_shared<PartyTop>(*this, *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::EditPartyTopSubScene));
    ClosedDetail();
}

// --- Saving

bool EditPartySceneScript::IsCurrentPartySaved() const {
    const EditPartyDataCache& cache = *EditPartyDataCache::Instance();
    const auto sent = onTheirWay->find(cache.selectPartyIndex);
    return sent != onTheirWay->end() ? cache.currentEditParty()->Equals(*sent->second, true) : !cache.ExistDifferentCurrentParty();
}

// Answers with fewer or other members point to an error of ours.
static void CheckReply(const NwoParty& sent, const NwoParty& stored) {
    auto isSame = [](const List<NwoPartyMember>& a, const List<NwoPartyMember>& b) {
        return a == nullptr || b == nullptr || std::ranges::equal(a, b, {}, &NwoPartyMember::user_character_id, &NwoPartyMember::user_character_id);
    };
    if (isSame(sent.law, stored.law) && isSame(sent.chaos, stored.chaos)) return;
    ErrorReport::Log("PlayerId：" + StringUtility::GetProfileIdText(GlobalData::Instance().user_data.profile_id));
    ErrorReport::Error("Party Set Error");
}

// What the server answers is kept, also when the screen has gone. But it undoes nothing that the player has changed meanwhile.
void EditPartySceneScript::CallApiPartySet(int index, Owner owner, std::function<void(bool)> onFinished,
                                           std::function<void(int, const std::string&)> onForbiddenName) {
    EditPartyDataCache& cache = *EditPartyDataCache::Instance();
    const auto party = cache.GetEditParty(index);
    if (!party) return;
    const bool isCurrent = index == cache.selectPartyIndex;
    ApiPartySet api;
    api.request.party_no = index + 1;
    api.request.side_priority = int32_t(party->startingSideId);
    api.request.update_party_info = party->ConvertToServerData();
    api.request.dissolution = isCurrent && cache.isDissolution;
    api.request.remove_member_index_list.present = true;
    if (isCurrent)
        for (int position : std::exchange(cache.removeMemberIndexList, {})) api.request.remove_member_index_list.push_back(position);

    const auto sent = std::make_shared<Data::Party>();
    sent->Apply(api.request.update_party_info);
    (*onTheirWay)[index] = sent;
    auto finish = [sent, index, onTheirWay = onTheirWay, removed = api.request.remove_member_index_list,
                   onFinished = Owned(owner, std::move(onFinished))](bool isSaved) {
        if (const auto last = onTheirWay->find(index); last != onTheirWay->end() && last->second == sent) onTheirWay->erase(last);
        if (EditPartyDataCache* edited = EditPartyDataCache::Instance(); edited && !isSaved && edited->selectPartyIndex == index)
            edited->removeMemberIndexList.insert(edited->removeMemberIndexList.begin(), removed.begin(), removed.end());
        onFinished(isSaved);
    };
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [=, onForbiddenName = Owned(owner, std::move(onForbiddenName))](ApiPartySet& done) {
            if (done.Result() == ApiCore::SUCCESS) {
                const NwoParty& stored = done.response->update.party_info;
                CheckReply(done.request.update_party_info, stored);
                EditPartyDataCache* edited = EditPartyDataCache::Instance();
                const auto copy = edited ? edited->GetEditParty(stored.party_number - 1) : nullptr;
                if (copy && copy->Equals(*sent, true)) copy->Apply(stored);
            } else if (done.Result() == ApiPartySet::ERROR_NGWORD) {
                const auto& parties = LocalData::Instance().parties;
                if (size_t(index) < parties.size()) onForbiddenName(index, parties[size_t(index)]->name);
            }
            finish(done.Result() == ApiCore::SUCCESS);
        },
        [finish] { finish(false); });
}

void EditPartySceneScript::CallApiPartyRestore(int index, Owner owner, std::function<void(const ApiPartyRestore*)> onFinished) {
    ApiPartyRestore api;
    api.request.party_no = index + 1;
    Global::networkManager().Connect(
        api, owner, [onFinished](ApiPartyRestore& done) { onFinished(done.Result() == ApiCore::SUCCESS ? &done : nullptr); },
        [onFinished] { onFinished(nullptr); });
}

// --- Going

void EditPartySceneScript::OnBackEvent() {
    const uint32_t caller = GetBackTarget();
    isBackToCaller = caller != 0;
    if (isBackToCaller) Global::transitionController().ChangeScene(caller);
    else TransitionUtility::ChangeOrGoHome(SCENES::CharacterCustomize, TransitionController::Fade);
}

void EditPartySceneScript::OnOutEventPre() {
    LocalData& local = LocalData::Instance();
    if (!isBackToCaller) local.temporary->selectedCourseAtAntTopUI = 0;
    UISceneBase::OnOutEventPre();
    const EditPartyDataCache& cache = *EditPartyDataCache::Instance();
    if (cache.currentEditParty() && !IsCurrentPartySaved()) CallApiPartySet(cache.selectPartyIndex);
    local.SetCurrentPartyIndex(cache.selectPartyIndex, true);
}

void EditPartySceneScript::OnRelease() {
    partyIndex.SavePartyIndex();
    top = nullptr;
}

void EditPartySceneScript::OnFinalize() { EditPartyDataCache::DestroyInstance(); }

// --- Details over the party

bool EditPartySceneScript::RequestOpenDetail(std::function<void()> openDetail) { return !top || top->RequestOpenDetail(std::move(openDetail)); }
void EditPartySceneScript::ClosedDetail() {
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideParty);
    if (top) top->Begin();
}

}  // namespace Orvane
