// Icons of the pool, as screens use them.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/SortTypes.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "data/ZenbelAbility.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "scenes/IconInfoDialog.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/SortDialog.h"
#include "scenes/UseRateRankingList.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/icons/IconListSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/icons/SortDialogSceneScript.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/ranking/UseRateRankingListSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/UI.h"
#include "ui/TextColors.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using namespace UIElement::IconSet;
using UIElement::MakeId, UIElement::Type;

namespace {

// Puts pooled icons on a small made-up screen and checks what they show, whom they notify and what
// they forget when they are used again. Icons loads the client, that screen and the pool; a test
// then asks the pool for an icon by scene and index, sets it up with data, and reads the scene
// objects through the key made of both numbers. IconLists adds the list scene and its sort dialog,
// with a Lister to receive the clicks. The last tests use the same icons through the ranking and
// through the header's choice of a unit. Since icons and the player's data are shared, many checks
// do something twice to see that nothing is left of the first time.
constexpr uint32_t HostId = 9004;
// Has to agree with the layout text below: scene 9004, and the grid that is written there as
// GLayout#0.
constexpr uint64_t Place = MakeId(HostId, Type::GridLayoutGroup, 0);
const Play::Texts Host = {{"ExampleIcons", "scene 9004 ExampleIcons\nPage  Canvas#0\n  Icons  GLayout#0  grid:12 gap:4  fill\n"}};

// Stands in for a screen that owns icons. It counts how often it is asked to open a detail and how
// often one has closed, and refuses on demand.
class ExampleIconsSceneScript : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    int requests = 0, closed = 0;
    bool refuses = false;
    // Counts before it decides, so a refused request shows up as well. When it agrees, it calls
    // open at once, before it returns.
    bool RequestOpenDetail(std::function<void()> open) override {
        ++requests;
        if (!refuses) open();
        return !refuses;
    }
    void ClosedDetail() override { ++closed; }
    bool usingItemDetail() const override { return true; }
};
SCENE_SCRIPT(ExampleIconsSceneScript);

// The members are initialised in the order they are declared, and each needs those above it: the
// screen is found in the world of play, the pool is loaded for the screen, and place is looked up
// on it. Do not reorder them.
struct Icons : testing::Test {
    Play play{{"ExampleIcons"}, Host};
    ExampleIconsSceneScript& screen = *play.client->world.FindComponent<ExampleIconsSceneScript>();
    IconSetSceneScript& pool = Load();
    SceneObject* place = screen.GetObject(Place);

    // The pool is not there as soon as Load returns, so frames are run until Find gives one.
    IconSetSceneScript& Load() {
        IconSetSceneScript::Load(&screen);
        play.Until(IconSetSceneScript::Find);
        return *IconSetSceneScript::Find();
    }
};

}  // namespace

TEST_F(Icons, ShowWhatThePlayerOwns) {
    play.SignIn();
    int index = 0;
    const auto& player = Data::LocalData::Instance();
    // The index has to advance with each call, because the pool returns the same icon for the same
    // scene and index. It also counts the icons for the check below.
    auto show = [&](const IconData& data) -> IconBase& { return pool.Duplicate(place, HostId, index++).Setup(data); };
    // Units come first, so that icon 0 is the first unit, whose text is compared at the end.
    for (const auto& [id, unit] : player.characters) show(unit).SetDisplayType(int(UnitIcon::StatusText::HP));
    for (const auto& [id, symbol] : player.symbols) show(symbol);
    for (const auto& [id, item] : player.items) show(item);
    for (const auto& [id, zenbel] : player.zenbels) show(zenbel);
    show(std::make_shared<Data::Symbol>(200000003u, 5)).SetMark(IconMark::New, true);
    show(std::make_shared<Data::DataItem>(600000400u, 1234567)).SetMark(IconMark::MultiSelect, true);
    show(std::make_shared<Data::ZenbelAbility>(1u, 5)).SetMark(IconMark::Using, true);
    // Goes through the marks by number, both ends included, with a fresh icon for each. A mark
    // declared outside this range is not drawn here.
    for (const IconData& data : {IconData(player.characters.begin()->second), IconData(player.symbols.begin()->second)})
        for (int mark = int(IconMark::PossessionPanel); mark <= int(IconMark::BulkGainEffect); ++mark)
            show(data).SetMark(IconMark(mark), true);
    play.Frames(3);
    play.Picture("icons");
    ASSERT_FALSE(player.characters.IsEmpty());
    EXPECT_EQ(screen.GetObject(Place)->GetChildren().size(), size_t(index));
    const auto& first = *player.characters.begin()->second;
    // Only the end is compared, so the number may have a label in front of it.
    EXPECT_TRUE(
        play.Text(TxtLabel_uiUnitset01_Status, UIElement::Utility::ConvertToKey(HostId, 0)).ends_with(std::to_string(first.totalHp())));
}

