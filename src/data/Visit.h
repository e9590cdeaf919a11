// What a screen is opened for. It holds until the screen is left for good: also on those that lead back to it.
//
//     struct PartyVisit { DataUtility::PartyStrengthType use; };
//
//     GoTo(SCENES::EditParty, PartyVisit{.use = DataUtility::PartyStrengthType::RodAttack});
//     …
//     if (const auto* visit = FindVisit<PartyVisit>()) …  // none: the player came by the menu
//
// Any struct will do; whoever opens screens for something of its own declares it beside them.
#pragma once

#include <any>

#include "core/Singleton.h"
#include "data/DataUtility.h"

namespace Orvane {

// For which use a party is put together. `GetPartyStrengthType` asks it before it guesses.
struct PartyVisit {
    DataUtility::PartyStrengthType use = DataUtility::PartyStrengthType::Other;
};

class Visits {
public:
    void GoTo(uint32_t sceneId, std::any what);
    void End(uint32_t sceneId);
    void EndWhatIsLeft(uint32_t nextSceneId);  // all but where one goes and what leads back

    template <class What>
    const What* Find() const {  // the latest
        for (const auto& [sceneId, what] : open | std::views::reverse)
            if (const auto* found = std::any_cast<What>(&what)) return found;
        return nullptr;
    }

private:
    std::vector<std::pair<uint32_t, std::any>> open;
};

// The way back leads to the screen that is left.
template <class What>
void GoTo(uint32_t sceneId, What what) {
    Singleton<Visits>::Instance().GoTo(sceneId, std::move(what));
}

template <class What>
const What* FindVisit() {
    return Singleton<Visits>::Instance().Find<What>();
}

}  // namespace Orvane
