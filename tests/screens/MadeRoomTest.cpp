// What was deleted to make room comes again when it is needed.
#include "Play.h"
#include "assets/LocalFileManager.h"
#include "assets/sound/SoundManager.h"
#include "scenes/CampOption.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

#include <gtest/gtest.h>

using namespace Orvane;
namespace Settings = UIElement::CampOption;

TEST(MadeRoom, TheGameGoesOnWithoutWhatWasDeleted) {
    Play play;
    play.ComeHomeFromTitle();
    // The sounds come first, because that round downloads everything, and the second round then
    // has files to delete.
    for (uint64_t kind : {Settings::Btn_Sounds_Delete, Settings::Btn_Others_Delete}) {
        play.GoTo(SCENES::CampOption);
        play.Wait(0.5f);
        play.Drag(Settings::ScrRect_Settings_List, {0, 1500});
        play.Wait(1);
        if (kind == Settings::Btn_Sounds_Delete) {  // from then on it has all
            play.Tap(Settings::Btn_Download_Start);
            play.Wait(1);
            play.Tap("Confirm");
            play.Sees("Download Complete");
            play.Tap("Close");
            play.SeesNot("Download Complete");
            play.Wait(0.5f);
        }
        play.Tap(kind);
        play.Sees("Delete");
        play.Wait(0.5f);
        play.Tap("Confirm");
        play.Sees("Deleted: ");
        play.Wait(0.5f);
        play.Tap("OK");
        // The deletion ends the running game, so it is begun again before Home can be reached.
        play.StartGame();
        play.IsAt(SCENES::Home);
        if (kind != Settings::Btn_Sounds_Delete) continue;
        // No sound file is left to delete. Playing one tune must fetch its file again, which shows
        // as an entry in the same list.
        EXPECT_TRUE(LocalFileUtility::PickupDeleteSoundFileEntries().empty());
        SoundManager::Instance().PlayBGM(SOUNDCUE::BGM_bgm_event_10236);
        EXPECT_TRUE(play.Until([] { return !LocalFileUtility::PickupDeleteSoundFileEntries().empty(); }));
    }
    // With both kinds deleted, a screen that was not open before still has to load.
    play.GoTo(SCENES::ZenbelRoom);
    play.IsAt(SCENES::ZenbelRoom);
}
