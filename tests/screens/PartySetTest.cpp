// The panels of party members, and the views that arrange a whole party of them.
#include "scenes/PartySet.h"
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "screens/party_set/PartyMemberIconView.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/party_set/PartyStrengthBox.h"
#include "screens/party_set/ResultCharacterSetSceneScript.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/Zenbel.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using namespace UIElement::PartySet;
using UIElement::MakeId, UIElement::Type;
using ViewType = PartySet::ViewType;

namespace {

// The layout text below repeats this number in its "scene 9006" line, and the id helpers build on
// it, so both have to change together.
constexpr uint32_t HostId = 9006;
// The number after each # is the index that the helpers below turn into an id. Place0 to Place7
// are Node#10 to Node#17, which lets a test reach a place by adding 10 to its index. The words
// after an AnimGrp are the commands the views are given by name, so renaming one here means
// renaming it in the constructors too.
const Play::Texts Host = {{"ExampleParty", R"(scene 9006 ExampleParty
Page  Canvas#0
  Ground  @background/camp fill
  // The next party takes the place of the one that goes.
  Parties  Node#0, AnimGrp#0  top 700x420+0+70 Move_L 0.2, Move_R 0.2
    Center  Node#1  fill ^Move_L toleft 0.2, ^Move_R toright 0.2
      View  Node#4, AnimGrp#1  fill To_Front 0.1, To_Inside 0.1, Priority 0.1
        Chaos  Node#6  bottom *x150
          Row  row gap:8 fill
            Place4  Node#14
            Place5  Node#15
            Place6  Node#16
            Place7  Node#17
        Law  Node#5  top *x260
          Row  row gap:8 fill
            Place0  Node#10
            Place1  Node#11
            Place2  Node#12
            Place3  Node#13
    Right  Node#2  fill ^Move_L fromright 0.2
    Left  Node#3  fill ^Move_R fromleft 0.2
  Zenbels  AnimGrp#2  top right 200x300+20+70 To_Front 0, To_Inside 0, Priority 0, Move_L vanish 0.1, Move_R vanish 0.1, In_L 0.1, In_R 0.1
    Law  Node#20  top 200x140
      Icon  Node#22  left 90x90
      Name  TxtLabel#0  right 100x40
    Chaos  Node#21  bottom 200x140
      Icon  Node#23  left 90x90
      Name  TxtLabel#1  right 100x40
  Small  Node#30, AnimGrp#3  bottom 640x200+0+10 To_Front 0.1, To_Inside 0.1, Push_In_Law 0, Push_In_Chaos 0, Priority 0.1
    Upper  Node#31, AnimGrp#4  top *x96 Law 0, Chaos 0
      Side  TxtLabel#2  left 90x40
      Icons  HLayout#0  row gap:8 right 530x96
    Lower  Node#32, AnimGrp#5  bottom *x96 Law 0, Chaos 0
      Side  TxtLabel#3  left 90x40
      Icons  HLayout#1  row gap:8 right 530x96
    Empty  Node#33  120x120 Law 0, Chaos 0
      Button  Btn#0  bare @frame/empty fill
  Strength  top left 250x200+20+70
    Number  TxtLabel#4, AnimGrp#6  top *x40 Basic 0, Special 0, Gray dim 0
    Boost  Node#40  hidden *x30
      Icon  Img#0, AnimGrp#7  @icon/speed left 30x30 Wait 0.8
      Count  TxtLabel#5  right 150x30
    Reward  Node#41  hidden *x30
      Text  TxtLabel#6  left 120x30
      Count  TxtLabel#7  right 100x30
      Special  Img#1  left 30x30
      Special2  Img#2  left 30x30
      Came  Img#3, AnimGrp#8  @icon/star right 30x30 Wait 0.8
    Rank  SAtlas#0  @none bottom 60x60
)"}};

// Elements are numbered per type, so Node(4) and Group(1) are different ids although the layout
// puts both on the one line named View.
constexpr uint64_t Node(uint32_t index) { return MakeId(HostId, Type::UINode, index); }
constexpr uint64_t Label(uint32_t index) { return MakeId(HostId, Type::TextLabel, index); }
// What the layout writes as AnimGrp is addressed by the type UIGroupContainer.
constexpr uint64_t Group(uint32_t index) { return MakeId(HostId, Type::UIGroupContainer, index); }

// Plays every role that the panels report to, and writes each call into one list, so a test can
// check both what was called and in which order.
struct ExamplePartySceneScript : UISceneBase, IPartySetClick, IUsingDetailPartySet {
    std::vector<std::string> heard;
    std::shared_ptr<Data::PartyMember> member;
    void OnClickPartySetPanel(int i) override { heard.push_back("unit " + std::to_string(i)); }
    void OnClickWeaponIcon(int i) override { heard.push_back("weapon " + std::to_string(i)); }
    void OnClickSoulIcon(int i) override { heard.push_back("soul " + std::to_string(i)); }
    // The index is ignored: whichever panel asks gets the same member, which is null until a test
    // sets it.
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int) override { return member; }
    // The comma first records the request and then returns true, which tells the caller that the
    // request was accepted.
    bool RequestOpenDetail(std::function<void()>) override { return heard.push_back("detail"), true; }
    void ClosedDetail() override {}
};
SCENE_SCRIPT(ExamplePartySceneScript);

// Ties one party view to the layout. The first four places, 10 to 13, belong to the law node 5,
// and the next four, 14 to 17, to the chaos node 6. The three commands are those written on
// AnimGrp#1.
struct ExampleMembers : PartyMemberBase {
    ExampleMembers(UISceneBase& scene, int duplicateId)
        : PartyMemberBase(scene, duplicateId,
                          {Group(1),
                           Node(5),
                           Node(6),
                           {{{Node(10), Node(11), Node(12), Node(13)}, {Node(14), Node(15), Node(16), Node(17)}}},
                           ViewType::EditParty},
                          {"To_Front", "To_Inside", "Priority"}) {}
};
// Slides whole parties: Group(0) carries Move_L and Move_R, while nodes 1, 2 and 3 are the centre,
// right and left places that a party stands in or comes from.
struct ExampleParties : PartyMemberControllerBase {
    explicit ExampleParties(UISceneBase& scene) : PartyMemberControllerBase(scene, {Group(0), Node(1), Node(2), Node(3)}) {}
    // Each call makes a new view and hands the given number on unchanged, so the base class
    // decides how views are numbered.
    std::shared_ptr<PartyMemberBase> CreateMember(int duplicateId) override {
        return std::make_shared<ExampleMembers>(*GetParent(), duplicateId);
    }
    // Lets a test compare which view is the current one before and after a slide, without taking a
    // share in its ownership.
    const PartyMemberBase* Current() const { return currentParty.get(); }
};

// Members are initialised in the order they are declared, and screen is looked up in the world
// that play holds, so play has to stay above it.
struct PartyPanels : testing::Test {
    Play play{{"ExampleParty"}, Host};
    ExamplePartySceneScript& screen = *play.client->world.FindComponent<ExamplePartySceneScript>();
    PartySetSceneScript* sets = nullptr;

