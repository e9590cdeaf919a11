// The player's own Morva in the raid: made, seen, and its history played again.
#include "../Play.h"
#include "../sample/SampleGame.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "net/GlobalData.h"
#include "net/api/Raid.h"
#include "scenes/RaidChangeDirection.h"
#include "scenes/RaidPreview.h"
#include "scenes/RaidRecord.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::RaidPreview;

namespace {

void Go(Play& play, uint32_t scene) {
    Global::transitionController().ChangeScene(scene);
    play.IsAt(scene);
}

}  // namespace

TEST(RaidPreview, Look) {
    Play play;
    play.ComeHome();
    ApiRaidCreatemorva create;
    const auto& units = GlobalData::Instance().char_list;
    create.request.main_core_user_character_id = units[0].id;
    create.request.law_core_user_character_id_list = {units[0].id, 0, 0, 0};
    create.request.chaos_core_user_character_id_list = {units[1].id, 0, 0, 0};
    ASSERT_EQ(Send(play, create), 0);
    GlobalData::Instance().exist_previewhistory = true;
    Go(play, SCENES::RaidPreview);
    for (int i = 0; i < 40; ++i) {
        play.Picture("preview" + std::to_string(100 + i));
        play.Wait(0.25f);
    }
    Go(play, SCENES::RaidProgress);
    play.Wait(1);
    play.Picture("progress");
    play.Back();
    play.IsAt(SCENES::RaidPreview);
    Go(play, SCENES::RaidRecord);
    play.Wait(1);
    play.Picture("record");
    Go(play, SCENES::RaidChangeDirection);
    for (int i = 0; i < 24; ++i) {
        play.Picture("direction" + std::to_string(100 + i));
        play.Wait(0.25f);
    }
    play.IsAt(SCENES::RaidPreview);
}
