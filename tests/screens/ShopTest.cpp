// The shop: what it offers, to whom, and what happens when something is bought.
#include "net/api/Shop.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Symbol.h"
#include "engine/Clock.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "scenes/CommonHeader.h"
#include "scenes/IconInfoDialog.h"
#include "scenes/IconSet.h"
#include "scenes/Shop.h"
#include "scenes/ShopDialogItemPurchase.h"
#include "scenes/ShopRecommendDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/element/UIElementManager.h"

#include <gtest/gtest.h>

using namespace Orvane;
using namespace UIElement::Shop;

// Plays the shop against a sample server and checks what its screens then show. The first tests
// call the shop's helpers directly, without opening it. Those on ShopPlay start inside the open
// shop, tap things by their label and wait for texts to appear. The server and the client hold
// separate data: server.Change alters the one, writing to Global::localData() the other, and a
// test picks one or both depending on what the client may know. Answers are held back or replaced
// to see what becomes of a purchase or a list that comes late, empty or refused.
TEST(Shop, OrdersWhatIsPaidFor) {
    const Play play({"Blank"});
    struct Offer {
        const char* name;
        int32_t priority, band, kind, price;
        bool isProhibited;
    };
    List<NwoCashPurchase> offers;
    // Each row differs from another in what should decide between them: E is cheaper than G but of
    // another kind, D is cheaper than C but of another band, and F has the lowest priority number
    // but may not be bought.
    for (const Offer& one : std::initializer_list<Offer>{{"A", 2, 1, 0, 100, false},
                                                         {"B", 1, 1, 0, 120, false},
                                                         {"C", 1, 3, 0, 980, false},
                                                         {"D", 1, 2, 0, 480, false},
                                                         {"E", 1, 1, 10, 120, false},
                                                         {"F", 0, 2, 10, 9800, true},
                                                         {"G", 1, 1, 0, 610, false}}) {
        NwoCashPurchase& offer = offers.emplace_back();
        offer.priority = one.priority;
        NwoCashProduct& product = offer.cash_product_list.emplace_back();
        product.name = one.name;
        product.band_type = one.band;
        product.product_kind = one.kind;
        product.price = one.price;
        product.flg_prohibits_purchase = one.isProhibited;
    }
    std::string order;
    for (const StarGemData& product : ShopUtility::ConvertNwoCashPurchaseListToStarGemData(offers)) order += product.name;
    // F is last because it is prohibited, in spite of its priority 0. Band 2 (D) comes before band
    // 3 (C), and both before band 1. Within band 1, kind 10 (E) goes ahead of the dearer G, and
    // then the price falls: G 610, B 120, A 100. A also has the higher priority number, so its
    // place agrees with both rules.
    EXPECT_EQ(order, "DCEGBAF");
}

TEST(Shop, CountsWhoeverHasTakenARoad) {
    constexpr uint32_t UnitMirela = 2110000201;
    Play play({"Blank"});
    // Set before SignIn, so that the player already has the changed character when the client
    // first gets its data.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        NwoCharacter& mirela = mia.state.char_list.at(3);
        // Follows the character's row to its base and takes the id of the first form that base can
        // evolve into. The player then no longer holds the id they began with, only the evolved
        // one.
        mirela.char_id = int32_t(Sample::Row(Accessor::CharacterBase, Sample::Row(Accessor::Character, uint32_t(mirela.char_id)).baseId)
                                     .evolutionToCharacterId1);
    };
    play.SignIn();
    // The product names the character by an item id, yet the evolved form still counts as one
    // owned.
    EXPECT_EQ(ProductItemData{.itemId = UnitMirela}.GetNote(), "Owned 1");
}

