/*
 * Runs a purchase as a chain of callbacks: query the store's inventory, send the kept receipts,
 * announce the purchase to the server, start the payment, send the new receipt. The store answers
 * through messages, for which Hear finds the waiting purchase or the callers that wait for the
 * inventory. Receipts lie in the device's preferences until the server answers with success or
 * with its limit error. One Charging instance holds those who wait and the shop type that goes
 * with the receipts.
 */
#include "screens/shop/CashPointChargeManager.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Json.h"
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
    // Two parts are needed, the purchase data and its signature. Without them the request stays
    // unfilled and Send reports Unreadable.
    const auto parts = Device::Store::Read(receipt);
    if (!parts) return false;
    std::tie(request.purchase_data, request.data_signature) = *parts;
    return true;
}
// Here the receipt goes out whole, so only an empty one counts as unreadable.
bool Describe(const std::string& receipt, ApiShopAfterpurchaseapplestore::Request& request) {
    request.receipt_data = receipt;
    return !receipt.empty();
}

// The product that a receipt names. Empty: that is the store's secret.
struct Payment {
    std::string productId;
};

}  // namespace

RECORD(Payment, productId);

namespace {

// Also empty when the receipt cannot be split or its first part cannot be parsed. TakeFromStore
// then falls back to the oldest purchase.
std::string GetProduct(const std::string& receipt) {
    const auto parts = Device::Store::Read(receipt);
    return parts ? JsonMapper::ToObject<Payment>(parts->first).value_or(Payment()).productId : "";
}

// Each change reads the whole list, alters it and writes it back. A single receipt is stored as
// plain text where possible, several as a JSON array.
struct KeptReceipts {
    using List = std::vector<std::string>;
    static constexpr std::string_view Key = "receipt";

    static List Get() {
        const std::string text = Singleton<Preferences>::Instance().GetString(Key);
        // A leading bracket marks the JSON form, which is why Set never stores a receipt that
        // begins with one as plain text.
        if (text.starts_with('[')) return JsonMapper::ToObject<List>(text).value_or(List());
        List receipts;  // one as it came; several, as they were kept before, a line each
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) receipts.push_back(line);
        return receipts;
    }
    static void Add(const std::string& receipt) {
        List receipts = Get();
        // A payment that the store reports again is kept once.
        if (receipt.empty() || std::ranges::count(receipts, receipt)) return;
        receipts.push_back(receipt);
        Set(receipts);
    }
    static void Delete(const std::string& receipt) {
        List receipts = Get();
        std::erase(receipts, receipt);
        Set(receipts);
    }

private:
    static void Set(const List& receipts) {
        auto& preferences = Singleton<Preferences>::Instance();
        // Plain text only if Get reads the same single receipt back: a leading bracket would pass
        // for JSON, and a line break would make two receipts of one.
        const bool isOne = receipts.size() == 1 && !receipts[0].starts_with('[') && receipts[0].find('\n') == std::string::npos;
        if (receipts.empty()) preferences.Delete(Key);
        else preferences.SetString(Key, isOne ? receipts[0] : JsonMapper::ToJson(receipts));
        // Written out at once, so that a receipt is not lost if the game is ended soon after.
        preferences.Flush();
    }
};

class Charging : public DestroyableSingleton<Charging>, public Object {
public:
    // Credited also stands for an empty list of receipts. Refused means that the server answered
    // with another result, Lost that the request ended without an answer, Unreadable that nothing
    // was sent at all.
    enum class Report { Credited, Refused, Unreadable, Lost };
    struct Purchase {
        int32_t id;
        std::string productId;
        std::function<void(PurchaseEnd)> end;
    };

    Charging() {
        Phone().store.onMessage.Add(this, [this](const std::string& message, const std::string& text) { Hear(message, text); });
    }

    void QueryInventory(std::function<void()> then) {
        // Queued before the question, so that an answer arriving within the call finds it. One
        // answer serves all who wait.
        onInventory.push_back(std::move(then));
        Phone().QueryInventory();
    }

    // Those that were kept, one after another. What the server refuses stays; what nobody can read keeps nobody from buying.
    void BringIn(bool goesOnAfterRefusal, std::function<void(Report)> then) {
        BringIn(KeptReceipts::Get(), goesOnAfterRefusal, std::move(then));
    }

