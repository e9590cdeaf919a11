// Buyers on a bad network, with a store that is slow, refuses or forgets, and a phone that dies: whatever was paid for
// arrives, and arrives once.
#include "RestlessPlayer.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/NetworkManager.h"
#include "net/api/Shop.h"
#include "sample/Game.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Shop.h"

namespace Orvane {

// A buyer driven by random draws buys, meets trouble and restarts, while paid adds up what the
// store charged. In the end the points the server holds for the player must equal that sum.
class RestlessBuyer : public RestlessPlayer {
protected:
    struct Product {
        int32_t id;
        const char* name;
        int64_t gems;
    };
    static constexpr Product Products[] = {{1, "orvane.gems.handful", 30}, {2, "orvane.gems.pouch", 90}, {3, "orvane.gems.chest", 200}};
    static Device::Store& Store() { return Singleton<Device>::Instance().store; }

    // What the store has taken money for.
    void Count() {
        // The list is taken and emptied at once, so no purchase is counted twice. All of it is
        // judged by the buyer of this moment, so Count has to run before the buyer changes. Each
        // name must be one from Products.
        for (const std::string& name : std::exchange(Store().purchases, {}))
            if (Store().buyer == Device::Store::Buyer::Pays) paid += std::ranges::find(Products, name, &Product::name)->gems;
    }

    void Buy(const Product& product) {
        StarGemData gems;
        gems.purchase_id = product.id;
        gems.product_id = gems.name = product.name;
        Tell(std::string("buys ") + product.name);
        Global::localData().isShopAgeAuthentication = true;
        // How a purchase ends is only noted for the story. The test goes by what the store
        // charged, not by what the shop reports.
        CashPointUtility::StartPurchaseCashPointCharge(SHOPENUMERATION::GemShopStarGemTab, gems, Owner::Nobody(),
                                                       [this](PurchaseEnd how) { Tell("ended " + std::to_string(int(how))); });
    }

    void DoSomething() {
        switch (Draw(0, 8)) {
            case 0:
            case 1:
            case 2: return Buy(Products[Draw(0, 2)]);
            case 3: Store().isSlow = Draw(0, 1); return;
            case 4:
                // Two draws in three give buyer 0, the third gives one from 0 to 3, so the other
                // buyers come up less often.
                Store().buyer = Device::Store::Buyer(Draw(0, 2) ? 0 : Draw(0, 3));
                return Tell("buyer " + std::to_string(int(Store().buyer)));
            case 5:
                network->lost = Draw(0, 1) ? 0.4f : 0;
                network->unheard = Draw(0, 1) ? 0.3f : 0;
                return;
            case 6:
                if (Draw(0, 2)) return;
                // The way home is not checked here, because the network may still be losing calls.
                Restart();
                ComesHome();
                return;
            // 32 days are longer than any calendar month, so this jump ends in a later month
            // whatever the date.
            case 7: return Clock::Advance(Draw(0, 3) ? 100 : 32 * 86400);
            default: TapText("Retry") || TapText("Close") || TapText("OK");
        }
    }

    int64_t paid = 0;
};

TEST_F(RestlessBuyer, GetsWhatWasPaidForOnce) {
    ForSeeds(2, 300, [this](uint32_t seed) {
        Open(seed);
        // One fixture serves all seeds, so the sum of the last one must not remain.
        paid = 0;
        EXPECT_TRUE(ComesHome()) << Story();
        ApiShopRegisterbirthmonth birth;
        birth.request = {1990, 5};
        Global::networkManager().Connect(birth, Owner::Nobody(), [](ApiShopRegisterbirthmonth&) {});
        Wait(1);
        for (int step = Draw(5, 40); step > 0 && !HasFailure(); --step) {
            Count();
            DoSomething();
            Wait(random.RangeF(0, 1.5f));
        }
        Count();
        // The network is healed before the restart, so that whatever is still on its way has a
        // fair chance to arrive.
        network->lost = network->unheard = 0;
        Restart();
        EXPECT_TRUE(ComesHome()) << Story();
        Wait(2);
        Count();
        // After a handful and a chest paid is 230. A balance of 30 would mean the chest was lost,
        // 260 that the handful came twice.
        play->server.Change([&](Sample::Game& game) { EXPECT_EQ(game.players.back().Count(Sample::PaidPoints), paid) << Story(); });
        EXPECT_TRUE(Store().GetUnfinished().empty());
        if (!HasFailure()) ExpectWhatTheServerKnows();
        Close();
    });
}

}  // namespace Orvane
