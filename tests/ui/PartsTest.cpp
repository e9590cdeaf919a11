/*
 * Follows parts, states and dialogs through opening, closing and changing over, mostly by
 * comparing the exact order of what they report. The talking classes append to one shared text,
 * and Heard returns it and empties it, so each comparison covers just what happened since the last
 * one. Time moves only when a test lets it, through Pass, Frame, Tap or the Update of a
 * controller. Several tests turn round in the middle of an animation or from inside a callback,
 * where the order of the steps matters most.
 */
#include "Soak.h"
#include "screens/common/UIFramework.h"
#include "ui/ScreenStage.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/DuplicateElementList.h"
#include "ui/parts/UIElementObjectPool.h"
#include "ui/parts/UISubPartsSceneBase.h"
#include "ui/widgets/CustomButton.h"

using namespace Orvane;

namespace {

std::string said;
std::string Heard() { return std::exchange(said, {}); }

class TalkingParts : public UIPartsBase {
public:
    TalkingParts(UISceneBase& parent, std::string name, uint64_t root = 0) : UIPartsBase(parent, root), name(std::move(name)) {}
    std::string name;
    void Update(float) override { said += name + " "; }

protected:
    void OnOpen() override { said += name + ".open "; }
    void OnClose() override { said += name + ".close "; }
    void OnOpened() override { said += name + ".opened "; }
    void OnClosed() override { said += name + ".closed "; }
};

// Reports its steps and can act from inside them. onRunning is called each time the state starts
// to run, onUpdate just once.
class TalkingState : public UIStateBase {
public:
    TalkingState(UISceneBase& parent, std::string name) : UIStateBase(parent), name(std::move(name)) {}
    std::string name;
    std::function<void()> onRunning, onUpdate;
    void OnBegin() override { said += name + ".begin "; }
    void OnStartRunning() override {
        said += name + ".run ";
        if (onRunning) onRunning();
    }
    void Update(float) override {
        said += name + " ";
        // The function is taken out before it is called, so it can set a new one for the next
        // Update without losing it.
        if (onUpdate) std::exchange(onUpdate, nullptr)();
    }
    void OnEnd() override { said += name + ".end "; }
};

}  // namespace

TEST(Parts, OpenAndCloseWithTheirAnimations) {
    ScreenStage stage;
    const uint64_t root = stage.Put("Panel", {0, 0, 100, 100});
    stage.AddTween("Panel", "In", 0.3f);
    stage.AddTween("Panel", "Out", 0.1f);
    stage.Open();
    TalkingParts parts(*stage.screen, "p", root);
    parts.Initialize();
    // Initialize hides the root, so a panel that was left on in the scene is not seen before Open.
    EXPECT_FALSE(parts.GetRoot().GetSceneObject()->IsActive());
    parts.Open();
    EXPECT_TRUE(parts.IsShow() && !parts.IsAnimationEnd() && parts.GetRoot().GetSceneObject()->IsActive());
    stage.Pass(0.4f);
    EXPECT_TRUE(parts.IsShowAnimationEnd());
    parts.Close();
    // The object has to stay on while Out plays, or nobody would see the animation.
    EXPECT_TRUE(parts.GetRoot().GetSceneObject()->IsActive());
    stage.Pass(0.2f);
    EXPECT_TRUE(parts.IsHideAnimationEnd() && !parts.GetRoot().GetSceneObject()->IsActive());
    // What was said so far is of no interest here; it is thrown away so that the next comparison
    // starts empty.
    Heard();

    parts.Release();
    parts.Open();
    // After Release there is no root and no animation, so both steps happen within Open.
    EXPECT_EQ(Heard(), "p.open p.opened ") << "nothing is left to wait for";
}

