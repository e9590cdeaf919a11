// From the team's menu to stronger characters, and back.
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/api/Character.h"
#include "sample/Game.h"
#include "sample/Growth.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "scenes/CharacterCard.h"
#include "scenes/CharacterCustomize.h"
#include "scenes/CharacterDetail.h"
#include "scenes/CharacterStrengthen.h"
#include "scenes/CharacterStrengthenLevelUp.h"
#include "scenes/CharacterStrengthenPotentialUp.h"
#include "scenes/CharacterStrengthenRarityUp.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/FateBranch.h"
#include "scenes/FateBranchResultDialog.h"
#include "scenes/IconInfoDialog.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/ItemConfirmDialog.h"
#include "scenes/PlayerDetail.h"
#include "scenes/UpProductionTimeLine.h"
#include "screens/character/CharacterDetailSceneScript.h"
#include "screens/fate/FateBranchSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/growth/CharacterStrengthenSceneScript.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "screens/growth/UpProduction.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;

namespace {

// Leads the player through the screens of growth with two fixtures: one has the usual roster and
// some materials, the other a line whose three forms have all joined. Both set play.furnish before
// ComeHome, so the player has everything when the data is first loaded. Tests then tap through the
// lists or set the growth page's model directly, and compare what is shown with the player's own
// characters. The free helpers find elements by number and copy, and change rows of the tables.
UIElementObject Find(uint64_t element, int copy = Play::Original) {
    return UIElementGlobalManager::Instance().GetDuplicateElement(element, copy);
}
// An element that does not exist counts as unseen, so expecting false holds whether it is hidden
// or was never loaded.
bool IsSeen(uint64_t element, int copy = Play::Original) {
    const auto found = Find(element, copy);
    return found && found.GetSceneObject()->IsActive();
}

// The rows are copied, handed to the change by reference and put back as a whole, so a change may
// edit, add or remove rows.
template <template <class> class Table, class Record, class Change>
void ChangeRows(const Table<Record>& table, Change change) {
    std::vector<Record> rows(table.begin(), table.end());
    change(rows);
    SetRows(table, rows);
}

// Gives the player five of each material, money and two of one further item, and opens a branch of
// fate, before the game is loaded at home.
struct Raising : testing::Test {
    Play play{{"Blank"}};

    Raising() {
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            for (uint32_t item : {uint32_t(ITEMSTACK::StarScroll), 600001007u, uint32_t(ITEMSPECIAL::TypeSphere_Attack_L)})
                mia.Give(item, 5, gains);
            mia.Give(Sample::Coins, 50000, gains);
            mia.Give(2110000300, 2, gains);
            // The tests of the details and of the roads count on the hero having theirs open.
            Sample::OpenFateBranch(mia, Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7)));
        };
        play.ComeHome();
    }
    // Many scenes share the same icon element. The key made from scene and place says which of
    // them is meant, with place 0 as the first.
    void TapIcon(uint64_t icon, uint32_t sceneId, int place = 0) { play.Tap(icon, UIElement::Utility::ConvertToKey(sceneId, place)); }
    // A reference into the loaded scene, so it must not be kept beyond that scene.
    static const StrengthenModel& GetModel() {
        return Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen)->model;
    }
    // Returns the player's own character, not the model's unit. The two are separate objects:
    // after a rise the own one changes with the reply, the model's only when the rise has been
    // seen. It is null if the tap chose nobody.
    std::shared_ptr<Data::Character> ChooseFirst() {
        play.Tap(UIElement::CharacterStrengthen::Btn_uiManagementMenu01_CardContent);
        Look("strengthen-list");
        TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList);
        play.Wait(1);
        const auto unit = GetModel().unit;
        return unit ? Data::LocalData::Instance().GetOwnCharacter(unit->serverId) : nullptr;
    }
    // The wait lets movements end, so that the picture shows the screen at rest.
    void Look(const std::string& name) {
        play.Wait(1.2f);
        play.Picture(name);
    }
};

}  // namespace

TEST_F(Raising, TheTeamsMenuLeadsToAll) {
    play.GoTo(SCENES::CharacterCustomize);
    Look("team-party");
    for (const char* tab : {"Symbol", "Zenbel"}) {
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

TEST_F(Raising, TheMenuLeadsElsewhereFromTheDetails) {
    play.GoTo(SCENES::CharacterList);
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList);
    // Opening takes several frames. Leaving before it has finished would test another case than
    // leaving from open details.
    ASSERT_TRUE(play.Until([] {
        const auto* detail = Global::sceneController().FindSceneBase<CharacterDetailSceneScript>(SCENES::CharacterDetail);
        return detail && detail->IsOpened();
    }));
    play.GoTo(SCENES::Home);
    play.Wait(1);
}

TEST_F(Raising, TheDetailsLeadFromAListToTheRoads) {
    play.GoTo(SCENES::CharacterStrengthen);
    play.Tap(UIElement::CharacterStrengthen::Btn_uiManagementMenu01_CardContent);
    play.Wait(1);
    constexpr int Hero = 1;
    int place = 0;
    // FindIcon gives null behind the last icon, which ends the search if the hero is not there.
    // GetIf gives null for an icon that holds no character.
    while (IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::IconList, place)) {
        const auto* unit = GetIf<Data::Character>(icon->GetIcon(icon->currentViewType).GetData());
        if (unit && unit->serverId == Hero) break;
        ++place;
    }
    // In this list a tap chooses somebody, while a long press opens the details.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::IconList, place));
    play.Tap(UIElement::CharacterDetail::Tog_Tabs_Info);
    play.Tap(UIElement::CharacterDetail::Btn_InfoPage_BtnFate);
    play.IsAt(SCENES::FateBranch);
    play.Wait(1);
    // One step back leads from the roads to the growth page, although the way there went through a
    // list and the details.
    play.Back();
    play.IsAt(SCENES::CharacterStrengthen);
}

