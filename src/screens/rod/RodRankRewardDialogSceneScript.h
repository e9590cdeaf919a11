// What the leagues ask of a guild, and what their matches bring (scene 326).
#pragma once

#include "net/records/Rod.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class RodRankRewardDialogSceneScript : public UISceneBase {
public:
    static void Open(const Maybe<NwoRodGuildInfo>& guild);  // the player's, whose league is marked

protected:
    void OnInitialize() override;

private:
    void Show(const Maybe<NwoRodGuildInfo>& guild);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
