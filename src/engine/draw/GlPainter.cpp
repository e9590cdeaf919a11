/*
 * Draws the groups that Batches has gathered with OpenGL ES 2. End runs a frame: it may leave the
 * screen as it is, otherwise it frees old pictures, hides what is covered and takes the batches in
 * order, where Use sets program, pictures, clip and stencil and Submit sends the triangles.
 * Textures are uploaded when first bound and again where they have changed; what the context has
 * to delete is collected in the Card, which textures refer to weakly. The lowest batches, once
 * they stay the same, are kept as one picture and shown instead of being drawn. Colours are
 * multiplied by their alpha throughout, which the shaders and the blending both rely on.
 */
#include "engine/draw/GlPainter.h"

#include <GLES2/gl2.h>

#include "engine/draw/Looks.h"

namespace Orvane {
namespace {

// Pictures are uploaded with their top row first, so uv is turned over here. The tint is
// multiplied by its alpha to suit the blending.
constexpr const char* VertexCode = R"(
attribute vec3 aPosition;
attribute vec2 aUv;
attribute vec4 aColor;
uniform mat4 view;
varying vec2 uv;
varying vec2 place;
varying vec4 tint;
void main() {
    uv = vec2(aUv.x, 1.0 - aUv.y);
    place = aPosition.xy;
    tint = vec4(aColor.rgb * aColor.a, aColor.a);
    gl_Position = view * vec4(aPosition, 1.0);
})";

// Which of a look's values differ from what is usual, a bit for each, and above them what concerns all looks.
constexpr uint32_t IsWritten = 1u << 29, IsFiltered = 1u << 30, IsMaskShape = 1u << 31;

// What is as usual stands in the code as a constant, so that what it would switch on costs nothing.
std::string FragmentCode(const LookCode& look, uint32_t differs) {
    std::string code = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec2 uv;
varying vec2 place;
varying vec4 tint;
uniform sampler2D picture;
uniform sampler2D mask;
uniform vec2 pixel;
uniform vec4 filter;
float brightness(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }
// Clouds of all values between 0 and 1.
float speck(vec2 at) { return fract(sin(dot(at, vec2(12.99, 78.23))) * 4375.85); }
float cloud(vec2 at) {
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, fract(at));
    return mix(mix(speck(cell), speck(cell + vec2(1.0, 0.0)), part.x),
               mix(speck(cell + vec2(0.0, 1.0)), speck(cell + vec2(1.0, 1.0)), part.x), part.y);
}
vec4 masked(vec2 at) { return texture2D(mask, vec2(at.x, 1.0 - at.y)); }
)";
    for (size_t i = 0; i < look.values.size(); ++i) {
        const auto& [name, usual] = look.values[i];
        // An unset bit gives a line such as `const vec4 name = vec4(1.000000, 0.000000, ...);`, a
        // set one a uniform. A look can have at most 29 values, since the flags begin at bit 29.
        const bool isConstant = !(differs >> i & 1);
        code += std::string(isConstant ? "const" : "uniform") + " vec4 " + name;
        for (size_t part = 0; isConstant && part < usual.size(); ++part)
            code += (part == 0 ? " = vec4(" : ", ") + std::to_string(usual[part]);
        code += isConstant ? ");\n" : ";\n";
    }
    code += "void main() {\nvec4 texel = texture2D(picture, uv);\nvec4 result;\n";
    if (differs & IsWritten) code += "texel = texel.aaaa;\n";  // letters are white
    code += look.code;
    // A discarded pixel leaves the stencil untouched, so a mask takes the form of what is seen in
    // the picture and not of its rectangle.
    if (differs & IsMaskShape) code += "\nif (result.a < 0.5) discard;";
    // The brightness comes from a colour already multiplied by alpha, so the mixed colour is still
    // multiplied by it and transparent edges do not light up.
    if (differs & IsFiltered) code += "\nresult.rgb = mix(result.rgb, brightness(result.rgb) * filter.rgb, filter.a);";
    return code + "\ngl_FragColor = result;\n}";
}

GLuint Compile(GLenum kind, const std::string& code) {
    const GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint worked = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &worked);
    if (!worked) {
        std::array<char, 1024> message{};
        glGetShaderInfoLog(shader, message.size(), nullptr, message.data());
        throw std::runtime_error(std::string("a shader does not compile: ") + message.data());
    }
    return shader;
}

