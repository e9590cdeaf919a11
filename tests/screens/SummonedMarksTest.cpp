// The small marks on a summoning's result say the same as everywhere else.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "sample/Game.h"
#include "scenes/GachaResult.h"
#include "scenes/IconSet.h"
#include "screens/gacha/GachaData.h"
#include "screens/gacha/GachaRoot.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

using namespace Orvane;

// The scene has to be open, as what is found is used without a check. The copy picks one of
// several objects that share an element's id.
static bool IsOn(uint32_t sceneId, uint64_t element, int copy) {
    return Global::sceneController().FindSceneBase<UISceneBase>(sceneId)->GetObject(element, copy)->IsActive();
}

TEST(SummonedMarks, TellWhereASymbolIsWorthMore) {
    using namespace UIElement::IconSet;
    Play play({"Blank"});
    play.ComeHome();
    constexpr int32_t IronSword = 200000002, Oathkeeper = 200000015, LastWord = 200000016;
    const auto visit = std::make_shared<GachaRoot>();
    // The results are made by hand instead of drawn, so their order here is their place on the
    // screen: 0 has neither mark, 1 the Morva one, 2 the Ant one.
    for (int32_t id : {IronSword, Oathkeeper, LastWord}) {
        auto symbol = std::make_shared<NwoSymbol>();
        symbol->symbol_id = id;
        symbol->level = 1;
        visit->gachaData->gachaResults.push_back({{{.symbol = symbol}}});
    }
    visit->ChangeResultScene();
    play.IsAt(SCENES::GachaResult);
    play.Wait(1);
    play.Picture("summoned-marks");
    for (int place = 0; place < 3; ++place) {
        // The icons lie in a scene of their own. The key made of the result's scene and the place
        // finds the copy that belongs there.
        const int key = UIElement::Utility::ConvertToKey(SCENES::GachaResult, place);
        EXPECT_EQ(IsOn(SCENES::IconSet, Node_Marks_MorvaBonus, key), place == 1) << place;
        EXPECT_EQ(IsOn(SCENES::IconSet, Node_Marks_AntBonus, key), place == 2) << place;
    }
}

// The ten of the Book bring something besides, three times; a single one never does.
TEST(SummonedMarks, TellWhetherTheNextDrawBringsABonus) {
    using namespace UIElement::GachaResult;
    // Offers depend on the day, so the clock is set before anything is opened.
    Clock::StopAt(1'767'225'600 + 7 * 86400);
    Play play({"Blank"});
    // Set before coming home, so that the gems are there for both draws.
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(ITEMNUMERIC::CashPointFree, 700, gains); };
    play.ComeHome();
    constexpr uint32_t Book = 3;
    for (const char* button : {"Summon ×10", "Summon ×1"}) {
        GachaRoot::ChangeGachaScene(Book, SCENES::Home, false);
        play.IsAt(SCENES::GachaSelect);
        play.Tap(button);
        play.Tap("Confirm");
        play.Tap("Skip");
        play.IsAt(SCENES::GachaResult);
        play.Wait(6);
        // The button on the result is for drawing again, so its mark speaks of the next draw, not
        // of the one just shown.
        EXPECT_EQ(IsOn(SCENES::GachaResult, Img_Draw_IconBonus, 0), button == std::string("Summon ×10")) << button;
        play.Picture(button == std::string("Summon ×10") ? "bonus-ten" : "bonus-one");
    }
}
