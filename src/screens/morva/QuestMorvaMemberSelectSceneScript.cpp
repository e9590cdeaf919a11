/*
 * Takes the player from choosing the members of a Morva quest into its battle. The choosing
 * happens in a borrowed selection screen, which is opened with callbacks into this scene and hands
 * over the finished party. That party passes through a confirmation dialog, then the start
 * request, then the transformation, whose end enters the battle. `isStarting` spans this whole
 * path: it blocks a second start and the back key, and is lifted when the player or the server
 * declines. Title, rule header and selection also have to make room whenever a ranking or a unit's
 * detail lies over them.
 */
#include "screens/morva/QuestMorvaMemberSelectSceneScript.h"

#include "core/DialogManager.h"
#include "core/SceneController.h"
#include "data/BattleOptions.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/api/Quest.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/CommonErrors.h"
#include "screens/common/StartBattle.h"
#include "screens/morva/MorvaChangeDirectionSceneScript.h"
#include "screens/morva/MorvaMemberSelectSceneScript.h"
#include "screens/quest/QuestRuleHeaderSceneScript.h"
#include "screens/quest/QuestUtility.h"
#include "screens/ranking/RankingLists.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "screens/result/ReBattleButtons.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(QuestMorvaMemberSelectSceneScript);

namespace {

uint32_t SelectedQuest() { return Global::localData().temporary->currentSelectedQuestId(); }
// Without a quest list there is no ranking, so the null check comes before the question.
bool IsRankingAvailable() { return Global::questList() && Global::questList()->IsUsedRankingAvailable(SelectedQuest()); }

// What it borrows from.
std::vector<uint32_t> ListSubScenes() {
    std::vector<uint32_t> scenes{SCENES::MorvaMemberSelect, SCENES::IconSet, SCENES::MorvaChangeDirection, SCENES::ActorManager};
    if (QuestUtility::IsNeedQuestRuleHeader(SelectedQuest())) scenes.push_back(SCENES::QuestRuleHeader);
    if (IsRankingAvailable()) scenes.push_back(SCENES::UseRateRankingList);
    return scenes;
}

// Empty places count, and so does the leader whom the quest brings.
int32_t CalcPartyAverageLevel(const Data::Party& party) {
    // The sum is divided by all places of both sides, not by the units present. If a side had four
    // places, 300 levels would give 300 / 8 = 37, because integer division drops the rest.
    int32_t total = QuestUtility::CalcSidesTotalLevel({&party.sides[0], &party.sides[1]});
    if (DataUtility::IsMorvaBattleQuestLeaderTypeNpc(SelectedQuest()))
        total += RowOrEmpty(Accessor::QuestNpc, RowOrEmpty(Accessor::Quest, SelectedQuest()).transformMorvaNpcId).level;
    return total / (int32_t(party.sides.size()) * Data::Side::MemberCapacity);
}

// Only the two refusals about changed stamina costs lead back to the home screen, after the
// temporary quest data has been refreshed. Every other one counts as fatal.
void Explain(ApiQuestMorvastart& api) {
    using Api = ApiQuestMorvastart;
    if (api.Result() == Api::ERROR_QUEST_START_USE_STAMINA_INCREASE || api.Result() == Api::ERROR_QUEST_START_USE_STAMINA_DECREASE)
        return Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk, Owner::Nobody(), {}, [](DialogButton) {
            QuestUtility::RefleshTemporaryQuestData(false);
            Global::transitionController().ChangeScene(SCENES::HomeNavi);
        });
    OpenFatalErrorDialog(api);
}

}  // namespace

// --- Coming and going

void QuestMorvaMemberSelectSceneScript::OnPreAwake() {
    Needs(ListSubScenes());
    if (SelectedQuest() == QUEST::EP2First6 && TutorialSystemManager::GetUserType() != TutorialSystemManager::UserType::Episode1EndTutorial)
        Singleton<TutorialSystemManager>::Instance().StartFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenMorvaEditPartyPhaseId);
}

MorvaMemberSelectSceneScript* QuestMorvaMemberSelectSceneScript::GetMemberSelect() const {
    return Global::sceneController().FindSceneBase<MorvaMemberSelectSceneScript>(SCENES::MorvaMemberSelect);
}

void QuestMorvaMemberSelectSceneScript::OnInEventPreStart() {
    OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaMemberSelectQuest, UICOMMONTITLEGUIDESETTINGS::TitleGuidePrepareMorva);
    MorvaMemberSelectSceneScript* select = GetMemberSelect();
    if (!select) return;
    MorvaMemberSelectHost host{
        .owner = this, .usingDetail = this, .onCreate = [this](std::shared_ptr<Data::Party> party) { Ask(std::move(party)); }};
    // Left unset under the same condition that keeps the ranking scene out of `ListSubScenes`, so
    // the ranking can't be asked for where its scene wasn't requested.
    if (IsRankingAvailable()) host.onRanking = [this] { OpenQuestRanking(sceneId, this, [this](bool isOpen) { Evacuate(isOpen); }); };
    select->Open(std::move(host));
}

