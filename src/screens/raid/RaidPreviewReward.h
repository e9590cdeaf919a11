// The boxes that the player's own giant earns by the number of those whom it fells, above its history. One opens when the
// player first hears that it is due.
#pragma once

#include "core/Record.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoMorvaCreateTreasure;

class RaidPreviewReward : public Object {
public:
    explicit RaidPreviewReward(UISceneBase& screen) : screen(screen) {}

    void Setup(const List<NwoMorvaCreateTreasure>& treasures);
    void PlayOpenTreasureBox(std::function<void()> onOpened);  // those that are due; at once when there is none
    void PlayItemIconflash(int achievementDefeatCount);        // what so many bring

private:
    struct RewardIcon {
        int suppressionCount = 0;
        bool isOpenTreasureBox = false;
    };
    UISceneBase& screen;
    std::vector<RewardIcon> rewardIconList;  // each is the copy of its number
};

}  // namespace Orvane
