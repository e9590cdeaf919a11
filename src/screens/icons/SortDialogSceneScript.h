// Offers the orders of a list of icons.
#pragma once

#include "data/SortData.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

class SortDialogSceneScript : public UISceneBase {
public:
    // Answers once, with the order that the player decides for; not at all when the player returns.
    void Open(SortDialogType type, int startSortType, Owner owner, std::function<void(int sortType)> onDecide);
    void Close();

protected:
    void OnInitialize() override;

private:
    struct Dialog;
    static std::span<const Dialog> GetDialogs();
    int GetSortType() const;

    const Dialog* current = nullptr;  // while it is open
    std::function<void(int)> onDecideCallback;
    BackKeyElementRegister backKeys;
};

}  // namespace Orvane
