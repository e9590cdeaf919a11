// Whole screens as their authors write them, and how they are played.
#include "Play.h"
#include "screens/common/UIFramework.h"
#include "tables/Scenes.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/PagedScreen.h"
#include "ui/scenes/SceneScripts.h"

using namespace Orvane;
using UIElement::MakeId, UIElement::Type;

namespace {

// A dialog with a list: one of several parties is chosen, then confirmed.

constexpr uint32_t CopyId = 9001;
// The number after # is the one MakeId takes below, and 9001 has to equal CopyId. Btn#0 is the row
// that FillList repeats, so its copies are told apart by index.
constexpr const char* CopyScene = R"(scene 9001 ExampleCopy
CopyDialog  Canvas#0  In fade 0.1, Out vanish 0.1
  Window  DialogFrame 640x600
    Headline  TxtLabel#0  Headline
    List  ScrRect#0  center 560x380
      View  fill
        Rows  VLayout#0  top *x0
          Row  Btn#0  560x80
            Name  TxtLabel#1  Caption
    Copy  Btn#1 =111  bottom right 240x64+40+24
    Close  Btn#2 =115  bottom left 240x64+40+24
)";
constexpr uint64_t Dialog = MakeId(CopyId, Type::Canvas, 0), Headline = MakeId(CopyId, Type::TextLabel, 0),
                   Row = MakeId(CopyId, Type::CustomButton, 0), RowName = MakeId(CopyId, Type::TextLabel, 1),
                   Copy = MakeId(CopyId, Type::CustomButton, 1), Leave = MakeId(CopyId, Type::CustomButton, 2);

// Open fills the list and clears the choice, a tapped row goes through Choose, and Copy closes the
// dialog and hands `chosen` to the caller.
class CopyDialog : public DialogPartsBase {
public:
    explicit CopyDialog(UISceneBase& scene) : DialogPartsBase(scene, Dialog, 0, Leave) {
        OnClick(Row, [this](int row) { Choose(row); });
        // Copy cannot be pressed while `chosen` is -1, so the caller gets a row that exists.
        CloseOnClick(Copy, [this] { onDecided(chosen); });
    }

    void Open(const std::vector<std::string>& parties, std::function<void(int)> decided) {
        onDecided = std::move(decided);
        GetParent()->FillList(Row, parties.size(), [&](int i) { GetElement(RowName, i).SetText(parties[size_t(i)]); });
        // The same dialog is opened again and again, so the choice of the last time is dropped
        // before it shows.
        Choose(-1);
        DialogPartsBase::Open();
    }

private:
    void Choose(int row) {
        chosen = row;
        // The name is read back from the row's label, so the list has to be filled first: row 1
        // with Dusk gives `Copy Dusk?`. For -1 no row is read.
        GetElement(Headline).SetText(row < 0 ? "Copy which party?" : "Copy " + GetElement(RowName, row).GetTextString() + "?");
        GetElement(Copy).SetButtonInteractable(row >= 0);
    }

    int chosen = -1;
    std::function<void(int)> onDecided;
};

class ExampleCopySceneScript : public DialogSceneScript<CopyDialog> {};
SCENE_SCRIPT(ExampleCopySceneScript);

// Three states with parts: a choice, work that takes a while, its result.

constexpr uint32_t CleanId = 9002;
// Groups 0 to 2 are the three parts, in the order of the enum Parts.
constexpr const char* CleanScene = R"(scene 9002 ExampleClean
Page  Canvas#0
  Choice  AnimGrp#0  center 600x300  In fade 0.2, Out vanish 0.2
    Start  Btn#0 ="Clean"  bottom 240x64
  Progress  AnimGrp#1  center 600x300  In fade 0.2, Out vanish 0.2
    Percent  TxtLabel#0
  Result  AnimGrp#2  center 600x300  In fade 0.2, Out vanish 0.2
    Text  TxtLabel#1
    Again  Btn#1 ="Again"  bottom 240x64
)";
constexpr uint64_t Choice = MakeId(CleanId, Type::UIGroupContainer, 0), Progress = MakeId(CleanId, Type::UIGroupContainer, 1),
                   Result = MakeId(CleanId, Type::UIGroupContainer, 2), Start = MakeId(CleanId, Type::CustomButton, 0),
                   Percent = MakeId(CleanId, Type::TextLabel, 0), ResultText = MakeId(CleanId, Type::TextLabel, 1),
                   Again = MakeId(CleanId, Type::CustomButton, 1);

