// Of what a party's strength is made.
#include "Play.h"
#include "scenes/StrengthDetailDialog.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"

using namespace Orvane;
using namespace UIElement::StrengthDetailDialog;

TEST(StrengthDetail, AddsUpTheParts) {
    Play play{{"Blank"}};
    play.ComeHome();
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog(
        {.characterStrength = 10000, .symbolStrength = 5000, .symbolStrengthAntBoost = 500, .zenbelStrength = 2000, .specialStrength = 1000, .antSpecialEffectRate = 120});
    play.Sees("18,000");
    play.Sees("11,000");
    play.Sees("20%");
    play.Wait(0.5f);
    play.Picture("strength");
    play.Back();
    play.SeesNot("18,000");
}
