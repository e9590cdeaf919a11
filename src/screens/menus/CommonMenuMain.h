// The global menu's panel: its buttons with their badges, and the strip of banners. What a press does is
// decided by its scene's script.
#pragma once

#include "engine/Event.h"
#include "net/records/Gacha.h"
#include "screens/menus/CommonGlobalMenuBanner.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

class CommonGlobalMenuSceneScript;

class CommonMenuMain : public UIPartsBase {
public:
    enum class RaidButtonState { Disable, DisableSpecial, Enable, EnableSpecial };
    enum class RodButtonState { Invisible, Preparation, Battle, Unopen };

    explicit CommonMenuMain(CommonGlobalMenuSceneScript& scene);

    void Initialize() override;
    void Update(float deltaTime) override;

    void SetButtonEnabled(bool enabled);
    void SetRaidButtonState(RaidButtonState state, bool hasNotice);
    void UpdateRaidStamina(int32_t stamina);
    void SetAntButton(bool isEnabled, int32_t rounds, bool isSituationVisible, bool hasNotice);
    void SetRodButtonState(RodButtonState state, bool isSeasonBattleHeld);  // shown once the menu is open
    void UpdateGuildButton(bool isReleased, bool existGuildNotice);
    void UpdateZenbelRoomButton();
    void UpdateShopButton(bool notice, uint32_t shopDecorationId);
    void SetServices(bool isShopRunning, bool isGachaRunning);
    // The gacha that the button then leads to, or 0.
    uint32_t UpdateGachaButtonInfo(uint32_t gachaDecorationId, bool visibleNewMark, const List<NwoGachaParam>& limitedGachaList);
    void UpdateSpecialQuestLinkButton();
    void UpdateBoostInfo();
    void SetGlobalMenuBanner(const List<NwoBanner>& banners);

protected:
    void OnOpen() override;
    void OnOpened() override;
    void OnClose() override;
    void OnClosed() override;

private:
    bool CheckShopRecommendInfo() const;
    void UpdateShopRecommendInfo(bool isShow);
    void UpdateGachaButtonLimitedTime(float deltaTime);
    void Badge(uint64_t element, uint64_t animation, bool isShown);
    void LoadButtonSprite(uint64_t elementId, std::string_view resourceName, bool showsThen = false);

    CommonGlobalMenuSceneScript& menu;
    std::unique_ptr<BackKeyElementRegister> backKey;  // while it lies over another screen
    std::shared_ptr<CommonGlobalMenuBanner> banner;
    std::map<uint64_t, int> imageRequests;  // an element's last one counts
    int32_t currentRaidStamina = -1;
    std::optional<std::pair<RodButtonState, bool>> newRodState;
    bool showRecommendBalloon = false, shopDecorationIsRecommend = false;
    int64_t limitedGachaEnd = 0;  // 0: none is shown
    int64_t expiredGachaEnd = 0;
    float currentSecond = 0;
};

}  // namespace Orvane