    // The inventory comes first, so that receipts which the store reports before its answer are
    // already kept when BringIn reads the list. No new payment starts while an older receipt is
    // refused or lost.
    void Buy(Purchase purchase, int32_t shop) {
        gemShopType = shop;
        QueryInventory([=, this] {
            BringIn(false, [=, this](Report report) {
                // BringIn passes over unreadable receipts and never reports them, so only Refused
                // and Lost end the purchase here.
                if (report != Report::Credited) return purchase.end(PurchaseEnd::Cancelled);
                Ask(purchase);
            });
        });
    }

private:
    // --- Before the payment

    void Ask(const Purchase& purchase) {
        // Both stores go through the same template, which needs the same request field and result
        // names in either Api.
        switch (Phone().store.kind) {
            case Device::Store::Kind::GooglePlay: return Ask<ApiShopPrepurchasegoogleplay>(purchase);
            case Device::Store::Kind::AppleStore: return Ask<ApiShopPrepurchaseapplestore>(purchase);
            case Device::Store::Kind::None: return purchase.end(PurchaseEnd::Cancelled);
        }
    }

    // Announces the purchase to the server before the store is opened. The answer's callback
    // returns true for what it has dealt with itself and false to leave the result to Connect.
    template <class Api>
    void Ask(const Purchase& purchase) {
        Api api;
        api.request.purchase_id = purchase.id;
        auto cancel = [end = purchase.end] { end(PurchaseEnd::Cancelled); };
        Global::networkManager().Connect(
            api, this,
            [=, this](Api& done) {
                switch (done.Result()) {
                    case Api::SUCCESS:
                        // Entered before the store is started, so that a message arriving within
                        // the call already finds its purchase.
                        inStore.push_back(purchase);
                        Phone().StartPurchase(purchase.productId);
                        return true;
                    case Api::ERROR_EMPTY_BIRTHMONTH:
                        // Once the month is registered, the same request is sent again for the
                        // same purchase. Otherwise the caller hears AgeNotTold, which it can tell
                        // apart from Cancelled.
                        AgeAuthenticationDialogSceneScript::AgeAuthentication(
                            this, [=, this] { Ask<Api>(purchase); }, [=] { purchase.end(PurchaseEnd::AgeNotTold); });
                        return true;
                    case Api::ERROR_MAX_AMOUNT_PURCHASE:
                    case Api::ERROR_POSSESSION_LIMIT:
                    case Api::ERROR_EXPIRED:
                    case Api::ERROR_LIMIT:  // no fault, so without its number
                        Global::dialogManger().OpenErrorDialog(ErrorDialogType::ButtonClose, done.ErrorTitle(), done.ErrorText(), this, {},
                                                               [cancel](DialogButton) { cancel(); });
                        return true;
                    default: return false;
                }
            },
            cancel);
    }

    // --- The store

    void Hear(const std::string& message, const std::string& text) {
        // Only stores the receipt. Sending it is left to OnPurchaseFinishedSuccess or to a later
        // BringIn.
        if (message == "OnPurchaseFinishedSuccessBefore") return KeptReceipts::Add(text);
        if (message == "QueryInventoryCallback") {
            // The list is emptied before the calls: whoever queues again from within one waits for
            // the next answer.
            for (const auto& then : std::exchange(onInventory, {})) then();
            return;
        }
        const bool isPaid = message == "OnPurchaseFinishedSuccess";
        // Taken out before the receipt is sent, so a further message meanwhile goes to the next
        // purchase. A message without payment names no product and takes the oldest.
        const std::function<void(PurchaseEnd)> end = TakeFromStore(isPaid ? GetProduct(text) : "");
        if (!isPaid) return TellOfEnd(message == "OnPurchaseFinishedCancel", end);
        Send(text, [=, this](Report report) {
            // Refused has already had its dialog in Send, Unreadable has had none, so the error
            // text is shown for it here.
            if (report == Report::Unreadable) TellOfEnd(false, end);
            else end(report == Report::Credited ? PurchaseEnd::Bought : PurchaseEnd::Cancelled);
        });
    }

