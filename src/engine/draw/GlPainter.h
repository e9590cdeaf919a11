// Draws with OpenGL ES 2, into whatever context is current where it is made.
#pragma once

#include "engine/draw/Batches.h"

namespace Orvane {

class GlPainter final : public Batches {
public:
    GlPainter();
    ~GlPainter() override;

    // Draws what has been gathered since `Begin`. So long it may wait for pictures that are still being read.
    void End(std::chrono::milliseconds patience);
    std::vector<uint8_t> ReadPixels() const;  // RGB, the top row first

private:
    struct Card;
    struct Program;
    struct Way;
    struct Copy;
    Copy* FindCopy(const Texture& texture) const;
    bool IsReady(const Batch& batch) const;
    void Use(const Batch& batch);
    void Bind(const Texture& texture, bool isShrunk = false);
    bool IsFlat(const Batch& batch) const;
    bool IsShrunk(const Batch& batch, const Texture& texture) const;
    bool Covers(const Batch& batch) const;
    size_t FindFirstSeen() const;
    void BeginPicture(const Rect& area);

    std::shared_ptr<Card> card;
    std::map<std::string, Way, std::less<>> ways;  // by their look's name
    std::shared_ptr<Texture> white;
    std::chrono::steady_clock::time_point waitsUntil;
};

}  // namespace Orvane
