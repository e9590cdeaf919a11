// From the team's menu to symbols that are made, raised, taken apart and sold.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Symbol.h"
#include "data/TutorialSystemManager.h"
#include "engine/Clock.h"
#include "net/api/Symbol.h"
#include "sample/Game.h"
#include "scenes/CharacterCustomize.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/ItemConfirmDialog.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/PlayerDetail.h"
#include "scenes/SymbolBuild.h"
#include "scenes/SymbolCreation.h"
#include "scenes/SymbolPossessionDetail.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/symbol/SymbolSceneScript.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "ui/element/UIElementManager.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;

namespace {

// The three weapons and Lantern, a soul, appear on different tabs of the lists, so tests go to the
// second tab before they touch Lantern.
constexpr uint32_t Knife = 200000001, Sword = 200000002, Sunrise = 200000003, Lantern = 300000001, KnifeFragment = 800000001,
                   SwordFragment = 800000002, Blank = 805000000;

// The id is the one by which FindKey, TapSymbol and Own look a symbol up; the kind is its row in
// the symbol table.
NwoSymbol MakeSymbol(int32_t id, uint32_t kind, int32_t level, bool isNew = false) {
    NwoSymbol symbol;
    symbol.user_symbol_id = id;
    symbol.symbol_id = int32_t(kind);
    symbol.level = level;
    symbol.is_new = isNew;
    return symbol;
}

// A test calls Come with the symbols the player shall own, walks to a screen and touches them by
// their server id. Meanwhile the requests that change symbols gather in bodies. TakeBodies before
// a step throws away what came earlier, and after it gives just what that step has sent.
struct SymbolScreens : testing::Test {
    Play play{{"Blank"}};
    // Guards bodies, which the server's hook fills while the test empties it.
    std::mutex mutex;
    std::vector<std::string> bodies;  // of the requests that change symbols

    // Furnishing and the hook are set before ComeHome, so that the player already owns the symbols
    // when their data is first fetched. The symbols are copied into the lambda, since it may run
    // after Come's arguments are gone.
    void Come(std::vector<NwoSymbol> symbols, std::function<void(Sample::Player& mia, Sample::Gains& gains)> furnish = {}) {
        play.furnish = [=](Sample::Player& mia, Sample::Gains& gains) {
            for (const NwoSymbol& symbol : symbols) mia.state.symbol_list.push_back(symbol);
            if (furnish) furnish(mia, gains);
        };
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path.starts_with("/api/symbol/")) {
                const std::lock_guard lock(mutex);
                // Keeps the name after the 12 characters of the path's beginning, and the body
                // from retrans_key on: /api/symbol/build becomes "build" and the rest. When that
                // key is missing, find gives npos, and min turns it into the body's length, so
                // substr gives an empty text and does not throw.
                bodies.push_back(path.substr(12) + " " + body.substr(std::min(body.find("retrans_key"), body.size())));
            }
            return {};
        };
        play.ComeHome();
    }
    std::vector<std::string> TakeBodies() {
        const std::lock_guard lock(mutex);
        return std::exchange(bodies, {});
    }
    static IconListSceneScript& List() { return *Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList); }
    // The key is made from the place in the list that is shown now, so it must be looked up again
    // after a change of tab or order. The list has to hold symbols: std::get throws for the
    // fragments of another tab.
    int FindKey(int32_t serverId) {
        const auto& items = List().currentModule()->items;
        const auto found = std::ranges::find_if(
            items, [&](const auto& item) { return std::get<std::shared_ptr<Data::Symbol>>(item->data)->serverId == serverId; });
        return UIElement::Utility::ConvertToKey(SCENES::IconList, int(found - items.begin()));
    }
    void TapSymbol(int32_t serverId) { play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, FindKey(serverId)); }
    void TapTwice(uint32_t sceneId, uint64_t element) {  // faster than anything can answer
        const SceneObject& object = *Global::sceneController().FindSceneBase<UISceneBase>(sceneId)->GetObject(element);
        // Measured before the first tap, because that tap may already close or move the button.
        const Vector2 middle(object.GetWorldMatrix().TransformPoint(object.GetRect().Center()));
        play.Tap(element);
        // The second touch is given straight to the input, one frame down and one up, without
        // waiting for the button to be ready as a player would.
        GetInput(play.client->world).FingerDown(0, middle);
        play.Frame();
        GetInput(play.client->world).FingerUp(0, middle);
        play.Frame();
    }
    void Look(const std::string& name) {
        play.Wait(1);
        play.Picture(name);
    }
    static std::shared_ptr<Data::Symbol> Own(int32_t id) { return Data::LocalData::Instance().GetOwnSymbol(id); }
};

