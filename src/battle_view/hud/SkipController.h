// A touch skips a long staging when the player allows it; at the highest speed a giant's element blast skips itself.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle::UI {

class SkipController : public Object {
public:
    explicit SkipController(BattleUISceneScript& screen) : screen(screen) {}
    void OnBegin(Hud::Skip type, std::function<void()> skip);
    void OnEnd(Hud::Skip type);

    // A developer's: in place of the player's speed, and of the units' delays.
    std::optional<bool> skipsByItself;
    std::optional<float> fixedDelaySeconds;

private:
    struct Offer {
        int touch = 0;
        std::shared_ptr<DelayAction> delay;
    };
    std::optional<float> GetSecondsToSkip() const;  // by itself; none: never
    Offer& Of(Hud::Skip type) { return offers[type == Hud::Skip::ElementBlast ? 0 : 1]; }

    BattleUISceneScript& screen;
    std::array<Offer, 2> offers;
};

}  // namespace Orvane::Battle::UI
