// The guild league's lobby, and the match that lies over it.
#include "RodMatch.h"
#include "core/SceneController.h"
#include "scenes/RodBattlePhase.h"
#include "scenes/RodTop.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodTopSceneScript.h"

using namespace Orvane;
namespace Top = UIElement::RodTop;
namespace Match = UIElement::RodBattlePhase;
using State = RodTopSceneScript::State;

namespace {

struct RodLobby : testing::Test {
    Play play{{"Blank"}};
    std::optional<RodMatch> match;

    RodLobby() {
        play.ComeHome();
        play.GoTo(SCENES::Blank);
        match.emplace(play);
    }
    void Enter(int phase) {
        match->event.event_info.event_state = phase;
        play.GoTo(SCENES::RodTop);
        play.Wait(1);
    }
    static State GetState() {
        const auto* lobby = RodTopSceneScript::Find();
        return lobby ? lobby->GetCurrentState() : State::None;
    }
};

}  // namespace

TEST_F(RodLobby, ShowsEachPhaseAndWhatCanBeDone) {
    Enter(1);
    EXPECT_EQ(GetState(), State::Wait);
    play.Picture("rod-wait");
    play.GoTo(SCENES::Blank);
    Enter(2);
    EXPECT_EQ(GetState(), State::Matching);
    play.Sees("See the Match");
    play.Picture("rod-matched");
    play.GoTo(SCENES::Blank);
    match->event.opponent_guild_info = nullptr;
    Enter(4);
    EXPECT_EQ(GetState(), State::Wait) << "nobody to fight";
}

TEST_F(RodLobby, BeginsTheMatchWithBothGuildsAndLeadsBack) {
    Enter(3);
    play.Sees("Tap to see the parties");
    play.Wait(1);
    play.Picture("rod-begin");
    play.Tap(Match::Btn_uiRODBattleBegin01_BtnSkip);
    play.Wait(1);
    play.Sees("Lantern Street");
    play.Picture("rod-match");
    play.Back();
    play.Wait(1);
    EXPECT_EQ(GetState(), State::Battle);
    play.Picture("rod-battle");
}