// With a buffer bound, OpenGL takes this pointer as a distance in bytes from the buffer's start.
const void* At(size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

// What is deleted in the context, possibly after the painter is gone.
struct GlPainter::Card {
    std::vector<GLuint> unused;  // pictures whose owner has gone
    std::vector<Copy*> copies;
    size_t bytes = 0;  // of them all
    GLuint corners = 0, indices = 0;
    GLuint frame = 0, picture = 0;  // where fading things are drawn together, as large as the screen
    Vector2 pictureSize;
    GLuint still = 0;  // what lies lowest and does not change
    uint64_t stillNumber = 0;
    GLuint screen = 0;  // all that has been drawn so far, for looks that see it
    bool anySizeRepeats = false;
};

struct GlPainter::Copy {
    std::weak_ptr<Card> card;
    const Texture* texture;
    size_t bytes;
    GLuint id = 0;
    bool canHaveSmaller = false, hasSmaller = false;  // copies of itself, for where it is shrunk
    std::vector<uint64_t> opaque;  // a bit for each pixel, every row begins anew; none: not known
    Clock::time_point seen{};  // when it was last drawn
    // A texture can be destroyed at a time when its context is not current, so the id is just
    // queued here; End and the painter's destructor delete it. Once the painter has gone, the card
    // is gone too and there is nothing left to update.
    ~Copy() {
        const auto owner = card.lock();
        if (!owner) return;
        owner->unused.push_back(id);
        owner->bytes -= bytes;
        std::erase(owner->copies, this);
    }
};

struct GlPainter::Program {
    GLuint id = 0;
    GLint view = -1, filter = -1, pixel = -1;
    std::vector<GLint> values;  // in the look's order; -1: a constant
};

// A look's programs, by what differs from what is usual.
struct GlPainter::Way {
    const LookCode& code;
    std::map<uint32_t, Program> programs;
    const Program& GetProgram(uint32_t differs);
};

GlPainter::GlPainter() : card(std::make_shared<Card>()), white(std::make_shared<Texture>(1, 1, std::vector<uint8_t>(4, 255))) {
    glGenBuffers(1, &card->corners);
    glGenBuffers(1, &card->indices);
    const char* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    // Without this extension, OpenGL ES 2 can neither repeat a picture nor use smaller copies of
    // it unless both sides are powers of two.
    card->anySizeRepeats = extensions && std::strstr(extensions, "GL_OES_texture_npot");
    const char* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    constexpr std::array processors{"llvmpipe", "softpipe", "SwiftShader", "Software"};
    // When the renderer is unknown or the processor does the drawing, Use skips the looks that are
    // marked as luxury.
    drawsLuxury = renderer && std::ranges::none_of(processors, [&](const char* name) { return std::strstr(renderer, name); });
}

GlPainter::~GlPainter() {
    // Has to come first: it puts the id of the white picture among the unused ones, which the next
    // line deletes.
    white.reset();
    glDeleteTextures(GLsizei(card->unused.size()), card->unused.data());
    glDeleteBuffers(1, &card->corners);
    glDeleteBuffers(1, &card->indices);
    glDeleteFramebuffers(1, &card->frame);
    glDeleteTextures(1, &card->picture);
    glDeleteTextures(1, &card->still);
    glDeleteTextures(1, &card->screen);
    for (const auto& [name, way] : ways)
        for (const auto& [differs, program] : way.programs) glDeleteProgram(program.id);
}

size_t GlPainter::GetBytes() const { return card->bytes; }

// A look lists the values it changes; for the others the usual one counts. Use compares the two to
// choose the program.
static const std::array<float, 4>& GetValue(const Look* look, const std::pair<const char*, std::array<float, 4>>& usual) {
    if (look)
        if (auto found = look->values.find(usual.first); found != look->values.end()) return found->second;
    return usual.second;
}

// Programs are built on first need, one for each combination of bits, and stay until the painter
// goes. Compiling or linking that fails throws.
const GlPainter::Program& GlPainter::Way::GetProgram(uint32_t differs) {
    if (auto found = programs.find(differs); found != programs.end()) return found->second;
    Program program;
    program.id = glCreateProgram();
    const GLuint vertex = Compile(GL_VERTEX_SHADER, VertexCode), fragment = Compile(GL_FRAGMENT_SHADER, FragmentCode(code, differs));
    glAttachShader(program.id, vertex);
    glAttachShader(program.id, fragment);
    // The places must be fixed before linking. End sets up the three attributes once for a frame,
    // and that holds across programs because they agree on these numbers.
    glBindAttribLocation(program.id, 0, "aPosition");
    glBindAttribLocation(program.id, 1, "aUv");
    glBindAttribLocation(program.id, 2, "aColor");
    glLinkProgram(program.id);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint worked = 0;
    glGetProgramiv(program.id, GL_LINK_STATUS, &worked);
    if (!worked) throw std::runtime_error(std::string("the look ") + code.name + " cannot be used");
    program.view = glGetUniformLocation(program.id, "view");
    program.filter = glGetUniformLocation(program.id, "filter");
    program.pixel = glGetUniformLocation(program.id, "pixel");
    for (const auto& [name, usual] : code.values) program.values.push_back(glGetUniformLocation(program.id, name));
    // Samplers are part of a program's state, so setting them once is enough, but the program has
    // to be in use for it.
    glUseProgram(program.id);
    glUniform1i(glGetUniformLocation(program.id, "picture"), 0);
    glUniform1i(glGetUniformLocation(program.id, "mask"), 1);
    return programs.emplace(differs, std::move(program)).first->second;
}

// Rounds up: 64 pixels need one word, 65 need two.
static size_t CountWords(int width) { return size_t(width + 63) / 64; }

static std::vector<uint64_t> FindOpaque(std::span<const uint8_t> pixels, int width, int height) {
    std::vector<uint64_t> opaque(CountWords(width) * size_t(height));
    // The pointer runs on through the rows without being set anew, so the loops have to visit the
    // pixels in the order of memory.
    const uint8_t* alpha = pixels.data() + 3;
    for (int y = 0; y < height; ++y)
        for (int from = 0; from < width; from += 64) {
            uint64_t word = 0;
            for (int x = 0; x < std::min(64, width - from); ++x, alpha += 4) word |= uint64_t(*alpha == 255) << x;
            opaque[size_t(y) * CountWords(width) + size_t(from) / 64] = word;
        }
    return opaque;
}

// Says no whenever it cannot be sure: without a copy, with changes not yet uploaded, for pages of
// letters, and for areas that reach beyond the picture. A wrong yes would make things beneath
// vanish.
bool GlPainter::IsOpaque(const Texture& texture, const Rect& uv) const {
    const Copy* copy = FindCopy(texture);
    if (!copy || copy->opaque.empty() || texture.changedFrom != texture.changedTo) return false;
    constexpr float Touching = 0.01f;  // of a pixel
    // Edges that miss a pixel's border by a rounding error count as on it: 9.995 gives 10 as the
    // first pixel, and 20.005 gives 19 as the last.
    const auto first = [](float from, int size) { return int(std::floor(from * float(size) + Touching)); };
    const auto last = [](float to, int size) { return int(std::ceil(to * float(size) - Touching)) - 1; };
    const int left = first(uv.x, texture.width), right = last(uv.XMax(), texture.width);
    const int top = first(1 - uv.YMax(), texture.height), bottom = last(1 - uv.y, texture.height);
    if (left < 0 || top < 0 || right >= texture.width || bottom >= texture.height || left > right || top > bottom) return false;
    const size_t from = size_t(left) / 64, to = size_t(right) / 64;
    for (int y = top; y <= bottom; ++y)
        for (size_t word = from; word <= to; ++word) {
            uint64_t clear = ~copy->opaque[size_t(y) * CountWords(texture.width) + word];
            // Cuts off the bits outside the area in the outer words. From pixel 70 on, word 1
            // loses its lowest 6 bits; up to pixel 70, it keeps its lowest 7.
            if (word == from) clear &= ~uint64_t(0) << left % 64;
            if (word == to) clear &= ~uint64_t(0) >> (63 - right % 64);
            if (clear) return false;
        }
    return true;
}

GlPainter::Copy* GlPainter::FindCopy(const Texture& texture) const {
    auto* copy = static_cast<Copy*>(texture.onCard.get());
    // A copy made by another painter belongs to another card and counts as none, so Bind replaces
    // it.
    return copy && copy->card.lock() == card ? copy : nullptr;
}

// What is still being read comes in a later frame.
bool GlPainter::IsReady(const Batch& batch) const {
    // The deadline is one point in time for the whole frame, so many missing pictures do not add
    // up their waiting.
    return std::ranges::all_of(batch.GetTextures(),
                               [&](const Texture* texture) { return !texture || FindCopy(*texture) || texture->TakePixels(waitsUntil); });
}

// Works on the texture that is bound, which must be that of `copy`. The smaller copies take 1/4 +
// 1/16 and so on, about a third more. This is counted once; later calls just renew them after a
// change.
void GlPainter::AddSmaller(Copy& copy) {
    glGenerateMipmap(GL_TEXTURE_2D);
    if (std::exchange(copy.hasSmaller, true)) return;
    const size_t more = copy.bytes / 3;
    copy.bytes += more;
    card->bytes += more;
}

// Uploads a new texture whole and a known one just in its changed rows, from `changedFrom` up to
// but without `changedTo`. It binds to the active unit, so the caller chooses that beforehand.
void GlPainter::Bind(const Texture& texture, bool isShrunk) {
    Copy* copy = FindCopy(texture);
    const bool isNew = !copy;
    if (isNew) {
        const size_t bytes = size_t(texture.width) * size_t(texture.height) * size_t(texture.channels);
        auto made = std::make_shared<Copy>(card, &texture, bytes);
        copy = made.get();
        card->copies.push_back(copy);
        card->bytes += bytes;
        glGenTextures(1, &made->id);
        texture.onCard = std::move(made);
    }
    copy->seen = now;
    glBindTexture(GL_TEXTURE_2D, copy->id);
    if (isNew || texture.changedFrom != texture.changedTo) {
        const int firstRow = isNew ? 0 : texture.changedFrom, rows = isNew ? texture.height : texture.changedTo - firstRow;
        const size_t row = size_t(texture.width) * size_t(texture.channels);
        const GLenum format = texture.channels == 1 ? GL_ALPHA : GL_RGBA;
        const auto pixels = std::span(std::as_const(texture.pixels)).subspan(size_t(firstRow) * row, size_t(rows) * row);
        // Rows follow each other without padding. The usual alignment of 4 would misread a
        // one-channel picture whose width is not a multiple of 4.
        glPixelStorei(GL_UNPACK_ALIGNMENT, texture.channels);
        if (isNew) glTexImage2D(GL_TEXTURE_2D, 0, GLint(format), texture.width, rows, 0, format, GL_UNSIGNED_BYTE, pixels.data());
        else glTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, texture.width, rows, format, GL_UNSIGNED_BYTE, pixels.data());
        texture.changedFrom = texture.changedTo = 0;
        // Known from the first upload alone. After a change the bits would be out of date, so they
        // are dropped and the picture no longer hides anything.
        copy->opaque = isNew && texture.channels == 4 ? FindOpaque(pixels, texture.width, texture.height) : std::vector<uint64_t>();
        // Comes after the upload and the search for opaque pixels, as both read through `pixels`.
        texture.ForgetPixels();
        const bool isPower = std::has_single_bit(unsigned(texture.width)) && std::has_single_bit(unsigned(texture.height));
        copy->canHaveSmaller = isPower || card->anySizeRepeats;
        if (copy->hasSmaller) AddSmaller(*copy);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        const GLint wrap = texture.repeats && copy->canHaveSmaller ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    }
    if (isShrunk && copy->canHaveSmaller && !copy->hasSmaller) AddSmaller(*copy);
    // To choose among the copies costs as much as to draw.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, isShrunk && copy->hasSmaller ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

// A canvas, whose places are pixels of the screen.
bool GlPainter::IsFlat(const Batch& batch) const {
    return GetView(batch).worldToScreen == Matrix4::Orthographic(0, screen.x, 0, screen.y, -10000, 10000);
}

// So much that a smaller copy of the picture is nearer to what is seen.
bool GlPainter::IsShrunk(const Batch& batch, const Texture& texture) const {
    constexpr float Most = 2;  // pixels of the picture for one of the screen, squared
    const Matrix4* lens = IsFlat(batch) ? nullptr : &GetView(batch).worldToScreen;
    const auto place = [&](const Corner& corner) {
        // What the lens gives runs from -1 to 1 across the screen, hence the half. The origin does
        // not matter, because places are just subtracted from each other.
        return lens ? Vector2(lens->TransformPoint(corner.position)) * screen * 0.5f : Vector2(corner.position);
    };
    const auto isShrunk = [&](const Corner& a, const Corner& b) {
        const auto [x, y] = place(b) - place(a);
        const float u = (b.uv.x - a.uv.x) * float(texture.width), v = (b.uv.y - a.uv.y) * float(texture.height);
        // Lengths are compared squared, which saves the roots. An edge of 64 picture pixels drawn
        // over 40 is shrunk, 4096 against 3200; drawn over 50 it is not, 4096 against 5000.
        return u * u + v * v > (x * x + y * y) * Most;
    };
    for (size_t i = 0; i + 2 < batch.indices.size(); i += 3) {
        const Corner &a = batch.corners[batch.indices[i]], &b = batch.corners[batch.indices[i + 1]],
                     &c = batch.corners[batch.indices[i + 2]];
        if (isShrunk(a, b) || isShrunk(b, c)) return true;
    }
    return false;
}

// Sets all the state that a batch depends on, since the batch before may have left something else.
// False means that the look is left out on this device and nothing may be drawn.
bool GlPainter::Use(const Batch& batch) {
    using Stencil = Batch::Stencil;
    const std::string_view name = batch.look ? std::string_view(batch.look->name) : "Default";
    auto way = ways.find(name);
    if (way == ways.end()) way = ways.emplace(name, Way{FindLookCode(name), {}}).first;
    const LookCode& code = way->second.code;
    if (code.isLuxury && !drawsLuxury) return false;
    const View& view = GetView(batch);
    uint32_t differs = view.filter.a > 0 ? IsFiltered : 0;
    if (batch.texture && batch.texture->channels == 1) differs |= IsWritten;
    if (batch.stencil == Stencil::Raise || batch.stencil == Stencil::Lower) differs |= IsMaskShape;
    // Values that equal the usual ones leave their bit unset, so a look that spells them out
    // shares the program of one that does not.
    for (size_t i = 0; i < code.values.size(); ++i)
        if (GetValue(batch.look, code.values[i]) != code.values[i].second) differs |= 1u << i;
    const Program& program = way->second.GetProgram(differs);
    glUseProgram(program.id);
    glUniformMatrix4fv(program.view, 1, GL_FALSE, view.worldToScreen.m.data());
    glUniform4fv(program.filter, 1, &view.filter.r);
    // Values that are constants in this program have the place -1, which OpenGL ignores.
    for (size_t i = 0; i < code.values.size(); ++i) glUniform4fv(program.values[i], 1, GetValue(batch.look, code.values[i]).data());
    const Texture& texture = batch.texture ? *batch.texture : *white;
    const Vector2 size = code.seesScreen ? screen : Vector2(float(texture.width), float(texture.height));
    glUniform2f(program.pixel, 1 / size.x, 1 / size.y);
    // The mask goes first so that unit 0 is active afterwards. The picture belongs there, and
    // copying the screen or clearing a picture of its own binds to the active unit as well.
    glActiveTexture(GL_TEXTURE1);
    Bind(batch.look && batch.look->mask ? *batch.look->mask : *white);
    glActiveTexture(GL_TEXTURE0);
    if (batch.picture == Batch::Picture::Show) glBindTexture(GL_TEXTURE_2D, card->picture);
    else if (batch.picture == Batch::Picture::Still) glBindTexture(GL_TEXTURE_2D, card->still);
    else if (code.seesScreen) SeeScreen();
    else Bind(texture, IsShrunk(batch, texture));
    // Multiplying gives source * screen + screen * (1 - alpha). Half transparent white is 0.5 in
    // each channel and leaves the screen as it was; half transparent black halves it.
    if (code.blend == LookCode::Blend::Multiply) glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
    else glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    if (batch.clip) {
        glEnable(GL_SCISSOR_TEST);
        // Both edges are rounded, not the width, so areas that touch still do so in whole pixels:
        // from 10.4 to 20.6 becomes 10 to 21. A negative size would be an error and becomes 0.
        auto edge = [](float place) { return GLint(std::lround(place)); };
        const GLint x = edge(batch.clip->x), y = edge(batch.clip->y);
        glScissor(x, y, std::max(0, edge(batch.clip->XMax()) - x), std::max(0, edge(batch.clip->YMax()) - y));
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    const GLboolean visible = batch.visible ? GL_TRUE : GL_FALSE;
    glColorMask(visible, visible, visible, visible);
    if (batch.stencil == Stencil::Ignore) {
        glDisable(GL_STENCIL_TEST);
    } else {
        glEnable(GL_STENCIL_TEST);
        // At depth 1, raising draws where the stencil is 0 and makes it 1, testing passes where it
        // is 1, and lowering takes it back to 0. Where triangles of a shape overlap, the second no
        // longer finds the old value, so a pixel is counted once.
        glStencilFunc(GL_EQUAL, batch.maskDepth - (batch.stencil == Stencil::Raise), 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, batch.stencil == Stencil::Raise ? GL_INCR : batch.stencil == Stencil::Lower ? GL_DECR : GL_KEEP);
    }
    return true;
}

// From here on drawing goes into the picture, until End meets the batch that shows it. The area is
// rounded outwards and cleared to transparent; what lies outside it may hold remains of earlier
// use.
void GlPainter::BeginPicture(const Rect& area) {
    if (!card->frame) {
        glGenFramebuffers(1, &card->frame);
        glGenTextures(1, &card->picture);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, card->frame);
    // The storage is made anew when the screen has another size, and then attached to the frame,
    // which has to be bound by then.
    if (!(card->pictureSize == screen)) {
        card->pictureSize = screen;
        glBindTexture(GL_TEXTURE_2D, card->picture);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, GLsizei(screen.x), GLsizei(screen.y), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, card->picture, 0);
    }
    const auto x = GLint(area.x), y = GLint(area.y);
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, GLint(std::ceil(area.XMax())) - x, GLint(std::ceil(area.YMax())) - y);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void GlPainter::Submit(const Batch& batch) {
    if (!Use(batch)) return;
    // The same two buffers are filled again for each batch. The attributes set in End refer to the
    // buffers and not to their contents, so they remain valid.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(batch.corners.size() * sizeof(Corner)), batch.corners.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(batch.indices.size() * 2), batch.indices.data(), GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.indices.size()), GL_UNSIGNED_SHORT, nullptr);
}

// As it stands on the screen now.
void GlPainter::CopyScreen(unsigned& copy) const {
    if (!copy) glGenTextures(1, &copy);
    glBindTexture(GL_TEXTURE_2D, copy);
    // Reads from the framebuffer that is bound. Without an alpha channel the copy counts as opaque
    // wherever it is sampled.
    glCopyTexImage2D(GL_TEXTURE_2D, 0, GL_RGB, 0, 0, GLsizei(screen.x), GLsizei(screen.y), 0);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void GlPainter::KeepStill() {
    CopyScreen(card->still);
    // End shows the kept picture as long as this number equals that of the current still part.
    card->stillNumber = GetStill().number;
}

// Its smaller copies are what looks take for blurred.
void GlPainter::SeeScreen() const {
    CopyScreen(card->screen);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, card->anySizeRepeats ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    if (card->anySizeRepeats) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlPainter::ShowStill() {
    Mesh whole;
    // The copy has its bottom row first, unlike uploaded pictures, so uv runs downwards to undo
    // the turn in the vertex shader. The corners are pixels, which the first view has to take as
    // such.
    whole.AddQuad({0, 0, screen.x, screen.y}, {0, 1, 1, -1}, {});
    glDisable(GL_BLEND);
    Submit({.texture = nullptr,
            .look = nullptr,
            .view = 0,
            .clip = {},
            .stencil = Batch::Stencil::Ignore,
            .maskDepth = 0,
            .visible = true,
            .picture = Batch::Picture::Still,
            .corners = std::move(whole.corners),
            .indices = std::move(whole.indices)});
    glEnable(GL_BLEND);
}

// Their pictures are seen, though they are not drawn anew.
void GlPainter::Touch(std::span<const Batch> batches) const {
    for (const Batch& batch : batches)
        for (const Texture* texture : batch.GetTextures())
            if (Copy* copy = texture ? FindCopy(*texture) : nullptr) copy->seen = now;
}

// When there are too many, those that have not been drawn for a while go, the longest unseen first. What a staging of
// some seconds hides must be there when it ends.
void GlPainter::MakeRoom() const {
    // 96 MiB, counted from sizes and channels as they are uploaded. Pictures seen within the last
    // six seconds stay even when this is exceeded.
    constexpr size_t Most = 96 << 20;
    constexpr std::chrono::seconds Patience(6);
    if (card->bytes <= Most) return;
    // A list of its own, because letting go of a copy runs its destructor, which removes it from
    // the card's list and lowers `bytes`.
    std::vector<Copy*> unseen;
    std::ranges::copy_if(card->copies, std::back_inserter(unseen), [&](const Copy* copy) { return now - copy->seen > Patience; });
    std::ranges::sort(unseen, {}, &Copy::seen);
    for (const Copy* copy : unseen)
        if (card->bytes > Most) copy->texture->onCard = nullptr;
}

// Returns whether something was drawn. If the frame equals the one before and that one lacked no
// picture, the screen can stay, and its pictures are just marked as seen.
bool GlPainter::End(std::chrono::milliseconds patience, bool mayStay) {
    now = Clock::now();
    waitsUntil = now + patience;
    if (mayStay && isWhole && IsAsBefore()) {
        Touch(GetBatches());
        return false;
    }
    MakeRoom();
    HideCovered();
    // Follows MakeRoom, so that the pictures given up there are deleted in this same frame.
    glDeleteTextures(GLsizei(card->unused.size()), card->unused.data());
    card->unused.clear();
    glViewport(0, 0, GLsizei(screen.x), GLsizei(screen.y));
    // Clearing obeys the clip and the colour mask, and the last batch of the frame before may have
    // left both set.
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClearStencil(0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    glEnable(GL_BLEND);
    glDisable(GL_DEPTH_TEST);
    glBindBuffer(GL_ARRAY_BUFFER, card->corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, card->indices);
    for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), At(offsetof(Corner, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), At(offsetof(Corner, uv)));
    glVertexAttribPointer(2, 4, GL_FLOAT, GL_FALSE, sizeof(Corner), At(offsetof(Corner, color)));
    isWhole = true;
    const std::span<const Batch> batches = GetBatches();
    const Still& still = GetStill();
    // If the first batch seen lies behind the still part, that part is covered and neither shown
    // nor kept. With the first at 3 and 8 still batches, 3 to 7 are drawn and kept, and a later
    // frame with the same number starts at 8.
    const bool keeps = firstSeen < still.batches;
    hasStill = keeps && card->stillNumber == still.number;
    if (hasStill) {
        ShowStill();
        Touch(batches.first(still.batches));
    }
    for (size_t i = hasStill ? still.batches : firstSeen;; ++i) {
        // Stands before the check for the end, so that a frame which is still as a whole is kept
        // too. A part that lacks a picture is not kept, or the gap would stay.
        if (keeps && !hasStill && i == still.batches && isWhole) KeepStill();
        if (i == batches.size()) return true;
        const Batch& batch = batches[i];
        if (batch.picture == Batch::Picture::Begin) {
            BeginPicture(*batch.clip);
            continue;
        }
        // Comes before the check for empty batches: even if nothing is left to show, the batches
        // that follow must go to the screen again.
        if (batch.picture == Batch::Picture::Show) glBindFramebuffer(GL_FRAMEBUFFER, 0);
        if (batch.indices.empty()) continue;
        // A missing picture leaves its batch out of this frame. The frame then does not count as
        // whole, so the next one is drawn even if nothing else changes.
        if (IsReady(batch)) Submit(batch);
        else isWhole = false;
    }
}

// OpenGL gives the bottom row first and four bytes a pixel; the result has the top row first and
// three. At a height of 600, row 0 comes from row 599.
std::vector<uint8_t> GlPainter::ReadPixels() const {
    const size_t width = size_t(screen.x), height = size_t(screen.y);
    std::vector<uint8_t> read(width * height * 4), pixels(width * height * 3);
    glReadPixels(0, 0, GLsizei(width), GLsizei(height), GL_RGBA, GL_UNSIGNED_BYTE, read.data());
    for (size_t y = 0; y < height; ++y)
        for (size_t x = 0; x < width; ++x) std::memcpy(&pixels[(y * width + x) * 3], &read[((height - 1 - y) * width + x) * 4], 3);
    return pixels;
}

}  // namespace Orvane
