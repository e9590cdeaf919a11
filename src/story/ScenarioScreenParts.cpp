/*
 * Shows the words of a story and the frames around them. ScenarioWords serves both the text window
 * and the narration: SetText stores a message with nothing visible and collects its readings, then
 * ShowUpTo uncovers the letters up to a place and positions each reading once its start is
 * reached. Places count the raw text, and seen turns them into the number of visible characters.
 * The system part offers the skip button and the page feed icon.
 */
#include "story/ScenarioScreenParts.h"

#include "core/Global.h"
#include "core/MessageFile.h"
#include "data/Enumerations.h"
#include "engine/ui/TextLayout.h"
#include "scenes/Event.h"
#include "story/ScenarioPlayer.h"
#include "story/ScenarioSceneScript.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::Event;

UIElementObject ScenarioUIParts::GetElement(uint64_t uniqueId, int duplicateIndex) const {
    return parent.GetElement(uniqueId, duplicateIndex);
}

// --- Texts

ScenarioWords::ScenarioWords(ScenarioSceneScript& parent, uint64_t textId, uint64_t rubyId)
    : ScenarioUIParts(parent), rubyId(rubyId), text(GetElement(textId).GetText()) {
    if (text) TextFontSize = int(text->size);
    // All the copies are made ahead, so SetText and Place only pick one by its index.
    for (int i = 0; i < MaxRuby; ++i) parent.DuplicateObject(rubyId, i).SetActive(false);
}

void ScenarioWords::Initialize() { SetText("", {}); }

void ScenarioWords::SetText(std::string_view message, const std::vector<MessageTag>& tags) {
    if (!text) return;
    text->SetText(message);
    text->visibleCharacters = 0;
    seen = CountSeenCharacters(message);
    nextDispRubyIndex = 0;
    rubyData.clear();
    for (const MessageTag& tag : tags) {
        if (tag.code != MsgCode::ruby || rubyData.size() == MaxRuby) continue;
        GetElement(rubyId, int(rubyData.size())).SetText(tag.rubyString);
        // Both ends are shifted by the tag's offset: 4 to 6 with offset 2 becomes 6 to 8. A size
        // of 0 stands for the size of the text itself.
        rubyData.push_back({tag.startCharIndex + tag.offset, tag.endCharIndex + tag.offset, tag.fontSize ? tag.fontSize : TextFontSize});
    }
    for (int i = 0; i < MaxRuby; ++i) GetElement(rubyId, i).SetActive(false);
}

void ScenarioWords::ShowUpTo(int charIndex) {
    // An empty list must not get further: clamp would be given an upper bound of -1.
    if (!text || seen.empty()) return;
    // With 5 places, an index of 9 reads the last entry, so a place beyond the end shows the whole
    // text.
    text->visibleCharacters = seen[size_t(std::clamp(charIndex, 0, int(seen.size()) - 1))];
    // One call may pass several readings, and all that are due are placed. They must be in order
    // of their start, or an early one waits behind a late one.
    for (; nextDispRubyIndex < rubyData.size() && charIndex >= rubyData[nextDispRubyIndex].start; ++nextDispRubyIndex)
        Place(int(nextDispRubyIndex));
}