enum class State { Choose, Work, Done };
enum class Parts { Choice, Progress, Result };

class ExampleCleanSceneScript : public UIFramework<State, Parts> {
public:
    int cleaned = 0;

protected:
    // Defined below the parts and states, since adding them needs their complete types.
    void OnInitialize() override;
};
SCENE_SCRIPT(ExampleCleanSceneScript);

struct ChoiceParts : UIPartsBase {
    explicit ChoiceParts(ExampleCleanSceneScript& screen) : UIPartsBase(screen, Choice) {
        OnClick(Start, [&screen] { screen.ChangeState(State::Work); });
    }
};

struct ProgressParts : UIPartsBase {
    explicit ProgressParts(UISceneBase& screen) : UIPartsBase(screen, Progress) {}
    // The share is cut, not rounded: 0.509 reads 50 %.
    void Show(float part) { GetElement(Percent).SetText(std::to_string(int(part * 100)) + " %"); }
};

struct ResultParts : UIPartsBase {
    explicit ResultParts(ExampleCleanSceneScript& screen) : UIPartsBase(screen, Result), screen(screen) {
        OnClick(Again, [&screen] { screen.ChangeState(State::Choose); });
    }
    // Written at each opening, when WorkState has already raised the count.
    void OnOpen() override { GetElement(ResultText).SetText("Cleaned " + std::to_string(screen.cleaned) + " times"); }
    ExampleCleanSceneScript& screen;
};

// Counts a second of game time, shows it as a share, and then moves the screen on to Done.
struct WorkState : UIStateBase {
    explicit WorkState(ExampleCleanSceneScript& screen) : UIStateBase(screen), screen(screen) {}
    // The state object is used again. Without the reset a second run would find `done` at 1 or
    // more, return at once and never finish.
    void OnBegin() override { done = 0; }
    void Update(float deltaTime) override {
        // Once full, later updates neither count again nor ask for another change.
        if (done >= 1) return;
        done += deltaTime;
        screen.GetPartsAs<ProgressParts>(Parts::Progress)->Show(done);
        if (done < 1) return;
        // Has to come before the change, as the result's text reads it when it opens.
        ++screen.cleaned;
        screen.ChangeState(State::Done);
    }
    ExampleCleanSceneScript& screen;
    float done = 0;
};

void ExampleCleanSceneScript::OnInitialize() {
    AddParts<ChoiceParts>(Parts::Choice);
    AddParts<ProgressParts>(Parts::Progress);
    AddParts<ResultParts>(Parts::Result);
    // Choose and Done have nothing to do in a frame, since their buttons move the screen on, so
    // the plain base state is enough.
    AddState<UIStateBase>(State::Choose);
    AddState<WorkState>(State::Work);
    AddState<UIStateBase>(State::Done);
    Bind(State::Choose, {Parts::Choice});
    Bind(State::Work, {Parts::Progress});
    Bind(State::Done, {Parts::Result});
    // Comes last, since the first state needs the parts and bindings above.
    ChangeState(State::Choose);
}

// Pages over one model: a menu that stays below a book and its index, and a note that is laid over them.

constexpr uint32_t PagesId = 9003;
constexpr const char* PagesScene = R"(scene 9003 ExamplePages
Screen  Canvas#0
  Menu  AnimGrp#0  left 300x300  In fade 0.1, Out vanish 0.1
    Read  Btn#0 ="Read"  top 240x64
    Look  Btn#1 ="Look it up"  bottom 240x64
    More  Btn#2 ="More"  center 240x64
  Book  AnimGrp#1  right 300x300  In fade 0.1, Out vanish 0.1
    Text  TxtLabel#0
  Index  AnimGrp#2  right 300x300  In fade 0.1, Out vanish 0.1
    Text  TxtLabel#1
    Pen  Btn#3 ="Write"  bottom 240x64
  Note  AnimGrp#3  center 300x300  In fade 0.1, Out vanish 0.1
    Text  TxtLabel#2
)";

enum class Page { Menu, Book, Index, Note, Missing };

class ExamplePagesSceneScript : public PagedScreen<Page> {
public:
    // Raised whenever a text page opens, so the number in a text tells which opening it came from.
    int readers = 0;  // the model
    bool hasLeft = false;

protected:
    void OnInitialize() override;
    void LeaveScreen() override { hasLeft = true; }
};
SCENE_SCRIPT(ExamplePagesSceneScript);

