// Between a draw and its result: the book, its lights, and what comes out of them.
#include "scenes/GachaStaging.h"
#include "Play.h"
#include "StartDownloads.h"
#include "core/Global.h"
#include "core/MtRandom.h"
#include "core/SceneController.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/records/Unit.h"
#include "sample/Player.h"
#include "scenes/Event.h"
#include "scenes/GachaMenu.h"
#include "screens/gacha/GachaData.h"
#include "screens/gacha/GachaLights.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/gacha/GachaStagingSceneScript.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::GachaStaging;

namespace {

// Plays what follows a draw, from finished GachaData up to the moment GachaStagingSceneScript
// reports its end. The draws are made by hand with MakeUnit and MakeDraw, so the prizes and lights
// are known beforehand. GachaLights is tested alone, as a calculation; the other tests pass a draw
// to GachaRoot::ExecuteGachaStaging after coming home, then drag, tap, skip or just wait. Most go
// through the fixture's Draw and HasEnded.
constexpr int32_t Mirela = 10000201, Tamsin = 10000300, IronSword = 200000002;

// The production type is the prize's own light: 0 for N, 1 for R and 2 for the star. A prize names
// what it is by the pointer that is set: a character here, a symbol or an item in some tests
// below.
PrizeData MakeUnit(int32_t id, int32_t rarity, int32_t production, bool isNew = false) {
    auto unit = std::make_shared<NwoCharacter>();
    unit->char_id = id;
    unit->level = 1;
    unit->rarelity = rarity;
    return {.character = std::move(unit), .isNew = isNew, .productionType = production};
}

// "N5" is a normal light with a character of rarity 5 behind it; R and * are the brighter ones.
GachaData MakeDraw(std::string_view results, int32_t production = 0, int32_t bookColor = 0) {
    GachaData draw;
    // Each result takes three characters: light, digit, blank. "N3 R4 N5" has eight, so i is 0, 3
    // and 6, and the missing last blank does no harm. The light's place in "NR*" is its number.
    // The first result is Mirela and new, the others are Tamsin and not new, which decides what
    // gets announced. An empty string gives an empty draw.
    for (size_t i = 0; i + 1 < results.size(); i += 3)
        draw.gachaResults.push_back(
            {{MakeUnit(i ? Tamsin : Mirela, results[i + 1] - '0', int32_t(std::string_view("NR*").find(results[i])), i == 0)}});
    // This number belongs to the draw as a whole, apart from the production type of each prize.
    draw.productionType = production;
    draw.bookColor = bookColor;
    return draw;
}

}  // namespace

TEST(GachaLights, TellALittleTooMuch) {
    // Writes each light as two letters, first as it flies and then as it falls, so "N*" starts out
    // normal and turns into the brightest on the way.
    auto show = [](const GachaData& draw) {
        std::string shown;
        for (const auto& [flying, falling] : GachaLights(draw).lights)
            shown += std::string(shown.empty() ? "" : " ") + "NR*"[flying] + "NR*"[falling];
        return shown;
    };
    // The draw's two numbers can raise one light, and only for a rarity of 5: "N4" stays "NN" with
    // both set. With 2 and 0 the change shows only in the fall, with the book colour at 1 already
    // in flight, as "R5" becoming "**" shows.
    constexpr struct {
        const char* results;
        int32_t production, bookColor;
        const char* lights;
    } cases[] = {
        {"N3 R4 N5", 0, 0, "NN RR NN"},
        {"N3 N5 N5", 0, 1, "NN ** NN"},  // a rainbow book: the first high one is announced
        {"N3 N5 N5", 2, 0, "NN N* NN"},  // it only turns out on the way down
        {"*5 N5", 2, 1, "** NN"},        // there is one already
        {"N4", 2, 1, "NN"},
        {"R5", 2, 1, "**"},
    };
    for (const auto& one : cases) EXPECT_EQ(show(MakeDraw(one.results, one.production, one.bookColor)), one.lights) << one.results;
}

struct GachaStaging : testing::Test {
    Play play{{"Blank"}};

    // Comes home, starts the staging and checks that its scene is current in less than 1 of the
    // world's unscaled time. This is the game's own clock, so a slow machine does not count
    // against it.
    void Draw(GachaData draw) {
        play.ComeHome();
        GachaRoot::ExecuteGachaStaging(std::move(draw));
        const double asked = play.client->world.unscaledTime;
        // The result is not looked at here; if the scene does not come, the checks below fail.
        play.Until([] { return Global::sceneController().currentSceneId == SCENES::GachaStaging; });
        EXPECT_LT(play.client->world.unscaledTime - asked, 1) << "the first picture";
        play.IsAt(SCENES::GachaStaging);
    }
    // Waits for the end with a long limit, enough for a staging nobody hurries. The script's
    // function of the same name only tells the present state.
    bool HasEnded() {
        return play.Until([] { return GachaStagingSceneScript::HasEnded(); }, 3000);
    }
};

