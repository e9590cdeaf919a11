// What a frame draws, in its order. The drawing layer behind it batches the quads and owns the pictures'
// memory on the graphics card; without a display it draws into a picture or counts what it would draw.
#pragma once

#include "engine/Math.h"

namespace Orvane {

// A picture, in memory or still in its file, and on the graphics card while it is drawn. RGBA, the top row first; the
// colours are multiplied by their alpha, so that the edges of shapes blend cleanly. Or only alpha, of white letters.
class Texture {
public:
    Texture(int width, int height, std::vector<uint8_t> pixels);
    Texture(const Texture&) = delete;
    // Reads PNG and JPEG; none when the bytes are no picture.
    static std::shared_ptr<Texture> Decode(std::string_view bytes);
    // The same beside the main thread: no frame waits for it, and it is drawn from the moment it is there.
    static std::shared_ptr<Texture> DecodeLater(std::string bytes);
    static std::shared_ptr<Texture> ReadLater(std::string path);  // of a file that stays as it is
    // Whoever shows frames as time passes has them read ahead, and lets what needs them wait. Otherwise drawing waits.
    static inline std::atomic<bool> readsAhead = false;
    bool IsReady() const;  // asks for it when it is not

    const int width, height;
    const int channels = 4;  // or 1
    mutable std::vector<uint8_t> pixels;  // of one that was made here; after changing some, call `Changed`
    void Changed(int firstRow, int rows);
    uint64_t GetEdition() const { return edition; }  // another one for all that any picture has ever been
    bool repeats = false;  // beyond its edges it goes on from the other side

private:
    friend class GlPainter;
    using Clock = std::chrono::steady_clock;
    struct File;
    class Readers;
    explicit Texture(std::shared_ptr<File> file);
    static std::shared_ptr<Texture> MakeLater(File file);
    bool TakePixels(Clock::time_point end) const;  // false when they are not there by then
    void ForgetPixels() const;

    static inline std::atomic<uint64_t> editions = 0;
    uint64_t edition = ++editions;
    std::shared_ptr<File> file;
    mutable std::shared_ptr<void> onCard;  // the drawing layer's copy, freed with this one
    mutable int changedFrom = 0, changedTo = 0;
};

// A part of a picture, with the borders that keep their size when it is stretched.
struct Sprite {
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect area;  // in the picture's pixels, y from its bottom
    struct Borders {
        float left = 0, bottom = 0, right = 0, top = 0;
    } borders;
    Vector2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 1;

    Rect GetUv() const;  // the area as fractions of the picture
};

// A named way of drawing: "Default", "Gray", "Figure", "Additive", "Blur" … with its values. What is
// drawn with the same look can be drawn together. It must stand until the frame is drawn.
struct Look {
    std::string name;
    std::map<std::string, std::array<float, 4>, std::less<>> values;
    std::shared_ptr<Texture> mask;
};

struct Corner {
    Vector3 position;  // in the world
    Vector2 uv;
    Color color;
};

// Triangles of one picture; none: plain colour.
struct Mesh {
    std::shared_ptr<const Texture> texture;
    std::vector<Corner> corners;
    std::vector<uint16_t> indices;
    // Another one for all that any mesh has ever been, of one that is kept. 0: it must be looked at to be known again.
    uint64_t edition = 0;
    void SetComplete() { edition = ++editions; }

    void AddQuad(const Rect& rect, const Rect& uv, Color color);

private:
    static inline uint64_t editions = 0;
};

class Painter {
public:
    virtual ~Painter() = default;

    // The filter turns all colours into shades of its own, as far as its alpha says.
    virtual void SetView(const Matrix4& worldToScreen, Color filter = {1, 1, 1, 0}) = 0;
    virtual void Draw(const Mesh& mesh, const Look* look) = 0;
    // Until the matching end, only what falls inside is drawn.
    virtual void BeginClip(const Rect& screenArea) = 0;
    virtual void EndClip() = 0;
    // Until the matching end, only what falls on the shape is drawn. The shape is what is drawn between.
    virtual void BeginMaskShape() = 0;
    virtual void EndMaskShape(bool visible) = 0;
    virtual void EndMask() = 0;
    // What is drawn until the end fades as one picture: its parts do not shine through one another.
    virtual void BeginFade() = 0;
    virtual void EndFade(float alpha) = 0;
};

}  // namespace Orvane