// Whatever was asked for last holds, and everyone who asked is told.
TEST(Parts, MayTurnWhileTheyMove) {
    ScreenStage stage;
    const uint64_t root = stage.Put("Panel", {0, 0, 100, 100});
    for (const char* group : {"In", "Out"}) stage.AddTween("Panel", group, 0.2f);
    stage.Open();
    TalkingParts parts(*stage.screen, "p", root);
    parts.Initialize();
    auto tell = [](const char* what) { return [=] { said += what; }; };
    parts.Open(&parts, tell("came "));
    stage.Pass(0.1f);
    parts.Close(&parts, tell("went "));
    stage.Pass(0.5f);
    // The opening was broken off, so opened is missing, yet whoever asked for it is told before
    // the closing ends.
    EXPECT_EQ(Heard(), "p.open p.close came p.closed went ");

    parts.Open();
    parts.WhenClosed(&parts, tell("ended "));
    stage.Pass(0.3f);
    parts.Close();
    stage.Pass(0.1f);
    parts.Open();
    parts.WhenClosed(&parts, tell("ended again "));
    // The closing was turned round, which also ends the wait of the first WhenClosed. The second
    // one was added after that Open and keeps waiting for the next close.
    EXPECT_EQ(Heard(), "p.open p.opened p.close p.open ended ");
    stage.Pass(0.5f);
    EXPECT_TRUE(parts.IsShowAnimationEnd() && parts.GetRoot().GetSceneObject()->IsActive());
    parts.Close(&parts, tell("went "));
    parts.Close(&parts, tell("twice "));
    stage.Pass(0.5f);
    parts.Close(&parts, tell("at once "));
    // Two calls make one closing, and their callbacks run in the order in which they were added.
    // On parts that are already closed, the callback runs within Close.
    EXPECT_EQ(Heard(), "p.opened p.close p.closed ended again went twice at once ");
}

// Opened, closed, hidden and skipped at any moment, also by those who are told: the last wish holds, everyone is told
// once, and the player can go on.
struct RestlessParts : testing::Test, Soak {};
TEST_F(RestlessParts, DoWhatWasAskedForLast) {
    ForSeeds(100, 5, [this](uint32_t) {
        ScreenStage stage;
        const uint64_t root = stage.Put("Dialog", {0, 0, 100, 100});
        // The two tweens fade the same color in opposite directions. One that is cut short and
        // never put right would leave the dialog half visible.
        for (const auto& [group, from, to] : {std::tuple("In", 0.0f, 1.0f), {"Out", 1.0f, 0.0f}}) {
            auto& tween = stage.canvas.Find("Dialog")->Add<TweenAlpha>();
            tween.tweenGroup = group;
            tween.duration = 0.2f;
            tween.from = from;
            tween.to = to;
        }
        stage.Open();
        DialogPartsBase dialog(*stage.screen, root);
        int asked = 0, told = 0;
        bool isWanted = false;
        std::function<void()> turn = [&] {
            // The wish is noted before the call, since the callback may run within it and turn
            // again. Noted afterwards, the older wish would overwrite the newer one.
            isWanted = Draw(0, 1) == 1;
            const bool turnsAgain = Draw(0, 4) == 0;
            ++asked;
            // turnsAgain is copied because it is gone once turn returns, while the callback may
            // run many frames later. The counters and turn itself outlive the dialog's work, so
            // references do for them.
            auto tell = [&, turnsAgain] {
                ++told;
                // One turn in five leads to another, so such chains come to an end by themselves.
                if (turnsAgain) turn();
            };
            if (isWanted) dialog.Open(&dialog, tell);
            else dialog.Close(&dialog, tell);
        };
        for (int step = 0; step < 30; ++step) {
            switch (Draw(0, 5)) {
                // Switching the canvas off stops what lies under it in the middle of an animation.
                case 0: stage.canvas.SetActive(Draw(0, 1) == 1); break;
                case 1: dialog.SkipAnimation(); break;
                // 0.05 to 0.25 seconds against animations of 0.2, so a step may end before, at or
                // after their end.
                case 2: stage.Pass(float(Draw(1, 5)) * 0.05f); break;
                case 3: stage.Frame(); break;
                default: turn();
            }
        }
        // The canvas may have been left off. It is switched on, and two seconds are enough for all
        // animations and the turns they set off.
        stage.canvas.SetActive(true);
        stage.Pass(2);
        // Neither lost nor told twice: each call, also one made from a callback, has exactly one
        // answer.
        EXPECT_EQ(told, asked);
        EXPECT_TRUE(dialog.IsAnimationEnd() && stage.IsInputOn());
        EXPECT_EQ(dialog.IsShow(), isWanted);
        const SceneObject& object = *dialog.GetRoot().GetSceneObject();
        EXPECT_EQ(object.IsActive(), isWanted);
        // An active object is not enough, as a broken fade could leave it transparent. When
        // closed, its color does not matter.
        EXPECT_TRUE(!isWanted || object.Get<EmptyGraphic>()->color.a == 1) << "it is there, but not to be seen";
    });
}

