/*
 * Runs a world in an SDL window with OpenGL ES 2. Each Pump hands the waiting events to the
 * world's Input, blocks while the window is minimized, brings the Screen up to date, and then lets
 * the world compute and draw one frame, which is swapped in only if the painter made a new
 * picture. Impl owns the window, context and painter and carries the state between frames: timing,
 * fingers, pause, and whether the picture must be redrawn. Save draws the last pumped world again
 * to write it as a PNG.
 */
#include "engine/Window.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Log.h"
#include "engine/WantedSize.h"
#include "engine/World.h"
#include "engine/draw/GlPainter.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Input.h"

namespace Orvane {
namespace {

using SteadyClock = std::chrono::steady_clock;

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

Key KeyOf(SDL_Keycode code) {
    switch (code) {
        // Escape and the back button of an Android phone are the same key to the game.
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        default: return Key::Other;
    }
}

}  // namespace

struct Window::Impl {
    WindowOptions options;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<GlPainter> painter;
    // Holds SDL's id plus one, since an id may itself be 0. The index is the number that Input
    // gets.
    std::vector<SDL_FingerID> fingers;  // by their number; 0 where none is down
    SteadyClock::time_point lastFrame = SteadyClock::now(), nextFrame = lastFrame;
    int64_t lastSecond = Clock::UnixSeconds();
    // Remembered by Pump, for Save.
    Ref<World> shown;
    bool closed = false, paused = false;
    // Set by every window event and cleared by the next Pump of a visible window, whose frame then
    // must be drawn and may not stay as it was.
    bool isLost = true;  // what the window shows

    explicit Impl(const WindowOptions& options) : options(options) {}
    // Also runs when Open has thrown halfway, hence the checks. The painter goes while its context
    // still exists, and the context before its window.
    ~Impl() {
        Texture::readsAhead = false;
        painter.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        // The graphics driver stays loaded, since few of them like to be loaded twice.
    }

