// What can be seen of a user interface: pictures, texts, and the canvases and groups that hold them.
#pragma once

#include "engine/SceneObject.h"
#include "engine/draw/Painter.h"

namespace Orvane {

struct TextLayout;
enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// A drawing root. Its rectangle is the screen measured in its own units, of which at least `reference` are
// seen: a screen of another shape shows more at the sides, or above and below. It is scaled so that
// positions in the world are pixels of the screen, from the lower left. Canvases are drawn by `order`, then
// the scene on top last, then their place in the tree; one below another is drawn in its place there. Those
// with an order below 0 lie behind what cameras see.
class Canvas : public ComponentOf<Canvas> {
public:
    int order = 0;
    bool isVeiled = false;  // as it was last drawn
    Vector2 reference{1280, 720};

protected:
    void OnEnable() override;
    void LateUpdate() override;  // follows the size of the screen
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout}; }

private:
    Vector2 fitted;  // the screen that it was last fitted to
};

// Fades and blocks all below it together.
class CanvasGroup : public ComponentOf<CanvasGroup> {
public:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;
};

// What has a shape to draw. The shape is kept until its object moves or its `Describe` changes.
class Graphic : public Component {
public:
    Graphic() = default;
    Graphic(const Graphic& other)
        : Component(other), color(other.color), order(other.order), catchesTouches(other.catchesTouches), look(other.look) {}

    Color color;
    int order = 0;  // in the world, among what stands at one place
    bool catchesTouches = true;
    std::shared_ptr<Look> look;

    // Draws itself into its object's rectangle; `tint` carries the groups above it.
    virtual void Paint(Painter& painter, Color tint);
    virtual Vector2 GetPreferredSize() { return {}; }
    void Rebuild() { built = 0; }  // what it drew is out of date in a way that it cannot see

protected:
    // The shape, in its object's space.
    virtual void Build(std::vector<Mesh>&) {}
    // A number that differs whenever `Build` would make something else, apart from colour and size.
    virtual size_t Describe() const { return 0; }

private:
    std::vector<Mesh> meshes;  // in the world
    size_t built = 0;
};

// Changes the shape of the graphic on its object, whenever that is built anew.
class MeshModifier : public Component {
public:
    virtual void Modify(std::span<Corner> corners) = 0;
};

class Image : public ComponentOf<Image, Graphic> {
public:
    enum class Type { Simple, Sliced, Tiled, Filled };
    enum class Fill { Horizontal, Vertical, Radial };

    std::shared_ptr<const Sprite> sprite;  // none: a plain rectangle
    Type type = Type::Sliced;              // as Simple where the sprite has no borders
    Fill fill = Fill::Horizontal;
    bool fillFromEnd = false;  // from the right, from the top, against the clock
    float fillAmount = 1;
    bool keepsAspect = false;

    void SetNativeSize();
    Vector2 GetPreferredSize() override;

protected:
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;
};

class RawImage : public ComponentOf<RawImage, Graphic> {
public:
    std::shared_ptr<Texture> texture;  // none: nothing
    Rect uv{0, 0, 1, 1};

protected:
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;
};

// Catches touches and draws nothing.
class EmptyGraphic : public ComponentOf<EmptyGraphic, Graphic> {
public:
    void Paint(Painter&, Color) override {}
};

// Shared by the plain text and the rich one.
class TextGraphic : public Graphic {
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string_view newText);  // the layout around it hears of it
    std::string font;  // none: the game's own
    float size = 24;
    float lineSpacing = 1;
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wraps = true;
    bool fits = false;  // shrinks to its rectangle, down to `smallestSize`
    float smallestSize = 10;
    float outline = 0;  // width in units
    Color outlineColor = Color::Black();

    Vector2 GetPreferredSize() override;  // for the width that the rectangle has
    virtual bool IsRich() const { return false; }

    int visibleCharacters = -1;  // -1: all
    int CountCharacters();       // without the tags
    const TextLayout& LayOut();

protected:
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;

private:
    std::string text;
    std::shared_ptr<const TextLayout> layout;  // kept until the text or its room changes
    size_t laidOut = 0;
};

class PlainText : public ComponentOf<PlainText, TextGraphic> {};

// Understands <color=#RRGGBBAA>, <size=N>, <b>, <i>, <u>, <s>, <align=…>, <cspace=…>, <line-height=…> and
// their ends, <space=…>, <sprite=NAME> and <br>. Sizes are units, "120%" or "0.5em".
class TextLabel : public ComponentOf<TextLabel, TextGraphic> {
public:
    bool IsRich() const override { return true; }
};

// Darkens all that is drawn before its canvas. What moves there for ever, only to be looked at, rests meanwhile, so that
// the screen behind a dialog is drawn once.
class Veil : public ComponentOf<Veil> {};
bool IsVeiled(const SceneObject& object);

// Cuts off what is below it at its object's rectangle.
class RectMask : public ComponentOf<RectMask> {};

// Cuts off what is below it at the shape of its object's graphic.
class Mask : public ComponentOf<Mask> {
public:
    bool showsGraphic = true;
};

// A picture in the world, seen by a camera; below a canvas it is drawn there.
class SpriteRenderer : public ComponentOf<SpriteRenderer, Graphic> {
public:
    std::shared_ptr<const Sprite> sprite;
    bool flipX = false, flipY = false;

protected:
    void Build(std::vector<Mesh>& meshes) override;
    size_t Describe() const override;
};

// The active drawing roots, the first drawn first.
std::vector<Canvas*> GetCanvases(const World& world);

// Draws every camera and canvas of the world.
void PaintWorld(World& world, Painter& painter, Vector2 screenSize);

// The size of the screen in pixels, the part of it that no notch or corner hides, and how often a second
// it is to be drawn.
struct Screen {
    Vector2 size{1280, 720};
    Rect safeArea{0, 0, 1280, 720};
    int frameRate = 60;
    bool neverSleeps = false;  // else as the device is set
};
Screen& GetScreen(World& world);

// The product of the groups above an object, and whether they let it be touched.
CanvasGroup CombineGroups(const SceneObject& object);

}  // namespace Orvane
