// The cards that screens copy to their places.
#include "Play.h"
#include "TableRows.h"
#include "data/Character.h"
#include "data/GranSkill.h"
#include "data/LocalData.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/World.h"
#include "scenes/CharacterCard.h"
#include "scenes/SimpleSkillDetail.h"
#include "scenes/SkillDetail.h"
#include "scenes/SkillDetailDialog.h"
#include "scenes/SymbolCard.h"
#include "screens/ant/BonusCard.h"
#include "screens/character/CharacterCard.h"
#include "screens/character/SimpleSkillDetail.h"
#include "screens/character/SkillDetail.h"
#include "screens/rod/BonusFlag.h"
#include "screens/symbol/SymbolCard.h"
#include "screens/symbol/SymbolDetail.h"
#include "screens/zenbel/ZenbelAnimationSet.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/Zenbel.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using UIElement::MakeId, UIElement::Type, UIElement::Utility::ConvertToKey;

namespace {

// Each test signs in, loads a scene that holds cards, has its script copy a card to a place of a
// small host scene, and checks what the copy shows. The fixture starts the host, finds its places
// by index and lends out the card scenes. A copy is known by the host's id and a number: Duplicate
// takes both, and ConvertToKey makes of them the key by which texts and buttons of that one copy
// are found.
constexpr uint32_t HostId = 9005;
// The number after Node# is the index that Place() looks up, so both have to change together.
const Play::Texts Host = {{"ExampleCards", R"(scene 9005 ExampleCards
Page  Canvas#0
  Ground  @background/camp fill
  Places
    Place0  Node#0  top left 520x286+10+10
    Place1  Node#1  top left 520x286+540+10
    Place2  Node#2  bottom left 300x420+10+0
    Place3  Node#3  bottom left 300x420+320+0
    Place4  Node#4  bottom left 210x280+630+80
    Place5  Node#5  bottom left 120x120+860+240
    Place6  Node#6  bottom left 120x120+860+80
    Place7  Node#7  bottom right 260x260+10+20
)"}};

class ExampleCardsSceneScript : public UISceneBase {};
SCENE_SCRIPT(ExampleCardsSceneScript);

struct Cards : testing::Test {
    // This stands before the screen, as members are made in order and the screen is looked up in
    // its world.
    Play play{{"ExampleCards"}, Host};
    ExampleCardsSceneScript& screen = *play.client->world.FindComponent<ExampleCardsSceneScript>();

    SceneObject* Place(int index) const { return screen.GetObject(MakeId(HostId, Type::UINode, uint32_t(index))); }
    // The script comes through a callback, perhaps some frames later, so time has to pass until
    // the pointer is set.
    template <class Script>
    Script& Load(uint32_t sceneId) {
        Script* found = nullptr;
        Borrow<Script>(sceneId, &screen, [&](Script& loaded) { found = &loaded; });
        EXPECT_TRUE(play.Until([&] { return found != nullptr; }));
        return *found;
    }
    // The first row that fits wins, in table order. If none does, the test fails but runs on with
    // an empty skill.
    static Data::Skill FindSkill(const std::function<bool(const Data::Skill&)>& fits) {
        for (const SKILL& row : Accessor::Skill)
            if (fits(Data::Skill(row.uid))) return Data::Skill(row.uid);
        ADD_FAILURE() << "the sample lacks such a skill";
        return {};
    }
};

}  // namespace

TEST_F(Cards, OfSkillsStepThroughTheirChains) {
    using namespace UIElement::SkillDetail;
    play.SignIn();
    const auto unit = Data::LocalData::Instance().characters.begin()->second;
    auto& cards = Load<SkillDetailSceneScript>(SCENES::SkillDetail);
    SkillDetail& card = cards.Duplicate(Place(0), HostId, 0);
    const int key = ConvertToKey(HostId, 0);
    // Three steps for the card's three lamps: the loop below can light them all and then come
    // round to the first.
    const Data::Skill chain = FindSkill([](const Data::Skill& skill) { return skill.CalculateContinuousUseCount() == 3; });
    card.Apply(chain, *unit);
    EXPECT_FALSE(play.Shows(chain.name())) << "it waits to be opened";
    card.Open();

    auto getLamps = [&] {
        int lit = 0;
        // A lamp counts as one when active. The key keeps the lamps of other copies out of the
        // sum.
        for (uint64_t lamp : {Img_Step01_On01, Img_Step02_On02, Img_Step03_On03}) lit += cards.GetObject(lamp, key)->IsActive();
        return lit;
    };
    Data::Skill step = chain;
    // The name is compared before the tap, so one lamp goes with the chain's own name, two with
    // its next skill and three with the one after. The third tap goes past the end.
    for (int lit : {1, 2, 3}) {
        EXPECT_EQ(getLamps(), lit);
        EXPECT_EQ(play.Text(Txt_DetailSet01_TextSkillName, key), step.name());
        play.Tap(Btn_TSet_BtnStep, key);
        play.Frames(2);
        step = Data::Skill(step->next);
    }
    EXPECT_EQ(getLamps(), 1);

    SkillDetail& other = cards.Duplicate(Place(1), HostId, 1);
    other.ApplyGranSkill(Data::GranSkill(1));
    other.Open();
    play.Sees(Data::GranSkill(1).name());
    // The first card came round to the start of its chain, so it has to show that name still,
    // whatever the second was given.
    EXPECT_EQ(play.Text(Txt_DetailSet01_TextSkillName, key), chain.name()) << "each copy is its own";
    // An open copy takes a skill of another kind in place of the one it had.
    other.Apply(FindSkill([](const Data::Skill& skill) { return skill.type() == SkillType::ElementBlast; }), *unit, true);
    play.Frames(3);
    play.Picture("cards-skills");

    // One that went with its place is made again.
    Place(0)->GetChildren().front()->Destroy();
    // The destroyed copy is gone after this frame. The old reference is not used from here on; the
    // same numbers ask for a new copy.
    play.Frame();
    cards.Duplicate(Place(0), HostId, 0).Apply(chain, *unit);
    cards.Duplicate(Place(0), HostId, 0).Open();
    play.Frames(3);
    EXPECT_EQ(getLamps(), 1);
    // The two calls with the same numbers gave one copy, not two.
    EXPECT_EQ(Place(0)->GetChildren().size(), 1u);
}

TEST_F(Cards, OfSkillsTellMoreWhenTouched) {
    using namespace UIElement::SimpleSkillDetail;
    play.SignIn();
    const auto unit = Data::LocalData::Instance().characters.begin()->second;
    auto& lines = Load<SimpleSkillDetailSceneScript>(SCENES::SimpleSkillDetail);
    SimpleSkillDetailSet& line = lines.Duplicate(Place(0), HostId, 0);
    const int key = ConvertToKey(HostId, 0);
    line.ApplySkillData(unit, 0);
    // Kept for the end of the test, where the same line is given a number without a skill and this
    // name has to vanish.
    const std::string name = play.Text(Txt_DetailSet02_TextSkillName, key);
    EXPECT_NE(name, "");
    lines.Duplicate(Place(1), HostId, 1).ApplyGranSkillData(Data::GranSkill(2));
    // There are two ways out of the dialog: this one is left by going back, the next by its own
    // button.
    play.Tap(Btn_DetailSet02_BtnInfo, key);
    play.Sees("Target:");
    play.Wait(0.5f);
    play.Picture("cards-skill-dialog");
    play.Back();
    play.SeesNot("Target:");
    // The key of the second copy opens what that line holds, not what the first dialog showed.
    play.Tap(Btn_DetailSet02_BtnInfo, ConvertToKey(HostId, 1));
    play.Sees(Data::GranSkill(2).description());
    play.Tap(UIElement::SkillDetailDialog::Btn_Dialog_BtnCenter);
    play.SeesNot(Data::GranSkill(2).description());
    line.ApplySkillData(unit, 25);
    EXPECT_FALSE(play.Shows(name)) << "there is no such skill";
}

TEST_F(Cards, OfSymbolsBonusesAndZenbels) {
    play.SignIn();
    const auto unit = Data::LocalData::Instance().characters.begin()->second;
    auto& symbols = Load<SymbolCardSceneScript>(SCENES::SymbolCard);
    for (uint32_t uid : {200000003u, 300000006u}) {
        // 200000003 goes to place 2 as copy 0, since the whole-number division gives 0; 300000006
        // goes to place 3 as copy 1.
        SymbolCard& card = symbols.Duplicate(Place(uid > 300000000 ? 3 : 2), HostId, int(uid / 300000000));
        card.Setup(uid);
        card.Open();
        play.Sees(Data::Symbol(uid).name());
        EXPECT_TRUE(play.Until([&] { return !card.isLoadingResource; }));
    }
    std::vector<SYMBOLICON> icons(Accessor::SymbolIcon.begin(), Accessor::SymbolIcon.end());
    // The icon of symbol 200000002 loses its sprite name in a copy of the rows, which then
    // replaces the table before the card is set up.
    std::ranges::find(icons, Accessor::Symbol.Find(200000002)->iconId, &SYMBOLICON::uid)->cardSpriteName = {};
    SetRows(Accessor::SymbolIcon, icons);
    SymbolCard& card = symbols.Duplicate(Place(4), HostId, 3);
    const SceneObject& art = *symbols.GetObject(UIElement::SymbolCard::Img_uiSymbolCard01_Art, ConvertToKey(HostId, 3));
    // The order matters: the same card first gets a symbol with a picture, then the one without,
    // so a picture left over would be seen.
    for (uint32_t uid : {200000001u, 200000002u}) {
        card.Setup(uid);
        EXPECT_TRUE(play.Until([&] { return !card.isLoadingResource; }));
        EXPECT_EQ(art.IsActiveSelf(), uid == 200000001) << "one without a picture shows no other's";
    }
    Load<BonusCardSetSceneScript>(SCENES::BonusCardSet).Duplicate(Place(4), HostId, 0).Setup(1);
    play.Sees("+15%");

    auto& flags = Load<BonusFlagSetSceneScript>(SCENES::BonusFlagSet);
    // The list of units may have gaps: the first entry is null.
    flags.Duplicate(Place(5), HostId, 0).SetupWithEffectCheck(1, {nullptr, unit});
    flags.Duplicate(Place(6), HostId, 1).Setup(2, true);

    auto& zenbels = Load<ZenbelSetSceneScript>(SCENES::ZenbelSet);
    ZenbelAnimationSet& zenbel = zenbels.Duplicate(Place(7), HostId, 0);
    zenbel.SetZenbelId(Accessor::Zenbel.begin()->uid);
    play.Frames(3);
    // Giving it an id starts no emotion; that takes the call below.
    EXPECT_FALSE(zenbel.IsPlayingAnimation());
    zenbel.PlayEmotionalAnimation(ZenbelEmotionType::Joy);
    EXPECT_TRUE(zenbel.IsPlayingAnimation());
    play.Wait(0.5f);
    play.Picture("cards");
    EXPECT_TRUE(play.Until([&] { return !zenbel.IsPlayingAnimation(); })) << "it calms down by itself";
    Place(7)->SetActive(false);
    // With its place switched off there is nothing to stop, which the result tells.
    EXPECT_FALSE(zenbel.StopAnimation());
}

TEST_F(Cards, OfUnitsShowTheLastOneAskedFor) {
    using namespace UIElement::CharacterCard;
    play.SignIn("<b>Mia");  // the hero is called so, too
    auto& cards = Load<CharacterCardSceneScript>(SCENES::CharacterCard);
    CharacterCard& card = cards.Duplicate(Place(2), HostId, 0);
    const Data::Character neutral(10010000, 5, 3, 0), law(10010011, 60, 5, 0);
    // Nothing is awaited between the two, so the first picture may still be loading when the
    // second is asked for. The last one has to win, whichever is ready first.
    for (const Data::Character* unit : {&neutral, &law}) card.Setup(unit);
    card.Open();
    cards.Duplicate(Place(3), HostId, 1).Setup(&neutral);
    cards.Duplicate(Place(3), HostId, 1).Open();
    EXPECT_TRUE(play.Until([&] { return !card.isLoadingResource; }));
    play.Sees("Sword of the Dawn");
    play.Wait(0.5f);
    play.Picture("cards-units");
    const int key = ConvertToKey(HostId, 0);
    EXPECT_EQ(play.Text(TxtLabel_NamePlate_Name, key), StringSurrogateUtility::BreakTags("<b>Mia"));
    // A second child would be the picture of the unit asked for first.
    EXPECT_EQ(cards.GetObject(Node_uiCharacterCard01_Picture, key)->GetChildren().size(), 1u);
    EXPECT_TRUE(cards.GetObject(Node_uiCharacterCard01_Glitter, key)->IsActive());
    // The address is compared below: setting up the same unit again must keep the very same
    // object, not load an equal one.
    const SceneObject* picture = card.textureSet.Get();
    card.Setup(&law);
    play.Frames(3);
    EXPECT_EQ(card.textureSet.Get(), picture) << "it was there already";
    // No unit is allowed, and hides the card.
    card.Setup(nullptr);
    EXPECT_FALSE(card.IsShow());
}