// The counterpart for single rows of SetRows: it copies the table, changes the row with this uid
// and puts everything back. The row must exist.
template <class Record>
void ChangeRow(const KeyedTable<Record>& table, uint32_t uid, const std::function<void(Record& row)>& change) {
    std::vector<Record> rows(table.begin(), table.end());
    change(*std::ranges::find(rows, uid, &Record::uid));
    SetRows(table, rows);
}

}  // namespace

// Follows one rise through each of its questions: the use of blank fragments, the new bonuses, the
// choice between old and new, and the last confirmation. Only the touch on that last button may
// send a request, and two quick touches on it must send one.
TEST_F(SymbolScreens, ARiseIsPaidOnce) {
    using namespace UIElement::SymbolBuild;
    NwoSymbol sword = MakeSymbol(21, Sword, 3);
    sword.option_bonus_list = {{}, {SYMBOLOPTIONBONUS::Attack, true, 5}};
    // Other bonuses are already waiting for this symbol, which is why the rise has to ask which
    // ones to keep.
    sword.next_option_bonus_list = {{SYMBOLOPTIONBONUS::Hp, true, 9}};
    Come({sword}, [](Sample::Player& mia, Sample::Gains& gains) {
        // Removed first, because Give adds to what the sample player has, and the sums below need
        // exact numbers.
        std::erase_if(mia.state.item_list,
                      [](const NwoItem& item) { return item.item_id == SwordFragment || item.item_id == Sample::Coins; });
        // The rise costs 10 fragments and 500 coins. Seven fragments are there, so 3 of the 5
        // blank ones must fill the gap, which is the +3 seen later; the 800 coins are enough.
        for (const auto& [item, num] : {std::pair(SwordFragment, 7), {Blank, 5}, {Sample::Coins, 800}}) mia.Give(item, num, gains);
    });
    ChangeRow<SYMBOLRARELITY>(Accessor::SymbolRarelity, 2,
                              [](SYMBOLRARELITY& row) { row.numeric[3] = {.costFragment = 10, .costSulmet = 500}; });
    play.server.Change([](Sample::Game& game) {
        // Stands in for the server's own answer: it raises the level and sends the symbol back,
        // and leaves the bonuses and the costs alone.
        game.On<ApiSymbolBuild>([](Sample::Player* mia, const ApiSymbolBuild::Request& request, ApiSymbolBuild::Response& reply) {
            NwoSymbol& symbol = *std::ranges::find(mia->state.symbol_list, request.user_symbol_id, &NwoSymbol::user_symbol_id);
            ++symbol.level;
            reply.update.present = true;
            reply.update.symbol_data = symbol;
        });
    });
    play.GoTo(SCENES::SymbolBuild);
    Look("symbol-build-list");
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, FindKey(21));
    play.Sees("Lv.3 / 10");
    // The button belongs to the list's screen, so it must be hidden under the detail and be back
    // after it.
    play.SeesNot("Take Apart");
    Look("symbol-build-held");
    play.Back();
    play.Sees("Take Apart");
    TapSymbol(21);
    play.Sees("+3");
    Look("symbol-build");
    play.Tap(Btn_Footer_BtnDECIDE);
    play.Sees("Blank Weapon Fragment");
    Look("symbol-build-wild");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("New Bonuses");
    play.Wait(0.9f);
    play.Picture("symbol-build-bonuses");
    play.Back();
    play.Tap(Btn_uicomUpProduction04_BtnScreenTouch);
    play.Sees("Which Bonuses?");
    Look("symbol-build-choice");
    // The choice cannot be avoided: the back key leaves the question where it is.
    play.Back();
    play.Sees("Which Bonuses?");
    play.Tap(Btn_RSet_BtnCHANGE);
    play.Sees("The current option bonuses will be replaced.");
    Look("symbol-build-sure");
    // Throws away what was sent on the way here, so that the count below belongs to the two
    // touches alone.
    TakeBodies();
    TapTwice(SCENES::SymbolBuild, Btn_Dialog_BtnDECIDE);
    play.Sees("Symbol Up!");
    play.Wait(0.4f);
    play.Picture("symbol-build-up");
    const auto sent = TakeBodies();
    ASSERT_EQ(sent.size(), 1u);
    // The overwriting flag is true because the button for the new bonuses was chosen.
    EXPECT_TRUE(sent[0].ends_with(R"("user_symbol_id":21,"is_overwrite_bonus":true,"is_tutorial":false})")) << sent[0];
    EXPECT_EQ(Own(21)->level, 4);
    play.SeesNot("Symbol Up!");
    play.Back();
    EXPECT_TRUE(play.Until([] { return List().IsOpen(); })) << "what has been seen locks nothing";
}

