#include "engine/Log.h"
#include "screens/title/TitleState.h"

namespace Orvane {
namespace {

class GameStartState : public TitleState {
public:
    explicit GameStartState(TitleStateMachine& machine) : TitleState(machine, TitleStateId::GameStart) {}
    void Enter(TitleState*) override { Pending("logs the player in and enters the game"); }
};

}  // namespace

std::shared_ptr<TitleState> MakeGameStartState(TitleStateMachine& machine) { return std::make_shared<GameStartState>(machine); }

}  // namespace Orvane
