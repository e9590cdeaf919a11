// Which of the other teams' rounds the player wants to see.
#pragma once

#include "net/records/GranWars.h"
#include "screens/granwars/GranWarsRoundList.h"

namespace Orvane {

class GranWarsMainSceneScript;

class GranWarsWatchWarPage : public UIPartsBase {
public:
    GranWarsWatchWarPage(GranWarsMainSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowTeams();
    void Choose(int row);
    void Watch(int32_t round, GranWarsRoundList::PhaseType phase);

    GranWarsMainSceneScript& screen;
    List<NwoGranWarsGuildTeam> teams;
    int chosen = -1;
};

}  // namespace Orvane