// Whoever chooses who will greet them is not led away: that list would cover the roads, and each screen after them.
TEST_F(Raising, TheProfilesListLeadsToNoRoads) {
    play.GoTo(SCENES::CharacterStrengthen);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(1);
    play.Tap(UIElement::PlayerDetail::Btn_FavoriteSet_chIconSet01);
    play.Sees("Who will greet you?");
    play.Wait(0.5f);
    // The search ends at server id 1 alone, so it counts on the hero being in this list.
    int place = 0;
    while (IconSetSceneScript::Find()->FindIcon(SCENES::IconList, place)->GetUnitIcon().characterData()->serverId != 1)
        ++place;  // the hero
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::IconList, place));
    play.Tap(UIElement::CharacterDetail::Tog_Tabs_Info);
    play.Wait(0.5f);
    // The same tab offers the button in the test above; here it must be hidden, since this list
    // belongs to the profile.
    EXPECT_FALSE(IsSeen(UIElement::CharacterDetail::Btn_InfoPage_BtnFate));
}

// The profile over the details of somebody in a list has a list of its own.
TEST_F(Raising, TheProfileOverDetailsGivesTheListBack) {
    play.GoTo(SCENES::CharacterStrengthen);
    play.Tap(UIElement::CharacterStrengthen::Btn_uiManagementMenu01_CardContent);
    play.Wait(1);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
    play.Wait(1);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(1);
    play.Tap(UIElement::PlayerDetail::Btn_FavoriteSet_chIconSet01);
    play.Sees("Who will greet you?");
    Look("profile-over-details");
    // The fourth place is tapped in the profile's list, not in the one for growth that still lies
    // below the details.
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, 3);
    play.Wait(1);
    // The layers come off in reverse: first the details with "Stats", then the list that asks who
    // will grow.
    for (const char* below : {"Stats", "Who will grow?"}) {
        play.Back();
        play.Sees(below);
        play.Wait(1);
    }
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList);
    play.Wait(1);
    // The tap must reach the growth page again. If the profile still had hold of the list, the
    // model would have no unit.
    EXPECT_TRUE(GetModel().unit);
}

// The first one in the list, after a touch of the empty card.
TEST_F(Raising, ShowsTheGainBeforeItsPrice) {
    using namespace UIElement::CharacterStrengthen;
    play.GoTo(SCENES::CharacterStrengthen);
    Look("strengthen-choose");
    // With nobody chosen the tab must ask for a character first.
    play.Tap(Btn_BtnSet_BtnAbilityUp);
    play.Wait(0.5f);
    play.Sees("Choose who will grow.");
    const auto unit = ChooseFirst();
    ASSERT_TRUE(unit);
    for (const auto& [button, name] :
         {std::pair{Btn_BtnSet_BtnAbilityUp, "ability"}, {Btn_BtnSet_BtnPotentialUp, "potential"}, {Btn_BtnSet_BtnRarityUp, "rarity"}}) {
        play.Tap(button);
        Look(std::string("strengthen-") + name);
    }
    play.Tap(Btn_BtnSet_BtnLevelUp);
    play.Wait(0.5f);
    const int32_t before = unit->level;
    // Each tap adds one of the first book, so two are planned.
    for (int i = 0; i < 2; ++i) TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::CharacterStrengthenLevelUp);
    Look("strengthen-level");
    play.Tap(UIElement::CharacterStrengthenLevelUp::Btn_Footer_BtnDECIDE);
    // The own character rises as soon as the reply is there, before the page shows anything of it.
    play.Until([&] { return unit->level > before; });
    // Another answer that arrives now must not refresh the page's model, or the new level would be
    // seen before its production.
    OwnProfile::Instance().onAnswer();  // a late one
    EXPECT_EQ(GetModel().unit->level, before) << "the rise is still to be seen";
    // The first picture catches the title on its way in, the second, 0.8 seconds later, the values
    // after the rise.
    play.Wait(0.4f);
    play.Picture("strengthen-success");
    play.Sees("Level Up!");
    play.Wait(0.8f);
    play.Picture("strengthen-risen");
    EXPECT_GT(unit->level, before);
    play.Tap(UIElement::UpProductionTimeLine::Btn_uicomUpProduction01_Touch);
    play.SeesNot("Level Up!");
    Look("strengthen-after");
}

TEST_F(Raising, ALateReplyPlaysNothingElsewhere) {
    play.GoTo(SCENES::CharacterStrengthen);
    const auto unit = ChooseFirst();
    ASSERT_TRUE(unit);
    const int32_t before = unit->level;
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::CharacterStrengthenLevelUp);
    // Holds back the reply to this path until End, so that the player can leave while the request
    // is under way.
    Sample::Hold late(play.server, "/api/character/levelup");
    play.Tap(UIElement::CharacterStrengthenLevelUp::Btn_Footer_BtnDECIDE);
    play.Until([&] { return late.HasCome(); });
    // The panel blocks the page during the request, so this tap must have no effect, while back
    // still works.
    play.Tap(UIElement::CharacterStrengthen::Btn_uiManagementBlockPanel_BlockPanel);  // it covers all else
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    late.End();
    play.Reply();
    play.Wait(1);
    play.SeesNot("Level Up!");
    // The rise itself counts although nobody saw it: the reply is applied, just without its
    // production.
    EXPECT_GT(unit->level, before);
}

