#include "screens/support/FriendSelectSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/BattleOptions.h"
#include "data/Character.h"
#include "data/DataSupportUser.h"
#include "data/DataUseRateRanking.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "scenes/FriendSelect.h"
#include "screens/ant/AntUtility.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestProgress.h"
#include "screens/quest/QuestRuleHeaderSceneScript.h"
#include "screens/quest/QuestRules.h"
#include "screens/ranking/RankingLists.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "screens/result/ReBattleButtons.h"
#include "screens/support/BattleStart.h"
#include "screens/support/FriendSelectView.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FriendSelect;

SCENE_SCRIPT(FriendSelectSceneScript);

static uint32_t SelectedQuest() { return Global::localData().currentSelectedQuestId(); }  // 0: a raid's Morva is the enemy

// What it borrows from.
static std::vector<uint32_t> ListSubScenes() {
    std::vector<uint32_t> scenes{SCENES::IconSet, SCENES::PartySet};
    if (QuestUtility::IsNeedQuestRuleHeader(SelectedQuest())) scenes.push_back(SCENES::QuestRuleHeader);
    const Data::QuestList* quests = Global::questList();
    if (quests && quests->IsUsedRankingAvailable(SelectedQuest())) scenes.push_back(SCENES::UseRateRankingList);
    return scenes;
}

FriendSelectSceneScript::FriendSelectSceneScript() = default;
FriendSelectSceneScript::~FriendSelectSceneScript() = default;

// --- Coming and going

void FriendSelectSceneScript::OnPreAwake() {
    RequestSupportListData();
    for (uint32_t scene : ListSubScenes()) Global::sceneController().LoadSceneAdditiveAutoUnload(scene);
    TakeOverBiography();
}

void FriendSelectSceneScript::OnInitialize() {
    reBattleButton = std::make_unique<UIButtonTogether>(*this, ReBattleId{Btn_uiFriendSelect01_BtnTogether, Btn_uiFriendSelect01_BtnTogether});
    battleStart = std::make_unique<BattleStart>([this] {
        view->ShowBoostCount();
        reBattleButton->UpdateView(Data::LocalDataTogetherOption::enableOption(), true);
    });
    view = std::make_shared<FriendSelectView>(*this, [this](std::shared_ptr<Data::SupportCharacter> support) { battleStart->Check(std::move(support)); });
    OnClick(Btn_PartyNameSet_BtnParty, [this] { OnPressPartyButton(); });
    OnClick(Btn_PartyPanel_BtnStrength, [] {
        if (const auto party = Global::localData().currentParty()) AntUtility::OpenStrengthDetailDialog(*party);
    });
    OnClick(Btn_uiFriendSelect01_BtnRanking, [this] { CallApiGetRateRankingInfo(); });
    eventDistributor.AddListenerById(Btn_uiFriendSelect01_BtnTogether, [this](UIEvent& event) {
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn) reBattleButton->OpenDialog([this] { view->ShowBoostCount(); });
    });
}

bool FriendSelectSceneScript::IsInEventStart() {
    return !isSupportListNetworking && std::ranges::all_of(ListSubScenes(), [this](uint32_t scene) { return IsSceneScriptAvailable(scene); });
}

void FriendSelectSceneScript::OnInEventPreStart() {
    if (!std::exchange(isFilled, true)) view->Initialize();  // a change from here to here enters the same screen again
    GetElement(Btn_uiFriendSelect01_BtnRanking).SetActive(Global::questList() && Global::questList()->IsUsedRankingAvailable(SelectedQuest()));
    GetElement(Btn_PartyNameSet_BtnParty).SetActive(!DataUtility::IsQuestTutorial());
    view->Open();
    reBattleButton->UpdateView(Data::LocalDataTogetherOption::enableOption(), true);
}

void FriendSelectSceneScript::OnInEventPost() { OpenTitle(); }

void FriendSelectSceneScript::OnUpdate() { view->Update(GetWorld().deltaTime); }

