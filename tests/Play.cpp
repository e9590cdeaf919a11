/*
 * Drives a client without a window against its own server and turns what a player does and sees
 * into test steps. Waiting rests on Until, which checks a condition, then lets requests finish and
 * plays a frame, so patience is counted in frames, not in real time. Gestures share Press, which
 * waits until FindObstacle finds the way free; looking shares Describe, which prints the scene
 * tree as text. The server's address has to be set before the client is made. A step that cannot
 * be done adds a failure but does not stop the test.
 */
#include "Play.h"
#include "FollowPointer.h"

#include <gtest/gtest.h>

#include "assets/ResourceSystem.h"
#include "chat/SkyledgeChatController.h"
#include "core/Global.h"
#include "core/MessageFile.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "data/MessageUtility.h"
#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Paths.h"
#include "engine/Resources.h"
#include "engine/Settings.h"
#include "engine/draw/GlPainter.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/App.h"
#include "net/api/User.h"
#include "scenes/BattleUI.h"
#include "scenes/CharacterSelect.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/CommonHeader.h"
#include "scenes/GachaStaging.h"
#include "scenes/LoginBonus.h"
#include "scenes/PlayerDetail.h"
#include "scenes/PlayerSetDialog.h"
#include "scenes/Title.h"
#include "scenes/Tutorial.h"
#include "scenes/TutorialGacha.h"
#include "scenes/UserCreate.h"
#include "screens/title/LoginFunctionUtility.h"
#include "tables/Scenes.h"
#include "ui/SceneControls.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {
namespace {

// Until a service hands out bundles, the texts in them come from where the bundles were made.
class TextsAtHand : public ResourceSystem {
public:
    // Holds only a reference, so a test can still add texts after the start. Play declares its map
    // before the client, and so the map outlives this object.
    explicit TextsAtHand(const Play::Texts& assets) : assets(assets) {}
    using ResourceSystem::RequestAsset;
    void RequestAsset(Owner owner, std::string_view name, OnFinished onFinished) override {
        // Cuts the extension for the lookup under message/ja: "a.txt" becomes "a". Without a dot
        // rfind gives npos, and the whole name stays. A text of the test's own is looked up by the
        // full name and wins even when isReady is set.
        const std::string_view plain = name.substr(0, name.rfind('.'));
        const auto own = assets.find(std::string(name));
        auto file = own != assets.end() ? std::optional(own->second)
                    : isReady           ? std::nullopt
                                        : Resources::Load("message/ja/" + std::string(plain));
        if (!file) return ResourceSystem::RequestAsset(std::move(owner), name, std::move(onFinished));
        // The answer comes before RequestAsset returns, and an owner that is gone gets none.
        if (owner.IsAlive()) onFinished(std::make_shared<TextAsset>(std::move(*file)), "");
    }

private:
    const Play::Texts& assets;
};

// An active object can still be faded out by the groups it stands in; an alpha of 0.01 or less
// counts as unseen.
bool IsSeen(const Component* component) {
    return component && component->IsActive() && CombineGroups(*component->GetSceneObject()).alpha > 0.01f;
}

// Visits what is shown, the lowest canvas first.
void ForEachShown(const World& world, const std::function<void(SceneObject& canvas)>& visit) {
    for (const Canvas* canvas : GetCanvases(world)) visit(*canvas->GetSceneObject());
}

// Searches depth first and returns the first hit, an object's own text before those of its
// children. An inactive object hides all below it, while a faded text only fails to match and the
// search goes on beneath.
SceneObject* FindText(SceneObject& object, std::string_view text) {
    if (!object.IsActive()) return nullptr;
    if (auto* shown = object.Get<TextGraphic>(); IsSeen(shown) && shown->GetText().find(text) != std::string::npos) return &object;
    for (SceneObject* child : object.GetChildren())
        if (SceneObject* found = FindText(*child, text)) return found;
    return nullptr;
}

// A toggle that is off and takes no input reads "[_ Name, off]". An object without a Selectable is
// its bare name, so brackets mark what can be operated.
std::string DescribeControl(const SceneObject& object) {
    const auto* control = object.Get<Selectable>();
    if (!control) return object.name;
    std::string name = object.name;
    if (auto* toggle = dynamic_cast<const Toggle*>(control)) name = (toggle->IsOn() ? "x " : "_ ") + name;
    if (auto* slider = dynamic_cast<const Slider*>(control)) name += " " + std::to_string(slider->GetValue());
    return "[" + name + (control->IsInteractable() ? "]" : ", off]");
}

// Only what says something, and what it stands in.
std::string Describe(const SceneObject& object, size_t depth) {
    const auto* canvas = object.Get<Canvas>();
    if (!object.IsActive() || (canvas && !canvas->IsEnabled())) return "";
    const auto* text = object.Get<TextGraphic>();
    const bool shows = IsSeen(text) && !text->GetText().empty();
    std::string below;
    // The children come first because they decide whether this object gets a line: a silent parent
    // is printed only when something below it is.
    for (const SceneObject* child : object.GetChildren()) below += Describe(*child, depth + 1);
    if (!shows && below.empty() && !IsSeen(object.Get<Selectable>())) return "";
    // Rich text loses its tags here, so Sees can look for the words as they are read, even where a
    // tag stands between them.
    return std::string(depth * 2, ' ') + DescribeControl(object) +
           (shows ? "  \"" + (text->IsRich() ? MessageTag::RemoveTag(text->GetText()) : text->GetText()) + "\"" : "") + "\n" + below;
}

// Original stands for the element itself, any other number for one of its duplicates.
UIElementObject FindElement(uint64_t element, int copy) {
    const auto& elements = UIElementGlobalManager::Instance();
    return copy == Play::Original ? elements.GetElement(element) : elements.GetDuplicateElement(element, copy);
}

// What keeps a finger from the middle of an object; nothing when it gets there.
std::string FindObstacle(World& world, const SceneObject* object, Vector2 middle) {
    if (!object) return "there is no such thing";
    if (!object->IsActive()) return "it is hidden";
    const SceneObject* under = FindUnder(world, middle);
    if (!under) return "it cannot be touched there";
    // A finger may fall on something that stands on it, or on the button that carries it.
    const auto* button = object->GetAbove<Selectable>();
    // Climbs from what the finger would hit until it meets the object or its button. A label
    // therefore counts as reached when the finger lands on another part of the same button; a
    // climb past the root means that something foreign covers the point.
    const SceneObject* reached = under;
    while (reached && reached != object && (!button || reached != button->GetSceneObject())) reached = reached->GetParent();
    if (!reached) return under->GetPath() + " is in its way";
    // Asked last, so that a covered object is reported with what covers it even while input is
    // off.
    return EventSystemController::Instance().Enabled() ? "" : "input is off";
}

}  // namespace