    // Signs in before the panel scene is loaded, then names the screen for all three roles. The
    // second argument is the one that hears presses; the test of presses passes null there.
    PartyPanels() {
        play.SignIn();
        sets = &Load<PartySetSceneScript>(SCENES::PartySet);
        sets->SetInterface(&screen, &screen, &screen);
    }
    // Loading finishes through a callback that writes to a local variable, so the method runs the
    // game until that has happened and must not return earlier.
    template <class Script>
    Script& Load(uint32_t sceneId) {
        Script* found = nullptr;
        Borrow<Script>(sceneId, &screen, [&](Script& loaded) { found = &loaded; });
        EXPECT_TRUE(play.Until([&] { return found != nullptr; }));
        return *found;
    }
    // The index serves twice, as the panel's number and as its place: Add(3) makes panel 3 under
    // Node(13). The layout has places for 0 to 7.
    std::shared_ptr<PartySet> Add(int index, ViewType type = ViewType::EditParty) {
        return sets->Duplicate(index, screen.GetElement(Node(uint32_t(10 + index))), type);
    }
    static Data::PartyMember Member(uint32_t uid, int level = 45, int rarity = 4) {
        Data::PartyMember member;
        member.character = std::make_shared<Data::Character>(uid, level, rarity, 0);
        return member;
    }
    // An element without an object counts as not seen, so expecting false does not tell a hidden
    // element from an absent one.
    bool IsSeen(const PartySet& set, uint64_t element) const {
        const SceneObject* object = set.GetElement(element).GetSceneObject();
        return object && object->IsActive();
    }
    // Each seen star adds one, so the result lies between 0 and 6 whatever the rarity is.
    int CountStars(const PartySet& set) const {
        int count = 0;
        for (uint64_t star : {Img_Stars_Star1, Img_Stars_Star2, Img_Stars_Star3, Img_Stars_Star4, Img_Stars_Star5, Img_Stars_Star6})
            count += IsSeen(set, star);
        return count;
    }
};

}  // namespace

