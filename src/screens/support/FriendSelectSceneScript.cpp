/*
 * Runs the screen on which a party and its helper are chosen, and passes the choice on to the
 * battle's start. The list of helpers is requested before the screen awakes, the parts are wired
 * in OnInitialize, and the view is filled from that list on the first entry. A press in the view
 * goes to BattleStart, which calls back here when the start is called off. Nearly every branch
 * asks for the selected quest's id, where 0 means a raid, so that id has to be set before the
 * screen is opened.
 */
#include "screens/support/FriendSelectSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/BattleOptions.h"
#include "data/Character.h"
#include "data/DataSupportUser.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "scenes/FriendSelect.h"
#include "screens/ant/AntUtility.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/EventPeriod.h"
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

static uint32_t SelectedQuest() { return Global::localData().temporary->currentSelectedQuestId(); }  // 0: a raid's Morva is the enemy

// What it borrows from.
static std::vector<uint32_t> ListSubScenes() {
    // These two are needed for raids and quests alike; the others join only if the selected quest
    // has use for them.
    std::vector<uint32_t> scenes{SCENES::IconSet, SCENES::PartySet};
    if (QuestUtility::IsNeedQuestRuleHeader(SelectedQuest())) scenes.push_back(SCENES::QuestRuleHeader);
    const Data::QuestList* quests = Global::questList();
    if (quests && quests->IsUsedRankingAvailable(SelectedQuest())) scenes.push_back(SCENES::UseRateRankingList);
    return scenes;
}

// Both stand here because the header only declares BattleStart and UIButtonTogether: a unique_ptr
// needs the whole type where it is destroyed.
FriendSelectSceneScript::FriendSelectSceneScript() = default;
FriendSelectSceneScript::~FriendSelectSceneScript() = default;

// --- Coming and going

void FriendSelectSceneScript::OnPreAwake() {
    RequestSupportListData();
    Needs(ListSubScenes());
}

void FriendSelectSceneScript::OnInitialize() {
    reBattleButton =
        std::make_unique<UIButtonTogether>(*this, ReBattleId{Btn_uiFriendSelect01_BtnTogether, Btn_uiFriendSelect01_BtnTogether});
    // The callback looks up view when it runs, not now, so it may be handed over although the view
    // is created only below.
    battleStart = std::make_unique<BattleStart>([this] {
        view->ShowBoostCount();
        reBattleButton->UpdateView(Data::LocalDataTogetherOption::enableOption(), true);
    });
    view = std::make_shared<FriendSelectView>(
        *this, [this](std::shared_ptr<Data::SupportCharacter> support) { battleStart->Check(std::move(support)); });
    OnClick(Btn_PartyNameSet_BtnParty, [this] { OnPressPartyButton(); });
    OnClick(Btn_PartyPanel_BtnStrength, [] {
        if (const auto party = Global::localData().currentParty()) AntUtility::OpenStrengthDetailDialog(*party);
    });
    OnClick(Btn_uiFriendSelect01_BtnRanking, [this] {
        // Evacuate leaves the title alone, so it is closed and opened here along with the view.
        OpenQuestRanking(SceneId, view->WhileOpen(), [this](bool isOpen) {
            Evacuate(isOpen);
            if (isOpen) CloseTitleAndGuide();
            else OpenTitle();
        });
    });
    eventDistributor.AddListenerById(Btn_uiFriendSelect01_BtnTogether, [this](UIEvent& event) {
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::DisableOn)
            reBattleButton->OpenDialog([this] { view->ShowBoostCount(); });
    });
}

void FriendSelectSceneScript::OnInEventPreStart() {
    // The exchange yields false once and true from then on. What follows runs at each entry, so
    // buttons and view are brought up to date even when nothing is filled again.
    if (!std::exchange(isFilled, true)) view->Initialize();  // a change from here to here enters the same screen again
    GetElement(Btn_uiFriendSelect01_BtnRanking)
        .SetActive(Global::questList() && Global::questList()->IsUsedRankingAvailable(SelectedQuest()));
    GetElement(Btn_PartyNameSet_BtnParty).SetActive(!DataUtility::IsQuestTutorial());
    view->Open();
    reBattleButton->UpdateView(Data::LocalDataTogetherOption::enableOption(), true);
}

void FriendSelectSceneScript::OnInEventPost() { OpenTitle(); }

void FriendSelectSceneScript::OnUpdate() { view->Update(GetWorld().deltaTime); }

