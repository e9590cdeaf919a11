/*
 * Draws small scenes into a hidden window and compares single pixels, and in places the cost or
 * the number of batches, with values worked out by hand. SetUp makes a canvas whose units equal
 * the window's pixels, AddImage puts coloured rectangles on it, Draw runs one frame and At reads
 * one pixel as six hex digits. Some savings rest on what an earlier frame has shown, so those
 * tests draw twice or more before they look. Where batches are counted, PaintWorld paints the same
 * world again into a separate Batches that shows nothing.
 */
#include "engine/Window.h"
#include "engine/World.h"
#include "engine/draw/GlPainter.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/MaterialController.h"

#include <sys/resource.h>

using namespace Orvane;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

// A world on a screen of 100 by 100 pixels, and what each pixel of it shows.
struct Paint : testing::Test {
    Window window{{.width = 100, .height = 100, .hidden = true, .realTime = false}};
    World world;
    SceneObject* root = nullptr;

    void SetUp() override {
        root = &world.OpenScene("One").AddRoot("Root");
        root->Add<Canvas>().reference = {100, 100};
    }
    // The area is measured from the parent's lower left corner, since anchors and pivot are all
    // zero. A child at 20 in a parent at 50 therefore begins at 70.
    Image& AddImage(SceneObject& parent, Rect area, Color color) {
        SceneObject& object = parent.AddChild("Image");
        object.Place([&](Placement& place) {
            place.anchorMin = place.anchorMax = place.pivot = {0, 0};
            place.position = {area.x, area.y};
            place.sizeDelta = area.Size();
        });
        Image& image = object.Add<Image>();
        image.color = color;
        return image;
    }
    void Draw() { ASSERT_TRUE(window.Pump(world)); }
    // Counts y from below, while the rows of ReadPixels begin at the top with three bytes a pixel:
    // At(10, 10) is row 89, so byte (8900 + 10) * 3 = 26730. It fetches the whole picture on each
    // call.
    std::string At(int x, int y) {
        const auto pixels = static_cast<GlPainter&>(window.GetPainter()).ReadPixels();
        const uint8_t* pixel = &pixels[size_t((99 - y) * 100 + x) * 3];
        // Six digits and the closing zero need seven of the eight.
        std::array<char, 8> text{};
        std::snprintf(text.data(), text.size(), "%02x%02x%02x", pixel[0], pixel[1], pixel[2]);
        return text.data();
    }
};

}  // namespace

TEST_F(Paint, LaysLaterOverEarlierAndFadesByGroups) {
    AddImage(*root, {0, 0, 50, 50}, Red);
    Image& over = AddImage(*root, {25, 25, 50, 50}, Green);
    over.GetSceneObject()->Add<CanvasGroup>().alpha = 0.6f;
    Draw();
    EXPECT_EQ(At(10, 10), "ff0000");
    // 0.6 of green over red: 0.4 * 255 = 102 is 66 and 0.6 * 255 = 153 is 99. Over black only the
    // green part is left.
    EXPECT_EQ(At(30, 30), "669900");
    EXPECT_EQ(At(60, 60), "009900");
    EXPECT_EQ(At(90, 90), "000000");
}

TEST_F(Paint, CutsAtClipsAndMasks) {
    Image& window1 = AddImage(*root, {0, 0, 40, 40}, Red);
    window1.GetSceneObject()->Add<RectMask>();
    // Reaches from 20 to 100, but the parent's clip lets it show only up to 40.
    AddImage(*window1.GetSceneObject(), {20, 20, 80, 80}, Green);
    Image& window2 = AddImage(*root, {50, 0, 40, 40}, Red);
    // The red still shapes the mask but is not seen, so 65, 10 stays black.
    window2.GetSceneObject()->Add<Mask>().showsGraphic = false;
    Image& inner = AddImage(*window2.GetSceneObject(), {20, 0, 80, 20}, Red);
    // A mask within a mask: from 70 to 150 by itself, but only as far as 90, where the outer one
    // ends.
    inner.GetSceneObject()->Add<Mask>();
    AddImage(*inner.GetSceneObject(), {0, 0, 100, 100}, Blue);
    // Comes after the inner mask and must be cut by the outer one alone, so it shows at height 30
    // and not at 50.
    AddImage(*window2.GetSceneObject(), {0, 0, 10, 80}, Green);
    // Lies outside both masks and shows that they no longer apply once their children are drawn.
    AddImage(*root, {0, 90, 10, 10}, Blue);
    Draw();
    EXPECT_EQ(At(10, 10), "ff0000");
    EXPECT_EQ(At(30, 30), "00ff00");
    EXPECT_EQ(At(45, 45), "000000");
    EXPECT_EQ(At(65, 10), "000000");
    EXPECT_EQ(At(75, 10), "0000ff");
    EXPECT_EQ(At(75, 30), "000000");
    EXPECT_EQ(At(95, 10), "000000");
    EXPECT_EQ(At(55, 30), "00ff00");
    EXPECT_EQ(At(55, 50), "000000");
    EXPECT_EQ(At(5, 95), "0000ff");
}