TEST_F(Icons, PraiseNobodyForThePlayersSpheres) {
    play.SignIn();
    // The player's own hero has a boost of 50, and the rival is a unit of the same hero. The icon
    // must take the level from the unit it shows: nothing for 0 and +20 for 20, with the player's
    // 50 in neither.
    Data::LocalData::Instance().ApplyCharacterBase({.character_base_id = CHARACTERBASE::EP2_Hero, .boost_level_neutral = 50});
    const auto rival = std::make_shared<Data::Character>(uint32_t(CHARACTER::EP2_Hero), 1, 3, 0);
    for (const auto& [level, text] : {std::pair(0, ""), {20, "+20"}}) {
        rival->fateBranchTypeBoostLevel = level;
        pool.Duplicate(place, HostId, 0).Setup(rival);
        EXPECT_EQ(play.Text(TxtLabel_FateMini_FateBoost, UIElement::Utility::ConvertToKey(HostId, 0)), text);
    }
}

TEST_F(Icons, BelongToTheirScreen) {
    IconSet& icon = pool.Duplicate(place, HostId, 5);
    // The scene fills the upper bits and the index the lower 16: 9004 * 65536 + 5 = 590086149. An
    // index of 65536 or more would run into the keys of the next scene.
    EXPECT_EQ(icon.key, int(HostId) * 65536 + 5);
    EXPECT_EQ(&pool.Duplicate(place, HostId, 5), &icon);
    int taps = 0;
    // The handler deletes the icon whose press is still being handled, so the press must get by
    // without it afterwards.
    icon.Setup(std::make_shared<Data::DataItem>(600000400u, 3)).SetEvent(UIEventType::On, &screen, [&](UIEvent&) {
        ++taps;
        pool.DeleteIcon(HostId);  // from inside its own press
    });
    // Copied while the icon still exists, as the reference is of no use once the handler has run.
    const int key = icon.key;
    play.Frames(2);
    play.Tap(Btn_uiIconSet01_uiItemSet01, key);
    play.Frames(2);
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(pool.FindIcon(HostId, 5), nullptr);

    // What went with its screen is made anew, with new handlers alone.
    pool.Duplicate(place, HostId, 5);
    // Destroys the object behind the pool's back, as happens when its screen goes. The frame after
    // it lets the destruction take effect before the pool is asked for the same index again.
    pool.FindIcon(HostId, 5)->node.GetSceneObject()->Destroy();
    play.Frame();
    pool.Duplicate(place, HostId, 5)
        .Setup(std::make_shared<Data::DataItem>(600000400u, 3))
        .SetEvent(UIEventType::On, &screen, [&](UIEvent&) { taps += 10; });
    play.Frames(2);
    play.Tap(Btn_uiIconSet01_uiItemSet01, key);
    play.Frames(2);
    // One from the first tap and ten from the second. Had the old handler survived beside the new
    // one, it would be 12.
    EXPECT_EQ(taps, 11);
}

TEST_F(Icons, MarkWhatEventsBring) {
    play.SignIn();
    auto isSeen = [&](uint64_t mark, int icon) { return pool.GetObject(mark, UIElement::Utility::ConvertToKey(HostId, icon))->IsActive(); };
    // The loop does not stop at a match, so the last symbol of that kind is taken. Zero means that
    // the table has none, and the assertion ends the test there.
    uint32_t raiser = 0;  // of experience, for a time
    for (const SYMBOL& row : Accessor::Symbol)
        if (SymbolUtility::IsExpGainRateBoost(row.uid)) raiser = row.uid;
    ASSERT_NE(raiser, 0u);
    // No list is opened for this; the module updates pool icons directly. allowSpecialEffect is
    // set because the marks of events are what is examined.
    IconListModule symbols(IconListKind::Symbol, AnyRef(), nullptr,
                           {.items = std::vector<IconData>{std::make_shared<Data::Symbol>(raiser)}, .allowSpecialEffect = true});
    symbols.UpdateIcon(0, pool.Duplicate(place, HostId, 0), false);
    EXPECT_FALSE(isSeen(Node_Marks_ExperienceGain, 0));
    // The end date is the largest there is, so the event is running whenever the test is. The same
    // icon is updated again, and only the mark for experience may appear, not the general one for
    // gains.
    GlobalData::Instance().event_symbol_list = {{.end_date = INT32_MAX, .symbol_list = {raiser}}};
    symbols.UpdateIcon(0, pool.Duplicate(place, HostId, 0), false);
    EXPECT_TRUE(isSeen(Node_Marks_ExperienceGain, 0));
    EXPECT_FALSE(isSeen(Node_Marks_GainNode, 0));

    // The first party defends in the guild league, and nobody attacks.
    GlobalData::Instance().using_party_number_rod_defence = 1;
    GlobalData::Instance().using_party_number_rod_attack = 0;
    const auto& members = Data::LocalData::Instance().parties.at(0);
    auto& unit = pool.DuplicateUnit(place, HostId, 1);
    unit.Setup(members->GetAllCharacters().at(0));
    // Comes after Setup, since the icon depends on which unit is shown.
    unit.SetRodIcon();
    EXPECT_TRUE(isSeen(Node_LeftMarks_RodDefence, 1));
    EXPECT_FALSE(isSeen(Node_LeftMarks_RodAttack, 1));
}

