/*
 * Gathers a frame's meshes into batches that share texture, look, view and clip, and then cuts
 * away what later drawing hides. `Begin` opens a frame; `Draw` puts a mesh into the earliest batch
 * that the order of painting allows, found with a coarse grid of covered cells. `floor` is the
 * first batch that may still take meshes, and masks, fades and the still part move it up so that
 * nothing crosses them. Numbers noted along the way tell which leading part of the picture
 * repeats. `GetCost` trims covered quads, from the last batch backwards, before it counts textures
 * and painted screens.
 */
#include "engine/draw/Batches.h"

#include "engine/draw/Looks.h"
#include "engine/ui/Fingerprint.h"

namespace Orvane {
namespace {

// Bounds the walk back in `FindOpen`, so that the cost of a draw does not grow with the number of
// batches.
constexpr size_t LongestSearch = 48;

Rect Intersect(const Rect& a, const Rect& b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.f, std::min(a.XMax(), b.XMax()) - x), std::max(0.f, std::min(a.YMax(), b.YMax()) - y)};
}

Rect Unite(const Rect& a, const Rect& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.XMax(), b.XMax()) - x, std::max(a.YMax(), b.YMax()) - y};
}

bool AreSame(const Look* a, const Look* b) {
    if (a == b) return true;
    return a && b && a->name == b->name && a->mask == b->mask && a->values == b->values;
}

}  // namespace

// Marks the cells that an area touches, as one mask of columns for all its rows. What lies off the
// screen is clamped to the outermost cells.
Covered::Cells::Cells(const Rect& area, Vector2 screen) {
    auto cell = [](float position, float size, size_t cells) {
        return size_t(std::clamp(position / size * float(cells), 0.f, float(cells - 1)));
    };
    constexpr float Touching = 0.5f;  // what lies edge to edge does not meet
    // Less than a pixel wide, the inset would put the right side before the left; the maximum
    // keeps at least one cell.
    const size_t left = cell(area.x + Touching, screen.x, Columns), right = std::max(left, cell(area.XMax() - Touching, screen.x, Columns));
    bottom = cell(area.y + Touching, screen.y, Rows);
    top = std::max(bottom, cell(area.YMax() - Touching, screen.y, Rows));
    firstWord = left / 64;
    lastWord = right / 64;
    for (size_t word = firstWord; word <= lastWord; ++word) bits[word] = ~uint64_t(0);
    // For columns 3 to 5 the first mask clears bits 0 to 2 and the second those from 6 up, which
    // leaves 0x38.
    bits[firstWord] &= ~uint64_t(0) << left % 64;
    bits[lastWord] &= ~uint64_t(0) >> (63 - right % 64);
}

bool Covered::Meets(const Cells& area) const {
    // A shared cell counts as a meeting even if the areas miss each other within it. That can cost
    // a batch, but it does not put things in the wrong order.
    uint64_t common = 0;
    for (size_t word = area.firstWord; word <= area.lastWord; ++word)
        for (size_t row = area.bottom; row <= area.top; ++row) common |= cells[word * Rows + row] & area.bits[word];
    return common != 0;
}

void Covered::Add(const Cells& area) {
    for (size_t word = area.firstWord; word <= area.lastWord; ++word)
        for (size_t row = area.bottom; row <= area.top; ++row) cells[word * Rows + row] |= area.bits[word];
}

// What lasts longer than some frames is worth a picture of its own if it saves painting a screen or more.
void Batches::FindStill() {
    constexpr size_t Enough = 10;
    constexpr float Worth = 1.5f;
    // `marks` still holds the frame just drawn and `former` the one before; `same` counts the
    // marks at the start whose numbers agree.
    const size_t same = size_t(std::ranges::mismatch(marks, former, {}, &Mark::number, &Mark::number).in1 - marks.begin());
    // A change within the still part ends it, and the watching starts over.
    if (same < stillMarks) stillMarks = steady = watched = 0;
    // Over the ten comparisons only the shortest common start counts.
    steady = watched == 0 ? same : std::min(steady, same);
    if (++watched < Enough) return;
    watched = 0;
    const auto painted = [&](size_t end) { return end > 0 ? marks[end - 1].screens : 0; };
    // With nothing still so far, a steady start that paints 2 screens passes 1.5 and becomes the
    // still part; one of 1.2 does not.
    if (painted(steady) > painted(stillMarks) + Worth) stillMarks = steady;
}

