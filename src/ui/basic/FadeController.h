// Covers the screen with a plain colour and uncovers it again, by the animation groups of one element.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

class FadeController : public Object {
public:
    using Callback = std::function<void()>;

    // `root` is switched on for each fade, `fade` is the picture that covers.
    void Initialize(SceneObject* root, UIElementObject fade);
    bool isInitialized() const { return bool(element); }
    void Deactive();

    // A fade that is asked for while the other one runs follows it; of several, the last. What already is
    // as asked for calls back at once. Before `Initialize` nothing happens, and nobody is called.
    void BlackOut(Callback onFinished, std::string animId) { Fade({FadeOut, Color::Black(), std::move(animId)}, std::move(onFinished)); }
    void BlackIn(Callback onFinished, std::string animId) { Fade({FadeIn, Color::Black(), std::move(animId)}, std::move(onFinished)); }
    void WhiteOut(Callback onFinished, std::string animId) { Fade({FadeOut, Color{}, std::move(animId)}, std::move(onFinished)); }
    void WhiteIn(Callback onFinished, std::string animId) { Fade({FadeIn, Color{}, std::move(animId)}, std::move(onFinished)); }

    bool IsCovered() const { return state == FadeOut && !runs; }  // nothing of the screen is seen
    bool IsFadeInFinished() const { return state == FadeIn && !runs; }

private:
    enum State { None, FadeOut, FadeIn };
    struct Request {
        State state;
        Color color;
        std::string animId;
    };
    void Fade(Request request, Callback onFinished);
    void Start(const Request& request);
    void Finish();

    Ref<SceneObject> root;
    UIElementObject element;
    State state = None;
    bool runs = false;
    std::array<std::vector<Callback>, 3> waiting;  // for the end of each kind of fade
    std::optional<Request> next;
};

}  // namespace Orvane
