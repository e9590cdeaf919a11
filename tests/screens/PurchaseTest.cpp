// Buying for money, with a phone's store that does not always do as it should.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Preferences.h"
#include "net/NetworkManager.h"
#include "net/api/Present.h"
#include "net/api/Shop.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/SampleGame.h"
#include "scenes/AgeAuthenticationDialog.h"
#include "scenes/CashPointDialog.h"
#include "scenes/ChargePanel.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/WebViewDialog.h"
#include "scenes/ZenbelEnegummiesPurchaseDialog.h"
#include "screens/growth/CharacterStrengthenSceneScript.h"
#include "screens/shop/ShopUtility.h"
#include "screens/zenbel/ZenbelEnegummiesPurchaseDialogSceneScript.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/element/UIElementManager.h"

#include <gtest/gtest.h>

using namespace Orvane;
using Buyer = Device::Store::Buyer;

namespace {

// Buys gems, a pass and packages from a sample store and server, and checks how each purchase
// ends, what is credited and what is left behind. A purchase goes from
// StartPurchaseCashPointCharge to the store, whose receipt is kept in the preferences until the
// server has credited it; then the store is told to finish it. The fixture stops the clock and
// comes home from the title first, and tests that buy without being asked for the birth month tell
// it beforehand. Many of them break the path at some point and compare the gems on both sides.
constexpr int64_t Pouch = 90;  // gems

struct Purchase : testing::Test {
    void SetUp() override {
        Clock::StopAt(1'800'000'000);
        play.ComeHomeFromTitle();
    }

    // Tells the server and the client alike, as both are asked before a purchase. The local flag
    // is set only in the reply, so that it cannot run ahead of the server.
    void TellBirthMonth() {
        ApiShopRegisterbirthmonth api;
        api.request = {1990, 5};
        bool isDone = false;
        Global::networkManager().Connect(api, Owner::Nobody(),
                                         [&](ApiShopRegisterbirthmonth&) { isDone = Global::localData().isShopAgeAuthentication = true; });
        EXPECT_TRUE(play.Until([&] { return isDone; }));
    }

    // Only starts the purchase. It clears end and returns, and the callback fills end while the
    // test plays on, so callers have to wait for end or for a text before they check what was
    // credited.
    void Buy(int32_t shop = SHOPENUMERATION::GemShopStarGemTab, int32_t id = 2, const char* product = "orvane.gems.pouch") {
        StarGemData pouch;
        pouch.purchase_id = id;
        pouch.product_id = product;
        pouch.name = "Pouch of Gems";
        end.reset();
        CashPointUtility::StartPurchaseCashPointCharge(shop, pouch, Owner::Nobody(), [this](PurchaseEnd how) { end = how; });
    }

    void StartAgain() {
        play.Restart();
        play.StartGame();
        play.IsAt(SCENES::Home);
    }

    // Relies on Change running its function before it returns, since count is a local that the
    // function fills by reference.
    int64_t CountOnServer() {
        int64_t count = 0;
        play.server.Change([&](Sample::Game& game) { count = game.players.back().Count(Sample::PaidPoints); });
        return count;
    }
    static Device::Store& Store() { return Singleton<Device>::Instance().store; }
    static std::string GetKept() { return Singleton<Preferences>::Instance().GetString("receipt"); }

    // Takes the total of gems and not the gain of the last purchase. Server and client must agree
    // on it, no receipt may be kept, and the store may hold just the given number of unfinished
    // purchases.
    void ExpectCredited(int64_t gems, size_t unfinished = 0) {
        EXPECT_EQ(CountOnServer(), gems);
        EXPECT_EQ(ItemUtility::GetCostCashCurrency(), gems);
        EXPECT_EQ(GetKept(), "");
        EXPECT_EQ(Store().GetUnfinished().size(), unfinished);
    }

    Play play;
    std::optional<PurchaseEnd> end;
};

}  // namespace

TEST_F(Purchase, IsCreditedOnceWhereverTheGameIsKilled) {
    const std::string path = "/api/shop/afterpurchasegoogleplay";
    TellBirthMonth();
    int64_t bought = 0;
    // Each moment stops the purchase one step later: before the store delivers, before the server
    // hears of it, after the server has credited it but before the client knows, and after the
    // client has finished but the store still holds it.
    for (const char* moment : {"the store is slow", "the request is lost", "the answer is lost", "the store was not told"}) {
        SCOPED_TRACE(moment);
        // TellsHowItBrokeOff shows a third pouch being refused, and this loop buys four. Forty
        // days are longer than any month, so each purchase falls into a month of its own.
        Clock::StopAt(Clock::UnixSeconds() + 40 * 86400);  // another month
        const std::string is = moment;
        std::string receipt;
        // Answering 500 in the server's place means that nothing is credited. With loses, further
        // down, the server does its work and only the answer goes missing.
        if (is == "the request is lost")
            play.server.interrupt = [&](const std::string& asked, const std::string&) -> std::optional<std::pair<int, std::string>> {
                return asked == path ? std::optional(std::pair(500, std::string())) : std::nullopt;
            };
        if (is == "the answer is lost") play.server.loses = [&](const std::string& asked) { return asked == path; };
        Buy();
        // The condition also acts: it notes the receipt while the store still lists it, and makes
        // the store slow as soon as there is one. It then waits for what marks the moment: the
        // slow store, the end of the purchase, or, for the two lost messages, a kept receipt.
        EXPECT_TRUE(play.Until([&] {
            if (!Store().GetUnfinished().empty()) receipt = Store().GetUnfinished().front();
            if (is == "the store is slow") Store().isSlow = !receipt.empty();
            return is == "the store is slow" ? Store().isSlow : is == "the store was not told" ? end.has_value() : !GetKept().empty();
        }));
        // A kept receipt does not show that the server has credited it. Without this wait the
        // restart could come too early, and the case would be the same as a lost request.
        if (is == "the answer is lost") play.Until([&] { return CountOnServer() == bought + Pouch; });
        // Puts the finished purchase back into the store's file, so that the next start finds a
        // receipt that has been credited already.
        if (is == "the store was not told") WriteFile(play.folder / "store", receipt + "\n");
        // The hooks go before the restart, because that is when the purchase is taken up again and
        // has to get through.
        play.server.interrupt = {};
        play.server.loses = {};
        StartAgain();
        // The total goes 90, 180, 270, 360, so that a lost credit shows as well as a doubled one.
        ExpectCredited(bought += Pouch);
    }
}

TEST_F(Purchase, APassShowsBesideTheName) {
    const auto isShown = [] {
        return UIElementGlobalManager::Instance()
            .GetElement(UIElement::CommonHeader::Img_Player01001_IconVIP2)
            .GetSceneObject()
            ->IsActive();
    };
    TellBirthMonth();
    EXPECT_FALSE(isShown());
    Buy(SHOPENUMERATION::GemShopStarGemTab, 5, "orvane.pass");
    EXPECT_TRUE(play.Until(isShown));

    // Asks the server anew at each call. If purchase 5, the pass, is not in the list at all,
    // answer stays empty and the wait fails, which keeps "not listed" apart from "not for sale".
    const auto isForSale = [this] {
        std::optional<bool> answer;
        Global::networkManager().Connect(ApiShopCashpurchaselist(), Owner::Nobody(), [&](ApiShopCashpurchaselist& done) {
            for (const NwoCashPurchase& offer : done.response->replace.cash_purchase_list)
                if (offer.cash_product_list.at(0).purchase_id == 5) answer = !offer.cash_product_list[0].flg_prohibits_purchase;
        });
        EXPECT_TRUE(play.Until([&] { return answer.has_value(); }));
        return answer.value_or(false);
    };
    EXPECT_FALSE(isForSale());
    // Eleven of the pass's 14 days are over then, and it is still running when it can be bought
    // again.
    Clock::Advance(11 * 86400);
    EXPECT_TRUE(isForSale()) << "the game reminds of its end by now";
}

// Whenever it is bought, there are 14 days with their gifts.
TEST_F(Purchase, APassBringsSomethingOnEachOfItsDays) {
    constexpr int64_t Hour = 3600, Day = 24 * Hour;
    TellBirthMonth();
    for (const int64_t hour : {2, 12}) {
        SCOPED_TRACE(hour);
        // Midnight UTC three days on. From 1'800'000'000, which lies in day 20833, this gives day
        // 20836 or 1'800'230'400. The second round starts from day 13 of the first pass and so
        // lands on its day 16, when that pass has run out.
        const int64_t start = (Clock::UnixSeconds() / Day + 3) * Day;
        Clock::StopAt(start + hour * Hour);
        play.LogIn();
        Buy(SHOPENUMERATION::GemShopStarGemTab, 5, "orvane.pass");
        EXPECT_TRUE(play.Until([&] { return end.has_value(); }));
        play.Tap("Close");
        ApiPresentList presents;
        ASSERT_EQ(Send(play, presents), 0);
        EXPECT_EQ(presents.response->replace.present_list.back().message, "For the first day of your pass.");
        // The day of purchase is day 0, so day 13 is the fourteenth. At its noon the pass must
        // still hold, whether it was bought at hour 2 or at hour 12.
        Clock::StopAt(start + 13 * Day + 12 * Hour);
        play.server.Change([](Sample::Game& game) { EXPECT_TRUE(Sample::HasPass(game.players.back())); });
    }
}

TEST_F(Purchase, OfAWeeksPackagesMakesTheNextOnesNew) {
    constexpr int32_t ThisWeek = 2, Week = 7 * 86400;
    TellBirthMonth();
    ShopRecommendDialog::OpenDialog({});
    for (const char* package : {"Box of Books", "Forge Crate"}) {
        play.Tap(package);
        play.Sees("You bought " + std::string(package));
        play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnClose);
    }
    play.Tap("Close");
    play.SeesNot("This Week");
    // Reads what the dialog has left in the save, and therefore comes after it has been closed.
    SeenProducts seen(Data::LocalSaveKey::ShopNewItemPackageList);
    seen.Load();
    EXPECT_FALSE(seen.IsNew(0, ShopProductType::None, ThisWeek));
    Clock::Advance(Week);
    // Nothing is loaded again. Only the clock has moved, by exactly seven days, so IsNew itself
    // has to take the time into account.
    EXPECT_TRUE(seen.IsNew(0, ShopProductType::None, ThisWeek));
}

