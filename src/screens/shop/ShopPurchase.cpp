/*
 * Sends a purchase to the server through the request that fits the product's category, then tells
 * the player how it ended. `BuyProduct` picks the request and the message ids, `Send` handles the
 * answer alike for all three, and `GetLeft` takes the remaining offer from it. `onBought` is
 * called only after a success, when the player has answered the message.
 */
#include "screens/shop/ShopPurchase.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "net/NetworkManager.h"
#include "net/api/Shop.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

namespace {

// The answers keep the remaining offer in different fields; these overloads let `Send` stay one
// template.
Maybe<NwoShop> GetLeft(const ApiShopBuysymbol::Replace& replace) { return replace.symbol_shop; }
Maybe<NwoShop> GetLeft(const ApiShopExpansion::Replace& replace) { return replace.expansion; }
// A newly released exchange goes before the one just bought, and only the first of the list is
// passed on.
Maybe<NwoShop> GetLeft(const ApiShopExchange::Replace& replace) {
    return replace.release_exchange_list.empty() ? replace.exchange : Maybe<NwoShop>(replace.release_exchange_list.front());
}

template <class Api>
void Refuse(Api& done) {
    bool isExpired = false;
    // Not every request type has this error, so it is looked up only where it exists; for the
    // others the mark stays false. An expired offer leads to the home screen, but only once the
    // player has answered the dialog.
    if constexpr (requires { Api::ERROR_EXPIRED; }) isExpired = done.Result() == Api::ERROR_EXPIRED;
    Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonClose, Owner::Nobody(), {}, [isExpired](DialogButton) {
        if (isExpired) Global::transitionController().ChangeScene(SCENES::HomeNavi);
    });
}

// The request has no owner, so the answer is handled even if the caller has gone; only the success
// message is bound to the caller. The hold on the back key lives in the callback and lasts as long
// as that does.
template <class Api>
void Send(const Api& api, int header, int text, Owner owner, std::function<void(const Maybe<NwoShop>&)> onBought) {
    // Whoever pays stays until it is known what came of it.
    Global::networkManager().Connect(api, Owner::Nobody(), [=, backKey = Global::inputBackKeyController().Hold()](Api& done) {
        constexpr uint32_t Sound = 1000043;
        if (done.Result() != ApiCore::SUCCESS) return Refuse(done);
        SoundManager::Instance().PlaySound(Sound);
        // The remaining offer is copied out now, because the button is pressed later, when the
        // answer may no longer exist.
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, header, text, owner, {},
                                                     [onBought, left = GetLeft(done.response->replace)](DialogButton) { onBought(left); });
    });
}

}  // namespace

void BuyProduct(const ProductData& product, int32_t num, Owner owner, std::function<void(const Maybe<NwoShop>&)> onBought) {
    switch (ShopUtility::GetCategoryFromType(product.type)) {
        case ShopUtility::Symbols: {
            ApiShopBuysymbol api;
            api.request = {product.productId, num};
            return Send(api, 3154, 3155, std::move(owner), std::move(onBought));
        }
        case ShopUtility::Exchange: {
            ApiShopExchange api;
            api.request = {product.productId, num};
            return Send(api, 3156, 3157, std::move(owner), std::move(onBought));
        }
        // Expansions are bought one at a time: `num` isn't sent.
        case ShopUtility::Expansion: {
            ApiShopExpansion api;
            api.request.shop_id = product.productId;
            return Send(api, 3158, 3159, std::move(owner), std::move(onBought));
        }
        default: return;
    }
}

}  // namespace Orvane
