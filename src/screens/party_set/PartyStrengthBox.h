// Fills a screen's box with what a party is worth: its strength, how much of that is a boost, what its symbols add to a reward,
// and its rank.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

namespace Data {
class Party;
}

struct PartyStrengthBox {
    uint64_t strengthNum, boostPanel, boostNum, boostIcon, rewardPanel, rewardNum, rankIcon;
    enum class RewardBonusType { RaidScore, AntCoinGainRate } rewardBonusType;
    // For what an event's quest grants; a screen that has them not never shows it.
    uint64_t rewardText = 0, rewardIconSpecial = 0, rewardIconSpecial2 = 0, rewardIconCame = 0;

    void Show(const UIPartsBase& parts, const Data::Party& party) const;
    static void ShowRod(const UIPartsBase& parts, const Data::Party& party, uint64_t strengthNum, uint64_t rankIcon);
};

}  // namespace Orvane
