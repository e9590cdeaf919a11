// From the team's menu to stronger characters, and back.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "sample/Player.h"
#include "scenes/CharacterCustomize.h"
#include "scenes/CharacterDetail.h"
#include "scenes/CharacterStrengthen.h"
#include "scenes/CharacterStrengthenLevelUp.h"
#include "scenes/IconSet.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "tables/Item.h"
#include "tables/Scenes.h"

using namespace Orvane;

namespace {

struct Raising : testing::Test {
    Play play{{"Blank"}};

    Raising() {
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            for (uint32_t item : {uint32_t(ITEMSTACK::StarScroll), 600001007u, uint32_t(ITEMSPECIAL::TypeSphere_Attack_L)}) mia.Give(item, 5, gains);
            mia.Give(Sample::Coins, 50000, gains);
            mia.Give(2110000300, 2, gains);
        };
        play.ComeHome();
    }
    void Look(const std::string& name) {
        play.Wait(1.2f);
        play.Picture(name);
    }
};

}  // namespace

TEST_F(Raising, TheTeamsMenuLeadsToAll) {
    play.GoTo(SCENES::CharacterCustomize);
    Look("team-party");
    for (const char* tab : {"Symbols", "Zenbel"}) {
        play.Tap(tab);
        Look(std::string("team-") + tab);
    }
    play.GoTo(SCENES::CharacterList);
    Look("characters");
    play.GoTo(SCENES::CharacterGoodBye);
    Look("good-bye");
    play.GoTo(SCENES::PresentBox);
    Look("presents");
}

TEST_F(Raising, EachPage) {
    play.GoTo(SCENES::CharacterStrengthen);
    Look("strengthen-choose");
    play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
    Look("strengthen-level");
    using namespace UIElement::CharacterStrengthen;
    play.Tap(Btn_BtnSet_BtnAbilityUp);
    Look("strengthen-ability");
    play.Tap(Btn_BtnSet_BtnPotentialUp);
    Look("strengthen-potential");
    play.Tap(Btn_BtnSet_BtnRarityUp);
    Look("strengthen-rarity");
}

TEST_F(Raising, TheDetail) {
    play.GoTo(SCENES::CharacterList);
    bool isOpen = false;
    CharacterDetailSceneScript::Open(Data::LocalData::Instance().characters.begin()->second, {.onOpened = [&] { isOpen = true; }});
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    using namespace UIElement::CharacterDetail;
    for (const auto& [tab, name] : {std::pair{Tog_Tabs_Status, "values"}, {Tog_Tabs_Skill, "skills"}, {Tog_Tabs_Info, "about"}, {Tog_Tabs_Morva, "morva"}, {Tog_Tabs_Destiny, "destiny"}}) {
        play.Tap(tab);
        Look(std::string("detail-") + name);
    }
}