// The back key reaches the screen under its own request.
TEST_F(SymbolScreens, WhoDoesNotWaitPaysOnce) {
    Come({MakeSymbol(21, Knife, 1)}, [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(KnifeFragment, 60, gains); });
    // Holds the answer back, taps, and presses the back key three times while the request is on
    // its way. The hold ends with the lambda, and only then can the answer arrive. The screen must
    // have stayed to show it.
    auto press = [this](const std::string& path, uint64_t button) {
        TakeBodies();
        Sample::Hold late(play.server, path);
        play.Tap(button);
        EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
        for (int i = 0; i < 3; ++i) {
            play.Back();
            play.Frames(20);
        }
    };
    play.GoTo(SCENES::SymbolCreation);
    play.Tap("Copper Knife");
    play.Wait(1);
    press("/api/symbol/create", UIElement::SymbolCreation::Btn_Footer_BtnDECIDE);
    play.Sees("You made Copper Knife.");
    EXPECT_EQ(TakeBodies().size(), 1u);
    play.Tap("Close");
    play.GoTo(SCENES::SymbolBuild);
    TapSymbol(21);
    play.Wait(1);
    press("/api/symbol/build", UIElement::SymbolBuild::Btn_Footer_BtnDECIDE);
    play.Sees("Symbol Up!");
    EXPECT_EQ(TakeBodies().size(), 1u);
    // From 1 to 2 and no further, so the rise was counted once on the player's side as well.
    EXPECT_EQ(Own(21)->level, 2);
}

TEST_F(SymbolScreens, ARefusedRiseLocksNobodyIn) {
    using namespace UIElement::SymbolBuild;
    Come({MakeSymbol(21, Knife, 10)}, [](Sample::Player& mia, Sample::Gains& gains) {
        // The value 1 is shown as +0.1, so this bonus is kept in tenths.
        mia.state.symbol_list.back().option_bonus_list = {{SYMBOLOPTIONBONUS::ElementGainRate, true, 1}};
        mia.Give(KnifeFragment, 500, gains);
    });
    play.GoTo(SCENES::SymbolBuild);
    TapSymbol(21);
    play.Wait(1);
    EXPECT_EQ(play.Text(TxtLabel_Level_After), "") << "it is at its highest";
    EXPECT_EQ(play.Text(TxtLabel_ElementGain_Now), "+0.1");
    play.Sees("+0.1");
    // The client believes in 500 fragments both times. In the first round the server knows of 0
    // and refuses; in the second it has 500 again, and the same touches must lead through.
    for (int64_t known : {0, 500}) {  // the server has the last word
        play.server.Change([=](Sample::Game& game) {
            std::ranges::find(game.players.front().state.item_list, KnifeFragment, &NwoItem::item_id)->num = known;
        });
        play.Tap(Btn_Footer_BtnDECIDE);
        play.Tap(Btn_uicomUpProduction04_BtnScreenTouch);
        // Here the old bonuses are kept, the other branch than in ARiseIsPaidOnce, and the
        // question says so.
        play.Tap(Btn_LSet_BtnCONTINUATION);
        play.Sees("Refine This Symbol?");  // it can rise no further
        play.Sees("You keep these, and are offered others next time.");
        play.Tap(Btn_Dialog_BtnDECIDE);
        // The round that succeeds has no refusal to close, so it leaves the loop before those
        // steps.
        if (known) break;
        play.Sees("You do not have enough fragments.");
        // The next round begins with the same footer button, so closing the refusal must have made
        // the screen usable again.
        play.Tap("OK");
    }
    play.Sees("Refined!");
    EXPECT_EQ(Own(21)->level, 10);
}

