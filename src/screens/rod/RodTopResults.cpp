// What the lobby has to tell before it is the player's.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "screens/rod/RodSeasonResultDialogSceneScript.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

using State = RodTopSceneScript::State;

namespace {

class RodTopStateNews : public UIStateBase {
public:
    explicit RodTopStateNews(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

    // Once, when the player can see it.
    void Update(float) override {
        if (isTold || !lobby.isFinishedInEvent || Global::dialogManger().IsOpenDialog() || Global::sceneController().isChangeSceneRunning)
            return;
        isTold = true;
        Tell([this] { lobby.ChangeToFirstState(true); });
    }
    void OnEnd() override { isTold = false; }
    bool OnUIEvent(UIEvent&) override { return true; }

protected:
    virtual void Tell(std::function<void()> then) = 0;
    RodTopSceneScript& lobby;  // owns it

private:
    bool isTold = false;
};

class RodTopStateSeasonResult : public RodTopStateNews {
    void Tell(std::function<void()> then) override {
        auto results = std::exchange(lobby.seasonBattleResultNotice->results, {});
        RodSeasonResultDialogSceneScript::OpenSeasonResultDialog(std::move(results), this, std::move(then));
    }

public:
    explicit RodTopStateSeasonResult(RodTopSceneScript& lobby) : RodTopStateNews(lobby) {}
};

class RodTopStateBattleRetire : public RodTopStateNews {
    void Tell(std::function<void()> then) override {
        lobby.rodInfo.battleRetired = false;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIRodBattleRetireTitle,
                                                     MsgId::UIRodBattleRetireMessage, this, {},
                                                     [then = std::move(then)](DialogButton) { then(); });
    }

public:
    explicit RodTopStateBattleRetire(RodTopSceneScript& lobby) : RodTopStateNews(lobby) {}
};

}  // namespace

void AddRodResults(RodTopSceneScript& lobby) {
    using enum RodTopSceneScript::Parts;
    lobby.AddState<RodTopStateSeasonResult>(State::SeasonResult, {Header});
    lobby.AddState<RodTopStateBattleRetire>(State::BattleRetire, {Header});
}

}  // namespace Orvane