void FriendSelectSceneScript::OnOutEventPre() {
    Data::LocalData& player = Global::localData();
    player.SetCurrentPartyIndex(player.currentPartyIndex, true);
}

void FriendSelectSceneScript::OnRelease() {
    view->Release();
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) icons->DeleteIcon(SceneId);
}

void FriendSelectSceneScript::OpenTitle() {
    using Guide = UICOMMONTITLEGUIDESETTINGS;
    using Quest = QUESTENUMERATION;
    const QUEST& quest = RowOrEmpty(Accessor::Quest, SelectedQuest());
    const bool isSpecialStory = QuestUtility::IsSpecialStoryQuestId(quest.uid);
    const bool isAdvent = RowOrEmpty(Accessor::SpecialQuest, quest.specialQuestCondition).type == Quest::SpecialQuestTypeAdvent;
    const std::pair<uint32_t, uint32_t> titles[] = {
        {Quest::TypeFree, isSpecialStory ? Guide::TitleGuideQuestSpecialFree : Guide::TitleGuideQuestFree},
        {Quest::TypeStory, isSpecialStory ? Guide::TitleGuideQuestSpecialStory : Guide::TitleGuideQuestMain},
        {Quest::TypeDaily, Guide::TitleGuideQuestDaily},
        {Quest::TypeBiography, Guide::TitleGuideQuestBiographySelect},
        {Quest::TypeExplore, Guide::TitleGuideQuestSearch},
        {Quest::TypePeriodLimit, isAdvent ? Guide::TitleGuideQuestAdvent : Guide::TitleGuideQuestSpecial},
    };
    uint32_t title = quest.uid == 0 ? Guide::TitleGuidePrepareSupport : Guide::TitleGuideQuest;
    for (const auto& [type, known] : titles)
        if (quest.uid != 0 && type == quest.questType) title = known;
    OpenTitleAndGuide(title, Guide::TitleGuidePrepareSupport);
}

// --- Who may help

void FriendSelectSceneScript::RequestSupportListData() {
    Global::ResetSupportList();
    if (SelectedQuest() == 0) return CallApiSupportlist(ApiRaidSupportlist());
    if (RowOrEmpty(Accessor::Quest, SelectedQuest()).npcForced == 1) return;
    ApiQuestSupportlist api;
    api.request.quest_id = int32_t(SelectedQuest());
    api.request.is_tutorial = DataUtility::IsTutorial();
    CallApiSupportlist(api);
}

// Without an answer the party goes alone, or with whoever waits at the quest.
template <class Api>
void FriendSelectSceneScript::CallApiSupportlist(const Api& api) {
    isSupportListNetworking = true;
    Global::networkManager().Connect(
        api, this,
        [this](Api& done) {
            isSupportListNetworking = false;
            if (done.Result() == ApiCore::SUCCESS) return Global::supportUser().ApplySupportUserList(done.response->replace.support_user_list);
            const bool isOver = std::is_same_v<Api, ApiRaidSupportlist> && done.Result() == ApiRaidSupportlist::ERROR_OUT_OF_TERM_EVENT;
            Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, Owner::Nobody(), {}, [isOver](DialogButton) {
                if (isOver) Global::transitionController().ChangeScene(SCENES::Home);
            });
        },
        [this] { isSupportListNetworking = false; });
}

// --- Whose biography it is

void FriendSelectSceneScript::TakeOverBiography() {
    Data::LocalData& player = Global::localData();
    selectedCharacterUserId = std::exchange(player.currentSelectedBiographyCharacterUserId, 0);
    backupSelectedBiographyCharacterId = player.currentSelectedBiographyCharacterId;
    if (const auto unit = player.GetOwnCharacter(selectedCharacterUserId)) player.currentSelectedBiographyCharacterId = unit->baseId();
}

void FriendSelectSceneScript::ReturnBiography() const {
    Global::localData().currentSelectedBiographyCharacterUserId = selectedCharacterUserId;
    Global::localData().currentSelectedBiographyCharacterId = backupSelectedBiographyCharacterId;
}

// --- Away