TEST(Shop, RemembersWhatWasSeen) {
    using enum Data::LocalSaveKey;
    // Evening is 22:00 UTC. Six hours later it is 04:00, still the same shop day, and eight hours
    // later it is 06:00, past the change at five.
    constexpr int64_t Evening = 1'800'050'400, NextNight = Evening + 6 * 3600, NextMorning = Evening + 8 * 3600;  // the day begins at five
    const Play play({"Blank"});
    Clock::StopAt(Evening);
    // Loads a fresh list from the save each time, so the answer shows what was really stored and
    // not what the list that wrote it still has in memory.
    auto isNew = [](Data::LocalSaveKey key, int32_t product) {
        SeenProducts seen(key);
        seen.Load();
        return seen.IsNew(7, ShopProductType::PurchaseSymbol, product);
    };
    for (Data::LocalSaveKey key : {ShopNewItemSymbolList, ShopNewItemChangeList, ShopNewItemPackageList}) {
        SeenProducts seen(key);
        seen.Add(7, ShopProductType::PurchaseSymbol, 1);
        // Product 2 also gets a time one hour ahead, which has passed by NextNight. Product 1 has
        // none, so the two can be told apart later.
        seen.Add(7, ShopProductType::PurchaseSymbol, 2, Evening + 3600);
        seen.Save();
        EXPECT_FALSE(isNew(key, 1));
        EXPECT_TRUE(isNew(key, 3));
    }
    // An entry is the type's name with the product number, then & and the first argument of Add.
    // The time given for product 2 does not appear in this list.
    EXPECT_EQ(Data::LocalSave::GetString(ShopNewItemSymbolList), "PurchaseSymbol1&7,PurchaseSymbol2&7");
    Clock::StopAt(NextNight);
    EXPECT_FALSE(isNew(ShopNewItemSymbolList, 1));
    EXPECT_FALSE(isNew(ShopNewItemPackageList, 1));
    EXPECT_TRUE(isNew(ShopNewItemPackageList, 2));  // it can be bought again
    Clock::StopAt(NextMorning);
    // The symbol list forgets with the new day, while the list for exchanges below still remembers
    // product 1.
    EXPECT_TRUE(isNew(ShopNewItemSymbolList, 1));
    EXPECT_FALSE(isNew(ShopNewItemChangeList, 1));

    // One good entry, one without any structure and one whose number cannot be read. The broken
    // ones must be passed over without losing the good one, so 4 stays seen and 5 is new.
    Data::LocalSave::SetString(ShopNewItemChangeList, "PurchaseSymbol4&7,nonsense,PurchaseSymbol5&x");
    EXPECT_FALSE(isNew(ShopNewItemChangeList, 4));
    EXPECT_TRUE(isNew(ShopNewItemChangeList, 5));
    ClearNewItemFlag();
    // Product 4 was seen a moment ago, so only the clearing can have made it new again.
    EXPECT_TRUE(isNew(ShopNewItemChangeList, 4));
}

namespace {

// What the Star Primer costs, one apiece. The fixture gives five, which sets the upper limit in
// the purchase dialog.
constexpr uint32_t SilverKeepsake = 600000100;

// Begins every test in the open shop, before any list is chosen. The gifts must be arranged before
// ComeHome, so that the player has them when the client signs in.
struct ShopPlay : testing::Test {
    void SetUp() override {
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            for (uint32_t item : {SilverKeepsake, SilverKeepsake + 1}) mia.Give(item, 5, gains);
        };
        play.ComeHome();
        play.Tap("SHOP");
        play.Sees("Barter");
        play.Wait(1);
    }
    Play play{{"Blank"}};
};

}  // namespace

// Also where a slow frame takes several steps at once.
TEST_F(ShopPlay, AHeldButtonGoesToTheEnd) {
    namespace Dialog = UIElement::ShopDialogItemPurchase;
    // Only the client's copy is raised to 99. The server still counts five, which does no harm
    // here because nothing is bought.
    Global::localData().items[SilverKeepsake] = std::make_shared<Data::DataItem>(SilverKeepsake, 99);
    play.Tap("Barter");
    play.Tap("Star Primer");
    play.Sees("1/99");
    play.Wait(0.5f);
    // More comes first and leaves the count at 99, which is where the way down with Less has to
    // start.
    for (const auto& [button, end] : {std::pair(Dialog::Btn_Count_BtnMore, "99/99"), {Dialog::Btn_Count_BtnLess, "1/99"}}) {
        const SceneObject& object = *UIElementGlobalManager::Instance().GetElement(button).GetSceneObject();
        // The finger needs a point in the world, so the middle of the button's own rectangle is
        // carried over by its matrix.
        const Vector2 middle(object.GetWorldMatrix().TransformPoint(object.GetRect().Center()));
        GetInput(play.client->world).FingerDown(0, middle);
        // From 1 to 99 there are 98 steps but only 70 frames, so the end is reached only if some
        // frames take more than one step.
        for (int frame = 0; frame < 70; ++frame) play.Frame(0.1f);
        GetInput(play.client->world).FingerUp(0, middle);
        // One more frame lets the release be handled before the text is read and the next button
        // is pressed.
        play.Frame();
        EXPECT_EQ(play.Text(Dialog::TxtLabel_Count_TextNum), end);
    }
}

