#include "screens/shop/CashPointChargeManager.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/Singleton.h"
#include "engine/Device.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Reflection.h"
#include "net/api/Shop.h"
#include "screens/shop/AgeAuthenticationDialogSceneScript.h"
#include "tables/Shop.h"

namespace Orvane {

namespace {

Device& Phone() { return Singleton<Device>::Instance(); }

// What the game server is told of each phone's payments.
bool Describe(const std::string& receipt, ApiShopAfterpurchasegoogleplay::Request& request) {
    const auto parts = Device::Store::Read(receipt);
    if (!parts) return false;
    std::tie(request.purchase_data, request.data_signature) = *parts;
    return true;
}
bool Describe(const std::string& receipt, ApiShopAfterpurchaseapplestore::Request& request) {
    request.receipt_data = receipt;
    return !receipt.empty();
}

// One a line.
struct KeptReceipts {
    static constexpr std::string_view Key = "receipt";

    static std::vector<std::string> Get() {
        std::vector<std::string> receipts;
        std::istringstream lines(Singleton<Preferences>::Instance().GetString(Key));
        for (std::string line; std::getline(lines, line);) receipts.push_back(line);
        return receipts;
    }
    static void Add(const std::string& receipt) {
        std::vector<std::string> receipts = Get();
        if (receipt.empty() || std::ranges::count(receipts, receipt)) return;
        receipts.push_back(receipt);
        Set(receipts);
    }
    static void Delete(const std::string& receipt) {
        std::vector<std::string> receipts = Get();
        std::erase(receipts, receipt);
        Set(receipts);
    }

private:
    static void Set(const std::vector<std::string>& receipts) {
        std::string text;
        for (const std::string& receipt : receipts) text += (text.empty() ? "" : "\n") + receipt;
        auto& preferences = Singleton<Preferences>::Instance();
        if (text.empty()) preferences.Delete(Key);
        else preferences.SetString(Key, text);
        preferences.Flush();
    }
};

class Charging : public DestroyableSingleton<Charging>, public Object {
public:
    enum class Report { Credited, Refused, Lost };

    Charging() {
        Phone().store.onMessage.Add(this, [this](const std::string& message, const std::string& text) { Hear(message, text); });
    }

    void QueryInventory(std::function<void()> then) {
        onInventory = std::move(then);
        Phone().QueryInventory();
    }

    // Those that were kept, one after another. What the server refuses stays.
    void BringIn(bool goesOnAfterRefusal, std::function<void(Report)> then) { BringIn(KeptReceipts::Get(), goesOnAfterRefusal, std::move(then)); }

    void Buy(int32_t purchaseId, std::string productId, int32_t shop, std::function<void(PurchaseEnd)> onEnd) {
        gemShopType = shop;
        end = std::move(onEnd);
        QueryInventory([=, this] {
            BringIn(false, [=, this](Report report) {
                if (report != Report::Credited) return End(PurchaseEnd::Cancelled);
                Ask(purchaseId, productId);
            });
        });
    }

private:
    void End(PurchaseEnd how) {
        if (auto call = std::exchange(end, {})) call(how);
    }

    // --- Before the payment

    void Ask(int32_t purchaseId, const std::string& productId) {
        switch (Phone().store.kind) {
            case Device::Store::Kind::GooglePlay: return Ask<ApiShopPrepurchasegoogleplay>(purchaseId, productId);
            case Device::Store::Kind::AppleStore: return Ask<ApiShopPrepurchaseapplestore>(purchaseId, productId);
            case Device::Store::Kind::None: return End(PurchaseEnd::Cancelled);
        }
    }

    template <class Api>
    void Ask(int32_t purchaseId, const std::string& productId) {
        Api api;
        api.request.purchase_id = purchaseId;
        auto cancel = [this] { End(PurchaseEnd::Cancelled); };
        auto ask = [=, this] { Ask<Api>(purchaseId, productId); };
        Global::networkManager().Connect(
            api, this,
            [=, this](Api& done) {
                switch (done.Result()) {
                    case Api::SUCCESS:
                        isInStore = true;
                        return Phone().StartPurchase(productId);
                    case Api::ERROR_EMPTY_BIRTHMONTH:
                        return AgeAuthenticationDialogSceneScript::AgeAuthentication(this, ask, [this] { End(PurchaseEnd::AgeNotTold); });
                    case Api::ERROR_ILLEGAL_PURCHASE_ID:
                        return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, this, {}, [cancel](DialogButton) { cancel(); });
                    case Api::ERROR_MAX_AMOUNT_PURCHASE:
                    case Api::ERROR_POSSESSION_LIMIT:
                    case Api::ERROR_EXPIRED:
                    case Api::ERROR_LIMIT:  // no fault, so without its number
                        return Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, done.ErrorTitle(), done.ErrorText(), this, {},
                                                                      [cancel](DialogButton) { cancel(); });
                    default: return cancel();
                }
            },
            cancel);
    }

