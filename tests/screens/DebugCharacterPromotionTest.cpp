/*
 * Walks through a tool screen that stages a character's promotion. Its Home button must lead home,
 * a typed number moves a figure, and Start plays the promotion, whose stars are compared with Max
 * as it stands at first and after a tap on it.
 */
#include "scenes/DebugCharacterPromotion.h"
#include "Play.h"
#include "scenes/CharacterDetail.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::DebugCharacterPromotion;

TEST(DebugCharacterPromotion, MovesItsFiguresAndPlaysTheIntroduction) {
    Play play({"Blank"});
    play.ComeHome();
    play.GoTo(SCENES::DebugCharacterPromotion);
    play.Tap(Btn_Menu_Home);
    play.IsAt(SCENES::Home);
    play.GoTo(SCENES::DebugCharacterPromotion);
    play.Tap(Btn_Content_ItemNode, 0);
    auto type = [&](uint64_t field, const char* text) {
        play.Tap(field);
        play.Type(text);
    };
    type(Img_SafeAreaPanel_centerX, "7");
    play.Picture("promotion-tool");
    play.Tap(Btn_Menu_Start);
    play.IsAt(SCENES::CharacterPromotion);
    play.Wait(2);
    play.Picture("promotion");

    using namespace UIElement::CharacterDetail;
    // A star whose screen is not there yet counts as not seen, so Until can ask from the start.
    const auto isSeen = [](uint64_t star) {
        const auto found = UIElementGlobalManager::Instance().GetElement(star);
        return found && found.GetSceneObject()->IsActive();
    };
    EXPECT_TRUE(play.Until([&] { return isSeen(Img_Stars_Star6); })) << "the highest that they can reach";
    play.Wait(1);
    play.Tap(Tog_Window_Max);
    // Star 3 lit with star 4 dark pins the number at three.
    EXPECT_TRUE(isSeen(Img_Stars_Star3) && !isSeen(Img_Stars_Star4)) << "what they begin with";
}
