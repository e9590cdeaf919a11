/*
 * Turns finished start requests into battles, one BattleOf specialisation per API. Make checks
 * that the reply holds what the battle needs and returns null if not; on the way it may write to
 * the local data, such as the support member, the opponent's name or the own party. Prepare, where
 * defined here, reports a milestone and then calls enter to go on.
 */
#include "screens/common/BattleOf.h"

#include "core/Advertise.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/GlobalGranWarsData.h"
#include "data/GranWarsRoundData.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/api/Ant.h"
#include "net/api/GranWars.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Tutorial.h"

namespace Orvane {

using BattlePointer = std::shared_ptr<Data::Battle>;

namespace {

Data::Temporary& Chosen() { return *Global::localData().temporary; }

// Whoever helps stands with those who fight first.
BattlePointer WithHelper(BattlePointer battle) {
    // The support member is overwritten on each call, so one from an earlier battle does not
    // linger. Without a current party or starting side the battle goes on unchanged.
    const auto party = Global::localData().currentParty();
    if (Data::Side* side = party ? party->startingSide() : nullptr) side->supportMember = Chosen().supportCharacter;
    return battle;
}

// Serves both start and restart, whose replies have the same fields.
template <class Api>
BattlePointer MakeQuest(const Api& done) {
    const auto& reply = done.response->replace;
    return reply.present ? WithHelper(Data::Battle::Quest(reply.battle_id, reply.battle_wave, reply.continue_key)) : nullptr;
}

// As MakeQuest, but with the morva data and without putting a helper into the party.
template <class Api>
BattlePointer MakeMorvaQuest(const Api& done) {
    const auto& reply = done.response->replace;
    return reply.present ? Data::Battle::MorvaQuest(reply.battle_id, reply.battle_wave, reply.continue_key, reply.battle_morva_data)
                         : nullptr;
}

// Shared by real and practice battles. Both parties must be present, and this is checked before
// the key and the opponent's name are stored, so an incomplete reply leaves those as they were. A
// turnLimit of 0 means none was given and becomes 5, while 8 stays 8.
template <class Reply>
BattlePointer MakeRod(uint32_t targetUserId, const Reply& reply, uint32_t battleField, int32_t turnLimit, bool isMockBattle) {
    constexpr int32_t DefaultTurnLimit = 5;
    if (!reply.present || !reply.own_party.present || !reply.opponent_party.present) return nullptr;
    Chosen().encryptKey = reply.encrypt_key;
    Chosen().antEnemeyPlayerName = StringSurrogateUtility::DeleteCrLf(reply.opponent_party.player_name);
    return Data::Battle::Rod(targetUserId, reply.own_party, reply.opponent_party, battleField, turnLimit ? turnLimit : DefaultTurnLimit,
                             isMockBattle);
}

}  // namespace

BattlePointer BattleOf<ApiQuestStart>::Make(const ApiQuestStart& done) const { return MakeQuest(done); }
BattlePointer BattleOf<ApiQuestRestart>::Make(const ApiQuestRestart& done) const { return MakeQuest(done); }
BattlePointer BattleOf<ApiQuestMorvastart>::Make(const ApiQuestMorvastart& done) const { return MakeMorvaQuest(done); }
BattlePointer BattleOf<ApiQuestMorvarestart>::Make(const ApiQuestMorvarestart& done) const { return MakeMorvaQuest(done); }

BattlePointer BattleOf<ApiRaidBattlestart>::Make(const ApiRaidBattlestart& done) const {
    const auto& reply = done.response->replace;
    return reply.present ? WithHelper(Data::Battle::Raid(reply.raid_battle_id, reply.battle_morva_data)) : nullptr;
}

void BattleOf<ApiRaidBattlestart>::Prepare(std::function<void()> enter) const {
    Global::advertise().SendToken(Milestone::EVENT);
    // Comes before enter, so the tutorial phase is asked for before the battle is entered.
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRaidBattlePhaseId);
    enter();
}

BattlePointer BattleOf<ApiGranwarsfightperiodBattlestart>::Make(const ApiGranwarsfightperiodBattlestart& done) const {
    const auto& reply = done.response->replace;
    // One kind of enemy is enough. Of the own side, the morva party comes first and the ordinary
    // one counts only without it; whichever it is goes into the local data before the battle is
    // made.
    if (!reply.enemy_party_info.present && !reply.enemy_morva_info.present) return nullptr;
    if (reply.own_morva_info.present) Global::localData().ApplyMorvaParty(reply.own_morva_info);
    else if (reply.own_party_info.present) Global::localData().ApplyGranWarsParty(reply.own_party_info);
    else return nullptr;
    const auto& rival = Global::localData().dataGranWars->beforeTheBattleData;
    // Without data from before the battle the rival's name stays empty.
    return Data::Battle::GranWars(done, rival ? rival->playerName : "");
}

BattlePointer BattleOf<ApiAntBattlestart>::Make(const ApiAntBattlestart& done) const {
    // Both parties, the bonus card and the field are members of this object, not taken from the
    // reply, so they must be filled in before Make.
    if (!own.present || !enemy.present) return nullptr;
    // Works on a copy, since Make is const; who begins is taken from the request.
    NwoAntParty party = own;
    party.side_priority = uint32_t(done.request.start_side_priority);
    Chosen().antEnemeyPlayerName = StringSurrogateUtility::DeleteCrLf(enemy.player_name);
    return Data::Battle::Ant(uint32_t(done.request.battle_id), party, enemy, bonusCardId, battleField);
}

void BattleOf<ApiAntBattlestart>::Prepare(std::function<void()> enter) const {
    Global::advertise().SendToken(Milestone::ANT_BATTLE);
    enter();
}

BattlePointer BattleOf<ApiRodBattlestart>::Make(const ApiRodBattlestart& done) const {
    const auto& reply = done.response->replace;
    // The event's row supplies field and turn count; a turn count of 0 there ends up as the
    // default 5.
    const RODEVENT& event = RowOrEmpty(Accessor::RodEvent, reply.event_id);
    Chosen().rodExpiredAt = reply.expired_at;
    return MakeRod(done.request.target_user_id, reply, event.battleField, int32_t(event.battleTurn), false);
}

// Practice has no event behind it, so field and turns are passed as 0, which makes 5 turns, and
// the stored expiry time is left alone.
BattlePointer BattleOf<ApiRodExercisebattlestart>::Make(const ApiRodExercisebattlestart& done) const {
    return MakeRod(done.request.target_user_id, done.response->replace, 0, 0, true);
}

}  // namespace Orvane