TEST_F(SymbolScreens, OneTouchMakesOne) {
    using namespace UIElement::SymbolCreation;
    Come({}, [](Sample::Player& mia, Sample::Gains& gains) {
        mia.Give(KnifeFragment, 35, gains);
        // Three pieces are too few for Kiln Heart, which is touched further down to bring up the
        // refusal.
        mia.Give(800000011, 3, gains);
    });
    play.GoTo(SCENES::SymbolCreation);
    play.Sees("Copper Knife");
    Look("symbol-creation");
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::SymbolCreation, 0));
    play.Sees("Lv.1 / 10");
    play.Wait(0.5f);
    play.Back();
    const int owned = int(Data::LocalData::Instance().symbols.Count());
    play.Tap("Copper Knife");
    play.Wait(1);
    Look("symbol-creation-detail");
    TakeBodies();
    // A long press and not a tap: however long the finger stays, one request may go out and one
    // symbol be added.
    play.Hold(Btn_Footer_BtnDECIDE, 2);
    play.Sees("You made Copper Knife.");
    Look("symbol-creation-done");
    play.Tap("Close");
    EXPECT_EQ(TakeBodies().size(), 1u);
    EXPECT_EQ(Data::LocalData::Instance().symbols.Count(), owned + 1);
    play.Sees("Weapons");
    play.Tap("Kiln Heart");
    play.Sees("You do not have enough fragments.");
    play.Picture("symbol-creation-short");
    play.Tap("Close");
    play.Tap(Tog_TabSet_ToggleTab02);
    Look("symbol-creation-souls");
    // One step from the second tab leads out of the screen; changing the tab does not count as a
    // step of its own.
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
}

TEST_F(SymbolScreens, OffersEndWithTheirTime) {
    Come({});
    // Time stands still from here on, so the offer with a minute left cannot run out while the
    // test is looking.
    const int64_t now = Clock::UnixSeconds() + 3600;
    Clock::StopAt(now);
    std::vector<SYMBOL> rows;
    // Knife ends far in the future, Sword ended 2 seconds ago and Sunrise has 60 seconds left. Two
    // offers must remain, with the one that ends sooner in front: Sunrise, then Knife.
    for (const auto& [uid, end] : {std::pair(Knife, int64_t(4102444800)), {Sword, now - 2}, {Sunrise, now + 60}}) {
        rows.push_back(*Accessor::Symbol.Find(uid));
        rows.back().creationStartUnixTime = 1;
        rows.back().creationEndUnixTime = uint64_t(end);
    }
    // These three rows become the whole table, so no other symbol can change the count.
    SetRows(Accessor::Symbol, rows);
    play.GoTo(SCENES::SymbolCreation);
    using namespace UIElement::SymbolCreation;
    EXPECT_EQ(play.Text(TxtLabel_ListArea_Count), "2");
    EXPECT_EQ(play.Text(Txt_SymbolPanelSet_TextNameWeapon, 0), "Sunrise Edge");
    EXPECT_EQ(play.Text(Txt_SymbolPanelSet_TextNameWeapon, 1), "Copper Knife");
    Look("symbol-creation-periods");
}