TEST_F(Raising, WhoSaysGoodbyeLeavesGifts) {
    const auto& units = Data::LocalData::Instance().characters;
    const int before = units.Count();
    play.GoTo(SCENES::CharacterGoodBye);
    play.Wait(1);
    // With 8 characters the last place is 7.
    const int last = before - 1;  // those in parties come first, and stay
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, last);
    play.Tap("Depart");
    Look("good-bye-asks");
    play.Tap(UIElement::ItemConfirmDialog::Btn_Dialog_BtnAffirmationR02);
    // The count falls with the server's reply, so it is awaited, not read at once.
    EXPECT_TRUE(play.Until([&] { return units.Count() == before - 1; }));
    Look("good-bye-gifts");
}

TEST_F(Raising, TakesAnotherRoadAndBack) {
    using namespace UIElement::FateBranch;
    StartDownloads(play);
    play.GoTo(SCENES::FateBranch);
    Look("fate-list");
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, 2);  // the others' stories have not opened theirs
    Look("fate-roads");
    play.Tap(Btn_Roads_BtnChange);
    Look("fate-skills");
    auto* screen = Global::sceneController().FindSceneBase<FateBranchSceneScript>(SCENES::FateBranch);
    ASSERT_TRUE(screen && screen->unit);
    // Kept as a pointer of its own, so the server id stays at hand whatever the screen shows
    // later.
    const auto unit = screen->unit;
    const uint32_t before = unit->uid;
    // Copy 2 is the third form on the page.
    play.Tap(Btn_Form_BtnDecision, 2);
    Look("fate-asks");
    // Turning back from the question must leave everything as it was, so the same button works a
    // second time.
    play.Tap("Back");
    play.Wait(0.5f);
    play.Tap(Btn_Form_BtnDecision, 2);
    play.Sees("Take this road?");
    play.Wait(0.5f);
    play.Tap(UIElement::FateBranchResultDialog::Btn_CheckSet_BtnDECIDE);
    play.Sees("The road is chosen!");
    Look("fate-taken");
    // The road changes the uid but not the server id, so the character is looked up anew by the
    // latter.
    EXPECT_NE(Data::LocalData::Instance().GetOwnCharacter(unit->serverId)->uid, before);
    play.Tap(UIElement::FateBranchResultDialog::Btn_FinishSet_BtnCloses);
    Look("fate-after");
    // The production plays music of its own, and the screen's has to return after it.
    const auto music = SoundManager::Instance().GetCurrentBGM();
    EXPECT_TRUE(music && music->cueId == SOUNDCUE::BGM_bgm_system_10001) << "as before";
    play.Tap("Type Boost");
    Look("fate-boost");
    play.Tap("Roads");
    EXPECT_TRUE(IsSeen(Node_Form_Values, 0)) << "they come first again";
    play.Tap(Btn_Roads_BtnChange);
    // The button switches between values and skills. The next line then shows another character,
    // which must bring the values back.
    EXPECT_FALSE(IsSeen(Node_Form_Values, 0));
    screen->Show(std::next(Data::LocalData::Instance().characters.begin())->second);
    EXPECT_TRUE(IsSeen(Node_Form_Values, 1)) << "also for another character";
}

TEST_F(Raising, TheDetailBeginsAtTheTop) {
    using namespace UIElement::CharacterDetail;
    play.GoTo(SCENES::CharacterList);
    // The second pass matters most: the first has scrolled both lists down, and opening the
    // details again must not keep that place.
    for (const bool isSecond : {false, true}) {
        bool isOpen = false;
        CharacterDetailSceneScript::Open(Data::LocalData::Instance().characters.begin()->second, Owner::Nobody(),
                                         {.onOpened = [&] { isOpen = true; }});
        ASSERT_TRUE(play.Until([&] { return isOpen; }));
        for (const auto& [tab, list] :
             {std::pair{Tog_Tabs_Skill, ScrRect_SkillPage_ScrollView}, {Tog_Tabs_Morva, ScrRect_MorvaPage_Skills}}) {
            play.Tap(tab);
            play.Wait(1);
            const auto place = [&] { return Find(list).GetComponent<ScrollRect>()->GetNormalizedPosition().y; };
            // The normalized position is 1 at the top and 0 at the bottom, so more than 0.9 means
            // that nothing has been scrolled yet.
            EXPECT_GT(place(), 0.9f) << isSecond;
            play.Drag(list, {0, 300});
            play.Wait(1);
            EXPECT_LT(place(), 0.9f);
        }
        play.Back();
        play.Wait(1);
    }
}