TEST(Parts, InACopyHearTheirOwnButtons) {
    static constexpr uint64_t Card = UIElement::MakeId(ScreenStage::SceneId, UIElement::Type::UINode, 0);
    struct CardParts : UIPartsBase {
        CardParts(UISceneBase& screen, int copy) : UIPartsBase(screen, Card, copy) {
            // The copies stand above one another, the first at a height of 200 and the second at
            // 400, so one tap can reach just one of them.
            screen.DuplicateObject(Card, copy).SetPos({0, 200.0f * float(UIElement::Utility::ConvertKeyToIndex(copy) + 1)});
            OnClick(UIElement::MakeId(ScreenStage::SceneId, UIElement::Type::CustomButton, 1), [this] { ++presses; });
        }
        int presses = 0;
    };
    // The same parts are tried twice: made by the test for given copies, and lent by a screen that
    // chooses the copies itself.
    for (const bool areLent : {false, true}) {
        ScreenStage stage;
        stage.Put("Card", {0, 0, 100, 100});
        stage.Put<CustomButton>("Card/Button", {0, 0, 100, 100});
        std::unique_ptr<CardParts> own[2];
        CardParts* cards[2];
        if (areLent) {
            auto& lender = stage.root.Add<UISubPartsSceneBase<CardParts>>();
            stage.Frame();
            // Both are asked for with the same 7 and must still be two separate copies.
            for (CardParts*& card : cards) card = &lender.Duplicate(7);
        } else {
            stage.Open();
            // The stage does not pass events on by itself; without this the buttons of the parts
            // would hear nothing.
            stage.screen->onEvent = [&](UIEvent& event) { stage.screen->eventDistributor.Distribute(event); };
            for (int i : {0, 1}) cards[i] = (own[i] = std::make_unique<CardParts>(*stage.screen, i)).get();
        }
        for (CardParts* card : cards) card->Open();
        // The second copy covers heights 400 to 500, so this is its middle.
        stage.Tap({50, 450});
        stage.Frame();
        EXPECT_EQ(cards[1]->presses, 1) << areLent;
        EXPECT_EQ(cards[0]->presses, 0) << areLent;
    }
}

