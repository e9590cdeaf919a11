// What a Zenbel can do stands in small pictures, of which several are alike.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "sample/Player.h"
#include "scenes/IconSet.h"
#include "scenes/ZenbelAbilitySet.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/ZenbelAbility.h"

using namespace Orvane;

// Makes sure that abilities can be told apart by picture and caption together. It first goes
// through the whole table of abilities, then gives a Zenbel two that differ by their caption, puts
// one into a place on the strengthening screen, and reads the caption in both spots where it
// appears.
TEST(AbilityCaptions, TellApartWhatLooksAlike) {
    using UIElement::Utility::ConvertToKey;
    constexpr uint32_t FireNose = 8, WaterNose = 9;
    Play play({"Blank"});
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        mia.state.zenbel_list.back().own_ability_list = {{.ability_id = FireNose, .value = 5}, {.ability_id = WaterNose, .value = 5}};
    };
    play.ComeHome();
    // A picture may come twice, but not with the same caption: emplace reports false for a pair
    // already in the set, and the failure names the ability.
    std::set<std::pair<std::string, int32_t>> looks;
    for (const ZENBELABILITYBASE& ability : Accessor::ZenbelAbilityBase) {
        const ZENBELABILITYICON icon = Accessor::ZenbelAbilityIcon[uint32_t(ability.thumbnailId)];
        EXPECT_TRUE(looks.emplace(icon.iconSpriteName, icon.iconOverlayText).second) << ability.uid;
    }

    const auto find = [] { return Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen); };
    // The callback hands the screen its Zenbel during the change of scene, before anything is
    // tapped.
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen,
                                                               [=] { find()->zenbel = Data::LocalData::Instance().GetOwnZenbel(2); });
    play.IsAt(SCENES::ZenbelStrengthen);
    // The same elements appear several times on these screens, so a key made of scene and index
    // picks the one meant.
    const int place = ConvertToKey(SCENES::ZenbelStrengthen, 1), icon = ConvertToKey(SCENES::ZenbelSetAbility, 6);
    play.Tap(UIElement::ZenbelAbilitySet::Btn_AbilityPool_uiIconAbilitySet, place);
    play.Wait(0.5f);
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, icon);
    play.Wait(1);
    play.Picture("ability-captions");
    EXPECT_EQ(play.Text(UIElement::IconSet::TxtLabel_AbilityOver_AbilityOverText, icon), "Fire");
    EXPECT_EQ(play.Text(UIElement::ZenbelAbilitySet::TxtLabel_Icon01_TextHeading, place), "Fire");
}
