/*
 * Writes small scene texts into a folder, opens them in a World and checks the objects that come
 * out. The text goes through `SceneControls::Open`, which hands back the root; a test then looks
 * objects up below it by path, and runs frames where sizes or animations have to be worked out
 * first. Complaints about a scene text are looked for in the log, so a test that reads it calls
 * TakeLog once before opening anything, to empty it. The last two tests turn to the game's own
 * content folder instead.
 */
#include "ui/SceneControls.h"

#include "TestFolder.h"
#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Paths.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"
#include "ui/SceneWords.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/element/UIElementData.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/CustomButton.h"

using namespace Orvane;

namespace {

// Members go in reverse order, so the world is gone before the folder it reads from and before the
// managers in `client`.
struct SceneControls : testing::Test {
    // Scene and fragments are written before the source is made. The returned root lies above the
    // outermost lines of the text, so a path from it begins with their names, as in C/Panel; `at`
    // throws when there is no root.
    SceneObject& Open(const std::string& lines, const std::map<std::string, std::string>& fragments = {}) {
        WriteFile(folder / "scenes/Test", "scene 9 Test\n" + lines);
        for (const auto& [name, text] : fragments) WriteFile(folder / ("fragments/" + name), text);
        world.source = ReadScenesFrom(folder.path);
        return *world.OpenScene("Test").GetRoots().at(0);
    }

    ManagerStore client;
    TestFolder folder;
    World world;
};

class TestSceneScript : public SceneBase {};
SCENE_SCRIPT(TestSceneScript);

}  // namespace

TEST_F(SceneControls, EveryWordDoesSomething) {
    std::string lines = "Canvas Canvas order:5\n";
    // The words come from the table itself, so one that is added there is tried here too. For Btn
    // the line would be `  ItsBtn Btn`, indented to lie below the canvas.
    for (const auto& control : GetSceneWords().controls)
        lines += "  Its" + std::string(control.word) + " " + std::string(control.word) + "\n";
    // Something for every property to change.
    lines +=
        "  Text Txt\n    A size:20 =\"a\" align:left valign:top outline:1 font:Main wraps:no shrinks:yes color:#102030 style:Gray touch:no\n"
        "  Picture @a fills:up keeps:aspect mask:rect grows:both bar:vertical input:digits picks:one\n  Button Btn hold:once\n";
    // An effect without values stands alone, one that takes a number gets :1 and one with other
    // values gets :a.
    for (const auto& effect : GetSceneWords().effects)
        lines += "  E" + std::string(effect.word) + " AnimGrp In " + std::string(effect.word) +
                 (effect.values.empty()       ? ""
                  : effect.values == "number" ? ":1"
                                              : ":a") +
                 "\n";
    TakeLog();
    Open(lines);
    for (const std::string& line : TakeLog()) EXPECT_TRUE(line.find("Test:") == line.npos) << line;
}

TEST_F(SceneControls, OneThatIsGivenUpKeepsNoPictures) {
    WriteFile(folder / "scenes/Other", "scene 10 Other\nPlain Canvas\n");
    Open("Plain Canvas\n");
    WriteFile(folder / "scenes/Late", "scene 11 Late\nPlain Canvas\n  Land Img @background/shop\n");
    world.source.isReady("Late");
    // A weak pointer holds nothing itself, so the picture lives on through the scene that
    // isReady("Late") has prepared. Asking for Other then gives Late up.
    const std::weak_ptr picture = GetPicture("background/shop");
    EXPECT_FALSE(picture.expired());
    world.source.isReady("Other");
    EXPECT_TRUE(picture.expired());
}

TEST_F(SceneControls, ElementsAreFoundByTheirPaths) {
    SceneObject& root = Open("Plain Canvas\n  Row\n    Ok Btn#4\nMoving AnimGrp In rise 0.1\n  Ok Btn\n");
    const auto* elements = root.Get<UIElementDataContainer>();
    ASSERT_TRUE(elements);
    EXPECT_EQ(elements->sceneId, 9u);
    // Plain, Moving and the two buttons; Row has no control word and is not counted.
    ASSERT_EQ(elements->data.size(), 4u);
    for (const UIElementData& element : elements->data) EXPECT_TRUE(root.Find(element.nodePath)) << element.nodePath;
    // Elements follow the order of the text, so index 1 is the button below Plain/Row.
    EXPECT_EQ(elements->data[1].uniqueId, UIElement::MakeId(9, UIElement::Type::CustomButton, 4));
    EXPECT_TRUE(root.Find(elements->data[1].nodePath)->Get<CustomButton>());
    EXPECT_TRUE(root.Get<TestSceneScript>());
}

