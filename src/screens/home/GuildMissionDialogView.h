// The boards of a guild's season, one at a time. What the members have achieved since the player last looked is
// stamped, board after board, each of which unlocks the next.
#pragma once

#include "assets/sound/SoundManager.h"
#include "screens/home/GuildMissionBoardData.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GuildMissionDialogView : public UIPartsBase {
public:
    explicit GuildMissionDialogView(UISceneBase& scene);

    // Without a board, `onClosed` runs at once.
    void OpenDialog(std::shared_ptr<const GuildMissionBoardDataList> boards, std::function<void()> onClosed);
    void Update(float deltaTime) override;
    void OnUIEvent(UIEvent& event) override;
    bool PlayingAnimation() const { return !animationInfoList.empty(); }

protected:
    void OnClosed() override;
    void OnRelease() override;

private:
    struct PlayTimingInfo {
        UIElementObject target;
        std::vector<const char*> groups;
        float timing;        // seconds on `animationTimer`
        uint32_t sound = 0;  // none
        float soundTiming = 0;
        float nextTimingDelayBase = 0;  // for those after it
        bool isPlayed = false, isSoundPlayed = false, isEnd = false;
        SoundHandle soundHandle{};
        bool CheckEnd();
    };

    const GuildMissionBoardData& GetBoard(int page) const { return boardDataList->list[size_t(page)]; }
    int GetPageMax() const { return boardDataList ? int(boardDataList->list.size()) : 0; }
    void Setup();
    void SetupBoardInfo(int page, bool playAnimation);
    void SetupPageInfo(const GuildMissionBoardData& board, bool playAnimation);
    void ChangeImageCompleteLockUI(const GuildMissionBoardData& board);
    void SetupPanel(int panel, const GuildMissionData& mission, bool isCurrentBoard, bool playAnimation);
    void ShowReward(const UIElementObject& place, int iconIndex, const GuildMissionData& mission);
    void SetupComplete(const GuildMissionBoardData& board, bool playAnimation);
    void Stamp(const UIElementObject& target, const GuildMissionData& mission, bool playAnimation, const PlayTimingInfo& stamp);
    void PlayAchievedAnimation(int page);
    void AddAnimationInfo(PlayTimingInfo info);
    void UpdateAnimation(float deltaTime);

    ResourceCacheSubdivisional banner;
    std::shared_ptr<const GuildMissionBoardDataList> boardDataList;
    std::function<void()> onClosedCallback;
    float waited = -1;  // seconds for the banners; below 0: not waiting
    int panelCount = 0;
    int currentPageIndex = 0;
    int prevCurrentPageIndex = 0;  // where the animation began
    float animationTimer = 0;
    std::vector<PlayTimingInfo> animationInfoList;
    std::function<void()> achievedAnimationFinished;
};

}  // namespace Orvane
