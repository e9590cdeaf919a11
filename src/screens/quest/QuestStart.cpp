/*
 * Starts the battle of a quest, by way of its story if there is one, and asks the server for
 * another run of the quest just fought. Its functions share the selected quest in the player's
 * temporary data: the story lookup, the stamina check and the restart read it there, so it must be
 * set before they are called. A restart first stores who fights, then sends a request with the
 * stamina cost and the number of runs. StartBattle gets that request together with
 * OnErrorResponce, which decides what the player sees when it fails.
 */
#include "screens/quest/QuestStart.h"

#include "battle/BattleSave.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/StorageError.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/api/Quest.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/common/CommonErrors.h"
#include "screens/common/StartBattle.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestProgress.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioUtility.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane::QuestUtility {

using BattleSave::State;

// --- Into the battle

static void Save(State state) {
    BattleSave::Battle& save = Global::battleSaveData();
    save.state = state;
    save.Save();
}

void StartQuest(uint32_t questId) {
    // Without a quest there is nothing to fight, so the player goes home and the save stays
    // untouched.
    if (questId == 0) return Global::transitionController().ChangeScene(SCENES::HomeNavi);
    Data::LocalData& player = Global::localData();
    player.temporary->currentSelectedQuestResult = false;
    // The story is looked up by the selected quest and not by the argument, so both must name the
    // same quest here.
    const uint32_t story =
        ScenarioUtility::GetPlayableScenarioIdInQuest(player.temporary->currentSelectedQuestId(), PlayTiming::StartQuest);
    Singleton<TutorialSystemManager>::Instance().StartPhaseByQuestIdEpTwo(questId);
    if (story != 0) {
        // Saved before the story starts, so that the save already names this step while the scene
        // changes. If the story can't be played after all, the code falls through and
        // ReadyToBattle replaces this state.
        Save(State::ScenarioBeforeBattle);
        if (Global::scenarioPlayer().PlayWithChangeScene(story, PlayTiming::StartQuest, true)) return;
    }
    Save(State::ReadyToBattle);
    TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
}

bool IsScenarioOnStartQuestExist(uint32_t questId) {
    return ScenarioUtility::GetPlayableScenarioIdInQuest(questId, PlayTiming::StartQuest) != 0;
}

void RefleshTemporaryQuestData(bool skipCashClear) {
    Data::LocalData& player = Global::localData();
    player.temporary->SetCurrentSelectedQuestId(0);
    // The biography's character doubles as the mark that the quest came from a biography. Without
    // one, the bonus production data is left alone; with one, it is reset even if skipCashClear
    // keeps the character.
    if (player.temporary->currentSelectedBiographyCharacterId == 0) return;
    if (!skipCashClear) player.temporary->currentSelectedBiographyCharacterId = 0;
    player.temporary->ResetDestinyBonusProductionData();
}

// --- From the server

RestartCondition CheckEnableRestart() {
    // Capacity is checked before stamina, so a player who lacks both is told about the items.
    if (ItemUtility::GetCapacityOverType() != ItemUtility::CapacityOverType::None) return RestartCondition::ItemCapacityOver;
    const Data::LocalData& player = Global::localData();
    const bool isEnough = player.GetCurrentStamina() >= int64_t(GetQuestCostStamina(player.temporary->currentSelectedQuestId()));
    return isEnough ? RestartCondition::Ok : RestartCondition::LackOfStamina;
}

namespace {

// The failures that every request shares have their dialogs. The server explains the others itself, and they lead back.
bool OnErrorResponce(ApiCore& api) {
    const int32_t result = api.Result();
    // Both ranges include their ends. A code that is in neither, nor one of the two single codes,
    // goes on to the dialog below.
    const bool isCommon = (result >= StorageFailure && result <= ApiCore::ERROR_TIMEOUT) ||
                          result == ApiQuestRestart::ERROR_DATE_HAS_BEEN_CHANGED ||
                          (result >= ApiCore::ERROR_VALIDATION && result <= ApiCore::ERROR_MAINTENANCE) || result == ApiCore::ERROR_UNKNOWN;
    if (isCommon) {
        LeaveToCommonErrorDialog(api);
        return false;
    }
    api.Reply().control_code = WEBAPICONTROLCODE::ControlCodeCallErrorAction;
    // A cost that went up or down makes the selection out of date: it is forgotten, and the player
    // is led home instead of back to the quest screen.
    const bool isCostChanged = result == ApiQuestRestart::ERROR_QUEST_START_USE_STAMINA_INCREASE ||
                               result == ApiQuestRestart::ERROR_QUEST_START_USE_STAMINA_DECREASE;
    if (isCostChanged) RefleshTemporaryQuestData(false);
    // The handler runs when the button is pressed, long after this function has returned, so it
    // keeps its own copy of isCostChanged and uses nothing of api.
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk, Owner::Nobody(), [isCostChanged](DialogButton) {
        if (!isCostChanged) return TransitionUtility::ChangeQuestScene();
        Global::transitionController().ChangeScene(
            SCENES::Blank, [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); }, TransitionController::FadeOutAtStart);
    });
    return true;
}

template <class Api>
void SendRestart(uint32_t battleId) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    Api api;
    api.request.battle_id = battleId;
    api.request.is_tutorial = DataUtility::IsTutorial();
    // The cost the client reckoned with goes along; the server has error codes of its own for a
    // stamina cost that has increased or decreased.
    api.request.use_stamina = int32_t(GetQuestCostStamina(questId));
    api.request.boost_count = CountRuns(questId);
    StartBattle(std::move(api), BattleOf<Api>(), Owner::Nobody(), OnErrorResponce);
}

}  // namespace

int32_t CountRuns(uint32_t questId) {
    // 0 stands for a single run. Otherwise the chosen number is cut to the quest's maximum, unless
    // ConfirmOverAdventBoostSetting says yes: with 5 chosen and a maximum of 3, the result is 3,
    // or 5 if it does.
    if (!IsWantedSeveralTimes(questId)) return 0;
    const int32_t chosen = Global::localData().adventQuestBoostNum();
    return ConfirmOverAdventBoostSetting(questId) ? chosen : std::min(chosen, GetMaxQuestBoostCount(questId));
}

void RestartQuest(uint32_t battleIdForRestart, std::vector<int32_t> law, std::vector<int32_t> chaos,
                  std::shared_ptr<Data::SupportCharacter> supportCharacter) {
    Data::LocalData& player = Global::localData();
    // Stored before the request is sent. The three arguments are moved from, so they are empty
    // afterwards and must be read from the temporary data.
    player.temporary->battleMemberServerIdsLaw = std::move(law);
    player.temporary->battleMemberServerIdsChaos = std::move(chaos);
    player.temporary->supportCharacter = std::move(supportCharacter);
    if (DataUtility::IsMorvaBattleQuest(player.temporary->currentSelectedQuestId()))
        return SendRestart<ApiQuestMorvarestart>(battleIdForRestart);
    SendRestart<ApiQuestRestart>(battleIdForRestart);
}

}  // namespace Orvane::QuestUtility