TEST_F(GachaStaging, IsDraggedOpenAndShowsEveryPrize) {
    Draw(MakeDraw("*5 N3 R4 N3 N3 N3 N3 N3 N3 N3", 2, 1));
    play.Sees("Drag to the left");
    play.Wait(0.6f);
    play.Picture("staging-closed");
    // A drag of 250 is too short: the book falls shut and the hint is back. The 360 further down
    // opens it, so the point of no return must stay between the two.
    play.Drag(EvTr_Canvas_Block, {-250, 0});
    play.Picture("staging-half");
    play.Wait(1);
    play.Sees("Drag to the left");  // it has fallen shut again
    play.Drag(EvTr_Canvas_Block, {-360, 0});
    for (int i = 0; i < 12; ++i) {
        play.Wait(0.3f);
        play.Picture("staging-lights" + std::to_string(i));
    }
    // Only the first prize of the draw is new, so these words belong to the brightest light.
    play.Sees("New character!");
    play.Picture("staging-new");
    play.Wait(0.5f);
    play.Picture("staging-stars");
    // Nothing is touched after the book has opened; the other nine prizes must pass by themselves.
    EXPECT_TRUE(HasEnded());
}

// Some have something to say when they come for the first time.
TEST_F(GachaStaging, LetsNewPeopleSpeak) {
    constexpr int32_t Hathra = 10000900;
    play.ComeHome();
    // Has to come between the home screen and the staging. Draw does both in one go, so its steps
    // are written out here.
    StartDownloads(play);
    GachaData draw;
    draw.gachaResults.push_back({{MakeUnit(Hathra, 4, 1, true)}});
    GachaRoot::ExecuteGachaStaging(std::move(draw));
    play.IsAt(SCENES::GachaStaging);
    // Skipping passes over the lights but not over a first meeting, whose words must still appear.
    // While they are shown the Skip button is gone.
    play.Tap("Skip");
    play.Sees("smells of moss");
    play.Wait(1);
    play.Picture("first-meeting");
    EXPECT_FALSE(play.Shows("Skip"));
    EXPECT_TRUE(play.Until([&] {
        // The button is looked up first, since it may not be there yet, or no longer. Each tap
        // moves the talk on until the staging can end.
        if (UIElementGlobalManager::Instance().GetElement(UIElement::Event::Btn_UIEventMain_BtnToushScreen))
            play.Tap(UIElement::Event::Btn_UIEventMain_BtnToushScreen);
        if (play.Shows("It talks slowly")) play.Picture("first-meeting-talk");
        return HasEnded();
    }));
}

// Out of a chest they come on its result. The hall is seen behind them, and nothing before them.
TEST_F(GachaStaging, LetsNewPeopleOutOfAChestSpeak) {
    constexpr int32_t Hathra = 10000900;
    play.ComeHome();
    StartDownloads(play);
    GachaData draw;
    // This flag is what sends the meeting to the result scene, so the staging scene is not waited
    // for here.
    draw.isBoxGacha = true;
    draw.gachaResults.push_back({{MakeUnit(Hathra, 4, 1, true)}});
    GachaRoot::ExecuteGachaStaging(std::move(draw));
    play.Sees("smells of moss");
    play.Wait(1);
    play.Picture("first-meeting-chest");
    EXPECT_TRUE(Global::sceneController().FindSceneBase(SCENES::GachaResult)->GetSceneObject()->GetChildren().front()->IsActive());
    // The menu from which a chest is drawn must be hidden, or it would lie over the meeting.
    EXPECT_FALSE(UIElementGlobalManager::Instance().GetElement(UIElement::GachaMenu::AnimGrp_uiGachaMenu01).GetSceneObject()->IsActive());
}

TEST_F(GachaStaging, TellsOfEachNewPrizeOfADraw) {
    GachaData draw = MakeDraw("R4");
    auto sword = std::make_shared<NwoSymbol>();
    sword->symbol_id = IronSword;
    sword->level = 1;
    // Added to the same result as the character, so one light brings two new prizes. Both must be
    // told of, one after the other, without another touch.
    draw.gachaResults[0].prizes.push_back({.symbol = std::move(sword), .isNew = true});
    Draw(std::move(draw));
    // A tap opens the book as well as a long drag does.
    play.Tap(EvTr_Canvas_Block);
    play.Sees("New character!");
    play.Wait(0.5f);
    play.Picture("staging-two-first");
    play.Sees("New weapon");
    play.Wait(0.4f);
    play.Picture("staging-two-second");
    EXPECT_TRUE(HasEnded());
}

