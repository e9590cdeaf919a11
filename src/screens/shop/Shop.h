// How other screens lead to the shop.
#pragma once

#include "engine/Object.h"

namespace Orvane {

namespace CashPointUtility {
// The dialog that sells paid points. `onClosed` hears whether any were bought.
void ShowCashPointDialog(uint32_t ownerSceneId, Owner owner, std::function<void(bool bought)> onClosed, bool showAllItem);
// Asks before.
void OpenConfirmDialog(uint32_t sceneId, bool isPaidOnly, Owner owner, std::function<void(bool bought)> onClosed);
}  // namespace CashPointUtility

namespace CashPointChargeManager {
// Completes purchases whose receipts were kept, then calls `callback`; `cancelCallback` when the server refuses one.
void CheckQueryInventory(Owner owner, std::function<void()> callback, std::function<void()> cancelCallback);
}

enum class ShopProductType : uint32_t { None = 0, ExchangeEvent = 2001, ExchangeCrest = 2003, CashPoint = 3000, Expansion = 4000, RecommendDialog = 4001 };

namespace ShopScene {
void ChangeScene(ShopProductType type, int32_t productCategory, bool openRecommendDialog);
}

class ShopView {  // the shop's own lists, one of which is shown
public:
    static constexpr int32_t ExchangeShops = 2;

    bool ChangeCurrentState(ShopProductType type, int32_t productCategory, bool changesTab);  // false: it has no such list
    void ChangeCurrentState(int32_t category, bool changesTab);                               // to the choice of lists
};

namespace ShopRecommendDialog {
void OpenDialog(std::function<void()> onClosed);
void OnClickBanner();  // here, or on the way through the shop
}  // namespace ShopRecommendDialog

}  // namespace Orvane
