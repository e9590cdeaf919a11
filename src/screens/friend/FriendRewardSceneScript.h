// What the player's characters have earned while others borrowed them (scene 129). It counts up, new levels and bonds are
// played, and then the player goes on.
#pragma once

#include "screens/friend/GainRoll.h"
#include "screens/growth/UpProduction.h"
#include "screens/party_set/PartySetSceneScript.h"

namespace Orvane {

struct NwoLendResult;

class FriendRewardSceneScript : public UISceneBase {
protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override { isRolling = true; }
    void OnUpdate() override;

private:
    static constexpr size_t SlotCount = 5;
    struct Slot {
        std::shared_ptr<Data::Character> unit;  // as it was
        std::shared_ptr<PartySet> panel;
        GainRoll exp, bond;
        int32_t bondBefore = 0;
    };
    void Setup(size_t slot, const NwoLendResult& result);
    void Show(size_t slot) const;
    static void ShowUnit(const Slot& slot, int32_t level);
    void PlayNext();

    std::array<Slot, SlotCount> slots;
    std::deque<UpProduction> productions;
    bool isRolling = false;
};

}  // namespace Orvane
