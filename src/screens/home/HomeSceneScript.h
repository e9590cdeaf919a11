// The home screen, where players are between all that they do. It appears once the server has told what is new,
// then tells the player, one thing after another (HomeNotices).
#pragma once

#include "assets/sound/Voices.h"
#include "net/records/Notice.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/CommonHeaderSceneScript.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

struct ApiBoardCurrentinfo;
class HomeBanner;
class HomeBg;
class HomeNotices;
class HomeStateSubMenu;

class HomeSceneScript : public UISceneBase,
                        public IClickActiveCharacter,
                        public ICommonGlobalMenu,
                        public ICommonHeader,
                        public IPlayerDetail,
                        public IUsingDetail {
public:
    HomeSceneScript();
    ~HomeSceneScript() override;

    void TransSubScene(uint32_t transitionSceneId);
    void OnPressNoticeButton();
    void OnPressFriendButton();
    void OnPressAchievementButton();
    void OnPressPresentBoxButton();

    // Shows a board at one of its pages. What the player has seen there is confirmed afterwards; then `onFinished`
    // runs, also when the board did not open. One at a time.
    void OpenHomeMissionDialog(uint32_t groupId, Owner owner, std::function<void()> onFinished, bool isRelease);
    bool isMissionDialogOpen = false;

    void SetCommonGlobalMenuButtonEnabled(bool enabled);
    // The addresses in the web view. False: it is not there, or there is no network, and `onError` runs once the player knows.
    bool ShowWebViewDialog(const std::vector<std::string>& urls, std::function<void()> onError = {});
    bool IsWebViewDialogClosed() const;

    // Other screens over this one: dialogs of the shop, details, the player's profile.
    static void HideForDetail();
    static void ShowAfterDetail();
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override { ShowAfterDetail(); }
    void OnPressTransition() override;
    void OnPressUserProfile() override { OnPressTransition(); }
    void OnPressReturnButton() override;
    void OnReaction(CharacterSide side, uint32_t characterUid) override;

    CommunicationVoice communicationVoice;
    bool guildMissionRewardExists = false;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnUpdate() override;
    void OnRelease() override;
    void OnFinalize() override;

private:
    enum class StartupApiState { Wait, Called, Completed };

    void OnBeginTransactionStartupApi();
    void ApplyNotice(const ApiHomeNotice& reply);
    void ShowBadge(uint64_t badge, uint64_t animation);
    void SetupDailyIcon(const NwoSidemenuNotice& notice);
    void SetupMissionBoardButton();
    void OnPressMissionBoard(uint32_t boardType);
    using OnMissionsSeen = std::function<void(const std::vector<uint32_t>& missionIds)>;
    void ApplyBoard(const ApiBoardCurrentinfo& reply, uint32_t groupId, bool isRelease, OnMissionsSeen finish);
    void OnBackKey();
    void RestWhileUntouched();

    ActiveCharacterSceneScript* activeCharacter() const;
    void SetActiveCharacter(bool active);
    void ShowFavorite(CharacterSide side, uint32_t serverId);
    CommonGlobalMenuSceneScript* globalMenu() const;

    void RestCheckFriendChatNotify();
    void CheckFriendChatNotify();

    StartupApiState startupApiState = StartupApiState::Wait;
    bool isLeaving = false;  // nothing more opens
    int favoritesArrived = 0;
    float untouched = 0;  // seconds
    std::optional<size_t> checkedFriendChatNotify;  // the next friend to ask for; none: no scan runs
    BackKeyElementRegister backKeys;
    std::shared_ptr<HomeStateSubMenu> subMenu;
    std::shared_ptr<HomeBanner> banner;
    std::shared_ptr<HomeBg> bg;
    std::shared_ptr<HomeNotices> notices;
};

}  // namespace Orvane