TEST_F(PartyPanels, ShowWhoStandsThere) {
    const auto set = Add(0);
    // Nothing has been set up yet, so this is the state in which a new panel starts.
    EXPECT_TRUE(IsSeen(*set, TxtLabel_uiPartySet01_EmptyText));
    // A rarity of 7 is more than the six stars of the panel; the check below expects all six to be
    // lit.
    Data::PartyMember member = Member(CHARACTER::EP2_Hero, 45, 7);
    // A weapon symbol and no soul symbol, so that one icon has to show while the other stays
    // hidden.
    member.weaponSymbol = std::make_shared<Data::Symbol>(200000003);
    set->SetupPartyMember(member);
    play.Sees(member.character->name());
    EXPECT_FALSE(IsSeen(*set, TxtLabel_uiPartySet01_EmptyText));
    // The second argument picks the panel by its number, and the trailing space belongs to the
    // expected text.
    EXPECT_EQ(play.Text(TxtLabel_Unit_Level, 0), "Lv.45 ");
    EXPECT_EQ(CountStars(*set), 6);
    EXPECT_TRUE(IsSeen(*set, SAtlas_Weapon_Icon));
    EXPECT_FALSE(IsSeen(*set, SAtlas_Soul_Icon));
    SceneObject* place = set->GetElement(Node_Window_Character).GetSceneObject();
    // The picture arrives some frames after the setup, as a child of this node, so it is waited
    // for and not checked at once.
    EXPECT_TRUE(play.Until([&] { return place->GetChildren().size() == 1; })) << "there is no picture";

    // Back and forth before any picture comes: the last one counts.
    set->SetupPartyMember(Member(CHARACTER::EP2_Heroine));
    set->SetupPartyMember(member);
    // Waiting for a count of one would not do here, as the first picture may already satisfy it. A
    // fixed number of frames gives a late second picture time to turn up.
    play.Frames(30);
    EXPECT_EQ(place->GetChildren().size(), 1u);

    // A slot may only remember who stood there, and still wear a symbol.
    std::swap(member.restoreCharacter, member.character);
    // After the swap the hero sits in restoreCharacter and the character is empty, while the
    // weapon symbol is untouched.
    set->SetupPartyMember(member);
    EXPECT_TRUE(IsSeen(*set, Img_uiPartySet01_Restore));
    EXPECT_FALSE(IsSeen(*set, TxtLabel_uiPartySet01_EmptyText));
    // The same member goes to a panel of another view type: where the editing panel shows the
    // restore mark, this one has to call the place empty.
    const auto support = Add(1, ViewType::FriendSelect);
    support->SetupPartyMember(member);
    EXPECT_TRUE(IsSeen(*support, TxtLabel_uiPartySet01_EmptyText)) << "nobody will fight there";
}