TEST_F(SceneControls, AGroupPlaysWithWhatJoinsIt) {
    SceneObject& root = Open(
        "C Canvas\n"
        "  Panel AnimGrp  In fade 0.1, Out vanish sink 0.1, Release release\n"
        "    Glow  In fade 0.2\n"
        "    Ok Btn  In fade 0.5\n");
    SceneObject& panel = *root.Find("C/Panel");
    UIAnimationController controller(panel);
    auto play = [&](const char* group) {
        int frames = 0;
        bool ended = false;
        controller.Play(group, Owner::Nobody(), [&] { ended = true; });
        // Gives up after 100 frames, two seconds of game time, so an animation that never ends
        // makes a wrong number instead of a test that hangs.
        for (; !ended && frames < 100; ++frames) {
            world.Frame(0.02f);
            controller.Update();
        }
        return frames;
    };
    const Vector3 rest = panel.GetLocalPosition();
    // The glow's 0.2 seconds are 10 frames of 0.02. The panel's own fade would take 5 and the
    // button's 25, both outside the tolerance of 2.
    EXPECT_NEAR(play("In"), 10, 2) << "as long as the glow, which the code does not know, and not the button";
    play("Out");
    play("Release");  // pressed once more as it left
    EXPECT_EQ(panel.Get<CanvasGroup>()->alpha, 0);
    EXPECT_EQ(panel.GetLocalPosition(), rest + Vector3(0, -60));
    play("In");
    EXPECT_EQ(panel.Get<CanvasGroup>()->alpha, 1);
    EXPECT_EQ(panel.GetLocalPosition(), rest) << "also what only Out has moved comes back";
}

TEST_F(SceneControls, ControlsFindTheirParts) {
    SceneObject& root = Open(
        "C Canvas\n"
        "  Switch Tog @off 40x40\n"
        "    Mark @on fill\n"
        "  List ScrRect  300x200\n"
        "    Window  fill\n"
        "      Rows VLayout gap:4\n"
        "        Row  *x60\n"
        "    Bar  right 10x* bar:vertical\n"
        "      Handle @handle fill\n");
    EXPECT_EQ(root.Find("C/Switch")->Get<Toggle>()->mark->GetSceneObject()->name, "Mark");
    const ScrollRect& list = *root.Find("C/List")->Get<ScrollRect>();
    EXPECT_EQ(list.content->name, "Rows");
    EXPECT_TRUE(list.viewport->Get<RectMask>());
    EXPECT_EQ(list.verticalBar->handle->name, "Handle");
    world.Frame(0.02f);
    // The gap stands between rows, so a single row of 60 does not have it yet. The copy below
    // makes it 60 + 4 + 60 = 124, once a frame has laid it out.
    EXPECT_EQ(list.content->GetRect().Size(), (Vector2{300, 60}));
    list.content->GetChildren()[0]->Copy();
    world.Frame(0.02f);
    EXPECT_EQ(list.content->GetRect().Size(), (Vector2{300, 124}));
}

// What the game ships opens without a complaint.
TEST_F(SceneControls, EverySceneOpens) {
    world.source = ReadScenesFrom(ContentFolder(), SceneScripted::No);
    TakeLog();
    // Scenes have no file extension; whatever has one is passed over.
    for (const auto& file : std::filesystem::directory_iterator(ContentFolder() + "/scenes"))
        if (!file.path().has_extension()) world.OpenScene(file.path().filename());
    for (const std::string& line : TakeLog())
        EXPECT_TRUE(line.find("scenes/") == line.npos && line.find("fragments/") == line.npos) << line;
}

// Phones are up to 21:9 wide and tablets 4:3 high. Lights end softly by themselves, and stories scale what lies behind them.
TEST_F(SceneControls, PicturesThatFillAScreenFillThemAll) {
    world.source = ReadScenesFrom(ContentFolder(), SceneScripted::No);
    for (const auto& file : std::filesystem::directory_iterator(ContentFolder() + "/scenes"))
        if (!file.path().has_extension() && file.path().filename() != "Event") world.OpenScene(file.path().filename());

    std::vector<const Image*> pictures;
    for (const auto& scene : world.GetScenes())
        for (SceneObject* root : scene->GetRoots()) {
            root->ForEach<Canvas>([](Canvas& canvas) { canvas.GetSceneObject()->SetActive(true); });  // else it has no size
            root->ForEach<Image>([&](Image& image) {
                if (image.sprite && !image.sprite->name.starts_with("light/")) pictures.push_back(&image);
            });
        }
    // The first size picks the pictures that fill 1280x720 and drops the others without a word.
    // The other two, 21:9 and 4:3, then have to be filled by those that are left.
    for (const Vector2 screen : {Vector2{1280, 720}, {2520, 1080}, {2048, 1536}}) {
        GetScreen(world).size = screen;
        GetScreen(world).safeArea = {0, 0, screen.x, screen.y};
        world.Frame(0.02f);
        // A picture that fails is dropped as well, so it is reported for one size at most.
        std::erase_if(pictures, [&](const Image* image) {
            const SceneObject& object = *image->GetSceneObject();
            const Rect area = object.GetRect();
            const Vector3 from = object.GetWorldMatrix().TransformPoint({area.x, area.y, 0}),
                          to = object.GetWorldMatrix().TransformPoint({area.XMax(), area.YMax(), 0});
            // Falling short by less than one unit is allowed at each edge.
            const bool fills = from.x < 1 && from.y < 1 && to.x > screen.x - 1 && to.y > screen.y - 1;
            if (!fills && screen.x > 1280)
                ADD_FAILURE() << object.GetScene().GetName() << "/" << object.GetPath() << " ends within " << screen.x << "x" << screen.y;
            return !fills;
        });
    }
}