TEST_F(Icons, LeaveTheLeaguesFlagToItsParties) {
    play.SignIn();
    auto& player = Data::LocalData::Instance();
    player.rodBonusFlag = 1;  // which favours everybody
    IconListModule units(IconListKind::Character, AnyRef(), nullptr, {.items = std::vector<IconData>{player.characters.begin()->second}});
    IconSet& icon = pool.Duplicate(place, HostId, 0);
    // The league comes first on purpose: the second pass gets an icon whose flag is already on and
    // has to switch it off. The other way round, a flag that is merely left alone would pass.
    for (const bool isLeague : {true, false}) {  // the next screen takes the list over
        // Both passes are on the party screen, and only the scene to go back to tells the league
        // from the rest.
        player.SetSceneBackTarget(SCENES::EditParty, isLeague ? SCENES::RodTop : SCENES::Home);
        units.UpdateIcon(0, icon, false);
        EXPECT_EQ(pool.GetObject(SAtlas_uiUnitset01_BonusFlag, icon.key)->IsActive(), isLeague);
    }
}

TEST_F(Icons, SayInUseOfTheOneThatIs) {
    const IconData symbol = std::make_shared<Data::Symbol>(200000003u, 5), ability = std::make_shared<Data::ZenbelAbility>(1u, 5);
    IconSet& icon = pool.Duplicate(place, HostId, 0);
    // Symbols and abilities have separate objects for being in use on the same icon. The mark is
    // set for one kind, then the icon is given the other kind without a mark, and the first kind's
    // object must be off. Both directions are tried.
    icon.Setup(symbol).SetMark(IconMark::Using, true);
    icon.Setup(ability);
    EXPECT_FALSE(pool.GetObject(Img_uiItemSet01_InUse, icon.key)->IsActive());
    icon.Setup(ability).SetMark(IconMark::Using, true);
    icon.Setup(symbol);
    EXPECT_FALSE(pool.GetObject(Img_uiItemSet01_AbilityInUse, icon.key)->IsActive());
}

// Somebody new in a party may be at their best, too.
TEST_F(Icons, SayNothingOverOtherWords) {
    const int key = pool.Duplicate(place, HostId, 0).key;
    const uint64_t words[] = {Img_uiUnitset01_Organised, TxtLabel_uiUnitset01_New, Img_uiUnitset01_Most, TxtLabel_uiUnitset01_Status};
    for (size_t i = 1; i < std::size(words); ++i) {  // from top to bottom
        const SceneObject &above = *pool.GetObject(words[i - 1], key), &word = *pool.GetObject(words[i], key);
        // The lower edge of the upper word: its centre in the world less half its height, with y
        // growing upwards. The centre of the next word has to lie below that, so a slight overlap
        // of the edges is allowed.
        const float end = above.GetWorldMatrix().TransformPoint(above.GetRect().Center()).y - above.GetRect().height / 2;
        EXPECT_LT(word.GetWorldMatrix().TransformPoint(word.GetRect().Center()).y, end) << word.name;
    }
}

// A list lends its icons to the next one.
TEST_F(Icons, ForgetWhatTheLastOneWasBuiltOf) {
    IconSet& icon = pool.Duplicate(place, HostId, 0);
    // The mark belongs to the symbol, and Setup with an item has to clear it, as the item does not
    // set it again.
    icon.Setup(std::make_shared<Data::Symbol>(200000003u, 5)).SetMark(IconMark::Omnipotent, true);
    icon.Setup(std::make_shared<Data::DataItem>(600000400u, 3));
    EXPECT_FALSE(pool.GetObject(Img_uiItemSet01_Omnipotent, icon.key)->IsActive());
}

