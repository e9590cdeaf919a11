// Touches what the tutorial points at, as soon as it does.
#pragma once

#include "Play.h"

namespace Orvane {

void FollowPointer(Play& play, Play::Place place = Play::Place::current());

}  // namespace Orvane