Play::Play(const std::vector<std::string>& scenes, Texts ownScenes) {
    // The server is a member and already exists here, so its address can be set before there is a
    // client to use it.
    OverrideSetting("service_host", server.Address());
    OverrideSetting("allow_plain_http", "yes");
    client = std::make_unique<Client>();
    if (!ownScenes.empty()) {
        // Takes a copy of the test's scenes, since the reader goes into world.source and may be
        // used after this argument is gone. A scene of the test's own replaces a shipped one of
        // the same name.
        auto texts = [ownScenes, shipped = ReadTextsIn(ContentFolder() + "/scenes")](const std::string& name) {
            auto own = ownScenes.find(name);
            return own != ownScenes.end() ? std::optional(own->second) : shipped(name);
        };
        client->world.source = ReadScenesFrom(texts, ReadTextsIn(ContentFolder() + "/fragments"));
    }
    Start(scenes);
}

void Play::Start(const std::vector<std::string>& scenes) {
    // With a size given the safe area is the whole screen, without margins. A text that holds only
    // "1280" sets the width and leaves the height as it was.
    if (const char* size = std::getenv("ORVANE_SIZE")) {
        auto& screen = GetScreen(client->world);
        std::sscanf(size, "%fx%f", &screen.size.x, &screen.size.y);
        screen.safeArea = {0, 0, screen.size.x, screen.size.y};
    }
    // Only a start with named scenes gets the texts at hand. From the title, and so after every
    // Restart, the game is left to load its own.
    if (!scenes.empty()) client->world.GetLastingScene().AddRoot("ResourceSystem").Add<TextsAtHand>(assets);
    client->Boot(scenes);
    if (!scenes.empty()) MessageUtility::LoadAfterDownload();
    // Booting is not enough: SignIn and GoTo use the transition controller right away, so the
    // start waits until it is ready.
    Until([] { return Global::transitionController().isInitialized; });
}

void Play::Restart() {
    // The old client has to be gone first. A plain assignment would build the new one while the
    // old still lives, and both work on the same globals.
    client.reset();
    client = std::make_unique<Client>();
    Start();
}

