// Lets a page's text appear letter by letter, and does what stands between the letters: a face changes, a sound is
// heard, somebody hesitates.
#pragma once

#include "core/MessageFile.h"
#include "story/ScenarioParts.h"

namespace Orvane {

class ScenarioWords;

class ScenarioMessage : public ScenarioUIParts {
public:
    using ScenarioUIParts::ScenarioUIParts;

    bool fastMode = false;  // while the reader holds the screen
    // Does what a tag says, and answers how many milliseconds the text waits for it.
    std::function<int(const MessageTag&)> interruptCallback;

    void Initialize() override { Release(), fastMode = false; }
    void Release() override { Setup(nullptr); }
    void Setup(ScenarioWords* place);  // nothing is told
    void SetMessage(std::string_view message, std::vector<MessageTag> tags);
    void Play() { isPlaying = text != nullptr, waitTimer = 0; }
    void Update(float deltaTime);
    void ShowAll();
    bool IsPlaying() const { return isPlaying; }

private:
    // What the last step has shown, and with that how long it holds the next one.
    enum class DisplayCharKind { None, Normal, Comma, Period, WaitMilliSecond };
    DisplayCharKind Step(int& milliSecond);
    void Advance();
    void End();
    int RunTags(int charIndex);  // those that have been reached, up to one that waits

    ScenarioWords* text = nullptr;
    std::u32string currentMessage;
    std::vector<MessageTag> tagList;
    size_t currentCharIndex = 0;
    float waitTimer = 0;
    bool isPlaying = false;
};

}  // namespace Orvane
