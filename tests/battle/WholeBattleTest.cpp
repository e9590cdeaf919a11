// Battles of every kind on the sample game: from the reply that starts them to the request that ends them.
#include "Play.h"
#include "PlayedByComputer.h"
#include "SampleBattles.h"
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/Result.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SimpleScramble.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/api/Ant.h"
#include "net/api/AntDebug.h"
#include "net/api/GranWars.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "net/api/User.h"
#include "screens/title/LoginFunctionUtility.h"
#include "tables/Quest.h"

namespace Orvane::Battle {
namespace {

// The fixture plays a battle without its screens. The setup goes into Global, Open builds the
// battle around it, Fight plays the turns and Finish hands back what Result has sent. A battle
// keeps its fighters twice, in model and in viewModel, and the two are compared after every turn
// that Fight plays.
struct WholeBattle : testing::Test, SampleBattles {
    WholeBattle() {
        Clock::StopAt(1'700'000'000);  // a battle takes its seed from it
        GlobalData::Instance().url = play.server.Address();
        // Only paths listed in replies are answered and recorded here. For any other path nothing
        // is returned and sentPath keeps the last recorded one, so requests made on the side do
        // not disturb the checks. The status is 200 even for a refusal, since a refusal is told by
        // result_code in the body.
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (!replies.contains(path)) return std::nullopt;
            sentPath = path;
            sentBody = body;
            return std::pair(200, replies[path]);
        };
        // By default every way to end a battle succeeds. A test that wants a refusal overwrites
        // the entry of its path before it sends.
        for (std::string_view path :
             {"/api/quest/finish", "/api/quest/retire", "/api/raid/battlefinish", "/api/raid/battleretire",
              "/api/granwarsfightperiod/battlefinish", "/api/ant/battlefinish", "/api/rod/battlefinish", "/api/rod/exercisebattlefinish"})
            replies[std::string(path)] = R"({"result_code":"0"})";
    }

    // Flattens the outcome into one list: the state, the turn count, then the hit points of each
    // member, team by team. Two runs of one battle can then be compared with a single equality.
    std::vector<int32_t> ReadEnd() const {
        std::vector<int32_t> end{int32_t(simulator->state), battle->model->progress->turnCount};
        for (const Team* team : battle->model->teams())
            for (const Character* member : team->members) end.push_back(member->status->hp);
        return end;
    }

    // BattleRoot takes no arguments, so the setup has to be in Global before Open creates one.
    void Start(std::shared_ptr<Data::Battle> setup) {
        Global::SetBattleData(std::move(setup));
        Open();
    }

    // Called by itself it opens whatever battle Global and the save hold already, which is how the
    // tests resume one. Result refers to the battle it was built with, so both are made anew
    // together.
    void Open() {
        battle = std::make_unique<BattleRoot>();
        result = std::make_unique<Result>(*battle);
        simulator = OpenBattle(*battle);
    }

    // As the view does it: what the player decided is recorded with the turn.
    void Decide(bool continues) {
        // Turns count from 1 and the list from 0, so a decision in turn 3 is written to turns[2].
        // It is written before the simulator hears of it, while the turn count still names the
        // turn in which the party fell.
        BattleSave::Battle& save = *battle->model->saveData;
        save.turns[size_t(battle->viewModel->progress->turnCount - 1)].continueState =
            continues ? ContinueState::ServerAccepted : ContinueState::PlayerDenied;
        simulator->SendDecision(continues);
        simulator->UpdateAll();
    }

    // Both sides are led by the computer; the mirror agrees after every turn.
    void Fight(int maxTurns = 200) {
        // A wiped out party goes on while continueCount is 0 or 1 and gives up at 2. The state is
        // read again after that decision, so a party that rises plays its turn in the same pass,
        // and one that gives up ends the loop. Running out of turns leaves the state at
        // SelectCommand, which a test can check.
        for (int turn = 0; turn < maxTurns; ++turn) {
            if (simulator->state == StateId::WipedOut) Decide(battle->viewModel->progress->continueCount < 2);
            if (simulator->state != StateId::SelectCommand) return;
            PlayTurn(*battle, *simulator);
            ExpectAgreement();
            if (HasFailure()) return;
        }
    }

