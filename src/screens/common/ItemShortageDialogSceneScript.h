// Asks whether to spend so many of one item, and shows what would be left.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class ItemShortageDialogSceneScript : public UISceneBase {
public:
    enum class FinishType { DecideUseItem, ShortageItem, Cancel };
    using OnFinish = std::function<void(FinishType)>;

    // `dialogType` is a row of `UIShortageDialog`, which has the texts. It answers once; with a cancel while
    // another question is open.
    static void QuickOpenConfirmUseItemDialog(uint32_t itemId, int32_t beUseItemCount, uint32_t dialogType, Owner owner, OnFinish onFinish);
    // A price in paid points. Whether there are enough is the caller's to know.
    static void QuickOpenConfirmUseStarGemDialog(std::string header, std::string message, int32_t price, Owner owner, OnFinish onFinish);

protected:
    void OnInitialize() override;

private:
    static void QuickOpen(Owner owner, OnFinish onFinish, std::function<void(ItemShortageDialogSceneScript&)> fill);
    void OpenConfirmUseItemDialog(uint32_t itemId, int32_t count, uint32_t dialogType);
    void ShowIcon(uint64_t place, uint32_t itemId);
    void Show(uint64_t set);
    void Answer(FinishType answer);

    std::shared_ptr<DialogPartsBase> dialog;
    bool isEnoughItemNum = false;
    OnFinish onFinish;
};

}  // namespace Orvane
