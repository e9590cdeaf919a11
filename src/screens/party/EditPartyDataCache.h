// The parties as the player edits them, while the party screen is there.
#pragma once

#include "core/Singleton.h"

namespace Orvane {

namespace Data {
class Party;
}

class EditPartyDataCache : public DestroyableSingleton<EditPartyDataCache> {
public:
    std::shared_ptr<Data::Party> currentEditParty;
};

}  // namespace Orvane
