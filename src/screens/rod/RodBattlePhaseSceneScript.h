// The guild league while a match is fought, or seen again (scene 317, over the lobby): both guilds and their parties, the log, and
// whom the player will strike.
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

    // Closes all, with the header that stays otherwise.
    void CloseWithHeader(std::function<void()> callback);

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override {}
};

}  // namespace Orvane
