// The player's own Morva in the raid: it comes into being, is seen, and its history is played again.
#include "scenes/RaidPreview.h"
#include "../Play.h"
#include "../StartDownloads.h"
#include "../sample/SampleGame.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "scenes/MorvaChangeDirection.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/MorvaSituation.h"
#include "scenes/RaidChangeDirection.h"
#include "scenes/RaidRecord.h"
#include "screens/raid/RaidSceneBase.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::RaidPreview;
using Data::LocalSave, Data::LocalSaveKey;

namespace {

// Plays through the raid of the player's own Morva: its creation, the battle history with its
// falling knights and treasure boxes, the history list, and the ways on after failures. Bodies put
// into `replies` answer requests by path, and Own() writes a Morva straight into the session, so a
// test can set up a state before it opens a scene. Both have to be in place before Go(), because
// the scenes work from them once opened. Results are read from the texts, the current scene, the
// local save and the animation state of the actors.
struct RaidPreview : testing::Test {
    Play play{{"Blank"}};
    GlobalData& session = GlobalData::Instance();
    // Looked up at the moment of each request, so a test may replace or erase an entry between two
    // steps. A path without an entry is passed over with nullopt.
    std::map<std::string, std::string> replies;  // in the server's place

    RaidPreview() {
        play.ComeHome();
        StartDownloads(play);
        play.server.interrupt = [this](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
            const auto reply = replies.find(path);
            return reply == replies.end() ? std::nullopt : std::optional(std::pair(200, reply->second));
        };
    }
    void Go(uint32_t scene) { play.GoTo(scene); }
    // A Morva whose raid goes on, or is over, without a server that knows it.
    void Own(bool isOver) {
        session.exist_previewhistory = true;
        // The end date is relative to the client's clock: an hour ahead for a raid that goes on, a
        // minute past for one that is over.
        session.transform_morva_data =
            NwoRaidPlateInfo{.morva_id = 7, .end_date = Clock::UnixSeconds() + (isOver ? -60 : 3600), .defeated_characters_count = 60};
        NwoMorvaDetailInfo detail;
        detail.main_core_param = NwoMorvaCoreParam{};
        detail.main_core_param.character_id = 50001400;
        detail.main_core_param.hp = 100;
        session.transform_morva_data.detail_info = detail;
    }
    // Who lies on the ground, of the law and of chaos.
    std::pair<int, int> CountFallen() {
        // Counts afresh on every call, over all loaded scenes. Actors that have no model or
        // animator yet are skipped, so a count may rise while loading goes on; poll it with Until.
        std::pair<int, int> fallen;
        for (const auto& scene : play.client->world.GetScenes())
            for (const SceneObject* root : scene->GetRoots())
                root->ForEach<ActorProxy>([&](const ActorProxy& actor) {
                    if (!actor.GetActor() || !actor.GetActor()->animator || !actor.GetActor()->animator->IsInState("Dead")) return;
                    fallen.first += actor.actorResourceName == "ch_999999_00";
                    fallen.second += actor.actorResourceName == "ch_999999_01";
                });
        return fallen;
    }
};

// Builds one entry of the history. The count in the text is law plus chaos, while `announced` is a
// separate number: Fight(10, 0, 4) tells of four fallen and an achievement of 10. The name
// contains a placeholder and a tag on purpose, to show that neither is interpreted.
std::string Fight(int announced, int law, int chaos) {
    return R"({"message_id":910006,"speech_date":1767225600,"text_tag_info":{"Name":"$(Count)<b>","Count":")" +
           std::to_string(law + chaos) + R"("},"preview_info":{"AchievementDefeatCount":)" + std::to_string(announced) +
           R"(,"LawMemberDefeatNum":)" + std::to_string(law) + R"(,"ChaosMemberDefeatNum":)" + std::to_string(chaos) + "}}";
}

}  // namespace

