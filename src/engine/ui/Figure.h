// Figures: drawings in parts that hang on one another, as tools/pictures makes them. content/pictures/README.md
// has the words of their texts.
#pragma once

#include "engine/ui/Graphics.h"

namespace Orvane {

struct Figure {
    struct Part {
        std::string name;
        int parent = -1;  // an earlier or later part; -1: the figure itself
        Vector3 joint;    // from the parent's
        float lean = 0, stretch = 1;  // of what lies: the ground of a stage
        float spin = 0;               // of what turns by itself: degrees in a second
        std::vector<std::shared_ptr<const Sprite>> looks;  // the usual one first; each bears its look's name
    };
    // A point by which others find their way: where blows land, where the damage is shown.
    struct Mark {
        std::string name, part;  // no part: the figure itself
        Vector3 position;
        float radius = 0;
    };
    std::string kind;  // whose motions it knows
    float radius = 0;
    // Of a stage: what its light makes of grey, and what flies through its air.
    Color light{0.5f, 0.5f, 0.5f, 1};
    std::string air;
    // Light along its edge, so wide in units of the world. Most have none.
    struct Outline {
        Color color;
        float width = 0;
    } outline;
    std::vector<Part> parts;  // the rearmost first
    std::vector<Mark> marks;
    std::vector<std::vector<std::string>> pieces;  // what breaks off: the parts of each

    const Mark* FindMark(std::string_view name) const;
};

// Throws std::runtime_error with the damaged line.
Figure ReadFigure(const std::string& text, std::shared_ptr<Texture> sheet);

// Those that ship with the client; none: there is none of this name.
std::shared_ptr<const Figure> GetFigure(std::string_view name);

// Makes an object of every part below `parent`, named after it, and what draws them together.
void AddFigure(SceneObject& parent, const Figure& figure);

// One part: turn and move its object, or hide it.
class FigurePart : public ComponentOf<FigurePart> {
public:
    std::vector<std::shared_ptr<const Sprite>> looks;
    size_t look = 0, usual = 0;
    bool spins = false;  // by itself, or with what it hangs on
    void Show(std::string_view name);  // "" or a look that it lacks: the usual one
};

// Draws the parts below it as one, so that other things stand before or behind all of them and it fades as
// a whole. Its look is "Figure" unless it is given another.
class FigureGraphic : public ComponentOf<FigureGraphic, Graphic> {
public:
    std::vector<Ref<FigurePart>> parts;  // the rearmost first
    Figure::Outline outline;             // seen while it looks as usual

    void Paint(Painter& painter, Color tint) override;

protected:
    void OnCopied(const CopyMap& map) override;

private:
    // What spins has meshes of its own, so that the others stay as they are.
    struct Piece {
        Mesh mesh;  // in the world
        size_t built = 0;
    };
    void PaintOutline(Painter& painter);
    static void Build(Piece& piece, std::span<const Ref<FigurePart>> parts, Color shown);
    std::vector<Piece> pieces;
    std::shared_ptr<const Look> outlineLook;
};

}  // namespace Orvane
