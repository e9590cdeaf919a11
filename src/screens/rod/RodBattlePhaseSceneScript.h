// The guild league while a match is fought, or seen again (scene 317, over the lobby): both guilds and their parties, the log, and
// whom the player will strike. The model is there from the first opening until the lobby goes.
#pragma once

#include "core/Steps.h"
#include "screens/common/UIFramework.h"
#include "screens/rod/RodBattlePhase.h"

namespace Orvane {

enum class RodBattlePhaseState { Main, FirstDirection, SubScenePreBattle, Log };
enum class RodBattlePhaseParts { Main, Header, FirstDirection, Log };

class RodBattlePhaseSceneScript : public UIFramework<RodBattlePhaseState, RodBattlePhaseParts>, public IUsingDetail {
public:
    using State = RodBattlePhaseState;
    using Parts = RodBattlePhaseParts;

    static void Open();                    // the match that is fought
    static void OpenPreviousResult();      // the one before
    static void NotifyRodSystemCommand();  // somebody of the guild has changed something there

    const std::shared_ptr<RodBattlePhase> model = std::make_shared<RodBattlePhase>();
    bool isPreviousResultMode = false;
    bool keepsHeader = true;  // from state to state

    void CloseWithHeader(std::function<void()> callback);
    void Leave();  // back to the lobby, or to where the player came from

    // So that others can add theirs: `AddRodLog`, `AddRodPreBattle`.
    template <class T>
    void AddState(State state) {
        UIFramework::AddState<T>(state);
    }
    template <class T>
    void AddParts(Parts parts) {
        UIFramework::AddParts<T>(parts);
    }

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override {}

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;

private:
    static void OpenOverLobby(bool isPreviousResult);
    void Begin(bool isPreviousResult);
    Steps AskForAll();
    void Show();
    void ReturnToLobby();

    Steps asking;
};

void AddRodPartyLists(RodBattlePhaseSceneScript& match);
void AddRodLog(RodBattlePhaseSceneScript& match);
void AddRodPreBattle(RodBattlePhaseSceneScript& match);

}  // namespace Orvane
