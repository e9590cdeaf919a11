// Asks a player whose party has fallen whether to fight on for paid points. Where no continue is left, a picture
// tells so.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace Battle {
class Progress;
}

class BattleContinueDialogSceneScript : public UISceneBase {
public:
    using OnDialogClose = std::function<void(bool continues)>;

    static void Load(Owner owner, std::function<void(BattleContinueDialogSceneScript&)> onLoaded);  // it stays until the battle ends
    void UpdateDialog(const Battle::Progress& progress);  // before each `Show`
    void Show(Owner owner, OnDialogClose onDialogClose);  // not while it is open

protected:
    void OnInitialize() override;
    void OnRelease() override;

private:
    enum class State { Idle, Load, Show, Select, Hide, ShortageOfCashPointDialog };
    struct Panel {
        uint64_t canvas, dialog;
    };
    const Panel& CurrentPanel() const;
    void OnPictureLoaded(std::shared_ptr<const Sprite> picture);
    void OpenPanel();
    void UpdateCashPointInformation();
    void Decide(bool continues);

    State state = State::Idle;
    bool canContinue = false;      // else the picture is shown
    bool isPictureReady = false;   // or will never come
    OnDialogClose onDialogClose;
};

}  // namespace Orvane
