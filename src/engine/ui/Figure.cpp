/*
 * Turns the text of a figure into a tree of objects and draws that tree as one picture. GetFigure
 * loads text and sheet by name, ReadFigure makes a Figure of them, and AddFigure builds an object
 * for each part, with a FigureGraphic on the parent that draws them from the rearmost. Painting
 * splits the parts into runs that spin and runs that do not; each run keeps a mesh that Build
 * makes anew when a part of it has moved, changed its look or been hidden. The later steps rely on
 * what ReadFigure refuses: circles of parents, empty areas, a unit of 0.
 */
#include "engine/ui/Figure.h"

#include "engine/Files.h"
#include "engine/Resources.h"
#include "engine/Words.h"
#include "engine/World.h"
#include "engine/ui/Fingerprint.h"

namespace Orvane {
namespace {

// Turns its object at a steady rate.
class Rotator : public ComponentOf<Rotator> {
public:
    explicit Rotator(float speed) : speed(speed) {}

protected:
    // While veiled it leaves its object alone, so the mesh drawn from it stays valid; afterwards
    // it goes on from the angle at which it rested.
    void Update() override {
        if (IsVeiled(*GetSceneObject())) return;
        // The remainder keeps the angle small, so that a float stays exact however long it turns:
        // 350 and a step of 45 give 35. A negative speed keeps its sign.
        angle = std::fmod(angle + speed * GetWorld().deltaTime, 360.f);
        GetSceneObject()->SetLocalRotation(Quaternion::FromEuler({0, 0, angle}));
    }
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    float speed, angle = 0;
};

}  // namespace

// The first of that name, or nullptr. The pointer leads into `marks`, so it holds only while the
// figure lives and its marks stay as they are.
const Figure::Mark* Figure::FindMark(std::string_view name) const {
    const auto found = std::ranges::find(marks, name, &Mark::name);
    return found == marks.end() ? nullptr : &*found;
}

// Goes line by line; whatever cannot be read sets the fail bit of `words`, which the end of the
// loop turns into the exception. Parents are kept by name until all parts are known, since a part
// may hang on a later one. `sheet` must not be null once there is a look.
Figure ReadFigure(const std::string& text, std::shared_ptr<Texture> sheet) {
    Figure figure;
    float unit = 1;
    std::vector<std::string> parents;
    const auto plain = [](std::string name) { return name == "-" ? std::string() : name; };
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string word, name, part;
        if (!(words >> word)) continue;
        if (word == "figure") {
            words >> figure.kind;
        } else if (word == "unit") {
            // Counts for the looks that follow it; those already read keep the unit they were made
            // with.
            words >> unit;
        } else if (word == "radius") {
            words >> figure.radius;
        } else if (word == "light") {
            words >> figure.light.r >> figure.light.g >> figure.light.b;
        } else if (word == "outline") {
            // Six lowercase hexadecimal digits and then the width; capitals are refused.
            const bool isColor =
                words >> name >> figure.outline.width && name.size() == 6 && name.find_first_not_of("0123456789abcdef") == name.npos;
            if (isColor) figure.outline.color = ToColor(name);
            else words.setstate(std::ios::failbit);
        } else if (word == "air") {
            words >> figure.air;
        } else if (word == "part") {
            Figure::Part made;
            words >> made.name >> part >> made.joint.x >> made.joint.y;
            // Remembers whether the four required words were there, before the optional ones below
            // can set the fail bit.
            const bool isWhole = bool(words);
            // The depth, how far it leans back, and how much it is stretched upwards.
            for (float* rest : {&made.joint.z, &made.lean, &made.stretch})
                if (float value; words && words >> value) *rest = value;
            // Running out of words among the optional three is no error, and the rest keep their
            // defaults. A word there that is no number stops before the end of the line, so the
            // failure stays and the line is refused.
            if (isWhole && words.eof()) words.clear();
            figure.parts.push_back(std::move(made));
            parents.push_back(plain(part));
        } else if (word == "look" && !figure.parts.empty()) {
            // Its area on the sheet from the upper left, and the joint's place in the area, likewise.
            Rect area;
            Vector2 joint;
            words >> name >> area.x >> area.y >> area.width >> area.height >> joint.x >> joint.y;
            // An area must have a size and lie wholly on the sheet. The size also matters for the
            // joint, which is divided by it below.
            if (words && (area.width <= 0 || area.height <= 0 || area.x < 0 || area.y < 0 || area.XMax() > float(sheet->width) ||
                          area.YMax() > float(sheet->height)))
                words.setstate(std::ios::failbit);
            // The text counts from the top, sprites from the bottom: on a sheet 256 high, an area
            // at y 10 with height 40 comes to lie at 206. The joint turns over likewise: 10 of 40
            // from the top becomes 0.75.
            area.y = float(sheet->height) - area.YMax();
            figure.parts.back().looks.push_back(
                std::make_shared<Sprite>(Sprite{plain(name), sheet, area, {}, {joint.x / area.width, 1 - joint.y / area.height}, unit}));
        } else if (word == "spin" && !figure.parts.empty()) {
            words >> figure.parts.back().spin;
        } else if (word == "mark") {
            Figure::Mark mark;
            words >> mark.name >> part >> mark.position.x >> mark.position.y;
            mark.part = plain(part);
            // The radius may be left out and is 0 then; a missing position has failed before and
            // stays an error.
            if (words && !(words >> mark.radius)) words.clear(), mark.radius = 0;
            figure.marks.push_back(mark);
        } else if (word == "piece") {
            // Takes all words that are left. Reading up to the end sets the fail bit, which has to
            // be cleared or the check below would refuse the line.
            figure.pieces.emplace_back(std::istream_iterator<std::string>(words), std::istream_iterator<std::string>());
            words.clear();
        } else {
            // Unknown words end here, and so do "look" and "spin" before the first part.
            words.setstate(std::ios::failbit);
        }
        if (!words || unit <= 0) throw std::runtime_error("Breakage Data: a figure has the line " + line);
    }
    // `parents` has one entry for each part, in the same order. Where two parts share a name, the
    // first one is the parent.
    for (size_t i = 0; i < parents.size(); ++i) {
        if (parents[i].empty()) continue;
        const auto parent = std::ranges::find(figure.parts, parents[i], &Figure::Part::name);
        if (parent == figure.parts.end()) throw std::runtime_error("Breakage Data: a figure lacks the part " + parents[i]);
        figure.parts[i].parent = int(parent - figure.parts.begin());
    }
    // Parts that hang on one another in a circle would hang on nothing.
    for (size_t i = 0; i < figure.parts.size(); ++i) {
        // A way up without a circle meets each part at most once, so among 3 parts a fourth step
        // proves a circle. AddFigure climbs the same way without counting.
        size_t steps = 0;
        for (int at = int(i); at >= 0; at = figure.parts[size_t(at)].parent)
            if (++steps > figure.parts.size())
                throw std::runtime_error("Breakage Data: a figure's part " + figure.parts[i].name + " hangs on itself");
    }
    return figure;
}