TEST_F(Paint, DrawsManyThingsInFewGroupsWithoutChangingWhatLiesOnTop) {
    // Each call makes a texture of its own, so ground and mark cannot share a batch.
    auto picture = [] {
        auto sprite = std::make_shared<Sprite>();
        sprite->texture = std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255));
        sprite->area = {0, 0, 1, 1};
        return sprite;
    };
    const auto ground = picture(), mark = picture();
    for (int i = 0; i < 100; ++i) {
        const float x = float(i % 10) * 10, y = float(i / 10) * 10;
        AddImage(*root, {x, y, 10, 10}, Red).sprite = ground;
        AddImage(*root, {x + 2, y + 2, 6, 6}, Green).sprite = mark;
    }
    // Has the texture of the first group but covers marks of the second, so it may not be moved
    // down into the first.
    AddImage(*root, {5, 5, 50, 50}, Blue).sprite = ground;
    Batches count;
    Draw();
    count.Begin({100, 100});
    PaintWorld(world, count, {100, 100});
    // One for the hundred grounds, one for the hundred marks, one for the blue. Drawn strictly in
    // turn, the texture would change each time and make 201.
    EXPECT_EQ(count.GetBatches().size(), 3u);
    EXPECT_EQ(At(1, 1), "ff0000");
    EXPECT_EQ(At(3, 3), "00ff00");
    EXPECT_EQ(At(30, 30), "0000ff");
    EXPECT_EQ(At(95, 95), "00ff00");
}

// What a picture hides is not drawn, unless it lets something through.
TEST_F(Paint, SkipsWhatIsCovered) {
    auto picture = std::make_shared<Sprite>();
    picture->texture = std::make_shared<Texture>(2, 1, std::vector<uint8_t>(8, 255));
    picture->area = {0, 0, 2, 1};
    AddImage(*root, {0, 0, 100, 100}, Red);
    Image& cover = AddImage(*root, {-10, 0, 120, 100}, Green);
    cover.sprite = picture;
    AddImage(*root, {0, 0, 10, 10}, Blue);
    for (int frame = 0; frame < 2; ++frame) Draw();  // how it looks is known from the second on
    EXPECT_EQ(At(50, 50) + At(5, 5), "00ff000000ff");
    // The same cover now lets 0.4 of the red through, so what was known of the picture is no
    // longer enough to skip what lies below.
    auto& group = cover.GetSceneObject()->Add<CanvasGroup>();
    group.alpha = 0.6f;
    Draw();
    EXPECT_EQ(At(50, 50), "669900");
    group.alpha = 1;
    // Clears the four bytes of the left pixel. The cover runs from -10 to 110, so its left half,
    // up to 50, becomes transparent.
    std::fill_n(picture->texture->pixels.begin(), 4, 0);
    // The pixels were written directly, so the texture has to be told before the next frame.
    picture->texture->Changed(0, 1);
    Draw();
    // The middles of the two stretched pixels lie at 20 and 80; 15 and 85 are outside them, where
    // even smoothing would not mix the two.
    EXPECT_EQ(At(15, 50) + At(85, 50), "ff000000ff00");
}

