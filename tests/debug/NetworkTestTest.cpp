/*
 * Presses through the developers' network screen against the sample server, then checks how offers
 * and draws are written out. The first test follows the screen by the paths that the server was
 * asked for, and compares the player's uuid before, during and after. The other two need no game:
 * they fill in answers by hand and compare the lines that SummoningLines makes of them.
 */
#include "scenes/NetworkTest.h"
#include "Play.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "debug/SummoningLines.h"
#include "net/GlobalData.h"
#include "sample/Game.h"
#include "tables/Scenes.h"

namespace Orvane {

using namespace UIElement::NetworkTest;

// A new player's whole life, which leaves the developer's own as they were.
TEST(NetworkTest, AllInOneComesToItsEnd) {
    Play play({"CommonDialog"});
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.SignIn("Dev");
    play.KeepAccount();
    // Noted before the screen is opened, because the screen goes on as another player. The end of
    // the test expects this very uuid again.
    const std::string own = GlobalData::Instance().uuid;
    play.GoTo(SCENES::NetworkTest);
    play.IsAt(SCENES::NetworkTest);
    // Each press is made of what the one before has brought.
    std::vector<std::string> sent;
    // One button does it all: each press sends a batch of requests, known to be complete by the
    // path that comes last.
    for (const char* last : {"/api/home/notice", "/api/quest/battledata", "/api/raid/geteventinfo", "/api/gacha/catalog"}) {
        play.Tap(Btn_Menu_connectAllBtn);
        // The paths pile up over the presses. Right after a tap the last one is still that of the
        // press before, which differs from the one awaited, so the wait cannot end too early.
        EXPECT_TRUE(play.Until([&] {
            for (std::string& path : play.server.TakeRequests()) sent.push_back(std::move(path));
            return !sent.empty() && sent.back() == last;
        })) << last;
        // A request that has been sent is not yet answered, and the next press needs what the
        // answer brings.
        play.Wait(1);
    }
    play.Sees("シンボルリスト");
    play.Tap(Btn_RequestsContent_connectQuestStart);
    play.Sees("battle_id:");
    play.Tap(Btn_RequestsContent_connectQuestFinish);
    play.Sees("result_code : SUCCESS\nquest_list:");
    EXPECT_NE(GlobalData::Instance().uuid, own);
    play.Picture("NetworkTest");

    Global::transitionController().ChangeScene(SCENES::TestScenario);  // with another's things: not without the title
    play.IsAt(SCENES::Title);
    EXPECT_EQ(GlobalData::Instance().uuid, own);
}

TEST(NetworkTest, TellsWhatCanBeDrawn) {
    NwoGachaParam offer;
    offer.schedule_id = 1;
    offer.gacha_id = 2;
    offer.name = "Lamp";
    // Steps below this number are told as done (済), the others as still to come (未): with 2, the
    // first is done and the second is not.
    offer.step = 2;
    offer.step_info.present = true;
    // The key is told as the schedule's id, which is why 7 heads the two steps.
    offer.step_info.step_dict["7"] = {{.step = 1, .resource_name = "b1"}, {.step = 2, .resource_name = "b2"}};
    NwoGachaRatioInfo rates;
    rates.count = 1;
    // Ratios count millionths of a percent, so 70000000 is 70% and 3000000 is 3%. The ranks are
    // given here from low to high and expected from high to low.
    rates.character = {{.rarelity = 3, .ratio = 70000000}, {.rarelity = 5, .ratio = 3000000}};
    // 12345678 would be 12.345678%; the text rounds it to 12.34568.
    rates.character_list = {{.item_id = 10000201, .ratio = 12345678, .rarelity = 5, .flg_symbol = true}};
    NwoGachaButton button;
    button.gacha_button_id = 3;
    button.name = "Once";
    button.total_count = 10;
    button.ratio_list = {rates};
    offer.button_list = {button};
    // The heading for symbols is expected although no symbol is listed. "1/10" is made of the
    // count of the rates and the total count of the button.
    const std::vector<std::string> expected{
        "[1][2][Lamp",
        "\t[スケジュールID:7]",
        "\t[ステップ1回目][済][banner:b1]",
        "\t[ステップ2回目][未][banner:b2]",
        "\t[3]Once",
        "\t\t1/10",
        "\t\t\tキャラクタ★5[3%]",
        "\t\t\tキャラクタ★3[70%]",
        "\t\t\tキャラクタリスト",
        "\t\t\t\t[10000201][5][シンボル付]12.34568%]",
        "\t\t\tシンボルリスト",
    };
    EXPECT_EQ(SummoningLines::ListOffers({offer}), expected);
}

// The fourth of five is no character or symbol; the fifth is not among what came.
TEST(NetworkTest, TellsWhoWasDrawn) {
    NwoCharacter character;
    character.id = 11;
    character.char_id = 10000201;
    NwoSymbol symbol;
    symbol.user_symbol_id = 21;
    symbol.symbol_id = 200000001;
    // The draw of category 6 gives no line but keeps its number, so the symbol after it is the
    // third. The fourth names character 99, who is not among those handed over. Neither it nor the
    // fifth, which names symbol 21 once more, gives a line.
    const List<NwoGachaResult> draws{{.category = 21, .user_character_id = 11, .character_weapon_symbol_id = 21},
                                     {.category = 6},
                                     {.category = 3, .user_symbol_id = 21},
                                     {.category = 21, .user_character_id = 99},
                                     {.category = 3, .user_symbol_id = 21}};
    // The weapon symbol gets a line of its own below its character. The ids 11 and 21 are the
    // player's own; the long numbers beside them are looked up in the two lists.
    const std::vector<std::string> expected{"[1回目]:[キャラクタ][11][10000201]", "\t[おまけ][ウエポンシンボル][21][200000001]",
                                            "[3回目]:[ソウルシンボル][21][200000001]"};
    EXPECT_EQ(SummoningLines::ListDraws(draws, {character}, {symbol}), expected);
}

}  // namespace Orvane