    void Open();
    Vector2 GetPixelSize() const;
    Vector2 ToPixels(float x, float y) const;  // from fractions of the window, y down
    void Deliver(const SDL_Event& event, World& world);
    void DeliverFinger(const SDL_TouchFingerEvent& event, Input& input);
    bool HasSlept();  // since the last look
    float WaitForFrame(int frameRate);
    bool Draw(World* world, bool canStay = false);  // none: black. False: what is shown stays
};

void Window::Impl::Open() {
    // Escape and the mouse come as they are; a phone's fingers must not come again as a mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // SDL would otherwise ask X11 window managers to switch off compositing for this window.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // SDL would otherwise catch SIGINT and SIGTERM and turn them into SDL_QUIT.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // Without the override priority, an environment variable for the video driver would win over
    // this.
    if (options.hidden) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);  // many a desktop asks for another
    // Video is not shut down with a window, so a later window finds it running and must not load
    // OpenGL again.
    const bool isFirst = !SDL_WasInit(SDL_INIT_VIDEO);
    if (isFirst && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("No display can be opened");
    // SDL would let the game be played unseen.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("There is no display.");
    // These must be set before the window and the context are created; they do not change existing
    // ones.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    if (isFirst && SDL_GL_LoadLibrary(nullptr) != 0) Fail("OpenGL ES 2 is not available");
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (options.fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
    if (!window) Fail("No window can be opened");
    if (!options.hidden) SDL_SetWindowMinimumSize(window, 480, 270);
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("OpenGL ES 2 is not available");
    // Swaps wait for the screen's refresh; a hidden window has none to wait for.
    if (!options.hidden) SDL_GL_SetSwapInterval(1);
    painter = std::make_unique<GlPainter>();
    Texture::readsAhead = options.realTime;
}

// In real pixels, which on dense displays are more than the units of SDL_GetWindowSize.
Vector2 Window::Impl::GetPixelSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {float(width), float(height)};
}

// Flips y, since the game counts it from the bottom: (0.25, 0.25) in a window of 800 by 600 pixels
// becomes (200, 450).
Vector2 Window::Impl::ToPixels(float x, float y) const { return GetPixelSize() * Vector2{x, 1 - y}; }

void Window::Impl::DeliverFinger(const SDL_TouchFingerEvent& event, Input& input) {
    auto place = std::ranges::find(fingers, event.fingerId + 1);
    if (place == fingers.end() && event.type == SDL_FINGERDOWN) {
        // A new finger takes the lowest free number. When the first of two fingers is lifted, the
        // next to come down is 0 again, while the other stays 1.
        place = std::ranges::find(fingers, 0);
        if (place == fingers.end()) place = fingers.insert(place, 0);
        *place = event.fingerId + 1;
    }
    // Moves and lifts of a finger whose start was not seen are dropped.
    if (place == fingers.end()) return;
    int finger = int(place - fingers.begin());
    Vector2 position = ToPixels(event.x, event.y);
    if (event.type == SDL_FINGERDOWN) input.FingerDown(finger, position);
    if (event.type == SDL_FINGERMOTION) input.FingerMove(finger, position);
    if (event.type == SDL_FINGERUP) {
        input.FingerUp(finger, position);
        *place = 0;
    }
}

void Window::Impl::Deliver(const SDL_Event& event, World& world) {
    Input& input = GetInput(world);
    // SDL gives the mouse in window units, not pixels. Going through fractions makes 400 of 800
    // units into 800 of 1600 pixels.
    auto mouse = [&](int x, int y) {
        int width = 1, height = 1;
        SDL_GetWindowSize(window, &width, &height);
        return ToPixels(float(x) / float(width), float(y) / float(height));
    };
    switch (event.type) {
        case SDL_QUIT: closed = true; break;
        case SDL_APP_LOWMEMORY: world.Service<LowMemoryWarning>().raised(); break;
        case SDL_WINDOWEVENT:
            isLost = true;
            // The exchange makes the world hear of each pause and each return just once, even if
            // SDL repeats the event.
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED && !std::exchange(paused, true)) world.Pause(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED && std::exchange(paused, false)) world.Pause(false);
            break;
        case SDL_MOUSEBUTTONDOWN:
            // The left button acts as finger 0, so the game needs no separate handling of the
            // mouse.
            if (event.button.button == SDL_BUTTON_LEFT) input.FingerDown(0, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) input.FingerUp(0, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            // Moves count only while the button is held, as a finger has no place when it is up.
            if (event.motion.state & SDL_BUTTON_LMASK) input.FingerMove(0, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEWHEEL:
            input.Scroll(mouse(event.wheel.mouseX, event.wheel.mouseY), {event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: DeliverFinger(event.tfinger, input); break;
        case SDL_TEXTINPUT: input.Type(event.text.text); break;
        case SDL_KEYDOWN: {
            const SDL_Keysym& key = event.key.keysym;
            // F11 and Alt+Enter switch full screen and are not passed on as KeyDown; nor is
            // Ctrl+V, whose text arrives as if typed.
            if (key.sym == SDLK_F11 || (key.sym == SDLK_RETURN && (key.mod & KMOD_ALT))) {
                bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
                SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
            } else if (key.sym == SDLK_v && (key.mod & KMOD_CTRL)) {
                if (char* copied = SDL_GetClipboardText()) {
                    input.Type(copied);
                    SDL_free(copied);
                }
            } else {
                input.KeyDown(KeyOf(key.sym));
            }
            break;
        }
        case SDL_KEYUP: input.KeyUp(KeyOf(event.key.keysym.sym)); break;
        default: break;
    }
}

// Compares Unix time with that of the last call, because a steady clock may stand still during
// sleep. A jump of more than 60 seconds either way counts, so setting the clock by that much does
// too.
bool Window::Impl::HasSlept() {
    constexpr int64_t Longest = 60;
    const int64_t now = Clock::UnixSeconds();
    return std::abs(now - std::exchange(lastSecond, now)) > Longest;
}

// How long the last frame took, in seconds. While the machine slept, no time has passed for the game.
float Window::Impl::WaitForFrame(int frameRate) {
    // At least one frame a second, which also keeps a rate of 0 from dividing by zero.
    const std::chrono::duration<double> period(1 / double(std::max(frameRate, 1)));
    // Without real time nothing waits, and each frame lasts exactly its period: 0.02 seconds at a
    // rate of 50.
    if (!options.realTime) return float(period.count());
    const auto step = std::chrono::duration_cast<SteadyClock::duration>(period);
    std::this_thread::sleep_until(nextFrame);
    const auto now = SteadyClock::now();
    nextFrame = std::max(nextFrame + step, now);  // what was missed is not caught up
    constexpr float Longest = 0.25f;
    // After a hang of 3 seconds the game moves on by 0.25 only, so that one step never grows too
    // large.
    return std::min(std::chrono::duration<float>(now - std::exchange(lastFrame, now)).count(), Longest);
}

// The result tells Pump whether there is a new picture to swap in.
bool Window::Impl::Draw(World* world, bool canStay) {
    painter->Begin(GetPixelSize());
    if (world) PaintWorld(*world, *painter, GetPixelSize());
    return painter->End(options.realTime ? std::chrono::milliseconds(4) : std::chrono::minutes(1), canStay);
}

// Impl is already owned when Open runs, so if that throws, what has been opened so far is
// released.
Window::Window(const WindowOptions& options) : impl(std::make_unique<Impl>(options)) { impl->Open(); }
// Defined here because Impl is an incomplete type in a header that only declares it.
Window::~Window() = default;

bool Window::Pump(World& world) {
    impl->shown = &world;
    SDL_Event event;
    while (SDL_PollEvent(&event)) impl->Deliver(event, world);
    // Sleeps until an event comes instead of drawing frames that nobody sees. Closing the window
    // ends the wait as well.
    while (impl->paused && !impl->closed && SDL_WaitEvent(&event)) {
        impl->Deliver(event, world);
        // Its answer is not needed; the call restarts the measure, so that minutes spent minimized
        // are not taken for sleep below.
        impl->HasSlept();
    }
    if (impl->closed) return false;
    if (impl->options.realTime && impl->HasSlept()) {  // nobody tells; its player comes back to it as to a phone
        world.Pause(true);
        world.Pause(false);
    }

    Screen& screen = GetScreen(world);
    // The wish is taken out as it is read, so it applies once and does not undo a later resize by
    // the player. A width of 0 means no wish.
    if (const Vector2 wanted = std::exchange(world.Service<WantedSize>().size, {}); wanted.x > 0)
        SDL_SetWindowSize(impl->window, int(wanted.x), int(wanted.y));
    screen.size = impl->GetPixelSize();
    screen.safeArea = {0, 0, screen.size.x, screen.size.y};
    // Equal values mean a mismatch: neverSleeps is true while the screen saver is still enabled,
    // or the reverse. SDL is called only then.
    if (screen.neverSleeps == bool(SDL_IsScreenSaverEnabled())) screen.neverSleeps ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    bool isNew = false;
    const bool canStay = !impl->options.hidden && !std::exchange(impl->isLost, false);
    // The drawing runs from within the world's frame. If it is not called, isNew stays false and
    // the window keeps its picture.
    world.Frame(impl->WaitForFrame(screen.frameRate), [&] { isNew = impl->Draw(&world, canStay); });
    if (isNew) SDL_GL_SwapWindow(impl->window);
    return !world.isQuitting;
}

// Draws without leave to keep the old picture, so there are pixels to read back. If the world is
// gone, the picture is black.
bool Window::Save(const std::string& file) {
    impl->Draw(impl->shown.Get());  // a shown frame can no longer be read
    const std::vector<uint8_t> pixels = impl->painter->ReadPixels();
    const Vector2 size = impl->GetPixelSize();
    // Three bytes a pixel and no padding between rows. The surface only borrows the pixels, so the
    // vector must outlive it.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), int(size.x), int(size.y), 24,
                                                              int(size.x) * 3, SDL_PIXELFORMAT_RGB24);
    const bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    if (!saved) LogError("The picture " + file + " cannot be written: " + SDL_GetError());
    // SDL accepts a null surface here, so a failed creation needs no branch of its own.
    SDL_FreeSurface(surface);
    return saved;
}

// Valid only as long as this window lives, which owns the painter.
Painter& Window::GetPainter() { return *impl->painter; }

}  // namespace Orvane