Play::~Play() {
    // Members are destroyed only after this body, so the client is ended by hand before the clock
    // is let go again, which RestlessPlayer::Open stops.
    client.reset();
    Clock::Run();
}

void Play::SignIn(std::string_view name) {
    Global::transitionController().SetEnabled(false);  // the title waits: it would read what the device knows of its player
    GlobalData& session = GlobalData::Instance();
    int done = 0;
    // Counts successes only: 1 after the app's start, 2 after the account, 3 after the chat. A
    // request that fails leaves the count behind for good, so the check for 3 at the end catches a
    // miss in any step.
    auto step = [&](auto& api) { done += api.Result() == ApiCore::SUCCESS; };
    Global::networkManager().Connect(ApiAppInit(), Owner::Nobody(), step);
    Until([&] { return done == 1; });
    ApiUserCreate create;
    // The session gets the same uuid as the request; KeepAccount later stores it from there.
    session.uuid = create.request.uuid = "device of " + std::string(name);
    create.request.name = std::string(name);
    Global::networkManager().Connect(create, Owner::Nobody(), step);
    Until([&] { return done == 2; });
    LogIn();
    SkyledgeChatController::Instance().Initialize();
    SkyledgeChatController::Instance().UserSetSkyledge(Owner::Nobody(), [&] { ++done; });
    EXPECT_TRUE(Until([&] { return done == 3; }));
    session.res_url.clear();  // nothing is downloaded
    Global::transitionController().SetEnabled(true);
}

void Play::LogIn() {
    bool isIn = false;
    auto fail = [](int32_t result, std::string_view code) { ADD_FAILURE() << "The login fails: " << result << " " << code; };
    // The login is sent from the prelogin's success callback, so it never goes out after a failed
    // prelogin. Any failure reports its code and leaves isIn false, and the wait then fails as
    // well.
    LoginFunctionUtility::CallApiPrelogin(
        Owner::Nobody(), [&] { LoginFunctionUtility::CallApiLogin(Owner::Nobody(), [&] { isIn = true; }, fail); }, fail);
    EXPECT_TRUE(Until([&] { return isIn; }));
}

// Copies the account from the running session, so it belongs after SignIn and before Restart,
// which ends that client.
void Play::KeepAccount() {
    using Data::LocalSave, Data::LocalSaveKey;
    LocalSave::SetString(LocalSaveKey::Uuid, GlobalData::Instance().uuid);
    LocalSave::SetString(LocalSaveKey::AuthentificationToken, GlobalData::Instance().token_key);
    LocalSave::SetInt(LocalSaveKey::TermsVersion, 1);
    LocalSave::Save();
}

void Play::StartGame() {
    Sees("TOUCH TO START");
    Wait(0.5f);
    Picture("title");
    Tap(UIElement::Title::Btn_TitlePage_GameStart);
}

void Play::ComeHomeFromTitle() {
    SignIn();
    KeepAccount();
    Restart();
    StartGame();
    Tap("OK");  // the size of the download
    IsAt(SCENES::Home);
}

void Play::ComeHomeAsNewcomer() {
    StartGame();
    IsAt(SCENES::Agreement);
    Wait(1);
    Tap("Agree");
    ChooseHero();
    SkipStory();
    FightFirstBattle();
    ChooseCompanion();
    IsAt(SCENES::Home);
}

void Play::ChooseHero(std::string_view name) {
    Sees("Choose your hero");
    Wait(1);
    Picture("hero");
    Tap(UIElement::CharacterSelect::Btn_uiCharacterSelect_BtnDecisionFemale);
    Wait(0.5f);
    Picture("hero-chosen");
    Tap(UIElement::CharacterSelect::Btn_BtnDecisionFinal_BtnR02);
    Sees("name");
    Wait(1);
    Tap(UIElement::UserCreate::Btn_Window_EditName);
    Type(name);
    Wait(0.2f);
    Picture("name");
    Tap(UIElement::UserCreate::Btn_Window_Decide);
    Sees("MB");
    Wait(1);
    Picture("download-after-name");
    Tap("OK");
}

void Play::FightFirstBattle() {
    Sees("Choose a skill for everyone");
    Wait(1);
    Picture("first-battle");
    Tap(UIElement::Tutorial::Btn_Dialog_BtnCLOSURE);
    FollowPointer(*this);  // to a skill
    FollowPointer(*this);  // and into the fight
}

