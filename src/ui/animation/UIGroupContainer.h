// The animation groups of an element, by name. Without this component, an element's groups are made of the
// tweens and changers on and below it that name one themselves.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class UIChanger;
class UITweener;

class UIGroupContainer : public ComponentOf<UIGroupContainer> {
public:
    // The names that screens and controls use.
    static constexpr std::string_view In = "In", Out = "Out", Wait = "Wait", Push = "Push", On = "On", Off = "Off";

    struct Group {
        std::string groupID;
        std::vector<Ref<UITweener>> tweeners;
        std::vector<Ref<UIChanger>> changers;
    };
    std::vector<Group> groups;

protected:
    void OnCopied(const CopyMap& copies) override;
};

}  // namespace Orvane