TEST_F(RaidPreview, FromItsBirthOverItsLookToItsHistory) {
    // A leftover count of opened boxes. It must be back at 0 once the new Morva exists, or the new
    // one's first two boxes would pass for opened.
    LocalSave::SetInt(LocalSaveKey::MorvaCreateTreasureBoxCount, 2);  // of another one, whose end was never heard of
    Go(SCENES::RaidChange);
    play.Wait(1);
    play.Tap(UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision);
    play.Wait(1);
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Wait(1);
    play.Tap("Confirm");
    play.Wait(2);
    // The number of touches is not fixed, so it goes on until the direction is gone or the scene
    // has changed.
    while (Global::sceneController().currentSceneId == SCENES::RaidChange && play.Shows("MorvaChangeDirection")) {
        play.Tap(UIElement::MorvaChangeDirection::Btn_uiMorvaChangeDirection_Touch);
        play.Wait(1);
    }
    play.IsAt(SCENES::RaidProgress);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::MorvaCreateTreasureBoxCount), 0);
    play.Wait(1);
    play.Picture("raid-progress");
    const auto* models = Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
    EXPECT_TRUE(models && models->IsActorLoadEnd()) << "it is seen";
    play.Sees("Ends in");
    // Two hours pass before the preview opens, and its history then has a party to tell of.
    Clock::Advance(2 * 3600);
    play.Back();
    play.IsAt(SCENES::RaidPreview);
    play.Sees("came with a party");
    for (int i = 0; i < 12; ++i) {
        // Counting from 10 keeps two digits in every name, so the twelve pictures sort in the
        // order they were taken.
        play.Picture("raid-preview" + std::to_string(10 + i));
        play.Wait(0.5f);
    }
    play.Tap(Tog_Freamr_BtnScaling);
    play.Wait(0.5f);
    play.Picture("raid-history");
    play.Tap(Btn_uiRaidPreview01_BtnMrvInfo);
    play.IsAt(SCENES::RaidProgress);

    // Opened directly this time, the appearance plays and then leads to the preview by itself,
    // with no tap.
    Go(SCENES::RaidChangeDirection);
    play.Wait(2.2f);
    play.Picture("raid-appearance");
    play.IsAt(SCENES::RaidPreview);
}

TEST_F(RaidPreview, KnightsFallAsTheHistorySaysAndBoxesOpenOnce) {
    Own(false);
    session.next_suppression_bonus = 10;
    // One box counts as opened. With 60 defeated, the boxes at 10 and 50 are reached and the one
    // at 100 is not, so only the second is new and the saved count goes from 1 to 2.
    LocalSave::SetInt(LocalSaveKey::MorvaCreateTreasureBoxCount, 1);
    const std::string plain = R"({"message_id":910004,"speech_date":1767225600,"text_tag_info":{},"preview_info":null})";
    replies["/api/raid/morvapreviewhistory"] =
        R"({"result_code":"0","replace":{"log_list":[)" + plain + "," + Fight(0, 1, 2) + "," + Fight(10, 0, 4) + "," + Fight(0, 0, 0) +
        R"(],"target_suppression_bonus":10,"morva_treasure_list":[)"
        R"({"suppression_count":10,"treasure_box":1,"reward_id":600000001,"reward_num":1},)"
        R"({"suppression_count":50,"treasure_box":2,"reward_id":600000001,"reward_num":2},)"
        R"({"suppression_count":100,"treasure_box":9,"reward_id":600000001,"reward_num":3}],"transform_morva_data":)"
        R"({"morva_id":7,"end_date":9999999999,"defeated_characters_count":60,"detail_info":{"main_core_param":{"character_id":50001400,"hp":100}}}}})";
    Go(SCENES::RaidPreview);
    // The count is already saved when the scene has opened, before the message about the reward is
    // seen.
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::MorvaCreateTreasureBoxCount), 2);
    EXPECT_TRUE(play.Text(Txt_HistoryPanel_TextComment, 1).starts_with("$(Count)<b> came with a party; 3 of them"))
        << "a player's name means nothing else";
    // The fallen belong to one fight, while the total runs on: 1 + 2 gives 3, then four more of
    // chaos give 7.
    for (auto [fallen, total] : {std::pair(std::pair(1, 2), "Total 3"), {{0, 4}, "Total 7"}}) {
        EXPECT_TRUE(play.Until([&] { return CountFallen() == fallen; })) << total;
        play.Sees(total);
        play.Wait(1.5f);
        // Checked again after a pause, so that a count merely passed through on the way to another
        // would not do.
        EXPECT_EQ(CountFallen(), fallen);
    }
    play.Sees("A new reward!");
    play.Picture("raid-reward");
    play.Wait(2);
    // Watches for six seconds in small steps, so that even a short fall would be noticed.
    for (int i = 0; i < 30; ++i) {
        play.Wait(0.2f);
        EXPECT_EQ(CountFallen(), std::pair(0, 0)) << "nobody fell in the last one";
    }
    // One that the player chooses plays, and no other after it.
    play.Tap(Tog_Freamr_BtnScaling);
    play.Wait(0.5f);
    play.Tap(Tog_HistoryPanel_BtnPlay, 1);
    EXPECT_TRUE(play.Until([&] { return CountFallen() == std::pair(1, 2); }));
    // Long enough for another fight to begin. The next one in the history would change the count
    // to 0 and 4.
    play.Wait(8);
    EXPECT_EQ(CountFallen(), std::pair(1, 2));
}