bool FriendSelectSceneScript::BackButtonEnabled() const { return !DataUtility::IsQuestTutorial(); }

void FriendSelectSceneScript::OnBackEvent() {
    if (auto* ranking = GetOpenRanking()) return ranking->OnPressReturnButton();
    if (battleStart->IsUnderWay() || !BackButtonEnabled() || !view->IsShow()) return;
    if (SelectedQuest() == 0) return Global::transitionController().ChangeScene(SCENES::RaidTop);
    if (RowOrEmpty(Accessor::Quest, SelectedQuest()).biographyBonusIndex == 0 || selectedCharacterUserId == 0) return TransitionUtility::ChangeQuestScene();
    ReturnBiography();
    Global::transitionController().ChangeScene(SCENES::FateBranch);
}

void FriendSelectSceneScript::OnPressPartyButton() {
    if (battleStart->IsUnderWay() || !Global::transitionController().CanChangeTo(SCENES::EditParty)) return;
    ReturnBiography();
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty);
}

// --- What lies over it

void FriendSelectSceneScript::Evacuate(bool isHidden) {
    if (isHidden) view->Close();
    else view->Open();
    const auto* rules = Global::sceneController().FindSceneBase<QuestRuleHeaderSceneScript>(SCENES::QuestRuleHeader);
    if (!rules || !rules->questRuleHeader || !QuestUtility::IsNeedQuestRuleHeader(SelectedQuest())) return;
    if (isHidden) rules->questRuleHeader->Close();
    else rules->questRuleHeader->Open();
}

std::shared_ptr<Data::PartyMember> FriendSelectSceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    return view->partySelect->GetPartyMemberForDetail(duplicateIndex);
}

// The ranking makes room by itself.
bool FriendSelectSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (GetOpenRanking()) return true;
    Evacuate(true);
    openDetail();
    return true;
}

void FriendSelectSceneScript::ClosedDetail() {
    if (GetOpenRanking()) return CloseTitleAndGuide();
    view->partySelect->UpdateZenbelData();
    Evacuate(false);
}

// --- Who is used most

UseRateRankingListSceneScript* FriendSelectSceneScript::GetOpenRanking() const {
    auto* ranking = Global::sceneController().FindSceneBase<UseRateRankingListSceneScript>(SCENES::UseRateRankingList);
    return ranking && ranking->IsOpen() ? ranking : nullptr;
}

void FriendSelectSceneScript::CallApiGetRateRankingInfo() {
    ApiQuestUsedranking api;
    api.request.quest_id = int32_t(SelectedQuest());
    UseRateRankingListSceneScript::PauseBackKey(true);
    Global::networkManager().Connect(
        api, this,
        [this](ApiQuestUsedranking& done) {
            UseRateRankingListSceneScript::PauseBackKey(false);
            if (done.Result() != ApiCore::SUCCESS)
                return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonOk, Owner::Nobody(), {}, [](DialogButton) {
                    Global::transitionController().ChangeScene(SCENES::HomeNavi);
                });
            const auto& ranking = done.response->replace;
            if (ranking.present)
                Global::localData().useRateRanking->ApplyNwoDataWithoutRank(ranking.character_id_list, ranking.weapon_symbol_id_list, ranking.soul_symbol_id_list);
            OpenUseRateRankingList();
        },
        [] { UseRateRankingListSceneScript::PauseBackKey(false); });
}

void FriendSelectSceneScript::OpenUseRateRankingList() {
    auto* ranking = Global::sceneController().FindSceneBase<UseRateRankingListSceneScript>(SCENES::UseRateRankingList);
    if (!ranking || !ranking->IsInitialized()) return;
    auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>();
    Evacuate(true);
    CloseTitleAndGuide();
    if (menu) menu->Close(SceneId);
    RankingLists lists = MakeRankingLists(true);
    ranking->Open(SceneId, [this, menu = Ref(menu)] {
        Evacuate(false);
        OpenTitle();
        if (menu) menu->Open(SceneId);
    }, std::move(lists.top), std::move(lists.others));
}

}  // namespace Orvane