    // --- The store

    void Hear(const std::string& message, const std::string& text) {
        constexpr int CancelHeader = 7018, Cancel = 7019, ErrorHeader = 7020, Error = 7021;
        if (message == "OnPurchaseFinishedSuccessBefore") return KeptReceipts::Add(text);
        if (message == "QueryInventoryCallback") {
            if (auto then = std::exchange(onInventory, {})) then();
            return;
        }
        if (!std::exchange(isInStore, false)) return;
        if (message == "OnPurchaseFinishedSuccess")
            return Send(text, [this](Report report) { End(report == Report::Credited ? PurchaseEnd::Bought : PurchaseEnd::Cancelled); });
        const bool isCancelled = message == "OnPurchaseFinishedCancel";
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, isCancelled ? CancelHeader : ErrorHeader, isCancelled ? Cancel : Error, this,
                                                     [this](DialogButton) { End(PurchaseEnd::Cancelled); });
    }

    // --- After the payment

    void BringIn(std::vector<std::string> receipts, bool goesOnAfterRefusal, std::function<void(Report)> then) {
        if (receipts.empty()) return then(Report::Credited);
        const std::string next = receipts.front();
        receipts.erase(receipts.begin());
        Send(next, [=, this](Report report) {
            if (report == Report::Lost || (report == Report::Refused && !goesOnAfterRefusal)) then(report);
            else BringIn(receipts, goesOnAfterRefusal, then);
        });
    }

    void Send(const std::string& receipt, std::function<void(Report)> then) {
        if (Phone().store.kind == Device::Store::Kind::AppleStore) Send<ApiShopAfterpurchaseapplestore>(receipt, std::move(then));
        else Send<ApiShopAfterpurchasegoogleplay>(receipt, std::move(then));
    }

    template <class Api>
    void Send(const std::string& receipt, std::function<void(Report)> then) {
        Api api;
        api.request.gem_shop_type = gemShopType;
        if (!Describe(receipt, api.request)) {
            LogError("A receipt of the store cannot be read.");
            return then(Report::Refused);
        }
        Global::networkManager().Connect(
            api, this,
            [=](Api& done) {
                const int32_t result = done.Result();
                if (result == Api::SUCCESS || result == Api::ERROR_LIMIT) {
                    KeptReceipts::Delete(receipt);
                    Phone().FinishPurchase(receipt);
                }
                if (result == Api::SUCCESS) {
                    KeepOffers(done.response->replace);
                    then(Report::Credited);
                } else if (result >= Api::ERROR_ILLEGAL_PURCHASE_ID && result <= Api::ERROR_LIMIT) {
                    Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, Owner::Nobody(), {}, [then](DialogButton) { then(Report::Refused); });
                } else {
                    then(Report::Lost);
                }
            },
            [then] { then(Report::Lost); });
    }

    template <class Replace>
    static void KeepOffers(const Replace& replace) {
        GlobalData& session = GlobalData::Instance();
        const bool isPackage = session.currentPurchaseIsPackage;
        if (replace.cash_purchase_list.present) NetRefCashPurchase::ReplaceCashPurchaseList(replace.cash_purchase_list, isPackage);
        if (replace.itemset_list.present) (isPackage ? session.itemset_list_for_package : session.itemset_list) = replace.itemset_list;
    }

    int32_t gemShopType = SHOPENUMERATION::GemShopPackageDialog;
    std::function<void(PurchaseEnd)> end;
    std::function<void()> onInventory;
    bool isInStore = false;  // the player decides there
};

}  // namespace

void CashPointChargeManager::StartPurchase(int32_t purchaseId, std::string productId, int32_t gemShopType, std::function<void(PurchaseEnd)> onEnd) {
    Charging::CreateInstance().Buy(purchaseId, std::move(productId), gemShopType, std::move(onEnd));
}

// The game goes on without what the server refuses: nobody is kept out for it.
void CashPointChargeManager::CheckQueryInventory(Owner owner, std::function<void()> callback, std::function<void()> cancelCallback) {
    const auto end = PromisedEither(std::move(owner), std::move(callback), std::move(cancelCallback));
    Charging& charging = Charging::CreateInstance();
    charging.QueryInventory([=, &charging] { charging.BringIn(true, [end](Charging::Report report) { end(report != Charging::Report::Lost); }); });
}

void CashPointChargeManager::Reset() { Charging::DestroyInstance(); }

}  // namespace Orvane