// Holds figures weakly: one is shared as long as somebody keeps it, and read again after that. A
// name without text or sheet gives nullptr and is tried again at the next call; a damaged text
// throws.
std::shared_ptr<const Figure> GetFigure(std::string_view name) {
    static std::map<std::string, std::weak_ptr<const Figure>, std::less<>> known;
    std::weak_ptr<const Figure>& kept = known[std::string(name)];
    if (auto figure = kept.lock()) return figure;
    const std::string path = "picture/figure/" + std::string(name);
    const auto text = Resources::Load(path + ".txt");
    auto sheet = text ? Texture::ReadLater(JoinPath(Resources::Root(), path + ".png")) : nullptr;
    if (!sheet) return nullptr;
    auto figure = std::make_shared<const Figure>(ReadFigure(*text, std::move(sheet)));
    kept = figure;
    return figure;
}

void AddFigure(SceneObject& parent, const Figure& figure) {
    auto& graphic = parent.Add<FigureGraphic>();
    graphic.outline = figure.outline;
    std::vector<SceneObject*> objects;
    // All objects come first, so that the second pass can hang a part on a later one; the indices
    // are those of `figure.parts`.
    for (const Figure::Part& part : figure.parts) objects.push_back(&parent.AddChild(part.name));
    for (size_t i = 0; i < objects.size(); ++i) {
        const Figure::Part& part = figure.parts[i];
        if (part.parent >= 0) objects[i]->SetParent(objects[size_t(part.parent)], false);
        objects[i]->Place([&](Placement& place) {
            place.position = part.joint;
            place.rotation = Quaternion::FromEuler({part.lean, 0, 0});
            place.scale.y = part.stretch;
        });
        if (part.spin != 0) objects[i]->Add<Rotator>(part.spin);
        // A part without looks only carries others. As it gets no FigurePart, Build can count on
        // at least one look in each.
        if (part.looks.empty()) continue;
        auto& drawn = objects[i]->Add<FigurePart>();
        drawn.looks = part.looks;
        // Climbs from the part itself: a blade without a spin of its own still spins if the wheel
        // it hangs on does.
        for (int at = int(i); at >= 0 && !drawn.spins; at = figure.parts[size_t(at)].parent)
            drawn.spins = figure.parts[size_t(at)].spin != 0;
        graphic.parts.push_back(&drawn);
    }
}

void FigurePart::Show(std::string_view name) {
    // The empty name is caught first, because a look written as "-" bears an empty name too and
    // could be found instead of the usual one.
    const auto found =
        name.empty() ? looks.end() : std::ranges::find(looks, name, [](const auto& one) { return std::string_view(one->name); });
    look = found == looks.end() ? usual : size_t(found - looks.begin());
}