void FriendSelectSceneScript::OnOutEventPre() {
    Data::LocalData& player = Global::localData();
    // The index stays the same; what differs is the second argument, which is true here, while
    // PartySelect passes false as the player leafs through the parties.
    player.SetCurrentPartyIndex(player.currentPartyIndex, true);
}

void FriendSelectSceneScript::OnRelease() { view->Release(); }

void FriendSelectSceneScript::OpenTitle() {
    using Guide = UICOMMONTITLEGUIDESETTINGS;
    using Quest = QUESTENUMERATION;
    // A raid has no quest, so the row is empty and its uid 0, which the title below relies on.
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
    // The test for uid keeps an empty row from matching a type by chance. A TypeDaily quest starts
    // with TitleGuideQuest and ends with TitleGuideQuestDaily; a type that is not in the table
    // keeps the general title.
    for (const auto& [type, known] : titles)
        if (quest.uid != 0 && type == quest.questType) title = known;
    OpenTitleAndGuide(title, Guide::TitleGuidePrepareSupport);
}

// --- Who may help

void FriendSelectSceneScript::RequestSupportListData() {
    // Cleared before anything can return, or a quest that forces its own helper, for which nothing
    // is requested, would still show the helpers of the last visit.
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
    // The view reads the list just once, when it is filled, so the answer has to arrive before
    // that. The callback keeps what DelayEntry returns for as long as it lives itself.
    Global::networkManager().Connect(api, this, [entry = DelayEntry()](Api& done) {
        if (done.Result() == ApiCore::SUCCESS) return Global::supportUser().ApplySupportUserList(done.response->replace.support_user_list);
        // Only a raid's request is asked whether its event is over. In that case the player is led
        // away and the error dialog below is not opened.
        if constexpr (std::is_same_v<Api, ApiRaidSupportlist>)
            if (IsEventOver(done)) return LeaveEndedEvent(done);
        Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose);
    });
}

// --- Away

bool FriendSelectSceneScript::BackButtonEnabled() const { return !DataUtility::IsQuestTutorial(); }

void FriendSelectSceneScript::OnBackEvent() {
    // An open ranking lies on top and takes the press for itself, before the conditions of this
    // screen are looked at.
    if (auto* ranking = UseRateRankingListSceneScript::FindOpen()) return ranking->OnPressReturnButton();
    if (battleStart->IsUnderWay() || !BackButtonEnabled() || !view->IsShow()) return;
    if (SelectedQuest() == 0) return Global::transitionController().ChangeScene(SCENES::RaidTop);
    // The way back leads to FateBranch only if the quest has a biographyBonusIndex and a choice is
    // still held; otherwise it leads to the quest's own scene. A raid has already left one line
    // earlier.
    if (RowOrEmpty(Accessor::Quest, SelectedQuest()).biographyBonusIndex == 0 || !fateBranch) return TransitionUtility::ChangeQuestScene();
    fateBranch.GiveBack();
    Global::transitionController().ChangeScene(SCENES::FateBranch);
}

void FriendSelectSceneScript::OnPressPartyButton() {
    // Whether the change is possible is asked first, so that the choice is not given back while
    // the player stays here.
    if (battleStart->IsUnderWay() || !Global::transitionController().CanChangeTo(SCENES::EditParty)) return;
    fateBranch.GiveBack();
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty);
}

// --- What lies over it

void FriendSelectSceneScript::Evacuate(bool isHidden) {
    // The rule header belongs to another scene and does not vanish with the view, so both are
    // switched together.
    if (isHidden) view->Close();
    else view->Open();
    QuestRuleHeaderSceneScript::SetShown(!isHidden);
}

std::shared_ptr<Data::PartyMember> FriendSelectSceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    return view->partySelect->GetPartyMemberForDetail(duplicateIndex);
}

// The ranking makes room by itself.
bool FriendSelectSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    if (UseRateRankingListSceneScript::FindOpen()) return true;
    Evacuate(true);
    openDetail();
    return true;
}

void FriendSelectSceneScript::ClosedDetail() {
    // The ranking still covers this screen, so the view stays closed and only the title is taken
    // away again. Without a ranking the Zenbel are refreshed first, and then everything is shown.
    if (UseRateRankingListSceneScript::FindOpen()) return CloseTitleAndGuide();
    view->partySelect->UpdateZenbelData();
    Evacuate(false);
}

}  // namespace Orvane
