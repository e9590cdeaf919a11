// What a leader chooses for a guild, each in a dialog of its own: the styles, who may join, and the emblem. Nobody hears of
// a dialog that the player has left.
#pragma once

#include "screens/guild/GuildView.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GuildManagerSetStyleDialogSceneScript : public UISceneBase {
public:
    void OpenDialog(const GuildStyleDataContainer& styles, Owner owner, std::function<void(const GuildStyleDataContainer&)> onDecide);

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    GuildStyleDataContainer styles;
    std::function<void(const GuildStyleDataContainer&)> onEndDialog;
};

class GuildSetAcceptModeDialogSceneScript : public UISceneBase {
public:
    using AcceptMode = Data::DataGuild::AutoAcceptEnum;
    void OpenDialog(AcceptMode startAcceptMode, Owner owner, std::function<void(AcceptMode)> onDecide);

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void(AcceptMode)> onEnd;
};

// Frames and marks that everybody may use, and those that the guild was given.
class GuildManagerEmblemSceneScript : public UISceneBase {
public:
    void Open(const Data::DataGuild& guild, Owner owner, std::function<void(const Data::DataGuild& chosen)> onDecide);

protected:
    void OnInitialize() override;

private:
    struct Choice {
        uint32_t uid = 0, season = 0, rank = 0;
    };
    enum Tab { Frames, Marks };

    void ShowTab(Tab next);
    void Fill(int index, int copy);
    bool IsChosen(const Choice& choice) const;
    void Choose(int index);

    std::shared_ptr<DialogPartsBase> dialog;
    Data::DataGuild guild;  // with what is chosen
    std::function<void(const Data::DataGuild&)> onEndDialog;
    std::unique_ptr<UIListView> list;
    std::vector<Choice> choices[2];
    Tab tab = Frames;
};

}  // namespace Orvane
