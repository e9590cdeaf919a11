/*
 * Checks where the battle camera stands, whom it fades or darkens, what it does to the picture and
 * how it fits the screen, by running a small world frame by frame. The fixture builds a stage, a
 * BattleDirection and eight disabled actors. Its tests set up actors or an effect, give an order,
 * let Frames pass where the order needs time, then compare positions, flags or lens values.
 * Waiting times are counted in frames of 1/64 s, so a changed duration shifts what the checks see.
 */
#include "battle_view/camera/BattleCamera.h"

#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/AnimatedLensCamera.h"
#include "battle_view/camera/CameraSettings.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/ReverseRushPlayer.h"
#include "battle_view/graphics/BattleFieldPostEffect.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/graphics/GraphicUtility.h"
#include "battle_view/graphics/RadialBlur.h"
#include "battle_view/graphics/SortingLayer.h"
#include "engine/World.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Lens.h"

namespace Orvane::Battle {
namespace {

TEST(AnimatedLensCamera, OpensAsItsObjectGrows) {
    World world;
    SceneObject& object = world.OpenScene("Battle").AddRoot("Rig");
    const auto& camera = object.AddChild("Lens").Add<Camera>();
    auto& lens = object.Add<AnimatedLensCamera>();
    GetScreen(world).size = {1920, 1080};
    // The object's scale carries the lens: x is the near plane, y the far plane and z the
    // horizontal angle. The camera takes a vertical angle, so 60 degrees on a 1920 by 1080 screen
    // become 2 * atan(tan(30) * 1080 / 1920), about 35.98.
    object.SetLocalScale({0.3f, 500, 60});
    world.Frame(0.02f);
    EXPECT_EQ(camera.zNear, 0.3f);
    EXPECT_EQ(camera.zFar, 500);
    EXPECT_NEAR(camera.fieldOfView, 35.98f, 0.01f);
    lens.nearFarEdit = true;
    world.Frame(0.02f);
    EXPECT_EQ(camera.zFar, 10000);
}

// A camera and two sides of four, who have no models and do nothing by themselves.
struct BattleCameraTest : testing::Test {
    ManagerStore managers;
    World world;
    SceneObject& stage = world.OpenScene("Battle").AddRoot("Stage");
    BattleDirection& direction = BattleDirection::CreateInstance();
    BattleCamera& camera = AddBattleCamera(stage);