    // Compares hit points and deaths of both copies. The ASSERT on the sizes keeps the index
    // within both lists, but it leaves only this method, so Fight asks HasFailure before it goes
    // on.
    void ExpectAgreement() const {
        for (TeamId id : {TeamId::Player, TeamId::Enemy}) {
            const Team &team = battle->model->team(id), &twins = battle->viewModel->team(id);
            ASSERT_EQ(team.members.size(), twins.members.size());
            for (size_t i = 0; i < team.members.size(); ++i) {
                EXPECT_EQ(team.members[i]->status->hp, twins.members[i]->status->hp)
                    << team.members[i]->ToString() << " in turn " << battle->model->progress->turnCount;
                EXPECT_EQ(team.members[i]->isDead, twins.members[i]->isDead);
            }
        }
    }

    // Sends the result, waits for the answer and parses the recorded body as the request of the
    // expected Api. The path check proves that Result chose that endpoint by itself. As the method
    // returns a value it can only use EXPECT, and a body that does not parse comes back as an
    // empty request.
    template <class Api>
    typename Api::Request Finish() {
        result->Request();
        // Whoever sends a second time with the same Result must first set isResponseReceived to
        // false, or this wait ends before anything has been answered.
        EXPECT_TRUE(play.Until([this] { return result->isResponseReceived; }));
        EXPECT_EQ(sentPath, EndpointOf<Api>().endpoint.path);
        std::string error;
        auto request = JsonMapper::ToObject<typename Api::Request>(sentBody, &error);
        EXPECT_TRUE(request) << error;
        return request.value_or(typename Api::Request());
    }

    // Declared before play, so that these outlive the server whose handler reads and writes them:
    // members are destroyed from the last to the first.
    std::map<std::string, std::string> replies;
    std::string sentPath, sentBody;
    Play play{{"CommonDialog"}};
    std::unique_ptr<BattleRoot> battle;
    std::unique_ptr<Result> result;
    std::unique_ptr<Simulator> simulator;
};

}  // namespace

TEST_F(WholeBattle, Quest) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200}, 5), Wave({30000300, 30000400, 30000500}, 5), Wave({30000900}, 10)}, 0));
    Fight();
    EXPECT_EQ(StateId::Win, simulator->state);
    auto request = Finish<ApiQuestFinish>();
    EXPECT_EQ(request.battle_id, 77u);
    // The waves hold 2, 3 and 1 enemies, which makes 6.
    EXPECT_EQ(request.enemy_destroy_list.size(), 6u);
    const NwoBattleLogBase& log = request.battle_log.battle_base;
    EXPECT_EQ(log.last_wave, 3);
    // After a victory the log stops one turn short of the counter: if that stands at 12, last_turn
    // is 11 and there are 11 entries of damage. A lost quest reports the counter itself.
    EXPECT_EQ(log.last_turn, battle->model->progress->turnCount - 1);
    EXPECT_EQ(int(log.turn_damage_list.size()), log.last_turn);
    EXPECT_EQ(log.my_charactor_data.size(), 8u);
}

// A party of level 1 meets four enemies of level 60. Fight lets it rise twice and then declines,
// and that refusal leads to Lose. A defeat is sent to the retire endpoint as process 1, without
// withdraw.
TEST_F(WholeBattle, LostQuest) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(78, {Wave({30000900, 30001000, 30000900, 30001000}, 60)}, 0));
    Fight();
    EXPECT_EQ(StateId::Lose, simulator->state);
    auto request = Finish<ApiQuestRetire>();
    EXPECT_EQ(request.process, 1);
    EXPECT_FALSE(request.withdraw);
    EXPECT_EQ(request.battle_log.battle_base.last_turn, battle->model->progress->turnCount);
}

TEST_F(WholeBattle, MorvaQuest) {
    SetOwnParty(40);
    Start(Data::Battle::MorvaQuest(79, {Wave({50001500, 50001501, 50001502}, 10)}, 0, Giant(50001400, 200)));
    Fight();
    EXPECT_EQ(StateId::Win, simulator->state);
    const auto log = Finish<ApiQuestFinish>().battle_log.battle_base;
    // Where a giant fights in place of the party there are no character entries at all, and the
    // damage is found under the giant's own data.
    EXPECT_TRUE(log.my_charactor_data == nullptr);
    EXPECT_GT(log.my_morva_data.total_damage, 0);
}

