/*
 * Starts a story's sounds and keeps a handle for each, so that they can be ended by category or
 * all at once. A handle stays in the list after its sound has ended by itself, hence the IsValid
 * checks.
 */
#include "story/ScenarioSound.h"

namespace Orvane {

void ScenarioSound::Play(Category category, uint32_t cueUid) {
    if (cueUid == 0) return;
    // A new ambience replaces the old one; sounds of other categories add up.
    if (category == Category::Environmental) Stop(category);
    handles.push_back({category, SoundManager::Instance().PlaySound(cueUid)});
}

void ScenarioSound::Stop(Category category) {
    SoundManager& sounds = SoundManager::Instance();
    if (category == Category::BGM) sounds.StopBGM();
    std::erase_if(handles, [&](const Handle& one) {
        if (one.category != category) return false;
        if (sounds.IsValid(one.handle)) sounds.Stop(one.handle);
        return true;
    });
}

void ScenarioSound::StopAll() {
    SoundManager& sounds = SoundManager::Instance();
    // Music left playing is forgotten too, so IsPlaying then says false for BGM.
    for (const Handle& one : std::exchange(handles, {}))
        if (sounds.IsValid(one.handle) && !(continuePlayBGM && one.category == Category::BGM)) sounds.Stop(one.handle);
}

bool ScenarioSound::IsPlaying(Category category) const {
    return std::ranges::any_of(handles,
                               [&](const Handle& one) { return one.category == category && SoundManager::Instance().IsValid(one.handle); });
}

}  // namespace Orvane