TEST_F(Icons, TellWhatTheyAreWhenHeld) {
    IconBase& icon = pool.Duplicate(place, HostId, 0).Setup(std::make_shared<Data::DataItem>(600000400u, 3));
    play.Frames(2);
    play.Hold(Btn_uiIconSet01_uiItemSet01, 1, icon.GetKey());
    EXPECT_TRUE(play.Until(IconInfoDialogSceneScript::IsActive));
    play.Back();
    EXPECT_TRUE(play.Until([] { return !IconInfoDialogSceneScript::IsActive(); }));

    // Asked for twice before it comes, it answers both and leaves input on.
    int returned = 0;
    const IconData ability = std::make_shared<Data::ZenbelAbility>(1u, 5);
    // Both requests are made before a frame has run, so the second one meets a dialog that is
    // still on its way. Input is off in the meantime.
    for (int i = 0; i < 2; ++i) IconInfoDialogSceneScript::ShowDialog(ability, HostId, &screen, [&] { ++returned; });
    EXPECT_FALSE(EventSystemController::Instance().Enabled());
    ASSERT_TRUE(play.Until([] { return EventSystemController::Instance().Enabled(); }));
    play.Tap(UIElement::IconInfoDialog::Btn_Window_Close);
    play.Back();
    play.Frames(60);
    // One callback for each request. The press on Close and the Back after it may neither lose one
    // nor run one twice.
    EXPECT_EQ(returned, 2);
    // The 3 in the emblem is what the dialog shows as Season 3. The callback is left empty.
    IconInfoDialogSceneScript::ShowEmblemDialog({GUILDEMBLEM::Default_EmblemFlame, GUILDEMBLEM::Default_EmblemMark, 3, "12"}, HostId,
                                                &screen, {});
    play.Sees("Season 3");
    play.Sees("Lamp");
    play.Back();
    play.Frames(60);

    IconBase& unit = pool.Duplicate(place, HostId, 1).Setup(std::make_shared<Data::Character>(10010000u, 5, 3, 0));
    play.Frames(2);
    play.Hold(Btn_uiIconSet01_uiUnitset01, 1, unit.GetKey());
    // Holding a unit goes through RequestOpenDetail of the screen, which agrees here. Once the
    // player is back, ClosedDetail is called in return.
    EXPECT_EQ(screen.requests, 1);
    play.Sees("Destiny");
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return screen.closed == 1; }));
    screen.refuses = true;
    play.Frames(30);
    play.Hold(Btn_uiIconSet01_uiUnitset01, 1, unit.GetKey());
    EXPECT_EQ(screen.requests, 2);
    // The screen was asked, hence the second request, but after its refusal no scene may start to
    // load.
    EXPECT_FALSE(Global::transitionController().IsActiveLoading());

    // With settings of its own it asks nobody.
    std::string steps;
    // This handler is expected to stay silent: the steps are compared as a whole, so a "handler "
    // anywhere in them would fail the test.
    unit.onLongPress.Add(&screen, [&](UIEvent&) { steps += "handler "; });
    unit.SetDetail(
        {.outAnimation = screen.GetElement(Place), .preOpen = [&] { steps += "open "; }, .postClose = [&] { steps += "closed "; }});
    play.Hold(Btn_uiIconSet01_uiUnitset01, 1, unit.GetKey());
    EXPECT_TRUE(play.Until([&] { return steps == "open "; }));
    play.Sees("Destiny");
    play.Wait(0.5f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return steps == "open closed "; }));
    // Still the two from before, although the screen would have refused a third: settings given by
    // SetDetail bypass it.
    EXPECT_EQ(screen.requests, 2);
}

// --- Lists

namespace {

struct Lister : Object, IIconListModule {
    // The remove button reports -1, so -2 is left to mean that nothing has been clicked.
    int clicked = -2;
    bool isActive = true;
    std::function<void()> onClick;
    void OnClickIcon(int index, const IconData&) override {
        clicked = index;
        // Called last, as it may replace the very list that the click came from.
        if (onClick) onClick();
    }
    // Gives one answer for all icons. A change of isActive shows only after the list has asked
    // again.
    IconStatus GetStatus(const IconData&) override { return {.activate = isActive}; }
};

// Units differ in nothing but their id and HP, so the order of a sorted list follows from the
// numbers passed in.
IconData MakeUnit(int serverId, int hp) {
    auto unit = std::make_shared<Data::Character>(10010000u, 1, 3, 0);
    unit->serverId = serverId;
    unit->hpMax = hp;
    return unit;
}

// Joins the ids without a separator, so it is readable only for ids of one digit, and only for
// lists of units.
std::string GetOrder(const IconListModule& list) {
    std::string ids;
    for (const auto& item : list.items) ids += std::to_string(GetIf<Data::Character>(item->data)->serverId);
    return ids;
}

struct IconLists : Icons {
    Lister lister;
    IconListSceneScript& list = LoadList();

