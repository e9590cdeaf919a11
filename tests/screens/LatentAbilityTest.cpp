/*
 * Checks that a symbol names its level 10 ability from level 1 on, greyed in the text and left out
 * of its factors until that level is reached.
 */
#include "Play.h"
#include "data/Symbol.h"
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"

using namespace Orvane;

// What a symbol can only do later is promised from the start.
TEST(LatentAbility, IsPromisedAndKept) {
    Play play({"Blank"});
    play.ComeHome();
    constexpr uint32_t HeronLance = 200000004;
    for (int32_t level : {1, 5, 9, 10}) {
        const Data::Symbol lance(HeronLance, level);
        EXPECT_EQ(lance.HasLatentAbility(), level < 10) << level;
        EXPECT_EQ(lance.factors.size(), level < 10 ? 1u : 2u) << level;
        const std::string promise = "At level 10: agility +10%.";
        // At level 9 the promise still stands in grey tags, at 10 the same words stand bare.
        EXPECT_EQ(lance.abilityText(), "Attack +10%. " + (level < 10 ? "<color=#808080FF>" + promise + "</color>" : promise)) << level;
    }
    SymbolPossessionDetailSceneScript::Open(std::make_shared<Data::Symbol>(HeronLance, 5), Owner::Nobody(), {});
    play.Sees("Grows with its level");
}
