// How the guild league's seasons have ended for the player's guild (scene 339), one after the other.
#pragma once

#include "data/DataRod.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class RodSeasonResultDialogSceneScript : public UISceneBase {
public:
    // `onClosed` comes after the last one, also when there is none.
    static void OpenSeasonResultDialog(std::vector<Data::DataRodSeasonBattleResult> results, Owner owner = Owner::Nobody(),
                                       std::function<void()> onClosed = {});

protected:
    void OnInitialize() override;

private:
    void ShowNext();

    struct Result {
        Data::DataRodSeasonBattleResult season;
        std::function<void()> onClosed;  // of the last one that somebody has asked for
    };
    std::deque<Result> results;
    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
