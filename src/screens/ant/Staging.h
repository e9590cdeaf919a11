// What a result shows step by step. A touch shows how it ends:
//
//     Steps AntPartsResult::Stage() {
//         Word party = Show(GetRoot(), "In_Party");
//         co_yield party;
//         Show(GetRoot(), "In_Score");
//     }
//     …
//     if (!IsOver()) Skip();
#pragma once

#include "core/Steps.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class StagedParts : public UIPartsBase {
public:
    using UIPartsBase::UIPartsBase;
    void Update(float deltaTime) override;

protected:
    virtual Steps Stage() = 0;
    void Begin();
    void Skip();
    bool IsSkipped() const { return isSkipped; }
    bool IsOver() const { return isBegun && steps.Count() == 0; }

    Word Show(const UIElementObject& element, std::string_view group);  // says when it has been shown
    float frameTime = 0;

private:
    EnumeratorController steps;
    std::vector<std::pair<UIElementObject, std::string>> shown;
    bool isBegun = false, isSkipped = false;
};

}  // namespace Orvane
