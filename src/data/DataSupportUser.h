// Players whose units may be borrowed for the next battle.
#pragma once

#include "net/records/Player.h"

namespace Orvane::Data {

class DataSupportUser {
public:
    List<NwoSupportUser> supportUserList;

    void ApplySupportUserList(const List<NwoSupportUser>& source) {
        if (source != nullptr) supportUserList = source;
    }
};

}  // namespace Orvane::Data