    void SetUp() override {
        direction.camera = &camera;
        for (TeamId side : {TeamId::Player, TeamId::Enemy})
            for (auto& slot : direction.actorContainer->GetActorsOnField(side)) {
                slot = &stage.AddChild("Actor").Add<BattleActor>();
                slot->SetEnabled(false);
                slot->isFlipped = side == TeamId::Enemy;
                // All four of a side share one spot, at x 3 or -3, so a test that needs them apart
                // has to move somebody itself.
                slot->Move({side == TeamId::Enemy ? -3.f : 3.f, 0, 20});
            }
    }
    BattleActor& At(TeamId side, size_t slot) { return *direction.actorContainer->GetActorsOnField(side)[slot]; }
    // 1/64 is exact in binary, so frame times add up without rounding: 32 frames are exactly half
    // a second.
    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(1 / 64.f);
    }
    // One character per slot, its digit if the actor is faded and a dash if not, with a space
    // after each side. "0-2- ---- " means that slots 0 and 2 of the player side are faded and no
    // enemy is.
    std::string Clear() {
        std::string clear;
        for (TeamId side : {TeamId::Player, TeamId::Enemy}) {
            for (size_t slot = 0; slot < 4; ++slot) clear += At(side, slot).isClear ? char('0' + slot) : '-';
            clear += ' ';
        }
        return clear;
    }
    Vector3 GetPlace() { return camera.mainCamera().GetSceneObject()->GetPosition(); }
};

TEST_F(BattleCameraTest, FadesWhoStandsInTheWayUntilTheUsualViewReturns) {
    BattleActor& attacker = At(TeamId::Player, 3);
    BattleActor& target = At(TeamId::Enemy, 1);
    attacker.targetInfo.directionTargets = attacker.targetInfo.hitTargets = {&target};
    camera.obstacleManager->SetParameter(&attacker);
    const auto look = [&] { camera.SetFixCamera({0, 2, 30}, false, FocusType::Attacker, BattleCamera::PartyHideMode::None); };
    look();
    EXPECT_EQ(Clear(), "0-2- 0-2- ");
    // A target with a guardTarget keeps the whole enemy side visible, even slot 2, which is
    // neither of the two.
    target.guardTarget = &At(TeamId::Enemy, 0);
    look();
    EXPECT_EQ(Clear(), "0-2- ---- ");
    // Each lock belongs to the actor it was taken for. Releasing the target's leaves the
    // attacker's in force, so the return to the default camera does not bring the faded actors
    // back until the locks are dropped by force.
    camera.LockObstacleControl(true, &attacker);
    camera.LockObstacleControl(true, &target);
    camera.LockObstacleControl(false, &target);
    camera.SetDefaultCamera();
    EXPECT_EQ(Clear(), "0-2- ---- ");
    camera.ForceUnlockObstacleControl();
    EXPECT_EQ(Clear(), "---- ---- ");

    camera.SetPlayerSideCameraWithTeamAlphaControl();
    EXPECT_EQ(Clear(), "---- 0123 ");
    camera.SetDefaultCamera();
    EXPECT_EQ(Clear(), "---- ---- ");
}

TEST_F(BattleCameraTest, DarkensWhoTakesNoPart) {
    BattleActor& attacker = At(TeamId::Player, 0);
    attacker.targetInfo.directionTargets = {&At(TeamId::Enemy, 2)};
    camera.obstacleManager->SetParameter(&attacker);
    camera.obstacleManager->EnableObstacleControl(BattleObstacleManager::Strategy::ColorDarken);
    int dark = 0;
    for (TeamId side : {TeamId::Player, TeamId::Enemy})
        for (size_t slot = 0; slot < 4; ++slot) dark += At(side, slot).isDark;
    // Eight actors less the attacker and the one direction target leave six.
    EXPECT_EQ(dark, 6);
    EXPECT_FALSE(attacker.isDark || At(TeamId::Enemy, 2).isDark);
}

TEST_F(BattleCameraTest, GoesThereInLegsAndComesBack) {
    const Vector3 usual = camera.GetDefaultVCPosition();
    camera.SetMoveCameraFromCurrentToEnd({3, 3, 30},
                                         {.fromApproachLength = 1, .toApproachLength = 1, .fromApproachTime = 0.1f, .toApproachTime = 0.1f},
                                         false, FocusType::Target);
    EXPECT_TRUE(camera.IsFunctionPlaying());
    // 6 frames are 0.094 s, still inside the first leg of 0.1 s, which is 1 long. After 10 more,
    // 0.25 s have passed and the camera has arrived.
    Frames(6);
    EXPECT_LT((GetPlace() - usual).Length(), 1);
    Frames(10);
    EXPECT_FALSE(camera.IsFunctionPlaying());
    EXPECT_LT((GetPlace() - Vector3(3, 3, 30)).Length(), 0.001f);
    camera.SetMoveCameraFromCurrentToDefault({});
    Frames(40);
    EXPECT_LT((GetPlace() - usual).Length(), 0.001f);
    // With empty parameters the change takes effect at once, without a frame, and a wanted height
    // of -1 ends at 1.
    camera.ChangePosition({0, -1, 30}, {});
    EXPECT_EQ(GetPlace().y, 1);

    camera.ChangePosition({0, 3, 30}, {});  // nearer than its last leg is long
    // The way from z 30 to 27 is 3 long, so a last leg of 11 would have to begin 8 behind the
    // camera. Each frame is checked because the end position would not show a swing.
    camera.SetMoveCameraFromCurrentToEnd({0, 3, 27}, {.toApproachLength = 11, .toApproachTime = 0.2f}, false, FocusType::Target);
    for (int frame = 0; frame < 10; ++frame) {
        Frames(1);
        EXPECT_LE(GetPlace().z, 30.001f) << "it swings back first";
    }
}

TEST_F(BattleCameraTest, ShowsTheNextStageBehindTheWipe) {
    auto& field = stage.AddChild("Field").Add<FieldProxy>();
    field.SetEnabled(false);
    const auto find = [&] { return field.GetSceneObject()->GetBelow<Camera>(); };
    field.SetupWipeCamera(true);
    ASSERT_TRUE(find());
    EXPECT_EQ(find()->layers, 1u << SortingLayer::Stage) << "nobody stands there yet";
    field.EnableWipe();
    Frames(64);
    EXPECT_LT((find()->GetSceneObject()->GetPosition() - camera.GetDefaultVCPosition()).Length(), 0.01f);
    field.DisableWipe();
    Frames(1);
    EXPECT_FALSE(find());
}

TEST_F(BattleCameraTest, LooksUpAtTheMountain) {
    BattleCamera& other = AddBattleCamera(stage, "Vorgath");
    for (BattleCamera* one : {&other, &camera}) one->ApplySettings(false, false, Data::CharacterSize::SizeS, Data::CharacterSize::SizeXL);
    Frames(1);
    EXPECT_LT(other.GetRotation().x, camera.GetRotation().x);
    EXPECT_EQ(other.mainCamera().fieldOfView, camera.mainCamera().fieldOfView);
}

// Somebody looks at actors without a battle.
TEST_F(BattleCameraTest, ServesAViewer) {
    ObjectReference reference(stage);
    reference.ApplySetting(GeneratePositionSetting(PositionPatternUtility::InitialPattern, PositionPatternUtility::InitialPattern));
    direction.Initialize({.objectReference = &reference, .root = &stage});
    direction.Update(0.1f);
    EXPECT_FALSE(direction.IsFloatingField());
    At(TeamId::Player, 0).FinishPlay();

    ReverseRushPlayer rush(direction);
    // An empty slot is skipped: with false the enemies are the ones who run, so three go forward,
    // while all four players are targets.
    direction.actorContainer->GetActorsOnField(TeamId::Enemy)[2] = nullptr;
    rush.InitializeForViewer(*direction.actorContainer, false);
    EXPECT_EQ(rush.actorsForward.size(), 3u);
    EXPECT_EQ(rush.targetActors.size(), 4u);
    EXPECT_TRUE(rush.actorsBackward.empty());
}

TEST_F(BattleCameraTest, WorksOnItsPictureOnlyWhenAsked) {
    const auto count = [&] { return GetLens(camera.mainCamera()) ? GetLens(camera.mainCamera())->values.size() : 0; };
    auto& sun = stage.AddChild("Sun").Add<LensFlare>();
    // Ten units straight ahead of the camera, so that the flare falls on the middle of the
    // picture, 0.5.
    sun.GetSceneObject()->SetPosition(camera.mainCamera().GetSceneObject()->GetWorldMatrix().TransformPoint({0, 0, 10}));
    Frames(2);
    EXPECT_EQ(count(), 0u);
    BattleFieldPostEffect& effects = *BattleFieldPostEffect::Instance();
    effects.SwitchFlare(true);
    effects.SwitchBloom(true);
    effects.SwitchAntialiasing(true);
    effects.SwitchColorCorrection(true);
    Frames(1);
    ASSERT_EQ(count(), 4u);
    EXPECT_NEAR(GetLens(camera.mainCamera())->values.at("flare")[0], 0.5f, 0.01f);
    // A sun without brightness takes the flare away although its switch stays on; with bloom off
    // as well, 4 - 2 = 2 values remain.
    sun.brightness = 0;
    effects.SwitchBloom(false);
    Frames(1);
    EXPECT_EQ(count(), 2u);
}

TEST_F(BattleCameraTest, BlursOutwardsWhileAnEffectLasts) {
    RadialBlur& blur = RadialBlur::Of(camera.mainCamera());
    blur.SetDirection(-20, 5);
    EXPECT_EQ(std::pair(blur.directionX, blur.directionY), std::pair(-0.5f, 0.5f));
    blur.SetEnabled(true);
    blur.SetTimes(5, 10);
    const auto samples = [&](float ratio) {
        blur.SetSampleNum(1, 6);
        blur.SetBlurRatio(ratio);
        Frames(1);
        return blur.SampleNum;
    };
    EXPECT_EQ(samples(1), 3);
    EXPECT_TRUE(GetLens(camera.mainCamera()));
    EXPECT_EQ(samples(0), 1);
    EXPECT_FALSE(GetLens(camera.mainCamera()));
    blur.SetEnabled(false);

    RadialBlurCourse course;
    EXPECT_EQ(course.GetTime(14, 10), 14);
    course.animationType = RadialBlurCourse::AnimationType::PingPong;
    // Going there and back takes 20 at a length of 10. 14 is 4 past the turn and gives 10 - 4 = 6;
    // 21 is beyond the one swing and gives 0, not the 1 of a repeating one.
    for (const auto& [now, time] : {std::pair(4.f, 4.f), {14, 6}, {21, 0}}) EXPECT_EQ(course.GetTime(now, 10), time);

    auto& effect = stage.AddChild("Effect").Add<RadialBlurController>();
    effect.startTime = 0.1f;
    effect.AnimationLength = 1;
    std::string seen;
    for (int frame = 0; frame < 30; ++frame) {
        Frames(1);
        seen += blur.IsEnabled() ? '*' : '.';
    }
    // Frames 1 to 6 reach 0.094 s, short of the start time of 0.1, and from frame 21 on the blur
    // is over. Of the 14 frames between, 10 must show it.
    EXPECT_EQ(seen.substr(0, 6) + seen.substr(20), "................");
    EXPECT_GE(std::ranges::count(seen, '*'), 10);
    effect.SetEnabled(false);
    effect.SetEnabled(true);
    Frames(8);
    EXPECT_TRUE(blur.IsEnabled()) << "it begins anew";
    effect.GetSceneObject()->Destroy();
    Frames(1);
    EXPECT_FALSE(blur.IsEnabled());
}

TEST_F(BattleCameraTest, ShakesUnlessItFlies) {
    Frames(40);
    const Vector3 usual = GetPlace();
    camera.Shake("no such shake", 0.5f);
    EXPECT_FALSE(camera.functionContainer->shake.isPlaying);
    camera.Shake("quake", 0.5f);
    Frames(5);
    EXPECT_GT((GetPlace() - usual).Length(), 0.01f);
    // An unknown name does not start a shake, yet it ends the one that is running, and the camera
    // is back after one frame.
    camera.Shake("no such shake", 0.5f);
    Frames(1);
    EXPECT_LT((GetPlace() - usual).Length(), 0.0001f);
    Frames(35);
    EXPECT_LT((GetPlace() - usual).Length(), 0.0001f);
    camera.Shake("quake", 0.5f);
    auto clip = std::make_shared<CameraClip>();
    // A straight line for x, from 0 at 0 s to 1 at 1 s with slope 1, so after 32 frames the offset
    // is 0.5.
    clip->position[0] = {{{0, 0, 0, 1}, {1, 1, 1, 0}}};
    camera.SetAnimationCamera(clip);
    EXPECT_FALSE(camera.functionContainer->shake.isPlaying);
    camera.Shake("quake", 0.5f);
    EXPECT_FALSE(camera.functionContainer->shake.isPlaying);
    Frames(32);
    EXPECT_NEAR(std::abs(GetPlace().x - usual.x), 0.5f, 0.02f);
    camera.SetDefaultCamera();
    Frames(40);
    EXPECT_LT((GetPlace() - usual).Length(), 0.0001f);
}

TEST_F(BattleCameraTest, KeepsAWholeGroupInThePicture) {
    At(TeamId::Player, 1).Move({4.5f, 0, 21});
    std::vector<Ref<BattleActor>> group{&At(TeamId::Player, 0), &At(TeamId::Player, 1), &At(TeamId::Enemy, 0)};
    camera.SetAutoFitCamera(group);
    Frames(2);
    for (const auto& actor : group) {
        const Vector3 place = camera.mainCamera().Project(actor->GetSceneObject()->GetPosition());
        EXPECT_TRUE(place.x > 0 && place.x < 1280 && place.y > 0 && place.y < 720) << place.x << ' ' << place.y;
    }
    // Fitting goes on as a running function; it does not end once everybody is inside.
    EXPECT_TRUE(camera.IsFunctionPlaying());
}

TEST_F(BattleCameraTest, FadesTheFieldAndKeepsAHole) {
    const Camera::Veil& veil = camera.mainCamera().veil;
    camera.SetFade({0, 0, 0, 0}, {0, 0, 0, 1}, 1, BattleCamera::FadePlaneSortingLayer::BattleOrtho, {});
    Frames(32);
    EXPECT_NEAR(veil.color.a, 0.5f, 0.01f);
    EXPECT_EQ(veil.layer, SortingLayer::BattleOrtho);
    camera.SetBlackHole({}, 0.2f, 0.1f);
    // 32 + 33 frames are 1.016 s, just past the fade of 1 s. The hole stays on the full veil after
    // that and goes when the veil has faded to nothing.
    Frames(33);
    EXPECT_EQ(veil.color.a, 1);
    EXPECT_TRUE(veil.look);
    EXPECT_FALSE(camera.functionContainer->IsFadePlaying());
    camera.SetFade({0, 0, 0, 1}, {0, 0, 0, 0}, 0.1f, BattleCamera::FadePlaneSortingLayer::BattleOrtho, {});
    Frames(8);
    EXPECT_EQ(veil.color.a, 0);
    EXPECT_FALSE(veil.look);
}

TEST(GraphicUtility, FitsScreensOfAnyShape) {
    using namespace GraphicUtility;
    using enum ProjectionMode;
    // The reference shape is 16:9. Against it 2400 by 1080 is 1.25 times as wide and 1024 by 768
    // only 0.75 times. On the narrow screen Battle scales by 0.75 and fills it, EB keeps scale 1
    // in a band of height 0.75 with (1 - 0.75) / 2 = 0.125 free on both sides, and the other two
    // neither scale nor crop.
    struct {
        Vector2 screen;
        ProjectionMode mode;
        float scale;
        Rect viewport;
    } const cases[] = {
        {{2400, 1080}, ProjectionMode::Battle, 1, {0, 0, 1, 1}},
        {{2400, 1080}, EB, 1.25f, {0, 0, 1, 1}},
        {{1024, 768}, ProjectionMode::Battle, 0.75f, {0, 0, 1, 1}},
        {{1024, 768}, EB, 1, {0, 0.125f, 1, 0.75f}},
        {{1024, 768}, AppearOrDead, 1, {0, 0, 1, 1}},
        {{1024, 768}, MorvaChange, 1, {0, 0, 1, 1}},
        {{1920, 1080}, EB, 1, {0, 0, 1, 1}},
    };
    for (const auto& [screen, mode, scale, viewport] : cases) {
        EXPECT_NEAR(GetProjectionScale(mode, screen), scale, 0.0001f);
        const Screen seen{.size = screen, .safeArea = {0, 0, screen.x, screen.y}};
        EXPECT_EQ(GetViewportRect(mode, seen), viewport) << screen.x << ' ' << int(mode);
    }
}

}  // namespace
}  // namespace Orvane::Battle
