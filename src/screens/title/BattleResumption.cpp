/*
 * Settles what becomes of a battle found in the local save: it goes on, its start is asked for
 * again, or it is given up. An offer opens a dialog whose answer leads to Resume or Decline.
 * Resume fetches the home notice first and then chooses by the saved state, continuing a battle
 * that was set up and resending a start request that was still pending. Declining tells the server
 * where a request fits the battle, then deletes the save. Both roads end in `onEnd`, with true for
 * a battle to enter and false for none.
 */
#include "screens/title/BattleResumption.h"

#include "battle/BattleSave.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "data/Battle.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "net/api/Home.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "screens/common/StartBattle.h"
#include "screens/quest/QuestUtility.h"
#include "tables/Accessor.h"
#include "tables/Tutorial.h"

namespace Orvane {
namespace {

using BattleSave::State;

BattleSave::Battle& Save() { return Global::battleSaveData(); }
// Without battle data the type is Invalid, so callers need no null check of their own; Decline
// then turns to the stored start request.
BattleType SavedType() { return Save().battleData ? Save().battleData->type : BattleType::Invalid; }
// Relies on the order of State: RequestQuestStart and whatever follows it count as a start that
// was still being requested.
bool WaitsForStart() { return Save().state >= State::RequestQuestStart; }

}  // namespace

bool BattleResumption::OpenCancelResumeBattleDialogByResumeCount() {
    // Relies on the order of BattleType: types before GranWars have no limit on how often they are
    // resumed.
    if (SavedType() < BattleType::GranWars) return false;
    // With resuming allowed and a resumeCount of 0 the ordinary offer may follow. With a count of
    // 1, or when the player data forbids resuming, the dialog below has only a close button and
    // ends in Decline.
    if (Global::localData().canResumesBattle && Save().resumeCount == 0) return false;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::InterruptedQuestDisabledDialogTitle,
                                                 MsgId::InterruptedQuestDisabledDialogMessage, this, [this](DialogButton) { Decline(); });
    return true;
}

bool BattleResumption::OpenResumeBattleDialog() {
    const Data::LocalData& player = Global::localData();
    const State state = Save().state;
    const bool isAnt = state == State::RequestAntBattlestart || SavedType() == BattleType::Ant;
    const bool isRod = state == State::RequestRodBattlestart || SavedType() == BattleType::Rod;
    // Returns without deleting the save, so the caller has to deal with an ant or rod start that
    // was not offered.
    if ((state == State::RequestAntBattlestart || state == State::RequestRodBattlestart) && !player.isSuspendedBattle) return false;
    if (!WaitsForStart()) {
        // Past the start request, the separately stored id must be nonzero and match the save. If
        // the stored id is 7 and the save holds 9, the save belongs to another battle and is
        // deleted. Pending starts skip this test.
        const uint32_t battleId = Data::LocalSave::GetUint(Data::LocalSaveKey::BattleId);
        if (battleId == 0 || !player.canResumesBattle || battleId != Save().id()) {
            BattleSave::Battle::Delete();
            return false;
        }
    }
    // The second value counts on from the first, so InterruptedWarBattle is 8505.
    enum : int { VictoryToBeTold = 8504, InterruptedWarBattle };
    std::pair texts{MsgId::InterruptedQuestDialogTitle, MsgId::InterruptedQuestDialogMessage};
    // Later lines override earlier ones, so their order sets the priority. A won GranWars battle
    // in State::Battle gets the battle title, then message 8505, and at last 8504. Rod and ant
    // replace both title and message.
    if (state == State::Battle) texts = {MsgId::InterruptedBattleDialogTitle, MsgId::InterruptedBattleDialogMessage};
    if (SavedType() == BattleType::GranWars) texts.second = InterruptedWarBattle;
    if (state == State::Battle && Save().battleStateId == BattleSave::StateId::Win) texts.second = VictoryToBeTold;
    if (isRod) texts = {MsgId::InterruptedRodBattleDialogTitle, MsgId::InterruptedRodBattleDialogMessage};
    if (isAnt) texts = {MsgId::InterruptedAntBattleDialogTitle, MsgId::InterruptedAntBattleDialogMessage};
    // Only a press decides: neither the back key nor whatever else closes the dialog may give the battle up.
    auto answer = [this](DialogButton button) { button == DialogButton::Positive ? Resume() : Decline(); };
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, texts.first, texts.second, this, answer, {},
                                                 {.needsPress = true});
    return true;
}