TEST_F(Raising, TheDetail) {
    play.GoTo(SCENES::CharacterList);
    bool isOpen = false;
    CharacterDetailSceneScript::Open(Data::LocalData::Instance().characters.begin()->second, Owner::Nobody(),
                                     {.maxStatusButtonActive = true, .onOpened = [&] { isOpen = true; }});
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    using namespace UIElement::CharacterDetail;
    for (const auto& [tab, name] : {std::pair{Tog_Tabs_Status, "values"},
                                    {Tog_Tabs_Skill, "skills"},
                                    {Tog_Tabs_Info, "about"},
                                    {Tog_Tabs_Morva, "morva"},
                                    {Tog_Tabs_Destiny, "destiny"}}) {
        play.Tap(tab);
        Look(std::string("detail-") + name);
        // The button belongs to one tab. It must be there and nowhere else, which also checks that
        // each tab hides the page before it.
        EXPECT_EQ(IsSeen(Btn_InfoPage_BtnFate), tab == Tog_Tabs_Info) << "the hero's roads are open";
    }

    // The loop has ended on the destiny tab, and the switch to the highest values must lead back
    // to the page with the status.
    play.Tap(Tog_Window_Max);
    for (const uint64_t value : {TxtLabel_Level_Now, TxtLabel_Hp_Now})
        EXPECT_NE(play.Text(value).find("#FFD040"), std::string::npos) << "not in gold";
    EXPECT_TRUE(IsSeen(Node_Window_StatusPage)) << "it begins anew";
    Look("detail-highest");
    using namespace UIElement::CharacterCard;
    // Pairs each star on the page with its counterpart on the small card, since both have to show
    // the same rarity.
    const std::pair<uint64_t, uint64_t> stars[] = {
        {Img_Stars_Star4, SAtlas_Stars_Star4}, {Img_Stars_Star5, SAtlas_Stars_Star5}, {Img_Stars_Star6, SAtlas_Stars_Star6}};
    for (const auto& [star, onCard] : stars)
        EXPECT_EQ(IsSeen(star), IsSeen(onCard, UIElement::Utility::ConvertToKey(SCENES::CharacterDetail, 0)));

    // A long press on the card opens the whole picture.
    play.Hold(Btn_uiCharacterDetail01_CardContent, 1);
    play.Wait(0.5f);
    Input& input = GetInput(play.client->world);
    const Vector2 middle = GetScreen(play.client->world).size * 0.5f;
    // Finger 0 is left of the middle and finger 1 right of it, at the same distance.
    auto place = [&](int finger, float apart) { return middle + Vector2{finger ? apart : -apart, 0}; };
    for (int finger : {0, 1}) input.FingerDown(finger, place(finger, 50));
    // The fingers go from 50 to 50 + 50 * 10 = 550 on either side, eleven times as far apart, yet
    // the picture may grow to twice its size and no more.
    for (int step = 0; step <= 50; ++step) {
        play.Frame();
        for (int finger : {0, 1}) input.FingerMove(finger, place(finger, 50 + float(step) * 10));
    }
    // They are lifted where the last step left them, so that the end of the gesture moves nothing.
    for (int finger : {1, 0}) {
        play.Frame();
        input.FingerUp(finger, place(finger, 550));
    }
    play.Wait(0.5f);
    const SceneObject* picture = Find(Node_uiWholeImage_Picture).GetSceneObject();
    EXPECT_NEAR(picture->GetPlacement().scale.x, 2, 0.01f);
    const float before = picture->GetPosition().y;
    // The same element takes both: a drag moves the picture, a tap closes it. The later check of
    // IsActive depends on the tap.
    play.Drag(Btn_uiWholeImage_Close, {0, -150});
    Look("detail-whole");
    EXPECT_LT(picture->GetPosition().y, before - 50);
    play.Tap(Btn_uiWholeImage_Close);
    play.Wait(0.5f);
    EXPECT_FALSE(picture->IsActive());
}

TEST_F(Raising, TheDetailPromisesNothingOfRoadsToWhoeverHasNone) {
    using namespace UIElement::CharacterDetail;
    constexpr uint32_t PostRider = 10000300;
    bool isOpen = false;
    // Made by hand, not taken from the roster, so the player's own progress has no part in what
    // the details show.
    CharacterDetailSceneScript::Open(std::make_shared<Data::Character>(PostRider, 1, 1, 0), Owner::Nobody(),
                                     {.defaultMaxParameter = true, .onOpened = [&] { isOpen = true; }});
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    // Hidden altogether, for a value of nothing would still promise that there is something to
    // gain.
    for (const uint64_t promise : {Node_Bonus_Destiny, Node_Side_Boost}) EXPECT_FALSE(IsSeen(promise)) << promise;
    play.Tap(Tog_Tabs_Destiny);
    play.Sees("No destiny bonus");
    EXPECT_FALSE(play.Shows("different roads"));
}

// The list still covers the page when it changes.
TEST_F(Raising, EachPageOfTheRoadsKeepsItsTitle) {
    play.GoTo(SCENES::FateBranch);
    play.Wait(1);
    play.Tap("Type Boost");
    play.Wait(0.5f);
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, 2);
    // The list lies over the page while its character changes. The text must be the boost page's,
    // not the one that the roads would bring.
    play.Sees("Choose what to raise.");
}

// Also when the page was there before anybody had been chosen.
TEST_F(Raising, TheTypeBoostIsExplainedWithTheFirstCharacter) {
    // ~NoLessons sets each bit except 59, and ~TypeBoost each except 22. So lessons are not turned
    // off as a whole, and in the second word the type boost's is the one still to come.
    constexpr int64_t TypeBoost = int64_t(1) << 22, NoLessons = int64_t(1) << 59;
    Data::LocalData::Instance().UpdateTutorialProgress(~NoLessons);
    Data::LocalData::Instance().UpdateTutorialProgress2(~TypeBoost);
    // This comes after both words are set, so that the lessons start from them.
    Singleton<TutorialSystemManager>::Instance().Startup();
    play.GoTo(SCENES::FateBranch);
    play.Wait(1);
    play.Tap("Type Boost");
    play.Wait(0.5f);
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, 2);
    play.Sees("Spheres raise a character's type boost.");
}

// What the player had none of comes first.
TEST_F(Raising, GiftsAreListedAsTheServerTellsThem) {
    constexpr uint32_t Silver = 600000100, Gold = 600000101;
    play.server.Change([](Sample::Game& game) {
        // Replaces the sample server's answer. Seven silver come as an update of something held
        // and one gold as an insert, which puts the two kinds in separate parts of the reply.
        game.On<ApiCharacterGoodbye>([](Sample::Player*, const ApiCharacterGoodbye::Request&, ApiCharacterGoodbye::Response& reply) {
            reply.update.present = reply.insert.present = true;
            reply.update.item_list = {Sample::MakeItem(Silver, 7)};
            reply.insert.item_list = {Sample::MakeItem(Gold, 1)};
        });
    });
    play.GoTo(SCENES::CharacterGoodBye);
    play.Wait(1);
    TapIcon(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList, Data::LocalData::Instance().characters.Count() - 1);
    play.Tap("Depart");
    play.Wait(0.5f);
    play.Tap(UIElement::ItemConfirmDialog::Btn_Dialog_BtnAffirmationR02);
    play.Wait(1);
    std::vector<uint32_t> received;
    // Places without an icon or with something other than an item are left out, so a missing gift
    // makes the list shorter and fails the comparison.
    for (int i = 0; i < 2; ++i)
        if (IconSet* shown = IconSetSceneScript::Find()->FindIcon(SCENES::ItemConfirmDialog, i))
            if (const auto* item = GetIf<Data::DataItem>(shown->GetItemIcon().GetData())) received.push_back(item->itemId);
    // Gold was in the insert and so leads, though the update stands first in the reply.
    EXPECT_EQ(received, (std::vector{Gold, Silver}));
}