// Of a large picture only the parts are drawn that something opaque leaves free.
TEST_F(Paint, CutsAwayWhatIsCovered) {
    const auto window = std::make_shared<Sprite>();
    window->texture = std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255));
    window->area = {0, 0, 1, 1};
    AddImage(*root, {0, 0, 100, 100}, Red);
    AddImage(*root, {40, 40, 10, 10}, Blue);
    Image& cover = AddImage(*root, {20, 20, 60, 60}, Green);
    cover.sprite = window;
    // Wholly transparent, so it may add nothing to the cost and must not count as covering
    // anything.
    AddImage(*root, {0, 0, 100, 100}, {1, 1, 1, 0});
    for (int frame = 0; frame < 2; ++frame) Draw();
    auto& painter = static_cast<Batches&>(this->window.GetPainter());
    // The red ground counts as 1 and the cover as 0.36. Cut out of the ground is only 58 by 58, as
    // one pixel is left under each edge of the cover; the blue is hidden completely and costs
    // nothing.
    EXPECT_NEAR(painter.GetCost().screens, 1 + 60 * 60 / 1e4f - 58 * 58 / 1e4f, 0.001f);
    EXPECT_EQ(At(10, 50) + At(50, 50) + At(90, 50) + At(50, 10) + At(50, 90), "ff000000ff00ff0000ff0000ff0000");
    cover.color.a = 0.6f;
    Draw();
    EXPECT_EQ(At(45, 45) + At(25, 25), "009966669900");
    // Nothing is hidden any more: 1 for the ground, 0.01 for the blue and 0.36 for the cover.
    EXPECT_NEAR(painter.GetCost().screens, 1.37f, 0.001f);
}

// The foot of what stands far away lies behind the ground.
TEST_F(Paint, CutsTheFootOfWhatACameraSees) {
    world.FindScene("One")->AddRoot("Camera").Add<Camera>();
    const auto add = [&](float y, float depth, Color color) {
        SceneObject& object = world.FindScene("One")->AddRoot("Layer");
        object.SetLocalPosition({0, y, depth});
        auto& layer = object.Add<SpriteRenderer>();
        layer.sprite = std::make_shared<Sprite>(
            Sprite{"", std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255)), {0, 0, 1, 1}, {}, {0.5f, 0.5f}, 0.01f});
        layer.color = color;
    };
    add(0, 20, Red);
    // Nearer than the red and half a layer lower, so it fills the lower half of the picture.
    add(-50, 10, Green);
    for (int frame = 0; frame < 2; ++frame) Draw();
    EXPECT_EQ(At(50, 40) + At(50, 60), "00ff00ff0000");
    // Half a screen for each layer and one row of 100 pixels where they overlap, 0.01. With the
    // red drawn whole it would be 1.5.
    EXPECT_NEAR(static_cast<Batches&>(window.GetPainter()).GetCost().screens, 1.01f, 0.001f);
}

// What lies lowest and does not change becomes one picture, until it does.
TEST_F(Paint, KeepsWhatStandsStill) {
    for (int i = 0; i < 3; ++i) AddImage(*root, {0, 0, 100, 100}, {1, 0, 0, 0.6f});
    Image& masked = AddImage(*root, {0, 0, 50, 50}, Green);
    masked.GetSceneObject()->Add<Mask>();
    AddImage(*masked.GetSceneObject(), {0, 0, 100, 100}, Blue);
    Image& moving = AddImage(*root, {0, 0, 10, 10}, Green);
    auto& painter = static_cast<Batches&>(window.GetPainter());
    float x = 50;
    auto move = [&] {
        // Moves on every frame, so this image can never be part of what stands still; after 40
        // frames x is 70.
        moving.GetSceneObject()->Place([&](Placement& place) { place.position.x = x += 0.5f; });
        Draw();
    };
    for (int frame = 0; frame < 40; ++frame) move();
    EXPECT_GT(painter.GetStill().batches, 0u);
    // Three layers of 0.6 leave 0.4 * 0.4 * 0.4 = 0.064 of the black, so red is 0.936 * 255, about
    // 239 or ef. The kept picture must give the same as drawing the layers one by one, the masked
    // blue included.
    EXPECT_EQ(At(25, 25) + At(95, 95) + At(int(x) + 5, 5), "0000ffef000000ff00");
    // Changes something inside the kept picture, which would go on showing the blue if it were
    // used again.
    masked.GetSceneObject()->SetActive(false);
    move();
    EXPECT_EQ(At(25, 25), "ef0000");
    const Batches::Cost cost = painter.GetCost();
    EXPECT_EQ(cost.bytes, 0u);
    // Three full layers and the moving 10 by 10: right after the change they are drawn singly
    // again.
    EXPECT_NEAR(cost.screens, 3.01f, 0.001f);
}

