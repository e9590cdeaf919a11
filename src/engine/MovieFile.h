// A film: an AVI file whose frames are whole pictures (JPEG or PNG), with a 16-bit sound beside them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Texture;

class MovieFile {
public:
    static std::shared_ptr<const MovieFile> Read(std::string bytes);  // none: it is no such film

    int CountFrames() const { return int(frames.size()); }
    float GetFrameRate() const { return frameRate; }
    std::shared_ptr<Texture> GetFrame(int number) const;  // none: it is damaged
    std::string GetSound() const;                         // a WAV file; empty: it is silent

private:
    struct Part {
        size_t start, size;
    };
    void ReadChunks(size_t start, size_t end, int depth);

    std::string bytes;
    std::vector<Part> frames, sounds;
    Part soundFormat{};
    float frameRate = 30;
};

}  // namespace Orvane
