// The game is killed while it tells the server how a battle ended. Whatever it was just doing, the player has each
// reward once.
#include "Challenge.h"
#include "LeaveResult.h"
#include "Play.h"
#include "battle/BattleSave.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/flow/Result.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/NetworkManager.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

// Fights a battle in each mode, destroys the client around the request that reports its end, and
// compares the experience gained across the restart. SetUp prepares one account on a server that
// outlives the client. FightUntil starts the battle through the mode's row and stops at one of
// these moments: the server refuses the request, its answer is held back, or the client has taken
// the answer in. The test then starts the game again, resumes the battle or closes the notice, and
// collects the three gains in a set.
enum Moment { RequestIsLost, ReplyIsLost, ReplyHasCome };

// Named ahead because Mode refers to KilledFinish, which in turn takes Mode as its test parameter.
struct KilledFinish;

// A new mode takes a row.
struct Mode {
    BattleType type;
    // FightUntil compares this with the whole path of a request, so it must match exactly.
    const char* finish;
    void (*start)(KilledFinish& test);
    bool (*isLeft)(const Play& play);  // the result has been seen
};

struct KilledFinish : testing::TestWithParam<Mode> {
    // Makes an asynchronous call look like a plain one: the callback copies the answered api into
    // the local one while Until keeps the game running. The starts below need this, since they
    // read ids out of the response at once.
    template <class Api>
    Api Send(Api api) {
        bool isDone = false;
        Global::networkManager().Connect(api, Owner::Nobody(), [&](Api& done) {
            EXPECT_EQ(done.Result(), 0);
            api = done;
            isDone = true;
        });
        EXPECT_TRUE(play.Until([&] { return isDone; }));
        return api;
    }