TEST_F(SymbolScreens, WhatIsLockedIsNotSold) {
    // Number 13 is also put into the first party as a soul, so that the sale has to warn of a
    // symbol in use.
    Come({MakeSymbol(11, Sunrise, 5), MakeSymbol(12, Sword, 1), MakeSymbol(13, Lantern, 1), MakeSymbol(14, Lantern, 1)},
         [](Sample::Player& mia, Sample::Gains&) { mia.state.party_list[0].law[1].user_soul_symbol_id = 13; });
    // At most three may be chosen. 12, 13 and 11 fill the choice, and the notice comes with the
    // third, which stays chosen. Locking 12 leaves two, so 14 fills it again. The second touch on
    // 14 takes it out, and 13 and 11 are sold.
    ChangeRow<CONSTANT>(Accessor::Constant, CONSTANT::SymbolBulkSaleMaxNum, [](CONSTANT& row) { row.value = 3; });
    play.GoTo(SCENES::SymbolSale);
    play.Wait(0.5f);
    TapSymbol(12);
    play.Tap(UIElement::IconList::Tog_TabSet_ToggleTab02);
    TapSymbol(13);
    play.Tap(UIElement::IconList::Tog_Tabs_Tab1);
    TapSymbol(11);
    play.Sees("You cannot select any more.");
    play.Tap("Close");
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, FindKey(12));
    play.Wait(1);
    // The answer to the lock is held until the player is back at the list, so the choice has to
    // drop the symbol there and not in the detail.
    Sample::Hold late(play.server, "/api/symbol/lock");
    play.Tap(UIElement::SymbolPossessionDetail::Btn_Window_BtnLock);
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Back();
    EXPECT_TRUE(play.Until([] { return List().IsOpen(); }));
    late.End();
    EXPECT_TRUE(play.Until([] { return Own(12)->userLock; }));
    play.Wait(1);
    play.Tap(UIElement::IconList::Tog_TabSet_ToggleTab02);
    TapSymbol(14);
    play.Sees("You cannot select any more.");
    play.Tap("Close");
    TapSymbol(14);
    Look("symbol-sale");
    TakeBodies();
    // Read before the sale, as the gain is checked against it at the end.
    const int64_t sulmet = ItemUtility::GetGameCurrency();
    play.Tap(UIElement::IconList::Btn_uiIconList_Departure);
    play.Sees("Sell these symbols for 1,100 Sulmet?\nThey include rare ones.\nThey include symbols in use.");
    Look("symbol-sale-asks");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Sees("You received 1,100 Sulmet.");
    const auto sent = TakeBodies();
    ASSERT_EQ(sent.size(), 1u);
    // Neither the locked 12 nor the 14 that was taken back is in the request, and the order is
    // that of the touches.
    EXPECT_TRUE(sent[0].ends_with(R"("user_symbol_id_list":[13,11]})")) << sent[0];
    EXPECT_EQ(ItemUtility::GetGameCurrency(), sulmet + 1100);
    play.Tap("Close");
    // The sold symbols must have left the choice as well; otherwise this touch could offer them
    // for sale again.
    play.Tap(UIElement::IconList::Btn_uiIconList_Departure);
    play.Wait(0.5f);
    EXPECT_TRUE(TakeBodies().empty()) << "nothing is chosen any more";
}

TEST_F(SymbolScreens, BlankFragmentsComeFirst) {
    Come({});
    // Pairs of item and sort id, put in out of order. They are set so that neither number alone
    // gives the result: 900000001 has a lower sort id than 806100002, yet comes after it.
    const std::pair<uint32_t, uint32_t> held[] = {{900000001, 1},  {800000003, 5}, {806100002, 20},
                                                  {806100001, 30}, {805000000, 0}, {905000000, 0}};
    std::vector<ITEMSTACKSYMBOLFRAGMENT> rows;
    auto& items = Data::LocalData::Instance().items;
    // The sample player's own items are cleared, so that the list consists of these six.
    items.Clear();
    for (const auto& [uid, sortId] : held) {
        rows.push_back({.uid = uid, .sortId = sortId});
        items[uid] = std::make_shared<Data::DataItem>(uid, 1);
    }
    SetRows(Accessor::ItemStackSymbolFragment, rows);
    // Fragment type is made the only step of this sorting, so that the order seen comes from it
    // alone.
    ChangeRow<SYMBOLSORT>(Accessor::SymbolSort, SYMBOLSORT::FragmentType,
                          [](SYMBOLSORT& row) { row.mulchSort = {SYMBOLSORT::FragmentType}; });
    play.GoTo(SCENES::SymbolPossession);
    play.Tap(UIElement::IconList::Tog_Tabs_Tab3);
    play.Wait(0.5f);
    auto order = [] {
        std::vector<uint32_t> ids;
        for (const auto& item : List().currentModule()->items) ids.push_back(std::get<std::shared_ptr<Data::DataItem>>(item->data)->itemId);
        return ids;
    };
    EXPECT_EQ(order(), (std::vector<uint32_t>{805000000, 905000000, 806100002, 806100001, 800000003, 900000001}));
    play.Tap(UIElement::IconList::Btn_uiIconList_Order);
    play.Wait(0.2f);
    // Turning the order swaps only the last two. The four in front keep their places in both
    // directions, so they are set apart before the order is applied.
    EXPECT_EQ(order(), (std::vector<uint32_t>{805000000, 905000000, 806100002, 806100001, 900000001, 800000003}));
}