    // Waits for the sort dialog too, which is a scene of its own. Tests look it up and dereference
    // it without checking.
    IconListSceneScript& LoadList() {
        IconListSceneScript* found = nullptr;
        IconListSceneScript::Load(&screen, [&](IconListSceneScript& loaded) { found = &loaded; });
        play.Until([&] { return found != nullptr; });
        play.Until([] { return Global::sceneController().IsLoadComplete(SCENES::SortDialog, true); });
        return *found;
    }
    // Lists made here share one settingId, and with it the stored order: what one list saves, the
    // next one begins with.
    std::shared_ptr<IconListModule> MakeList(std::vector<IconData> units, uint32_t option = IconListOption::None) {
        return std::make_shared<IconListModule>(
            IconListKind::Character, &lister,
            IconListSettings{.settingId = ICONLISTSETTING::CharacterList, .items = std::move(units), .option = option});
    }
};

}  // namespace

TEST_F(IconLists, KeepTheirOrder) {
    const std::vector<IconData> units{MakeUnit(1, 500), MakeUnit(2, 300), MakeUnit(3, 500), MakeUnit(4, 900)};
    auto module = MakeList(units);
    int returned = 0;
    list.Open(HostId, [&] { ++returned; }, {module});
    // Ascending HP is 300, 500, 500, 900. Units 1 and 3 are equal and stay in the order they were
    // given, which makes 2134.
    module->Sort(int(CharacterSortType::HP), true);
    EXPECT_EQ(GetOrder(*module), "2134");
    play.Frames(30);
    play.Tap(UIElement::IconList::Btn_uiIconList_Order);
    // The button mirrors the whole list, equal units included: 4312, where a new descending sort
    // that kept ties in place would give 4132.
    EXPECT_EQ(GetOrder(*module), "4312");
    play.Until([&] { return module->sortType == int(CharacterSortType::HP); });
    play.Picture("icon-list");
    play.Tap(UIElement::IconList::Btn_uiIconList_Sort);
    play.Tap(UIElement::SortDialog::Tog_Orders_ID);
    play.Picture("sort-dialog");
    play.Tap(UIElement::SortDialog::Btn_Window_Decide_2);
    EXPECT_TRUE(play.Until([&] { return module->sortType == int(CharacterSortType::Id); }));
    list.OnBackEvent();
    EXPECT_TRUE(play.Until([&] { return returned == 1; }));
    // Stored once the list has closed. The type comes from the dialog and the direction from the
    // earlier tap on the order button.
    EXPECT_EQ(Data::LocalSave::GetString(Data::LocalSaveKey::IconListSortData),
              R"({"200600":{"dialogType":1,"sortType":1,"isAscendingOrder":false}})");
    auto next = MakeList(units);
    list.Open(HostId, {}, {next});
    // Nobody has sorted this module; opening it is enough to apply the stored order.
    EXPECT_EQ(next->sortType, int(CharacterSortType::Id));
    EXPECT_FALSE(next->isAscendingSort);
}

TEST_F(IconLists, SelectSeveral) {
    std::vector<IconData> units;
    for (int i = 1; i <= 1000; ++i) units.push_back(MakeUnit(i, i));
    auto module = MakeList(units, IconListOption::MultiSelectMode);
    module->multiSelectCapacityOverride = 2;
    list.Open(HostId, {}, {module}, {.removeButton = IconListSceneScript::RemoveButton::Active});
    play.Frames(60);
    // Icons in the list are keyed by the list's own scene, not by the host's.
    auto tap = [&](int place) {
        play.Tap(Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(UIElement::IconList::SceneId, place));
    };
    tap(3);
    play.Frames(30);
    EXPECT_EQ(lister.clicked, 3);
    EXPECT_EQ(module->selectList.size(), 1u);
    // A second tap on the same icon takes it out of the selection again.
    tap(3);
    play.Frames(30);
    EXPECT_TRUE(module->selectList.empty());
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    EXPECT_TRUE(play.Until([&] { return lister.clicked == -1; }));
    // A locked unit must not remain selected, even when the click reaches the module directly and
    // not through its icon.
    std::get<std::shared_ptr<Data::Character>>(module->items[5]->data)->sellLock = true;
    module->OnClick(5);
    module->UpdateMultiSelect();
    EXPECT_TRUE(module->selectList.empty());
}