TEST_F(Purchase, TellsHowItBrokeOff) {
    TellBirthMonth();
    for (const auto& [buyer, words] : std::initializer_list<std::pair<Buyer, const char*>>{{Buyer::Cancels, "has been cancelled"},
                                                                                           {Buyer::Fails, "could not be completed"},
                                                                                           {Buyer::CannotPay, "could not be completed"}}) {
        // The words differ between cancelling and failing, but the caller gets Cancelled for all
        // three, and nothing may be credited or left unfinished.
        Store().buyer = buyer;
        Buy();
        play.Sees(words);
        play.Tap("Close");
        EXPECT_TRUE(play.Until([&] { return end == PurchaseEnd::Cancelled; }));
        ExpectCredited(0);
    }
    Store().buyer = Buyer::Pays;
    for (int64_t times : {1, 2}) {
        // One pouch from each kind of store. The totals of 90 and then 180 show that both lead to
        // the same account.
        Store().kind = times == 1 ? Device::Store::Kind::AppleStore : Device::Store::Kind::GooglePlay;
        Buy();
        play.Sees("You bought Pouch of Gems");
        play.Tap("Close");
        EXPECT_EQ(end, PurchaseEnd::Bought);
        ExpectCredited(times * Pouch);
    }
    // The third pouch in the same month is one too many: it ends as Cancelled, and the total stays
    // at 180.
    Buy();
    play.Sees("as often as possible");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return end == PurchaseEnd::Cancelled; }));
    ExpectCredited(2 * Pouch);
}

