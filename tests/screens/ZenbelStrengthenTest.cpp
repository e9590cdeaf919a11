// How players raise their Zenbel.
#include "scenes/ZenbelStrengthen.h"
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/TutorialSystemManager.h"
#include "sample/Player.h"
#include "scenes/IconSet.h"
#include "scenes/PartyNameDialog.h"
#include "scenes/ZenbelAbilitySet.h"
#include "scenes/ZenbelAllocateSkillInfoDialog.h"
#include "scenes/ZenbelLevelReleaseInfoDialog.h"
#include "scenes/ZenbelResetSkillInfoDialog.h"
#include "scenes/ZenbelSetAbility.h"
#include "screens/zenbel/ZenbelStrengthenSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

using namespace Orvane;
using namespace UIElement::ZenbelStrengthen;

namespace {

// Raises a Zenbel on its screen in a played game and checks three things: what is shown, what the
// local data holds afterwards and what the server was asked. The constructor furnishes the sample
// player, Raise() walks to the screen with that Zenbel, and the tap helpers turn places into
// button keys. A test that wants other abilities sets grow before it calls Raise(). News of
// abilities stands in front after that entry, so the tests close it before they use the page. The
// last two tests go through tables and open no screen.
struct ZenbelStrengthen : testing::Test {
    // Ids of abilities. The same number is ability_id in the server's data and uid in the game's,
    // so both can be compared with these.
    static constexpr uint32_t Health = 1, Attack = 2, Bond = 13;
    Play play{{"Blank"}};
    // Called unconditionally at the end of furnishing, so the default is a function that does
    // nothing; an empty std::function would throw. It runs after the levels are set and may change
    // them too.
    std::function<void(NwoZenbel& soot)> grow = [](NwoZenbel&) {};

    ZenbelStrengthen() {
        play.furnish = [this](Sample::Player& mia, Sample::Gains& gains) {
            mia.Give(ITEMSPECIAL::ZenbelCandyCrescent, 99, gains);
            // The last of the list has to be the one with id 2, since the tests look for that id.
            // back() needs a list that is not empty.
            NwoZenbel& soot = mia.state.zenbel_list.back();
            soot.level = 12;
            soot.level_limit = 20;
            grow(soot);
        };
    }
    // Comes from somewhere that knows whom to raise.
    void Raise() {
        play.ComeHome();
        const auto soot = Data::LocalData::Instance().GetOwnZenbel(2);
        // The callback sets the Zenbel once the scene's script can be found; before the change of
        // scene Find() has no script to give.
        Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen, [soot] { Find()->zenbel = soot; });
        play.IsAt(SCENES::ZenbelStrengthen);
        // Drops what was asked on the way here, so that CountRequests() starts from this screen.
        play.server.TakeRequests();
    }
    static ZenbelStrengthenSceneScript* Find() {
        return Global::sceneController().FindSceneBase<ZenbelStrengthenSceneScript>(SCENES::ZenbelStrengthen);
    }
    // Looks the Zenbel up anew at each call, so a check after a reply reads the present data. It
    // may be called only once the player's data is there, as the result is dereferenced unchecked.
    static Data::Zenbel& Soot() { return *Data::LocalData::Instance().GetOwnZenbel(2); }
    void Look(const std::string& name) {
        play.Wait(1.2f);
        play.Picture(name);
    }
    // The key joins the scene with the place, counted from 0, which tells the icons of the list
    // from those of the page beneath.
    void TapIcon(uint32_t sceneId, int place) {
        play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, UIElement::Utility::ConvertToKey(sceneId, place));
    }
    // Places count through the whole pool: 1 is the second status ability, while 3 is already the
    // first item ability.
    void TapPlace(int place) {
        play.Tap(UIElement::ZenbelAbilitySet::Btn_AbilityPool_uiIconAbilitySet,
                 UIElement::Utility::ConvertToKey(SCENES::ZenbelStrengthen, place));
    }
    // Replies first, so that requests still under way are counted. It takes the whole list, so a
    // second call sees only what came since, even for another path.
    int CountRequests(std::string_view path) {
        play.Reply();
        return int(std::ranges::count(play.server.TakeRequests(), path));
    }
};

}  // namespace

TEST_F(ZenbelStrengthen, IsChosenFromTheTeamsMenu) {
    play.ComeHome();
    play.GoTo(SCENES::CharacterCustomize);
    play.Tap("Zenbel");
    play.Tap("Raise");
    play.IsAt(SCENES::ZenbelStrengthen);
    Look("zenbel-nobody");
    play.Tap("Level Limit");
    Look("zenbel-nobody-limit");
    play.Tap("Choose a Zenbel");
    Look("zenbel-list");
    TapIcon(SCENES::IconList, 0);
    play.Tap("Close");
    play.Sees("Soot");
    EXPECT_EQ(Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu)->bottomMenu->currentTabIndex,
              1);
    play.Tap(Btn_ZenbelContent_NameSet);
    play.Tap(UIElement::PartyNameDialog::Img_Dialog_NewName);
    play.Type("Cinder");
    Look("zenbel-name");
    play.Tap(UIElement::PartyNameDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Cinder");
    // Back goes to whatever stands in front, so the dialog for the name gets a second to leave.
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    play.Sees("Zenbel Room");
}