void Play::ChooseCompanion() {
    // The battle is fought out during this wait, hence twenty times the usual patience: 20,000
    // frames are about 333 seconds of game time.
    EXPECT_TRUE(Until([] { return Global::sceneController().currentSceneId == SCENES::TutorialGacha; }, 20'000)) << Screen();
    Sees("Whose light walks with you?");
    Wait(1);
    Picture("companions");
    Tap("Mirela");
    Wait(1);
    Picture("companion-chosen");
    Tap(UIElement::TutorialGacha::Btn_CharacterDecide_BtnDecisionFinal);
    Tap(UIElement::GachaStaging::Btn_uiGachaTouch_BtnSkip);
}

void Play::SkipStory() {
    Tap("Skip");
    Sees("Skip this scene?");
    Wait(0.5f);
    Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
}

void Play::ComeHome(std::string_view name) {
    SignIn(name);
    Global::transitionController().ChangeScene(SCENES::HomeNavi);
    IsAt(SCENES::Home);
    const UIElementObject quests = FindElement(UIElement::CommonGlobalMenu::Btn_Quest_Button, Original);
    // Arriving is not the end of it: the button may be missing or disabled for a while after the
    // scene has changed.
    EXPECT_TRUE(Until([&] { return quests.GetButton() && quests.GetButton()->IsEnabled(); }));
}

void Play::Frame(float seconds) { client->Frame(seconds); }

void Play::Frames(int count) {
    while (count-- > 0) Frame();
}

void Play::Reply() {
    // Stops when only held requests are open. With one reply held the loop ends at a count of one;
    // waiting for zero would never end, as the test releases it only later.
    Http& http = Singleton<Http>::Instance();
    while (http.Update() > server.CountHeld()) http.Update(10);
}

// Checks before each frame and once more after the last, so a condition that holds already costs
// no frame, and 0 frames make a single check. Frames that the condition plays itself are not
// counted.
bool Play::Until(const std::function<bool()>& condition, int frames) {
    for (; frames > 0; --frames) {
        if (condition()) return true;
        Reply();
        Frame();
    }
    return condition();
}

// Half a second gives 0.5 * 60 + 1 = 31 frames. The extra one makes up for what the cast cuts off,
// so even Wait(0) plays a frame.
void Play::Wait(float seconds) {
    Until([] { return false; }, int(seconds * 60) + 1);
}

void Play::Fail(std::string_view what, Place place) const {
    ADD_FAILURE_AT(place.file_name(), int(place.line())) << what << ". The screen:\n" << Screen();
}

bool Play::Press(const std::function<SceneObject*()>& find, Vector2 way, float seconds, Place place) {
    Vector2 middle;
    std::string obstacle;
    // The object is looked up anew on each try, since it may appear, move or be replaced
    // meanwhile. The last try leaves its middle for the gesture and its obstacle for the message.
    const bool reached = Until([&] {
        const SceneObject* object = find();
        if (object) middle = Vector2(object->GetWorldMatrix().TransformPoint(object->GetRect().Center()));
        obstacle = FindObstacle(client->world, object, middle);
        return obstacle.empty();
    });
    if (!reached) {
        Fail("It cannot be tapped: " + obstacle, place);
        return false;
    }

    Input& input = GetInput(client->world);
    constexpr int Steps = 10;
    input.FingerDown(0, middle);
    Frame();
    // A way of 100 is felt as moves to 10, 20 and so on up to 100, a frame for each. Without a way
    // there is no move at all, so a tap cannot pass for a drag.
    for (int step = 1; step <= Steps && !(way == Vector2{}); ++step) {
        input.FingerMove(0, middle + way * (float(step) / Steps));
        Frame();
    }
    // Wait(0) would still play a frame; skipping it keeps a tap down for exactly one.
    if (seconds > 0) Wait(seconds);
    input.FingerUp(0, middle + way);
    Frame();
    return true;
}

bool Play::Tap(uint64_t element, int copy, Place place) { return Hold(element, 0, copy, place); }

bool Play::Tap(std::string_view text, Place place) {
    auto find = [&] {
        SceneObject* found = nullptr;
        // Canvases come lowest first and a later hit replaces an earlier one, so with "OK" on both
        // a page and the dialog over it, the dialog's is tapped.
        ForEachShown(client->world, [&](SceneObject& canvas) {
            if (SceneObject* higher = FindText(canvas, text)) found = higher;
        });
        return found;
    };
    return Press(find, {}, 0, place);
}

bool Play::Hold(uint64_t element, float seconds, int copy, Place place) {
    return Press([=] { return FindElement(element, copy).GetSceneObject(); }, {}, seconds, place);
}

bool Play::Drag(uint64_t element, Vector2 way, int copy, Place place) {
    // The finger rests at the end of its way for 0.1 seconds, seven frames, before it lifts.
    return Press([=] { return FindElement(element, copy).GetSceneObject(); }, way, 0.1f, place);
}

void Play::Type(std::string_view text) {
    GetInput(client->world).Type(text);
    Frame();
}

void Play::Back() {
    // A key has no place on the screen and so skips FindObstacle; the wait for input that Press
    // gets from there has to be made here.
    Until([] { return EventSystemController::Instance().Enabled(); });
    GetInput(client->world).KeyDown(Key::Back);
    Frame();
    GetInput(client->world).KeyUp(Key::Back);
    Frame();
    Frame();
}

// Shows searches everything that Screen prints, so names of objects and scenes match as well as
// texts.
void Play::Sees(std::string_view text, Place place) {
    if (!Until([&] { return Shows(text); })) Fail("\"" + std::string(text) + "\" is not seen", place);
}

// Passes at once for a text that has not come yet; to prove that something came and went, call
// Sees first.
void Play::SeesNot(std::string_view text, Place place) {
    if (!Until([&] { return !Shows(text); })) Fail("\"" + std::string(text) + "\" is still seen", place);
}

// Each turn waits for the wanted scene or the login bonus and touches the bonus away. It ends on
// arrival, when the patience runs out or when the touch fails. If the bonus itself is wanted, it
// counts as arrival and is not touched.
void Play::IsAt(uint32_t sceneId, Place place) {
    const SceneController& scenes = Global::sceneController();
    auto isAt = [&](uint32_t screen) { return scenes.currentSceneId == screen && !Global::transitionController().isTransitioning; };
    // What the day's login has brought lies on the way home.
    while (Until([&] { return isAt(sceneId) || isAt(SCENES::LoginBonus); }) && !isAt(sceneId))
        if (!Tap(UIElement::LoginBonus::Btn_uiLogin01_BtnScreenTouch, Original, place)) break;
    if (!isAt(sceneId))
        Fail("The main screen is scene " + std::to_string(scenes.currentSceneId) + ", not " + std::to_string(sceneId), place);
}

void Play::GoTo(uint32_t sceneId, Place place) {
    Global::transitionController().ChangeScene(sceneId);
    IsAt(sceneId, place);
}

void Play::ChangeHero(uint64_t toggle) {
    Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    Wait(0.7f);
    Tap(UIElement::PlayerDetail::Btn_Own_BtnPlayerSet);
    Wait(0.5f);
    Tap(toggle);
    Tap(UIElement::PlayerSetDialog::Btn_Dialogset_BtnDECIDE);
    Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    Wait(0.7f);
    Back();
    Wait(1);
}

std::string Play::Text(uint64_t element, int copy) const { return FindElement(element, copy).GetTextString(); }

std::string Play::Screen() const {
    std::string screen;
    ForEachShown(client->world, [&](const SceneObject& canvas) {
        const std::string shown = Describe(canvas, 1);
        // Each canvas that shows something is headed by the name of its scene. The lowest comes
        // first, so what lies on top is printed last.
        if (!shown.empty()) screen += canvas.GetScene().GetName() + "\n" + shown;
    });
    return screen.empty() ? "(nothing)\n" : screen;
}

void Play::Picture(const std::string& name) {
    const char* folder = std::getenv("ORVANE_PICTURES");
    if (!folder) return;
    const Vector2 size = GetScreen(client->world).size;
    // Made at the first picture and kept for the later ones, so a run without ORVANE_PICTURES
    // never opens a window.
    if (!window)
        window = std::make_unique<Window>(WindowOptions{.width = int(size.x), .height = int(size.y), .hidden = true, .realTime = false});
    static_cast<GlPainter&>(window->GetPainter()).drawsLuxury = true;
    for (int frame = 0; frame < 2; ++frame) window->Pump(client->world);  // the first one asks for pictures
    window->Save(std::string(folder) + "/" + name + ".png");
    const Batches::Cost cost = static_cast<GlPainter&>(window->GetPainter()).GetCost();
    // Bytes are divided by 1 << 20, so 3,145,728 of them print as 3.0 MB.
    std::printf("%-30s %5.1f MB %5.1f screens\n", name.c_str(), double(cost.bytes) / (1 << 20), double(cost.screens));
}

}  // namespace Orvane