void Batches::Begin(Vector2 screenSize) {
    // Has to run before the swap, as it compares the last two frames.
    FindStill();
    std::swap(marks, former);
    marks.clear();
    formerNumber = std::exchange(number, Fingerprint(screenSize).Get());
    screens = 0;
    still = {};
    screen = screenSize;
    count = floor = firstSeen = 0;
    hasStill = false;
    clips.clear();
    masks.clear();
    drawsShape = false;
    fading = None;
    views.assign(1, {Matrix4::Orthographic(0, screen.x, 0, screen.y, -10000, 10000), {1, 1, 1, 0}});
}

void Batches::SetView(const Matrix4& worldToScreen, Color filter) {
    const View view{worldToScreen, filter};
    // Batches compare views by index, so repeating the current view must not add another, or
    // meshes that belong together would part.
    if (views.back() == view) return;
    views.push_back(view);
    Note(Fingerprint(view.worldToScreen.m, view.filter).Get());
}

// Here one thing ends and nothing is open: what follows could be drawn by itself.
void Batches::NoteEnd() {
    if (!clips.empty() || !masks.empty() || fading != None) return;
    marks.push_back({number, screens});
    if (marks.size() != stillMarks) return;
    still = {count, number};
    // Later meshes must not join the still batches, which have to be the same in the next frame.
    floor = count;
}

// On the screen, in pixels.
Rect Batches::GetBounds(std::span<const Corner> corners) const {
    const std::array<float, 16>& m = views.back().worldToScreen.m;
    // Flat means that across depends only on x, up only on y, and the divisor is the same for all
    // corners, so the extremes can be found before the transformation.
    const bool isFlat = m[3] == 0 && m[7] == 0 && m[11] == 0 && m[1] == 0 && m[4] == 0 && m[8] == 0 && m[9] == 0;
    float left = INFINITY, right = -INFINITY, bottom = INFINITY, top = -INFINITY;
    auto include = [&](float x, float y) {
        left = std::min(left, x), right = std::max(right, x);
        bottom = std::min(bottom, y), top = std::max(top, y);
    };
    if (isFlat) {  // as every canvas is: only the outermost points need to be seen from the screen
        for (const Corner& corner : corners) include(corner.position.x, corner.position.y);
        left = (m[0] * left + m[12]) / m[15], right = (m[0] * right + m[12]) / m[15];
        bottom = (m[5] * bottom + m[13]) / m[15], top = (m[5] * top + m[13]) / m[15];
        if (left > right) std::swap(left, right);  // seen from the other side
    } else {
        for (const Corner& corner : corners) {
            const Vector3& p = corner.position;
            const float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
            if (w <= 0) return {0, 0, screen.x, screen.y};  // partly behind the eye
            include((m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12]) / w, (m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13]) / w);
        }
    }
    return {(left + 1) / 2 * screen.x, (bottom + 1) / 2 * screen.y, (right - left) / 2 * screen.x, (top - bottom) / 2 * screen.y};
}

// How much of a triangle lies in an area: it is cut along each edge in turn.
static float GetAreaWithin(std::array<Vector2, 3> triangle, const Rect& area) {
    // Each of the four cuts adds at most one corner to a convex shape, so three can become seven,
    // and eight places are enough.
    std::array<Vector2, 8> shape{triangle[0], triangle[1], triangle[2]}, cut;
    size_t count = 3;
    for (int edge = 0; edge < 4; ++edge) {
        const auto inside = [&](Vector2 p) {
            return edge == 0 ? p.x - area.x : edge == 1 ? area.XMax() - p.x : edge == 2 ? p.y - area.y : area.YMax() - p.y;
        };
        size_t left = 0;
        for (size_t i = 0; i < count; ++i) {
            const Vector2 a = shape[i], b = shape[(i + 1) % count];
            const float from = inside(a), to = inside(b);
            if (from >= 0) cut[left++] = a;
            // The signed distances give the crossing: from 3 inside to 1 outside it lies at 3 / (3
            // + 1), three quarters of the way.
            if ((from >= 0) != (to >= 0)) cut[left++] = a + (b - a) * (from / (from - to));
        }
        shape = cut;
        count = left;
    }
    float twice = 0;
    for (size_t i = 0; i < count; ++i) twice += shape[i].x * shape[(i + 1) % count].y - shape[(i + 1) % count].x * shape[i].y;
    return std::abs(twice) / 2;
}

