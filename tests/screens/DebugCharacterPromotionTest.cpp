#include "Play.h"
#include "scenes/DebugCharacterPromotion.h"
#include "tables/Scenes.h"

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
}
