// Draws with OpenGL ES 2, into whatever context is current where it is made.
#pragma once

#include "engine/draw/Batches.h"

namespace Orvane {

class GlPainter final : public Batches {
public:
    GlPainter();
    ~GlPainter() override;

    // Draws what has been gathered since `Begin`. So long it may wait for pictures that are still being read.
    // False when nothing has changed since the last frame, which may stay: then nothing is drawn.
    bool End(std::chrono::milliseconds patience, bool mayStay = false);
    std::vector<uint8_t> ReadPixels() const;  // RGB, the top row first
    size_t GetBytes() const;  // of all pictures on the card
    bool drawsLuxury;  // looks that cost much: not where the processor draws

private:
    struct Card;
    struct Program;
    struct Way;
    struct Copy;
    Copy* FindCopy(const Texture& texture) const;
    bool IsReady(const Batch& batch) const;
    bool IsOpaque(const Texture& texture, const Rect& uv) const override;
    void Submit(const Batch& batch);
    void CopyScreen(unsigned& copy) const;
    void SeeScreen() const;
    void KeepStill();
    void ShowStill();
    void Touch(std::span<const Batch> batches) const;
    void MakeRoom() const;
    bool Use(const Batch& batch);  // false: it is left out
    void Bind(const Texture& texture, bool isShrunk = false);
    bool IsFlat(const Batch& batch) const;
    void AddSmaller(Copy& copy);
    bool IsShrunk(const Batch& batch, const Texture& texture) const;
    void BeginPicture(const Rect& area);

    std::shared_ptr<Card> card;
    std::map<std::string, Way, std::less<>> ways;  // by their look's name
    std::shared_ptr<Texture> white;
    using Clock = std::chrono::steady_clock;
    Clock::time_point now, waitsUntil;
    bool isWhole = false;  // no picture was missing
};

}  // namespace Orvane
