// Buys from the phone's store, and brings in what was paid for. A receipt is kept on the device from the moment of payment until the
// game server has accepted it: whatever comes between, the next purchase and the next start send it again.
#pragma once

#include "screens/shop/Shop.h"

namespace Orvane::CashPointChargeManager {

void StartPurchase(int32_t purchaseId, std::string productId, int32_t gemShopType, std::function<void(PurchaseEnd)> onEnd);
void Reset();  // a soft restart: nobody waits for a purchase any more

}  // namespace Orvane::CashPointChargeManager
