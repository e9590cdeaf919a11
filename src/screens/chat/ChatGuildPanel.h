// The guild whose chat is open, and its members, who was there last first. A touch opens somebody's profile.
#pragma once

#include "data/DataGuild.h"
#include "screens/friend/PlayerDetailView.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class ChatGuildPanel : public UIPartsBase {
public:
    explicit ChatGuildPanel(UISceneBase& scene);
    void Show(const Data::DataGuild& guild, std::vector<Data::DataGuildMember> guildMembers);

private:
    void Fill(int index, int copy);
    void OpenProfile(int index);

    std::vector<Data::DataGuildMember> members;
    UIListView list;
    PlayerDetailView profile;
};

}  // namespace Orvane
