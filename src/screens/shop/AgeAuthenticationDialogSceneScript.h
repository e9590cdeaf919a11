// Asks once for the year and month of the player's birth, which the server must know before the first purchase.
#pragma once

#include "core/DateTime.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class AgeAuthenticationDialogSceneScript : public UISceneBase {
public:
    static void AgeAuthentication(Owner owner, std::function<void()> onCompleted, std::function<void()> onCanceled);

protected:
    void OnInitialize() override;

private:
    // Numbers one below the other, of which one is chosen.
    class Numbers {
    public:
        struct Ids {
            UIListView::Ids list;
            uint64_t number, mark;
        };
        Numbers(UISceneBase& screen, const Ids& ids, int first, std::function<void()> onChosen);
        void SetLast(int last);
        void Choose(int number);
        int chosen = 0;

    private:
        const int first;
        UIListView list;
    };

    void Explain();
    void ShowInput();
    void Confirm();
    void Register();
    void LimitToPast();
    void End(bool isRegistered);

    std::shared_ptr<DialogPartsBase> dialog;
    std::optional<Numbers> years, months;
    DateTime now;
    std::function<void(bool isRegistered)> onEnd;  // while the player is asked
};

}  // namespace Orvane