// Whoever cannot be credited is told so at every start, and plays on.
TEST_F(Purchase, KeepsWhatTheServerRefuses) {
    TellBirthMonth();
    // Two kept receipts, one to a line: the first can be read but is refused by the server, the
    // second cannot be read at all.
    Singleton<Preferences>::Instance().SetString("receipt", "1,%7B%7D,forged\nunreadable");
    play.Restart();
    play.StartGame();
    play.Sees("Error");
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    EXPECT_EQ(GetKept(), "1,%7B%7D,forged\nunreadable");
    // A kept receipt that is refused also stops a new purchase. NeverFailsWithoutAWord shows that
    // the unreadable line alone does not.
    Buy();
    play.Sees("Error");
    play.Tap("Close");
    EXPECT_TRUE(play.Until([&] { return end == PurchaseEnd::Cancelled; }));
    TakeLog();
}

// Whatever the refusal means. What nobody can read is no reason for one.
TEST_F(Purchase, NeverFailsWithoutAWord) {
    TellBirthMonth();
    Singleton<Preferences>::Instance().SetString("receipt", "unreadable");
    Buy();
    play.Sees("You bought Pouch of Gems");
    play.Tap("Close");
    Singleton<Preferences>::Instance().Delete("receipt");
    // The argument serves only to name the Api whose handler is replaced. Whichever dialog reports
    // the refusal, it has to show the number 26, and its button may be either of two.
    auto refuse = [this]<class Api>(const Api&) {
        play.server.Change([](Sample::Game& game) {
            game.On<Api>([](Sample::Player*, const typename Api::Request&, auto&) { throw Sample::Refusal{26}; });
        });
        Buy();
        play.Sees("26");
        play.Tap(play.Shows("Close") ? "Close" : "Confirm");
        EXPECT_TRUE(play.Until([&] { return end == PurchaseEnd::Cancelled; }));
    };
    refuse(ApiShopAfterpurchasegoogleplay());
    EXPECT_EQ(GetKept(), Store().GetUnfinished().at(0)) << "it was paid for, and is kept as it came";
    // Drops the requests made so far, so that the count below covers the restart alone. At most
    // two logins mean that the refused receipt does not send the start round in circles.
    play.server.TakeRequests();
    play.Restart();
    play.StartGame();
    play.Tap("Close");
    play.IsAt(SCENES::Home);
    EXPECT_LE(std::ranges::count(play.server.TakeRequests(), "/api/user/login"), 2);
    // The paid receipt has to leave both the preferences and the store, or it would be taken up
    // again and get in the way of the next case, which is refused before anything is paid.
    Singleton<Preferences>::Instance().Delete("receipt");
    for (const std::string& receipt : Store().GetUnfinished()) Singleton<Device>::Instance().FinishPurchase(receipt);
    refuse(ApiShopPrepurchasegoogleplay());
    TakeLog();
}