// Nobody stands there before a weapon, nor whoever came last.
TEST_F(GachaStaging, ShowsInTheLightOnlyWhoComes) {
    GachaData draw = MakeDraw("R4 R4");
    auto sword = std::make_shared<NwoSymbol>();
    sword->symbol_id = IronSword;
    // Assigned, not added: the second result holds the weapon alone, so no character remains in it
    // to cast a silhouette.
    draw.gachaResults[1].prizes = {{.symbol = std::move(sword), .productionType = 1}};
    Draw(std::move(draw));
    play.Tap(EvTr_Canvas_Block);
    // The silhouette counts as seen only if its image exists, is enabled and is not fully
    // transparent; hiding it in any of these ways will do.
    auto isSeen = [] {
        const auto* silhouette = UIElementGlobalManager::Instance().GetElement(Img_uiGachaResult02_Silhouette).GetComponent<Image>();
        return silhouette && silhouette->IsEnabled() && silhouette->color.a > 0;
    };
    EXPECT_TRUE(play.Until(isSeen));
    EXPECT_TRUE(play.Until([&] { return !isSeen(); }));
    // The character has come and gone by now. This waits for whichever is first, another
    // silhouette or the end, and the line after it tells which it was: only the end is right.
    EXPECT_TRUE(play.Until([&] { return isSeen() || GachaStagingSceneScript::HasEnded(); }));
    EXPECT_FALSE(isSeen());
}

TEST_F(GachaStaging, CanBeHurriedAtEveryMoment) {
    Draw(MakeDraw("N3 *5 N3 N3 N3 N3 N3 N3 N3 N3", 2, 0));
    int touches = 0;
    // The loop allows 60 touches though only 30 pass, so a failure reports how many were needed.
    // For ten prizes that is three touches each.
    for (; touches < 60 && !GachaStagingSceneScript::HasEnded(); ++touches) {
        play.Tap(EvTr_Canvas_Block);
        play.Wait(0.1f);
    }
    EXPECT_LE(touches, 30);
    EXPECT_TRUE(HasEnded());
}

TEST_F(GachaStaging, IsSkippedByOneButton) {
    Draw(MakeDraw("N3 N3 N3"));
    play.Tap(Btn_uiGachaTouch_BtnSkip);
    // The limit is far below that of HasEnded, so one tap on Skip must do it, and a staging that
    // merely runs its course should not pass.
    EXPECT_TRUE(play.Until([] { return GachaStagingSceneScript::HasEnded(); }, 30));
}

// Whatever fingers do, in every order.
TEST(GachaStagingAtRandom, AlwaysEnds) {
    for (uint32_t seed : {1u, 2u, 3u}) {
        // The seeds are fixed, so a failing run can be repeated from the seed it prints.
        MtRandom random(seed);
        Play play({"Blank"});
        play.ComeHome();
        // The seeds 1, 2 and 3 give the pairs 1 and 1, 2 and 0, 0 and 1, so the book and the
        // lights differ from run to run.
        GachaData draw = MakeDraw("R5 *4 N3 N3", int32_t(seed % 3), int32_t(seed % 2));
        // Mixes the kinds of prizes: the second result holds a character and a new item, the third
        // only coins.
        draw.gachaResults[1].prizes.push_back({.item = std::make_shared<NwoItem>(Sample::MakeItem(Sample::HoneyCake, 3)), .isNew = true});
        draw.gachaResults[2].prizes = {{.item = std::make_shared<NwoItem>(Sample::MakeItem(Sample::Coins, 500))}};
        GachaRoot::ExecuteGachaStaging(std::move(draw));
        play.IsAt(SCENES::GachaStaging);
        for (int step = 0; step < 200 && !GachaStagingSceneScript::HasEnded(); ++step) {
            Input& input = GetInput(play.client->world);
            const Vector2 from{float(random.Range(0, 1100)), float(random.Range(0, 720))};
            input.FingerDown(0, from);
            play.Frames(random.Range(1, 4));
            // About half of the touches also move, sideways only and more to the left than to the
            // right, since that is the way the book opens.
            if (random.Range(0, 2)) input.FingerMove(0, from + Vector2{float(random.Range(-700, 300)), 0});
            play.Frames(random.Range(1, 30));
            input.FingerUp(0, from);
            play.Frames(random.Range(1, 10));
        }
        EXPECT_TRUE(GachaStagingSceneScript::HasEnded()) << seed;
    }
}

// Drawing apart, no frame of it takes long.
TEST_F(GachaStaging, TakesNoLongFrames) {
    Draw(MakeDraw("N3 *5 N3 N3 N3 N3 N3 N3 N3 N3", 2, 0));
    play.Tap(EvTr_Canvas_Block);
    double worst = 0;
    while (!GachaStagingSceneScript::HasEnded()) {
        const double before = Clock::RealSeconds();
        play.Frame();
        worst = std::max(worst, Clock::RealSeconds() - before);
        // Stands after the measurement, so that the time spent on replies is not counted as part
        // of a frame.
        play.Reply();
    }
    std::cout << "the longest frame of ten: " << worst * 1000 << " ms\n";
    EXPECT_LT(worst, 0.1);  // under the sanitizers, on a busy machine
}
