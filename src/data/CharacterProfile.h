// What the details tell of a unit beside its values. A text that does not concern it is empty.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {

struct CharacterProfile {
    explicit CharacterProfile(uint32_t uid);

    std::string explanation;   // who it is
    std::string voiceActor, illustrator;
    std::string species;
    std::string availability;  // whether it comes for a limited time only
    std::string relation;      // whose further form it is
    std::string noFateBranch;  // why its line does not branch in its biography
};

}  // namespace Orvane::Data