TEST_F(IconLists, WarnOfMoreThanThereIsRoomFor) {
    for (const bool isOver : {true, false}) {
        // isOver counts as 1 or 0, so the list holds one more than the limit or exactly the limit.
        // A full box is still no reason to warn. The entries all point to one unit, as only their
        // number matters.
        list.Open(HostId, {}, {MakeList(std::vector(size_t(ItemUtility::GetCharacterBoxMax(true) + isOver), MakeUnit(1, 1)))});
        EXPECT_EQ(list.GetElement(UIElement::IconList::TxtLabel_Owned_OwnedCount).GetText()->color,
                  isOver ? TextColor::Warning : TextColor::Usual);
    }
}

// As when it is moved to one half of the desktop.
TEST_F(IconLists, ReachTheirEndInAWindowOfAnotherShape) {
    std::vector<IconData> units;
    // The last unit has by far the highest HP, so it ends up at the bottom of the ascending list,
    // and its number is easy to look for.
    for (int i = 1; i <= 300; ++i) units.push_back(MakeUnit(i, i == 300 ? 98765 : i));
    list.Open(HostId, {}, {MakeList(units)});
    list.currentModule()->Sort(int(CharacterSortType::HP), true);
    play.Frames(30);
    GetScreen(play.client->world).size = {960, 1080};
    play.Frames(30);
    auto& view = *list.GetElement(UIElement::IconList::ScrRect_ListArea_List).GetComponent<ScrollRect>();
    // Zero is the bottom and one the top. The view was laid out for the earlier window, so seeing
    // the last unit here proves that the length of the content has followed the new shape.
    view.SetNormalizedPosition({0, 0});
    play.Sees("98765");
    GetScreen(play.client->world).size = {1080, 1080};
    play.Frames(30);
    EXPECT_LT(view.GetNormalizedPosition().y, 0.5f) << "it stays where it was";
}

TEST_F(IconLists, HaveTabs) {
    auto units = MakeList({MakeUnit(1, 1)}),
         goodbye = std::make_shared<IconListModule>(IconListKind::GoodbyeCharacter, &lister,
                                                    IconListSettings{.items = std::vector<IconData>{MakeUnit(2, 1)}});
    list.Open(HostId, {}, {units, goodbye});
    play.Frames(60);
    // The second pass taps the tab that is already on, which must leave it on and its list in
    // place.
    for (int i = 0; i < 2; ++i) {
        play.Tap(UIElement::IconList::Tog_TabSet_ToggleTab02);
        play.Frames(30);
        EXPECT_EQ(list.currentModule(), goodbye.get());
        EXPECT_TRUE(list.GetElement(UIElement::IconList::Tog_TabSet_ToggleTab02).GetToggle()->IsOn());
    }

    // What cannot be chosen says why.
    lister.isActive = false;
    // Needed because icons keep the status they were given; changing the lister alone does not
    // reach them.
    list.UpdateIconStatusAll();
    play.Tap(Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(UIElement::IconList::SceneId, 0));
    play.Sees(MessageManager::GetMessage(7441));
    // The tap was answered with the message and did not get through to the lister.
    EXPECT_EQ(lister.clicked, -2);
    play.Tap("Close");
    play.Frames(60);

    // A list that is shorter, and goes with the click on it.
    lister.isActive = true;
    list.Open(HostId, {}, {MakeList({MakeUnit(3, 1)})});
    EXPECT_EQ(list.currentModule()->itemNum(), 1);
    // The click opens another list, which drops the module being clicked, held by nobody in this
    // test. The click has to finish all the same.
    lister.onClick = [&] { list.Open(HostId, {}, {units}); };
    play.Frames(60);
    play.Tap(Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(UIElement::IconList::SceneId, 0));
    EXPECT_TRUE(play.Until([&] { return list.currentModule() == units.get(); }));
}

TEST_F(IconLists, CanGoBackToTheOrderThatTheyBeganWith) {
    auto& dialog = *Global::sceneController().FindSceneBase<SortDialogSceneScript>(SCENES::SortDialog);
    for (const uint32_t id : {ICONLISTSETTING::CharacterList, ICONLISTSETTING::EditPartyCharacter, ICONLISTSETTING::MorvaMemberSelectQuest,
                              ICONLISTSETTING::MorvaMemberSelectRaid, ICONLISTSETTING::MorvaMemberSelectGranwars}) {
        const int first = Data::SortDataFactory::Create(id, SortDialogType::Character).sortType;
        int decided = 0;
        // The dialog opens with the order the list begins with, and Decide is pressed without
        // touching anything. The same order comes back only if the dialog offers it for this list.
        dialog.Open(SortDialogType::Character, first, &screen, [&](int sortType) { decided = sortType; });
        play.Frames(60);
        play.Tap(UIElement::SortDialog::Btn_Window_Decide_2);
        EXPECT_TRUE(play.Until([&] { return decided == first; })) << id;
        play.Frames(60);
    }
}