// The list's button and that of the line which plays are lit already when they are touched.
TEST_F(RaidPreview, ClosesItsListByOneTouch) {
    Own(false);
    replies["/api/raid/morvapreviewhistory"] =
        R"({"result_code":"0","replace":{"log_list":[)" + Fight(0, 1, 0) + "," + Fight(0, 0, 1) +
        R"(],"transform_morva_data":{"morva_id":7,"end_date":9999999999,"detail_info":{"main_core_param":{"character_id":50001400,"hp":100}}}}})";
    Go(SCENES::RaidPreview);
    const SceneObject& list =
        *Global::sceneController().FindSceneBase<UISceneBase>(SCENES::RaidPreview)->GetObject(ScrRect_Freamr_ScrollViewL);
    // The closed height is measured before the first touch and serves as the mark for both rounds.
    const float closed = list.GetRect().height;
    for (auto [button, copy] : {std::pair(Tog_Freamr_BtnScaling, Play::Original), {Tog_HistoryPanel_BtnPlay, 0}}) {
        play.Tap(Tog_Freamr_BtnScaling);
        play.Wait(0.5f);
        EXPECT_GT(list.GetRect().height, closed);
        play.Tap(button, copy);
        play.Wait(0.5f);
        EXPECT_EQ(list.GetRect().height, closed) << copy;
    }
}

TEST_F(RaidPreview, FailuresLeaveAWayOn) {
    // A raid that ended a minute ago makes the preview ask at once whether to end it, even though
    // the request for its history fails.
    Own(true);
    session.log_list.clear();
    replies["/api/raid/morvapreviewhistory"] = R"({"result_code":"1","control_code":3})";
    replies["/api/raid/morvapreviewfinish"] = R"({"result_code":"1","control_code":3,"title":[0,1234],"text":[0,1236]})";
    Go(SCENES::RaidPreview);
    play.Sees("End the preview?");
    play.Wait(0.5f);
    play.Back();  // belongs to the dialog
    play.Wait(1);
    // Back was taken by the dialog, so the scene underneath must still be the preview.
    EXPECT_EQ(Global::sceneController().currentSceneId, SCENES::RaidPreview);
    auto end = [&] {
        play.Tap(Btn_uiRaidPreview01_BtnPreviewEnd);
        play.Wait(0.5f);
        play.Tap("Confirm");
        play.Wait(1);
    };
    // The first attempt is refused and leaves the player on the preview with a message. With the
    // entry erased, the second attempt gets through and ends the raid.
    end();
    play.Tap("OK");
    play.Wait(1);
    replies.erase("/api/raid/morvapreviewfinish");
    end();
    play.IsAt(SCENES::RaidChange);
    EXPECT_FALSE(RaidSceneBase::IsOwnMorvaCreated());

    // Whatever is missing, the screens open and lead on.
    session.transform_morva_data = {};
    Go(SCENES::RaidProgress);
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::RaidPreview);
    // Without a Morva the direction leaves by itself. The change is started directly so that Until
    // can catch the scene while it is briefly the current one.
    Global::transitionController().ChangeScene(SCENES::RaidChangeDirection);
    EXPECT_TRUE(play.Until([] { return Global::sceneController().currentSceneId == SCENES::RaidChangeDirection; }));
    play.IsAt(SCENES::RaidPreview);
    Own(false);
    Global::transitionController().ChangeScene(SCENES::RaidChangeDirection);
    // With a Morva in the session the direction does play, so there is time to skip it.
    EXPECT_TRUE(play.Until([&] { return play.Shows("Skip"); }));
    play.IsAt(SCENES::RaidChangeDirection);
    play.Tap(UIElement::RaidChangeDirection::Btn_uiRaidChangeDirection_SkipButton);
    play.IsAt(SCENES::RaidPreview);

    // The participation count is larger than 32 bits can hold, so it must be read and grouped as a
    // 64-bit number.
    replies["/api/raid/record"] =
        R"({"result_code":"0","replace":{"record":{"total_battle_participation_count":12345678901,"max_damage":4567}}})";
    Go(SCENES::RaidRecord);
    play.Sees("12,345,678,901");
    play.Wait(0.5f);
    play.Picture("raid-record");
    replies["/api/raid/record"] = R"({"result_code":"1","control_code":3,"title":[0,1234],"text":[0,1236]})";
    // Leaves the record scene first, so that going back opens it anew and asks again, this time
    // getting the failure.
    Go(SCENES::RaidPreview);
    Go(SCENES::RaidRecord);
    play.Wait(1);
    play.Tap("Close");
    // Closing the failure message leads to Home, not back to the preview the player came from.
    play.IsAt(SCENES::Home);
}
