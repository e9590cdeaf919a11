// What the player can look up before a draw, and choose: chances, steps, chests, history, prizes.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "engine/ui/Controls.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "sample/Game.h"
#include "sample/Player.h"
#include "scenes/GachaChoiceConfirmDialog.h"
#include "scenes/GachaChoiceList.h"
#include "scenes/GachaHistory.h"
#include "scenes/GachaMenu.h"
#include "scenes/GachaRatio.h"
#include "screens/gacha/GachaChoiceListSceneScript.h"
#include "screens/gacha/GachaMenuSceneScript.h"
#include "screens/gacha/GachaRatioSceneScript.h"
#include "screens/gacha/GachaShortageDialogSceneScript.h"
#include "screens/gacha/GachaStepupInfoDialogSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Gacha.h"
#include "tables/Item.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

// Exercises the gacha dialogs in two ways. Some tests hand home-made buttons, steps or boxes
// straight to GachaRatios and read the pages it returns, with no dialog opened. The others drive
// screens through Play: they open the menu with Enter, or a dialog by its static call from the
// home screen, then look for words, take pictures and go back. Enter must run before ShowOffer,
// since it fills the offers that ShowOffer searches.
constexpr uint32_t SpringMirela = 10000201;

struct GachaDialogs : testing::Test {
    Play play{{"Blank"}};
    List<NwoGachaParam> offers;

    // Opens the menu over a blank scene and, apart from it, asks for the catalogue, so that a test
    // can pick an offer by its data instead of by its place on the screen.
    void Enter() {
        play.ComeHome();
        Global::networkManager().Connect(ApiGachaCatalog(), Owner::Nobody(),
                                         [this](ApiGachaCatalog& done) { offers = done.response->replace.gacha_list; });
        play.GoTo(SCENES::Blank);  // else the home screen's tiles lie over it
        Global::sceneController().LoadSceneAdditive(SCENES::GachaMenu);
        // The scene and the reply arrive independently, so it waits for both: a menu to hand an
        // offer to, and offers to search.
        ASSERT_TRUE(play.Until([this] { return GachaMenuSceneScript::Find() && !offers.empty(); }));
    }
    // Takes the first offer that fits and gives it to the open menu directly, with no banner
    // tapped. The buttons and the selected offer are set separately, so both calls are needed.
    void ShowOffer(const std::function<bool(const NwoGachaParam&)>& isMeant) {
        const auto offer = std::ranges::find_if(offers, isMeant);
        // With nothing found the iterator is the end, which must not be dereferenced below.
        ASSERT_NE(offer, offers.end());
        GachaMenuSceneScript::Find()->ApplyButtons(offer->button_list);
        GachaMenuSceneScript::Find()->UpdateGachaSelectParam(*offer);
        Look("summon-menu");
    }
    void Look(const std::string& name) {
        play.Wait(0.6f);
        play.Picture(name);
    }
};

// Each pair is a number of draws and the chance that holds for them. {9, "3.0"} and {1, "10.0"} of
// a total of 10 mean nine draws at 3.0 and one at 10.0. The text goes in without a percent sign;
// the page adds it.
NwoGachaButton MakeButton(int32_t total, std::vector<std::pair<int32_t, const char*>> chances) {
    NwoGachaButton button;
    button.total_count = total;
    for (const auto& [count, text] : chances) {
        NwoGachaRatioInfo& info = button.ratio_list.emplace_back();
        info.count = count;
        info.character = {{.rarelity = 5, .ratio_text = text}};
    }
    return button;
}

}  // namespace

TEST_F(GachaDialogs, NameWhatTheTenthDrawIsWorth) {
    const std::vector ten{MakeButton(10, {{9, "3.0"}, {1, "10.0"}})};
    // The page is copied out, because the object it belongs to is gone at the end of the
    // statement. With no pages, at(0) throws instead of reading past the end.
    const GachaRatios::Page page = GachaRatios::Of(ten, false).pages.at(0);
    // A heading and a cell with the same index belong together. The single better draw comes
    // before the other nine, although the button lists it last.
    EXPECT_EQ(page.headings[1] + ": " + page.rows.at(0).cells[1], "1 of 10: 10.0 %");
    EXPECT_EQ(page.headings[2] + ": " + page.rows.at(0).cells[2], "9 of 10: 3.0 %");
    const std::vector one{MakeButton(1, {{1, "2.0"}})};
    // Column 0 is for a button of one draw. Columns without a chance hold a dash, so the row keeps
    // its three cells.
    EXPECT_EQ(GachaRatios::Of(one, false).pages.at(0).rows.at(0).cells, (std::array<std::string, 3>{"2.0 %", "-", "-"}));
}

TEST_F(GachaDialogs, LeaveNoStepOut) {
    Map<std::string, List<NwoGachaButton>> steps;
    const List<NwoGachaButton> buttons{MakeButton(10, {{10, "3.0"}})};
    steps["1"] = buttons;
    steps["3"] = buttons;
    // Steps 1 and 3 are there but 2 is not, and the result is no page at all rather than two. Once
    // the gap is filled there are three, whatever the order in which the steps were added.
    EXPECT_TRUE(GachaRatios::OfSteps(steps, 1).pages.empty());
    steps["2"] = buttons;
    EXPECT_EQ(GachaRatios::OfSteps(steps, 1).pages.size(), 3u);
}

