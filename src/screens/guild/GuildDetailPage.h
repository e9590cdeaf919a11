// A guild: what it says of itself, who is there, and what the player may do about it.
#pragma once

#include "data/DataGuild.h"
#include "screens/guild/GuildSettingsPanel.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildDetailPage : public UIPartsBase {
public:
    GuildDetailPage(GuildManagerSceneScript& screen, UISceneBase& scene);
    static void ShowFacts(const UISceneBase& scene, const Data::DataGuild& guild);  // in that scene, for any screen

protected:
    void OnOpen() override;

private:
    void Show();
    void ShowLatest(const Data::DataGuild& guild);
    void OpenList(Data::DataGuildMember::MemberListType type);
    void Save();
    // Asks the player first. What is done leads back to the top.
    template <class Api>
    void End(int question, int answer);

    GuildManagerSceneScript& screen;
    GuildSettingsPanel settings;
};

}  // namespace Orvane
