// Tells the install-attribution service how far players have come.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class Milestone {
    REGISTER,
    FINISH_TUTORIAL,
    PURCHASE,
    GACHA,
    GACHA_CHARACTOR,
    EVENT,
    USER_ID,
    CHARA_LEVEL,
    ZENBEL_LEVEL,
    CLEAR_STORY,
    CLEAR_BIOGRAPHY,
    MORVA_CREATE,
    ANT_BATTLE,
    CHARA_STRENGTHEN,
    CHARA_BREAKTHROUGH,
    CHARA_RARITY_UP,
};

class AdvertiseBase {
public:
    virtual ~AdvertiseBase() = default;
    virtual void Initialize() = 0;  // once, at boot; what is sent before goes nowhere
    virtual void SendToken(Milestone milestone, int eventId = 0) = 0;
    virtual void SendPurchase(int price) = 0;  // in yen
};

class AdvertiseAttribution : public AdvertiseBase {
public:
    void Initialize() override;
    void SendToken(Milestone milestone, int eventId = 0) override;
    void SendPurchase(int price) override;

private:
    bool isInitialized = false;
};

}  // namespace Orvane