TEST_F(ShopPlay, Barters) {
    namespace Dialog = UIElement::ShopDialogItemPurchase;
    play.Picture("choice");
    play.Tap("Barter");
    play.Sees("Star Primer");
    play.Wait(0.5f);
    play.Picture("barter");
    play.Tap("Star Primer");
    play.Sees("1/5");
    EXPECT_EQ(play.Text(Dialog::Txt_Price_TextNum), "1");
    play.Tap(Dialog::Btn_Count_BtnMore);
    play.Tap(Dialog::Btn_Count_BtnMore);
    play.Sees("3/5");
    play.Picture("how-many");
    // Two more presses take the count from 3 to 5, all that the five keepsakes can pay for.
    for (int i = 0; i < 2; ++i) play.Tap(Dialog::Btn_Count_BtnMore);
    play.Wait(0.5f);
    play.Picture("no-more");
    EXPECT_EQ(UIElementGlobalManager::Instance().GetElement(Dialog::Btn_Count_BtnMore).GetComponent<CanvasGroup>()->alpha, 0.5f)
        << "there are no more";
    play.Tap(Dialog::Btn_Count_BtnLess);
    // Less has brought the count down to 4, so Max has something to do. The trade is then for
    // five, which the counts below confirm.
    play.Tap(Dialog::Btn_Count_BtnMax);
    play.Tap(Dialog::Btn_Dialog_BtnDECIDE);
    play.Sees("The exchange is complete.");
    play.Tap("Close");
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMCONSUMABLE::ExpTicketAll), 5);
    EXPECT_EQ(ItemUtility::GetItemCount(SilverKeepsake), 0);
    // No keepsakes are left, so tapping the product brings the message at once and no trade is
    // offered.
    play.Tap("Star Primer");
    play.Sees("You do not have enough items");
    play.Tap("Close");
    play.Back();
    play.Sees("Crests");
    play.Sees("Expansion");  // the menu at the foot has its tabs again
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::Home);
}

// What comes while the player looks is counted at once.
TEST_F(ShopPlay, KnowsWhatThePlayerHas) {
    play.Tap("Barter");
    // Held against needed: five keepsakes, one for each Star Primer.
    play.Sees("5/1");
    // Replaces the item while the list is open. The list must notice without being opened again,
    // and it groups the digits of large numbers.
    Global::localData().items[SilverKeepsake] = std::make_shared<Data::DataItem>(SilverKeepsake, 12345);
    play.Sees("12,345/1");
}

// A package for gems is unpacked on the way. Bought gems pay for it when the others are gone.
TEST_F(ShopPlay, SellsPacksForGems) {
    play.server.Change([](Sample::Game& game) {
        List<NwoItem> told;
        // The list collects what SpendGems reports and is then dropped, so the client does not
        // learn that its gems are gone.
        game.players.back().SpendGems(290, told);
    });
    const int64_t cakes = ItemUtility::GetItemCount(ITEMCONSUMABLE::StaminaHeal);
    play.Tap("Barter");
    // The pack lies further down, so the list is pulled up before it can be tapped.
    play.Drag(ScrRect_Lists_ProductView, {0, 300});
    play.Tap("Traveller's Pack");
    // The client still believes in the old number of gems and sends the trade. It is the server
    // that refuses.
    play.Tap("Trade");
    play.Sees("Error");
    play.Tap("Close");
    play.server.Change([](Sample::Game& game) {
        Sample::Gains gains;
        game.players.back().Give(Sample::PaidPoints, 40, gains);
    });
    play.Tap("Traveller's Pack");
    play.Picture("pack");
    play.Tap("Trade");
    play.Sees("The exchange is complete.");
    play.Tap("Close");
    // Of the 40 bought gems 20 remain, the rest of the price having been met from them.
    EXPECT_EQ(ItemUtility::GetCashCurrency(), 20);
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMCONSUMABLE::StaminaHeal), cakes + 2);
}

