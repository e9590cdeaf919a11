// What the header shows: who the player is, their stamina as it comes back, and what they have to spend.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

struct ApiUserTimebonusrecovery;

class CommonHeader : public UIPartsBase {
public:
    CommonHeader(UISceneBase& scene, std::function<void()> onOpenPlayerDetail);

    void RefleshUserData();
    void RefleshItemCount();
    void Update(float deltaTime) override;
    void OnAppPause(bool pause);

    int32_t GetCurrentStamina() const;
    int32_t GetTimeToHealStamina() const;

protected:
    void OnOpen() override;

private:
    int32_t GetElapsed() const { return elapsedAtReflesh + int32_t(staminaUpdateTimer); }
    bool IsStaminaOver() const { return maxStamina < currentStamina || maxStamina < gain.end; }
    void SetVIPActive();
    void RefleshStamina();
    void RefleshTimeBonus();
    void UpdateStaminaView();
    void StartGain();
    void OnPressRecovery();
    void RequestUserTimebonusRecovery();
    bool OnResponceUserTimebonusRecovery(ApiUserTimebonusrecovery& api);

    // The number runs up to what the stamina has risen to.
    struct Gain {
        float timer = 0, length = 0;
        int32_t start = 0, end = 0;
    };

    const int32_t healSpan, executeLimit;
    const float gainTime;
    bool isAppPause = false;
    int32_t shownVipDays = 0;
    int32_t elapsedAtReflesh = 0;    // seconds since the server's last change
    float staminaUpdateTimer = 0;    // and those since then
    int32_t staminaLastChanged = 0;  // the server's value, when it was last read
    int32_t currentStamina = -1;     // as shown
    int32_t maxStamina = 0;
    Gain gain;
};

}  // namespace Orvane
