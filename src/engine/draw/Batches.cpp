#include "engine/draw/Batches.h"

#include "engine/ui/Fingerprint.h"

namespace Orvane {
namespace {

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

Covered::Cells::Cells(const Rect& area, Vector2 screen) {
    auto cell = [](float position, float size, size_t cells) {
        return size_t(std::clamp(position / size * float(cells), 0.f, float(cells - 1)));
    };
    constexpr float Touching = 0.5f;  // what lies edge to edge does not meet
    const size_t left = cell(area.x + Touching, screen.x, Columns), right = std::max(left, cell(area.XMax() - Touching, screen.x, Columns));
    bottom = cell(area.y + Touching, screen.y, Rows);
    top = std::max(bottom, cell(area.YMax() - Touching, screen.y, Rows));
    firstWord = left / 64;
    lastWord = right / 64;
    for (size_t word = firstWord; word <= lastWord; ++word) bits[word] = ~uint64_t(0);
    bits[firstWord] &= ~uint64_t(0) << left % 64;
    bits[lastWord] &= ~uint64_t(0) >> (63 - right % 64);
}

bool Covered::Meets(const Cells& area) const {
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
    const size_t same = size_t(std::ranges::mismatch(marks, former, {}, &Mark::number, &Mark::number).in1 - marks.begin());
    if (same < stillMarks) stillMarks = steady = watched = 0;
    steady = watched == 0 ? same : std::min(steady, same);
    if (++watched < Enough) return;
    watched = 0;
    const auto painted = [&](size_t end) { return end > 0 ? marks[end - 1].screens : 0; };
    if (painted(steady) > painted(stillMarks) + Worth) stillMarks = steady;
}

void Batches::Begin(Vector2 screenSize) {
    FindStill();
    std::swap(marks, former);
    marks.clear();
    formerNumber = std::exchange(number, Fingerprint(screenSize).Get());
    screens = 0;
    still = {};
    screen = screenSize;
    count = floor = 0;
    clips.clear();
    masks.clear();
    drawsShape = false;
    fading = None;
    views.assign(1, {Matrix4::Orthographic(0, screen.x, 0, screen.y, -10000, 10000), {1, 1, 1, 0}});
}

void Batches::SetView(const Matrix4& worldToScreen, Color filter) {
    const View view{worldToScreen, filter};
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
    floor = count;
}

// On the screen, in pixels.
Rect Batches::GetBounds(std::span<const Corner> corners) const {
    const std::array<float, 16>& m = views.back().worldToScreen.m;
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
            if ((from >= 0) != (to >= 0)) cut[left++] = a + (b - a) * (from / (from - to));
        }
        shape = cut;
        count = left;
    }
    float twice = 0;
    for (size_t i = 0; i < count; ++i) twice += shape[i].x * shape[(i + 1) % count].y - shape[(i + 1) % count].x * shape[i].y;
    return std::abs(twice) / 2;
}

float Batches::CountScreens(std::span<const Corner> corners, std::span<const uint16_t> indices, const Matrix4& view, const Rect& seen) const {
    const auto place = [&](uint16_t corner) {
        const Vector3 at = view.TransformPoint(corners[corner].position);
        return Vector2{(at.x + 1) / 2 * screen.x, (at.y + 1) / 2 * screen.y};
    };
    float area = 0;
    for (size_t i = 0; i + 2 < indices.size(); i += 3) area += GetAreaWithin({place(indices[i]), place(indices[i + 1]), place(indices[i + 2])}, seen);
    return area / (screen.x * screen.y);
}

// The first batch that can take what is drawn next, so that what follows finds room before the others too;
// `count` when there is none.
size_t Batches::FindOpen(const Batch& like, const Covered::Cells& cells, size_t cornerCount) const {
    const size_t last = std::max(floor, count > LongestSearch ? count - LongestSearch : 0);
    size_t found = count;
    for (size_t i = count; i-- > last;) {
        const Batch& batch = batches[i];
        if (batch.texture == like.texture && batch.view == like.view && batch.clip == like.clip &&
            batch.corners.size() + cornerCount <= UINT16_MAX && AreSame(batch.look, like.look))
            found = i;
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
    if (corners.empty() || indices.empty()) return;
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
    const float most = shown.width * shown.height / (screen.x * screen.y);
    screens += most < Small ? most : CountScreens(corners, indices, views.back().worldToScreen, seen);

    const Covered::Cells cells(shown, screen);
    const size_t place = FindOpen(like, cells, corners.size());
    if (place == count) Add(like);
    covered[place].Add(cells);
    Batch& batch = batches[place];
    const auto offset = uint16_t(batch.corners.size());
    batch.corners.insert(batch.corners.end(), corners.begin(), corners.end());
    const size_t first = batch.indices.size();
    batch.indices.resize(first + indices.size());
    std::ranges::transform(indices, batch.indices.begin() + std::ptrdiff_t(first), [&](uint16_t index) { return uint16_t(index + offset); });
    NoteEnd();
}

Batches::Batch Batches::Describe(const Texture* texture, const Look* look) const {
    const auto stencil = drawsShape ? Batch::Stencil::Raise : masks.empty() ? Batch::Stencil::Ignore : Batch::Stencil::Test;
    return {.texture = texture, .look = look, .view = views.size() - 1, .clip = {}, .stencil = stencil,
            .maskDepth = uint8_t(masks.size()), .visible = true, .corners = {}, .indices = {}};
}

// The shape of a mask has no half tones, and a picture within a picture fades with it.
void Batches::BeginFade() {
    Note(1);
    if (drawsShape || fading != None) return;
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
    SetView(Matrix4::Orthographic(0, screen.x, 0, screen.y, -1, 1), {1, 1, 1, 0});
    Batch show = Describe(nullptr, nullptr);
    show.picture = Batch::Picture::Show;
    Mesh quad;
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
        const Batch raised = batches[i];
        Batch& lower = batches[Add(raised)];
        lower.stencil = Batch::Stencil::Lower;
        lower.visible = false;
    }
    floor = count;
    Note(6);
    NoteEnd();
}

Batches::Cost Batches::GetCost() const {
    Cost cost;
    std::set<const Texture*> pictures;
    for (const Batch& batch : GetBatches()) {
        for (const Texture* picture : batch.GetTextures())
            if (picture && pictures.insert(picture).second) cost.bytes += size_t(picture->width) * size_t(picture->height) * size_t(picture->channels);
        if (batch.picture == Batch::Picture::Begin) continue;
        const Rect seen = batch.clip.value_or(Rect{0, 0, screen.x, screen.y});
        cost.screens += CountScreens(batch.corners, batch.indices, GetView(batch).worldToScreen, seen);
    }
    return cost;
}

}  // namespace Orvane
