// What a battle has done to somebody is told in one way: as its player saw everybody at its end, the server holds them, and
// the next battle begins with them.
#include "Challenge.h"
#include "Play.h"
#include "battle/PlayedByComputer.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/Result.h"
#include "core/Global.h"
#include "data/Battle.h"
#include "data/CharacterBonus.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/api/Ant.h"
#include "net/api/GranWars.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "sample/Calendar.h"
#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/SampleGame.h"
#include "screens/common/BattleOf.h"
#include "tables/Quest.h"

namespace Orvane::Battle {
namespace {

// What is left of each, in percent, by their numbers; of a giant, by its parts.
using Units = std::map<std::pair<TeamId, int32_t>, int32_t>;

// Named ahead because the functions in Mode take it, while Reports itself is parametrised by Mode.
struct Reports;

// A new mode takes a row.
struct Mode {
    const char* name;
    // Sends the mode's own start requests and returns the battle made from the answer. Where the
    // mode has an ask, that runs first and may choose the target used here.
    std::shared_ptr<Data::Battle> (*start)(Reports& test);
    Units (*ask)(Reports& test);  // none: it ends with the battle
    // The calendar mode whose phase must be running; when empty, the clock stays at the fixed
    // time.
    std::optional<Sample::Mode> season{};
};

// Holds one signed-in player on a sample server for both rounds of the test, so what the first
// battle did is still there when the second begins.
struct Reports : testing::TestWithParam<Mode> {
    Reports() {
        play.server.beginning = Sample::Server::Beginning::Veteran;
        // Set before SignIn, so that the player is furnished by the time the battles start.
        play.furnish = [](Sample::Player& mia, Sample::Gains&) {
            MakeMember(mia);
            for (NwoCharacterBase& line : mia.state.character_base_list)
                line.destiny_bonus_status = Data::CharacterDestinyBonus::StatusEnable, line.destiny_bonus_level = 8;
            for (NwoCharacter& unit : mia.state.char_list) unit.level = 50;
        };
        // A fixed time comes first, because Go looks for the phase from the clock's current time.
        Clock::StopAt(1'800'000'000);
        const std::optional<Sample::Mode> season = GetParam().season;
        if (season == Sample::Mode::GuildWar) Go(Sample::Phase::Entry);
        else if (season) Go(season == Sample::Mode::Courses ? Sample::Phase::Open : Sample::Phase::Battle);
        play.SignIn();
        // Only a guild war needs a second step: the team enters during the entry phase, and the
        // clock then moves on to the battle phase.
        if (season != Sample::Mode::GuildWar) return;
        ApiGranwarsentryperiodSingleteamentry entry;
        entry.request = {.battle_style = Sample::WithParty, .party_number = 1, .side_priority = 1};
        EXPECT_EQ(Send(play, entry), 0);
        Go(Sample::Phase::Battle);
    }
    // The clock is shared by the whole process; left stopped, it would stand still for later tests
    // too.
    ~Reports() override { Clock::Run(); }
    // Stops the clock ten minutes into the phase. Reads the season without a check, so only modes
    // that have one may call it.
    static void Go(Sample::Phase::Kind kind) {
        Clock::StopAt(Sample::FindPhase(*GetParam().season, kind, Clock::UnixSeconds()).start + 600);
    }

    // Sends the request and returns the replace part of the answer. A failed call is reported, but
    // the test carries on.
    template <class Api>
    auto Ask(Api& api) {
        EXPECT_EQ(Send(play, api), 0);
        return api.response->replace;
    }
    // The row carries what the battle needs beyond the start's own answer; most modes leave it
    // empty, and only the course fills it.
    template <class Api>
    std::shared_ptr<Data::Battle> Start(Api api, const BattleOf<Api>& row = {}) {
        EXPECT_EQ(Send(play, api), 0);
        return row.Make(api);
    }

    // Reads everybody's health from a model in the same form in which the ask functions tell the
    // server's, so that Compare can set one against the other.
    static Units Look(const Model& model) {
        Units seen;
        for (const Team* team : model.teams())
            for (const Character* one : team->members) {
                // Once the main part is down, the whole team of that giant counts as 0, even parts
                // that still have health of their own.
                const bool hasFallen = team->morva && team->morva->mainPart->character.status->hp <= 0;  // with all its parts
                // Rounded up, so that 0 means fallen and nothing else: 1 of 300 health is 0.33
                // percent and becomes 1.
                seen[{team->id, one->morvaPart ? one->morvaPart->partIndex() : one->data->serverId}] =
                    hasFallen ? 0 : int32_t(std::ceil(100 * one->status->hpRate()));
            }
        return seen;
    }
    // Each unit the server holds must have been seen, but not the reverse: most modes tell only
    // the enemy's side, while Look gives both.
    static void Compare(const Units& held, const Units& seen) {
        EXPECT_FALSE(held.empty());
        for (const auto& [who, left] : held) {
            const auto there = seen.find(who);
            ASSERT_NE(there, seen.end()) << who.second;
            // The division is in whole numbers: 100 may differ by 13, 40 by 6, and 5 by 1.
            EXPECT_NEAR(left, there->second, 1 + left / 8) << who.second;  // battles alone add to some people's health
            // Stricter than the tolerance above: 1 against 0 is near enough in percent, but one is
            // standing and the other has fallen.
            EXPECT_EQ(left == 0, there->second == 0) << who.second;
        }
    }

    Play play{{"Loading"}};
    // Zero until an opponent is chosen, then kept, so that the second round meets the same one and
    // finds it as the first left it.
    uint32_t target = 0;
    // The side that begins in the league: 1 for law, 2 for chaos.
    int32_t firstSide = 1;
    // Declared after play, so it is destroyed before it.
    std::unique_ptr<BattleRoot> battle;
};

// --- Quests: nobody stays hurt, but what has fallen is the player's

constexpr uint32_t WalkByTheRiver = 120000101;

// The quest is also noted as the selected one in the local data, with the same id as in the
// request.
std::shared_ptr<Data::Battle> StartQuest(Reports& test) {
    Global::localData().temporary->SetCurrentSelectedQuestId(WalkByTheRiver);
    ApiQuestStart start;
    start.request = {.quest_id = WalkByTheRiver, .party_no = 1, .use_stamina = 5, .start_side_priority = 1};
    return test.Start(start);
}

std::shared_ptr<Data::Battle> StartAsMorva(Reports& test) {
    Global::localData().temporary->SetCurrentSelectedQuestId(QUEST::EP2First6);
    // Gives the player every other story quest as cleared once and leaves out the one to be
    // played, so it is begun as a first visit. The old list is emptied first, or quests could
    // stand in it twice.
    test.play.server.Change([](Sample::Game& game) {
        auto& known = game.players.front().state.quest_list;
        known.clear();
        for (const QUEST& quest : Accessor::Quest)
            if (quest.questType == QUESTENUMERATION::TypeStory && quest.uid != QUEST::EP2First6)
                known.push_back({.quest_id = int32_t(quest.uid), .clear_count = 1});
    });
    const Data::Party& party = *Global::localData().parties.at(0);
    ApiQuestMorvastart start;
    start.request.quest_id = int32_t(QUEST::EP2First6);
    start.request.side_priority = 1;
    // Taken from the quest's own table row, so the request follows the table if the cost there
    // changes.
    start.request.use_stamina = int32_t(RowOrEmpty(Accessor::Quest, QUEST::EP2First6).conditions[0].num);
    start.request.law_party_character_uid_list = party.sides[0].CreateServerIdList(true);
    start.request.chaos_party_character_uid_list = party.sides[1].CreateServerIdList(true);
    return test.Start(start);
}

// --- Giants

Maybe<NwoMorvaDetailInfo> FindGiant(Reports& test) {
    ApiRaidGeteventinfo api;
    const auto event = test.Ask(api);
    // The first giant on the list is chosen once; later calls look for that same one.
    if (!test.target) test.target = uint32_t(event.normal_morva_list.at(0).morva_id);
    const auto found = std::ranges::find(event.normal_morva_list, int32_t(test.target), &NwoRaidPlateInfo::morva_id);
    return found == event.normal_morva_list.end() ? Maybe<NwoMorvaDetailInfo>() : found->detail_info;  // one that has fallen is gone
}

Units TellParts(const NwoMorvaDetailInfo& giant) {
    Units held;
    // The number of entries so far is the key: main core 0, law core 1, chaos core 2. This order
    // has to match the part indexes that Look uses. A part without health is 0 and never reaches
    // the division.
    for (const auto* part : {&giant.main_core_param, &giant.sub_law_core_param, &giant.sub_chaos_core_param})
        held[{TeamId::Enemy, int32_t(held.size())}] = (*part).hp ? int32_t(std::ceil(100.0 * (*part).hp / (*part).max_hp)) : 0;
    return held;
}

std::shared_ptr<Data::Battle> StartRaid(Reports& test) {
    // Called for the target it sets, not for its result, so the start also works when nobody has
    // asked before.
    FindGiant(test);
    ApiRaidBattlestart start;
    start.request = {.morva_id = int32_t(test.target), .attack_type = 1, .party_no = 1, .start_side_priority = 1};
    return test.Start(start);
}

// --- Other players

std::shared_ptr<Data::Battle> StartOnCourse(Reports& test) {
    // A course takes two requests: the first agrees on the battle and names both parties, the
    // second starts it by the agreed id. The parties come only with the first answer, so they are
    // handed on in the row.
    ApiAntSetbattledata agree;
    agree.request = {.party_id = 1, .bonus_card_id = 1, .course_id = 1, .start_side_priority = 1, .boost_count = 1};
    const auto agreed = test.Ask(agree);
    Global::localData().temporary->encryptKey = agreed.encrypt_key;
    ApiAntBattlestart start;
    start.request = {.battle_id = agreed.battle_id, .start_side_priority = 1, .boost_count = 1};
    return test.Start(start, {agreed.own_party, agreed.enemy_party, 0, 0});
}

// Tells the health of the player's attack party and of one rival's defence party. On the way it
// sets firstSide and, the first time, the target, both of which StartInLeague relies on.
Units AskLeague(Reports& test) {
    ApiRodGuildmatchinginfo api;
    const auto match = test.Ask(api);
    Units held;
    auto tell = [&](TeamId team, const NwoRodParty& party) {
        // Each side goes with its own zenbel, which GetHP needs to work out the full health. A
        // negative hp stands for unhurt and is told as 100.
        for (const auto& [side, zenbel] : {std::pair(&party.law, &party.law_zenbel), {&party.chaos, &party.chaos_zenbel}})
            for (const NwoRodPartyMember& member : *side)
                if (member.character.present)
                    held[{team, member.character.id}] =
                        member.hp < 0 ? 100 : int32_t(std::ceil(100.0 * member.hp / DataUtility::GetHP(member, *zenbel)));
    };
    for (const NwoRodGuildMember& member : match.guild.guild_member_list)
        if (member.user_id == GlobalData::Instance().user_data.profile_id) {
            tell(TeamId::Player, member.attack_party);
            // Law begins if anyone there can still fight, and a negative hp counts as able;
            // otherwise chaos does. After a first battle that cost the whole law side, the second
            // starts with 2.
            test.firstSide =
                std::ranges::any_of(member.attack_party.law, [](const auto& one) { return one.character.present && one.hp != 0; }) ? 1 : 2;
        }
    const auto& rivals = match.opponent_guild.guild_member_list;
    // Takes a rival who is neither in a battle nor already wiped out. This is asked only once,
    // since the chosen one may well be wiped out by the second round.
    if (!test.target)
        test.target =
            std::ranges::find_if(rivals, [](const auto& one) { return !one.in_battle && !one.defense_party.is_extermination; })->user_id;
    tell(TeamId::Enemy, std::ranges::find(rivals, test.target, &NwoRodGuildMember::user_id)->defense_party);
    return held;
}

// Needs AskLeague to have run, for both the target and the side.
std::shared_ptr<Data::Battle> StartInLeague(Reports& test) {
    ApiRodBattlestart start;
    start.request = {.target_user_id = test.target, .start_side_priority = test.firstSide};
    return test.Start(start);
}

ApiGranwarsfightperiodFightinfo::Replace LookAtWar(Reports& test) {
    ApiGranwarsfightperiodFightinfo api;
    api.request.round_number = 1;
    return test.Ask(api);
}

// Serves parties and morvas alike: status is a pointer to the member that holds the state, since
// the two lists name it differently. The first rival with no finished battle that has not fallen
// becomes the target.
template <class Api>
auto AskWar(Reports& test, const auto& rivals, uint32_t team, auto status) {
    constexpr uint32_t Fallen = 4;
    if (!test.target)
        test.target =
            std::ranges::find_if(rivals, [&](const auto& one) { return !one.battle_finish_time && one.*status != Fallen; })->team_member_id;
    Api api;
    api.request = {1, team, test.target};
    return test.Ask(api);
}

// Only the rival party is told. The server gives max_hp with each member here, so the percentage
// needs no GetHP.
Units AskWarParty(Reports& test) {
    const auto war = LookAtWar(test);
    const auto told = AskWar<ApiGranwarsfightperiodPartyinfo>(test, war.enemy_team_parties, war.enemy_team.team_id,
                                                              &NwoGranWarsFightPartyMember::party_status);
    Units held;
    for (const auto* side : {&told.party_info.law, &told.party_info.chaos})
        for (const NwoGranWarsPartyMember& member : *side)
            if (member.character.present)
                held[{TeamId::Enemy, member.character.id}] = int32_t(std::ceil(100.0 * member.hp / member.max_hp));
    return held;
}

Units AskWarMorva(Reports& test) {
    const auto war = LookAtWar(test);
    return TellParts(AskWar<ApiGranwarsfightperiodMorvainfo>(test, war.enemy_team_morvas, war.enemy_team.team_id,
                                                             &NwoGranWarsFightMorvaMember::morva_status)
                         .morva_info);
}

// Used by both war modes: whether a party or a morva is fought depends on the target that the
// mode's ask has chosen.
std::shared_ptr<Data::Battle> StartInWar(Reports& test) {
    ApiGranwarsfightperiodBattlestart start;
    start.request = {.round_number = 1, .team_id = LookAtWar(test).enemy_team.team_id, .team_member_id = test.target};
    return test.Start(start);
}

// --- Practice with the guild

Units AskPractice(Reports& test) {
    ApiRodExerciseinfo api;
    const auto practice = test.Ask(api);
    // The opponent is another member of the own guild whose defence party exists and still stands.
    if (!test.target)
        test.target = std::ranges::find_if(practice.guild_member_list, [](const auto& one) {
                          return one.user_id != uint32_t(GlobalData::Instance().user_data.profile_id) && one.defense_party.present &&
                                 !one.defense_party.is_extermination;
                      })->user_id;
    // A copy, so the loop below does not depend on the answer's list.
    const NwoRodParty party = std::ranges::find(practice.guild_member_list, test.target, &NwoRodGuildMember::user_id)->defense_party;
    Units held;
    // Health is read as in the league: a negative hp is 100 percent, anything else a share of what
    // GetHP gives.
    for (const auto& [side, zenbel] : {std::pair(&party.law, &party.law_zenbel), {&party.chaos, &party.chaos_zenbel}})
        for (const NwoRodPartyMember& member : *side)
            if (member.character.present)
                held[{TeamId::Enemy, member.character.id}] =
                    member.hp < 0 ? 100 : int32_t(std::ceil(100.0 * member.hp / DataUtility::GetHP(member, *zenbel)));
    return held;
}

std::shared_ptr<Data::Battle> StartPractice(Reports& test) {
    ApiRodExercisebattlestart start;
    start.request.target_user_id = test.target;
    start.request.start_side_priority = 1;
    return test.Start(start);
}

// Modes without an ask have no health on the server to compare, so for them the test checks the
// result itself. Practice runs in the league's season. The names end up in the test names and must
// differ from each other.
constexpr Mode Modes[] = {
    {"Quest", StartQuest, nullptr},
    {"AsMorva", StartAsMorva, nullptr},
    {"Raid", StartRaid, [](Reports& test) { return TellParts(FindGiant(test)); }},
    {"Course", StartOnCourse, nullptr, Sample::Mode::Courses},
    {"League", StartInLeague, AskLeague, Sample::Mode::League},
    {"Practice", StartPractice, AskPractice, Sample::Mode::League},
    {"WarAgainstParty", StartInWar, AskWarParty, Sample::Mode::GuildWar},
    {"WarAgainstMorva", StartInWar, AskWarMorva, Sample::Mode::GuildWar},
};

}  // namespace

// Each round asks the server, fights, reports the result and asks again. The second round starts
// from what the first left behind, so it also shows that reported wounds are carried into the next
// battle.
TEST_P(Reports, HoldWhatThePlayerSaw) {
    // Two turns break off a battle that is still open; a hundred give it room to reach its own
    // end.
    for (const int turns : {2, 100}) {
        SCOPED_TRACE(turns);
        // Comes before the start, which uses the target chosen here.
        const Units before = GetParam().ask ? GetParam().ask(*this) : Units();
        Global::SetBattleData(GetParam().start(*this));
        ASSERT_TRUE(Global::battleData());
        battle = std::make_unique<BattleRoot>();
        if (!before.empty()) Compare(before, Look(*battle->model));  // before a soul sings for the wounded
        const auto simulator = OpenBattle(*battle);
        for (int turn = 0; turn < turns && simulator->state == StateId::SelectCommand; ++turn) PlayTurn(*battle, *simulator);
        // Still choosing commands means that the battle has not ended, so the player gives up to
        // get a result to report.
        if (simulator->state == StateId::SelectCommand) battle->viewModel->progress->Resign();
        Units seen = Look(*battle->viewModel);
        // Healing in battle is not kept: someone who came with 60 and was seen with 75 is expected
        // at 60.
        for (const auto& [who, left] : before) seen[who] = std::min(seen[who], left);  // nobody comes home healthier than they left
        Result result(*battle);
        result.Request();
        // An answer may arrive and still be a failure, so receiving and succeeding are checked
        // apart.
        ASSERT_TRUE(play.Until([&] { return result.isResponseReceived; }));
        EXPECT_TRUE(result.isResponseSucceeded);
        if (GetParam().ask) {
            Compare(GetParam().ask(*this), seen);
            // Unhurt enemies would agree with the server even if nothing had been reported.
            EXPECT_TRUE(std::ranges::any_of(seen, [](const auto& one) { return one.first.first == TeamId::Enemy && one.second < 100; }))
                << "nobody was hurt";
        }

        // Parties on a course are told by who is alive, not by health, so only that is compared
        // with what was seen.
        if (result.antOwnParty.present) {
            for (const auto& [team, party] : {std::pair(TeamId::Player, &result.antOwnParty), {TeamId::Enemy, &result.antEnemyParty}})
                for (const auto* side : {&(*party).law, &(*party).chaos})
                    for (const NwoAntPartyMember& member : *side)
                        if (member.character.present)
                            EXPECT_EQ(member.is_Alive, seen.at({team, member.character.id}) > 0) << member.character.char_id;
        }
        if (result.battleData().type == BattleType::Quest && result.data.hasPlayerWon) {
            // Summed by item, as one item may drop several times: 3 and 2 of it count as 5,
            // however the server splits them. Comparing whole maps catches both missing and extra
            // items.
            std::map<uint32_t, int64_t> fallen, given;
            for (const DropItem* item : battle->viewModel->progress->dropItems) fallen[item->itemId] += item->num;
            for (const auto& item : std::span(result.dropItemList).subspan(1)) given[item->itemId] += item->num();  // after the quest's pay
            EXPECT_EQ(fallen, given);
        }
    }
}

// Names each case after its mode, so one can be run alone, such as
// OfEachMode/Reports.HoldWhatThePlayerSaw/Raid.
INSTANTIATE_TEST_SUITE_P(OfEachMode, Reports, testing::ValuesIn(Modes), [](const auto& mode) { return std::string(mode.param.name); });

}  // namespace Orvane::Battle
