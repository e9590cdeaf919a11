// The raid presets as the player edits them: copies, until the server has taken them. Who stands in one is to become a Morva,
// led by the first member of the side that starts.
#pragma once

#include "data/Party.h"
#include "engine/Object.h"

namespace Orvane {

class RaidPresetCache {
public:
    RaidPresetCache();

    std::vector<std::shared_ptr<Data::Party>> parties;  // as in `LocalData.morvaPresetList`, and at least one
    int currentPartyIndex = 0;
    int selectCharacterIndex = 0;  // in the starting side of the current preset

    const std::shared_ptr<Data::Party>& currentParty() const { return parties[size_t(currentPartyIndex)]; }
    std::shared_ptr<Data::PartyMember> currentMember() const {
        return currentParty()->startingSide()->memberData[size_t(selectCharacterIndex)];
    }

    // Whoever stands elsewhere in the preset changes places with the former one, where rules let them. None: empties the place.
    void SetCharacter(std::shared_ptr<Data::Character> unit);
    int SetAdjustPartyIndex(int index);  // from the last one to the first, and back
    bool IsAllowCreateDecide() const;    // there is a leader, and somebody on either side
    void Refresh();                      // units may have grown, or gone

    // Tells also when the request has failed, or none was needed. What the server answers is kept when the screen has gone, too.
    void CallApiPresetSet(int index, Owner owner = Owner::Nobody(), std::function<void(bool isSaved)> onFinish = {},
                          std::function<void()> onErrorNgword = {});
    void SaveAll();
    bool ExistDifferentSelectParty(int index) const;  // from what the server has, or is being told
};

}  // namespace Orvane
