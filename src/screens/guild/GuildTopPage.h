// The player's guilds with the latest of their chats, and those that have not answered yet. From here all else is found.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildManagerSceneScript;
namespace Data {
struct DataGuild;
}

class GuildTopPage : public UIPartsBase {
public:
    explicit GuildTopPage(GuildManagerSceneScript& screen);

protected:
    void OnOpen() override;

private:
    enum class Tab { Participating, Applying };

    void ChangeSubPage(Tab next);
    void ShowJoined();
    void ShowLatest(int row);
    void ShowApplied();
    void ShowButtons();

    void CreateGuild();
    void OpenLeague();
    void OpenMissions();
    void OpenLastMissions();
    void Refresh();  // as the server has it

    GuildManagerSceneScript& screen;
    Tab currentSubPageType = Tab::Participating;
    std::vector<std::shared_ptr<Data::DataGuild>> guilds;  // of the tab
    bool hasHost = false;                                  // who greets those without a guild
};

}  // namespace Orvane