// A reply other than success and a failed connection both lead back to the offer; the saved state
// is acted on only after the notice has been applied.
void BattleResumption::Resume() {
    ApiHomeNotice api;
    api.request.is_tutorial = DataUtility::IsTutorial();
    Global::networkManager().Connect(
        api, this,
        [this](ApiHomeNotice& done) {
            if (done.Result() != ApiCore::SUCCESS) return OfferAgain();
            Global::ApplyBoostInfoByApiHomeNotice(done);
            ResumeByState();
        },
        [this] { OfferAgain(); });
}

void BattleResumption::ResumeByState() {
    // The state and the quest id are read after this load, so the choice below sees whatever it
    // restores.
    BattleSave::Battle::LoadRequiredData();
    const State state = Save().state;
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    // MorvaChange counts as a story only if the quest has a scenario at its start. With a story
    // still to come, OnResumeBattle is not called here; without one it runs before `onEnd`.
    const bool hasStory =
        state == State::ScenarioBeforeBattle || (state == State::MorvaChange && QuestUtility::IsScenarioOnStartQuestExist(questId));
    switch (state) {
        case State::Initialized:
        case State::MorvaChange:
        case State::ScenarioBeforeBattle:
        case State::ReadyToBattle:
        case State::Battle:
            if (!hasStory) Save().OnResumeBattle();
            return onEnd(true);
        // The cases above are battles already set up. A pending start is sent again, and a state
        // that fits neither group is given up.
        default: return WaitsForStart() ? ResumeRequest() : Decline();
    }
}

// The server never answered the request that starts the battle, or its answer got lost.
void BattleResumption::ResumeRequest() {
    // The type must match the request that was stored, because Resend rebuilds an object of that
    // type from the saved JSON.
    switch (Save().state) {
        case State::RequestQuestStart: return Resend(BattleOf<ApiQuestStart>());
        case State::RequestQuestRestart: return Resend(BattleOf<ApiQuestRestart>());
        case State::RequestQuestMorvastart: return Resend(BattleOf<ApiQuestMorvastart>());
        case State::RequestQuestMorvarestart: return Resend(BattleOf<ApiQuestMorvarestart>());
        case State::RequestRaidBattlestart: return Resend(BattleOf<ApiRaidBattlestart>());
        case State::RequestAntBattlestart: return CollectAntBattle();
        case State::RequestRodBattlestart: return Resend(BattleOf<ApiRodBattlestart>());
        default: return Decline();
    }
}

// The reply to this start does not name the parties: another request does.
void BattleResumption::CollectAntBattle() {
    Global::networkManager().Connect(
        ApiAntRestartbattle(), this,
        [this](ApiAntRestartbattle& done) {
            // No answer keeps the battle on offer, while an answer without success or without
            // `replace` data ends it through Fail.
            if (!IsAnswered(done)) return OfferAgain();
            const auto& info = done.response->replace;
            if (done.Result() != ApiCore::SUCCESS || !info.present) return Fail();
            Global::localData().temporary->encryptKey = info.encrypt_key;  // seals the report
            // Takes the first card whose status is 1, or id 0 if there is none. With statuses 0,
            // 1, 1 the second card is used.
            auto card = std::ranges::find(info.bonus_card_list, 1, &NwoAntBonusCard::status);
            const uint32_t bonusCardId = card != info.bonus_card_list.end() ? card->bonus_card_id : 0;
            Resend(BattleOf<ApiAntBattlestart>{info.own_party, info.enemy_party, bonusCardId, uint32_t(info.ant_event_info.battle_field)});
        },
        [this] { OfferAgain(); });
}