TEST_F(SymbolScreens, LeadFromRaisingToTakingApart) {
    Come({MakeSymbol(21, Sword, 1, true), MakeSymbol(22, Lantern, 2, true)});
    // Only 21 and 22 remain new, so exactly two messages about seen symbols can be expected.
    for (auto& [id, symbol] : Data::LocalData::Instance().symbols) symbol->isNew = id > 20;
    play.GoTo(SCENES::SymbolBuild);
    play.Wait(1);
    TakeBodies();
    play.Tap(UIElement::SymbolBuild::Btn_BtnSymbol_BtnYellow);
    play.IsAt(SCENES::SymbolDisassembly);
    // Gives the requests sent on the way over time to be answered before they are counted.
    play.Reply();
    const auto seen = TakeBodies();
    // Must be an ASSERT, as the next line reads both entries. Each symbol is reported in a request
    // of its own, first 21 and then 22.
    ASSERT_EQ(seen.size(), 2u);
    EXPECT_TRUE(seen[0].ends_with("[21]}") && seen[1].ends_with("[22]}")) << seen[0] << seen[1];
    auto isThere = [](uint32_t scene) { return Global::sceneController().FindSceneBase<SceneBase>(scene) != nullptr; };
    // What only the raising screen needed is gone, while the list and its icons, which both
    // screens use, have stayed.
    EXPECT_FALSE(isThere(SCENES::SymbolCard) || isThere(SCENES::UpProductionTimeLine));
    EXPECT_TRUE(isThere(SCENES::IconList) && isThere(SCENES::IconSet));

    play.Tap(UIElement::IconList::Tog_TabSet_ToggleTab02);
    play.Wait(0.3f);
    TapSymbol(22);
    Look("symbol-apart");
    play.Tap(UIElement::IconList::Btn_uiIconList_Disassembly);
    play.Sees("Take these symbols apart?");
    Look("symbol-apart-asks");
    play.Tap(UIElement::ItemConfirmDialog::Btn_Dialog_BtnAffirmationR02);
    play.Sees("You received these fragments.");
    Look("symbol-apart-done");
    // Own gives nothing for a symbol that the player no longer has.
    EXPECT_FALSE(Own(22));
    play.Tap(UIElement::ItemConfirmDialog::Btn_Dialog_BtnAffirmationCenter);
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    play.Sees("Raise Symbols");
    // The way back to the menu must also clear away the shared scenes, as no screen is left that
    // uses them.
    EXPECT_FALSE(isThere(SCENES::IconList) || isThere(SCENES::IconSet) || isThere(SCENES::ItemConfirmDialog));
}

// The first visit explains.
TEST_F(SymbolScreens, TeachNewcomers) {
    Come({}, [](Sample::Player& mia, Sample::Gains&) {
        constexpr int FirstRaise = 53, SkipAll = 59;
        // Clears the two bits, so that this lesson counts as unseen and lessons in general as not
        // skipped. The 1 has to be 64 bits wide, because both shifts go beyond the 32 of an int.
        mia.state.tutorial_progress_key &= ~(int64_t(1) << FirstRaise | int64_t(1) << SkipAll);
    });
    Singleton<TutorialSystemManager>::Instance().Startup();  // as the title does
    play.GoTo(SCENES::SymbolBuild);
    play.Sees("More fragments raise a symbol's level.");
    Look("symbol-lesson");
}