// A dialog's veil lets rest what moves for ever below it.
TEST_F(Paint, RestsBehindAVeil) {
    SceneObject& dialog = world.OpenScene("Two").AddRoot("Dialog");
    // Above the first canvas, so the veil lies over everything in the other scene.
    dialog.Add<Canvas>().order = 1;
    SceneObject& shade = dialog.AddChild("Shade");
    shade.Add<Veil>();
    Draw();
    EXPECT_TRUE(IsVeiled(*root));
    // The veil covers what is below its canvas, not itself.
    EXPECT_FALSE(IsVeiled(shade));
    shade.SetActive(false);
    // The answer is asked for after a new frame, once the veil has been switched off.
    Draw();
    EXPECT_FALSE(IsVeiled(*root));
}

TEST_F(Paint, DrawsTextsOfAnyLength) {
    SceneObject& object = root->AddChild("Terms");
    object.SetSize({90, 90});
    auto& terms = object.Add<PlainText>();
    std::string words;
    for (int i = 0; i < 5000; ++i) words += "word ";
    terms.SetText(words);
    terms.outline = 1;
    Draw();
    Batches count;
    count.Begin({100, 100});
    PaintWorld(world, count, {100, 100});
    // With a single batch the loop below would prove nothing about where the text is divided.
    ASSERT_GT(count.GetBatches().size(), 1u);  // more than one group can hold
    // A letter's rectangle takes four corners and, as two triangles, six indices. Equal numbers
    // mean that each batch refers to whole rectangles of its own.
    for (const Batches::Batch& batch : count.GetBatches()) EXPECT_EQ(batch.indices.size() / 6, batch.corners.size() / 4);
}

TEST_F(Paint, DrawsWithItsLook) {
    for (const char* name : {"Multiply", "Fill", "Dissolve", "Blur", "SoftMask"})
        AddImage(*root, {0, 90, 10, 10}, Red).look = std::make_shared<Look>(Look{.name = name, .values = {}, .mask = {}});
    Image& gray = AddImage(*root, {0, 0, 10, 10}, Green);
    gray.look = std::make_shared<Look>(Look{.name = "Gray", .values = {}, .mask = {}});
    AddImage(*root, {20, 0, 20, 10}, Red);
    // Covers the right half of the red image, so 25 shows plain red and 35 red and green added up
    // to yellow.
    AddImage(*root, {30, 0, 10, 10}, Green).look = std::make_shared<Look>(Look{.name = "Additive", .values = {}, .mask = {}});
    // The image reaches from 50 to 90 and from 0 to 40, so its middle is 70, 20, where the circle
    // is placed; 55, 5 lies far enough out to stay red.
    AddImage(*root, {50, 0, 40, 40}, Red).look =
        std::make_shared<Look>(Look{.name = "Hole", .values = {{"circle", {70, 20, 10, 0}}}, .mask = {}});
    Draw();
    // Green counts for 0.587 of the brightness: 0.587 * 255 is about 150, or 96.
    EXPECT_EQ(At(5, 5), "969696");
    EXPECT_EQ(At(25, 5), "ff0000");
    EXPECT_EQ(At(35, 5), "ffff00");
    EXPECT_EQ(At(70, 20), "000000");
    EXPECT_EQ(At(55, 5), "ff0000");
}

// Whoever moves a value sees it in the next frame.
TEST_F(Paint, TakesOverTheValuesOfItsLook) {
    const auto add = [&](float x, const char* look) -> MaterialController& {
        Image& image = AddImage(*root, {x, 0, 10, 10}, {1, 1, 1, 1});
        image.look = std::make_shared<Look>(Look{.name = look, .values = {}, .mask = {}});
        return image.GetSceneObject()->Add<MaterialController>();
    };
    MaterialController &card = add(0, "PartyCard"), &red = add(20, "RedAlpha"), &side = add(40, "SideChange"), &blur = add(60, "Blur");
    Draw();
    // Before anything is set, these three looks leave white as it is.
    EXPECT_EQ(At(5, 5) + At(45, 5) + At(65, 5), "ffffffffffffffffff");
    card["black"][0] = 1;
    red["base"] = {1, 0, 0, 1};
    red["alpha"][0] = 0.6f;
    blur["radius"][0] = 0;
    Draw();
    // Red at 0.6 over black gives 99, and a blur with radius 0 changes nothing.
    EXPECT_EQ(At(5, 5) + At(25, 5) + At(65, 5), "000000990000ffffff");
    // Nobody here has set this value; it moves by itself as frames go by.
    EXPECT_GT(side["time"][0], 0);
    // A name the look does not have is an error rather than a new value without effect.
    EXPECT_THROW(side["flame"], std::invalid_argument);
}