// Once a start is under way, leaving is refused, since the answer would find the player elsewhere.
// A player who came with a fate branch choice gives it back first and returns to that screen, the
// others to the quest screen.
void QuestMorvaMemberSelectSceneScript::OnBackEvent() {
    if (isStarting) return;
    if (!fateBranch) return TransitionUtility::ChangeQuestScene();
    fateBranch.GiveBack();
    Global::transitionController().ChangeScene(SCENES::FateBranch);
}

void QuestMorvaMemberSelectSceneScript::Evacuate(bool isHidden) {
    MorvaMemberSelectSceneScript* select = GetMemberSelect();
    if (isHidden) select->Hide();
    else select->Appear();
    QuestRuleHeaderSceneScript::SetShown(!isHidden);
}

// The ranking makes room by itself.
bool QuestMorvaMemberSelectSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // With the ranking open, the header is already hidden through `Evacuate`, and `openDetail`
    // isn't called here.
    if (UseRateRankingListSceneScript::FindOpen()) return true;
    QuestRuleHeaderSceneScript::SetShown(false);
    openDetail();
    return true;
}

// The counterpart of `RequestOpenDetail`: what reappears depends on whether the detail lay over
// the ranking or over the selection itself.
void QuestMorvaMemberSelectSceneScript::ClosedDetail() {
    if (UseRateRankingListSceneScript::FindOpen()) GetMemberSelect()->Hide();  // its title has come back with the ranking
    else QuestRuleHeaderSceneScript::SetShown(true);
}

// --- Into the battle

void QuestMorvaMemberSelectSceneScript::Ask(std::shared_ptr<Data::Party> party) {
    // `exchange` sets the flag and returns its old value in one step, so a second tap ends here
    // before another dialog opens.
    if (std::exchange(isStarting, true)) return;
    const std::string message = QuestUtility::GetConfirmationMessage(SelectedQuest(), CalcPartyAverageLevel(*party));
    QuestUtility::OpenQuestStartDialog(
        SelectedQuest(), this,
        [this, party](DialogButton button) {
            // Any answer but the positive one frees the screen again. On the positive one the flag
            // stays set through the request.
            if (button == DialogButton::Positive) CallApiQuestCreateMorva(party);
            else isStarting = false;
        },
        message);
}

void QuestMorvaMemberSelectSceneScript::CallApiQuestCreateMorva(std::shared_ptr<Data::Party> party) {
    Data::LocalData& player = Global::localData();
    // Built once and used twice, so that the request and the remembered battle members name the
    // same units in the same order.
    const auto law = party->sides[0].CreateServerIdList(true), chaos = party->sides[1].CreateServerIdList(true);
    ApiQuestMorvastart api;
    api.request.quest_id = int32_t(SelectedQuest());
    api.request.law_party_character_uid_list = law;
    api.request.chaos_party_character_uid_list = chaos;
    api.request.side_priority = int32_t(party->startingSideId);
    api.request.is_tutorial = DataUtility::IsTutorial();
    api.request.use_stamina = int32_t(QuestUtility::GetQuestCostStamina(SelectedQuest()));
    // Both must hold: the option as a whole and the button's own state.
    api.request.auto_restart_flag = Data::LocalDataReBattleOption::enableOption && UIButtonReBattle::IsEnable();
    api.request.boost_count = QuestUtility::CountRuns(SelectedQuest());
    player.temporary->supportCharacter = nullptr;
    player.temporary->battleMemberServerIdsLaw = law;
    player.temporary->battleMemberServerIdsChaos = chaos;
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::QuestStarted);

    // Returns true when the refusal has been explained here, false when it was left to the common
    // dialog. The flag is cleared first in both cases, so the player can try again.
    auto onRefused = [this](ApiQuestMorvastart& refused) {
        isStarting = false;
        // Relies on the order of the codes: those from this one upwards are common to many
        // requests, those below belong to this one and go to `Explain`.
        if (refused.Result() >= ApiQuestMorvastart::ERROR_DATE_HAS_BEEN_CHANGED) {
            LeaveToCommonErrorDialog(refused);
            return false;
        }
        Explain(refused);
        return true;
    };
    BattleOf<ApiQuestMorvastart> battle;
    // Holds a reference that notices when the screen has gone. `enter` must be called in either
    // case, or the battle would never begin; the captured party stays alive until then.
    battle.playChange = [self = Ref(this), party](std::function<void()> enter) {
        if (self) self->PlayMorvaChange(*party, enter);
        else enter();
    };
    StartBattle(std::move(api), std::move(battle), this, onRefused, [this] { isStarting = false; });
}

// Hands `enter` on to the transformation, or calls it at once if that scene isn't there. The
// selection and the bottom menu are closed before the transformation is set up.
void QuestMorvaMemberSelectSceneScript::PlayMorvaChange(const Data::Party& party, std::function<void()> enter) {
    auto* direction = Global::sceneController().FindSceneBase<MorvaChangeDirectionSceneScript>(SCENES::MorvaChangeDirection);
    if (!direction) return enter();
    if (MorvaMemberSelectSceneScript* select = GetMemberSelect()) select->CloseAll();
    if (auto* menu = Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu)) menu->Close(sceneId);
    // The server's data may be absent; the transformation then gets a null pointer instead of an
    // unfilled record.
    const auto& morva = GlobalData::Instance().battle_morva_data;
    direction->Setup(party, morva.present ? &morva : nullptr, true, this, std::move(enter));
}

}  // namespace Orvane