TEST(MultiParts, ChangesStateInFixedSteps) {
    ScreenStage stage;
    stage.Open();
    TalkingParts p0(*stage.screen, "p0"), p1(*stage.screen, "p1"), p2(*stage.screen, "p2");
    TalkingState a(*stage.screen, "A"), b(*stage.screen, "B");
    enum class State { None, A, B, C };
    enum class Parts { P0, P1, P2 };
    UIMultiPartsController<State, Parts> controller;
    controller.AddState(State::A, a);
    controller.AddState(State::B, b);
    controller.AddParts(Parts::P0, p0);
    controller.AddParts(Parts::P1, p1);
    controller.AddParts(Parts::P2, p2);
    controller.LinkPartsToState(State::A, {Parts::P0, Parts::P1});
    controller.LinkPartsToState(State::B, {Parts::P1, Parts::P2});
    auto update = [&] {
        controller.Update(0.016f);
        return Heard();
    };
    controller.ChangeState(State::A);
    // Input is off from the moment a change is asked for until the new state runs, so no tap can
    // reach a screen that is halfway between two states.
    EXPECT_FALSE(stage.IsInputOn());
    // The first update has nothing to close. The second begins the state and opens its parts, and
    // the third lets it run.
    EXPECT_EQ(update(), "");
    EXPECT_EQ(update(), "A.begin p0.open p0.opened p1.open p1.opened ");
    EXPECT_EQ(update(), "A.run ");
    EXPECT_TRUE(stage.IsInputOn() && controller.IsStateRunning());

    const Owner first = controller.WhileShown();
    EXPECT_TRUE(first.IsAlive());
    controller.EvacuateParts(true);
    EXPECT_FALSE(first.IsAlive() || controller.WhileShown().IsAlive()) << "something else is looked at";
    // Coming back does not revive the old owner; whoever needs one has to ask again.
    controller.EvacuateParts(false);
    Heard();
    const Owner again = controller.WhileShown();
    EXPECT_TRUE(again.IsAlive() && !first.IsAlive());
    // P1 belongs to both states and is named here, so it stays open: no p1.close and no second
    // p1.open follow.
    controller.ChangeState(State::B, {Parts::P1});
    // The owner ends with the request, not with the later change, so answers that arrive in
    // between are already too late.
    EXPECT_FALSE(again.IsAlive());
    EXPECT_EQ(update(), "p0.close p0.closed ");
    // The old state and its parts are updated once more before the state ends, even p0, which has
    // closed.
    EXPECT_EQ(update(), "A p0 p1 A.end B.begin p2.open p2.opened ");
    EXPECT_EQ(update(), "B.run ");
    EXPECT_EQ(update(), "B p1 p2 ");

    b.onRunning = [&] { controller.ChangeState(State::A); };
    controller.ChangeState(State::A);
    controller.ChangeState(State::B);  // still the current one
    while (controller.GetCurrentState() != State::A || !controller.IsStateRunning()) update();
    controller.ChangeState(State::B);
    for (int i = 0; i < 6; ++i) update();
    EXPECT_EQ(controller.GetCurrentState(), State::A) << "a state may hand over as soon as it runs";

    // A state may choose another next one while it is left; that one waits for its scenes as well.
    TalkingState c(*stage.screen, "C");
    controller.AddState(State::C, c);
    controller.LinkPartsToState(State::C, {Parts::P0});
    c.requiredSubSceneIds = {9009};  // never comes
    // Called while A is being left for B, so C takes the place of B as the next state. Since its
    // scene does not come, A stays current.
    a.onUpdate = [&] { controller.ChangeState(State::C); };
    controller.ChangeState(State::B);
    for (int i = 0; i < 6; ++i) update();
    EXPECT_EQ(controller.GetCurrentState(), State::A);
    // Release gives up the change that still waits. It must also turn input on again, as no state
    // will run any more to do so.
    controller.Release();
    controller.ChangeState(State::B);  // a late answer
    for (int i = 0; i < 6; ++i) update();
    EXPECT_EQ(controller.GetCurrentState(), State::A);
    EXPECT_TRUE(stage.IsInputOn());
}

TEST(Dialogs, CloseOnTheBackKeyAndTellOnce) {
    ScreenStage stage;
    const uint64_t root = stage.Put("Dialog", {0, 0, 100, 100});
    stage.Open();
    DialogPartsBase dialog(*stage.screen, root);
    dialog.Initialize();
    int told = 0;
    dialog.closeCallback = [&] { ++told; };
    dialog.Open();
    // The back key reaches the dialog as an event of the screen, so it has to be passed on here as
    // well.
    stage.screen->onEvent = [&](UIEvent& event) { stage.screen->eventDistributor.Distribute(event); };
    stage.input.KeyDown(Key::Back);
    stage.Frame();
    stage.input.KeyUp(Key::Back);
    stage.Frame();
    stage.Frame();
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(dialog.IsHideAnimationEnd());
    dialog.Close();
    // The dialog is already closed, so closing again must not call closeCallback a second time.
    EXPECT_EQ(told, 1);
}

TEST(Dialogs, MayBeDroppedAsSoonAsTheyHaveClosed) {
    // With 0.2 the callback runs in a later frame; without a tween it can run while Close is still
    // on the stack.
    for (const float seconds : {0.2f, 0.0f}) {
        ScreenStage stage;
        const uint64_t root = stage.Put("Dialog", {0, 0, 100, 100});
        if (seconds > 0) stage.AddTween("Dialog", "Out", seconds);
        stage.Open();
        auto dialog = std::make_shared<DialogPartsBase>(*stage.screen, root);
        dialog->Open();
        // The callback destroys the dialog that is calling it, so after telling, the dialog must
        // not touch its own members.
        dialog->Close(Owner::Nobody(), [&] { dialog.reset(); });
        stage.Pass(0.5f);
        EXPECT_FALSE(dialog);
    }
}

