// Offers the orders of a list of icons.
#pragma once

#include "data/SortData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class SortDialogSceneScript : public UISceneBase {
public:
    // Answers once, with the order that the player decides for; not at all when the player returns.
    void Open(SortDialogType type, int startSortType, Owner owner, std::function<void(int sortType)> onDecide);
    static bool Offers(SortDialogType type, int sortType);

protected:
    void OnInitialize() override;

private:
    struct Dialog;
    static std::span<const Dialog> GetDialogs();
    static const Dialog* FindDialog(SortDialogType type);
    int GetSortType() const;
    DialogPartsBase& GetWindow(const Dialog& dialog) const;

    const Dialog* current = nullptr;  // the last one that was open
    std::vector<std::shared_ptr<DialogPartsBase>> windows;  // of the dialogs
    std::function<void(int)> onDecideCallback;
};

}  // namespace Orvane