float Batches::CountScreens(std::span<const Corner> corners, std::span<const uint16_t> indices, const Matrix4& view,
                            const Rect& seen) const {
    const auto place = [&](uint16_t corner) {
        const Vector3 at = view.TransformPoint(corners[corner].position);
        return Vector2{(at.x + 1) / 2 * screen.x, (at.y + 1) / 2 * screen.y};
    };
    // Triangles that overlap count each time, since each is painted: the result may exceed 1.
    float area = 0;
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        area += GetAreaWithin({place(indices[i]), place(indices[i + 1]), place(indices[i + 2])}, seen);
    return area / (screen.x * screen.y);
}

// The first batch that can take what is drawn next, so that what follows finds room before the others too;
// `count` when there is none.
size_t Batches::FindOpen(const Batch& like, const Covered::Cells& cells, size_t cornerCount) const {
    // Everything from `floor` on has the same stencil state, which is why that is not compared
    // below.
    const size_t last = std::max(floor, count > LongestSearch ? count - LongestSearch : 0);
    size_t found = count;
    for (size_t i = count; i-- > last;) {
        const Batch& batch = batches[i];
        if (batch.texture == like.texture && batch.view == like.view && batch.clip == like.clip &&
            batch.corners.size() + cornerCount <= UINT16_MAX && AreSame(batch.look, like.look))
            found = i;
        // Checked after the match: the mesh may join a batch that it overlaps, because it is drawn
        // there after what is already in it, but it may not pass below that one.
        if (covered[i].Meets(cells)) break;  // what is drawn now must lie over it
    }
    return found;
}

size_t Batches::Add(const Batch& like) {
    if (count == batches.size()) {
        batches.emplace_back();
        covered.emplace_back();
    }
    Batch& batch = batches[count];
    // Keeps the memory of its lists.
    auto corners = std::move(batch.corners);
    auto indices = std::move(batch.indices);
    batch = like;
    batch.corners = std::move(corners);
    batch.indices = std::move(indices);
    batch.corners.assign(like.corners.begin(), like.corners.end());
    batch.indices.assign(like.indices.begin(), like.indices.end());
    covered[count].Clear();
    return count++;
}

static uint64_t GetNumber(const Mesh& mesh, const Look* look) {
    // An edition other than 0 stands for the corners, which then need not be read.
    Fingerprint number(mesh.edition, mesh.texture ? mesh.texture->GetEdition() : 0);
    if (mesh.edition == 0)
        for (const Corner& corner : mesh.corners) number.Add(corner);
    if (look) {
        number.Add(look->name);
        number.Add(look->mask ? look->mask->GetEdition() : 0);
        for (const auto& [name, value] : look->values) number.Add(name), number.Add(value);
    }
    return number.Get();
}

void Batches::Draw(const Mesh& mesh, const Look* look) {
    const auto& [texture, corners, indices, edition] = mesh;
    if (indices.empty() || std::ranges::none_of(corners, [](const Corner& corner) { return corner.color.a > 0; })) return;
    Note(GetNumber(mesh, look));
    const Rect area = GetBounds(corners);
    const Rect seen = clips.empty() ? Rect{0, 0, screen.x, screen.y} : clips.back();
    if (area.XMax() < seen.x || area.x > seen.XMax() || area.YMax() < seen.y || area.y > seen.YMax()) return;

    // What lies wholly inside a clip is drawn with what has none.
    const bool cut = area.x < seen.x || area.y < seen.y || area.XMax() > seen.XMax() || area.YMax() > seen.YMax();
    Batch like = Describe(texture.get(), look);
    if (cut && !clips.empty()) like.clip = seen;
    const Rect shown = Intersect(area, seen);
    if (fading != None) faded = faded.width > 0 ? Unite(faded, shown) : shown;
    constexpr float Small = 0.1f;  // what many small ones cost need not be known so well
    // A box of 256 x 144 pixels on 1280 x 720 is 0.04 of the screen and is counted whole; from 0.1
    // up the triangles are measured.
    const float most = shown.width * shown.height / (screen.x * screen.y);
    screens += most < Small ? most : CountScreens(corners, indices, views.back().worldToScreen, seen);

    const Covered::Cells cells(shown, screen);
    const size_t place = FindOpen(like, cells, corners.size());
    if (place == count) Add(like);
    covered[place].Add(cells);
    Batch& batch = batches[place];
    // The mesh's own indices start at 0, so after 8 corners in the batch its index 2 becomes 10.
    const auto offset = uint16_t(batch.corners.size());
    batch.corners.insert(batch.corners.end(), corners.begin(), corners.end());
    const size_t first = batch.indices.size();
    batch.indices.resize(first + indices.size());
    std::ranges::transform(indices, batch.indices.begin() + std::ptrdiff_t(first),
                           [&](uint16_t index) { return uint16_t(index + offset); });
    NoteEnd();
}