TEST_F(GachaDialogs, CountWhatAChestStillHolds) {
    NwoGachaBoxPrize box;
    for (int32_t left : {1, 0, 2}) box.character_list.push_back({.item_id = int32_t(SpringMirela), .quantity = left, .total = 2});
    // Two symbols left at their defaults: they get rows, but add nothing to the sum.
    box.soul_symbol_list.resize(2);
    box.item_list = {{.item_id = Sample::Coins, .quantity = 5, .total = 5}};
    const GachaRatios::Page page = GachaRatios::OfBoxes({box}).pages.at(0);
    // Three characters, two symbols and one item make six rows; a prize that has run out keeps its
    // row and is marked as gone.
    ASSERT_EQ(page.rows.size(), 6u);
    EXPECT_TRUE(!page.rows[0].isGone && page.rows[1].isGone);
    // Left are 1 + 0 + 2 characters and 5 coins, so 8; the totals are 2 + 2 + 2 + 5, so 11.
    EXPECT_NE(page.sum.find("8/11"), std::string::npos) << page.sum;
}

TEST_F(GachaDialogs, ShowTheChancesOfEachOffer) {
    using namespace UIElement::GachaMenu;
    namespace Ratio = UIElement::GachaRatio;
    Enter();
    // Name serves both as the picture's name and to pick out the stepped offer below. The last
    // case must rule out chests and steps, or it could pick the same offer as an earlier one.
    const struct {
        const char* name;
        std::function<bool(const NwoGachaParam&)> isMeant;
        const char* words;
    } cases[] = {
        {"rates-chest", [](const NwoGachaParam& one) { return !one.box_prize_list.empty(); }, "Prizes Left"},
        {"rates-steps", [](const NwoGachaParam& one) { return !one.step_info.step_dict.empty(); }, "Step 1/3"},
        {"rates", [](const NwoGachaParam& one) { return one.box_prize_list.empty() && one.step_info.step_dict.empty(); }, "of 10"},
    };
    for (const auto& one : cases) {
        ShowOffer(one.isMeant);
        play.Tap(Btn_BtnGachaUnder_BtnRatio);
        play.Sees(one.words);
        Look(one.name);
        // The name is a plain character pointer, so it is wrapped to compare the letters and not
        // the addresses.
        if (std::string_view(one.name) == "rates-steps") {
            play.Tap(Ratio::Btn_Btnset_ButtonPlus1Set);
            play.Sees("Step 2/3");
        }
        play.Back();
        // The dialog must be gone before the next turn gives the menu another offer and taps its
        // ratio button.
        play.SeesNot(one.words);
    }
}

TEST_F(GachaDialogs, SellEachTicketThatGoesWithGems) {
    using namespace UIElement::GachaMenu;
    using Item = ITEMCONSUMABLE;
    using Cost = GACHAENUMERATION;
    Enter();
    auto& menu = *GachaMenuSceneScript::Find();
    // The buttons go to the menu in order, the first to Ticket01 and the second to Ticket02. They
    // differ in cost type, and only the one that takes points and tickets may show its plus.
    menu.ApplyButtons({{.ticket_id = Item::StaminaHeal, .cost_type = Cost::CostTypeFreeCashPoint},
                       {.ticket_id = Item::StaminaHealHalf, .cost_type = Cost::CostTypeFreeCashPointAndTicket}});
    play.Frame();
    EXPECT_FALSE(menu.GetObject(Btn_Ticket01_BtnPlus)->IsActive());
    EXPECT_TRUE(menu.GetObject(Btn_Ticket02_BtnPlus)->IsActive());
}

TEST_F(GachaDialogs, TurnThePagesOfTheHistory) {
    using namespace UIElement::GachaMenu;
    std::vector<std::string> asked;
    Enter();
    // The handler notes each request as type and page, and answers type 1 with entries and any
    // other type with an empty list.
    play.server.Change([&](Sample::Game& game) {
        game.On<ApiGachaHistory>([&](auto*, const auto& request, auto& reply) {
            asked.push_back(std::to_string(request.history_type) + ":" + std::to_string(request.page_no));
            reply.replace.present = true;
            // 21 entries at 20 to a page need two pages, the second holding a single entry.
            // Requests count pages from 0 while the screen counts from 1, so "2/2" belongs to the
            // request "1:1".
            reply.replace.history_count = request.history_type == 1 ? 21 : 0;
            for (uint32_t i = 0; request.history_type == 1 && i < (request.page_no ? 1u : 20u); ++i)
                reply.replace.history_list.push_back({.history_id = i,
                                                      .item_id = i % 2 ? int32_t(Sample::HoneyCake) : int32_t(Sample::Coins),
                                                      .get_date = 1'767'225'600,
                                                      .num = 1});
        });
    });
    play.Tap(Btn_BtnGachaUnder_BtnHistory);
    play.Sees("1/2");
    Look("history");
    play.Tap("Last");
    play.Sees("2/2");
    play.Tap("Next");  // there is none
    play.Tap("Chest");
    play.Sees("Nothing yet.");
    // The exact list also shows what was not asked: Next on the last page sent nothing, and
    // changing to the chest began again at page 0.
    EXPECT_EQ(asked, (std::vector<std::string>{"1:0", "1:1", "2:0"}));
    play.Back();
    play.SeesNot("Summoning History");
}

