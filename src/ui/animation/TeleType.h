// Writes the text of its object letter by letter.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class TeleType : public ComponentOf<TeleType> {
public:
    float waitTime = 1;  // seconds for each letter
    int visibleStartCharacterIndex = 0;  // what stands before is there from the start
    bool onlyVisibleCharactor = false;   // blanks take no time
    bool isLoop = false;

protected:
    void OnStart() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    float time = 0;
    int shown = 0;
};

}  // namespace Orvane