TEST(Framework, RunsAScreenFromItsStatesAndParts) {
    ScreenStage stage;
    enum class State { None, Main };
    enum class Parts { Main };
    struct Main : UIStateBase {
        using UIStateBase::UIStateBase;
        bool OnUIEvent(UIEvent&) override {
            said += "event ";
            return true;
        }
    };
    struct Panel : UIPartsBase {
        explicit Panel(UISceneBase& scene)
            : UIPartsBase(scene, UIElement::MakeId(ScreenStage::SceneId, UIElement::Type::CustomButton, 0)) {}
    };
    struct Screen : UIFramework<State, Parts> {
        void OnInitialize() override {
            // The state and the parts have to be known before Bind ties them together, and the
            // change comes last because it opens what is bound.
            AddState<Main>(State::Main);
            AddParts<Panel>(Parts::Main);
            Bind(State::Main, {Parts::Main});
            ChangeState(State::Main);
        }
        void OnPartsClose(UIPartsBase&) override {
            said += "closed ";
            // Done from inside the closing itself; whoever called CloseAll must still be told
            // after it.
            ClearStateController();
        }
        using UIFramework::IsInEventStart;
    };
    stage.Put<CustomButton>("Panel", {0, 0, 100, 100});
    stage.AddTween("Panel", "In", 0.1f);
    stage.AddTween("Panel", "Out", 0.1f);
    auto& screen = stage.root.Add<Screen>();
    Heard();
    // The panel is still coming in, so this tap is swallowed. The comparison further down finds
    // one event, not two.
    stage.Tap({50, 50});
    EXPECT_FALSE(screen.IsInEventStart());
    stage.Pass(0.3f);
    EXPECT_TRUE(screen.IsInEventStart());
    stage.Tap({50, 50});
    EXPECT_EQ(Heard(), "event ");
    screen.CloseAll([] { said += "button "; });
    stage.Frame();
    // The first closing is still running. This call joins it, so closed is said once and both
    // callbacks follow.
    screen.CloseAll([] { said += "key "; });
    stage.Pass(0.5f);
    EXPECT_EQ(Heard(), "closed button key ");
    screen.CloseAll([] { said += "at once "; });
    EXPECT_EQ(Heard(), "at once ");
}

TEST(Pools, HandOutTheirCopiesAgain) {
    ScreenStage stage;
    const uint64_t icon = stage.Put("Icon", {0, 0, 10, 10});
    stage.Open();
    int made = 0;
    UIElementObjectPool pool(*stage.screen, icon, [&](UISceneBase&, const UIElementObject&) { ++made; });
    const UIElementObject first = pool.Get(), second = pool.Get();
    EXPECT_EQ(second.GetDuplicateIndex(), 1);
    pool.Release(first);
    EXPECT_EQ(pool.Get(), first);
    // The function runs for a new copy only; the one that was given back is handed out without it.
    EXPECT_EQ(made, 2);

    // What the list needs of its elements: a number for the copy, a way to make it, and a way to
    // put it back.
    struct Panel {
        int duplicateIdx = 0;
        UIElementObject copy;
        void Duplicate(UISceneBase& scene) {
            copy = scene.DuplicateObject(UIElement::MakeId(95, UIElement::Type::UINode, 0), duplicateIdx);
        }
        void Reset() { copy.SetActive(false); }
    };
    // The copies are numbered from 10, so the second panel has number 11.
    DuplicateElementList<Panel> panels(*stage.screen, 10);
    Panel& panel = panels.Get();
    panels.Get();
    panels.Reset();
    // Reset starts again from the first panel instead of making another. It is found at the same
    // address, so references to it hold.
    EXPECT_EQ(&panels.Get(), &panel);
    EXPECT_EQ(panels.GetCurrentCount(), 1);
    // One panel is in use, but the second still exists from before and can be reached by its
    // position. A third was never made.
    EXPECT_TRUE(panels.Get(1) && !panels.Get(2));
    EXPECT_EQ(panels.Find(11)->copy.GetDuplicateIndex(), 11);
}
