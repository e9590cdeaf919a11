// The mission boards of the home screen, one page at a time: what there is to do and to get, and stamps for what
// has been done since the player last looked.
//
// What plays by itself after a page is set up follows a schedule on a clock of its own; the player can skip it.
#pragma once

#include "screens/home/HomeMissionData.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

struct ApiBoardCurrentinfo;

struct HomeMissionCallbacks {
    std::function<void()> onClosed;
    std::function<void()> onAbort;                      // it goes away with its screen, or leads on to the next page
    std::function<void()> onClosedReleaseNotification;  // the next page has been fetched, but the view has closed meanwhile
};

class HomeMissionDialogView : public UIPartsBase {
public:
    explicit HomeMissionDialogView(UISceneBase& scene);

    void Open(std::shared_ptr<HomeMissionDataList> data, HomeMissionCallbacks callbacks);
    void OpenPage(uint32_t startPage, HomeMissionPages pages, HomeMissionCallbacks callbacks);

    void Update(float deltaTime) override;
    void OnUIEvent(UIEvent& event) override;
    void OnDetailOpen();
    void OnDetailClose();
    bool IsAnimationEnded() const { return !animationInfoList || animationInfoList->empty(); }

protected:
    void OnClosed() override;
    void OnRelease() override;

private:
    // --- What it shows
    void OpenInternal(std::function<void()> setUp, HomeMissionCallbacks newCallbacks);
    void BannerLoad(const HomeMissionDataList& data);
    void SetupPage(uint32_t startPage, bool checkUnlock);
    uint32_t ChooseReleasedPage(bool checkUnlock);
    uint32_t ChoosePage() const;
    void Setup(HomeMissionDataList& data);
    void SetupContent(HomeMissionDataList& data);
    void SetupHeader(const HomeMissionDataList& data);
    void CreatePanel(const HomeMissionData& mission, int panel, bool hasEnded);
    void ShowReward(const UIElementObject& place, int iconIndex, const HomeMissionData& mission, bool forceLongPress) const;
    void UpdatePage(uint32_t page);
    void UpdatePageObject(uint32_t page, const HomeMissionDataList& data);
    void UpdateBondText(const HomeMissionDataList& data);
    void ShowVeil(int messageId, int64_t startDate = 0);
    void ShowLock(uint64_t lock, bool isLocked);
    bool IsUnopenedPage() const;
    std::shared_ptr<HomeMissionDataList> GetPage(uint32_t page) const;
    void TellClosed();

    // --- What plays by itself
    // Besides the panels, by their numbers.
    enum Target { CompleteReward = 100, ReleaseNotice = 101, NextEffect = 102, Unlock = 200, ChangePage = 300, AllEnd = 999 };
    struct PlayTimingInfo {
        int target;
        float timing;
        bool isEnd = false;
    };
    using Schedule = std::optional<std::vector<PlayTimingInfo>>;  // missing: nothing can be added until the next opening
    enum class HideState { UnHide, HideAll, HideMission, HideComplete };

    static constexpr float InitStampWaitTime = 0.7f;  // before the first stamp, in seconds
    bool IsPanel(int target) const { return target < createdPanelCount; }
    bool IsAllPlayTimingUpdateEnd() const;
    void AddStampAnimationInfo(int target);
    void AddNextMissionEffect();
    HideState AddUnlockAnimation(HomeMissionDataList& data);
    void AddChangePageAnimation(HomeMissionDataList& data);
    bool AddNextPage();
    bool AddNewPages();
    void SetupMissionCompleteInfo(const HomeMissionDataList& data);
    void SetupMissionReleaseInfo(const HomeMissionDataList& data);
    void SetupNextMissionEffect();
    int GetNextAnimationTarget() const;  // its place in the list; -1: none is left
    int GetNextSoundTarget() const;
    void UpdateStampAnimation(float deltaTime);
    void PlayTarget(int place);
    void ClearAnimations();
    void SkipStampAnimation();
    void ShowReleaseNotice();
    void RefreshAfterRelease(std::function<void()> end);
    void ApplyRefresh(ApiBoardCurrentinfo& reply, uint32_t boardType);

    HomeMissionCallbacks callbacks;
    ResourceCacheSubdivisional banner;
    std::function<void()> setup;  // waits for the banners
    float waited = 0;             // seconds
    HomeMissionPages pageData;    // none for a single page
    uint32_t currentPage = 0, maxPage = 0;
    std::vector<uint32_t> transitionList;  // where the panels' buttons lead
    int createdPanelCount = 0;

    Schedule animationInfoList, soundInfoList;
    float animationTimer = 0;
    bool isSkip = false;
    bool ScreenSkipEnable = false;
    bool MissionChangeAnimEnable = false;  // the buttons wait
    bool MissionNextEffectEnable = false;
    bool forcePlayClearAnim = false;
    bool isReleasing = false;  // from the notice of the next page until that page is there: whoever waits for the end waits for it, too
};

}  // namespace Orvane