Batches::Batch Batches::Describe(const Texture* texture, const Look* look) const {
    // A shape raises the stencil even within another mask, so this is asked first; `masks` then
    // already counts the shape itself.
    const auto stencil = drawsShape ? Batch::Stencil::Raise : masks.empty() ? Batch::Stencil::Ignore : Batch::Stencil::Test;
    return {.texture = texture,
            .look = look,
            .view = views.size() - 1,
            .clip = {},
            .stencil = stencil,
            .maskDepth = uint8_t(masks.size()),
            .visible = true,
            .corners = {},
            .indices = {}};
}

// The shape of a mask has no half tones, and a picture within a picture fades with it.
void Batches::BeginFade() {
    Note(1);
    if (drawsShape || fading != None) return;
    // An empty batch marks where the separate picture starts. `floor` behind it keeps the contents
    // out of earlier batches, and `faded` collects the area that they cover.
    Batch begin = Describe(nullptr, nullptr);
    begin.picture = Batch::Picture::Begin;
    fading = Add(begin);
    faded = {};
    floor = count;
}

void Batches::EndFade(float alpha) {
    Note(Fingerprint(alpha).Get());
    if (fading == None) return;
    const size_t begin = std::exchange(fading, None);
    if (begin + 1 == count) {  // nothing was to be seen
        count = floor = begin;
        return;
    }
    batches[begin].clip = faded;
    const View before = views.back();
    // The quad is given in pixels, and `Describe` picks the newest view, so the view has to change
    // first.
    SetView(Matrix4::Orthographic(0, screen.x, 0, screen.y, -1, 1), {1, 1, 1, 0});
    Batch show = Describe(nullptr, nullptr);
    show.picture = Batch::Picture::Show;
    Mesh quad;
    // v runs against y: the lower edge of the screen reads from v = 1, and the negative height
    // leads from there towards 0 at the top.
    quad.AddQuad(faded, {faded.x / screen.x, 1 - faded.y / screen.y, faded.width / screen.x, -faded.height / screen.y}, {1, 1, 1, alpha});
    show.corners = std::move(quad.corners);
    show.indices = std::move(quad.indices);
    covered[Add(show)].Add(Covered::Cells(faded, screen));
    SetView(before.worldToScreen, before.filter);
    floor = count;
    NoteEnd();
}

void Batches::BeginClip(const Rect& screenArea) {
    Note(Fingerprint(screenArea).Get());
    // Each clip is cut by the one around it, so the last alone tells what can be seen.
    clips.push_back(clips.empty() ? Intersect(screenArea, {0, 0, screen.x, screen.y}) : Intersect(screenArea, clips.back()));
}

void Batches::EndClip() {
    Note(2);
    clips.pop_back();
    NoteEnd();
}

void Batches::BeginMaskShape() {
    Note(3);
    floor = count;
    masks.push_back({count, count});
    drawsShape = true;
}

void Batches::EndMaskShape(bool visible) {
    Note(visible ? 4 : 5);
    for (size_t i = masks.back().first; i < count; ++i) batches[i].visible = visible;
    masks.back().end = floor = count;
    drawsShape = false;
}

// Draws the shape once more, to lower again what it has raised.
void Batches::EndMask() {
    const Shape shape = masks.back();
    masks.pop_back();
    for (size_t i = shape.first; i < shape.end; ++i) {
        // A copy, because `Add` can move the list. The loop ends at `shape.end`, since `count`
        // grows with each turn.
        const Batch raised = batches[i];
        Batch& lower = batches[Add(raised)];
        lower.stencil = Batch::Stencil::Lower;
        lower.visible = false;
    }
    floor = count;
    Note(6);
    NoteEnd();
}