TEST_F(SymbolScreens, OpensWhatIsTouched) {
    Come({});
    play.GoTo(SCENES::CharacterCustomize);
    play.Tap("Symbol");
    play.Tap(UIElement::CharacterCustomize::Btn_Others_BtnSymbols);
    play.IsAt(SCENES::SymbolPossession);
    Look("symbols");
    // Number 2 belongs to the sample player, since Come added nothing here.
    TapSymbol(2);
    play.Sees("Iron Sword");
    Look("symbols-detail");
    play.Back();
    play.Wait(1);
    play.Tap(UIElement::IconList::Tog_Tabs_Tab3);
    Look("symbols-fragments");
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
}

namespace {

// A view that only counts what reaches it, which is enough to tell which of two views an event was
// given to.
struct View : UIPartsBase {
    using UIPartsBase::UIPartsBase;
    int heard = 0;
    void OnUIEvent(UIEvent&) override { ++heard; }
};

class DebugApiUpdateConsumedItemSceneScript : public SymbolSceneScript {};
SCENE_SCRIPT(DebugApiUpdateConsumedItemSceneScript);

}  // namespace

// One view is registered as the screen's state and a second is laid over it under the same id.
// With the first alone it hears the touch; once the other is there, that one hears and the first
// must not.
TEST(SymbolViews, WhatLiesOverTheOthersHearsAlone) {
    Play play{{"Blank"},
              {{"DebugApiUpdateConsumedItem", "scene 121 DebugApiUpdateConsumedItem\nShelf  Canvas#0\n  Touch  Btn#0 =\"Here\"\n"}}};
    play.ComeHome();
    play.GoTo(SCENES::DebugApiUpdateConsumedItem);
    auto& screen = *Global::sceneController().FindSceneBase<SymbolSceneScript>(SCENES::DebugApiUpdateConsumedItem);
    const auto main = std::make_shared<View>(screen), over = std::make_shared<View>(screen);
    screen.viewState[SCENES::DebugApiUpdateConsumedItem] = main;
    screen.OnChangeState(SCENES::DebugApiUpdateConsumedItem);
    EXPECT_TRUE(main->IsShow());
    EXPECT_FALSE(screen.GetView(SCENES::DebugApiUpdateConsumedItem)) << "it is the main one";
    play.Tap("Here");
    // Sets the count back to 0 while reading it, so that the check for 0 further down speaks of
    // the second touch alone. More than 0 is asked because one touch may bring several events.
    EXPECT_GT(std::exchange(main->heard, 0), 0);
    screen.addView[SCENES::DebugApiUpdateConsumedItem] = over;
    play.Tap("Here");
    EXPECT_GT(over->heard, 0);
    EXPECT_EQ(main->heard, 0);
    screen.ReturnToHome();
    play.IsAt(SCENES::Home);
}

// --- Where another screen lies over the list

TEST_F(SymbolScreens, TheProfileGivesTheListBack) {
    Come({MakeSymbol(21, Knife, 1)});
    // Each of these screens shows the same shared list, so each has to get it back from the
    // profile in the same way.
    for (uint32_t screen : {SCENES::SymbolSale, SCENES::SymbolBuild, SCENES::SymbolPossession}) {
        play.GoTo(screen);
        play.Wait(0.5f);
        play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
        play.Tap(UIElement::PlayerDetail::Btn_MySet_chIconSet);
        play.Sees("Favourite Character");
        play.Wait(1);
        for (int i = 0; i < 2; ++i) {  // to the profile, and to the screen
            play.Back();
            play.Wait(1);
        }
        EXPECT_TRUE(List().IsOpen()) << screen;
        // The last step leaves the screen itself, which shows that the profile has left nothing
        // behind to close.
        play.Back();
        play.IsAt(SCENES::CharacterCustomize);
    }
}

