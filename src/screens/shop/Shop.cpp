#include "screens/shop/Shop.h"

#include "core/TransitionController.h"
#include "engine/Log.h"

namespace Orvane {

void CashPointUtility::ShowCashPointDialog(uint32_t, Owner owner, std::function<void(bool)> onClosed, bool) {
    Pending("sells paid points");
    TransitionController::ShowNotAvailable(std::move(owner), [onClosed = std::move(onClosed)] {
        if (onClosed) onClosed(false);
    });
}
void CashPointUtility::OpenConfirmDialog(uint32_t, bool, Owner, std::function<void(bool)> onClosed) {
    Pending("asks whether to buy paid points");
    if (onClosed) onClosed(false);
}
void CashPointChargeManager::CheckQueryInventory(Owner, std::function<void()> callback, std::function<void()>) {
    Pending("completes purchases that were interrupted");
    callback();
}
void ShopScene::ChangeScene(ShopProductType, int32_t, bool) {
    Pending("opens the shop at a list");
    TransitionController::ShowNotAvailable();
}

bool ShopView::ChangeCurrentState(ShopProductType, int32_t, bool) {
    Pending("shows a list inside the shop");
    return true;
}
void ShopView::ChangeCurrentState(int32_t, bool) { Pending("shows the shop's choice of lists"); }

void ShopRecommendDialog::OpenDialog(std::function<void()>) { Pending("recommends packages"); }
void ShopRecommendDialog::OnClickBanner() { Pending("leads a banner to the recommended packages"); }

}  // namespace Orvane