// Four corners that follow one another, as `Mesh::AddQuad` makes them: from the lower left, against the clock.
struct Batches::Quad {
    // An index instead of a pointer, because `AddRest` appends corners and may move them.
    uint16_t first;
    Rect area, within;  // on the screen: all of it, and what it fills at least
    Rect uv;
    bool canBeCut;
};

// From the screen's middle to its edge is 1; z is how far away it is.
static Vector3 Project(const Matrix4& view, const Vector3& at) {
    const auto& m = view.m;
    // Not yet divided by z, so that points along a line can still be mixed linearly; `FindHidden`
    // needs that.
    const auto sum = [&](size_t row) { return m[row] * at.x + m[row + 4] * at.y + m[row + 8] * at.z + m[row + 12]; };
    return {sum(0), sum(1), sum(3)};
}

static bool Contains(const Rect& area, const Rect& other) {
    constexpr float Touching = 0.01f;  // of a pixel
    return other.x >= area.x - Touching && other.y >= area.y - Touching && other.XMax() <= area.XMax() + Touching &&
           other.YMax() <= area.YMax() + Touching;
}

// At the edge of the screen there is nothing beside it.
Rect Batches::Shrink(const Rect& area, float by) const {
    // A cover from 100 to 300 shrunk by 1 spans 101 to 299, but one that starts at 0 keeps that
    // side. An infinite `by` leaves no width unless both sides lie at the screen's edges.
    const float left = area.x > 0 ? area.x + by : 0, bottom = area.y > 0 ? area.y + by : 0;
    const float right = area.XMax() < screen.x ? area.XMax() - by : screen.x, top = area.YMax() < screen.y ? area.YMax() - by : screen.y;
    return {left, bottom, std::max(0.f, right - left), std::max(0.f, top - bottom)};
}

// Whether the last triangles are a quad.
static bool EndsWithQuad(std::span<const uint16_t> indices) {
    if (indices.size() < 6) return false;
    const auto index = indices.last(6);
    return index[1] == index[0] + 1 && index[2] == index[0] + 2 && index[3] == index[0] && index[4] == index[2] && index[5] == index[0] + 3;
}

// None: a part of it lies behind the eye.
std::optional<Batches::Quad> Batches::FindQuad(const Batch& batch, uint16_t first, const Matrix4& view) const {
    const std::span<const Corner> corners = std::span(batch.corners).subspan(first, 4);
    std::array<Vector2, 4> at;
    for (size_t i = 0; i < 4; ++i) {
        const Vector3 seen = Project(view, corners[i].position);
        if (seen.z <= 0) return {};
        at[i] = (Vector2{seen.x, seen.y} * (1 / seen.z) + Vector2{1, 1}) * screen * 0.5f;
    }
    const auto between = [](float left, float bottom, float right, float top) { return Rect{left, bottom, right - left, top - bottom}; };
    const auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x, at[3].x});
    const auto [bottom, top] = std::minmax({at[0].y, at[1].y, at[2].y, at[3].y});
    const Vector2 from = corners[0].uv, to = corners[2].uv;
    // The outer box reaches to the furthest corners, the inner one to the nearest: with left
    // corners at 10 and 14, `area` begins at 10 and `within` at 14. Only a quad of one colour that
    // is neither mirrored nor turned over can be cut.
    return Quad{first, between(left, bottom, right, top),
                between(std::max(at[0].x, at[3].x), std::max(at[0].y, at[1].y), std::min(at[1].x, at[2].x), std::min(at[2].y, at[3].y)),
                between(std::min(from.x, to.x), std::min(from.y, to.y), std::max(from.x, to.x), std::max(from.y, to.y)),
                at[0].x < at[1].x && at[3].x < at[2].x && at[0].y < at[3].y && at[1].y < at[2].y &&
                    std::ranges::all_of(corners, [&](const Corner& one) { return one.color == corners[0].color; })};
}