// Also what lies above the bottom menu, and would take its touches.
TEST_F(SymbolScreens, TheProfileCoversTheScreen) {
    Come({MakeSymbol(21, Knife, 1)}, [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(KnifeFragment, 60, gains); });
    play.GoTo(SCENES::SymbolBuild);
    // The first round looks at the raising of one symbol, so that screen is set up before the loop
    // and not opened again inside it.
    TapSymbol(21);
    for (const auto& [screen, text] : {std::pair(SCENES::SymbolBuild, "Take Apart"),
                                       {SCENES::CharacterStrengthen, "Element Blast"},
                                       {SCENES::AntTop, "Course Chest"},
                                       {SCENES::GachaSelect, "Chances"},
                                       {SCENES::EditParty, "Change Side"}}) {
        if (screen != SCENES::SymbolBuild) play.GoTo(screen);
        play.Sees(text);
        play.Wait(1);
        play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
        play.Sees("Birthday");
        // The text was seen just before, so its absence now means that the profile covers it.
        play.SeesNot(text);
        // The button of the bottom menu is used in place of the back key, as it is the one that a
        // screen lying above the menu could cover.
        play.Tap(UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn);
        play.SeesNot("Birthday");
        play.Sees(text);
        play.IsAt(screen);
    }
}

TEST_F(SymbolScreens, TheProfileGivesTheMenusBack) {
    Come({});
    // For each screen, the label of its second tab. That tab is opened first, because coming back
    // to the first could also happen by starting anew.
    constexpr std::pair<uint32_t, const char*> SecondTabs[] = {
        {SCENES::CampPossessionItem, "Materials"}, {SCENES::ZenbelStrengthen, "Level Limit"}, {SCENES::CharacterCustomize, "Symbol"}};
    for (const auto& [screen, tab] : SecondTabs) {
        play.GoTo(screen);
        play.Tap(tab);
        play.Wait(1);
        play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
        play.Wait(1);
        play.Back();
        play.Sees(tab);
        play.Wait(1);
        EXPECT_EQ(
            Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu)->bottomMenu->currentTabIndex,
            1)
            << tab;
    }
    play.Sees("Raise Symbols");
    // After all these visits the global menu must still open.
    play.Tap(UIElement::CommonGlobalMenu::Tog_uiMainmenu01_BtnMenu);
    play.Sees("HOME");
}

// The server turns it only when the player is back at the list.
TEST_F(SymbolScreens, ALateLockIsSeen) {
    Come({MakeSymbol(21, Knife, 1)});
    // The first round sets the lock and the second takes it off again, as the symbol is the same.
    for (uint32_t screen : {SCENES::SymbolPossession, SCENES::SymbolSale}) {
        play.GoTo(screen);
        play.Wait(0.5f);
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, FindKey(21));
        play.Wait(1);
        {
            // Lives only in this block. The answer is let through at its end, when the list is
            // already open again.
            Sample::Hold late(play.server, "/api/symbol/lock");
            play.Tap(UIElement::SymbolPossessionDetail::Btn_Window_BtnLock);
            ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
            play.Back();
            ASSERT_TRUE(play.Until([] { return List().IsOpen(); }));
        }
        play.Wait(1);
        const SceneObject* lock =
            UIElementGlobalManager::Instance().GetDuplicateElement(UIElement::IconSet::Img_uiItemSet01_Lock, FindKey(21)).GetSceneObject();
        // Compared with the symbol and not with a fixed value, as the right answer differs between
        // the two rounds.
        EXPECT_EQ(lock->IsActive(), Own(21)->userLock) << screen;
    }
}

// Also what has opened while the screen was changing.
TEST_F(SymbolScreens, TheBackKeyClosesWhatLiesOnTop) {
    Come({MakeSymbol(21, Knife, 1)});
    play.GoTo(SCENES::SymbolSale);
    play.Wait(0.5f);
    TapSymbol(21);
    play.Tap(UIElement::IconList::Btn_uiIconList_Departure);
    play.Sees("Sell these symbols");
    {
        // The sale's answer is held while the player leaves for the menu. It comes after the
        // block, so its dialog opens over a screen that did not ask for it.
        Sample::Hold late(play.server, "/api/symbol/sale");
        play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
        ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
        play.Back();  // to the team's menu
    }
    play.Sees("You received");
    play.IsAt(SCENES::CharacterCustomize);
    play.Wait(1);
    // This step may close only the dialog; the menu beneath must still be the current screen
    // afterwards.
    play.Back();
    play.SeesNot("You received");
    play.IsAt(SCENES::CharacterCustomize);
}
