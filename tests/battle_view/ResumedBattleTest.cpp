// Battles that come back from what the device has kept of them stand as they were left.
#include "ShownBattle.h"

#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/Hud.h"
#include "engine/Clock.h"
#include "scenes/BattleUI.h"

namespace Orvane::Battle {
namespace {

constexpr int64_t Hour = 3600;

struct ResumedBattle : ShownBattle {
    void StartInLeague(int32_t own, int32_t rivals) {
        Global::localData().temporary->rodExpiredAt = Clock::UnixSeconds() + Hour;
        Start(Data::Battle::Rod(5, PartyOf<NwoRodParty, NwoRodPartyMember>(own), PartyOf<NwoRodParty, NwoRodPartyMember>(rivals), 1, 20, false));
    }
    void WatchUntil(StateId state, int32_t turn = 0) {
        Watch([=, this] { return view().stateId() == state && view().progress->turnCount >= turn; });
        ASSERT_TRUE(IsFighting()) << Visited();
    }
    static void LetTimeRunOut() { Clock::StopAt(Clock::UnixSeconds() + 2 * Hour); }
    bool HasEnded() const { return view().stateId() == StateId::Lose || view().stateId() == StateId::Win; }
};

}  // namespace

// Its time has run out meanwhile: the turns that were played hold, and the next one is the last.
TEST_F(ResumedBattle, TheLeagueCountsWhatWasPlayedInTime) {
    StartInLeague(20, 20);
    WatchUntil(StateId::SelectCommand, 4);
    LetTimeRunOut();
    KillAndResume();
    Watch([this] { return HasEnded(); });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().progress->turnCount, 5) << Visited();

    // Where it has ended so, it stays over.
    const StateId end = view().stateId();
    KillAndResume();
    Watch([this] { return HasEnded() || view().stateId() == StateId::SelectCommand; });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().stateId(), end) << Visited();
    EXPECT_EQ(view().progress->turnCount, 5);
}

TEST_F(ResumedBattle, TheLeagueKeepsAVictoryThatWasNotToldYet) {
    StartInLeague(60, 5);
    WatchUntil(StateId::Win);
    const int32_t turn = view().progress->turnCount;
    LetTimeRunOut();
    KillAndResume();
    Watch([this] { return HasEnded(); });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().stateId(), StateId::Win) << Visited();
    EXPECT_EQ(view().progress->turnCount, turn);
}

// The party no longer has the helper who came along, and whoever has just taken the turns into their own hands keeps them.
TEST_F(ResumedBattle, ShowsWhoeverFightsAndLeavesTheChoiceToThePlayer) {
    SetOwnParty(20);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200, 30000300}, 30)}, 0));
    WatchUntil(StateId::RunCommand, 2);
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);
    EXPECT_FALSE(view().hud->isAutomatic());
    WatchUntil(StateId::SelectCommand);
    Data::LocalData& player = Global::localData();
    player.parties[size_t(player.currentPartyIndex)] = std::make_shared<Data::Party>();
    KillAndResume();
    WatchUntil(StateId::SelectCommand);
    EXPECT_FALSE(view().hud->isAutomatic());
    EXPECT_EQ(player.currentParty()->startingSideId, view().partyData->startingSideId);  // for the next time
    for (const Character* member : view().team(TeamId::Player).membersOnField)
        EXPECT_TRUE(view().direction->actorContainer->GetActorFromCharacter(member)) << member->name();
}

}  // namespace Orvane::Battle
