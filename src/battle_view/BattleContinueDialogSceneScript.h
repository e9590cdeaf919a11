// Asks a player whose party has fallen whether to fight on for paid points. Where no continue is left, a picture
// tells so.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Battle {
class Progress;
}

class BattleContinueDialogSceneScript : public UISceneBase {
public:
    using OnDialogClose = std::function<void(bool continues)>;

    void UpdateDialog(const Battle::Progress& progress);  // before each `Show`
    void Show(Owner owner, OnDialogClose onDialogClose);  // not while it is open

protected:
    void OnInitialize() override;

private:
    DialogPartsBase& CurrentPanel() const { return canContinue ? *question : *picture; }
    void OnPictureLoaded(std::shared_ptr<const Sprite> sprite);
    void OpenPanel();
    void UpdateCashPointInformation();
    void Decide(bool continues);

    std::shared_ptr<DialogPartsBase> question, picture;
    bool canContinue = false;        // else the picture is shown
    bool isPictureReady = false;     // or will never come
    bool waitsForPicture = false;
    bool isBuying = false;           // the offer stays meanwhile
    OnDialogClose onDialogClose;
};

}  // namespace Orvane