TEST_F(PartyPanels, SayWhatForbidsAndFavours) {
    const auto party = std::make_shared<Data::Party>();
    party->sides[0].memberData[0]->character = Member(CHARACTER::EP2_Hero).character;
    Global::localData().parties = {party};
    // Parties are counted from 1 here, as 0 stands for none, so 1 means the single party stored
    // just above, with the hero in its first place.
    GlobalData::Instance().using_party_number_rod_defence = 1;
    const auto attack = Add(0, ViewType::RodAttack), edit = Add(1);
    // Both panels get the same hero, which leaves the view type as the one difference behind the
    // results.
    for (const auto& set : {attack, edit}) set->SetupPartyMember(Member(CHARACTER::EP2_Hero));
    EXPECT_TRUE(IsSeen(*attack, Img_uiPartySet01_RodBan) && IsSeen(*attack, Img_uiPartySet01_Unavailable));
    EXPECT_FALSE(IsSeen(*edit, Img_uiPartySet01_RodBan)) << "it is no party for an attack";
    // The heroine is not in the defending party. The same panel is used again, so its setup has to
    // take away the marks that the hero left.
    attack->SetupPartyMember(Member(CHARACTER::EP2_Heroine));
    EXPECT_FALSE(IsSeen(*attack, Img_uiPartySet01_RodBan) || IsSeen(*attack, Img_uiPartySet01_Unavailable));
    GlobalData::Instance().using_party_number_rod_defence = 0;  // none
    // The hero is set up anew after the number changed, so the missing mark comes from there being
    // no defending party and not from the unit.
    attack->SetupPartyMember(Member(CHARACTER::EP2_Hero));
    EXPECT_FALSE(IsSeen(*attack, Img_uiPartySet01_RodBan));

    // The rule is reached in steps: the selected quest 1 names condition 1, which is about the
    // element and lists fire. A heroine of the air does not meet it.
    SetRows(Accessor::MatchCondition, {{.uid = 1, .conditions = {uint32_t(Element::Fire)}, .category = ENUMERATION::MatchCategoryElement}});
    SetRows(Accessor::Quest, {{.uid = 1, .ruleCondition = 1}});
    Global::localData().temporary->SetCurrentSelectedQuestId(1);
    const auto support = Add(3, ViewType::FriendSelect);
    for (const auto& set : {edit, support}) set->SetupPartyMember(Member(CHARACTER::EP2_Heroine));  // of the air
    EXPECT_TRUE(IsSeen(*edit, Img_uiPartySet01_RuleBan) && IsSeen(*support, Img_uiPartySet01_RuleBan));
    EXPECT_TRUE(IsSeen(*support, Img_uiPartySet01_Unavailable)) << "it will not fight";
    EXPECT_FALSE(IsSeen(*edit, Img_uiPartySet01_Unavailable)) << "it may still be exchanged";

    const auto preset = Add(2, ViewType::EditRaidPreset);
    preset->SetupPartyMember(Member(CHARACTER::EP2_Hero));
    // Has no character, just one to restore. Together with the untouched panel 5 it puts the
    // different kinds of empty place into the picture.
    Data::PartyMember gone;
    gone.restoreCharacter = Member(CHARACTER::EP2_Hero).character;
    const auto restored = Add(4), empty = Add(5);
    restored->SetupPartyMember(gone);
    play.Wait(0.5f);
    play.Picture("party-forbidden");
    // An empty member on a panel that was filled before: the empty mark and the cover have to
    // appear, and the weapon button has to go.
    preset->SetupPartyMember({});
    EXPECT_TRUE(IsSeen(*preset, Img_uiPartySet01_Empty) && IsSeen(*preset, Img_uiPartySet01_SymbolCover));
    EXPECT_FALSE(IsSeen(*preset, Btn_uiPartySet01_Weapon));
}

