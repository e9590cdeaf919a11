// The achievements (scene 49): those of the day, of a lifetime and of a season, each with what it brings.
#pragma once

#include "screens/achievement/AchievementUtility.h"
#include "screens/achievement/AchievementVoice.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"

namespace Orvane {

class PageButtons;
class UIListView;

class AchievementSceneScript : public UISceneBase,
                               public IBackButton,
                               public IBottomMenuTab,
                               public IUsingDetail,
                               public IUsingDetailAttachedItemDetail {
public:
    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return int(currentTermType) - int(TermType::Daily); }
    bool usingItemDetail() const override { return true; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPreStart() override;

private:
    void RequestAchievementCurrentInfo(std::shared_ptr<void> entry = {});
    template <class Api>
    void Receive(Api api, void (*tell)(const Maybe<typename Api::Replace>&));
    void OnPressAchievement(const AchievementData& achievement);
    void OnPressAll();

    void ShowTerm(TermType term);
    void ShowList(int page, bool keepsPlace);
    void ShowSums();
    void ShowBadges();
    void FillPanel(const AchievementData& achievement, int copy);
    std::span<const AchievementData> GetPage() const;

    AchievementInformations achievementInformations;
    std::array<uint32_t, 3> trophies{};  // gold, silver, copper
    TermType currentTermType = TermType::None;
    std::set<TermType> termTypeViewHistory;  // those that the player has seen on this visit
    AchievementVoice achievementVoice;
    std::shared_ptr<UIListView> rows;
    std::shared_ptr<PageButtons> pages;
    bool isWaiting = false;  // for the server
};

}  // namespace Orvane