TEST_F(WholeBattle, Raid) {
    SetOwnParty(40);
    Start(Data::Battle::Raid(80, Giant(50001500, 100)));
    Fight();
    auto request = Finish<ApiRaidBattlefinish>();
    EXPECT_GT(request.main_core_damage, 0);
    const NwoRaidLog& log = request.battle_log;  // one part's line counts
    EXPECT_GT(log.maincore_pass_gline_turn + log.subcore_a_pass_gline_turn + log.subcore_b_pass_gline_turn, 0);
}

TEST_F(WholeBattle, ResignedRaid) {
    SetOwnParty(40);
    Start(Data::Battle::Raid(80, Giant(50001500, 100)));
    Fight(1);
    // The flag is set in viewModel only, after a single turn, and that is enough for Result to
    // choose the retire endpoint and to send process 3.
    battle->viewModel->progress->isResigned = true;
    // This refusal is handed on to the caller: the response counts as received, but not as
    // succeeded, and apiOnError holds the code 1.
    replies["/api/raid/battleretire"] = R"({"result_code":"1","control_code":1003})";
    auto request = Finish<ApiRaidBattleretire>();
    EXPECT_EQ(request.process, 3);
    EXPECT_EQ(request.elapsed_turn_count, battle->model->progress->turnCount);
    EXPECT_FALSE(result->isResponseSucceeded);
    ASSERT_TRUE(result->apiOnError);
    EXPECT_EQ(result->apiOnError->Result(), 1);

    // A failure of which the request queue tells by itself.
    replies["/api/raid/battleretire"] = R"({"result_code":"50","control_code":9,"title":[0,1234],"text":[0,1236]})";
    // It is still true from the first refusal.
    result->isResponseReceived = false;
    result->Request();
    EXPECT_TRUE(play.Until([] { return Global::dialogManger().IsOpenedDialog(); }));
    // While the dialog is open the response is not reported. Only the tap on Confirm lets the
    // failure through.
    EXPECT_FALSE(result->isResponseReceived);
    play.Tap("Confirm");
    EXPECT_TRUE(play.Until([this] { return result->isResponseReceived; }));
    EXPECT_FALSE(result->isResponseSucceeded);
}

TEST_F(WholeBattle, GranWars) {
    SetOwnParty(40);
    ApiGranwarsfightperiodBattlestart start;
    start.request = {.round_number = 3, .team_id = 9, .team_member_id = 21};
    ApiGranwarsfightperiodBattlestart::Response reply;
    // The start request only points to the reply, so the reply has to live through both battles
    // below.
    start.response = &reply;
    reply.replace.present = true;
    reply.replace.turn_max = 10;
    reply.replace.own_granskill_id = 1;
    reply.replace.enemy_granskill_id = 2;
    reply.replace.enemy_party_info = PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(30);
    Start(Data::Battle::GranWars(start));
    Fight();
    auto request = Finish<ApiGranwarsfightperiodBattlefinish>();
    EXPECT_EQ(request.round_number, 3u);
    EXPECT_EQ(request.law_party_damage.size(), 4u);

    // The same reply now describes a giant: the party is taken out and the giant put in, since the
    // two cases are told apart by which of them is there. The request changes with it, from damage
    // for each member to damage on the main core.
    reply.replace.enemy_party_info = nullptr;
    reply.replace.enemy_morva_info = Giant(50001600, 100);
    SetOwnParty(40);
    Start(Data::Battle::GranWars(start));
    Fight();
    request = Finish<ApiGranwarsfightperiodBattlefinish>();
    EXPECT_TRUE(request.law_party_damage == nullptr);
    EXPECT_GT(request.main_core_damage, 0);
}

TEST_F(WholeBattle, Ant) {
    SetOwnParty(40);
    // The key has to be there before the battle ends, because last_turn is scrambled with it.
    // Decoding with the same 5 must give total_turn, which travels in the clear.
    Global::localData().temporary->encryptKey = 5;
    Start(Data::Battle::Ant(81, PartyOf<NwoAntParty, NwoAntPartyMember>(40), PartyOf<NwoAntParty, NwoAntPartyMember>(30), 1, 1));
    Fight();
    auto request = Finish<ApiAntBattlefinish>();
    EXPECT_EQ(request.battle_log.start_side_priority, 128);
    EXPECT_EQ(SimpleScramble::Decode(request.battle_log.last_turn, 5), request.total_turn);
    EXPECT_EQ(request.battle_log.enemy_character.size(), 8u);

    // With the id 0 no request is sent. There is no waiting here: isResponseReceived must be true
    // as soon as Request returns, and the emptied sentPath must stay empty.
    battle->model->battleData->id = 0;
    sentPath = "";
    result->isResponseReceived = false;
    result->Request();
    EXPECT_TRUE(result->isResponseReceived) << "a battle that nobody counts is over at once";
    EXPECT_EQ(sentPath, "");
}