// The store is slow, and the player buys something else meanwhile.
TEST_F(Purchase, ArrivesBesideAnotherOne) {
    TellBirthMonth();
    Store().isSlow = true;
    Buy();
    // The first purchase must have reached the store before the second begins, as the thanks are
    // expected in this order.
    EXPECT_TRUE(play.Until([] { return Store().purchases.size() == 1; }));
    StarGemData handful;
    handful.purchase_id = 1;
    handful.product_id = "orvane.gems.handful";
    handful.name = "Handful of Gems";
    CashPointUtility::StartPurchaseCashPointCharge(SHOPENUMERATION::GemShopStarGemTab, handful, Owner::Nobody(), [](PurchaseEnd) {});
    EXPECT_TRUE(play.Until([] { return Store().purchases.size() == 2; }));
    Store().isSlow = false;
    for (const char* thanks : {"You bought Pouch of Gems", "You bought Handful of Gems"}) {
        play.Sees(thanks);
        play.Tap("Close");
    }
    // 90 from the pouch and 30 from the handful make 120, with nothing left unfinished by either.
    ExpectCredited(Pouch + 30);
}

TEST_F(Purchase, MayHaveAReceiptOfSeveralLines) {
    const std::string receipt = "MIIT0wYJ\nKoZIhvcN\nAQcCoIIT";
    std::vector<std::string> sent;
    play.server.Change([&](Sample::Game& game) {
        // Only notes the receipt and credits nothing, so this test looks at what was sent and not
        // at the gems.
        game.On<ApiShopAfterpurchaseapplestore>([&](Sample::Player*, const ApiShopAfterpurchaseapplestore::Request& request, auto&) {
            sent.emplace_back(request.receipt_data);
        });
    });
    Store().kind = Device::Store::Kind::AppleStore;
    bool isDone = false;
    CashPointChargeManager::CheckQueryInventory(Owner::Nobody(), [] {}, [] {});  // it listens from then on
    play.Wait(0.1f);
    // Hands the receipt over as the store's own message, without any purchase started here. The
    // second check then takes it up, and its callback tells when that is done.
    Store().onMessage("OnPurchaseFinishedSuccessBefore", receipt);
    CashPointChargeManager::CheckQueryInventory(Owner::Nobody(), [&] { isDone = true; }, {});
    EXPECT_TRUE(play.Until([&] { return isDone; }));
    // The receipt must arrive whole, as one entry with its line breaks, although kept receipts are
    // themselves told apart by lines.
    play.server.Change([&](Sample::Game&) { EXPECT_EQ(sent, std::vector{receipt}); });
    EXPECT_EQ(GetKept(), "");
}

