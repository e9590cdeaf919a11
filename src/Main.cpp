// orvane: plays the game.
#include <malloc.h>

#include "debug/DebugMenu.h"
#include "debug/OutputWikiText.h"
#include "debug/TestBattleFPS.h"
#include "engine/Audio.h"
#include "engine/FileLock.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Paths.h"
#include "engine/Settings.h"
#include "engine/Window.h"
#include "screens/boot/Client.h"

using namespace Orvane;

namespace {

// Printed as it stands by --help. Read does not consult it, so a new option has to be entered in
// both places.
constexpr const char* Help = R"(Plays Orvane.

  --size WIDTHxHEIGHT   of the window, 1280x720 when not given
  --full-screen
  --data FOLDER         where the game keeps its files
  --set NAME=VALUE      another value for a setting, for instance the server
  --picture FILE        draws without a display, saves the last frame as PNG and ends
  --frames COUNT        how many frames to play before that, 900 when not given
  --scene NAME          opens this scene instead of the title
  --battle NAME         fights a battle of sample/debug: Quest, Morva, Raid, GranWars, Ant or Rod; or goes on with one
                        that a device has saved in this file; in a folder of its own
  --story NAME          plays a story of content/stories
  --export FOLDER       writes what the game says about skills, quests, symbols and items into this folder, as XML
  --settled             begins with rank, guild and full parties, in a folder of its own
  --quick               lets seasons pass within half an hour, likewise
  --fps                 shows how many frames a second are drawn
  --tools               has a button on every screen that opens the developers' tools
  --verbose             prints all that is logged
)";

struct Options {
    WindowOptions window;
    // Empty means that the game is played until its window ends; likewise an empty exportFolder
    // means that nothing is exported.
    std::string picture;
    int frames = 900;  // until the title stands
    std::vector<std::string> scenes;
    std::string exportFolder;
    bool showsFrameRate = false, hasTools = false;
};

// Nothing when the game is not to be played.
std::optional<Options> Read(const std::vector<std::string>& words) {
    // Some options act as soon as they are read: the storage folder, the settings and the log
    // level. The others are gathered here for main. Where an option is repeated the last one
    // counts, but scenes add up.
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        // Takes the following word and moves i onto it, so that the loop does not read it as an
        // option of its own.
        auto value = [&]() -> const std::string& {
            if (i + 1 == words.size()) throw std::invalid_argument(word + " needs a value");
            return words[++i];
        };
        if (word == "--size") {
            if (std::sscanf(value().c_str(), "%dx%d", &options.window.width, &options.window.height) != 2)
                throw std::invalid_argument("--size needs a width and a height, as 1280x720");
        } else if (word == "--full-screen") {
            options.window.fullScreen = true;
        } else if (word == "--data") {
            UseStorageFolder(value());
        } else if (word == "--set") {
            const std::string& setting = value();
            // Split at the first equals sign, so the value may contain more of them: a=b=c sets a
            // to b=c.
            size_t equals = setting.find('=');
            if (equals == std::string::npos) throw std::invalid_argument("--set needs NAME=VALUE");
            std::ignore = Setting(setting.substr(0, equals));  // throws where there is none
            OverrideSetting(setting.substr(0, equals), setting.substr(equals + 1));
        } else if (word == "--picture") {
            options.picture = value();
            options.window.hidden = true;
            options.window.realTime = false;
        } else if (word == "--frames") {
            options.frames = std::atoi(value().c_str());
        } else if (word == "--scene") {
            options.scenes.push_back(value());
        } else if (word == "--battle") {
            // value() moves i, so words[i] below is the name itself. It is first tried as a battle
            // in the debug folder; when no such file exists, it is handed on as it was written, as
            // the path of a saved battle.
            const std::string folder = ContentFolder() + "/../sample/debug/", written = folder + value() + ".json";
            OverrideSetting("dummy_player", folder + "Player.json");
            OverrideSetting("dummy_battle", std::filesystem::exists(written) ? written : words[i]);
        } else if (word == "--story") {
            OverrideSetting("dummy_story", value());
        } else if (word == "--export") {
            options.exportFolder = value();
            // Exporting needs no window to look at, and a hidden one also leaves the audio device
            // closed.
            options.window.hidden = true;
            options.scenes.push_back("CommonDialog");  // no title
        } else if (word == "--fps") {
            options.showsFrameRate = true;
        } else if (word == "--tools") {
            options.hasTools = true;
        } else if (word == "--verbose") {
            SetLogLevel(LogLevel::Info);
        } else if (word == "--help") {
            std::printf("%s", Help);
            return std::nullopt;
        } else {
            throw std::invalid_argument("there is no option " + word + "; --help lists them");
        }
    }
    return options;
}

}  // namespace

int main(int count, char** words) {
    // Pictures that have gone give their memory back: otherwise the threshold grows with them, and it stays here.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    try {
        const std::optional<Options> options = Read({words + 1, words + count});
        if (!options) return 0;
        // Two games would each write back all that they knew, and the older one may have outlived its server.
        const auto lock = LockFile(JoinPath(Storage().persistent, "lock"));
        // The lock is taken after Read, because --data decides which folder is locked. It is
        // declared before window and client and so outlives both: the folder stays locked while
        // they are torn down.
        if (!lock) throw std::runtime_error("The game is open already.");
        // Made before the client and therefore destroyed after it.
        Window window(options->window);
        if (!options->window.hidden) Audio::OpenDevice();
        Client client;
        // Checked before Boot, so that a mistyped scene ends with a message instead of a half
        // started game.
        for (const std::string& scene : options->scenes)
            if (!client.world.source.has(scene)) throw std::invalid_argument("there is no scene " + scene);
        client.Boot(options->scenes);
        if (options->showsFrameRate) client.world.GetLastingScene().AddRoot("FPS").Add<TestBattleFPS>();
        // Pumps the world until the export is no longer running, then ends without playing. The
        // exit status is 0 only when it reached Done, so a script can tell whether it worked.
        if (!options->exportFolder.empty()) {
            auto& texts = client.world.GetLastingScene().AddRoot("Export").Add<OutputWikiText>();
            texts.outputFileDir = options->exportFolder;
            while (texts.state == OutputWikiText::State::Running) window.Pump(client.world);
            return texts.state == OutputWikiText::State::Done ? 0 : 1;
        }
        if (options->hasTools) client.world.GetLastingScene().AddRoot("Tools").Add<DebugMenuButton>();
        if (options->picture.empty()) {
            // All the work of a frame happens in Pump; the loop ends when it returns false.
            while (window.Pump(client.world)) {
            }
            return 0;
        }
        // Ends after the wanted number of frames, or earlier when Pump returns false. The picture
        // is saved in both cases and shows the last frame drawn.
        for (int frame = 0; frame < options->frames && window.Pump(client.world);) ++frame;
        if (!window.Save(options->picture)) throw std::runtime_error("cannot write " + options->picture);
        return 0;
    } catch (const std::exception& error) {
        // Whatever is thrown as a std::exception above, by a wrong option as by a failed start,
        // ends here as one line and status 1.
        std::fprintf(stderr, "orvane: %s\n", error.what());
        return 1;
    }
}
