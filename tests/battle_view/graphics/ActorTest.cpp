/*
 * Builds a small two-piece figure from text, hangs it on an actor under a slot, and checks what
 * the actor does with it: mirroring, finding nodes and marks, colours, facing a camera and broken
 * pieces. Some changes show at once in the nodes; those to colour, material and camera are looked
 * at after a frame of the world, which carries them to the graphic.
 */
#include "battle_view/graphics/Actor.h"

#include "core/Singleton.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Figure.h"

namespace Orvane {
namespace {

constexpr const char* Giant = R"(figure nothing
unit 10
radius 1
part body - 0 2
  look - 0 0 10 20 5 20
part arm body 1 1
  look - 20 0 10 10 0 5
  look broken 40 0 10 10 0 5
part hand arm 1 0
  look - 60 0 10 10 0 5
mark hit body 0 1
mark hit1 hand 0 0
piece 0 body
piece 1 arm hand
)";

struct ActorTest : testing::Test {
    ManagerStore managers;
    World world;
    SceneObject& slot = world.OpenScene("One").AddRoot("Slot");
    Actor* actor = nullptr;

    void SetUp() override {
        slot.SetLocalPosition({3, 0, 20});
        // Four bytes for each of the 100 x 100 pixels, hence 40000.
        const auto sheet = std::make_shared<Texture>(100, 100, std::vector<uint8_t>(40000, 255));
        actor = &slot.AddChild("Orvela").Add<Actor>(std::make_shared<Figure>(ReadFigure(Giant, sheet)));
        actor->Initialize(false);
    }
    const FigureGraphic& graphic() const { return *actor->model->Get<FigureGraphic>(); }
};

TEST_F(ActorTest, IsMirroredForTheOtherSide) {
    // The arm is 1 from the body and the hand 1 from the arm, so "hit1" lies 2 beside the slot's x
    // of 3: at 1 on one side, at 5 on the other.
    EXPECT_NEAR(actor->FindMark("hit", 1)->GetPosition().x, 3 - 2, 0.001f);
    actor->ChangeSide(true);
    EXPECT_NEAR(actor->FindMark("hit", 1)->GetPosition().x, 3 + 2, 0.001f);
    EXPECT_EQ(actor->initialPos, Vector3(3, 0, 20));
    EXPECT_EQ(actor->FindMark("core"), nullptr);
}

TEST_F(ActorTest, TellsHowItsNodesAreTurnedWhicheverSideItStandsOn) {
    SceneObject& hand = *actor->SearchNode("hand");
    hand.SetLocalRotation(Quaternion::FromEuler({0, 0, 30}));
    EXPECT_NEAR(-30, Actor::GetBaseModelRotation(hand), 0.001f);
    actor->ChangeSide(true);
    EXPECT_NEAR(-30, Actor::GetBaseModelRotation(hand), 0.001f);
}

TEST_F(ActorTest, FindsItsNodesWhateverTheirCase) {
    SceneObject* hand = actor->SearchNode("Hand");
    ASSERT_TRUE(hand);
    EXPECT_EQ(hand->name, "hand");
    EXPECT_EQ(actor->SearchNode("tail"), nullptr);
    // No frame runs before the next search, so a destroyed node must be gone from it at once.
    hand->Destroy();
    EXPECT_EQ(actor->SearchNode("Hand"), nullptr);
}

TEST_F(ActorTest, ShowsItsColoursAndVanishesWithThem) {
    actor->controlColor = {1, 0.5f, 0.25f, 1};
    world.Frame(0.01f);
    // 0.5 is the neutral value and gives 1. Above it 1 gives 2, below it 0.25 gives 0.75, so the
    // scale is not one straight line.
    EXPECT_EQ(graphic().color, (Color{2, 1, 0.75f, 1}));
    // Not quite zero, yet already too faint to be drawn.
    actor->controlColor.a = 0.005f;
    world.Frame(0.01f);
    EXPECT_FALSE(graphic().IsEnabled());
    actor->controlColor.a = 1;
    world.Frame(0.01f);
    EXPECT_TRUE(graphic().IsEnabled());
    actor->SetVisible(false);
    world.Frame(0.01f);
    EXPECT_FALSE(graphic().IsEnabled());
    // Hiding only stops the drawing: the model stays active, and the material values below still
    // reach the look.
    EXPECT_TRUE(actor->isModelActive());
    actor->materialType = MaterialType::EnemyDead;
    actor->materialControl.deadWeight = 0.5f;
    world.Frame(0.01f);
    EXPECT_EQ(graphic().look->values.at("burnt")[0], 0.5f);
}

TEST_F(ActorTest, FacesWhateverCameraSeesIt) {
    Camera& camera = world.FindScene("One")->AddRoot("Camera").Add<Camera>();
    camera.GetSceneObject()->SetLocalPosition({0, 5, 40});
    camera.GetSceneObject()->SetLocalRotation(Quaternion::FromEuler({15, 170, 0}));
    actor->targetCamera = &camera;
    world.Frame(0.01f);
    const float nearest = camera.GetDistance(actor->FindMark("hit")->GetPosition()),
                hand = camera.GetDistance(actor->FindMark("hit", 1)->GetPosition());
    // Slot, body and hand differ in height and x, so equal distances mean that the figure's plane
    // has turned to the camera.
    EXPECT_NEAR(nearest, camera.GetDistance(slot.GetPosition()), 0.001f);
    EXPECT_NEAR(hand, nearest, 0.001f);
}

TEST_F(ActorTest, ShowsWhatIsBroken) {
    ASSERT_EQ(actor->morvaParts.size(), 2u);
    actor->morvaParts[1].ApplyAlreadyBroken();
    actor->morvaParts[1].SetVisible(true);
    world.Frame(0.01f);
    // The arm has a second look for "broken" and changes to it, index 1. The hand has none and is
    // switched off instead.
    EXPECT_EQ(actor->SearchNode("arm")->Get<FigurePart>()->look, 1u);
    EXPECT_FALSE(actor->SearchNode("hand")->IsActive());
}

TEST_F(ActorTest, IsWholeWhenItsPartsAreRare) {
    Battle::BattleActorMorvaPart& arm = actor->morvaParts[1];
    arm.isRare = true;
    arm.SetVisible(true);
    EXPECT_TRUE(actor->SearchNode("hand")->IsActive());
    arm.ApplyAlreadyBroken();
    arm.SetVisible(true);
    EXPECT_FALSE(actor->SearchNode("hand")->IsActive());
}

}  // namespace
}  // namespace Orvane