TEST_F(Purchase, AsksForTheBirthMonthOnce) {
    namespace Age = UIElement::AgeAuthenticationDialog;
    Global::localData().isShopAgeAuthentication = true;  // the server knows better
    // The birth month was never registered here. The flag set above is wrong on purpose, and the
    // question must come all the same.
    Buy();
    play.Sees("year and month of your birth");
    play.Tap("Cancel");
    EXPECT_TRUE(play.Until([&] { return end == PurchaseEnd::AgeNotTold; }));
    Global::localData().isShopAgeAuthentication = false;

    play.Tap(UIElement::CommonHeader::Btn_icon03001_BtnPlus);
    play.Sees("Pouch of Gems");
    play.Picture("gems");
    play.Tap("Pouch of Gems");
    play.Sees("year and month of your birth");
    play.Tap("Cancel");
    play.SeesNot("year and month of your birth");
    // Cancelling leads back to the list of gems, from where the same purchase can be tried once
    // more.
    play.Tap("Pouch of Gems");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Sees("1997");
    play.Picture("age");
    // Only the month is chosen. The year stays at the 1997 that is offered, hence 1997/3 below.
    play.Tap("3");
    play.Tap(Age::Btn_Dialog_BtnDECIDE);
    play.Sees("1997/3");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnClose);
    play.Sees("You bought Pouch of Gems");
    play.Picture("bought");
    play.Tap("Confirm");
    play.SeesNot("Handful of Gems");
    ExpectCredited(Pouch);
    // The second purchase must go through without the question, now that it has been answered.
    Buy();
    play.Sees("You bought Pouch of Gems");
}

// Over the list, also for those who have read something else before.
TEST_F(Purchase, HasTermsThatCanBeRead) {
    namespace Page = UIElement::WebViewDialog;
    play.Wait(2);  // until home has told its news
    play.Tap("News");
    play.Tap(Page::Btn_Dialog_BtnCloses);
    play.Tap(UIElement::CommonHeader::Btn_icon03001_BtnPlus);
    play.Tap("Terms of Sale");
    play.Tap(Page::Btn_Dialog_BtnCloses);
}

