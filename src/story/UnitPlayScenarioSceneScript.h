// A screen for a story alone. It brings the story scene, and gives the sign to begin once it is itself to be seen.
#pragma once

#include "core/Steps.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class UnitPlayScenarioSceneScript : public UISceneBase {
protected:
    void OnPreAwake() override;
    bool IsInEventStart() override { return isReady && UISceneBase::IsInEventStart(); }
    void OnInEventPost() override;
    void OnUpdate() override;
    void OnUnloadEventPre() override;

private:
    Steps Run();
    Steps ShowBiographyTitle();
    static bool HasBiographyTitle();

    Steps flow;
    bool isReady = false;            // all that it needs is loaded
    bool passedInEventPost = false;  // it is the screen now
};

}  // namespace Orvane