// Of a development server: whoever wants keeps their own party, and a league's screen learns who fought.
TEST_F(WholeBattle, TestStarts) {
    ApiTestantBattlestart start;
    EXPECT_FALSE(Data::Battle::TestAnt(start, 7, false)) << "nothing has come";
    const auto attackers = PartyOf<NwoRodParty, NwoRodPartyMember>(40), defenders = PartyOf<NwoRodParty, NwoRodPartyMember>(30);
    // With the flag true the attackers are left out of the setup and only the defenders become a
    // temporary party. The last argument, 4, is the preset of the enemy.
    const auto rod = Data::Battle::TestRod(attackers, defenders, 6, true, 3, 4);
    EXPECT_FALSE(rod->tempPlayerParty);
    EXPECT_TRUE(rod->tempEnemyParty);
    EXPECT_EQ(rod->selectedEnemyPresetId, 4u);
}

TEST_F(WholeBattle, Rod) {
    SetOwnParty(40);
    Global::localData().temporary->encryptKey = 6;
    // Later than the stopped clock of 1'700'000'000, so the time does not run out during the
    // battle.
    Global::localData().temporary->rodExpiredAt = INT32_MAX;
    for (bool isMock : {false, true}) {
        // Both endpoints get the same answer, so the two passes differ only in isMock. The
        // attack_point of 7 must arrive in temporary->rodFinish either way.
        replies["/api/rod/battlefinish"] = replies["/api/rod/exercisebattlefinish"] = R"({"result_code":"0","replace":{"attack_point":7}})";
        auto own = PartyOf<NwoRodParty, NwoRodPartyMember>(40), enemy = PartyOf<NwoRodParty, NwoRodPartyMember>(30);
        own.bonus_flag = 1;
        own.element_amount_Dict["2"] = 2500;
        own.law.at(0).hp = 99'999;  // of a time with better symbols
        Start(Data::Battle::Rod(82, own, enemy, 1, 10, isMock));
        const Status& first = *battle->model->team(TeamId::Player).members.at(0)->status;
        // The 99'999 hit points sent with the party are cut down to what the member can have now.
        EXPECT_EQ(first.hp, first.hpMax());
        Fight();
        NwoRodBattleLog log = isMock ? Finish<ApiRodExercisebattlefinish>().log : Finish<ApiRodBattlefinish>().log;
        // The key is sent with a real battle and left out of a practice.
        EXPECT_EQ(sentBody.find("encrypt_key") == std::string::npos, isMock);
        EXPECT_EQ(log.last_turn, 0);
        EXPECT_EQ(log.own_battle_log_base.start_side_priority, 469762048);
        ASSERT_TRUE(Global::localData().temporary->rodFinish);
        EXPECT_EQ(Global::localData().temporary->rodFinish->attack_point, 7u);
    }

    // The battle, still a practice, goes on when the player has read why it did not count.
    for (auto [code, reason] : {std::pair("2", "The mock battle has been reset."), {"3", "Your opponent has changed the defence party."}}) {
        replies["/api/rod/exercisebattlefinish"] = R"({"control_code":3,"result_code":")" + std::string(code) + "\"}";
        result->isResponseReceived = false;
        Finish<ApiRodExercisebattlefinish>();
        EXPECT_FALSE(result->isResponseSucceeded);
        EXPECT_TRUE(result->isWaitingForInput);
        play.Sees(reason);
        play.Tap("OK");
        EXPECT_TRUE(play.Until([this] { return !result->isWaitingForInput; }));
    }
}

