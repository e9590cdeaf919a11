// The game's window, or the same without a display:
//
//     Window window({.title = "Orvane"});
//     while (window.Pump(world)) {}
//     window.Save("last.png");
#pragma once

#include "engine/Std.h"

namespace Orvane {

class Painter;
class World;

struct WindowOptions {
    std::string title = "Orvane";
    int width = 1280, height = 720;
    bool hidden = false;      // draws without a display
    bool fullScreen = false;
    bool realTime = true;     // otherwise every frame counts as one of the target rate, and none is waited for
};

class Window {
public:
    explicit Window(const WindowOptions& options);  // throws when nothing can draw here
    ~Window();

    // One frame of the world: hands over what came from outside, runs it, and shows it at the rate that
    // its screen asks for. False once the player has closed the window.
    bool Pump(World& world);
    // The last frame, as a PNG file.
    bool Save(const std::string& file);

    Painter& GetPainter();

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Orvane
