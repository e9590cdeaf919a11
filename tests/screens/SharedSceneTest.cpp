// Main screens borrow scenes from the same stock. Whichever comes after another one is as it always is.
#include <regex>

#include "Challenge.h"
#include "Play.h"
#include "Soak.h"
#include "StartDownloads.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/ui/Controls.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/EditPartyTopSubScene.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

using namespace Orvane;
using namespace UIElement::CommonGlobalMenu;

namespace {

// Compares the text of a screen reached from Home with its text when another screen came just
// before, to find whatever one leaves behind in the scenes they share. Each look waits for the
// screen to settle and drops what may differ for harmless reasons. Begin has to run first, since
// there is no game to play until then; it also gets the war's story out of the way, which would
// otherwise change the first look.
struct SharedScenes : testing::Test, Soak {
    std::optional<Play> play;

    void Begin() {
        GoToEntry();  // the war has all its pages then
        // Replaces the game of an earlier round, so each seed starts with a new one.
        play.emplace(std::vector<std::string>{"Agreement"});
        play->ComeHome();
        StartDownloads(*play);
        play->GoTo(SCENES::GranWarsMain);
        play->SkipStory();
        play->GoTo(SCENES::Home);
    }
    std::string Look(uint32_t sceneId) {
        play->IsAt(sceneId);
        play->Wait(2);
        const std::string screen = play->Screen().substr(0, play->Screen().find("CommonGlobalMenu"));  // whose button may be pressed in
        // Countdowns run on between two looks, so 12:34 and 1:02:03 both become the same word.
        // Numbers without a colon stay and are compared.
        return std::regex_replace(screen, std::regex("[0-9]+(:[0-9]+)+"), "soon");
    }
    std::string GoTo(uint32_t sceneId) {
        play->GoTo(sceneId);
        return Look(sceneId);
    }
};

}  // namespace

// These two lay pages into the same scene.
TEST_F(SharedScenes, LetTheWarsLobbyAndThePartiesFollowEachOther) {
    Begin();
    const std::string lobby = GoTo(SCENES::GranWarsMain);
    play->GoTo(SCENES::Home);
    const std::string parties = GoTo(SCENES::EditParty);

    // Straight from the parties to the war, without Home in between, so that nothing else can put
    // the shared scene in order.
    play->Tap(Tog_uiMainmenu01_BtnMenu);
    play->Tap(Btn_GranWars_Button);
    EXPECT_EQ(Look(SCENES::GranWarsMain), lobby);
    play->Picture("war-after-the-parties");
    play->Tap("On My Own");
    play->Wait(1);
    play->Tap("With a Party");  // the scene now looks as the war needs it
    play->Wait(1);
    auto isNameAButton = [] {
        return UIElementGlobalManager::Instance()
            .GetElement(UIElement::EditPartyTopSubScene::Btn_uipartyTop01_PartyName)
            .GetButton()
            ->IsEnabled();
    };
    // The war turns this button off; the parties have to turn it on again themselves.
    EXPECT_FALSE(isNameAButton());
    EXPECT_EQ(GoTo(SCENES::EditParty), parties);
    EXPECT_TRUE(isNameAButton());
    play->Picture("parties-after-the-war");
}

TEST_F(SharedScenes, LetAnyScreenFollowAnyOther) {
    constexpr uint32_t Screens[] = {SCENES::GranWarsMain,   SCENES::CharacterCustomize,
                                    SCENES::EditParty,      SCENES::EditRaidPreset,
                                    SCENES::Quest,          SCENES::RaidTop,
                                    SCENES::AntTop,         SCENES::GuildManager,
                                    SCENES::Shop,           SCENES::Friend,
                                    SCENES::Camp,           SCENES::SymbolPossession,
                                    SCENES::SymbolCreation, SCENES::CharacterList,
                                    SCENES::ZenbelRoom,     SCENES::ZenbelStrengthen,
                                    SCENES::GachaMenu,      SCENES::RodTop,
                                    SCENES::PresentBox,     SCENES::Achievement};
    ForSeeds(1, 120, [&](uint32_t) {
        Begin();
        for (int way = 0; way < 6; ++way) {
            const uint32_t from = Screens[Draw(0, int(std::size(Screens)) - 1)], to = Screens[Draw(0, int(std::size(Screens)) - 1)];
            // A draw of the same screen twice still uses up one of the six ways.
            if (from == to) continue;
            SCOPED_TRACE(std::to_string(from) + " to " + std::to_string(to));
            // Both screens are visited beforehand, or a message shown on the first visit only
            // would make the two looks differ.
            for (uint32_t first : {to, from, SCENES::Home}) play->GoTo(first);  // with all that they say once
            const std::string usual = GoTo(to);
            play->GoTo(from);
            // Empties the log, so that the lines read below come from this one change of screens.
            TakeLog();
            EXPECT_EQ(GoTo(to), usual);
            for (const std::string& line : TakeLog()) EXPECT_EQ(line.find(" failed: "), line.npos) << line;
            play->GoTo(SCENES::Home);
        }
    });
}