TEST_F(Paint, BackgroundsLieBehindTheWorld) {
    // A negative order puts this canvas behind what the camera sees; the other one keeps its order
    // and stays in front.
    root->Get<Canvas>()->order = -1;
    AddImage(*root, {0, 0, 100, 100}, Red);
    SceneObject& front = world.OpenScene("Two").AddRoot("Front");
    front.Add<Canvas>().reference = {100, 100};
    AddImage(front, {0, 0, 100, 50}, Blue);
    world.FindScene("Two")->AddRoot("Camera").Add<Camera>();
    // Large enough in view to reach across the middle on both sides of the blue's upper edge at
    // 50, so one picture shows all three layers.
    SceneObject& model = world.FindScene("Two")->AddRoot("Model");
    model.SetLocalPosition({0, 0, 10});
    auto sprite = std::make_shared<Sprite>();
    sprite->texture = std::make_shared<Texture>(4, 4, std::vector<uint8_t>(64, 255));
    sprite->area = {0, 0, 4, 4};
    auto& picture = model.Add<SpriteRenderer>();
    picture.sprite = sprite;
    picture.color = Green;
    Draw();
    EXPECT_EQ(At(50, 60), "00ff00");
    EXPECT_EQ(At(5, 95), "ff0000");
    EXPECT_EQ(At(50, 40), "0000ff");
}

// Their files are read beside the frames; a damaged one shows nothing.
TEST_F(Paint, PicturesComeWhenTheyHaveBeenRead) {
    // The length is given because the bytes contain zeros, at which a plain literal would end.
    const std::string file(
        "\x89PNG\x0d\x0a\x1a\x0a\0\0\0\x0dIHDR\0\0\0\x01\0\0\0\x01\x08\x06\0\0\0\x1f\x15\xc4\x89\0\0\0\x0dIDATx\x9c\x63\xf8\xdf\xc0\xd0\0\0\x06\x01\x02\0\x0d<\x8f)\0\0\0\0IEND\xae\x42`\x82",
        70);
    Image& image = AddImage(*root, {0, 0, 50, 100}, Color{1, 1, 1, 1});
    Image& damaged = AddImage(*root, {50, 0, 50, 100}, Color{1, 1, 1, 1});
    auto show = [](Image& place, const std::string& bytes) {
        place.sprite = std::make_shared<Sprite>(Sprite{"", Texture::DecodeLater(bytes), {0, 0, 1, 1}, {}, {}, 1});
        // Hands the texture back so that the test can wait for it while the image already holds
        // it.
        return place.sprite->texture;
    };
    Texture::readsAhead = true;
    // The second gets the same bytes cut off after 50; it must become ready as well, or the loop
    // below would not end.
    const auto texture = show(image, file), broken = show(damaged, file.substr(0, 50));
    while (!texture->IsReady() || !broken->IsReady()) std::this_thread::yield();
    // Shared by all textures, so it is put back for the tests that follow.
    Texture::readsAhead = false;
    Draw();
    EXPECT_EQ(At(25, 50) + At(75, 50), "804000000000");
    EXPECT_TRUE(texture->pixels.empty()) << "the card has them";
}

// The login page of a network may hold a drawing, and a picture of forty bytes may claim 8,000 pixels a side.
TEST(Picture, IsReadOnlyFromFilesThatCanBeOne) {
    EXPECT_FALSE(Texture::Decode(R"(<html><svg width="60" height="20"></svg>Log in to this network</html>)"));
    constexpr std::string_view Claim("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x1f\x40\0\0\x1f\x40\x08\x06\0\0\0\x06\xf1\xad\xf4\0\0\x03\xe8IDAT",
                                     41);
    auto mostKilobytes = [] {
        rusage usage{};
        getrusage(RUSAGE_SELF, &usage);
        // The highest use so far, in kilobytes on Linux. It does not fall when memory is given
        // back, so a short peak is seen too.
        return usage.ru_maxrss;
    };
    // The temporary stream closes at the end of this line, so the reset has been written before
    // the first measurement.
    std::ofstream("/proc/self/clear_refs") << 5;  // forgets what earlier tests took
    const long before = mostKilobytes();
    EXPECT_FALSE(Texture::Decode(Claim));
    // 8,000 by 8,000 pixels of four bytes are 256 million bytes, or 250,000 kilobytes. Staying
    // below 100,000 means the claim was refused before room was made and filled for it.
    EXPECT_LT(mostKilobytes() - before, 100'000) << "it was decoded first";
}
