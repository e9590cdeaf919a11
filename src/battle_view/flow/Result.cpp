/*
 * Reports the end of a battle to the server and keeps what the reply says for the result screens.
 * Request gathers the figures, copies the party as it was and chooses the Finish method for the
 * battle type, which builds the request with its log and sends it, through Send or directly where
 * the reply needs its own handling. The handler first marks the reply as received, then copies its
 * contents into members. The battle's end state polls isResponseReceived and isWaitingForInput, so
 * a path that sends nothing must call OnResponseReceived itself.
 */
#include "battle_view/flow/Result.h"

#include "battle/BattleSave.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/results/FinishLog.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "data/AntMission.h"
#include "data/Battle.h"
#include "data/BattleOptions.h"
#include "data/GlobalGranWarsData.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LoginData.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Settings.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Ant.h"
#include "net/api/GranWars.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Tutorial.h"

namespace Orvane::Battle {
namespace {

Data::LocalData& Player() { return Data::LocalData::Instance(); }

Result::Items ConvertItems(const List<NwoItem>& items) { return {items.begin(), items.end()}; }

}  // namespace

// Each new Result turns the automatic repeat off, so a mode left on by an earlier battle does not
// carry over.
Result::Result(BattleRoot& battle) : battle(battle) { Player().reBattleOption->isAutoReBattleMode = false; }

const Data::Battle& Result::battleData() const { return *battle.model->battleData; }
const Team& Result::playerTeam() const { return battle.model->team(TeamId::Player); }
bool Result::IsRaidBattle() const { return battleData().type == BattleType::Raid; }

// --- The request

void Result::Request() {
    // Only a raid reply with rescue data fills these three, so they are reset here and otherwise
    // stay at null and InvalidRescueTime.
    rescueProfileList = nullptr;
    guildRescueDataList = nullptr;
    lastRescueRequestAt = InvalidRescueTime;
    apiOnError = nullptr;
    isGivenUp = false;
    // Must come before the switch: the Finish methods read from data whether the player won or
    // resigned and how many turns it took.
    data.Aggregate(battle);
    PreservePlayer();
    // Marked as received but not successful, and without an error to show, so the battle ends with
    // no result screen and no dialog.
    if (!Setting("dummy_battle").empty()) return OnResponseReceived(false);  // no server knows of it
    switch (battle.model->battleType()) {
        case BattleType::Quest: return FinishQuest();
        case BattleType::Raid: return FinishRaid();
        case BattleType::GranWars: return FinishGranWars();
        case BattleType::Ant: return FinishAnt();
        case BattleType::Rod: return FinishRod();
        default: return;
    }
}

// The reply changes the player before its handler runs, so these are copies.
void Result::PreservePlayer() {
    const Data::LocalData& player = Player();
    ResultUtility::PreservePartyCharacterData(partyCharactersLaw, partyCharactersChaos);
    partyCharacterSupport = nullptr;
    // Only a character rented from another user, with a uid other than 0, is kept as support; in
    // other cases the pointer stays null.
    if (const auto& support = player.temporary->supportCharacter; support && support->isRentedFromOtherUser() && support->uid() != 0) {
        partyCharacterSupport = std::make_shared<Data::CharacterTotalInfo>();
        partyCharacterSupport->uid = support->uid();
        // The server's base list is tried first. The other setup is only for a character missing
        // from that list whose table row disallows the fate branch.
        bool isKnown = partyCharacterSupport->ApplyNwoCharacterBaseList(GlobalData::Instance().character_base_list);
        if (!isKnown && RowOrEmpty(Accessor::CharacterBase, partyCharacterSupport->baseId()).disallowFateBranch)
            partyCharacterSupport->InitializeDisallowFateBranchCharacter();
    }
    userDataOld = player.userData();
    // Without party data there is no side that started, hence Neutral.
    startingSideId = battle.model->partyData ? battle.model->partyData->startingSideId : ArmyId::Neutral;
    // Stays an empty list when there is no quest list or the chosen quest is not in it.
    clearMissionListOld = List<int32_t>{};
    if (!Global::questList()) return;
    // The sign is tested before the cast, because an id of -1 would turn into 4294967295 and be
    // compared as if it were a real quest.
    for (const auto& quest : Global::questList()->questList)
        if (quest->quest_id > 0 && uint32_t(quest->quest_id) == player.temporary->currentSelectedQuestId())
            clearMissionListOld = quest->clear_mission_list;
}

// Failures that the request queue leaves to the battle; of those named, a dialog tells.
template <class Api>
void Result::Send(const Api& api, std::function<void(Api& api)> onSuccess, std::vector<int32_t> shownErrors) {
    // The error is stored before the reply is marked as received, and onSuccess runs last, so it
    // may rely on the flags being set. An error that is not in shownErrors leaves apiOnError null,
    // and the battle then ends without a dialog from here.
    Global::networkManager().Connect(
        api, this,
        [this, onSuccess = std::move(onSuccess), shownErrors = std::move(shownErrors)](Api& done) {
            const bool isSuccess = done.Result() == ApiCore::SUCCESS;
            // Copied as its own api type, because the dialog is opened later, from the Result
            // state.
            if (ListUtility::Contains(shownErrors, done.Result())) apiOnError = std::make_shared<Api>(done);
            OnResponseReceived(isSuccess);
            if (isSuccess && onSuccess) onSuccess(done);
        },
        OnGivenUp());
}

// The player has closed the request queue's own dialog: nothing more will come, so the battle must not wait for it.
// Its save stays, and with it the chance to end it after the next login.
std::function<void()> Result::OnGivenUp() {
    // Unlike OnResponseReceived, this does not call EndApiQuestFinish, which is what leaves the
    // save as it is. isResponseSucceeded is not touched either.
    return [this] { isResponseReceived = isGivenUp = true; };
}

// Runs for refused requests as well as accepted ones. EndApiQuestFinish is called for each battle
// type, though only a won quest calls BeginApiQuestFinish before sending.
void Result::OnResponseReceived(bool isSuccess) {
    isResponseReceived = true;
    isResponseSucceeded = isSuccess;
    battle.model->saveData->EndApiQuestFinish();
}

// --- What the replies of quests and raids share

template <class Api>
void Result::TakeCommon(const Api& api) {
    const auto& update = api.response->update;
    const auto& replace = api.response->replace;
    const auto& insert = api.response->insert;
    // If no dictionary can be made from the reply, an empty one takes its place, and the next step
    // fills it with the party as it was before the battle.
    updatedPartyCharacters = DataUtility::CreateCharacterTotalInfoDictionary(update.character_list, update.character_base_list)
                                 .value_or(DataUtility::TotalInfos());
    FixUpdatedPartyCharacters();
    newItemList = ConvertItems(insert.item_list);
    bondRewardItemList = ConvertItems(replace.bond_reward_list);
    updatePartyBonds = ResultUtility::ConvertToResultBondUpdateData(replace.character_get_bond_point_list);
    // This asks for any support character, while PreservePlayer keeps only one rented from another
    // user. So there can be an updated support without an old one to compare it with.
    if (const auto& support = Player().temporary->supportCharacter) {
        updateSupportBond = replace.support_character_get_bond_point.bond_point;
        updatedPartyCharacterSupport = std::make_shared<Data::CharacterTotalInfo>();
        updatedPartyCharacterSupport->uid = support->uid();
        auto isFoundIn = [&](const List<NwoCharacterBase>& bases) {
            return updatedPartyCharacterSupport->ApplyNwoCharacterBaseList(bases);
        };
        // Called for what it does, not for its value: each try fills in the character if its base
        // is in that list, and || stops at the first hit. The reply's inserted bases come before
        // its updated ones, and the global list is the last resort.
        isFoundIn(insert.character_base_list) || isFoundIn(update.character_base_list) ||
            isFoundIn(GlobalData::Instance().character_base_list);
    }
    // The name and follow state are left as they were when the reply has no user data.
    if (replace.support_user_data.present) {
        supportUserName = replace.support_user_data.name;
        supportFollow = replace.support_user_data.follow_state;
    }
    zenbelDataList = replace.zenbel_meter_consume_result;
}

// Who was in the party but not in the reply is as before.
void Result::FixUpdatedPartyCharacters() {
    // emplace does not overwrite. If the reply has character 7 and the party had 7 and 9, then 7
    // keeps the reply's values and 9 is added from the copy made before the battle.
    for (const Characters* characters : {&partyCharactersLaw, &partyCharactersChaos})
        for (const auto& character : *characters) updatedPartyCharacters.emplace(character->serverId, character);
}

// --- Quests

void Result::FinishQuest() {
    Data::LocalData& player = Player();
    NwoQuestLog log = FinishLog::Quest(battle);
    const uint32_t battleId = battle.model->battleData->id;
    // A lost quest and a resigned one share this request: resigning sends withdraw true and
    // process 2, a defeat sends false and 1.
    if (!data.hasPlayerWon) {
        ApiQuestRetire api;
        api.request = {
            .battle_id = battleId, .battle_log = std::move(log), .withdraw = data.isResigned, .process = data.isResigned ? 2 : 1};
        return Send<ApiQuestRetire>(api, [this](ApiQuestRetire& done) {
            // This reply is not read for characters, so the party's copies from before the battle
            // stand in for the updated ones.
            FixUpdatedPartyCharacters();
            if (done.response->update.quest_info.present) Global::questList()->updatequestList = {done.response->update.quest_info};
        });
    }
    // Taken before the request, because the reply changes the player. OnQuestWon takes the
    // matching data afterwards.
    player.temporary->SetDestinyBonusProductionDataPre(player.temporary->currentSelectedBiographyCharacterId);
    // The save gets the enemies and the log before the request leaves, so both are kept if the
    // answer never comes. It must also stay above the request below, which moves the log away.
    battle.model->saveData->BeginApiQuestFinish(battleId, data.enemy_destory_list, log);
    ApiQuestFinish api;
    api.request = {.battle_id = battleId, .enemy_destroy_list = data.enemy_destory_list, .battle_log = std::move(log)};
    // Sent without Send, because the quest result has to be set before OnResponseReceived and for
    // failures too.
    Global::networkManager().Connect(
        api, this,
        [this](ApiQuestFinish& done) {
            Player().temporary->currentSelectedQuestResult = true;  // whatever the server made of it
            OnResponseReceived(done.Result() == ApiCore::SUCCESS);
            if (isResponseSucceeded) OnQuestWon(done);
        },
        OnGivenUp());
}

// Runs only after a successful reply, when the handler has already marked it as received.
void Result::OnQuestWon(const ApiQuestFinish& api) {
    Data::LocalData& player = Player();
    Data::QuestList& quests = *Global::questList();
    const auto& update = api.response->update;
    const auto& replace = api.response->replace;
    const auto& insert = api.response->insert;
    TakeCommon(api);
    Global::ApplyQuestResult(api);
    // A list that is null in the reply leaves the one already held untouched.
    if (update.quest_list != nullptr) quests.updatequestList = update.quest_list;
    if (insert.quest_list != nullptr) quests.insertquestList = insert.quest_list;
    if (insert.present) newSymbolList = insert.symbol_list;
    dropItemList = ItemUtility::ConvertToDataItemAllList(replace.drop_item_list, false);
    specialDropItemList = replace.boost_item_list;
    isRestartable = replace.is_restartable;
    bulkStartBoostCount = replace.bulk_start_boost_count;
    const uint32_t questId = player.temporary->currentSelectedQuestId();
    if (replace.present) {
        if (replace.after_quest_data.present) quests.ReplaceNwoQuestInfo(replace.after_quest_data);
        // The tower dialog is prepared only if the reply brings a reward, first or regular,
        // together with the tower's new state.
        const bool isRewarded = replace.first_time_tower_reward_item.present || replace.tower_reward_item.present;
        if (update.tower_info.present && isRewarded) quests.ApplyAutomaticallyRemunerationDialogOpenSetup(update.tower_info);
    }
    // An id of 0 means that no biography was chosen. The data taken before the request is the
    // other half of this.
    if (player.temporary->currentSelectedBiographyCharacterId != 0)
        player.temporary->SetDestinyBonusProductionData(player.temporary->currentSelectedBiographyCharacterId,
                                                        Data::DestinyBonusProductionTiming::BiographyQuestCleared);
    // Saved only here, so losing this quest or having its result refused does not move the
    // tutorial on.
    if (questId == QUEST::EP2First7) DataUtility::SaveFateBranchTutorialPhaseId(TUTORIALPHASEID::Ep2_FirstHeroFateBranchPhaseId_2);
}

// --- Raids

void Result::FinishRaid() {
    const Team& team = battle.model->team(TeamId::Player);
    // Damage is read from the enemy team's cores, while the fallen are counted in the player's own
    // team, separately for each side.
    const CoreDamages damages(battle.model->team(TeamId::Enemy));
    const int32_t deadOfLaw = CountDead(team, ArmyId::Law), deadOfChaos = CountDead(team, ArmyId::Chaos);
    // A resigned raid goes to another api, which takes neither a result type nor a damage total.
    if (data.isResigned) {
        ApiRaidBattleretire api;
        api.request = {.battle_log = FinishLog::Raid(battle),
                       .process = 3,
                       .main_core_damage = damages.main,
                       .sub_law_core_damage = damages.law,
                       .sub_chaos_core_damage = damages.chaos,
                       .elapsed_turn_count = data.turnCount,
                       .law_party_defeated_num = deadOfLaw,
                       .chaos_party_defeated_num = deadOfChaos};
        // The empty handler is allowed, as Send tests it before calling. A retired raid takes
        // nothing from the reply, so only the error named here is shown.
        return Send<ApiRaidBattleretire>(api, {}, {ApiRaidBattleretire::ERROR_OUT_OF_TERM_EVENT});
    }
    ApiRaidBattlefinish api;
    // Victory is tested first: a win sends 0 even if the deadline flag is set, a missed deadline
    // sends 1 and any other defeat 2.
    api.request = {.result_type = data.hasPlayerWon           ? 0
                                  : data.isDeadlineTurnMissed ? 1
                                                              : 2,
                   .main_core_damage = damages.main,
                   .sub_law_core_damage = damages.law,
                   .sub_chaos_core_damage = damages.chaos,
                   .damage_total = int32_t(data.totalDamage),
                   .elapsed_turn_count = data.turnCount,
                   .law_party_defeated_num = deadOfLaw,
                   .chaos_party_defeated_num = deadOfChaos,
                   .battle_log = FinishLog::Raid(battle)};
    Send<ApiRaidBattlefinish>(api,
                              [this](ApiRaidBattlefinish& done) {
                                  const auto& replace = done.response->replace;
                                  // Fills the members shared with quests; the lines after it add
                                  // what only a raid has.
                                  TakeCommon(done);
                                  dropItemList = ItemUtility::ConvertToDataItemAllList(replace.drop, false);
                                  attackScore = replace.attack_score;
                                  attackBonusScore = replace.bonus_score;
                                  stageRankExpBefore = replace.before_stage_rank_exp;
                                  stageRankExpAfter = replace.total_stage_rank_exp;
                                  // Must stay the last block, since the return skips whatever
                                  // follows. Without rescue data, the values set in Request
                                  // remain.
                                  if (!replace.rescue_data.present) return;
                                  rescueProfileList = replace.rescue_data.rescue_profile_list;
                                  guildRescueDataList = replace.rescue_data.guild_rescue_data_list;
                                  lastRescueRequestAt = replace.rescue_data.last_rescue_request_at;
                              },
                              {ApiRaidBattlefinish::ERROR_OUT_OF_TERM_EVENT});
}

// --- Guild wars

void Result::FinishGranWars() {
    const Team& enemies = battle.model->team(TeamId::Enemy);
    const CoreDamages damages(enemies);
    ApiGranwarsfightperiodBattlefinish api;
    // Both party damages start as null and are filled in below only when the enemy has no morva.
    // finish_type is 2 for a resigned battle and 1 for the rest, so it does not tell a win from a
    // defeat.
    api.request = {.round_number = battleData().round,
                   .law_party_damage = nullptr,
                   .chaos_party_damage = nullptr,
                   .main_core_damage = damages.main,
                   .sub_law_core_damage = damages.law,
                   .sub_chaos_core_damage = damages.chaos,
                   .elapsed_turn = uint32_t(data.turnCount),
                   .finish_type = data.isResigned ? 2u : 1u,
                   .battle_log = FinishLog::GranWars(battle)};
    if (!enemies.hasMorva()) {
        // Only the first wave's enemy party is read. It needs at least one wave and two sides, of
        // which entry 0 goes to law and entry 1 to chaos.
        const auto& sides = battle.model->battleData->waves.front().enemyParty->sides;
        api.request.law_party_damage = GetPartyDamages(enemies, sides[0]);
        api.request.chaos_party_damage = GetPartyDamages(enemies, sides[1]);
    }
    using Api = ApiGranwarsfightperiodBattlefinish;
    // The effect data goes to the player's guild war data and not into this object, because the
    // Result state opens no result screen for guild wars.
    Send<Api>(api, [](Api& done) { Player().dataGranWars->battleResultData = done.response->replace.effect_data; },
              {Api::ERROR_EVENT_IS_NOT_HELD, Api::ERROR_GRANWARS_BATTLE_TIMEOUT});
}

// --- Courses and leagues against players

int32_t Result::GetResultTypeBySurvivor() const {
    // A win is 0. If the turns ran out, progress decides by who is still standing; any other end,
    // resigning included, is 2. Raids do not use this and send a plain 1 for a missed deadline.
    return data.hasPlayerWon ? 0 : data.isDeadlineTurnMissed ? battle.model->progress->GetResultTypeBySurvivor() : 2;
}

void Result::FinishAnt() {
    const uint32_t battleId = battle.model->battleData->id;
    // Counts as a success although nothing was sent, so a win still goes on to the result screens.
    // The members that the reply would fill keep the values they had.
    if (battleId == 0) return OnResponseReceived(true);  // nobody waits for its result
    NwoAntBattleLog log = FinishLog::Ant(battle);
    // Encrypted in place, so this must happen before the log is moved into the request.
    FinishLog::Encrypt(log, Player().temporary->encryptKey);
    ApiAntBattlefinish api;
    api.request = {.result_type = GetResultTypeBySurvivor(),
                   .battle_id = battleId,
                   .total_turn = data.turnCount,
                   .battle_log = std::move(log),
                   .withdraw = data.isResigned};
    Send<ApiAntBattlefinish>(api,
                             [this](ApiAntBattlefinish& done) {
                                 const auto& replace = done.response->replace;
                                 antBattleRound = replace.battle_round;
                                 antOwnParty = replace.own_party;
                                 antEnemyParty = replace.enemy_party;
                                 antBattleRewardList = replace.reward_list;
                                 antResultInfo = replace.result_info;
                                 antBattleScore = replace.battle_score;
                                 boostCount = replace.boost_count;
                                 // The mission data takes the whole reply, as it lives on with the
                                 // player after this result.
                                 Player().antData.missionData->ApplyAntBattlefinish(done);
                             },
                             {ApiAntBattlefinish::ERROR_OUT_OF_TERM_EVENT, ApiAntBattlefinish::ERROR_ANT_MAINTENANCE});
}

void Result::FinishRod() {
    Data::Temporary& temporary = *Player().temporary;
    const Data::Battle& setup = *battle.model->battleData;
    // Copied out of the battle's setup so that it can still be read when the battle is gone.
    temporary.isRodMockBattle = setup.isRodMockBattle;
    // Taken before the request and whatever the outcome, whereas the Result state copies the
    // enemies only after a successful reply. Clearing first keeps out those of an earlier battle.
    temporary.enemyTeam.clear();
    for (const Character* enemy : battle.model->team(TeamId::Enemy).members)
        temporary.enemyTeam.push_back({enemy->data, enemy->sideId, enemy->isDead, enemy->status->hp, enemy->status->hpRate()});
    NwoRodBattleLog log = FinishLog::Rod(battle);
    FinishLog::Encrypt(log, temporary.encryptKey);

    if (!setup.isRodMockBattle) {
        using Api = ApiRodBattlefinish;
        Api api;
        // For this battle type the setup's id is the user id of the opponent, and it is sent as
        // such.
        api.request = {.result_type = GetResultTypeBySurvivor(),
                       .withdraw = data.isResigned,
                       .opponent_user_id = int32_t(setup.id),
                       .log = std::move(log),
                       .encrypt_key = temporary.encryptKey};
        // Sent without Send, because two of the errors open their own dialog here at once.
        return Global::networkManager().Connect(
            api, this,
            [this](Api& done) {
                // Marks the reply as received before a dialog may open below. The battle still
                // waits, because OpenDialog raises isWaitingForInput in the same handler and the
                // end state tests both.
                OnResponseReceived(done.Result() == ApiCore::SUCCESS);
                switch (done.Result()) {
                    case ApiCore::SUCCESS:
                        if (done.response->replace.present)
                            Player().temporary->rodFinish = std::make_shared<RodFinish>(done.response->replace);
                        break;
                    case Api::ERROR_TIME_LIMIT_EXPIRED: OpenDialog(CommonDialogType::ButtonClose, 8031, 8032); break;
                    case Api::ERROR_NOT_AFFILIATION: OpenDialog(CommonDialogType::ButtonOk, 8057, 8058); break;
                    // Other errors are kept for the Result state's dialog. The two above leave
                    // apiOnError null, so the player is not told twice.
                    default: apiOnError = std::make_shared<Api>(done);
                }
            },
            OnGivenUp());
    }
    using Api = ApiRodExercisebattlefinish;
    // A mock battle has its own api with other errors and a smaller reply.
    Api api;
    api.request = {.result_type = GetResultTypeBySurvivor(),
                   .withdraw = data.isResigned,
                   .opponent_user_id = int32_t(setup.id),
                   .log = std::move(log)};
    Global::networkManager().Connect(
        api, this,
        [this](Api& done) {
            OnResponseReceived(done.Result() == ApiCore::SUCCESS);
            // Cleared before the result is looked at, so a refused or empty reply does not leave
            // the figures of an earlier battle.
            Player().temporary->rodFinish = nullptr;
            switch (done.Result()) {
                case ApiCore::SUCCESS:
                    // This reply is of another type than the real battle's, so the fields are
                    // copied one by one and the season's points stay null.
                    if (const auto& replace = done.response->replace; replace.present)
                        Player().temporary->rodFinish =
                            std::make_shared<RodFinish>(RodFinish{.defeat_count = replace.defeat_count,
                                                                  .defeat_count_add = replace.defeat_count_add,
                                                                  .attack_point = replace.attack_point,
                                                                  .attack_point_add = replace.attack_point_add,
                                                                  .opponent_member_info = replace.opponent_member_info,
                                                                  .season_battle_point_info = nullptr});
                    break;
                case Api::ERROR_NOT_AFFILIATION: OpenDialog(CommonDialogType::ButtonOk, 8057, 8058); break;
                case Api::ERROR_SERVER_DATA_EXPIRES:
                    OpenDialog(CommonDialogType::ButtonOk, MsgId::UIRodMockBattleConfirmationTitle, MsgId::UIRodMockBattleResetMessage);
                    break;
                case Api::ERROR_OPPONENT_PARTY_MODIFIED:
                    OpenDialog(CommonDialogType::ButtonOk, MsgId::UIRodMockBattleConfirmationTitle,
                               MsgId::UIRodMockBattleDefensePartyModifiedMessage);
                    break;
            }
        },
        OnGivenUp());
}

// The flag is raised before the dialog opens and falls with whichever button closes it. Until then
// the end state does not move on, even though the reply is already there.
void Result::OpenDialog(CommonDialogType layout, int header, int message) {
    isWaitingForInput = true;
    Global::dialogManger().OpenDialogByMessageId(layout, header, message, this, {}, [this](DialogButton) { isWaitingForInput = false; });
}

// --- For all

void ResultUtility::PreservePartyCharacterData(Result::Characters& law, Result::Characters& chaos) {
    // Copies the characters instead of sharing them, so changes that a reply makes to the player's
    // own do not reach these lists. Each call starts with empty lists.
    const Data::LocalData& player = Player();
    auto preserve = [&](Result::Characters& list, const std::vector<int32_t>& serverIds) {
        list.clear();
        for (int32_t id : serverIds) {
            auto owned = player.GetOwnCharacter(id);
            // Ids that the player does not own are skipped, so a list can be shorter than its ids
            // and positions need not match.
            if (!owned) continue;
            list.push_back(std::make_shared<Data::CharacterTotalInfo>(*owned));
            list.back()->ApplyNwoCharacterBaseList(GlobalData::Instance().character_base_list);
        }
    };
    preserve(law, player.temporary->battleMemberServerIdsLaw);
    preserve(chaos, player.temporary->battleMemberServerIdsChaos);
}

std::map<uint32_t, int32_t> ResultUtility::ConvertToResultBondUpdateData(const List<NwoCharacterGetBondPoint>& records) {
    std::map<uint32_t, int32_t> bonds;
    // Records are not added up: if an id comes twice, with 10 and then 30, the map holds 30.
    for (const auto& record : records) bonds[uint32_t(record.character_base_id)] = record.bond_point;
    return bonds;
}

}  // namespace Orvane::Battle