// Group is the number of the page's AnimGrp. The label is one lower, as the menu, group 0, has
// none: the Note, group 3, writes TxtLabel#2.
template <int Group>
struct TextPage : UIPartsBase {
    explicit TextPage(ExamplePagesSceneScript& screen)
        : UIPartsBase(screen, MakeId(PagesId, Type::UIGroupContainer, Group)), screen(screen) {
        // Pen lies in group 2, the Index, so the other text pages do not bind it.
        if (Group == 2) OnClick(MakeId(PagesId, Type::CustomButton, 3), [&screen] { screen.ChangeState(Page::Note); });
    }
    void OnOpen() override {
        constexpr const char* Texts[] = {"", "Chapter ", "Entry ", "Note "};
        GetElement(MakeId(PagesId, Type::TextLabel, Group - 1)).SetText(Texts[Group] + std::to_string(++screen.readers));
    }
    ExamplePagesSceneScript& screen;
};

struct MenuPage : UIPartsBase {
    explicit MenuPage(ExamplePagesSceneScript& screen) : UIPartsBase(screen, MakeId(PagesId, Type::UIGroupContainer, 0)) {
        // In the order of the buttons 0 to 2: Read, Look and More.
        constexpr Page Ways[] = {Page::Book, Page::Index, Page::Missing};
        for (uint32_t i = 0; i < 3; ++i)
            OnClick(MakeId(PagesId, Type::CustomButton, i), [&screen, way = Ways[i]] { screen.ChangeState(way); });
    }
};

void ExamplePagesSceneScript::OnInitialize() {
    AddPage<MenuPage>(Page::Menu, {.staysBelow = true});
    AddPage<TextPage<1>>(Page::Book);
    AddPage<TextPage<2>>(Page::Index);
    AddPage<TextPage<3>>(Page::Note, {.isOver = true});
    // An id far above RaidRankUp, for a page whose scene is not there. The test expects a message
    // instead of the page.
    AddPage<TextPage<1>>(Page::Missing, {.scene = SCENES::RaidRankUp + 100000});
    ChangeState(Page::Menu);
}

}  // namespace

TEST(Screens, PagesThatKnowTheWayBack) {
    Play play({"ExamplePages"}, {{"ExamplePages", PagesScene}});
    auto& screen = *play.client->world.FindComponent<ExamplePagesSceneScript>();
    play.Tap("Read");
    play.Sees("Chapter 1");
    play.Tap("Look it up");
    play.Sees("Entry 2");
    play.SeesNot("Chapter");
    play.Tap("Write");
    play.Sees("Note 3");
    play.Sees("Entry 2");
    // The note was laid over the index, so going back uncovers the index without opening it again,
    // and the count stays 3.
    screen.OnBackEvent();
    play.SeesNot("Note 3");
    play.Tap("More");
    play.Sees("no way in here");
    play.Wait(0.5f);
    // This one goes to the message; the next leaves the index.
    play.Back();
    screen.OnBackEvent();
    // The book opens anew and takes the number after the note's 3, so it reads 4 and not 1.
    play.Sees("Chapter 4");
    play.SeesNot("Entry");
    screen.OnBackEvent();
    play.SeesNot("Chapter");
    play.Sees("Read");
    EXPECT_FALSE(screen.hasLeft);
    // Below the menu there is nothing to go back to, so the screen is left.
    screen.OnBackEvent();
    EXPECT_TRUE(screen.hasLeft);
}

TEST(Screens, ADialogWithAList) {
    Play play({"ExampleCopy"}, {{"ExampleCopy", CopyScene}});
    auto& screen = *play.client->world.FindComponent<ExampleCopySceneScript>();
    int chosen = -1;
    auto open = [&] { screen.dialog->Open({"Dawn", "Dusk", "Storm"}, [&](int party) { chosen = party; }); };
    open();
    play.Sees("Copy which party?");
    play.Tap("Dusk");
    play.Sees("Copy Dusk?");
    play.Tap(Copy);
    play.SeesNot("Dusk");
    play.Until([&] { return screen.dialog->IsHideAnimationEnd(); });
    EXPECT_EQ(chosen, 1);
    open();
    play.Sees("Copy which party?");
    play.Back();
    play.SeesNot("Dusk");
}

TEST(Screens, ThreeStatesWithTheirParts) {
    Play play({"ExampleClean"}, {{"ExampleClean", CleanScene}});
    play.Tap(Start);
    play.Sees("50 %");
    play.Sees("Cleaned 1 times");
    play.Tap(Again);
    play.Tap("Clean");
    // `cleaned` belongs to the screen and outlives a change of state.
    play.Sees("Cleaned 2 times");
}
