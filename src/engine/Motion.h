// How a figure moves: named motions, written as texts that anyone can change. content/motions/README.md has their words.
#pragma once

#include "engine/Curve.h"

namespace Orvane {

struct Motion {
    static constexpr float FrameRate = 60;  // whoever counts a motion's frames counts these

    enum class End { Returns, Repeats, Holds };
    struct Course {  // of one value of one part
        enum Kind { Turn, X, Y, Size, Alpha } kind;
        size_t part;
        Curve curve;
    };
    struct Look {
        float time;
        size_t part;
        std::string name;
    };
    float seconds = 0;
    End end = End::Returns;
    std::vector<Course> courses;
    std::vector<Look> looks;  // by time
    std::vector<float> hits;  // when its blows land, in seconds
};

// All that one kind of figure can do.
struct Motions {
    struct Stance {
        float turn = 0, x = 0, y = 0, size = 1, alpha = 1;
        std::string look;
    };
    std::vector<std::string> parts;  // "figure" is the whole of it
    std::vector<Stance> stand;       // how each part is held when no motion says otherwise
    std::map<std::string, Motion, std::less<>> motions;

    const Motion* Find(std::string_view name) const;
};

// Where texts come from: by name, none when there is no such file.
using MotionTexts = std::function<std::optional<std::string>(const std::string& name)>;
// Throws std::runtime_error with what is wrong, and where.
Motions ReadMotions(const std::string& kind, const MotionTexts& texts);

// Those that ship with the client; none: there are none of this kind.
std::shared_ptr<const Motions> GetMotions(const std::string& kind);

}  // namespace Orvane