// Nobody meets a second one.
TEST_F(Raising, TheHeroIsPromisedNoDestinyBonus) {
    using namespace UIElement::CharacterDetail;
    bool isOpen = false;
    // The first of the player's characters is the hero.
    CharacterDetailSceneScript::Open(Data::LocalData::Instance().characters.begin()->second, Owner::Nobody(),
                                     {.defaultMaxParameter = true, .onOpened = [&] { isOpen = true; }});
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    EXPECT_FALSE(IsSeen(Node_Bonus_Destiny));
    play.Tap(Tog_Tabs_Destiny);
    play.Sees("No destiny bonus");
    EXPECT_FALSE(play.Shows("two copies"));
}

TEST_F(Raising, AHeldFormShowsThatForm) {
    const auto hero = Data::LocalData::Instance().characters.begin()->second;
    // The roads open with whoever is remembered here, which spares the way through the list. Both
    // the character's kind and the server id are set before the scene is entered.
    auto& left = *Data::LocalData::Instance().temporary;
    left.currentSelectedBiographyCharacterId = hero->baseId();
    left.currentSelectedBiographyCharacterUserId = hero->serverId;
    play.GoTo(SCENES::FateBranch);
    play.Tap("Type Boost");
    play.Wait(1);
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::FateBranchTypeBoostTop, 0));
    play.Wait(1);
    // The first form on the page is the one that the hero's row names as the first to evolve to.
    // The details must carry its epithet, not the hero's own.
    const uint32_t law = RowOrEmpty(Accessor::CharacterBase, hero->baseId()).evolutionToCharacterId1;
    EXPECT_EQ(play.Text(UIElement::CharacterDetail::TxtLabel_Window_Epithet), MessageUtility::GetCharacterAnotherName(law));
}

// --- A line whose three forms have all joined

namespace {

// Gives the player Law, Chaos and Root, three forms of one line, so that one can serve as material
// for another. Tests address them by server id and may set the growth page's model directly,
// without the list.
struct Forms : testing::Test {
    static constexpr uint32_t Line = 100001;
    static constexpr uint64_t UnitFace = UIElement::IconSet::Btn_uiIconSet01_uiUnitset01;
    // Server ids: Law is 901, Chaos 902 and Root 903.
    enum { Law = 901, Chaos, Root };
    Play play{{"Blank"}};

    Forms() {
        play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
            Join(mia, Law, CHARACTER::Rerirav_law, 1);
            Join(mia, Chaos, CHARACTER::Rerirav_chaos, 1);
            Join(mia, Root, CHARACTER::Rerirav, 2);
            auto& lines = mia.state.character_base_list;
            // An older entry for the line goes first, so that exactly one remains and lookups
            // cannot find the wrong one.
            std::erase_if(lines, [](const NwoCharacterBase& one) { return one.character_base_id == int32_t(Line); });
            lines.push_back({.character_base_id = int32_t(Line), .bond = 1, .destiny_bonus_level = 2, .destiny_bonus_status = 2});
            mia.Give(Sample::Coins, 100000, gains);
        };
        play.ComeHome();
    }
    // Adds the unit to the server's state directly, with an id chosen by the caller. lastUnit
    // moves along with it, so the ids should be given in rising order.
    static void Join(Sample::Player& mia, int32_t id, uint32_t kind, int32_t potential = 0) {
        NwoCharacter unit;
        unit.id = mia.lastUnit = id;
        unit.char_id = int32_t(kind);
        unit.rarelity = 3;
        unit.level = unit.ability = 1;
        unit.potential = potential;
        mia.state.char_list.push_back(unit);
    }
    static std::shared_ptr<Data::Character> Own(int32_t id) { return Data::LocalData::Instance().GetOwnCharacter(id); }
    // Enters the page, puts the character into the model and then chooses the tab, in this order
    // because the model belongs to the loaded scene. The reference is good for as long as that
    // scene exists.
    CharacterStrengthenSceneScript& Strengthen(int32_t id, uint64_t tab) {
        play.GoTo(SCENES::CharacterStrengthen);
        auto* screen = Global::sceneController().FindSceneBase<CharacterStrengthenSceneScript>(SCENES::CharacterStrengthen);
        screen->model.ChangeCharacter(Own(id).get());
        play.Tap(tab);
        play.Wait(0.5f);
        return *screen;
    }
    // Turns a server id into the key of its icon, in whatever order the list is sorted. The list
    // must be open; an id that is not in it gives the place behind the last one.
    static int PlaceInList(int32_t id) {
        const auto& items = Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)->currentModule()->items;
        const auto found = std::ranges::find_if(items, [id](const auto& one) {
            return GetIf<Data::Character>(one->data) && GetIf<Data::Character>(one->data)->serverId == id;
        });
        return UIElement::Utility::ConvertToKey(SCENES::IconList, int(found - items.begin()));
    }
};

}  // namespace

