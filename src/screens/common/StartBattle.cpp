/*
 * Keeps what the start of a battle needs: a shared token that shuts out a second start, and the
 * request in the local save. KeepRequest writes the request before it is sent, Keep turns the save
 * over to the battle that the answer brought, and Enter hands the token to BattleOnItsWay and
 * picks the way to the battle's screen. The token ends when its last owner lets go, so there is no
 * separate call to end a start.
 */
#include "screens/common/StartBattle.h"

#include "core/DialogManager.h"
#include "core/Json.h"
#include "core/SceneObjectSingleton.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/quest/QuestStart.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {
namespace {

using BattleSave::State;

// Whoever brings the battle on its way holds it; at last the change to its screen.
class BattleOnItsWay : public Component {
public:
    // Weak, so that it only observes: the callbacks of the start own the token, and once they drop
    // it IsBattleStarting turns false without a reset here.
    std::weak_ptr<void> hold;
    std::shared_ptr<void> untilItsScreen;

protected:
    void Update() override {
        if (untilItsScreen && !Global::transitionController().isTransitioning) untilItsScreen = nullptr;
    }
    Schedule WhenToRun() const override { return {.update = Order::Managers + 3}; }
};

// Who becomes a Morva stands in the local save.
std::string ToKeptRequest(const std::string& request) {
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(request);
    // A request that does not parse is kept as it came.
    if (!fields) return request;
    std::erase_if(*fields, [](const auto& field) {
        return field.first == "law_party_character_uid_list" || field.first == "chaos_party_character_uid_list";
    });
    return JsonMapper::ToJson(*fields);
}

BattleOnItsWay& OnItsWay() { return SceneObjectSingleton<BattleOnItsWay>::Instance(); }

}  // namespace

bool IsBattleStarting() { return !OnItsWay().hold.expired(); }

// Both ends of the span count as unanswered, so for offline, timeout and the codes between them
// StartBattle leaves the kept request in place.
bool IsAnswered(const ApiCore& api) {
    const int32_t result = api.Result();
    return result != ApiCore::ERROR_UNKNOWN && (result < ApiCore::ERROR_OFFLINE || result > ApiCore::ERROR_TIMEOUT);
}

void EnterBattle() {
    // In these two states the quest flow takes over, and neither the tutorial phase nor the direct
    // change of screen below is run.
    const State state = Global::battleSaveData().state;
    if (state == State::MorvaChange || state == State::ScenarioBeforeBattle)
        return QuestUtility::StartQuest(Global::localData().temporary->currentSelectedQuestId());
    if (const Data::Battle* battle = Global::battleData(); battle && battle->type == BattleType::Quest)  // what it was about to explain
        Singleton<TutorialSystemManager>::Instance().StartPhaseByQuestIdEpTwo(Global::localData().temporary->currentSelectedQuestId());
    TransitionUtility::ChangeBattleScene({}, TransitionController::BattleFadeOut);
}

namespace StartingBattle {

std::shared_ptr<void> Hold() {
    if (IsBattleStarting()) return nullptr;
    // The token wraps the hold on the back key, so both end together with its last copy.
    const std::shared_ptr<void> hold = std::make_shared<std::shared_ptr<void>>(Global::inputBackKeyController().Hold());
    OnItsWay().hold = hold;
    return hold;
}

bool KeepRequest(BattleType type, State state, const std::string& request) {
    const std::string kept = ToKeptRequest(request);
    BattleSave::Battle& save = Global::battleSaveData();
    // StartBattle calls this before connecting and again on sending; a request that has not
    // changed is not written twice.
    if (save.state == state && save.retransApiQuestStartJson == kept) return true;
    save.battleData = nullptr;
    Global::localData().temporary->battleType = type;
    return BattleSave::Battle::SaveRequiredDataForRetryQuestStart(state, kept);
}

void ForgetRequest(State state) {
    // Once Keep has moved the state on, a late call finds another state and deletes nothing.
    if (Global::battleSaveData().state == state) BattleSave::Battle::Delete();
}

void Keep(std::shared_ptr<Data::Battle> battle, State state) {
    const bool isWar = battle->type == BattleType::GranWars;
    Global::SetBattleData(std::move(battle));
    // With Invalid the battle lives in the global data alone and the save is not touched.
    if (state == State::Invalid) return;
    isWar ? BattleSave::Battle::ClearRequiredData() : void(BattleSave::Battle::SaveRequiredData());
    BattleSave::Battle& save = Global::battleSaveData();
    save.state = state;
    save.Save();  // last: until then the request waits in it
}

void Enter(std::shared_ptr<void> hold) {
    // Parked before the change of screen is asked for, since the token must outlive the callback
    // that brought it.
    OnItsWay().untilItsScreen = std::move(hold);
    EnterBattle();
}

void TellOfNoRoom() {
    constexpr int NoRoomHeader = 1204, NoRoom = 1205;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NoRoomHeader, NoRoom);
}

void TellOfRefusal(ApiCore& api) { Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonOk); }

}  // namespace StartingBattle
}  // namespace Orvane
