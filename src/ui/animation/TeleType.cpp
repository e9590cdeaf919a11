/*
 * Raises the text's number of visible characters by one step each time waitTime has passed, and
 * starts over at the end if it loops.
 */
#include "ui/animation/TeleType.h"

#include "engine/World.h"
#include "engine/ui/TextLayout.h"

namespace Orvane {

void TeleType::OnStart() {
    shown = visibleStartCharacterIndex;
    if (auto* text = GetSceneObject()->Get<TextGraphic>()) text->visibleCharacters = shown;
}

void TeleType::Update() {
    auto* text = GetSceneObject()->Get<TextGraphic>();
    time += GetWorld().deltaTime;
    if (!text || time < waitTime) return;
    time = 0;
    const TextLayout& whole = text->LayOut();
    if (shown >= whole.characters) {
        if (isLoop) shown = visibleStartCharacterIndex;
    } else {
        if (onlyVisibleCharactor) {
            // Needs letters in order of index. In "ab c" with 2 shown, the next letter has index
            // 3, so the blank and the c appear together; blanks at the end appear in one step.
            const auto next = std::ranges::lower_bound(whole.letters, shown, {}, &PlacedLetter::index);
            shown = next == whole.letters.end() ? whole.characters - 1 : next->index;
        }
        ++shown;
    }
    text->visibleCharacters = shown;
}

}  // namespace Orvane