TEST_F(PartyPanels, LeadPressesToTheirScreen) {
    const auto set = Add(3);
    std::string direct;
    // A second way to hear of a press, straight from the panel. Events other than On are passed
    // over, and the tap below has to reach both this listener and the screen.
    set->onWeaponEvent.Add(&screen, [&](UIEventType type, UnitPanel& panel) {
        if (type == UIEventType::On) direct = "weapon of " + std::to_string(panel.duplicateId());
    });
    play.Tap(Btn_PartySetPool_uiPartySet01, 3);
    play.Tap(Btn_uiPartySet01_Weapon, 3);
    play.Tap(Btn_uiPartySet01_Soul, 3);
    EXPECT_EQ(screen.heard, (std::vector<std::string>{"unit 3", "weapon 3", "soul 3"}));
    EXPECT_EQ(direct, "weapon of 3");

    screen.heard.clear();
    // This member has a character to restore but no symbols. Holding the soul icon therefore has
    // nothing to open, while holding the panel itself still leads to the detail.
    screen.member = std::make_shared<Data::PartyMember>();
    screen.member->restoreCharacter = Member(CHARACTER::EP2_Hero).character;
    play.Hold(Btn_uiPartySet01_Soul, 1, 3);
    EXPECT_TRUE(screen.heard.empty()) << "there is no symbol to show";
    play.Hold(Btn_PartySetPool_uiPartySet01, 1, 3);
    EXPECT_EQ(screen.heard, (std::vector<std::string>{"detail"}));

    // Where nobody is chosen, a press shows who that is.
    screen.heard.clear();
    // Without a listener for presses, a plain tap has to do what a hold did above.
    sets->SetInterface(&screen, nullptr, &screen);
    play.Tap(Btn_PartySetPool_uiPartySet01, 3);
    EXPECT_EQ(screen.heard, (std::vector<std::string>{"detail"}));
    sets->SetInterface(&screen, &screen, &screen);

    // The next screen takes the number while the former one still has its panel.
    const auto next = Add(3);
    // Adding a second panel under number 3 takes the root away from the first, although the test
    // still holds that one.
    EXPECT_FALSE(set->GetRoot());
    // This goes by number and not through a panel, so it shows that 3 now leads to the new one.
    sets->SetupPartyMember(Member(CHARACTER::EP2_Hero), 3);
    EXPECT_TRUE(IsSeen(*next, Txt_Unit_Name));
    set->Release();
    EXPECT_TRUE(next->GetRoot()) << "a late release takes the new one away";

    // Here number and place are chosen apart: panel 2 goes under Node(14), and its root has to
    // become a direct child of that node.
    const auto results = Load<ResultCharacterSetSceneScript>(SCENES::ResultCharacterSet).Duplicate(2, screen.GetElement(Node(14)));
    EXPECT_EQ(results->GetRoot().GetSceneObject()->GetParent(), screen.GetObject(Node(14)));
}