// Some lists began with another one before, which was stored when they closed.
TEST_F(IconLists, ForgetAnOrderThatCannotBeChosen) {
    // Stores an order that the dialog for this list does not offer. Opening the list has to pass
    // over it and fall back to the level.
    Data::LocalData::Instance().sortDataManager->Update(ICONLISTSETTING::EditPartyCharacter,
                                                        {SortDialogType::Character, int(CharacterSortType::Total), false});
    const auto module = std::make_shared<IconListModule>(
        IconListKind::Character, &lister,
        IconListSettings{.settingId = ICONLISTSETTING::EditPartyCharacter, .items = std::vector<IconData>{MakeUnit(1, 1)}});
    list.Open(HostId, {}, {module});
    EXPECT_EQ(module->sortType, int(CharacterSortType::Level));
}

TEST_F(IconLists, SortAgainWhileTheDialogGoes) {
    auto& dialog = *Global::sceneController().FindSceneBase<SortDialogSceneScript>(SCENES::SortDialog);
    int decided = 0;
    auto open = [&] {
        dialog.Open(SortDialogType::Character, int(CharacterSortType::HP), &screen, [&](int sortType) { decided = sortType; });
    };
    open();
    play.Frames(30);
    play.Back();
    // A single frame leaves the dialog in the middle of closing when it is opened again. The end
    // of the first closing must not take the second opening with it.
    play.Frame();
    open();
    play.Frames(60);
    play.Tap(UIElement::SortDialog::Btn_Window_Decide_2);
    EXPECT_TRUE(play.Until([&] { return decided == int(CharacterSortType::HP); }));
}

// --- Screens that are made of icons

TEST_F(IconLists, RankWhatPlayersUse) {
    using namespace UIElement::UseRateRankingList;
    using Ranking = UseRateRankingListSceneScript;
    play.SignIn();
    Global::sceneController().LoadSceneAdditive(SCENES::UseRateRankingList);
    Ranking* ranking = nullptr;
    // The scene is null until it has loaded, and has to be initialised as well before it can be
    // opened.
    ASSERT_TRUE(play.Until([&] {
        return (ranking = Global::sceneController().FindSceneBase<Ranking>(SCENES::UseRateRankingList)) && ranking->IsInitialized();
    }));
    auto make = [](std::vector<IconData> data) { return Ranking::GenerateRankingListModule(std::move(data), {}, true); };
    auto symbol = [](uint32_t uid) { return std::make_shared<Data::Symbol>(uid, 1); };
    int returned = 0;
    // Two sets of three lists, one list for each tab. The second set has units only, so its panel
    // has nothing to show on the tab of the symbols.
    ranking->Open(HostId, [&] { ++returned; },
                  {make({MakeUnit(1, 10), MakeUnit(2, 10), MakeUnit(3, 10)}), make({symbol(200000003), symbol(200000004)}), make({})},
                  {make({MakeUnit(4, 10), MakeUnit(5, 10)}), make({}), make({})});
    play.Frames(60);
    const int first = UIElement::Utility::ConvertToKey(UIElement::UseRateRankingList::SceneId, 0);
    EXPECT_TRUE(play.Shows("Lv."));
    play.Picture("use-rate-ranking");
    play.Tap(Tog_TabSet_ToggleTab02);
    EXPECT_TRUE(play.Until([&] { return !ranking->GetObject(Img_Content_Panel02)->IsActive(); }));
    // Two symbols fill the places 0 and 1. Place 2 still had a unit on the first tab and has to be
    // hidden now.
    EXPECT_FALSE(ranking->GetObject(Node_uiComRanking01_RankIconset, 2)->IsActive());

    // A tap opens the details, and the list comes back after them, where it was.
    play.Tap(Tog_TabSet_ToggleTab01);
    play.Drag(ScrRect_Ranking_ScrollView, {0, 300});
    play.Wait(1);
    const auto* view = ranking->GetElement(ScrRect_Ranking_ScrollView).GetComponent<ScrollRect>();
    // Remembered to compare with the position after the details. It has to be away from the top,
    // or a list that starts over would pass too.
    const float place = view->GetNormalizedPosition().y;
    EXPECT_LT(place, 0.5f);
    // Keys within a scene go up by one for each index, so this is the fourth icon.
    play.Tap(Btn_uiIconSet01_uiUnitset01, first + 3);
    play.Wait(1);
    EXPECT_FALSE(ranking->GetObject(Canvas_uiComRanking01)->IsActive());
    play.Back();
    EXPECT_TRUE(play.Until([&] { return ranking->GetObject(Canvas_uiComRanking01)->IsActive(); }));
    play.Wait(1);
    EXPECT_TRUE(ranking->IsOpen());
    EXPECT_NEAR(view->GetNormalizedPosition().y, place, 0.01f);
    play.Back();
    EXPECT_TRUE(play.Until([&] { return returned == 1; }));
    EXPECT_FALSE(ranking->IsOpen());

    // For the quests of an event, those who gather more there are marked.
    constexpr uint32_t Event = 77;
    // The mark depends on a chain: quest 1 is selected, its condition is event 77, the favour has
    // the same event and has not ended, and its list contains the base of the unit. The module
    // must allow special effects as well. If one link is missing, no mark appears.
    SetRows(Accessor::Quest, {{.uid = 1, .specialQuestCondition = Event, .questType = QUESTENUMERATION::TypePeriodLimit}});
    Data::LocalData::Instance().temporary->SetCurrentSelectedQuestId(1);
    const auto unit = MakeUnit(1, 10);
    NwoEventCharacter favour;
    favour.event_id = Event;
    favour.end_date = INT32_MAX;
    favour.growth_id = 1;
    favour.character_base_list = {std::get<std::shared_ptr<Data::Character>>(unit)->baseId()};
    GlobalData::Instance().event_character_list = {favour};
    ranking->Open(HostId, {}, {Ranking::GenerateRankingListModule({unit}, {.allowSpecialEffect = true}, true)}, {make({})});
    play.Frames(30);
    EXPECT_TRUE(pool.GetObject(AnimGrp_RightMarks_DropEffect, pool.FindIcon(UIElement::UseRateRankingList::SceneId, 0)->key)->IsActive());
}

