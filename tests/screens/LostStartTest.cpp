// The server has begun a battle and taken its price, but its answer never came, and the device ends in that moment.
#include "Challenge.h"
#include "Play.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "sample/Game.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/MorvaSituation.h"
#include "screens/quest/QuestStart.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

#include <gtest/gtest.h>

using namespace Orvane;

namespace {

// A new mode takes a row: the request that begins its battle, and the player's way to it.
struct Mode {
    // The path in full: the test holds this request back, and later compares it with == to let it
    // fail.
    const char* start;
    void (*press)(Play& play);
    // Rows that leave it out are of type Quest, the raid among them. It is handed to GoToBattles
    // before the game starts.
    BattleType type = BattleType::Quest;
};

// Chooses no enemy: the quest or the raid's target must be set in the temporary data before.
void Fight(Play& play) {
    play.GoTo(SCENES::FriendSelect);
    play.Tap("Go Alone");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
}

constexpr Mode Modes[] = {
    {"/api/quest/start",
     [](Play& play) {
         constexpr uint32_t Moss = 72000100;
         Global::localData().temporary->SetCurrentSelectedQuestId(Moss);
         Fight(play);
     }},
    {"/api/raid/battlestart",
     [](Play& play) {
         Data::Temporary& chosen = *Global::localData().temporary;
         // The target comes from the server's own list, and at(0) throws if that is empty. The
         // answer arrives later, hence the wait for the detail below.
         Global::networkManager().Connect(ApiRaidGeteventinfo(), Owner::Nobody(), [&chosen](ApiRaidGeteventinfo& done) {
             const NwoRaidPlateInfo& giant = done.response->replace.normal_morva_list.at(0);
             chosen.SetRaidTargetMorvaId(int32_t(giant.morva_id));
             chosen.raidTargetMorvaDetail = std::make_shared<NwoMorvaDetailInfo>(giant.detail_info);
             chosen.raidAttackType = 1;
         });
         // A failure here leaves just this lambda. The test goes on and then fails at its own wait
         // for the request.
         ASSERT_TRUE(play.Until([&chosen] { return chosen.raidTargetMorvaDetail != nullptr; }));
         Fight(play);
     }},
    {"/api/quest/restart",  // it has just been won
     [](Play& play) {
         constexpr uint32_t Moss = 72000100, Won = 9;
         // There must be a won battle to restart, so number 9 is given to the last player, and
         // RestartQuest names the same 9.
         play.server.Change([](Sample::Game& game) { game.players.back().battle = {.type = BattleType::Quest, .id = Won, .quest = Moss}; });
         Global::localData().temporary->SetCurrentSelectedQuestId(Moss);
         QuestUtility::RestartQuest(Won, {}, {}, nullptr);
     }},
    {"/api/quest/morvastart",
     [](Play& play) {
         using namespace UIElement;
         // The test takes this quest out of the player's list beforehand, so there is no record of
         // it yet.
         Global::localData().temporary->SetCurrentSelectedQuestId(QUEST::QuestFirstTransformMorva);
         play.GoTo(SCENES::QuestMorvaMemberSelect);
         play.Wait(1);
         play.Tap(MorvaMemberSelect::Btn_uiRaidChange01_BtnRely);
         play.Tap(AutoSetDialog::Btn_Dialog_BtnDECIDE);
         play.Wait(1);
         play.Tap(MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision);
         play.Wait(2);
         play.Tap(MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
         play.Tap(ConfirmationDialog::Btn_Dialog_BtnDECIDE);
     }},
    {"/api/ant/battlestart", [](Play&) { Challenge(BattleType::Ant); }, BattleType::Ant},
    {"/api/rod/battlestart", [](Play&) { Challenge(BattleType::Rod); }, BattleType::Rod},
};

struct LostStart : testing::TestWithParam<Mode> {};

}  // namespace

TEST_P(LostStart, IsSentAgainAfterAKill) {
    // The clock stands still from here, and the loop below moves it second by second.
    Clock::StopAt(1'800'000'000);
    GoToBattles(GetParam().type);
    Play play;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        MakeMember(mia);
        std::erase_if(mia.state.quest_list,
                      [](const NwoQuestInfo& quest) { return quest.quest_id == int32_t(QUEST::QuestFirstTransformMorva); });
    };
    play.ComeHomeFromTitle();
    const std::string start = GetParam().start;
    // Must stand before the press. The server acts on the request, and its answer alone is held
    // back.
    Sample::Hold late(play.server, start);
    const auto party = Global::localData().currentParty();
    // Takes the backup side, so that a resumed battle which lost the choice would show the usual
    // side and fail at the end.
    const ArmyId chosen = party->startingSideId = party->backupSideId();
    GetParam().press(play);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    // The number of the battle that the server has opened while the game still waits for the
    // answer.
    uint32_t begun = 0;
    play.server.Change([&](Sample::Game& game) { begun = game.players.back().battle.id; });
    // Gives the request up to 200 seconds to run out of time and offer "Retry".
    for (int second = 0; second < 200 && !play.Shows("Retry"); ++second) {
        Clock::Advance(1);
        play.Frame();
    }
    EXPECT_TRUE(play.Shows("Retry")) << play.Screen();
    late.End();
    play.Restart();
    play.StartGame();
    play.Sees("Resume it?");

    // The network is no better now.
    play.server.interrupt = [&](const std::string& path, const std::string&) {
        return path == start ? std::optional(std::pair(500, std::string())) : std::nullopt;
    };
    play.Tap("Yes");
    play.Wait(2);
    play.server.interrupt = {};
    // The failed attempt must not have used up the saved start: after another restart the question
    // comes again.
    play.Restart();
    play.StartGame();
    play.Sees("Resume it?");
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([] { return Global::battleData() != nullptr; })) << play.Screen();
    play.server.Change([&](Sample::Game& game) { EXPECT_EQ(game.players.back().battle.id, begun) << "a second battle"; });
    // The others agree on it with their parties.
    const bool isOwnParty = GetParam().type == BattleType::Quest && start != "/api/quest/morvastart";
    // The raid is checked too, since its row keeps the type Quest.
    if (isOwnParty) EXPECT_EQ(Global::battleSaveData().partyData->startingSideId, chosen);
}

// A slash isn't allowed in a test's name, so the rows are named by their place, Mode1 to Mode6. A
// row put in between renames those behind it.
INSTANTIATE_TEST_SUITE_P(OfEachMode, LostStart, testing::ValuesIn(Modes),
                         [](const auto& mode) { return "Mode" + std::to_string(mode.index + 1); });
