// A symbol before its next level: what it will be worth, what that costs, and the way there. The next bonuses are revealed; who
// has some already decides which ones to keep; then the server is asked, and the rise is played. Until that has been seen, the
// player can neither leave nor begin another one.
#pragma once

#include "screens/character/LockButton.h"
#include "screens/symbol/SymbolSheet.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class SymbolBuildDetail : public DialogPartsBase {
public:
    explicit SymbolBuildDetail(UISceneBase& scene);

    void Show(std::shared_ptr<Data::Symbol> shown);
    bool IsBuildPlaying() const { return isBuildPlaying; }

private:
    // It goes by itself when it has come. A touch hurries it.
    struct Production : UIPartsBase {
        explicit Production(UISceneBase& scene);
        void OnOpened() override { Close(); }
    };

    void Decide();
    void SetBuildPlaying(bool isPlaying);
    void ShowNextBonuses();
    void ChooseBonuses();
    void ConfirmBonuses(bool overwrites);
    void Build();

    std::shared_ptr<Data::Symbol> symbol;
    SymbolSheet sheet;
    LockButton lock;
    Production production;
    DialogPartsBase choice, confirmation;
    bool optionOverwrite = false;  // takes the next bonuses
    bool isBuildPlaying = false;
};

}  // namespace Orvane
