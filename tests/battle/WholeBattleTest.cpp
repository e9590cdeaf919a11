// Battles of every kind on the sample game: from the reply that starts them to the request that ends them.
#include "Play.h"
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/Simulator.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/results/Result.h"
#include "core/Global.h"
#include "core/SimpleScramble.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/api/Ant.h"
#include "net/api/GranWars.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"

namespace Orvane::Battle {
namespace {

struct WholeBattle : testing::Test {
    WholeBattle() {
        GlobalData::Instance().url = play.server.Address();
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (!replies.contains(path)) return std::nullopt;
            sentPath = path;
            sentBody = body;
            return std::pair(200, replies[path]);
        };
        for (std::string_view path : {"/api/quest/finish", "/api/quest/retire", "/api/raid/battlefinish", "/api/raid/battleretire",
                                      "/api/granwarsfightperiod/battlefinish", "/api/ant/battlefinish", "/api/rod/battlefinish",
                                      "/api/rod/exercisebattlefinish"})
            replies[std::string(path)] = R"({"result_code":"0"})";
    }

    static constexpr std::array<int32_t, 4> Law{10000300, 10000500, 10000211, 10000800}, Chaos{10000400, 10000600, 10000712, 10000900};

    static NwoCharacter Unit(int32_t uid, int32_t level) {
        NwoCharacter unit;
        unit.id = uid % 10000000;
        unit.char_id = uid;
        unit.level = level;
        unit.rarelity = 4;
        unit.ability = 1;
        return unit;
    }

    template <class Member>
    static List<Member> Members(std::span<const int32_t> uids, int32_t level) {
        List<Member> members;
        for (int32_t uid : uids) {
            Member member{};
            member.number = decltype(member.number)(members.size() + 1);
            member.character = Unit(uid, level);
            if constexpr (requires { member.is_Alive; }) member.is_Alive = true;
            if constexpr (requires { member.max_hp; }) member.hp = member.max_hp = 5000;
            else if constexpr (requires { member.hp; }) member.hp = -1;
            members.push_back(member);
        }
        return members;
    }

    template <class Record, class Member>
    static Record PartyOf(int32_t level) {
        Record party;
        party.law = Members<Member>(Law, level);
        party.chaos = Members<Member>(Chaos, level);
        if constexpr (requires { party.side_priority; }) party.side_priority = 1;
        else party.start_side_priority = 1;
        return party;
    }

    static void SetOwnParty(int32_t level) {
        auto party = std::make_shared<Data::Party>();
        party->ApplyGranWarsParty(PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(level));
        party->SetDefaultReverseRush();
        Global::localData().parties = {party};
        Global::localData().currentPartyIndex = 0;
    }

    static NwoQuestWave Wave(std::initializer_list<int32_t> enemies, int32_t level) {
        NwoQuestWave wave;
        for (int32_t uid : enemies) {
            NwoQuestEnemy enemy;
            enemy.enemy_uid = int32_t(wave.enemy_list.size()) + 1;
            enemy.enemy_id = uid;
            enemy.enemy_level = level;
            wave.enemy_list.push_back(enemy);
        }
        return wave;
    }

    static NwoMorvaDetailInfo Giant(int32_t uid, int32_t strength) {
        auto core = [&](int32_t character, std::initializer_list<uint32_t> skills) {
            NwoMorvaCoreParam param;
            param.character_id = character;
            param.element = 1;
            param.hp = param.max_hp = 200 * strength;
            param.attack = 2 * strength;
            param.defense = strength;
            param.elementPower = param.agility = 100;
            param.elementGain = 1000;
            param.g_line = 80 * strength;
            param.skill_id_list = skills;
            return param;
        };
        NwoMorvaDetailInfo giant;
        giant.level = 20;
        giant.morva_rank = 1;
        giant.main_core_character_id = uint32_t(Law[0]);
        giant.main_core_param = core(uid, {1, 2});
        giant.sub_law_core_param = core(uid + 1, {1});
        giant.sub_chaos_core_param = core(uid + 2, {1});
        return giant;
    }

    void Start(std::shared_ptr<Data::Battle> setup) {
        Global::SetBattleData(std::move(setup));
        battle = std::make_unique<BattleRoot>();
        auto mirror = std::make_unique<ViewModel>(*battle);
        mirror->Initialize();
        simulator = std::make_unique<Simulator>(*mirror);
        battle->viewModel = std::move(mirror);
        simulator->UpdateAll();
    }

    // Both sides are led by the computer; the mirror agrees after every turn.
    void Fight(int maxTurns = 200) {
        ViewModel& mirror = static_cast<ViewModel&>(*battle->viewModel);
        for (int turn = 0; turn < maxTurns && simulator->state == StateId::SelectCommand; ++turn) {
            AI::GetRoot(*battle->model)->GetTeamAIById(TeamId::Player).SelectCommands();
            ModelMediator::SynchronizeTargetSelection(mirror);
            ModelMediator::SynchronizeSkillSelection(mirror);
            simulator->SendSelection();
            simulator->UpdateAll();
            ExpectAgreement();
            if (HasFailure()) return;
        }
        if (simulator->state == StateId::WipedOut) {
            simulator->SendDecision(false);
            simulator->UpdateAll();
        }
    }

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

    template <class Api>
    typename Api::Request Finish() {
        battle->result->Request();
        EXPECT_TRUE(play.Until([this] { return battle->result->isResponseReceived; }));
        EXPECT_EQ(sentPath, EndpointOf<Api>().endpoint.path);
        std::string error;
        auto request = JsonMapper::ToObject<typename Api::Request>(sentBody, &error);
        EXPECT_TRUE(request) << error;
        return request.value_or(typename Api::Request());
    }

    std::map<std::string, std::string> replies;
    std::string sentPath, sentBody;
    Play play{{"CommonDialog"}};
    std::unique_ptr<BattleRoot> battle;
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
    EXPECT_EQ(request.enemy_destroy_list.size(), 6u);
    const NwoBattleLogBase& log = request.battle_log.battle_base;
    EXPECT_EQ(log.last_wave, 3);
    EXPECT_EQ(log.last_turn, battle->model->progress->turnCount - 1);
    EXPECT_EQ(int(log.turn_damage_list.size()), log.last_turn);
    EXPECT_EQ(log.my_charactor_data.size(), 8u);
}

}  // namespace Orvane::Battle
