// How a player joins a team of their guild: its teams, and who stands in one of them.
#pragma once

#include "net/records/GranWars.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GranWarsMainSceneScript;

class GranWarsCommonMenuTeamListPage : public UIPartsBase {
public:
    GranWarsCommonMenuTeamListPage(GranWarsMainSceneScript& screen, UISceneBase& scene);

    List<NwoGranWarsEntryTeam> teams;  // set before it opens
    bool isFresh = false;              // else it asks for them: the player comes back, and may have entered one

protected:
    void OnOpen() override;

private:
    void Show();
    void EntryTeam(const NwoGranWarsEntryTeam& team);
    void AskCancel(const NwoGranWarsEntryTeam& team);

    GranWarsMainSceneScript& screen;
};

class GranWarsCommonMenuMemberListPage : public DialogPartsBase {
public:
    GranWarsCommonMenuMemberListPage(GranWarsMainSceneScript& screen, UISceneBase& scene);

    NwoGranWarsEntryTeam team;  // set before it opens

protected:
    void OnOpen() override;

private:
    void Join();
    void EntryToTeam();

    GranWarsMainSceneScript& screen;
};

}  // namespace Orvane