TEST_F(PartyPanels, OfAWholePartySlideAndTurn) {
    const auto& parties = Global::localData().parties;
    ASSERT_GE(parties.size(), 2u);
    Data::Party first = *parties[0], second = *parties[0];
    const std::vector<uint32_t> units{CHARACTER::EP2_Hero, CHARACTER::EP2_Heroine, 10000300, 10000500, 10000400, 10000600,
                                      CHARACTER::Varozavev};
    // Four units to a side: i = 5 goes to side 1, place 1, with level 55 and rarity 6, and i = 6
    // to place 2 with level 65 and rarity 1. Seven units leave the last place of side 1 as it was
    // in the copied party.
    for (size_t i = 0; i < units.size(); ++i) *first.sides[i / 4].memberData[i % 4] = Member(units[i], int(10 * i + 5), int(i % 6 + 1));
    first.startingSideId = ArmyId::Chaos;
    *second.sides[0].memberData[0] = Member(10000800);
    second.startingSideId = ArmyId::Law;

    ExampleParties view(screen);
    view.Initialize();
    view.SetStartPartyMember(first);
    SceneObject* law = screen.GetObject(Node(5));
    // The layout lists Law after Chaos, so its index would be 1 if nothing had moved it. A later
    // sibling is drawn in front, hence 0 puts law behind.
    EXPECT_EQ(law->GetSiblingIndex(), 0) << "chaos begins, and stands in front";
    EXPECT_EQ(view.GetPartyMemberIndexFromDuplicateId(-94), 2);
    EXPECT_EQ(view.GetPartyMemberIndexFromDuplicateId(5), 0);
    play.Wait(0.5f);
    play.Picture("party-panels");

    int ends = 0;
    // Both calls could raise the same counter, yet exactly one end is awaited: asking for Neutral
    // must not count as a turn of its own.
    view.SwitchArmy(ArmyId::Neutral, [&] { ++ends; });
    view.SwitchArmy(ArmyId::Law, [&] { ++ends; });
    EXPECT_TRUE(view.IsOnChangeAnimation());
    EXPECT_TRUE(play.Until([&] { return ends == 1; }, 60));
    EXPECT_EQ(law->GetSiblingIndex(), 1);

    // Goes one way and back, then once more in the same direction, so a slide is also tried right
    // after one of its own kind.
    for (SlideType type : {SlideType::Add, SlideType::Sub, SlideType::Sub}) {
        const PartyMemberBase* before = view.Current();
        view.ChangeParty(type, second, [&] { ++ends; });
        // A slide lasts 0.2 in the layout, so a few frames in, the picture catches both parties on
        // their way. The counter stands at 1 after the turn above, which numbers the pictures 1, 2
        // and 3.
        play.Frames(4);
        play.Picture("party-slides" + std::to_string(ends));
        // Taken while the slide is still running, so the wait below ends with this slide and not
        // with an earlier one.
        const int told = ends;
        EXPECT_TRUE(play.Until([&] { return ends > told; }, 60));
        EXPECT_NE(view.Current(), before);
        EXPECT_FALSE(view.IsOnChangeAnimation());
        play.Sees(second.sides[0].memberData[0]->character->name());
        play.Frames(2);
        const SceneObject* root = view.Current()->GetRoot().GetSceneObject();
        // The view came in from the side, so its x has to match that of the node around all
        // parties, with a tolerance of 1.
        EXPECT_NEAR(root->GetPosition().x, screen.GetObject(Node(0))->GetPosition().x, 1) << "it stands in the middle";
    }
    play.Picture("party-slid");
    view.Release();
    play.SeesNot(second.sides[0].memberData[0]->character->name());
}