// The player goes elsewhere while the store takes its time.
TEST_F(Purchase, ArrivesWhereverThePlayerIs) {
    TellBirthMonth();
    play.Wait(2);  // until home has told its news
    play.Tap("SHOP");
    play.Sees("Crests");
    play.Wait(1);
    play.Tap("Gems");
    play.Tap("Pouch of Gems");
    // The assignment is intended: the store turns slow as soon as it holds a purchase, and that
    // same value ends the wait.
    EXPECT_TRUE(play.Until([&] { return Store().isSlow = !Store().purchases.empty(); }));
    play.Back();
    play.IsAt(SCENES::Home);
    // The purchase is with the store but has not arrived: no gems on either side, no receipt kept,
    // and one purchase unfinished.
    ExpectCredited(0, 1);
    Store().isSlow = false;
    play.Sees("You bought Pouch of Gems");
    ExpectCredited(Pouch);
}

TEST_F(Purchase, ThroughTheHeaderCountsInTheShopBelow) {
    TellBirthMonth();
    play.Wait(2);  // until home has told its news
    play.Tap("SHOP");
    play.Sees("Crests");
    play.Wait(1);
    play.Tap("Gems");
    play.Sees("First Bundle");
    play.Tap(UIElement::CommonHeader::Btn_icon03001_BtnPlus);
    // The bundle's name can already be read in the shop below, so it is this button that shows the
    // header's list to be open.
    play.Sees("Close");
    play.Wait(0.5f);
    play.Tap("First Bundle");  // once only
    play.Sees("You bought First Bundle");
    play.Tap("Confirm");
    // The bundle must be gone from the shop as well. Seeing the pouch makes sure that a list is
    // there and not merely empty.
    play.SeesNot("First Bundle");
    play.Sees("Pouch of Gems");
}

// Whoever has bought some is not asked to buy them again.
TEST_F(Purchase, OfGemsForGummiesIsOfferedOnce) {
    TellBirthMonth();
    // Both kinds of gems are set to none on the client, so that the price cannot be met and the
    // way leads to the gem list.
    for (uint32_t gems : {ItemId::CashPointFree, ItemId::CashPointPaid})
        Global::localData().items[gems] = std::make_shared<Data::DataItem>(gems, 0);
    bool hasFinished = false;
    ZenbelEnegummiesPurchaseDialogSceneScript::Open(ITEMSPECIAL::ZenbelGummy2, SCENES::Home, Owner::Nobody(), [&] { hasFinished = true; });
    play.Sees("Price for one");
    play.Wait(0.5f);
    play.Tap(UIElement::ZenbelEnegummiesPurchaseDialog::Btn_Dialog_BtnBuy);
    play.Sees("You do not have enough gems.");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Tap("Pouch of Gems");
    play.Sees("You bought Pouch of Gems");
    play.Tap("Confirm");
    // Gives a second offer the time to turn up, if there were one.
    play.Wait(2);
    EXPECT_FALSE(play.Shows("Pouch of Gems"));
    EXPECT_TRUE(hasFinished);
}

// The header sells them on any screen.
TEST_F(Purchase, BooksOfABundleCanBeReadAtOnce) {
    TellBirthMonth();
    play.GoTo(SCENES::CharacterStrengthen);
    play.Wait(0.5f);
    // A reference to the model's own entries, so that books arriving later show in its size. The
    // count before has to be taken ahead of the purchase.
    const auto& books =
        Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen)->model.books.entries;
    const size_t before = books.size();
    Buy(SHOPENUMERATION::GemShopStarGemDialog, 4, "orvane.set.first");
    play.Tap("Confirm");
    EXPECT_TRUE(play.Until([&] { return books.size() > before; }));
}