TEST_F(GachaDialogs, LetThePlayerChooseOnce) {
    play.ComeHome();
    NwoGachaButton button;
    for (uint32_t unit : {SpringMirela, 10000300u, 10000600u}) {
        NwoCharacter& choice = button.specify_discharge_character_list.emplace_back();
        choice.char_id = int32_t(unit);
        choice.level = 1;
        choice.rarelity = 5;
    }
    std::vector<uint32_t> chosen;
    // The last argument is the ranking. It names the second of the three choices, so the place
    // tapped below tells whether ranked prizes are put first.
    GachaRoot::OpenGachaItemSelectDialog(button, [&](uint32_t id) { chosen.push_back(id); }, {10000300});
    play.Sees("Choose Your Prize");
    Look("choice");
    play.Tap(UIElement::GachaChoiceList::Node_RankIconset_IconSetPosition, 0);
    play.Sees("Summon for this prize?");
    Look("choice-confirm");
    // Returning closes only the question. The list stays open for a second tap, and the callback
    // must not have run.
    play.Tap(UIElement::GachaChoiceConfirmDialog::Btn_Dialog_BtnRETURN);
    play.SeesNot("Summon for this prize?");
    EXPECT_TRUE(chosen.empty());
    play.Tap(UIElement::GachaChoiceList::Node_RankIconset_IconSetPosition, 0);
    play.Tap(UIElement::GachaChoiceConfirmDialog::Btn_Dialog_BtnDECIDE);
    play.Until([&] { return !chosen.empty(); });
    play.SeesNot("Choose Your Prize");
    // One element means the callback ran once. It is 10000300, the ranked prize, and not the first
    // one added to the button.
    EXPECT_EQ(chosen, std::vector{10000300u});
}

// The ranking has fewer places than the server may name.
TEST_F(GachaDialogs, LetEveryPrizeBeChosen) {
    play.ComeHome();
    NwoGachaButton button;
    List<int32_t> ranking;
    for (const CHARACTER& unit : Accessor::Character) {
        // Takes the first five characters that have a base, and passes over the rest. Ranking and
        // choices get the same five, so no prize is there only as an unranked one.
        if (unit.baseId == 0 || ranking.size() == 5) continue;
        ranking.push_back(int32_t(unit.uid));
        button.specify_discharge_character_list.emplace_back().char_id = int32_t(unit.uid);
    }
    GachaRoot::OpenGachaItemSelectDialog(button, [](uint32_t) {}, ranking);
    play.Sees("Choose Your Prize");
    Look("choice-of-five");
    // Looks for an icon at each index from 0 to 4, so a prize without a place in the ranking must
    // still turn up in the list.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(IconSetSceneScript::Find()->FindIcon(SCENES::GachaChoiceList, i)) << i;
}

TEST_F(GachaDialogs, ShowThePrizesFromTheFirst) {
    using namespace UIElement::GachaChoiceList;
    play.ComeHome();
    NwoGachaButton button;
    for (const CHARACTER& unit : Accessor::Character)
        if (unit.baseId != 0) button.specify_discharge_character_list.emplace_back().char_id = int32_t(unit.uid);
    // The second opening is the real trial: the first was scrolled before it closed, and that
    // position must not come back.
    for (bool isAgain : {false, true}) {
        GachaRoot::OpenGachaItemSelectDialog(button, {}, {});
        play.Wait(1);
        const auto* view =
            GachaChoiceListSceneScript::FindOpen()->GetElement(ScrRect_uiGachaChoice01_ScrollView).GetComponent<ScrollRect>();
        // A vertical position near 1 is the start of the list.
        EXPECT_GT(view->GetNormalizedPosition().y, 0.9f) << isAgain;
        play.Drag(ScrRect_uiGachaChoice01_ScrollView, {0, 300});
        play.Wait(1);
        // Makes sure that the drag moved the list; otherwise the second opening would prove
        // nothing.
        EXPECT_LT(view->GetNormalizedPosition().y, 0.9f);
        play.Back();
        play.Wait(1);
    }
}

TEST_F(GachaDialogs, TellOfShortageAndOfTheNextStep) {
    play.ComeHome();
    // The 2 is the step and the 1 the round, as the words on the next line show.
    GachaStepupInfoDialogSceneScript::OpenDialog(SCENES::Home, "nowhere", 2, 1);
    play.Sees("Step 2 of round 1 is now open!");
    Look("next-step");
    play.Back();
    play.SeesNot("Step 2");
    GachaShortageDialogSceneScript::ShowDialog(SCENES::Home);
    play.Sees("You do not have enough gems.");
    Look("shortage");
    play.Back();
    play.SeesNot("You do not have");
}