TEST_F(PartyPanels, HaveTheirZenbelAndASmallForm) {
    Data::Party party = *Global::localData().parties.at(0);
    party.startingSideId = ArmyId::Law;
    party.sides[0].zenbel = std::make_shared<Data::Zenbel>(Accessor::Zenbel.begin()->uid, 5);
    party.sides[1].zenbel = nullptr;
    // Replaces the whole side, so chaos has neither members nor a zenbel, and its name label is
    // expected to be empty.
    party.sides[1] = Data::Side(ArmyId::Chaos, 4);
    *party.sides[0].memberData[0] = Member(CHARACTER::EP2_Hero);
    PartyZenbelBase zenbels(screen, HostId, {Group(2), Node(20), Node(21), Label(0), Label(1), Node(22), Node(23)},
                            {"To_Front", "To_Inside", "Priority", "Move_R", "In_L", "Move_L", "In_R"});
    zenbels.SetZenbelData(&party);
    EXPECT_EQ(play.Text(Label(0)), party.sides[0].zenbel->name());
    EXPECT_EQ(play.Text(Label(1)), "");
    EXPECT_TRUE(play.Until([&] { return screen.GetObject(Node(22))->GetChildren().size() == 1; })) << "its icon comes with the pool";
    const auto next = std::make_shared<Data::Party>(party);
    // The swap is made in the copy: law loses its zenbel there and chaos gains it. The label of
    // law turning empty is then the sign that the new party is shown.
    std::swap(next->sides[0].zenbel, next->sides[1].zenbel);
    zenbels.ChangePartyZenbel(SlideType::Add, next);
    // The name changes in the course of the animation and not within the call, so it has to be
    // waited for.
    EXPECT_TRUE(play.Until([&] { return play.Text(Label(0)).empty(); }, 60));

    // The two names decide how the view turns: with commands it moves its rows, and with empty
    // names it stays in place and exchanges what the rows say. Everything else is the same for
    // both forms.
    auto make = [&](std::string toLaw, std::string toChaos) {
        auto view = std::make_shared<PartyMemberIconViewBase>(
            screen, -1,
            PartyMemberIconViewBase::PartyElement{Group(3), Group(4), Group(5), MakeId(HostId, Type::HorizontalLayoutGroup, 0),
                                                  MakeId(HostId, Type::HorizontalLayoutGroup, 1), Label(2), Label(3), Node(33),
                                                  MakeId(HostId, Type::CustomButton, 0)},
            PartyMemberIconViewBase::PartyAnimCommand{std::move(toLaw), std::move(toChaos), "Push_In_Law", "Push_In_Chaos", "Priority",
                                                      "Law", "Chaos"});
        view->Initialize();
        view->SetIconDisplayType(1);
        view->ChangePartyMember(party);
        return view;
    };
    const auto moving = make("To_Front", "To_Inside");
    // In the moving form, the side that begins is named in the upper row.
    EXPECT_EQ(play.Text(Label(2)), "Law");
    moving->SwitchArmy(ArmyId::Chaos, {}, false);
    EXPECT_TRUE(play.Until([&] { return !moving->IsOnArmyChangeAnimation(); }, 60));
    play.Picture("party-icons");
    // Both views are built on the same elements of the layout, so the first has to let go before
    // the second is made.
    moving->Release();
    const auto still = make("", "");
    EXPECT_EQ(play.Text(Label(3)), "Law") << "who begins stands below";
    still->SwitchArmy(ArmyId::Chaos, {}, false);
    // Read straight after the call, without running any frames: with no animation to play, the
    // labels have to change at once.
    EXPECT_EQ(play.Text(Label(3)), "Chaos");
}

TEST_F(PartyPanels, TellWhatAPartyIsWorth) {
    const Data::Party& party = *Global::localData().parties.at(0);
    // The ids that are not named here keep their defaults; the layout also has reward elements,
    // such as Label(6), that this box is not told about.
    const PartyStrengthBox box{.strengthNum = Label(4),
                               .boostPanel = Node(40),
                               .boostNum = Label(5),
                               .boostIcon = MakeId(HostId, Type::Image, 0),
                               .rewardPanel = Node(41),
                               .rewardNum = Label(7),
                               .rankIcon = MakeId(HostId, Type::SpriteAtlasScript, 0),
                               .rewardBonusType = PartyStrengthBox::RewardBonusType::AntCoinGainRate};
    const UIPartsBase parts(screen);
    // Replaces the whole list with one boost, so a second call does not add to the first. The end
    // date is the largest possible one, which keeps the boost from running out.
    auto showWith = [&](int32_t campaign) {
        NwoBoostInfo boost;
        boost.boost_category = 3;
        boost.end_date = INT64_MAX;
        boost.boost_effect_list = {{.boost_effect_category = 6, .magnification = campaign}};
        Global::playerStatus()->boostInfoList = {boost};
        box.Show(parts, party);
    };
    showWith(125);
    // The expected number comes from the party itself, so this checks how the strength is written,
    // with its commas, and not how it is worked out.
    EXPECT_EQ(play.Text(Label(4)), StringUtility::NumberToCommaSeparateString(party.GetPartyStrength(false)));
    // The magnification counts in tenths of a percent: 125 gives 12.5, and 120 below gives 12 with
    // no ".0" after it.
    EXPECT_EQ(play.Text(Label(7)), "+12.5%");
    showWith(120);
    EXPECT_EQ(play.Text(Label(7)), "+12%");
    // The panel starts hidden in the layout and stays so, although its number has been written;
    // the text alone does not tell whether a reward is on view.
    EXPECT_FALSE(screen.GetObject(Node(41))->IsActive());
}
