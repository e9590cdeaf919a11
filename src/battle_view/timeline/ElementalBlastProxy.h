// An element blast: its cut-in, then whoever strikes and whom it hits, with nobody else to be seen. Who wants it short
// sees the cut-in alone.
#pragma once

#include "battle_view/timeline/ActorTimelineProxy.h"

namespace Orvane {

class ElementalBlastProxy : public ActorTimelineProxy {
public:
    std::vector<Ref<ActorProxy>> targets;
    bool isCommon = false;  // the short one

protected:
    void Initialize() override { fixesTimeScale = !isCommon; }
    void Show() override;
    void OnDestroy() override;
    std::vector<TimelineBindInfo> CreateBindActorList() const override;
    void Destruct() override;

private:
    void OnLoaded();
    int GetCutinArmy() const;
    void FindPicture();
    void GiveStageBack();

    int branchNo = 0;
    bool hidesStage = false;
    std::optional<int> frameRate;  // of before
};

}  // namespace Orvane