// Rebuilds the stored start request and sends it again. `battle` moves into the callback, because
// it is needed only when the reply arrives and this call has long returned.
template <class Api>
void BattleResumption::Resend(BattleOf<Api> battle) {
    Api api;
    Map<std::string, JsonValue> missing;
    if constexpr (std::is_same_v<Api, ApiQuestMorvastart>) {  // the request was kept without those who fight
        const Data::Temporary& before = *Global::localData().temporary;
        missing["law_party_character_uid_list"].text = JsonMapper::ToJson(before.battleMemberServerIdsLaw);
        missing["chaos_party_character_uid_list"].text = JsonMapper::ToJson(before.battleMemberServerIdsChaos);
    }
    // A stored request that cannot be rebuilt would fail the same way on another try, so it goes
    // to Fail instead of a new offer.
    if (!api.SetupRetransmission(Save().retransApiQuestStartJson, missing)) return Fail();
    Global::networkManager().Connect(
        api, this,
        [this, battle = std::move(battle)](Api& done) {
            // When Begin returns false, IsAnswered separates a refusal, which is final, from a
            // lost reply, which can be tried again.
            if (StartingBattle::Begin(done, battle)) {
                if constexpr (BattleOf<Api>::Type >= BattleType::GranWars) Save().OnResumeBattle();  // which they allow once
                onEnd(true);
            } else if (IsAnswered(done)) {
                Fail();
            } else {
                OfferAgain();
            }
        },
        [this] { OfferAgain(); });
}

// Nobody has answered: the battle waits for a better network, or for the player to give it up.
void BattleResumption::OfferAgain() { OpenResumeBattleDialog(); }

// Unlike Decline, this sends no retire or cancel request: closing the message drops the save
// directly.
void BattleResumption::Fail() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::CommonErrorHeader, MsgId::BattleContinueError, this,
                                                 [this](DialogButton) { Drop(); });
}

// The server is told what becomes of the battle, as well as that is possible.
void BattleResumption::Decline() {
    // The saved battle's type picks the request. The stored start requests further down matter
    // only when none of these cases applies.
    const uint32_t battleId = Save().id();
    switch (SavedType()) {
        case BattleType::Quest: {
            ApiQuestRetire api;
            api.request.battle_id = battleId;
            api.request.withdraw = true;
            api.request.process = 3;
            return Retire(api);
        }
        case BattleType::Raid: {
            ApiRaidBattleretire api;
            api.request.process = 4;
            return Retire(api);
        }
        case BattleType::Ant: {
            ApiAntBattlecancel api;
            api.request.battle_id = battleId;
            return Retire(api);
        }
        case BattleType::Rod: {
            ApiRodBattleretire api;
            // For a rod battle the saved id goes out as the opponent's user id, whereas quest and
            // ant send it as the battle id.
            api.request.opponent_user_id = battleId;
            return Retire(api);
        }
        default: break;
    }
    const std::string& request = Save().retransApiQuestStartJson;
    // With no battle data to name the battle, its id is taken from the stored start request. The
    // state is tested first, so JSON of another request is not unpacked as this type.
    if (ApiAntBattlestart start; Save().state == State::RequestAntBattlestart && start.SetupRetransmission(request)) {
        ApiAntBattlecancel api;
        api.request.battle_id = start.request.battle_id;
        return Retire(api);
    }
    if (ApiRodBattlestart start; Save().state == State::RequestRodBattlestart && start.SetupRetransmission(request)) {
        ApiRodBattleretire api;
        api.request.opponent_user_id = start.request.target_user_id;
        return Retire(api);
    }
    // Whatever is left, such as a pending raid start without battle data, is dropped without
    // telling the server.
    Drop();
}

// Drops the battle on a reply and on a failed connection alike, without looking at the result, so
// giving up cannot get stuck on the network.
template <class Api>
void BattleResumption::Retire(const Api& api) {
    Global::networkManager().Connect(api, this, [this](Api&) { Drop(); }, [this] { Drop(); });
}

// A tutorial phase of 0 leaves the phase as it is; another one is replaced by its row's
// interruptedPhaseId. `onEnd` comes last because its listener moves on, and the save and the phase
// must be settled by then.
void BattleResumption::Drop() {
    BattleSave::Battle::Delete();
    if (const uint32_t phase = DataUtility::GetTutorialPhase())
        DataUtility::SaveTutorialPhaseId(RowOrEmpty(Accessor::TutorialPhaseId, phase).interruptedPhaseId);
    onEnd(false);
}

}  // namespace Orvane
