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
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "net/api/Home.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "screens/quest/QuestUtility.h"
#include "screens/quest/StartRequest.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Tutorial.h"

namespace Orvane {
namespace {

using BattleSave::State;

BattleSave::Battle& Save() { return Global::battleSaveData(); }
BattleType SavedType() { return Save().battleData ? Save().battleData->type : BattleType::Invalid; }
bool WaitsForStart() { return Save().state >= State::RequestQuestStart; }

// The battle that a start request has brought. The next start-up finds it, should this one be interrupted too.
bool Begin(std::shared_ptr<Data::Battle> battle, State state, bool withSupport = false) {
    const auto support = Global::localData().temporary->supportCharacter;
    Global::SetBattleData(std::move(battle));
    if (withSupport) Save().supportCharacter = support;
    BattleSave::Battle::SaveRequiredData();
    Save().state = state;
    Save().Save();  // last: until then the request waits in it
    const auto party = Global::localData().currentParty();
    if (Data::Side* side = withSupport && party ? party->startingSide() : nullptr) side->supportMember = support;
    return true;
}

template <class Api>
bool BeginQuest(Api& api) {
    const auto& reply = api.response->replace;
    return reply.present &&
           Begin(Data::Battle::Quest(reply.battle_id, reply.battle_wave, reply.continue_key), State::ScenarioBeforeBattle, true);
}

template <class Api>
bool BeginMorvaQuest(Api& api) {
    const auto& reply = api.response->replace;
    return reply.present && Begin(Data::Battle::MorvaQuest(reply.battle_id, reply.battle_wave, reply.continue_key, reply.battle_morva_data),
                                  State::MorvaChange);
}

bool BeginAgainstPlayer(std::shared_ptr<Data::Battle> battle, std::string_view opponent) {
    Global::localData().temporary->antEnemeyPlayerName = StringSurrogateUtility::DeleteCrLf(opponent);
    Begin(std::move(battle), State::ReadyToBattle);
    Save().OnResumeBattle();
    return true;
}

}  // namespace

bool BattleResumption::OpenCancelResumeBattleDialogByResumeCount() {
    if (SavedType() < BattleType::GranWars) return false;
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
    if ((state == State::RequestAntBattlestart || state == State::RequestRodBattlestart) && !player.isSuspendedBattle) return false;
    if (!WaitsForStart()) {
        const uint32_t battleId = Data::LocalSave::GetUint(Data::LocalSaveKey::BattleId);
        if (battleId == 0 || !player.canResumesBattle || battleId != Save().id()) {
            BattleSave::Battle::Delete();
            return false;
        }
    }
    std::pair texts{MsgId::InterruptedQuestDialogTitle, MsgId::InterruptedQuestDialogMessage};
    if (state == State::Battle) texts = {MsgId::InterruptedBattleDialogTitle, MsgId::InterruptedBattleDialogMessage};
    if (isRod) texts = {MsgId::InterruptedRodBattleDialogTitle, MsgId::InterruptedRodBattleDialogMessage};
    if (isAnt) texts = {MsgId::InterruptedAntBattleDialogTitle, MsgId::InterruptedAntBattleDialogMessage};
    // Only a press decides: a dialog that something else closes must not give the battle up.
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, texts.first, texts.second, this, [this](DialogButton button) {
        if (button == DialogButton::Positive)
            Resume();
        else
            Decline();
    });
    return true;
}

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
    BattleSave::Battle::LoadRequiredData();
    const State state = Save().state;
    const uint32_t questId = Data::LocalSave::GetUint(Data::LocalSaveKey::QuestId);
    const bool hasStory = state == State::ScenarioBeforeBattle || (state == State::MorvaChange && QuestUtility::IsScenarioOnStartQuestExist(questId));
    switch (state) {
        case State::Initialized:
        case State::MorvaChange:
        case State::ScenarioBeforeBattle:
        case State::ReadyToBattle:
        case State::Battle:
            if (!hasStory) Save().OnResumeBattle();
            return onEnd(true);
        default: return WaitsForStart() ? ResumeRequest() : Decline();
    }
}