// The part of a quad that a cover hides, as fractions of its width and height.
Rect Batches::FindHidden(std::span<const Corner> corners, const Matrix4& view, const Rect& cover) const {
    std::array<Vector3, 4> at;
    std::ranges::transform(corners, at.begin(), [&](const Corner& corner) { return Project(view, corner.position); });
    // Where the way between two points comes to this place on the screen.
    const auto find = [](const Vector3& from, const Vector3& to, auto axis, float place) {
        // Solves for the point where position / z equals `place` without dividing by z, so it
        // holds in perspective too. With -1 before and 3 after, it is a quarter of the way.
        const float before = from.*axis - place * from.z, after = to.*axis - place * to.z;
        return before >= 0 ? 0 : after <= 0 ? 1 : before / (before - after);
    };
    const auto toView = [](float place, float size) { return place / size * 2 - 1; };
    const float left = toView(cover.x, screen.x), right = toView(cover.XMax(), screen.x);
    const float low = toView(cover.y, screen.y), high = toView(cover.YMax(), screen.y);
    // The stricter of both sides is taken, so that the result lies wholly under the cover. If
    // nothing does, a size comes out zero or negative, and `AddRest` goes on to the next cover.
    const float bottom = std::max(find(at[0], at[3], &Vector3::y, low), find(at[1], at[2], &Vector3::y, low));
    const float top = std::min(find(at[0], at[3], &Vector3::y, high), find(at[1], at[2], &Vector3::y, high));
    float start = 0, end = 1;
    for (const float row : {bottom, top}) {
        const Vector3 from = at[0] + (at[3] - at[0]) * row, to = at[1] + (at[2] - at[1]) * row;
        start = std::max(start, find(from, to, &Vector3::x, left));
        end = std::min(end, find(from, to, &Vector3::x, right));
    }
    return {start, bottom, end - start, top - bottom};
}

// What the covers from this one on leave of a quad. Small gains are not worth more triangles.
void Batches::AddRest(Batch& batch, const Quad& quad, const Matrix4& view, const Rect& seen, size_t firstCover) {
    const float worth = screen.x * screen.y / 100;
    const Rect shown = Intersect(quad.area, seen);
    if (shown.width <= 0 || shown.height <= 0) return;
    for (size_t i = firstCover; i < covers.size(); ++i) {
        if (Contains(covers[i], shown)) return;
        const Rect common = Intersect(shown, covers[i]);
        // Up to eight pieces of four corners are added at once, hence the 32.
        if (!quad.canBeCut || common.width * common.height < worth || batch.corners.size() + 32 > UINT16_MAX) continue;
        // A copy, since the pieces are appended to the same list and can move it.
        const std::array<Corner, 4> whole{batch.corners[quad.first], batch.corners[quad.first + 1u], batch.corners[quad.first + 2u],
                                          batch.corners[quad.first + 3u]};
        const Rect hidden = FindHidden(whole, view, covers[i]);
        if (hidden.width <= 0 || hidden.height <= 0) continue;
        const auto cut = [&](float x, float y) {
            const auto& [origin, right, opposite, up] = whole;
            return Corner{origin.position + (right.position - origin.position) * x + (up.position - origin.position) * y,
                          origin.uv + (right.uv - origin.uv) * x + (up.uv - origin.uv) * y, origin.color};
        };
        // The pieces around it share their corners, so that no gap opens between them.
        const std::array x{0.f, hidden.x, hidden.XMax(), 1.f}, y{0.f, hidden.y, hidden.YMax(), 1.f};
        // Of the nine fields the middle one is hidden, and those without any size are left out. A
        // cover over the left half gives x of 0, 0, 0.5, 1 and y of 0, 0, 1, 1, so only the field
        // on the right remains.
        constexpr float Nothing = 1e-6f;
        for (size_t row = 0; row < 3; ++row)
            for (size_t column = 0; column < 3; ++column) {
                if ((row == 1 && column == 1) || x[column + 1] - x[column] < Nothing || y[row + 1] - y[row] < Nothing) continue;
                const auto first = uint16_t(batch.corners.size());
                batch.corners.insert(batch.corners.end(), {cut(x[column], y[row]), cut(x[column + 1], y[row]),
                                                           cut(x[column + 1], y[row + 1]), cut(x[column], y[row + 1])});
                // The covers up to this one have been dealt with, so a piece is held only against
                // those after it.
                if (const auto piece = FindQuad(batch, first, view)) AddRest(batch, *piece, view, seen, i + 1);
            }
        return;
    }
    // Written backwards, as `rest` is turned round at the end: read in reverse this is 0 1 2, 0 2
    // 3.
    for (int corner : {3, 2, 0, 2, 1, 0}) rest.push_back(uint16_t(quad.first + corner));
}

