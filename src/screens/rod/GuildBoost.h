// What makes the rewards of the player's guild larger: its members' boosts, a campaign, and who is favoured in this league.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class RodGuildPartySceneScript;

class GuildPartySpecialEffectsDialog : public DialogPartsBase {
public:
    explicit GuildPartySpecialEffectsDialog(RodGuildPartySceneScript& screen);
    static int32_t GetCampaign();  // in tenths of a percent

protected:
    void OnOpen() override;

private:
    void ShowMembers() const;
    void ShowFavoured() const;

    RodGuildPartySceneScript& screen;
};

}  // namespace Orvane
