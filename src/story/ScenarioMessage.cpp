/*
 * Reveals a message letter by letter, with longer waits after punctuation, and fires the tags
 * bound to positions in the text. Update counts waitTimer down and calls Advance, which takes one
 * Step and sets the next wait; ShowAll takes the same steps without waiting. Both finish through
 * End, which fires the tags still left.
 */
#include "story/ScenarioMessage.h"

#include "core/Unicode.h"
#include "story/ScenarioScreenParts.h"

namespace Orvane {
namespace {

constexpr float DefaultWaitMessageSec = 0.01f, CommaWaitMessageSec = 0.1f, PeriodWaitMessageSec = 0.2f;
constexpr float MessageHighSpeed = 0.5f;  // of those waits
constexpr float ShortWait = 1 / 30.0f;    // in fast mode, another letter comes in the same frame

bool EndsWord(std::u32string_view text, size_t at) { return at + 1 == text.size() || text[at + 1] == ' ' || text[at + 1] == '\n'; }

}  // namespace

void ScenarioMessage::Setup(ScenarioWords* place) {
    text = place;
    isPlaying = false;
    interruptCallback = {};
    tagList.clear();
    currentMessage.clear();
    currentCharIndex = 0;
}

void ScenarioMessage::SetMessage(std::string_view message, std::vector<MessageTag> tags) {
    // Positions count decoded characters, not bytes, and tag positions are compared with them.
    currentMessage = Unicode::Decode(message);
    tagList = std::move(tags);
    if (text) text->SetText(message, tagList);
}

void ScenarioMessage::Update(float deltaTime) {
    if (!isPlaying || (waitTimer -= deltaTime) >= 0) return;
    waitTimer = 0;
    const bool isFast = fastMode;
    Advance();
    // A fast letter costs 0.01 * 0.5 = 0.005 s, less than 1/30, so a second one follows in this
    // frame; a fast comma costs 0.05 s and has to wait.
    if (!isFast || !isPlaying || waitTimer >= ShortWait) return;
    waitTimer = 0;
    Advance();
}

void ScenarioMessage::Advance() {
    int milliSecond = 0;
    const float speed = fastMode ? MessageHighSpeed : 1;
    switch (Step(milliSecond)) {
        case DisplayCharKind::None: return End();
        case DisplayCharKind::Normal: waitTimer += DefaultWaitMessageSec * speed; break;
        case DisplayCharKind::Comma: waitTimer += CommaWaitMessageSec * speed; break;
        case DisplayCharKind::Period: waitTimer += PeriodWaitMessageSec * speed; break;
        case DisplayCharKind::WaitMilliSecond: waitTimer += float(milliSecond) / 1000; break;
    }
}

void ScenarioMessage::ShowAll() {
    if (!isPlaying) return;
    for (int ignored = 0; Step(ignored) != DisplayCharKind::None;) {
    }
    End();
}

ScenarioMessage::DisplayCharKind ScenarioMessage::Step(int& milliSecond) {
    if (currentCharIndex >= currentMessage.size()) return DisplayCharKind::None;
    while (currentMessage[currentCharIndex] == '<') {
        const size_t end = currentMessage.find(U'>', currentCharIndex);
        if (end == currentMessage.npos) break;
        // Kept on the last character, so that the index stays valid when a tag ends the text.
        currentCharIndex = std::min(end + 1, currentMessage.size() - 1);
    }
    milliSecond = RunTags(int(currentCharIndex));
    // currentCharIndex has not moved past the letter, so it is shown after the wait, once no tag
    // asks for another.
    if (milliSecond > 0) return DisplayCharKind::WaitMilliSecond;
    text->ShowUpTo(int(currentCharIndex));
    const size_t shown = currentCharIndex++;
    switch (currentMessage[shown]) {
        case U'、': return DisplayCharKind::Comma;
        case U'。': return DisplayCharKind::Period;
        // In other scripts they also stand within numbers and words.
        case ',': return EndsWord(currentMessage, shown) ? DisplayCharKind::Comma : DisplayCharKind::Normal;
        case '.':
        case '!':
        case '?': return EndsWord(currentMessage, shown) ? DisplayCharKind::Period : DisplayCharKind::Normal;
        default: return DisplayCharKind::Normal;
    }
}

int ScenarioMessage::RunTags(int charIndex) {
    for (MessageTag& tag : tagList) {
        if (tag.code == MsgCode::ruby || tag.executed || tag.startCharIndex + tag.offset > charIndex || !interruptCallback) continue;
        // Marked before the call, so the tag cannot fire twice even if the callback leads back
        // here.
        tag.executed = true;
        if (const int wait = interruptCallback(tag); wait > 0) return wait;
    }
    return 0;
}

// Also those behind the last letter. Nobody waits for them any more.
void ScenarioMessage::End() {
    isPlaying = false;
    // INT_MAX lies past every position. RunTags stops at each tag that asks for a wait, so it is
    // called until none does; each such call marks one more tag, which ends the loop.
    while (RunTags(INT_MAX) > 0) {
    }
}

}  // namespace Orvane
