// How the player's own giant fared while others fought it (scene 202): a line for each event, the fights among them played
// again one after another, and what it has earned.
#pragma once

#include "screens/raid/RaidPreviewTimeline.h"
#include "screens/raid/RaidSceneBase.h"
#include "ui/lists/ReusingLayoutController.h"

namespace Orvane {

class RaidPreviewReward;
struct ApiRaidMorvapreviewfinish;

class RaidPreviewSceneScript : public RaidSceneBase {
public:
    RaidPreviewSceneScript();
    ~RaidPreviewSceneScript() override;

protected:
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override {
        RaidSceneBase::OnOutEventPre();
        isPreviewEnd = true;  // nobody is asked any more
    }
    void OnOutEventPost() override;
    void OnUpdate() override { timeline->Update(); }
    void OnRelease() override { timeline = nullptr; }
    bool CanLeave() const override { return !isPreviewEndDialog; }

private:
    struct Line {
        std::string time, text;
        int totalDefeatNum = 0;  // up to this one
        int achievementDefeatCount = 0;  // that it announces; 0: none
        std::optional<RaidPreviewTimeline::Fight> fight;  // none: it cannot be played
    };
    void CallApiRaidMorvapreviewhistory();
    void Setup();
    void ReadLines();
    void ShowLine(ReusingLayoutController::UpdateData row);
    void SelectLog(int index);  // the line that plays; -1: none
    void ShowSelected(int duplicateIndex, bool isSelected) const;
    void SetSelectLogPosition();

    void StartPlayLog();
    void NextPlayLog();
    void TimelinePlay();
    void CheckTargetSuppressionNum();
    void OnLogPlayButton(int duplicateIndex);
    void OnLogDisplayRegionButton();
    void OnPreviewEndButton();
    void AskForEnd();
    void FinishPreview();

    std::unique_ptr<RaidPreviewTimeline> timeline;
    std::unique_ptr<RaidPreviewReward> reward;
    ReusingLayoutController reusingLayout;
    std::vector<Line> logList;
    bool isInitializedNetwork = false;
    bool isOpen = false;      // the list shows several lines
    bool isAutoPlay = true;   // until the player chooses one
    bool isPreviewEndDialog = false, isPreviewEnd = false;
    int replays = 0;  // that have begun
};

}  // namespace Orvane