TEST(HeaderProfile, LetsThePlayerChooseAUnit) {
    Play play;
    play.ComeHome();
    auto& header = *UICommonController::Instance().GetAs<CommonHeaderSceneScript>();
    bool isOpen = false;
    header.ChooseCharacter(InputCharacterState::FirstFavoriteCharacter, [&] { isOpen = true; });
    ASSERT_TRUE(play.Until([&] { return isOpen; }));
    play.Frames(60);
    const auto& units = Data::LocalData::Instance().characters;
    // Whoever already stands in the second place cannot be chosen for the first, so the status has
    // to be inactive.
    GlobalData::Instance().user_profile.second_favorite_user_character_id = uint32_t(units.begin()->first);
    EXPECT_FALSE(header.GetStatus(units.begin()->second).activate);
    // Having the list open is enough to clear the new marks from the player's units; no choice is
    // needed.
    EXPECT_TRUE(play.Until([&] { return std::ranges::none_of(units, [](const auto& unit) { return unit.second->isNew; }); }))
        << "they have been seen";
    CommonHeaderSceneScript::SetActiveGlobalMenu(false);  // as its page does
    play.Picture("choose-unit");
    play.Tap(Btn_uiIconSet01_uiUnitset01, UIElement::Utility::ConvertToKey(UIElement::IconList::SceneId, 1));
    auto& list = *Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList);
    EXPECT_TRUE(play.Until([&] { return !list.IsOpen(); }));
}

// Two stand at home, and the second is looked for where the first was found.
TEST(HeaderProfile, KeepsItsListForTheSecondUnit) {
    Play play;
    play.ComeHome();
    auto& header = *UICommonController::Instance().GetAs<CommonHeaderSceneScript>();
    for (InputCharacterState place : {InputCharacterState::FirstFavoriteCharacter, InputCharacterState::SecondFavoriteCharacter}) {
        header.ChooseCharacter(place, {});
        // Waits for the list to be up, since its current module is read next.
        play.Sees("Sort");
        const auto& list = *Global::sceneController().FindSceneBase<IconListSceneScript>(SCENES::IconList);
        // The entries of the list must still count as new on the second pass, although the first
        // has already shown them.
        EXPECT_TRUE(std::ranges::any_of(list.currentModule()->items, [](const auto& entry) { return entry->isNew; }));
        play.Reply();
        play.Back();
        play.Wait(1);
    }
}