// Something else takes the place of what is there only once.
TEST_F(ShopPlay, HasMoreBehindTheCounter) {
    constexpr uint32_t HarvestToken = 500000101;
    play.server.Change([](Sample::Game& game) {
        Sample::Gains gains;
        game.players.back().Give(HarvestToken, 400, gains);
    });
    // The same 400 tokens go into the client's copy, so that the dialog and the server agree on
    // what can be paid.
    Global::localData().items[HarvestToken] = std::make_shared<Data::DataItem>(HarvestToken, 400);
    play.Tap("Gems");
    play.Wait(1);
    play.Tap(Btn_BannerBg_Banner);
    play.Sees("Harvest Moon");
    play.Wait(0.5f);
    // Checked before the purchase, since the scroll may appear only once Harvest Moon, which is
    // there a single time, has been taken.
    EXPECT_FALSE(play.Shows("Star Scroll"));
    play.Tap("Harvest Moon");
    play.Tap("Trade");
    play.Sees("The exchange is complete.");
    play.Tap("Close");
    play.Tap("Star Scroll");
    play.Tap("Trade");
    play.Sees("The exchange is complete.");
}

TEST_F(ShopPlay, SellsOut) {
    play.Tap("Symbols");
    play.Sees("Blank");
    play.Picture("symbols");
    play.Tap("Expansion");
    play.Sees("Longer Table");
    play.Picture("expansion");
    // left is the number of expansions still open before this purchase. The first round therefore
    // ends with 4 left, the fourth with 1 and the fifth with Sold Out.
    for (int left = 5; left > 0; --left) {
        play.Tap("Longer Table");
        play.Sees("Box Expansion");
        play.Wait(0.3f);
        if (left == 5) play.Picture("expand");
        play.Tap("Confirm");
        play.Sees("Your box has been expanded.");
        play.Tap("Close");
        play.Sees(left > 1 ? "Expansions left: " + std::to_string(left - 1) : "Sold Out");
    }
    play.Picture("sold-out");
    // A sold out product can still be tapped, but it explains itself instead of asking for a
    // confirmation.
    play.Tap("Longer Table");
    play.Sees("cannot be expanded any further");
    play.Tap("Close");

    play.Tap("Deeper Chest");
    play.Tap("Confirm");
    play.Sees("Your box has been expanded.");
    play.Tap("Close");
    play.Wait(0.5f);
    // The first Deeper Chest has used up so much that a second cannot be paid for. Confirming the
    // shortage leads to the list of gems.
    play.Tap("Deeper Chest");
    play.Sees("You do not have enough gems.");
    play.Picture("shortage");
    play.Tap("Confirm");
    play.Sees("Pouch of Gems");
}

TEST_F(ShopPlay, TellsMoreOfWhatIsHeld) {
    play.Tap("Gems");
    play.Sees("Pouch of Gems");
    play.Wait(1);
    play.Picture("banner");
    play.Tap(Btn_BannerBg_Banner);
    play.Sees("Harvest Moon");
    play.Wait(0.5f);
    play.Picture("fair");
    // The key joins the scene with the product's place, because the same icon element exists once
    // for every product. Place 0 is the first one.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::Shop, 0));
    play.Sees("Attack");
    play.Wait(0.5f);
    play.Picture("held");
    // Closes only the details. The fair beneath must still be there with its products.
    play.Back();
    play.Sees("Event Exchange");
    play.Sees("Harvest Moon");
    play.Wait(0.5f);
    play.Picture("after");
}

