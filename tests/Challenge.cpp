/*
 * Plays the part of the screens that lead to a battle against others. Each challenge is a chain of
 * requests: the answer to one, if it succeeded and carries data, fills in the next, and the last
 * starts the battle. The clock picks the time, since the phases of the modes are computed from it,
 * so it has to be set before a challenge is made. Where a chain breaks, it ends silently and no
 * battle begins.
 */
#include "Challenge.h"

#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/api/Ant.h"
#include "net/api/GranWars.h"
#include "net/api/Rod.h"
#include "sample/Calendar.h"
#include "sample/Rivals.h"
#include "screens/common/StartBattle.h"

namespace Orvane {
namespace {

using Sample::Mode, Sample::Phase;

template <class Api, class Function>
void Ask(const Api& api, Function onAnswer) {
    // The requests belong to nobody, so no screen has to be open for the answers to be taken.
    Global::networkManager().Connect(api, Owner::Nobody(), [onAnswer](Api& done) {
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present) onAnswer(done.response->replace);
    });
}

template <class Api>
void Begin(const Api& api, const BattleOf<Api>& battle = {}) {
    // The answer to the start needs nothing more here, so its callback is empty.
    StartBattle(api, battle, Owner::Nobody(), [](Api&) {});
}

void ChallengeOnACourse() {
    Ask(ApiAntEventinfo(), [](const ApiAntEventinfo::Replace& event) {
        constexpr int Beginners = 1, Easy = 2;
        ApiAntSetbattledata api;
        // The beginners' course is taken until it is finished, and the easy one from then on.
        api.request = {.party_id = 1,
                       .bonus_card_id = 1,
                       .course_id = event.is_finished_beginner_course ? Easy : Beginners,
                       .start_side_priority = 1,
                       .boost_count = 1};
        // The battlefield is copied out of the first answer, because it is needed only when the
        // second has come.
        Ask(api, [field = event.ant_event_info.battle_field](const ApiAntSetbattledata::Replace& agreed) {
            // Stored before the start request goes out, so the key of this battle is in place by
            // then.
            Global::localData().temporary->encryptKey = agreed.encrypt_key;
            ApiAntBattlestart start;
            start.request = {.battle_id = agreed.battle_id, .start_side_priority = 1, .boost_count = 1};
            Begin(start, {agreed.own_party, agreed.enemy_party, 0, uint32_t(field)});
        });
    });
}

void ChallengeInTheLeague() {
    Ask(ApiRodGuildmatchinginfo(), [](const ApiRodGuildmatchinginfo::Replace& match) {
        for (const NwoRodGuildMember& rival : match.opponent_guild.guild_member_list) {
            // Whoever is fighting or already beaten is passed over. The return below ends the
            // search at the first one left, so at most one battle begins; with nobody left, none
            // does.
            if (rival.in_battle || rival.defense_party.is_extermination) continue;
            ApiRodBattlestart start;
            start.request = {.target_user_id = rival.user_id, .start_side_priority = 1};
            return Begin(start);
        }
    });
}

void ChallengeInTheWar() {
    ApiGranwarsfightperiodFightinfo api;
    // The round comes from the same clock that GoToBattles stops, and goes into both requests, so
    // they speak of the same round.
    api.request.round_number = uint32_t(Sample::GetPhase(Mode::GuildWar, Clock::UnixSeconds()).round);
    Ask(api, [round = api.request.round_number](const ApiGranwarsfightperiodFightinfo::Replace& fight) {
        constexpr uint32_t Fallen = 4;
        for (const NwoGranWarsFightPartyMember& rival : fight.enemy_team_parties) {
            // A finish time other than 0 means that this party's battle is over.
            if (rival.battle_finish_time || rival.party_status == Fallen) continue;
            ApiGranwarsfightperiodBattlestart start;
            start.request = {.round_number = round, .team_id = fight.enemy_team.team_id, .team_member_id = rival.team_member_id};
            return Begin(start);
        }
    });
}

// Looks for the phase from the present time and stops 600 seconds after its start, well past the
// boundary: a phase that starts at 10000 stops the clock at 10600.
void GoTo(Mode mode, Phase::Kind kind) { Clock::StopAt(Sample::FindPhase(mode, kind, Clock::UnixSeconds()).start + 600); }

}  // namespace

// The joining date is set 40 days before the sample's own present, so call it with the clock where
// it should be.
void MakeMember(Sample::Player& player) { Sample::GetDeeds(player, 7).joinedAt = Sample::Now() - 40 * Sample::Day; }

// A type other than these three leaves the clock as it is.
void GoToBattles(BattleType type) {
    if (type == BattleType::Ant) GoTo(Mode::Courses, Phase::Open);
    else if (type == BattleType::Rod) GoTo(Mode::League, Phase::Battle);
    else if (type == BattleType::GranWars) GoTo(Mode::GuildWar, Phase::Battle);
}

void GoToEntry() { GoTo(Mode::GuildWar, Phase::Entry); }

void EnterWar() {
    ApiGranwarsentryperiodSingleteamentry api;
    api.request = {.battle_style = 1, .party_number = 1, .side_priority = 1};
    // The answer is not looked at; whether the entry was taken shows only in what follows.
    Ask(api, [](const auto&) {});
}

void LetThemFight() {
    using enum Data::LocalSaveKey;
    for (Data::LocalSaveKey key :
         {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsFastMode_Quest, Battle_IsAutomaticCommandSelectionEnabled_Raid,
          Battle_IsFastMode_Raid, Battle_IsAutomaticCommandSelectionEnabled_Gran, Battle_IsFastMode_Gran,
          Battle_IsAutomaticCommandSelectionEnabled_Ant, Battle_IsFastMode_Ant, Battle_IsAutomaticCommandSelectionEnabled_Rod,
          Battle_IsFastMode_Rod})
        Data::LocalSave::SetBool(key, true);
    // One save after all the keys are set, for the five kinds of battle with two switches each.
    Data::LocalSave::Save();
}

void Challenge(BattleType type) {
    if (type == BattleType::Ant) ChallengeOnACourse();
    else if (type == BattleType::Rod) ChallengeInTheLeague();
    else if (type == BattleType::GranWars) ChallengeInTheWar();
}

}  // namespace Orvane
