/*
 * Drives the viewer as a developer would: picks actors, plays skills and timelines, and checks
 * what the battle view shows and what is left behind. The fixture's viewer is moved by hand
 * through Update, so after a request Wait runs frames until it is idle, and a callback can look at
 * each frame on the way. Some checks leave out that wait on purpose, to make a request while an
 * earlier one still loads. The last two tests tap through the viewer's own screen instead.
 */
#include "debug/viewer/BattleActorViewer.h"

#include "Play.h"
#include "StartDownloads.h"
#include "battle/BattleSave.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/Hud.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "debug/viewer/UICharacterList.h"
#include "engine/Log.h"
#include "engine/Paths.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "scenes/BattleActorViewer.h"
#include "tables/Scenes.h"

namespace Orvane::Battle::Graphic {
namespace {

struct Viewed : testing::Test {
    // The HUD belongs to a scene that loads on its own, so it must be found and initialised before
    // SetScreen can hand it to the viewer. The closing Wait lets each test start from an idle
    // viewer.
    Viewed() {
        play.SignIn();
        StartDownloads(play);
        Global::sceneController().LoadSceneAdditive(SCENES::BattleUI);
        EXPECT_TRUE(play.Until([&] { return GetHud() && GetHud()->IsInitialized(); }));
        viewer = std::make_unique<BattleActorViewer>(play.client->world.GetLastingScene().AddRoot("Stage"),
                                                     BattleData::Read(ContentFolder() + "/../sample/debug/ActorViewer.json"));
        viewer->SetScreen(*GetHud());
        Wait();
    }
    static BattleUISceneScript* GetHud() { return Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI); }
    // Until it stands still again.
    int Wait(const std::function<void()>& eachFrame = {}) {
        // The frame is counted before the check, so even a viewer that is idle at once gives 1.
        // The callback runs after Update and before the check, so it also sees the last frame.
        int frames = 0;
        EXPECT_TRUE(play.Until(
            [&] {
                ++frames;
                viewer->Update(play.client->world.deltaTime);
                if (eachFrame) eachFrame();
                return viewer->isIdle();
            },
            3000));
        return frames;
    }