// First what is new, then what has risen; the server is told once.
TEST_F(ZenbelStrengthen, TellsWhatItHasLearnt) {
    grow = [](NwoZenbel& soot) {
        // Two kinds of news at once: Bond comes under the new abilities, Health under the risen
        // ones, from 200 to the 300 given here.
        soot.own_ability_list = {{.ability_id = Bond, .value = 5, .is_update = true},
                                 {.ability_id = Health, .value = 300, .is_update = true}};
    };
    Raise();
    play.Sees("New Ability!");
    Look("zenbel-new");
    // More news follows, so the way to the setting must not be offered yet.
    play.SeesNot("Set Up");
    EXPECT_EQ(CountRequests("/api/zenbel/alreadyreadability"), 1);
    play.Tap("Close");
    play.Sees("Ability Up!");
    play.Sees("200");
    play.Sees("300");
    Look("zenbel-up");
    play.Tap("Set Up");
    play.Sees("Cancel");
    // The first count emptied the list, so 0 means that neither the second dialog nor the tap on
    // it told the server again.
    EXPECT_EQ(CountRequests("/api/zenbel/alreadyreadability"), 0);
    Look("zenbel-set");
}

// The lesson comes before the news, and does not keep the player there.
TEST_F(ZenbelStrengthen, ExplainsItselfOnTheFirstVisit) {
    play.ComeHome();
    // The complement leaves these two bits clear and sets the others, so that this one lesson is
    // still due. A plain 1 is an int of 32 bits and cannot be shifted by 35.
    constexpr int64_t Points = int64_t(1) << 35, NoLessons = int64_t(1) << 59;
    Data::LocalData::Instance().UpdateTutorialProgress(~(Points | NoLessons));
    Singleton<TutorialSystemManager>::Instance().Startup();
    Global::transitionController().ChangeSceneForBackToCurrent(SCENES::ZenbelStrengthen,
                                                               [] { Find()->zenbel = Data::LocalData::Instance().GetOwnZenbel(2); });
    play.IsAt(SCENES::ZenbelStrengthen);
    play.Sees("Every level brings points.");
    Look("zenbel-lesson");
    play.SeesNot("New Ability!");
    play.Tap("Close");
    play.Sees("New Ability!");
    play.Tap("Close");
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::Home);
}

TEST_F(ZenbelStrengthen, PointsUnlockAbilities) {
    Raise();
    play.Tap("Close");  // what its levels have taught it
    // Ten points go to path 0, attack; the held finger gives path 1 as many as it gets in 1.2
    // seconds, and Auto spends the rest.
    for (int i = 0; i < 10; ++i) play.Tap(Btn_Path_Plus, 0);
    play.Hold(Btn_Path_Plus, 1.2f, 1);
    Look("zenbel-points");
    play.Tap(Btn_Path_Minus, 1);
    play.Tap("Auto");
    play.Tap(Btn_Panel_BtnDECIDE);
    Look("zenbel-points-ask");
    // Auto may add to the ten points, so only the beginning is compared: both "0 > 10" and "0 >
    // 14" would pass.
    EXPECT_TRUE(play.Text(UIElement::ZenbelAllocateSkillInfoDialog::TxtLabel_Path_Number, 0).starts_with("0 > 1"));
    play.Tap(UIElement::ZenbelAllocateSkillInfoDialog::Btn_Panel_BtnCANCEL);
    EXPECT_EQ(Soot().abilityPointAttack, 0);
    // No point is set again after the refusal, so the page must have kept the choice although
    // nothing was stored.
    play.Tap(Btn_Panel_BtnDECIDE);
    play.Tap(UIElement::ZenbelAllocateSkillInfoDialog::Btn_Panel_BtnDECIDE);
    play.Sees("New Ability!");
    EXPECT_GE(Soot().abilityPointAttack, 10);
    EXPECT_EQ(ZenbelStrengthenUtility::GetFreePoints(Soot()), 0);
    Look("zenbel-points-new");
    play.Tap("Close");

    play.Tap("Reset");
    Look("zenbel-reset-ask");
    play.Tap(UIElement::ZenbelResetSkillInfoDialog::Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([] { return Soot().abilityPointAttack == 0; }));
    EXPECT_EQ(ZenbelStrengthenUtility::GetFreePoints(Soot()), Soot().totalAbilityPoint);
    Look("zenbel-reset");
}