// Who and what brings more while the fair lasts.
TEST_F(ShopPlay, MarksWhatTheFairFavours) {
    namespace Icon = UIElement::IconSet;
    play.Tap("Gems");
    play.Sees("Pouch of Gems");
    play.Wait(1);
    play.Tap(Btn_BannerBg_Banner);
    play.Sees("Harvest Moon");
    play.Wait(0.5f);
    play.Picture("fair-marks");
    // Every icon carries its marks all the time, and a mark that does not apply is merely
    // inactive. So the test asks whether it is active, not whether it exists.
    const auto isMarked = [](uint64_t mark, int product) {
        return UIElementGlobalManager::Instance()
            .GetDuplicateElement(mark, UIElement::Utility::ConvertToKey(SCENES::Shop, product))
            .GetSceneObject()
            ->IsActive();
    };
    // These are places in the list of the fair, counted from 0, and have to follow the order in
    // which the products are shown.
    enum { HarvestMoon, ItsFragment, Dessa, Other };
    EXPECT_TRUE(isMarked(Icon::Node_Marks_ExperienceGain, HarvestMoon));
    EXPECT_TRUE(isMarked(Icon::Node_Marks_ExperienceGain, ItsFragment));
    EXPECT_TRUE(isMarked(Icon::AnimGrp_RightMarks_DropEffect, Dessa));
    EXPECT_FALSE(isMarked(Icon::Node_Marks_ExperienceGain, Other));
}

TEST_F(ShopPlay, SellsPackages) {
    play.Tap("Gems");
    play.Sees("Pouch of Gems");
    play.Picture("gems-tab");
    play.Tap("Packages");
    play.Sees("This Week");
    play.Wait(1);
    play.Picture("packages");
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::ShopRecommendDialog, 0));
    play.Sees("Gives 1500 experience");
    play.Tap(UIElement::IconInfoDialog::Btn_Window_Close);  // nothing lies over it
    play.Tap("Every Month");
    play.Sees("Star Parcel");
    play.Wait(0.5f);
    play.Picture("packages-three");
}

TEST_F(ShopPlay, SendsNoPackagesAfterWhoeverHasLeft) {
    {
        // Keeps the answer back until the end of the block. By then the player is already on the
        // way home.
        Sample::Hold late(play.server, "/api/shop/packagelist");
        play.Tap("Packages");
        ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
        play.Back();
        play.Wait(1);
    }
    play.IsAt(SCENES::Home);
    // Gives the released answer time to arrive. Without this the check below would pass before the
    // packages had a chance to open.
    play.Wait(1);
    EXPECT_FALSE(play.Shows("This Week")) << play.Screen();
}

// The list of gems lies over whatever the player was looking at when they asked.
TEST_F(ShopPlay, StaysWhereGemsWereAskedFor) {
    {
        Sample::Hold late(play.server, "/api/shop/cashpurchaselist");
        play.Tap(UIElement::CommonHeader::Btn_icon03001_BtnPlus);
        ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
        // Pressed while the list is still on its way. It must neither leave the shop nor keep the
        // list from opening.
        play.Back();
        play.Wait(1);
    }
    play.Sees("Pouch of Gems");
    play.IsAt(SCENES::Shop);
    play.Back();
    play.SeesNot("Pouch of Gems");
    play.IsAt(SCENES::Shop);
}