    ShownViewModel& view() const { return *viewer->view; }
    // Declared before the viewer, so it is destroyed after it: the viewer stands on a root of this
    // client's world.
    Play play{{"CommonDialog", "ErrorDialog"}};
    std::unique_ptr<BattleActorViewer> viewer;
};

TEST_F(Viewed, ShowsEachBlowOfASkill) {
    const Character& target = *viewer->GetActiveCharacter(TeamId::Enemy);
    const BattleActor& reels = *viewer->GetActiveActor(TeamId::Enemy);
    const Skill* skill = viewer->GetActiveCharacter(TeamId::Player)->skills[1];
    ASSERT_EQ(3, skill->data->numberOfHits);
    viewer->Play(TeamId::Player, *skill);
    std::vector<int32_t> felt{target.status->hpMax()};
    // Only a frame in which hp differs from the last noted value is written down, so three blows
    // of 100 give 5000, 4900, 4800, 4700. Two blows landing in one frame would leave an entry out.
    Wait([&] {
        if (target.status->hp == felt.back()) return;
        felt.push_back(target.status->hp);
        EXPECT_TRUE(reels.isPlaying());
        EXPECT_TRUE(view().hud->IsPlayingDamage()) << "a number rises";
    });
    EXPECT_EQ((std::vector{5000, 4900, 4800, 4700}), felt);

    // Aims at the second enemy. The first had 4700 after the earlier play and is expected at 5000
    // again, so the damage of one play does not carry into the next, while the second loses 3
    // times 100.
    viewer->targetSelector.Of(TeamId::Enemy).team = viewer->direction().actorContainer->GetActorsOnField(TeamId::Enemy)[1];
    viewer->Play(TeamId::Player, *skill);
    Wait();
    EXPECT_EQ(5000, target.status->hp);
    EXPECT_EQ(4700, target.team.membersOnField[1]->status->hp) << "who covers them all";
    EXPECT_EQ(BattleSave::State::Invalid, Global::battleSaveData().state) << "the player's own battle is none of this";
}

// Nobody reads numbers behind the dark.
TEST_F(Viewed, ABlastHealsWhenTheBattleIsSeenAgain) {
    viewer->ChangeActor(TeamId::Player, 10000201);
    Wait();
    viewer->Play(TeamId::Player, *viewer->GetActiveCharacter(TeamId::Player)->skills.back());
    bool isFilmed = false, isRead = false;
    Wait([&] {
        // std::exchange gives the value of the frame before and stores the new one, so the
        // condition holds just in the frame where the timeline camera goes from true to false. The
        // veil must still be dark there; after the Wait it must be at 0.
        if (std::exchange(isFilmed, IsTimelineCamera()) && !isFilmed)
            EXPECT_GT(GetActorCamera()->veil.color.a, 0.5f) << "it comes out of the dark";
        isRead |= !isFilmed && view().hud->IsPlayingDamage();
    });
    EXPECT_TRUE(isRead);
    EXPECT_EQ(0, GetActorCamera()->veil.color.a);
}

// As when a developer comes here out of a battle, whose screen is still there.
TEST_F(Viewed, TakesOverTheScreenOfAnotherBattle) {
    auto next = std::make_unique<BattleActorViewer>(play.client->world.GetLastingScene().AddRoot("Stage"),
                                                    BattleData::Read(ContentFolder() + "/../sample/debug/ActorViewer.json"));
    // The new viewer takes the screen while the old one still holds it, and the move below then
    // destroys the old one. That must leave playerTeam alone, as it already belongs to the new
    // viewer; when the new one goes too, it is cleared.
    next->SetScreen(*GetHud());
    viewer = std::move(next);
    Wait();
    ASSERT_TRUE(GetHud()->playerTeam) << "the battle that has gone took nothing of this one along";
    viewer = nullptr;
    EXPECT_FALSE(GetHud()->playerTeam);
}

TEST_F(Viewed, KnowsWhoWasChosenLast) {
    UICharacterList list;
    list.Generate();
    const auto all = list.GetItems(UICharacterList::FilterType::None);
    ASSERT_GE(all.size(), 22u);
    EXPECT_TRUE(list.GetItems(UICharacterList::FilterType::Recent).empty());
    // Of 22 remembered, the 20 latest stay, newest first. Remembering position 5 again moves it to
    // the front without a second entry, so 1 and 2 are what has dropped out.
    for (size_t i = 0; i < 22; ++i) UICharacterList::Remember(all[i].line);
    UICharacterList::Remember(all[4].line);
    // The viewer stands in the world of the running client, so it goes before the restart. The
    // recent choices must outlive that restart.
    viewer = nullptr;
    play.Restart();
    std::vector<int> order;
    for (const auto& item : list.GetItems(UICharacterList::FilterType::Recent))
        order.push_back(int(std::ranges::find(all, item.uid, &UICharacterList::Item::uid) - all.begin()) + 1);
    EXPECT_EQ((std::vector{5, 22, 21, 20, 19, 18, 17, 16, 15, 14, 13, 12, 11, 10, 9, 8, 7, 6, 4, 3}), order);
}

// What is chosen while others still load replaces them.
TEST_F(Viewed, ChangesAnybodyAtAnyTime) {
    const auto uidsOnField = [&](TeamId teamId) {
        std::vector<uint32_t> uids;
        for (const auto& actor : viewer->direction().actorContainer->GetActorsOnField(teamId))
            if (actor) uids.push_back(actor->shownUid);
        return uids;
    };
    viewer->ChangeActor(TeamId::Player, 10000400);
    viewer->ChangeActor(TeamId::Enemy, 30000800);
    Wait();
    EXPECT_EQ(10000400u, uidsOnField(TeamId::Player)[0]);
    EXPECT_EQ(30000800u, uidsOnField(TeamId::Enemy)[0]);

    viewer->ChangeBattleType(BattleActorViewer::BattleType::VorgathFirstVersusMorva);
    // One frame and an Update of no time begin the change of type without finishing it, so the
    // next choice falls into the loading. It replaces the first place alone; the other three are
    // those of the type.
    play.Frame();
    viewer->Update(0);
    viewer->ChangeActor(TeamId::Player, 10000600);
    Wait();
    EXPECT_EQ((std::vector<uint32_t>{10000600, 10000500, 10000211, 10000800}), uidsOnField(TeamId::Player));
    EXPECT_EQ((std::vector<uint32_t>{60000100, 60000100, 60000100}), uidsOnField(TeamId::Enemy)) << "all parts of a giant are one";
}

TEST_F(Viewed, PlaysWhateverSomebodyListensTo) {
    TakeLog();
    size_t turn = 0;
    for (uint32_t uid : {10000900u, 30000900u, 50001500u, 60000200u}) {  // a commander, a dragon, a giant, and one who is like a giant
        viewer->ChangeActor(TeamId::Player, uid);
        Wait();
        viewer->Play(TeamId::Player, *viewer->GetActiveCharacter(TeamId::Player)->skills.back());
        Wait();
        const auto events = viewer->GetActiveActor(TeamId::Player)->fsm.graph->Find("Stay")->transitions;
        // The four actors share the events out: the first plays 0, 4, 8, the second 1, 5, 9 and so
        // on, which covers them all if their graphs list the same ones.
        for (size_t i = turn++; i < events.size(); i += 4) {
            viewer->Play(TeamId::Player, events[i].first);
            Wait();
        }
    }
    viewer->PlayTimeline(TeamId::Player, TimelinePlayer::Type::Appear);
    EXPECT_GT(Wait(), 60);
    viewer->PlayTimeline(TeamId::Enemy, TimelinePlayer::Type::Appear);
    EXPECT_TRUE(viewer->isIdle()) << "it has none";
    for (const std::string& line : TakeLog()) EXPECT_EQ(line.npos, line.find("longer than anyone may")) << line;
}

// Whoever stands beside a new one keeps all that was set on it.
TEST_F(Viewed, ReplacesNobodyElse) {
    const auto& own = viewer->direction().actorContainer->GetActorsOnField(TeamId::Player);
    BattleActor* neighbour = own[1].Get();
    viewer->actorHandler.SetBadCondition(*neighbour, BadConditionType::Poison);
    viewer->ChangeActor(TeamId::Player, 10000400);
    // 18 frames at 60 a second. The pointer comparison below then shows that the neighbour is the
    // same object, not a new one with the same uid.
    EXPECT_LT(Wait(), 18) << "0.3 s";
    EXPECT_EQ(10000400u, own[0]->shownUid);
    EXPECT_EQ(neighbour, own[1].Get());
    EXPECT_EQ("left 2 Quillan:Poison\r\n", viewer->actorHandler.GenerateText());
    viewer->ChangeActor(TeamId::Player, 10000300);  // while the sides change
    // Places count from 0, so the next choice goes to own[2]. Nothing is waited for between the
    // two choices and the change of side, and both must still be there when the side comes back.
    viewer->SetActiveActorIndex(TeamId::Player, 2);
    viewer->ChangeActor(TeamId::Player, 10000500);
    viewer->ChangeSide(TeamId::Player);
    Wait();
    viewer->ChangeSide(TeamId::Player);
    EXPECT_EQ(10000300u, own[0]->shownUid);
    EXPECT_EQ(10000500u, own[2]->shownUid);
}

// Also an end that is not to come.
TEST_F(Viewed, EndsWhateverIsForced) {
    TakeLog();
    const Skill& skill = *viewer->GetActiveCharacter(TeamId::Player)->skills[1];
    for (const char* condition : {"EndHit", "HitCountAddition", "FinalHit"}) {
        // The loop takes no entry out again, so the later rounds add to the earlier ones. Wait
        // fails if a play does not come to an end.
        viewer->direction().directionBranchOverwriter->overwritten[condition] = {};
        viewer->Play(TeamId::Player, skill);
        Wait();
    }
    for (const std::string& line : TakeLog()) EXPECT_EQ(line.npos, line.find("longer than anyone may")) << line;
}

TEST_F(Viewed, RemembersWhatIsSetOnActors) {
    viewer->ChangeActor(TeamId::Enemy, 50001500);
    Wait();
    ActorParameterHandler& handler = viewer->actorHandler;
    BattleActor &person = *viewer->GetActiveActor(TeamId::Player), &giant = *viewer->GetActiveActor(TeamId::Enemy);
    handler.SetBadCondition(person, BadConditionType::Poison);
    handler.SetIdleCondition(person, true, "Abnormal");
    handler.SetStatusEffect(person, ActorStatusEffect::Type::Guard);
    handler.SetStatusEffect(person, ActorStatusEffect::Type::Counter);
    handler.SetSkillDirectionPattern(person, 2);
    handler.SetCommonEffect(person, CommonEffectType::DarkAura, 0, 0, 0);
    handler.SetMorvaPartVisible(giant, 1, true, false);
    handler.SetMorvaPartVisible(giant, 2, false, true);
    const std::string name = "left 1 Tamsin Vale:";
    // The text goes by kind, not by the order of the calls: the skill pattern was set after the
    // status effects and stands before them. For the giant, part 1 was given true, false and reads
    // rare; part 2 was given false, true and reads normal, broken.
    EXPECT_EQ(name + "Poison\r\n" + name + "idle condition enabled\r\n" + name + "skillpattern(2)\r\n" + name + "statuseffect(Guard)\r\n" +
                  name + "statuseffect(Counter)\r\n" + name +
                  "commoneffect(DarkAura)\r\nright 1 Gorrmaw:morva part 0:normal 1:rare 2:normal, broken\r\n",
              handler.GenerateText());
    viewer->Play(TeamId::Player, *viewer->GetActiveCharacter(TeamId::Player)->skills[0]);
    EXPECT_EQ(2, person.skillDirectionPattern);
    Wait();
    play.Picture("viewed-set");
    handler.ResetBadCondition();
    handler.ResetIdleCondition();
    handler.ResetStatusEffect();
    handler.ResetSkillDirectionPattern();
    handler.ResetCommonEffect();
    handler.ResetMorvaPartVisible();
    EXPECT_EQ("", handler.GenerateText());
    // An empty text is not enough; the effect must be off the actor too.
    EXPECT_FALSE(person.condition.Has(ActorStatusEffect::Type::Guard));
}

TEST_F(Viewed, SidesRushAndMakeRoom) {
    // Read before the rush, since the one in waiting comes onto the field with it.
    const uint32_t waiting = view().team(TeamId::Player).backupMembers[0]->data->uid;
    viewer->ReverseRush(TeamId::Player);
    Wait();
    EXPECT_EQ(waiting, viewer->GetActiveActor(TeamId::Player)->shownUid);
    EXPECT_EQ(ArmyId::Chaos, view().team(TeamId::Player).sideIdOnField);
    viewer->ChangeActor(TeamId::Player, 10000300);
    Wait();
    EXPECT_EQ(10000300u, viewer->GetActiveActor(TeamId::Player)->shownUid);
    viewer->ChangeActor(TeamId::Player, 50001400);
    Wait();
    viewer->ReverseRush(TeamId::Player);
    EXPECT_TRUE(viewer->isIdle()) << "nobody stands behind a giant";
}

TEST_F(Viewed, ShakesTheCamera) {
    viewer->ShakeCamera();
    EXPECT_TRUE(viewer->direction().camera->functionContainer->shake.isPlaying);
}

// As whoever has drawn somebody does it.
TEST(ActorViewer, ShowsACharacterAfterOneChoice) {
    using namespace UIElement::BattleActorViewer;
    Play play({"Blank"});
    play.ComeHome();
    play.GoTo(SCENES::BattleActorViewer);
    play.Sees("Player_Place0");
    play.Wait(1);
    play.Picture("viewer");
    play.Tap(Img_mainCanvas_m_DropdownPlayer);
    play.Wait(0.3f);
    play.Picture("viewer-choice");
    play.Tap("Corvessin");
    play.Wait(0.5f);
    play.Tap(Btn_m_ScrollViewPlayerContentList_SkillPlayer, 2);
    // Player_Place0 is on the screen while the viewer is idle, goes while a skill plays and comes
    // back after it, which tells the two states apart.
    play.SeesNot("Player_Place0");
    play.Wait(0.8f);
    play.Picture("viewer-play");
    play.Sees("Player_Place0");
    play.Tap(Btn_canvasRoot_button_battleui_show);
    play.Wait(0.3f);
    play.Picture("viewer-hud");
    play.Tap(Btn_canvasRoot_button_battleui_show);
    play.Tap(Btn_mainCanvas_ShowSetting);
    play.Wait(0.3f);
    play.Tap(Btn_setting_ApplySingleScapegoat);
    play.Sees("player singlescapegoat:left 1 Corvessin");
    play.Tap(Btn_setting_ApplyBranchOverwritten);
    play.Sees("FinalHit:False");
    play.Picture("viewer-settings");
    play.Tap(Btn_setting_HideSetting);
    play.Tap(Btn_m_ScrollViewPlayerContentList_SkillPlayer, 5);
    play.Wait(1.5f);
    play.GoTo(SCENES::DebugCharacterPromotion);  // out of the middle of a blast
}

TEST(ActorViewer, OpensByItself) {
    using namespace UIElement::BattleActorViewer;
    Play play({"BattleActorViewer"});
    play.Sees("Player_Place0");
    play.Tap(Img_mainCanvas_battleTypeDropdown);
    play.Tap("MorvaVersusMorva");
    play.Sees("本体");
    play.Wait(0.5f);
    play.Picture("viewer-giants");
    play.Tap("登場演出★");
    for (int i = 0; i < 8; ++i) {
        play.Wait(0.6f);
        play.Picture("viewer-appear" + std::to_string(i));
    }
    play.Sees("本体");
    play.Tap(Btn_mainCanvas_TitleScreen);
    play.IsAt(SCENES::Title);
}

}  // namespace
}  // namespace Orvane::Battle::Graphic
