// Which party each kind of battle uses. A screen that chooses one keeps this:
//
//     partyIndex.Initialize();                                              // asks which kind the player prepares
//     local.SetCurrentPartyIndex(partyIndex.GetPartyIndex(), false);
//     partyIndex.SavePartyIndex();                                          // when the screen goes
#pragma once

#include "data/DataUtility.h"

namespace Orvane {

class EditPartyIndex {
public:
    void Initialize() { partyStrengthType = DataUtility::GetPartyStrengthType(); }
    int32_t GetPartyIndex() const;
    // Makes the current party that of this kind of battle. The callback comes only when the server has taken it.
    void SavePartyIndex(std::function<void()> onSaved = {}) const;

private:
    DataUtility::PartyStrengthType partyStrengthType = DataUtility::PartyStrengthType::Normal;
};

}  // namespace Orvane