// Over the middle of its letters, which stand where they will be seen; a long one begins with the line.
void ScenarioWords::Place(int index) {
    const Ruby& ruby = rubyData[size_t(index)];
    const TextLayout& layout = text->LayOut();
    auto find = [&](int place) {
        // seen counts characters while the layout numbers letters from 0: a count of 4 means
        // letter 3. A place outside the text gives -1.
        const int letter = place >= 0 && size_t(place) < seen.size() ? seen[size_t(place)] - 1 : -1;
        return std::ranges::find(layout.letters, letter, &PlacedLetter::index);
    };
    const auto first = find(ruby.start), last = find(ruby.end);
    const UIElementObject element = GetElement(rubyId, index);
    // Without both letters there is nothing to stand over, and the reading stays hidden for the
    // rest of this text.
    if (first == layout.letters.end() || last == layout.letters.end()) return;
    constexpr float MiddleOfLetter = 0.36f, Gap = 3;
    const Rect area = text->GetSceneObject()->GetRect();
    // The height left above the lines: an area of 100 with 60 of text gives 0 at the top, 20 in
    // the middle, 40 at the bottom.
    const float spare = (area.height - layout.size.y) * (text->verticalAlign == VerticalAlign::Top      ? 0
                                                         : text->verticalAlign == VerticalAlign::Middle ? 0.5f
                                                                                                        : 1);
    // Letters centred at 20 and 60 put the reading at 40; if it is 100 wide, half its width wins
    // and it moves to 50.
    const float x =
        std::max((first->x + first->advance / 2 + last->x + last->advance / 2) / 2, element.GetText()->GetPreferredSize().x / 2);
    const float y = -first->y + first->size * MiddleOfLetter + (element.GetText()->size + float(ruby.fontSize)) / 2 + Gap;
    element.SetActive(true);
    element.SetLocalPos({area.x + x, area.YMax() - spare + y, 0});
}

// --- The text window

ScenarioTextWindow::ScenarioTextWindow(ScenarioSceneScript& parent)
    : ScenarioUIParts(parent),
      speech(parent, TxtLabel_moved_Text01, TxtLabel_Text01_Ruby),
      panel(parent, Img_moved_Textwindow),
      animationTextWindow({GetObject(Node_UIEventMain_Words)}),
      animationTextMessage({GetObject(Node_Textwindow_Message)}) {}

void ScenarioTextWindow::Initialize() {
    Setup();
    Hide(panel);
    SetEnableVoiceIcon(false);
}

void ScenarioTextWindow::Setup() {
    speech.Initialize();
    SetName("");
    animationTextWindow.Initialize();
    animationTextMessage.Initialize();
}

void ScenarioTextWindow::SetName(const std::string& name) {
    GetElement(Img_Textwindow_Nameplate).SetActive(!name.empty());
    GetElement(TxtLabel_Nameplate_ChrName).SetText(name);
}

void ScenarioTextWindow::SetEnableVoiceIcon(bool isEnable) { GetElement(Img_Textwindow_IconVoice).SetActive(isEnable); }

// --- The narration

ScenarioNarration::ScenarioNarration(ScenarioSceneScript& parent)
    : ScenarioUIParts(parent),
      text(parent, TxtLabel_NarrationTextSet_NarrationText01, TxtLabel_NarrationText01_Ruby),
      panel(parent, Node_UIEventMain_NarrationTextSet) {}

void ScenarioNarration::Initialize() {
    text.Initialize();
    Hide(panel);
}

// --- The system's own

ScenarioSystemUI::ScenarioSystemUI(ScenarioSceneScript& parent)
    : ScenarioUIParts(parent),
      animation({GetObject(Canvas_BackGround), GetObject(Canvas_Cast), GetObject(Canvas_UIEvent)}),
      skipButton(parent, Btn_UIEventMain_BtnSkip) {}

void ScenarioSystemUI::Initialize() {
    Hide(skipButton);
    SetActivePageFeedIcon(false);
    animation.Initialize();
}

void ScenarioSystemUI::Open() {
    const PlayTiming timing = Global::scenarioPlayer().timing();
    const bool isTold = IsTutorialTiming(timing) && timing != PlayTiming::TutorialSkippable;
    // No skip button in a tutorial, unless it is TutorialSkippable, nor for Gacha;
    // ScenarioStatePlay asks CanSkip and then refuses the back key too.
    if (!isTold && timing != PlayTiming::Gacha) skipButton.Open();
}

void ScenarioSystemUI::SetActivePageFeedIcon(bool isActive) {
    const UIElementObject icon = GetElement(AnimGrp_UIEventMain_CurPagefeed001);
    icon.SetActive(isActive);
    if (isActive) icon.PlayAnimation("CurAnim");
}

}  // namespace Orvane
