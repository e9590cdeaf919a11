/*
 * Drives an animator through motions read from a short text and checks the parts they move. The
 * fixture builds the figure first and adds the animator once the parts named in the text are
 * there. Tests then start a motion, run frames of fixed length and read back angles and positions.
 */
#include "engine/ui/Animator.h"

#include "engine/World.h"

namespace Orvane {
namespace {

struct AnimatorTest : testing::Test {
    World world;
    SceneObject& figure = world.OpenScene("Stage").AddRoot("Figure");
    SceneObject& hips = figure.AddChild("hips");
    SceneObject& arm = hips.AddChild("arm");
    Animator* animator = nullptr;

    void SetUp() override {
        arm.SetLocalPosition({0, 1, 0});
        // Stay swings the arm by 20 from the 10 of its stand, so it reaches 30 after half a
        // second.
        const std::string text = "stand arm 10\nStay 1 loop\n  0.5 arm by 20\nJump 0.5 holds\n  0.25 hips.y 2, arm 90";
        animator = &figure.Add<Animator>(std::make_shared<const Motions>(ReadMotions("a", [&](const std::string&) { return text; })));
    }
    float GetAngle() const { return arm.GetPlacement().rotation.ToEuler().z; }
};

TEST_F(AnimatorTest, PlaysOneMotionAndFadesIntoTheNext) {
    EXPECT_NEAR(GetAngle(), 10, 0.01f);
    EXPECT_LT(animator->GetTotalFrame(), 0);
    animator->Play("Stay");
    EXPECT_TRUE(animator->IsInState("Stay"));
    EXPECT_EQ(animator->GetCurrentFrame(), 0);
    for (int i = 0; i < 5; ++i) world.Frame(0.1f);
    EXPECT_NEAR(GetAngle(), 30, 0.01f);
    animator->Play("Unknown");
    EXPECT_TRUE(animator->IsInState("Stay"));
    for (int i = 0; i < 10; ++i) world.Frame(0.1f);
    // Half a second and ten tenths make 1.5 rounds of a motion one second long, so the arm is at
    // 30 again.
    EXPECT_NEAR(animator->GetNormalizedTime(), 1.5f, 0.001f);
    EXPECT_NEAR(GetAngle(), 30, 0.01f);

    animator->CrossFade("Jump", 0.2f);
    world.Frame(0.1f);
    EXPECT_GT(hips.GetLocalPosition().y, 0);
    const float halfway = hips.GetLocalPosition().y;
    for (int i = 0; i < 6; ++i) world.Frame(0.1f);
    EXPECT_LT(halfway, 1);
    EXPECT_NEAR(hips.GetLocalPosition().y, 2, 0.001f);
    // 0.7 seconds at 60 frames a second are 42, counted on though Jump lasts only 0.5.
    EXPECT_NEAR(animator->GetCurrentFrame(), 42, 0.01f);
    animator->Play("Stay");
    EXPECT_NEAR(hips.GetLocalPosition().y, 0, 0.001f) << "it is seen where it was for one frame more";
}

TEST_F(AnimatorTest, CopiesMoveByThemselves) {
    animator->Play("Jump");
    world.Frame(0.1f);
    SceneObject& copy = figure.Copy();
    // The original stops after 0.1 seconds while its copy goes on to the end.
    animator->SetEnabled(false);
    for (int i = 0; i < 5; ++i) world.Frame(0.1f);
    EXPECT_NEAR(copy.Find("hips")->GetLocalPosition().y, 2, 0.001f);
    EXPECT_LT(hips.GetLocalPosition().y, 1.5f);
}

}  // namespace
}  // namespace Orvane
