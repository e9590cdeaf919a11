// The flags of the league that runs (scene 323): what each does, and which parties carry them. The player looks at them, or
// chooses one for a party. Both parties carry different ones: a flag that the other party has is exchanged.
#pragma once

#include "net/records/Rod.h"
#include "screens/common/EventPeriod.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct RodInfo;

struct BonusFlagPair {
    uint32_t attack = 0, defence = 0;

    // For one party. The other one gets what that has carried, if it is among `flags`, else the first that is free.
    void Choose(uint32_t flag, bool isAttack, const std::vector<uint32_t>& flags);
};

class SelectBonusFlagSceneScript : public UISceneBase {
public:
    enum class State { View, AttackSelect, DefenseSelect };
    // `onClosed` takes what was chosen, also when that is what it was.
    static void OpenDialog(const RodInfo& info, State state, std::function<void(BonusFlagPair chosen)> onClosed = {});

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void Open(const RodInfo& info, State newState, std::function<void(BonusFlagPair)> onClosed);
    void ShowFlags();
    void ShowUses();

    std::shared_ptr<DialogPartsBase> dialog;
    State state = State::View;
    BonusFlagPair chosen;
    std::vector<uint32_t> flags;
    int64_t changeDate = 0;
    PeriodCountdown countdown{*this};
};

}  // namespace Orvane