    void TellOfEnd(bool isCancelled, const std::function<void(PurchaseEnd)>& end) {
        constexpr int CancelHeader = 7018, Cancel = 7019, ErrorHeader = 7020, Error = 7021;
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, isCancelled ? CancelHeader : ErrorHeader,
                                                     isCancelled ? Cancel : Error, this,
                                                     [end](DialogButton) { end(PurchaseEnd::Cancelled); });
    }

    // Whose purchase of a product the store speaks of: the oldest one, of any product when it does not say. Perhaps nobody waits for it.
    std::function<void(PurchaseEnd)> TakeFromStore(const std::string& productId) {
        // With A, B and A waiting, a receipt for B takes the second entry, while one for A or an
        // unnamed one takes the first.
        const auto found =
            std::ranges::find_if(inStore, [&](const Purchase& one) { return productId.empty() || one.productId == productId; });
        // A function that does nothing, so that callers need no test. The receipt is sent all the
        // same.
        if (found == inStore.end()) return [](PurchaseEnd) {};
        // Moved out first, since erasing makes `found` invalid.
        auto end = std::move(found->end);
        inStore.erase(found);
        return end;
    }

    // --- After the payment

    void BringIn(std::vector<std::string> receipts, bool goesOnAfterRefusal, std::function<void(Report)> then) {
        // The end of the recursion. Receipts that were passed over do not change the report: it is
        // Credited all the same.
        if (receipts.empty()) return then(Report::Credited);
        const std::string next = receipts.front();
        receipts.erase(receipts.begin());
        Send(next, [=, this](Report report) {
            // If the second of three is refused, the third is still sent with goesOnAfterRefusal;
            // without it the chain stops and reports Refused. A lost request stops it in either
            // case.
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
            return then(Report::Unreadable);
        }
        Global::networkManager().Connect(
            api, this,
            [=](Api& done) {
                const int32_t result = done.Result();
                // Both answers settle the receipt: it is not sent again, and the store is told
                // that the purchase is finished. After other results it stays kept. ERROR_LIMIT
                // still goes on to the dialog below and counts as Refused.
                if (result == Api::SUCCESS || result == Api::ERROR_LIMIT) {
                    KeptReceipts::Delete(receipt);
                    Phone().FinishPurchase(receipt);
                }
                if (result != Api::SUCCESS)
                    return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, Owner::Nobody(), {},
                                                                     [then](DialogButton) { then(Report::Refused); });
                // The shop type comes from the request, since a later Buy may have changed
                // gemShopType meanwhile.
                KeepOffers(done.response->replace, done.request.gem_shop_type == SHOPENUMERATION::GemShopPackageDialog);
                then(Report::Credited);
            },
            [then] { then(Report::Lost); });
    }

    template <class Replace>
    static void KeepOffers(const Replace& replace, bool isPackage) {
        GlobalData& session = GlobalData::Instance();
        // Only lists that the answer contains replace the stored ones. The package shop has its
        // own item sets, apart from the others.
        if (replace.cash_purchase_list.present) NetRefCashPurchase::ReplaceCashPurchaseList(replace.cash_purchase_list, isPackage);
        if (replace.itemset_list.present) (isPackage ? session.itemset_list_for_package : session.itemset_list) = replace.itemset_list;
    }

    // Set by the latest Buy and sent with older receipts too. Until a first Buy,
    // CheckQueryInventory sends the package type.
    int32_t gemShopType = SHOPENUMERATION::GemShopPackageDialog;
    std::vector<std::function<void()>> onInventory;
    std::vector<Purchase> inStore;  // the player decides there, or the store takes its time
};

}  // namespace

void CashPointChargeManager::StartPurchase(int32_t purchaseId, std::string productId, int32_t gemShopType,
                                           std::function<void(PurchaseEnd)> onEnd) {
    Charging::CreateInstance().Buy({purchaseId, std::move(productId), std::move(onEnd)}, gemShopType);
}

// The game goes on without what the server refuses: nobody is kept out for it.
void CashPointChargeManager::CheckQueryInventory(Owner owner, std::function<void()> callback, std::function<void()> cancelCallback) {
    const auto end = PromisedEither(std::move(owner), std::move(callback), std::move(cancelCallback));
    Charging& charging = Charging::CreateInstance();
    // Since refusals are passed over here, only a lost request makes `end` receive false.
    charging.QueryInventory(
        [=, &charging] { charging.BringIn(true, [end](Charging::Report report) { end(report != Charging::Report::Lost); }); });
}

// Drops the waiting purchases and inventory callers, but not the kept receipts, which lie in the
// preferences.
void CashPointChargeManager::Reset() { Charging::DestroyInstance(); }

}  // namespace Orvane