// Characters, symbols and the pictures that the server names.
TEST_F(ShopPlay, ShowsWhoIsInAPackage) {
    play.Tap("Packages");
    play.Sees("This Week");
    play.Wait(1);
    // An empty place gives empty data instead of a null pointer, so a missing icon fails the
    // expectation and does not crash the test.
    auto getIcon = [](int place) {
        IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::ShopRecommendDialog, place);
        return icon ? icon->GetIcon(icon->currentViewType).GetData() : IconData();
    };
    constexpr int SecondPanel = 6;
    EXPECT_TRUE(GetIf<Data::Symbol>(getIcon(SecondPanel)));
    EXPECT_TRUE(play.Shows("NEW"));
    play.Tap("For Newcomers");
    play.Wait(1);
    play.Picture("package-people");
    const auto* unit = GetIf<Data::Character>(getIcon(0));
    ASSERT_TRUE(unit);
    EXPECT_EQ(unit->rarity, 3);

    // They stand where they stood also after an offer with a picture.
    const auto getPlace = [] {
        return IconSetSceneScript::Find()->FindIcon(SCENES::ShopRecommendDialog, 0)->node.GetSceneObject()->GetPosition();
    };
    const Vector3 before = getPlace();
    play.Tap("Every Month");
    play.Wait(0.5f);
    play.Tap("For Newcomers");
    play.Wait(0.5f);
    play.Picture("package-people-again");
    // Only the sideways position matters, and it must be exactly the same after the other offer
    // has been shown in between.
    EXPECT_EQ(getPlace().x, before.x);
}

TEST(Packages, GiveWayToTheDetailsAtHomeWithAllThatLiesThere) {
    Play play;
    play.ComeHome();
    // Opens the packages straight over Home, without the shop, so that Home's own buttons lie
    // beneath the dialog.
    ShopRecommendDialog::OpenDialog({});
    play.Tap("For Newcomers");
    play.Wait(1);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::ShopRecommendDialog, 0));
    play.Sees("Destiny");
    play.Wait(1);
    play.Picture("package-details");
    // While the details are open, neither the dialog's surroundings nor Home may show through.
    // After Back both the packages and Home have to return.
    play.SeesNot("SUMMON");
    play.SeesNot("Campaigns");
    play.Back();
    play.Sees("For Newcomers");
    play.Sees("SUMMON");
}

TEST_F(ShopPlay, GivesSymbolsTheirLevel) {
    constexpr uint32_t GuildMedal = 500000002, IronSword = 20040001;
    // Only the server knows of the medals. That is enough, since the request below goes out
    // without any screen that would check the price.
    play.server.Change([](Sample::Game& game) {
        Sample::Gains gains;
        game.players.back().Give(GuildMedal, 20, gains);
    });
    ApiShopExchange api;
    api.request = {int32_t(IronSword), 1};
    int level = 0;
    Global::networkManager().Connect(api, Owner::Nobody(), [&](ApiShopExchange& done) {
        // level stays 0 when the exchange fails or brings no answer, and then the wait below runs
        // out and the test fails.
        if (done.Result() == ApiCore::SUCCESS) level = done.response->insert.symbol_list.at(0).level;
    });
    EXPECT_TRUE(play.Until([&] { return level == 5; }));
}

// The answer comes when another list is seen.
TEST_F(ShopPlay, KeepsCountWhereverThePlayerLooks) {
    play.Tap("Symbols");
    // Set after the symbols have been listed, so only the purchase itself is held back.
    Sample::Hold late(play.server, "/api/shop/buysymbol");
    play.Tap("Blank Weapon Fragment");
    play.Tap("Trade");
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Tap("Expansion");
    play.Sees("Longer Table");
    late.End();
    play.Sees("Thank you for your purchase.");
    play.Tap("Close");
    play.Sees("Longer Table");
    play.Tap("Symbols");
    // The purchase was counted although its list was out of sight when the answer came.
    play.Sees("Left: 49");
}

TEST_F(ShopPlay, SaysWhatTheServerRefuses) {
    // Each call replaces the server's answer to an exchange, tries one trade and expects the given
    // text in place of the success message.
    auto refuse = [&](int32_t result, const char* text) {
        // Captured by value, because the handler stays with the server after this call has
        // returned.
        play.server.Change([=](Sample::Game& game) {
            game.On<ApiShopExchange>(
                [=](Sample::Player*, const ApiShopExchange::Request&, ApiShopExchange::Response&) { Sample::Refuse(result, text); });
        });
        play.Tap("Star Primer");
        play.Tap("Trade");
        play.Sees(text);
        play.SeesNot("The exchange is complete.");
        play.Tap("Close");
    };
    play.Tap("Barter");
    refuse(ApiShopExchange::ERROR_CHARACTER_POSSESSION_LIMIT, "The tent is too full.");
    play.Sees("Star Primer");
    // An expired offer closes the shop and sends the player home, whereas a full tent above left
    // them at the same list.
    refuse(ApiShopExchange::ERROR_EXPIRED, "The tent has gone.");
    play.IsAt(SCENES::Home);
    // Neither refusal may cost the player a keepsake.
    EXPECT_EQ(ItemUtility::GetItemCount(SilverKeepsake), 5);
}

