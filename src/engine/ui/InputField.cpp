/*
 * Edits UTF-8 text with the keyboard. A click calls Focus, which claims the selection in Input;
 * from then on Update feeds the typed text of a frame to Insert and its keys to PressKey, until
 * the selection goes elsewhere or Enter ends a field of one line. The caret is a byte position
 * that these steps keep between whole characters. After an edit ShowText comes first, then
 * onValueChanged tells the listeners.
 */
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

bool IsContinuation(char byte) { return (byte & 0xC0) == 0x80; }

size_t CountCharacters(std::string_view text) {
    return size_t(std::ranges::count_if(text, [](char byte) { return !IsContinuation(byte); }));
}

// Steps back over the tail bytes of a character. In "aé", which has 3 bytes, it goes from 3 past
// the tail at 2 to 1, where the é begins.
size_t Before(const std::string& text, size_t at) {
    while (at > 0 && IsContinuation(text[--at])) {
    }
    return at;
}

size_t After(const std::string& text, size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && IsContinuation(text[at])) ++at;
    return at;
}

}  // namespace

void InputField::SetText(std::string newText) {
    if (text == newText) return;
    SetTextSilently(std::move(newText));
    onValueChanged(text);
}

void InputField::SetTextSilently(std::string newText) {
    text = std::move(newText);
    caret = text.size();
    ShowText();
}

void InputField::Focus() {
    if (!IsActive() || !IsInteractable()) return;
    GetInput(GetWorld()).selected = GetSceneObject();
    if (std::exchange(focused, true)) return;
    caret = text.size();
    ShowText();
}

void InputField::Unfocus() {
    // `focused` falls before onEndEdit runs, so a listener that calls Unfocus again causes no
    // second end.
    if (!std::exchange(focused, false)) return;
    ShowText();
    onEndEdit(text);
}

void InputField::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click) Focus();
}

void InputField::Update() {
    if (!focused) return;
    const Input& input = GetInput(GetWorld());
    if (input.selected != GetSceneObject()) return Unfocus();
    if (!input.typedText.empty()) Insert(input.typedText);
    // A copy, since listeners run meanwhile, and `focused` is asked again because Enter may have
    // ended the editing.
    for (Key key : std::vector(input.pressedKeys))
        if (focused) PressKey(key);
}

void InputField::Insert(std::string_view typed) {
    std::string accepted;
    size_t count = CountCharacters(text);
    for (size_t at = 0; at < typed.size();) {
        size_t end = at + 1;
        while (end < typed.size() && IsContinuation(typed[end])) ++end;
        const std::string_view character = typed.substr(at, end - at);
        at = end;
        const auto first = static_cast<unsigned char>(character[0]);
        if (content == Content::Digits && !std::isdigit(first)) continue;
        if (content == Content::Alphanumeric && !std::isalnum(first)) continue;
        if (first == '\n' && !multiLine) continue;
        // The limit counts characters, not bytes, and 0 means none. With a limit of 5 and "abc" in
        // the field, typing "xyz" adds "xy".
        if (characterLimit > 0 && count >= size_t(characterLimit)) break;
        accepted += character;
        ++count;
    }
    if (accepted.empty()) return;
    text.insert(caret, accepted);
    caret += accepted.size();
    ShowText();
    onValueChanged(text);
}

void InputField::PressKey(Key key) {
    const std::string before = text;
    switch (key) {
        case Key::Left: caret = Before(text, caret); break;
        case Key::Right: caret = After(text, caret); break;
        case Key::Home: caret = 0; break;
        case Key::End: caret = text.size(); break;
        case Key::Backspace: {
            const size_t from = Before(text, caret);
            text.erase(from, caret - from);
            caret = from;
            break;
        }
        case Key::Delete: text.erase(caret, After(text, caret) - caret); break;
        // Both calls show the text and call the listeners themselves, so the end of this method is
        // skipped.
        case Key::Enter: return multiLine ? Insert("\n") : Unfocus();
        default: return;
    }
    ShowText();
    if (text != before) onValueChanged(text);
}

void InputField::ShowText() {
    if (placeholder) placeholder->SetEnabled(text.empty() && !focused);
    if (!textGraphic) return;
    auto show = [this](std::string_view part) { return password ? std::string(CountCharacters(part), '*') : std::string(part); };
    const std::string_view all = text;
    std::string shown = focused ? show(all.substr(0, caret)) + "|" + show(all.substr(caret)) : show(all);
    // A carriage return after "<" breaks up what a rich graphic would read as a tag. `at` then
    // stands past the "<", so the search moves on.
    for (size_t at = 0; textGraphic->IsRich() && (at = shown.find('<', at)) != std::string::npos;) shown.insert(++at, 1, '\r');  // no tag
    textGraphic->SetText(shown);
}

void InputField::OnCopied(const CopyMap& copies) {
    copies.Follow(textGraphic);
    copies.Follow(placeholder);
    focused = false;
}

}  // namespace Orvane
