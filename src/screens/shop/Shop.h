// How other screens lead to the shop, and to what is bought with money.
#pragma once

#include "engine/Object.h"

namespace Orvane {

template <class T>
class List;
struct NwoCashPurchase;
struct NwoCashPurchaseItemset;
struct StarGemData;

enum class ShopProductType : uint32_t {
    None = 0,
    PurchaseSymbol = 1000,
    ExchangeConstant = 2000,
    ExchangeEvent = 2001,
    ExchangeGachaPoint = 2002,
    ExchangeCrest = 2003,
    ExchangeGuildMedal = 2004,
    ExchangeAnt = 2005,
    ExchangeAdvent = 2006,
    CashPoint = 3000,
    Expansion = 4000,
    RecommendDialog = 4001,
};

enum class PurchaseEnd { Bought, Cancelled, AgeNotTold };

namespace CashPointUtility {
// The dialog that sells paid points. `onClosed` hears whether any were bought.
void ShowCashPointDialog(uint32_t ownerSceneId, Owner owner, std::function<void(bool bought)> onClosed, bool showAllItem);
// Tells before that there are too few, and asks.
void OpenConfirmDialog(uint32_t sceneId, bool isPaidOnly, Owner owner, std::function<void(bool bought)> onClosed);

// Buys one product from the phone's store, and tells the player. What was paid for arrives also when the screen that asked has gone.
void StartPurchaseCashPointCharge(int32_t gemShopType, const StarGemData& product, Owner owner, std::function<void(PurchaseEnd)> onEnd);
void OpenProductDescriptionDialog(const StarGemData& product, const List<NwoCashPurchaseItemset>& contents);
void TellWhyNotForSale(const StarGemData& product);
void OpenWebViewTransactions();
}  // namespace CashPointUtility

namespace CashPointChargeManager {
// Completes purchases whose receipts were kept, then calls `callback`; `cancelCallback` when the server cannot be asked.
void CheckQueryInventory(Owner owner, std::function<void()> callback, std::function<void()> cancelCallback);
}  // namespace CashPointChargeManager

namespace ShopScene {
void ChangeScene(ShopProductType type, int32_t productCategory, bool openRecommendDialog);
}

namespace ShopRecommendDialog {
void OpenDialog(std::function<void()> onClosed);
void OnClickBanner();  // here, or on the way through the shop
bool IsExistPackageList(const List<NwoCashPurchase>& offers);
}  // namespace ShopRecommendDialog

}  // namespace Orvane
