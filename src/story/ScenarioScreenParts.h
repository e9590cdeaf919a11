// What frames a story: the window with what is said, the narration, the way to skip.
#pragma once

#include "story/AnimationController.h"
#include "story/ScenarioParts.h"

namespace Orvane {

class TextGraphic;
struct MessageTag;

// Words that come letter by letter, with small readings above some of them. Places count the text's characters, its
// tags too.
class ScenarioWords : public ScenarioUIParts {
public:
    ScenarioWords(ScenarioSceneScript& parent, uint64_t textId, uint64_t rubyId);
    int TextFontSize = 0;

    void Initialize() override;
    void SetText(std::string_view message, const std::vector<MessageTag>& tags);  // nothing of it is seen yet
    void ShowUpTo(int charIndex);

private:
    static constexpr int MaxRuby = 10;
    struct Ruby {
        int start, end, fontSize;
    };
    void Place(int index);

    uint64_t rubyId;
    Ref<TextGraphic> text;
    std::vector<int> seen;  // characters, up to each place
    std::vector<Ruby> rubyData;
    size_t nextDispRubyIndex = 0;
};

class ScenarioTextWindow : public ScenarioUIParts {
public:
    explicit ScenarioTextWindow(ScenarioSceneScript& parent);
    void Initialize() override;
    void Setup();  // empty, for the next page
    void SetName(const std::string& name);
    void SetEnableVoiceIcon(bool isEnable);

    ScenarioWords speech;
    UIPartsBase panel;
    AnimationController animationTextWindow, animationTextMessage;
};

class ScenarioNarration : public ScenarioUIParts {
public:
    explicit ScenarioNarration(ScenarioSceneScript& parent);
    void Initialize() override;

    ScenarioWords text;
    UIPartsBase panel;
};

class ScenarioSystemUI : public ScenarioUIParts {
public:
    explicit ScenarioSystemUI(ScenarioSceneScript& parent);
    void Initialize() override;
    void Open();
    void Close() { skipButton.Close(); }
    bool IsPlaying() const { return !skipButton.IsAnimationEnd(); }
    bool CanSkip() const { return skipButton.IsShow(); }
    void SetActivePageFeedIcon(bool isActive);

    AnimationController animation;  // of the whole screen

private:
    UIPartsBase skipButton;
};

}  // namespace Orvane