TEST_F(WholeBattle, ALoginNamesTheInterruptedBattle) {
    SetOwnParty(40);
    Global::localData().temporary->SetCurrentSelectedQuestId(12010100);
    Global::SetBattleData(Data::Battle::Quest(83, {Wave({30000900}, 60)}, 0));
    // Quest id and setup are written before the battle opens, since LoadRequiredData has to find
    // them again after everything in memory is gone.
    BattleSave::Battle::SaveRequiredData();
    Open();
    Fight(1);
    battle->model->saveData->SaveWithBattleStateId(StateId::TurnEnd);
    // From here only what was stored is left, as after a new start of the game: the battle, the
    // save in memory and the selected quest are all dropped.
    battle = nullptr;
    Global::battleSaveData().Clear();
    Global::localData().temporary->SetCurrentSelectedQuestId(0);

    // The entry makes the handler record the login request. The answer is a failure, and the test
    // ignores it, for only the request matters here.
    replies["/api/user/login"] = R"({"result_code":"7","control_code":1003})";
    LoginFunctionUtility::CallApiLogin(Owner::Nobody(), [] {}, [](int32_t, std::string_view) {});
    EXPECT_TRUE(play.Until([this] { return sentPath == "/api/user/login"; }));
    auto request = JsonMapper::ToObject<ApiUserLogin::Request>(sentBody);
    ASSERT_TRUE(request);
    EXPECT_EQ(request->battle_id, 83u);
    EXPECT_EQ(request->battle_type, int32_t(BattleType::Quest));

    BattleSave::Battle::LoadRequiredData();
    EXPECT_EQ(Global::localData().temporary->currentSelectedQuestId(), 12010100u);
    Open();
    EXPECT_EQ(2, battle->model->progress->turnCount) << "it goes on where it was left";

    // A stored quest id of 11030500 is replaced while loading by the number the quest has now.
    Data::LocalSave::SetUint(Data::LocalSaveKey::QuestId, 11030500);
    BattleSave::Battle::LoadRequiredData();
    EXPECT_EQ(Global::localData().temporary->currentSelectedQuestId(), QUEST::EpisodeOneFinal) << "it had another number once";
}

constexpr uint32_t Battles = 60;

TEST_F(WholeBattle, ADamagedSaveIsNone) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(84, {Wave({30000900}, 60)}, 0));
    BattleSave::Battle& save = Global::battleSaveData();
    ASSERT_TRUE(save.Save());
    // The undamaged save must load, or the refusals below would prove nothing.
    EXPECT_TRUE(BattleSave::Battle::Load(84));
    const BattleSave::Battle whole = save;
    // Each damage starts from the whole copy, so only one thing is wrong at a time: a turn count
    // too high or negative, then a missing party or setup.
    for (auto damage : std::initializer_list<void (*)(BattleSave::Battle&)>{
             [](auto& save) { save.turnCount = 999; }, [](auto& save) { save.turnCount = -1; },
             [](auto& save) { save.partyData = nullptr; }, [](auto& save) { save.battleData = nullptr; }}) {
        save = whole;
        damage(save);
        ASSERT_TRUE(save.Save());
        EXPECT_FALSE(BattleSave::Battle::Load(84));
    }
    save = whole;
    // This one reaches through battleData into the first wave instead of replacing a field of the
    // save. Nothing is restored from the whole copy after it.
    save.battleData->waves[0].enemyParty = nullptr;
    ASSERT_TRUE(save.Save());
    EXPECT_FALSE(BattleSave::Battle::Load(84));
    battle = nullptr;
}

// Random parties against random enemies, in every kind of battle. Run over its recorded inputs, each ends as before.
TEST_F(WholeBattle, AnyCanBeRepeated) {
    for (uint32_t seed = 1; seed <= Battles; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        Global::SetBattleData(MakeRandom(seed));
        BattleSave::Battle& save = *BattleSave::Battle::Current();
        // The seed of the loop is also the seed of the battle, so a failure can be repeated from
        // the trace alone.
        save.OnBattleBegin(seed);
        Data::LocalSave::SetUint(Data::LocalSaveKey::BattleId, save.id());
        Open();
        Fight();
        EXPECT_NE(StateId::SelectCommand, simulator->state) << "it never ends";
        if (save.id() == 0) continue;  // guild wars are never resumed
        const std::vector<int32_t> end = ReadEnd();
        // The recorded turns are copied and the state set back to TurnEnd, so that Open takes the
        // battle for an unfinished one. The old battle is gone before the copy is put back, and
        // the new one runs through the recorded inputs to the same state, turn and hit points.
        BattleSave::Battle recorded = save;
        recorded.battleStateId = StateId::TurnEnd;
        battle = nullptr;
        save = recorded;
        Open();
        EXPECT_EQ(end, ReadEnd());
        if (HasFailure()) return;
    }
}

}  // namespace Orvane::Battle
