// Draws with OpenGL ES 2, into whatever context is current where it is made.
#pragma once

#include "engine/draw/Batches.h"

namespace Orvane {

class GlPainter final : public Batches {
public:
    GlPainter();
    ~GlPainter() override;

    void End();  // draws what has been gathered since `Begin`
    std::vector<uint8_t> ReadPixels() const;  // RGB, the top row first

private:
    struct Card;
    struct Program;
    struct Copy;
    void Use(const Batch& batch);
    const Program& GetProgram(const Look* look, bool isMaskShape);
    void Bind(const Texture& texture);
    void BeginPicture(const Rect& area);

    std::shared_ptr<Card> card;
    std::map<std::string, Program, std::less<>> programs;
    std::shared_ptr<Texture> white;
};

}  // namespace Orvane
