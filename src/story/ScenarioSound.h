// What a story is heard by. It remembers what it has begun, and ends it with the story.
#pragma once

#include "assets/sound/SoundManager.h"

namespace Orvane {

class ScenarioSound {
public:
    enum class Category { BGM, Environmental, SE, Voice };
    bool continuePlayBGM = false;  // its music goes on after the story

    void Play(Category category, uint32_t cueUid);
    void Stop(Category category);
    void StopAll();
    bool IsPlaying(Category category) const;

private:
    struct Handle {
        Category category;
        SoundHandle handle;
    };
    std::vector<Handle> handles;
};

}  // namespace Orvane