void Batches::HideCovered(Batch& batch, bool mayCover) {
    const Matrix4& view = GetView(batch).worldToScreen;
    const Rect seen = batch.clip.value_or(Rect{0, 0, screen.x, screen.y});
    const float large = screen.x * screen.y / 50;
    if (covers.empty() && !mayCover) return;
    rest.clear();
    // Goes from the last triangle to the first, so that a quad can hide earlier ones of its own
    // batch.
    for (size_t end = batch.indices.size(); end > 0;) {
        const auto quad = EndsWithQuad(std::span(batch.indices).first(end)) ? FindQuad(batch, batch.indices[end - 6], view) : std::nullopt;
        if (!quad) {
            for (int i = 0; i < 3; ++i) rest.push_back(batch.indices[--end]);
            continue;
        }
        end -= 6;
        AddRest(batch, *quad, view, seen, 0);
        const Rect cover = Intersect(quad->within, seen);
        if (!mayCover || quad->within.width <= 0 || quad->within.height <= 0 || cover.width * cover.height < large) continue;
        const bool isOpaque =
            std::ranges::all_of(std::span(batch.corners).subspan(quad->first, 4), [](const Corner& corner) { return corner.color.a >= 1; });
        if (!isOpaque || (batch.texture && !IsOpaque(*batch.texture, quad->uv))) continue;
        if (Contains(cover, {0, 0, screen.x, screen.y})) {
            // Everything drawn before is out of sight: the break drops the earlier triangles of
            // this batch, and the raised `firstSeen` ends the outer walk.
            firstSeen = size_t(&batch - batches.data());
            break;
        }
        covers.push_back(Shrink(cover, 1));  // where smaller copies are drawn, something may shine through along the edge
    }
    batch.indices.assign(rest.rbegin(), rest.rend());
}

// So far beside itself a look sees what has been drawn before it, in pixels.
static float GetReach(const Look& look) {
    if (!FindLookCode(look.name).seesScreen) return 0;
    constexpr float Bloom = 56;
    return look.values.contains("blur") || look.values.contains("shafts") ? INFINITY : Bloom;
}

void Batches::HideCovered() {
    covers.clear();
    bool isFading = false;
    for (size_t i = count; i-- > firstSeen;) {
        Batch& batch = batches[i];
        if (i + 1 == still.batches) covers.clear();  // it stays whole, whatever moves before it
        if (batch.picture != Batch::Picture::None) {
            // The walk goes backwards, so a fade is entered at Show and left at Begin. What lies
            // within can be hidden but hides nothing, as it may end up half transparent.
            isFading = batch.picture == Batch::Picture::Show;
            continue;
        }
        const Look* look = batch.look;
        const bool isPlain = !look || (look->name == "Figure" && look->values.empty());
        // Shapes of masks stay whole, because what raises the stencil has to match what lowers it.
        // Masked batches can be trimmed but do not cover, since the mask may cut them.
        if (batch.stencil == Batch::Stencil::Ignore || batch.stencil == Batch::Stencil::Test)
            HideCovered(batch, isPlain && !isFading && batch.stencil == Batch::Stencil::Ignore);
        // A visible pixel beside a cover may take in what lies beneath it, up to this distance, so
        // that much must still be drawn.
        if (const float reach = look ? GetReach(*look) : 0; reach > 0)
            for (Rect& cover : covers) cover = Shrink(cover, reach);
    }
}

Batches::Cost Batches::GetCost() {
    // Comes first, so that only what is left after trimming is counted.
    HideCovered();
    Cost cost{.screens = hasStill ? 1.f : 0.f};
    std::set<const Texture*> pictures;
    for (size_t i = firstSeen; i < count; ++i) {
        const Batch& batch = batches[i];
        if (batch.indices.empty()) continue;
        for (const Texture* picture : batch.GetTextures())
            if (picture && pictures.insert(picture).second)
                cost.bytes += size_t(picture->width) * size_t(picture->height) * size_t(picture->channels);
        // Batches of the still part are not painted anew; the 1 at the start stands for showing
        // their picture. Their textures have been counted all the same.
        if (batch.picture == Batch::Picture::Begin || (hasStill && i < still.batches)) continue;
        const Rect seen = batch.clip.value_or(Rect{0, 0, screen.x, screen.y});
        cost.screens += CountScreens(batch.corners, batch.indices, GetView(batch).worldToScreen, seen);
    }
    return cost;
}

}  // namespace Orvane
