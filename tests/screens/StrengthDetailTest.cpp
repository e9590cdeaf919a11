// Of what a party's strength is made.
#include "Play.h"
#include "scenes/StrengthDetailDialog.h"
#include "screens/ant/EvaluationDetailDialogSceneScript.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::StrengthDetailDialog;

// The total takes four parts: 10,000 + 5,000 + 2,000 + 1,000 = 18,000. The boost of 500 is no part
// of it, or 18,500 would stand there. The special strength also shows in the 11,000, which is
// 10,000 + 1,000, and a rate of 120 reads as the 20% above 100.
TEST(StrengthDetail, AddsUpTheParts) {
    Play play{{"Blank"}};
    play.ComeHome();
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog({.characterStrength = 10000,
                                                               .symbolStrength = 5000,
                                                               .symbolStrengthAntBoost = 500,
                                                               .zenbelStrength = 2000,
                                                               .specialStrength = 1000,
                                                               .antSpecialEffectRate = 120});
    play.Sees("18,000");
    play.Sees("11,000");
    play.Sees("20%");
    play.Wait(0.5f);
    play.Picture("strength");
    play.Back();
    play.SeesNot("18,000");
}

TEST(EvaluationDetail, TellsHowTheScoreCameAbout) {
    Play play{{"Blank"}};
    play.ComeHome();
    EvaluationDetail detail{.ownStrength = 12000, .enemyStrength = 11000, .byElement = {{{1500, 200}}}};
    detail.score = {.score = 43210,
                    .element_score_fire = 300,
                    .element_score_water = 40,
                    .survived_member_score = 500,
                    .survived_army_score = 100,
                    .survived_army = 3,
                    .battle_result = 4,
                    .win_count = 2,
                    .cource = 3};
    EvaluationDetailDialogSceneScript::OpenDialog(SCENES::Blank, detail);
    // The 340 points are the two element scores together, 300 + 40, while damage and healing come
    // from byElement and not from the score.
    for (const char* text : {"43,210 pt", "12,000", "340 pt", "1,500 damage, 200 healed"}) play.Sees(text);
    play.Wait(0.5f);
    play.Picture("evaluation");
    play.Back();
    play.SeesNot("43,210 pt");

    detail.score.battle_result = 6;  // lost: what survived counts for nothing, nor does a streak
    EvaluationDetailDialogSceneScript::OpenDialog(SCENES::Blank, detail);
    play.Sees("Defeat");
    play.SeesNot("in a row");
    // 600 would be 500 + 100, the scores of the surviving members and army. They stay set in the
    // record, as does win_count; battle_result is all that differs from the dialog above.
    play.SeesNot("600 pt");
}