TEST_F(ShopPlay, SaysItAlsoToWhoHasLeft) {
    play.server.Change([](Sample::Game& game) {
        game.On<ApiShopExchange>([](Sample::Player*, const ApiShopExchange::Request&, ApiShopExchange::Response&) {
            Sample::Refuse(ApiShopExchange::ERROR_CHARACTER_POSSESSION_LIMIT, "The tent is too full.");
        });
    });
    play.Tap("Barter");
    Sample::Hold late(play.server, "/api/shop/exchange");
    play.Tap("Star Primer");
    play.Tap("Trade");
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    // Leaves by force while the answer is still held, so the refusal arrives when the shop is
    // gone.
    Global::transitionController().ChangeScene(SCENES::Home);
    play.Wait(1);
    late.End();
    play.Sees("The tent is too full.");
}

TEST_F(ShopPlay, KeepsWhatTheAnswerDoesNotMention) {
    play.server.Change([](Sample::Game& game) {
        // Succeeds but fills in nothing, so the client gets no new state for the product and has
        // to keep the one it has.
        game.On<ApiShopExchange>([](Sample::Player*, const ApiShopExchange::Request&, ApiShopExchange::Response&) {});
    });
    play.Tap("Barter");
    play.Tap("Star Primer");
    play.Tap("Trade");
    play.Sees("The exchange is complete.");
    play.Tap("Close");
    play.Sees("Star Primer");
}

// Whatever does not come is missing there, and holds nothing up.
TEST_F(ShopPlay, OpensWithWhatThereIs) {
    // The fixture has already opened the shop with everything in it. It must be left and entered
    // again for the refusals to count.
    play.Back();
    play.IsAt(SCENES::Home);
    play.server.Change([](Sample::Game& game) {
        auto refuse = [](Sample::Player*, auto&) { throw Sample::Refusal{1}; };
        game.On<ApiShopSymbol>(refuse);
        game.On<ApiShopExpansionlist>(refuse);
        game.On<ApiShopBannerlist>(refuse);
        // This request has a body, so its handler takes three arguments and cannot share the
        // lambda above.
        game.On<ApiShopPackagelist>(
            [](Sample::Player*, const ApiShopPackagelist::Request&, ApiShopPackagelist::Response&) { throw Sample::Refusal{1}; });
    });
    play.Tap("SHOP");
    play.Sees("Crests");
    play.Wait(1);
    play.Tap("Symbols");
    play.Tap("Gems");
    play.Sees("Pouch of Gems");
}

// An event may come after the client was made: its picture is in a bundle alone.
TEST(ShopBanners, ComeFromTheServer) {
    constexpr uint32_t HarvestFair = 82101;
    Play play({"Blank"});
    play.ComeHome();
    StartDownloads(play);
    // The schedule is changed before the shop is opened, so that the banners are built from the
    // new row.
    SetRows(Accessor::ShopSchedule, {{HarvestFair, TextOf("BoardHarvestFair"), 1}});
    play.Tap("SHOP");
    play.Sees("Barter");
    const auto& shop = *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::Shop);
    bool isSeen = false;
    // Tiles are numbered without gaps. The first number without an element is false as a condition
    // and ends the loop.
    for (int tile = 0; const UIElementObject banner = shop.GetElement(SAtlas_Shop_Banner, tile); ++tile) {
        const auto* image = banner.GetComponent<Image>();
        // A tile may be hidden or have no picture, so both are ruled out before the name is read.
        isSeen |= banner.GetSceneObject()->IsActive() && image->sprite && image->sprite->name == "BoardHarvestFair";
    }
    EXPECT_TRUE(isSeen);
}