// Its look changes while the list still covers it.
TEST_F(Forms, WhatCanBeDecidedLooksLikeIt) {
    Strengthen(Law, UIElement::CharacterStrengthen::Btn_BtnSet_BtnPotentialUp);
    const UIElementObject decide =
        UIElementGlobalManager::Instance().GetElement(UIElement::CharacterStrengthenPotentialUp::Btn_Footer_BtnDECIDE);
    // Kept from before the choice, since both the state and the look of the button have to change.
    const auto dark = decide.GetComponent<Image>()->sprite;
    EXPECT_FALSE(decide.GetButton()->IsInteractable());
    play.Tap(UIElement::CharacterStrengthenPotentialUp::Btn_Material_Choose);
    play.Wait(1);
    // Root is another form of Law's line and so can be given as material.
    play.Tap(UnitFace, PlaceInList(Root));
    play.Wait(1);
    EXPECT_TRUE(decide.GetButton()->IsInteractable());
    EXPECT_NE(decide.GetComponent<Image>()->sprite, dark);
}

TEST_F(Forms, ABonusThatCameTooLateIsNotToldAtTheNextRise) {
    auto& screen = Strengthen(Law, UIElement::CharacterStrengthen::Btn_BtnSet_BtnPotentialUp);
    screen.model.SetPotentialMaterial({.character = Own(Root)});
    Sample::Hold late(play.server, "/api/character/potentialup");
    screen.Strengthen(Strengthening::Potential);
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Back();
    // The reply is let go only once the change of scene is running, so it arrives when the page
    // can no longer show it.
    EXPECT_TRUE(play.Until([] { return Global::sceneController().isChangeSceneRunning; }));
    late.End();
    play.Reply();
    play.IsAt(SCENES::CharacterCustomize);
    // Law began at 1, and Root brings its own 2 and itself: 1 + 2 + 1 = 4.
    EXPECT_EQ(Own(Law)->potential, 4);

    auto& again = Strengthen(Chaos, UIElement::CharacterStrengthen::Btn_BtnSet_BtnLevelUp);
    again.model.books.Change(0, 1);
    again.Strengthen(Strengthening::Level);
    // Expecting false here means waiting for the whole limit, which gives a leftover bonus time to
    // appear.
    EXPECT_FALSE(play.Until([&] { return play.Shows("Destiny bonus up!"); }));
    // Shows that the rise did take place, so the missing bonus is not due to a request that
    // failed.
    EXPECT_GT(Own(Chaos)->level, 1);
}

TEST_F(Forms, AClosedRoadLeadsToItsStory) {
    play.server.Change([&](Sample::Game& game) {
        Sample::Player& mia = game.players.back();
        NwoCharacterBase& line = *std::ranges::find(mia.state.character_base_list, int32_t(Line), &NwoCharacterBase::character_base_id);
        line.is_got_character = true;
        line.bond = 4;
        // The stories alone are put back as done. The quests of the characters stay undone, and so
        // the road stays closed though the bond has reached 4.
        mia.state.quest_list.clear();
        for (const QUEST& quest : Sample::Rows(Accessor::Quest))
            if (quest.questType == QUESTENUMERATION::TypeStory)
                mia.state.quest_list.push_back({.quest_id = int32_t(quest.uid), .state = QUESTENUMERATION::StatusClear, .clear_count = 1});
    });
    // The client loaded its data before the server's was changed, so it is told of the bond
    // separately.
    Data::LocalData::Instance().ApplyCharacterBase({.character_base_id = int32_t(Line), .bond = 4});
    play.GoTo(SCENES::Quest);
    play.GoTo(SCENES::FateBranch);
    play.Tap(UnitFace, PlaceInList(Root));
    play.Wait(1);
    play.Picture("fate-closed");
    play.Tap("Its story opens this road.");
    play.Wait(1);
    play.Picture("fate-open-asks");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.IsAt(SCENES::FriendSelect);
    play.Wait(2);
    play.Picture("fate-to-battle");
    EXPECT_FALSE(play.Shows("Error"));
    // The question must have chosen the quest of the line's first branch, not just any that leads
    // to FriendSelect.
    EXPECT_EQ(Data::LocalData::Instance().temporary->currentSelectedQuestId(),
              FateBranchUtility::GetBiographyQuestId(Line, FateBranchUtility::FirstBranch));
    play.Back();
    // From the choice of a friend the way leads back to the roads, where it began, with the road
    // still closed.
    play.IsAt(SCENES::FateBranch);
    play.Sees("Its story opens this road.");
}

// Linked lines share their stories, which lead both on.
TEST(LinkedRoads, LeadToTheStoryThatTheyShare) {
    Play play{{"Agreement"}};
    int32_t mirela = 0;
    play.furnish = [&mirela](Sample::Player& mia, Sample::Gains& gains) {
        // Gives the item that stands for the character; the server turns it into a unit, which is
        // then the last in the list.
        mia.Give(std::ranges::find(Accessor::ItemCharacter, uint32_t(CHARACTER::EP2_Mirela), &ITEMCHARACTER::characterId)->uid, 1, gains);
        mirela = mia.state.char_list.back().id;
        for (NwoCharacterBase& line : mia.state.character_base_list) line.bond = 4;
        mia.state.quest_list.clear();
        for (const QUEST& quest : Sample::Rows(Accessor::Quest))
            if (!quest.biographyBonusIndex)
                mia.state.quest_list.push_back({.quest_id = int32_t(quest.uid), .state = QUESTENUMERATION::StatusClear, .clear_count = 1});
    };
    play.ComeHome();
    // Filled in by the furnishing during ComeHome, so the id is known only from here on.
    Data::LocalData::Instance().temporary->currentSelectedBiographyCharacterUserId = mirela;
    play.GoTo(SCENES::FateBranch);
    play.Tap("Its story opens this road.");
    play.Sees("Go there now?");
}

