// Brings copies of what it holds into a cut-in, beside itself, at a moment that somebody else tells.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class SimpleCutEventItem : public ComponentOf<SimpleCutEventItem> {
public:
    std::array<Ref<SceneObject>, 4> templates;

    void ExecuteEvent() const {
        for (const auto& source : templates) {
            if (!source) continue;
            SceneObject& copy = source->Copy();
            copy.SetParent(GetSceneObject()->GetParent(), false);
            copy.SetActive(true);
        }
    }

protected:
    void OnCopied(const CopyMap& map) override {
        for (auto& source : templates) map.Follow(source);
    }
};

}  // namespace Orvane