// The server never answered the request that starts the battle, or its answer got lost.
void BattleResumption::ResumeRequest() {
    using Data::Battle;
    switch (Save().state) {
        case State::RequestQuestStart: return Resend<ApiQuestStart>(BeginQuest<ApiQuestStart>);
        case State::RequestQuestRestart: return Resend<ApiQuestRestart>(BeginQuest<ApiQuestRestart>);
        case State::RequestQuestMorvastart: return Resend<ApiQuestMorvastart>(BeginMorvaQuest<ApiQuestMorvastart>);
        case State::RequestQuestMorvarestart: return Resend<ApiQuestMorvarestart>(BeginMorvaQuest<ApiQuestMorvarestart>);
        case State::RequestRaidBattlestart:
            return Resend<ApiRaidBattlestart>([](ApiRaidBattlestart& api) {
                const auto& reply = api.response->replace;
                return reply.present && Begin(Battle::Raid(reply.raid_battle_id, reply.battle_morva_data), State::ReadyToBattle, true);
            });
        case State::RequestAntBattlestart: return CollectAntBattle();
        case State::RequestRodBattlestart:
            return Resend<ApiRodBattlestart>([](ApiRodBattlestart& api) {
                const auto& reply = api.response->replace;
                if (!reply.present) return false;
                constexpr int32_t DefaultTurnLimitOnRodBattle = 5;
                const RODEVENT& event = RowOrEmpty(Accessor::RodEvent, reply.event_id);
                const int32_t turnLimit = event.battleTurn != 0 ? int32_t(event.battleTurn) : DefaultTurnLimitOnRodBattle;
                Global::localData().temporary->encryptKey = reply.encrypt_key;
                Global::localData().temporary->rodExpiredAt = reply.expired_at;
                const NwoRodParty& opponent = reply.opponent_party;
                return BeginAgainstPlayer(
                    Battle::Rod(api.request.target_user_id, reply.own_party, opponent, event.battleField, turnLimit, false), opponent.player_name);
            });
        default: return Decline();
    }
}

// The reply to this start does not name the parties: another request does.
void BattleResumption::CollectAntBattle() {
    Global::networkManager().Connect(
        ApiAntRestartbattle(), this,
        [this](ApiAntRestartbattle& done) {
            if (!IsAnswered(done)) return OfferAgain();
            const auto& info = done.response->replace;
            if (done.Result() != ApiCore::SUCCESS || !info.own_party.present || !info.enemy_party.present) return Fail();
            auto card = std::ranges::find(info.bonus_card_list, 1, &NwoAntBonusCard::status);
            const uint32_t bonusCardId = card != info.bonus_card_list.end() ? card->bonus_card_id : 0;
            Resend<ApiAntBattlestart>([own = NwoAntParty(info.own_party), enemy = NwoAntParty(info.enemy_party), bonusCardId,
                                       field = info.ant_event_info.battle_field](ApiAntBattlestart& api) mutable {
                own.side_priority = api.request.start_side_priority;
                return BeginAgainstPlayer(Data::Battle::Ant(uint32_t(api.request.battle_id), own, enemy, bonusCardId, uint32_t(field)),
                                          enemy.player_name);
            });
        },
        [this] { OfferAgain(); });
}

template <class Api>
void BattleResumption::Resend(std::function<bool(Api& api)> onStarted) {
    Api api;
    Map<std::string, JsonValue> missing;
    if constexpr (std::is_same_v<Api, ApiQuestMorvastart>) {  // the request was kept without those who fight
        const Data::Temporary& before = *Global::localData().temporary;
        missing["law_party_character_uid_list"].text = JsonMapper::ToJson(before.battleMemberServerIdsLaw);
        missing["chaos_party_character_uid_list"].text = JsonMapper::ToJson(before.battleMemberServerIdsChaos);
    }
    if (!api.SetupRetransmission(Save().retransApiQuestStartJson, missing)) return Fail();
    Global::networkManager().Connect(
        api, this,
        [this, onStarted](Api& done) {
            if (done.Result() == ApiCore::SUCCESS && onStarted(done))
                onEnd(true);
            else if (IsAnswered(done))
                Fail();
            else
                OfferAgain();
        },
        [this] { OfferAgain(); });
}

// Nobody has answered: the battle waits for a better network, or for the player to give it up.
void BattleResumption::OfferAgain() { OpenResumeBattleDialog(); }

void BattleResumption::Fail() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::CommonErrorHeader, MsgId::BattleContinueError, this,
                                                 [this](DialogButton) { Drop(); });
}

// The server is told what becomes of the battle, as well as that is possible.
void BattleResumption::Decline() {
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
            api.request.opponent_user_id = battleId;
            return Retire(api);
        }
        default: break;
    }
    const std::string& request = Save().retransApiQuestStartJson;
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
    Drop();
}

template <class Api>
void BattleResumption::Retire(const Api& api) {
    Global::networkManager().Connect(api, this, [this](Api&) { Drop(); }, [this] { Drop(); });
}

void BattleResumption::Drop() {
    BattleSave::Battle::Delete();
    if (const uint32_t phase = DataUtility::GetTutorialPhase())
        DataUtility::SaveTutorialPhaseId(RowOrEmpty(Accessor::TutorialPhaseId, phase).interruptedPhaseId);
    onEnd(false);
}

}  // namespace Orvane