// Its light comes after two seconds, whatever the voice says, and with the last step a road opens.
TEST_F(Forms, ABondShowsItsNewStep) {
    bool hasEnded = false, wasTold = false;
    size_t hearts = 0;
    const auto rerirav = std::make_shared<Data::Character>(uint32_t(CHARACTER::Rerirav), 1, 3, 0);
    PlayUpProduction({.viewType = UpProduction::BondLevelUp, .current = 3, .revised = 4, .character = rerirav}, Owner::Nobody(),
                     [&] { hasEnded = true; });
    // The condition also gathers what it sees: the greatest number of hearts lit at once, and
    // whether the road was told of. It ends with the production's own callback.
    EXPECT_TRUE(play.Until([&] {
        // Looks for four hearts, one more than expected, so that a fourth would be noticed.
        hearts = std::max(hearts, size_t(std::ranges::count_if(std::views::iota(0, 4), [](int i) {
                              const auto heart = UIElementGlobalManager::Instance().GetDuplicateElement(
                                  UIElement::UpProductionTimeLine::Img_Mark_Heart, i);
                              return heart && heart.GetSceneObject()->IsActive();
                          })));
        if (!wasTold && play.Shows("A road lies open!")) {
            wasTold = true;
            // A few frames more let the message settle before the picture. It is done once, as
            // wasTold is set before.
            play.Frames(20);
            play.Picture("road-open");
        }
        return hasEnded;
    }));
    EXPECT_EQ(hearts, 3u) << "the sheet has no more";
    EXPECT_TRUE(wasTold);
}

TEST_F(Forms, OneBonusIsSeenAfterTheOther) {
    std::vector<int> ends;
    std::set<int> seen;
    // Both are opened at once, so the second has to wait for the first. Each callback keeps its
    // own copy of the number, and ends then tells their order.
    for (int number : {1, 2})
        DestinyBonusProductionSceneScript::OpenDestinyBonusProduction(Line, number, 2, Owner::Nobody(),
                                                                      [&, number] { ends.push_back(number); });
    play.Until([&] {
        for (int number : {1, 2})
            if (play.Shows(std::to_string(number) + " > ")) seen.insert(number);
        return seen.size() == 2;
    });
    EXPECT_EQ(seen.size(), 2u);
    EXPECT_TRUE(play.Until([&] { return ends.size() == 2; }));
    // Equality also rules out that a callback ran twice or that the second came first.
    EXPECT_EQ(ends, (std::vector{1, 2}));
}

TEST_F(Forms, ThePageKnowsALockThatWasTurnedElsewhere) {
    auto& screen = Strengthen(Law, UIElement::CharacterStrengthen::Btn_BtnSet_BtnLevelUp);
    play.Tap(UIElement::CharacterStrengthen::Btn_uiManagementMenu01_ChangeBtn);
    play.Wait(1);
    // The lock is turned in the details over the list, while the growth page lies below with a
    // unit of its own.
    play.Hold(UnitFace, 1, PlaceInList(Law));
    play.Wait(1);
    play.Tap(UIElement::CharacterDetail::Btn_Window_Lock);
    // Awaited on the player's own character before going back, so that the page has something new
    // to take over.
    EXPECT_TRUE(play.Until([] { return Own(Law)->sellLock; }));
    play.Back();
    play.Wait(1);
    play.Back();
    play.Wait(1);
    EXPECT_EQ(Global::sceneController().currentSceneId, SCENES::CharacterStrengthen);
    // The model's unit is another object than the own one, so this holds only if the change was
    // passed on.
    EXPECT_TRUE(screen.model.unit->sellLock);
}

TEST_F(Forms, WhatCannotBePaidIsNotOffered) {
    using namespace UIElement::CharacterStrengthen;
    const auto canPress = [](uint64_t button) { return Find(button).GetButton()->IsInteractable(); };
    StrengthenModel& model = Strengthen(Law, Btn_BtnSet_BtnLevelUp).model;
    // Change gives back how many were really added; the 1 makes sure that there was a book to plan
    // with.
    ASSERT_EQ(model.books.Change(0, 1), 1);
    // The money is set to exactly the price of one book, the edge at which it is still enough.
    Data::LocalData::Instance().items[ItemId::Sulmet] =
        std::make_shared<Data::DataItem>(ItemId::Sulmet, model.GetCost(Strengthening::Level));
    for (const bool isEnough : {true, false}) {
        // The money was changed without the model's knowledge, so the page is told by hand to look
        // again.
        model.onChangePlan();
        EXPECT_EQ(canPress(UIElement::CharacterStrengthenLevelUp::Btn_Footer_BtnDECIDE), isEnough);
        // A second book raises the price above the money for the next pass, which must find the
        // button closed.
        model.books.Change(0, 1);
    }
    // The button cannot be used, but a tap on it still tells why.
    play.Tap(UIElement::CharacterStrengthenLevelUp::Btn_Footer_BtnDECIDE);
    play.Sees("This costs more Sulmet than you have.");
    play.Tap("Close");
    play.Wait(0.5f);

    // Law is at level 1, so a highest level of 1 leaves no level to be gained first. The next
    // rarity then lacks a list of needs, and this alone has to keep the button closed.
    ChangeRows(Accessor::CharacterRarelity, [](auto& rarities) {
        rarities[2].lvMax = 1;
        rarities[3].needItems = {};  // and so has no price at all
    });
    play.Tap(Btn_BtnSet_BtnRarityUp);
    play.Wait(0.5f);
    EXPECT_FALSE(canPress(UIElement::CharacterStrengthenRarityUp::Btn_Footer_BtnDECIDE));
}