// The copied references still mean the parts of the original until the map leads them to the
// copies.
void FigureGraphic::OnCopied(const CopyMap& map) {
    for (Ref<FigurePart>& part : parts) map.Follow(part);
}

void FigureGraphic::Build(Piece& piece, std::span<const Ref<FigurePart>> parts, Color shown) {
    Fingerprint now(shown);
    // A hidden part counts as 0, so hiding or showing it changes the number as well.
    for (const Ref<FigurePart>& part : parts)
        if (part && part->IsActive()) now.Add(part->GetSceneObject()->GetMoves()), now.Add(part->look);
        else now.Add(0);
    // The new number is stored at once. Get never answers 0, so a fresh piece is always built.
    if (std::exchange(piece.built, now.Get()) == now.Get()) return;
    Mesh& mesh = piece.mesh = {};
    for (const Ref<FigurePart>& part : parts) {
        if (!part || !part->IsActive()) continue;
        const Sprite& sprite = *part->looks[part->look];
        const Vector2 size = sprite.area.Size() * (1 / sprite.pixelsPerUnit);
        const size_t first = mesh.corners.size();
        // One mesh has one texture, which suffices since ReadFigure cuts all looks of a figure
        // from the same sheet.
        mesh.texture = sprite.texture;
        // Puts the joint at the origin, about which the object turns: 100 pixels at 50 to the unit
        // are 2 wide, and a pivot of 0.25 starts the quad at -0.5.
        mesh.AddQuad({-sprite.pivot.x * size.x, -sprite.pivot.y * size.y, size.x, size.y}, sprite.GetUv(), shown);
        const Matrix4& place = part->GetSceneObject()->GetWorldMatrix();
        // Only the corners just added; the earlier ones are in the world already.
        for (Corner& corner : std::span(mesh.corners).subspan(first)) corner.position = place.TransformPoint(corner.position);
    }
    mesh.SetComplete();
}

// Its shape, a little to each side.
void FigureGraphic::PaintOutline(Painter& painter) {
    // Made at the first painting and then kept, so the colour has to be set before that.
    if (const Color& light = outline.color; !outlineLook)
        outlineLook = std::make_shared<Look>(Look{"Fill", {{"color", {light.r, light.g, light.b, 1}}}, nullptr});
    constexpr int Ways = 8;
    const Matrix4& world = GetSceneObject()->GetWorldMatrix();
    const Vector3 right = world.TransformVector({1, 0, 0}), up = world.TransformVector({0, 1, 0});
    // Divides by the object's scale, so that the width holds in the world: at scale 2 a width of
    // 0.1 gives 0.05, and 0.05 times a vector 2 long is 0.1 again.
    const float across = outline.width / right.Length(), along = outline.width / up.Length();
    for (const Piece& piece : pieces)
        for (int i = 0; i < Ways; ++i) {
            const float angle = float(i) * 6.2831853f / Ways;
            const Vector3 aside = right * (across * std::cos(angle)) + up * (along * std::sin(angle));
            // Works on a copy, since the piece's own mesh is kept for later frames.
            Mesh shape{piece.mesh.texture, piece.mesh.corners, piece.mesh.indices, 0};
            for (Corner& corner : shape.corners) corner.position += aside, corner.color = {1, 1, 1, 1};
            painter.Draw(shape, outlineLook.get());
        }
}

void FigureGraphic::Paint(Painter& painter, Color tint) {
    Color shown = color * tint;
    // Takes the alpha out of the colour: the meshes are opaque, overlapping parts do not show
    // through one another, and fading alone builds nothing anew. The fade is laid over the whole
    // at the end.
    const float alpha = std::exchange(shown.a, 1.f);
    if (alpha <= 0) return;
    static const Look usual{"Figure", {}, nullptr};
    if (alpha < 1) painter.BeginFade();
    size_t count = 0;
    for (auto first = parts.begin(); first != parts.end();) {
        const auto spins = [](const Ref<FigurePart>& part) { return part && part->spins; };
        // Ends the run at the first part that differs in spinning. Still, still, spinning, still
        // makes three runs of 2, 1 and 1, which keeps the order from the rearmost.
        const auto end = std::ranges::find(first, parts.end(), !spins(*first), spins);
        if (count == pieces.size()) pieces.emplace_back();
        Build(pieces[count++], {first, end}, shown);
        first = end;
    }
    // Comes after the building, whose meshes it copies, and before the pieces, which cover all of
    // it but the rim.
    if (outline.width > 0 && !look) PaintOutline(painter);
    for (const Piece& piece : std::span(pieces).first(count)) painter.Draw(piece.mesh, look ? look.get() : &usual);
    if (alpha < 1) painter.EndFade(alpha);
}

}  // namespace Orvane