    void SetUp() override {
        const bool isWar = GetParam().type == BattleType::GranWars;
        Clock::StopAt(1'800'000'000);
        isWar ? GoToEntry() : GoToBattles(GetParam().type);
        play.furnish = [](Sample::Player& mia, Sample::Gains&) { MakeMember(mia); };
        play.SignIn();
        play.KeepAccount();
        StartAgain();
        play.Tap("OK");  // the size of the download
        play.IsAt(SCENES::Home);
        LetThemFight();
        // Only GranWars goes on from here. It has to be entered before its battles begin, so the
        // game comes home twice.
        if (!isWar) return;
        EnterWar();
        play.Wait(1);
        GoToBattles(GetParam().type);
        StartAgain();
        play.IsAt(SCENES::Home);
    }
    void StartAgain() {
        play.Restart();
        play.StartGame();
    }

    static const Battle::ShownViewModel* FindBattle() {
        const auto* scene = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
        return scene ? scene->viewModel : nullptr;
    }
    static bool IsTold() { return FindBattle() && FindBattle()->result->isResponseReceived; }

    // Fights until this moment, and is killed in it.
    void FightUntil(Moment moment) {
        // Exists only for the two moments in which the client must not hear the answer. It lasts
        // to the end of the function, so the hold ends after the client is gone.
        std::optional<Sample::Hold> answer;
        if (moment != ReplyHasCome) answer.emplace(play.server, finish);
        // Refuses only the finishing request. Every other path gets nullopt and takes its usual
        // way.
        if (moment == RequestIsLost)
            play.server.interrupt = [this](const std::string& path, const std::string&) {
                return path == finish ? std::optional(std::pair(500, "")) : std::nullopt;
            };
        GetParam().start(*this);
        EXPECT_TRUE(play.Until([] { return FindBattle() != nullptr; }, 6000)) << play.Screen();  // with all downloads
        auto isMoment = [&] { return answer ? answer->HasCome() : IsTold(); };
        // The moment is asked for before the count goes down, so frames ends at 0 only when 59,999
        // frames have passed without it.
        int frames = 60'000;
        while (!isMoment() && --frames > 0) play.Frame();
        EXPECT_GT(frames, 0) << play.Screen();
        // This is the kill. The server stays, and its interruption is lifted so that the next
        // client can report the same battle.
        play.client.reset();
        play.server.interrupt = {};
    }

    // May read the parameter here, as gtest sets it before it constructs the fixture.
    const std::string finish = GetParam().finish;
    Play play;
};

// Does what the skipped screens would do: the battle is set first, then saved, and only then does
// the scene change.
void Enter(std::shared_ptr<Data::Battle> battle) {
    Global::SetBattleData(std::move(battle));
    BattleSave::Battle::SaveRequiredData();
    TransitionUtility::ChangeBattleScene({}, TransitionController::Fade);
}

void StartQuest(KilledFinish& test) {
    constexpr uint32_t WalkByTheRiver = 120000101;
    Global::localData().temporary->SetCurrentSelectedQuestId(WalkByTheRiver);
    ApiQuestStart start;
    start.request = {.quest_id = WalkByTheRiver, .party_no = 1, .use_stamina = 5, .start_side_priority = 1};
    const auto reply = test.Send(start).response->replace;
    Enter(Data::Battle::Quest(reply.battle_id, reply.battle_wave, reply.continue_key));
}

void StartRaid(KilledFinish& test) {
    const int32_t giant = test.Send(ApiRaidGeteventinfo()).response->replace.normal_morva_list.at(0).morva_id;
    test.play.server.Change([](Sample::Game& game) {
        for (Sample::RaidEntry& entry : game.players.back().raids.entries) entry.level = 2;  // all pay alike
    });
    ApiRaidBattlestart start;
    start.request = {.morva_id = giant, .party_no = 1, .start_side_priority = 1};
    const auto reply = test.Send(start).response->replace;
    Enter(Data::Battle::Raid(reply.raid_battle_id, reply.battle_morva_data));
}

// The scene is a template argument so that each instance fits the plain function pointer in Mode.
// The Play is there for the signature alone.
template <uint32_t Scene>
bool IsAt(const Play&) {
    return Global::sceneController().currentSceneId == Scene;
}

constexpr Mode Modes[] = {
    {BattleType::Quest, "/api/quest/finish", StartQuest, [](const Play& play) { return play.Shows("First Clear Reward"); }},
    {BattleType::Raid, "/api/raid/battlefinish", StartRaid, IsAt<SCENES::RaidTop>},
    {BattleType::Ant, "/api/ant/battlefinish", [](KilledFinish&) { Challenge(BattleType::Ant); }, IsAt<SCENES::AntTop>},
    {BattleType::Rod, "/api/rod/battlefinish",
     [](KilledFinish&) {
         GoToBattles(BattleType::Rod);  // of the next match: whoever falls stays down
         Challenge(BattleType::Rod);
     },
     IsAt<SCENES::RodTop>},
    {BattleType::GranWars, "/api/granwarsfightperiod/battlefinish", [](KilledFinish&) { Challenge(BattleType::GranWars); },
     IsAt<SCENES::GranWarsMain>},
};

TEST_P(KilledFinish, BringsEachRewardOnce) {
    std::set<int32_t> gains;
    for (Moment moment : {RequestIsLost, ReplyIsLost, ReplyHasCome}) {
        SCOPED_TRACE(moment);
        // Read before the kill, while the sum at the end of the round comes from the restarted
        // game, so the gain spans both lives.
        const int32_t before = Global::localData().userData().sum_exp;
        FightUntil(moment);
        StartAgain();
        if (moment == RequestIsLost) {
            play.Sees("If not, ");
            play.Tap("Yes");
            EXPECT_TRUE(play.Until(
                [&] {
                    LeaveResult(play);
                    return GetParam().isLeft(play);
                },
                30'000))
                << play.Screen();
        } else {
            play.Sees("can no longer be resumed");
            play.Tap("Close");
            play.IsAt(SCENES::Home);
        }
        // Goes by the order of the enum, so a type placed after GranWars takes this extra restart
        // too.
        if (GetParam().type >= BattleType::GranWars) {  // their ends cannot tell what the player has learned
            StartAgain();
            play.IsAt(SCENES::Home);
        }
        gains.insert(Global::localData().userData().sum_exp - before);
    }
    // Equal gains fall together in the set: 50, 50 and 50 leave one entry, while 50, 100 and 50
    // leave two. Three times nothing would also leave one, hence the second check.
    EXPECT_EQ(gains.size(), 1u) << testing::PrintToString(gains);
    EXPECT_GT(*gains.begin(), 0);
}

INSTANTIATE_TEST_SUITE_P(OfEachMode, KilledFinish, testing::ValuesIn(Modes),
                         [](const auto& mode) { return "Mode" + std::to_string(mode.index + 1); });

}  // namespace