TEST_F(ZenbelStrengthen, SweetsLetItRiseHigher) {
    Raise();
    play.Tap("Close");
    play.Tap(Btn_Status_BtnSwitching);
    play.Tap("Level Limit");
    for (int i = 0; i < 2; ++i) TapIcon(SCENES::ZenbelStrengthen, 0);
    Look("zenbel-limit");
    EXPECT_TRUE(play.Shows("12 / 20"));
    // However long the finger stays, the choice stops at 40 of the 99 sweets, which take the limit
    // from 20 to 60.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 5, UIElement::Utility::ConvertToKey(SCENES::ZenbelStrengthen, 0));
    play.Sees("40/99");
    play.Tap(Btn_Page_BtnDECIDE);
    Look("zenbel-limit-ask");
    EXPECT_EQ(play.Text(UIElement::ZenbelLevelReleaseInfoDialog::TxtLabel_Limit_NumLvMax), "12 / 20");
    play.Tap(UIElement::ZenbelLevelReleaseInfoDialog::Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([] { return Soot().levelMax == 60; }));
    // 99 owned less the 40 chosen.
    EXPECT_EQ(ItemUtility::GetItemCount(ITEMSPECIAL::ZenbelCandyCrescent), 59);
    play.Wait(0.3f);
    play.Picture("zenbel-limit-done");
    play.Sees("The level limit is as high as it goes");
}

TEST_F(ZenbelStrengthen, WhatItWasBornWithIsNotLostByOneTouch) {
    namespace Page = UIElement::ZenbelSetAbility;
    Raise();
    play.Tap("Close");
    TapPlace(0);
    Look("zenbel-wears");
    const auto worn = [] { return Soot().abilities.statusAbilities.at(0).uid; };
    // Asserted, because the rest of the test means nothing unless the first place holds the inborn
    // ability.
    ASSERT_EQ(worn(), Attack);
    TapIcon(SCENES::ZenbelSetAbility, 0);  // the one that it has just learnt
    play.Tap(Page::Btn_Panel_BtnDECIDE);
    play.Sees("You will lose these abilities:");
    Look("zenbel-wears-ask");
    play.Tap(UIElement::ZenbelResetSkillInfoDialog::Btn_Dialog_BtnCANCEL);
    play.Wait(0.5f);
    play.Tap(Page::Btn_Panel_BtnCANCEL);
    EXPECT_EQ(CountRequests("/api/zenbel/setability"), 0);
    EXPECT_EQ(worn(), Attack);

    TapPlace(1);
    play.Wait(0.5f);
    TapIcon(SCENES::ZenbelSetAbility, 0);
    TapPlace(3);
    TapIcon(SCENES::ZenbelSetAbility, 0);
    Look("zenbel-kits");
    // Nothing is lost in places 1 and 3, so this goes through without the question that place 0
    // raised.
    play.Tap(Page::Btn_Panel_BtnDECIDE);
    EXPECT_TRUE(play.Until([] { return Soot().abilities.statusAbilities.at(1).uid == Bond; }));
    // Attack now stands in both lists: inborn in the first status place and here as an item
    // ability.
    EXPECT_EQ(Soot().abilities.itemAbilities.at(0).uid, Attack);
    play.Wait(0.3f);
    play.Picture("zenbel-wears-done");
    play.Tap(Btn_ZenbelContent_BtnExtension);
    Look("zenbel-explained");
}

// Another one ends the choice of abilities, under the list.
TEST_F(ZenbelStrengthen, TheTitleIsThatOfThePage) {
    Raise();
    play.Tap("Close");
    play.Tap(Btn_ZenbelContent_BtnSetting);
    play.Sees("Cancel");
    play.Tap(Btn_ZenbelContent_BtnChange);
    TapIcon(SCENES::IconList, 1);
    play.SeesNot("Cancel");
    play.Sees("Raise Zenbel");
}

TEST_F(ZenbelStrengthen, EachTreatTellsWhatItTeaches) {
    // insert() answers false in second for a text already there, so two treats with the same
    // description fail, and the uid names the later one.
    std::set<std::string> told;
    for (const ITEMZENBELABILITYKIT& treat : Accessor::ItemZenbelAbilityKit)
        EXPECT_TRUE(told.insert(ItemUtility::GetItemDescription(treat.uid)).second) << treat.uid;
}

// Else nobody could ever know everything.
TEST_F(ZenbelStrengthen, PointsSufficeForAllAbilities) {
    for (const ZENBEL& row : Accessor::Zenbel) {
        const Data::Zenbel zenbel(row.uid);
        int needed = 0;
        // The last threshold of a path is taken as its whole price, so thresholds must rise and
        // count from zero, and a path without one would break back(). The prices of the paths are
        // then added up.
        for (const ZenbelPath path : SkillPointPaths)
            needed += int(ZenbelStrengthenUtility::GetThresholds(zenbel, path).back().required_point);
        EXPECT_LE(needed, ZenbelStrengthenUtility::GetTotalPoints(Data::Zenbel::LevelLimit())) << zenbel.name();
    }
}
