// Plays the game as its player would, and expects what the player would see:
//
//     TEST(GuildSearch, RemembersTheRank) {
//         Play play({"GuildSearchDialog"});
//         play.Tap(UIElement::GuildSearchDialog::Btn_Dialog_BtnRank);
//         play.Sees("Rank A");
//         play.Back();
//         play.IsAt(SCENES::Home);
//     }
//
// It is a started client without a window, on the sample game, with a server of its own. Each step waits as
// long as a patient player would, in the game's own time; one that cannot be done fails the test and prints
// the screen as text.
#pragma once

#include <source_location>

#include "TestFolder.h"
#include "core/Json.h"
#include "engine/Window.h"
#include "engine/ui/Input.h"
#include "net/Endpoint.h"
#include "net/api/User.h"
#include "net/records/Guild.h"
#include "sample/Server.h"
#include "screens/boot/Client.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

class Play {
public:
    using Place = std::source_location;  // the line of the test
    using Texts = std::map<std::string, std::string>;
    static constexpr int Original = UIElement::Key::OriginalObject;

    // Opens these scenes in place of the title. None: the game as players start it. A test may bring scenes
    // of its own, written as those in content/scenes.
    explicit Play(const std::vector<std::string>& scenes = {}, Texts ownScenes = {});
    ~Play();

    // Ends the game and starts it again as players do, with what the device has kept.
    void Restart();

    // Makes an account and logs in, as the title would.
    void SignIn(std::string_view name = "Mia");
    void LogIn();        // once more, as on another day
    void KeepAccount();  // the next start finds it

    // A new game, from the title to the home screen. Its steps can be taken one by one.
    void ComeHomeAsNewcomer();
    void StartGame();  // touches the title
    void ChooseHero(std::string_view name = "Mia");
    void FightFirstBattle();  // after the story
    void ChooseCompanion();   // when it has been won
    void SkipStory();

    // Signs in and goes to the home screen, until it has told all its news.
    void ComeHome(std::string_view name = "Mia");
    void ComeHomeFromTitle();  // as somebody whose account the device has kept

    void GoTo(uint32_t sceneId, Place place = Place::current());  // as a button would
    void ChangeHero(uint64_t toggle);  // to another figure or element, in the profile that lies over the screen meanwhile

    // What the player does, if it can be done. An element is named by its number, or by a text on it.
    bool Tap(uint64_t element, int copy = Original, Place place = Place::current());
    bool Tap(std::string_view text, Place place = Place::current());
    bool Hold(uint64_t element, float seconds, int copy = Original, Place place = Place::current());
    bool Drag(uint64_t element, Vector2 way, int copy = Original, Place place = Place::current());
    void Type(std::string_view text);
    void Back();
    void Wait(float seconds);

    // What the player sees, now or soon.
    void Sees(std::string_view text, Place place = Place::current());
    void SeesNot(std::string_view text, Place place = Place::current());
    void IsAt(uint32_t sceneId, Place place = Place::current());  // the main screen, with no change under way
    bool Shows(std::string_view text) const { return Screen().find(text) != std::string::npos; }
    std::string Text(uint64_t element, int copy = Original) const;
    std::string Screen() const;  // all texts and controls that are seen

    // For people: saves what is seen as NAME.png in the folder that ORVANE_PICTURES names, as a device whose
    // screen has ORVANE_SIZE (2400x1080, say) would show it, and tells what that costs. Does nothing when it names none.
    void Picture(const std::string& name);

    void Frame(float seconds = 1 / 60.0f);
    void Frames(int count);  // without a look at what is still on its way
    void Reply();  // waits for the replies of all requests that have been sent, but for those that a `Sample::Hold` holds
    // Lets frames pass, each with all replies that were on their way; answers whether it came true.
    bool Until(const std::function<bool()>& condition, int frames = 1000);

    TestFolder folder;
    Texts assets;  // what the test hands out itself, by name, until the server does
    Sample::Server server;
    // What else whoever signs up is given, where the server keeps it (sample/Player.h).
    //
    //     play.furnish = [](Sample::Player& mia, Sample::Gains& gains) { mia.Give(Fragment, 30, gains); };
    std::function<void(Sample::Player& player, Sample::Gains& gains)>& furnish = server.furnish;
    std::unique_ptr<Client> client;

private:
    void Start(const std::vector<std::string>& scenes = {});
    bool Press(const std::function<SceneObject*()>& find, Vector2 way, float seconds, Place place);
    void Fail(std::string_view what, Place place) const;

    std::unique_ptr<Window> window;  // only for pictures
};

}  // namespace Orvane
