// The guild league while a match is fought.
#pragma once

namespace Orvane {

class RodBattlePhaseSceneScript {
public:
    static void NotifyRodSystemCommand();  // somebody of the guild has changed something there
};

}  // namespace Orvane