TEST_F(Forms, AHeldMaterialTellsWhatItIs) {
    using namespace UIElement::CharacterStrengthen;
    auto& screen = Strengthen(Law, Btn_BtnSet_BtnAbilityUp);
    for (const auto& [tab, scene] : {std::pair{Btn_BtnSet_BtnAbilityUp, SCENES::CharacterStrengthenAbilityUp},
                                     {Btn_BtnSet_BtnRarityUp, SCENES::CharacterStrengthenRarityUp}}) {
        play.Tap(tab);
        play.Wait(0.5f);
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(scene, 0));
        play.Wait(0.5f);
        EXPECT_TRUE(IsSeen(UIElement::IconInfoDialog::Canvas_Dialog)) << scene;
        play.Back();
        play.Wait(0.5f);
    }
    play.Tap(Btn_BtnSet_BtnPotentialUp);
    play.Wait(0.5f);
    // A character as material, where the two tabs before had items: held, it must open the
    // character's details and not the dialog for items.
    screen.model.SetPotentialMaterial({.character = Own(Root)});
    play.Wait(0.5f);
    play.Hold(UnitFace, 1, UIElement::Utility::ConvertToKey(SCENES::CharacterStrengthenPotentialUp, 0));
    play.Wait(1);
    play.Picture("held-material");
    EXPECT_TRUE(IsSeen(UIElement::CharacterDetail::Canvas_uiCharacterDetail01));
    play.Back();
    play.Wait(1);
    play.Picture("held-material-after");
    // Looking at the details must not take the material out of the plan.
    EXPECT_TRUE(screen.model.material.validCharacter());
}

// Dolls come first in either order, and who is new stays marked until the player leaves.
TEST_F(Forms, MaterialsAreListedAsTheyMatter) {
    const std::vector dolls = {ItemId::PlatinumDoll, ItemId::LimitedDoll};
    for (const uint32_t doll : dolls) Data::LocalData::Instance().items[doll] = std::make_shared<Data::DataItem>(doll, 5);
    // Root can be given to Law and so is in the list, where it must carry the mark.
    Own(Root)->isNew = true;
    Strengthen(Law, UIElement::CharacterStrengthen::Btn_BtnSet_BtnPotentialUp);
    // Between the two openings the order is turned round. The dolls must still lead, in the same
    // sequence, and the mark for who is new must outlast closing the list.
    for (int opening = 0; opening < 2; ++opening) {
        play.Tap(UIElement::CharacterStrengthenPotentialUp::Btn_Material_Choose);
        play.Wait(1);
        EXPECT_TRUE(play.Shows("NEW")) << opening;
        EXPECT_FALSE(IsSeen(UIElement::IconSet::Img_uiItemSet01_Rarity, UIElement::Utility::ConvertToKey(SCENES::IconList, 0)))
            << "a doll has no stars";
        // Takes items from the front, two at most, and stops at the first entry that is none. A
        // character ahead of a doll would thus leave the result too short.
        std::vector<uint32_t> first;
        for (const auto& one : Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList)->currentModule()->items)
            if (const auto* item = GetIf<Data::DataItem>(one->data); item && first.size() < 2) first.push_back(item->itemId);
            else break;
        EXPECT_EQ(first, dolls) << opening;
        play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, 1, UIElement::Utility::ConvertToKey(SCENES::IconList, 0));
        ASSERT_TRUE(play.Until([] { return IsSeen(UIElement::IconInfoDialog::Canvas_Dialog); })) << "it tells what it is";
        play.Back();
        play.Wait(0.5f);
        play.Tap(UIElement::IconList::Btn_uiIconList_Order);
        play.Wait(0.5f);
        // The step back before this closed the dialog; this one closes the list, so that the next
        // pass can open it again.
        play.Back();
        play.Wait(1);
    }
}

// One that is another form of somebody, yet shares nothing with them.
TEST_F(Forms, AFurtherLineHasADestinyOfItsOwn) {
    constexpr uint32_t Further = 100007;
    ChangeRows(Accessor::CharacterBase, [&](auto& lines) {
        CHARACTERBASE& further = *std::ranges::find(lines, Further, &CHARACTERBASE::uid);
        further.relationType = 1;
        further.relatedBaseId = Line;
    });
    Data::LocalData& player = Data::LocalData::Instance();
    player.ApplyOwnCharacterByNetworkCharacterData({.id = 905, .char_id = int32_t(CHARACTER::Varozavev), .rarelity = 3, .level = 1});
    player.ApplyCharacterBase({.character_base_id = int32_t(Further), .bond = 1, .destiny_bonus_status = 1});
    std::string asked;
    // It listens without answering: the empty result leaves the reply to the sample server.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path == "/api/character/displayeddestinybonus") asked = body;
        return {};
    };
    play.GoTo(SCENES::CharacterList);
    bool isOpen = false;
    CharacterDetailSceneScript::Open(Own(905), Owner::Nobody(), {.onOpened = [&] { isOpen = true; }});
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    play.Wait(0.5f);
    play.Tap(UIElement::CharacterDetail::Tog_Tabs_Destiny);
    play.Wait(0.5f);
    // Opening the tab reports the bonus as seen, and the report must name 100007 itself, not
    // 100001, to which it is related.
    EXPECT_NE(asked.find(R"("character_base_id":100007)"), std::string::npos) << asked;
}

// Everybody learns from them as from books of their own element.
TEST_F(Raising, BooksForAllSayHowMuchTheyTeach) {
    for (uint32_t book : {ITEMCONSUMABLE::ExpTicketAllSmall, ITEMCONSUMABLE::ExpTicketAll, ITEMCONSUMABLE::ExpTicketAllLarge}) {
        StrengthenModel model;
        model.ChangeCharacter(Data::LocalData::Instance().characters.begin()->second.get());
        // The plan is written straight into the model, one book of one held, so GetExp gives what
        // a single book teaches and the player need not own it.
        model.books.entries = {{.itemId = book, .held = 1, .count = 1}};
        // The spaces on both sides keep a number from matching within a longer one, as 100 would
        // within 1000.
        EXPECT_NE(ItemUtility::GetItemDescription(book).find(" " + std::to_string(model.GetExp()) + " "), std::string::npos) << book;
    }
}
